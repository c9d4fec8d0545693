/*
 * Takes requests to print or show a document and decides where they go: to a living recorder
 * first, then, for direct printing, to a living batch, else to a printer or a window. Recorder and
 * batch enter themselves in the pointers below when constructed and clear them when destroyed.
 * Direct and batch printing share the printer in chosen, while PrintWithDialog makes one for a
 * single call; both ways end in Send.
 */
#include "platform/print/printing.h"

#include <QPrintDialog>
#include <QPrinter>
#include <QPrinterInfo>

#include "platform/forms/messages.h"
#include "platform/print/painting.h"
#include "platform/print/paperbin.h"
#include "platform/print/preview.h"
#include "platform/print/refusal.h"

namespace {
PrintRecorder* recorder = nullptr;
// Empty until ChoosePrinter or the first direct print fills it. It then serves later jobs, unless
// it writes to a file or is no longer valid.
std::unique_ptr<QPrinter> chosen;  // for what is printed without a dialog
PrintBatch* batch = nullptr;

/// The print service may take seconds to list its printers. The cursor says so until a window is up or all is done.
std::unique_ptr<QPrinter> MakePrinter() {
  QApplication::setOverrideCursor(Qt::WaitCursor);
  // Fires at the next turn of the event loop, also the one that a dialog's exec runs, so this
  // override is taken back exactly once.
  QTimer::singleShot(0, &QApplication::restoreOverrideCursor);
  auto printer = std::make_unique<QPrinter>(QPrinter::HighResolution);
  printer->setFullPage(true);
  return printer;
}

bool IsFile(const QPrinter& printer) { return !printer.outputFileName().isEmpty(); }

/// A file is chosen for one job, even an empty one: the next would take its place unasked.
void ForgetChosenFile() {
  if (chosen && IsFile(*chosen)) chosen.reset();
}

bool Send(QPrinter& printer, const PrintDocument& document, const QString& bin) {
  try {
    SetPaperBin(printer, bin);
    printer.setDocName(document.title);
    // Without a chosen range both numbers are 0: the first is raised to page 1, the last is passed
    // on as 0.
    PaintPages(printer, document, std::max(1, printer.fromPage()), printer.toPage());
    // A file doesn't go through the print service, whose last answer would then be about some
    // earlier job.
    if (printer.printerState() != QPrinter::Error && (IsFile(printer) || !WasJobRefused())) return true;
  } catch (const std::exception&) {
  }
  const QString target = IsFile(printer) ? printer.outputFileName() : printer.printerName();
  ShowError(QString("\"%1\" could not be printed on %2.").arg(document.title, target));
  return false;
}

bool SendToChosen(const PrintDocument& document, const QString& bin) {
  if (chosen && !chosen->isValid()) chosen.reset();
  if (!chosen && QPrinterInfo::availablePrinterNames().isEmpty() && !ChoosePrinter()) return false;
  if (!chosen) chosen = MakePrinter();
  const bool isPrinted = Send(*chosen, document, bin);
  ForgetChosenFile();
  return isPrinted;
}
}  // namespace

bool ChoosePrinter(QWidget* parent) {
  if (recorder) return true;
  // Kept apart from chosen until the dialog is accepted, so Cancel leaves the earlier choice in
  // force.
  auto printer = MakePrinter();
  QPrintDialog dialog(printer.get(), parent);
  // Send reads the range from the printer, so one set here would also cut the documents printed
  // later.
  dialog.setOption(QAbstractPrintDialog::PrintPageRange, false);
  if (dialog.exec() != QDialog::Accepted) return false;
  chosen = std::move(printer);
  return true;
}

bool PrintDirectly(const PrintDocument& document, const QString& bin) {
  if (recorder) {
    recorder->outputs.push_back({document, true, bin});
    return true;
  }
  if (batch) {
    batch->all_.pages.insert(batch->all_.pages.end(), document.pages.begin(), document.pages.end());
    // One job has one bin: that of the document added last holds for all.
    batch->bin_ = bin;
    return true;
  }
  return SendToChosen(document, bin);
}

void PrintWithDialog(const PrintDocument& document, const QString& bin, QWidget* parent) {
  if (recorder) {
    recorder->outputs.push_back({document, true, bin});
    return;
  }
  const auto printer = MakePrinter();
  QPrintDialog dialog(printer.get(), parent);
  dialog.setMinMax(1, int(document.pages.size()));
  if (dialog.exec() == QDialog::Accepted) Send(*printer, document, bin);
}

PrintBatch::PrintBatch(const QString& title) : all_{title, {}} { batch = this; }
PrintBatch::~PrintBatch() {
  batch = nullptr;
  ForgetChosenFile();
}

bool PrintBatch::Print() {
  // The pages are moved out before printing, so a second call finds none and returns true, even if
  // the first one failed.
  const PrintDocument job{all_.title, std::exchange(all_.pages, {})};
  return job.pages.empty() || SendToChosen(job, bin_);
}

QWidget* ShowPreview(const PrintDocument& document, const QString& bin, const QString& about) {
  if (recorder) {
    recorder->outputs.push_back({document, false, bin, about});
    return nullptr;
  }
  auto* window = new PreviewWindow(document, bin, about);
  // The returned pointer is good only until the user closes the window.
  window->setAttribute(Qt::WA_DeleteOnClose);
  window->setAttribute(Qt::WA_QuitOnClose, false);  // the program ends with its main window
  window->show();
  return window;
}

PrintRecorder::PrintRecorder() { recorder = this; }
PrintRecorder::~PrintRecorder() { recorder = nullptr; }

PrintDocument PrintRecorder::Take() {
  // Emptied before the check, so the recorder starts afresh even after the exception.
  const std::vector<Output> taken = std::exchange(outputs, {});
  if (taken.size() > 1) throw std::logic_error("More than one document was shown or printed");
  return taken.empty() ? PrintDocument() : taken.front().document;
}
