/*
 * Registers the eight pages of the 2003 form from shared panels. The list has much in common with
 * that of 2002, but some panels stand on other pages, such as the income from abroad on page 6 and
 * the health insurances on page 8. Fields that the form of this year lacks are dropped by name,
 * and the shared panels themselves aren't changed.
 */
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

// Form 12 of 2003.

namespace {

// Passes the year on for each page, with no spare fields unless a page names some.
ReturnPage Page(int page, const char* title, const BoxPanels& panels, const QString& spareFields = {}) {
  return Form12Page(page, "2003", title, panels, spareFields);
}

// The PRSA panel is split between two pages. Page 6 takes S54, S66 and S72 from it, and page 7
// takes the rest without those three and without S50, S51 and F12, which thus appear on neither
// page. The two lists must be changed together: a field dropped from the list of page 6 alone
// would be lost, and one dropped from that of page 7 alone could appear on both.
const RegisterPages kRegistered{
    Page(1, "Return of an employee or pensioner", WhoReturnsToWhom(), kAddressesTwice),
    Page(2, "Personal and marital status", {MaritalStatusAndSpouse(), PersonalDetails(), Circumstances()},
         "TWO9 TWO10"),
    Page(3, "Rents and Irish investments",
         InCents({Without("TH11_A", RentsAndRooms()), RentalAllowancesAndLosses(), UntaxedIrishIncome(),
                  DepositInterest(), SavingsIncentiveAccount(), LoanStock(), IrishDividends()})),
    Page(4, "Employments and pensions",
         InCents({PayeEmployments(), SocialWelfareWithDates(), PayePensions(), PayOutsidePaye(), TaxOnPay(),
                  ForeignEarningsDeduction(), LumpSumsWithEmployer(), EmploymentExpenses()})),
    Page(5, "Benefits in kind and shares",
         InCents({CompanyCar(), PreferentialLoan(), OtherAndTotalBenefits(), ShareOptionsWithRelevantTax(),
                  DeferredShares(), ElectedShares()})),
    Page(6, "Other income, charges, pensions",
         InCents({UkDistributions(), UkPensions(), ForeignPensions(), CrossBorderRelief(), IncomeNotShownElsewhere(),
                  Without("S1", Charges()), AnnuitiesOfEmployees(), Only("S54 S66 S72", Prsas())}),
         "F16 F17"),
    Page(7, "Home loan and personal credits",
         InCents({Without("S50 S51 S54 S66 S72 F12", Prsas()), HomeLoanOfEmployees(), HomeCarerClaim(), PayeCredit(),
                  BlindPersons(), DependentRelatives(), ChildCreditsAndChild(), EmployedCarer()}),
         "E41"),
    Page(8, "Reliefs and chargeable gains",
         InCents({HealthInsurances(), FeesAndServiceCharges(), OtherCredits(), KindsOfAssets(), GainsAndLossesClaimed(),
                  GainsOfInitialPeriod(), GainsOfLaterPeriod(), RolledOverGains(),
                  OtherIncomeAndReliefs(kForm12Of2003)}),
         "T38 T39 T40 T41 T42 T43 T44 T45"),
};

}  // namespace
