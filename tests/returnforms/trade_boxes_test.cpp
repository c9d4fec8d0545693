/*
 * Checks the functions that work out the trade boxes, by person and for the trades after the
 * second. They read the shared TRADEQuery, and some depend on its current row or move it, so the
 * order of the calls is part of what is tested. Further tests cover rounding, the change of owner
 * among later trades and the short tax year 2001.
 */
#include "returnforms/core/trade_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

// Owner and profit are set last, so they win over the same columns in the extra values.
Row Trade(const char* owner, double profit, Row more = {}) {
  more.Set("SELF", owner);
  more.Set("ADJ_PROFIT", profit);
  return more;
}
Row Exempt(const char* source, double profit, double loss) {
  return {{"SELF", "Self"}, {"SOURCE", source}, {"PROFIT", profit}, {"LOSS", loss}};
}

// Each exempt source has its own amounts, so a sum that takes the wrong source gives a number that
// belongs to another box.
const BoxFixture::Rows kRows{
    {"TRADE", Trade("Self", 100, {{"TYPE", "Dairy Farming"}, {"CY_LOSS307", 3}, {"CY_LOSS309", 4}, {"ARTEX", 9}})},
    {"TRADE", Trade("Spouse", 200, {{"TYPE", "Baker"}, {"TRADE", true}})},
    {"EXEMPT", Exempt("Artists Exemption", 1, 0)},
    {"EXEMPT", Exempt("Stallion Fees", 2, 3)},
    {"EXEMPT", Exempt("Woodlands", 4, 5)},
    {"EXEMPT", Exempt("Greyhound Stud Fees", 6, 7)},
    {"EXEMPT", Exempt("Patent Income", 8, 9)},
};

const std::vector<BoxCase> kBoxes{
    BOX(CountTrades, 2),
    BOX(SumTradeCurrentYearLossClaims, 7, 0),
    BOX(TickFarmer, true, false),
    BOX(AreExtraTradesProfessions, true),
    BOX(GetLaterTradesOwner, 0),
    BOX(SumArtistsExemptIncome, 1, 0),
    BOX(SumStallionFeesProfit, 2, 0),
    BOX(SumStallionFeesLoss, 3, 0),
    BOX(SumWoodlandsProfit, 4, 0),
    BOX(SumWoodlandsLoss, 5, 0),
    BOX(SumGreyhoundStudFeesProfit, 6, 0),
    BOX(SumGreyhoundStudFeesLoss, 7, 0),
    BOX(SumPatentIncomeExemptProfit, 8, 0),
    BOX(SumPatentIncomeExemptLoss, 9, 0),
    BOX(CalcTradeAdjustedProfit, 100),
};

struct TradeBoxes : BoxFixture {
  // Reads the row on which the query stands, and so shows where the function before it left the
  // query.
  static double Profit() { return TRADEQuery->FieldByName("ADJ_PROFIT").Number(); }
};

TEST_F(TradeBoxes, TellWhatEachPersonEarns) {
  Open(kRows);
  // In this year the profit is that of the current trade alone, so moving on changes the answer
  // from 100 to 200.
  TRADEQuery->Next();
  EXPECT_EQ(CalcTradeAdjustedProfit(), 200);
  TRADEQuery->First();
  std::vector<BoxCase> boxes = kBoxes;
  boxes.insert(boxes.begin(), boxes.back());  // of the first trade, before others move on
  boxes.pop_back();
  Expect(boxes);
  EXPECT_EQ(SumTradeFieldFromThirdTrade("ADJ_PROFIT"), 0);
  // Counts the person's trades from the given place on, that place included: the spouse's only
  // trade is the second.
  EXPECT_EQ(CountLaterTrades("SPOUSE", 2), 1);
  EXPECT_EQ(CountLaterTrades("SPOUSE", 3), 0);
  ExpectAnswersForDemonstration(kBoxes);
  taxYear = "2003";
  Open(kRows);
  // For 2003 the amount comes from ARTEX in the trade, 9, and not from the row of EXEMPT, which
  // would give 1.
  EXPECT_EQ(SumArtistsExemptIncome("SELF"), 9);
}

TEST_F(TradeBoxes, AddUpTheLaterTrades) {
  Rows rows{{"TRADE", Trade("Self", 1)}, {"TRADE", Trade("Self", 2)}, {"TRADE", Trade("Spouse", 10.25)}};
  Open(rows);
  EXPECT_EQ(GetLaterTradesOwner(), 2);
  EXPECT_TRUE(AreExtraTradesProfessions());
  EXPECT_EQ(SumTradeFieldFromThirdTrade("ADJ_PROFIT"), 10);
  EXPECT_EQ(Profit(), 10.25);  // on the third trade

  refNo = "MURPHY02";
  rows.push_back({"TRADE", Trade("Self", 2.25, {{"TRADE", true}})});
  Open(rows);
  // The third trade is the spouse's and the fourth is not, so there is no single owner to name.
  // With three trades the answer was 2.
  EXPECT_EQ(GetLaterTradesOwner(), 0);
  EXPECT_FALSE(AreExtraTradesProfessions());
  // 10.25 + 2.25 = 12.5, which a binary number holds exactly, so this is a true half.
  EXPECT_EQ(SumTradeFieldFromThirdTrade("ADJ_PROFIT"), 12);  // a half goes to the even number
  EXPECT_EQ(CountLaterTrades("SELF", 2), 2);
  EXPECT_EQ(CountLaterTrades("SELF", 3), 1);
  EXPECT_EQ(Profit(), 1);  // on the first
}

TEST_F(TradeBoxes, ScaleProfitsToTheShortYear2001) {
  taxYear = "2001";
  const auto accounts = [](QDate begin, QDate end) { return Row{{"YR_BEGIN", begin}, {"YEAR_END", end}}; };
  Open({{"TRADE", Trade("Self", 10000, accounts(QDate(2001, 1, 1), QDate(2001, 12, 31)))},
        {"TRADE", Trade("Spouse", 1, accounts(QDate(2001, 12, 31), QDate(2001, 1, 1)))},
        {"TRADE", Trade("Spouse", 2)}});
  // For 2001 all trades are added up. Accounts for that year are scaled up: 10000 / 0.74 =
  // 13513.51. Dates in the wrong order or missing leave the profit as it is, hence 1 + 2.
  EXPECT_NEAR(CalcTradeAdjustedProfit(), 13513.51 + 3, 0.01);
}

}  // namespace
