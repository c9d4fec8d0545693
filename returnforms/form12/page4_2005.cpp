/*
 * Collects income outside PAYE in two different layouts. Benefits and pay have a column for each
 * person, whereas trades have a column for the first trade and one for all later ones, whoever
 * carries them on. For the trades, each box asks ColumnAt for its column by place, 0 or 1, and
 * hands it to a function that draws one value from it. A place without trades yields no value, and
 * the box functions needn't check for that.
 */
#include "common/numbers.h"
#include "facts/trades.h"
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/trade_columns.h"

// Income outside PAYE: social welfare, lump sums, benefits, pay and trades.

namespace {

/// Other benefits are named beside shares only after a PRSA.
QString KindsOfBenefits(Who who) {
  // The words are joined by " +", so shares and a PRSA give "Shares +PRSA".
  const double shares = SumOtherBikShares(who), prsa = SumBikEmployerPrsaContributions(who);
  QStringList kinds;
  if (shares > 0) kinds << "Shares";
  if (prsa > 0) kinds << "PRSA";
  // Rounding keeps a tiny remainder of the subtraction from counting as another benefit. With a
  // total of 800 and shares of 500, the remaining 300 goes unnamed and the result is "Shares".
  // With a PRSA of 200 as well, 100 remains and the result is "Shares +PRSA +Other".
  if (RoundToCents(CalcTotalBenefitsInKind(who) - shares - prsa) > 0 && (shares <= 0 || prsa > 0)) kinds << "Other";
  return kinds.join(" +");
}

QString KindsOfPay(Who who) {
  // Pay and a pension together give "EMPLOY+PENS", one of them alone gives its own word, and
  // neither gives "".
  const bool hasPension = SumNonPayePensionGross(who) > 0;
  if (SumNonPayeEmploymentGross(who) > 0) return hasPension ? "EMPLOY+PENS" : "EMPLOY";
  return hasPension ? "PENSION" : "";
}

/// The first trade in column 0, all others in column 1.
std::optional<TradeColumn> ColumnAt(int place) {
  // The rows are read again for each box, so no column outlives a change of the data.
  const std::vector<Row> trades = RowsOf(TRADEQuery);
  // This check also makes the iterators below valid: place 0 needs at least one trade and place 1
  // at least two.
  if (std::ssize(trades) <= place) return {};
  // Of three trades, place 0 takes the first, and place 1 takes the second and third.
  TradeColumn column{.trades = {trades.begin() + place, place == 0 ? trades.begin() + 1 : trades.end()},
                     .accounts = {}};
  // Trades without accounts are passed over, so accounts may be shorter than trades and the two
  // can't be matched by index.
  for (const Row& trade : column.trades) {
    if (const auto accounts = AccountsOf(trade)) column.accounts.push_back(*accounts);
  }
  return column;
}

Box OfBothColumns(const char* caption, const char* fields, BoxStyle style, const ColumnValue& value) {
  // The value function is captured by copy, because the box calls it long after this function has
  // returned.
  const auto figure = [value](int place) {
    const std::optional<TradeColumn> column = ColumnAt(place);
    return column ? value(*column) : std::nullopt;
  };
  return {caption, fields, "", style, ColumnFigure{figure}};
}

/// A tick for one trade; for several, how many are the person's own.
ColumnValue CarriedOnBy(Who owner) {
  return [owner](const TradeColumn& column) -> std::optional<BoxValue> {
    // A single trade that isn't the client's counts as the spouse's, so exactly one of the two
    // boxes is ticked.
    if (!column.IsShared()) return IsClients(column.First()) == (owner == "SELF");
    const int count = CountLaterTrades(owner, 2);
    // A count of zero leaves the box without a value instead of showing 0.
    return count > 0 ? std::optional(QString::number(count)) : std::nullopt;
  };
}

ColumnValue DateOfTrade(const char* name) {
  return [name](const TradeColumn& column) {
    return column.IsShared() ? "More than one Trade" : column.First().Text(name);
  };
}

std::optional<BoxValue> GrossIncome(const TradeColumn& column) {
  if (column.accounts.empty()) return {};
  const double income =
      SumOf(column.accounts, "SALES") + SumOf(column.accounts, "GMS") + SumOf(column.accounts, "OTHER");
  // A single trade is reduced to the share that ShareOfTrade gives: income of 10,000 with a share
  // of 0.5 shows 5,000. A column of several trades shows the plain sum.
  return column.IsShared() ? income : income * ShareOfTrade(column.First(), "APP_ACC");
}

bool SetsLossAgainstIncome(const TradeColumn& column) {
  // One trade with such a loss is enough to tick the box for the whole column.
  return std::ranges::any_of(column.trades, [](const Row& trade) { return trade.Number("TOT_LOSS2") > 0; });
}

const BoxPanels kBoxes{
    AmountsAs(Fmt::BlankCut, Without("FR17", SocialWelfarePensions())),
    LumpSumsWithEmployer(),
    {.heading = "Benefits, pay and pensions not taxed under PAYE",
     .boxes = {{"Benefits in kind", "NONPAYE", "NONPAYE_SP", Fmt::BlankCut, CalcTotalBenefitsInKind},
               {"Kinds of benefit", "BENTYPE", "BENTYPE_SP", Stands::Centre, KindsOfBenefits},
               {"Pay and pensions", "EMP_PENS", "EMP_PENS_SP", Fmt::BlankCut, SumNonPayeEmploymentAndPensionGross},
               {"Kinds of income", "PEN_TYPE", "PEN_TYPE_SP", Stands::Centre, KindsOfPay}}},
    {.heading = "Trades and professions",
     .boxes = {OfBothColumns("Carried on by the taxpayer", "T1 T2", Fmt::TickIf, CarriedOnBy("SELF")),
               OfBothColumns("Carried on by the spouse", "T1S T2S", Fmt::TickIf, CarriedOnBy("SPOUSE")),
               OfBothColumns("Description", "TRADE_DESC TRADE_DESC2", Stands::Left, TypeOfTrade),
               OfBothColumns("The accounts begin on", "COMM_DATE COMM_DATE2", Stands::Centre, DateOfTrade("YR_BEGIN")),
               OfBothColumns("The accounts end on", "ACC_END ACC_END2", Stands::Centre, DateOfTrade("YEAR_END")),
               OfBothColumns("Gross income", "GROSSINC GROSSINC2", Fmt::BlankCut, GrossIncome),
               OfBothColumns("Adjusted profit", "TRADINGPROF TRADINGPROF2", Fmt::BlankCut,
                             TradeTotal({ApportionedProfit})),
               OfBothColumns("Adjusted loss", "TRADINGLOSS TRADINGLOSS2", Fmt::BlankCut,
                             TradeTotal({"CY_LOSS309", "CY_LOSS307"})),
               OfBothColumns("The loss is set against other income", "TICK TICK2", Fmt::TickIf, SetsLossAgainstIncome)},
     .columns = "First trade|Other trades"},
    WithholdingTax(),
};

const RegisterPages kRegistered{AndLater(Form12Page(4, "2005", "Income outside PAYE", kBoxes))};

}  // namespace
