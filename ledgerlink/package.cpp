/*
 * Finds the accounts package's tables in a folder and reads its clients and periods.
 * ChoosePackageTables decides by the files present which release's names apply, and FetchTrades
 * joins the two lists into sorted TAPTradeRec objects. These keep the raw rows and decipher a
 * field when it is asked for, with a key from the settings. Folder path and keys all pass through
 * OfEdition, so each edition uses its own settings.
 */
#include "ledgerlink/package.h"

#include "common/edition.h"
#include "common/settings.h"
#include "ledgerlink/cipher.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/tables/foreign_table.h"

namespace {

Setting OfEdition(const Setting& setting) { return IsCorporationEdition() ? OfCorporationEdition(setting) : setting; }

QString PathOf(const QString& folder, const QString& table) { return Paths::Resolve(folder + '\\' + table + ".DBF"); }

bool HasTable(const QString& folder, const QString& table) {
  // The folder first: asking for a file on a drive would make it.
  return !folder.isEmpty() && QFileInfo(Paths::Resolve(folder)).isDir() && QFileInfo(PathOf(folder, table)).isFile();
}

QString Deciphered(const QString& value, const Setting& keySetting) {
  // Plain values pass through without a key, so a table may mix both kinds.
  if (!IsEnciphered(value)) return value;
  const Setting key = OfEdition(keySetting);
  if (key.Text().isEmpty()) {
    Fail(u"The package has enciphered this client's details. Enter its key text in %1, section [%2], after %3="_s.arg(
        key.file, key.section, key.key));
  }
  return DecipherField(key.Text(), value).trimmed();
}

}  // namespace

QString ReadBrixPath() { return OfEdition(Settings::kAccountsFolder).Text(); }
void WriteBrixPath(const QString& folder) { OfEdition(Settings::kAccountsFolder).Write(folder); }

PackageTables ChoosePackageTables(const QString& folder) {
  // The newer release wins where a folder has the tables of both.
  constexpr PackageTables kOlder{"ADS", "AClient", false}, kNewer{"aDataset", "AClntLst", true};
  return HasTable(folder, kNewer.datasets) ? kNewer : kOlder;
}

bool HoldsPackage(const QString& folder) { return HasTable(folder, ChoosePackageTables(folder).datasets); }

QString TAPTradeRec::ClientText(const char* column) const {
  return mayBeEnciphered_ ? Deciphered(client_.Text(column), Settings::kAccountsClientKey) : client_.Text(column);
}

QString TAPTradeRec::Folder() const {
  return mayBeEnciphered_ ? Deciphered(dataset_.Text("PATH"), Settings::kAccountsPathKey) : dataset_.Text("PATH");
}

std::vector<TAPTradeRec> FetchTrades(const QString& folder) {
  const PackageTables tables = ChoosePackageTables(folder);
  std::map<QString, Row> clients;
  // emplace keeps the first row when a client's code occurs twice.
  for (const Row& client : ReadPackageTable(folder, tables.clients)) clients.emplace(client.Text("CD"), client);
  std::vector<TAPTradeRec> trades;
  for (const Row& dataset : ReadPackageTable(folder, tables.datasets)) {
    const auto client = clients.find(dataset.Text("CD"));
    // A period whose client isn't in the list is left out.
    if (client != clients.end()) trades.emplace_back(dataset, client->second, tables.mayBeEnciphered);
  }
  std::ranges::stable_sort(trades, std::less(), [](const TAPTradeRec& trade) {
    // Codes that differ only in case stand side by side, yet their periods don't mix: all of "AB1"
    // comes before the first of "ab1".
    return std::tuple(trade.Code().toUpper(), trade.Code(), trade.End());
  });
  return trades;
}

std::vector<Row> ReadPackageTable(const QString& folder, const QString& table) {
  if (!HasTable(folder, table)) Fail(u"There is no table %1 in the folder \"%2\"."_s.arg(table, folder));
  return ReadForeignTable(PathOf(folder, table));
}
