#include "business/allowances/claims.h"

namespace {

bool IsOnStraightLine(const Row& asset) { return asset.Integer("DEP_TYP") == 1; }

/// Since 1997 plant on a reducing balance goes in equal parts of its value of 6 April 1996. What was bought since April
/// 1992 needs none: it goes in equal parts of its cost.
bool GoesByValueOf1996(const Row& asset, int yr1) { return yr1 >= 1997 && IsPlant(asset) && !IsOnStraightLine(asset); }

bool IsBoughtSince1992(const Row& asset) {
  return IsNewAsset(asset) || asset.Text("POST1_4_92") == "Y" || asset.Text("POST2001") == "Y";
}

/// A year's wear and tear of what is still held, before any limit.
double YearlyClaim(const Row& asset, int yr1) {
  if (asset.Logical("POOL")) return asset.Number("POOLTWDV") * kPoolRate / 100;
  const bool goesByValueOf1996 = GoesByValueOf1996(asset, yr1);
  const bool goesByCost =
      IsOnStraightLine(asset) || (goesByValueOf1996 && asset.Number("SLCOST_WT") == 0 && IsBoughtSince1992(asset));
  const double base = goesByCost ? asset.Number("COST") - asset.Number("COSTP")
                                 : asset.Number(goesByValueOf1996 ? "SLCOST_WT" : "TAX_WDV") - asset.Number("TAX_WDVP");
  return std::max(base, 0.0) * asset.Number("RATE") / 100;
}

Balance BalanceOfDisposal(const Row& asset) {
  if (!IsDisposed(asset)) return {};
  const bool isPart = kWearAndTear.IsPartlyDisposed(asset);
  const double cost = asset.Number(isPart ? "COSTP" : "COST"), left = asset.Number(isPart ? "TAX_WDVP" : "TAX_WDV");
  return cost < left ? Balance() : BalanceOf(asset.Number(isPart ? "PROCEEDSP" : "PROCEEDS"), left, cost - left);
}

/// The value carried forward loses the whole claim, also its private share.
void Store(Row& asset, double left, double claim, Balance balance, double privately) {
  asset.Set("TAXWDV_FWD", left - claim);
  asset.Set("C_Y_CLAIM", NetOfPrivateUse(privately, claim));
  asset.Set("BAL_ALL", NetOfPrivateUse(privately, balance.allowance));
  asset.Set("BAL_CHG", NetOfPrivateUse(privately, balance.charge));
}

double ValueStillHeld(const Row& asset) {
  if (!kWearAndTear.IsStillHeld(asset)) return 0;
  return std::max(asset.Number("TAX_WDV") - (IsDisposed(asset) ? asset.Number("TAX_WDVP") : 0), 0.0);
}

}  // namespace

bool LacksValueOf1996(const Row& asset, const AccountingYear& year) {
  return GoesByValueOf1996(asset, year.yr1) && !asset.Logical("POOL") && !IsBoughtSince1992(asset) &&
         asset.Number("SLCOST_WT") == 0 && ValueStillHeld(asset) > 0;
}

void ComputeWearAndTear(Row& asset, const AccountingYear& year) {
  if (IsNewAsset(asset)) asset.Set("TAX_WDV", asset.Number("COST"));
  if (!kWearAndTear.IsPartlyDisposed(asset)) SetToZero(asset, {"COSTP", "TAX_WDVP", "PROCEEDSP"});
  const double left = ValueStillHeld(asset), whole = year.ByMonths(YearlyClaim(asset, year.yr1));
  // The last of a value is written off whole, even in the short year.
  const double claim = std::min(whole, left) * (asset.Number("TAX_WDV") > whole ? year.ShortYearShareOfMonths() : 1);
  Store(asset, left, claim, BalanceOfDisposal(asset), IsPlant(asset) ? asset.Number("PRIV_USE") : 0);
}

void ComputeWearAndTear2003(Row& asset, const AccountingYear& year) {
  const QDate bought = asset.Date("DATEAQ");
  const bool isNew = year.IsNew(bought, asset.Number("TAX_WDV"), asset.Number("COST"));
  asset.Set("NEW_SH", isNew ? "Y" : "N");
  if (isNew || bought > year.end) asset.Set("TAX_WDV", asset.Number("COST"));
  const double left = ValueStillHeld(asset);
  const double yearly = year.IsInUse(bought) ? asset.Number("COST") * kEighthsRate / 100 : 0;
  const double claim = std::min(year.ByMonths(yearly), left);
  Balance balance = BalanceOfDisposal(asset);
  if (asset.Text("ROLL_OVER") == "Y") balance.charge = 0;
  Store(asset, left, claim, balance, asset.Number("PRIV_USE"));
}
