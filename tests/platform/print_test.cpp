/*
 * Builds reports with ReportWriter and examines the finished PrintDocument: its pages, their bands
 * from top to bottom, and the cells within a band. Most reports are made in the order frame,
 * titles, columns, groups and rows, and Finish hands over the document. LongReport supplies the
 * larger ones, whose sums and line counts follow from the number of rows. The later tests take
 * such documents through saving, PDF, batch printing and the preview.
 */
#include <gtest/gtest.h>

#include <QPrinterInfo>

#include "platform/files/save.h"
#include "platform/forms/messages.h"
#include "platform/print/pageview.h"
#include "platform/print/painting.h"
#include "platform/print/preview.h"
#include "platform/print/printing.h"
#include "platform/print/typeface.h"
#include "platform/print/writer.h"
#include "tests/platform/print_dialog.h"

namespace {
QString Amount(double amount) { return QString::number(amount, 'f', 2); }

/// Clients by partner, some with an address, over several pages.
PrintDocument LongReport(int rows) {
  ReportWriter report("Clients");
  PageFrame frame;
  frame.head.Columns({{""}, {"", Place::Right}});
  frame.head.Row({"Murphy & Partners", "Page: " + kPageNumber});
  // The sums add up the numbers passed as second argument of Row, for the rows on that page. They
  // can be empty, so the first is not read unchecked.
  frame.foot = [](PrintFlow& foot, const std::vector<double>& sums) {
    foot.Total({"On this page", Amount(sums.empty() ? 0 : sums[0])});
  };
  report.StartPages(frame);
  report.Title("Clients");
  report.Columns({{"Name"}, {"Fee", Place::Decimal}});
  for (int i = 0; i < rows; ++i) {
    // A new group for every seven rows and an address for every third give the page breaks many
    // different places to fall on.
    if (i % 7 == 0) report.Group(QString("Partner %1").arg(i / 7));
    report.Row({QString("Client %1").arg(i), Amount(i)}, {double(i)});
    if (i % 3 == 0) report.Lines({"1 Main Street", "", "Naas"});
  }
  // The sum of 0 to rows - 1, as the fee of a client is his number: 300 rows give 44850.
  report.Total({"Report Totals", Amount(rows * (rows - 1) / 2)});
  report.Note({"The same again", "1"});
  return report.Finish();
}
}  // namespace

TEST(Print, PagesCutNoRowAndLeaveNoHeadingBehind) {
  const PrintDocument document = LongReport(300);
  // Makes sure there are enough page breaks for the checks below to mean something.
  ASSERT_GT(document.pages.size(), 5u);
  double sum = 0;
  int number = 0;
  for (const PrintPage& page : document.pages) {
    ++number;
    const std::vector<PrintBand>& bands = page.bands;
    EXPECT_EQ(bands[0].Text(), QString("Murphy & Partners | Page: %1").arg(number));
    EXPECT_EQ(bands[1].Text(), "Clients");
    EXPECT_EQ(bands[2].Text(), "Name | Fee");
    EXPECT_EQ(bands[3].kind, BandKind::Group);  // stands again where a page goes on with it
    // The foot is the last band, so the one before it is the last of the content. It must not be a
    // heading left without its rows.
    const PrintBand &last = bands[bands.size() - 2], &foot = bands.back();
    EXPECT_TRUE(last.kind == BandKind::Row || last.kind == BandKind::Child || last.kind == BandKind::Note);
    // The first band after the repeated headings must not be an address line cut off from its
    // client, nor a total cut off from its rows.
    EXPECT_NE(bands[4].kind, BandKind::Child);
    EXPECT_NE(bands[4].kind, BandKind::Total);
    EXPECT_EQ(foot.kind, BandKind::PageFoot);
    // The foot reads like "On this page | 12.00"; the part after the bar is the sum of that page.
    sum += foot.Text().section(" | ", 1).toDouble();
    // Bands may touch but not overlap; the 0.01 allows for rounding.
    for (size_t i = 1; i < bands.size(); ++i) EXPECT_GE(bands[i].top, bands[i - 1].top + bands[i - 1].height - 0.01);
    EXPECT_LE(foot.top + foot.height, page.size.height() - kPageMargin + 0.01);
  }
  // The page sums together make the full total, so no row is lost or counted twice. The fees are
  // whole numbers, so the doubles can be compared exactly.
  EXPECT_EQ(sum, 300 * 299 / 2);
  EXPECT_EQ(document.Lines(BandKind::Row).size(), 300);
  // Rows 0, 3 and so on up to 297 have an address: 100 addresses of two filled lines each.
  EXPECT_EQ(document.Lines(BandKind::Child).size(), 200);  // an empty address line takes no room
}

