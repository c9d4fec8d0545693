/*
 * Loads whole tables into memory for reports. PracticeRows groups the rows that meet a condition
 * by REF_NO, so joining a client costs a lookup in the map and no further query.
 */
#include "practice/reports/practice_rows.h"

#include "common/session.h"

std::vector<Row> AllClients(const QString& order) {
  View view(DatabaseAt(session.DBConnectStr), "GENINFO");
  view.SetIndex(order);
  view.Open();
  std::vector<Row> clients;
  for (int i = 0, count = view.RowCount(); i < count; ++i) clients.push_back(view.RowAt(i));
  return clients;
}

PracticeRows::PracticeRows(const QString& table, const QString& taxYear, const Condition& holds) {
  View view(DatabaseAt(session.DBConnectStr), table);
  if (!taxYear.isEmpty()) view.Restrict({{"YEAR", taxYear}});
  view.Open();
  const Condition::Test counts = holds.For(view.TheColumns());
  for (int i = 0, count = view.RowCount(); i < count; ++i) {
    const Row row = view.RowAt(i);
    if (counts(row)) rows_[row.Text("REF_NO")].push_back(row);
  }
}

const std::vector<Row>& PracticeRows::Of(const Row& client) const {
  // Static, so that the reference returned for a client without rows stays valid.
  static const std::vector<Row> kNone;
  const auto found = rows_.find(client.Text("REF_NO"));
  return found == rows_.end() ? kNone : found->second;
}

std::vector<ClientsRow> PracticeRows::All() const {
  // Reads GENINFO anew on every call; the result follows the map's text order, "10" before "9".
  const PracticeRows clients("GENINFO", {});
  std::vector<ClientsRow> all;
  for (const auto& [refNo, rows] : rows_) {
    for (const Row& row : rows) all.push_back({clients.First(row), row});
  }
  return all;
}
