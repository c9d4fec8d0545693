/*
 * Checks the totals and faults of a trade as plain functions, then its window. A trade in TRADE
 * has its accounts in a row of ACCINFO with the same ACCID, and most window tests guard that pair:
 * the two are saved, cancelled, deleted and copied together, and a number already used by another
 * client or trade isn't taken again. RowsOf reads the rows of the client in refNo, so a test
 * changes refNo to look at another client.
 */
#include "entry/income/trades.h"

#include <QtTest/QTest>

#include "tests/support/colleague.h"
#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"

TEST(TradeTotals, AddUpWholeEuro) {
  // Cents are dropped: 1000.9 + 200 gives 1200. For 2004 the pool is 1200 + 300 + 50 - 100 = 1450;
  // from 2005 the balancing charge isn't taken off, which gives 1550. The 900 and 100 used leave
  // 450 or 550.
  for (const auto& [yr1, pool, carried] : {std::tuple(2004, 1450, 450), std::tuple(2005, 1550, 550)}) {
    Row trade{{"P_M_AMT", 1000.9}, {"I_B_AMT", 200},   {"CAP_FWD", 300}, {"BAL_ALL", 50},
              {"BAL_CHG", 100},    {"C_Y_CLAIM", 900}, {"CAP_S318", 100}};
    RetotalCapitalAllowances(trade, yr1);
    EXPECT_EQ(trade.Number("CAP_C_Y"), 1200);
    EXPECT_EQ(trade.Number("TOT_CAP"), pool);
    EXPECT_EQ(trade.Number("CAP_CFWD"), carried);
    EXPECT_EQ(trade.Number("CY_318_307"), 100);
  }
  Row trade{{"LOSSES_307", 1000}, {"CY_LOSS307", 5000}, {"CY_318_307", 100}, {"CYCLAIM307", 300}, {"TOT_LOSS2", 4000},
            {"LOSS_CB307", 200},  {"LOSSES_309", 700},  {"CYCLAIM309", 50},  {"LOSS_CB309", 25}};
  RetotalLosses(trade);
  // 1000 + 5000 + 100 = 6100, of which 4000 and 300 are used, leaving 1800. For 309 it is 700 - 50
  // = 650. Carried forward is 1800 + 650 less the 200 and 25 carried back, 2225.
  EXPECT_EQ(trade.Number("TO2LOSS307"), 6100);
  EXPECT_EQ(trade.Number("LOSSAVL307"), 1800);
  EXPECT_EQ(trade.Number("LOSSAVL309"), 650);
  EXPECT_EQ(trade.Number("UTIL_LOSS"), 4350);
  EXPECT_EQ(trade.Number("LOSS_C_FWD"), 2225);
  Row doctor{{"SUFFERED", 5200.90}, {"REFUNDED", 1200.50}};
  RetotalWithholdingTax(doctor);
  EXPECT_EQ(doctor.Number("NET_CREDIT"), 4000);
}

TEST(TradeCheck, NamesTheFirstFault) {
  // Passes every check, so each case below spoils one column and must get the fault of that
  // column. A new rule in CheckTrade needs a value here that satisfies it.
  const Row good{{"YR_BEGIN", QDate(2004, 1, 1)},
                 {"YEAR_END", QDate(2004, 12, 31)},
                 {"COMP_REF", "M1"},
                 {"COMP_NAM", "Murphy & Co"},
                 {"ADJ_PROFIT", 1000},
                 {"APPORTION", true},
                 {"APP_AMT", 1}};
  EXPECT_FALSE(CheckTrade(good, true));
  const struct {
    const char* column;
    Value value;
    const char* text;
  } kCases[] = {
      {"YEAR_END", {}, "Accounting Period Dates are Mandatory Fields"},
      {"COMP_REF", {}, "Business Reference is a Mandatory Field"},
      {"COMP_NAM", {}, "Business Name is a Mandatory Field"},
      {"YEAR_END", QDate(2005, 1, 2), "Incorrect accounting period"},
      {"YEAR_END", QDate(2003, 12, 31), "Incorrect accounting period"},
      {"APP_AMT", 75, "\"Apportion By\" is a part of 1: enter 0.75 for 75%"},
      {"C_Y_CLAIM", 1001, "Amount Used against Profit cannot exceed Adjusted Profit"},
      {"TOT_CAP2", -1, "Claiming capital allowances in excess of actual capital allowances"},
      {"CAP_S318", 1, "Amount used s381/392 cannot exceed current year capital allowances."},
      {"TOT_LOSS2", 1, "Losses claimed against other income are in excess of total losses."},
      {"CYCLAIM307", 1, "Losses claimed against profits are in excess of total losses."},
      {"CYCLAIM309", 1, "Losses claimed against profits are in excess of total losses."},
  };
  for (const auto& one : kCases) {
    Row row = good;
    row.Set(one.column, one.value);
    const auto fault = CheckTrade(row, true);
    EXPECT_EQ(fault ? fault->text : "no fault", one.text);
  }
  // The reference is asked for only when the second argument is true.
  Row unnumbered = good;
  unnumbered.Clear("COMP_REF");
  EXPECT_FALSE(CheckTrade(unnumbered, false));
}