TEST(Print, NumbersStandOnTheirDecimalPointsAndTextsInTheirColumns) {
  ReportWriter report("Columns");
  // The 2 at the end limits Asset to two lines. The long text below must therefore come out with
  // one line break and end in an ellipsis.
  report.Columns({{"Asset", Place::Left, "", false, 2}, {"Cost", Place::Decimal}, {"Date"}});
  const QString longText = QString("A combine harvester with a trailer ").repeated(20);
  report.Row({longText, "1500", "01/01/2004"});
  report.Row({"Car", "-1234.5", ""});
  report.Row({"Van", "0.125", ""});
  report.Row({"Land", "None", ""});
  const PrintDocument document = report.Finish();
  std::vector<double> points;
  for (const PrintBand& band : document.pages[0].bands) {
    for (size_t i = 1; i < band.cells.size(); ++i)
      EXPECT_GT(band.cells[i].left, band.cells[i - 1].left + band.cells[i - 1].width);
    // "None" has no decimal point to line up, and the other bands are not rows.
    if (band.kind != BandKind::Row || band.cells[1].text == "None") continue;
    const PrintCell& cell = band.cells[1];
    const int point = cell.text.indexOf('.');
    // The point lies left of the right edge of the cell by the width of the text from the point
    // on. A number without one, like 1500, ends where its point would stand, so it counts with its
    // right edge.
    points.push_back(cell.left + cell.width -
                     (point < 0 ? 0 : Typeface::Width(cell.text.mid(point), cell.size, cell.look)));
  }
  ASSERT_EQ(points.size(), 3u);
  EXPECT_NEAR(points[0], points[1], 0.01);
  EXPECT_NEAR(points[0], points[2], 0.01);
  // Band 0 holds the column headings, so band 1 is the row with the long text.
  const PrintCell& asset = document.pages[0].bands[1].cells[0];
  EXPECT_EQ(asset.text.count('\n'), 1);
  EXPECT_TRUE(asset.text.endsWith(u'…'));
  for (const QString& line : asset.text.split('\n'))
    EXPECT_LE(Typeface::Width(line, asset.size, asset.look), asset.width + 0.1);
}

TEST(Print, ManyColumnsTakeSmallerType) {
  ReportWriter report("Wide");
  // With the description put in front there are 14 columns, and the row below needs as many texts.
  std::vector<PrintColumn> columns(13, {"Capital Allowances", Place::Decimal});
  columns.insert(columns.begin(), {"Description"});
  report.Columns(columns);
  PrintTexts row(13, "123456.78");
  row.insert(row.begin(), "Trade");
  report.Row(row);
  const PrintDocument document = report.Finish();
  const PrintCell& last = document.pages[0].bands.back().cells.back();
  EXPECT_LE(last.left + last.width, document.pages[0].size.width() - 2 * kPageMargin + 0.1);
  // Smaller type is what makes room for the columns between the two margins.
  EXPECT_LT(last.size, 9);
}

