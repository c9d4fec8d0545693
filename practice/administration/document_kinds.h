#pragma once

#include "platform/tables/row.h"

/// A kind of document that the practice holds in support of a return: one for each row of a schedule table, with a
/// flag in that row. "Y" is on file, "N" not on file, blank not recorded yet.
struct DocumentKind {
  struct Shown {
    QString column;
    QString title;
    Value (*value)(const Row&) = nullptr;  // where the column alone doesn't say it
  };

  QString name;  // in the list of kinds
  const char* className;
  QString otherCaption = {};  // where its window calls it otherwise
  QString table;
  bool (*isOfKind)(const Row&) = nullptr;  // where kinds share a table
  QStringList flags;                       // the blind person's certificate has the client's and the spouse's
  std::vector<Shown> grid;                 // in its window
  std::vector<Shown> printed;              // in the reports over all clients, after reference and name
  QString printedName = {};                // where the reports call it otherwise
  void (*flagged)(Row&) = nullptr;         // what else changes in a row whose flag is saved

  bool Holds(const Row& row) const { return !isOfKind || isOfKind(row); }
  QString Caption() const { return otherCaption.isEmpty() ? name : otherCaption; }
  QString NameInReports() const { return printedName.isEmpty() ? name : printedName; }
};

/// All of them, in the order in which they are listed.
const std::vector<DocumentKind>& DocumentKinds();
