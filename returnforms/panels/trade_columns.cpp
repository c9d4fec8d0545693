/*
 * Sorts the trades into at most three columns, joins the rows of ACCINFO to them by ACCID, and
 * turns functions on a column into figures for boxes. TradeColumns builds the columns, OfTrades
 * picks the one for a box and asks the given function for its value. The functions further down
 * are such values or wrap one.
 */
#include "returnforms/panels/trade_columns.h"

#include "common/numbers.h"

namespace {

constexpr size_t kColumns = 3;

bool HaveOneKey(const Row& one, const Row& other) { return one.Integer("ACCID") == other.Integer("ACCID"); }

}  // namespace

std::vector<TradeColumn> TradeColumns() {
  std::vector<TradeColumn> columns;
  for (const Row& trade : RowsOf(TRADEQuery)) {
    // A new column opens until there are three, and after that the trades pile up in the last:
    // five trades give columns of one, one and three.
    if (columns.size() < kColumns) columns.emplace_back();
    TradeColumn& column = columns.back();
    column.isLast = columns.size() == kColumns;
    column.trades.push_back(trade);
    // The last column skips the lookup, since the loop below collects its accounts; else they
    // would be listed twice.
    if (const auto accounts = column.isLast ? std::nullopt : AccountsOf(trade)) column.accounts.push_back(*accounts);
  }
  // With fewer than three columns, accounts without a trade are left out. The return also guards
  // columns[1] below, which needn't exist before this point.
  if (columns.size() < kColumns) return columns;
  for (const Row& accounts : RowsOf(ACCINFOQuery)) {
    // Whatever belongs to neither of the first two trades goes to the last column, with or without
    // a trade.
    if (!HaveOneKey(accounts, columns[0].First()) && !HaveOneKey(accounts, columns[1].First()))
      columns.back().accounts.push_back(accounts);
  }
  return columns;
}

std::optional<Row> AccountsOf(const Row& trade) {
  // A key of 0 means no accounts; without this test the trade would match any row whose ACCID is 0
  // too.
  if (trade.Integer("ACCID") == 0) return {};
  for (const Row& accounts : RowsOf(ACCINFOQuery)) {
    if (HaveOneKey(accounts, trade)) return accounts;
  }
  return {};
}

ColumnFigure OfTrades(const ColumnValue& value, int firstColumn) {
  return {[=](int place) -> std::optional<BoxValue> {
    // The columns are built anew for each box, so they follow the queries as they stand at that
    // moment. A place beyond the last column gives nothing.
    const std::vector<TradeColumn> columns = TradeColumns();
    const size_t column = firstColumn + place;
    return column < columns.size() ? value(columns[column]) : std::nullopt;
  }};
}

Box ColumnBox(const QString& caption, const QString& fields, BoxStyle style, const ColumnValue& value, int from,
              int to) {
  return {caption, fields, "", style, OfTrades(value), from, to};
}

ColumnValue OfSingleTrade(const ColumnValue& value) {
  return [value](const TradeColumn& column) { return column.IsShared() ? std::nullopt : value(column); };
}

ColumnValue TradeText(const char* name) {
  return [name](const TradeColumn& column) { return column.First().Text(name); };
}

QString TradeAddress(const TradeColumn& column) {
  const Row& trade = column.First();
  return JoinLines({trade.Text("AD1"), trade.Text("AD2"), trade.Text("AD3")});
}

double SumTrades(const TradeColumn& column, const Amount& amount) {
  double sum = 0;
  for (const Row& trade : column.trades) sum += amount(trade);
  return sum;
}

ColumnValue TradeTotal(const std::vector<Amount>& amounts) {
  return [amounts](const TradeColumn& column) {
    const bool isWhole = column.IsShared() || (column.isLast && ReturnYear() < 2005);
    double total = 0;
    // Each amount is summed over the trades, then rounded, then added, so the order shows in the
    // result: two amounts of 2.5 each become 2 and give 4, not 5.
    for (const Amount& amount : amounts) {
      const double sum = SumTrades(column, amount);
      total += isWhole ? RoundHalfEven(sum) : sum;
    }
    return total;
  };
}

QString TypeOfTrade(const TradeColumn& column) {
  return column.IsShared() ? QString("%1 Trades").arg(column.trades.size()) : column.First().Text("TYPE");
}

std::optional<BoxValue> PartnershipReference(const TradeColumn& column) {
  if (column.First().Logical("TRADE")) return {};
  return column.First().Text("PTAX_REF");
}

bool HasPooledAssets(const TradeColumn& column) { return PoolsPlant(column.First()); }

bool IsClients(const Row& trade) { return trade.Text("SELF").trimmed() == "Self"; }
