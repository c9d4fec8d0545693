/*
 * Checks how capital gains and foreign earnings are worked out, first by calling the rules on bare
 * rows and then by working the windows. The window tests put rows on file or key them in, press
 * the buttons and read back both the screen and the stored rows. Disposals feed a summary in
 * CGT_SUM, and much of the checking is about when it follows them and when figures keyed in under
 * OVERRIDE stand instead. The year and the rows must be in place before a window opens, and the
 * answer to a question before the click that raises it.
 */
#include <QtTest/QTest>

#include "common/session.h"
#include "entry/income/chargeable_assets.h"
#include "entry/reliefs/foreign_earnings.h"
#include "platform/forms/grid.h"
#include "tests/support/window_fixture.h"

TEST(CapitalGains, LossesAndTheSplitOfAnAsset) {
  Row losses{{"LOSS_BFD", 100},  {"CY_LOSS", 50},  {"CFSPOUSE", 10},
             {"CFTOSPOUSE", 20}, {"CY_CLAIM", 30}, {"BFCLAIM", 40}};
  AddUpLosses(losses, 2003);
  // 100 + 50 + 10 - 20 - 30 - 40 = 70. For 2004 the same row gives 110, because the 40 of BFCLAIM
  // is no longer taken off.
  EXPECT_EQ(losses.Number("LOSS_CFD"), 70);
  AddUpLosses(losses, 2004);
  EXPECT_EQ(losses.Number("LOSS_CFD"), 110);

  // Shares stay whole, so the odd one of 7 remains in the row that is passed in, which SplitAsset
  // changes in place. The amount is halved to 150, but CY_LOSS is copied undivided.
  Row mine{{"SELF", "Self"}, {"NOOFSH", 7}, {"CA_VALUE", 1000}, {"AMOUNT", 300}, {"CY_LOSS", 5}};
  const Row other = SplitAsset(mine);
  EXPECT_EQ(mine.Integer("NOOFSH"), 4);
  EXPECT_EQ(other.Integer("NOOFSH"), 3);
  EXPECT_EQ(other.Text("SELF"), "Spouse");
  EXPECT_EQ(other.Number("AMOUNT"), 150);
  EXPECT_EQ(other.Number("CY_LOSS"), 5);
}

TEST(ForeignEarnings, DaysAbroad) {
  // From the 1st to the 13th is 12 days, less one because the day of leaving and the day of return
  // don't both count. Dates in the wrong order give 0, not a negative number.
  EXPECT_EQ(DaysAbroad(QDate(2004, 3, 1), QDate(2004, 3, 13)), 11);
  EXPECT_EQ(DaysAbroad(QDate(2004, 3, 13), QDate(2004, 3, 1)), 0);
  const ForeignEarningsRules rules = ForeignEarningsRulesOf(2004);
  // Short absences drop out before the total is tested: 40 + 30 + 25 = 95 without the 10. A total
  // of 80 is too little and counts as 0 unless the flag is set.
  EXPECT_EQ(QualifyingDays({40, 30, 25, 10}, false, rules), 95);
  EXPECT_EQ(QualifyingDays({40, 40}, false, rules), 0);
  EXPECT_EQ(QualifyingDays({40, 40}, true, rules), 80);
  EXPECT_EQ(QualifyingDays({14, 95}, false, ForeignEarningsRulesOf(1999)), 95);
  // 73000 * 95 / 365 = 19000.
  EXPECT_EQ(CalcForeignEarningsDeduction(73000, 95, rules), 19000);
}

namespace {
struct CapitalGainsTest : WindowFixture {};
}  // namespace

