/*
 * Supplies capital gains either as columns of the summary query or as one person's four amounts,
 * two rates by two parts of the year, which the refund test then compares rate by rate.
 */
#include "returnforms/form11/cgt_figures.h"

// The figure keeps only the two pointers, so the column names must outlive it, as literals do.
BoxFigure CgtSummary(const char* ofClient, const char* ofSpouse) {
  return [=](Who who) { return CGT_SUMQuery->FieldByName(who == "SELF" ? ofClient : ofSpouse).Number(); };
}

CgtPeriodGains CalcPeriodGains(Who who) {
  // Without a status on file there is only the year of the return.
  const QString& year = ReturnParam.MarStat.YEAR.isEmpty() ? ReturnParam.TaxYear : ReturnParam.MarStat.YEAR;
  CgtPeriodGains gains;
  gains.initial20 = CalcNetGainsAtRateInitialPeriod(DISPOSALQuery, who, 20, year, false);
  gains.later20 = CalcNetGainsAtRateLaterPeriod(DISPOSALQuery, who, 20, year, false);
  gains.initial40 = CalcNetGainsAtRateInitialPeriod(DISPOSALQuery, who, 40, year, false);
  gains.later40 = CalcNetGainsAtRateLaterPeriod(DISPOSALQuery, who, 40, year, false);
  // Needs all four gains filled in first.
  ApplyCgtDeductionInOrder(gains, CalcCgtAnnualExemption(DISPOSALQuery, who, false));
  return gains;
}

// An initial20 of 500 with a later20 of -200 gives true; the same loss in later40 does not count
// against initial20.
bool HasCgtRefund(const CgtPeriodGains& gains) {
  return (gains.initial20 > 0 && gains.later20 < 0) || (gains.initial40 > 0 && gains.later40 < 0);
}
