// Blank amounts become 0 and blank ticks False, but for those that data/schema/blanks.tsv lists.

#include "common/tsv.h"
#include "utilities/common/dbf_name.h"
#include "utilities/datacheck/parameter_tables.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

// True where a blank has to stay: in parameter tables, and in columns that a line of the list
// names after its table, parted by spaces, or covers with "*". The table must be written as
// ToDBFName writes it, or no line matches.
bool BlankSaysSomething(const QString& table, const QString& column) {
  static const std::vector<QStringList> kLines = ReadTsv(":/schema/blanks.tsv");
  return IsParameterTable(table) || std::ranges::any_of(kLines, [&](const QStringList& line) {
           return ToDBFName(line[0]) == table && (line[1] == "*" || line[1].split(' ').contains(column));
         });
}

struct KindOfBlank {
  const char* name;
  bool (*isOfKind)(const Column&);
  Value filling;
};

/// Answers how many it filled.
int FillBlanks(Scan& scan, const QString& table, const KindOfBlank& kind) {
  Database& database = scan.TheDatabase();
  const ColumnList columns = database.ColumnsOf(table);
  // Chosen once by place, so that no row has to look its columns up by name.
  std::vector<int> places;
  for (int place = 0; place < columns->Count(); ++place) {
    const Column& column = (*columns)[place];
    if (kind.isOfKind(column) && !BlankSaysSomething(table, column.name)) places.push_back(place);
  }
  // Without a column to fill, the table is neither counted nor gone through.
  if (places.empty()) return 0;

  const int rows = CountRows(database, table);
  int found = 0, done = 0;
  ChangeRows(database, table, [&](Row& row) {
    for (int place : places) {
      if (!row.Get(place).IsEmpty()) continue;
      row.Set(place, kind.filling);
      // Counts fields, while done counts rows: one row with two blanks adds 2 here and 1 there.
      ++found;
    }
    scan.Log().ProgressInTable(++done, rows);
  });
  return found;
}

void FillAllBlanks(Scan& scan, const KindOfBlank& kind) {
  scan.LogLine(QString("Scanning tables for invalid %1 values...").arg(kind.name));
  qint64 tables = 0, fields = 0, found = 0;
  scan.EachTable([&](const QString& table) {
    scan.LogLine("Scanning " + table + " ...");
    const int filled = FillBlanks(scan, table, kind);
    const int columns = scan.TheDatabase().ColumnsOf(table)->Count(), rows = CountRows(scan.TheDatabase(), table);
    scan.ExtendLastLine(QString(" %1 Found (%2 FIELDS, %3 RECORDS)").arg(filled).arg(columns - 1).arg(rows));
    ++tables;
    // Widened before multiplying, since 200 columns by 11,000,000 rows is already more than an int
    // holds.
    fields += qint64(columns) * rows;
    found += filled;
  });
  scan.LogLine(QString("%1 Fields were scanned.").arg(fields));
  scan.LogLine(QString("%1 Tables were scanned.").arg(tables));
  scan.LogLine(QString("%1 Found.").arg(found));
}

void FixAllFloatFields2(Scan& scan) {
  // Goes by the decimals alone, so blanks in a column of whole numbers stay.
  FillAllBlanks(scan, {"floating point", [](const Column& column) { return column.decimals > 0; }, 0});
}

void FixAllBooleanFields(Scan& scan) {
  FillAllBlanks(scan, {"BOOLEAN", [](const Column& column) { return column.type == 'L'; }, false});
}

// The names are those of the window's boxes, which hands the ticked ones to Scan.
const ScanStep kAmounts{120, "cbFixFloats", FixAllFloatFields2};
const ScanStep kTicks{130, "cbFixBooleans", FixAllBooleanFields};

}  // namespace
