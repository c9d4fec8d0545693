/*
 * Lays out investment income and the sources without a panel of their own, with a field for each
 * person. Most boxes pass a sum or count straight through; the work lies in the year ranges, by
 * which a field can change its meaning, and in the two functions that put the kinds of income into
 * words. Those words are chosen by tests on counts and sums, so a new source of income needs a
 * place in the amount and in the text.
 */
#include "returnforms/panels/investments.h"

#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"

namespace {

// The order is fixed and a space parts the kinds: covenants and estates give "Covenants Estates",
// and nothing received gives "".
QString KindsOfIncomeReceived(Who who) {
  QStringList kinds;
  if (CountCovenantIncomes(who) > 0) kinds << "Covenants";
  if (HasMaintenanceReceived(who)) kinds << "Maintenance";
  if (CountSettlementIncomes(who) > 0) kinds << "Settlement";
  if (CountEstateIncomes(who) > 0) kinds << "Estates";
  return kinds.join(' ');
}

}  // namespace

// The total, from 2002 on, lists the four figures again. A box added above it must be added there
// too, or the total falls short of its boxes.
BoxPanel UntaxedIrishIncome() {
  return {
      .heading = "Irish income received without deduction of tax",
      .boxes = {{"Government stocks", "TH41", "TH45", Fmt::BlankCut, SumUntaxedGovernmentStockIncome},
                {"Exchequer bills", "TH42", "TH46", Fmt::BlankCut, SumUntaxedExchequerBillIncome},
                {"Credit union dividends", "TH43", "TH47", Fmt::BlankCut, SumUntaxedCreditUnionDividends},
                {"Other loans and investments", "TH44", "TH48", Fmt::BlankCut, SumUntaxedOtherLoansInvestmentsIncome},
                {"Total", "TH100", "TH101", Fmt::BlankCut,
                 TotalOf{{SumUntaxedGovernmentStockIncome, SumUntaxedExchequerBillIncome,
                          SumUntaxedCreditUnionDividends, SumUntaxedOtherLoansInvestmentsIncome}},
                 2002}}};
}

// The number of accounts ends with 2003, while the interest has no last year.
BoxPanel TaxedInterest() {
  return {.heading = "Irish interest received under deduction of tax",
          .boxes = {{"Number of deposit accounts", "TH49", "TH50", Fmt::None2, CountDepositInterests, 0, 2003},
                    {"Gross deposit interest", "TH29", "TH30", Fmt::BlankCut, SumDepositInterestGross},
                    {"Gross interest on special savings accounts", "TH31", "TH32", Fmt::BlankCut,
                     SumSpecialSavingsInterestIfAgedOrIncapacitated}}};
}

// The count serves three times: as the answer to the question and as the condition for institution
// and date, which are filled only for a person who has an account.
BoxPanel SavingsIncentiveAccount() {
  return {.heading = "Special savings incentive account",
          .boxes = {{"Holds such an account", "N37/N41", "N38/N42", Fmt::YesNoIf, CountSsiaAccounts},
                    OnlyIf(CountSsiaAccounts, {"Institution", "N39", "N40", Stands::Left, GetSsiaLender}),
                    OnlyIf(CountSsiaAccounts, {"Date", "N43", "N44", Stands::Centre, GetSsiaDateReceived})}};
}

