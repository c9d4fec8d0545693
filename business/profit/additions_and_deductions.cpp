/*
 * Provides the two windows for what is added to and deducted from the profit per accounts, kept in
 * AP_ADD and AP_LESS. Two specs describe the fields, and kWorkedOut names the columns whose
 * amounts come from a dialog. When such a field is entered, AdjustmentsForm runs its dialog,
 * stores the result and goes on to the next field, until it meets one that is typed. Column names
 * tie the specs, kWorkedOut and the dialogs together, so a renamed column must change in all of
 * them.
 */
#include "business/dialogs.h"
#include "business/profit/other_items.h"
#include "common/numbers.h"
#include "common/session.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"

using namespace fields;

namespace {

// The gross amounts and percentages behind the four net fields, such as LIGHT and LIGHT_PER, have
// no field here: they are seen and changed only in the dialog. The caption ends in a colon and a
// space because the form appends the name of the business.
const EntrySpec kAdditions{
    .caption = "Adjusted Profit - Additions for Company : ",
    .table = "AP_ADD",
    .scope = Scope::Business,
    .details =
        {
            Box("Partially Disallowable",
                {
                    Edit("REPAIRS", "Repairs:"),
                    Edit("DONATE", "Subs. and Donations:"),
                    Edit("LEG_PROF", "Legal and Profess. Charges:"),
                    Edit("LEAS_CHG", "Leasing Charges:"),
                    Edit("LEAS_INT", "Lease Interest:"),
                    Edit("P_DIS_OTH", "Other:"),
                }),
            Box("Expenditure Not Wholly for The Trade",
                {
                    Edit("LIGHT_NET", "Light and Heat (Net):"),
                    Edit("INSUR_NET", "Insurance (Net):"),
                    Edit("REP_NET", "Repairs (Net):"),
                    Edit("PHONE_NET", "Telephone (Net):"),
                    Edit("PRIVATE", "Private Expenses:"),
                    Edit("MOR_INT_P", "Mortgage Interest:"),
                    Edit("GOODS_OWN", "Goods For Own Use:"),
                    Edit("EX_TRD_OTH", "Other"),
                }),
        },
    .amounts =
        {
            Box("Wholly Disallowable",
                {
                    Edit("DEPR", "Depreciation:"),
                    Edit("AMORT", "Amortisation:"),
                    Edit("BAD_GEN_I", "Increase in Bad Debt Provision:"),
                    Edit("OTH_GEN_I", "Increase in General Provison:"),
                    Edit("DISP_FA_L", "Loss on Disposal of F.A.'s:"),
                    Edit("SL_INV_L", "Loss on Sale of Investments:"),
                    Edit("BUS_ENT_X", "Business Entertainment Expenses:"),
                    Edit("INT_OD_TX", "Penalties on Overdue Tax:"),
                    Edit("CAP_EXP", "Capital Expenditure:"),
                    Edit("PAT_ROY", "Patent Royalties:"),
                    Edit("WH_DIS_OTH", "Other:"),
                }),
        },
};

// TAX_DED_OT and NON_TRD_OT are the worked out columns here; the other fields are typed.
const EntrySpec kDeductions{
    .caption = "Adjusted Profit - Deductions for Company : ",
    .table = "AP_LESS",
    .scope = Scope::Business,
    .details =
        {
            Box("Tax Deductable Items",
                {
                    Edit("DISP_FA_P", "Profit on Disposal of FA's:"),
                    Edit("DISP_INV_P", "Profit on Disposal of Investments:"),
                    Edit("BAD_GEN_D", "Decrease in Bad Debts Provision:"),
                    Edit("OTH_GEN_D", "Decrease in General Provision:"),
                    Edit("CAP_GRNTS", "Capital Grants:"),
                    Edit("CAP_REC", "Capital Receipts:"),
                    Edit("ART_EXMPT", "Artist Exempt Earnings:"),
                    Edit("PAT_RYLT", "Exempt Patent Royalties:"),
                    Edit("LES_PREM", "Lease Premium Deductions:"),
                    Edit("KNOW_HOW", "Acquisitions of Know How:"),
                    Line("Urban Renewal Rent Deduction:", {"U_R_RENT", Tick("URB_RRDD", "Double Deduction")}),
                    Edit("SCI_RES", "Scientific Research:"),
                    Edit("ACQ_PAT", "Acquisition of Patents:"),
                    Edit("REG_PAT", "Registration/Renewal of Patents:"),
                    Edit("TAX_DED_OT", "Other:"),
                }),
        },
    .amounts =
        {
            Box("Non Trade Income",
                {
                    Edit("REST_COVN", "Restricted Covenants (Post 24/04/1992):"),
                    Edit("DIV_REC_I", "Recoverable Irish Dividends:"),
                    Edit("DIV_REC_O", "Recoverable Foreign Dividends:"),
                    Edit("INT_REC", "Interest Receivable:"),
                    Edit("RENT_REC", "Rent Receivable:"),
                    Edit("DEV_LAND", "Dealing in Development Land:"),
                    Edit("PAT_RYLTNE", "Non Exempt Patent Royalties:"),
                    Edit("NON_TRD_OT", "Other:"),
                }),
        },
};

/// An amount that isn't typed but worked out in a dialog: the sum of a list, or a percentage of a gross amount.
struct WorkedOut {
  QString column;
  QString next;  // has the focus afterwards, or its own dialog; OK when nothing is said
  // The number of the list that is summed up. With 0 the amount is a percentage instead, and the
  // three members below must be set.
  int source = 0;
  const char* caption = nullptr;
  const char* gross = nullptr;
  const char* percent = nullptr;
};
// Entering P_DIS_OTH leads through LIGHT_NET, INSUR_NET, REP_NET and PHONE_NET and ends at
// PRIVATE, which is typed. The `next` columns must not form a circle, or the loop in Entered would
// not end.
const WorkedOut kWorkedOut[] = {
    {"P_DIS_OTH", "LIGHT_NET", 1},
    {"LIGHT_NET", "INSUR_NET", 0, "Light and Heat", "LIGHT", "LIGHT_PER"},
    {"INSUR_NET", "REP_NET", 0, "Insurance", "INSUR", "INSUR_PER"},
    {"REP_NET", "PHONE_NET", 0, "Repairs", "REPAIR", "REP_PER"},
    {"PHONE_NET", "PRIVATE", 0, "Telephone", "PHONE", "PHONE_PER"},
    {"EX_TRD_OTH", "DEPR", 2},
    {"WH_DIS_OTH", "", 3},
    {"TAX_DED_OT", "DIV_REC_I", 4},
    {"NON_TRD_OT", "", 5},
};

// Null means that the column is typed. Entered relies on that to ignore a field and to end its
// chain.
const WorkedOut* WorkedOutFor(const QString& column) {
  const WorkedOut* found = std::ranges::find(kWorkedOut, column, &WorkedOut::column);
  return found == std::end(kWorkedOut) ? nullptr : found;
}

// Lets gross and percentage be changed in the row itself and answers the part that is disallowed:
// 1000 at 25 percent gives 250.
double ShowApGrossNet(View& rows, const WorkedOut& amount) {
  const auto check = [&](const Row& row) -> std::optional<Fault> {
    const double gross = row.Number(amount.gross), percent = row.Number(amount.percent);
    // Both 0 and 100 are allowed. The upper bound is tested first, so a gross of -5 with 120
    // percent is reported for the percentage; when both are negative, the focus goes to the gross.
    if (percent > 100) return Fault{"Percentage disallowable cannot be greater than 100", amount.percent};
    if (gross < 0 || percent < 0)
      return Fault{"Neither Gross or Precentage Disallowable can be less than 0",
                   gross < 0 ? amount.gross : amount.percent};
    return {};
  };
  EditInDialog("TfrmAp_GrossNet", amount.caption, rows,
               {Edit(amount.gross, "Gross:"), Edit(amount.percent, "Percentage Disallowable:")}, check);
  // Read from the row once the dialog has closed. After Escape these are the old figures, so the
  // amount is worked out from them again.
  return CalcPercentage(rows.Number(amount.gross), rows.Number(amount.percent));
}

class AdjustmentsForm : public TFrmDataEntrySingle {
 protected:
  explicit AdjustmentsForm(const EntrySpec& entrySpec) : TFrmDataEntrySingle(entrySpec) {
    setWindowTitle(entrySpec.caption + session.CurrentBusinessName);
  }

