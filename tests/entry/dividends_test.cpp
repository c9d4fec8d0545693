/*
 * Checks the rules for Schedule F, UK and foreign distributions both as functions that change a
 * Row in place and through the windows that apply them. A row holds one distribution in its plain
 * columns, or several in numbered ones such as NETT1 and NETT2, whose sums go into the plain ones.
 * DIV, or DIS in one window, switches between the two, and many cases follow the figures through
 * that switch. The window tests fill the tables before they open a window, then type, press OK and
 * read the stored row. A test that changes taxYear calls Select before it adds rows, so that they
 * belong to the new year.
 */
#include "common/session.h"
#include "entry/abroad/other_country_distributions.h"
#include "entry/abroad/uk_distributions.h"
#include "entry/income/schedule_f.h"
#include "tests/support/window_fixture.h"

// In 2004 the net of 80 is what remains after 20%, so the gross is 80 / 0.8 = 100 and the tax of
// 20 replaces the 7. In 1998, or with DWT_NOTAP set, the 7 stays and is added to the net: 87.
TEST(ScheduleFRules, TaxIsWorkedOutOrTyped) {
  const struct {
    int yr1;
    bool isTyped;
    double tax, gross;
  } kCases[] = {{2004, false, 20, 100}, {1998, false, 7, 87}, {2004, true, 7, 87}};
  for (const auto& one : kCases) {
    Row row{{"NETAMOUNT", 80}, {"TAX_CREDIT", 7}, {"DWT_NOTAP", one.isTyped}};
    GrossUpDistributions(row, one.yr1, 0.2);
    EXPECT_EQ(row.Number("TAX_CREDIT"), one.tax) << one.yr1;
    EXPECT_EQ(row.Number("GROSS"), one.gross) << one.yr1;
  }
}

// The limit for Export Sales is exclusive: 28/01/1992 is refused and the next day passes. For the
// type Other, a gross dated 03/12/1997 or later goes to GROSS_A and an earlier one to GROSS_B.
TEST(ScheduleFRules, DateDecidesOnRulesAndCredit) {
  const struct {
    const char* type;
    QDate date;
    const char* fault;
    const char* rules;
    double since, before;
  } kCases[] = {
      {"Export Sales", {1992, 1, 28}, "Distribution Date must be later than 28/01/1992", "B", 0, 0},
      {"Export Sales", {1992, 1, 29}, "", "B", 0, 0},
      {"Export Sales", {}, "'' is not a valid date", "B", 0, 0},
      {"Other", {1997, 12, 2}, "", "A", 0, 100},
      {"Other", {1997, 12, 3}, "", "A", 100, 0},
  };
  for (const auto& one : kCases) {
    // GROSS3 is a leftover here: without DIV the row counts as a single distribution, so GROSS1
    // takes the 100 and the 5 reaches neither total.
    Row row{{"COMPANY", "Corrib"}, {"TYPE", one.type}, {"DAT_D", one.date}, {"GROSS", 100}, {"GROSS3", 5}};
    const auto fault = CheckScheduleF(row);
    EXPECT_EQ(fault ? fault->text : "", one.fault);
    ClassifyDistribution(row);
    EXPECT_EQ(row.Text("EXTYPE"), one.rules);
    EXPECT_EQ(row.Number("GROSS1"), 100);
    EXPECT_EQ(row.Number("GROSS_A"), one.since);
    EXPECT_EQ(row.Number("GROSS_B"), one.before);
  }
  // With DIV each line is sorted by its own date: 70 of January 1998 goes to GROSS_A, 50 of
  // November 1997 to GROSS_B. The third line has no date and counts as early, hence 50 + 1 = 51.
  Row several{
      {"TYPE", "Other"}, {"DIV", "Y"}, {"DIV1", QDate(1997, 11, 1)}, {"GROSS1", 50}, {"DIV2", QDate(1998, 1, 1)},
      {"GROSS2", 70},    {"GROSS3", 1}};
  ClassifyDistribution(several);
  EXPECT_EQ(several.Number("GROSS_A"), 70);
  EXPECT_EQ(several.Number("GROSS_B"), 51);
}

