#pragma once

#include "returnforms/form11/trade_columns.h"

// Extracts from the accounts of trades, one column beside the other.

// How the Revenue gets the accounts of a trade (column TYPE), if not by the figures of this return.
inline constexpr char kWithEarlierReturn[] = "0";
inline constexpr char kOnPaperByPartnership[] = "1";
inline constexpr char kOnPaperForTurnover[] = "4";

/// The text on which all accounts of a column agree, else "".
QString AccountsText(const TradeColumn& column, const char* name);
double SumAccounts(const TradeColumn& column, const char* name);
/// Accounts marked as a partnership's are here all the same when the trade is no partnership.
bool HasFiguresHere(const TradeColumn& column);

/// A box that is blank where the figures aren't here, and left as it is where there are no accounts.
Box AccountsBox(const char* caption, const char* fields, Fmt format, const ColumnText& text,
                bool (*hasFigures)(const TradeColumn&) = HasFiguresHere);
// An amount without its sign, and the box that is ticked when it is negative.
Box SignedSizeBox(const char* caption, const char* fields, const char* name,
                  bool (*hasFigures)(const TradeColumn&) = HasFiguresHere);
Box SignBox(const char* fields, const char* name, bool (*hasFigures)(const TradeColumn&) = HasFiguresHere);
