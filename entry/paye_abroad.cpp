/*
 * Adds up the pay from employments marked for the PAYE allowance, separately for client and
 * spouse, and stores the capped sums in the status row. The UK and foreign functions differ only
 * in table, currency conversion and target columns.
 */
#include "entry/paye_abroad.h"

#include "common/exchange_rates.h"
#include "common/session.h"
#include "common/sums.h"
#include "entry/mar_stat.h"
#include "facts/abroad.h"

/// `pay` is in the year's currency.
static void StorePayeAllowances(const QString& employments, const Amount& pay, const char* ofClient,
                                const char* ofSpouse) {
  double client = 0, spouse = 0;
  for (const Row& row : session.TheClientYear().Rows(employments)) {
    if (row.Text("PALL") == "Y") (row.Text("SELF") == "Self" ? client : spouse) += pay(row);
  }
  const double limit = session.CurrentLiaPara.PAYE_ALL;
  ChangeMarStat([&](Row& status) {
    // The cap applies to each person's sum: with a limit of 800, pay of 500 and 600 stores 800.
    status.Set(ofClient, status.Logical("NOT_PAYES") ? 0 : std::min(client, limit));
    status.Set(ofSpouse, status.Logical("NOT_PAYESP") ? 0 : std::min(spouse, limit));
  });
}

void StoreUkPayeAllowances() {
  const auto pay = [rate = SterlingRate()](const Row& row) { return UkPay(row, rate); };
  StorePayeAllowances("P_EMPLOY", pay, "UKALL_S", "UKALL_SP");
}

void StoreForeignPayeAllowances() {
  const auto pay = [](const Row& row) { return row.Number("GROSS_INC") / CountryRate(row.Text("COUNTRY")); };
  StorePayeAllowances("P_OC_EMP", pay, "OCALL_S", "OCALL_SP");
}
