/*
 * Reads, changes, deletes and counts the rows of a table by record number. Every walk first takes
 * the whole list of numbers from RecordsOf and then goes through it, so what happens to one record
 * can't disturb the walk. ChangeRows and DeleteYear put their writes inside Together, which makes
 * them one change.
 */
#include "utilities/datacheck/table_utilities.h"

#include "platform/fail.h"
#include "platform/tables/table_file.h"

namespace {

// An index on no columns has the same empty key for every record, so finding that key gives them
// all.
std::vector<int> RecordsOf(TableFile& file) {
  file.LookAnew();
  return file.IndexOn({}).Find({});
}

}  // namespace

QStringList ListFilesByMask(const QString& folder, const QString& mask) {
  return QDir(folder).entryList({mask}, QDir::Files, QDir::Name);
}

void EachRow(Database& database, const QString& table, const std::function<void(const Row&)>& look) {
  const auto file = database.File(table);
  for (int record : RecordsOf(*file)) look(file->Read(record));
}

int ChangeRows(Database& database, const QString& table, const std::function<void(Row&)>& change) {
  const auto file = database.File(table);
  int changed = 0;
  database.Together([&] {
    for (int record : RecordsOf(*file)) {
      const Row before = file->Read(record);
      Row after = before;
      change(after);
      std::vector<int> columns;
      for (int place = 0; place < before.TheColumns()->Count(); ++place) {
        // Only columns whose value differs are written, so a callback that sets what is there
        // already leaves the row alone and uncounted.
        if (after.Get(place) != before.Get(place)) columns.push_back(place);
      }
      if (columns.empty()) continue;
      file->Change(record, after, columns);
      ++changed;
    }
  });
  return changed;
}

int DeleteYear(Database& database, const QString& table, const QString& yearCode) {
  const auto file = database.File(table);
  const int year = file->TheColumns()->At("YEAR");
  std::vector<int> records = RecordsOf(*file);
  std::erase_if(records, [&](int record) { return file->Read(record, year).Text() != yearCode; });
  database.Together([&] {
    for (int record : records) file->Delete(record);
  });
  return int(records.size());
}

int CountRows(Database& database, const QString& table) { return int(RecordsOf(*database.File(table)).size()); }

// The letter stands first, so a caller can cut it off with mid(1) to show the size alone: "N12.2"
// gives "12.2".
QString TypeText(const Column& column) {
  QString text(QChar::fromLatin1(column.type));
  if (column.type == 'C' || column.type == 'N') text += QString::number(column.width);
  return column.decimals > 0 ? text + '.' + QString::number(column.decimals) : text;
}
