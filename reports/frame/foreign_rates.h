#pragma once

#include "reports/frame/schedule_report.h"

// What reports on income from abroad share.

// The client's rates in the year of the report: an amount from abroad divided by one is in the year's currency. 1 when
// none is on file.
double SterlingRateOfReport();
double CountryRateOfReport(const QString& country);
/// Nothing for a country that isn't in the client's list.
std::optional<double> FindCountryRate(const QString& country);

/// "Exchange Rate:" for the client's band: the rate with four decimals, or "Not Defined".
ReportFacts SterlingFacts();
/// The same with the rate as it is stored: 0.72.
ReportFacts StoredSterlingFacts();
/// "Punt Equivalent IR£", "Euro Equivalent   €"
QString IrishEquivalent();
/// The totals of each person and of both in sterling, each with its Irish equivalent below it.
void SterlingTotals(ScheduleSheet& sheet, const QString& caption, const QString& equivalent = IrishEquivalent());

/// A foreign amount in the year's currency, at the rate of the row's country.
template <class Amount>
auto AtCountryRate(Amount amount) {
  return [amount = Shown(amount)](const Row& row) {
    return amount(row).Number() / CountryRateOfReport(row.Text("COUNTRY"));
  };
}
/// The totals of each person and of both, and those of both in the other currency. `blank` stands before the symbol.
void CountryTotals(ScheduleSheet& sheet, const QString& blank);
/// "FRANCE :  SELF"
QString CountryAndPerson(const Row& row);

/// Prints an account: its address, and for one opened since a date also the deposit and the intermediary, whose address
/// stands under the last column.
void PrintAccount(ScheduleSheet& sheet, const Row& row, QDate intermediariesSince);
