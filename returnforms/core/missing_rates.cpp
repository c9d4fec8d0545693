/*
 * Lists, sorted and without repeats, the countries for which the client has foreign amounts but no
 * exchange rate. Rows of the foreign tables are checked by their own country, while the sterling
 * tables are checked together against the one sterling rate.
 */
#include "returnforms/core/missing_rates.h"

#include "common/exchange_rates.h"
#include "returnforms/core/f11_calc.h"

namespace {

/// The columns of a table that are in a foreign currency, with blanks between them.
struct ForeignAmounts {
  // Refers to the caller's query without holding it, so an entry is good only during the call.
  const ReturnQuery& rows;
  const char* columns;
};

std::vector<Row> RowsWithAmounts(std::initializer_list<ForeignAmounts> tables) {
  std::vector<Row> found;
  for (const auto& [rows, columns] : tables) {
    // A query that isn't there adds no rows.
    for (int i = 0; rows && i < rows->Rows().RowCount(); ++i) {
      const Row row = rows->Rows().RowAt(i);
      // Negative amounts count too, as a loss also needs converting. A row with only zeros needs
      // no rate and is passed over.
      const auto isFilled = [&](const QString& column) { return row.Number(column) != 0; };
      if (std::ranges::any_of(QString(columns).split(' '), isFilled)) found.push_back(row);
    }
  }
  return found;
}

}  // namespace

QStringList CountriesWithoutExchangeRate() {
  QStringList countries;
  for (const Row& row : RowsWithAmounts({{P_OC_INQuery, "STERLING FTAX INIT_AMT NONREL43 GAIN43"},
                                         {P_OC_TRAQuery, "TAXABLE FTAX"},
                                         {P_OC_RIQuery, "GROSSRENTR TAXABLE FTAX"},
                                         {P_OC_EMPQuery, "GROSS_INC FTAX"},
                                         {P_OC_OTHQuery, "GROSS_INC FTAX"},
                                         {P_OC_DISQuery, "GROSS FTAX"},
                                         {FOREXEMTQuery, "GROSS_INC"}})) {
    // A row without a country stays in the list under a placeholder, so that its amount isn't
    // overlooked.
    const QString country = row.Text("COUNTRY");
    if (DataSetExchangeRate(country, P_RESTQuery) == 0) countries << (country.isEmpty() ? "(no country)" : country);
  }
  // One filled row in any of these tables is enough.
  const bool hasSterling = !RowsWithAmounts({{P_EMPLOYQuery, "GROSS_INC"},
                                             {P_TRADEQuery, "TAXABLE"},
                                             {P_RENTINQuery, "GROSSRENTR TAXABLE"},
                                             {P_OTHERIQuery, "GROSS_INC"},
                                             {P_GB_NIQuery, "STERLING"},
                                             {P_DISTRIQuery, "GROSS"},
                                             {UKEXEMPTQuery, "GROSS"}})
                                .empty();
  // Keeping a computation's result puts a rate of 1 on file where there was none.
  if (hasSterling && GetSterlingExchangeRate() == 1) countries << "United Kingdom";
  // Each row adds its country, so two French rows without a rate would otherwise list France
  // twice.
  countries.removeDuplicates();
  countries.sort();
  return countries;
}
