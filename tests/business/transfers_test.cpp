/*
 * Checks how adjusted profits and capital allowances are carried into the trade's tax entry, and
 * how profit figures, registers and cars are copied between businesses and clients. Most tests put
 * source rows on file, call the transfer directly or through its window, and compare the trade
 * with figures worked out by hand. Several repeat a transfer after changing its source, because a
 * later run must replace earlier results yet keep what the user chose. The last tests go through
 * the windows on a demonstration database.
 */
#include "business/transfers.h"

#include "common/row_lists.h"
#include "common/trade_rows.h"
#include "computation/income_totals.h"
#include "computation/tax_situation.h"
#include "entry/income/trades.h"
#include "platform/files/launch.h"
#include "tests/business/figures.h"
#include "tests/support/colleague.h"

namespace {

struct Transfers : BusinessWindowFixture {
  // One trade as it is on file and the fields expected after the transfer. The profit is read only
  // by TakingProfit; the allowance test leaves it empty.
  struct Case {
    const char* year;
    QString trade, worked;
    const char* profit = "";
  };
  /// Each case has a tax year of its own. What it leaves, the trade's window must be able to save.
  void Check(const std::function<void(const Case&)>& transfer, const std::vector<Case>& cases) {
    for (const Case& one : cases) {
      SCOPED_TRACE(one.year);
      // Set before the trade is added, so that the first row found by Own is the trade of this
      // case and not of an earlier one.
      taxYear = one.year;
      Trade("COMP_REF=1 YR_BEGIN=01/01/2004 YEAR_END=31/12/2004 " + one.trade);
      transfer(one);
      ExpectFigures(Own("TRADE").at(0), one.worked);
      // No fault at all counts as an empty text, so a failure prints what the check of the trade
      // objects to.
      EXPECT_EQ(CheckTrade(Own("TRADE").at(0), true).value_or(Fault{}).text, "");
      // The first row of the whole table is not the trade under test, and a transfer must leave it
      // without a profit.
      EXPECT_TRUE(RowsOf("TRADE").at(0).IsEmpty("ADJ_PROFIT"));
    }
  }
  // The returned function uses the fixture through this and is meant to be passed straight to
  // Check.
  std::function<void(const Case&)> TakingProfit() {
    return [this](const Case& one) {
      AddOwn("AP_PROFI", one.profit);
      TransferProfit(Business::Selected());
    };
  }
};

}  // namespace

TEST_F(Transfers, AllowancesAreUsedAsFarAsTheProfitGoes) {
  const auto transfer = [&](const Case&) {
    // In full these rows give 1000 + 500 + 1500 of plant, 800 of buildings, 200 of other claims, a
    // balancing allowance of 100 and a charge of 40. Assets wholly disposed of contribute no
    // claim, which keeps out both rows of 9.
    AddOwn("ASSET_DB", "PLANT_MACH=Y C_Y_CLAIM=1000");
    AddOwn("ASSET_DB", "PLANT_MACH=N C_Y_CLAIM=200");
    AddOwn("ASSET_DB", "PLANT_MACH=Y DISPOSED=Y CPDISPOSAL=1 C_Y_CLAIM=9 BAL_ALL=100");
    AddOwn("FREE_DB", "PLANT_MACH=Y DISPOSED=Y CPDISPOSAL=2 FD_TEMP=500 BAL_CHG=40");
    AddOwn("MOTOR_DB", "WDV=12000 COSTALOW=10000 WDV_FD=8000 PRIV_USE=25 C_Y_CLAIM=1500");
    AddOwn("FARM_DB", "DISPOSED=Y CPDISPOSAL=1 WT_TEMP=800");
    AddOwn("FARM_DB", "DISPOSED=Y CPDISPOSAL=0 FD_TEMP=9");
    TransferAllowances(Business::Selected());
  };
  // In 2005 half of everything is 1500 + 400 + 100 + 50, and with 300 brought forward that makes
  // 2350. In 2004 the charge of 40 reduces the allowances to 4060; the profit uses 3000, CAP_S318
  // takes 60 and 1000 goes forward. In 2003 only 60 is left for a CAP_S318 of 500. In 2006 the old
  // charge of 500 is replaced by 40, not added to.
  Check(transfer, {{"2005", "TRADE=F SHARE_PER=50 CAP_FWD=300 ADJ_PRO2=5000",
                    "P_M_AMT=1500 I_B_AMT=400 O_AMT=100 TOT_CAP=2350 C_Y_CLAIM=2350 ADJ_PROFIT=5020 CAP_CFWD=0"},
                   {"2004", "TRADE=T ADJ_PROFIT=3000 CAP_S318=60",
                    "TOT_CAP=4060 ADJ_PROFIT=3000 C_Y_CLAIM=3000 TOT_CAP2=1060 CAP_CFWD=1000"},
                   {"2003", "TRADE=T ADJ_PROFIT=4000 CAP_S318=500 CY_318_307=500 TOT_LOSS2=500",
                    "CAP_S318=60 CAP_CFWD=0 CY_318_307=60 TOT_LOSS2=60 LOSS_C_FWD=0"},
                   {"2006", "TRADE=T ADJ_PROFIT=40500 BAL_CHG=500", "ADJ_PRO2=40000 ADJ_PROFIT=40040 C_Y_CLAIM=4100"}});
}

