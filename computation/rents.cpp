#include "computation/rents.h"

#include "common/numbers.h"
#include "facts/property.h"

namespace {

/// The exemption of a lease made within a period.
struct LeaseLimit {
  QDate first, last;
  double shortTerm, longTerm;  // a year
  bool inPounds;
};

// Section 664 TCA 1997. The returns have limits of their own, which differ: FarmLeaseExemption in
// returnforms/core/rental_boxes.cpp, and LeaseLimit in plugins/panels/figures.cpp.
const LeaseLimit kLeaseLimits[] = {
    {QDate(1987, 1, 20), QDate(1987, 12, 31), 2800, 2800, true},
    {QDate(1991, 1, 30), QDate(1996, 1, 22), 3000, 4000, true},
    {QDate(1996, 1, 23), QDate(2003, 12, 31), 4000, 6000, true},
    {QDate(2004, 1, 1), QDate(2005, 12, 31), 7500, 10000, false},
    {QDate(2006, 1, 1), QDate(9999, 12, 31), 12000, 15000, false},
};
constexpr double kOtherLeases = 2000;  // pounds

double FarmLandExemption(const Row& property, int yr1) {
  if (!IsExemptFarmLease(property)) return 0;
  double limit = ConvertPuntLimit(yr1, kOtherLeases);
  const QDate lease = property.Date("FL_LEASE");
  for (const LeaseLimit& period : kLeaseLimits) {
    if (!lease.isValid() || lease < period.first || lease > period.last) continue;
    const QString term = property.Text("FL_LDESC");
    const double amount = term == "Over 7" ? period.longTerm : term == "5 - 7" ? period.shortTerm : 0;
    limit = std::max(limit, period.inPounds ? ConvertPuntLimit(yr1, amount) : amount);
  }
  return std::min(property.Number("INCOME"), limit);
}

}  // namespace

double SumCaseVRentalIncome(RowsRef properties, const QString& who) {
  return SumByOwnerFiltered("INCOME", properties, IsTaxableRent, who);
}

double SumFarmLandExemption(RowsRef properties, const QString& who, int yr1) {
  const auto exemption = [&](const Row& property) { return FarmLandExemption(property, yr1); };
  return SumByOwnerFiltered(exemption, properties, "SELF <> 'Joint'", who);
}
