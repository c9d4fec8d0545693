#pragma once

#include "ledgerlink/ledger.h"
#include "ledgerlink/trades.h"

/// Writes every figure that has nominal codes into the trade's rows: all of them or none. The others stay. Answers what
/// the user should look over, if anything.
QString ImportAll(const LinkedTrade& trade, const Ledger& ledger);

/// The same from the books as they stand now; tells the user how it went.
void ImportNominalValues(const LinkedTrade& trade, const TAPTradeRec& period);
