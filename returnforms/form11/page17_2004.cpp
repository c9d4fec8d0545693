/*
 * Lays out page 17 for 2004 and for 2005 on, from one list whose year limits switch panels and
 * single boxes on and off. TickBlind differs from the figure functions: it writes straight to the
 * page and serves two rows at once. Field names hold for this page alone: S1 is a pension
 * contribution here and a trade union subscription on page 18.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/loans.h"
#include "returnforms/panels/reliefs.h"

// Personal allowances and reliefs.

namespace {

/// A guide dog counts only beside a medical certificate.
void TickBlind(PageRun& run) {
  const TMarStatRec& status = ReturnParam.MarStat;
  // BLIND is one switch for the couple: while it is off, certificates and guide dogs on record
  // tick nothing. Past it, each person is judged by their own certificate, so PMED_CERT "Y" with
  // GUIDEDOG_S "N" ticks BLIND_S but not DOG_S.
  if (!status.BLIND) return;
  if (status.PMED_CERT == "Y") run.Set("BLIND_S", "X");
  if (status.PMED_CERT == "Y" && status.GUIDEDOG_S == "Y") run.Set("DOG_S", "X");
  if (status.SMED_CERT == "Y") run.Set("BLIND_SP", "X");
  if (status.SMED_CERT == "Y" && status.GUIDDOG_SP == "Y") run.Set("DOG_SP", "X");
}

// The numbers after a figure are the first and last year of a box: 2005 alone means from 2005 on,
// 0 and 2004 mean up to 2004. The migrant total adds the same two sums as the rows above it, so
// 1,000 and 500 give 1,500. A loan date needs exactly one loan, since several have no common date.
// The guide dog row has no function of its own because TickBlind, named in the row above, fills
// its boxes too.
const BoxPanels kBoxes{
    {.heading = "Pension contributions of a migrant member",
     .boxes = {{"Paid in the year", "S1", "SP1", Fmt::BlankRaised, SumMigrantPensionPremiums, 2005},
               {"Paid after the year and claimed in it", "S37", "S38", Fmt::BlankRaised, SumMigrantPensionPaidNextYear,
                2005},
               {"Total claimed", "S3", "S4", Fmt::BlankRaised,
                [](Who who) { return SumMigrantPensionPremiums(who) + SumMigrantPensionPaidNextYear(who); }, 2005}}},
    From(2005, InvestmentsAndGifts()),
    HomeLoan(),
    {.heading = "Loan to invest in a company",
     .boxes = {OnlyIf(CountBusinessInvestmentLoans,
                      {"Interest paid", "S31", "S32", Fmt::BlankRaised, SumBusinessInvestmentLoanInterest}),
               OnlyIf(IsOne(CountBusinessInvestmentLoans),
                      {"Date of the loan", "TAKENS", "TAKENSP", Stands::Centre, GetBusinessInvestmentLoanTakenDate})}},
    {.heading = "Personal Retirement Savings Accounts",
     .boxes = {{"Premiums paid", "S54", "S55", Fmt::BlankRaised, SumPrsaPaidByPerson, 0, 2004},
               {"Provider", "S56", "S57", Stands::Left, GetPrsaContributionProvider, 0, 2004},
               {"Paid directly to the provider", "F12", "F13", Fmt::BlankRaised, SumPrsaPaidDirectly, 0, 2004},
               {"Paid in an earlier year, without relief so far", "PRIOR", "PRIOR_SP", Fmt::BlankRaised,
                SumPrsaPriorYearUnrelieved, 0, 2004},
               {"Deducted from the salary", "S70", "S71", Fmt::BlankRaised, SumPrsaDeductedFromSalary, 0, 2004},
               {"Paid after the year and claimed in it", "S78", "S79", Fmt::BlankRaised, SumPrsaNextYearPaymentsClaimed,
                0, 2004},
               {"Total claimed", "S80", "S81", Fmt::BlankRaised, SumPrsaTotalClaimed, 0, 2004}}},
    {.heading = "Allowances and credits",
     .boxes = {{"Home carer credit", "E12", "", Fmt::BlankRaised, GetHomeCarerCredit},
               {"PAYE credit", "N8", "N9", Fmt::Tick, TickPayeAllowance},
               {"Dependent relative", "E18", "E18S", Fmt::BlankRaised, OfCoupleWithClient(CalcDependentRelativeCredit)},
               {"Employed carer of an incapacitated person", "E27", "E28", Fmt::BlankRaised,
                SumEmployedCarerAllowances},
               {"Permanent health insurance", "N1", "N2", Fmt::BlankRaised, SumPermanentHealthInsurancePremiums},
               {"Blind person", "BLIND_S", "BLIND_SP", Stands::AsTick, TickBlind},
               {"Guide dog", "DOG_S", "DOG_SP", Stands::AsTick}}},
};

const RegisterPages kRegistered{
    Form11Page(17, "2004", "Personal allowances and reliefs", kBoxes, "E34 E35 E36"),
    AndLater(Form11Page(17, "2005", "Personal allowances and reliefs", kBoxes, "E34 E35 E36 N36 N57")),
};

}  // namespace