// P3_10_IN_S holds all gross royalties up to 2002, but from 2003 on only those received without
// deduction; the taxed ones then move to P3_10TXD_S, and the box for the tax ends. The ranges must
// meet without overlapping, or two figures would claim one field.
BoxPanel LoanStockAndRoyalties() {
  return {
      .heading = "Loan stock interest, annuities and patent royalties",
      .boxes = {{"Number of loan stocks and annuities", "NoAgreeS", "NoAgreeSp", Fmt::Count,
                 Plus(CountTaxedInterests, CountLoanStockInterests), 0, 2003},
                {"Loan stock interest and annuities", "FR3", "FR4", Fmt::BlankCut, SumLoanStockInterestAndAnnuities},
                {"Number of patent royalties", "FR1", "FR2", Fmt::None2, CountPatentRoyalties, 0, 2003},
                {"Gross patent royalties", "P3_10_IN_S", "P3_10_INSP", Fmt::BlankCut, SumPatentRoyalties, 0, 2002},
                {"Tax deducted from patent royalties", "P3_10TAX_S", "P3_10TAXSP", Fmt::BlankRaised,
                 SumPatentRoyaltyTax, 0, 2002},
                {"Patent royalties received without deduction of tax", "P3_10_IN_S", "P3_10_INSP", Fmt::BlankCut,
                 SumPatentRoyaltiesUntaxed, 2003},
                {"Patent royalties received under deduction of tax", "P3_10TXD_S", "P3_10TXDSP", Fmt::BlankCut,
                 SumPatentRoyaltiesTaxed, 2003}}};
}

BoxPanel IrishDividends() {
  return {.heading = "Irish dividends",
          .boxes = {{"Gross distributions", "FR9", "FR10", Fmt::BlankCut, SumIrishDistributionsNotExempt},
                    {"Exempt distributions out of patent income", "FR11", "FR12", Fmt::BlankCut,
                     SumExemptPatentDistributions, 0, 2003}}};
}

// FR7 changes in the same way: the whole gross income up to 2002, the untaxed part from 2003 on,
// with the taxed part in FR7_TAXD. The tax itself is asked for 2002 alone.
BoxPanel IncomeReceived() {
  return {
      .heading = "Settlements, covenants, estates and maintenance received",
      .boxes = {
          {"Kind of income", "P3_11_TYPE", "P3_11_TYPESP", Stands::Left, KindsOfIncomeReceived, 2002},
          {"Gross income", "FR7", "FR8", Fmt::BlankCut,
           Plus(CalcIncomeReceivedUnderDeduction, CalcMaintenanceReceivedTax), 0, 2002},
          OnlyIn(2002, {"Tax deducted", "FR33", "FR33SP", Fmt::BlankRaised, CalcTaxDeductedFromIncomeReceived}),
          {"Received without deduction of tax", "FR7", "FR8", Fmt::BlankCut, CalcUntaxedIncomeReceived, 2003},
          {"Received under deduction of tax", "FR7_TAXD", "FR8_TAXD", Fmt::BlankCut, CalcTaxedIncomeReceived, 2003}}};
}

// The description tests the same three sources that the gross income adds, so that the kinds named
// match the amount beside them.
BoxPanel OtherIncome() {
  return {.heading = "Income from sources not shown elsewhere",
          .boxes = {{"Kind of income", "DESC_OTHIN", "DESC_OTHIN_SP", Stands::Left,
                     KindsOfOtherIncome(SumOtherEarningsAndProfits)},
                    {"Gross income", "F20", "F21", Fmt::BlankCut,
                     Plus(SumDevelopmentLandDealingProfit, SumRemittanceBenefitsInKind, SumOtherEarningsAndProfits)},
                    {"Tax deducted", "F20_A", "F21_A", Fmt::BlankRaised,
                     Plus(SumDevelopmentLandDealingTax, SumOtherEarningsTax, SumOtherProfitsTax)}}};
}

double SumOtherEarningsAndProfits(Who who) { return SumOtherEarningsGross(who) + SumOtherProfitsGross(who); }

// Copies the figure for the earnings and profits into the function, which outlives this call. A
// kind is named only for a sum above 0, and no space follows the comma: "Development Land,Other
// Earnings/Profits".
BoxFigure KindsOfOtherIncome(const BoxFigure& others) {
  return [others](Who who) {
    QStringList kinds;
    if (SumDevelopmentLandDealingProfit(who) > 0) kinds << "Development Land";
    if (SumRemittanceBenefitsInKind(who) > 0) kinds << "BIK Foreign Employment";
    if (others.Number(who) > 0) kinds << "Other Earnings/Profits";
    return kinds.join(',');
  };
}