// The limit is 15% of the gross, 150 of 1000. Source C also gets its net from it, 1000 - 150 =
// 850, while U and O keep the net of 700. For O the limit applies when LIMIT is set; otherwise the
// 300 stays.
TEST(ForeignDividendRules, TaxIsLimitedForSomeCountries) {
  const struct {
    const char* source;
    bool isLimited;
    double tax, net;
  } kCases[] = {{"C", false, 150, 850}, {"U", false, 150, 700}, {"O", true, 150, 700}, {"O", false, 300, 700}};
  for (const auto& one : kCases) {
    Row row{{"SOURCE", one.source}, {"LIMIT", one.isLimited}, {"NETT", 700}, {"FTAX", 300}, {"GROSS", 1000}};
    LimitForeignTax(row);
    EXPECT_EQ(row.Number("FTAX"), one.tax) << one.source;
    EXPECT_EQ(row.Number("NETT"), one.net) << one.source;
  }
}

// The tax of 100 is already below the limit of 150 and stays when there is a net. With a net of 0
// the tax is 15% of the gross instead.
TEST(ForeignDividendRules, TheLimitNeverRaisesTheTax) {
  for (const auto& [net, tax] : {std::pair(900, 100), {0, 150}}) {
    Row row{{"SOURCE", "O"}, {"LIMIT", true}, {"NETT", net}, {"FTAX", 100}, {"GROSS", 1000}};
    LimitForeignTax(row);
    EXPECT_EQ(row.Number("FTAX"), tax) << net;
  }
}

TEST(ForeignDividendRules, SeveralAddUpToTheRow) {
  for (const auto& [yr1, gross] : {std::pair(2003, 150), {2004, 155}}) {
    Row row{{"DIV", "Y"},  {"NETT1", 85}, {"FTAX1", 15}, {"ITAX1", 5},   {"GROSS1", 100}, {"EFFRATE1", 15},
            {"NETT4", 40}, {"FTAX4", 10}, {"ITAX4", 2},  {"GROSS4", 55}, {"EFFRATE4", 10}};
    AddUpForeignDistributions(row, yr1);
    EXPECT_EQ(row.Number("GROSS"), gross) << "typed from 2004 on";
    EXPECT_EQ(row.Number("NETT"), 125);
    EXPECT_EQ(row.Number("FTAX"), 25);
    EXPECT_EQ(row.Number("ITAX"), 7);
    EXPECT_EQ(row.Number("EFFTAXCRED"), 15 + 5.5);
  }
}

// The 15% is taken from the lines as well as from the row, so that they still add up: 60 + 90 =
// 150.
TEST(ForeignDividendRules, FixedTaxComesOffEachDistribution) {
  Row row{{"SOURCE", "U"}, {"DIV", "Y"}, {"GROSS", 1000}, {"GROSS1", 400}, {"GROSS2", 600}};
  LimitForeignTax(row);
  EXPECT_EQ(row.Number("FTAX"), 150);
  EXPECT_EQ(row.Number("FTAX1"), 60);
  EXPECT_EQ(row.Number("FTAX2"), 90);
}

struct DividendsTest : WindowFixture {
  // The column decides on the currency: EURO serves the Schedule F window, STG the UK one. The
  // apostrophe in the name makes the look-up cope with a quote.
  void Dividend(QDate date, const char* column, double amount) {
    Add("DVNAMES", {{"COMPNAME", "O'Neill plc"}, {"SECDESC", "Ordinary"}, {"DIVDATE", date}, {column, amount}});
  }
};

TEST_F(DividendsTest, AreLookedUpForTheCompany) {
  // Each amount equals its month, so a figure on the screen tells which dividend it came from.
  for (int month = 1; month <= 5; ++month) Dividend({2004, month, 1}, "EURO", month);
  Open("TfrmScheduleF");
  Click("sbtnSummaryAdd");
  Type("COMPANY", "O'Neill plc");
  Choose("TYPE", "Other");
  EXPECT_EQ(Shown("DIV"), "Y");
  Type("NETAMOUNT", "");  // opens the distributions
  EXPECT_TRUE(IsVisible("DIV4"));
  EXPECT_EQ(Shown("DIV4"), "01/04/2004");
  EXPECT_EQ(Shown("GROSS4"), "4.00");
  Type("NO_SHARES4", "10");
  Click("Delete2");
  EXPECT_EQ(Shown("NETAMOUNT1"), "0.80");
  Click("bbtnPanelOk");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  const Row row = RowsOf("P_MAN_CO").at(0);
  EXPECT_EQ(row.Number("GROSS"), 1 + 3 + 40);
  EXPECT_EQ(row.Number("TAX_CREDIT"), 8.8);
  EXPECT_TRUE(row.IsEmpty("DIV2"));

  // Taking the tick away turns the lines back into one distribution. Looked up again, 12 shares of
  // the first dividend would give 12 instead of the total.
  Click("sbtnViewEdit");
  Tick("DIV");
  Type("NO_SHARES", "12");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_MAN_CO").at(0).Number("GROSS"), 44) << "of all, not that of the first on so many shares";
}