TEST(Print, OneJobHoldsReportsWithPagesOfTheirOwn) {
  ReportWriter report("Schedule E");
  report.StartPages({});
  report.Title("Summary");
  report.Columns({{"Kind"}});
  report.Row({"Salary"});
  report.NewPage();
  report.Title("Cars");
  report.Row({"Car"});  // in the same columns
  PageFrame wide{.landscape = true};
  wide.head.Title("Share options " + kPageNumber);
  report.StartPages(wide);
  report.Row({"Option"});
  const PrintDocument document = report.Finish();
  ASSERT_EQ(document.pages.size(), 3u);
  // "Kind" appears once: the new page keeps the columns without repeating their heading. The page
  // number runs on through the whole job, so the wide page is number 3 although it has a frame of
  // its own.
  EXPECT_EQ(document.Lines(), QStringList({"Summary", "Kind", "Salary", "Cars", "Car", "Share options 3", "Option"}));
  EXPECT_FALSE(document.pages[1].IsLandscape());
  EXPECT_TRUE(document.pages[2].IsLandscape());
}

TEST(Print, SavedReportsComeBackWhole) {
  QTemporaryDir folder;
  const QString path = folder.filePath("clients.report");
  const PrintDocument document = LongReport(60);
  document.Save(path);
  EXPECT_EQ(PrintDocument::Load(path), document);

  QFile file(path);
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  const QByteArray whole = file.readAll();
  file.close();
  // Writes the content to a file and tells whether Load accepts it. Only a runtime_error counts as
  // a refusal; an exception of another type would fail the test.
  const auto loads = [&](const QByteArray& content) {
    QFile damaged(folder.filePath("damaged.report"));
    EXPECT_TRUE(damaged.open(QIODevice::WriteOnly | QIODevice::Truncate));
    damaged.write(content);
    damaged.close();
    try {
      PrintDocument::Load(damaged.fileName());
      return true;
    } catch (const std::runtime_error&) {
      return false;
    }
  };
  // The undamaged bytes must load, or the refusals below would prove nothing.
  EXPECT_TRUE(loads(whole));
  EXPECT_FALSE(loads(whole.first(whole.size() / 2)));
  // This replacement and the next must find their text in the saved file. If the format changes so
  // that they don't, the file stays whole, loads, and the check fails.
  EXPECT_FALSE(loads(QByteArray(whole).replace("841.89", "1e300")));
  EXPECT_FALSE(loads(QByteArray(whole).replace("\"Naas\"", "null")));
  EXPECT_FALSE(loads(""));
  EXPECT_THROW(PrintDocument::Load(folder.filePath("missing.report")), std::runtime_error);
  // Saving into a folder that doesn't exist must be reported too, not passed over.
  EXPECT_THROW(document.Save(folder.filePath("no/such/folder.report")), std::runtime_error);
}

TEST(Print, PdfHasEveryPage) {
  QTemporaryDir folder;
  const PrintDocument document = LongReport(100);
  SaveAsPdf(document, folder.filePath("clients.pdf"));
  QFile file(folder.filePath("clients.pdf"));
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  const QByteArray pdf = file.readAll();
  EXPECT_TRUE(pdf.startsWith("%PDF"));
  EXPECT_EQ(pdf.count("/MediaBox"), int(document.pages.size()));
  EXPECT_THROW(SaveAsPdf(document, folder.filePath("no/such/folder.pdf")), std::runtime_error);
}

