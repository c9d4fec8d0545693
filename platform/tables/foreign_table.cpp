#include "platform/tables/foreign_table.h"

#include "platform/fail.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/table_header.h"

std::vector<Row> ReadForeignTable(const QString& path) {
  const SharedFile file(path, 0, SharedFile::Open::ToRead);
  const TableHeader header = TableHeader::Read(file);
  const auto columns = std::make_shared<const Columns>(TableHeader::ReadColumns(file));
  std::vector<Row> rows;
  for (int before = 0; before < header.RecordCount(); ++before) {
    QByteArray bytes(header.RecordSize(), Qt::Uninitialized);
    if (file.Read(header.RecordPlace(before + 1), bytes.data(), bytes.size()) < bytes.size()) {
      Fail(u"The table %1 was cut off."_qs.arg(QDir::toNativeSeparators(path)));
    }
    if (bytes[0] == kDeletedMark) continue;
    FromCodePage(header.Dialect().codePage, bytes);
    Row& row = rows.emplace_back(columns, bytes);
    for (int place = 0; place < columns->Count(); ++place) {
      if ((*columns)[place].type == 'M') row.Set(place, {});  // the record holds only the number of its block
    }
  }
  return rows;
}