// DAT_D picks the dividend of February, 2.00 a share: 100 shares make a gross of 200 and a net of
// 160. Two dividends are on file, yet the row stays single, mirrors its net in NETAMOUNT1 and
// loses the stale NO_SHARES2.
TEST_F(DividendsTest, ASingleOneFollowsItsSharesAndStaysSingle) {
  for (int month = 1; month <= 2; ++month) Dividend({2004, month, 1}, "EURO", month);
  Add("P_MAN_CO", {{"SELF", "Self"},
                   {"COMPANY", "O'Neill plc"},
                   {"SHARETYPE", "Ordinary"},
                   {"TYPE", "Other"},
                   {"DIV", "N"},
                   {"DAT_D", QDate(2004, 2, 1)},
                   {"NO_SHARES2", 5}});
  Open("TfrmScheduleF");
  Click("sbtnSummaryEdit");
  Type("NO_SHARES", "100");
  Click("bbtnOk");
  const Row row = RowsOf("P_MAN_CO").at(0);
  EXPECT_EQ(row.Number("NETAMOUNT"), 160);
  EXPECT_EQ(row.Number("GROSS_A"), 200);
  EXPECT_EQ(row.Number("NETAMOUNT1"), 160);
  EXPECT_EQ(row.Number("NO_SHARES2"), 0);
}

// The 20 on file is exactly what 20% gives for a net of 80, so it goes when DWT_NOTAP is ticked,
// and the gross falls to the net. It must go from the row and from its first line alike.
TEST_F(DividendsTest, TheTaxThatWasWorkedOutGoesWhenThereIsNone) {
  for (const char* hasSeveral : {"N", "Y"}) {
    Add("P_MAN_CO", {{"SELF", "Self"},
                     {"COMPANY", "Acme"},
                     {"TYPE", "Other"},
                     {"DIV", hasSeveral},
                     {"NETAMOUNT", 80},
                     {"NETAMOUNT1", 80},
                     {"TAX_CREDIT", 20},
                     {"TAX1", 20}});
    Open("TfrmScheduleF");
    // The second round adds another row to the same table, so the window goes to the last one and
    // the check reads back().
    Click("sbtnSummaryLast");
    Click("sbtnSummaryEdit");
    Tick("DWT_NOTAP");
    Click("bbtnOk");
    const Row row = RowsOf("P_MAN_CO").back();
    EXPECT_EQ(row.Number("TAX_CREDIT") + row.Number("TAX1"), 0) << hasSeveral;
    EXPECT_EQ(row.Number("GROSS"), 80) << hasSeveral;
    Close();
  }
}

