/*
 * Ties an income window to the client's currency list of the year. The list is opened when the
 * form is created and read again on activation and before a row is added, so that the country
 * picker offers what is on file now. Showing a row looks its country up in that list and puts
 * currency and rate into two fields that belong to no column.
 */
#include "entry/abroad/other_country.h"

#include "common/exchange_rates.h"
#include "common/session.h"
#include "common/sums.h"
#include "platform/forms/messages.h"

using namespace fields;

FieldList WithCountry(FieldList fields) {
  // Currency and rate have no column; RowShown fills them by the names given here.
  const FieldList country{
      Pick("COUNTRY", "Country:"),
      Edit({}, "Currency:").Named("Currency").Length(20).ReadOnly(),
      Edit({}, "Exchange Rate:").Named("Exchange Rate").ReadOnly(),
  };
  fields.insert(fields.begin(), country.begin(), country.end());
  return fields;
}

OtherCountryEntry::OtherCountryEntry(const EntrySpec& spec) : TfrmDataEntry(spec), currencies_(database, "P_REST") {}

void OtherCountryEntry::FormCreate() {
  currencies_.Restrict({{"REF_NO", session.CurrentRefNo}, {"YEAR", session.CurrentTaxYear}});
  currencies_.Open();
  TfrmDataEntry::FormCreate();
  ReadCurrencies();
}

/// The list may have grown in the meantime.
void OtherCountryEntry::FormActivate() { ReadCurrencies(); }

void OtherCountryEntry::ReadCurrencies() {
  currencies_.Refresh();
  Items countries;
  for (int i = 0; i < currencies_.RowCount(); ++i) countries.push_back(currencies_.RowAt(i).Text("COUNTRY"));
  SetItems("COUNTRY", countries);
}

bool OtherCountryEntry::HasRate(const QString& country) { return DataSetExchangeRate(country, currencies_) > 0; }

// Without a currency there is no country to pick, and Check refuses a row whose country is blank.
bool OtherCountryEntry::CanAdd() {
  ReadCurrencies();
  if (currencies_.HasRows()) return true;
  ShowError("No Currencies on file for " + session.CurrentRefNo.trimmed() + " in " + session.CurrentTaxYear);
  return false;
}

// A country without a rate above 0 gets blanks, so that nothing of the row shown before lingers.
void OtherCountryEntry::RowShown(const Row& row) {
  const bool isKnown = HasRate(row.Text("COUNTRY"));  // the list then stands on the country
  Fields().Put("Currency", isKnown ? currencies_.Get("CURRENCY") : Value());
  Fields().Put("Exchange Rate", isKnown ? FormatFixed(currencies_.Get("EXCHANGE").Number(), 4) : Value());
}

std::optional<Fault> OtherCountryEntry::Check(const Row& row) {
  if (row.IsEmpty("COUNTRY")) return Fault{"Country cannot be blank", "COUNTRY"};
  return {};
}
