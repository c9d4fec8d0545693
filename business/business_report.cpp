/*
 * Reads the business's rows of a table once, then lets each list pick from them and add to one
 * sheet with common totals.
 */
#include "business/business_report.h"

// Returns the report so that the title can be set within the initialiser list, before the sheet is
// made on it.
static PrintFlow& Titled(PrintFlow& report, const QString& title) {
  report.Title(title);
  return report;
}

BusinessReport::BusinessReport(const QString& title, const QString& table, std::vector<ReportColumn> columns,
                               const ReportHead& head)
    : TFRMREPORTLAYOUT(title, head),
      rows_(Business::Selected().Rows(table)),
      sheet_(Titled(*this, title), std::move(columns)) {}

int BusinessReport::List(const RowTest& passes, const QString& heading) {
  const std::vector<::Row> rows = RowsWith(rows_, passes);
  if (!rows.empty() && !heading.isEmpty()) Group(heading);
  for (const ::Row& row : rows) sheet_.Add(row);
  // Once set it stays, so a later empty list doesn't undo it.
  hasRows_ = hasRows_ || !rows.empty();
  return int(rows.size());
}

void BusinessReport::ShowWithTotals(const QString& noData) {
  if (!hasRows_) return TellNoData(noData);
  sheet_.Totals("Report Totals ");
  Show();
}
