/*
 * Works out what an asset with free depreciation claims for the year and what value remains, and
 * writes both into its row. ComputeFreeDepreciation tidies the row, settles the claim, and then
 * stores disposal and closing values, which are worked out from the columns just set rather than
 * from passed figures. That makes the order binding, as the closing values rely on C_Y_CLAIM,
 * FD_TEMP and PRIV_FLAG. ProposedClaim gives the default claim without touching the caller's row.
 */
#include "business/allowances/claims.h"
#include "common/numbers.h"

namespace {

// What is still available, without the part that was sold.
double FreeLeft(const Row& asset) { return std::max(asset.Number("AMT_CLAIM") - asset.Number("AMT_CLAIMP"), 0.0); }
double WearLeft(const Row& asset) { return std::max(asset.Number("TRANSFER") - asset.Number("TRANSFERP"), 0.0); }

/// What the stored claim takes off the asset.
double GrossClaim(const Row& asset) {
  const double claim = asset.Number("C_Y_CLAIM");
  // PRIV_FLAG says that private use has been taken off the stored claim, so it is grossed up
  // before it is set against values, which are kept in full.
  return asset.Logical("PRIV_FLAG") ? GrossOfPrivateUse(asset.Number("PRIV_USE"), claim) : claim;
}

struct Claim {
  double amount = 0;
  double free = 0;  // of the amount; the rest is wear and tear
  bool isNetOfPrivateUse = false;
};

/// An amount that the user asks for is free depreciation. Only where it stands for the minimum, a year's wear and tear,
/// does it first use up the wear and tear that is left.
Claim ClaimOf(const Row& asset, const AccountingYear& year, double wanted, const std::function<bool()>& claimsMinimum) {
  const double wear = IsPlant(asset) ? asset.Number("SLCOST_WT") : WearLeft(asset);
  const double free = IsPlant(asset) ? asset.Number("SLCOST_FD") : FreeLeft(asset);
  const double available = FreeLeft(asset) + WearLeft(asset);
  if (free <= 0) return {std::min(wanted, available), std::min(wanted, FreeLeft(asset))};

  const double amount = std::min(wanted, FreeLeft(asset));
  const double beyondWear = std::max(amount - wear, 0.0);
  const double minimum = RoundHalfUp(year.ByMonths((free + wear) * asset.Number("RATE") / 100), 2);
  const double privately = IsPlant(asset) ? asset.Number("PRIV_USE") : 0;
  // With 1000 free, 50 wear and tear and RATE 15, a full year's minimum is 157.50, more than 50,
  // so of a claim of 300 the 50 is wear and tear and 250 is free. With 200 wear and tear the
  // minimum is 180, and all 300 is free depreciation.
  if (privately <= 0 || wanted > minimum) return {amount, std::min(minimum, available) > wear ? beyondWear : amount};
  if (wanted < minimum) return {amount, minimum > wear ? beyondWear : amount};

  // Only plant with private use whose wanted amount equals the rounded minimum gets this far, so
  // claimsMinimum is called for no other asset.
  const double ofCost = year.ByMonths((asset.Number("COST") - asset.Number("COSTP")) * asset.Number("RESTRICT") / 100);
  const double allowed = std::min({amount, ofCost, free + wear});
  if (!claimsMinimum()) return {amount, amount, allowed >= minimum};
  if (allowed < minimum && allowed > NetOfPrivateUse(privately, minimum)) return {amount, amount};
  return {amount, minimum > wear ? beyondWear : amount, true};
}

void StoreValuesLeft(Row& asset) {
  const double available = FreeLeft(asset) + WearLeft(asset);
  asset.Set("FD_WDV", ValuesAfterClaim(asset).free);
  asset.Set("T_WDV", kFreeDepreciation.IsStillHeld(asset) ? std::max(available - GrossClaim(asset), 0.0) : 0);
  // The claim has taken all that was left, so the value that StoreDisposal put in TAX_WDV is
  // reset; StoreValuesLeft must therefore run second.
  const bool isWrittenOff = !IsPlant(asset) && available > 0 && asset.Number("FD_TEMP") == available;
  if (isWrittenOff) asset.Set("TAX_WDV", 0);
}

/// TAX_WDV is the value of what was disposed of; of an asset that is kept, its wear and tear.
void StoreDisposal(Row& asset) {
  const bool isPart = kFreeDepreciation.IsPartlyDisposed(asset);
  const double left = isPart ? asset.Number("AMT_CLAIMP") + asset.Number("TRANSFERP")
                             : asset.Number("AMT_CLAIM") + asset.Number("TRANSFER");
  Balance balance;
  if (IsDisposed(asset))
    balance = BalanceOf(asset.Number(isPart ? "PROCEEDSP" : "PROCEEDS"), left,
                        asset.Number(isPart ? "COSTP" : "COST") - left);
  asset.Set("TAX_WDV", std::max(IsDisposed(asset) ? left : asset.Number("TRANSFER"), 0.0));
  asset.Set("BAL_ALL", NetOfPrivateUse(asset.Number("PRIV_USE"), balance.allowance));
  asset.Set("BAL_CHG", NetOfPrivateUse(asset.Number("PRIV_USE"), balance.charge));
}

/// Clears what doesn't apply to the asset as it now is.
void Tidy(Row& asset, const AccountingYear& year) {
  for (const char* flag : {"NEW_SH", "INIT_ALL", "POST1_4_92"}) asset.Set(flag, "N");
  if (!IsPlant(asset)) asset.Set("PRIV_USE", 0);
  if (const auto rate = FixedRateOfPlant(asset, year)) asset.Set("RATE", *rate);
  if (!IsDisposed(asset)) asset.Clear("DISP_DATE");
  if (kFreeDepreciation.IsStillHeld(asset)) asset.Set("PROCEEDS", 0);
  // FreeLeft and WearLeft subtract these columns, so figures that stayed from an earlier partial
  // disposal would lower the claim.
  if (!kFreeDepreciation.IsPartlyDisposed(asset)) SetToZero(asset, {"COSTP", "AMT_CLAIMP", "TRANSFERP", "PROCEEDSP"});
}

}  // namespace

