#pragma once

#include "platform/word/document.h"

/// A line of a sheet of figures.
struct FigureLine {
  enum Kind {
    Heading,  // begins a section
    Label,    // says what the items below it are
    Item,
    Sum,     // of the items above it
    Result,  // what the whole sheet is about
    Text,    // a sentence in the whole width
  };
  Kind kind = Item;
  QString caption = {};
  QStringList figures = {};  // one for each column; fewer of them stand in the last columns
};

/// A sheet of figures as an accountant hands it to a client.
struct FigureSheet {
  QString letterhead = {};
  QString address = {};  // below the letterhead
  QString title = {};
  QString subtitle = {};
  std::vector<std::pair<QString, QString>> particulars = {};  // "Client", "Mary Kelly"
  QStringList columns = {};                                   // headings of the figures
  std::vector<FigureLine> lines = {};
  QString footer = {};
  QString font = "Arial";
};

/// Sets the sheet on as many pages of A4 as it takes. Word repeats the column headings on each.
WordDocument SetFigureSheet(const FigureSheet& sheet);
