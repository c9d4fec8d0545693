/*
 * Checks the boxes for interest, annuities, dividends, patent royalties, maintenance and other
 * income received. One set of rows is opened once and a table of expected answers for client and
 * spouse is held against it. Maintenance has no rows in that set; it is tested apart, first by
 * writing to the open return's parameters and then through the printed pages of two years. There
 * an amount received net has to be raised to its gross and the tax on it worked out.
 */
#include "returnforms/core/investment_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

std::pair<QString, Row> Royalty(double gross, const char* eligible, bool withoutDwt) {
  return {
      "P_MAN_CO",
      Of("Self", {{"TYPE", "Patent Royalty"}, {"GROSS", gross}, {"ELIGIBLE", eligible}, {"DWT_NOTAP", withoutDwt}})};
}

// The rows share one return, so each row is also a check that the boxes of other kinds leave it
// out. Joint amounts are halved between the two persons.
const BoxFixture::Rows kRows{
    {"P_ITI_IN", Of("Joint", {{"GROSS", 100}})},
    {"P_ITI_IN", Of("Self", {{"GROSS", 500}, {"SPEC_SAV", true}})},
    {"P_ITI_IN", Of("Self", {{"GROSS", 30}, {"LOAN_ST", true}})},
    {"P_ITI_IN", Of("Spouse", {{"SSIA_ACC", true}, {"DAT_REC", QDate(2002, 3, 4)}, {"LEND_NAM", "Bank"}})},
    {"P_ITI_IN", Of("Spouse", {{"GROSS", 70}, {"TAX_DEDUC", 7}, {"EU_IRL", "E"}})},
    {"ANNUIT", Of("Joint", {{"GROSS", 8}})},
    {"P_UNTAX", Of("Self", {{"TYPE", 0}, {"INCOME", 1}})},
    {"P_UNTAX", Of("Self", {{"TYPE", 1}, {"INCOME", 2}})},
    {"P_UNTAX", Of("Self", {{"TYPE", 2}, {"INCOME", 3}})},
    {"P_UNTAX", Of("Self", {{"TYPE", 3}, {"INCOME", 4}})},
    Royalty(10, "N", false),
    Royalty(20, "Y", false),
    Royalty(40, "Y", true),
    {"P_INDUC", Of("Self", {{"AMOUNT", 11}, {"TAX", 2}})},
    {"P_INDUC", Of("Self", {{"AMOUNT", 13}})},
    {"P_INDUC", Of("Self", {{"AMOUNT", 400}, {"OWN_PAT", "Y"}})},
    {"P_INC_SE", Of("Self", {{"GROSS", 100}, {"TAX", 20}})},
    {"P_INC_AD", Of("Self", {{"GROSS", 30}})},
    {"P_INC_RE", Of("Spouse", {{"GROSS", 50}, {"TAX", 10}})},
    {"EARNING", Of("Self", {{"GROSS", 21}, {"TAX", 4}})},
    {"P_PRO_IN", Of("Self", {{"GROSS", 22}, {"TAX", 5}})},
    {"P_DEVLND", Of("Self", {{"PROFIT", 23}, {"TAX", 6}})},
};

