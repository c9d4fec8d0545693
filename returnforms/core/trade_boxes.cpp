/*
 * Reads trades and exempt profits for the boxes of a return, from TRADEQuery and EXEMPTQuery. What
 * concerns the later trades goes through TradesFrom, which collects the rows and then moves the
 * shared cursor to the first of them; a caller that wants it elsewhere must move it, as
 * CountLaterTrades does. The exempt profits differ only in the column and the SOURCE text given to
 * SumExempt.
 */
#include "returnforms/core/trade_boxes.h"

#include "common/numbers.h"
#include "facts/trades.h"

namespace {

/// The trades from this one on, counted from 1. Leaves TRADEQuery on it.
std::vector<Row> TradesFrom(int first) {
  std::vector<Row> trades;
  if (!TRADEQuery) return trades;
  RowSet& rows = TRADEQuery->Rows();
  for (int i = first - 1; i < rows.RowCount(); ++i) trades.push_back(rows.RowAt(i));
  // The rows were read by index, so the cursor is placed separately: for the third trade, two
  // steps past the first row.
  rows.First();
  for (int i = 1; i < first; ++i) rows.Next();
  return trades;
}

/// The part of a trade's accounts that falls into the tax year, by days. Without both dates all of it.
double ShareOfYear(const Row& trade) {
  const QDate begin = trade.Date("YR_BEGIN");
  const QDate end = trade.Date("YEAR_END");
  if (!begin.isValid() || !end.isValid() || end < begin) return 1;
  // Both ends count as days, hence the added ones: 270 days of tax year against 365 of accounts
  // give 0.74.
  const double share = RoundToCents((ReturnYearStart.daysTo(ReturnYearEnd) + 1.0) / (begin.daysTo(end) + 1));
  // A share that rounds to 0 counts as 1, so a caller can divide by it.
  return share > 0 ? share : 1;
}

double SumExempt(const char* column, const char* source, Who who) {
  return SumByOwnerFiltered(column, EXEMPTQuery, QString("SOURCE = '%1'").arg(source), who);
}

}  // namespace

int CountTrades() { return CountByOwner(TRADEQuery, "BOTH"); }

double CalcTradeAdjustedProfit() {
  const auto scaled = [](const Row& trade) { return trade.Number("ADJ_PROFIT") / ShareOfYear(trade); };
  if (ReturnParam.TaxYear == "2001") return SumByOwner(scaled, TRADEQuery, "BOTH");
  return TRADEQuery ? TRADEQuery->FieldByName("ADJ_PROFIT").Number() : 0;
}

double SumTradeCurrentYearLossClaims(Who who) {
  return SumByOwner("CY_LOSS309", TRADEQuery, who) + SumByOwner("CY_LOSS307", TRADEQuery, who);
}

bool TickFarmer(Who who) { return CountByOwnerFiltered(TRADEQuery, who, IsFarming) > 0; }

bool PoolsPlant(const Row& trade) {
  // Assets are tied to a trade by COMP_NAM, so the text must be the same in both tables.
  const auto isOfTrade = [&](const Row& asset) { return asset.Text("COMP_NAM") == trade.Text("COMP_NAM"); };
  return trade.Logical("POOLING") || LookupFieldByFilter(ASSET_DBQuery, "POOL", isOfTrade) == "True";
}

double SumTradeFieldFromThirdTrade(const QString& column) {
  double sum = 0;
  for (const Row& trade : TradesFrom(3)) sum += trade.Number(column);
  // Rounded once, after adding: 1.25 and 1.25 make 2.5, which gives 2.
  return RoundHalfEven(sum);
}

// 0 also stands for no later trades. The first one settles whom the others are compared with: Self
// and Self give 1, Self and Spouse give 0.
int GetLaterTradesOwner() {
  const std::vector<Row> trades = TradesFrom(3);
  if (trades.empty()) return 0;
  const bool isClient = trades.front().Text("SELF") == "Self";
  const auto isOther = [&](const Row& trade) { return trade.Text("SELF") == (isClient ? "Spouse" : "Self"); };
  if (std::any_of(trades.begin(), trades.end(), isOther)) return 0;
  return isClient ? 1 : 2;
}

// Also true when there is no third trade.
bool AreExtraTradesProfessions() {
  const std::vector<Row> trades = TradesFrom(3);
  return std::none_of(trades.begin(), trades.end(), [](const Row& trade) { return trade.Logical("TRADE"); });
}

// Positions count the trades of both persons together: with Self, Spouse, Self and `from` 2, the
// client has one.
int CountLaterTrades(Who who, int from) {
  const std::vector<Row> trades = TradesFrom(from);
  if (TRADEQuery) TRADEQuery->First();
  return int(std::count_if(trades.begin(), trades.end(),
                           [&](const Row& trade) { return trade.Text("SELF").toUpper() == who.Text(); }));
}

// A tax year that isn't a plain number converts to 0 and so takes the column of the trades.
double SumArtistsExemptIncome(Who who) {
  return ReturnParam.TaxYear.toInt() > 2003 ? SumExempt("PROFIT", "Artists Exemption", who)
                                            : SumByOwner("ARTEX", TRADEQuery, who);
}
double SumStallionFeesProfit(Who who) { return SumExempt("PROFIT", "Stallion Fees", who); }
double SumStallionFeesLoss(Who who) { return SumExempt("LOSS", "Stallion Fees", who); }
double SumWoodlandsProfit(Who who) { return SumExempt("PROFIT", "Woodlands", who); }
double SumWoodlandsLoss(Who who) { return SumExempt("LOSS", "Woodlands", who); }
double SumGreyhoundStudFeesProfit(Who who) { return SumExempt("PROFIT", "Greyhound Stud Fees", who); }
double SumGreyhoundStudFeesLoss(Who who) { return SumExempt("LOSS", "Greyhound Stud Fees", who); }
double SumPatentIncomeExemptProfit(Who who) { return SumExempt("PROFIT", "Patent Income", who); }
double SumPatentIncomeExemptLoss(Who who) { return SumExempt("LOSS", "Patent Income", who); }
