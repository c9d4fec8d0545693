#pragma once

#include "common/orvo_query.h"

/// A client's tax year in a database: whose rows a window, a report, a return or the computation works on.
struct ClientYear {
  QString refNo{};
  QString taxYear{};   // "98/99", "2004"
  QString database{};  // its folder
  /// Reads only what is the client's: for a return of somebody without a spouse. Joint rows count by half.
  bool isWithoutSpouse = false;

  /// The client's rows of the year in a table, to be read.
  OrvoQueryPtr Open(const QString& table) const;
  /// The same, to be changed; a new row takes client and year over.
  OrvoQueryPtr OpenLive(const QString& table) const;
  std::vector<Row> Rows(const QString& table) const;
  /// For tables with one row a year. Without a row every column reads as empty.
  Row FirstRow(const QString& table) const { return Open(table)->Current(); }

  ClientYear InYear(const QString& otherYear) const { return {refNo, otherYear, database, isWithoutSpouse}; }
  /// The calendar year in which the tax year starts.
  int Yr1() const;

  bool operator==(const ClientYear&) const = default;
};

/// The client and year that a record names.
template <class Record>
ClientYear ClientYearOf(const Record& record, const QString& database) {
  return {record.REF_NO, record.YEAR, database};
}

/// Adds a client's rows of a tax year, given by table, as the entry windows leave them: every row with its client and
/// year, the one row of MAR_STAT, the summary of capital gains, and a row of MENU that marks the sections with data.
void AddClientYear(const ClientYear& client, const std::vector<std::pair<QString, Row>>& rows);
