/*
 * Builds the ROS document of a return from rows of businesses and accounts, and checks the trade
 * sections and the findings in it. A test collects rows with AddBusiness or One, hands them to
 * Build together with a year, and then reads attributes by path through At and the numbers of the
 * findings through Codes. The order of the rows matters: the first two businesses have sections of
 * their own and the third section sums up all that follow. Many tests build the same rows for two
 * years, because the rules change with the year.
 */
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

struct RosTrades : RosFixture {
  /// A trade of the client's with accounts, unless the rows say otherwise. An empty row of accounts stands for none.
  using Values = std::initializer_list<std::pair<const char*, Value>>;
  // The id comes from the number of rows so far. As each call adds at least one row, no two
  // businesses share an id, though ids may skip: two businesses with accounts get 1 and 3.
  static void AddBusiness(Rows& rows, Values trade, Values accounts = {{"SALES", 100}}) {
    const int id = int(rows.size()) + 1;
    const Row usual{{"ACCID", id}, {"TYPE", "Baker"}, {"TRADE", true}, {"YR_BEGIN", QDate(2001, 7, 1)}};
    // The trade's own values are laid over the usual ones last, so a test can replace any of them,
    // such as TYPE or TRADE.
    rows.push_back({"TRADE", With(With(usual, {{"YEAR_END", QDate(2002, 6, 30)}}), trade)});
    // In the other order than the businesses
    if (accounts.size()) rows.insert(rows.begin(), {"ACCINFO", With({{"ACCID", id}, {"TYPE", "2"}}, accounts)});
  }
  static Rows One(Values trade, Values accounts = {{"SALES", 100}}) {
    Rows rows;
    AddBusiness(rows, trade, accounts);
    return rows;
  }
};

// Sales of exactly 13000000 still give accounts=2 in 2003, and one cent more gives accounts=4.
// Where TRADE is false and accounts=1 is stated, the extract goes along in 2003 but not in 2004.
TEST_F(RosTrades, SaysHowTheAccountsReachTheRevenue) {
  const struct {
    int year;
    bool isTrade;
    const char* type;
    double sales;
    const char* choice;
    bool hasExtract;
  } cases[] = {
      {2003, true, "0", 13000000, "accounts=2", true},
      {2003, true, "2", 13000000.01, "accounts=4", true},
      {2003, false, "2", 9, "accounts=1 partnershipppsn=1234567T accountsfrom=01/07/2001 accountsto=30/06/2002", true},
      {2004, false, "1", 9, "accounts=1 partnershipppsn=1234567T accountsfrom=01/07/2001 accountsto=30/06/2002", false},
      {2004, false, "2", 9, "accounts=2 partnershipppsn=1234567T", true},
      {2004, true, "4", 9, "accounts=4", true},
      {2005, true, "0", 9, "accountssubmittedto=30/06/2002 accountssubmittedfrom=01/07/2001 accounts=0 accountsyear=6",
       true},
  };
  for (const auto& one : cases) {
    Build(one.year, One({{"TRADE", one.isTrade}, {"PTAX_REF", "1234567T"}},
                        {{"TYPE", one.type}, {"SALES", one.sales}, {"TAX_RETURN", "2003"}, {"MOTOREXP", 5}}));
    EXPECT_EQ(At("Trade/AccountChoices/AccountChoice"), one.choice);
    for (const char* extract : {"AccScrnLess250", "AccScrnNotes", "AdjProfitLess250/Adjustments"}) {
      // Each of the three sections must be there or be missing together with the others, so one
      // flag serves for all.
      EXPECT_EQ(At(QString("Trade/") + extract) != "none", one.hasExtract) << one.choice << extract;
    }
    EXPECT_EQ(Codes(), "") << one.choice;
  }
}

TEST_F(RosTrades, StatesAProfitOrALoss) {
  // The first entry names its type so that the plain braces after it can be read as the same
  // tuple. With neither amount a profit of 0 is still stated; with both, both are stated and a
  // finding is raised.
  for (const auto& [profit, loss, stated, codes] : {std::tuple(0, 0, "profit=0", ""),
                                                    {50, 0, "profit=50", ""},
                                                    {0, 30, "loss=30", ""},
                                                    {50, 30, "profit=50 loss=30", "10225"}}) {
    Build(2004, One({}, {{"SALES", 100}, {"NETPROFIT", profit}, {"NETLOSS", loss}}));
    EXPECT_EQ(At("Trade/AdjProfitLess250/ProfitLess250"), stated);
    EXPECT_EQ(Codes(), codes);
  }
}

