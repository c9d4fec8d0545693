/*
 * Works out figures that more than one panel needs, each as a sum for self and spouse or as a
 * function that gives a row's amount. StoreOtherIncome also writes its boxes, so calling it
 * changes the page.
 */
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

::Amount AtCountryRate(const PageRun& run, const ::Amount& amount) {
  // The amount is captured by value and the rates table by shared pointer, so both live as long as
  // the returned function. The table is opened once for each call, not for each row.
  return [amount, rates = std::shared_ptr(run.client.Open("P_REST"))](const Row& row) {
    return InYearsCurrency(amount(row), row, *rates);
  };
}

}  // namespace scanned
