/*
 * Builds one description of the tables from three resource files and answers the look-ups in this
 * namespace from it. The columns file is read first, because index and section lines attach
 * themselves to tables that it has named. The result is built at the first question and then
 * shared unchanged for the rest of the run. TagOf is also handed to the table layer while the
 * program's globals are initialised, so that layer can ask for tags without depending on this
 * code.
 */
#include "common/schema.h"

#include "common/tsv.h"

namespace {
struct Table {
  ColumnList columns;
  std::map<QString, QStringList> tags;  // the columns by tag
  QStringList menuColumns;
  bool ofAccountsPackage = false;
};

// In place of a table name in an index line: the tag goes to every table that has both REF_NO and
// YEAR.
const QString kEveryClientYear = u"*"_s;

// Dates, logicals and memos have fixed widths, whatever the file says; for other types its width
// column counts.
int WidthOf(char type, const QString& width) {
  return type == 'D' ? 8 : type == 'L' ? 1 : type == 'M' ? 10 : width.toInt();
}

std::map<QString, Table> ReadTables() {
  std::map<QString, Table> tables;
  std::map<QString, std::vector<Column>> columns;
  for (const QStringList& line : ReadTsv(u":/schema/columns.tsv"_s)) {
    const char type = line[2][0].toLatin1();
    columns[line[0]].push_back(
        {.name = line[1], .type = type, .width = WidthOf(type, line[3]), .decimals = line[4].toInt()});
    // One such line is enough to mark the whole table.
    if (line[5].startsWith(u"EXTERNAL")) tables[line[0]].ofAccountsPackage = true;
  }
  // The columns must be in place before the index lines, since the "*" case searches them for
  // REF_NO and YEAR.
  for (auto& [name, list] : columns) tables[name].columns = std::make_shared<const Columns>(std::move(list));

  for (const QStringList& line : ReadTsv(u":/schema/indexes.tsv"_s)) {
    const QStringList key = line[2].split(u'+');
    if (line[0] != kEveryClientYear) {
      tables.at(line[0]).tags[line[1]] = key;
      continue;
    }
    for (auto& [name, table] : tables) {
      if (table.columns->Find("REF_NO") >= 0 && table.columns->Find("YEAR") >= 0) table.tags[line[1]] = key;
    }
  }
  for (const QStringList& line : ReadTsv(u":/schema/sections.tsv"_s)) {
    tables.at(line[0]).menuColumns = line.mid(1);
    tables.at(line[0]).menuColumns.removeAll(QString());
  }
  return tables;
}

const std::map<QString, Table>& AllTables() {
  static const std::map<QString, Table> tables = ReadTables();
  return tables;
}

QStringList OwnTables() {
  QStringList names;
  for (const auto& [name, table] : AllTables()) {
    if (!table.ofAccountsPackage) names.push_back(name);
  }
  return names;
}

// Only the name asked for is upper-cased, so the resource files must spell table names in
// capitals.
const Table& Find(const QString& name) {
  const auto found = AllTables().find(name.toUpper());
  if (found == AllTables().end()) throw std::runtime_error(u"There is no table %1."_s.arg(name).toStdString());
  return found->second;
}

/// The tax year that a tag means by two digits: 98 is "98/99", 04 is "2004".
QString YearCode(int digits) {
  // 1 to 49 become 2001 to 2049; 0 and 50 upwards take the two-part form. The remainder carries 99
  // over to "99/00".
  if (digits > 0 && digits < 50) return QString::number(2000 + digits);
  return u"%1/%2"_s.arg(digits, 2, 10, QChar(u'0')).arg((digits + 1) % 100, 2, 10, QChar(u'0'));
}

const bool kTagsGiven = (Database::SetTagSource(&Schema::TagOf), true);
}  // namespace

const QStringList& Schema::Tables() {
  static const QStringList names = OwnTables();
  return names;
}

ColumnList Schema::ColumnsOf(const QString& table) { return Find(table).columns; }

Row Schema::RowOf(const QString& table) { return Row(ColumnsOf(table)); }

QStringList Schema::MenuColumnsOf(const QString& table) { return Find(table).menuColumns; }

QStringList Schema::TagsOf(const QString& table) {
  QStringList names;
  for (const auto& [name, columns] : Find(table).tags) names.push_back(name);
  return names;
}

// An unknown table gives no tag here, where Find would throw. Exact names are tried first, so a
// tag that merely ends in digits isn't taken for a year.
std::optional<IndexTag> Schema::TagOf(const QString& table, const QString& tag) {
  const auto known = AllTables().find(table.toUpper());
  if (known == AllTables().end()) return {};
  const auto& tags = known->second.tags;
  const QString name = tag.toUpper();
  if (const auto found = tags.find(name); found != tags.end()) return IndexTag{name, found->second, {}};
  bool isYear = false;
  const int digits = name.right(2).toInt(&isYear);
  // YEAR04 is looked up as "YEARnn", with the small letters added after upper-casing, and its 4
  // becomes the year "2004".
  const auto found = tags.find(name.left(name.size() - 2) + u"nn"_s);
  if (!isYear || found == tags.end()) return {};
  return IndexTag{name, found->second, YearCode(digits)};
}