TEST_F(Transfers, ChargesAboveTheAllowancesAreTaxedInEitherOrder) {
  for (const char* year : {"2004", "2005"}) {
    SCOPED_TRACE(year);
    taxYear = year;
    Trade("TRADE=T COMP_REF=1 YR_BEGIN=01/01/2004 YEAR_END=31/12/2004");
    MarkTradesOnFile(TheClientYear());
    AddOwn("ASSET_DB", "PLANT_MACH=Y C_Y_CLAIM=1000");
    AddOwn("ASSET_DB", "PLANT_MACH=Y DISPOSED=Y CPDISPOSAL=1 BAL_CHG=8000");
    AddOwn("AP_PROFI", "ADJ_PROF=40000");
    // The allowances go first, while the trade has no profit yet. The loop then transfers the
    // profit and the allowances again, and neither may change the outcome.
    TransferAllowances(Business::Selected());
    for (const auto transfer : {TransferProfit, TransferAllowances}) {
      transfer(Business::Selected());
      // The profit of 40000 and the charge of 8000, less the claim of 1000.
      EXPECT_EQ(ComputeTax(GatherTaxSituation(TheClientYear())).taxable, 47000);
      ExpectFigures(Own("TRADE").at(0), "TOT_CAP2=0 CAP_CFWD=0");
      EXPECT_FALSE(CheckTrade(Own("TRADE").at(0), true));
    }
  }
}

TEST_F(Transfers, AClaimFollowsTheProfitUnlessItWasChosen) {
  // In 2004 the old claim of 300 used up the whole profit, so it grows with the profit to 800. In
  // 2003 it was 300 although 900 was possible; that was a choice, and it stays at 300 even with a
  // profit of 4000.
  Check(TakingProfit(),
        {{"2005", "TRADE=T TOT_CAP=1000 CAP_CFWD=1000", "C_Y_CLAIM=1000 CAP_CFWD=0", "ADJ_PROF=4000"},
         {"2004", "TRADE=T ADJ_PROFIT=300 TOT_CAP=1000 C_Y_CLAIM=300", "C_Y_CLAIM=800 CAP_CFWD=200", "ADJ_PROF=800"},
         {"2003", "TRADE=T ADJ_PROFIT=900 TOT_CAP=1000 C_Y_CLAIM=300", "C_Y_CLAIM=300", "ADJ_PROF=4000"},
         {"2002", "TRADE=T CAP_FWD=700 CAP_CFWD=700", "C_Y_CLAIM=0 CAP_CFWD=700", "ADJ_PROF=4000"}});
}

TEST_F(Transfers, WhatAnApportionedProfitCannotUseIsCarriedForward) {
  // Half of 4000 plus the charge of 100 can absorb 2100 of the 3000, so 900 goes forward.
  Check(TakingProfit(),
        {{"2005", "TRADE=T APPORTION=T APP_PRO=T APP_AMT=0.5 ADJ_PROFIT=100 BAL_CHG=100 TOT_CAP=3000 C_Y_CLAIM=100",
          "ADJ_PROFIT=4100 C_Y_CLAIM=2100 CAP_CFWD=900", "ADJ_PROF=4000"}});
}

TEST_F(Transfers, SpousesInPartnershipTakeTheirOwnSharesAndSalaries) {
  Trade("TRADE=F SHARE_PER=60");
  AddOwn("TRADE", "SELF=Spouse TRADE=F SHARE_PER=40");
  AddOwn("AP_PART", "PART_NO=1 DRAWING=30000");
  AddOwn("AP_PART", "PART_NO=2 DRAWING=10000");
  // The salaries of 40000 come off first and leave 100000 to share. Self gets 30000 + 60%, which
  // is 90000, and the spouse 10000 + 40%, which is 50000.
  AddOwn("AP_PROFI", "ADJ_PROF=140000 PTR_ADJ_P=90000");
  TransferProfit(Business::Selected());
  ExpectFigures(Own("TRADE").at(0), "SELF=Self ADJ_PROFIT=90000");
  ExpectFigures(Own("TRADE").at(1), "SELF=Spouse ADJ_PROFIT=50000");
}

