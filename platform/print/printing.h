#pragma once

#include "platform/print/document.h"

// A paper bin is named First, Lower, Middle, Manual, Auto or Last; any other text means the first.

/// Lets the user choose a printer for all that is printed without a dialog afterwards, or a PDF file for the next job.
/// False after Cancel.
bool ChoosePrinter(QWidget* parent = nullptr);

/// Prints at once: on the chosen printer, else on the system's own. Only a computer without any asks, for a file. False
/// after Cancel, and after the message that it can't be printed. While a PrintBatch lives the document waits for it.
bool PrintDirectly(const PrintDocument& document, const QString& bin = {});
/// Asks for printer, copies and pages first.
void PrintWithDialog(const PrintDocument& document, const QString& bin, QWidget* parent = nullptr);

/// Around a set of reports: they go to the printer, or into its file, as one job.
class PrintBatch {
 public:
  explicit PrintBatch(const QString& title);
  ~PrintBatch();
  PrintBatch(const PrintBatch&) = delete;
  /// Prints what has come together. False when that was cancelled or failed.
  bool Print();

 private:
  friend bool PrintDirectly(const PrintDocument& document, const QString& bin);
  PrintDocument all_;
  QString bin_;
};

/// Shows the document in a window of its own, which lives until the user closes it. None while a recorder lives.
/// `about` stands before the title in the names that are proposed for files.
QWidget* ShowPreview(const PrintDocument& document, const QString& bin = {}, const QString& about = {});

/// While one lives nothing is shown or printed: it keeps the documents, in order.
class PrintRecorder {
 public:
  PrintRecorder();
  ~PrintRecorder();
  PrintRecorder(const PrintRecorder&) = delete;

  struct Output {
    PrintDocument document;
    bool printed = false;  // else shown
    QString bin = {};
    QString about = {};
  };
  std::vector<Output> outputs;
  /// The document of the only output since the last call; an empty one when there was none.
  PrintDocument Take();
};
