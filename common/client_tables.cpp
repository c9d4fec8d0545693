/*
 * Finds the tables that can hold a client's rows by their REF_NO column, and deletes one client
 * from them. DeleteClientData goes by the list of ClientTables and does its work inside one
 * Together. Steps on a table run through NamingTable, so that an error tells which table it came
 * from.
 */
#include "common/client_tables.h"

#include "common/client_log.h"
#include "common/periods_abroad.h"
#include "platform/fail.h"
#include "platform/tables/view.h"

namespace {

void NamingTable(const QString& table, const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    Fail("Problem with " + table + ".DBF: " + QString::fromUtf8(error.what()));
  }
}

void DeleteRows(Database& database, const QString& table, const QString& refNo) {
  // The restriction leaves only this client's rows in view, so the loop can delete the current one
  // until none is left.
  View rows(database.shared_from_this(), table);
  rows.Restrict({{"REF_NO", refNo}});
  rows.Open();
  while (rows.HasRows()) rows.Delete();
}

}  // namespace

QStringList ClientTables(const Database& database, const std::function<bool(const QString& table)>& isLeftOut) {
  QStringList tables;
  for (const QString& table : database.Tables()) {
    if (table == "CARRY" || table.startsWith("DEFAUL")) continue;  // under its long or its short file name
    // Asked before the columns are read, so a damaged table that the caller leaves out can't stop
    // the list.
    if (isLeftOut && isLeftOut(table)) continue;
    NamingTable(table, [&] {
      if (database.ColumnsOf(table)->Find("REF_NO") >= 0) tables << table;
    });
  }
  return tables;
}

void DeleteClientData(Database& database, const QString& refNo, const std::function<void()>& tableDone) {
  if (refNo.trimmed().isEmpty()) Fail("A client without a reference can't be deleted.");
  database.Together([&] {
    // Comes before the first deletion, so a client who is open stops the work while all rows are
    // still there.
    TClientLog::RefuseInUse(database.Folder(), {{refNo}});
    NamingTable("FEDEDAYS", [&] { ClaimLoosePeriodsAbroad(database, refNo); });
    for (const QString& table : ClientTables(database)) {
      NamingTable(table, [&] { DeleteRows(database, table, refNo); });
      // CARRY, which follows the loop, isn't reported: there are as many calls as ClientTables
      // gives tables.
      if (tableDone) tableDone();
    }
    // Else whoever gets the reference next would count as carried.
    if (database.Has("CARRY")) NamingTable("CARRY", [&] { DeleteRows(database, "CARRY", refNo); });
  });
}
