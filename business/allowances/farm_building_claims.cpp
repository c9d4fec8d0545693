/*
 * Works out the wear and tear and the free depreciation of one farm building and writes the
 * results into its row. RecalculateFarmBuilding derives what is available from date, category and
 * cost; ComputeFarmBuilding takes the year's claim and the value carried forward from those
 * fields, so it needs them filled first. Dated tables give the percentages and limits by day of
 * purchase.
 */
#include "business/allowances/claims.h"
#include "business/car_limits.h"
#include "common/numbers.h"

namespace {

// A figure that holds from its day until the day of the next row, so rows stand in order of date:
// a purchase on 1 April 1989 falls under the row of 31 March and gets 0.
struct DatedFigure {
  QDate from;
  int figure;
};

// A purchase on the days around a change gets nothing.
// clang-format off
const DatedFigure kPercents[] = {
    {{},            100}, {{1989, 3, 31}, 0},
    {{1989, 4, 2},  50},  {{1991, 3, 31}, 0},
    {{1991, 4, 2},  25},  {{1992, 3, 31}, 0}};
const DatedFigure kPollutionPercents[] = {
    {{},            100}, {{1989, 3, 31}, 0},
    {{1989, 4, 2},  50},  {{1993, 3, 31}, 0},
    {{1997, 4, 7},  50},  {{1998, 4, 5},  0},
    {{1998, 4, 7},  50},  {{2000, 4, 5},  0},
    {{2000, 4, 7},  50}};
const DatedLimit kPollutionLimits[] = {
    {{},            0},
    {{1997, 4, 7},  10000}, {{1998, 4, 5}, 0},
    {{1998, 4, 7},  15000}, {{2000, 4, 5}, 0},
    {{2000, 4, 7},  25000}};
// clang-format on

/// From this day on the free depreciation of pollution control is spread over the years, unless the user asks for it.
const QDate kSpreadFrom(2000, 4, 6);

/// RATE has two decimals only.
double RateOf(const Row& asset) { return asset.Number("RATE") == 33.33 ? 33.333 : asset.Number("RATE"); }

bool IsPollutionControl(const Row& asset) { return asset.Integer("CATEG") == PollutionControl; }

/// The part of the cost of pollution control that is free depreciation.
double FreePart(const Row& asset, int yr1) {
  const QDate bought = asset.Date("PUR_DATE");
  const double limit = std::max(PollutionControlLimit(bought, yr1), bought.year() >= 2006 ? 50000.0 : 0.0);
  return std::min(asset.Number("COST") / 2, limit);
}

double YearlyClaim(const Row& asset, int yr1) {
  const double cost = asset.Number("COST"), rate = RateOf(asset) / 100;
  if (!IsPollutionControl(asset)) return cost * rate;
  const double free = FreePart(asset, yr1);
  // With a cost of 100,000, a free part of 50,000 and a rate of 15 this is the lesser of 7,500 and
  // 50,000.
  if (asset.Date("PUR_DATE") >= kSpreadFrom) return std::min((cost - free) * rate, free);
  return (cost - (IsNewAsset(asset) ? free : asset.Number("FREE_YR1"))) * rate;
}

double ClaimOf(const Row& asset, const AccountingYear& year) {
  if (!kFarmBuildings.IsStillHeld(asset)) return 0;
  // A sale in part is tested before FD_TEMP, so its claim is worked out on the cost that remains
  // and cannot exceed the wear and tear left after TRANSFERP.
  if (kFarmBuildings.IsPartlyDisposed(asset)) {
    const double ofRest = (asset.Number("COST") - asset.Number("COSTP")) * RateOf(asset) / 100;
    return std::max(std::min(ofRest, asset.Number("TAX_WDV") - asset.Number("TRANSFERP")), 0.0);
  }
  if (asset.Number("FD_TEMP") > 0) return asset.Number("FD_TEMP");
  return std::max(std::min(year.ByMonths(YearlyClaim(asset, year.yr1)), asset.Number("TAX_WDV")), 0.0);
}

}  // namespace

int FreeDepreciationPercent(int category, QDate bought) {
  return (category == PollutionControl ? RowOfDay(kPollutionPercents, bought) : RowOfDay(kPercents, bought))->figure;
}

