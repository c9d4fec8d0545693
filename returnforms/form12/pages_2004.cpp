/*
 * Registers the ten pages of the 2004 form from shared panels, two more than in the years before,
 * since chargeable gains and property-based incentives have pages of their own. On some pages only
 * certain panels are shown in cents, so the wrapper stands around single panels there and around
 * the whole list elsewhere. Panels that follow an earlier form are asked for by that year.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/form12/listing.h"
#include "returnforms/form12/relief_panels.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/capital_gains.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/family.h"
#include "returnforms/panels/incentives.h"
#include "returnforms/panels/income_abroad.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/loans.h"
#include "returnforms/panels/pensions.h"
#include "returnforms/panels/reliefs.h"

// Form 12 of 2004.

namespace {

// Binds the pages to 2004, so a later form needs a list of its own or pages registered separately.
ReturnPage Page(int page, const char* title, const BoxPanels& panels, const QString& spareFields = {}) {
  return Form12Page(page, "2004", title, panels, spareFields);
}

// On pages 3, 4 and 9, a new panel doesn't get cents by being added to the list, as it would on
// pages 5 to 7: it needs its own InCents. The deferred shares are taken in their form of 2003.
// Pages 8 and 9 are both given kGainsOfEarlierForms as spare fields, so a change to that constant
// touches both. Page 10 calls PropertyIncentives without arguments, while page 16 of 2005 passes
// two.
const RegisterPages kRegistered{
    Page(1, "Return of an employee or pensioner", WhoReturnsToWhom(), kAddressesTwice + QString("BCODE")),
    Page(2, "Personal and marital status", {MaritalStatusAndSpouse(), PersonalDetails(), Circumstances()},
         "TWO9 TWO10"),
    Page(3, "Employments and pensions",
         {InCents(PayeEmployments()), SocialWelfareWithDates(), InCents(PayePensions()), PayOutsidePaye(), TaxOnPay(),
          InCents(LumpSumsWithEmployer()), InCents(EmploymentExpenses()), InCents(BenefitsByKind(), "F10")},
         "FEDSP"),
    Page(4, "Shares and rents",
         {InCents(ShareBenefits()), InCents(AsIn(2003, DeferredShares())), InCents(Without("F68", ElectedShares())),
          Without("TH11_A", RentsAndRooms()), RentalAllowancesOfEmployees()},
         "NotAgainstOtherIncomeS NotAgainstOtherIncomeSp"),
    Page(5, "Investments, income from abroad",
         InCents({UntaxedIrishIncome(), DepositInterest(), LoanStock(), IrishDividends(), UkDistributions(),
                  UkPensions(), ForeignPensions(), CrossBorderRelief(), IncomeNotShownElsewhere()})),
    Page(6, "Charges, annuities and PRSAs",
         InCents({Without("S1", Charges()), AnnuitiesOfEmployees(), Without("S50 S51", Prsas())}), "F16 F17"),
    Page(7, "Home loan and personal credits",
         InCents({HomeLoanOfEmployees(), HomeCarerClaim(), PayeCredit(), BlindPersons(), DependentRelatives(),
                  ChildCreditsAndChild()}),
         "E41"),
    Page(8, "Reliefs and tax credits", ReliefsOf2004("N62 N68"), kGainsOfEarlierForms),
    Page(9, "Chargeable gains, other income",
         {KindsOfAssets(), InCents(Without("T46", GainsAndLosses()), "T28 T30 T32"), InCents(GainsOfInitialPeriod()),
          InCents(GainsOfLaterPeriod()), InCents(RolledOverGains()), OtherIncomeAndReliefs(kForm12Of2004)},
         kGainsOfEarlierForms),
    Page(10, "Property-based incentives", PropertyIncentives(), "TAXNO BCODE"),
};

}  // namespace
