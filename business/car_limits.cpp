/*
 * Looks up the cost limit of a car by the day it was acquired. The public functions choose a
 * table, or the fixed second-hand limit, and Amount turns the row found into money of the tax
 * year. The tables run in order of date and must stay so.
 */
#include "business/car_limits.h"

#include "common/numbers.h"

namespace {

// clang-format off
const DatedLimit kOwnedCars[] = {
    {{},             3500},
    {{1986,  4,  7}, 4000},
    {{1988,  1, 28}, 6000},
    {{1989,  1, 27}, 7000},
    {{1992,  1, 30}, 10000},
    {{1994,  1, 27}, 13000},
    {{1995,  2,  8}, 14000},
    {{1997,  1, 23}, 15000},
    {{1997, 12,  3}, 15500},
    {{1998, 12,  2}, 16000},
    {{1999, 12,  1}, 16500}};

// Not to be merged with kOwnedCars: the same amounts begin on other days, such as 4,000 on 5 April
// 1986 here and on 7 April there.
const DatedLimit kCapitalCost[] = {
    {{},             3500},
    {{1986,  4,  5}, 4000},
    {{1988,  1, 27}, 6000},
    {{1989,  1, 25}, 0},
    {{1989,  1, 26}, 7000},
    {{1992,  1, 29}, 10000},
    {{1994,  1, 27}, 13000},
    {{1995,  2,  8}, 14000},
    {{1997,  1, 23}, 15000},
    {{1997, 12,  3}, 15500},
    {{1998, 12,  2}, 16000},
    {{1999, 12,  2}, 16500},
    {{2001,  1,  1}, 17000},
    {{2002,  1,  1}, 0, 22000},
    {{2006,  1,  1}, 0, 23000}};

/// Before 2001 the restricted cost is that of an owned car.
const DatedLimit kRestrictedCostSince2001[] = {
    {{2001,  1,  1}, 17000},
    {{2002,  1,  1}, 0, 22000},
    {{2006,  1,  1}, 0, 23000}};

// Has no row of 16,500, so 16,000 holds until the end of 2000.
const DatedLimit kCarsOfSets[] = {
    {{},             3500},
    {{1986,  4,  5}, 4000},
    {{1988,  1, 27}, 6000},
    {{1989,  1, 25}, 0},
    {{1989,  1, 26}, 7000},
    {{1992,  1, 29}, 10000},
    {{1994,  1, 27}, 13000},
    {{1995,  2,  8}, 14000},
    {{1997,  1, 23}, 15000},
    {{1997, 12,  3}, 15500},
    {{1998, 12,  2}, 16000},
    {{2001,  1,  1}, 17000},
    {{2002,  1,  1}, 0, 22000},
    {{2006,  1,  1}, 0, 23000}};
// clang-format on

const DatedLimit kSecondHand{{1992, 1, 30}, 10000};

}  // namespace

// A row is given either in punts or in euro, and only punts are converted. The row of 2001 is
// still in punts.
double DatedLimit::Amount(int yr1) const { return euro > 0 ? euro : ConvertPuntAmount(yr1, punts); }

double OwnedCarLimit(QDate acquired, int yr1) { return RowOfDay(kOwnedCars, acquired)->Amount(yr1); }

// A second-hand car gets the one limit whatever its date.
double CapitalCostLimit(QDate acquired, bool isSecondHand, int yr1) {
  return isSecondHand ? kSecondHand.Amount(yr1) : RowOfDay(kCapitalCost, acquired)->Amount(yr1);
}

// The order matters. A second-hand car from 30 January 1992 on is settled first, and an older one
// is treated like any other. The table since 2001 has no row for earlier days, so the date is
// tested before it is searched. An addition of 1 March 1988 is moved back to 27 January and gets
// 4,000 instead of 6,000.
double RestrictedCostLimit(QDate acquired, bool isSecondHand, bool isAddition, int yr1) {
  if (isSecondHand && acquired >= kSecondHand.from) return kSecondHand.Amount(yr1);
  if (acquired >= kRestrictedCostSince2001[0].from) return RowOfDay(kRestrictedCostSince2001, acquired)->Amount(yr1);
  // For an addition the limit of 1986 ran on to the end of the tax year.
  if (isAddition && acquired <= QDate(1988, 4, 6)) acquired = std::min(acquired, QDate(1988, 1, 27));
  return OwnedCarLimit(acquired, yr1);
}

double DisposalSetLimit(QDate acquired, bool isSecondHand, int yr1) {
  // Second-hand cars give 0 from 29 January 1992, a day before kSecondHand begins.
  return isSecondHand && acquired >= QDate(1992, 1, 29) ? 0 : RowOfDay(kCarsOfSets, acquired)->Amount(yr1);
}