TEST_F(Transfers, WhoeverWouldGetTheWholeTwiceGetsNothing) {
  AddOwn("AP_PROFI", "ADJ_PROF=40000");
  AddOwn("ASSET_DB", "PLANT_MACH=Y C_Y_CLAIM=1000");
  // Spouses who each trade alone may both take the whole, and two entries of 50% take half each.
  // Two sole trades of the same person in one business would take it twice, so the transfer throws
  // and writes nothing.
  const QString sole = "SELF=Self TRADE=T", ofSpouse = "SELF=Spouse TRADE=T", ofFirm = "SELF=Self TRADE=F SHARE_PER=50";
  for (const auto& [trades, taken] : {std::pair(QStringList{sole, ofSpouse}, "40000 1000, 40000 1000"),
                                      {{ofFirm, ofFirm}, "20000 500, 20000 500"},
                                      {{sole, ofSpouse, sole + " YEAR_END=30/06/2004"}, " ,  ,  "}}) {
    database->Empty("TRADE");
    for (const QString& trade : trades) AddOwn("TRADE", trade);
    // The trades were replaced, so the client and the business are selected afresh before anything
    // is transferred.
    Select();
    session.SelectBusiness(business);
    for (const auto transfer : {TransferProfit, TransferAllowances}) {
      if (trades.size() > 2)
        EXPECT_ANY_THROW(transfer(Business::Selected()));
      else
        transfer(Business::Selected());
    }
    QStringList held;
    for (const Row& trade : Own("TRADE")) held << trade.Text("ADJ_PROFIT") + ' ' + trade.Text("P_M_AMT");
    EXPECT_EQ(held.join(", "), taken);
  }
}

TEST_F(Transfers, AllowancesWithCentsCanBeTypedAgain) {
  Trade("TRADE=T COMP_REF=1 YR_BEGIN=01/01/2004 YEAR_END=31/12/2004 ADJ_PROFIT=9000");
  AddOwn("ASSET_DB", "PLANT_MACH=Y C_Y_CLAIM=500.60");
  AddOwn("ASSET_DB", "PLANT_MACH=N C_Y_CLAIM=200.70");
  TransferAllowances(Business::Selected());
  Open("TfrmCaseIandII");
  Click("sbtnSummaryLast");
  Click("sbtnSummaryEdit");
  // Typing 1 and then the old amount forces a real change, so the window works out its totals
  // again. The sum 500.60 + 200.70 is claimed in full as 701.30, while TOT_CAP holds 701.
  TypeAll("P_M_AMT=1 P_M_AMT=500.60");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  ExpectFigures(Own("TRADE").at(0), "TOT_CAP=701 C_Y_CLAIM=701.30 CAP_CFWD=0");
}

TEST_F(Transfers, AProfitClearsOnlyTheLossOfTheYear) {
  // In 2005 the profit removes the current loss of 90, but the 700 brought forward remains. In
  // 2004 the loss of 5000 joins the 1000 brought forward to make 6000; 5000 is used and 1000 goes
  // on. The allowances of 300 find no profit and are carried forward whole.
  Check(TakingProfit(),
        {{"2005", "TRADE=F BAL_CHG=20 LOSSES_309=700 CY_LOSS307=90 TOT_LOSS2=90",
          "ADJ_PRO2=400 ADJ_PROFIT=420 CY_LOSS307=0 TOT_LOSS2=0 TO2LOSS309=700 LOSS_C_FWD=700",
          "ADJ_PROF=1000 PTR_ADJ_P=400"},
         {"2004", "TRADE=T BAL_CHG=20 LOSSES_307=1000 ADJ_PROFIT=900 TOT_CAP=300 C_Y_CLAIM=300",
          "ADJ_PROFIT=0 TOT_LOSS2=5000 TO2LOSS307=6000 UTIL_LOSS=5000 LOSS_C_FWD=1000 C_Y_CLAIM=0 CAP_CFWD=300",
          "ADJ_PROF=-5000"}});
}

TEST_F(Transfers, ALossIsClaimedWholeUnlessLessWasChosen) {
  // A loss claimed in full is claimed in full again when it grows to 11900. A claim of 0 stays 0
  // and carries 11200 forward. A partial claim of 5000 cannot exceed the new loss and drops to
  // 3000.
  Check(TakingProfit(),
        {{"2005", "TRADE=T CY_LOSS307=11600 TOT_LOSS2=11600", "TOT_LOSS2=11900 LOSS_C_FWD=0", "ADJ_PROF=-11900"},
         {"2004", "TRADE=T CY_LOSS307=11600 TOT_LOSS2=0", "TOT_LOSS2=0 LOSS_C_FWD=11200", "ADJ_PROF=-11200"},
         {"2003", "TRADE=T CY_LOSS307=11600 TOT_LOSS2=5000", "TOT_LOSS2=3000 LOSS_C_FWD=0", "ADJ_PROF=-3000"}});
}

