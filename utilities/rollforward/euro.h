#pragma once

#include "platform/tables/database.h"
#include "utilities/common/run_log.h"
#include "utilities/rollforward/carry_year.h"

/// Amounts are in Irish pounds up to 00/01 and in euro from 2001. Into any other year this changes nothing.
class EuroConversion {
 public:
  /// Reads CFEURO. A column that is missing or holds no amounts is named in the log and passed over.
  EuroConversion(Database& database, const CarryYear& year, RunLog& log);

  bool IsDue() const { return isDue_; }
  /// What is empty stays so.
  void Convert(const QString& table, Row& row) const;

 private:
  bool isDue_;
  std::map<QString, QSet<QString>> amounts_;  // columns by table
};
