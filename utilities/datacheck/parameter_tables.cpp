/*
 * Brings a practice's parameter tables into line with the reference folder, at place 40 of every
 * scan. For each table the rows it should hold are gathered in memory and compared with those it
 * has, and only a difference in structure or values leads to a write, through a private copy. In
 * three of the tables, rows that only the practice has are found by key and kept behind the
 * reference rows. The same list of names answers whether a given table is one of these.
 */
#include "utilities/datacheck/parameter_tables.h"

#include "utilities/common/dbf_name.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

const QStringList kParameterTables{"TAXYEARS", "STATFORM", "SELOPT",   "SCHDEEXP",    "PRSI_PAR",
                                   "NEW_DIRS", "LIA_PARA", "DVNOTES",  "DVNAMESCOMP", "DVNAMES",
                                   "D_REST",   "CPI",      "CFVALUES", "CFTABLES",    "CFEURO",
                                   "CAR_MILE", "BIK_PARA", "ALLSCHED", "ACLASS",      "ACCEXTRA"};
/// Tables to which a practice adds, and by what a row of theirs is one of ours.
const std::map<QString, QStringList> kWithOwnRows{
    {"SCHDEEXP", {"YEAR", "CATEGORY"}}, {"D_REST", {"YEAR", "COUNTRY"}}, {"ACCEXTRA", {"CD"}}};

using Rows = std::vector<Row>;

Rows RowsOf(Database& database, const QString& table) {
  Rows rows;
  EachRow(database, table, [&](const Row& row) { rows.push_back(row); });
  return rows;
}

std::vector<Value> ValuesOf(const Rows& rows) {
  std::vector<Value> values;
  for (const Row& row : rows) {
    for (int place = 0; place < row.TheColumns()->Count(); ++place) values.push_back(row.Get(place));
  }
  return values;
}

/// The practice's rows in today's columns.
Rows OwnRows(Scan& scan, const QString& table) {
  const ColumnList columns = scan.Reference().ColumnsOf(table);
  Rows rows;
  EachRow(scan.TheDatabase(), table, [&](const Row& row) {
    Row& own = rows.emplace_back(columns);
    for (const Column& column : row.TheColumns()->All()) {
      // A column that the reference no longer has is dropped here, since the new row has no place
      // for it.
      if (columns->Find(column.name) >= 0) own.Set(column.name, row.Get(column.name));
    }
  });
  return rows;
}

// Upper case makes keys that differ only in letter case count as the same row.
QStringList KeyOf(const Row& row, const QStringList& columns) {
  QStringList texts;
  for (const QString& column : columns) texts << row.Text(column).toUpper();
  return texts;
}

/// Nominal codes are mapped to the code of an item, which a practice chooses itself, as it does how much of the item is
/// disallowed.
void KeepChoices(Scan& scan, const Rows& own, Rows& items) {
  // The codes in use are those of the practice's items and those its mappings point to; both have
  // to keep their meaning.
  QSet<QString> used, codes;
  for (const Row& item : own) used << item.Text("CD");
  if (scan.TheDatabase().Has("APMAP"))
    EachRow(scan.TheDatabase(), "APMAP", [&](const Row& mapped) { used << mapped.Text("EXTRACTCD"); });
  for (const Row& item : items) codes << item.Text("CD");
  int number = 1;
  for (Row& item : items) {
    const auto field = [](const Row& of) { return KeyOf(of, {"TBLNAME", "FLDNAME"}); };
    const auto known = std::ranges::find(own, field(item), field);
    // An item is recognised by its table and field, not by its code. It takes over the practice's
    // code, so mappings to that code stay right.
    if (known != own.end()) {
      for (const char* chosen : {"CD", "DISALLOW"}) item.Set(chosen, known->Get(chosen));
    } else if (used.contains(item.Text("CD"))) {
      QString code;
      // If a new item comes with code 5 and the practice already uses 5, it becomes N1, or N2 when
      // N1 is taken. The number runs on from item to item, so two new items can't get the same
      // code.
      do code = QString("N%1").arg(number++);
      while (used.contains(code) || codes.contains(code));
      item.Set("CD", code);
    }
  }
}

/// Ours, and behind them what only the practice has.
Rows MergeRows(Scan& scan, const QString& table, const QStringList& keyColumns) {
  Rows rows = RowsOf(scan.Reference(), table);
  const Rows own = OwnRows(scan, table);
  // Has to come before the keys are gathered: ACCEXTRA is matched by CD, which this may change.
  if (table == "ACCEXTRA") KeepChoices(scan, own, rows);
  std::set<QStringList> known;
  for (const Row& ours : rows) known.insert(KeyOf(ours, keyColumns));
  for (const Row& row : own) {
    // The keys of added rows aren't remembered, so several rows of the practice with one unknown
    // key are all kept.
    if (!known.contains(KeyOf(row, keyColumns))) rows.push_back(row);
  }
  return rows;
}

void Renew(Scan& scan, const QString& table) {
  Database &database = scan.TheDatabase(), &reference = scan.Reference();
  if (!database.Has(table)) return reference.CopyTo(table, database);
  const auto keyColumns = kWithOwnRows.find(table);
  const Rows rows =
      keyColumns == kWithOwnRows.end() ? RowsOf(reference, table) : MergeRows(scan, table, keyColumns->second);
  // An empty reference doesn't wipe out a table that holds rows; that table keeps its old
  // structure too.
  if (rows.empty() && CountRows(database, table) > 0) return;
  const bool isSameStructure = database.ColumnsOf(table)->All() == reference.ColumnsOf(table)->All();
  // The values are compared as one long list, which works because equal columns put the row
  // boundaries in the same places. Rows in another order count as a difference.
  if (isSameStructure && ValuesOf(RowsOf(database, table)) == ValuesOf(rows)) return;
  // The copy starts from the reference table and so has today's structure; its rows are then
  // exchanged for the merged ones.
  scan.ReplaceByCopy(table, reference, [&](Database& copy) {
    copy.Empty(table);
    for (const Row& row : rows) copy.Append(table, row);
  });
}

void CopyParamTables(Scan& scan) {
  scan.LogLine("Copying Param Tables");
  for (const QString& table : kParameterTables) scan.Try(table, [&] { Renew(scan, table); });
  scan.LogLine("Param Tables Copied");
}

const ScanStep kStep{40, CopyParamTables};

}  // namespace

// The name is first brought to its file form and then loses the four characters of the ending, so
// it may be given with or without it.
bool IsParameterTable(const QString& table) { return kParameterTables.contains(ToDBFName(table).chopped(4)); }
