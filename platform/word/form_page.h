#pragma once

#include "platform/word/document.h"

/// A line of a form: a caption, and a box in each column of its panel.
struct FormLine {
  enum Kind {
    Amount,
    Text,
    Short,
    Tick
  };  // a Text in a column has room for two lines, a Short one is a date or a word

  QString caption = {};
  /// The merge field of each column; "" leaves the column free. A single Text takes the whole width; without any field,
  /// the line leaves room to write by hand.
  QStringList fields = {};
  Kind kind = Amount;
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
  std::vector<std::pair<QString, QString>> reference = {};  // caption and field of what identifies the return
  QString barcodeField = {};
  std::vector<FormPanel> panels = {};
};

/// Sets the page on one sheet of A4 that looks the same in every word processor: all heights are fixed, and lines draw
/// closer the more there are. An error when the page can't hold them.
WordDocument SetFormPage(const FormPage& page);