/// With pay of 50,000 and allowances of 12,000: nothing is relieved twice or lost, however often the result changes.
TEST_F(Transfers, WhatWasClaimedAgainstOtherIncomeStaysAsFarAsThereIsSomethingForIt) {
  // The profit transferred, the taxable income that must follow, and the allowances and losses
  // together that are carried forward.
  struct Result {
    double profit, taxable, forward;
  };
  // In the first case a profit of 5000 leaves 7000 of the 12000 for other income, so 43000 is
  // taxed. At 5200 only 6800 is left. Back at 4000 the claim stays at 6800 and 1200 goes forward.
  // The loss of 3000 is then relieved as well, which gives 50000 - 9800 = 40200 and 5200 forward.
  const struct {
    const char *years, *claimed;
    std::vector<Result> results;  // one after another; the first is on file when the claim is typed
  } cases[] = {
      {"2004 2005",
       "CAP_S318=7000 TOT_LOSS2=7000",
       {{5000, 43000, 0}, {5000, 43000, 0}, {5200, 43200, 0}, {4000, 43200, 1200}, {-3000, 40200, 5200}}},
      {"2004 2005",
       "CAP_S318=12000 TOT_LOSS2=15000",
       {{-3000, 35000, 0}, {-3000, 35000, 0}, {-2800, 35200, 0}, {1000, 39000, 0}, {-3000, 36000, 1000}}},
      {"2004 2005",
       "CAP_S318=12000 TOT_LOSS2=5000",
       {{-3000, 45000, 10000}, {-2800, 45200, 10000}, {1000, 48000, 9000}}},
      {"2004 2005", "CAP_S318=1200 TOT_LOSS2=4200", {{-3000.09, 45800, 10800}, {11000, 49000, 0}, {12000, 50000, 0}}},
      {"2004", "LOSSES_307=400 TOT_LOSS2=3400", {{-3000, 46600, 12000}, {-2800, 46800, 12000}, {1000, 49600, 11000}}},
      {"2004",
       "CY_LOSS307=0 CY_LOSS309=3000 TOT_LOSS2=0",
       {{-3000, 50000, 15000}, {-3000, 50000, 15000}, {-3200, 50000, 15200}, {1000, 50000, 11000}}},
      {"2004",
       "CY_LOSS307=1000 CY_LOSS309=2000 TOT_LOSS2=1000",
       {{-3000, 49000, 14000}, {-3200, 48800, 14000}, {-2500, 49500, 14000}, {-1500, 50000, 13500}}}};
  const auto transfer = [&](double profit) {
    // Leaves exactly one profit on file; otherwise the rows of earlier results would remain beside
    // the new one.
    database->Empty("AP_PROFI");
    AddOwn("AP_PROFI", QString("ADJ_PROF=%1").arg(profit));
    const auto user = InDialogs(PressOk);
    Open("Tfrm_TransferToKestra");
  };
  const auto claim = [&](const char* fields) {
    // The allowances must be in the trade before the user can claim them against other income.
    TransferAllowances(Business::Selected());
    Open("TfrmCaseIandII");
    Click("sbtnSummaryLast");
    Click("sbtnSummaryEdit");
    TypeAll(fields);
    Click("bbtnOk");
    Close();
  };
  for (const char* year : {"2004", "2005"}) {
    taxYear = year;
    database.AddClient(
        refNo, year,
        {{"P_SALPEN", {{"SELF", "Self"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"GROSS", 50000}}}});
    for (const auto& one : cases) {
      if (!QString(one.years).contains(year)) continue;
      // Each case starts with a fresh trade, since claims kept from the case before would change
      // its figures.
      for (const char* table : {"TRADE", "ASSET_DB"}) database->Empty(table);
      Trade("TRADE=T COMP_REF=1 YR_BEGIN=01/01/2004 YEAR_END=31/12/2004");
      AddOwn("ASSET_DB", "PLANT_MACH=Y C_Y_CLAIM=12000");
      for (const Result& result : one.results) {
        SCOPED_TRACE(QString("%1: %2, now %3").arg(year, one.claimed).arg(result.profit).toStdString());
        transfer(result.profit);
        // Typed once, on the first result. The later transfers have to preserve it by themselves.
        if (&result == &one.results.front()) claim(one.claimed);
        EXPECT_EQ(ComputeTax(GatherTaxSituation(TheClientYear())).taxable, result.taxable);
        const Row trade = Own("TRADE").at(0);
        EXPECT_EQ(trade.Number("CAP_CFWD") + trade.Number("LOSS_C_FWD"), result.forward);
        EXPECT_EQ(CheckTrade(trade, true).value_or(Fault{}).text, "");
      }
    }
  }
  EXPECT_EQ(messages.Take(), QStringList());
}

/// A building or a right that no register takes.
TEST_F(Transfers, TypedAllowancesStayWhereNoAssetOfTheirKindIsOnFile) {
  Trade("TRADE=F SHARE_PER=50 ADJ_PROFIT=40000 I_B_AMT=9000 O_AMT=600");
  AddOwn("TRADE", "SELF=Spouse TRADE=F SHARE_PER=50 ADJ_PROFIT=40000");
  AddOwn("ASSET_DB", "PLANT_MACH=Y C_Y_CLAIM=1000");
  const auto transfer = [&] {
    Open("TfrmRepCap3002");
    Click("bbtnOk");
    // Keeps only the lines that name the amounts left alone: it drops the text before the blank
    // line and then the heading below it.
    return messages.Take().join('|').section("\n\n", 1).section('\n', 1);
  };
  // The second run must find the same typed amounts and not take them for results of the first.
  // The claim is half of 1000 plus 9000 and 600, which is 10100.
  for (int time = 0; time < 2; ++time) {
    EXPECT_EQ(transfer(), "Self, IBA and/or FBA: 9000.00\nSelf, Other: 600.00");
    ExpectFigures(Own("TRADE").at(0), "P_M_AMT=500 I_B_AMT=9000 O_AMT=600 C_Y_CLAIM=10100");
  }
  AddOwn("FARM_DB", "WT_TEMP=800");
  // Wholly disposed of, so it claims nothing. It is still an asset of its kind on file, which is
  // enough to replace the typed 600 with 0.
  AddOwn("FREE_DB", "PLANT_MACH=N DISPOSED=Y CPDISPOSAL=1 FD_TEMP=9");
  EXPECT_EQ(transfer(), "");
  ExpectFigures(Own("TRADE").at(0), "I_B_AMT=400 O_AMT=0 C_Y_CLAIM=900");
}

