#include "reports/frame/report_year.h"

#include "common/orvo_query.h"
#include "common/tax_years.h"
#include "platform/fail.h"

namespace {
std::optional<ReportYear> chosen;

Row FirstOf(const OrvoQueryPtr& rows) { return rows->Eof() ? Row() : rows->Current(); }
}  // namespace

ReportYear YearOfReport() {
  if (chosen) return *chosen;
  return {session.CurrentTaxYear, session.CurrentYR1,      session.TaxYearStartText,
          session.TaxYearEndText, session.CurrentCurrency, session.CurrencyRate};
}

ReportsOfYear::ReportsOfYear(const QString& taxYear) : before_(chosen) {
  TTaxYearTable years;
  Init_TaxYears(session.DBConnectStr, taxYear, years);
  const TTaxYearRec& year = years.Selected();
  if (year.TAX_YEAR != taxYear) Fail(QString("The tax year %1 is not set up.").arg(taxYear));
  chosen = {taxYear,
            year.YR1,
            DateToText(year.START_DATE),
            DateToText(year.END_DATE),
            CurrencyOfYear(year.YR1),
            CurrencyRateOfYear(year.YR1)};
}

ReportsOfYear::~ReportsOfYear() { chosen = before_; }

ClientYear ReportClient() { return session.TheClientYear().InYear(YearOfReport().code); }

std::vector<Row> ReportRows(const QString& table, const RowTest& passes) {
  return passes ? RowsWith(ReportClient().Rows(table), passes) : ReportClient().Rows(table);
}

Row ReportRow(const QString& table) { return ReportClient().FirstRow(table); }

Row ClientOfReport() {
  return FirstOf(OpenTableRows("GENINFO", {{"REF_NO", session.CurrentRefNo}}, session.DBConnectStr));
}

Row PracticeOfReport() { return FirstOf(OpenWholeTable("PRACTICE", session.DBConnectStr)); }
