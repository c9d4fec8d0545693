#pragma once

#include "business/business.h"
#include "common/row_lists.h"

/// One of the four registers of assets, and what its rows say about a disposal in the year.
struct AssetRegister {
  const char* table;
  int partialCode;  // in CPDISPOSAL

  bool IsPartlyDisposed(const Row& asset) const;
  /// Nothing of it was disposed of, or only a part.
  bool IsStillHeld(const Row& asset) const;

  std::vector<Row> Assets(const Business& business) const { return business.Rows(table); }
  std::vector<Row> StillHeld(const Business& business) const;
  /// Wholly or in part.
  std::vector<Row> Disposed(const Business& business) const;
};

inline constexpr AssetRegister kWearAndTear{"ASSET_DB", 2};
inline constexpr AssetRegister kFreeDepreciation{"FREE_DB", 2};
inline constexpr AssetRegister kMotorVehicles{"MOTOR_DB", 2};
inline constexpr AssetRegister kFarmBuildings{"FARM_DB", 1};

/// Wholly or in part.
inline bool IsDisposed(const Row& asset) { return asset.Text("DISPOSED") == "Y"; }
inline bool IsPlant(const Row& asset) { return asset.Text("PLANT_MACH") == "Y"; }
/// Bought in the accounting year.
inline bool IsNewAsset(const Row& asset) { return asset.Text("NEW_SH") == "Y"; }
/// A vehicle whose cost is limited: neither a van nor a taxi.
inline bool IsRestrictedCar(const Row& vehicle) { return !vehicle.Logical("VAN") && !vehicle.Logical("TAXI"); }
/// Bought in the accounting year, or sold in it: SOLD of a vehicle or a car.
inline bool CameInYear(const Row& vehicle) { return vehicle.Text("SOLD") == "A" || vehicle.Text("SOLD") == "I"; }
inline bool WentInYear(const Row& vehicle) { return vehicle.Text("SOLD") == "D" || vehicle.Text("SOLD") == "I"; }

/// A vehicle's row can name so many cars that were sold out of it, each in a set of columns ending in its number.
inline constexpr int kDisposalSets = 5;
/// SumOfSets(vehicle, "WDVP") adds WDVP1 to WDVP5.
double SumOfSets(const Row& vehicle, const QString& column);

/// The two rates of wear and tear that the practice has defined; a rate that isn't is empty or 0.
std::array<Value, 2> PracticeRates(const std::shared_ptr<Database>& database);

/// What a disposal comes to: one of the two is 0.
struct Balance {
  double allowance = 0;
  double charge = 0;
};
/// The proceeds against the value that was left; no more is charged than the allowances that were given.
Balance BalanceOf(double proceeds, double valueLeft, double allowancesGiven);

/// CPDISPOSAL in every register but that of farm buildings.
enum Disposal { NoDisposal, CompleteDisposal, PartialDisposal };
/// Sets these amounts of a row to 0: those of a kind of disposal that the asset doesn't have.
void SetToZero(Row& asset, const QStringList& columns);
