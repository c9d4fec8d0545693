/*
 * Times carrying 2,000 clients from 2005 into 2006. The practice is built once, in a temporary
 * folder, by the first call of Practice; later calls return the same database. Undoing the carry
 * is the untimed preparation, so that each run finds the next year not yet carried.
 */
#include "bench/benchmark.h"
#include "common/demonstration.h"
#include "common/new_database.h"
#include "platform/files/paths.h"
#include "utilities/rollforward/carry_forward.h"
#include "utilities/rollforward/client_years.h"

namespace {

const CarryYear kYear{"2005", "2006"};

struct NoLog : RunLog {
  void Line(const QString&) override {}
};

/// The demonstration clients' year over and over, under other references.
Database& Practice() {
  constexpr int kClients = 2'000;
  static const QTemporaryDir folder;
  static const std::shared_ptr<Database> database = [] {
    CreateDatabase(folder.path());
    AddDemonstrationPractice(folder.path());
    Paths::SetProgramFolder(folder.path());
    const auto made = Database::At(folder.path());
    const QSet<QString> clients = ClientsIn(*made, "MAR_STAT", kYear.from);
    const QStringList numbered = clients.values();
    made->Together([&] {
      for (const QString& table : TablesOfAYear(*made)) {
        for (Row row : RowsOfClients(*made, table, kYear.from, clients)) {
          // Numbers 0 to 1,999 are dealt out in turn: with 7 demonstration clients, the one at
          // index 3 becomes C3, C10, C17 and so on, so no number is given twice.
          for (auto copy = numbered.indexOf(row.Text("REF_NO")); copy < kClients; copy += numbered.size()) {
            row.Set("REF_NO", QString("C%1").arg(copy));
            made->Append(table, row);
          }
        }
      }
    });
    return made;
  }();
  return *database;
}

NoLog nobody;
const Benchmark kCarry(
    "2,000 clients carried into the next year", 30'000, [] { CarryForward(Practice(), kYear, kAllClients, nobody); },
    [] { UndoCarryForward(Practice(), kYear, kAllClients, nobody); });

}  // namespace
