/*
 * Finds the one row of a client in a table and lays over it whatever a read-only session has put
 * into a shared map.
 */
#include "common/box_rows.h"

#include "platform/tables/database.h"

namespace {

OrvoQueryPtr OpenBoxRow(const ClientYear& client, const QString& table, bool live) {
  std::vector<std::pair<QString, Value>> key{{"REF_NO", client.refNo}};
  // The same code serves both kinds of table, since YEAR joins the key only where that column
  // exists.
  if (DatabaseAt(client.database)->ColumnsOf(table)->Find("YEAR") >= 0) key.emplace_back("YEAR", client.taxYear);
  return OpenTableRows(table, key, client.database, live);
}

// The map is static, so its values last until the program ends. A first lookup makes an empty
// entry, which changes nothing.
BoxValues& Unsaved(const ClientYear& client, const QString& table) {
  static std::map<QStringList, BoxValues> rows;
  return rows[{client.database, table, client.refNo, client.taxYear}];
}

}  // namespace

Row ReadBoxRow(const ClientYear& client, const QString& table) {
  Row row = OpenBoxRow(client, table, false)->Current();
  if (Database::IsReadOnly(table)) {
    for (const auto& [column, value] : Unsaved(client, table)) row.Set(column, value);
  }
  return row;
}

void StoreBoxes(const ClientYear& client, const QString& table, const BoxValues& values) {
  if (Database::IsReadOnly(table)) {
    for (const auto& [column, value] : values) Unsaved(client, table)[column] = value;
    return;
  }
  const OrvoQueryPtr row = OpenBoxRow(client, table, true);
  row->Edit();
  for (const auto& [column, value] : values) row->Set(column, value);
  row->Post();
}
