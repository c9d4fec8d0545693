/*
 * Builds panels that pages of Form 11 share, each a heading with rows of boxes. A row joins a
 * label, the box names of the client and the spouse, a format and a function that takes the
 * person. The panels hold these functions without calling them, so making a panel reads no data of
 * the return. The helpers before the panels merge several sources where one box has to serve them
 * all.
 */
#include "returnforms/form11/moved_panels.h"

#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/foreign_account_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/loan_boxes.h"

namespace {

// Names each kind that the person has, with a space between: covenants and an estate give
// "Covenants Estates", and no kind gives an empty text.
QString KindsOfIncomeReceived(Who who) {
  QStringList kinds;
  if (CountCovenantIncomes(who) > 0) kinds << "Covenants";
  if (HasMaintenanceReceived(who)) kinds << "Maintenance";
  if (CountSettlementIncomes(who) > 0) kinds << "Settlement";
  if (CountEstateIncomes(who) > 0) kinds << "Estates";
  return kinds.join(' ');
}

// Used for both the description and the gross amount of OtherIncome, so that the two treat these
// sources as one.
double OtherEarningsAndProfits(Who who) { return SumOtherEarningsGross(who) + SumOtherProfitsGross(who); }

// Tests the same amounts that OtherIncome adds up as gross income, so a source added there needs a
// name here too. An amount must be above zero to be named.
QString KindsOfOtherIncome(Who who) {
  QString kinds;
  if (SumDevelopmentLandDealingProfit(who) > 0) kinds += "Development Land,";
  if (SumRemittanceBenefitsInKind(who) > 0) kinds += "BIK Foreign Employment,";
  if (OtherEarningsAndProfits(who) > 0) kinds += "Other Earnings/Profits";
  return kinds;
}

// Takes the year and schedules from ReturnParam at the time of the call, which leaves a function
// of the person alone, as a row needs.
double CollegeFees(Who who) { return SumCollegeFeesCapped(ReturnParam.TheClientYear(), ReturnParam.AllSched, who); }

// A rule that writes its box through run instead of returning a figure. Without a query, or with
// TAGSYS false, it writes nothing.
void FillTagSystemCharges(PageRun& run) {
  // The pointer must be tested first, since the second condition reads through it.
  if (SERVICEQuery && SERVICEQuery->FieldByName("TAGSYS").Logical())
    run.Set("N56", FormatAmountOrBlank(3, SERVICEQuery->FieldByName("ALLOWANCE").Number()));
}

}  // namespace

BoxPanel LoanStockAndRoyalties() {
  return {.heading = "Loan stock interest, annuities and patent royalties",
          .boxes = {{"Loan stock interest and annuities", "FR3", "FR4", Fmt::Blank2, SumLoanStockInterestAndAnnuities},
                    {"Patent royalties received without deduction of tax", "P3_10_IN_S", "P3_10_INSP", Fmt::Blank2,
                     SumPatentRoyaltiesUntaxed},
                    {"Patent royalties received under deduction of tax", "P3_10TXD_S", "P3_10TXDSP", Fmt::Blank2,
                     SumPatentRoyaltiesTaxed}}};
}

BoxPanel IrishDividends() {
  return {.heading = "Irish dividends",
          .boxes = {{"Gross distributions", "FR9", "FR10", Fmt::Blank2, SumIrishDistributionsNotExempt}}};
}

// One text names the kinds for both amounts, so it does not tell which kind had tax deducted.
BoxPanel IncomeReceived() {
  return {.heading = "Settlements, covenants, estates and maintenance received",
          .boxes = {{"Kind of income", "P3_11_TYPE", "P3_11_TYPESP", Fmt::Text, KindsOfIncomeReceived},
                    {"Received without deduction of tax", "FR7", "FR8", Fmt::Blank2, CalcUntaxedIncomeReceived},
                    {"Received under deduction of tax", "FR7_TAXD", "FR8_TAXD", Fmt::Blank2, CalcTaxedIncomeReceived}}};
}

BoxPanel NewEuOffshoreFunds() {
  return {.heading = "Offshore funds in the EU acquired in the year",
          .boxes = {{"Name and address", "TE13_S", "TE13_SP", Fmt::Text, GetNewEuOffshoreFundNameAndAddress},
                    {"Date of acquisition", "TE14", "TE15", Fmt::Short, GetNewEuOffshoreFundDate},
                    {"Initial amount", "TE16", "TE17", Fmt::Blank2, SumNewEuOffshoreFundInitialAmountInEuro},
                    {"Intermediary", "TE18_S", "TE18_SP", Fmt::Text, GetNewEuOffshoreFundIntermediary}}};
}

// Development land of 1,000 and other earnings of 500 give 1,500 as the client's gross income in
// F20, described as "Development Land,Other Earnings/Profits".
BoxPanel OtherIncome() {
  return {.heading = "Income from sources not shown elsewhere",
          .boxes = {{"Kind of income", "DESC_OTHIN", "DESC_OTHIN_SP", Fmt::Text, KindsOfOtherIncome},
                    {"Gross income", "F20", "F21", Fmt::Blank2,
                     [](Who who) {
                       return SumDevelopmentLandDealingProfit(who) + SumRemittanceBenefitsInKind(who) +
                              OtherEarningsAndProfits(who);
                     }},
                    {"Tax deducted", "F20_A", "F21_A", Fmt::Blank3, [](Who who) {
                       // The remittance benefits count in the gross income above but add no tax
                       // here.
                       return SumDevelopmentLandDealingTax(who) + SumOtherEarningsTax(who) + SumOtherProfitsTax(who);
                     }}}};
}

BoxPanel OtherPayments() {
  return {.heading = "Maintenance, payments to non-residents and medical insurance",
          .boxes = {{"Maintenance paid", "MAINT_B", "MAINT_B_SP", Fmt::Blank3, CalcMaintenancePaidGross},
                    {"Payments to non-residents", "S1", "SP1", Fmt::Blank3, SumPaymentsToNonResidentsGross},
                    {"Medical insurance premiums", "S37", "S38", Fmt::Blank3, SumMedicalInsuranceNetPremiums}}};
}

// Gifts to sports bodies have their own row and are taken out of the first one: 900 in all with
// 300 to sports bodies shows as 600 and 300. Service charges are asked for "BOTH" and have no box
// for the spouse. The charge under a tag system is kept out of N35 and goes to N56 by its rule.
BoxPanel InvestmentsAndGifts() {
  return {
      .heading = "Investments, fees, gifts and service charges",
      .boxes = {{"Business expansion scheme", "N31", "N32", Fmt::Blank3, CalcBesRelief},
                {"Film investment", "N33", "N34", Fmt::Blank3, CalcFilmInvestmentRelief},
                {"College fees", "N4", "N5", Fmt::Blank3, CollegeFees},
                {"Gifts to approved bodies", "N6", "N7", Fmt::Blank3,
                 [](Who who) { return SumGiftsToApprovedBodies(who) - SumGiftsToSportsBodies(who); }},
                {"Gifts to sports bodies", "N53", "N54", Fmt::Blank3, SumGiftsToSportsBodies},
                {"Service charges", "N35", "", Fmt::Blank3, [] { return SumServiceChargesExcludingTagSystem("BOTH"); }},
                {"Service charges under a tag system", "N56", "", Fmt::Blank3, BoxRule(FillTagSystemCharges)}}};
}
