#pragma once

// How figures, ticks and names are written into the boxes of a return.

/// While a ROS file is written, "None" reads "0". Set for the length of a return.
extern bool RosOutputMode;

/// "None" for 0.
QString FormatCountOrNone(int count);
/// " " for 0 and less.
QString FormatCountOrBlank(int count);
/// Two decimals, a negative amount as "0.00"; "None" for an amount that shows as zero.
QString FormatAmountOrNone(double amount);
/// " " for an amount that shows as zero, is negative or above 2147483647; two decimals in mode 0, whole else.
QString FormatAmountOrBlank(int roundingMode, double amount);
/// The rounding mode of a box: 1 and 2 cut to whole euro, 3 round up, 4 round half up, any other leaves the amount.
double RoundAmountByMode(int roundingMode, double amount);
/// "X" or " ".
QString FormatTick(bool ticked);
/// "+", "-" or "".
QString GetAmountSign(double amount);
QString EscapeSingleQuotes(const QString& text);
bool IsIntegerText(const QString& text);
/// What a file name can't hold becomes "-".
QString CleanFileName(const QString& text);
