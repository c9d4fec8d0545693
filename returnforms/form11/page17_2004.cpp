#include "common/formats.h"
#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Personal allowances and reliefs.

namespace {

/// The fields of one person.
struct HomeLoanFields {
  const char* lender;
  const char* account;
  const char* date;
  const char* isFirstTimeBuyer;
  const char* isOtherBuyer;
};

/// A home loan without relief at source: its details when there is only one.
void FillHomeLoan(PageRun& run, Who who, const HomeLoanFields& fields) {
  const int count = CountHomeLoansWithoutTrs(who);
  if (count > 1) run.Set(fields.lender, "Various");
  if (count != 1) return;
  run.Set(fields.lender, GetHomeLoanLenderNameWithoutTrs(who));
  run.Set(fields.account, GetHomeLoanAccountNumberWithoutTrs(who));
  run.Set(fields.date, GetHomeLoanDateWithoutTrs(who));
  run.Set(IsFirstTimeBuyerWithoutTrs(who) ? fields.isFirstTimeBuyer : fields.isOtherBuyer, "X");
}

void FillHomeLoans(PageRun& run) {
  FillHomeLoan(run, "SELF", {"S19", "S20", "S21", "S22", "S23"});
  FillHomeLoan(run, "SPOUSE", {"S19SP", "S20SP", "S21SP", "S22SP", "S23SP"});
}

void FillBusinessLoans(PageRun& run) {
  for (const auto& [who, interest, date] :
       {std::tuple("SELF", "S31", "TAKENS"), std::tuple("SPOUSE", "S32", "TAKENSP")}) {
    const int count = CountBusinessInvestmentLoans(who);
    if (count > 0) run.Set(interest, FormatAmountOrBlank(3, SumBusinessInvestmentLoanInterest(who)));
    if (count == 1) run.Set(date, GetBusinessInvestmentLoanTakenDate(who));
  }
}

/// A guide dog counts only beside a medical certificate.
void TickBlind(PageRun& run) {
  const TMarStatRec& status = ReturnParam.MarStat;
  if (!status.BLIND) return;
  if (status.PMED_CERT == "Y") run.Set("BLIND_S", "X");
  if (status.PMED_CERT == "Y" && status.GUIDEDOG_S == "Y") run.Set("DOG_S", "X");
  if (status.SMED_CERT == "Y") run.Set("BLIND_SP", "X");
  if (status.SMED_CERT == "Y" && status.GUIDDOG_SP == "Y") run.Set("DOG_SP", "X");
}

void FillDependentRelative(PageRun& run) {
  run.Set("E18", FormatAmountOrBlank(3, SumDependentRelativeAllowances() * ReturnParam.LiaPara.STAND_RATE));
  run.Set("E18S", "");
}

const BoxPanels kBoxes{
    {.heading = "Pension contributions of a migrant member",
     .boxes = {{"Paid in the year", "S1", "SP1", Fmt::Blank3, SumMigrantPensionPremiums, 2005},
               {"Paid after the year and claimed in it", "S37", "S38", Fmt::Blank3, SumMigrantPensionPaidNextYear,
                2005},
               {"Total claimed", "S3", "S4", Fmt::Blank3,
                [](Who who) { return SumMigrantPensionPremiums(who) + SumMigrantPensionPaidNextYear(who); }, 2005}}},
    OnlyIn(2005, InvestmentsAndGifts()),
    {.heading = "Home loan without tax relief at source",
     .boxes = {{"Lender", "S19", "S19SP", Fmt::Text, BoxRule(FillHomeLoans)},
               {"Account number", "S20", "S20SP", Fmt::Short},
               {"Date of the loan", "S21", "S21SP", Fmt::Short},
               {"First-time buyer", "S22", "S22SP", Fmt::TickIf},
               {"Not a first-time buyer", "S23", "S23SP", Fmt::TickIf},
               {"Interest paid", "S24", "S25", Fmt::Blank3, SumHomeLoanInterestWithoutTrs}}},
    {.heading = "Loan to invest in a company",
     .boxes = {{"Interest paid", "S31", "S32", Fmt::Blank3, BoxRule(FillBusinessLoans)},
               {"Date of the loan", "TAKENS", "TAKENSP", Fmt::Short}}},
    {.heading = "Personal Retirement Savings Accounts",
     .boxes = {{"Premiums paid", "S54", "S55", Fmt::Blank3, SumPrsaPremiumsPaid, 0, 2004},
               {"Provider", "S56", "S57", Fmt::Text, GetPrsaContributionProvider, 0, 2004},
               {"Paid directly to the provider", "F12", "F13", Fmt::Blank3, SumPrsaPaidDirectly, 0, 2004},
               {"Paid in an earlier year, without relief so far", "PRIOR", "PRIOR_SP", Fmt::Blank3,
                SumPrsaPriorYearUnrelieved, 0, 2004},
               {"Deducted from the salary", "S70", "S71", Fmt::Blank3, SumPrsaDeductedFromSalary, 0, 2004},
               {"Paid after the year and claimed in it", "S78", "S79", Fmt::Blank3, SumPrsaNextYearPaymentsClaimed, 0,
                2004},
               {"Total claimed", "S80", "S81", Fmt::Blank3, SumPrsaTotalClaimed, 0, 2004}}},
    {.heading = "Allowances and credits",
     .boxes = {{"Home carer credit", "E12", "", Fmt::Blank3, GetHomeCarerCredit},
               {"PAYE credit", "N8", "N9", Fmt::Tick, TickPayeAllowance},
               {"Dependent relative", "E18", "E18S", Fmt::Blank3, BoxRule(FillDependentRelative)},
               {"Employed carer of an incapacitated person", "E27", "E28", Fmt::Blank3,
                [](Who who) {
                  return SumHouseKeeperAllowances(who) + (who == "SELF" ? SumHouseKeeperAllowances("RELATIVE") : 0);
                }},
               {"Permanent health insurance", "N1", "N2", Fmt::Blank3, SumPermanentHealthInsurancePremiums},
               {"Blind person", "BLIND_S", "BLIND_SP", Fmt::TickIf, BoxRule(TickBlind)},
               {"Guide dog", "DOG_S", "DOG_SP", Fmt::TickIf}}},
};

void FillF11Page172004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page172005(PageRun& run) { FillBoxes(kBoxes, run); }

const RegisterPages kRegistered{
    Form11Page(17, "2004", "Personal allowances and reliefs",
               "W REFNO TAXNO BCODE S19 S20 S21 S22 S23 S24 S25 S31 S32 S54 S55 S56 S57 S70 S71 S78 S79 S80 S81 "
               "TAKENS TAKENSP S19SP S20SP S21SP S22SP S23SP F12 F13 E12 E34 E35 E36 N8 N9 E18 E18S E27 E28 N1 "
               "N2 BLIND_S BLIND_SP DOG_S DOG_SP PRIOR PRIOR_SP",
               FillF11Page172004, kBoxes),
    Form11Page(17, "2005", "Personal allowances and reliefs",
               "W REFNO TAXNO BCODE S1 SP1 S37 S38 S3 S4 S19 S20 S21 S22 S23 S24 S25 S31 S32 TAKENS TAKENSP "
               "S19SP S20SP S21SP S22SP S23SP E12 E34 E35 E36 N8 N9 E18 E18S E27 E28 N1 N2 BLIND_S BLIND_SP "
               "DOG_S DOG_SP N31 N32 N33 N34 N4 N5 N6 N7 N53 N54 N35 N36 N56 N57",
               FillF11Page172005, kBoxes),
};

}  // namespace