TEST_F(RosTrades, DevelopmentLandCountsWhereItIsTicked) {
  Rows rows;
  // The third section covers the last three businesses, of which two are ticked: 0 + 100 + 100 =
  // 200. The second is not ticked and states 0 in spite of its DLANDINC.
  for (const bool isTicked : {true, false, false, true, true})
    AddBusiness(rows, {{"ADJ_PROFIT", 900}, {"DLAND", isTicked}, {"DLANDINC", 100}}, {});
  for (const int year : {2003, 2005}) {
    Build(year, rows);
    EXPECT_EQ(At("Trade/TradeInfo", "profitdevelop"), "100") << year;
    EXPECT_EQ(At("Trade#2/TradeInfo", "profitdevelop"), "0") << year;
    EXPECT_EQ(At("Trade#3/TradeInfo", "profitdevelop"), "200") << year;
  }
}

TEST_F(RosTrades, TheThirdStandsForAllFurtherOnes) {
  Rows rows;
  AddBusiness(rows, {}, {{"SALES", 1}});
  AddBusiness(rows, {}, {{"SALES", 20}, {"DETAILS", "Second"}});
  // The third business has no accounts of its own, so the accounts in the third section must come
  // from the two after it.
  AddBusiness(rows, {{"SELF", "Spouse"}, {"TRADE", false}, {"ADJ_PROFIT", 1000.40}, {"SUFFERED", 10.60}}, {});
  AddBusiness(rows, {{"SELF", "Spouse"}, {"ADJ_PROFIT", 2000.40}}, {{"SALES", 300}, {"DETAILS", "Stock at cost"}});
  AddBusiness(rows, {{"SELF", "Spouse"}, {"TRADE", false}, {"ADJ_PROFIT", 0.40}}, {{"SALES", 4000}, {"STOCKS", true}});
  rows.push_back({"ACCINFO", {{"ACCID", 99}, {"SALES", 50000}}});  // of a business that is gone
  Build(2003, rows);
  EXPECT_EQ(At("Trade#2/AccScrnLess250/AccScrnLess250Info", "sales"), "20");
  EXPECT_EQ(At("Trade#2/AccScrnNotes/AdditionalNote"), "additionalnotetext=Second");
  // The sum is rounded, not its parts: 1000.40 + 2000.40 + 0.40 = 3001.20 gives 3001, where
  // rounding each first would give 3000.
  EXPECT_EQ(At("Trade#3/TradeInfo", "tradedes incomeforspouse profityear moretradno"), "3 Trades true 3001 -");
  EXPECT_EQ(At("Trade#3/PSWT"), "pswt=11.00");
  EXPECT_EQ(At("Trade#3/AccountChoices/AccountChoice"), "accounts=2");
  // 300 + 4000 = 4300. The 50000 stay out, since no business has the id 99.
  EXPECT_EQ(At("Trade#3/AccScrnLess250/AccScrnLess250Info", "accperiodbto sales"), "30/06/2002 4300");
  EXPECT_EQ(At("Trade#3/AccScrnNotes/ChangeAccountPolicy", "stocksnote policyother"), "true false");
  // In the summed section a note is led by the number of its trade, so that it can be told whose
  // it is. The note of the second trade above stands bare.
  EXPECT_EQ(At("Trade#3/AccScrnNotes/AdditionalNote"), "additionalnotetext=Trade 4 additional notes : Stock at cost.");
  EXPECT_EQ(At("Trade#4"), "none");
  EXPECT_EQ(Codes(), "");
}

TEST_F(RosTrades, WarnsFrom2004WhenTheFurtherOnesHaveTwoOwners) {
  Rows rows;
  for (const char* owner : {"Self", "Self", "Self", "Spouse"}) AddBusiness(rows, {{"SELF", owner}});
  Build(2003, rows);
  EXPECT_EQ(notices, QStringList());
  // The section takes its owner from the third business, hence false for the spouse, although the
  // fourth belongs to the spouse. One trade lies beyond the third, so moretradno is 1.
  Build(2005, rows);
  EXPECT_EQ(At("Trade#3/TradeInfo", "tradedes incomeforspouse moretradno"), "2 Trades false 1");
  EXPECT_TRUE(notices.join('|').startsWith("F1105_Trade: Warning - ROS accepts only 3 trades."));
}

TEST_F(RosTrades, LeavesOutAnArtistsTradeOnlyWhenNothingOfItIsTaxable) {
  Rows rows;
  AddBusiness(rows, {{"TYPE", "Painter"}, {"ARTEX", 9000}});
  AddBusiness(rows, {{"TYPE", "Writer"}, {"ARTEX", 5000}, {"ADJ_PROFIT", 14200}});
  rows.push_back({"ROSDATA", {{"UICOVTAXSP", true}}});
  Build(2003, rows);
  // The two answers are joined: the writer moves up to the first place, and there is no second
  // trade.
  EXPECT_EQ(At("Trade/TradeInfo", "tradedes") + At("Trade#2"), "Writernone");
  // The painter's 9000 still count here although that trade is left out: 9000 + 5000 = 14000.
  EXPECT_EQ(At("Exempt/Artists", "artincomeself"), "14000");

  // With a third business the painter's trade is written after all and keeps the first place, so
  // the new one stands third.
  AddBusiness(rows, {{"CESSDATE", QDate(2002, 12, 31)}});
  Build(2003, rows);
  EXPECT_EQ(At("Trade/TradeInfo", "tradedes"), "Painter");
  EXPECT_EQ(At("Trade#3/TradeInfo", "tradedes cease"), "Baker -");
  EXPECT_EQ(notices.size(), 1);
}

