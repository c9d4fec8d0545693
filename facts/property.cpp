/*
 * Judges single property rows and works out what the year's summary lets each spouse use of rental
 * allowances and losses. The row tests build on one another, with the rent-a-room relief deciding
 * whether a room counts as let and as taxable. In the summary, allowances come off the rents
 * before losses do. The functions for used amounts cut a claim down to what is on file, while
 * those for unclaimed amounts find what the remaining rents could still absorb.
 */
#include "facts/property.h"

#include "common/numbers.h"
#include "common/without_spouse.h"

double RentalExpenses(const Row& row) {
  double sum = 0;
  for (const char* expense : kRentalExpenses) sum += row.Number(expense);
  return sum;
}
double RentAfterExpenses(const Row& row) { return row.Number("GROSSRENTR") - RentalExpenses(row); }

bool IsRoomInHome(const Row& row) { return row.Text("TYPE") == "Rent A Room Relief"; }
bool HasRentARoomRelief(const Row& row) { return IsRoomInHome(row) && !row.Logical("NOTROOM"); }
double RentOfRoom(const Row& row) {
  // The rent may stand in either column, so the larger one is taken.
  return HasRentARoomRelief(row) ? std::max(row.Number("GROSSRENTR"), row.Number("INCOME")) : 0;
}
double RentARoomLimit(int yr1) { return yr1 < 2001 ? 0 : yr1 == 2001 ? 5637.64 : 7620; }
bool ElectsForRentARoom(const Row& row) { return row.Logical("RENTROOM"); }
bool IsOwnerOccupied(const Row& row) { return row.Text("INVESTOR") == "Owner"; }
// For a room in the home only the relief decides, and INVESTOR is not looked at; for other
// properties it is the reverse.
bool IsLetting(const Row& row) { return IsRoomInHome(row) ? !HasRentARoomRelief(row) : !IsOwnerOccupied(row); }
bool IsEarlyFarmRetirement(const Row& row) { return row.Text("TYPE") == "Early Farm Retirement Scheme"; }
bool IsTaxableRent(const Row& row) { return !HasRentARoomRelief(row) && !IsEarlyFarmRetirement(row); }
bool IsLand(const Row& row) { return row.Text("TYPE") == "Land" || row.Text("TYPE") == "Farm Land"; }
bool IsExemptFarmLease(const Row& row) { return row.Text("FL_EXEM") == "Y"; }
bool IsJointFarmLease(const Row& row) {
  return IsExemptFarmLease(row) && (row.Text("SELF") == "Joint" || row.Text("SELF") == kClientsHalf);
}

bool HasRentalClaims(const Row& summary) {
  return std::ranges::any_of(QStringList{"EXUSE", "EXOTH", "CAPALL", "CYC", "LOSS"}, [&](const QString& claim) {
    return summary.Number(claim) != 0 || summary.Number(claim + "SP") != 0;
  });
}

/// The spouse's columns of the summary have the client's names with SP behind them.
static QString ColumnOf(const char* column, Who who) { return column + QString(who == "SPOUSE" ? "SP" : ""); }
static double AmountOf(const Row& summary, const char* column, Who who) {
  return summary.Number(ColumnOf(column, who));
}

double RentalAllowancesUnclaimed(const Row& summary, Who who, double rents) {
  const double left = rents - AmountOf(summary, "EXUSE", who);
  return CutToWhole(std::max(std::min(AmountOf(summary, "CF", who), left), 0.0));
}

double RentalLossUnclaimed(const Row& summary, Who who, double rents) {
  // Unclaimed allowances take their room first. With rents of 10000, EXUSE 2000, CF 5000, LOSS
  // 1000 and LCF 3000, the allowances get 5000, which leaves 2000 for losses, so 2000 of the 3000
  // is reported.
  const double left = rents - AmountOf(summary, "EXUSE", who) - RentalAllowancesUnclaimed(summary, who, rents) -
                      AmountOf(summary, "LOSS", who);
  return CutToWhole(std::max(std::min(AmountOf(summary, "LCF", who), left), 0.0));
}

double RentalAllowancesUsed(const Row& summary, Who who) {
  const double claimed = AmountOf(summary, "CAPALL", who);
  // Empty and 0 differ: an empty EXCAP says nothing and the claim stands, while an entered 0 cuts
  // it to nothing.
  if (summary.IsEmpty(ColumnOf("EXCAP", who))) return claimed;
  return std::min(claimed, std::max(0.0, AmountOf(summary, "EXCAP", who)));
}

double RentalLossOnFile(const Row& summary, Who who) {
  return std::max(0.0,
                  AmountOf(summary, "LFWD", who) + AmountOf(summary, "TOTL", who) - AmountOf(summary, "TTSP", who));
}

double RentalLossUsed(const Row& summary, Who who) {
  const double claimed = AmountOf(summary, "LOSS", who);
  // TOTL alone decides whether the claim is checked; once it is filled, LFWD and TTSP count as
  // well.
  return summary.IsEmpty(ColumnOf("TOTL", who)) ? claimed : std::min(claimed, RentalLossOnFile(summary, who));
}

double RentalLossAllowed(const Row& summary, Who who, double rents) {
  // If EXUSE exceeds the rents, the room for losses is 0 rather than negative.
  return std::min(RentalLossUsed(summary, who), std::max(0.0, rents - AmountOf(summary, "EXUSE", who)));
}
