#include "common/formats.h"
#include "common/sums.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/form11/trade_columns.h"

// The trades of the client and the spouse.

namespace {

double Sum(const TradeColumn& column, const Amount& amount) {
  double sum = 0;
  for (const Row& trade : column.trades) sum += amount(trade);
  return sum;
}
/// A total over trades is a whole number, a half going to the even one. In 2004 the last column always is a total.
double Total(const TradeColumn& column, const Amount& amount) {
  const bool isTotal = column.IsShared() || (column.isLast && ReturnParam.TaxYear == "2004");
  return isTotal ? std::nearbyint(Sum(column, amount)) : Sum(column, amount);
}

Box Amounts(const char* caption, const char* fields, Fmt format, const std::vector<Amount>& amounts, int from = 0,
            int to = 9999) {
  const auto text = [=](const TradeColumn& column) {
    double sum = 0;
    for (const Amount& amount : amounts) sum += Total(column, amount);
    return FormatAmountOrBlank(format == Fmt::Blank2 ? 2 : 3, sum);
  };
  return ColumnBox(caption, fields, format, text, from, to);
}

/// Of trades that share a column, the last one counts.
ColumnText Ticked(const char* mark) {
  return [mark](const TradeColumn& column) { return TickIf(column.trades.back().Logical(mark)); };
}
/// What several trades can't show in one box.
Box SingleTradeBox(const char* caption, const char* fields, Fmt format, const ColumnText& text, int to = 9999) {
  const auto ofSingle = [text](const TradeColumn& column) { return column.IsShared() ? std::nullopt : text(column); };
  return ColumnBox(caption, fields, format, ofSingle, 0, to);
}

bool IsClients(const Row& trade) { return trade.Text("SELF").trimmed() == "Self"; }
/// Whose trade it is. From 2005 on, trades that share a column are counted.
ColumnText Owner(bool isClient) {
  return [isClient](const TradeColumn& column) -> std::optional<QString> {
    if (!column.IsShared()) return TickIf(IsClients(column.First()) == isClient);
    const int count = CountLaterTrades(isClient ? "SELF" : "SPOUSE", 3);
    return ReturnParam.TaxYear != "2004" && count > 0 ? std::optional(QString::number(count)) : std::nullopt;
  };
}

QString TypeOfTrade(const TradeColumn& column) {
  return column.IsShared() ? QString("%1 Trades").arg(column.trades.size()) : column.First().Text("TYPE");
}

/// To the cent, also as a total.
QString AdjustedProfit(const TradeColumn& column) { return FormatAmountOrBlank(2, Sum(column, "ADJ_PROFIT")); }

double ApportionedProfit(const Row& trade) {
  return (trade.Number("ADJ_PROFIT") - trade.Number("BAL_CHG")) * ShareOfTrade(trade, "APP_PRO");
}

std::optional<QString> HasPooledAssets(const TradeColumn& column) {
  const Row& trade = column.First();
  const QString ofTrade = "COMP_NAM = '" + EscapeSingleQuotes(trade.Text("COMP_NAM")) + "'";
  return TickIf(trade.Logical("POOLING") || LookupFieldByFilter(ASSET_DBQuery, "POOL", ofTrade) == "True");
}

std::optional<QString> HasIncentives(const TradeColumn& column) {
  return TickIf(std::any_of(column.trades.begin(), column.trades.end(), HasTradePropertyIncentives));
}

bool IsDevelopmentLand(const Row& trade) { return trade.Logical("DLAND"); }
std::optional<QString> DevelopmentLandIncome(const TradeColumn& column) {
  if (std::none_of(column.trades.begin(), column.trades.end(), IsDevelopmentLand)) return {};
  return FormatAmountOrBlank(
      2, Total(column, [](const Row& trade) { return IsDevelopmentLand(trade) ? trade.Number("DLANDINC") : 0; }));
}

const BoxPanels kBoxes{
    {.heading = "Details",
     .boxes = {ColumnBox("Trade of the client", "TH1 TH1_B TH1_C", Fmt::TickIf, Owner(true)),
               ColumnBox("Trade of the spouse", "TH2 TH2_B TH2_C", Fmt::TickIf, Owner(false)),
               ColumnBox("Kind of trade, profession or vocation", "TH3 TH3_B TH3_C", Fmt::Text, TypeOfTrade),
               SingleTradeBox("Accounting period from", "TH5 TH5_B TH5_C", Fmt::Short, TradeText("YR_BEGIN")),
               SingleTradeBox("Accounting period to", "TH6 TH6_B TH6_C", Fmt::Short, TradeText("YEAR_END")),
               ColumnBox("Change of accounting date", "DATE_A DATE_B DATE_C", Fmt::TickIf, Ticked("ACC_DATE")),
               ColumnBox("Ceased in the year", "CEAS_A CEAS_B CEAS_C", Fmt::TickIf, Ticked("CESS")),
               SingleTradeBox("Date of cessation", "TH7 TH7_B TH7_C", Fmt::Short, TradeText("CESSDATE")),
               SingleTradeBox("Tax reference of the partnership", "TH22 TH22_B TH22_C", Fmt::Short,
                              PartnershipReference, 2004)},
     .columns = kTradeColumns},
    {.heading = "Profits",
     .boxes = {ColumnBox("Adjusted net profit of the accounting period", "TH8 TH8_B TH8_C", Fmt::Blank2, AdjustedProfit,
                         0, 2004),
               Amounts("Adjusted net profit of the accounting period", "TH8 TH8_B TH8_C", Fmt::Blank2,
                       {ApportionedProfit}, 2005),
               Amounts("Profit assessable in the tax year", "TH9 TH9_B TH9_C", Fmt::Blank2, {"ADJ_PROFIT"}, 0, 2004),
               Amounts("Profit assessable in the tax year", "TH9 TH9_B TH9_C", Fmt::Blank2, {ApportionedProfit}, 2005),
               Amounts("Balancing charges", "TH10 TH10_B TH10_C", Fmt::Blank2, {"BAL_CHG"}),
               ColumnBox("Income from residential development land", "RES RES_B RES_C", Fmt::Blank2,
                         DevelopmentLandIncome),
               ColumnBox("Election under section 644A", "TH23 TH23_B TH23_C", Fmt::Tick,
                         [](const TradeColumn&) { return FormatTick(ReturnParam.ElectionTick); }),
               Amounts("Profit assessed in the preceding year", "TH25 TH25_B TH25_C", Fmt::Blank2, {"PROFASS_01"}),
               Amounts("Revised profit of the preceding year", "REV_A REV_B REV_C", Fmt::Blank2, {"REV_ASSES"})},
     .columns = kTradeColumns},
    {.heading = "Capital allowances",
     .boxes = {Amounts("Unused allowances of earlier years", "TH11 TH11_B TH11_C", Fmt::Blank3, {"CAP_FWD"}),
               ColumnBox("Property-based incentives claimed", "TH40 TH40_B TH40_C", Fmt::TickIf, HasIncentives, 2005),
               Amounts("Machinery and plant", "TH12 TH12_B TH12_C", Fmt::Blank3, {"BAL_ALL", "P_M_AMT"}),
               Amounts("Industrial and farm buildings", "TH13 TH13_B TH13_C", Fmt::Blank3, {"I_B_AMT"}),
               Amounts("Other", "TH14 TH14_B TH14_C", Fmt::Blank3, {"O_AMT"}),
               SingleTradeBox("Pooling election", "TH15 TH15_B TH15_C", Fmt::TickIf, HasPooledAssets)},
     .columns = kTradeColumns},
    {.heading = "Losses",
     .boxes = {Amounts("Adjusted net loss of the accounting period", "LOSS LOSS_B LOSS_C", Fmt::Blank2,
                       {"CY_LOSS307", "CY_LOSS309"}),
               Amounts("Capital allowances that create or add to a loss", "TH16_1 TH16_1_B TH16_1_C", Fmt::Blank3,
                       {"CAP_S318"}),
               Amounts("Losses of earlier years claimed", "TH18 TH18_B TH18_C", Fmt::Blank3, {"CYCLAIM309"}, 0, 2004),
               Amounts("Losses of earlier years", "TH18 TH18_B TH18_C", Fmt::Blank3, {"LOSSES_309"}, 2005),
               Amounts("Loss set against other income", "TH20_1 TH20_1_B TH20_1_C", Fmt::Blank3, {"TOT_LOSS2"})},
     .columns = kTradeColumns},
    {.heading = "Withholding tax on professional fees",
     .boxes = {{"Tax suffered", "TH99", "TH100", Fmt::Blank3,
                [](Who who) { return SumByOwner("SUFFERED", TRADEQuery, who); }}}},
};

void FillF11Page52004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page52005(PageRun& run) { FillBoxes(kBoxes, run); }

const RegisterPages kRegistered{
    Form11Page(5, "2004", "Trades, professions and vocations",
               "W REFNO TAXNO BCODE TH1 TH2 TH3 TH5 TH6 TH7 TH8 TH9 TH10 TH11 TH12 TH13 TH14 TH15 TH16_1 TH18 "
               "TH20_1 TH22 TH23 TH25 TH99 TH100 TH1_B TH2_B TH3_B TH5_B TH6_B TH7_B TH8_B TH9_B TH10_B TH11_B "
               "TH12_B TH13_B TH14_B TH15_B TH16_1_B TH18_B TH20_1_B TH22_B TH23_B TH25_B TH1_C TH2_C TH3_C "
               "TH5_C TH6_C TH7_C TH8_C TH9_C TH10_C TH11_C TH12_C TH13_C TH14_C TH15_C TH16_1_C TH18_C "
               "TH20_1_C TH22_C TH23_C TH25_C LOSS LOSS_B LOSS_C RES RES_B RES_C DATE_A DATE_B DATE_C CEAS_A "
               "CEAS_B CEAS_C REV_A REV_B REV_C",
               FillF11Page52004, kBoxes),
    Form11Page(5, "2005", "Trades, professions and vocations",
               "W REFNO TAXNO BCODE TH1 TH2 TH3 TH5 TH6 TH7 TH8 TH9 TH10 TH11 TH40 TH12 TH13 TH14 TH15 TH16_1 "
               "TH18 TH20_1 TH23 TH25 TH99 TH100 TH1_B TH2_B TH3_B TH5_B TH6_B TH7_B TH8_B TH9_B TH10_B TH11_B "
               "TH40_B TH12_B TH13_B TH14_B TH15_B TH16_1_B TH18_B TH20_1_B TH23_B TH25_B TH1_C TH2_C TH3_C "
               "TH5_C TH6_C TH7_C TH8_C TH9_C TH10_C TH11_C TH40_C TH12_C TH13_C TH14_C TH15_C TH16_1_C TH18_C "
               "TH20_1_C TH23_C TH25_C LOSS LOSS_B LOSS_C RES RES_B RES_C DATE_A DATE_B DATE_C CEAS_A CEAS_B "
               "CEAS_C REV_A REV_B REV_C",
               FillF11Page52005, kBoxes),
};

}  // namespace
