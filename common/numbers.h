#pragma once

#include "platform/tables/value.h"

// Amounts are doubles, but a user sees decimals: every rule here works on the value's 15 decimal digits, so that 1.005
// is a half and 555.00 + 811.18 + 335.82 is 1702.

/// Rounded to so many decimals, a half away from zero.
double RoundHalfUp(double value, int decimals = 0);
/// Rounded to a whole number, a half to the even neighbour.
double RoundHalfEven(double value);
/// Rounded to cents, by the rule of amounts that are stored: the 0.001 lifts what lies just below a half.
double RoundToCents(double amount);
/// Whole euro, cut off.
double CutToWhole(double amount);
/// Whole euro, rounded up when there is a fraction.
double RaiseToWhole(double amount);

/// Fixed decimals, "." as decimal point, no thousands separator: "1234.50", "-12.00".
QString FormatFixed(double value, int decimals = 2);
/// A text that is no number gives what its beginning says, or 0.
inline double TextToFloat(const QString& text) { return TextToNumber(text); }
inline double MinFloat(double a, double b) { return std::min(a, b); }
inline double MaxFloat(double a, double b) { return std::max(a, b); }
/// So many per cent of the amount, not rounded.
inline double CalcPercentage(double amount, double percent) { return amount / 100 * percent; }

/// How a tax year names its money: Irish pounds up to 2000, euro from 2001.
struct TCurrencyStruct {
  QString CurrencyName;       // "Punt", "euro"
  QString CurrencyTitle;      // "Punt", "Euro"
  QString CurrencySymbol;     // "IR£", "  €"
  QString EquivalentCaption;  // names the other currency
};
TCurrencyStruct CurrencyOfYear(int yr1);
/// An amount of the year divided by this is the amount in the other currency.
double CurrencyRateOfYear(int yr1);
/// An amount in Irish pounds, in the currency of the tax year and rounded to cents.
double ConvertPuntAmount(int yr1, double punts);
/// The same for a yearly limit: the short tax year 2001 gets 0.74 of it.
double ConvertPuntLimit(int yr1, double punts);
