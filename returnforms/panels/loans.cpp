/*
 * Fills the boxes for home loans and for loans to invest in a company. Both panels follow one
 * rule: what can be added up covers all the loans, while particulars such as a date need exactly
 * one loan, and the lender becomes "Various" for several.
 */
#include "returnforms/panels/loans.h"

#include "returnforms/core/loan_boxes.h"

namespace {

Box OfLoans(const Box& box) { return OnlyIf(CountBusinessInvestmentLoans, box); }
// Narrower than OfLoans: with two loans these boxes stay empty, as one date can't stand for both.
Box OfOnlyLoan(const Box& box) { return OnlyIf(IsOne(CountBusinessInvestmentLoans), box); }

}  // namespace

// With two loans only the lender, as "Various", and the interest remain; account number, date and
// the questions need a single one.
BoxPanel HomeLoan() {
  const BoxFigure count = CountHomeLoansWithoutTrs, hasOne = IsOne(count);
  const BoxFigure lender = Either(hasOne, GetHomeLoanLenderNameWithoutTrs, Always("Various"));
  return {.heading = "Home loan",
          .boxes = {
              OnlyIf(count, {"Lender", "S19", "S19SP", Stands::Left, lender}),
              OnlyIf(hasOne, {"Account number", "S20", "S20SP", Stands::Centre, GetHomeLoanAccountNumberWithoutTrs}),
              OnlyIf(hasOne, {"Date of the loan", "S21", "S21SP", Stands::Centre, GetHomeLoanDateWithoutTrs}),
              OnlyIf(hasOne, {"First-time buyer", "S22/S23", "S22SP/S23SP", Fmt::YesNoIf, IsFirstTimeBuyerWithoutTrs}),
              OnlyIf(hasOne, {"Preferential loan", "S41/S42", "S41SP/S42SP", Fmt::YesNoIf,
                              HasPreferentialLoanWithoutTrs, 0, 2003}),
              {"Interest paid without relief at source", "S24", "S25", Fmt::BlankRaised, SumHomeLoanInterestWithoutTrs},
              OnlyIn(2003, {"Interest paid with relief at source", "S24_TRS", "S25_TRS", Fmt::BlankRaised,
                            SumHomeLoanInterestWithTrs})}};
}

// Taken as for 2002, the panel has the preferential loan, which ends with 2003, but not the
// interest with relief at source, which is for 2003 alone.
BoxPanel HomeLoanOfEmployees() { return AsIn(2002, HomeLoan()); }

BoxPanel InvestmentLoan() {
  return {
      .heading = "Loan to invest in a company",
      .boxes = {
          OfLoans({"Lender", "S26", "S26SP", Stands::Left,
                   Either(IsOne(CountBusinessInvestmentLoans), GetBusinessInvestmentLenderName, Always("Various"))}),
          OfLoans({"Purpose", "S28", "S28SP", Stands::Centre, Always("Business Investment")}),
          OfLoans({"Amount of the loan", "S29", "S29SP", Fmt::None2, SumBusinessInvestmentLoanAmount}),
          OfOnlyLoan({"Date of the loan", "S30", "S30SP", Stands::Centre, GetBusinessInvestmentLoanDate}),
          Unprinted(OfOnlyLoan({"", "TAKENS", "TAKENSP", Stands::Centre, GetBusinessInvestmentLoanTakenDate})),
          OfLoans({"Preferential loan", "S33/S34", "S33SP/S34SP", Fmt::YesNoIf, HasPreferentialLoan}),
          {"Interest paid", "S31", "S32", Fmt::None2, SumBusinessInvestmentLoanInterest}}};
}
