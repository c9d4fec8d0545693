/*
 * Checks the boxes of the income pages by filling them from table rows. A test hands rows to Open,
 * which opens the return for the fixture's tax year, and PageValues then gives the named boxes of
 * one page as a comma-separated string. An empty box and a box holding a single space are
 * different answers, so the spaces in the expected strings count. The order of the trade rows
 * matters, because the first ones get columns of their own and the later ones are added up.
 */
#include "tests/returnforms/box_fixture.h"

namespace {

struct IncomePages2004 : BoxFixture {};
struct IncomePages2005 : BoxFixture {
  IncomePages2005() { taxYear = "2005"; }
};

BoxFixture::Rows Trades(const std::vector<Row>& trades) {
  BoxFixture::Rows rows;
  for (const Row& trade : trades) rows.push_back({"TRADE", trade});
  return rows;
}

}  // namespace

TEST_F(IncomePages2005, MaritalStatusChangesInTheYear) {
  // TYPE_ASS fills the assessment boxes while MARTIALCHA, PRESTATUS and DNEWSTATUS describe the
  // change, so a married person assessed as single is marked in E2 and SEP_A and still shows
  // PRE_DIV with its date.
  Add("MAR_STAT", {{"STAT", "Married"},
                   {"TYPE_ASS", "Single"},
                   {"MARTIALCHA", true},
                   {"PRESTATUS", "Divorced"},
                   {"DNEWSTATUS", "05/06/2005"},
                   {"SP_NAME", "Ann"},
                   {"SP_DOB", "01/02/1970"},
                   {"SP_MEDHOLD", true},
                   {"S_INC", true}});
  Open({{"P_childr", {{"INCKID", "Y"}}}, {"P_childr", {{"INCKID", "N"}}}});
  EXPECT_EQ(PageValues(3, "E1 E2 PRE_DIV PRE_MARRIED PRE_DATE"), ",X,X, ,05/06/2005");
  EXPECT_EQ(PageValues(3, "E6_FN E13 E14 JOINT_A SEP_A"), "Ann, ,01/02/1970, ,X");
  EXPECT_EQ(PageValues(3, "HEALTH_SP N29 N30 INC_S INC_SP"), " ,,X,X, ");
  // Both children are counted, but just the one with INCKID "Y" goes into the second figure.
  EXPECT_EQ(PageValues(3, "CHILD INC"), "2,1");
}

TEST_F(IncomePages2004, TheThirdTradeShowsItsOwnDetailsAndWholeAmounts) {
  Open(Trades({{{"SELF", "Self"}, {"COMP_NAM", "O'Brien"}, {"TRADE", true}, {"CAP_FWD", 10.2}},
               {{"SELF", "Spouse"}, {"PTAX_REF", "P1"}, {"SUFFERED", 20}},
               {{"SELF", "Spouse"}, {"TYPE", "Baker"}, {"CAP_FWD", 2.5}, {"ADJ_PROFIT", 9}}}));
  // COMP_NAM repeats the name of the first trade, apostrophe included. The row comes after Open,
  // so the return is opened once more before the pages are filled.
  Add("ASSET_DB", {{"COMP_NAM", "O'Brien"}, {"POOL", true}});
  OpenReturn(TheClientYear(), ReturnParam.MenuFlags);
  // CAP_FWD is raised for the first trade, 10.2 to 11, but cut down for the third, 2.5 to 2 in
  // TH11_C.
  EXPECT_EQ(PageValues(5, "TH1 TH2 TH11 TH15 TH22 TH23 TH7"), "X,,11,X,, , ");
  EXPECT_EQ(PageValues(5, "TH1_B TH2_B TH15_B TH22_B TH99 TH100"), ",X,,P1, ,20");
  EXPECT_EQ(PageValues(5, "TH2_C TH3_C TH11_C TH8_C TH9_C"), "X,Baker,2,9,9");
}

TEST_F(IncomePages2005, LaterTradesAreAddedUpEachWithItsOwnShare) {
  const Row shared{{"SELF", "Self"},    {"ADJ_PROFIT", 10000}, {"BAL_CHG", 2000},
                   {"APPORTION", true}, {"APP_PRO", true},     {"APP_AMT", 0.5}};
  Open(Trades({shared,
               {{"SELF", "Self"}},
               shared,
               {{"SELF", "Self"}, {"ADJ_PROFIT", 100}, {"DLAND", true}, {"DLANDINC", 70}, {"INDHOTLO", 1}},
               {{"SELF", "Spouse"}, {"DLANDINC", 5}, {"CESS", true}}}));
  // The first trade stands alone: (10000 - 2000) x 0.5 = 4000, while TH10 shows the balancing
  // charge of 2000 without the share.
  EXPECT_EQ(PageValues(5, "TH8 TH9 TH10 RES TH40"), "4000,4000,2000,,");
  EXPECT_EQ(PageValues(5, "TH1_C TH2_C TH3_C TH5_C CEAS_C DATE_C"), "2,1,3 Trades,,X,");
  // Trades three to five share this column: two of Self, one of Spouse. Profit is 4000 for the
  // shared trade plus 100, and the share of 0.5 doesn't touch the 100. RES_C is 70, without the 5
  // of the Spouse's trade, which has no DLAND.
  EXPECT_EQ(PageValues(5, "TH8_C TH9_C TH10_C RES_C TH40_C"), "4100,4100,2000,70,X");
}

