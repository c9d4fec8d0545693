/*
 * Works out how much of a trade's profit counts after apportionment and how far it can absorb
 * allowances and losses. ProfitForAllowances sets the ceiling, allowances are taken from it first
 * and losses after them. ClaimOfLosses cuts each loss claim down to the losses that the row names,
 * and the amounts claimed in excess or left unclaimed are derived from those reduced claims.
 */
#include "facts/trades.h"

#include "common/numbers.h"
#include "common/tax_years.h"

bool HasCeased(const Row& trade) { return trade.Logical("CESS"); }

double ShareOfTrade(const Row& trade, const char* mark) {
  const double share = trade.Number("APP_AMT");
  // Both ticks and a share above 0 are needed; otherwise the whole trade counts, so a missing
  // share never wipes out the profit. The share is a fraction, such as 0.5 for half.
  return trade.Logical("APPORTION") && trade.Logical(mark) && share > 0 ? share : 1;
}

double ApportionedProfit(const Row& trade) {
  return (trade.Number("ADJ_PROFIT") - trade.Number("BAL_CHG")) * ShareOfTrade(trade, "APP_PRO");
}

static bool DeclaresPartOfProfit(const Row& trade) { return ShareOfTrade(trade, "APP_PRO") < 1; }

double ProfitForAllowances(const Row& trade) {
  if (!DeclaresPartOfProfit(trade)) return trade.Number("ADJ_PROFIT");
  // The balancing charge is left out of the apportionment and added back whole. With ADJ_PROFIT
  // 10000, BAL_CHG 2000 and a share of 0.5 the result is 8000 * 0.5 + 2000 = 6000.
  return RoundToCents(ApportionedProfit(trade) + trade.Number("BAL_CHG"));
}

double AllowancesApportionedAway(const Row& trade) {
  if (!DeclaresPartOfProfit(trade)) return 0;
  // A claim of 7000 against a profit of 6000 loses 1000; against a loss, the whole claim is lost.
  return std::max(trade.Number("C_Y_CLAIM") - std::max(ProfitForAllowances(trade), 0.0), 0.0);
}

double AllowancesUnclaimed(const Row& trade) {
  const double claimed = trade.Number("C_Y_CLAIM");
  // The total of a row that was carried forward may be 0.
  const double left = std::max(trade.Number("TOT_CAP") - trade.Number("CAP_S318") - claimed, trade.Number("CAP_CFWD"));
  // Only profit beyond the present claim has room: with 4000 left over, a profit of 6000 and a
  // claim of 5000, 1000 is unclaimed.
  return CutToWhole(std::max(std::min(left, ProfitForAllowances(trade) - claimed), 0.0));
}

/// `section` ends the columns of one kind of losses; `used` of it goes elsewhere.
static double ClaimOfLosses(const Row& trade, const char* claim, const QString& section, double used = 0) {
  double parts = 0;
  // A row with none of these columns filled gives nothing to measure the claim by, so it stands.
  // An entered 0 counts as filled and brings the claim down to 0.
  bool isNamed = !trade.IsEmpty("TO2LOSS" + section);
  for (const QString part : {"LOSSES_", "CY_LOSS", "CY_318_"}) {
    parts += trade.Number(part + section);
    isNamed |= !trade.IsEmpty(part + section);
  }
  const double claimed = trade.Number(claim);
  if (!isNamed) return claimed;
  // The total of a row that was carried forward may be 0.
  return std::min(claimed, std::max(0.0, std::max(parts, trade.Number("TO2LOSS" + section)) - used));
}

double LossAgainstOtherIncome(const Row& trade) { return ClaimOfLosses(trade, "TOT_LOSS2", "307"); }
double LossOfYearAgainstProfit(const Row& trade) {
  // Other income has first call on the losses, so none is used twice. With losses of 5000,
  // TOT_LOSS2 3000 and CYCLAIM307 4000, this gives 2000, and LossesClaimedInExcess counts the
  // other 2000.
  return ClaimOfLosses(trade, "CYCLAIM307", "307", LossAgainstOtherIncome(trade));
}
double LossBroughtForwardClaimed(const Row& trade) { return ClaimOfLosses(trade, "CYCLAIM309", "309"); }
double LossOfEarlierYearsClaimed(const Row& trade) {
  // The claim is met from these two columns first; only what goes beyond them is of earlier years.
  return std::max(0.0, LossBroughtForwardClaimed(trade) - trade.Number("CY_LOSS309") - trade.Number("CY_318_309"));
}
double LossesClaimedInExcess(const Row& trade) {
  return trade.Number("TOT_LOSS2") + trade.Number("CYCLAIM307") + trade.Number("CYCLAIM309") -
         LossAgainstOtherIncome(trade) - LossOfYearAgainstProfit(trade) - LossBroughtForwardClaimed(trade);
}

double LossBroughtForwardUnclaimed(const Row& trade) {
  const double left = trade.Number("LOSSES_309") - trade.Number("CYCLAIM309") - trade.Number("LOSS_CB309");
  // Counts the allowances that take effect and also those still unclaimed, so that losses are
  // offered only the profit that all of them leave.
  const double allowances = trade.Number("C_Y_CLAIM") - AllowancesApportionedAway(trade) + AllowancesUnclaimed(trade);
  const double losses = LossOfYearAgainstProfit(trade) + LossBroughtForwardClaimed(trade);
  return CutToWhole(std::max(std::min(left, ProfitForAllowances(trade) - allowances - losses), 0.0));
}

bool DealsInLand(const Row& trade) { return trade.Logical("DLAND"); }
double DevelopmentLandProfit(const Row& trade) { return DealsInLand(trade) ? trade.Number("DLANDINC") : 0; }

bool IsFarming(const Row& trade) { return trade.Text("TYPE").contains("farm", Qt::CaseInsensitive); }

QStringList ReturnsWithAccounts() {
  QStringList returns = QStringList{"1998/1999", "1999/2000", "2000/2001"} + YearsOfReturnsFrom(2001);
  // Drops whatever YearsOfReturnsFrom puts last; if it gave no years, "2000/2001" would go
  // instead.
  returns.removeLast();
  return returns;
}

bool IsArtistsExemption(const Row& row) { return row.Text("SOURCE") == "Artists Exemption"; }
bool IsOfWoodlandsOrStallions(const Row& row) {
  return row.Text("SOURCE") == "Woodlands" || row.Text("SOURCE") == "Stallion Fees";
}