std::optional<double> FixedRateOfPlant(const Row& asset, const AccountingYear& year) {
  return IsPlant(asset) && year.end >= QDate(1996, 4, 6) ? std::optional(15.0) : std::nullopt;
}

double ProposedClaim(const Row& typed, const AccountingYear& year) {
  Row asset = typed;
  Tidy(asset, year);
  const double yearly =
      RoundHalfUp((asset.Number("SLCOST_FD") + asset.Number("SLCOST_WT")) * asset.Number("RATE") / 100, 2);
  const double claim =
      std::min(year.ByMonths(yearly) * year.ShortYearShareOfMonths(), FreeLeft(asset) + WearLeft(asset));
  return RoundHalfUp(NetOfPrivateUse(asset.Number("PRIV_USE"), claim), 2);
}

void ComputeFreeDepreciation(Row& asset, const AccountingYear& year, std::optional<double> wanted,
                             const std::function<bool()>& claimsMinimum) {
  Tidy(asset, year);
  Claim claim;
  if (kFreeDepreciation.IsStillHeld(asset) && !wanted)
    claim = {.amount = ProposedClaim(asset, year), .isNetOfPrivateUse = asset.Number("PRIV_USE") > 0};
  // An empty optional compares less than 0, so this is false when no amount was given; a wanted 0
  // leaves the empty claim.
  if (kFreeDepreciation.IsStillHeld(asset) && wanted > 0) claim = ClaimOf(asset, year, *wanted, claimsMinimum);
  asset.Set("C_Y_CLAIM", claim.amount);
  asset.Set("FD_TEMP", claim.free);
  asset.Set("WT_TEMP", claim.amount - claim.free);
  asset.Set("PRIV_FLAG", claim.isNetOfPrivateUse);
  StoreDisposal(asset);
  StoreValuesLeft(asset);
}

ValuesLeft ValuesAfterClaim(const Row& asset) {
  // Whatever the claim takes beyond its free part comes from wear and tear, and a shortfall there
  // comes off free depreciation. With 500 free, 100 wear and tear, a gross claim of 250 and
  // FD_TEMP 100, wear is -50, which leaves 350 and 0.
  const double free = asset.Number("FD_TEMP"), wear = WearLeft(asset) - std::max(GrossClaim(asset) - free, 0.0);
  return {std::max(FreeLeft(asset) - free + std::min(wear, 0.0), 0.0), std::max(wear, 0.0)};
}
