#pragma once

#include "returnforms/core/boxes.h"
#include "returnforms/core/trade_boxes.h"

// Pages that show trades side by side, or one on each: the first, the second, and all others together.

struct TradeColumn {
  std::vector<Row> trades;
  std::vector<Row> accounts;  // of these trades; in the last column also those without a trade
  bool isLast = false;

  const Row& First() const { return trades.front(); }
  bool IsShared() const { return trades.size() > 1; }
};
inline constexpr char kTradeColumns[] = "First trade|Second trade|Other trades";
/// The columns that have a trade, in the order in which the trades are stored.
std::vector<TradeColumn> TradeColumns();
/// The row of ACCINFO that belongs to a trade.
std::optional<Row> AccountsOf(const Row& trade);

/// What a box shows for a column that has a trade; nothing leaves it as it is.
using ColumnValue = std::function<std::optional<BoxValue>(const TradeColumn&)>;
/// The figure of a box whose first field is that of this column of trades.
ColumnFigure OfTrades(const ColumnValue& value, int firstColumn = 0);
/// A box in each column, whose fields have blanks between them.
Box ColumnBox(const QString& caption, const QString& fields, BoxStyle style, const ColumnValue& value, int from = 0,
              int to = 9999);

/// For what several trades can't show in one box.
ColumnValue OfSingleTrade(const ColumnValue& value);
/// A column of the first trade.
ColumnValue TradeText(const char* name);
QString TradeAddress(const TradeColumn& column);
double SumTrades(const TradeColumn& column, const Amount& amount);
/// The sum of these amounts. Over several trades each is a whole number, a half going to the even one; before 2005 it
/// always is in the last column.
ColumnValue TradeTotal(const std::vector<Amount>& amounts);
/// For several, how many they are.
QString TypeOfTrade(const TradeColumn& column);
/// The tax reference of the first trade if that is a partnership.
std::optional<BoxValue> PartnershipReference(const TradeColumn& column);
bool HasPooledAssets(const TradeColumn& column);

/// A joint trade counts as the spouse's.
bool IsClients(const Row& trade);
