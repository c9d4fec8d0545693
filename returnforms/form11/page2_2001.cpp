/*
 * Lays out page 2 for 2001, which has one set of boxes for however many trades the couple has.
 * Amounts are therefore summed over TRADEQuery, and particulars such as the address or the dates
 * appear just when there is a single trade. The count of trades steers this, and also the yes and
 * no questions.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/form11/schedules.h"
#include "returnforms/panels/trade_columns.h"

// The trades of the client and the spouse, all together.

namespace {

/// A particular of the couple's only trade.
Box OfOnlyTrade(const char* caption, const char* field, Stands place, const ColumnValue& value) {
  // With two or more trades the box is left out, as no one address or date could stand for them.
  // The empty field name means there is no separate box for the spouse.
  return OnlyIf(IsOne(CountTrades), {caption, field, "", place, OfTrades(value)});
}

/// Both ticks are blank without a trade.
Box Question(const char* caption, const char* fields, const BoxFigure& answer) {
  // A sum of 0 would otherwise tick No even for a couple without a trade, so the count is asked
  // first. The field for yes stands before the slash, the one for no after it.
  return Otherwise("", OnlyIf(CountTrades, {caption, fields, "", Fmt::YesNo, answer}));
}

BoxFigure Trades(const char* column) { return SumOf(TRADEQuery, column); }

// TAXREF is listed twice under conditions that exclude each other: no trade gives "None", one
// trade the partnership's reference, two or more neither. Machinery and plant takes in BAL_ALL, so
// 3,000 and 500 give 3,500. ELECT20 needs a trade as well as the election, and the set-off
// question sums just the rows with a loss above 0.
const BoxPanels kBoxes{
    {.heading = "Details",
     .boxes = {{"Number of trades, professions and vocations", "HOWMANYT", "", Fmt::Count, CountTrades},
               NameOrSchedule("Kind of trade", "TRADETYPE", CountTrades, TextOf(TRADEQuery, "TYPE"),
                              "Please see attached Schedule 11.1", &TF11ScheduleFlags::Trade),
               OfOnlyTrade("Address", "TRADEADD", Stands::Left, TradeAddress),
               OfOnlyTrade("Carried on by", "WHOM", Stands::Centre, TradeText("SELF")),
               OfOnlyTrade("Accounting period from", "ACCBEGIN", Stands::Centre, TradeText("YR_BEGIN")),
               OfOnlyTrade("Accounting period to", "ACCEND", Stands::Centre, TradeText("YEAR_END")),
               OfOnlyTrade("Date of cessation", "CESSDATE", Stands::Centre, TradeText("CESSDATE")),
               OnlyIf(No(CountTrades), Unprinted({"", "TAXREF", "", Stands::Centre, Always("None")})),
               OfOnlyTrade("Tax reference of the partnership", "TAXREF", Stands::Centre, PartnershipReference)},
     .columns = ""},
    {.heading = "Profits",
     .boxes = {{"Adjusted net profit of the accounting period", "NETPROFIT", "", Fmt::None2, CalcTradeAdjustedProfit},
               {"Profit assessable in the tax year", "ASSPROFITSE", "ASSPROFITSP", Fmt::None2, Trades("ADJ_PROFIT")},
               {"Balancing charges", "BALCHASE", "BALCHASP", Fmt::None2, Trades("BAL_CHG")},
               {"Election under section 644A", "ELECT20", "", Fmt::Tick,
                [] { return ReturnParam.ElectionTick && CountTrades() > 0; }}}},
    {.heading = "Capital allowances",
     .boxes = {{"Unused allowances of earlier years", "TW1", "TW2", Fmt::None2, Trades("CAP_FWD")},
               {"Machinery and plant", "PLANTSE", "PLANTSP", Fmt::None2, Plus(Trades("P_M_AMT"), Trades("BAL_ALL"))},
               {"Industrial and farm buildings", "BUILDSE", "BUILDSP", Fmt::None2, Trades("I_B_AMT")},
               {"Other", "OTHERSE", "OTHERSP", Fmt::None2, Trades("O_AMT")}}},
    {.heading = "Losses",
     .boxes = {Question("Capital allowances create or add to a loss", "ADDTOLOSS/ADDTOLOSSNO", Trades("CAP_S318")),
               {"Losses of earlier years", "LOSSES", "", Fmt::None2, Trades("LOSSES_309")},
               {"Loss of the year", "AMTLOSSES", "", Fmt::None2, SumTradeCurrentYearLossClaims},
               Question("The loss is set against other income", "AGAINSTINC/AGAINSTINCNO",
                        SumOf(TRADEQuery, "TOT_LOSS2", "TOT_LOSS2 > 0"))},
     .columns = ""},
};

const RegisterPages kRegistered{Form11Page(2, "2001", "Trades, professions and vocations", kBoxes)};

}  // namespace