// Where two expected values are given, the client's comes first. A joint deposit gives each person
// half of its 100 but counts as one account for each. Loan stock with annuities is 30 and half of
// 8 for the client, 4 for the spouse. The royalties of 11 and 13 make 24, while the 400 with
// OWN_PAT is left out. Settlement and estate income make 130, of which only the 100 bore tax.
const std::vector<BoxCase> kBoxes{
    BOX(SumDepositInterestGross, 50),
    BOX(CountDepositInterests, 1, 2),
    BOX(SumSpecialSavingsInterestIfAgedOrIncapacitated, 0),
    BOX(SumLoanStockInterestGross, 30, 0),
    BOX(CountLoanStockInterests, 1, 0),
    BOX(SumLoanStockInterestAndAnnuities, 34, 4),
    BOX(SumAnnuitiesGrossSelf, 4),
    BOX(SumAnnuitiesGrossSpouse, 4),
    BOX(SumAnnuitiesGrossBoth, 8),
    BOX(CountTaxedInterests, 1),
    BOX(GetSsiaDateReceived, "", "04/03/2002"),
    BOX(GetSsiaLender, "", "Bank"),
    BOX(CountSsiaAccounts, 0, 1),
    BOX(SumEuDepositInterestGross, 0, 70),
    BOX(SumEuDepositInterestTax, 0, 7),
    BOX(SumUntaxedGovernmentStockIncome, 1, 0),
    BOX(SumUntaxedExchequerBillIncome, 2, 0),
    BOX(SumUntaxedCreditUnionDividends, 3, 0),
    BOX(SumUntaxedOtherLoansInvestmentsIncome, 4, 0),
    BOX(SumIrishDistributionsNotExempt, 10, 0),
    BOX(SumExemptPatentDistributions, 60, 0),
    BOX(SumExemptPatentDistributionsDwtApplied, 20, 0),
    BOX(SumExemptPatentDistributionsDwtNotApplied, 40, 0),
    BOX(SumPatentRoyalties, 24, 0),
    BOX(SumPatentRoyaltiesTaxed, 11, 0),
    BOX(SumPatentRoyaltiesUntaxed, 13, 0),
    BOX(SumPatentRoyaltyTax, 2, 0),
    BOX(CountPatentRoyalties, 2, 0),
    BOX(SumSettlementIncome, 100, 0),
    BOX(SumEstateIncome, 30, 0),
    BOX(SumCovenantIncome, 0, 50),
    BOX(CountSettlementIncomes, 1, 0),
    BOX(CountEstateIncomes, 1, 0),
    BOX(CountCovenantIncomes, 0, 1),
    BOX(CalcIncomeReceivedUnderDeduction, 130, 50),
    BOX(CalcTaxedIncomeReceived, 100, 50),
    BOX(CalcUntaxedIncomeReceived, 30, 0),
    BOX(CalcTaxDeductedFromIncomeReceived, 20, 10),
    BOX(HasMaintenanceReceived, false),
    BOX(GetMaintenanceReceivedSelf, 0),
    BOX(GetMaintenanceReceivedSpouse, 0),
    BOX(TickMaintenanceReceivedNetOfTax, false),
    BOX(SumOtherEarningsGross, 21, 0),
    BOX(SumOtherEarningsTax, 4, 0),
    BOX(SumOtherProfitsGross, 22, 0),
    BOX(SumOtherProfitsTax, 5, 0),
    BOX(SumDevelopmentLandDealingProfit, 23, 0),
    BOX(SumDevelopmentLandDealingTax, 6, 0),
};

struct InvestmentBoxes : BoxFixture {};

TEST_F(InvestmentBoxes, TellWhatEachPersonReceives) {
  Open(kRows);
  Expect(kBoxes);
  // Comes after the table, which expects 0 for these savings. The spouse's flag alone is enough to
  // bring in the client's 500, and it is read without opening the return again.
  ReturnParam.MarStat.SP_INC = true;
  EXPECT_EQ(SumSpecialSavingsInterestIfAgedOrIncapacitated("SELF"), 500);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(InvestmentBoxes, FollowEachPersonsMaintenance) {
  Open({});
  ReturnParam.LiaPara.STAND_RATE = 0.2;
  // A reference, so that what is written below reaches the parameters the boxes read.
  TMarStatRec& status = ReturnParam.MarStat;
  status.MAN_REC = 1000;
  status.REC_MAINT = "N";
  status.MAINT1 = "Y";  // is about what the client pays
  status.MANSPREC = 600;
  status.REC_SPMAI1 = "Y";
  // REC_MAINT of N marks the client's 1000 as net of tax: divided by 0.8 it is 1250 gross, with
  // 250 of tax. The spouse's 600 is marked Y and stays as it is, untaxed. The first box takes both
  // amounts as they were received.
  Expect({
      BOX(CalcIncomeReceivedUnderDeduction, 1000, 600),
      BOX(CalcTaxedIncomeReceived, 1250, 0),
      BOX(CalcUntaxedIncomeReceived, 0, 600),
      BOX(CalcTaxDeductedFromIncomeReceived, 250, 0),
      BOX(HasMaintenanceReceived, true),
      BOX(TickMaintenanceReceivedNetOfTax, true, false),
  });
  // For BOTH it is enough that one person's maintenance was net.
  EXPECT_TRUE(HasMaintenanceReceived("BOTH"));
  EXPECT_TRUE(TickMaintenanceReceivedNetOfTax("BOTH"));
  EXPECT_EQ(CalcTaxDeductedFromIncomeReceived("BOTH"), 250);
}

TEST_F(InvestmentBoxes, MaintenanceReceivedNetStandsGrossBesideItsTax) {
  for (const auto& [year, page] : {std::pair("2001", 4), {"2002", 9}}) {
    // The client's 8000 is net and becomes 10000 with 2000 of tax, while the spouse's 500 is
    // printed unchanged. No rate is set here, so it has to come from the return that is opened.
    OpenAnother(year, {{"MAR_STAT", {{"MAN_REC", 8000}, {"REC_MAINT", "N"}, {"MANSPREC", 500}, {"REC_SPMAI1", "Y"}}}});
    EXPECT_EQ(PageValues(page, "FR7 FR8 FR33"), "10000.00,500.00,2000.00") << year;
  }
}

}  // namespace
