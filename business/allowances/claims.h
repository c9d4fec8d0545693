#pragma once

#include "business/allowances/registers.h"

// What saving an asset works out: the claim of the year, the value carried forward, and what a disposal comes to. Each
// starts from what was typed, so that saving again changes nothing. Whether a charge is rolled over is asked
// afterwards.

// Wear and tear: rows of ASSET_DB.

/// Assets acquired from this day on get an eighth of their cost a year.
inline const QDate kEighthsFrom(2002, 12, 4);
inline constexpr double kEighthsRate = 12.5;
inline constexpr double kPoolRate = 20;

void ComputeWearAndTear(Row& asset, const AccountingYear& year);
/// Older plant claims on its value of 6 April 1996. This one has none, nor a tick that would make it newer plant, and
/// so claims nothing.
bool LacksValueOf1996(const Row& asset, const AccountingYear& year);
void ComputeWearAndTear2003(Row& asset, const AccountingYear& year);

// Free depreciation: rows of FREE_DB.

inline bool TakesInitialAllowance(const Row& asset) { return asset.Text("INIT_ALL") == "Y"; }
/// Of the stored claim.
inline double WearAndTearOfFreeAsset(const Row& asset) {
  return asset.Number(asset.Text("POST1_4_92") == "Y" ? "C_Y_CLAIM" : "WT_TEMP");
}

/// Since 1996 plant has one rate of wear and tear; nothing for other assets and earlier years.
std::optional<double> FixedRateOfPlant(const Row& asset, const AccountingYear& year);
/// The wear and tear that is claimed when no amount is asked for, without its private share.
double ProposedClaim(const Row& asset, const AccountingYear& year);
/// `claimsMinimum` is asked when `wanted` is just the wear and tear of the year, of plant that is also used privately.
void ComputeFreeDepreciation(Row& asset, const AccountingYear& year, std::optional<double> wanted,
                             const std::function<bool()>& claimsMinimum);

struct ValuesLeft {
  double free = 0;
  double wear = 0;
};
/// What is available after the stored claim, its private share included, and without the part that was sold. Wear and
/// tear beyond what was left of it comes out of the free depreciation.
ValuesLeft ValuesAfterClaim(const Row& asset);

// Motor vehicles: rows of MOTOR_DB.

/// Starts from its allowable cost, whatever was typed as its value.
bool IsNewVehicle(const Row& vehicle, const AccountingYear& year);
/// In per cent a year.
double RateOfVehicle(const Row& vehicle);
/// Restricted cars that are sold out of a row are named one by one.
inline bool HasDisposalSets(const Row& vehicle) {
  return kMotorVehicles.IsPartlyDisposed(vehicle) && IsRestrictedCar(vehicle);
}
/// The balancing figures of the cars that were sold out of a row, net of private use and of what is rolled over.
void ComputeDisposalSets(Row& vehicle, const AccountingYear& year);
void ComputeMotorVehicle(Row& vehicle, const AccountingYear& year);

// Farm buildings: rows of FARM_DB.

enum FarmCategory { FarmBuilding, SpecifiedWorks, OtherWorks, Fences, PollutionControl, GroupedAsset };

/// So many per cent of the cost may be claimed at once.
int FreeDepreciationPercent(int category, QDate bought);
/// The most free depreciation that works for pollution control get, in the currency of the tax year.
double PollutionControlLimit(QDate bought, int yr1);
/// What follows from category, cost and date of purchase. `isClaimTyped`: FD_TEMP is the user's, and none is proposed.
void RecalculateFarmBuilding(Row& asset, const AccountingYear& year, bool isClaimTyped);
void ComputeFarmBuilding(Row& asset, const AccountingYear& year);

/// So much of the first year's free depreciation still stands among what is available. A row that was carried forward
/// has none of it; one that was entered with its whole cost has all.
double YearOneStillAvailable(const Row& asset);
/// Wear and tear and free depreciation together, before the year's claim and disposal.
double FarmValueAtStart(const Row& asset);
/// A claim of wear and tear gives up the free depreciation, but for pollution control: there it is a part of the cost
/// that gets no other allowance.
bool KeepsFreeDepreciation(const Row& asset);
