#include "facts/trades.h"

double ShareOfTrade(const Row& trade, const char* mark) {
  const double share = trade.Number("APP_AMT");
  return trade.Logical("APPORTION") && trade.Logical(mark) && share > 0 ? share : 1;
}

double ApportionedProfit(const Row& trade) {
  return (trade.Number("ADJ_PROFIT") - trade.Number("BAL_CHG")) * ShareOfTrade(trade, "APP_PRO");
}

bool DealsInLand(const Row& trade) { return trade.Logical("DLAND"); }
double DevelopmentLandProfit(const Row& trade) { return DealsInLand(trade) ? trade.Number("DLANDINC") : 0; }

bool IsArtistsExemption(const Row& row) { return row.Text("SOURCE") == "Artists Exemption"; }
