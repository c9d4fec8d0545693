/*
 * Carries balances from the ledger into the tax tables. BalancesOf sums the codes of each mapped
 * item, WorkOutFigures arranges the results by table and column, and ImportAll writes them within
 * one Together call. ACCINFO goes through WriteAccounts, which posts the trade along with it; the
 * other tables need just their own row. ImportNominalValues runs all this for the user and reports
 * the outcome.
 */
#include "ledgerlink/nominal_import.h"

#include "common/trade_rows.h"
#include "ledgerlink/figures.h"
#include "platform/fail.h"
#include "platform/forms/messages.h"

namespace {

std::vector<ItemBalance> BalancesOf(const Mappings& mappings, const Ledger& ledger) {
  std::vector<ItemBalance> balances;
  for (const LinkItem& item : mappings.Items()) {
    const QStringList codes = mappings.MappedCodes(item.code);
    // An item without codes is left out, so the import doesn't touch its column on its account;
    // one whose codes add up to 0 stays in.
    if (!codes.isEmpty()) balances.push_back({item, ledger.SumBalances(codes)});
  }
  return balances;
}

void SetFigures(View& row, const TableFigures& figures) {
  for (const auto& [column, amount] : figures) row.Set(column, amount);
}

/// Answers the accounts as they stood.
Row WriteAccounts(View& trade, const ClientYear& client, const TableFigures& figures) {
  const std::shared_ptr<Database> database = DatabaseAt(client.database);
  View accounts(database, "ACCINFO");
  OpenAccountsOf(trade, accounts, client);
  trade.Edit();
  EditAccounts(accounts, client);
  // Copied before SetFigures overwrites the row, because RemarkOnLoans needs the earlier values.
  const Row before = accounts.Current();
  SetFigures(accounts, figures);
  PostTradeWithAccounts(*database, trade, accounts);
  return before;
}

void WriteRow(const OrvoQueryPtr& row, const TableFigures& figures) {
  row->Edit();
  SetFigures(row->LiveRows(), figures);
  row->Post();
}

}  // namespace

QString ImportAll(const LinkedTrade& trade, const Ledger& ledger) {
  const ClientYear& client = trade.client;
  const std::vector<ItemBalance> balances = BalancesOf(Mappings(client.database), ledger);
  QString remark;
  DatabaseAt(client.database)->Together([&] {
    const OrvoQueryPtr row = trade.OpenTrade();
    // Checked ahead of the first write, so a missing trade stops the import before it has changed
    // a row.
    if (row->RecordCount() == 0) {
      Fail("The client has no trade " + trade.name + " with accounts to " + DateToText(trade.end) + '.');
    }
    for (const auto& [table, ofTable] : WorkOutFigures(balances)) {
      if (table == "ACCINFO")
        remark = RemarkOnLoans(balances, WriteAccounts(row->LiveRows(), client, ofTable));
      else
        WriteRow(kProfitTables.contains(table) ? trade.OpenProfitRow(table) : client.OpenLive(table), ofTable);
    }
  });
  return remark;
}

void ImportNominalValues(const LinkedTrade& trade, const TAPTradeRec& period) {
  QString remark;
  try {
    remark = ImportAll(trade, Ledger(period.Folder()));
  } catch (const std::exception& error) {
    // Failures in reading the books and in writing the figures both end here, so the actual error
    // follows the general advice.
    return ShowError("Cannot Transfer Nominal Amounts if the Client is open in Orvo Accounts Production\n\n" +
                     QString(error.what()));
  }
  ShowMessage("Complete");
  if (!remark.isEmpty()) ShowInformation(remark);
}
