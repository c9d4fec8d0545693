/*
 * Runs the adjusted profit computation and the reports that go with it on businesses entered as
 * short column texts, then checks the printed sheet and the stored figures. A test calls Start
 * first, because Enter files its rows under the business that Start selected. Compute opens the
 * computation form, reads the RTF it left on disk and returns its lines, while Stored looks up the
 * result in the AP_PROFI row that also holds the entered profit. The raw RTF stays in the fixture
 * for the test that looks at type sizes.
 */
#include "business/business.h"
#include "computation/run_computation.h"
#include "platform/files/launch.h"
#include "platform/files/save.h"
#include "platform/word/rtf.h"
#include "tests/business/business_report_fixture.h"

namespace {
struct AdjustedProfitTest : BusinessReportFixture {
  /// Runs the computation and reads its sheet.
  QStringList Compute() {
    OpenForm("TFrmAP_Rep_Adjusted_Profit");
    QFile file(PathOfSheet("apcomput.rtf"));
    // No file gives an empty list. A file without text would give a list of one empty string, so
    // isEmpty() tells whether a sheet was written at all.
    if (!file.open(QIODevice::ReadOnly)) return {};
    rtf = file.readAll();
    QString text;
    // Reading begins at the first paragraph, so that text in the RTF header, such as font names,
    // doesn't end up in the first line. The view points into the member, which therefore has to
    // stay unchanged while the reader runs.
    RtfReader reader(QByteArrayView(rtf).sliced(rtf.indexOf("\\pard")));
    for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
      if (token.Is("par")) text += '\n';
      if (token.kind == RtfToken::Text) text += token.Characters();
    }
    // Drops the last paragraph's line break; otherwise split would add an empty line at the end,
    // and the tests that count lines would be off by one.
    text.chop(1);
    return text.split('\n');
  }
  /// How many sheets were kept because somebody had changed them.
  static qsizetype Kept() { return QFileInfo(PathOfSheet("apcomput.rtf")).dir().entryList({"apcomput ?.rtf"}).size(); }
  QString Stored(const char* column) { return Business::Selected().OnlyRow("AP_PROFI").Text(column); }

  QByteArray rtf;  // of the last sheet
  LaunchRecorder opened;
};

TEST_F(AdjustedProfitTest, AShopWithALongPeriod) {
  // January 2003 to March 2004 makes 15 months, so the computation has to scale the profit to 12:
  // 34350 x 12/15 = 27480. That scaled figure is also the one stored.
  Start("O'Brien's", "TRADE=T YR_BEGIN=01/01/2003 YEAR_END=31/03/2004");
  Enter("AP_PROFI", "P_PER_AC=30000");
  Enter("AP_ADD", "DEPR=2000 BUS_ENT_X=-500 LIGHT=1000 LIGHT_PER=25 LIGHT_NET=250");
  Enter("AP_LESS", "DISP_FA_P=300");
  Enter("AP_MOTOR", "CAR=O EXPENSE1=4000 PRIV_PER=25 FORM1=800 FORM4=500 FORM8=700 FORM21=900");
  const QStringList sheet = Compute();
  EXPECT_TRUE(sheet.value(1).endsWith("ADJUSTED PROFIT COMPUTATION - 15 MONTHS ENDED 31/03/2004"));
  for (const char* line : {"    Light & Heat             1000.00            25.00           250.00",
                           "    -S376 TCA 1997                                             1400.00",
                           "    34350.00 x 12/15.00                                                27480.00"})
    EXPECT_TRUE(sheet.contains(line)) << line;
  EXPECT_EQ(Stored("ADJ_PROF"), "27480");
  EXPECT_EQ(opened.Started().size(), 1);
}

/// The paper has room for 85 letters at 10 points. A name stands behind 58.
TEST_F(AdjustedProfitTest, ALongNameMakesTheWholeHeadingSmaller) {
  // RTF counts sizes in half points, so 10 points are 20. With 27 letters the line has 58 + 27 =
  // 85 and fits. With 28 it has 86 and drops to 19. At 18 there is room for 85 x 20/18 = 94
  // letters, which a name of 36 just fills.
  for (const auto& [letters, size] : {std::pair(27, ""), {28, "\\fs19"}, {36, "\\fs18"}}) {
    // Each pass files its name under a reference of its own, so the three names don't meet in one
    // client.
    refNo = QString("LONG%1").arg(letters);
    Add("GENINFO", {{"NAME", QString(letters, 'M')}});
    Select();
    Start("Shop");
    Enter("AP_PROFI", "P_PER_AC=30000");
    Compute();
    for (const char* line : {"Practice:", "Address:", "Tel.", "Tax Year:", "Company : Shop"})
      EXPECT_TRUE(rtf.contains(QByteArray("{") + size + "\\b " + line)) << letters << ' ' << line;
    // The rule of 80 underscores fits whatever the name is, so it has to keep the normal size: no
    // size stands between the brace and the bold mark.
    EXPECT_TRUE(rtf.contains("\n{\\b " + QByteArray(80, '_'))) << letters;
  }
}

