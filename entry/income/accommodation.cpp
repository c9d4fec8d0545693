/*
 * Provides the window for living accommodation from an employer, and the sum behind it. Totals and
 * Compute both call AccommodationBenefit, so the amount shown and the amount stored follow one
 * rule. The OWNED tick decides whether the market value or the rent can be entered, and which of
 * the two is cleared. The owner and the employments come from EmploymentForm, whose versions of
 * the overridden methods run first.
 */
#include "entry/income/accommodation.h"

#include "common/session.h"
#include "entry/employments.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "BIK Accommodation",
    .table = "P_ACCOM",
    .menuColumn = "BIK_ACCOM",
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"EMPLOY", "Employer"},
            {"ACC_NAME", "Property Name"},
            {"M_V_PROP", "Market Value"},
            {"RENT_PAID", "Rent Paid"},
            {"ACC_BIK", "BIK Amount"},
        },
    .details =
        {
            List("EMPLOY", "Employer:"),
            Edit("ACC_NAME", "Property Name:"),
            Tick("OWNED", "Property Owned By Employer"),
        },
    .amounts =
        {
            MoneyNote(),
            Edit("ACC_MNTHS", "Months Applicable:"),
            Edit("M_V_PROP", "Market Value Of Property:"),
            Edit("RENT_PAID", "Rent Paid By Employer:"),
            Edit("N_RENT_EMP", "Non Rental Expenses Borne By Employer:"),
            Edit("EMP_PAY", "Reimbursements By Employee:"),
            Edit("ACC_BIK", "BIK Amount:").ReadOnly(),
        },
    .before = ShowBikNote,
};

class TfrmBIKAccommodation : public BenefitForm {
 public:
  TfrmBIKAccommodation() : BenefitForm(kSpec) {}

 protected:
  void DefaultAdd(Row& row) override {
    BenefitForm::DefaultAdd(row);
    row.Set("OWNED", "N");
    for (const char* amount : {"M_V_PROP", "N_RENT_EMP", "EMP_PAY", "ACC_BIK", "RENT_PAID"}) row.Set(amount, 0);
    row.Set("ACC_MNTHS", MonthsOfYear());
  }

  void RowShown(const Row& row) override {
    BenefitForm::RowShown(row);
    const bool isOwned = row.Text("OWNED") == "Y";
    Enable({"M_V_PROP"}, isOwned);
    Enable({"RENT_PAID"}, !isOwned);
  }

  void Changed(const QString& column, Row& row) override {
    BenefitForm::Changed(column, row);
    // Values that the window sets itself stop here, so only the user's own changes clear the
    // market value or have the employer checked.
    if (IsSetByWindow()) return;
    if (column == "OWNED" && row.Text("OWNED") != "Y") row.Set("M_V_PROP", 0);
    if (column == "EMPLOY") CheckEmployer(row);
  }

  void Totals(Row& row) override { row.Set("ACC_BIK", AccommodationBenefit(row)); }

  std::optional<Fault> Check(const Row& row) override {
    std::vector<Fault> faults;
    if (row.IsEmpty("EMPLOY")) faults.push_back({"Employmer is a Mandatory Field", "EMPLOY"});
    CheckMonths(row, "ACC_MNTHS", faults);
    return TellAll(faults);
  }

  // The rent of an owned property is cleared before the benefit is worked out. ACC_M_V_P is the
  // value for the months, before the rate: 6 months of 120,000 give 60,000.
  void Compute(Row& row) override {
    if (row.Text("OWNED") == "Y") row.Set("RENT_PAID", 0);
    row.Set("ACC_M_V_P", row.Number("ACC_MNTHS") / 12 * row.Number("M_V_PROP"));
    row.Set("ACC_BIK", AccommodationBenefit(row));
  }

 private:
  /// Free text is taken only as another way to choose.
  void CheckEmployer(Row& row) {
    const auto& employments = EmploymentsOf(row.Text("SELF"));
    const auto isChosen = [&](const Employment& one) { return one.employer == row.Text("EMPLOY"); };
    // An owner without employments leaves nothing to compare with, and the test for that also
    // keeps front() below valid.
    if (row.IsEmpty("EMPLOY") || employments.empty() || std::ranges::any_of(employments, isChosen)) return;
    ShowError("You have selected a invalid employer for this client");
    row.Set("EMPLOY", employments.front().employer);
  }
};
static const FormClass<TfrmBIKAccommodation> kClass("TfrmBIKAccommodation");

// Takes the larger of a basis by value and a basis by rent, but never less than zero. At a rate of
// 0.08, 6 months of an owned property of 120,000 give 4,800, and expenses of 1,000 with 200
// reimbursed raise that to 5,600. The rent counts as entered, without regard to the months.
double AccommodationBenefit(const Row& row) {
  const double expenses = row.Number("N_RENT_EMP") - row.Number("EMP_PAY");
  const double ofValue =
      row.Number("ACC_MNTHS") / 12 * row.Number("M_V_PROP") * session.CurrentBikPara.RT_ACC + expenses;
  const double ofRent = row.Text("OWNED") == "Y" ? 0 : row.Number("RENT_PAID") + expenses;
  return std::max({ofValue, ofRent, 0.0});
}