TEST_F(CapitalGainsTest, DisposalsMakeTheSummaryUnlessItIsOverridden) {
  Open("TfrmChargeableAssets");
  Click("sbtnSummaryAdd");
  Choose("TYPE", "Disposal");
  Type("CONSID", "9000");
  Click("bbtnOk");
  Choose("RATE", "20");
  Type("AMOUNT", "3000");
  Click("bbtnOk");
  // A refused click reports one missing field, the rate before the date, and the messages pile up
  // until they are taken.
  EXPECT_EQ(messages.Take(), QStringList({"Rate is a Mandatory Field in the case of a Disposal",
                                          "Disposal Date is a Mandatory Field in the case of a Disposal"}));
  Type("DAT_DIS", "15/03/2004");
  Click("bbtnOk");
  Close();
  EXPECT_EQ(RowsOf("CGT_SUM").at(0).Number("SHARESQ"), 9000);

  Open("TfrmCGTSummary");
  Click("sbtnViewEdit");
  EXPECT_FALSE(IsEnabled("SHARESQ"));
  Tick("OVERRIDE");
  Type("SHARESQ", "100");
  Type("OTHER", "50");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("CGT_SUM").at(0).Number("TOTAL"), 150);
  Click("sbtnViewEdit");
  // Taking the tick away shows the figure of the disposals at once, yet Cancel still brings back
  // the tick and the 100 that were saved.
  Tick("OVERRIDE");
  EXPECT_EQ(Shown("SHARESQ"), "9000.00");
  Click("bbtnCancel");
  EXPECT_EQ(Shown("OVERRIDE") + Shown("SHARESQ"), "Y100.00");
  Click("sbtnViewEdit");
  Tick("OVERRIDE");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("CGT_SUM").at(0).Number("SHARESQ"), 9000);
  EXPECT_FALSE(RowsOf("CGT_SUM").at(0).Logical("OVERRIDE"));
  Close();

  Open("TfrmChargeableAssets");
  messages.Answer(true);
  Click("sbtnSummaryDelete");
  EXPECT_TRUE(RowsOf("CGT_SUM").empty());
}

TEST_F(CapitalGainsTest, RetirementReliefTakesTheExemptionAway) {
  taxYear = "2005";
  Select();
  Add("DISPOSAL", {{"SELF", "Self"}, {"TYPE", "Disposal"}, {"ACLASS", 3}, {"AMOUNT", 3000}});
  Open("TfrmCGTSummary");
  // 3000 less 1270 leaves 1730. An amount in RETRWF_S removes that deduction, and the second round
  // sets it to 0 to show that the deduction comes back.
  EXPECT_EQ(Shown("NETGAIN_S"), "1730.00");
  for (const auto& [relieved, net] : {std::pair("300000", "3000.00"), {"0", "1730.00"}}) {
    Click("sbtnViewEdit");
    Type("RETRWF_S", relieved);
    Click("bbtnOk");
    EXPECT_EQ(Shown("NETGAIN_S"), net);
  }
}

TEST_F(CapitalGainsTest, AMissingSummaryIsMadeOnce) {
  Add("DISPOSAL", {{"SELF", "Self"}, {"TYPE", "Disposal"}, {"ACLASS", 1}, {"AMOUNT", 3000}});
  Open("TfrmCGTSummary");
  for (const bool isDeleted : {false, true}) {
    // The first round looks at the summary that opening the window made. The second overrides and
    // deletes it, and expects a fresh one from the disposal, without the 5.
    if (isDeleted) {
      Click("sbtnViewEdit");
      Tick("OVERRIDE");
      Type("GAIN_S", "5");
      Click("bbtnOk");
      messages.Answer(true);
      Click("sbtnViewDelete");
    }
    ASSERT_EQ(RowsOf("CGT_SUM").size(), 1u);
    EXPECT_EQ(RowsOf("CGT_SUM").at(0).Number("GAIN_S"), 3000);
    EXPECT_EQ(Shown("OVERRIDE") + Shown("GAIN_S"), "N3000.00");
  }
}

TEST_F(CapitalGainsTest, OfTwoSummariesTheFilledOneCounts) {
  // The empty summary comes first, so code that simply took the first row would fill it from the
  // assets and show that instead of the 9000.
  Add("CGT_SUM", {{"OVERRIDE", false}});
  Add("CGT_SUM", {{"OVERRIDE", true}, {"GAIN_S", 9000}});
  Open("TfrmChargeableAssets");
  Click("sbtnSummaryAdd");
  Click("bbtnOk");
  Close();
  EXPECT_TRUE(RowsOf("CGT_SUM").at(0).IsEmpty("GAIN_S")) << "the figures are keyed in";
  Open("TfrmCGTSummary");
  EXPECT_EQ(Shown("GAIN_S"), "9000.00");
}

TEST_F(CapitalGainsTest, NewAssetForBoth) {
  Open("TfrmChargeableAssets");
  Click("sbtnSummaryAdd");
  Type("NOOFSH", "7");
  Tick("Both");
  Click("bbtnOk");
  ASSERT_EQ(RowsOf("DISPOSAL").size(), 2u);
  EXPECT_EQ(RowsOf("DISPOSAL").at(1).Integer("NOOFSH"), 3);
}