TEST_F(DividendsTest, TheOnlyOneBecomesTheFirstOfSeveral) {
  const QDate march(2004, 3, 1);
  // This dividend matches the company and date of the rows below but not their 700. At 5 each, the
  // 100 shares of the UK case would make 500, so a look-up that replaced figures on file would
  // show.
  Add("DVNAMES", {{"COMPNAME", "Acme"}, {"SECDESC", "Ordinary"}, {"DIVDATE", march}, {"EURO", 5}, {"STG", 5}});
  Add("P_REST", {{"COUNTRY", "FRANCE"}, {"EXCHANGE", 1}});
  struct Case {
    const char* window;
    const char* table;
    const char* amount;
    Row onFile;
    // Holds what the first line must contain after the tick. Its first column has to be the
    // amount, because the test takes from there the name of the field that it fills with 50 and
    // later with 750.
    Row first;  // of the lines
    const char* second = "NETT2";
    const char* tick = "DIV";
  };
  const Case cases[] = {
      {"TfrmScheduleF", "P_MAN_CO", "NETAMOUNT",
       Row{{"COMPANY", "Acme"}, {"TYPE", "Other"}, {"DWT_NOTAP", true}, {"TAX_CREDIT", 9}, {"DAT_D", march}},
       Row{{"NETAMOUNT1", 700}, {"TAX1", 9}, {"GROSS1", 709}, {"DIV1", march}}, "NETAMOUNT2"},
      {"TfrmUKDISTRIB", "P_DISTRI", "NETT",
       Row{{"NAME", "Acme"}, {"SHARETYPE", "Ordinary"}, {"NO_SHARES", 100}, {"DATE", march}},
       Row{{"NETT1", 700}, {"NO_SHARES1", 100}, {"DIV1", march}}},
      {"TfrmOCDISTRIB", "P_OC_DIS", "NETT",
       Row{{"COUNTRY", "FRANCE"}, {"FTAX", 50}, {"ITAX", 20}, {"GROSS", 1000}, {"DATE", march}},
       Row{{"NETT1", 700}, {"FTAX1", 50}, {"GROSS1", 1000}, {"ITAX1", 20}, {"DIV1", march}}},
      {"TfrmOCDISTRIB", "P_OC_DIS", "GROSS", Row{{"COUNTRY", "FRANCE"}, {"DATE", march}},
       Row{{"GROSS1", 700}, {"DIV1", march}}, "GROSS2"},
      {"TFRMIRISHTAXINTEREST", "P_ITI_IN", "GROSS",
       Row{{"EU_IRL", "I"}, {"LOAN_ST", true}, {"DAT_REC", march}, {"CERT", "Y"}},
       Row{{"INCOME1", 700}, {"TAX1", 140}, {"DIV1", march}, {"CERT1", "Y"}}, "INCOME2"},
      {"TfrmCase3", "P_UNTAX", "INCOME", Row{{"NOM_VAL", 5000}, {"DAT_REC", march}, {"CERT_REC", "Y"}},
       Row{{"INCOME1", 700}, {"CAP_VAL1", 5000}, {"DIV1", march}, {"CERT1", "Y"}}, "INCOME2", "DIS"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.window);
    Row row = one.onFile;
    row.Set("SELF", "Self");
    row.Set(one.amount, 700);
    const QString amount = one.first.TheColumns()->All()[0].name;
    // The 700 of the row has to replace this figure. If the 50 survived, the total would be 950
    // and not 700 + 900 = 1600.
    row.Set(amount, 50);  // left from an earlier tick
    Add(one.table, row);
    Open(one.window);
    Click("sbtnSummaryLast");
    Click("sbtnSummaryEdit");
    Tick(one.tick);
    // Where the tick hides the plain amount, the lines can be typed into directly.
    if (IsVisible(one.amount)) Control(one.amount)->setFocus();  // opens the distributions
    Type(one.second, "900");
    // The OK of the window is out of sight while the distributions are open, so their own OK comes
    // first.
    if (!IsVisible("bbtnOk")) Click("bbtnPanelOk");
    Click("bbtnOk");
    row = RowsOf(one.table).back();
    EXPECT_EQ(row.Number(one.amount), 1600);
    for (const Column& column : one.first.TheColumns()->All())
      EXPECT_EQ(row.Text(column.name), one.first.Text(column.name)) << qPrintable(column.name);

    Click("sbtnViewEdit");
    if (IsVisible(one.amount)) Control(one.amount)->setFocus();
    Type(one.second, "");
    Type(amount, "750");
    Type("DIV1", "01/05/2004");
    if (!IsVisible("bbtnOk")) Click("bbtnPanelOk");
    // Off and on again: the first tick takes the corrected 750 and its date into the plain
    // columns, the second brings them back. The 700 from the first save must not reappear.
    Tick(one.tick);
    Tick(one.tick);
    Click("bbtnOk");
    row = RowsOf(one.table).back();
    EXPECT_EQ(row.Number(one.amount), 750) << "corrected, and ticked a second time";
    EXPECT_EQ(row.Number(amount), 750);
    EXPECT_EQ(row.Text("DIV1"), "01/05/2004");
    Close();
  }
  // Checked once for the whole table: no window may have complained in any of the cases.
  EXPECT_EQ(messages.Take(), QStringList());
}

