/*
 * Describes the page of trades for 2004 and later, with three fields to a line, one for each
 * column of trades. A column may hold one trade or several that share it, so the helpers turn a
 * mark, a text or an amount into a function of the column. Some answer for the last trade, some
 * for a single one, and the amounts are totals. Boxes whose rule changed in 2005 stand in the
 * table twice with the same fields and different years.
 */
#include "facts/trades.h"
#include "returnforms/core/figures.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/panels/trade_columns.h"

// The trades of the client and the spouse.

namespace {

/// Of trades that share a column, the last one counts.
ColumnValue Ticked(const char* mark) {
  // The function keeps the pointer and not a copy of the text, so the mark must outlive it, as a
  // string literal does. The column must hold at least one trade, since back() of an empty list is
  // undefined. If two trades share a column and only the first has the mark, the box stays without
  // a tick.
  return [mark](const TradeColumn& column) { return column.trades.back().Logical(mark); };
}

/// Whose trade it is. From 2005 on, trades that share a column are counted.
ColumnValue Owner(bool isClient) {
  // The return type is written out because one path gives a yes or no and the other may give text.
  return [isClient](const TradeColumn& column) -> BoxValue {
    // A column with one trade gets a plain tick: a trade of the client makes Owner(true) true and
    // Owner(false) false.
    if (!column.IsShared()) return IsClients(column.First()) == isClient;
    const int count = CountLaterTrades(isClient ? "SELF" : "SPOUSE", 3);
    // For 2005, two trades of the client and one of the spouse give "2" and "1". For 2004, or
    // where the person has none, the value is false and no number is given.
    return ReturnYear() >= 2005 && count > 0 ? BoxValue(QString::number(count)) : false;
  };
}

/// To the cent, also as a total.
double AdjustedProfit(const TradeColumn& column) { return SumTrades(column, "ADJ_PROFIT"); }

// One trade with incentives is enough for the whole column; an empty column gives false.
bool HasIncentives(const TradeColumn& column) { return std::ranges::any_of(column.trades, HasTradePropertyIncentives); }

std::optional<BoxValue> DevelopmentLandIncome(const TradeColumn& column) {
  // No value at all keeps a column without dealings in land apart from one whose dealings came to
  // zero. An empty column ends here too.
  if (std::ranges::none_of(column.trades, DealsInLand)) return {};
  // The total is taken over the whole column, not just over the trades that passed the test above.
  return TradeTotal({DevelopmentLandProfit})(column);
}

// The years bound the returns on which the box stands, and the defaults leave it on all of them.
// An amount may be the name of a field or a function such as ApportionedProfit.
Box Amounts(const char* caption, const char* fields, Fmt format, const std::vector<Amount>& amounts, int from = 0,
            int to = 9999) {
  return ColumnBox(caption, fields, format, TradeTotal(amounts), from, to);
}

// Where a field stands twice, as TH8, TH9 and TH18 do, the years must not overlap: one entry ends
// with 2004 and the other begins with 2005. Until 2004 TH8 and TH9 both read ADJ_PROFIT, but TH8
// goes through AdjustedProfit and TH9 through TradeTotal. From 2005 both take the apportioned
// profit. The last panel has no trade columns, because the tax suffered is summed for a person and
// not for a column.
const BoxPanels kBoxes{
    {.heading = "Details",
     .boxes = {ColumnBox("Trade of the client", "TH1 TH1_B TH1_C", Fmt::TickIf, Owner(true)),
               ColumnBox("Trade of the spouse", "TH2 TH2_B TH2_C", Fmt::TickIf, Owner(false)),
               ColumnBox("Kind of trade, profession or vocation", "TH3 TH3_B TH3_C", Stands::Left, TypeOfTrade),
               ColumnBox("Accounting period from", "TH5 TH5_B TH5_C", Stands::Centre,
                         OfSingleTrade(TradeText("YR_BEGIN"))),
               ColumnBox("Accounting period to", "TH6 TH6_B TH6_C", Stands::Centre,
                         OfSingleTrade(TradeText("YEAR_END"))),
               ColumnBox("Change of accounting date", "DATE_A DATE_B DATE_C", Fmt::TickIf, Ticked("ACC_DATE")),
               ColumnBox("Ceased in the year", "CEAS_A CEAS_B CEAS_C", Fmt::TickIf, Ticked("CESS")),
               ColumnBox("Date of cessation", "TH7 TH7_B TH7_C", Stands::Centre, OfSingleTrade(TradeText("CESSDATE"))),
               ColumnBox("Tax reference of the partnership", "TH22 TH22_B TH22_C", Stands::Centre,
                         OfSingleTrade(PartnershipReference), 0, 2004)},
     .columns = kTradeColumns},
    {.heading = "Profits",
     .boxes = {ColumnBox("Adjusted net profit of the accounting period", "TH8 TH8_B TH8_C", Fmt::BlankCut,
                         AdjustedProfit, 0, 2004),
               Amounts("Adjusted net profit of the accounting period", "TH8 TH8_B TH8_C", Fmt::BlankCut,
                       {ApportionedProfit}, 2005),
               Amounts("Profit assessable in the tax year", "TH9 TH9_B TH9_C", Fmt::BlankCut, {"ADJ_PROFIT"}, 0, 2004),
               Amounts("Profit assessable in the tax year", "TH9 TH9_B TH9_C", Fmt::BlankCut, {ApportionedProfit},
                       2005),
               Amounts("Balancing charges", "TH10 TH10_B TH10_C", Fmt::BlankCut, {"BAL_CHG"}),
               ColumnBox("Income from residential development land", "RES RES_B RES_C", Fmt::BlankCut,
                         DevelopmentLandIncome),
               ColumnBox("Election under section 644A", "TH23 TH23_B TH23_C", Fmt::Tick,
                         [](const TradeColumn&) { return ReturnParam.ElectionTick; }),
               Amounts("Profit assessed in the preceding year", "TH25 TH25_B TH25_C", Fmt::BlankCut, {"PROFASS_01"}),
               Amounts("Revised profit of the preceding year", "REV_A REV_B REV_C", Fmt::BlankCut, {"REV_ASSES"})},
     .columns = kTradeColumns},
    {.heading = "Capital allowances",
     .boxes = {Amounts("Unused allowances of earlier years", "TH11 TH11_B TH11_C", Fmt::BlankRaised, {"CAP_FWD"}),
               ColumnBox("Property-based incentives claimed", "TH40 TH40_B TH40_C", Fmt::TickIf, HasIncentives, 2005),
               Amounts("Machinery and plant", "TH12 TH12_B TH12_C", Fmt::BlankRaised, {"BAL_ALL", "P_M_AMT"}),
               Amounts("Industrial and farm buildings", "TH13 TH13_B TH13_C", Fmt::BlankRaised, {"I_B_AMT"}),
               Amounts("Other", "TH14 TH14_B TH14_C", Fmt::BlankRaised, {"O_AMT"}),
               ColumnBox("Pooling election", "TH15 TH15_B TH15_C", Fmt::TickIf, OfSingleTrade(HasPooledAssets))},
     .columns = kTradeColumns},
    {.heading = "Losses",
     .boxes = {Amounts("Adjusted net loss of the accounting period", "LOSS LOSS_B LOSS_C", Fmt::BlankCut,
                       {"CY_LOSS307", "CY_LOSS309"}),
               Amounts("Capital allowances that create or add to a loss", "TH16_1 TH16_1_B TH16_1_C", Fmt::BlankRaised,
                       {"CAP_S318"}),
               Amounts("Losses of earlier years claimed", "TH18 TH18_B TH18_C", Fmt::BlankRaised, {"CYCLAIM309"}, 0,
                       2004),
               Amounts("Losses of earlier years", "TH18 TH18_B TH18_C", Fmt::BlankRaised, {"LOSSES_309"}, 2005),
               Amounts("Loss set against other income", "TH20_1 TH20_1_B TH20_1_C", Fmt::BlankRaised, {"TOT_LOSS2"})},
     .columns = kTradeColumns},
    {.heading = "Withholding tax on professional fees",
     .boxes = {{"Tax suffered", "TH99", "TH100", Fmt::BlankRaised, SumOf(TRADEQuery, "SUFFERED")}}},
};

// One table serves both registrations; the years given in its boxes make the difference between
// them.
const RegisterPages kRegistered{
    Form11Page(5, "2004", "Trades, professions and vocations", kBoxes),
    AndLater(Form11Page(5, "2005", "Trades, professions and vocations", kBoxes)),
};

}  // namespace
