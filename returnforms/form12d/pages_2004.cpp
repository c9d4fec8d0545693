/*
 * Registers the pages of the directors' return for one year, mixing panels of that year with
 * panels held at an earlier one. AsIn fixes the year for a single panel, so the year rules inside
 * it resolve to 2003 although the return is of 2004. Without and Only cut shared panels down to
 * the fields wanted on a page. Only the page of chargeable gains depends on a switch.
 */
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/form12/relief_panels.h"
#include "returnforms/form12d/director_panels.h"
#include "returnforms/panels/accounts_abroad.h"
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

// Form 12D of 2004. Its panels on income from abroad are those that Form 11 had a year earlier.

namespace {

ReturnPage Page(int page, const char* title, const BoxPanels& panels, const QString& spareFields = {}) {
  return Form12DPage(page, "2004", title, panels, spareFields);
}

BoxPanel NewBankAccountsOfCouple() {
  // NewBankAccounts has two versions of TH4: up to 2003 a missing amount reads "None", from 2004
  // it doesn't. The panel is taken as in 2003, for its single text boxes for the couple, and then
  // TH4 alone is replaced by its version of 2004.
  return Replacing(AsIn(2003, NewBankAccounts()), AsIn(2004, Only("TH4", NewBankAccounts())).boxes);
}

BoxPanel InvestmentLoanIfAny() {
  BoxPanel panel = Without("S30", InvestmentLoan());
  // The date is given only for a count of 1, as several loans have no single date. With 2 loans
  // the panel stands without it, and with 0 the last line leaves out the whole panel.
  panel = Replacing(
      panel, {OnlyIf(IsOne(CountBusinessInvestmentLoans),
                     {"Date of the loan", "TAKENS", "TAKENSP", Stands::Centre, GetBusinessInvestmentLoanTakenDate}),
              {"Preferential loan", "S33", "S33SP", Fmt::TickIf, HasPreferentialLoan}});
  return OnlyIf(CountBusinessInvestmentLoans, panel);
}

/// The other relief has its ticks, as in the year before.
BoxPanel GainsReliefs() {
  // T81 is taken out before the box of 2003 comes in, or the panel would have that field twice.
  return With(Without("T84 T81", CapitalGainsReliefs()), Only("T82 T81", AsIn(2003, CapitalGainsReliefs())).boxes);
}

// Pages 4, 5 and 11 apply InCents panel by panel, because some of their panels, such as
// WithholdingTax, RentalAllowancesOfEmployees and ConnectedParties, stay outside it; wrapping the
// whole list would take those in as well. Page 10 passes kGainsOfEarlierForms as the fields that
// no box there fills.
const RegisterPages kRegistered{
    Page(1, "Return of a company director", DirectorReturnsToWhom(), kAddressesTwice + QString("BCODE")),
    Page(2, "Personal and marital status", {MaritalStatusAndSpouse(), PersonalDetails()}, "TWO9 TWO10"),
    Page(3, "Directorships and employments",
         InCents({AllDirectorships(), PayeEmployments(), SocialWelfareWithDates(), Without("F542 F552", PayePensions()),
                  PayOutsidePaye(), TaxOnPay(), LumpSumsWithEmployer()})),
    Page(4, "Expenses, benefits and shares",
         {InCents(EmploymentExpenses()), InCents(BenefitsByKind(), "F10"),
          InCents(Only("F32", ShareBenefits(), "Share options")), InCents(AsIn(2003, DeferredShares())),
          InCents(Without("F68", ElectedShares())), WithholdingTax()}),
    Page(5, "Rents and Irish investments",
         {Without("TH11_A", RentsAndRooms()), RentalAllowancesOfEmployees(), InCents(UntaxedIrishIncome()),
          InCents(DepositInterest()), InCents(AsIn(2003, LoanStockAndRoyalties()))},
         "NotAgainstOtherIncomeS NotAgainstOtherIncomeSp"),
    Page(6, "Dividends, income from abroad",
         InCents({IncomeReceived(), IrishDividends(), UkDistributions(), UkPensions(), UkEmployments(),
                  ForeignPensions(), ForeignEmployments(), AsIn(2003, IncomeNotTaxedAbroad()),
                  AsIn(2003, IncomeTaxedAbroad())}),
         "F36 F36"),
    Page(7, "Funds and accounts abroad",
         InCents({EuOffshoreFunds(), ForeignLifePolicies(), AsIn(2003, NewLifePolicies()),
                  AsIn(2003, NewEuOffshoreFunds()), AsIn(2003, NewNonEuOffshoreFunds()), NewBankAccountsOfCouple()})),
    Page(8, "Other income, charges, pensions",
         InCents({IncomeNotShownElsewhere(), Charges(), Without("S40", MedicalInsurance()), AnnuitiesOfEmployees(),
                  Without("S50 S51", Prsas())}),
         "F16 F17"),
    Page(9, "Loans and personal credits",
         InCents({HomeLoanOfEmployees(), InvestmentLoanIfAny(), HomeCarerClaim(), PayeCredit(), BlindPersons(),
                  DependentRelatives(), ChildCreditsAndChild()}),
         "E41"),
    Page(10, "Reliefs and tax credits", ReliefsOf2004("N58 N62 N68"), kGainsOfEarlierForms),
    IfSwitchedOn(Page(11, "Chargeable gains",
                      {InCents(Disposals()), ConnectedParties(), InCents(GainsAndLosses(), "T28 T30 T32"),
                       GainsReliefs(), GainsOfInitialPeriod(), GainsOfLaterPeriod(), CapitalGainsRefund()},
                      "TAXNO BCODE")),
    Page(12, "Property-based incentives", PropertyIncentives(), "TAXNO BCODE"),
};

}  // namespace
