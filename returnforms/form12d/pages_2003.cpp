/*
 * Registers the twelve pages of one year's return as a static table. The helpers above the table
 * adapt shared panels to this form: they turn pairs of ticks into single ones, rename fields, hide
 * boxes that another page prints, or supply a condition. Page then binds a list of panels to this
 * form and year, and InCents wraps the whole list on some of the pages. The last page hangs on a
 * switch.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/form12/listing.h"
#include "returnforms/form12/relief_panels.h"
#include "returnforms/form12d/director_panels.h"
#include "returnforms/panels/accounts_abroad.h"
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

// Form 12D of 2003.

namespace {

// The spare fields are those of the page that no box fills; a name may occur there more than once,
// as F36 does on page 7.
ReturnPage Page(int page, const char* title, const BoxPanels& panels, const QString& spareFields = {}) {
  return Form12DPage(page, "2003", title, panels, spareFields);
}

/// With a tick for yes in the place of each pair of ticks.
BoxPanel YesOnly(BoxPanel panel) {
  for (Box& box : panel.boxes) {
    // A pair is written as two names with a slash, so A/B becomes A; a name without a slash stays
    // whole. The style changes too, because a single field is left to tick.
    box.self = box.self.section('/', 0, 0);
    box.spouse = box.spouse.section('/', 0, 0);
    box.style = Fmt::TickIf;
  }
  return panel;
}

/// The fields that the other forms have for cross-border pay are those of the tax on shares here.
BoxPanel UkEmploymentsBesideShares() {
  // The shared box comes with the other forms' fields, so both names are overwritten before it is
  // added in the place of F32.
  Box crossBorder = CrossBorderIncome();
  crossBorder.self = "N32";
  crossBorder.spouse = "N33";
  return With(Without("F32", UkEmployments()), {crossBorder});
}

/// Page 6 has their fields as well as page 8; printed on both they would read as two claims.
BoxPanel ChargesUnprinted() {
  BoxPanel panel = Without("S1", Charges());
  for (Box& box : panel.boxes) box = Unprinted(box);
  // No printed box is left to stand under column headings. The note names the page on which the
  // table below prints Charges, so the two must change together.
  panel.columns = "";
  panel.note = "See page 8.";
  return panel;
}

// The certificate and the dog must belong to the same person: a certified client without a dog and
// an uncertified spouse with one give false.
bool BlindPersonKeepsDog() {
  return (IsCertifiedBlind("SELF") && KeepsGuideDog("SELF")) || (IsCertifiedBlind("SPOUSE") && KeepsGuideDog("SPOUSE"));
}

// Charges stands twice, unprinted on page 6 and printed on page 8. BlindPersons brings no boxes
// for guide dogs before 2004, so page 10 adds its own, DOG.
const RegisterPages kRegistered{
    Page(1, "Return of a company director", DirectorReturnsToWhom(), kAddressesTwice),
    Page(2, "Personal and marital status", {MaritalStatusAndSpouse(), PersonalDetails(), YesOnly(Circumstances())},
         "TWO9 TWO10"),
    Page(3, "Directorships and rents",
         InCents({AllDirectorships(), WithholdingTax(), RentsAndRooms(), RentalAllowancesAndLosses(),
                  UntaxedIrishIncome()})),
    Page(4, "Irish investments, PAYE income",
         InCents({DepositInterest(), LoanStockAndRoyalties(), IncomeReceived(), IrishDividends(), PayeEmployments(),
                  PayePensions(), TaxOnPay()})),
    Page(5, "Other pay, benefits in kind",
         InCents({SocialWelfareWithDates(), PayOutsidePaye(), ForeignEarningsDeduction(), LumpSumsWithEmployer(),
                  EmploymentExpenses(), CompanyCar(), PreferentialLoan(), OtherAndTotalBenefits()})),
    Page(6, "Shares, pay from abroad",
         InCents({ShareOptionsWithRelevantTax(), DeferredShares(), ElectedShares(), ChargesUnprinted(),
                  UkDistributions(), UkPensions(), UkEmploymentsBesideShares(), ForeignPensions(),
                  ForeignEmployments()}),
         "F16 F17 F16 F17"),
    Page(7, "Other income from abroad",
         InCents({IncomeNotTaxedAbroad(), IncomeTaxedAbroad(), EuOffshoreFunds(), ForeignLifePolicies(),
                  NewLifePolicies(), NewEuOffshoreFunds()}),
         "F36 F36"),
    Page(8, "Accounts abroad, charges",
         InCents({NewBankAccounts(), NewNonEuOffshoreFunds(),
                  IncomeNotShownElsewhere("TH18", "TH19", "BIK Foreign Employment,"), Charges(), MedicalInsurance()})),
    Page(9, "Pensions and loans",
         InCents({RetirementAnnuities(), PrsasOf2003(), Without("S24_TRS", HomeLoan()), InvestmentLoan(),
                  ArtistsAndMedicalInsurance()}),
         "S27 S27SP S59 S59"),
    Page(10, "Personal credits",
         {HomeCarerClaim(), PayeCredit(),
          With(BlindPersons(), {{"A guide dog is kept", "DOG", "", Fmt::TickIf, BlindPersonKeepsDog}}),
          DependentRelatives(), ChildCredits(), ChildrenClaimedFor(), EmployedCarer()},
         "E25 E25 E42 E42"),
    Page(11, "Reliefs and tax credits",
         InCents({HealthInsurances(), BesAndFilms(), FeesAndServiceCharges(), Only("N58 N62 N68", Sportspersons()),
                  OtherCredits()})),
    IfSwitchedOn(Page(12, "Chargeable gains, other income",
                      InCents({Disposals(), ConnectedParties(), CapitalGainsReliefs(), GainsAndLossesClaimed(),
                               GainsOfInitialPeriod(), GainsOfLaterPeriod(), CapitalGainsRefund(), RolledOverGains(),
                               OtherIncomeAndReliefs(kForm12DOf2003)}),
                      "T73 T71B")),
};

}  // namespace
