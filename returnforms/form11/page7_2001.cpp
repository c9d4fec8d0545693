/*
 * Describes page 7 of the 2001 return, with charges, retirement annuities, loans and medical
 * insurance, and registers it. For loans the count leads: a single one has its particulars on the
 * page, and several are left to a schedule. Functions that take the run fill fields that depend on
 * more than one figure, or raise a further flag where one box needs two schedules.
 */
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/schedules.h"
#include "returnforms/panels/pensions.h"
#include "returnforms/panels/reliefs.h"

// Charges, retirement annuities, loans and medical insurance.

namespace {

using Flags = TF11ScheduleFlags;

/// A preferential loan on the home takes the place of the other's particulars. Its interest stands only where there is
/// no other home loan.
void FillPreferentialHomeLoan(PageRun& run) {
  // The zeros must come before the call below, or they would wipe out any interest that it puts
  // into these fields. The box for interest paid, further down the panel, uses the same two.
  for (const char* field : {"S24", "S25"}) run.Set(field, FormatAmountOrNone(0));
  FillPrincipalResidencePreferentialLoan(run);
}

void AskForOtherChargesSchedule(PageRun& run) {
  // The details in S4 already go with the flag for covenants; this raises a second one for the
  // same charges. The couple is taken together, and the flag is never cleared here.
  if (CalcTotalChargesPaid("BOTH") > 0) run.flags.OtherCharges = true;
}

void AskForBenefitsSchedule(PageRun& run) {
  // The lender's note names two schedules, but its box carries just the flag for interest. From
  // the second loan of the couple on, the flag for the other is raised here.
  if (CountBusinessInvestmentLoans("BOTH") > 1) run.flags.BenefitsInKind = true;
}

// Number, date and the first-time buyer's answer belong to one loan, so they would mean nothing
// beside a count of two.
Box OfHomeLoan(const Box& box) { return OnlyIf(IsOne(CountHomeLoans), box); }
// The same rule for the investment loan. The interest in S31 and S32 is left out of it, because a
// sum holds for several loans too.
Box OfInvestment(const Box& box) { return OnlyIf(IsOne(CountBusinessInvestmentLoans), box); }

// The condition on the home loan interest counts the loans of both persons, so a spouse's interest
// can stand even if the loan is counted for the client alone. S5 gives the occupation as its other
// text, for when there are not several annuities.
const BoxPanels kBoxes{
    {.heading = "Charges",
     .boxes = {{"Payments to non-residents", "S1", "SP1", Fmt::None2, SumPaymentsToNonResidentsGross},
               {"Maintenance, covenants and other charges", "S2", "SP2", Fmt::None2, CalcTotalChargesPaid},
               {"Paid under deduction of tax", "S3", "", Fmt::Tick, TickChargesPaidNetOfTax},
               SeeSchedule("Details", "S4", CalcTotalChargesPaid, "See attached Schedule 11.20,11.21",
                           &Flags::Covenants),
               Unprinted(AskForOtherChargesSchedule)}},
    With(AmountsAs(Fmt::None2, RetirementAnnuities()),
         {SeeSchedule("Occupation", "S5", AreSeveral(CountNonPrsaRetirementAnnuities), "See Attached Schedule 11.16",
                      &Flags::RetirementAnnuities, GetRetirementAnnuityOccupation)}),
    {.heading = "Home loan",
     .boxes = {NameOrSchedule("Lender", "S19", CountHomeLoans, GetHomeLoanLenderName, "See attached Schedule 11.18",
                              &Flags::InterestPaid),
               OfHomeLoan({"Account number", "S20", "", Stands::Left, GetHomeLoanAccountNumber}),
               OfHomeLoan({"Date of the loan", "S21", "", Stands::Centre, GetHomeLoanDate}),
               OfHomeLoan({"First-time buyer", "S22/S23", "", Fmt::YesNoIf, IsFirstTimeBuyer}),
               {"Preferential loan", "S41/S42", "", Stands::AsYesNo, FillPreferentialHomeLoan},
               OnlyIf(For("BOTH", CountHomeLoans), {"Interest paid", "S24", "S25", Fmt::None2, SumHomeLoanInterest})}},
    {.heading = "Loan to invest in a company",
     .boxes = {NameOrSchedule("Lender", "S26", CountBusinessInvestmentLoans, GetBusinessInvestmentLenderName,
                              "See attached Schedules 11.11 and 11.18", &Flags::InterestPaid),
               Unprinted(AskForBenefitsSchedule),
               OfInvestment({"Address of the lender", "S27", "", Stands::Left, GetBusinessInvestmentLenderAddress}),
               OfInvestment({"Purpose", "S28", "", Stands::Left, Always("Business Investment")}),
               OfInvestment({"Amount of the loan", "S29", "", Fmt::None2, SumBusinessInvestmentLoanAmount}),
               OfInvestment({"Date of the loan", "S30", "", Stands::Centre, GetBusinessInvestmentLoanDate}),
               OfInvestment({"Preferential loan", "S33/S34", "", Fmt::YesNoIf, HasPreferentialLoan}),
               {"Interest paid", "S31", "S32", Fmt::None2, SumBusinessInvestmentLoanInterest}}},
    With(ArtistsAndMedicalInsurance(), {{"Insurer", "S40", "", Stands::Left, GetMedicalInsurerName}}),
};

const RegisterPages kRegistered{Form11Page(7, "2001", "Charges, annuities and loans", kBoxes)};

}  // namespace
