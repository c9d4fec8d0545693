#pragma once

#include <QDate>

/// What the foreign earnings deduction of a tax year asks for and allows.
struct ForeignEarningsRules {
  int minimumDays = 90;  // abroad in the year
  int daysOfYear = 365;
  int minimumPeriod = 11;  // shorter stays don't count
  double ceiling = 0;
};
ForeignEarningsRules ForeignEarningsRulesOf(int yr1);

/// The whole days between departure and arrival.
int DaysAbroad(QDate departure, QDate arrival);
/// The days of the stays that count; 0 when they are too few, unless the minimum was reached across two tax years.
int QualifyingDays(const std::vector<int>& stays, bool isReachedAcrossYears, const ForeignEarningsRules& rules);
double CalcForeignEarningsDeduction(double income, int qualifyingDays, const ForeignEarningsRules& rules);
