/*
 * Opens reports on payments, rents, trades and untaxed income by class name and compares what they
 * print as text, the cells of a line joined by " | ". A test adds rows to the tables of the
 * selected tax year and then runs the report through ReportFixture, which hands back the bands of
 * the recorded document. Rows pile up within a test, so later expectations also rest on what was
 * added before them. Where a test takes mid(2), it skips the title and the column heads.
 */
#include "tests/reports/report_fixture.h"

using OutgoingsReportTest = ReportFixture;

// A report is run twice for a case: without rows, when its document must have no pages, and then
// with one row. Where the totals are split by person, the cell shows whose amount it was: the
// joint gift of 5 is totalled as 0.00 | 5.00, in the second person's column.
TEST_F(OutgoingsReportTest, EachListsItsSchedule) {
  struct Case {
    const char* report;
    const char* table;
    Row row;
    QStringList lines;  // from the row on
  };
  // An address line with nothing in it is not printed: ADDRESS2 is left out, so ADDRESS3 follows
  // directly under ADDRESS1.
  const Case cases[] = {
      {"TFrmRepgiftstothirdlevelinstitutions",
       "GIFTS",
       {{"SELF", "Joint"},
        {"TYPE", "Charity"},
        {"COLLEGE", "UCD"},
        {"DATE_DON", QDate(2004, 1, 2)},
        {"CERT", "Y"},
        {"AMOUNT", 5}},
       {"Charity | UCD | 02/01/2004 | Y |  | 5.00", "Report Totals   € | 0.00 | 5.00"}},
      {"TfrmRepFeesPrivateColleges",
       "COLLEG",
       {{"TOWHOM", "Self"},
        {"NAME", "Ann"},
        {"COLLEGE", "LSB"},
        {"ADDRESS1", "Balfe Street"},
        {"ADDRESS3", "Dublin"},
        {"COURSE", "Law"},
        {"FEE_AMOUNT", 9}},
       {"Self | Ann | LSB | Law | 9.00", " |  | Balfe Street", " |  | Dublin", "Report Totals    € | 9.00"}},
      {"TFrmRepPermanentHealthInsurance",
       "PPER_INS",
       {{"COMPANY", "Friends"}, {"POLICY", "P1"}, {"PREM_PAID", 12.5}},
       {"Friends | P1 | 12.50", "Report Totals   € | 12.50"}},
      {"TfrmRepBESFilm",
       "P_EXPAND",
       {{"SELF", "Self"}, {"COMPANY", "Ardmore"}, {"TYPE", "Other"}, {"CATEG", "Film"}, {"AMOUNT", 100}},
       {"Ardmore | Direct | Film | 100.00", "Report Totals   € | 100.00 | 0.00"}},
      {"TFrmRep_RetirementAnnuities",
       "P_RETIR",
       {{"SELF", "Self"}, {"OCCUPATION", "Vet"}, {"NAME", "Irish Life"}, {"PREM_PAID", 100}, {"BAL_RELF", 7}},
       {"Vet | Irish Life |  |  | 100.00", "Report Totals   € | 100.00 | 0.00"}},
      {"TFrmRepPaymentstoNonResidents",
       "P_PAY_RE",
       {{"SELF", "Spouse"}, {"TYPE", "Rent"}, {"NAME", "Mr Hill"}, {"GROSS", 100}, {"TAX_DEDUC", 20}},
       {"Rent | Mr Hill |  |  | 100.00 | 20.00", "Report Totals   € | 0.00 | 0.00 | 100.00 | 20.00"}},
      {"TFRMREPORTANNUITIES",
       "ANNUIT",
       {{"SELF", "Self"}, {"SOURCE", "Trust"}, {"DESCRIPT", "Yearly"}, {"GROSS", 100}, {"TAX", 20}},
       {"Trust | Yearly |  | 100.00 | 20.00", "Report Totals    € | 100.00 | 20.00 | 0.00 | 0.00"}},
      {"TfrmRepHomeAlarm",
       "ALARM",
       {{"FOR_WHOM", "Relative"},
        {"REL_NAME", "Ann"},
        {"REL_ADD1", "Naas"},
        {"I_NAME", "Chubb"},
        {"I_ADD3", "Cork"},
        {"COST", 800}},
       {"Relative | Ann |  | Chubb |  | 800.00", " | Naas", " |  | Cork", "Report Totals   € | 800.00"}},
  };
  // No two cases share a table, so the row of an earlier case can't fill a report that a later one
  // expects to be empty.
  for (const Case& c : cases) {
    EXPECT_TRUE(Run(c.report).pages.empty()) << c.report;
    Add(c.table, c.row);
    const QStringList lines = Lines(c.report);
    // last() needs a report of at least this many lines. What stands above the row is not
    // compared.
    EXPECT_EQ(lines.last(c.lines.size()), c.lines) << c.report;
  }
  // Eight reports were run without rows, and seven of them gave exactly this message.
  EXPECT_EQ(messages.Take().count("No Relevant Data on File for this Report"), 7);
  EXPECT_EQ(Lines("TFrmRepDeedsofCovenant").last(), "Report Totals   € | 0.00 | 0.00");  // also without rows
  // AD2 is missing, and the parts that exist are joined without a doubled comma.
  Add("P_COVE", {{"SELF", "Self"}, {"COVENTEE", "Ann"}, {"AD1", "Main Street"}, {"AD3", "Naas"}, {"AMOUNT", 5}});
  EXPECT_EQ(Lines("TFrmRepDeedsofCovenant", BandKind::Child), QStringList("Address: Main Street, Naas"));
}

