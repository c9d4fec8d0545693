/*
 * Checks the yearly limits of two reliefs at the dates where they change.
 */
#include "facts/limits.h"

#include <gtest/gtest.h>

// Pairs of neighbouring days pin each change: "Over 7" gives 4000 on 22 January 1996 and 6000 a
// day later. Without a date or a length, the lower limits apply.
TEST(Limits, OfFarmLeasesGoByDateAndLength) {
  const struct {
    QDate leased;
    const char* length;
    int yr1;
    double limit;
  } cases[] = {
      {{}, "Over 7", 1998, 2000},
      {{1987, 12, 31}, "", 1998, 2800},
      {{1991, 1, 29}, "Over 7", 1998, 2000},
      {{1991, 1, 30}, "5 - 7", 1998, 3000},
      {{1996, 1, 22}, "Over 7", 1998, 4000},
      {{1996, 1, 23}, "5 - 7", 1998, 4000},
      {{1996, 1, 23}, "Over 7", 1998, 6000},
      {{1996, 1, 23}, "", 1998, 2000},
      {{2003, 12, 31}, "Over 7", 2004, 7618.43},
      {{2004, 1, 1}, "Over 7", 2004, 10000},
      {{2005, 12, 31}, "5 - 7", 2006, 7500},
      {{2006, 1, 1}, "5 - 7", 2006, 12000},
  };
  for (const auto& c : cases)
    EXPECT_EQ(FarmLeaseLimit(c.leased, c.length, c.yr1), c.limit) << qPrintable(c.leased.toString()) << c.length;
}

TEST(Limits, OfForeignEarningsAreCutForTheShortYear) {
  EXPECT_EQ(ForeignEarningsLimit(2000), 25000);
  // EXPECT_EQ compares doubles exactly, so the limit must come back rounded to the cent.
  EXPECT_EQ(ForeignEarningsLimit(2001), 23490.15);
  EXPECT_EQ(ForeignEarningsLimit(2002), 31750);
}
