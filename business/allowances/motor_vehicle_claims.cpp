/*
 * Computes the year's claim, balancing figures and closing value of a vehicle and stores them in
 * its row. ComputeMotorVehicle clears stale columns, settles the cars sold out of the row as
 * numbered sets, and then works out the row itself, either as a whole vehicle or as one partly
 * disposed of. Amounts in Figures are before private use, which comes off as they are stored. A
 * limit of 0 means no limit throughout, and car limits reach the claim through the allowed cost.
 */
#include "business/allowances/claims.h"
#include "business/car_limits.h"

namespace {

const QDate kStraightLineFrom(2001, 1, 1);

struct Figures {
  double allowedCost = 0;
  double proceeds = 0;  // as far as they count
  double claim = 0;
  double carriedForward = 0;
  Balance balance{};
};

bool IsSecondHand(const Row& vehicle) { return vehicle.Text("SECONDH") == "Y"; }

double LimitOf(const Row& vehicle, int yr1) {
  return IsRestrictedCar(vehicle) ? CapitalCostLimit(vehicle.Date("DAT_ACQ"), IsSecondHand(vehicle), yr1) : 0;
}

/// Of a car that cost more than the limit, proceeds count in the same proportion.
double RestrictedProceeds(double proceeds, double limit, double cost) {
  // With a limit of 20000 and a cost of 40000, proceeds of 10000 count as 5000. The test also
  // keeps a cost of 0 out of the division.
  return limit > 0 && cost > limit ? proceeds * limit / cost : proceeds;
}

/// Where none was entered, no grant is known to have come off it.
double OriginalCost(const Row& vehicle) { return vehicle.Number(vehicle.Number("COSTORIG") > 0 ? "COSTORIG" : "COST"); }

/// The cost on which allowances are given. Grants for a dear new car come off the limit.
double AllowedCost(const Row& vehicle, int yr1) {
  const double limit = LimitOf(vehicle, yr1), original = OriginalCost(vehicle), cost = vehicle.Number("COST");
  if (limit == 0) return cost;
  const double grants = original - cost;
  // With a limit of 22000, an original cost of 30000 and a cost of 27000, grants are 3000 and
  // 19000 is allowed. The clamp stops grants above the limit from giving a negative cost, and a
  // cost above the original from raising the limit.
  if (!IsSecondHand(vehicle) && original >= limit) return std::clamp(limit - grants, 0.0, limit);
  return std::min(limit, cost);
}

Figures OfWholeVehicle(const Row& vehicle, const AccountingYear& year) {
  const QDate acquired = vehicle.Date("DAT_ACQ");
  const bool isNew = IsNewVehicle(vehicle, year);
  Figures figures{.allowedCost = AllowedCost(vehicle, year.yr1)};
  const double value = isNew || acquired > year.end ? figures.allowedCost : vehicle.Number("WDV");
  if (!IsDisposed(vehicle)) {
    // For vehicles acquired from 2001 the rate applies to the allowed cost each year; for earlier
    // ones and taxis, to the value that is left.
    const bool isStraightLine = acquired >= kStraightLineFrom && !vehicle.Logical("TAXI");
    const double base = isStraightLine ? figures.allowedCost : value;
    const double yearly = year.IsInUse(acquired) ? base * RateOfVehicle(vehicle) / 100 : 0;
    // The cap keeps the value from going below 0: 20% of 10000 is 2000, but with 1500 left only
    // 1500 is claimed.
    figures.claim = std::min(year.ByMonths(yearly) * year.ShortYearShareOfMonths(), value);
  } else if (!isNew) {
    // Not reached by a vehicle that came and went in the same year, whose proceeds and balance
    // stay 0.
    figures.proceeds =
        RestrictedProceeds(vehicle.Number("A_PROCDS"), LimitOf(vehicle, year.yr1), OriginalCost(vehicle));
    figures.balance = BalanceOf(figures.proceeds, value, figures.allowedCost - value);
  }
  figures.carriedForward = value - figures.claim;  // of a vehicle that has gone, the value with which it went
  return figures;
}

/// What stays of a row loses a fifth of its value, taxis two.
Figures OfPartialDisposal(Row& vehicle, const AccountingYear& year) {
  Figures figures;
  if (!IsRestrictedCar(vehicle)) {
    if (IsNewVehicle(vehicle, year)) vehicle.Set("WDVP", vehicle.Number("COSTP"));
    figures.proceeds = vehicle.Number("A_PROCDSP");
    figures.balance =
        BalanceOf(figures.proceeds, vehicle.Number("WDVP"), vehicle.Number("COSTP") - vehicle.Number("WDVP"));
  }
  // The sets' values must be stored by now, which ComputeDisposalSets does. Of 10000 with 5000
  // gone, 5000 is left: 4000 goes forward and 1000 is claimed, or 3000 and 2000 for a taxi.
  const double left = std::max(vehicle.Number("WDV") - vehicle.Number("WDVP") - SumOfSets(vehicle, "WDVP"), 0.0);
  figures.carriedForward = left * (vehicle.Logical("TAXI") ? 60 : 80) / 100;
  figures.claim = left - figures.carriedForward;
  return figures;
}

/// Clears what doesn't apply to the vehicle as it now is.
void Tidy(Row& vehicle) {
  const QDate acquired = vehicle.Date("DAT_ACQ");
  if (acquired < kSecondHandCountsFrom || acquired >= kStraightLineFrom || !IsRestrictedCar(vehicle))
    vehicle.Set("SECONDH", "N");
  if (!IsDisposed(vehicle)) vehicle.Clear("DAT_GONE");
  if (kMotorVehicles.IsStillHeld(vehicle)) vehicle.Set("A_PROCDS", 0);
  // The parts of a restricted car are kept in the numbered sets, so the row's own part columns are
  // emptied for it.
  if (!kMotorVehicles.IsPartlyDisposed(vehicle) || IsRestrictedCar(vehicle))
    SetToZero(vehicle, {"COSTP", "WDVP", "A_PROCDSP"});
  if (HasDisposalSets(vehicle)) return;
  for (int set = 1; set <= kDisposalSets; ++set) {
    for (const char* column : {"COSTP", "DACQP", "WDVP", "A_PROCDSP"}) vehicle.Clear(column + QString::number(set));
  }
}

void StoreRestrictedCost(Row& vehicle, const AccountingYear& year) {
  const QDate acquired = vehicle.Date("DAT_ACQ");
  const bool came = IsNewVehicle(vehicle, year), went = year.Holds(vehicle.Date("DAT_GONE"));
  const double limit = (came || went) && IsRestrictedCar(vehicle)
                           ? RestrictedCostLimit(acquired, IsSecondHand(vehicle), !went, year.yr1)
                           : 0;
  const double cost = kMotorVehicles.IsPartlyDisposed(vehicle) ? vehicle.Number("COSTP") + SumOfSets(vehicle, "COSTP")
                                                               : vehicle.Number("COST");
  vehicle.Set("SOLD", MovementCode(came, went));
  vehicle.Set("RES_COST", limit == 0 ? cost : std::min(limit, cost));
  vehicle.Set("DISPCOST", cost);
}

}  // namespace

