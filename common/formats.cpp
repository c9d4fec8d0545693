/*
 * Turns amounts, counts and texts into the form in which they are shown. Amounts are tested for
 * zero after rounding to two places, so 0.004 counts as nothing. RosOutputMode is shared by all
 * callers and changes the word for nothing from "None" to "0".
 */
#include "common/formats.h"

#include "common/numbers.h"

bool RosOutputMode = false;

namespace {

constexpr double kLargestAmount = 2147483647;

QString None() { return RosOutputMode ? "0" : "None"; }

bool ShowsAsZero(double amount) { return RoundHalfUp(amount, 2) == 0; }

}  // namespace

QString FormatCountOrNone(int count) { return count ? QString::number(count) : None(); }

QString FormatCountOrBlank(int count) { return count > 0 ? QString::number(count) : " "; }

QString FormatAmountOrNone(double amount) {
  // An amount of -5 isn't zero, so it shows as 0 with two decimals and not as None.
  return ShowsAsZero(amount) ? None() : FormatFixed(std::max(0.0, amount), 2);
}

QString FormatAmountOrBlank(int roundingMode, double amount) {
  if (amount <= 0 || amount > kLargestAmount || ShowsAsZero(amount)) return " ";
  return roundingMode == 0 ? FormatFixed(amount, 2) : FormatFixed(RoundAmountByMode(roundingMode, amount), 0);
}

double RoundAmountByMode(int roundingMode, double amount) {
  switch (roundingMode) {
    case 1:
    case 2:
      return CutToWhole(amount);
    case 3:
      return RaiseToWhole(amount);
    case 4:
      // The first rounding removes the noise of binary fractions: 2.4999999999 becomes 2.5 and
      // then 3.
      return std::floor(RoundHalfUp(amount, 6) + 0.5);
    default:
      return amount;
  }
}

QString FormatTick(bool ticked) { return ticked ? "X" : " "; }

QString GetAmountSign(double amount) { return amount > 0 ? "+" : amount < 0 ? "-" : ""; }

QString EscapeSingleQuotes(const QString& text) { return QString(text).replace("'", "''"); }

bool IsIntegerText(const QString& text) {
  bool isInteger = false;
  // Also refuses whole numbers too large for an int, such as 3000000000.
  text.toInt(&isInteger);
  return isInteger;
}

QString CleanFileName(const QString& text) {
  static const QRegularExpression kForbidden(R"([/\\'":*?<>|])");
  // "98/99" becomes "98-99".
  return QString(text).replace(kForbidden, "-");
}
