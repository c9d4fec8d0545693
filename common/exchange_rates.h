#pragma once

#include "common/client_year.h"

// A client's rates of a year: an amount from abroad divided by one is in the year's currency. Without a rate it counts
// as it stands.

/// What an amount is divided by, given the rate on file.
inline double RateOrOne(double rate) { return rate > 0 ? rate : 1; }
/// The same for the sums of the returns and for `CountryRate`, which take a rate below 0 as it is. No window stores
/// one.
inline double NonZeroRateOrOne(double rate) { return rate != 0 ? rate : 1; }

/// The country's EXCHANGE; 0 when it isn't there. The rates then stand on its row, or past the last one.
double DataSetExchangeRate(const QString& country, RowsRef rates);
/// The amount of a row at the rate of its COUNTRY among the rates.
double InYearsCurrency(double amount, const Row& row, RowsRef rates);

/// The client's sterling for one unit of the year's currency; 1 when none is on file.
double GetSterlingExchangeRate(const ClientYear& client);
/// Gives a client who has no exchange rate of sterling for the year, or none above 0, the rate 1. Writes nothing in a
/// read-only session.
void EnsureSterlingRow(const ClientYear& client);

// Of the selected client; 1 when none is on file.
double SterlingRate();
double CountryRate(const QString& country);