/// Prices count once a year has passed.
TEST_F(CapitalGainsTest, TheCostOfWhatWasSoldSoonIsNotIndexed) {
  database->Append(
      "CPI", {{"YEAR", taxYear}, {"FROMDATE", QDate(2003, 1, 1)}, {"TODATE", QDate(2003, 12, 31)}, {"CPIINDEX", 1.1}});
  Open("TfrmChargeableAssets");
  Click("sbtnSummaryAdd");
  Choose("TYPE", "Disposal");
  Type("CA_VALUE", "1000");
  Type("DAT_ACQ", "15/03/2003");
  Tick("INDX");
  // The year is complete on the same day of the next one: the 14th is a day short and leaves 1000,
  // the 15th gives 1000 * 1.1.
  for (const auto& [sold, cost] : {std::pair("14/03/2004", "1000.00"), {"15/03/2004", "1100.00"}}) {
    Type("DAT_DIS", sold);
    Press(Qt::Key_Tab);
    EXPECT_EQ(Shown("INDXC"), cost);
  }
}

TEST_F(CapitalGainsTest, CancelledForeignEmploymentLeavesNoPeriods) {
  Open("TfrmForEarningDeductions");
  Click("sbtnSummaryAdd");
  // The row is on file before OK is pressed, so Cancel has to take it out again.
  EXPECT_EQ(RowsOf("FE_DED").size(), 1u);
  Click("bbtnCancel");
  EXPECT_TRUE(RowsOf("FE_DED").empty());
}

TEST_F(CapitalGainsTest, APeriodThatIsBeingTypedIsSavedOnClosingOrKeepsTheWindowOpen) {
  Open("TfrmForEarningDeductions");
  Click("sbtnSummaryAdd");
  auto* periods = window->findChild<QStackedWidget*>("sheets")->findChild<Grid*>();
  periods->setCurrentIndex(periods->model()->index(0, 0));
  periods->edit(periods->currentIndex());
  // A QPointer turns null when its widget is destroyed, so the assertion below proves that the
  // refused close left the editor open.
  const QPointer<QWidget> cell = periods->indexWidget(periods->currentIndex());
  QTest::keyClicks(cell, "31022004");
  QWidget question;  // in front, so that the window can't move its focus
  question.show();
  question.activateWindow();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&question));
  messages.Answer(true);
  EXPECT_FALSE(window->Close());
  EXPECT_EQ(messages.Take(), QStringList({"Save the changes to this record ?", "'31/02/2004' is not a valid date"}));
  ASSERT_TRUE(cell);
  static_cast<QLineEdit*>(cell.data())->setText("01/02/2004");
  messages.Answer(true);
  EXPECT_TRUE(window->Close());
  ASSERT_EQ(RowsOf("FEDEDAYS").size(), 1u);
  EXPECT_EQ(RowsOf("FEDEDAYS")[0].Date("DEPDATE"), QDate(2004, 2, 1));
}

TEST_F(CapitalGainsTest, PeriodsAbroadAreTheClientsAndNoneIsInherited) {
  // This period has number 1, though the client has no employment yet. The new employment must get
  // number 2, or it would take over 181 days that aren't its own.
  database->Append("FEDEDAYS", {{"RECID", 1}, {"DEPDATE", QDate(2004, 1, 1)}, {"ARRDATE", QDate(2004, 7, 1)}});
  Open("TfrmForEarningDeductions");
  Click("sbtnSummaryAdd");
  QAbstractItemModel* periods = window->findChild<QStackedWidget*>("sheets")->findChild<Grid*>()->model();
  periods->setData(periods->index(0, 0), "01/02/2004");
  periods->setData(periods->index(0, 1), "12/05/2004");
  Click("bbtnOk");
  // From 1 February to 12 May is 101 days in a leap year, less one as in DaysAbroad.
  EXPECT_EQ(RowsOf("FE_DED").at(0).Integer("NOQUALDAYS"), 100);
  ASSERT_EQ(RowsOf("FEDEDAYS").size(), 1u);
  EXPECT_EQ(RowsOf("FEDEDAYS")[0].Integer("RECID"), 2);
}

TEST_F(CapitalGainsTest, DividendsAreLookedUp) {
  Add("DVNAMESCOMP", {{"COMPNAME", "Quay Foods"}, {"SECDESC", "Ord"}});
  Add("DVNAMES", {{"COMPNAME", "Quay Foods"},
                  {"SECDESC", "Ord"},
                  {"DIVDATE", QDate(2004, 5, 1)},
                  {"DIVAMT", 0.25},
                  {"CURR", "p"}});
  Open("TFormFT");
  for (const char* list : {"COMPNAME", "SECDESC", "DIVDATE"}) window->Find<QListWidget>(list)->setCurrentRow(0);
  EXPECT_EQ(window->Find<QLineEdit>("DIVAMT")->text(), "0.25");
}