  void Entered(const QString& column) override {
    // While the row isn't being changed no dialog opens, since there would be nowhere to store its
    // result.
    if (!tbl1.IsChanging() || !WorkedOutFor(column)) return;
    QString next = column;
    while (const WorkedOut* amount = WorkedOutFor(next)) {
      const std::optional<double> value = amount->source ? ShowApOther(amount->source) : ShowApGrossNet(tbl1, *amount);
      // Without a value the column keeps what it had, but the chain still moves on.
      if (value) tbl1.Set(amount->column, *value);
      next = amount->next;
    }
    // A column that ends the chain isn't in kWorkedOut, so entering it through this Focus opens no
    // further dialog.
    next.isEmpty() ? Find("bbtnOk")->setFocus() : Focus(next);
  }
};

class TfrmAP_additions : public AdjustmentsForm {
 public:
  TfrmAP_additions() : AdjustmentsForm(kAdditions) {}
};

class TfrmAP_Deductions : public AdjustmentsForm {
 public:
  TfrmAP_Deductions() : AdjustmentsForm(kDeductions) {}

 protected:
  // A new row starts with 0 in RENT_REC instead of an empty value.
  void AfterInsert(Row& row) override { row.Set("RENT_REC", 0); }
};

const FormClass<TfrmAP_additions> kAdditionsClass("TfrmAP_additions");
const FormClass<TfrmAP_Deductions> kDeductionsClass("TfrmAP_Deductions");

}  // namespace
