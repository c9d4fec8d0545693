/*
 * Reads a table from its header through its last record into rows in memory. Deleted records are
 * passed over before they are checked; a live one that is damaged ends the reading with an error,
 * so a caller gets all live rows or none.
 */
#include "platform/tables/foreign_table.h"

#include <charconv>

#include "platform/fail.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/table_header.h"

namespace {

/// Of "5?10.00" a row would make 5, and nothing of the stars that stand for an overflow.
bool IsNumberOrBlank(std::string_view field) {
  // The length 2 is given because the zero byte would otherwise end the set of characters to skip.
  const auto first = field.find_first_not_of(std::string_view(" \0", 2));
  if (first == field.npos) return true;
  // from_chars takes no plus sign, so it is stepped over.
  const char* const begin = field.data() + first + (field[first] == '+');
  const char* const end = field.data() + field.find_last_not_of(' ') + 1;
  double number = 0;
  const auto read = std::from_chars(begin, end, number);
  // The whole field must be used up: "5?10.00" stops at the question mark and fails. from_chars
  // also reads "inf" and "nan", which isfinite turns away.
  return read.ec == std::errc() && read.ptr == end && std::isfinite(number);
}

bool IsSound(const Columns& columns, const QByteArray& record) {
  for (int place = 0; place < columns.Count(); ++place) {
    const std::string_view field(record.constData() + columns.PlaceInRecord(place), columns[place].width);
    if (columns[place].type == 'N' && !IsNumberOrBlank(field)) return false;
  }
  // The caller has already skipped deleted records, so a first byte other than a blank means
  // damage.
  return record[0] == ' ';
}

}  // namespace

std::vector<Row> ReadForeignTable(const QString& path) {
  const SharedFile file(path, 0, SharedFile::Open::ToRead);
  const TableHeader header = TableHeader::Read(file);
  const auto columns = std::make_shared<const Columns>(TableHeader::ReadColumns(file));
  std::vector<Row> rows;
  for (int before = 0; before < header.RecordCount(); ++before) {
    QByteArray bytes(header.RecordSize(), Qt::Uninitialized);
    // Records are numbered from 1 in the file, while the loop counts those before.
    if (file.Read(header.RecordPlace(before + 1), bytes.data(), bytes.size()) < bytes.size()) {
      Fail(u"The table %1 was cut off."_s.arg(QDir::toNativeSeparators(path)));
    }
    if (bytes[0] == kDeletedMark) continue;
    if (!IsSound(*columns, bytes)) {
      Fail(u"Record %1 of the table %2 is damaged."_s.arg(QString::number(before + 1), QDir::toNativeSeparators(path)));
    }
    FromCodePage(header.Dialect().codePage, bytes);
    Row& row = rows.emplace_back(columns, bytes);
    for (int place = 0; place < columns->Count(); ++place) {
      if ((*columns)[place].type == 'M') row.Set(place, {});  // the record holds only the number of its block
    }
  }
  return rows;
}
