/*
 * Registers two entry forms, one for the expenses of an employment and one for its capital
 * allowances. Each pairs a static EntrySpec, which names the table and lays out the grid and
 * fields, with a class on a shared base that offers Irish employments and refuses a row without an
 * employer. The expenses form also takes its descriptions from the year's schedule and fills in
 * the amount where a flat rate is found for the one chosen.
 */
#include "common/session.h"
#include "entry/employments.h"
#include "entry/year_figures.h"
#include "platform/forms/registry.h"

using namespace fields;

/// What an employment costs the client or the spouse. Only Irish employments are offered.
class EmploymentCosts : public EmploymentForm {
 protected:
  explicit EmploymentCosts(const EntrySpec& spec) : EmploymentForm(spec, From::Ireland) {}

  std::optional<Fault> Check(const Row& row) override {
    if (row.IsEmpty("EMPLOY")) return Fault{"Employer is a Mandatory Field", "EMPLOY"};
    return {};
  }
};

static const EntrySpec kExpenses{
    .caption = "Expenses in Employment",
    .table = "PEXPENSE",
    .menuColumn = "X_EMP",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"DESCRIPT", "Description"},
            {"EXP_PAID", "Amount"},
            {"EMPLOY", "Employment"},
            {"PENSION", "Pensionable"},
        },
    .details =
        {
            Pick("EMPLOY", "Employment:"),
            List("DESCRIPT", "Description:"),
            Edit("EXP_PAID", "Amount:"),
            Tick("PENSION", "Pensionable"),
        },
};

class TfrmExpensesInEmployment : public EmploymentCosts {
 public:
  TfrmExpensesInEmployment() : EmploymentCosts(kExpenses) {}

 protected:
  void FieldsMade() override { SetItems("DESCRIPT", ItemsOfYear("SCHDEEXP", "CATEGORY")); }

  /// The user says for which employment.
  void DefaultAdd(Row& row) override {
    // The base class goes first, so that the empty EMPLOY and the "N" hold whatever it has put
    // there. While EMPLOY is empty Check refuses the row, which makes the user choose.
    EmploymentCosts::DefaultAdd(row);
    row.Clear("EMPLOY");
    row.Set("PENSION", "N");
  }

  void Changed(const QString& column, Row& row) override {
    EmploymentCosts::Changed(column, row);
    // A change in another column, or one for which IsSetByWindow() holds, leaves EXP_PAID as it
    // is.
    if (column != "DESCRIPT" || IsSetByWindow()) return;
    const auto listed = FlatRateExpenses(row.Text("DESCRIPT"), session.CurrentTaxYear, session.DBConnectStr);
    // A flat rate replaces an amount that was already typed; a description without one leaves that
    // amount alone.
    if (listed) row.Set("EXP_PAID", *listed);
  }
};
static const FormClass<TfrmExpensesInEmployment> kExpensesClass("TfrmExpensesInEmployment");

static const EntrySpec kCapital{
    .caption = "Capital Allowances (Expenses)",
    .table = "P_CAPALL",
    .menuColumn = "CAP_X",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOY", "Employment"},
            {"TYPE_ASS", "Type of Asset"},
            {"DAT_ACQ", "Date Acquired"},
            {"COST", "Cost"},
            {"ALL_CLAMED", "Allowance Claimed"},
            {"ALRED_CL", "Previous Claim"},
        },
    .details =
        {
            Pick("EMPLOY", "Employment:"),
            Tick("PENSION", "Pensionable"),
            Edit("TYPE_ASS", "Type of Asset:"),
            Edit("DAT_ACQ", "Date Acquired:"),
        },
    .amounts =
        {
            Edit("COST", "Cost:"),
            Edit("ALRED_CL", "Allowance Previously Claimed:"),
            Edit("ALL_CLAMED", "Allowance Now Claimed:"),
            Edit("CARED_FOR", "Allowance C/Fwd:"),
        },
};

class TfrmCapitalAllowances : public EmploymentCosts {
 public:
  TfrmCapitalAllowances() : EmploymentCosts(kCapital) {}
};
static const FormClass<TfrmCapitalAllowances> kCapitalClass("TfrmCapitalAllowances");
