/*
 * Checks the printed capital allowance reports against rows entered in the asset registers. Start
 * creates a business and leaves it selected, Enter adds rows to it, and Body, Lines or Run produce
 * a report whose lines are compared as text with bars between the cells. The figures are chosen so
 * that a wrong column, a row counted twice or a row of another business changes a total.
 */
#include "tests/business/business_report_fixture.h"

namespace {
using RegisterReportsTest = BusinessReportFixture;

TEST_F(RegisterReportsTest, APartDisposedOfIsListedAndTheRestStays) {
  SelectYear("98/99");
  Start("Farm");
  // This row belongs to Farm, while Shop is started later and is the one reported on, so its cost
  // of 9 must not appear.
  Enter("ASSET_DB", "FILE_REF=X COST=9 DISPOSED=Y");
  Start("Shop");
  Enter("ASSET_DB",
        "FILE_REF=1 COST=1000 COSTORIG=1200 TAX_WDV=800 DISPOSED=Y CPDISPOSAL=2 COSTP=400 TAX_WDVP=300 PROCEEDSP=350.5 "
        "BAL_CHG=50.5");
  // The year 98/99 is reported in Irish pounds with a euro line. At the fixed rate of 0.787564,
  // 400 becomes 507.90.
  EXPECT_EQ(Body("TfrmRepCap2002"),
            QStringList({"Assets Claiming Roll Over.", "Assets Not Claiming Roll Over.",
                         "1 |  | 400 | 300 | 350.5 |  | 50.5", "Report Totals IR£ | 400 | 300 | 350.5 | 0 | 50.5",
                         "euro Equivalent €   | 507.90 | 380.92 | 445.04 | 0.00 | 64.12"}));
  const PrintDocument held = Run("Tfrmrepcap2003");
  // What is still held costs 1000 less the 400 sold, which is 600; COSTORIG=1200 plays no part.
  // The 800 is TAX_WDV as entered.
  EXPECT_EQ(held.Lines(BandKind::Row), QStringList("1 |  | 600 | 800"));
  EXPECT_EQ(held.Lines(BandKind::PageHead).value(1), "Tax Year: | 98/99 | Client Ref: | MURPHY01");
  EXPECT_EQ(held.Lines(BandKind::PageHead).filter("Company: | Shop").size(), 1);
  EXPECT_EQ(Lines("TfrmRepCap2001"), QStringList());
  EXPECT_EQ(messages.Take().size(), 1);
}

TEST_F(RegisterReportsTest, WearAndTearClaimsByRateWithTheNoticeOfTheSelectedBusiness) {
  Start("Farm");
  Start("Shop", "YR_BEGIN=01/01/2004 YEAR_END=30/06/2004");
  Enter("ASSET_DB", "FILE_REF=1 RATE=20 POOL=T C_Y_CLAIM=5 TAXWDV_FWD=45");
  Enter("ASSET_DB", "FILE_REF=2 RATE=10 POOL=T C_Y_CLAIM=5");
  // Without POOL=T this row is left out, so the report total is 5 + 5 = 10 and not 109.
  Enter("ASSET_DB", "FILE_REF=3 RATE=50 C_Y_CLAIM=99");
  // The rates come in ascending order although 20 was entered first. The fraction 6/12 comes from
  // Shop's year of January to June.
  const QStringList lines = Body("TfrmRepCap2004");
  EXPECT_EQ(lines.first(4), QStringList({"RATE : 10.00%", "2 |  |  | 0 | 0 | 0 | 5", "RATE : 20.00%",
                                         "1 |  | P | 0 | 0 | 0 | 05.00 | 45.00"}));
  EXPECT_TRUE(lines.value(4).endsWith("by the fraction 6 /12"));
  EXPECT_EQ(lines.value(5), "Report Totals   € | 0 | 0 | 0 | 10 | 45");
}

TEST_F(RegisterReportsTest, FreeDepreciationClaimsStandInOneSectionEach) {
  Start("Shop");
  Enter("FREE_DB",
        "FILE_REF=1 RESTRICT=50 AMT_CLAIM=1000 AMT_CLAIMP=200 C_Y_CLAIM=300 FD_TEMP=300 WT_TEMP=0 FD_WDV=500 T_WDV=900 "
        "TRANSFER=400 DISPOSED=Y CPDISPOSAL=2");
  // A claim of 750 after 25% private use stands for 1000 in full, so 5000 is written down to 4000.
  Enter("FREE_DB",
        "FILE_REF=2 RATE=15 TRANSFER=5000 C_Y_CLAIM=750 PRIV_FLAG=T PRIV_USE=25");  // WT_TEMP was never filled
  // Has no C_Y_CLAIM and is therefore not listed, whatever WT_TEMP holds.
  Enter("FREE_DB", "FILE_REF=3 RATE=15 C_Y_CLAIM=0 WT_TEMP=9");
  EXPECT_EQ(Body("TfrmRepCap2007"),
            QStringList({"Free Depreciation Claims", "Rate : 50.00%", "1 |  | 0 | 800 | 400 | 300 | 500 | 400",
                         "Totals | 800 | 400 | 300 | 500 | 400", "Initial Allowance Claims", "Wear & Tear Claims",
                         "Rate : 15.00%", "2 |  | 0 | 0 | 5000 | 750 |  | 4000", "Totals | 0 | 5000 | 750 | 0 | 4000",
                         "Report Totals   € | 800 | 5400 | 1050 | 500 | 4400"}));
  EXPECT_EQ(Lines("TfrmRepCap2006", BandKind::Row), QStringList("1 |  | 0 | 200"));
}

TEST_F(RegisterReportsTest, VehiclesSoldInPart) {
  Start("Shop");
  Enter("MOTOR_DB",
        "REG_NO=Taxi TAXI=T COST=900 WDV=500 DISPOSED=Y CPDISPOSAL=2 COSTP=300 WDVP=200 A_PROCDSP=150 BAL_ALL=50 "
        "C_Y_CLAIM=120");
  // The parts sold are kept in numbered columns. Together they cost 110 and had 77 left to write
  // off, so what remains is 800 - 110 = 690 and 600 - 77 = 523.
  Enter("MOTOR_DB",
        "REG_NO=Cars DAT_ACQ=04/12/2002 COST=800 WDV=600 DISPOSED=Y CPDISPOSAL=2 ROLL_OVER=Y COSTP3=100 WDVP3=70 "
        "COSTP4=10 WDVP4=7");
  Enter("MOTOR_DB", "REG_NO=Gone DISPOSED=Y CPDISPOSAL=1 C_Y_CLAIM=999 BAL_CHG=20");
  const QStringList disposals = Body("TfrmRepCap2011");
  EXPECT_EQ(disposals.value(1), "Cars |  |  | 100 |  | 70");
  EXPECT_EQ(disposals.value(3), "Taxi |  |  | 300 |  | 200 | 150 | 50");
  // The cost of 410 is 100 + 10 + 300, and 277 is 70 + 7 + 200. The 20 is the balancing charge of
  // Gone.
  EXPECT_EQ(disposals.value(5), "Report Totals   € | 0 | 410 | 0 | 277 | 150 | 50 | 20");
  EXPECT_TRUE(disposals.last().startsWith("Punt Equivalent"));
  EXPECT_EQ(Lines("TfrmRepCap2012", BandKind::Row),
            QStringList({"Taxi |  | Taxi | 40% | 600 |  | 300 | 120",
                         "Cars | 04/12/2002 | Restricted | 12.5% | 690 |  | 523"}));
  EXPECT_EQ(Lines("TfrmRepCap2013").last(), "Report Totals   € | 150");
}

TEST_F(RegisterReportsTest, AFarmBuildingIsListedOnce) {
  Start("Farm");
  Enter("FARM_DB",
        "FILE_REF=1 RESTRICT=50 COST=4000 FD_WDV=1500 TAX_WDV=2500 FD_TEMP=1500 WT_TEMP=0 C_Y_CLAIM=1500 T_WDV=2500");
  Enter("FARM_DB",
        "FILE_REF=2 RESTRICT=0 COST=1000 TAX_WDV=600 FREE_YR1=100 FD_TEMP=0 WT_TEMP=150 C_Y_CLAIM=150 T_WDV=450");
  // In this register CPDISPOSAL=0 means that the whole building is gone. It appears among the
  // disposals with 200 + 50 = 250 and stays out of the other two totals.
  Enter("FARM_DB",
        "FILE_REF=3 RESTRICT=0 COST=500 TAX_WDV=200 FD_WDV=50 DISPOSED=Y CPDISPOSAL=0 PROCEEDS=90 WT_TEMP=9");
  EXPECT_EQ(Lines("TfrmRepCap2016").last(), "Report Totals   € | 5000 | 4600 | 1650 | 2950");
  EXPECT_EQ(Lines("TfrmRepCap2017").last(), "Report Totals   € | 1650");
  EXPECT_EQ(Lines("TfrmRepCap2015", BandKind::Row), QStringList("3 |  | 500 | 250 | 90"));
}

TEST_F(RegisterReportsTest, TheFinalReportWritesPrivateUseOffWithoutClaimingIt) {
  Start("Shop");
  Enter("MOTOR_DB",
        "DAT_ACQ=01/01/2002 WDV=12000 DISPOSED=Y CPDISPOSAL=2 WDVP1=2000 C_Y_CLAIM=1500 PRIV_USE=25 BAL_CHG=40");
  Enter("ASSET_DB", "PLANT_MACH=N TAX_WDV=1000 DISPOSED=Y CPDISPOSAL=2 TAX_WDVP=300 C_Y_CLAIM=100 BAL_ALL=60");
  Enter("FREE_DB", "PLANT_MACH=Y NEW_SH=Y COST=800 INIT_ALL=Y FD_TEMP=400 WT_TEMP=0 C_Y_CLAIM=400");
  Enter("FARM_DB", "TAX_WDV=100 WT_TEMP=150 C_Y_CLAIM=150");
  // The car has 10000 left after the part sold. Its claim of 1500 after 25% private use takes off
  // 2000, leaving 8000. The farm building claims more than it has and stops at 0. The total is
  // 2150 of claims plus the allowance of 60 less the charge of 40.
  EXPECT_EQ(Lines("TfrmRepCap2018", BandKind::Total),
            QStringList({" | 800.00 | 12000.00 | 100.00 | 1000.00", " | 800.00 | 10000.00 | 100.00 | 700.00",
                         "Net Capital Allowances Claim | 400.00 | 1500.00 | 150.00 | 100.00",
                         "W.D.V.s Forward at 31/12/2004 | 400.00 | 8000.00 | 0.00 | 600.00", "Total   € | 2170.00"}));
}

TEST_F(RegisterReportsTest, ThePlantSummaryCountsEachRateOnce) {
  const auto rates = OpenTableRows("MEMRATE", {}, folder, true);
  rates->Edit();
  // The practice's own rate now equals the rate of the FREE_DB row. If 15 were counted twice, the
  // claims would be 1510 and not 10 + 750 = 760.
  rates->Set("M_X_RATE", 15);
  rates->Post();
  Start("Shop");
  Enter("ASSET_DB", "RATE=10 TAX_WDV=100 C_Y_CLAIM=10 TAXWDV_FWD=90");
  Enter("FREE_DB", "RATE=15 PLANT_MACH=Y TRANSFER=5000 C_Y_CLAIM=750 WT_TEMP=750 PRIV_FLAG=T PRIV_USE=25");
  EXPECT_EQ(Lines("TFRMRepCapGeneral", BandKind::Total),
            QStringList({" | 5000.00", "Net Capital Allowances Claim :  | 760.00", " | 4000.00"}));
}
}  // namespace
