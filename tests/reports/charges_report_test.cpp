#include "tests/reports/report_fixture.h"

namespace {
using ChargesReportTest = ReportFixture;

TEST_F(ChargesReportTest, EachPageHasTheInterestOfItsLoans) {
  Add("P_BRIDGE", {{"SELF", "Self"}, {"TYPE", "I"}, {"CO_TYPE", "PU"}, {"INT_PAID", 7}});
  EXPECT_EQ(Lines("TFrmRepLoanInterest"), QStringList());
  EXPECT_EQ(messages.Take(), QStringList("No relevant data on file for this tax year"));
  for (int i = 1; i <= 110; ++i)
    Add("P_BRIDGE", {{"SELF", i % 3 ? "Self" : "Spouse"}, {"TYPE", i % 2 ? "B" : "O"}, {"INT_PAID", i}});
  const PrintDocument report = Run("TFrmRepLoanInterest");
  ASSERT_EQ(report.pages.size(), 3u);
  for (const PrintPage& page : report.pages) {
    const PrintDocument one{{}, {page}};
    double self = 0, spouse = 0;
    for (const QString& line : one.Lines(BandKind::Row)) {
      self += line.section(" | ", 5, 5).toDouble();
      spouse += line.section(" | ", 6, 6).toDouble();
    }
    EXPECT_EQ(one.Lines(BandKind::PageFoot).first(),
              "Report Totals   € | " + FormatFixed(self) + " | " + FormatFixed(spouse));
  }
}

TEST_F(ChargesReportTest, MaintenancePaidAfterTaxIsGrossedUpWhereTheRateIsKnown) {
  const Row paid = {{"MAINT2", "Y"},   {"MSNAME", "Ann"},  {"MAN_PAID", 800},
                    {"SPMAINT1", "Y"}, {"MSPNAME", "Joe"}, {"MANSPPAID", 500}};
  database.AddClient(refNo, "2005", {{"MAR_STAT", paid}});
  SelectYear("2005");
  EXPECT_EQ(
      Lines("TFrmRepOtherOutgoings", BandKind::Row),
      QStringList({"Gross Maintenance Paid | Ann | 200.00 | 1000.00", "Gross Maintenance Paid | Joe |  |  | 500.00"}));
  EXPECT_EQ(messages.Take(), QStringList());
  database.AddClient(refNo, "2011", {{"MAR_STAT", paid}});
  SelectYear("2011");
  EXPECT_EQ(Lines("TFrmRepOtherOutgoings", BandKind::Total), QStringList("Report Totals   € | 800.00 | 500.00"));
  EXPECT_EQ(messages.Take().filter("no standard rate").size(), 1);
}

TEST_F(ChargesReportTest, ExpensesListEachSectionOnceAndAlwaysHaveTheOtherCurrency) {
  Add("PEXPENSE", {{"SELF", "Self"}, {"EXP_PAID", 100}});
  Add("PEXPENSE", {{"SELF", "Spouse"}, {"EXP_PAID", 50}});
  Add("SSUP_ANN", {{"SELF", "Self"}, {"COMPANY", "Corrib Life"}, {"PREM_PAID", 30}});
  const QStringList lines = Lines("TFrmRepExpensesinEmployment");
  EXPECT_EQ(lines.filter("Corrib Life").size(), 1);
  EXPECT_EQ(lines.last(3), QStringList({"Capital Allowances: | 0.00 | 0.00", "Report Totals   € | 130.00 | 50.00",
                                        "Punt Equivalent IR£ | 102.38 | 39.38"}));
}

TEST_F(ChargesReportTest, PrsaContributionsHaveALineOfTheirOwn) {
  Add("SSUP_ANN", {{"SELF", "Self"}, {"PROVIDER", "Shannon Life"}, {"TOTAMT", 2100}});
  Add("SSUP_ANN", {{"SELF", "Self"}, {"COMPANY", "Corrib Life"}, {"PREM_PAID", 30}});
  const QStringList expenses = Lines("TFrmRepExpensesinEmployment");
  for (const char* line :
       {"Shannon Life | PRSA | 2100.00", "Corrib Life |  | 30.00", "Superannuation: | 2130.00 | 0.00"})
    EXPECT_EQ(expenses.count(line), 1) << line << " in\n" << qPrintable(expenses.join('\n'));
  const QStringList outgoings = Lines("TFrmRepSummaryOutgoings");
  EXPECT_TRUE(outgoings.contains("of which PRSA Contributions | 2100.00 | 0.00 | 2100.00"));
  EXPECT_TRUE(outgoings.contains("Report Totals    € | 2130.00 | 0.00 | 2130.00")) << qPrintable(outgoings.join('\n'));
}

TEST_F(ChargesReportTest, GiftsBelowZeroAndUnknownKindsAreInNoTotal) {
  for (const auto& [whose, type, amount] :
       {std::tuple("Self", 1, 1000), {"Joint", 2, 5000}, {"Self", 3, 70}, {"Spouse", 1, -300}})
    Add("INHEIRT", {{"SELF", whose}, {"TYPE", type}, {"AMOUNT", amount}});
  EXPECT_EQ(Lines("TFRMREPGiftsAndInherit", BandKind::Total), QStringList("Report Totals   € | 6000.00"));
}

TEST_F(ChargesReportTest, RemittancesAreNeverPrintedAtOnce) {
  Add("REMIT", {{"SELF", "Self"}, {"DESC_OTH1", "Golf"}, {"DESC_OTH2", "Boat"}, {"BIK_OTH2", 50}});
  session.BatchPrinting = true;
  OpenForm("TfrmRemittancesReport");
  EXPECT_FALSE(recorder.outputs.at(0).printed);
  EXPECT_EQ(recorder.Take().Lines(BandKind::Child), QStringList(" |  | Boat | 50.00"));
}

TEST_F(ChargesReportTest, StatementsShowOnlyWhatWasPaidOrReceived) {
  database.AddClient(
      refNo, "2005",
      {{"MAR_STAT", {{"REC_MSNAME", "Joe"}, {"REC_MSPNAM", "Tom"}, {"MANSPREC", 1200}, {"RENT_AD1", "Mill Lane"}}},
       {"HOUSE_K", {{"NAME", "Nora"}}},
       {"HOUSE_K", {{"NAME", "Mary"}}}});
  SelectYear("2005");
  EXPECT_EQ(Lines("TFRMREPMaintenanceRec").mid(2),
            QStringList({"Spouse", "Tom |  |  | 1200.00", "Report Totals    € | 1200.00"}));
  EXPECT_EQ(Lines("TFRMREPHOUSEKEEPER").filter("Signed").size(), 2);
  EXPECT_EQ(Lines("Tfrmreportrentalincome"), QStringList());
  EXPECT_EQ(messages.Take(), QStringList("No Data on File for this Client. Press any key to continue."));
}
}  // namespace
