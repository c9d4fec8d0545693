/*
 * Sorts trades and their accounts into at most three columns and turns a text function into a box
 * with a field per column. The columns are built anew each time such a box is filled.
 */
#include "returnforms/form11/trade_columns.h"

std::vector<TradeColumn> TradeColumns() {
  constexpr size_t kColumns = 3;
  std::vector<TradeColumn> columns;
  if (!TRADEQuery) return columns;
  const RowSet& trades = TRADEQuery->Rows();
  for (int i = 0; i < trades.RowCount(); ++i) {
    // Once three columns exist, further trades join the third: five trades give columns of 1, 1
    // and 3. With two trades no column is the last.
    if (columns.size() < kColumns) columns.emplace_back();
    columns.back().isLast = columns.size() == kColumns;
    columns.back().trades.push_back(trades.RowAt(i));
  }

  const RowSet& accounts = ACCINFOQuery->Rows();
  for (int i = 0; i < accounts.RowCount(); ++i) {
    const int key = accounts.RowAt(i).Integer("ACCID");
    // The last column takes whatever the earlier ones didn't match, so the search must run from
    // the front.
    const auto column = std::find_if(columns.begin(), columns.end(), [key](const TradeColumn& candidate) {
      return candidate.isLast || candidate.First().Integer("ACCID") == key;
    });
    const bool hasKey = key != 0;  // a trade without one has no accounts
    if (column != columns.end() && (column->isLast || hasKey)) column->accounts.push_back(accounts.RowAt(i));
  }
  return columns;
}

// The fields need a name for each of the three columns, in their order.
Box ColumnBox(const char* caption, const char* fields, Fmt format, const ColumnText& text, int from, int to) {
  const auto fill = [=](PageRun& run) {
    const QStringList names = QString(fields).split(' ');
    const std::vector<TradeColumn> columns = TradeColumns();
    for (size_t i = 0; i < columns.size(); ++i) {
      if (const auto shown = text(columns[i])) run.Set(names[int(i)], *shown);
    }
  };
  return {caption, fields, "", format, BoxRule(fill), from, to};
}

std::optional<QString> TickIf(bool ticked) { return ticked ? std::optional<QString>("X") : std::nullopt; }

ColumnText TradeText(const char* name) {
  return [name](const TradeColumn& column) { return column.First().Text(name); };
}

// A share of 0 counts as not entered and gives 1, the whole trade.
double ShareOfTrade(const Row& trade, const char* mark) {
  const double share = trade.Number("APP_AMT");
  return trade.Logical("APPORTION") && trade.Logical(mark) && share > 0 ? share : 1;
}

std::optional<QString> PartnershipReference(const TradeColumn& column) {
  return column.First().Logical("TRADE") ? std::nullopt : std::optional(column.First().Text("PTAX_REF"));
}
