/*
 * Looks up limits of the law in a table of dated rows. Each public function gives LimitOn a limit
 * and a day, and LimitOn walks through kLimits to the last row that holds on it. Farm leases go by
 * the day of the lease, the other limits by 31 December of yr1.
 */
#include "facts/limits.h"

#include "common/numbers.h"

namespace {

enum class Limit {
  FarmLease,  // whatever its length
  FarmLeaseOfFive,
  FarmLeaseOfSeven,
  ForeignEarnings,
  RestrictedAllowances,
  TaxedThroughPay,
};

/// Holds from a day on, until the same limit has another row.
struct DatedLimit {
  Limit limit;
  // An invalid date, written {} in the table, means that the row holds from the beginning.
  QDate from;
  double punts;
  // If this isn't 0 it is used as it stands and punts is ignored; otherwise punts goes through
  // ConvertPuntLimit.
  double euro = 0;
};

// clang-format off
const DatedLimit kLimits[] = {
    // Section 664 TCA 1997.
    {Limit::FarmLease,             {},            2000},
    {Limit::FarmLease,             {1987, 1, 20}, 2800},
    {Limit::FarmLease,             {1988, 1, 1},  2000},
    {Limit::FarmLeaseOfFive,       {1991, 1, 30}, 3000},
    {Limit::FarmLeaseOfFive,       {1996, 1, 23}, 4000},
    {Limit::FarmLeaseOfFive,       {2004, 1, 1},  0, 7500},
    {Limit::FarmLeaseOfFive,       {2006, 1, 1},  0, 12000},
    {Limit::FarmLeaseOfSeven,      {1991, 1, 30}, 4000},
    {Limit::FarmLeaseOfSeven,      {1996, 1, 23}, 6000},
    {Limit::FarmLeaseOfSeven,      {2004, 1, 1},  0, 10000},
    {Limit::FarmLeaseOfSeven,      {2006, 1, 1},  0, 15000},
    // Section 823 TCA 1997.
    {Limit::ForeignEarnings,       {},            25000},
    {Limit::ForeignEarnings,       {2002, 1, 1},  0, 31750},
    // Section 409A TCA 1997.
    {Limit::RestrictedAllowances,  {},            25000},
    // Section 950 TCA 1997, as the Revenue applies it.
    {Limit::TaxedThroughPay,       {},            2500},
    {Limit::TaxedThroughPay,       {2002, 1, 1},  0, 3174},
};
// clang-format on

/// What holds on a day; 0 where the law names nothing.
double LimitOn(QDate day, Limit limit, int yr1) {
  // Each matching row overwrites the one before, so the rows of a limit must stay in order of
  // date. For FarmLeaseOfFive a day in 2005 passes 3000 and 4000 and ends at 7500. An invalid day
  // is earlier than any valid one and meets only undated rows.
  double amount = 0;
  for (const DatedLimit& row : kLimits)
    if (row.limit == limit && (!row.from.isValid() || day >= row.from))
      amount = row.euro ? row.euro : ConvertPuntLimit(yr1, row.punts);
  return amount;
}

}  // namespace

double FarmLeaseLimit(QDate leased, const QString& length, int yr1) {
  // The general limit is the floor for longer leases: one "Over 7" from June 1989 finds no row of
  // its own and gets 0 there, so the 2000 punts apply.
  const double any = LimitOn(leased, Limit::FarmLease, yr1);
  if (length == "5 - 7") return std::max(any, LimitOn(leased, Limit::FarmLeaseOfFive, yr1));
  if (length == "Over 7") return std::max(any, LimitOn(leased, Limit::FarmLeaseOfSeven, yr1));
  return any;
}

double ForeignEarningsLimit(int yr1) { return LimitOn(QDate(yr1, 12, 31), Limit::ForeignEarnings, yr1); }
double RestrictedAllowancesLimitOfProperty(int yr1) {
  return LimitOn(QDate(yr1, 12, 31), Limit::RestrictedAllowances, yr1);
}
double IncomeTaxedThroughPayLimit(int yr1) { return LimitOn(QDate(yr1, 12, 31), Limit::TaxedThroughPay, yr1); }
