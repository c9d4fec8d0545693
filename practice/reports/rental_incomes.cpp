#include "practice/reports/practice_list.h"

namespace {

void PrintRentalIncomes() {
  const QString year = session.CurrentTaxYear;
  const PracticeRows irish("PROPERTY", year), british("P_RENTIN", year), foreign("P_OC_RI", year);
  PracticeList list({.title = "Rental Income Report",
                     .heading = "For Period Ended " + session.TaxYearEndText,
                     .columns = {{"Property Type"}, AmountColumn("Income")}});
  for (const Row& client : AllClients()) {
    for (const Row& row : irish.Of(client)) list.Add(client, {row.Text("TYPE"), TwoDecimals(row.Get("INCOME"))});
    for (const Row& row : british.Of(client)) list.Add(client, {"UK Property:", TwoDecimals(row.Get("TAXABLE"))});
    for (const Row& row : foreign.Of(client)) list.Add(client, {row.Text("COUNTRY"), TwoDecimals(row.Get("TAXABLE"))});
  }
  list.ShowList();
}

const ReportClass kClass("TFRMREPRENTALINCOME", PrintRentalIncomes);

}  // namespace
