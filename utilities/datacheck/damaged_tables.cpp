// Damaged tables are found before anything is written: a repair could make a loss final that somebody can still undo.

#include "platform/fail.h"
#include "platform/tables/table_file.h"
#include "utilities/datacheck/scan.h"

namespace {

void CheckRecords(const TableFile& file) {
  for (int record = 1; record <= file.RecordCount(); ++record) {
    // The first byte of a record tells whether it is deleted. A zero byte passes as well; with
    // another value the record, and so the table, counts as damaged.
    const char mark = *file.Bytes(record);
    if (mark != ' ' && mark != kDeletedMark && mark != '\0') Fail(QString("Its record %1 is damaged.").arg(record));
  }
}

void CheckMemos(const TableFile& file, const QString& path) {
  const Columns& columns = *file.TheColumns();
  for (int place = 0; place < columns.Count(); ++place) {
    // The memo file is opened only for a column of memos, so a table without one needs no such
    // file.
    if (columns[place].type != 'M') continue;
    const int end = MemoFile(MemoFile::PathFor(path), 0, TableHeader::Read(SharedFile(path, 0)).Dialect()).End();
    for (int record = 1; record <= file.RecordCount(); ++record) {
      const int block = ReadField(columns[place], file.Bytes(record) + columns.PlaceInRecord(place)).Integer();
      // A block at or past the end has no text left: with End at 12, a live record may point to 11
      // but not to 12. Deleted records are let off.
      if (block >= end && !file.IsDeleted(record)) Fail("The file of its memos was cut off.");
    }
  }
}

void FindDamagedTables(Scan& scan) {
  scan.EachTable([&](const QString& table) {
    // A table that isn't there is no damage.
    if (!scan.TheDatabase().Has(table)) return;
    scan.Log().Status("Reading " + table + " ...");
    try {
      const auto file = scan.TheDatabase().File(table);
      file->LookAnew();
      file->CheckWhole();
      CheckRecords(*file);
      CheckMemos(*file, scan.PathOf(table));
    } catch (const std::exception& error) {
      scan.LeaveAlone(table, QString::fromUtf8(error.what()));
    }
  });
}

const ScanStep kStep{30, FindDamagedTables};

}  // namespace