TEST_F(AdjustedProfitTest, WhatChangesAProfitOf3000) {
  int number = 0;
  // The lease costs 600 less 25% private use, 450, of which 100 + 30 are restricted: 3000 - 320 =
  // 2680. Stock that grows by 4000 brings a relief of 1000, and with QUALIFIER=Y the relief ends
  // at a profit of 0 rather than a loss. PRE_10_REC above PRE_10_TOT changes nothing. The average
  // is (3000 + 9000 + 6000 + 300) / 3 = 6100.
  for (const auto& [table, row, profit] : std::vector<std::tuple<const char*, const char*, QString>>{
           {"AP_MOTOR", "CAR=L LEASE_CHG=600 PRIV_PER=25 LEAS_RES5=100 LEAS_RES12=30", "2680"},  // without AP_LESS
           {"AP_MOTOR", "CAR=O FORM1=800 FORM2=300 FORM5=500 FORM8=700 FORM21=200", "4800"},
           {"AP_FARM", "OPEN_ST=1000 CLOSE_ST=5000", "2000"},
           {"AP_FARM", "OPEN_ST=1000 CLOSE_ST=5000 QUALIFIER=Y", "0"},
           {"AP_FARM", "OPEN_ST=5000 CLOSE_ST=1000 STK_RELIEF=2200 STK_CLAW=1100 PRE_10_TOT=9000", "7100"},
           {"AP_FARM", "OPEN_ST=5000 CLOSE_ST=1000 PRE_10_TOT=100 PRE_10_REC=500", "3000"},
           {"AP_FARM", "AVG_YN=Y PL_3=6000 PL_2=9000 PL_1_PART=300", "6100"}}) {
    // A new business for each row keeps the rows of earlier cases out of the computation.
    Start(QString("Business %1").arg(++number));
    Enter("AP_PROFI", "P_PER_AC=3000");
    Enter(table, row);
    Compute();
    EXPECT_EQ(Stored("ADJ_PROF"), profit) << row;
  }
  // The last business, the one with averaging, is still selected. Its ADJ_FARM keeps the 3000 from
  // before the average, while ADJ_PROF has 6100.
  EXPECT_EQ(Stored("ADJ_FARM"), "3000");
}

/// The limit of 16,500, under which a car has a part of its price and one of its expenses.
TEST_F(AdjustedProfitTest, OfADearCarTheLowerRestrictionCounts) {
  // From 99/00 the lower of FORM7 and FORM8 is added, 3750 or 6750. A FORM7 of 0 counts as absent,
  // not as the lower one, and in 98/99 FORM8 counts even though FORM7 is lower. A FORM21 of 4000
  // takes the place of both instead of being added to them.
  for (const auto& [year, car, profit] : {std::tuple("99/00", "FORM7=3750 FORM8=6750", "13750"),
                                          {"00/01", "FORM7=3750 FORM8=6750 FORM21=4000", "14000"},
                                          {"00/01", "FORM7=9000 FORM8=6750", "16750"},
                                          {"00/01", "FORM7=0 FORM8=6750", "16750"},
                                          {"98/99", "FORM7=3750 FORM8=6750", "16750"}}) {
    SelectYear(year);
    // The figures of the car serve as the name of the business. The text that occurs twice belongs
    // to different years.
    Start(car);
    Enter("AP_PROFI", "P_PER_AC=10000");
    Enter("AP_MOTOR", car);
    Compute();
    EXPECT_EQ(Stored("ADJ_PROF"), profit) << year << ' ' << car;
  }
}

