#include "plugins/panels/figures.h"

#include "common/exchange_rates.h"
#include "facts/maintenance.h"

namespace scanned {

Couple StoreOtherIncome(PageRun& run) {
  const Couple income = run.Sum("P_DEVLND", "PROFIT", Owner::AnyCase) + run.Sum("EARNING", "GROSS", Owner::AnyCase) +
                        run.Sum("P_PRO_IN", "GROSS", Owner::AnyCase);
  run.Set("OTHERIN_S OTHERIN_SP", income);
  return income;
}

Couple MaintenanceReceived(const TMarStatRec& status, double standardRate) {
  return {MaintenanceReceivedBy("SELF", status).Gross(standardRate),
          MaintenanceReceivedBy("SPOUSE", status).Gross(standardRate)};
}

// Section 664 TCA 1997, in pounds. Alike but not the same: kLeaseLimits in computation/rents.cpp, and
// FarmLeaseExemption in returnforms/core/rental_boxes.cpp.
double LeaseLimit(const Row& property) {
  const QDate lease = property.Date("FL_LEASE");
  const QString term = property.Text("FL_LDESC");
  if (Period{{1987, 1, 20}, {1987, 12, 31}}.Holds(lease)) return 2800;
  if (!lease.isValid() || lease < QDate(1991, 1, 30) || (term != "5 - 7" && term != "Over 7")) return 2000;
  if (lease < QDate(1996, 1, 23)) return term == "Over 7" ? 4000 : 3000;
  return term == "Over 7" ? 6000 : 4000;
}

::Amount AtCountryRate(const PageRun& run, const ::Amount& amount) {
  return [amount, rates = std::shared_ptr(run.client.Open("P_REST"))](const Row& row) {
    return InYearsCurrency(amount(row), row, *rates);
  };
}

}  // namespace scanned