TEST_F(OutgoingsReportTest, PartOfARelativesUpkeep) {
  // The last cell is TP_CONT as a percentage of both contributions: 900 / (900 + 300) gives 75.00.
  // TOTAL is 10 throughout and has no part in it. The first pair is spelled out because the list
  // takes its element type from it.
  for (const auto& [own, others] : {std::pair(5, 0), {900, 300}, {0, 300}})
    Add("P_DREL_M", {{"NAME", "Ann"}, {"SURNAME", "Daly"}, {"TP_CONT", own}, {"OTH_CONT", others}, {"TOTAL", 10}});
  const QStringList rows = Lines("TfrmRepDependentRelatives", BandKind::Row);
  EXPECT_EQ(rows, QStringList({"Ann Daly |  |  | 10.00 | 100.00", "Ann Daly |  |  | 10.00 | 75.00",
                               "Ann Daly |  |  | 10.00 | 0.00"}));
}

TEST_F(OutgoingsReportTest, UntaxedIncomeInTwoParts) {
  // One row with two payments: INCOME1 and INCOME2 get a line each, and INCOME, here 7, appears
  // nowhere. The second payment has no date but is printed all the same.
  Add("P_UNTAX", {{"SELF", "Spouse"},
                  {"LEND_NAM", "Post Office"},
                  {"ACCNO", "1"},
                  {"DIS", "Y"},
                  {"INCOME", 7},
                  {"INCOME1", 40},
                  {"INCOME2", 60},
                  {"DIV1", QDate(2004, 1, 2)},
                  {"CAP_VAL2", 9}});
  // The row has no DIV, so the dividends report finds nothing although the table isn't empty.
  EXPECT_TRUE(Run("TFRMREPORTUNTAXEDIRISHDIVIDENDS").pages.empty());
  Add("P_UNTAX", {{"SELF", "Self"}, {"LEND_NAM", "CRH"}, {"DIV", true}, {"INCOME", 5}});
  // The row marked DIV stays out of this report, so the spouse's total is 40 + 60 = 100.
  EXPECT_EQ(
      Lines("TFRMREPORTUNTAXIRINTEREST").mid(2),
      QStringList({"Post Office | 02/01/2004 | 1 |  |  | 40.00 | 40.00", "Post Office |  | 1 | 9.00 |  | 60.00 | 60.00",
                   "Report Totals   € | 0.00 | 100.00 | 100.00"}));
  EXPECT_EQ(Lines("TFRMREPORTUNTAXEDIRISHDIVIDENDS").mid(2),
            QStringList({"CRH |  |  | 5.00 |  | 5.00", "Report Totals    € | 5.00 | 0.00 | 5.00"}));
}

