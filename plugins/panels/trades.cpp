/*
 * Fills and lays out the panels for trades, the tax withheld on them and dealing in development
 * land. Each fill function reads TRADE rows through the PageRun and stores values under box names,
 * and the panel functions place those same names on the page, so a name changed in one half must
 * change in the other. The trade fill also stores the mark that the second trade's boxes show,
 * which is why that panel has no fill of its own. The year forms call the panel functions and
 * shift the result to suit their printed page.
 */
#include "facts/trades.h"
#include "plugins/panels/figures.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// Day, month and year boxes in the order in which PartsOf delivers a date. FillTrades writes to
// these names and Trades() draws them, so both take them from here.
constexpr char kBegin[] = "TR_YRBG_DY TR_YRBG_MH TR_YRBG_YR";
constexpr char kEnd[] = "TR_YRND_DY TR_YRND_MH TR_YRND_YR";

// Used both for the total in box P2 and for the section 381 answer, so the two rest on the same
// notion of a loss.
double LossOfYear(const Row& trade) { return trade.Number("CY_LOSS307") + trade.Number("CY_LOSS309"); }

// The losses add up from row to row, so a trade can qualify through the loss of an earlier one.
// With losses of 300 and 0 and TOT_LOSS2 of 0 and 50, the first row fails on TOT_LOSS2 and the
// second passes, because the running sum is still 300.
bool ClaimsLossAgainstOtherIncome(const Rows& trades) {
  double losses = 0;
  return std::ranges::any_of(trades, [&](const Row& trade) {
    losses += LossOfYear(trade);
    return trade.Number("TOT_LOSS2") > 0 && losses != 0;
  });
}

void FillTrades(PageRun& run) {
  const Rows trades = run.RowsOf("TRADE");
  // The names must stay in step with the Values built below: type, address, three parts of each
  // date, then the letters of the reference.
  const QString line = Joined({"TRADE_TYPE TRADE_ADDR", kBegin, kEnd, EightBoxes("TRADE_REF")});
  run.List({{line}, "Please see attached Schedule 11.1", Schedule::Trade}, trades, [](const Row& trade) {
    // A false TRADE flag marks a partnership. Only then is PTAX_REF spelled out; for other trades
    // the letter boxes get an empty text.
    const bool isPartnership = !trade.Logical("TRADE");
    return Values{trade.Get("TYPE"), Joined(trade, "AD1 AD2 AD3")} + PartsOf(trade.Date("YR_BEGIN")) +
           PartsOf(trade.Date("YEAR_END")) + LettersOf(isPartnership ? trade.Text("PTAX_REF") : QString());
  });
  run.Raise(Schedule::Trade, run.rules.attachesEveryTrade && !trades.empty());
  run.Mark("SecondTrade", trades.size() > 1 ? "" : "None");

  run.Set("TRADE_ADPR", SumOf(trades, "ADJ_PROFIT"));
  run.Set("D1_F1_S D1_F1_SP", SumByPerson(trades, "ADJ_PROFIT"));
  run.Set("B1_S B1_SP", SumByPerson(trades, "BAL_CHG"));
  run.Set("T8_S2_T5_S T8_S2_T5SP", SumByPerson(trades, "CAP_FWD"));
  run.Set("S6", SumOf(trades, "LOSSES_309"));
  run.Set("P2", SumOf(trades, LossOfYear));
  run.Set("T8_S T8_SP", SumByPerson(trades, "P_M_AMT") + SumByPerson(trades, "BAL_ALL"));
  run.Set("S2_S S2_SP", SumByPerson(trades, "I_B_AMT"));
  run.Set("T5_S T5_SP", SumByPerson(trades, "O_AMT"));
  const bool claimsLoss = ClaimsLossAgainstOtherIncome(trades);
  const bool addsAllowances = std::ranges::any_of(trades, [](const Row& row) { return row.Number("CAP_S318") > 0; });
  // Two yes/no pairs, each filled with an answer and its opposite, so exactly one box of a pair is
  // true. A claimed loss without added allowances gives true, false, false, true.
  run.SetEach("S_381_YES S_381_NO S_392_YES S_392_NO", {claimsLoss, !claimsLoss, addsAllowances, !addsAllowances});
  StoreOtherIncome(run);
}

