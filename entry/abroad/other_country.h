#pragma once

#include "windows/data_entry.h"

/// An entry window for income from a country whose currency the client has in his list of the year (P_REST). An amount
/// divided by the country's rate is in the year's currency.
class OtherCountryEntry : public TfrmDataEntry {
 protected:
  explicit OtherCountryEntry(const EntrySpec& spec);

  bool HasRate(const QString& country);

  void FormCreate() override;
  void FormActivate() override;
  bool CanAdd() override;
  void RowShown(const Row& row) override;
  std::optional<Fault> Check(const Row& row) override;

 private:
  void ReadCurrencies();

  View currencies_;
};

/// The fields of a row below its country and that country's currency, with which every OtherCountryEntry begins.
FieldList WithCountry(FieldList fields);
