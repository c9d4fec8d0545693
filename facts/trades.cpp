#include "facts/trades.h"

#include "common/numbers.h"

bool HasCeased(const Row& trade) { return trade.Logical("CESS"); }

double ShareOfTrade(const Row& trade, const char* mark) {
  const double share = trade.Number("APP_AMT");
  return trade.Logical("APPORTION") && trade.Logical(mark) && share > 0 ? share : 1;
}

double ApportionedProfit(const Row& trade) {
  return (trade.Number("ADJ_PROFIT") - trade.Number("BAL_CHG")) * ShareOfTrade(trade, "APP_PRO");
}

static bool DeclaresPartOfProfit(const Row& trade) { return ShareOfTrade(trade, "APP_PRO") < 1; }

double ProfitForAllowances(const Row& trade) {
  if (!DeclaresPartOfProfit(trade)) return trade.Number("ADJ_PROFIT");
  return RoundToCents(ApportionedProfit(trade) + trade.Number("BAL_CHG"));
}

double AllowancesApportionedAway(const Row& trade) {
  if (!DeclaresPartOfProfit(trade)) return 0;
  return std::max(trade.Number("C_Y_CLAIM") - std::max(ProfitForAllowances(trade), 0.0), 0.0);
}

double AllowancesUnclaimed(const Row& trade) {
  const double claimed = trade.Number("C_Y_CLAIM");
  const double left = std::min(trade.Number("TOT_CAP") - trade.Number("CAP_S318"), ProfitForAllowances(trade));
  return std::max(left - claimed, 0.0);
}

bool DealsInLand(const Row& trade) { return trade.Logical("DLAND"); }
double DevelopmentLandProfit(const Row& trade) { return DealsInLand(trade) ? trade.Number("DLANDINC") : 0; }

bool IsFarming(const Row& trade) { return trade.Text("TYPE").contains("farm", Qt::CaseInsensitive); }

bool IsArtistsExemption(const Row& row) { return row.Text("SOURCE") == "Artists Exemption"; }