TEST_F(RosTrades, Of2005DeclareTheirShareWithoutTheBalancingCharge) {
  const Values half{{"ADJ_PROFIT", 1100}, {"BAL_CHG", 100},    {"CYCLAIM309", 7},
                    {"TO2LOSS309", 1250}, {"CY_LOSS309", 200}, {"CY_318_309", 50},
                    {"APPORTION", true},  {"APP_PRO", true},   {"APP_AMT", 0.5}};
  Rows rows = One(half);
  Build(2005, rows);
  // The balancing charge comes off before the share is taken and is stated whole: (1100 - 100) *
  // 0.5 = 500.
  EXPECT_EQ(At("Trade/TradeInfo", "profityear balcharges"), "500 100");
  // The losses are not halved: 1250 less the 200 and 50 of this year leaves 1000.
  EXPECT_EQ(At("Trade/Losses", "priorloss currentloss"), "1000 200");
  EXPECT_EQ(At("Trade/TradeCapital", "machinery propertyincentive"), "0 false");
  EXPECT_EQ(At("Trade/AccScrnLess250/AccScrnLess250Info", "sales"), "100");
  Build(2005, One({{"ADJ_PROFIT", 4000}, {"LOSSES_309", 900}, {"TO2LOSS309", 0}}));
  EXPECT_EQ(At("Trade/Losses", "priorloss"), "900") << "as the carry leaves it";
  // The same rows under the rules of 2004: the profit is whole, and the earlier loss is the 7 from
  // CYCLAIM309.
  Build(2004, rows);
  EXPECT_EQ(At("Trade/TradeInfo", "profityear"), "1100");
  EXPECT_EQ(At("Trade/Losses", "priorloss"), "7");
  EXPECT_EQ(At("Trade/TradeCapital"), "none");

  AddBusiness(rows, {{"ADJ_PROFIT", 10000}});
  AddBusiness(rows, {{"ADJ_PROFIT", 10000}});
  AddBusiness(rows, half);
  Build(2005, rows);
  // The share is applied to each business before adding: 10000 + 500. Halving the sum instead
  // would give 5500.
  EXPECT_EQ(At("Trade#3/TradeInfo", "profityear"), "10500") << "of several each has its own share";
}

TEST_F(RosTrades, PoolsPlantWhenItsOwnRegisterDoes) {
  // The register is found by the name of the business. The apostrophe in it must not break the
  // search, and the bakery, which has no register, gets no section.
  Rows rows{{"ASSET_DB", {{"COMP_NAM", "O'Hara's"}, {"POOL", true}}}};
  for (const char* name : {"Bakery", "O'Hara's"}) AddBusiness(rows, {{"COMP_NAM", name}});
  Build(2003, rows);
  EXPECT_EQ(At("Trade/TradeCapital"), "none");
  EXPECT_EQ(At("Trade#2/TradeCapital", "expplantmachinery"), "true");
}

TEST_F(RosTrades, FindingsStandUnderTheirTrade) {
  Rows rows;
  AddBusiness(rows, {});
  // Sales and other income pass 13000000 only when added up: 12000000 + 2000000 = 14000000.
  AddBusiness(rows, {{"CAP_FWD", 10}}, {{"SALES", 12000000}, {"OTHER", 2000000}, {"NETLOSS2", -1}});
  AddBusiness(rows, {{"TRADE", false}, {"PTAX_REF", "1234567A"}}, {});
  Build(2004, rows);
  // The numbers run by trade, not by size: 10278 closes the second trade before 10203 opens the
  // third. The first trade has no findings and so gets no heading.
  EXPECT_EQ(Codes(), "10211 10221 10223 10278 10203 10204 10205 10206 10207 10208 10226");
  EXPECT_TRUE(document.findings.startsWith("\nTrade 2 errors\nTrade(10211)"));
  EXPECT_TRUE(document.findings.contains(
      "Trade Accounts(10278): Net loss on sale of fixed \\ chargeable assets cannot be less than zero.\n"
      "Trade 3 errors\nTrade.staffcosts(10203) cannot be empty\n"));
}

}  // namespace
