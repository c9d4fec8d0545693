/*
 * Checks the reports that draw several tables together: employment income, dividends, allowances,
 * income from abroad, outgoings and UK income. Enter stores a year of the client with its rows and
 * selects it, after which the fixture runs the report on that year. The allowances are also
 * compared with GatherTaxSituation, so that the printed total and the computation can't drift
 * apart. The UK test looks at the tables as well, because running that report writes to them.
 */
#include "computation/tax_situation.h"
#include "platform/tables/view.h"
#include "reports/client/allowances_summary.h"
#include "tests/reports/report_fixture.h"

namespace {
const char* const kEmployment = "Employment - Subject to PAYE tax";

struct SummariesTest : ReportFixture {
  /// A year of the client with these rows, their sections marked.
  void Enter(const QString& year, const std::vector<std::pair<QString, Row>>& rows) {
    // The year is stored first and then selected, so whatever runs next, RowsIn included, reads
    // these rows.
    database.AddClient(refNo, year, rows);
    SelectYear(year);
  }
  int RowsIn(const char* table) { return int(TheClientYear().Rows(table).size()); }
};

TEST_F(SummariesTest, ScheduleEHasSummaryDetailsAndShareOptions) {
  // Rows without SELF count as the taxpayer's. The first total is therefore 30000 + 2500 for the
  // car = 32500, and the share benefit of 700 stays out of the 52500.
  Enter("2002", {{"P_SALPEN", {{"CATEG", kEmployment}, {"GROSS", 30000}, {"TAX", 6000}}},
                 {"P_SALPEN", {{"SELF", "Spouse"}, {"CATEG", kEmployment}, {"GROSS", 20000}, {"TAX", 4000}}},
                 {"P_CAR", {{"CAR_TYPE", "Car"}, {"BIK", 2500}, {"PRI", "Y"}}},
                 {"P_SHARES", {{"SELF", "Joint"}, {"BIK_SHRS", 700}}}});
  const PrintDocument report = Run("TFrmRepScheduleESummary");
  EXPECT_EQ(report.pages.size(), 3u);
  EXPECT_EQ(report.Lines(BandKind::Total),
            QStringList({"Report Totals Gross   € | 32500.00 | 20000.00 | 52500.00",
                         "Report Totals Tax Deducted   € | 6000.00 | 4000.00 | 10000.00",
                         "Total Tax Deducted | 10,000.00", "Report Totals   € | 50,000.00"}));
  EXPECT_TRUE(report.Lines().contains("BIK Share Options Total | 700.00 | 700.00"));
  // The taxpayer's part is (32500 - 6000) * 0.787564 = 20870.45.
  EXPECT_TRUE(report.Lines().contains("Punt Equivalent IR£ | 20870.45 | 12601.02 | 33471.47"));  // gross less tax
  EXPECT_TRUE(report.Lines().contains("    Private Fuel: | Yes"));

  // With a car alone, the sections on employment and share options go away with their titles.
  Enter("2004", {{"P_CAR", {{"CAR_TYPE", "Car"}, {"BIK", 2500}, {"RUN_EXPENS", 90}}}});
  const PrintDocument carOnly = Run("TFrmRepScheduleESummary");
  EXPECT_EQ(carOnly.Lines(BandKind::Title),
            QStringList({"Schedule E Income Summary", "Benefit In Kind - Motor Vehicle"}));
  EXPECT_TRUE(carOnly.Lines().contains("Total Running Expenses : | 90.00"));

  // There is no GROSS in this row, and the directorship is listed with its share all the same.
  Enter("00/01", {{"P_SALPEN", {{"EMPLOY", "Mill"}, {"DIRECTOR", "Y"}, {"SHARE", "20"}}}});
  EXPECT_TRUE(Run("TFrmRepScheduleESummary").Lines().contains("Mill | 20")) << "an unpaid directorship";
}

TEST_F(SummariesTest, ScheduleFAddsUpNetAndTaxOfThePaymentsPrinted) {
  for (const auto& [year, totals] : {std::pair("98/99", "Report Totals  IR£ | 200.00 | 20.00 | 180.00"),
                                     {"2004", "Report Totals    € | 200.00 | 20.00"}}) {
    // The first row holds payments by number. The second has a date and counts, 80 + 20; the third
    // has none, and its 999 is left out.
    Enter(year, {{"P_MAN_CO",
                  {{"DIV", "Y"}, {"DIV2", QDate(1998, 6, 1)}, {"NETAMOUNT2", 80}, {"TAX2", 20}, {"NETAMOUNT3", 999}}},
                 {"P_MAN_CO",
                  {{"SELF", "Joint"}, {"GROSS", 125}, {"NETAMOUNT", 100}, {"TAX_CREDIT", 25}, {"DWT_NOTAP", true}}}});
    // Gross is rebuilt as net plus tax, and DWT_NOTAP drops the tax of 25: (80 + 20) + (100 + 0) =
    // 200, with tax of 20. The stored GROSS of 125 isn't used. For 98/99 the net of 180 is printed
    // too.
    const PrintDocument report = Run("TFrmRepScheduleFSummary");
    EXPECT_EQ(report.pages.size(), 2u);
    EXPECT_EQ(report.Lines(BandKind::Total).last(), totals);
  }
}

TEST_F(SummariesTest, AllowancesStandInTheColumnOfTheirYear) {
  // TPALL is an amount at full value and is shown as a credit of 20%: 1270 gives 254. The alarm
  // stays an allowance at its cost.
  Enter("2005", {{"MAR_STAT", {{"TPALL", 1270}, {"TCR_ADJ", 500}, {"ALL_ADJ", 100}}}, {"ALARM", {{"COST", 800}}}});
  // mid(3) also skips a first line of credits, which makes up the rest of the total: 2334 - 254 -
  // 500 = 1580.
  EXPECT_EQ(Lines("TFrmRepSummaryofAllowances").mid(3),
            QStringList({"PAYE Taxpayer | 254", "Home Alarms |  | 800", "Adjustments | 500.00 | 100.00",
                         "Report Totals    € | 2334.00 | 900.00"}));
  // The same amount is a credit in 2001, 20% of 190.5 or 38, and an allowance in 98/99. Both are
  // printed without decimals.
  for (const auto& [year, line] : {std::pair("2001", "Service Charges | 38"), {"98/99", "Service Charges |  | 190"}}) {
    Enter(year, {{"SERVICE", {{"ALLOWANCE", 190.5}}}});
    EXPECT_EQ(Lines("TFrmRepSummaryofAllowances").filter("Service"), QStringList(line));
  }
  // 98/99 is still selected from the loop, and the heading of the credit column is blank for it.
  EXPECT_EQ(Lines("TFrmRepSummaryofAllowances", BandKind::Heads), QStringList("Description |  | Allowances"));
}

TEST_F(SummariesTest, AllowancesFollowTheComputation) {
  // With NO_CRED set, the amounts in SPALL and BLIND_CRED bring no lines, but the credits from
  // other tables remain.
  Enter("2004", {{"MAR_STAT",
                  {{"STAT", "Married"},
                   {"TYPE_ASS", "Single"},
                   {"NO_CRED", true},
                   {"SPALL", 1000},
                   {"SMED_CERT", "Y"},
                   {"BLIND_CRED", 800},
                   {"ALL_ADJ", 100}}},
                 {"P_DREL_D", {{"ALLOWANCE", 300}}},
                 {"COLLEG", {{"SELF", "Self"}, {"FEE_AMOUNT", 5000}}},
                 {"COLLEG", {{"SELF", "Spouse"}, {"FEE_AMOUNT", 1000}}}});
  // The college credit is 20% of 3175, so the 5000 is capped, and the spouse's 1000 adds nothing
  // under single assessment. The credits come to 60 + 635 = 695, the figure the computation must
  // give as well.
  EXPECT_EQ(Lines("TFrmRepSummaryofAllowances").mid(2),
            QStringList({"Dependent Relative - On Whom The Taxpayer Depends | 60", "College Fees | 635",
                         "Adjustments | 0.00 | 100.00", "Report Totals    € | 695.00 | 100.00"}));
  EXPECT_EQ(SumOf(GatherTaxSituation(TheClientYear()).credits).Total(), 695);

  // These four are allowances in full and not credits, so they fill the second column: 7000 + 300
  // + 410 + 345 = 8055.
  Enter("2005", {{"MAR_STAT", {{"NO_CRED", true}, {"UNREM_TOT", 345}}},
                 {"HOUSE_K", {{"ALLOWANCE", 7000}}},
                 {"GIFTS", {{"SELF", "Self"}, {"AMOUNT", 300}}},
                 {"PPER_INS", {{"SELF", "Self"}, {"PREM_PAID", 410}}}});
  EXPECT_EQ(
      Lines("TFrmRepSummaryofAllowances").mid(2),
      QStringList({"Housekeeper |  | 7000", "Gifts to Approved Bodies |  | 300", "Permanent Health Insurance |  | 410",
                   "Unreimbursed Medical Expenses |  | 345", "Report Totals    € | 0.00 | 8055.00"}));
}

TEST(AllowanceLines, ShowWhateverTheComputationGives) {
  QStringList missing;
  for (const QString& name : NamesOfAllowances()) {
    TaxSituation situation;
    situation.yr1 = 2004;
    // The name under test is the sole entry, so a line that shows 100 can only come from it. It
    // stands in both lists because a line may draw on either.
    situation.credits = situation.claimed = {{name, 100}};
    const auto isFilled = [](const AllowanceLine& line) {
      // A line that filled both columns would come to 200 and not pass.
      return line.credit.value_or(0) + line.allowance.value_or(0) == 100;
    };
    if (std::ranges::none_of(AllowanceLines(situation, 0), isFilled)) missing << name;
  }
  // These have no line, which the help says. A new credit gets one.
  EXPECT_EQ(missing, QStringList({"Widowed parent after the death", "Interest on home loans"}));
}

TEST_F(SummariesTest, IncomeFromAbroadIsOfOneCaseOnly) {
  // The maintenance of 800 is grossed up to 1000, which fits tax at 20%. France has a rate of 2,
  // so the foreign amounts of 200 and 400 become 100 and 200.
  Enter("2004", {{"MAR_STAT", {{"MANSPREC", 800}}},
                 {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 2}}},
                 {"P_OC_IN", {{"COUNTRY", "France"}, {"STERLING", 200}}},
                 {"P_OC_IN", {{"COUNTRY", "France"}, {"STERLING", 400}, {"ITAX", 10}}}});
  // ITAX decides the case: the row without it goes to Case III, the one with it to Case IV.
  // Neither may be counted in both.
  EXPECT_EQ(Lines("TfrmRepIncomeSummary").mid(2), QStringList({"SCHEDULE D", "    Case III | 100.00 | 0.00 | 100.00",
                                                               "    Case IV | 200.00 | 1000.00 | 1200.00",
                                                               "Report Totals   € | 300.00 | 1000.00 | 1300.00"}));
  EXPECT_EQ(Lines("TfrmRepCase4Summary", BandKind::Row),
            QStringList({"Maintenance Received | 0.00 | 1000.00 | 1000.00",
                         "Foreign Income (Subject To Irish Tax) | 200.00 | 0.00 | 200.00"}));

  // The same maintenance no longer makes a Case IV entry in 2005, so the report is empty and says
  // so.
  Enter("2005", {{"MAR_STAT", {{"MANSPREC", 800}}}});
  EXPECT_EQ(Lines("TfrmRepCase4Summary"), QStringList());
  EXPECT_EQ(messages.Take(), QStringList("No Relevant Data on File for this Report"));
}