TEST_F(AdjustedProfitTest, APartnerGetsShareAndSalary) {
  Start("Partners", "TRADE=F SHARE_PER=40 YR_BEGIN=01/01/2004 YEAR_END=31/12/2004");
  Enter("AP_PROFI", "P_PER_AC=100000");
  Run("TFrmAP_Rep_Allocation_Profits");
  EXPECT_EQ(messages.Take(), QStringList("Partner Salaries are zero and may not have been Entered"));
  Enter("AP_PART", "PART_NO=2 DRAWING=30000");
  // Entered after partner 2 on purpose: the taxpayer's salary is that of PART_NO=1, not that of
  // the first row.
  Enter("AP_PART", "PART_NO=1 DRAWING=20000");
  Run("TFrmAP_Rep_Allocation_Profits");
  EXPECT_EQ(messages.Take(), QStringList("Adjusted Profit has Not been Computed under Profit Reports"));
  EXPECT_EQ(Stored("PTR_ADJ_P"), "");
  Compute();
  // The salaries are added back, 100000 + 50000 = 150000, and taken off again before sharing. The
  // taxpayer gets 40% of 100000 and the salary of 20000, together 60000.
  EXPECT_EQ(Stored("PTR_ADJ_P"), "60000");

  Enter("AP_PART", "PART_NO=3 DRAWING=10000");  // the allocation takes the stored profit as it is
  // The stored 150000 doesn't know the new salary, but the allocation deducts it: 40% of (150000 -
  // 60000) is 36000, and with the salary of 20000 that makes 56000.
  EXPECT_EQ(Lines("TFrmAP_Rep_Allocation_Profits").last(), "Taxpayers Adjusted Trading Profit/Loss | 56000.00");
  EXPECT_EQ(Stored("PTR_ADJ_P"), "56000");

  Start("One is left");
  Enter("AP_PROFI", "P_PER_AC=100000");
  Enter("AP_PART", "PART_NO=1 DRAWING=20000");
  Compute();
  // Here the one salary of 20000 is not added back.
  EXPECT_EQ(Stored("ADJ_PROF"), "100000");
}

TEST_F(AdjustedProfitTest, NothingIsStoredWithoutAPeriodOrTheRightToWrite) {
  Start("Shop");
  Enter("AP_PROFI", "P_PER_AC=100");
  session.DBReadOnly = true;
  // A read-only session still gets its sheet; what it must not do is write the result.
  EXPECT_FALSE(Compute().isEmpty());
  session.DBReadOnly = false;
  EXPECT_EQ(Stored("ADJ_PROF"), "");

  Start("Stall", "TRADE=T");
  Enter("AP_PROFI", "P_PER_AC=100");
  // Both businesses print to the same path. Were the old sheet left there, the user would take the
  // shop's figures for the stall's.
  EXPECT_EQ(Compute(), QStringList()) << "the shop's sheet is gone too";
  // Nobody had edited the shop's sheet, so it went without a copy.
  EXPECT_EQ(Kept(), 0);
  EXPECT_EQ(messages.Take().filter("no accounting period").size(), 1);
  EXPECT_EQ(Stored("ADJ_PROF"), "");
  SaveFile(PathOfSheet("apcomput.rtf"), "edited");
  // The list is empty because the edited sheet has left its usual path. Kept finds it under its
  // numbered name.
  EXPECT_EQ(Compute(), QStringList());
  EXPECT_EQ(Kept(), 1);
}

TEST_F(AdjustedProfitTest, PagesCarryTheSubtotalAndNoneIsEmpty) {
  Start("Shop");
  Enter("AP_PROFI", "P_PER_AC=30000");
  Enter("AP_ADD", "DEPR=2000 WH_DIS_OTH=500");
  Enter("AP_FARM", "AVG_YN=N");
  // Each pass adds one line, which moves the page break by one line through the end of the
  // computation. The first 24 passes just fill the table.
  for (int details = 1; details <= 45; ++details) {
    Enter("AP_OTHER", "SOURCE=3 DESC=Gift AMOUNT=1");
    if (details < 25) continue;
    const QStringList sheet = Compute();
    SCOPED_TRACE(details);
    EXPECT_EQ(sheet.filter("Gift").size(), details);
    const qsizetype rule = sheet.indexOf(QString(59, ' ') + "___________");
    // The total of the additions is 2000 + 500. The gifts are details, and counting them would
    // give 2525 at the first check.
    EXPECT_EQ(sheet.value(rule + 1).trimmed(), "2500.00");
    // Up to 59 lines fit on one page, which then has no subtotal.
    if (sheet.size() <= 59) continue;
    const QString amount = sheet[59].section(' ', -1);
    // The amount of 500 stands on a line of its own, below which no caption helps to find it, so
    // the whole line of 70 characters is compared. If it comes before the break the subtotal is
    // 30000 + 2000 + 500, otherwise the 500 belongs to the next page.
    EXPECT_EQ(amount, sheet.indexOf(QString("500.00").rightJustified(70)) < 59 ? "32500.00" : "32000.00");
    EXPECT_EQ(sheet.mid(59, 7),
              QStringList({("Subtotal: " + amount).rightJustified(79), "", QString("Page 1").rightJustified(40),
                           ("Subtotal Carried Forward: " + amount).rightJustified(79), "", "", ""}));
    // The second page has its first line of content at 66. Finding the final profit there shows
    // that a break never leaves an empty page behind.
    EXPECT_EQ(sheet.mid(66).filter("Adjusted Trading Profit").size(), 1);
  }
}

