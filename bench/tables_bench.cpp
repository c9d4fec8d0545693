/*
 * Times the tables themselves: selects, a view, a join, a change, appends and the opening of a
 * folder. All but the last share one practice, which the first call of Practice builds in a
 * temporary folder. Where a benchmark has no preparation, its first run may include that building;
 * only the shortest of at least three runs counts, so this doesn't show in the figure.
 */
#include "bench/benchmark.h"
#include "platform/tables/database.h"
#include "platform/tables/session_list.h"
#include "platform/tables/sql.h"
#include "platform/tables/table_file.h"
#include "platform/tables/view.h"

namespace {
constexpr int kClients = 2'000, kRows = 50'000, kColumns = 60, kYears = 8;

// REF_NO and YEAR, then 58 columns of four kinds in turn: TEXT1, AMOUNT1, START1, JOINT1, TEXT2
// and so on up to AMOUNT15. So AMOUNT1 has index 3.
std::vector<Column> WideColumns() {
  std::vector<Column> columns{{"REF_NO", 'C', 8}, {"YEAR", 'C', 5}};
  const Column kinds[] = {{"TEXT", 'C', 20}, {"AMOUNT", 'N', 12, 2}, {"START", 'D', 8}, {"JOINT", 'L', 1}};
  for (int i = 0; int(columns.size()) < kColumns; ++i) {
    columns.push_back(kinds[i % 4]);
    columns.back().name += QString::number(i / 4 + 1);
  }
  return columns;
}

QString RefNo(int client) { return u"M%1"_s.arg(client, 5, 10, QChar('0')); }

Row WideRow(const ColumnList& columns, int number) {
  Row row(columns);
  row.Set(0, RefNo(number % kClients));
  // The year moves on after 2,000 rows and starts again after eight years: row 12,007 is client
  // M00007 in 2004. With 50,000 rows each client has 25, three of them in 2004.
  row.Set(1, QString::number(1998 + number / kClients % kYears));
  // TEXT columns stand at 2, 6 and so on to 58, each with its AMOUNT right after it; dates and
  // logicals stay unset.
  for (int i = 2; i < kColumns; i += 4) {
    row.Set(i, "Bank of Ireland");
    row.Set(i + 1, number * 1.25);
  }
  return row;
}

/// A practice of 2,000 clients with 50,000 rows, made when the first benchmark asks for it.
Database& Practice() {
  static QTemporaryDir folder;
  static const std::shared_ptr<Database> database = [] {
    const auto made = Database::At(folder.path());
    made->Together([&] {
      made->Create("GENINFO", {{"REF_NO", 'C', 8}, {"SURNAME", 'C', 30}});
      for (int client = 0; client < kClients; ++client) {
        made->Append("GENINFO", Row{{"REF_NO", RefNo(client)}, {"SURNAME", "Murphy"}});
      }
      made->Create("WIDE", WideColumns());
      const ColumnList columns = made->ColumnsOf("WIDE");
      for (int number = 0; number < kRows; ++number) made->Append("WIDE", WideRow(columns, number));
      made->Create("ADDED", WideColumns());
    });
    return made;
  }();
  return *database;
}

const Benchmark kYear("one client's rows of a year, by SQL", 0.2, [] {
  // Another client each run, so that no run asks for the same rows as the one before.
  static int client = 0;
  Select(Practice(), "SELECT * FROM WIDE WHERE REF_NO = ? AND \"YEAR\" = ?", {RefNo(++client % kClients), "2004"});
});

const Benchmark kView("one client's rows of a year, in a view", 0.2, [] {
  static int client = 0;
  View view(Practice().shared_from_this(), "WIDE");
  view.Restrict({{"REF_NO", RefNo(++client % kClients)}, {"YEAR", "2004"}});
  view.Open();
  for (view.First(); !view.Eof(); view.Next()) view.Number("AMOUNT1");
});

/// Saves a row as another workstation would: through files and locks of its own.
void SaveElsewhere() {
  // These three are made once and in this order: the journal takes the sessions, and the table
  // takes both.
  static SessionList sessions(Practice().Folder());
  static Journal journal(Practice().Folder(), sessions);
  static const auto table = std::make_shared<TableFile>(Practice().Folder() + "/WIDE.DBF", journal, sessions);
  static int record = 0;
  Row row(table->TheColumns());
  // Writes AMOUNT1 of the next record, beginning with record 1.
  row.Set(3, ++record);
  table->Change(record, row, {3});
}

const Benchmark kAfterSave(
    "the same after another workstation saved a row", 0.3,
    [] {
      Select(Practice(), "SELECT * FROM WIDE WHERE REF_NO = ? AND \"YEAR\" = ?", {RefNo(7), "2004"});
    },
    SaveElsewhere);

const Benchmark kChangeAll("a change of all 50,000 rows", 1'000,
                           [] { Execute(Practice(), "UPDATE WIDE SET AMOUNT2 = AMOUNT2 + 1"); });

const Benchmark kJoin("a join of 2,000 clients with 50,000 rows", 100, [] {
  Select(Practice(),
         "SELECT G.REF_NO, SUM(W.AMOUNT1) FROM GENINFO G, WIDE W WHERE W.REF_NO = G.REF_NO GROUP BY G.REF_NO");
});

// ADDED is emptied before each run, so that the appends start from an empty table every time.
const Benchmark kAppend(
    "10,000 appends", 250,
    [] {
      Database& practice = Practice();
      const ColumnList columns = practice.ColumnsOf("ADDED");
      practice.Together([&] {
        for (int number = 0; number < 10'000; ++number) practice.Append("ADDED", WideRow(columns, number));
      });
    },
    [] { Practice().Empty("ADDED"); });

constexpr int kTables = 150;

/// A folder of many tables that this process doesn't have open.
QString ClosedFolder() {
  static QTemporaryDir folder, others[2];
  static const bool made = [] {
    const auto database = Database::At(folder.path());
    for (int table = 0; table < kTables; ++table) database->Create(u"TABLE%1"_s.arg(table), WideColumns());
    return true;
  }();
  // The folders used last stay open, so these take its place.
  for (const QTemporaryDir& other : others) Database::At(other.path());
  return made ? folder.path() : QString();
}

const Benchmark kOpen(
    "opening 150 tables", 20,
    [] {
      // The tables exist by now, since the preparation calls ClosedFolder too.
      const auto database = Database::At(ClosedFolder());
      for (int table = 0; table < kTables; ++table) database->ColumnsOf(u"TABLE%1"_s.arg(table));
    },
    [] { ClosedFolder(); });
}  // namespace
