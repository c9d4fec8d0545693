/*
 * Fills rows from text and checks that the values arrived whole. AppendRowsOf takes the table from
 * a file's name and the columns from its first line, and gives each cell to SetFromText.
 */
#include "common/data_rows.h"

#include "common/schema.h"
#include "common/tsv.h"

void SetFromText(Row& row, const QString& column, const QString& text) {
  // An empty cell leaves the column as it is in the new row.
  if (text.isEmpty()) return;
  const char type = (*row.TheColumns())[row.TheColumns()->At(column)].type;
  const Value value = type == 'D' ? Value(QDate::fromString(text, Qt::ISODate)) : Value(text);
  row.Set(column, value);
  // Reads the column back to see whether anything was lost. A date such as 2004-02-30 doesn't
  // exist and fails as empty; type L isn't checked.
  const bool isWhole = type == 'D'   ? !value.IsEmpty()
                       : type == 'N' ? row.Number(column) == value.Number()
                                     : type == 'L' || row.Text(column) == text;
  if (!isWhole) throw std::runtime_error(u"%1 can't hold \"%2\"."_s.arg(column, text).toStdString());
}

void AppendRowsOf(const QString& folder, Database& database) {
  for (const QFileInfo& file : QDir(folder).entryInfoList({u"*.tsv"_s})) {
    const QString table = file.baseName();
    const std::vector<QStringList> lines = ReadTsv(file.filePath());
    for (const QStringList& line : std::span(lines).subspan(1)) {
      Row row = Schema::RowOf(table);
      for (int cell = 0; cell < line.size(); ++cell) SetFromText(row, lines[0][cell], line[cell]);
      database.Append(table, row);
    }
  }
}
