/*
 * Lays out three pages of one design, for 2002 and 2003. TradePanels builds the panels for a
 * column number: 0 is the first trade, 1 the second, 2 the rest taken together. Small functions of
 * a TradeColumn supply the values, and OfTrades ties each to its column.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/trade_columns.h"

// Pages 3, 4 and 7: the first trade, the second, and all others together.

namespace {

// Ownership is judged by the first trade of the column. A trade that is not the client's counts as
// the spouse's, so the two ticks cannot both be set.
bool IsOfClient(const TradeColumn& column) { return IsClients(column.First()); }
bool IsOfSpouse(const TradeColumn& column) { return !IsOfClient(column); }
bool IsElected(const TradeColumn&) { return ReturnParam.ElectionTick; }
/// Of the first trade alone, also where there are several.
double AdjustedProfit(const TradeColumn& column) { return column.First().Number("ADJ_PROFIT"); }

/// A single trade shows these figures as they are stored.
ColumnValue Reviewed(const char* name) {
  // The last column may hold several trades, whose figures have to be added: 1,200 and 800 show
  // 2,000. The choice falls when the box is filled, as isLast belongs to the column handed in
  // then. Just the pointer to the name is kept, so pass a literal.
  return [name](const TradeColumn& column) { return (column.isLast ? TradeTotal({name}) : TradeText(name))(column); };
}

BoxPanels TradePanels(int column) {
  // Base of the two helpers below. The second field stays empty since a page belongs to a trade,
  // not to a person.
  const auto box = [column](const char* caption, const char* field, BoxStyle style, const ColumnValue& value) {
    return Box{caption, field, "", style, OfTrades(value, column)};
  };
  // For particulars that make sense for one trade alone, such as an address or a date.
  const auto single = [&](const char* caption, const char* field, BoxStyle style, const ColumnValue& value) {
    return box(caption, field, style, OfSingleTrade(value));
  };
  const auto amount = [&](const char* caption, const char* field, const ColumnValue& value) {
    return Otherwise("None", box(caption, field, Fmt::None2, value));
  };
  // TH8 and TH9 read the same ADJ_PROFIT, but TH8 takes the first trade and TH9 the total: with
  // 1,000 and 500 on page 7 they show 1,000 and 1,500. TH18 stands here twice with years that do
  // not overlap, LOSSES_309 up to 2002 and CYCLAIM309 from 2003, so one value reaches the field.
  return {
      {.heading = "Details",
       .boxes = {single("Trade of the client", "TH1", Fmt::TickIf, IsOfClient),
                 single("Trade of the spouse", "TH2", Fmt::TickIf, IsOfSpouse),
                 Otherwise("None", box("Kind of trade, profession or vocation", "TH3", Stands::Left, TypeOfTrade)),
                 Otherwise("None", single("Address", "TH4", Stands::Left, TradeAddress)),
                 single("Accounting period from", "TH5", Stands::Centre, TradeText("YR_BEGIN")),
                 single("Accounting period to", "TH6", Stands::Centre, TradeText("YEAR_END")),
                 single("Date of cessation", "TH7", Stands::Centre, TradeText("CESSDATE")),
                 single("Tax reference of the partnership", "TH22", Stands::Centre, PartnershipReference)},
       .columns = ""},
      {.heading = "Profits",
       .boxes = {box("Adjusted net profit of the accounting period", "TH8", Fmt::None2, AdjustedProfit),
                 amount("Profit assessable in the tax year", "TH9", TradeTotal({"ADJ_PROFIT"})),
                 amount("Balancing charges", "TH10", TradeTotal({"BAL_CHG"})),
                 box("Election under section 644A", "TH23", Fmt::Tick, IsElected)},
       .columns = ""},
      {.heading = "Capital allowances",
       .boxes = {amount("Unused allowances of earlier years", "TH11", TradeTotal({"CAP_FWD"})),
                 amount("Machinery and plant", "TH12", TradeTotal({"BAL_ALL", "P_M_AMT"})),
                 amount("Industrial and farm buildings", "TH13", TradeTotal({"I_B_AMT"})),
                 amount("Other", "TH14", TradeTotal({"O_AMT"})),
                 single("Pooling election", "TH15", Fmt::TickIf, HasPooledAssets)},
       .columns = ""},
      {.heading = "Losses",
       .boxes = {box("Capital allowances create or add to a loss", "TH16/TH17", Fmt::YesNo, TradeTotal({"CAP_S318"})),
                 From(2003, amount("Amount of these allowances", "TH16_1", TradeTotal({"CAP_S318"}))),
                 Until(2002, amount("Losses of earlier years", "TH18", TradeTotal({"LOSSES_309"}))),
                 From(2003, amount("Losses of earlier years claimed", "TH18", TradeTotal({"CYCLAIM309"}))),
                 amount("Loss of the year", "TH19", TradeTotal({"CY_LOSS307", "CY_LOSS309"})),
                 box("The loss is set against other income", "TH20/TH21", Fmt::YesNo, TradeTotal({"TOT_LOSS2"})),
                 From(2003, amount("Amount set against other income", "TH20_1", TradeTotal({"TOT_LOSS2"})))},
       .columns = ""},
      {.heading = "Review of the preceding year",
       .boxes = {amount("Adjusted profit of the corresponding period", "TH24", Reviewed("ADJPROF_01")),
                 amount("Profit assessed in the preceding year", "TH25", Reviewed("PROFASS_01")),
                 amount("Additional income assessable", "TH26", Reviewed("ADDINC_01")),
                 amount("Additional income tax due", "TH27", Reviewed("ADDTAX_01"))},
       .columns = ""},
  };
}

// The argument must match the page: 0 for page 3, 1 for page 4, 2 for page 7. The list is built
// during static initialisation, before a client is chosen, so TradePanels must leave reading trade
// data to the functions in the boxes.
const RegisterPages kRegistered{
    Form11Page(3, "2002", "First trade", TradePanels(0)),
    Form11Page(4, "2002", "Second trade", TradePanels(1)),
    Form11Page(7, "2002", "Third and further trades", TradePanels(2)),
    Form11Page(3, "2003", "First trade", TradePanels(0)),
    Form11Page(4, "2003", "Second trade", TradePanels(1)),
    Form11Page(7, "2003", "Third and further trades", TradePanels(2)),
};

}  // namespace
