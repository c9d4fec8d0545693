#pragma once

#include "platform/tables/database.h"
#include "utilities/rollforward/carry_year.h"

/// A table that is carried, and what its lines of CFVALUES set in every carried row.
struct NewValues {
  QString table{};
  std::vector<std::pair<QString, Value>> values{};
  QStringList asSql{};  // the same for the log
  int lines = 0;        // of CFVALUES, also those that don't apply to this run

  /// The row gets the new year even when no line says so: it would stand twice in the old one.
  void SetIn(Row& row, const CarryYear& year) const;
};

/// The tables of CFVALUES in its order, each once. A line that can't be applied is an error that names table and
/// column.
std::vector<NewValues> ReadNewValues(Database& database, const CarryYear& year);

/// "TRADE" for "trade" and "Trade.dbf".
QString TableName(const QString& name);
