#pragma once

#include "common/who.h"
#include "platform/tables/row.h"

// The rental account, which PROPERTY, P_RENTIN and P_OC_RI have alike.
inline constexpr const char* kRentalExpenses[] = {"RENT",       "RATES",    "REPAIRS",   "INSURANCE",
                                                  "MANAG_EXPS", "INTEREST", "LETT_EXPS", "OTHER"};
double RentalExpenses(const Row& row);
/// Below 0 for a loss.
double RentAfterExpenses(const Row& row);

// Rows of PROPERTY.
/// A room let in one's own home.
bool IsRoomInHome(const Row& row);
/// Its rent is exempt unless the owner gives the relief up.
bool HasRentARoomRelief(const Row& row);
/// The rent under that relief, before expenses as its limit looks at it.
double RentOfRoom(const Row& row);
/// All of a household's rent is taxable above it (section 216A TCA 1997). The relief begins with 2001.
double RentARoomLimit(int yr1);
/// The tick that claims the relief, which the window has up to 2003.
bool ElectsForRentARoom(const Row& row);
/// Entered for its allowances: nobody pays rent for it.
bool IsOwnerOccupied(const Row& row);
/// What the returns count as let; also a room in the owner's home, once it hasn't the relief.
bool IsLetting(const Row& row);
/// A pension, which older databases hold among the properties.
bool IsEarlyFarmRetirement(const Row& row);
bool IsTaxableRent(const Row& row);
bool IsLand(const Row& row);
bool IsExemptFarmLease(const Row& row);
/// The exemption is a person's, so such a row gets none.
bool IsJointFarmLease(const Row& row);

// The row of C5CAPALL, the year's summary of all properties.
/// Allowances or losses, of either spouse. Tables of older releases have the claims in the properties' rows instead.
bool HasRentalClaims(const Row& summary);
// What nobody claims, as far as "SELF" or "SPOUSE" has rents for it: losses come after the allowances. In whole euro.
double RentalAllowancesUnclaimed(const Row& summary, Who who, double rents);
double RentalLossUnclaimed(const Row& summary, Who who, double rents);
/// What counts of the allowances that "SELF" or "SPOUSE" claims: no more than there are, where the row says it.
double RentalAllowancesUsed(const Row& summary, Who who);
/// The losses that "SELF" or "SPOUSE" can claim: what was transferred is the other's.
double RentalLossOnFile(const Row& summary, Who who);
/// What there is of the loss that "SELF" or "SPOUSE" claims, where the row says it.
double RentalLossUsed(const Row& summary, Who who);
/// What counts of that loss: it goes only against the rents that the allowances leave.
double RentalLossAllowed(const Row& summary, Who who, double rents);
