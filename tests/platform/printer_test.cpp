/*
 * Checks printing without a printer: pages are painted into a PDF file and their widths read back
 * from its bytes, print properties are kept in memory where a print engine would take them, and a
 * job goes to an address where no print service answers. The two helper classes are QPrinters that
 * answer as the tests need it. What the job's failure leaves behind is then asked for through
 * WasJobRefused.
 */
#include <gtest/gtest.h>

#include <QPrintEngine>
#include <QPrinter>

#include "platform/files/save.h"
#include "platform/print/painting.h"
#include "platform/print/paperbin.h"
#include "platform/print/refusal.h"

namespace {
/// Has margins, unlike a file, and refuses a layout with less of them without a word.
struct PrinterWithMargins : QPrinter {
  bool setPageLayout(const QPageLayout& layout) override {
    return layout.margins(QPageLayout::Point).left() >= 18 && QPrinter::setPageLayout(layout);
  }
};

/// Keeps what would go to the print service.
struct ServicePrinter : QPrinter, QPrintEngine {
  // The object is its own print engine, so properties set on it end up in properties_. It has no
  // paint engine, so nothing may be painted on it.
  ServicePrinter() { setEngines(this, nullptr); }
  void setProperty(PrintEnginePropertyKey key, const QVariant& value) override { properties_[key] = value; }
  QVariant property(PrintEnginePropertyKey key) const override { return properties_.value(key); }
  bool newPage() override { return true; }
  bool abort() override { return true; }
  int metric(QPaintDevice::PaintDeviceMetric) const override { return 0; }
  QPrinter::PrinterState printerState() const override { return QPrinter::Idle; }

  QHash<int, QVariant> properties_;
};
}  // namespace

TEST(Printer, TurnsThePaperForLandscapePages) {
  const QTemporaryDir folder;
  const QSizeF upright(595, 842);
  PrinterWithMargins printer;
  printer.setOutputFileName(folder.filePath("job.pdf"));
  PaintPages(printer, {"Mixed", {{upright, {}}, {upright.transposed(), {}}, {upright, {}}}});
  const QString job = QString::fromLatin1(BytesOfFile(folder.filePath("job.pdf")));
  QStringList widths;
  // Takes the whole points of a page's width: an upright page of 595 by 842 gives 595, the turned
  // one 842.
  static const QRegularExpression page(R"(/MediaBox \[0 0 (\d+))");
  for (const auto& found : page.globalMatch(job)) widths << found.captured(1);
  EXPECT_EQ(widths, QStringList({"595", "842", "595"}));
}

TEST(Printer, TakesPaperFromTheBinAndKeepsWhatWasChosenInTheDialog) {
  constexpr auto kJobOptions = QPrintEngine::PrintEnginePropertyKey(0xfe00);
  const QStringList chosen{"InputSlot", "Tray2", "number-up", "2"};
  ServicePrinter printer;
  printer.setProperty(kJobOptions, chosen);
  // One printer gets the three bins in turn, so the entry of the bin before must go: after manual,
  // First leaves just the four chosen words.
  for (const auto& [bin, source] :
       {std::pair{"Lower", "{media-source=bottom}"}, {"manual", "{media-source=manual}"}, {"First", ""}}) {
    SetPaperBin(printer, bin);
    const QStringList own = *source ? QStringList{"media-col", source} : QStringList();
    EXPECT_EQ(printer.property(kJobOptions).toStringList(), chosen + own) << bin;
  }
}

TEST(Printer, TellsWhatThePrintServiceDidNotTake) {
  // Looked up at run time, and null when the library or the function isn't there; hence the check
  // before the first call.
  const auto find = [](const char* name) { return QLibrary::resolve("cups", 2, name); };
  const auto setServer = reinterpret_cast<void (*)(const char*)>(find("cupsSetServer"));
  const auto print =
      reinterpret_cast<int (*)(const char*, const char*, const char*, int, void*)>(find("cupsPrintFile"));
  ASSERT_TRUE(setServer && print);
  setServer("127.0.0.1:1");  // where nobody listens
  // CUPS gives the number of the job, or 0 when there is none.
  EXPECT_EQ(print("laser", "/dev/null", "Trade Income", 0, nullptr), 0);
  setServer(nullptr);
  EXPECT_TRUE(WasJobRefused());
}
