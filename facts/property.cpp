#include "facts/property.h"

#include "common/numbers.h"

double RentalExpenses(const Row& row) {
  double sum = 0;
  for (const char* expense : kRentalExpenses) sum += row.Number(expense);
  return sum;
}
double RentAfterExpenses(const Row& row) { return row.Number("GROSSRENTR") - RentalExpenses(row); }

bool IsRoomInHome(const Row& row) { return row.Text("TYPE") == "Rent A Room Relief"; }
bool HasRentARoomRelief(const Row& row) { return IsRoomInHome(row) && !row.Logical("NOTROOM"); }
bool ElectsForRentARoom(const Row& row) { return row.Logical("RENTROOM"); }
bool IsOwnerOccupied(const Row& row) { return row.Text("INVESTOR") == "Owner"; }
bool IsLetting(const Row& row) { return !HasRentARoomRelief(row) && !IsOwnerOccupied(row); }
bool IsEarlyFarmRetirement(const Row& row) { return row.Text("TYPE") == "Early Farm Retirement Scheme"; }
bool IsTaxableRent(const Row& row) { return !HasRentARoomRelief(row) && !IsEarlyFarmRetirement(row); }
bool IsLand(const Row& row) { return row.Text("TYPE") == "Land" || row.Text("TYPE") == "Farm Land"; }
bool IsExemptFarmLease(const Row& row) { return row.Text("FL_EXEM") == "Y"; }
bool IsJointFarmLease(const Row& row) { return IsExemptFarmLease(row) && row.Text("SELF") == "Joint"; }

bool HasRentalClaims(const Row& summary) {
  return std::ranges::any_of(QStringList{"EXUSE", "EXOTH", "CAPALL", "CYC", "LOSS"}, [&](const QString& claim) {
    return summary.Number(claim) != 0 || summary.Number(claim + "SP") != 0;
  });
}

double RentalAllowancesUnclaimed(const Row& summary, Who who, double rents) {
  const auto of = [&](const char* column) { return summary.Number(column + QString(who == "SPOUSE" ? "SP" : "")); };
  return CutToWhole(std::max(std::min(of("CF"), rents - of("EXUSE")), 0.0));
}

double RentalLossUnclaimed(const Row& summary, Who who, double rents) {
  const auto of = [&](const char* column) { return summary.Number(column + QString(who == "SPOUSE" ? "SP" : "")); };
  const double left = rents - of("EXUSE") - RentalAllowancesUnclaimed(summary, who, rents) - of("LOSS");
  return CutToWhole(std::max(std::min(of("LCF"), left), 0.0));
}

double RentalAllowancesUsed(const Row& summary, Who who) {
  const QString person = who == "SPOUSE" ? "SP" : "";
  const double claimed = summary.Number("CAPALL" + person);
  if (summary.IsEmpty("EXCAP" + person)) return claimed;
  return std::min(claimed, std::max(0.0, summary.Number("EXCAP" + person)));
}

double RentalLossOnFile(const Row& summary, Who who) {
  const auto of = [&](const char* column) { return summary.Number(column + QString(who == "SPOUSE" ? "SP" : "")); };
  return std::max(0.0, of("LFWD") + of("TOTL") - of("TTSP"));
}

double RentalLossUsed(const Row& summary, Who who) {
  const QString person = who == "SPOUSE" ? "SP" : "";
  const double claimed = summary.Number("LOSS" + person);
  return summary.IsEmpty("TOTL" + person) ? claimed : std::min(claimed, RentalLossOnFile(summary, who));
}

double RentalLossAllowed(const Row& summary, Who who, double rents) {
  const QString person = who == "SPOUSE" ? "SP" : "";
  return std::min(RentalLossUsed(summary, who), std::max(0.0, rents - summary.Number("EXUSE" + person)));
}
