/*
 * Turns the lines of CFVALUES into the values that carried rows get. ReadNewValues groups them by
 * table and checks each line that applies; the first bad one ends the reading with an error, so no
 * partial list comes back. SetIn then writes a table's values into a row.
 */
#include "utilities/rollforward/new_values.h"

#include "common/orvo_query.h"
#include "platform/fail.h"
#include "utilities/common/dbf_name.h"

namespace {

[[noreturn]] void FailLine(const Row& line, const QString& why) {
  Fail(QString("CFVALUES can't set the column %1 of the table %2: %3.")
           .arg(line.Text("FIELD"), TableName(line.Text("TABLE")), why));
}

/// The value of a line, and how the log writes it.
std::pair<Value, QString> ValueOf(const Row& line, const CarryYear& year) {
  const QString kind = line.Text("DATA_TYPE").toUpper(), text = line.Text("NEW_VALUE");
  // NEW_VALUE is ignored here: a run into "2002p" sets "2002p".
  if (kind == "YEAR") return {year.to, '\'' + year.to + '\''};
  if (kind == "STRING" || kind == "BOOLEAN") return {text, '"' + text + '"'};
  if (kind != "INTEGER") FailLine(line, "its DATA_TYPE is none of STRING, BOOLEAN, INTEGER and YEAR");
  // NULL empties a column only for INTEGER; as a STRING it is the plain text.
  if (text.compare("NULL", Qt::CaseInsensitive) == 0) return {Value(), text};
  bool isNumber = false;
  const double number = text.toDouble(&isNumber);
  if (!isNumber) FailLine(line, '"' + text + "\" is no number");
  return {number, text};
}

void CheckKeys(Database& database, const QString& table) {
  for (const char* key : {"REF_NO", "YEAR"}) {
    if (database.ColumnsOf(table)->Find(key) < 0) Fail(QString("Table: %1 has no %2 Field").arg(ToDBFName(table), key));
  }
}

}  // namespace

void NewValues::SetIn(Row& row, const CarryYear& year) const {
  // The values go first and YEAR last, so no line can leave the row in another year.
  for (const auto& [column, value] : values) row.Set(column, value);
  row.Set("YEAR", year.to);
}

std::vector<NewValues> ReadNewValues(Database& database, const CarryYear& year) {
  std::vector<NewValues> tables;
  for (const OrvoQueryPtr lines = OpenWholeTable("CFVALUES", database.Folder()); !lines->Eof(); lines->Next()) {
    const Row& line = lines->Current();
    const QString name = TableName(line.Text("TABLE")), column = line.Text("FIELD");
    // A search in the vector keeps the tables in the order of their first lines, which a map would
    // not.
    auto table = std::ranges::find(tables, name, &NewValues::table);
    if (table == tables.end()) {
      CheckKeys(database, name);
      // Inserting can move the elements, so the iterator is taken anew.
      table = tables.insert(table, NewValues{.table = name});
    }
    ++table->lines;
    // Skipped after the table is listed and the line counted: a table can thus be carried with no
    // values to set.
    if (year.IsPreliminary() && !line.Logical("PRELIM_YR")) continue;
    if (database.ColumnsOf(name)->Find(column) < 0) FailLine(line, "there is no such column");
    const auto [value, sql] = ValueOf(line, year);
    table->values.emplace_back(column, value);
    table->asSql << QString(R"("CFTemp"."%1"=%2)").arg(column, sql);
  }
  return tables;
}

QString TableName(const QString& name) { return name.trimmed().toUpper().section('.', 0, 0); }