double PollutionControlLimit(QDate bought, int yr1) {
  return ConvertPuntLimit(yr1, RowOfDay(kPollutionLimits, bought)->punts);
}

void RecalculateFarmBuilding(Row& asset, const AccountingYear& year, bool isClaimTyped) {
  const QDate bought = asset.Date("PUR_DATE");
  const double cost = asset.Number("COST");
  const bool isNew = year.IsNew(bought, IsNewAsset(asset) ? cost : FarmValueAtStart(asset), cost);
  asset.Set("NEW_SH", isNew ? "Y" : "N");
  asset.Set("RESTRICT", FreeDepreciationPercent(asset.Integer("CATEG"), bought));
  // Other assets keep the available amounts they have; from here on new pollution control has its
  // cost split into two parts that add up to it.
  if (!IsPollutionControl(asset) || !IsNewAsset(asset)) return;
  const double free = RoundHalfUp(FreePart(asset, year.yr1), 2);
  asset.Set("FD_WDV", free);
  asset.Set("TAX_WDV", cost - free);
  if (!isClaimTyped) asset.Set("FD_TEMP", bought < kSpreadFrom ? free : RoundHalfUp(YearlyClaim(asset, year.yr1), 2));
}

void ComputeFarmBuilding(Row& asset, const AccountingYear& year) {
  const bool isPart = kFarmBuildings.IsPartlyDisposed(asset);
  // The part figures are cleared before they are subtracted below, so amounts left from an earlier
  // choice of partial disposal do not reduce the values.
  if (!isPart) SetToZero(asset, {"COSTP", "AMT_CLAIMP", "TRANSFERP"});
  asset.Set("PROCEEDSP", isPart ? asset.Number("PROCEEDS") : 0);
  asset.Set("AMT_TRANS", asset.Number("AMT_CLAIMP") + asset.Number("TRANSFERP"));

  const double share = year.ShortYearShare(), claim = ClaimOf(asset, year) * share, free = asset.Number("FD_TEMP");
  const double wearLeft = asset.Number("TAX_WDV") - asset.Number("TRANSFERP");
  const double freeLeft = asset.Number("FD_WDV") - asset.Number("AMT_CLAIMP") - YearOneStillAvailable(asset);
  // A claim of free depreciation comes off both amounts together: 50,000 + 50,000 - 7,500 leaves
  // 92,500. Without one, the unclaimed free part is carried on for pollution control and dropped
  // for other categories.
  const double left =
      free > 0 ? wearLeft + freeLeft - free : wearLeft - claim + (KeepsFreeDepreciation(asset) ? freeLeft : 0);
  asset.Set("C_Y_CLAIM", claim);
  // Zero beside a claim of free depreciation, so that WT_TEMP and FD_TEMP do not both hold the
  // same claim.
  asset.Set("WT_TEMP", free > 0 ? 0 : claim);
  asset.Set("T_WDV", kFarmBuildings.IsStillHeld(asset) ? std::max(left, 0.0) : 0);
  asset.Set("AMT_CLAIM", (free > 0 ? free : claim) * share);
  asset.Set("TRANSFER", asset.Number(free > 0 ? "TAX_WDV" : "FD_WDV"));
}

// Tells how much of FREE_YR1 is still contained in FD_WDV, by what the three amounts exceed the
// cost. With a cost of 100, TAX_WDV 60 and FREE_YR1 30, an FD_WDV of 40 gives 30 and one of 10
// gives 0.
double YearOneStillAvailable(const Row& asset) {
  const double yearOne = asset.Number("FREE_YR1");
  const double aboveCost = asset.Number("TAX_WDV") + asset.Number("FD_WDV") + yearOne - asset.Number("COST");
  return std::max(std::min(RoundHalfUp(aboveCost, 2), yearOne), 0.0);
}

// Year one is taken out where it is still included, so both cases of that example give 70.
double FarmValueAtStart(const Row& asset) {
  return asset.Number("TAX_WDV") + asset.Number("FD_WDV") - YearOneStillAvailable(asset);
}

bool KeepsFreeDepreciation(const Row& asset) { return IsPollutionControl(asset); }
