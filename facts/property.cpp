#include "facts/property.h"

bool IsRoomInHome(const Row& row) { return row.Text("TYPE") == "Rent A Room Relief"; }
bool HasRentARoomRelief(const Row& row) { return IsRoomInHome(row) && !row.Logical("NOTROOM"); }
bool IsOwnerOccupied(const Row& row) { return row.Text("INVESTOR") == "Owner"; }
bool IsLetting(const Row& row) { return !HasRentARoomRelief(row) && !IsOwnerOccupied(row); }
bool IsEarlyFarmRetirement(const Row& row) { return row.Text("TYPE") == "Early Farm Retirement Scheme"; }
bool IsTaxableRent(const Row& row) { return !HasRentARoomRelief(row) && !IsEarlyFarmRetirement(row); }
bool IsLand(const Row& row) { return row.Text("TYPE") == "Land" || row.Text("TYPE") == "Farm Land"; }
bool IsExemptFarmLease(const Row& row) { return row.Text("FL_EXEM") == "Y"; }
bool IsJointFarmLease(const Row& row) { return IsExemptFarmLease(row) && row.Text("SELF") == "Joint"; }
