#include "business/allowances/carry_registers.h"

#include "business/allowances/claims.h"

namespace {

/// No value falls below 0.
void Reduce(Row& asset, const char* column, double amount) {
  if (amount != 0) asset.Set(column, std::max(asset.Number(column) - amount, 0.0));
}

void ForgetLastYearsClaim(Row& asset) { SetToZero(asset, {"C_Y_CLAIM", "BAL_ALL", "BAL_CHG"}); }

/// A sale in part happens once: what is left goes on as an asset that is held. The original cost falls too, or the part
/// would pass for a grant.
void KeepTheRest(Row& asset, double costOfPart, const char* originalCost, const QStringList& ofThePart) {
  for (const char* cost : {"COST", originalCost}) Reduce(asset, cost, costOfPart);
  asset.Set("DISPOSED", "N");
  asset.Set("CPDISPOSAL", 0);
  asset.Clear("COSTP");
  for (const QString& column : ofThePart) asset.Clear(column);
}

QStringList ColumnsOfDisposalSets() {
  QStringList columns;
  for (int set = 1; set <= kDisposalSets; ++set) {
    for (const char* stem : {"COSTP", "DACQP", "WDVP", "A_PROCDSP", "BAL_CHGP", "BAL_ALLP", "ROLLOVERP", "SECONDH"})
      columns << stem + QString::number(set);
  }
  return columns;
}

/// Plant that was new last year goes on claiming by when it was bought.
void KeepWhenBought(Row& plant, const QString& oldYear) {
  if (!IsNewAsset(plant) || !IsPlant(plant)) return;
  const QDate bought = plant.Date("DATEAQ");
  const int boughtIn = bought.isValid() ? bought.year() : GetCalendarYearOfTaxYear(oldYear);
  plant.Set(boughtIn >= 2001 ? "POST2001" : "POST1_4_92", "Y");
}

}  // namespace

bool CarryWearAndTear(Row& asset, const QString& oldYear) {
  if (!kWearAndTear.IsStillHeld(asset)) return false;
  KeepWhenBought(asset, oldYear);
  const bool isPart = kWearAndTear.IsPartlyDisposed(asset);
  // An asset that nobody opened last year has no closing value; one that is used only privately has no claim.
  if (asset.Number("C_Y_CLAIM") > 0 || asset.Number("TAXWDV_FWD") > 0)
    asset.Set("TAX_WDV", std::max(asset.Number("TAXWDV_FWD"), 0.0));
  else if (isPart)
    Reduce(asset, "TAX_WDV", asset.Number("TAX_WDVP"));
  if (isPart) {
    Reduce(asset, "SLCOST_WT", asset.Number("TAX_WDVP"));
    KeepTheRest(asset, asset.Number("COSTP"), "COSTORIG", {"PROCEEDSP", "TAX_WDVP", "ROLL_OVER"});
  }
  asset.Set("NEW_SH", "N");
  asset.Set("TAXWDV_FWD", 0);
  ForgetLastYearsClaim(asset);
  return true;
}

/// AMT_CLAIM is the free depreciation that is available, TRANSFER the wear and tear.
bool CarryFreeDepreciation(Row& asset) {
  if (!kFreeDepreciation.IsStillHeld(asset)) return false;
  const ValuesLeft left = ValuesAfterClaim(asset);
  asset.Set("AMT_CLAIM", left.free);
  asset.Set("TRANSFER", left.wear);
  if (kFreeDepreciation.IsPartlyDisposed(asset)) {
    asset.Set("TAX_WDV", asset.Get("TRANSFER"));  // it was the value of the part
    KeepTheRest(asset, asset.Number("COSTP"), "COSTORIG",
                {"AMT_CLAIMP", "TRANSFERP", "PROCEEDSP", "DISP_DATE", "ROLL_OVER"});
  }
  SetToZero(asset, {"WT_TEMP", "FD_TEMP"});
  ForgetLastYearsClaim(asset);
  return true;
}

/// FD_WDV is the free depreciation that is available, TAX_WDV the wear and tear.
bool CarryFarmBuilding(Row& asset) {
  if (!kFarmBuildings.IsStillHeld(asset)) return false;
  Reduce(asset, "FD_WDV", YearOneStillAvailable(asset));
  if (kFarmBuildings.IsPartlyDisposed(asset)) {
    Reduce(asset, "FD_WDV", asset.Number("AMT_CLAIMP"));
    Reduce(asset, "TAX_WDV", asset.Number("TRANSFERP"));
    KeepTheRest(asset, asset.Number("COSTP"), "O_COST",
                {"AMT_CLAIMP", "TRANSFERP", "PROCEEDS", "PROCEEDSP", "AMT_TRANS", "DISP_DATE"});
  }
  if (IsNewAsset(asset) && asset.Integer("CATEG") == PollutionControl && asset.Number("FREE_YR1") == 0) {
    asset.Set("FREE_YR1", asset.Get("AMT_CLAIM"));
    asset.Set("AMT_CLAIM", 0);
  }
  const double claim = asset.Number("C_Y_CLAIM");
  if (asset.Number("FD_TEMP") > 0)
    Reduce(asset, "FD_WDV", asset.Number("FD_TEMP"));
  else if (claim > 0 && !KeepsFreeDepreciation(asset))
    asset.Set("FD_WDV", 0);
  if (asset.Number("FD_WDV") == 0) asset.Set("RESTRICT", 0);
  if (asset.Number("WT_TEMP") > 0) {
    for (const char* value : {"TAX_WDV", "TRANSFER"}) Reduce(asset, value, claim);
  } else {
    asset.Set("TRANSFER", 0);
  }
  asset.Set("NEW_SH", "N");
  SetToZero(asset, {"WT_TEMP", "FD_TEMP"});
  ForgetLastYearsClaim(asset);
  return true;
}

bool CarryMotorVehicle(Row& vehicle) {
  if (!kMotorVehicles.IsStillHeld(vehicle)) return false;
  if (!vehicle.IsEmpty("WDV_FD")) vehicle.Set("WDV", std::max(vehicle.Number("WDV_FD"), 0.0));
  Reduce(vehicle, "WDVP", vehicle.Number("C_Y_CLAIM"));
  if (kMotorVehicles.IsPartlyDisposed(vehicle)) {
    const QStringList ofThePart{"WDVP",    "A_PROCDSP", "R_PROCDS",  "ACTPROCEED",
                                "DISPWDV", "DISPCOST",  "ROLL_OVER", "DAT_GONE"};
    KeepTheRest(vehicle, vehicle.Number("COSTP") + SumOfSets(vehicle, "COSTP"), "COSTORIG",
                ofThePart + ColumnsOfDisposalSets());
  }
  vehicle.Clear("SOLD");
  ForgetLastYearsClaim(vehicle);
  return true;
}
