#include "entry/year_figures.h"

#include "common/orvo_query.h"
#include "common/session.h"

Items ItemsOfYear(const QString& table, const QString& column) {
  const OrvoQueryPtr rows = OpenTableRows(table, {{"YEAR", session.CurrentTaxYear}}, session.DBConnectStr);
  Items items;
  for (; !rows->Eof(); rows->Next()) items.push_back(rows->FieldByName(column).Text());
  return items;
}

void RequireYearRates() {
  if (!OpenTableRows("LIA_PARA", {{"YEAR", session.CurrentTaxYear}}, session.DBConnectStr)->RecordCount())
    throw std::runtime_error(("There are no tax rates on file for " + session.CurrentTaxYear).toStdString());
}
