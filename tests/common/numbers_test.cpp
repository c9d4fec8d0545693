/*
 * Checks how amounts are rounded, converted and written as text, and how dates and ages are worked
 * out. Many amounts are doubles that lie a hair beside the decimal number meant, and the results
 * must go by the decimal number.
 */
#include "common/numbers.h"

#include <gtest/gtest.h>

#include "common/dates.h"
#include "common/formats.h"

TEST(Numbers, RoundOnTheDecimalValue) {
  // As a double 1.005 is slightly less than that, so plain rounding would give 1.00.
  EXPECT_EQ(FormatFixed(1.005), "1.01");
  EXPECT_EQ(FormatFixed(-1.005), "-1.01");
  EXPECT_EQ(FormatFixed(1234567.445), "1234567.45");
  // What rounds to nought loses its minus sign.
  EXPECT_EQ(FormatFixed(-0.001), "0.00");
  EXPECT_EQ(FormatFixed(2.5, 0), "3");
  EXPECT_EQ(RoundToCents(1.005), 1.01);
  EXPECT_EQ(RoundToCents(0.0349), 0.03);
  EXPECT_EQ(RoundToCents(2.6749), 2.67);   // 0.001 of a cent isn't enough
  EXPECT_EQ(RoundToCents(2.67499), 2.68);  // here it is
  // The amounts make 1702 exactly, but a sum of doubles can end just below it, and a plain cut
  // would then give 1701.
  EXPECT_EQ(CutToWhole(555.00 + 811.18 + 335.82), 1702);
  EXPECT_EQ(RaiseToWhole(0.1 + 0.2 + 0.7), 1);
  EXPECT_EQ(RoundHalfEven(2.5), 2);
  EXPECT_EQ(RoundHalfEven(0.01 + 2.01 + 1.48), 4) << "a sum just below the half";
}

TEST(Numbers, ConvertIrishPoundsToTheMoneyOfTheYear) {
  EXPECT_EQ(ConvertPuntAmount(2000, 1000), 1000);
  // 1,000 pounds at 0.787564 to the euro are 1,269.74.
  EXPECT_EQ(ConvertPuntAmount(2001, 1000), 1269.74);
  EXPECT_EQ(ConvertPuntLimit(2000, 17000), 17000);
  // 17,000 pounds are 21,585.55 euro, as in 2002. A limit for 2001 is 74% of that, 15,973.31,
  // while an amount is converted in full.
  EXPECT_EQ(ConvertPuntLimit(2001, 17000), 15973.31);
  EXPECT_EQ(ConvertPuntLimit(2002, 17000), 21585.55);
  EXPECT_EQ(CurrencyOfYear(2000).CurrencySymbol, "IR£");
  EXPECT_EQ(CurrencyOfYear(2001).CurrencySymbol, "  €");
}

TEST(Formats, AmountsByRoundingMode) {
  const struct {
    int mode;
    double amount;
    const char* text;
  } cases[] = {
      {0, 1234.56, "1234.56"},
      {1, 1234.56, "1234"},
      {2, 1234.56, "1234"},
      {3, 1234.56, "1235"},
      {4, 1234.56, "1235"},
      {4, 1234.4, "1234"},
      {3, 1234, "1234"},
      {0, 0, " "},
      {0, 0.004, " "},
      {0, -5, " "},
      {2, 2147483647, "2147483647"},
      {2, 2147483648, " "},
      {2, 0.5, "0"},
      {2, 555.00 + 811.18 + 335.82, "1702"},
  };
  for (const auto& c : cases) EXPECT_EQ(FormatAmountOrBlank(c.mode, c.amount), c.text) << c.mode << " " << c.amount;
  // Cutting goes towards nought and raising goes up, so both make -2 of -2.7. Mode 5 changes
  // nothing.
  EXPECT_EQ(RoundAmountByMode(1, -2.7), -2);
  EXPECT_EQ(RoundAmountByMode(3, -2.7), -2);
  EXPECT_EQ(RoundAmountByMode(4, -2.5), -2);
  EXPECT_EQ(RoundAmountByMode(5, -2.5), -2.5);
}

TEST(Formats, NoneIsNoughtInRosFiles) {
  EXPECT_EQ(FormatAmountOrNone(0.004), "None");
  EXPECT_EQ(FormatAmountOrNone(0.005), "0.01");
  // A negative amount becomes nought but not None, whereas a negative count is kept.
  EXPECT_EQ(FormatAmountOrNone(-5), "0.00");
  EXPECT_EQ(FormatCountOrNone(-3), "-3");
  EXPECT_EQ(FormatCountOrNone(0), "None");
  RosOutputMode = true;
  EXPECT_EQ(FormatAmountOrNone(0), "0");
  EXPECT_EQ(FormatCountOrNone(0), "0");
  // The flag is global and would change the texts in later tests if it stayed on.
  RosOutputMode = false;
}

TEST(Formats, FileNamesAndDates) {
  EXPECT_EQ(CleanFileName(R"(a/b\c'd"e:f*g?h<i>j|k)"), "a-b-c-d-e-f-g-h-i-j-k");
  EXPECT_EQ(EscapeSingleQuotes("O'Brien's"), "O''Brien''s");
  EXPECT_TRUE(IsDateText("30/12/1899"));
  // This day has the form of a date but counts as none. The next two fail for missing leading
  // noughts and for a day that doesn't exist.
  EXPECT_FALSE(IsValidDateText("30/12/1899"));
  EXPECT_FALSE(IsValidDateText("1/1/2004"));
  EXPECT_FALSE(IsValidDateText("31/02/2004"));
  EXPECT_TRUE(IsValidDateText("01/01/2004"));
  EXPECT_EQ(FormatLongDate(QDate(2004, 1, 1)), "01 January 2004");
  EXPECT_EQ(DateTimeToDotted(QDate(2002, 10, 31).startOfDay()), "31.10.2002");
}

TEST(Dates, AgesAndMonths) {
  EXPECT_EQ(CalcAgeInYears(QDate(1960, 6, 15), QDate(2004, 6, 14)), 43);
  EXPECT_EQ(CalcAgeInYears(QDate(1960, 6, 15), QDate(2004, 6, 15)), 44);
  // A birth date of 31/12/1899 counts as not given, like the null date below.
  EXPECT_EQ(CalcAgeInYears(QDate(1899, 12, 31), QDate(2004, 6, 15)), 0);
  EXPECT_EQ(CalcAgeInYears({}, QDate(2004, 6, 15)), 0);
  // The first and last months both count, and the dates may come in either order.
  EXPECT_EQ(MonthsBetween(QDate(2004, 1, 1), QDate(2004, 12, 31)), 12);
  EXPECT_EQ(MonthsBetween(QDate(2004, 12, 31), QDate(2004, 7, 1)), 6);
}
