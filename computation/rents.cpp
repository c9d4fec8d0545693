#include "computation/rents.h"

#include "facts/limits.h"
#include "facts/property.h"

namespace {

double FarmLandExemption(const Row& property, int yr1) {
  if (!IsExemptFarmLease(property)) return 0;
  return std::min(property.Number("INCOME"), FarmLeaseLimit(property, yr1));
}

}  // namespace

double SumCaseVRentalIncome(RowsRef properties, Who who) {
  return SumByOwnerFiltered("INCOME", properties, IsTaxableRent, who);
}

double SumFarmLandExemption(RowsRef properties, Who who, int yr1) {
  const auto exemption = [&](const Row& property) { return FarmLandExemption(property, yr1); };
  return SumByOwnerFiltered(exemption, properties, "SELF <> 'Joint'", who);
}
