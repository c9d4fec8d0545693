/*
 * Adds up a client's income from the United Kingdom into the columns of ABR_TOT. The list kTotals
 * says which rows of which table go into each total; SumUKTotals works through it for both persons
 * and converts sterling, and StoreUKTotals writes the result into the stored row. HasUKIncome only
 * looks whether any of the tables has a row.
 */
#include "computation/uk_totals.h"

#include "common/exchange_rates.h"
#include "common/sums.h"
#include "facts/abroad.h"
#include "facts/employments.h"
#include "platform/tables/database.h"

namespace {

/// A pair of columns of ABR_TOT, for the client ("_S") and the spouse ("_SP"), and what is summed up in it.
struct Total {
  const char* name;
  const char* table;
  const char* column;
  bool (*counts)(const Row&);
  // False for an amount that must not be divided by the sterling rate, as with UKIITAX.
  bool inSterling = true;
};

bool Always(const Row&) { return true; }
bool IsNotPensionable(const Row& row) { return !IsPensionable(row); }
bool IsGovernmentPension(const Row& row) {
  return IsPensionAbroad(row) && row.Text("P_TYPE") == "P" && row.Text("G_TYPE") != "DH";
}

// Totals of one table stand together, so that SumUKTotals opens it once. They overlap, so they
// can't be added up: UKE_PEN and UKENPEN split UKE_GRS between them.
const Total kTotals[] = {
    {"UKI_GRS", "P_GB_NI", "STERLING", HasNoIrishTax},
    {"UKI_TAX", "P_GB_NI", "TAX", Always},
    {"UKIIGRS", "P_GB_NI", "STERLING", HasIrishTax},
    {"UKIITAX", "P_GB_NI", "ITAX", HasIrishTax, false},
    {"UKD_GRS", "P_DISTRI", "GROSS", Always},
    {"UKD_TAX", "P_DISTRI", "TAX_CREDIT", Always},
    {"IR_ETC", "P_DISTRI", "IR_EFF_TC", Always},
    {"UKT_GRS", "P_TRADE", "TAXABLE", Always},
    {"UKT_TAX", "P_TRADE", "TAX_DEDUC", Always},
    {"UKE_GRS", "P_EMPLOY", "GROSS_INC", Always},
    {"UKE_TAX", "P_EMPLOY", "TAX_DEDUC", Always},
    {"UKE_PEN", "P_EMPLOY", "GROSS_INC", IsPensionable},
    {"UKENPEN", "P_EMPLOY", "GROSS_INC", IsNotPensionable},
    {"UKPEN", "P_EMPLOY", "GROSS_INC", IsPensionAbroad},
    {"UKP_TAX", "P_EMPLOY", "TAX_DEDUC", IsPensionAbroad},
    {"UKGPEN", "P_EMPLOY", "GROSS_INC", IsGovernmentPension},
    {"UKR_GRS", "P_RENTIN", "TAXABLE", Always},
    {"UKR_TAX", "P_RENTIN", "TAX_DEDUC", Always},
    {"UKO_GRS", "P_OTHERI", "GROSS_INC", Always},
    {"UKO_TAX", "P_OTHERI", "TAX_DEDUC", Always},
};

}  // namespace

bool HasUKIncome(const ClientYear& client) {
  for (const char* table : {"P_GB_NI", "P_DISTRI", "P_TRADE", "P_EMPLOY", "P_RENTIN", "P_OTHERI"})
    if (client.Open(table)->RecordCount()) return true;
  return false;
}

Row SumUKTotals(const ClientYear& client) {
  const double rate = GetSterlingExchangeRate(client);
  std::map<QString, double> sums;
  OrvoQueryPtr rows;
  QString open;
  for (const Total& total : kTotals) {
    if (open != total.table) rows = client.Open(total.table);
    open = total.table;
    // Both sums are created even if no row counts, so a total that has become empty is stored as 0
    // and replaces the old figure.
    double &self = sums[total.name + QString("_S")], &spouse = sums[total.name + QString("_SP")];
    // Rewinds each time, because totals of the same table share one query.
    for (rows->First(); !rows->Eof(); rows->Next()) {
      const Row& row = rows->Current();
      // Any row whose SELF isn't "Self" goes to the spouse. At a rate of 0.8, 400 in sterling adds
      // 500.
      if (!total.counts(row)) continue;
      (row.Text("SELF") == "Self" ? self : spouse) += row.Number(total.column) / (total.inSterling ? rate : 1);
    }
  }
  Row totals;
  for (const auto& [column, sum] : sums) totals.Set(column, sum);
  return totals;
}

void StoreUKTotals(const ClientYear& client) {
  // Has to run before SumUKTotals asks for the exchange rate and before the stored row is edited.
  EnsureSterlingRow(client);
  const Row totals = SumUKTotals(client);
  const OrvoQueryPtr stored = client.OpenLive("ABR_TOT");
  stored->Edit();
  // Writes only the columns that were summed; the others of the row keep their values.
  for (const Column& column : totals.TheColumns()->All()) stored->Set(column.name, totals.Get(column.name));
  stored->Post();
}
