#include "entry/year_figures.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/fields.h"

Items ItemsOfYear(const QString& table, const QString& column) {
  const OrvoQueryPtr rows = OpenTableRows(table, {{"YEAR", session.CurrentTaxYear}}, session.DBConnectStr);
  QStringList texts;
  for (; !rows->Eof(); rows->Next()) texts << rows->FieldByName(column).Text();
  return fields::AsShown(texts);
}

void RequireYearRates() {
  if (!OpenTableRows("LIA_PARA", {{"YEAR", session.CurrentTaxYear}}, session.DBConnectStr)->RecordCount())
    throw std::runtime_error(("There are no tax rates on file for " + session.CurrentTaxYear).toStdString());
}
