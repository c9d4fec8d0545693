/*
 * Checks what the reports have in common: number masks, the year and rate they use, page heads,
 * subtotals and the name given to the output. Most of this is seen through a report opened by
 * class name, but two tests build a TFRMREPORTLAYOUT themselves and show or preview it. In both
 * ways the result ends up in the fixture's recorder.
 */
#include "reports/frame/foreign_rates.h"
#include "tests/reports/report_fixture.h"

namespace {
using ReportFrame = ReportFixture;

TEST_F(ReportFrame, MasksSayHowNumbersArePrinted) {
  // The sign is not counted as a digit, so -5 becomes -05.00, and -999 gets no separator. A half
  // is rounded up, 2.5 to 3. The "#" mask drops the noise of binary fractions: 1000.1 - 1000 is
  // not exactly 0.1 but prints so.
  for (const auto& [mask, number, text] :
       std::vector<std::tuple<const char*, double, QString>>{{"0.0000", 0.72, "0.7200"},
                                                             {"#,##0.00", -1234567.891, "-1,234,567.89"},
                                                             {"#,##0.00", -999, "-999.00"},
                                                             {"00.00", -5, "-05.00"},
                                                             {"00.00", 125, "125.00"},
                                                             {"0", 2.5, "3"},
                                                             {"#", 1000.1 - 1000, "0.1"}})
    EXPECT_EQ(Mask(mask).Text(number), text) << mask;
  // A missing value prints as nothing, not as 0.00.
  EXPECT_EQ(Mask("0.00").Text(Value()), "");
  EXPECT_THROW(Mask("%12.2f"), std::logic_error);
}

TEST_F(ReportFrame, RowsRatesAndCurrencyFollowTheYearOfTheReport) {
  // This row falls in 2004, the fixture's year, while a YEAR in the row itself overrides that.
  Add("P_OTHERI", {{"SELF", "Self"}, {"GROSS_INC", 1}});
  Add("P_OTHERI", {{"YEAR", "99/00"}, {"SELF", "Self"}, {"GROSS_INC", 80}});
  Add("STERLING", {{"YEAR", "99/00"}, {"EXCHANGE", 0.8}});
  // There is no rate for 2004, and the 1 is carried over as it is.
  EXPECT_EQ(Lines("TfrmRepUKMisc").last(), "Euro Equivalent   € | 1.00 | 0.00");
  // This bypasses SelectYear and leaves the fixture's taxYear at 2004, so the year printed comes
  // from the session. With the rate of 0.8 the 80 becomes 80 / 0.8 = 100.
  session.SelectClientYear(refNo, "99/00");
  const QStringList lines = Run("TfrmRepUKMisc").Lines();
  EXPECT_TRUE(lines.contains("Income For Period Ended 05/04/2000 | Schedule 11.7I"));
  EXPECT_TRUE(lines.contains("Punt Equivalent IR£ | 100.00 | 0.00"));
}

TEST_F(ReportFrame, APracticeReportHasItsHeadOnEveryPageAndIsPreviewed) {
  session.BatchPrinting = true;
  TFRMREPORTLAYOUT report("Fees", PracticeHead("Fees Due", "All Partners", {{"Year:", "2004"}}));
  ScheduleSheet sheet(report, {{"Name", "NAME"}, {"Fee", "FEE", "0.00", Split::Sum}});
  // A subtotal starts afresh after the one before: 30 rows of 2 make 60 and the other 70 make 140,
  // while Sum runs on to 200. The rows must also overflow the first page, as the head of the
  // second is read below.
  for (int i = 1; i <= 100; ++i) {
    sheet.Add({{"NAME", "Byrne"}, {"FEE", 2}});
    if (i == 30 || i == 100) sheet.Subtotal("Partner");
  }
  EXPECT_EQ(sheet.Sum("Fee"), 200);
  report.Preview();
  EXPECT_FALSE(recorder.outputs.at(0).printed);
  const PrintDocument document = recorder.Take();
  EXPECT_EQ(document.Lines(BandKind::Total), QStringList({"Partner | 60.00", "Partner | 140.00"}));
  // A document made of the second page alone shows that the head is repeated there.
  EXPECT_EQ(PrintDocument({{}, {document.pages.at(1)}}).Lines().mid(1, 3),
            QStringList({"Fees Due", "All Partners | Date : " + DateToText(QDate::currentDate()), "Year: | 2004"}));
}
}  // namespace

TEST_F(ReportFrame, FilesAreNamedAfterClientAndYear) {
  TFRMREPORTLAYOUT("Rents").Show();
  TFRMREPORTLAYOUT("Clients", PracticeHead("Clients", {}, {})).Show();
  EXPECT_EQ(recorder.outputs.at(0).about, refNo + " 2004");
  EXPECT_EQ(recorder.outputs.at(1).about, "");
}
