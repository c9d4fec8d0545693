#pragma once

#include "returnforms/core/boxes.h"

// Pages that show trades side by side: the first, the second, and all others together.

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

/// What a box shows for a column; nothing leaves it as it is.
using ColumnText = std::function<std::optional<QString>(const TradeColumn&)>;
/// A box in each column, whose fields have blanks between them.
Box ColumnBox(const char* caption, const char* fields, Fmt format, const ColumnText& text, int from = 0, int to = 9999);

std::optional<QString> TickIf(bool ticked);
/// A column of the first trade.
ColumnText TradeText(const char* name);
/// The part of a trade that belongs to this return, if what is marked in this column is apportioned at all; else 1.
double ShareOfTrade(const Row& trade, const char* mark);
/// The tax reference of the first trade if that is a partnership.
std::optional<QString> PartnershipReference(const TradeColumn& column);