TEST_F(Transfers, AProfitThatWasNeverComputedStaysBehind) {
  Trade("TRADE=T ADJ_PROFIT=900");
  const auto user = InDialogs([](Form& dialog) {
    PressOk(dialog);
    EXPECT_FALSE(dialog.isVisible());
    dialog.Close();
  });
  Open("Tfrm_TransferToKestra");
  // A row with the profit per accounts but no adjusted profit is not enough either, so the second
  // attempt also leaves the 900.
  AddOwn("AP_PROFI", "P_PER_AC=100");
  Open("Tfrm_TransferToKestra");
  const QStringList said = messages.Take();
  ASSERT_EQ(said.size(), 2);
  EXPECT_EQ(said[0], "Profit per Accounts has Not been Entered - Transfer Cancelled");
  ExpectFigures(Own("TRADE").at(0), "ADJ_PROFIT=900");
}

/// Also in the file of a partner who is another client, to whom the firm's figures are copied after every change.
TEST_F(Transfers, AProfitFromBeforeAChangeIsComputedAgain) {
  const LaunchRecorder sheets;
  const QString partner = "SELF=Self TRADE=F YR_BEGIN=01/01/2004 YEAR_END=31/12/2004 SHARE_PER=";
  Trade(partner + "50");
  const Business firm = Business::Selected(), his{{"KELLY01", "2004", folder}, business};
  his.Append("TRADE", Figures(partner + "40"));
  AddOwn("AP_PROFI", "P_PER_AC=30100");
  const auto computeAndTransfer = [&](double share, double hisShare) {
    // Each change to the source makes the stored result out of date, and the transfer refuses it
    // until the report has computed it again.
    EXPECT_ANY_THROW(TransferProfit(firm));
    OpenForm("TFrmAP_Rep_Adjusted_Profit");
    // The partner's file gets its copy only after the computation, and his share is then worked
    // out from his own SHARE_PER.
    CopyAdjustedProfit(firm, his);
    for (const auto& [business, expected] : {std::pair(firm, share), {his, hisShare}}) {
      TransferProfit(business);
      EXPECT_EQ(business.OnlyRow("TRADE").Number("ADJ_PROFIT"), expected);
    }
  };
  AddOwn("AP_FARM", "AVG_YN=Y");
  // A third of 30100 is 10033.33, shared at 50% and 40%.
  computeAndTransfer(5016.67, 4013.33);
  AddOwn("AP_PART", "PART_NO=1 DRAWING=5000");
  // The salary is added back, so a third of 35100 is 11700. Less the salary that leaves 6700 to
  // share, and partner 1 gets 5000 + 3350, or 5000 + 2680 in the other file.
  computeAndTransfer(8350, 7680);
  AddOwn("AP_MOTOR", "CAR=O REG_NO=04D1 EXPENSE1=6000 PRIV_PER=50");
  // Half of the car's 6000 is private and raises the profit to 38100. A third less the salary is
  // 7700, so the shares are 3850 and 3080 on top of 5000.
  computeAndTransfer(8850, 8080);
  const auto car = firm.Open("AP_MOTOR");
  car->Edit();
  car->Set("EXPENSE1", 12000);
  car->Post();
  computeAndTransfer(9350, 8480);
  car->Delete();
  // Without the car the figures must return exactly to those before it.
  computeAndTransfer(8350, 7680);
}

TEST_F(Transfers, ACarriedTradeCountsOnceItHasItsProfit) {
  Trade();
  Add("MENU", {{"CASE1_2", 1}});
  AddOwn("AP_PROFI", "ADJ_PROF=1000");
  TransferProfit(Business::Selected());
  EXPECT_EQ(MenuFlag("CASE1_2"), 2);
}

