/*
 * Finds the rates by which amounts from abroad are divided. DataSetExchangeRate gives 0 for a
 * missing rate, and its callers turn that into 1, so the amount stays as it is.
 */
#include "common/exchange_rates.h"

#include "common/session.h"
#include "platform/tables/database.h"

double DataSetExchangeRate(const QString& country, RowsRef rates) {
  if (!rates || !rates->HasRows()) return 0;
  // The current row is tried first, which saves a search when the same country is asked for again.
  if (rates->Text("COUNTRY") != country && !rates->Locate({{"COUNTRY", country}})) {
    rates->Last();
    // Steps past the end, so that no other country's row stays current.
    rates->Next();
    return 0;
  }
  return rates->Number("EXCHANGE");
}

double InYearsCurrency(double amount, const Row& row, RowsRef rates) {
  // 100 at a rate of 1.25 gives 80.
  return amount / RateOrOne(DataSetExchangeRate(row.Text("COUNTRY"), rates));
}

double GetSterlingExchangeRate(const ClientYear& client) {
  return RateOrOne(client.FirstRow("STERLING").Number("EXCHANGE"));
}

void EnsureSterlingRow(const ClientYear& client) {
  constexpr double kUsualRateOnDividends = 0.15;
  const OrvoQueryPtr row = client.OpenLive("STERLING");
  if (Database::IsReadOnly() || row->FieldByName("EXCHANGE").Number() > 0) return;
  if (!row->RecordCount()) {
    row->Insert();
    row->Set("EFF_RATE", kUsualRateOnDividends);
  }
  // On a row that was already there only EXCHANGE changes; its EFF_RATE stays.
  row->Edit();
  row->Set("EXCHANGE", 1);
  row->Post();
}

double SterlingRate() { return GetSterlingExchangeRate(session.TheClientYear()); }

double CountryRate(const QString& country) {
  return NonZeroRateOrOne(DataSetExchangeRate(country, session.TheClientYear().Open("P_REST")));
}