struct TradesTest : WindowFixture {
  // The least that OK accepts; the window must be editing. The dates are typed without separators,
  // day first.
  void FillIn() {
    Type("COMP_NAM", "Murphy & Co");
    Type("YR_BEGIN", "01012004");
    Type("YEAR_END", "30122004");
    Type("COMP_REF", "M1");
  }
};

TEST_F(TradesTest, KeepsItsAccountsBesideIt) {
  Add("ACCINFO", {{"REF_NO", "OTHER01"}, {"ACCID", 7}});
  Open("TfrmCaseIandII");
  Click("sbtnSummaryAdd");
  Type("ACCINFO.SALES", "5");
  Click("bbtnCancel");
  // Cancelling a new trade must not leave its accounts behind. The row of OTHER01 isn't seen here.
  EXPECT_TRUE(RowsOf("ACCINFO").empty());

  Click("sbtnViewAdd");
  FillIn();
  Type("ADJ_PROFIT", "5000");
  Type("P_M_AMT", "1000");
  Type("C_Y_CLAIM", "900");
  Type("CAP_S318", "100");
  Type("ACCINFO.SALES", "80000");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  Row trade = RowsOf("TRADE").at(0);
  // The highest number in use is 7, though it is another client's, so the new one is 8.
  EXPECT_EQ(trade.Integer("ACCID"), 8);
  // 1000 less the 900 used against profit. The 100 in CAP_S318 goes over to the losses, as the
  // next check shows.
  EXPECT_EQ(trade.Number("TOT_CAP2"), 100);
  EXPECT_EQ(trade.Number("TO2LOSS307"), 100);
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Number("SALES"), 80000);
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Text("TYPE"), "2");

  Click("sbtnViewEdit");
  Type("ACCINFO.SALES", "1");
  Click("bbtnCancel");
  EXPECT_EQ(Shown("ACCINFO.SALES"), "80000.00");

  messages.Answer(true);
  Click("sbtnViewDelete");
  EXPECT_TRUE(RowsOf("TRADE").empty());
  EXPECT_TRUE(RowsOf("ACCINFO").empty());
}

TEST_F(TradesTest, LeavesAnotherClientsAccountsAlone) {
  Add("ACCINFO", {{"REF_NO", "OTHER01"}, {"ACCID", 7}, {"SALES", 900}});
  // Both trades point to the accounts of OTHER01. Deleting the first must not delete them, and
  // editing the second must neither show nor overwrite them, but give it accounts of its own under
  // 8.
  for (const char* name : {"Shop", "Farm"}) Add("TRADE", {{"SELF", "Self"}, {"COMP_NAM", name}, {"ACCID", 7}});
  Open("TfrmCaseIandII");
  messages.Answer(true);
  Click("sbtnSummaryDelete");
  Click("sbtnSummaryEdit");
  EXPECT_EQ(Shown("ACCINFO.SALES"), "");
  FillIn();
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("TRADE").at(0).Integer("ACCID"), 8);
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Integer("ACCID"), 8);
  refNo = "OTHER01";
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Number("SALES"), 900);
}

TEST_F(TradesTest, PassingThroughTheAdjustedProfitKeepsIt) {
  taxYear = "2005";
  Select();
  Add("TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 10500}, {"BAL_CHG", 500}});
  Open("TfrmCaseIandII");
  Click("sbtnSummaryEdit");
  Control("ADJ_PROFIT")->setFocus();
  // The window shows the profit without the charge, 10500 - 500, and Return adds the charge again.
  // If it weren't taken off first, each visit would add another 500.
  EXPECT_EQ(Shown("ADJ_PRO2"), "10000.00");
  Press(Qt::Key_Return);
  EXPECT_EQ(Shown("ADJ_PROFIT"), "10500.00");
}

TEST_F(TradesTest, IsSavedWithItsAccountsOrNotAtAll) {
  Open("TfrmCaseIandII");
  Click("sbtnSummaryAdd");
  FillIn();
  Type("ACCINFO.SALES", "80000");
  Database::SetReadOnly(true, {"ACCINFO"});  // what keeps the trade from being written
  Click("bbtnOk");
  // Set for the Database class and not for one object, so it has to be lifted before anything else
  // is written.
  Database::SetReadOnly(false);
  EXPECT_EQ(messages.Take().size(), 1);
  EXPECT_TRUE(RowsOf("ACCINFO").empty());
  EXPECT_TRUE(RowsOf("TRADE").empty());

  // The failed save left the entry in the window, so OK alone is enough to try again.
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_EQ(RowsOf("TRADE").at(0).Integer("ACCID"), RowsOf("ACCINFO").at(0).Integer("ACCID"));
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Number("SALES"), 80000);
}