TEST_F(Transfers, OnlyOwnedAndRestrictedCarsGoAndOnlyOnce) {
  Trade();
  const auto user = InDialogs(PressOk);
  AddOwn("AP_MOTOR", "CAR=L REG_NO=LEASED");
  AddOwn("MOTOR_DB", "REG_NO=VAN VAN=T");
  // Neither the leased car nor the van qualifies, so both directions have nothing to move and the
  // window does not stay open.
  EXPECT_FALSE(Open("Tfrm_ApTransfertoCA"));
  Open("TfrmAp_TransferFromCA");
  EXPECT_EQ(messages.Take(), QStringList({"There are no owned cars for this client/company",
                                          "Cars already exist for this client/company",
                                          "There are no restricted cars for this client/company"}));
  AddOwn("MOTOR_DB", "REG_NO=CAR COST=8000 COSTORIG=9000 PRIV_USE=25 DAT_GONE=01/05/2004");
  AddOwn("MOTOR_DB", "REG_NO=BARE COST=7000 COSTORIG=0");
  Open("TfrmAp_TransferFromCA");
  // The second opening only reports that the cars exist. There are three rows and not five: the
  // leased car and the two copied ones.
  Open("TfrmAp_TransferFromCA");
  EXPECT_EQ(messages.Take(), QStringList{"Cars already exist for this client/company"});
  ASSERT_EQ(Own("AP_MOTOR").size(), 3u);
  ExpectFigures(Own("AP_MOTOR")[1], "CAR=O REG_NO=CAR COST=9000 PRIV_PER=25");
  // A COSTORIG of 0 does not count as a cost, so COST is used in its place.
  ExpectFigures(Own("AP_MOTOR")[2], "REG_NO=BARE COST=7000");

  database->Empty("MOTOR_DB");
  Open("Tfrm_ApTransfertoCA");
  Click("bbtnOk");
  ASSERT_EQ(Own("MOTOR_DB").size(), 2u);
  // The disposal survives the round trip although MOTOR_DB was emptied, so it must have been kept
  // with the car in AP_MOTOR.
  ExpectFigures(Own("MOTOR_DB")[0], "COSTORIG=9000 PRIV_USE=25 DISPOSED=Y CPDISPOSAL=1 SECONDH=N");
}

TEST_F(Transfers, ACopyIsWholeAndLeavesWhatTheSourceLacks) {
  Trade();
  AddOwn("AP_PART", "PART_NO=1");
  AddOwn("AP_ADD", "DEPR=100");
  const Business source = Business::Selected(), target{source.client.InYear("2005"), "Bar"};
  target.Append("AP_ADD", Figures("DEPR=5"));
  target.Append("AP_LESS", Figures("INT_REC=7"));
  AddOwn("AP_OTHER", "SOURCE=3 DESC=Copied");
  for (const char* item : {"SOURCE=1 DESC=Replaced", "SOURCE=3 DESC=Replaced", "SOURCE=5 DESC=Kept"})
    target.Append("AP_OTHER", Figures(item));
  // A copy replaces rows of its target, so a business may not be copied onto itself.
  EXPECT_ANY_THROW(CopyAdjustedProfit(source, source));
  CopyAdjustedProfit(source, target);
  EXPECT_EQ(target.Rows("AP_ADD").size(), 1u);
  ExpectFigures(target.OnlyRow("AP_ADD"), "DEPR=100");
  // The source has no AP_LESS, so the target keeps its own row, whereas its AP_ADD was replaced.
  ExpectFigures(target.OnlyRow("AP_LESS"), "INT_REC=7");
  EXPECT_TRUE(target.Rows("AP_PROFI").empty());
  QStringList items;
  for (const Row& item : target.Rows("AP_OTHER")) items << item.Text("DESC");
  // The item of SOURCE=1 is gone although the source had none to put there; the one of SOURCE=5
  // stays.
  EXPECT_EQ(items, QStringList({"Kept", "Copied"}));

  // With one table missing the copy fails, and the partner row from the first copy is still there
  // exactly once.
  database->Drop("AP_LESS");
  EXPECT_ANY_THROW(CopyAdjustedProfit(source, target));
  EXPECT_EQ(target.Rows("AP_PART").size(), 1u);
}

TEST_F(Transfers, OnlyAPartnersCopyLosesTheCarsThatTheFirmHasNot) {
  Trade("TRADE=F");
  AddOwn("AP_PROFI", "P_PER_AC=30000");
  const Business firm = Business::Selected();
  for (const auto& [refNo, kind, cars] :
       {std::tuple("PARTNER", "TRADE=F", 0u), {"TRADER", "TRADE=T", 1u}, {"OLD", "", 1u}}) {
    const Business other{{refNo, "2004", folder}, business};
    other.Append("TRADE", Figures(kind));
    other.Append("AP_MOTOR", Figures("CAR=O REG_NO=04D1"));
    CopyAdjustedProfit(firm, other);
    EXPECT_EQ(other.Rows("AP_MOTOR").size(), cars) << refNo;
  }
}

