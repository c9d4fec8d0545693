/*
 * Supplies the fields, defaults and sums for a vehicle that an employer provides, for windows that
 * keep it in the same columns. CarBenefit picks the rule for a car or a van, then adjusts the
 * result for days abroad, the short year 2001 and reimbursements, in that order. CompleteVehicle
 * writes the outcome back to the row. The rates and the year come from the session, so the same
 * row gives another benefit under another year.
 */
#include "entry/income/car_benefit.h"

#include "common/employment.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "windows/notes.h"

using namespace fields;

static const char* const kCostsBox = "Borne Directly/Indirectly By The Employer:";

FieldList VehicleFields() {
  return {
      Edit("MAKE", "Make && Model:"),
      Edit("YEARMANU", "Year Of Manufacture:"),
      Choice("CAR_TYPE", "Vehicle Type:", {{"Car", "Car"}, {"Other Motor Vehicle", "Oth"}}),
      Tick("AWAY", "At least 70% of time on business spent away from workplace"),
      Box(kCostsBox,
          {
              Tick("INS", "Insurance"),
              Tick("PRI", "Private Fuel"),
              Tick("ROA", "Road Tax"),
              Tick("REP", "Repairs"),
          }),
  };
}

// N_MNTHS holds days, whatever its name says: CarBenefit divides it by the days of the year.
FieldList VehicleAmounts() {
  return {
      Edit("MART_VALUE", "Original Market Value:"),
      Edit("N_MNTHS", "Days Applicable:").Decimals(0).Length(3),
      Edit("DAYSABROAD", "Days Abroad:").Length(3),
      Edit("A_M_TOTAL", "Annual Mileage:").Decimals(0).Length(6),
      Edit("A_M_PRIVAT", "Private Mileage:").Decimals(0).Length(6),
      Edit("RUN_EXPENS", "Running Expenses:"),
      Edit("REIM", "Reimbursements By Client:"),
      Edit("BIK", "BIK Amount:").ReadOnly(),
  };
}

// In 2001 the days and the mileage threshold have their own constants; all other years, leap years
// too, count 365 days and 5000 miles.
static bool IsShortYear() { return session.CurrentYR1 == 2001; }
static int DaysOfYear() { return IsShortYear() ? kShortYearDays : 365; }
static int MilesOfYear() { return IsShortYear() ? kShortYearMiles : 5000; }
static bool IsVan(const Row& row) { return row.Text("CAR_TYPE") == "Oth"; }
/// The private share of its value and running expenses; from 2004 on a van is taxed by its value alone.
static bool IsVanTaxedByUse(const Row& row) { return IsVan(row) && session.CurrentYR1 <= 2003; }

void SetVehicleDefaults(Row& row) {
  for (const char* cost : {"INS", "PRI", "ROA", "REP"}) row.Set(cost, "Y");
  row.Set("CAR_TYPE", "Car");
  row.Set("AWAY", "N");
  row.Set("N_MNTHS", DaysOfYear());
  row.Set("A_M_PRIVAT", MilesOfYear());
}

void ShowVehicle(FieldSet& fields, const Row& row) {
  const bool isVan = IsVan(row);
  fields.Show({kCostsBox}, session.CurrentYR1 <= 2003);  // later they make no difference
  fields.Enable({"INS", "PRI", "ROA", "REP", "AWAY"}, !isVan);
  fields.Blank({"INS", "PRI", "ROA", "REP"}, isVan);
  fields.Enable({"RUN_EXPENS"}, IsVanTaxedByUse(row));
  fields.Relabel("MART_VALUE", isVan ? "Cost Of Vehicle:" : "Original Market Value:");
}

void LeavePrivateMileage(Row& row) {
  // An empty mileage becomes 0 first, so that the note is given a number to judge.
  if (row.IsEmpty("A_M_PRIVAT")) row.Set("A_M_PRIVAT", 0);
  showBIK_Note(row.Text("A_M_PRIVAT"), session.CurrentTaxYear);
}

// The benefit.