TEST(Print, WithoutAPrinterEachJobAsksForAFile) {
  // With a printer there would be no question about a file, and the queued answers would find no
  // dialog.
  if (!QPrinterInfo::availablePrinterNames().isEmpty()) GTEST_SKIP() << "This computer has a printer";
  const QTemporaryDir folder;
  const PrintDocument document = LongReport(1);
  const auto pagesOf = [&](const char* name) { return BytesOfFile(folder.filePath(name)).count("/MediaBox"); };
  PrintNextInto(folder.filePath("one.pdf"));
  // Outside a batch the job asks at once, so the answer is queued just before.
  EXPECT_TRUE(PrintDirectly(document));
  // From here on PrintDirectly only adds to the batch, and the question comes with Print. An empty
  // batch succeeds without asking.
  PrintBatch batch("Reports");
  EXPECT_TRUE(batch.Print()) << "nothing to ask about";
  PrintDirectly(document);
  PrintNextInto({});
  EXPECT_FALSE(batch.Print()) << "cancelled";
  PrintDirectly(document);
  PrintDirectly(document);
  PrintNextInto(folder.filePath("two.pdf"));
  EXPECT_TRUE(batch.Print());
  EXPECT_EQ(pagesOf("one.pdf"), 1);
  // Two jobs of one page each. The job from the cancelled batch must be gone, or there would be
  // three.
  EXPECT_EQ(pagesOf("two.pdf"), 2);
}

TEST(Print, PreviewTurnsPagesAndZooms) {
  const PrintDocument document = LongReport(200);
  PreviewWindow window(document);
  window.show();
  auto* view = window.findChild<PageView*>();
  auto* page = window.findChild<QSpinBox*>();
  auto* zoom = window.findChild<QComboBox*>();
  // Tells whether the button could be pressed, and presses it if so; a disabled or unknown one
  // gives false.
  const auto press = [&](const QString& text) {
    for (QAction* action : window.findChildren<QAction*>())
      if (action->text() == text) return action->isEnabled() ? action->trigger(), true : false;
    return false;
  };
  EXPECT_FALSE(press("Previous page"));
  EXPECT_TRUE(press("Next page"));
  EXPECT_EQ(page->value(), 2);
  zoom->setCurrentText("200%");
  EXPECT_EQ(view->Percent(), 200);
  // Zooming must not leave the page that is shown.
  EXPECT_EQ(view->Page(), 2);
  zoom->setCurrentText("Whole page");
  EXPECT_TRUE(press("Last page"));
  EXPECT_EQ(page->value(), int(document.pages.size()));
  EXPECT_FALSE(press("Next page"));
  // The page box steers the view as well as following it.
  page->setValue(3);
  EXPECT_EQ(view->Page(), 3);
}

TEST(Print, FurtherPagesRepeatAllHeadingsInForce) {
  ReportWriter report("Disposals");
  report.Title("Disposals");
  report.Title("of the year");
  report.Columns({{"Asset"}});
  // The next section replaces this one at once, so it must not turn up on the second page.
  report.Section("With roll over");  // has no rows
  report.Section("Without roll over");
  report.Group("Rate 10");
  report.Row({"Press"});
  report.Group("Rate 25");
  // Follows "Rate 25" with no row between, so both stay in force as heading and subheading. "Rate
  // 10" has had its row and is replaced.
  report.Group("pooled");
  for (int i = 0; i < 80; ++i) report.Row({"Lathe"});
  const PrintDocument document = report.Finish();
  ASSERT_EQ(document.pages.size(), 2u);
  // The page is wrapped in a document of its own, so that Lines gives the text of the second page
  // alone.
  EXPECT_EQ(PrintDocument({{}, {document.pages[1]}}).Lines().first(7),
            QStringList({"Disposals", "of the year", "Asset", "Without roll over", "Rate 25", "pooled", "Lathe"}));
}

TEST(Print, BlocksOfFactsStayOnOnePage) {
  ReportWriter report("Cars");
  // Each block makes seven bands and the report has nothing else. A page whose number of bands
  // can't be divided by seven would therefore hold a cut block.
  for (int car = 0; car < 30; ++car) report.Facts(PrintFacts(7, {"Make:", "Ford"}));
  const PrintDocument document = report.Finish();
  ASSERT_GT(document.pages.size(), 2u);
  for (const PrintPage& page : document.pages) EXPECT_EQ(page.bands.size() % 7, 0u);
}
