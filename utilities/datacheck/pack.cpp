// Missing tables are made, the others packed. Orders are computed in memory, so no index file has to be rebuilt.

#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/tables/table_file.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

void Recreate(Scan& scan, const QString& table) {
  const QString source = Paths::Resolve(scan.ReferenceFolder() + '/' + table), memos = MemoFile::PathFor(source);
  // The memo file is saved before the table, so that a failure between the two can't leave a table
  // in the folder without its memos.
  if (QFile::exists(memos)) SaveFile(MemoFile::PathFor(scan.PathOf(table)), BytesOfFile(memos));
  SaveFile(scan.PathOf(table), BytesOfFile(source));

  const QString from = QDir::toNativeSeparators(scan.ReferenceFolder());
  const bool isScratch = table == "SSA_RE~1.DBF" || table == "BRIXNOMN.DBF";
  const QString message = isScratch ? table + " Recreated empty by copying from " + from
                                    : "ERROR: Table or index does not exist " + table + ". Table Copied from " + from +
                                          ". PLEASE CONTACT VEMO SUPPORT WITH THE LOG";
  scan.Log().Status(message);
  scan.PlainLine(message);
}

/// A table that has no space to give back isn't written.
void PackTable(Database& database, const QString& table) {
  // A table with memos is packed every time, because the number of its rows doesn't tell whether
  // its memo file has space to give back.
  const bool hasMemos = std::ranges::count(database.ColumnsOf(table)->All(), 'M', &Column::type) > 0;
  const int rows = CountRows(database, table);
  // With 10 records and 8 rows counted the table is packed; with 10 and 10, and no memo column, it
  // is left alone.
  if (hasMemos || rows < database.File(table)->RecordCount()) database.Pack(table);
}

void ReindexAndPack(Scan& scan) {
  scan.PlainLine("Reindexing and packing destination tables...");
  int count = 0;
  scan.EachTable([&](const QString& table) {
    scan.Log().Status("Regenerating Indices and packing " + table + " ...");
    if (scan.TheDatabase().Has(table)) {
      PackTable(scan.TheDatabase(), table);
      scan.PlainLine(table + " ... Done.");
    } else {
      Recreate(scan, table);
    }
    // Reached after packing and after recreating, but not when the work on the table threw, so the
    // summary leaves failed tables out.
    ++count;
  });
  const QString summary = QString("%1 Tables were reindexed and packed.").arg(count);
  scan.Log().Status(summary);
  scan.PlainLine(summary);
}

// The first pass makes missing tables before the restructuring at 60 needs them; the second gives
// back the space of rows deleted in between, as at 90 and 110.
const ScanStep kBeforeRepairs{50, ReindexAndPack};
const ScanStep kAfterRepairs{180, ReindexAndPack};

}  // namespace
