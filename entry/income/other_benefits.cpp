/*
 * Data entry for benefits in kind without a window of their own, such as medical insurance, shares
 * and PRSA contributions. The ticks say which kind a row is, and Changed keeps medical insurance
 * and shares apart while the user works; Compute settles the same question for the finished row.
 * From 2004 a market value can be entered, from which the benefit is worked out.
 */
#include "common/employment.h"
#include "common/session.h"
#include "entry/employments.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "BIK Other",
    .table = "P_OTHER",
    .menuColumn = "BIK_OTHER",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOY", "Employer"},
            {"DESC", "Description"},
            {"VALUE", "BIK Value"},
        },
    .details =
        {
            Pick("EMPLOY", "Employer:"),
            Edit("DESC", "Description:"),
            Tick("MED_INS", "Med Insurance"),
            List("COMP_NAME", "Company Name:"),
            Tick("SHARES", "Shares"),
            Tick("PRSA", "PRSA"),
            MoneyNote(),
        },
    .amounts =
        {
            Edit("MV", "Market Value:"),
            Edit("VALUE", "BIK Amount:"),
        },
    .before = ShowBikNote,
};

class TfrmBIKOther : public BenefitForm {
 public:
  TfrmBIKOther() : BenefitForm(kSpec) {}

 protected:
  void FieldsMade() override {
    BenefitForm::FieldsMade();
    SetItems("COMP_NAME", AsShown(FillMedicalInsurers()));
    // VALUE stays visible in all years, so before 2004 the benefit is simply typed in.
    Show({"MV"}, session.CurrentYR1 >= 2004);
  }

  void DefaultAdd(Row& row) override {
    BenefitForm::DefaultAdd(row);
    row.Set("VALUE", 0);
    for (const char* kind : {"MED_INS", "SHARES", "PRSA"}) row.Set(kind, false);
  }

  void RowShown(const Row& row) override {
    BenefitForm::RowShown(row);
    // An insurer's name means something only for medical insurance.
    Show({"COMP_NAME"}, row.Logical("MED_INS"));
  }

  void Changed(const QString& column, Row& row) override {
    BenefitForm::Changed(column, row);
    // Only the user's own changes may have consequences. Values that the window sets itself, as
    // when a row is being filled, must not upset others.
    if (IsSetByWindow()) return;
    if (column == "MED_INS" && row.Logical("MED_INS")) row.Set("SHARES", false);
    if (column == "SHARES" && row.Logical("SHARES")) row.Set("MED_INS", false);
    // With a market value of 1,000 and a BIK_OTH of 0.05 the benefit becomes 50. A market value of
    // zero leaves VALUE as it is, so a benefit typed in directly survives.
    if (column == "MV" && row.Number("MV") > 0) row.Set("VALUE", row.Number("MV") * session.CurrentBikPara.BIK_OTH);
  }

  void Compute(Row& row) override {
    // Should both ticks be in the row after all, medical insurance wins.
    if (row.Logical("MED_INS")) row.Set("SHARES", false);
  }
};
static const FormClass<TfrmBIKOther> kClass("TfrmBIKOther");