void FillWithholdingTax(PageRun& run) { run.Set("R7_R6_S R7_R6_SP", run.Sum("TRADE", "SUFFERED")); }

void FillDevelopmentLand(PageRun& run) {
  // Without a single dealer there is no income to exceed zero, so the tick is set in that case
  // too.
  const Rows dealers = run.RowsOf("TRADE", DealsInLand);
  run.Mark("QRImageTick1", SumOf(dealers, "DLANDINC") <= 0);
}

}  // namespace

// The first box name of an item is also the handle by which a year form moves it, as Form1998 does
// with TRADE_ADDR and S_381_YES.
Panel Trades() {
  return {
      "1. Trade, profession or vocation",
      FillTrades,
      {Text("Description", "TRADE_TYPE", 182, 104, 370), Text("Business address", "TRADE_ADDR", 31, 147, 521).Above(),
       Date("Accounting period from", kBegin, {251, 286, 315}, 167), Date("to", kEnd, {453, 491, 516}, 167),
       Amount("Adjusted net profit of the period", "TRADE_ADPR", 483, 185),
       Amounts("Assessable profit", "D1_F1_S D1_F1_SP", {586, 676}, 201),
       Amounts("Balancing charges", "B1_S B1_SP", {586, 676}, 218),
       Amounts("Capital allowances brought forward", "T8_S2_T5_S T8_S2_T5SP", {586, 676}, 237),
       Amount("Losses brought forward", "S6", 490, 274), Amount("Loss of the year", "P2", 490, 288),
       YesNo("Loss set against other income (section 381)", "S_381_YES S_381_NO", {246, 369}, 323),
       Amounts("Capital allowances of the year: plant and machinery", "T8_S T8_SP", {586, 676}, 336),
       Amounts("Industrial buildings", "S2_S S2_SP", {586, 676}, 353), Amounts("Other", "T5_S T5_SP", {586, 676}, 370),
       YesNo("Allowances added to the loss (section 392)", "S_392_YES S_392_NO", {246, 369}, 419),
       Letters("Tax reference of the partnership", "TRADE_REF", {241, 261, 281, 300, 319, 337, 356, 377}, 458)}};
}

/// Never filled: a second trade stands on the schedule.
Panel SecondTrade() {
  // Every box of this panel bears the same name, once for a single figure and twice for a pair, so
  // the one mark set in FillTrades reaches them all.
  const char* const one = "SecondTrade";
  const char* const both = "SecondTrade SecondTrade";
  return {"2. Second trade, profession or vocation",
          nullptr,
          {Text("Adjusted net profit of the period", one, 493, 656, 60),
           Texts("Assessable profit", both, {590, 680}, 673), Texts("Balancing charges", both, {590, 680}, 690),
           Texts("Capital allowances brought forward", both, {590, 680}, 707),
           Text("Losses brought forward", one, 494, 742, 60), Text("Loss of the year", one, 494, 760, 60),
           Texts("Capital allowances of the year: plant and machinery", both, {594, 680}, 809),
           Texts("Industrial buildings", both, {594, 680}, 825), Texts("Other", both, {594, 680}, 841)}};
}

Panel WithholdingTax() {
  return {"3. Professional services withholding tax",
          FillWithholdingTax,
          {Amounts("Tax withheld for the period", "R7_R6_S R7_R6_SP", {590, 680}, 1023)}};
}

Panel DevelopmentLand() {
  return {"Dealing in residential development land",
          FillDevelopmentLand,
          {Tick("Tick if no part of the profit comes from such dealing", "QRImageTick1", 369, 550)}};
}

}  // namespace scanned