// The accounts of the first trade are shown, those of the second came with an earlier return, the others are added up.
static BoxFixture::Rows Accounts(const char* firstType, const char* thirdType) {
  // The ACCINFO rows stand in another order than the trades, so a trade finds its accounts by
  // ACCID and not by position. The trade with ACCID 6 is the one without TRADE, which makes its
  // account TYPE matter.
  BoxFixture::Rows rows = Trades({{{"ACCID", 7},
                                   {"TRADE", true},
                                   {"APPORTION", true},
                                   {"APP_ACC", true},
                                   {"APP_AMT", 0.5},
                                   {"YR_BEGIN", "01/05/2004"}},
                                  {{"ACCID", 5}, {"TRADE", true}},
                                  {{"ACCID", 6}, {"PTAX_REF", "P3"}},
                                  {{"ACCID", 8}, {"TRADE", true}}});
  rows.push_back({"ACCINFO", {{"ACCID", 5}, {"TYPE", "0"}, {"TAX_RETURN", "2003"}, {"SALES", 9}}});
  rows.push_back({"ACCINFO", {{"ACCID", 6}, {"TYPE", thirdType}, {"SALES", 10}, {"NETASSETS", -8}}});
  rows.push_back({"ACCINFO", {{"ACCID", 7}, {"TYPE", firstType}, {"SALES", 1000}, {"BADDEBTS", -250}}});
  rows.push_back({"ACCINFO", {{"ACCID", 8}, {"TYPE", "1"}, {"SALES", 20}, {"NETASSETS", 2}}});
  return rows;
}

TEST_F(IncomePages2004, AccountsStandBesideEachOther) {
  Open(Accounts("1", "2"));
  // A negative amount appears without its sign and with a mark beside it: BADDEBTS of -250 gives
  // 250 in F16 and X in F16_A.
  EXPECT_EQ(PageValues(6, "F1 BCODE F3 F5 F16 F16_A ACC_1 ACC_4"), "*20046*,*20046*,01/05/2004,1000,250,X,,");
  // The second trade shows just the year of the return its accounts came with, 2003. F55 adds the
  // sales of the third and fourth, 10 + 20 = 30, and S40 their net assets, -8 + 2 = -6, as 6 with
  // X in S40_A.
  EXPECT_EQ(PageValues(6, "F30 F41_A ACC_2 F55 F53 ACC_6"), " , ,2003,30, ,");
  EXPECT_EQ(PageValues(7, "S2 S2_A S21 S40 S40_A"), " , , ,6,X");
}

TEST_F(IncomePages2004, AccountsOfPartnershipsMayComeOnPaper) {
  Open(Accounts("1", "1"));
  // TYPE "1" on the accounts of the trade without TRADE marks ACC_6 and blanks the sums, even the
  // 20 of the fourth trade, which has TYPE "1" too but also has TRADE.
  EXPECT_EQ(PageValues(6, "F5 ACC_4 F55 ACC_6"), "1000,, ,X");
  EXPECT_EQ(PageValues(7, "S40 S40_A"), " , ");
}

TEST_F(IncomePages2005, AccountsAreApportioned) {
  Open(Accounts("2", "1"));
  // Sales are shared, 1000 x 0.5 = 500, while the 250 from BADDEBTS stands whole.
  EXPECT_EQ(PageValues(6, "F5 F16 F55 TH22 TH22_C"), "500,250, ,,P3");
}

TEST_F(IncomePages2004, RentsAreCutDownBeforeTheyAreSubtracted) {
  Open({{"PROPERTY",
         {{"SELF", "Self"},
          {"TYPE", "House"},
          {"GROSSRENTR", 12000.75},
          {"REPAIRS", 1000.5},
          {"INTEREST", 2000.5},
          {"OTHER", 500}}}});
  // The exact result is 12000.75 - 1000.5 - 2000.5 - 500 = 8499.75, shown as 8499. OTHER stands as
  // 501, so the whole amounts on the page still add up: 12000 - 1000 - 2000 - 501 = 8499.
  EXPECT_EQ(PageValues(8, "TH11 TH12 TH37 TH37SP TH13 TH27 TH15 TH17 TH19"), "1, ,X, ,12000,8499,1000,2000,501");
}

TEST_F(IncomePages2004, AllowancesAreRaisedBeforeTheyAreAdded) {
  Open({{"C5CAPALL", {{"PY", 100.2}, {"CY", 50.1}, {"EXOTH", 1}}}});
  // 100.2 becomes 101 and 50.1 becomes 51, which makes 152; adding first would give 150.3 and so
  // 151.
  EXPECT_EQ(PageValues(9, "TH33 TH36 TH25 AgainstOtherIncomeS"), "101,51,152,X");
}

TEST_F(IncomePages2004, IncentivesOfPropertyAndTradesAreAddedUp) {
  Open({{"PROPERTY",
         {{"SELF", "Joint"},
          {"TYPE", "Urban Renewal in Dublin"},
          {"INVESTOR", "Owner"},
          {"TYPE_A", "Residential"},
          {"INCENTIV", 300.6}}},
        {"TRADE", {{"SELF", "Self"}, {"RESURBO", 200.5}, {"INDSEAO", 0.4}}}});
  // Cents are added before they are cut: 300.6 + 200.5 = 501.1 gives 501, where cutting each first
  // would give 500. The joint property counts in full, and an amount of 0.4 shows as 0 instead of
  // a blank.
  EXPECT_EQ(PageValues(22, "RES_URB_O RES_URB_I IND_URB_O IND_SEA_O"), "501, , ,0");
}
