// One business with every kind of asset and disposal, entered in the windows and taken from year to year.
#include "business/transfers.h"
#include "computation/income_totals.h"
#include "platform/print/printing.h"
#include "tests/business/figures.h"
#include "utilities/rollforward/carry_forward.h"

namespace {

// Types assets into the business windows, carries the client from year to year and checks that
// each year opens with the values the last one closed with. Save plays a string of entries into
// the open window, AddAssets and Edit open and close the window around it, and CarryInto moves
// taxYear and the selected business on. Reports are read back through recorder and compared with
// each other and with stored rows. Closing figures must be read before CarryInto, because later
// reports belong to the new year.
struct YearToYear : BusinessWindowFixture {
  struct SilentLog : RunLog {
    void Line(const QString&) override {}
  };

  /// "COST=100" is typed, "POOL" ticked and "CATEG:Fences" chosen; "_" stands for a blank, "+" ends a panel.
  void Save(const QString& entries) {
    // Blanks separate the entries, so a typed value cannot hold one, and "_" is turned back only
    // in a choice. "=" is tested before ":", and an entry with neither is ticked.
    for (QString entry : entries.split(' ', Qt::SkipEmptyParts)) {
      if (entry == "+")
        Click("bbtnPanelOk");
      else if (entry == "OK")
        Click("bbtnOk");
      else if (entry.contains('='))
        TypeAll(entry);
      else if (entry.contains(':'))
        Choose(entry.section(':', 0, 0), entry.section(':', 1).replace('_', ' '));
      else
        Tick(entry);
    }
    // The entries may already have ended with OK, so it is pressed only while the menus are
    // locked. A panel can still hold them locked after that, hence the second try. A failed
    // assertion leaves Save, not its caller.
    if (!session.MenusEnabled) Click("bbtnOk");
    if (!session.MenusEnabled) Click("bbtnPanelOk");
    ASSERT_TRUE(session.MenusEnabled) << (entries + messages.Take().join('|')).toStdString();
  }

  void AddAssets(const char* className, const QStringList& assets) {
    Open(className);
    for (const QString& asset : assets) {
      // Addresses are compared, not texts, so equal assets in a list are still told apart: the
      // first is added from the summary, later ones from the view.
      Click(&asset == &assets.first() ? "sbtnSummaryAdd" : "sbtnViewAdd");
      Save(asset);
    }
    Close();
  }

  void Edit(const char* className, int line, const QString& typed) {
    Open(className)->findChild<QTableView*>()->selectRow(line);
    Click("sbtnSummaryEdit");
    Save(typed);
    Close();
  }

  /// Edit and OK on every asset.
  void ClaimAgain() {
    // A window without assets is just opened and closed. Saving with nothing typed must not change
    // what the year opened with, which tests check by reading Opening afterwards.
    for (const char* name : {"TfrmWearTear", "TfrmWearTear2003", "TfrmFreeDeprec", "TfrmCapMotor", "TfrmRepCap1013"}) {
      auto* grid = Open(name)->findChild<QTableView*>();
      for (int line = 0; line < grid->model()->rowCount(); ++line) {
        grid->selectRow(line);
        Click("sbtnSummaryEdit");
        Save("");
      }
      Close();
    }
  }

  void CarryInto(const QString& year) {
    SilentLog log;
    // CarryForward needs both the year left and the year entered, so taxYear changes only after
    // it. The selections come last because they have to be made for the new year.
    CarryForward(*database, {taxYear, year}, refNo, log);
    taxYear = year;
    Select();
    session.SelectBusiness(business);
  }

  /// The amounts of the line that begins so: the first such line, or with -1 the last.
  QStringList Printed(const char* className, const QString& caption, int which = 0) {
    OpenForm(className);
    // The caption is a regular expression tied to the start of the line. "Total | 5.00 | 6.00"
    // gives 5.00 and 6.00; without a matching line, value returns an empty string and the result
    // is an empty list.
    const QStringList lines = recorder.Take().Lines().filter(QRegularExpression('^' + caption));
    return lines.value(which < 0 ? lines.size() - 1 : which).split(" | ").mid(1);
  }
  // The report uses one caption for both ends of the year: the first such line holds the values
  // brought in, the last those carried out.
  QStringList Opening() { return Printed("TfrmRepCap2018", "W.D.V.s Forward"); }
  QStringList Closing() { return Printed("TfrmRepCap2018", "W.D.V.s Forward", -1); }