/// Each partner is partner 1 of his own file. The salaries of last year were carried forward there.
TEST_F(Transfers, APartnersCopyHasTheSalariesOfTheFirmOnce) {
  Trade("TRADE=F SHARE_PER=60");
  AddOwn("AP_PROFI", "P_PER_AC=30000");
  const Business firm = Business::Selected(), his{{"KELLY01", "2004", folder}, business};
  const auto pay = [](const Business& partners, const std::vector<int>& salaries) {
    // Deletes row after row until none is left, then numbers the new partners from 1.
    for (const auto old = partners.Open("AP_PART"); old->HasRows();) old->Delete();
    for (int partner = 0; const int salary : salaries)
      partners.Append("AP_PART", {{"PART_NO", ++partner}, {"DRAWING", salary}});
  };
  using Salaries = std::vector<int>;
  // The same salaries in another order stay as the partner's file has them, with his own first. As
  // soon as one differs, as 16000 does from 15000, the firm's list replaces his. A firm without
  // salaries clears them.
  for (const auto& [ofFirm, carried, copied] :
       {std::tuple<Salaries, Salaries, Salaries>{{10000, 15000}, {}, {10000, 15000}},
        {{10000, 15000}, {15000, 10000}, {15000, 10000}},
        {{10000, 16000}, {15000, 10000}, {10000, 16000}},
        {{}, {15000, 10000}, {}}}) {
    pay(firm, ofFirm);
    pay(his, carried);
    EXPECT_EQ(CopyAdjustedProfit(firm, his).contains("KELLY01 is partner 1 there"), !ofFirm.empty());
    Salaries salaries;
    for (const Row& partner : his.Rows("AP_PART")) salaries.push_back(partner.Integer("DRAWING"));
    EXPECT_EQ(salaries, copied);
  }
}

/// The carry forward leaves a profit of 0, and the window of the salaries a row without one. A dormant firm has
/// computed its 0.
TEST_F(Transfers, AFileWithoutItsProfitTakesNothingFromTheFirms) {
  Trade("TRADE=F");
  AddOwn("AP_PROFI", "P_PER_AC=0");
  AddOwn("AP_PART", "PART_NO=1");
  AddOwn("AP_MOTOR", "CAR=O REG_NO=04D2");
  const Business empty = Business::Selected(), firm{{"KELLY01", "2004", folder}, business};
  firm.Append("TRADE", Figures("TRADE=F"));
  firm.Append("AP_PART", Figures("PART_NO=1 DRAWING=10000"));
  firm.Append("AP_MOTOR", Figures("CAR=O REG_NO=04D1"));
  // Copies from the file without a computed profit into the firm's. At first it only adds its car
  // and leaves the 10000 alone.
  const auto copied = [&] {
    CopyAdjustedProfit(empty, firm);
    return std::pair(firm.Rows("AP_MOTOR").size(), SumOf(firm.Rows("AP_PART"), "DRAWING"));
  };
  EXPECT_EQ(copied(), std::pair(size_t(2), 10000.0));
  // A computed 0 counts as a profit, unlike an empty field. The copy then replaces everything: one
  // car remains, and the salary is gone.
  const auto profit = empty.Open("AP_PROFI");
  profit->Edit();
  profit->Set("ADJ_PROF", 0);
  profit->Post();
  EXPECT_EQ(copied(), std::pair(size_t(1), 0.0));
}

TEST_F(Transfers, ASuccessorBeginsWithWhatIsLeft) {
  Trade();
  AddOwn("ASSET_DB", "FILE_REF=TRACTOR TAX_WDV=14000 C_Y_CLAIM=2000 TAXWDV_FWD=12000");
  AddOwn("ASSET_DB", "FILE_REF=TRAILER TAX_WDV=9000 DISPOSED=Y CPDISPOSAL=1 BAL_ALL=4000");
  AddOwn("MOTOR_DB", "REG_NO=04-D-1 SOLD=A WDV=9000 WDV_FD=7000");
  AddOwn("MOTOR_DB", "REG_NO=98-D-1 DISPOSED=Y CPDISPOSAL=1");
  AddOwn("FARM_DB", "FILE_REF=BARN DISPOSED=Y CPDISPOSAL=0");
  const Business father = Business::Selected();
  const Business sameYear{{"KELLY01", "2004", folder}, "Farm"}, nextYear{{"KELLY01", "2005", folder}, "Farm"};
  // Within the same year the registers go over unchanged, including what was disposed of.
  EXPECT_EQ(CopyRegisters(father, sameYear), "");
  EXPECT_EQ(sameYear.Rows("ASSET_DB").size(), 2u);
  // For the next year a complete disposal stays behind, coded 1 for assets and cars but 0 for farm
  // buildings. The tractor opens with the 12000 carried forward and no claim yet.
  EXPECT_EQ(CopyRegisters(father, nextYear), "Not copied, as they were disposed of in 2004: TRAILER, 98-D-1, BARN");
  ASSERT_EQ(nextYear.Rows("ASSET_DB").size(), 1u);
  ExpectFigures(nextYear.OnlyRow("ASSET_DB"), "FILE_REF=TRACTOR TAX_WDV=12000 C_Y_CLAIM=0");
  // A car marked as sold but not as disposed of does go over, with the mark cleared.
  ExpectFigures(nextYear.OnlyRow("MOTOR_DB"), "REG_NO=04-D-1 SOLD= WDV=7000");
}