TEST_F(OutgoingsReportTest, Trades) {
  // The profit is printed with the exempt part added back, 10000 + 2000 = 12000, and the two
  // CYCLAIM amounts become one, 3 + 4 = 7.
  Add("TRADE", {{"SELF", "SELF"},
                {"TYPE", "Painter"},
                {"COMP_NAM", "Byrne Art"},
                {"AD2", "Cong"},
                {"PTAX_REF", "99X"},
                {"ADJ_PROFIT", 10000},
                {"ARTEX", 2000},
                {"NET_CREDIT", 50},
                {"CYCLAIM307", 3},
                {"CYCLAIM309", 4},
                {"TOT_LOSS2", 5},
                {"ADJPROF_01", 1}});
  Add("TRADE", {{"SELF", "Self"}, {"TYPE", "Farmer"}, {"CAP_FWD", 10}, {"ADJPROF_01", 2.5}, {"ADDTAX_01", 4}});
  const QStringList lines = Lines("TFRMREPORTTRADEINCOME").mid(2);
  // Without CAP_FWD the cell reads None, while the second trade shows its 10.00.
  EXPECT_EQ(lines.first(5),
            QStringList({"Painter |  | SELF | 12000.00 |  |  | None | 0.00 | 0.00 | 7.00 | 5.00", "Byrne Art", "Cong",
                         "Tax Ref : 99X", "Farmer |  | Self | 0.00 |  |  | 10.00 | 0.00 | 0.00 | 0.00"}));
  // The row marked SELF in capitals is counted under Self like the other one.
  EXPECT_EQ(lines.mid(5, 3),
            QStringList({"Self: | 12000.00", "Less Artists Exempt Income: | 2000.00", "Withholding Tax | 50.00"}));
  // The first total is net of the exempt income again: 12000 - 2000 = 10000.
  EXPECT_EQ(lines.mid(11),
            QStringList({"Report Totals   € | 10000.00 | 0.00 | 0.00 | 10.00 | 0.00 | 0.00 | 7.00 | 5.00",
                         "Withholding Tax | 50.00"}));
  EXPECT_EQ(Lines("TFRMREPORTTRADEINCOMELOSSES").value(2), "Painter | SELF | 0.00 | 0.00 | Y | 7.00 | 5.00");
  // These five lines belong to the second trade, as the 1 of the first isn't in them. The total
  // adds profit and tax alike: 2.5 + 4 = 6.5.
  EXPECT_EQ(Lines("TfrmRepReviewOfIncomeTax").last(5),
            QStringList({"2004 adjusted profit for the corresponding period | 2.5 | 0 | 2.5",
                         "Profits assessed in 2004 year of assessment | 0 | 0 | 0",
                         "Additional Income Assessable 2004 | 0 | 0 | 0", "Additional Income Tax Due | 4 | 0 | 4",
                         "Report Totals  | 6.5 | 0 | 6.5"}));
  SelectYear("97/98");
  // The trades above are rows of 2004, so the newly selected year needs one of its own.
  Add("TRADE", {{"SELF", "Self"}, {"TYPE", "Farmer"}});
  EXPECT_TRUE(Lines("TFRMREPORTTRADEINCOMELOSSES").value(1).contains("S 309 Losses | S 307/318 Losses"));
}

TEST_F(OutgoingsReportTest, Rents) {
  // Neither farmland nor land marked FL_EXEM is enough to give this report something to show.
  Add("PROPERTY", {{"TYPE", "Farmland"}, {"INCOME", 1}});
  Add("PROPERTY", {{"TYPE", "Land"}, {"FL_EXEM", "Y"}, {"INCOME", 2}});
  EXPECT_TRUE(Run("TFrmRepCaseVRentalIncome").pages.empty());
  // Capital allowances alone do fill it, PY in the first column for Self and CFSP in the last for
  // Spouse.
  Add("C5CAPALL", {{"PY", 10}, {"CFSP", 20}});
  EXPECT_EQ(Lines("TFrmRepCaseVRentalIncome", BandKind::Row),
            QStringList({"Self | 10.00 | 0.00 | 0.00 | 0.00 | 0.00", "Spouse | 0.00 | 0.00 | 0.00 | 0.00 | 20.00"}));
  // FL_EXEM doesn't keep a shop out: its 10000 is listed, and is the whole total because the 1 and
  // 2 of the land rows are still left out.
  Add("PROPERTY", {{"TYPE", "Shop"},
                   {"SELF", "Self"},
                   {"AD1", "Main Street"},
                   {"FL_EXEM", "Y"},
                   {"GROSSRENTR", 12000},
                   {"RATES", 500},
                   {"REPAIRS", 700},
                   {"INCOME", 10000},
                   {"TO1_LOSS", 30},
                   {"CY_CLAIM", 7}});
  // Of the two room rows only the one with NOTROOM counts as rent, so the gross below is 12000 + 5
  // = 12005 without the 999.
  Add("PROPERTY", {{"TYPE", "Rent A Room Relief"}, {"GROSSRENTR", 999}});
  Add("PROPERTY", {{"TYPE", "Rent A Room Relief"}, {"NOTROOM", true}, {"GROSSRENTR", 5}});
  const QStringList lines = Lines("TFrmRepCaseVRentalIncome");
  EXPECT_TRUE(lines.contains("Main Street | Shop | Self |  | 10000.00 | 30.00"));
  EXPECT_TRUE(lines.contains("Report Totals    € | 10000.00 | 30.00"));
  EXPECT_TRUE(lines.filter("Sec 10 FA 85").size() == 1);

  const QStringList expenditure = Lines("TFrmRepRentalIncomeAndExp");
  EXPECT_EQ(expenditure.value(1), "Gross Rent | 12005");
  // The net figure adds up the INCOME fields, 10000 + 1 + 2 = 10003, so here the land rows do
  // count; it is not gross rent less expenses. At 0.787564 punts to the euro that makes 7878.00.
  EXPECT_EQ(expenditure.last(4), QStringList({"Total Expenses | 1200", "Net Rental Income/(Loss) | 10003",
                                              "Report Totals    € | 10003.00", "Punt Equivalent IR£ | 7878.00"}));
}
