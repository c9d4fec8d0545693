#pragma once

#include "common/sums.h"

// Rental income of a person, "SELF" or "SPOUSE".

// From the PROPERTY rows of a client's year:

/// Joint rows count half. A room let in the home counts only when the owner gave up the relief for it; early farm
/// retirement never counts.
double SumCaseVRentalIncome(RowsRef properties, Who who);
/// What is exempt of the person's own farm land let on long leases; joint land has no exemption.
double SumFarmLandExemption(RowsRef properties, Who who, int yr1);
/// What is left of the rents after that; not below 0.
double SumRentsAfterExemption(RowsRef properties, Who who, int yr1);
/// What leases of farm land exempt of a person's rents: each up to its limit, and all together up to the highest one.
double ExemptOfFarmLeases(RowsRef properties, const Condition& leases, const Amount& limitOf, Who who);

/// A person's rents from the United Kingdom, or from all other countries.
struct RentsAbroad {
  double profits = 0;
  double losses = 0;  // on other properties
};
/// What is taxed of them from 2005 on: losses go against the person's rents from abroad, and against nothing else.
double TaxedRentsAbroad(const RentsAbroad& rents, const RentsAbroad& elsewhere);
