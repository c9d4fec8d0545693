/*
 * Keeps a trade and its accounts together through ACCID. The accounts view follows the trades as
 * their detail; EditAccounts brings it into change, and the state that this leaves tells
 * PostTradeWithAccounts whether the accounts keep their number or draw a new one.
 */
#include "common/trade_rows.h"

#include "platform/tables/database.h"

void SetTradeDefaults(Row& trade) {
  trade.Set("MAIN", "Y");
  trade.Set("TRADE", true);
  for (const char* tick : {"DLAND", "CESS", "ACC_DATE", "APPORTION", "APP_PRO", "APP_ACC"}) trade.Set(tick, false);
}

void OpenAccountsOf(View& trades, View& accounts, const ClientYear& client) {
  // A trade that came from elsewhere may have a number that another client's accounts have here.
  accounts.SetFilter([client](const Row& row) {
    const auto fits = [&](const char* column, const QString& key) {
      // Accounts with an empty client or year still fit; EditAccounts fills both in.
      return row.IsEmpty(column) || row.Text(column) == key.trimmed();
    };
    // Without the test for above 0, trades that have no number yet would share whatever accounts
    // have none either.
    return row.Integer("ACCID") > 0 && fits("REF_NO", client.refNo) && fits("YEAR", client.taxYear);
  });
  accounts.SetFiltered(true);
  accounts.SetMaster(&trades, {"ACCID"});
  accounts.Open();
}

void EditAccounts(View& accounts, const ClientYear& client) {
  accounts.Edit();
  accounts.Set("REF_NO", client.refNo);
  accounts.Set("YEAR", client.taxYear);
  if (accounts.IsEmpty("TYPE")) accounts.Set("TYPE", "2");
}

int NextAccountsNumber(Database& database) {
  // If ACCINFO would go on with 8 but TRADE with 10, the number is 10.
  return std::max(database.NextNumber("ACCINFO", "ACCID"), database.NextNumber("TRADE", "ACCID"));
}

void PostTradeWithAccounts(Database& database, View& trade, View& accounts) {
  database.Together([&] {
    // Asked before Post, which ends the state of change.
    const bool hasNumber = accounts.TheState() == View::State::Edit;
    const int number = hasNumber ? trade.Integer("ACCID") : NextAccountsNumber(database);
    accounts.Set("ACCID", number);
    accounts.Post();
    trade.Set("ACCID", number);
    trade.Post();
  });
}

void MarkTradesOnFile(const ClientYear& client) {
  const OrvoQueryPtr menu = client.OpenLive("MENU");
  menu->Edit();
  menu->Set("CASE1_2", 2);
  menu->Post();
}