TEST_F(SummariesTest, OutgoingsThatCancelOutAreStillData) {
  // The two amounts add up to zero, so a test on the total alone would wrongly take the report for
  // empty.
  Enter("2005", {{"P_OTH_OU", {{"GROSS", 100}}}, {"P_COVE", {{"SELF", "Joint"}, {"AMOUNT", -100}}}});
  EXPECT_EQ(Lines("TFrmRepSummaryOutgoings", BandKind::Row), QStringList("Other Outgoings | 100.00 | -100.00 | 0.00"));
}

TEST_F(SummariesTest, OtherCountriesAreConvertedWhereThereIsARate) {
  // One country has a rate of 2, one a rate of 0, and Malta has no row at all.
  Enter("2005",
        {{"P_REST", {{"COUNTRY", "USA"}, {"EXCHANGE", 2}}},
         {"P_REST", {{"COUNTRY", "Peru"}, {"EXCHANGE", 0}}},
         {"P_OC_RI", {{"COUNTRY", "Malta"}, {"TAXABLE", 70}}},
         {"P_OC_EMP", {{"COUNTRY", "Peru"}, {"GROSS_INC", 5}}},
         {"P_OC_IN", {{"TYPE", "Foreign Life Policy"}, {"COUNTRY", "USA"}, {"FTAX", 400}, {"ITAX", 600}}},
         {"P_OC_IN", {{"SELF", "Spouse"}, {"COUNTRY", "USA"}, {"STERLING", 1000}, {"FTAX", 100}, {"ITAX", 30}}}});
  // Without a usable rate amounts stay as they are, 70 + 5 = 75. The life policy adds nothing to
  // the taxpayer's line. For the spouse, 1000 and 100 are halved, but the Irish tax of 30 isn't
  // converted.
  EXPECT_EQ(Lines("TFrmRepOtherCountriesSummary", BandKind::Total),
            QStringList({"Report Totals   € | Self | 75.00 | 0.00 | 0.00", " | Spouse | 500.00 | 50.00 | 30.00"}));
  // A missing rate is reported; a rate of 0 passes without a message.
  EXPECT_EQ(messages.Take(), QStringList("ERROR : Cannot find Country in Exchange rate table :Malta"));
}

