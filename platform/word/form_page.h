#pragma once

#include "platform/word/document.h"

/// A line of a form: a caption, and a box in each column of its panel.
struct FormLine {
  enum Kind {
    Amount,
    Text,   // may run over several lines
    Short,  // a date or a word
    Tick,
    YesNo,       // two ticks, whose fields have a stroke between them
    Characters,  // a small box for each of several fields, likewise
  };

  QString caption = {};
  /// The merge field of each column; "" leaves the column free. A single field takes all columns, a single Text the
  /// whole width; without any field, the line leaves room to write by hand.
  QStringList fields = {};
  Kind kind = Amount;
  std::vector<Kind> kinds = {};  // one for each field, where they differ
};

struct FormPanel {
  QString heading = {};
  QStringList columns = {};  // their headings, such as "Self" and "Spouse"
  std::vector<FormLine> lines = {};
  QString note = {};  // a sentence below the heading
};

/// A page of an official form with merge fields for its boxes.
struct FormPage {
  QString form = {};   // "Form 11 2004"
  QString title = {};  // "Employments and pensions"
  int page = 1;
  /// Caption and field of what identifies the return. Fields with strokes between them are run together.
  std::vector<std::pair<QString, QString>> reference = {};
  QString barcodeField = {};
  std::vector<FormPanel> panels = {};
};

/// Sets the page on one sheet of A4: lines draw closer the more there are. Those with texts grow with what is merged
/// into them, and room is kept for that. An error when the page can't hold them.
WordDocument SetFormPage(const FormPage& page);
