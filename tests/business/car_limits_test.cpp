/*
 * Checks the price limits for cars on days around which they change. One table feeds the same day,
 * condition and year to four functions, so that a row shows where their answers differ. Two more
 * checks cover the flag that the table leaves at false.
 */
#include "business/car_limits.h"

#include <gtest/gtest.h>

/// The days on which the four rules part.
TEST(CarLimits, EachRuleHasItsOwnDays) {
  struct Case {
    QDate acquired;
    bool isSecondHand;
    // The year of the accounts, which counts besides the day of purchase: a car of 15/06/2000 is
    // tested in 2000 and, second-hand, in 2001.
    int yr1;
    double owned, capital, restricted, ofSet;
  };
  // An empty date gets the oldest limit, 3500. In the rows up to 2000 the restricted limit equals
  // the owned one, and from 2001 the capital one.
  for (const Case& one : std::vector<Case>{{{}, false, 1999, 3500, 3500, 3500, 3500},
                                           {{1986, 4, 6}, false, 1999, 3500, 4000, 3500, 4000},
                                           {{1989, 1, 25}, false, 1999, 6000, 0, 6000, 0},
                                           {{1992, 1, 29}, false, 1999, 7000, 10000, 7000, 10000},
                                           {{1999, 12, 1}, false, 1999, 16500, 16000, 16500, 16000},
                                           {{2000, 6, 15}, false, 2000, 16500, 16500, 16500, 16000},
                                           {{2000, 6, 15}, true, 2001, 20950.68, 12697.38, 12697.38, 0},
                                           {{2001, 1, 1}, false, 2001, 20950.68, 21585.55, 21585.55, 21585.55},
                                           {{2005, 12, 31}, false, 2005, 20950.68, 22000, 22000, 22000},
                                           {{2006, 1, 1}, false, 2006, 20950.68, 23000, 23000, 23000}}) {
    SCOPED_TRACE(one.acquired.toString().toStdString());
    EXPECT_EQ(OwnedCarLimit(one.acquired, one.yr1), one.owned);
    EXPECT_EQ(CapitalCostLimit(one.acquired, one.isSecondHand, one.yr1), one.capital);
    EXPECT_EQ(RestrictedCostLimit(one.acquired, one.isSecondHand, false, one.yr1), one.restricted);
    EXPECT_EQ(DisposalSetLimit(one.acquired, one.isSecondHand, one.yr1), one.ofSet);
  }
  // The third argument alone makes the difference here: on the same day the limit is 4000 with it
  // and 6000 without.
  EXPECT_EQ(RestrictedCostLimit({1988, 4, 6}, false, true, 1999), 4000);
  EXPECT_EQ(RestrictedCostLimit({1988, 4, 6}, false, false, 1999), 6000);
}
