#pragma once

#include "business/business.h"
#include "reports/frame/schedule_report.h"

/// A report on the selected business: rows of one of its tables in lists under headings, and their totals.
class BusinessReport : public TFRMREPORTLAYOUT {
 public:
  BusinessReport(const QString& title, const QString& table, std::vector<ReportColumn> columns,
                 const ReportHead& head = BusinessHead());

  /// Prints the rows that pass, under a heading; without rows the heading isn't printed either. Answers how many.
  int List(const RowTest& passes, const QString& heading = {});
  bool HasRows() const { return hasRows_; }
  const std::vector<::Row>& TableRows() const { return rows_; }
  ScheduleSheet& Sheet() { return sheet_; }

  /// Ends with "Report Totals" and the other currency and shows the report; says so instead when no list had rows.
  void ShowWithTotals(const QString& noData = kNoData);

 private:
  const std::vector<::Row> rows_;
  ScheduleSheet sheet_;
  bool hasRows_ = false;
};

/// An amount as short as it can be written, with a total.
inline ReportColumn Totalled(const QString& caption, Shown amount) {
  return {caption, std::move(amount), "#", Split::Sum};
}
/// One column of a row less another.
inline auto Less(const char* column, const char* taken) {
  return [=](const Row& row) { return row.Number(column) - row.Number(taken); };
}
/// Whether a column holds 0. One that was never filled doesn't, although it counts as 0 in sums.
inline bool ReadsZero(const Row& row, const char* column) { return !row.IsEmpty(column) && row.Number(column) == 0; }