TEST_F(TradesTest, CopiesToAnotherClientAndToTheSpouse) {
  Add("GENINFO", {{"REF_NO", "BYRNE01"}, {"SURNAME", "Byrne"}});
  Add("ACCINFO", {{"ACCID", 3}, {"SALES", 80000}, {"TYPE", "1"}});
  Add("TRADE", {{"SELF", "Self"}, {"COMP_NAM", "Murphy & Co"}, {"ACCID", 3}});
  Open("TfrmCaseIandII");
  // The handler for the dialog is set before the action is triggered, because the trigger opens
  // the dialog and returns when it has been dealt with.
  const auto copyTo = [&](const QString& client) {
    InNextDialog([&](Form& pick) {
      pick.Find<QLineEdit>("edtSearch")->setText(client);
      pick.Find<QPushButton>("bbtnSelect")->click();
    });
    window->findChild<QAction*>("CopyRecord")->trigger();
  };
  // Copying to the client himself gives the trade to the spouse.
  copyTo(refNo);
  copyTo("BYRNE01");
  database->Append("LOG", Row{{"CLIENT", "BYRNE01"}});
  {
    // Keeps BYRNE01 open elsewhere until the end of the block, so the refusal is for that and not
    // for the copy he already has.
    const Colleague colleague(folder, "LOG");
    copyTo("BYRNE01");
    EXPECT_TRUE(messages.Take().join('|').startsWith("Client BYRNE01 is open on another workstation: "));
  }
  // Both have their copy by now, so a second is refused with the name of the owner. The client is
  // the part before the space.
  for (const QString& owner : {refNo + " (Spouse)", QString("BYRNE01 (Self)")}) {
    copyTo(owner.section(' ', 0, 0));
    EXPECT_TRUE(messages.Take().join('|').startsWith(owner + " has Murphy & Co in 2004 already"));
  }
  ASSERT_EQ(RowsOf("TRADE").size(), 2u);
  EXPECT_EQ(RowsOf("TRADE").at(1).Text("SELF"), "Spouse");
  // The copy has accounts of its own: 3 was the original, the spouse got 4 and BYRNE01 gets 5, so
  // a later change to one doesn't reach the others.
  EXPECT_EQ(RowsOf("TRADE").at(1).Integer("ACCID"), 4);
  EXPECT_EQ(RowsOf("ACCINFO").at(1).Integer("ACCID"), 4);

  refNo = "BYRNE01";
  ASSERT_EQ(RowsOf("TRADE").size(), 1u) << "not while he is open elsewhere";
  EXPECT_EQ(RowsOf("TRADE").at(0).Text("SELF"), "Self");
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Integer("ACCID"), 5);
  EXPECT_EQ(RowsOf("ACCINFO").at(0).Number("SALES"), 80000);
  // His flag is set by the copy, though no window was opened for him.
  EXPECT_EQ(MenuFlag("CASE1_2"), 2);
}

TEST_F(TradesTest, ANewOneTakesNoNumberOfAnotherWhoseAccountsAreLost) {
  Add("ACCINFO", {{"REF_NO", "OTHER01"}, {"ACCID", 7}});
  // Has a number but no accounts. Taking the highest in ACCINFO plus one would give 8 again and
  // tie two trades to one row of accounts.
  Add("TRADE", {{"SELF", "Self"}, {"COMP_NAM", "Shop"}, {"ACCID", 8}});
  Open("TfrmCaseIandII");
  Click("sbtnSummaryAdd");
  FillIn();
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("TRADE").at(1).Integer("ACCID"), 9);

  database->Empty("ACCINFO");
  CopyTrade(*database, RowsOf("TRADE").at(0), {}, refNo);
  // With ACCINFO empty the trades with 8 and 9 still count, so the copy gets 10.
  EXPECT_EQ(RowsOf("TRADE").at(2).Integer("ACCID"), 10);
}

TEST_F(TradesTest, AddsBalancingChargesToTheProfitFrom2005) {
  taxYear = "2005";
  Select();
  Add("TRADE", {{"SELF", "Self"},
                {"COMP_NAM", "Murphy"},
                {"COMP_REF", "M"},
                {"YR_BEGIN", QDate(2005, 1, 1)},
                {"YEAR_END", QDate(2005, 12, 31)}});
  Open("TfrmCaseIandII");
  Click("sbtnSummaryEdit");
  // Gives the focus a known place, so that the click on the tab is what is tested.
  Control("COMM_DATE")->setFocus();
  auto* tabs = window->findChild<QTabBar*>();
  QTest::mouseClick(tabs, Qt::LeftButton, {}, tabs->tabRect(2).center());
  EXPECT_TRUE(IsVisible("LOSSES_309"));
  EXPECT_TRUE(IsVisible("ADJ_PROFIT"));  // to turn a page isn't to come to the profit
  Control("ADJ_PROFIT")->setFocus();
  // Coming to the profit puts ADJ_PRO2 in its place, where the profit is typed without the charge:
  // 10000 + 500 gives the 10500 below.
  EXPECT_FALSE(IsVisible("ADJ_PROFIT"));
  Type("ADJ_PRO2", "10000");
  Type("BAL_CHG", "500");
  Press(Qt::Key_Return);
  EXPECT_EQ(Shown("ADJ_PROFIT"), "10500.00");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("TRADE").at(0).Number("ADJ_PROFIT"), 10500);
  EXPECT_EQ(RowsOf("ACCINFO").size(), 1u);  // a row written elsewhere had none
}
