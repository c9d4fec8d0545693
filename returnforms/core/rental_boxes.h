#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for let properties (table PROPERTY) and their capital allowances and losses (table C5CAPALL). Rentals are what
// the returns up to 2003 ask for, lettings what those from 2004 on do, and the ROS files have a rule of their own.

// Rentals: everything but rooms let in the home
int CountRentalProperties(Who who);
double SumRentalGrossRents(Who who);
double SumRentalRentRatesInsuranceAndExpenses(Who who);
double SumRentalRepairs(Who who);
double SumRentalInterest(Who who);
double SumRentalOtherExpenses(Who who);
double SumRentalDesignatedAreaAllowance(Who who);
/// What is exempt of farm land that is let on long leases.
double CalcRentalFarmLeaseExemption(Who who);
double CalcRentalDeductions(Who who);
double CalcRentalNetProfit(Who who);

// Lettings: without what the owners live in, but with rooms in the home for which they gave up the relief
int CountLettings(Who who);
int CountLettingsWithIncentives(Who who);
double SumLettingGrossRents(Who who);
double SumLettingSection23Clawback(Who who);
double SumLettingGrossRentsWithSection23Clawback(Who who);
double SumLettingRentRatesInsuranceAndExpenses(Who who);
double SumLettingRepairs(Who who);
double SumLettingInterest(Who who);
double SumLettingOtherExpenses(Who who);
double SumLettingDesignatedAreaAllowance(Who who);
double CalcLettingFarmLeaseExemption(Who who);
double CalcLettingDeductions(Who who);
double CalcLettingNetProfit(Who who);

// For ROS: lettings, and what the owners live in
int CountRosRentalProperties(Who who);
double SumRosGrossRents(Who who);
double SumRosRentalExpenses(Who who);
double SumRosRentalRepairs(Who who);
double SumRosRentalInterest(Who who);
double SumRosRentalOtherExpenses(Who who);
double SumRosRentalDesignatedArea(Who who);
inline double CalcRosFarmLandLeaseExemption(Who who) { return CalcLettingFarmLeaseExemption(who); }
double SumRosRentalDeductions(Who who);
double CalcRosNetRents(Who who);

/// A person's rents for the ROS files and for the forms that ask for rentals. From 2004 on a room in the home is among
/// them when its relief was given up.
struct RentalAccount {
  double rent, deductions, repairs, interest, designatedArea, farmLease;
  double net;
  double clawback;  // of section 23 relief: in neither the rent nor the net
};
RentalAccount RentalAccountOf(Who who);
int CountPropertiesOfRentalAccount(Who who);

// Rooms let in the home; "kept" and "elected out" are said of the relief.
bool LetsRoom(Who who);
double SumRentARoomIncome(Who who);
double SumRentARoomIncomeKept(Who who);
bool HasRentARoomElectedOut(Who who);

double SumPropertyAcreage(Who who);
/// Without the ground of buildings.
double SumLetLandArea(Who who);

// Capital allowances of each property that are used against other income; restricted ones up to a yearly limit. Column
// RESTRICT marks those that are free of it.
double SumPropertyExcessUsedUnrestricted(Who who);
double SumPropertyExcessUsedRestricted(Who who);
bool HasRentalExcessAllowanceUsed(Who who);
double SumRentalExcessAllowanceCurrentYear(Who who);
/// 0 unless some of the person's allowances are used at all.
double SumRentalExcessAllowancePriorYear(Who who);
double SumPropertyLossesClaimed(Who who);

// The year's summary of a person's allowances and losses
bool HasRentalClaimsInSummary();
double SumRentalLossesClaimedCurrentYear(Who who);
double SumRentalCapitalAllowanceCurrentYear(Who who);
double SumRentalCapitalAllowancePriorYear(Who who);
double SumRentalCapitalAllowanceCarriedForward(Who who);
/// Against other income: the whole, and its two parts.
double SumRentalExcessUsed(Who who);
double SumRentalExcessUsedRestricted(Who who);
double SumRentalExcessUsedUnrestricted(Who who);
/// What is available for set off.
double SumRentalExcessAllowanceTotal(Who who);
double SumRentalLossesForward(Who who);
