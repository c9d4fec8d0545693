#include "common/exchange_rates.h"
#include "practice/reports/practice_list.h"

namespace {

/// The client's rate for the country of a rent; without one the rent counts as it stands.
double CountryRateOf(const Row& rent, const std::vector<Row>& rates) {
  const auto rate = std::ranges::find(rates, rent.Text("COUNTRY"), [](const Row& row) { return row.Text("COUNTRY"); });
  return rate == rates.end() ? 1 : RateOrOne(rate->Number("EXCHANGE"));
}

QString Converted(const Value& amount, double rate) {
  return amount.IsEmpty() ? QString() : TwoDecimals(amount.Number() / rate);
}

void PrintRentalIncomes() {
  const QString year = session.CurrentTaxYear;
  const PracticeRows irish("PROPERTY", year), british("P_RENTIN", year), foreign("P_OC_RI", year);
  const PracticeRows sterling("STERLING", year), currencies("P_REST", year);
  PracticeList list({.title = "Rental Income Report",
                     .heading = "For Period Ended " + session.TaxYearEndText,
                     .columns = {{"Property Type"}, AmountColumn("Income")}});
  for (const Row& client : AllClients()) {
    for (const Row& row : irish.Of(client)) list.Add(client, {row.Text("TYPE"), TwoDecimals(row.Get("INCOME"))});
    const double sterlingRate = RateOrOne(sterling.First(client).Number("EXCHANGE"));
    for (const Row& row : british.Of(client))
      list.Add(client, {"UK Property:", Converted(row.Get("TAXABLE"), sterlingRate)});
    for (const Row& row : foreign.Of(client))
      list.Add(client, {row.Text("COUNTRY"), Converted(row.Get("TAXABLE"), CountryRateOf(row, currencies.Of(client)))});
  }
  list.ShowList();
}

const ReportClass kClass("TFRMREPRENTALINCOME", PrintRentalIncomes);

}  // namespace
