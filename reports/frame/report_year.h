#pragma once

#include "common/row_lists.h"
#include "common/session.h"

/// The tax year that a report is for. Its rows, rates and currency follow it.
struct ReportYear {
  QString code{};  // "98/99", "2004"
  int yr1 = 0;     // the calendar year in which it starts
  QString startText{};
  QString endText{};
  TCurrencyStruct currency{};
  double otherRate = 1;  // an amount divided by it is in the other currency
};

/// The selected year.
ReportYear YearOfReport();

/// The selected client in that year.
ClientYear ReportClient();
/// That client's rows, as they were entered; those that meet a condition.
std::vector<Row> ReportRows(const QString& table, const RowTest& passes = {});
/// The first of them; one that is empty in every column when there is none.
Row ReportRow(const QString& table);
/// The selected client's row of GENINFO, and the practice's own; empty in every column when there is none.
Row ClientOfReport();
Row PracticeOfReport();
