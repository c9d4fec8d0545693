// A section without its mark in MENU counts nowhere. When that table has lost all its rows, they are made anew from
// what is on file.

#include "common/schema.h"
#include "common/section_marks.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

constexpr int kSelected = 1, kHasData = 2;
using Marks = std::map<QString, int>;  // by column of MENU

void Raise(Marks& marks, const QStringList& columns, int mark) {
  for (const QString& column : columns) marks[column] = std::max(marks[column], mark);
}

std::set<QString> ClientsOnFile(Database& database) {
  std::set<QString> clients;
  EachRow(database, "GENINFO", [&](const Row& client) { clients.insert(client.Text("REF_NO")); });
  return clients;
}

std::vector<Row> MakeMenuRows(Scan& scan) {
  std::optional<std::set<QString>> clients;  // none when that table can't be read
  scan.Try("GENINFO", [&] { clients = ClientsOnFile(scan.TheDatabase()); });

  std::map<std::pair<QString, QString>, Marks> years;  // by client and year
  Marks ofUnread;                                      // of tables that may come back
  const auto markBy = [&](const QString& table, int mark, const std::function<QStringList(const Row*)>& columnsOf) {
    const auto markEntry = [&](const Row& entry) {
      const QString refNo = entry.Text("REF_NO"), taxYear = entry.Text("YEAR");
      if (refNo.isEmpty() || taxYear.isEmpty() || (clients && !clients->contains(refNo))) return;
      Raise(years[{refNo, taxYear}], columnsOf(&entry), mark);
    };
    if (!scan.Try(table, [&] { EachRow(scan.TheDatabase(), table, markEntry); }))
      Raise(ofUnread, columnsOf(nullptr), kSelected);
  };
  for (const QString& table : Schema::Tables()) {
    if (!MarksOf(table).isEmpty()) markBy(table, kHasData, [&](const Row* entry) { return MarksOf(table, entry); });
  }
  // What former rents have left counts without a property, too.
  markBy("C5CAPALL", kSelected, [](const Row*) { return QStringList("CASE5"); });

  std::vector<Row> rows;
  for (auto& [year, marks] : years) {
    for (const auto& [column, mark] : ofUnread) Raise(marks, {column}, mark);
    if (marks.empty()) continue;
    Row& menu = rows.emplace_back(Schema::RowOf("MENU"));
    for (const Column& column : menu.TheColumns()->All()) menu.Set(column.name, marks[column.name]);
    menu.Set("REF_NO", year.first);
    menu.Set("YEAR", year.second);
  }
  return rows;
}

void RestoreLostMarks(Scan& scan) {
  Database& database = scan.TheDatabase();
  size_t count = 0;
  scan.Try("MENU", [&] {
    if (CountRows(database, "MENU") > 0) return;
    const std::vector<Row> rows = MakeMenuRows(scan);
    database.Together([&] {
      for (const Row& row : rows) database.Append("MENU", row);
    });
    count = rows.size();
  });
  if (count > 0) scan.Finding(QString("MENU.DBF had lost the marks of %1 years: they are made anew").arg(count));
}

const ScanStep kStep{115, RestoreLostMarks};

}  // namespace
