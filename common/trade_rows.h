#pragma once

#include "common/client_year.h"

// A trade is a row of TRADE with a row of accounts in ACCINFO, linked by the number ACCID. Whoever makes or changes one
// goes through these steps.

/// What a new trade starts with.
void SetTradeDefaults(Row& trade);

/// Opens a view of ACCINFO on the accounts of the current trade, which it follows.
void OpenAccountsOf(View& trades, View& accounts, const ClientYear& client);
/// Brings the accounts into change; a trade without any is given new ones.
void EditAccounts(View& accounts, const ClientYear& client);
/// The number of new accounts, to be drawn inside Together. No trade has it either: the accounts of one may be lost.
int NextAccountsNumber(Database& database);
/// Saves both or neither. New accounts draw their number.
void PostTradeWithAccounts(Database& database, View& trade, View& accounts);

/// Marks the section in MENU. Without that neither the computation nor a return looks at the client's trades.
void MarkTradesOnFile(const ClientYear& client);
