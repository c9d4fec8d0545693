#pragma once

#include "common/records.h"
#include "common/sums.h"

// Personal allowances and tax credits of a client's year. Credits are amounts that the caller multiplies by the
// standard rate. `who` is "SELF", "SPOUSE" or "BOTH".

/// By marital status; 0 for somebody not resident.
double CalcPersonalAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
double CalcPersonalCredit(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
/// For a parent who brings up children alone, less what the child with the lowest income has above a limit.
double CalcSingleParentAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
double CalcSingleParentCredit(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
/// For those of 65 and over.
double CalcAgeAllowance(const TMarStatRec& marStat, const TAllSchedRec& allSched);
double CalcAgeCredit(const TMarStatRec& marStat, const TAllSchedRec& allSched);
double CalcSelfPayeAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara);
double CalcSpousePayeAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara);

// What the entry windows have worked out and left on the client's record.
inline double GetBlindAllowance(const TMarStatRec& marStat) { return marStat.BLIND_ALLO; }
inline double GetBlindCredit(const TMarStatRec& marStat) { return marStat.BLIND_CRED; }
inline double GetRentAllowance(const TMarStatRec& marStat) { return marStat.RENT_ALLOW; }
inline double GetSelfPrsiAllowance(const TMarStatRec& marStat) { return marStat.TALL; }
inline double GetSpousePrsiAllowance(const TMarStatRec& marStat) { return marStat.SALL; }
inline double GetUnreimbursedMedicalTotal(const TMarStatRec& marStat) { return marStat.UNREM_TOT; }

/// A sum over the client's rows of the record's year, whoever they belong to.
double SumAllowances(const TMarStatRec& marStat, const QString& database, const char* table, const Amount& amount);
inline double SumSchoolGifts(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "SCHOOLS", "AMOUNT");
}
inline double SumThirdLevelGifts(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "GIFTS", "AMOUNT");
}
inline double SumHomeAlarmCosts(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "ALARM", "COST");
}
inline double SumCollegeFees(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "COLLEG", "FEE_AMOUNT");
}
inline double SumServiceCharges(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "SERVICE", "ALLOWANCE");
}
inline double SumHousekeeperAllowance(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "HOUSE_K", "ALLOWANCE");
}
inline double SumRelativeDependedOnAllowance(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "P_DREL_D", "ALLOWANCE");
}
inline double SumDependentRelativeAllowance(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "P_DREL_M", "ALLOWANCE");
}
inline double SumPermanentHealthPremiums(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "PPER_INS", "PREM_PAID");
}
double SumMedicalInsurancePremiums(const TMarStatRec& marStat, const QString& database);
double SumIncapacitatedChildAllowance(const TMarStatRec& marStat, const QString& database);

/// Each fee up to the year's limit; only rows that are one person's.
double SumCollegeFeesCapped(const ClientYear& client, const TAllSchedRec& allSched, const QString& who);
/// The subscription of the year up to the ceiling, and a smaller amount that ended in 2001.
double CalcTradeUnionRelief(const ClientYear& client, const QString& who, double ceiling);
/// New shares in a company, and the seafarer's allowance: from the ALLOWANC rows, up to the ceiling.
double SumNewSharesRelief(RowsRef allowances, const QString& who, double ceiling);
double SumSeafarerAllowance(RowsRef allowances, const QString& who, double ceiling);

/// Tax years since the one in which a widowed client's spouse died: 0 in that year; nothing for others and without a
/// date.
std::optional<int> CalcYearsWidowed(const TMarStatRec& marStat, const QString& database);
