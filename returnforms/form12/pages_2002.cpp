/*
 * Registers the eight pages of the 2002 form in one constant, each as a list of shared panels.
 * What is particular to the year is expressed by wrappers that drop, replace or reformat boxes, so
 * the shared panels stay untouched. One figure, the personal exemption, is calculated here.
 */
#include "common/cgt_functions.h"
#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/form12/listing.h"
#include "returnforms/form12/relief_panels.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/capital_gains.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/family.h"
#include "returnforms/panels/income_abroad.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/loans.h"
#include "returnforms/panels/pensions.h"
#include "returnforms/panels/reliefs.h"
#include "returnforms/panels/rents.h"

// Form 12 of 2002.

namespace {

// Fixes the year for all the pages below. The functions of this name in the lists for other years
// don't clash, because each stands in an unnamed namespace.
ReturnPage Page(int page, const char* title, const BoxPanels& panels, const QString& spareFields = {}) {
  return Form12Page(page, "2002", title, panels, spareFields);
}

/// Losses of earlier years don't count against it on this form.
double Exemption(Who who) {
  // The exemption can't exceed what is left of the year's gains after the year's losses. If the
  // limit is 1,000 and gains are 1,500, losses of 800 leave 700, which is the result, while losses
  // of 300 leave 1,200 and the limit applies.
  return std::min(CgtExemptionOf(DISPOSALQuery, who, kCgtExemption),
                  SumDisposalGains(DISPOSALQuery, who) - SumCurrentYearLossesClaimed(DISPOSALQuery, who));
}

// The order in a list is the order in which the panels are handed to the page. A change to a
// shared panel reaches each year that lists it, so a difference for 2002 alone belongs in a
// wrapper here, as with the exemption in T34 and T35. The pages aren't wrapped in AndLater, as
// those of 2005 are.
const RegisterPages kRegistered{
    Page(1, "Return of an employee or pensioner", WhoReturnsToWhom(), kAddressesTwice),
    Page(2, "Personal and marital status", {MaritalStatusAndSpouse(), PersonalDetails(), Circumstances()},
         "TWO9 TWO10"),
    Page(3, "Rents and Irish investments",
         InCents({RentsAndRooms(), RentalAllowancesAndLosses(), UntaxedIrishIncome(), DepositInterest(),
                  SavingsIncentiveAccount(), LoanStock(), Without("FR11", IrishDividends())})),
    Page(4, "Employments and pensions",
         InCents({PayeEmployments(), SocialWelfareWithDates(), PayePensions(), PayOutsidePaye(), TaxOnPay(),
                  ForeignEarningsDeduction(), LumpSumsWithEmployer(), Without("EMPLOY1S", EmploymentExpenses())})),
    Page(5, "Benefits, pensions from abroad",
         InCents({CompanyCar(), PreferentialLoan(), OtherAndTotalBenefits(), ShareOptions(), DeferredShares(),
                  UkDistributions(), UkPensions(), ForeignPensions()})),
    Page(
        6, "Other income, charges, pensions",
        InCents({IncomeNotShownElsewhere(), Without("S1", Charges()), AnnuitiesOfEmployees(), Without("F12", Prsas())}),
        "F16 F17"),
    Page(7, "Home loan and personal credits",
         InCents({HomeLoanOfEmployees(), HomeCarerClaim(), PayeCredit(), BlindPersons(), DependentRelatives(),
                  ChildCreditsAndChild(), EmployedCarer(), HealthInsurances()}),
         "E41"),
    Page(8, "Reliefs and chargeable gains",
         InCents({FeesAndServiceCharges(), OtherCredits(),
                  Replacing(GainsAndLossesClaimed(), {{"Personal exemption", "T34", "T35", Fmt::None2, Exemption}}),
                  Without("T67", GainsOfYear()), RolledOverGains(), OtherIncomeAndReliefs(kForm12Of2002)})),
};

}  // namespace