bool IsNewVehicle(const Row& vehicle, const AccountingYear& year) {
  const bool isPart = kMotorVehicles.IsPartlyDisposed(vehicle);  // its whole cost counts
  const double cost = isPart ? vehicle.Number("COST") : AllowedCost(vehicle, year.yr1);
  return year.IsNew(vehicle.Date("DAT_ACQ"), vehicle.Number("WDV"), cost);
}

double RateOfVehicle(const Row& vehicle) {
  return vehicle.Logical("TAXI") ? 40 : vehicle.Date("DAT_ACQ") < kEighthsFrom ? 20 : kEighthsRate;
}

// Also run from the entry form while the sets are being typed, so it must bear being repeated on a
// row that already holds its results.
void ComputeDisposalSets(Row& vehicle, const AccountingYear& year) {
  const double privately = vehicle.Number("PRIV_USE");
  for (int set = 1; set <= kDisposalSets; ++set) {
    const auto of = [set](const char* column) { return column + QString::number(set); };
    const QDate acquired = vehicle.Date(of("DACQP"));
    const double cost = vehicle.Number(of("COSTP")), value = vehicle.Number(of("WDVP"));
    const double limit = DisposalSetLimit(acquired, vehicle.Text(of("SECONDH")) == "Y", year.yr1);
    const double allowed = limit == 0 ? cost : std::min(limit, cost);
    Balance balance;
    if (year.IsNew(acquired, value, allowed))
      vehicle.Set(of("WDVP"), allowed);
    else
      balance = BalanceOf(RestrictedProceeds(vehicle.Number(of("A_PROCDSP")), limit, cost), value, allowed - value);
    vehicle.Set(of("BAL_ALLP"), NetOfPrivateUse(privately, balance.allowance));
    // Roll over cancels the charge only; an allowance is still stored.
    vehicle.Set(of("BAL_CHGP"), vehicle.Text(of("ROLLOVERP")) == "Y" ? 0 : NetOfPrivateUse(privately, balance.charge));
  }
}

void ComputeMotorVehicle(Row& vehicle, const AccountingYear& year) {
  Tidy(vehicle);
  // After Tidy, so that cleared sets count for nothing, and before the row's own figures, which
  // subtract the sets' WDVP.
  ComputeDisposalSets(vehicle, year);
  const bool isPart = kMotorVehicles.IsPartlyDisposed(vehicle);
  const Figures figures = isPart ? OfPartialDisposal(vehicle, year) : OfWholeVehicle(vehicle, year);
  const double privately = vehicle.Number("PRIV_USE");
  const bool cameAndWent = !kMotorVehicles.IsStillHeld(vehicle) && IsNewVehicle(vehicle, year);
  vehicle.Set("CAP_COST", figures.allowedCost);
  if (!cameAndWent) vehicle.Set("COSTALOW", figures.allowedCost);
  vehicle.Set("C_Y_CLAIM", NetOfPrivateUse(privately, figures.claim));
  vehicle.Set("WDV_FD", figures.carriedForward);
  // The sets' balances already have private use taken off, so only the row's own are netted;
  // netting the sum would take it off twice.
  vehicle.Set("BAL_ALL", NetOfPrivateUse(privately, figures.balance.allowance) + SumOfSets(vehicle, "BAL_ALLP"));
  vehicle.Set("BAL_CHG", NetOfPrivateUse(privately, figures.balance.charge) + SumOfSets(vehicle, "BAL_CHGP"));
  vehicle.Set("R_PROCDS", figures.proceeds);
  vehicle.Set("DISPWDV", isPart ? vehicle.Number("WDVP") + SumOfSets(vehicle, "WDVP") : figures.carriedForward);
  vehicle.Set("ACTPROCEED", vehicle.Number("A_PROCDS") + vehicle.Number("A_PROCDSP") + SumOfSets(vehicle, "A_PROCDSP"));
  bool isRolledOver = false;
  for (int set = 1; set <= kDisposalSets; ++set)
    isRolledOver |= vehicle.Text("ROLLOVERP" + QString::number(set)) == "Y";
  // Tidy leaves the roll over ticks of unused sets as they were, so ticks alone don't count.
  vehicle.Set("ROLL_OVER", isRolledOver && HasDisposalSets(vehicle) ? "Y" : "N");
  StoreRestrictedCost(vehicle, year);
}
