#pragma once

#include "platform/tables/row.h"

// Limits of the law for which LIA_PARA has no column, in the currency of the tax year.

/// How much of a year's rent from a lease of farm land is exempt, by the lease's date and length ("5 - 7", "Over 7").
double FarmLeaseLimit(QDate leased, const QString& length, int yr1);
inline double FarmLeaseLimit(const Row& property, int yr1) {
  return FarmLeaseLimit(property.Date("FL_LEASE"), property.Text("FL_LDESC"), yr1);
}
/// The highest deduction for work abroad.
double ForeignEarningsLimit(int yr1);
/// The most other income whose tax the Revenue collects through somebody's pay.
double IncomeTaxedThroughPayLimit(int yr1);
/// How much of a property's restricted allowances goes against other income in a year.
double RestrictedAllowancesLimitOfProperty(int yr1);
/// The same for all properties together, in their summary and the returns: rounded, and of every year.
inline constexpr double kRestrictedAllowancesLimitOfSummary = 31750;