/// The rate of a car falls by what the employee pays himself, and with the business mileage.
static double BenefitOfCar(const Row& row, double shareOfYear) {
  const TBikParaRec& rates = session.CurrentBikPara;
  double rate = rates.RT_TOP;
  for (const auto& [cost, part] :
       {std::pair("INS", rates.RT_INS), {"PRI", rates.RT_FUEL}, {"ROA", rates.RT_TAX}, {"REP", rates.RT_RM}}) {
    // A cost not ticked "Y" is not borne by the employer and takes its part off the rate. With a
    // top rate of 0.30 and a fuel part of 0.05, a car without private fuel is charged at 0.25.
    if (row.Text(cost) != "Y") rate -= part;
  }
  const double full = row.Number("MART_VALUE") * rate * shareOfYear;
  const double businessMiles = MaxFloat(row.Number("A_M_TOTAL") - row.Number("A_M_PRIVAT"), 0);
  const double byMileage = full * CarBenefitPercent(int(businessMiles), session.CurrentTaxYear, session.DBConnectStr);
  const double least = full * session.CurrentLiaPara.MIN_CHG;
  // The tick alone is not enough: the business miles must also exceed the threshold, so in a
  // normal year 5000 do not qualify and 5001 do.
  const bool isMostlyAway = row.Text("AWAY") == "Y" && businessMiles > MilesOfYear();
  if (!isMostlyAway) return MaxFloat(byMileage, least);
  const double reduced = 0.8 * full;
  // The smaller of 80% and the mileage result counts, unless the minimum charge exceeds both. With
  // a full benefit of 10,000, a mileage factor of 0.9 gives 8,000 and one of 0.6 gives 6,000.
  return least > MaxFloat(reduced, byMileage) ? least : MinFloat(reduced, byMileage);
}

static double BenefitOfVan(const Row& row, double shareOfYear, double annualMiles) {
  const double ofValue = row.Number("MART_VALUE") * session.CurrentBikPara.RT_VAN * shareOfYear;
  if (!IsVanTaxedByUse(row)) return ofValue;
  const double full = ofValue + row.Number("RUN_EXPENS");
  // Private miles above the annual ones count as all of them. A full charge of 3,000 with 4,000
  // private miles out of 10,000 gives 1,200; no mileage at all leaves it whole and avoids a
  // division by zero.
  return annualMiles == 0 ? full : full * MinFloat(row.Number("A_M_PRIVAT"), annualMiles) / annualMiles;
}

/// A van without an annual mileage is driven privately only.
static double AnnualMiles(const Row& row) {
  const bool isPrivateOnly = IsVanTaxedByUse(row) && row.Number("A_M_TOTAL") == 0;
  return row.Number(isPrivateOnly ? "A_M_PRIVAT" : "A_M_TOTAL");
}

double CarBenefit(const Row& row) {
  const double days = row.Number("N_MNTHS"), daysAbroad = row.Number("DAYSABROAD");
  // Also guards the division by days further down.
  if (days == 0) return row.Number("BIK");
  const double shareOfYear = days / DaysOfYear(), annualMiles = AnnualMiles(row);
  double benefit = IsVan(row) ? BenefitOfVan(row, shareOfYear, annualMiles) : BenefitOfCar(row, shareOfYear);
  // Only the days at home are charged: 73 of 365 days abroad leave a factor of 0.8.
  if (IsVanTaxedByUse(row) ? annualMiles > 0 : daysAbroad >= 0) benefit *= (days - daysAbroad) / days;
  // The share of the year above is measured against the short year itself, so a vehicle held
  // throughout 2001 has a share of 1 and is scaled down only here.
  if (IsShortYear()) benefit *= kShortYearShare;
  return MaxFloat(benefit - row.Number("REIM"), 0);
}

void CompleteVehicle(Row& row) {
  if (row.Number("N_MNTHS") != 0 && AnnualMiles(row) != row.Number("A_M_TOTAL")) row.Set("A_M_TOTAL", AnnualMiles(row));
  row.Set("BIK", CarBenefit(row));
}