TEST_F(DividendsTest, AnAmountThatWasTakenBackDoesNotReturnWithTheTick) {
  Add("P_REST", {{"COUNTRY", "FRANCE"}, {"EXCHANGE", 1}});
  Add("P_OC_DIS", {{"SELF", "Self"}, {"COUNTRY", "FRANCE"}, {"NETT", 500}, {"FTAX", 100}});
  Open("TfrmOCDISTRIB");
  Click("sbtnSummaryEdit");
  Tick("DIV");
  EXPECT_EQ(Shown("GROSS1"), "600.00") << "which the row on file lacks";
  Tick("DIV");
  Type("FTAX", "0");
  Tick("DIV");
  Control("NETT")->setFocus();  // opens the distributions
  Click("bbtnPanelOk");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("FTAX"), 0);
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("GROSS"), 500);
}

// The credit has to be 15% of the 100 typed. The rate left in the first line would make it 42, and
// the sum of the empty lines would leave nothing to reckon with.
TEST_F(DividendsTest, WithoutTheTickNothingComesFromEmptyLines) {
  taxYear = "2003";
  Select();
  Add("P_REST", {{"COUNTRY", "FRANCE"}, {"EXCHANGE", 1}});
  // Carried forward: only the rates are still there.
  Add("P_OC_DIS",
      {{"SELF", "Self"}, {"COUNTRY", "FRANCE"}, {"DIV", "Y"}, {"GROSS", 0}, {"EFFRATE", 15}, {"EFFRATE1", 42}});
  Open("TfrmOCDISTRIB");
  Click("sbtnSummaryEdit");
  Tick("DIV");
  Type("NETT", "100");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("EFFTAXCRED"), 15);
}

// A missing list gives a message but the window can still be used. Missing rates keep it from
// opening, so Open returns false.
TEST_F(DividendsTest, CompaniesMustHaveAListAndAYearItsRates) {
  QFile::remove(folder + "/CompList.txt");
  Open("TfrmScheduleF");
  EXPECT_TRUE(messages.Take().value(0).startsWith("The list of companies CompList.txt can't be read"));
  Close();
  session.CurrentLiaPara = {};
  EXPECT_FALSE(Open("TfrmScheduleF"));
  EXPECT_EQ(messages.Take(), QStringList("There are no tax rates on file for 2004"));
}

// The credit is EFF_RATE times the gross: 15% of 85 + 15. With two lines it is worked out anew on
// the total, 15% of 125 = 18.75, and not added to the earlier 15.
TEST_F(DividendsTest, FromTheUkHaveAnIrishCreditOnce) {
  taxYear = "98/99";
  Select();
  Add("STERLING", {{"EXCHANGE", 0.9}, {"EFF_RATE", 0.15}});
  Open("TfrmUKDISTRIB");
  Click("sbtnSummaryAdd");
  Type("NETT", "85");
  Type("TAX_CREDIT", "15");
  EXPECT_EQ(Shown("GROSS"), "100.00");
  EXPECT_EQ(Shown("IR_EFF_TC"), "15.00");
  Tick("DIV");
  Type("NETT", "");
  for (const auto& [field, text] : {std::pair("NETT1", "40"), {"TAX1", "10"}, {"NETT2", "60"}, {"TAX2", "15"}})
    Type(field, text);
  Click("bbtnPanelOk");
  Click("bbtnOk");
  const Row row = RowsOf("P_DISTRI").at(0);
  EXPECT_EQ(row.Number("NETT"), 100);
  EXPECT_EQ(row.Number("TAX_CREDIT"), 25);
  EXPECT_EQ(row.Number("GROSS"), 125);
  EXPECT_EQ(row.Number("IR_EFF_TC"), 18.75);
}

// A single dividend goes straight into DATE and GROSS without lines. In 2004 the window has no
// TAX_CREDIT field at all, unlike in 98/99.
TEST_F(DividendsTest, FromTheUkAreLookedUpInSterling) {
  Dividend({2004, 3, 1}, "STG", 0.05);
  Open("TfrmUKDISTRIB");
  Click("sbtnSummaryAdd");
  Type("NAME", "O'Neill plc");
  Type("TAX_NO", "1");
  EXPECT_EQ(Shown("DATE"), "01/03/2004");
  EXPECT_EQ(Shown("GROSS"), "0.05");
  EXPECT_FALSE(window->findChild<QWidget*>("TAX_CREDIT"));
}

