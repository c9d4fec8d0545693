#pragma once

#include "platform/print/document.h"

// A paper bin is named First, Lower, Middle, Manual, Auto or Last; any other text means the first.

/// Lets the user choose a printer for all that is printed without a dialog afterwards. False after Cancel, and after
/// the message that no printer is installed.
bool ChoosePrinter(QWidget* parent = nullptr);

/// Prints at once, without a dialog: on the chosen printer, else on the system's own. When it can't be printed the user
/// is told, and the answer is false.
bool PrintDirectly(const PrintDocument& document, const QString& bin = {});
/// Asks for printer, copies and pages first.
void PrintWithDialog(const PrintDocument& document, const QString& bin, QWidget* parent = nullptr);

/// Around a set of reports that are printed one after another: a fault is told once, not for every report.
class PrintBatch {
 public:
  PrintBatch();
  ~PrintBatch();
  PrintBatch(const PrintBatch&) = delete;
  /// Whether everything was printed so far.
  bool Succeeded() const;
};

/// Shows the document in a window of its own, which lives until the user closes it. None while a recorder lives.
QWidget* ShowPreview(const PrintDocument& document, const QString& bin = {});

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
  };
  std::vector<Output> outputs;
  /// The document of the only output since the last call; an empty one when there was none.
  PrintDocument Take();
};
