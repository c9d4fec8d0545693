/*
 * Pins down how a value of one kind reads as the others, how a number is fitted into a column of
 * fixed width, and how a row shapes what is set in it. With column definitions, a value passed to
 * Set is cut or converted to suit its column, and Get returns that result. Without them, a row
 * accepts new names as they come.
 */
#include "platform/tables/row.h"

#include <gtest/gtest.h>

// Text yields the number it starts with, so "-1,250" stops at the comma and reads -1. Dates are
// read day first, and two-digit years turn at 50: 50 is 2050, 51 is 1951. As a date, a number
// counts days from 30 December 1899, rounded first: -2.6 becomes -3, which is 27 December.
TEST(Value, EveryKindConvertsToEveryOther) {
  const QDate day(2004, 4, 5);
  const struct {
    Value value;
    bool empty;
    const char* text;
    double number;
    int integer;
    bool logical;
    QDate date;
  } cases[] = {
      {Value(), true, "", 0, 0, false, {}},
      {"", true, "", 0, 0, false, {}},
      {"   ", true, "", 0, 0, false, {}},
      {QDate(), true, "", 0, 0, false, {}},
      {"Ó Briain  ", false, "Ó Briain", 0, 0, false, {}},
      {" 12.6 acres", false, " 12.6 acres", 12.6, 13, false, {}},
      {"+.5", false, "+.5", 0.5, 0, false, {}},
      {"-1,250", false, "-1,250", -1, -1, false, {}},
      {"nancy", false, "nancy", 0, 0, false, {}},
      {"-inf", false, "-inf", 0, 0, false, {}},
      {"True", false, "True", 0, 0, true, {}},
      {"y", false, "y", 0, 0, true, {}},
      {"5/4/04", false, "5/4/04", 5, 5, false, day},
      {"01/01/50", false, "01/01/50", 1, 1, false, QDate(2050, 1, 1)},
      {"01/01/51", false, "01/01/51", 1, 1, false, QDate(1951, 1, 1)},
      {"2004-04-05", false, "2004-04-05", 2004, 2004, false, day},
      {"30/02/2004", false, "30/02/2004", 30, 30, false, {}},
      {"1/1/204", false, "1/1/204", 1, 1, false, {}},
      {0, false, "0", 0, 0, false, QDate(1899, 12, 30)},
      {-0.0, false, "0", 0, 0, false, QDate(1899, 12, 30)},
      {0.1 + 0.2, false, "0.3", 0.1 + 0.2, 0, true, QDate(1899, 12, 30)},
      {1234567.89, false, "1234567.89", 1234567.89, 1234568, true, {}},
      {-2.6, false, "-2.6", -2.6, -3, true, QDate(1899, 12, 27)},
      {1e17, false, "100000000000000000", 1e17, INT_MAX, true, {}},
      {0.0000125, false, "0.0000125", 0.0000125, 0, true, QDate(1899, 12, 30)},
      {day, false, "05/04/2004", 38082, 38082, true, day},
      {true, false, "True", 1, 1, true, {}},
      {false, false, "False", 0, 0, false, {}},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.text);
    EXPECT_EQ(expected.value.IsEmpty(), expected.empty);
    EXPECT_EQ(expected.value.Text(), expected.text);
    EXPECT_EQ(expected.value.Number(), expected.number);
    EXPECT_EQ(expected.value.Integer(), expected.integer);
    EXPECT_EQ(expected.value.Logical(), expected.logical);
    // The date is compared only for an empty value or a case that names a valid date; {} beside
    // any other value leaves it uncompared.
    if (expected.date.isValid() || expected.empty) {
      EXPECT_EQ(expected.value.Date(), expected.date);
    }
  }
}

// Decimals give way when the width is short: 365 with two decimals needs six characters, so a
// width of 5 stores "365.0". Halves round away from zero, and a result of zero loses its minus
// sign.
TEST(Value, NumbersFitTheirColumn) {
  const struct {
    double number;
    int width, decimals;
    const char* stored;
  } cases[] = {
      {365, 5, 2, "365.0"},    {365, 3, 2, "365"},      {1.005, 12, 2, "1.01"}, {-1.005, 12, 2, "-1.01"},
      {99.999, 5, 2, "100.0"}, {-0.001, 12, 2, "0.00"}, {-12.5, 3, 1, "-13"},   {4, 6, 0, "4"},
  };
  for (const auto& [number, width, decimals, stored] : cases) {
    EXPECT_EQ(NumberToColumn(number, width, decimals), stored);
  }
  // Digits before the point are never cut: 1000 can't fit three characters, so it throws.
  EXPECT_THROW(NumberToColumn(1000, 3, 2), std::runtime_error);
  EXPECT_THROW(NumberToColumn(std::nan(""), 12, 2), std::runtime_error);
}

TEST(Row, HoldsWhatItsColumnsHold) {
  // NAME occurs twice on purpose: setting by name, in any letter case, reaches the first, and the
  // one at index 4 stays empty.
  Row row(std::make_shared<const Columns>(std::vector<Column>{
      {"NAME", 'C', 5}, {"INCOME", 'N', 12, 2}, {"START", 'D', 8}, {"JOINT", 'L', 1}, {"NAME", 'N', 5}}));
  row.Set("name", "Murphy");
  row.Set("Income", "12.5");
  row.Set("START", "6/4/99");
  row.Set("JOINT", "True");
  EXPECT_EQ(row.Get("NAME"), Value("Murph"));
  EXPECT_EQ(row.Get(1), Value(12.5));
  EXPECT_EQ(row.Get("START"), Value(QDate(1999, 4, 6)));
  EXPECT_EQ(row.Get("JOINT"), Value(true));
  row.Clear("INCOME");
  EXPECT_TRUE(row.IsEmpty("INCOME"));
  EXPECT_TRUE(row.Get(4).IsEmpty());
  EXPECT_THROW(row.Get("AMOUNT"), std::runtime_error);
  EXPECT_THROW(row.Set("AMOUNT", 1), std::runtime_error);
}

TEST(Row, WithoutATableTakesAnyColumn) {
  Row row{{"INCOME", 250}, {"DIS", "Y"}};
  row.Set("TAXABLE", row.Number("income") / 2);
  EXPECT_EQ(row.Text("TAXABLE"), "125");
  // Here an absent name reads as empty, while a row with column definitions throws.
  EXPECT_TRUE(row.IsEmpty("LOSS"));
}