// The gross is 85 + 15 in both years, but the credit of 15 is given for 2003 and not for 2005. The
// exchange rate of 1.5 does not change the stored amounts.
TEST_F(DividendsTest, FromAbroadFollowTheRulesOfTheirYear) {
  for (const auto& [year, gross, credit, tax] : {std::tuple("2003", 100, 15, 15), std::tuple("2005", 100, 0, 0)}) {
    taxYear = year;
    Select();
    Add("P_REST", {{"COUNTRY", "CANADA"}, {"CURRENCY", "Dollar"}, {"EXCHANGE", 1.5}});
    Open("TfrmOCDISTRIB");
    Click("sbtnSummaryAdd");
    Choose("COUNTRY", "CANADA");
    Type("NETT", "85");
    Type("FTAX", "15");
    Click("bbtnOk");
    Row row = RowsOf("P_OC_DIS").at(0);
    EXPECT_EQ(row.Number("GROSS"), gross);
    EXPECT_EQ(row.Number("EFFTAXCRED"), credit);
    Close();
  }
  // Works on the row of 2005, the last year of the loop. For this source the limit is compulsory
  // and the net follows from the gross, so both fields are locked: 1000 less 15% is 850.
  Open("TfrmOCDISTRIB");
  Click("sbtnSummaryEdit");
  Choose("SOURCE", "Canadian");
  EXPECT_EQ(Shown("LIMIT"), "Y");
  EXPECT_FALSE(IsEnabled("LIMIT"));
  EXPECT_FALSE(IsEnabled("NETT"));
  Type("GROSS", "1000");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("NETT"), 850);
}

// The stored tax is the limited one, yet the 3000 withheld must survive saving. A net of 7100
// therefore gives 7100 + 3000 = 10100 and a limit of 1515. Without the limit, the last step finds
// the tax as 12000 - 8400 = 3600.
TEST_F(DividendsTest, FromAbroadKeepWhatWasWithheldAboveTheLimit) {
  Add("P_REST", {{"COUNTRY", "FRANCE"}, {"EXCHANGE", 1}});
  Open("TfrmOCDISTRIB");
  Click("sbtnSummaryAdd");
  Choose("COUNTRY", "FRANCE");
  Type("NETT", "7000");
  Type("FTAX", "3000");
  Tick("LIMIT");
  const auto amounts = [this] {
    Click("bbtnOk");
    const Row row = RowsOf("P_OC_DIS").at(0);
    // Leaves the window in edit mode, ready for what the test types next.
    Click("sbtnViewEdit");
    return NumberToText(row.Number("GROSS")) + ' ' + NumberToText(row.Number("FTAX"));
  };
  EXPECT_EQ(amounts(), "10000 1500");
  EXPECT_EQ(amounts(), "10000 1500");
  Type("NETT", "7100");
  EXPECT_EQ(amounts(), "10100 1515");
  Type("NETT", "");
  Type("GROSS", "12000");
  EXPECT_EQ(amounts(), "12000 1800");
  Type("NETT", "8400");
  EXPECT_EQ(amounts(), "12000 1800") << "typed before the net was known";
  Tick("LIMIT");
  EXPECT_EQ(amounts(), "12000 3600");
}

// A gross that was worked out follows the net: 75 + 15 = 90. Once 99 is typed it stays, even after
// saving, when the net or the tax changes.
TEST_F(DividendsTest, TheGrossFromAbroadFollowsUntilItIsTyped) {
  Add("P_REST", {{"COUNTRY", "FRANCE"}, {"EXCHANGE", 1}});
  Open("TfrmOCDISTRIB");
  Click("sbtnSummaryAdd");
  Choose("COUNTRY", "FRANCE");
  Type("NETT", "85");
  Type("FTAX", "15");
  Click("bbtnOk");
  Click("sbtnViewEdit");
  Type("NETT", "75");
  Control("FTAX")->setFocus();
  EXPECT_EQ(Shown("GROSS"), "90.00");
  Type("GROSS", "99");
  Type("NETT", "70");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("GROSS"), 99);
  Click("sbtnViewEdit");
  Type("FTAX", "20");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("GROSS"), 99);

  Click("sbtnViewEdit");
  Tick("DIV");
  Control("NETT")->setFocus();
  // Each line has its own rule: GROSS1 is worked out as 60 + 10 = 70, while the typed GROSS2 stays
  // 35 although net and tax make 34. Together they are 105.
  Type("NETT1", "60");
  Type("FTAX1", "10");
  Type("NETT2", "30");
  Type("GROSS2", "35");
  Type("FTAX2", "4");
  Press(Qt::Key_Return);
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_DIS").at(0).Number("GROSS"), 105);
}
