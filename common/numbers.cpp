#include "common/numbers.h"

#include <charconv>

#include "common/tax_years.h"

namespace {

/// The value that its first 15 decimal digits stand for; what lies behind them is noise of the binary form.
double FifteenDigits(double value) {
  char digits[32];
  const auto end = std::to_chars(digits, digits + sizeof digits, value, std::chars_format::scientific, 14).ptr;
  std::from_chars(digits, end, value);
  return value;
}

double PowerOfTen(int decimals) { return std::pow(10.0, decimals); }

constexpr double kPuntsPerEuro = 0.787564;

}  // namespace

double RoundHalfUp(double value, int decimals) {
  const double scale = PowerOfTen(decimals);
  return std::round(FifteenDigits(value * scale)) / scale + 0.0;
}

double RoundToCents(double amount) { return std::nearbyint(FifteenDigits(amount * 100 + 0.001)) / 100 + 0.0; }

// A sum of cents is exact to six decimals; the rest is noise that would lose or add a whole euro.
double CutToWhole(double amount) { return std::trunc(RoundHalfUp(amount, 6)) + 0.0; }

double RoundHalfEven(double value) { return std::nearbyint(RoundHalfUp(value, 6)) + 0.0; }

double RaiseToWhole(double amount) { return std::ceil(RoundHalfUp(amount, 6)) + 0.0; }

QString FormatFixed(double value, int decimals) { return QString::number(RoundHalfUp(value, decimals), 'f', decimals); }

TCurrencyStruct CurrencyOfYear(int yr1) {
  if (yr1 <= 2000) return {"Punt", "Punt", "IR£", "euro Equivalent €  "};
  return {"euro", "Euro", "  €", "Punt Equivalent IR£"};
}

double CurrencyRateOfYear(int yr1) { return yr1 <= 2000 ? kPuntsPerEuro : 1.269738; }

double ConvertPuntAmount(int yr1, double punts) { return RoundToCents(yr1 <= 2000 ? punts : punts / kPuntsPerEuro); }

double ConvertPuntLimit(int yr1, double punts) {
  if (yr1 <= 2000) return punts;
  return RoundToCents(punts / kPuntsPerEuro * (yr1 == 2001 ? kShortYearShare : 1));
}
