#pragma once

// The selected client's rates of the year: an amount from abroad divided by one is in the year's currency. 1 when none
// is on file.

/// Pounds sterling.
double SterlingRate();
/// The currency of a country in the client's list.
double CountryRate(const QString& country);
