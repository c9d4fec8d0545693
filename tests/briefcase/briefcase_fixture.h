#pragma once

#include "platform/tables/view.h"
#include "tests/support/window_fixture.h"

inline QByteArray BytesOf(const QString& path) {
  QFile file(path);
  return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

/// "" when the step went well.
inline QString ErrorOf(const std::function<void()>& step) {
  try {
    step();
    return {};
  } catch (const std::exception& error) {
    return QString::fromUtf8(error.what());
  }
}

/// A sorted line for each row that a client has on file, without the numbers that every practice draws for itself.
inline QStringList RowsOnFile(Database& database, const QString& refNo) {
  QStringList lines;
  for (const QString& table : database.Tables()) {
    if (table.startsWith('_') || database.ColumnsOf(table)->Find("REF_NO") < 0) continue;
    View rows(database.shared_from_this(), table);
    rows.Restrict({{"REF_NO", refNo}});
    for (rows.Open(); !rows.Eof(); rows.Next()) {
      QString line = table;
      for (const Column& column : rows.TheColumns()->All()) {
        if (column.name == "ACCID" || column.name == "RECID" || rows.IsEmpty(column.name)) continue;
        line += ' ' + column.name + '=' + rows.Text(column.name);
      }
      lines << line;
    }
  }
  lines.sort();
  return lines;
}

/// A123 with two years and A1234 with one, and a folder for their files.
struct BriefcaseFixture : WindowFixture {
  QTemporaryDir files;

  BriefcaseFixture() {
    database->Empty("MAR_STAT");  // the selected client stays without a year
    database.AddClient("A123", "2003", {{"P_SALPEN", {{"EMPLOY", "Old Mill"}, {"GROSS", 28000}}}});
    database.AddClient("A123", "2004",
                       {{"TRADE", {{"COMP_NAM", "O'Brien & <Café>"}, {"CESS", false}, {"ACCID", 1}}},
                        {"ACCINFO", {{"ACCID", 1}, {"SALES", 0}, {"DETAILS", " First\r\nsecond\nfor €5\r\n"}}}});
    database.AddClient("A1234", "2003", {{"P_SALPEN", {{"EMPLOY", "Neighbour"}, {"GROSS", 1}}}});
  }
  QStringList OnFile(const QString& client) { return RowsOnFile(*database, client); }
  QStringList Files() const { return QDir(files.path()).entryList(QDir::Files); }
};
