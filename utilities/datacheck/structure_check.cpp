// What is still not as in the reference folder is reported; nothing is changed.

#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

/// Empty when the table has the column as it should be, at whatever place.
QString FaultOf(const Columns& columns, const Column& expected) {
  const int place = columns.Find(expected.name);
  if (place < 0) return "missing field " + expected.name;
  const Column& column = columns[place];
  if (column == expected) return {};
  if (column.type != expected.type) return "FieldName: " + expected.name + " mismatching DATATYPE";
  return QString("FieldName: %1 mismatching SIZE %2(expected %3)")
      .arg(expected.name, TypeText(column).mid(1), TypeText(expected).mid(1));
}

void CheckTableStructure(Scan& scan) {
  scan.PlainLine("Checking Table Structure...");
  int count = 0;
  scan.EachTable([&](const QString& table) {
    scan.Log().Status("Checking " + table + " ...");
    const ColumnList columns = scan.TheDatabase().ColumnsOf(table), reference = scan.Reference().ColumnsOf(table);
    for (const Column& expected : reference->All()) {
      const QString fault = FaultOf(*columns, expected);
      if (!fault.isEmpty()) scan.PlainLine("Table: " + table + ' ' + fault);
    }
    ++count;
  });
  const QString summary = QString("%1 Tables checked").arg(count);
  scan.Log().Status(summary);
  scan.PlainLine(summary);
}

/// A table of a later level can't be opened, so it counts as damaged: this says what is the matter with it.
void EnforceDBFLevel4(Scan& scan) {
  static const std::map<QByteArray, int> kLevelsByFirstByte{{"\x05", 5}, {"\x04", 7}, {"\x8C", 7}};
  scan.LogLine("Scanning Table Levels...");
  for (const QString& table : scan.ListReferenceTables()) {
    QFile file(scan.PathOf(table));
    if (!file.open(QFile::ReadOnly)) continue;  // it has been named already
    if (const auto level = kLevelsByFirstByte.find(file.read(1)); level != kLevelsByFirstByte.end()) {
      scan.LogLine(table + " Level is " + QString::number(level->second));
    }
  }
}

const ScanStep kStructure{70, CheckTableStructure};
const ScanStep kLevels{80, EnforceDBFLevel4};

}  // namespace
