/*
 * Answers which client, year and practice a report is about, by asking the global session anew on
 * each call, so a changed selection shows in the next answer.
 */
#include "reports/frame/report_year.h"

#include "common/orvo_query.h"

namespace {
Row FirstOf(const OrvoQueryPtr& rows) { return rows->Eof() ? Row() : rows->Current(); }
}  // namespace

ReportYear YearOfReport() {
  // The values are matched to the fields of ReportYear by position, so both must keep the same
  // order.
  return {session.CurrentTaxYear, session.CurrentYR1,      session.TaxYearStartText,
          session.TaxYearEndText, session.CurrentCurrency, session.CurrencyRate};
}

ClientYear ReportClient() { return session.TheClientYear(); }

std::vector<Row> ReportRows(const QString& table, const RowTest& passes) {
  return passes ? RowsWith(ReportClient().Rows(table), passes) : ReportClient().Rows(table);
}

Row ReportRow(const QString& table) { return ReportClient().FirstRow(table); }

Row ClientOfReport() {
  return FirstOf(OpenTableRows("GENINFO", {{"REF_NO", session.CurrentRefNo}}, session.DBConnectStr));
}

Row PracticeOfReport() { return FirstOf(OpenWholeTable("PRACTICE", session.DBConnectStr)); }
