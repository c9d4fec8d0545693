/*
 * Reads yearly figures from tables: lists to choose from, flat-rate expenses and the proof that a
 * year has rates.
 */
#include "entry/year_figures.h"

#include "common/numbers.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/fields.h"

Items ItemsOfYear(const QString& table, const QString& column) {
  const OrvoQueryPtr rows = OpenTableRows(table, {{"YEAR", session.CurrentTaxYear}}, session.DBConnectStr);
  QStringList texts;
  for (; !rows->Eof(); rows->Next()) texts << rows->FieldByName(column).Text();
  return fields::AsShown(texts);
}

std::optional<double> FlatRateExpenses(const QString& occupation, const QString& taxYear, const QString& folder) {
  const OrvoQueryPtr listed = OpenTableRows("SCHDEEXP", {{"YEAR", taxYear}, {"CATEGORY", occupation}}, folder);
  // An occupation that isn't listed gives no value, which callers can tell apart from an allowance
  // of 0.
  if (listed->RecordCount() == 0) return {};
  // Halves go to the even euro: 12.50 gives 12 and 13.50 gives 14.
  return RoundHalfEven(listed->FieldByName("AMT").Number());
}

void RequireYearRates() {
  // Having no row for the year is an exception, so whatever calls this stops there unless it
  // catches it.
  if (!OpenTableRows("LIA_PARA", {{"YEAR", session.CurrentTaxYear}}, session.DBConnectStr)->RecordCount())
    throw std::runtime_error(("There are no tax rates on file for " + session.CurrentTaxYear).toStdString());
}