TEST_F(SummariesTest, UKTotalsAreStoredUnlessTheSessionOnlyReads) {
  Enter("2004", {{"P_GB_NI", {{"STERLING", 800}, {"TAX", 200}}}});
  // The session's flag and the database's are set together and must both be cleared again before
  // the rows below can be stored. The lines are kept in a variable so that they are checked after
  // that.
  Database::SetReadOnly(session.DBReadOnly = true);
  const QStringList unconverted = Lines("TFrmRepUKIncomeSummary", BandKind::Row);
  Database::SetReadOnly(session.DBReadOnly = false);
  EXPECT_EQ(unconverted, QStringList("Interest | 600.00 | 200.00 | 0.00 | 0.00"));
  // Running the report while reading only has stored neither totals nor a rate.
  EXPECT_EQ(RowsIn("ABR_TOT") + RowsIn("STERLING"), 0);

  Add("STERLING", {{"EXCHANGE", 0.8}});
  // The report is run here and again just below; one row of totals afterwards shows that a second
  // run doesn't add another.
  Run("TFrmRepUKIncomeSummary");
  EXPECT_EQ(Lines("TFrmRepUKIncomeSummary").last(2),
            QStringList({"Report Totals   € | 750.00 | 250.00 | 0.00 | 0.00",
                         "Sterling Equivalent | 600.00 | 200.00 | 0.00 | 0.00"}));
  EXPECT_EQ(RowsIn("ABR_TOT"), 1);
  // The stored figure is the gross converted: 800 / 0.8 = 1000, which is also the 750 + 250
  // printed.
  EXPECT_EQ(TheClientYear().FirstRow("ABR_TOT").Number("UKI_GRS_S"), 1000);
}
}  // namespace
