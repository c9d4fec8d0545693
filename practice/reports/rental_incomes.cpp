/*
 * Lists the clients' rents of the current tax year from three tables. Rows of PROPERTY print their
 * income as it stands, while those of P_RENTIN and P_OC_RI have the taxable amount converted by an
 * exchange rate first. All go into one PracticeList, which is shown at the end.
 */
#include "common/exchange_rates.h"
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
    // The Irish rows are in the list by now, so a client without other rents can leave before any
    // rates are fetched.
    if (!british.Has(client) && !foreign.Has(client)) continue;
    const ClientYear ofClient{client.Text("REF_NO"), year, session.DBConnectStr};
    const double sterling = GetSterlingExchangeRate(ofClient);
    const OrvoQueryPtr rates = ofClient.Open("P_REST");
    const auto add = [&](const QString& where, const Row& rent, double taxable) {
      // A blank amount prints as blank, so that it can be told from a rent of 0.00.
      list.Add(client, {where, rent.IsEmpty("TAXABLE") ? QString() : TwoDecimals(taxable)});
    };
    // The rate is sterling per unit of the reporting currency: 800 at a rate of 0.8 prints as
    // 1000.00.
    for (const Row& row : british.Of(client)) add("UK Property:", row, row.Number("TAXABLE") / sterling);
    for (const Row& row : foreign.Of(client))
      add(row.Text("COUNTRY"), row, InYearsCurrency(row.Number("TAXABLE"), row, rates));
  }
  list.ShowList();
}

const ReportClass kClass("TFRMREPRENTALINCOME", PrintRentalIncomes);

}  // namespace
