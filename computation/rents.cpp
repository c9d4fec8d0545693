/*
 * Adds up one person's rents from the property rows and takes off what long leases of farm land
 * exempt. The exemption passes a row filter and a limit for each lease to ExemptOfFarmLeases,
 * which caps the leases singly and together. Rents from abroad need no rows, only totals of
 * profits and losses.
 */
#include "computation/rents.h"

#include "facts/limits.h"
#include "facts/property.h"

double SumCaseVRentalIncome(RowsRef properties, Who who) {
  return SumByOwnerFiltered("INCOME", properties, IsTaxableRent, who);
}

double SumFarmLandExemption(RowsRef properties, Who who, int yr1) {
  const auto limit = [yr1](const Row& lease) { return FarmLeaseLimit(lease, yr1); };
  return ExemptOfFarmLeases(properties, AllOf(IsExemptFarmLease, Not(IsJointFarmLease)), limit, who);
}

double SumRentsAfterExemption(RowsRef properties, Who who, int yr1) {
  return std::max(0.0, SumCaseVRentalIncome(properties, who) - SumFarmLandExemption(properties, who, yr1));
}

double ExemptOfFarmLeases(RowsRef properties, const Condition& leases, const Amount& limitOf, Who who) {
  double highest = 0;
  const auto exempt = [&](const Row& lease) {
    const double limit = limitOf(lease);
    highest = std::max(highest, limit);
    // Of joint land half the income is the person's, but the whole limit.
    const bool isOwn = lease.Text("SELF") == "Self" || lease.Text("SELF") == "Spouse";
    // A joint row enters the sum at half, so it is cut at twice the limit: 20,000 with a limit of
    // 7,500 becomes 15,000 and counts as 7,500.
    return std::clamp(lease.Number("INCOME"), 0.0, isOwn ? limit : 2 * limit);
  };
  const double exemptOfEach = SumByOwnerFiltered(exempt, properties, leases, who);
  // What one of them loses goes against the others first, and then against the other rents.
  const double rents = SumByOwnerFiltered("INCOME", properties, leases, who);
  // The sum must have run before this, since it fills `highest` as it goes. Own leases with 5,000
  // and -3,000 exempt 2,000 at most.
  return std::max(0.0, std::min({exemptOfEach, rents, highest}));
}

double TaxedRentsAbroad(const RentsAbroad& rents, const RentsAbroad& elsewhere) {
  const double lossElsewhere = std::max(0.0, elsewhere.losses - elsewhere.profits);
  return std::max(0.0, rents.profits - rents.losses - lossElsewhere);
}