TEST_F(AdjustedProfitTest, RestrictionsByLimitAndTogether) {
  Start("Shop");
  Enter("AP_MOTOR", "CAR=O REG_NO=A COST=30000 DATE_FOURT=12 FORM13=800 FORM14=500 SOLD=I");
  Enter("AP_MOTOR",
        "CAR=L REG_NO=B LIST_PRICE=25000 DATE_FOURT=6 FORM13=300 FORM21=7 LEASE_CHG=6000 LEAS_RES12=5 SOLD=A");
  Enter("AP_MOTOR", "CAR=O REG_NO=NEW DAT_ACQ=01/01/2004 DAT_GONE=01/01/2005 SOLD=0");
  // OLD and NEW lie on the edges of the year 2004. NEW comes on its first day and goes one day
  // after its end, so it is an addition and no disposal. OLD came one day before and goes on the
  // last day, so it is a disposal and no addition.
  Enter("AP_MOTOR", "CAR=O REG_NO=OLD DAT_ACQ=31/12/2003 DAT_GONE=31/12/2004 SOLD=0");
  Enter("AP_MOTOR", "CAR=O REG_NO=KEPT DAT_ACQ=31/12/2003 SOLD=0");
  session.BatchPrinting = true;
  const QStringList lines = Lines("TFrmAP_Rep_MotorExp(17776.33)");
  EXPECT_EQ(lines.first(), "Motor Expenses Subject To The 17776.33 Restriction");
  // The last column has the lower of the two before it, but an empty FORM14 doesn't count as 0: B
  // keeps its 300. The total of 800 is therefore the sum of the column, not the lower of 1100 and
  // 500.
  EXPECT_EQ(lines.last(3),
            QStringList({"A | Owned | 30000.00 | 12 | 800.00 | 500.00 | 500.00",
                         "B | Leased | 25000.00 | 6 | 300.00 |  | 300.00", "Totals | 1100.00 | 500.00 | 800.00"}));
  EXPECT_EQ(Lines("TFrmAP_Rep_disallowlease_22000", BandKind::Row), QStringList("B | 25000.00 | 6000.00 | 05.00"));
  EXPECT_EQ(Lines("TFrmAp_Rep_MotorExp_17000_Restrict", BandKind::Row), QStringList("B | Leased | 25000.00 | 07.00"));
  // The 307 joins the 300 of B's FORM13 with its FORM21 of 7, and the 5 is its lease restriction:
  // 500 + 307 + 5 = 812.
  EXPECT_EQ(Lines("TFRMAP_Rep_MotorExpensesRestrict", BandKind::Total),
            QStringList({" | 500.00", " | 307.00", " | 5.00", "Total Added Back in Computation | 812.00"}));
  // A has no dates and is listed by its SOLD=I, among additions and disposals alike. B is leased
  // and appears in neither list.
  EXPECT_EQ(Lines("TFrmAP_Rep_MotorExp_Additions", BandKind::Row),
            QStringList({"A | 30000", "NEW |  |  | 01/01/2004"}));
  EXPECT_EQ(Lines("TFrmAp_Rep_MotorExp_Disposals", BandKind::Row),
            QStringList({"A | 30000", "OLD |  |  | 31/12/2003"}));
  EXPECT_EQ(Lines("TFrmAp_Rep_DisallowLease(20315.80)"), QStringList());
  EXPECT_EQ(messages.Take(), QStringList("No Data On File For Restrictions.Press Any Key To Continue"));
}
}  // namespace
