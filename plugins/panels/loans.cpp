/*
 * Fills and lays out the two panels on interest paid in full: loans for the main residence and
 * loans for investment. Home loans come from two tables that can hold the same employer's loan, so
 * the first table decides which rows of the second count. A single lender's details go in the
 * boxes, and what does not fit is referred to schedules. Dates decide both what is shown for a
 * home loan and whether some investment loans count.
 */
#include "facts/employments.h"
#include "facts/reliefs.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// The order is that of the values listed for a loan: lender, account number, amount and three
// parts of the date. The same names are used to clear the boxes.
constexpr char kHomeLoan[] = "P632LENDNA P632ACCNO P632AMTLOA P632_DAT1 P632_DAT2 P632_DAT3";
constexpr char kFirstLoan[] = "QRImageFirstLoanYes QRImageFirstLoanNo";
constexpr char kSchedule[] = "See attached Schedule 11.18";

void FillHomeLoans(PageRun& run) {
  const Rows fromEmployer = run.RowsOf("P_PRE_LO", IsPrincipalResidenceLoan);
  // An employer's loan is entered in both windows.
  const auto isAnother = [&](const Row& loan) {
    // Once the first table has such a loan, employers' loans in P_BRIDGE are dropped, or their
    // interest would count twice. If it has none, they are kept, since nothing else would report
    // them.
    return IsHomeLoan(loan) && (fromEmployer.empty() || !IsEmployersLoan(loan));
  };
  const Rows loans = run.RowsOf("P_BRIDGE", isAnother);
  // Interest of 900 on other loans, 300 on the employer's loan and a benefit of 200 give 1400.
  run.Set("P632INTP_S P632INTPSP", SumByPerson(loans, "INT_PAID") + SumByPerson(fromEmployer, "INT_PAID") +
                                       SumByPerson(fromEmployer, "BIK_AMT"));
  // With an employer's loan no details are shown, only a reference. The boxes are cleared first
  // because the lender's box, which takes the reference, is one of them. The early return also
  // skips the questions answered below.
  if (!fromEmployer.empty()) {
    run.Clear(kHomeLoan);
    run.Refer("P632LENDNA", loans.empty() ? "See attached Schedule 11.11" : kSchedule, Schedule::BIK);
    run.Raise(Schedule::InterestPaidInFull, !loans.empty());
    return;
  }
  run.List({{kHomeLoan}, kSchedule, Schedule::InterestPaidInFull}, loans, [](const Row& loan) {
    const QDate taken = loan.Date("TAKEN");
    // A loan taken before 6 April 1993 gets an empty date, as the panel asks for later ones only;
    // that day itself is shown. A missing date compares as earlier than any real one and ends up
    // empty too.
    return Values{loan.Get("LEND_NAM"), loan.Get("L_AC_NO"), loan.Number("AMOUNT")} +
           PartsOf(taken >= QDate(1993, 4, 6) ? taken : QDate());
  });
  // The question has one answer, so it is marked only when there is exactly one loan to answer
  // for.
  if (loans.size() == 1) run.MarkYesNo(kFirstLoan, IsOfFirstTimeBuyer(loans[0]));
  run.Mark("QRImagePrefLoanNo", !loans.empty());
}

/// Loans to buy into a quoted company have relief only when they are old enough.
bool IsInvestmentLoan(const Row& loan) {
  // The date must be checked for validity, because an empty QDate compares as earlier than the
  // limit and would otherwise pass. A loan of 29 January 1992 still counts, one of the next day
  // does not. Business investment loans need no date.
  const QDate taken = loan.Date("TAKEN");
  return IsBusinessInvestmentLoan(loan) ||
         (!IsHomeLoan(loan) && loan.Text("CO_TYPE") == "PU" && taken.isValid() && taken <= QDate(1992, 1, 29));
}

void FillInvestmentLoans(PageRun& run) {
  const Rows loans = run.RowsOf("P_BRIDGE", IsInvestmentLoan);
  // One employer's loan among them is enough to add Schedule 11.11 to the note.
  const bool anyFromEmployer = std::ranges::any_of(loans, IsEmployersLoan);
  const Listing listing{{"P632BLNAME P632BLADDR P632BPURP P632BDATE1 P632BDATE2 P632BDATE3"},
                        anyFromEmployer ? "See attached Schedules 11.11 & 11.18" : "See attached Schedules 11.18",
                        Schedule::InterestPaidInFull};
  const bool fits = run.List(listing, loans, [](const Row& loan) {
    return Values{loan.Get("LEND_NAM"), Joined(loan, "LEND_AD1 LEND_AD2 LEND_AD3"), "Business Investment"} +
           PartsOf(loan.Date("TAKEN"));
  });
  // The benefit schedule is raised only when the loans do not fit and the note that names it is
  // needed. If they fit, the employer's loan is shown by the mark for a preferential loan instead.
  run.Raise(Schedule::BIK, !fits && anyFromEmployer);
  run.Mark("QRImagePrefLoanYes2", fits && anyFromEmployer);
  run.Mark("QRImagePrefLoanNo2", !loans.empty() && !anyFromEmployer);
  run.Set("P632BAMT_S P632BAMTSP", SumByPerson(loans, "AMOUNT"));
  // The loan amount is kept twice: by person in the boxes above, and here as one sum for both,
  // which is what the panel shows.
  run.Mark("InvestmentLoans", SumOf(loans, "AMOUNT"));
  run.Set("P632BINT_S P632BINTSP", SumByPerson(loans, "INT_PAID"));
}

}  // namespace

// The first loan question uses the same constant as the fill function, so that the Yes box stays
// before the No box in both.
Panel HomeLoans() {
  return {"32. Interest paid in full: main residence",
          FillHomeLoans,
          {Text("Lender", "P632LENDNA", 196, 642, 327), Text("Account number", "P632ACCNO", 323, 661, 200),
           Date("Date of the loan, if taken out from 6 April 1993 on", "P632_DAT1 P632_DAT2 P632_DAT3", {429, 460, 493},
                681),
           YesNo("Is it a preferential loan?", "QRImagePrefLoanYes QRImagePrefLoanNo", {370, 478}, 722),
           YesNo("Is it the first home loan?", kFirstLoan, {370, 478}, 745),
           Amounts("Interest paid", "P632INTP_S P632INTPSP", {570, 663}, 760)}};
}

// The amount is a single figure for the couple, given the name of self's box, while the interest
// below it is shown by person.
Panel InvestmentLoans() {
  return {"Interest paid in full: investment in a company or partnership",
          FillInvestmentLoans,
          {Text("Lender", "P632BLNAME", 200, 830, 324), Text("Address", "P632BLADDR", 200, 848, 324),
           Text("Purpose of the loan", "P632BPURP", 200, 879, 324),
           Date("Date of the loan", "P632BDATE1 P632BDATE2 P632BDATE3", {429, 464, 494}, 897),
           YesNo("Is it a preferential loan?", "QRImagePrefLoanYes2 QRImagePrefLoanNo2", {363, 475}, 921),
           Amount("Amount of the loan", "InvestmentLoans", 465, 937).Named("P632BAMT_S"),
           Amounts("Interest paid", "P632BINT_S P632BINTSP", {570, 663}, 955)}};
}

}  // namespace scanned