TEST_F(Transfers, ACopyAsksFirstAndLeavesWhoeverIsInUseAlone) {
  Trade();
  AddOwn("AP_ADD", "DEPR=100");
  AddOwn("ASSET_DB", "COST=100");
  Add("GENINFO", {{"REF_NO", "KELLY01"}});
  const Business target{{"KELLY01", "2005", folder}, "Farm"};
  target.Append("TRADE", {});
  database->Append("LOG", Row{{"CLIENT", "KELLY01"}});
  for (const auto& [copy, table, column] :
       {std::tuple("TFrmCopyAP", "AP_ADD", "DEPR"), {"TFrmCopyCapAll", "ASSET_DB", "COST"}}) {
    // The target's own value of 5 differs from the 100 of the source, so any overwriting would
    // show.
    target.Append(table, {{column, 5}});
    const auto copyTo = [&, name = copy](const char* year) {
      const auto user = InDialogs([&](Form& picker) {
        picker.Find<QLineEdit>("edtSearch")->setText("KELLY01");
        auto* years = picker.Find<QListWidget>("lstYears");
        years->setCurrentItem(years->findItems(year, Qt::MatchExactly).at(0));
        picker.Find<QPushButton>("bbtnSelect")->click();
      });
      Open(name);
      Click("bbtnOk");
      // A copy that ends its window leaves nothing to close.
      if (window) Close();
      return messages.Take().join('|');
    };
    {
      // The colleague holds LOG only within this block, so the same copy gets past the lock check
      // afterwards.
      const Colleague colleague(folder, "LOG");
      EXPECT_TRUE(copyTo("2005").startsWith("Client KELLY01 is open on another workstation: "));
    }
    // The question is not answered with yes here, so the row in the target must survive.
    EXPECT_TRUE(copyTo("2005").startsWith("Farm (KELLY01, 2005) has "));
    EXPECT_TRUE(copyTo("2006").startsWith("KELLY01, 2006 has no business to copy to."));
    ASSERT_EQ(target.Rows(table).size(), 1u);
    EXPECT_EQ(target.OnlyRow(table).Number(column), 5);
  }
}

namespace {

struct DemonstrationBusiness : BusinessWindowFixture {
  TestDatabase practice{TestDatabase::Demonstration};
  // Both the session and the fixture's own folder must point to the demonstration data; otherwise
  // the windows and the checks would read different databases.
  DemonstrationBusiness() { session.DBConnectStr = folder = practice.Folder(); }
  void SelectTrade(const Row& trade) {
    // The client and the year must be set before Select(), and the business can only be chosen
    // after it.
    refNo = trade.Text("REF_NO");
    taxYear = trade.Text("YEAR");
    Select();
    session.SelectBusiness(trade.Text("COMP_NAM"));
  }
};

}  // namespace

/// A farm with plant and a shed on file buys a car and a van.
TEST_F(DemonstrationBusiness, GoesFromItsEntriesToTheTaxComputation) {
  SelectTrade({{"REF_NO", "WALSH01"}, {"YEAR", "2004"}, {"COMP_NAM", "Walsh Farm"}});
  Open("TfrmCapMotor");
  Click("sbtnSummaryAdd");
  // WDV=0 marks a first year. After 20% private use the car's claim is 2200 out of 2750, and the
  // van below claims 12.5% of 24000, which is 3000.
  TypeAll("REG_NO=04KY1 DAT_ACQ=01032004 COST=30000 COSTORIG=30000 WDV=0 PRIV_USE=20");
  Click("bbtnOk");
  Click("sbtnViewAdd");
  TypeAll("REG_NO=04KY2 DAT_ACQ=01032004 COST=24000 WDV=0");
  Choose("VehicleType", "Unrestricted Vehicle");
  Click("bbtnOk");
  Close();
  {
    const auto user = InDialogs(PressOk);
    Open("Tfrm_TransferToKestra");
  }
  Open("TfrmRepCap3002");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList{"Finished Transfering Data."});
  const TradeFigures trade = GatherTradeTotals(LoadMenuRec(TheClientYear()), folder).self;
  EXPECT_NEAR(trade.adjustedProfit, 33602.30, 0.001);
  // The last two terms are the new car and van; the others come from what the farm already had on
  // file.
  EXPECT_NEAR(trade.capitalAllowances, 4500 + 1350 + 4200 + 2200 + 3000, 0.001);
}

TEST_F(DemonstrationBusiness, HasItsRegistersCopiedToTheBusinessThatIsPicked) {
  SelectTrade({{"REF_NO", "WALSH01"}, {"YEAR", "2004"}, {"COMP_NAM", "Walsh Farm"}});
  const Business target{{"KELLY01", "2005", folder}, "Kelly Hardware"};
  // Cancel has to come first: it proves that the target has no farm building yet, so the 1
  // afterwards can only be the copied one.
  for (const auto& [button, buildings] : {std::pair("bbtnCancel", 0u), {"bbtnSelect", 1u}}) {
    const auto user = InDialogs([name = button](Form& picker) {
      picker.Find<QLineEdit>("edtSearch")->setText("KELLY01");
      auto* years = picker.Find<QListWidget>("lstYears");
      years->setCurrentItem(years->findItems("2005", Qt::MatchExactly).at(0));
      picker.Find<QPushButton>(name)->click();
    });
    messages.Answer(true);  // he has assets already
    Open("TFrmCopyCapAll");
    Click("bbtnOk");
    EXPECT_EQ(target.Rows("FARM_DB").size(), buildings);
  }
}
