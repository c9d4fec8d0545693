/*
 * Finds, reads and deletes what clients have in one tax year across the practice's tables. Which
 * tables those are comes from two lists in the database, less the names that are never cleared.
 * The row functions go through ForRowsOfYear, which limits a view to the year, and then pick the
 * clients by REF_NO.
 */
#include "utilities/rollforward/client_years.h"

#include "platform/tables/table_file.h"
#include "platform/tables/view.h"
#include "utilities/rollforward/new_values.h"

namespace {

// Compared with what TableName returns, so a new entry must be in upper case and without an
// extension.
const QStringList kNeverCleared{"FININST", "LIA_PARA", "PRSI_PAR", "BUILD", "LIFE", "UK", "IRISH", "ALLSCHED",
                                "TAXINSP", "STATFORM", "CAR_MILE", "BIK_PARA", "BTYPE", "SELOPT", "TAXYEARS",
                                "NEW_DIRS", "CARRY", "P_CARRY",
                                // What was recorded for the year itself: nothing of it is carried.
                                "TAX1", "TAXADMIN", "QUERYREV", "LEVY", "STERLING"};
/// Their rows come by opening or computing a year.
const QStringList kMadeByTheProgram{"MAR_STAT", "ABR_TOT", "CHG_OUT", "COMP_PAR", "EFFECTIV", "OC_TOT", "SCHEFTOT"};
const QStringList kBesideTheData{"P_REST", "RENTFORM1_1"};

/// Calls `visit` with a view that stands on each row of the year in turn.
void ForRowsOfYear(Database& database, const QString& table, const QString& taxYear,
                   const std::function<void(const View&)>& visit) {
  // The database must be owned by a shared_ptr, or shared_from_this() throws.
  View rows(database.shared_from_this(), table);
  rows.Restrict({{"YEAR", taxYear}});
  for (rows.Open(); !rows.Eof(); rows.Next()) visit(rows);
}

bool MarksASection(const Row& menu) {
  // A MENU row whose numeric columns are all 0 or empty marks nothing, whatever its text columns
  // hold.
  return std::ranges::any_of(menu.TheColumns()->All(),
                             [&](const Column& column) { return column.type == 'N' && menu.Integer(column.name) > 0; });
}

}  // namespace

QStringList TablesOfAYear(Database& database) {
  QStringList tables;
  for (const auto& [list, column] : {std::pair("CFTABLES", "TABLENAME"), std::pair("CFVALUES", "TABLE")}) {
    View lines(database.shared_from_this(), list);
    // Brought to one form first, so that "Trade.dbf" in one list and "TRADE" in the other count as
    // duplicates below.
    for (lines.Open(); !lines.Eof(); lines.Next()) tables << TableName(lines.Text(column));
  }
  tables.removeDuplicates();
  tables.removeIf([](const QString& table) { return kNeverCleared.contains(table); });
  return tables;
}

bool StandsBesideTheData(const QString& table) { return kBesideTheData.contains(table); }

QSet<QString> ClientsIn(Database& database, const QString& table, const QString& taxYear) {
  QSet<QString> clients;
  ForRowsOfYear(database, table, taxYear, [&](const View& row) { clients << row.Text("REF_NO"); });
  // Rows with an empty REF_NO belong to no client.
  clients.remove({});
  return clients;
}

QSet<QString> ClientsWithData(Database& database, const QString& taxYear) {
  QSet<QString> clients;
  for (const QString& table : TablesOfAYear(database)) {
    // Rows in these tables can exist before anything is entered, so they would make a client look
    // as if he had data.
    if (StandsBesideTheData(table) || kMadeByTheProgram.contains(table)) continue;
    ForRowsOfYear(database, table, taxYear, [&](const View& row) {
      if (table != "MENU" || MarksASection(row.Current())) clients << row.Text("REF_NO");
    });
  }
  return clients;
}

std::vector<Row> RowsOfClients(Database& database, const QString& table, const QString& taxYear,
                               const QSet<QString>& clients) {
  std::vector<Row> rows;
  ForRowsOfYear(database, table, taxYear, [&](const View& row) {
    if (clients.contains(row.Text("REF_NO"))) rows.push_back(row.Current());
  });
  return rows;
}

int DeleteRowsOfClients(Database& database, const QString& table, const QString& taxYear,
                        const QSet<QString>& clients) {
  // The record numbers are collected first and deleted after the loop, so the view never loses the
  // row it stands on.
  std::vector<int> records;
  ForRowsOfYear(database, table, taxYear, [&](const View& row) {
    if (clients.contains(row.Text("REF_NO"))) records.push_back(row.Record());
  });
  const auto file = database.File(table);
  for (const int record : records) file->Delete(record);
  return int(records.size());
}
