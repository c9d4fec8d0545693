/*
 * Turns pounds into euro in the rows carried into 2001. The constructor collects the amount
 * columns once, and Convert then changes one row at a time in place.
 */
#include "utilities/rollforward/euro.h"

#include "common/numbers.h"
#include "common/orvo_query.h"
#include "utilities/rollforward/new_values.h"

namespace {

constexpr int kFirstEuroYear = 2001;

bool IsAmount(Database& database, const QString& table, const QString& column) {
  if (!database.Has(table)) return false;
  const ColumnList columns = database.ColumnsOf(table);
  const int place = columns->Find(column);
  // Find answers below 0 for a missing column, so the place is tested before it is used as an
  // index.
  return place >= 0 && (*columns)[place].type == 'N';
}

}  // namespace

EuroConversion::EuroConversion(Database& database, const CarryYear& year, RunLog& log)
    : isDue_(year.to == QString::number(kFirstEuroYear)) {
  if (!isDue_) return;
  log.Line("Starting Euro conversion");
  for (const OrvoQueryPtr lines = OpenWholeTable("CFEURO", database.Folder()); !lines->Eof(); lines->Next()) {
    const QString table = lines->FieldByName("TBLNAME").Text(), column = lines->FieldByName("FNAME").Text();
    if (IsAmount(database, TableName(table), column))
      amounts_[TableName(table)] << column.toUpper();
    else
      log.Line(QString("problem with %1 in %2").arg(column, table));
  }
}

void EuroConversion::Convert(const QString& table, Row& row) const {
  // The keys are in the form that TableName gives: "TRADE" is found, "trade.dbf" is not.
  const auto columns = amounts_.find(table);
  if (columns == amounts_.end()) return;
  // The columns are a set, so one that is listed twice is still converted once.
  for (const QString& column : columns->second) {
    if (!row.IsEmpty(column)) row.Set(column, ConvertPuntAmount(kFirstEuroYear, row.Number(column)));
  }
}
