/*
 * Sets up a practice whose tables have the structures listed in a text file, scans it once and
 * checks that each column of today's schema is then there and equal. The listing is parsed into
 * columns by table, and each table is rebuilt from them before the scan runs. A failure names the
 * step that is missing, so a schema change without its restructuring step shows up here.
 */
#include "common/schema.h"
#include "tests/utilities/scan_fixture.h"
#include "utilities/datacheck/parameter_tables.h"

namespace {

std::map<QString, std::vector<Column>> OldestTables() {
  // "COST N12.2," gives COST, N, 12 and 2. The closing comma or line end keeps the table's name
  // from being read as a column.
  const QRegularExpression shape(R"((\w+) ([CNDLM])(\d*)\.?(\d*)(?:,|$))");
  const std::map<char, int> fixedWidths{{'D', 8}, {'L', 1}, {'M', 10}};
  std::map<QString, std::vector<Column>> tables;
  QString text = BytesOfFile(QCoreApplication::applicationDirPath() + "/../oldest_tables.txt");
  // A line that starts with a space continues the one before it.
  for (const QString& line : text.replace("\n ", " ").split('\n', Qt::SkipEmptyParts)) {
    if (line.startsWith('#')) continue;
    for (const QRegularExpressionMatch& parts : shape.globalMatch(line)) {
      const char type = parts.captured(2)[0].toLatin1();
      // D, L and M have one width each, whatever the listing says.
      const int width = fixedWidths.contains(type) ? fixedWidths.at(type) : parts.captured(3).toInt();
      tables[line.section(' ', 0, 0)].push_back({parts.captured(1), type, width, parts.captured(4).toInt()});
    }
  }
  return tables;
}

using OldestPractice = ScanFixture;

TEST_F(OldestPractice, GetsEveryColumnOfToday) {
  const auto oldest = OldestTables();
  for (const QString& table : Schema::Tables()) {
    ASSERT_TRUE(oldest.contains(table)) << qPrintable(table) << " is new: list it in tests/utilities/oldest_tables.txt";
    database->Restructure(table, oldest.at(table));
    // Where the program brings no figures, the table that a practice has filled is not replaced.
    if (IsParameterTable(table) && CountRows(*database, table) == 0) Add(table, {});
  }

  EXPECT_EQ(RunScan(), QStringList());
  for (const QString& table : Schema::Tables()) {
    const ColumnList has = database->ColumnsOf(table);
    for (const Column& column : Schema::ColumnsOf(table)->All()) {
      const int place = has->Find(column.name);
      EXPECT_TRUE(place >= 0 && (*has)[place] == column)
          << "data/schema/restructure.txt lacks: "
          << qPrintable(table + (place < 0 ? " add " : " alter ") + column.name + ' ' + TypeText(column));
    }
  }
}

}  // namespace
