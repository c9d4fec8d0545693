#pragma once

#include "common/row_lists.h"
#include "platform/print/writer.h"

/// How a number is printed:
///   "0.00", "0", "0.0000"  so many decimals
///   "00.00"                and so many digits before the point at least
///   "#,##0.00"             with thousands separators
///   "#"                    as short as it can be: 1500, 1234.5
///   ""                     no number: the text as it is
/// Any other mask is an error.
class Mask {
 public:
  Mask(const char* mask);
  /// An empty value stays empty.
  QString Text(const Value& value) const;

 private:
  bool asItIs_ = false, thousands_ = false;
  int digits_ = 0, decimals_ = 0;
};

/// Lines of amounts, added up column by column.
std::vector<double> AddedUp(const std::vector<std::vector<double>>& lines);
/// Whether an amount shows as more than 0.00.
bool IsAmount(double amount);

/// A line of amounts behind a caption, which may take several columns.
PrintTexts AmountTexts(const PrintText& caption, const std::vector<double>& amounts, const Mask& mask = "0.00");

/// "Report Totals IR£"
QString WithSymbol(const QString& caption);
/// Whether the year's totals are also given in the other currency: up to 2002.
bool HasOtherCurrency();

enum class OtherCurrency { OfTheYear, Always };
/// "Report Totals IR£" with the amounts, and below it the same in the other currency.
void PrintTotals(PrintFlow& report, const PrintText& caption, const std::vector<double>& amounts,
                 OtherCurrency other = OtherCurrency::OfTheYear, const Mask& mask = "0.00");
/// The line in the other currency alone, under a caption of so many columns.
void PrintOtherCurrency(PrintFlow& report, std::vector<double> amounts, int captionColumns = 1,
                        OtherCurrency other = OtherCurrency::OfTheYear, const Mask& mask = "0.00");