  void ExpectTheFinalReportToBeWhatIsTransferred() {
    TransferAllowances(Business::Selected());
    const Row trade = Own("TRADE").at(0);
    EXPECT_NEAR(Printed("TfrmRepCap2018", "Total").value(0).toDouble(),
                trade.Number("CAP_C_Y") + trade.Number("BAL_ALL") - trade.Number("BAL_CHG"), 0.005);
  }

  PrintRecorder recorder;
};

TEST_F(YearToYear, EachYearOpensWithWhatTheLastOneClosedWith) {
  Trade("TRADE=T YR_BEGIN=01/01/2004 YEAR_END=31/12/2004 ADJ_PROFIT=20000");
  Add("MENU", {{"CASE1_2", 2}});
  const QString sold = " CPDISPOSAL:Complete ", inPart = " CPDISPOSAL:Partial ";
  AddAssets("TfrmWearTear", {"FILE_REF=W1 PLANT_MACH DEP_TYP:Straight_Line COST=10000 TAX_WDV=6000 PRIV_USE=25",
                             "FILE_REF=W2 COST=8000 TAX_WDV=4000" + inPart + "COSTP=2000 TAX_WDVP=1000 PROCEEDSP=700",
                             "FILE_REF=W3 PLANT_MACH POOL POOLTWDV=5000 COST=9000 TAX_WDV=3000",
                             "FILE_REF=W4 COST=3000 TAX_WDV=900" + sold + "PROCEEDS=1000"});
  AddAssets("TfrmWearTear2003", {"FILE_REF=N1 DATEAQ=01062004 COST=16000 PRIV_USE=10",
                                 "FILE_REF=N2 DATEAQ=01062003 COST=800 TAX_WDV=700 DISPOSED:Complete PROCEEDS=500"});
  const QString old = " COST=20000 PUR_DATE=01051990 RESTRICT=50 AMT_CLAIM=3000 SLCOST_FD=4000 ";
  // F1 and F2 press OK in the middle because Wanted belongs to the panel that follows, which "+"
  // ends. The others leave OK to Save.
  AddAssets("TfrmFreeDeprec",
            {"FILE_REF=F1 PLANT_MACH PRIV_USE=20" + old + "TRANSFER=5000 SLCOST_WT=6000 OK Wanted=1500 +",
             "FILE_REF=F2 PLANT_MACH" + old + "TRANSFER=5000 SLCOST_WT=500 OK Wanted=2000 +",
             "FILE_REF=F3 RATE=12.5" + old + "TRANSFER=200",
             "FILE_REF=F4 PLANT_MACH" + old + "TRANSFER=1200 SLCOST_WT=2000" + inPart +
                 "COSTP=4000 AMT_CLAIMP=500 TRANSFERP=1000 PROCEEDSP=1000",
             "FILE_REF=F5 RATE=10" + old + "TRANSFER=100" + sold + "DISP_DATE=01072004 PROCEEDS=3500"});
  const QString car = " COST=30000 COSTORIG=30000 ", van = " VehicleType:Unrestricted_Vehicle ";
  AddAssets("TfrmCapMotor",
            {"REG_NO=NEW DAT_ACQ=01032004" + car + "WDV=0 PRIV_USE=20",
             "REG_NO=TAXI VehicleType:Taxi DAT_ACQ=01032003" + car + "WDV=18000",
             "REG_NO=GONE DAT_ACQ=01032002" + car + "WDV=13200" + sold + "DAT_GONE=01072004 A_PROCDS=15000",
             "REG_NO=BRIEFLY DAT_ACQ=01022004" + car + "WDV=30000" + sold + "DAT_GONE=01072004 A_PROCDS=25000",
             "REG_NO=VANS" + van + "DAT_ACQ=01032004" + car + "WDV=30000" + inPart + "COSTP=10000 A_PROCDSP=9000",
             "REG_NO=FLEET DAT_ACQ=01032003 COST=40000 COSTORIG=40000 WDV=35000" + inPart +
                 "COSTP1=20000 DACQP1=01032003 WDVP1=17500 A_PROCDSP1=18000 +"});
  AddAssets(
      "TfrmRepCap1013",
      {"FILE_REF=BARN RATE:15 O_COST=10000", "FILE_REF=TANK CATEG:Pollution_Control RATE:15 O_COST=45000 GRANT=5000",
       "FILE_REF=YARDS CATEG:Grouped_Asset PUR_DATE=01062001 O_COST=10000 TAX_WDV=7000 DISPOSED "
       "CPDISPOSAL:Partial_Disposal PROCEEDS=1500 COSTP=4000 TRANSFERP=2000",
       "FILE_REF=FENCE CATEG:Fences PUR_DATE=01062001 O_COST=1000 TAX_WDV=600 DISPOSED PROCEEDS=100"});
  // The loop below only compares one year with the next and would accept an error common to both,
  // so the first closing values are fixed here.
  EXPECT_EQ(Closing(), QStringList({"34425.00", "60050.00", "49600.00", "5250.00"}));

  for (const char* next : {"2005", "2006"}) {
    SCOPED_TRACE(taxYear.toStdString());
    ExpectTheFinalReportToBeWhatIsTransferred();
    // The profit of 20000 was entered for 2004, so that year's allowances stop at it and 2005 can
    // use none.
    EXPECT_EQ(GatherTradeTotals(LoadMenuRec(TheClientYear()), folder).self.capitalAllowances,
              taxYear == "2004" ? 20000 : 0);
    // The pattern finds lines with an empty caption followed by a number. The last one holds the
    // closing totals, which the first one must repeat a year later.
    const QStringList closing = Closing(), ofPlant = Printed("TFRMRepCapGeneral", " \\| \\d", -1);
    // The totals from the fourth on must come back next year as the first two, so mid(3) has to
    // yield exactly two. In TfrmRepCap2016 the fourth comes back as the second.
    const QStringList ofFree = Printed("TfrmRepCap2007", "Report Totals").mid(3);
    const QString ofFarm = Printed("TfrmRepCap2016", "Report Totals").value(3);
    CarryInto(next);
    ClaimAgain();
    EXPECT_EQ(Opening(), closing);
    EXPECT_EQ(Printed("TFRMRepCapGeneral", " \\| \\d"), ofPlant);
    EXPECT_EQ(Printed("TfrmRepCap2007", "Report Totals").mid(0, 2), ofFree);
    EXPECT_EQ(Printed("TfrmRepCap2016", "Report Totals").value(1), ofFarm);
  }
  // 34775 and 24502.50 were claimed, of which the profit of 2004 took 20000.
  ExpectFigures(Own("TRADE").at(0), "CAP_FWD=39277.50");
}

/// Both are bought in the first year; only the lathe is also said to be bought since 2001.
TEST_F(YearToYear, NewPlantClaimsUntilItIsWrittenOff) {
  Trade("TRADE=T YR_BEGIN=01/01/2004 YEAR_END=31/12/2004");
  AddAssets("TfrmWearTear", {"FILE_REF=LATHE PLANT_MACH NEW_SH POST2001 COST=10000",
                             "FILE_REF=PRESS PLANT_MACH NEW_SH COST=10000 PRIV_USE=10"});
  // The lathe claims 20% of 10000, which is 2000. The press claims 15%, which is 1500, less the
  // 10% of private use: 1350. Each turn checks a year before carrying it on.
  for (const char* next : {"2005", "2006"}) {
    ExpectFigures(Own("ASSET_DB").at(0), "C_Y_CLAIM=2000");
    ExpectFigures(Own("ASSET_DB").at(1), "C_Y_CLAIM=1350");
    ExpectTheFinalReportToBeWhatIsTransferred();
    CarryInto(next);
    ClaimAgain();
  }
  // The third claims are checked here, after the last carry. The lathe is down to 10000 - 3 * 2000
  // = 4000. The press falls by the full 1500 a year to 5500, as private use cuts the claim but not
  // the fall in value.
  ExpectFigures(Own("ASSET_DB").at(0), "C_Y_CLAIM=2000 TAXWDV_FWD=4000");
  ExpectFigures(Own("ASSET_DB").at(1), "C_Y_CLAIM=1350 TAXWDV_FWD=5500");
  EXPECT_EQ(messages.Take().filter("claims no").size(), 0);
}

// The second accounts begin with the first ones: after a short first period, or because those of the short year 2001
// serve 2002 as well.
TEST_F(YearToYear, WhatWasBoughtInSharedMonthsGoesOnFromItsValue) {
  // Each string in left belongs to one year. The press of 12000 loses 12.5% for nine months, 1125,
  // leaving 10875, then a full 1500 in each later year although the second accounts repeat those
  // nine months. In the 2001 case the first claim is 74% of a year's: 2400 * 0.74 = 1776 leaves
  // 10224.
  const struct {
    const char *years[3], *accounts[3], *plantWindow, *plant, *others, *inPart;
    const char* left[3];  // of plant, car, barn and tank
    double lossOnVan;
  } kCases[] = {{{"2003", "2004", "2005"},
                 {"01/04/2003 31/12/2003", "01/04/2003 31/03/2004", "01/04/2004 31/03/2005"},
                 "TfrmWearTear2003",
                 "FILE_REF=PRESS DATEAQ=10052003 COST=12000",
                 "10052003",
                 "01022004",
                 {"10875 18125 8875 37000", "9375 15625 7375 34000", "7875 13125 5875 31000"},
                 7250 - 5000},
                {{"2001", "2002", "2003"},
                 {"01/04/2001 31/03/2002", "01/04/2001 31/03/2002", "01/04/2002 31/03/2003"},
                 "TfrmWearTear",
                 "FILE_REF=LATHE PLANT_MACH NEW_SH POST2001 COST=12000",
                 "10052001",
                 "01022002",
                 {"10224 17040 8890 37000", "7824 13040 7390 34000", "5424 9040 5890 31000"},
                 6816 - 5000}};
  for (const auto& one : kCases) {
    SCOPED_TRACE(one.years[0]);
    refNo = QString("SINCE%1").arg(QString(one.years[0]).right(2));
    taxYear = one.years[0];
    Add("GENINFO", {});
    Trade("TRADE=T");
    const auto setAccounts = [&](const QString& accounts) {
      const auto trade = Business::Selected().Open("TRADE");
      trade->Edit();
      trade->Set("YR_BEGIN", accounts.section(' ', 0, 0));
      trade->Set("YEAR_END", accounts.section(' ', 1));
      trade->Post();
    };
    // Nothing is brought into the first year, and what is bought during it must not show up as an
    // opening value either.
    QStringList closing{"0.00", "0.00", "0.00", "0.00"};
    for (int year = 0; year < 3; ++year) {
      SCOPED_TRACE(one.years[year]);
      if (year > 0) CarryInto(one.years[year]);
      setAccounts(one.accounts[year]);
      if (year == 0) {
        const QString bought = one.others;
        AddAssets(one.plantWindow, {one.plant});
        AddAssets("TfrmCapMotor",
                  {"REG_NO=CAR DAT_ACQ=" + bought + " COST=20000 WDV=0",
                   "REG_NO=VAN VehicleType:Unrestricted_Vehicle DAT_ACQ=" + bought + " COST=8000 WDV=8000"});
        AddAssets("TfrmRepCap1013", {"FILE_REF=BARN RATE:15 O_COST=10000 PUR_DATE=" + bought,
                                     "FILE_REF=TANK CATEG:Pollution_Control RATE:15 O_COST=40000 PUR_DATE=" + bought});
      }
      EXPECT_EQ(Opening(), closing) << "before anything is opened";
      ClaimAgain();
      EXPECT_EQ(Opening(), closing);
      const QStringList left = QString(one.left[year]).split(' ');
      EXPECT_NEAR(Own("ASSET_DB").at(0).Number("TAXWDV_FWD"), left[0].toDouble(), 0.005);
      EXPECT_NEAR(Own("MOTOR_DB").at(0).Number("WDV_FD"), left[1].toDouble(), 0.005);
      EXPECT_NEAR(Own("FARM_DB").at(0).Number("T_WDV"), left[2].toDouble(), 0.005);
      EXPECT_NEAR(Own("FARM_DB").at(1).Number("T_WDV"), left[3].toDouble(), 0.005);
      // The van is sold in the second year and claims nothing more, so the loss is its value after
      // the first year less the proceeds: 7250 - 5000 = 2250 in the first case.
      if (year == 1) {
        Edit("TfrmCapMotor", 1, QString("CPDISPOSAL:Complete A_PROCDS=5000 DAT_GONE=") + one.inPart);
        EXPECT_NEAR(Own("MOTOR_DB").at(1).Number("BAL_ALL"), one.lossOnVan, 0.005);
      }
      ExpectTheFinalReportToBeWhatIsTransferred();
      closing = Closing();
    }
  }
}

/// Of the shared months, too: its first claim is on what it cost, also when that is put right.
TEST_F(YearToYear, WhatIsEnteredOnlyInTheSecondYearStartsFromItsCost) {
  taxYear = "2003";
  Trade("TRADE=T YR_BEGIN=01/04/2003 YEAR_END=31/12/2003");
  CarryInto("2004");
  // The accounts of 2004 now start with those of 2003, so May 2003, when the assets are bought,
  // lies in both periods.
  RunSQL(folder, "UPDATE TRADE SET YR_BEGIN = '2003-04-01', YEAR_END = '2004-03-31' WHERE YEAR = '2004'");
  AddAssets("TfrmWearTear2003", {"FILE_REF=SAW DATEAQ=10052003 COST=8000"});
  AddAssets("TfrmCapMotor", {"REG_NO=CAR DAT_ACQ=10052003 COST=8000 WDV=8000"});
  AddAssets("TfrmRepCap1013", {"FILE_REF=TANK CATEG:Pollution_Control RATE:15 PUR_DATE=10052003 O_COST=40000"});
  // The new cost must replace the old one as the starting point: 9600 less 12.5% is 8400, for
  // plant and car alike. The tank's 44000 is split into two halves of 22000.
  Edit("TfrmWearTear2003", 0, "COST=9600");
  Edit("TfrmCapMotor", 0, "COST=9600");
  Edit("TfrmRepCap1013", 0, "O_COST=44000");
  ExpectFigures(Own("ASSET_DB").at(0), "NEW_SH=Y TAXWDV_FWD=8400");
  ExpectFigures(Own("MOTOR_DB").at(0), "SOLD=A WDV_FD=8400");
  ExpectFigures(Own("FARM_DB").at(0), "NEW_SH=Y FD_WDV=22000 TAX_WDV=22000");
  EXPECT_EQ(Opening(), QStringList({"0.00", "0.00", "0.00", "0.00"}));
}

TEST_F(YearToYear, WhatWasBoughtAfterTheAccountsClaimsFromTheNextOnesOn) {
  Trade("TRADE=T YR_BEGIN=01/05/2003 YEAR_END=30/04/2004");
  AddAssets("TfrmWearTear2003", {"FILE_REF=PRESS DATEAQ=15062004 COST=16000"});
  AddAssets("TfrmCapMotor", {"REG_NO=VAN VehicleType:Unrestricted_Vehicle DAT_ACQ=15062004 COST=16000 WDV=16000"});
  // Each row holds the year to carry into and the figures of the year before it. The purchase in
  // June 2004 follows the accounts ending in April, so 2004 claims 0 and the later years 12.5% of
  // 16000.
  for (const auto& [next, claim, left] : {std::tuple("2005", 0, 16000), {"2006", 2000, 14000}, {"", 2000, 12000}}) {
    SCOPED_TRACE(taxYear.toStdString());
    ExpectFigures(Own("ASSET_DB").at(0), QString("C_Y_CLAIM=%1 TAXWDV_FWD=%2").arg(claim).arg(left));
    ExpectFigures(Own("MOTOR_DB").at(0), QString("C_Y_CLAIM=%1 WDV_FD=%2").arg(claim).arg(left));
    if (!*next) break;
    CarryInto(next);
    ClaimAgain();
  }
}

/// The first of them goes on with the months of the second one.
TEST_F(YearToYear, WhatWasBoughtInTheSecondPeriodOfAYearIsNoLongerNew) {
  taxYear = "2003";
  Trade("TRADE=T YR_BEGIN=01/01/2003 YEAR_END=30/06/2003");
  AddOwn("TRADE", "SELF=Self TRADE=T YR_BEGIN=01/07/2003 YEAR_END=31/12/2003");
  AddAssets("TfrmCapMotor", {"REG_NO=CAR DAT_ACQ=10082003 COST=8000 WDV=8000"});
  CarryInto("2004");
  ClaimAgain();
  // The car was bought in the second half-year, which claimed 500 of the yearly 1000 and left
  // 7500. The next year claims the full 1000.
  ExpectFigures(Own("MOTOR_DB").at(0), "SOLD= WDV=7500 WDV_FD=6500");
}

TEST_F(YearToYear, FreeDepreciationOfAFarmCountsWholeInTheShortYear) {
  taxYear = "2001";
  Trade("TRADE=T YR_BEGIN=01/01/2001 YEAR_END=31/12/2001");
  AddAssets("TfrmRepCap1013", {"FILE_REF=TANK CATEG:Pollution_Control RATE:15 O_COST=40000"});
  ExpectTheFinalReportToBeWhatIsTransferred();
  CarryInto("2002");
  // The year's claim is the full 3000. Cut to 74%, as for plant in 2001, it would be 2220 and
  // leave 37780.
  EXPECT_EQ(Opening().value(2), "37000.00");
}

}  // namespace
