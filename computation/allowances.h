#pragma once

#include "common/records.h"
#include "common/sums.h"

// Personal allowances and tax credits of a client's year. Credits are amounts that the caller multiplies by the
// standard rate. `who` is "SELF", "SPOUSE" or "BOTH".

/// Married, however the two are assessed, or widowed in the tax year: the returns then have a column for the spouse.
bool HasSpouse(const TMarStatRec& marStat, const QString& database);
/// What a return reads: of somebody without a spouse only what is the client's.
ClientYear ForReturn(ClientYear client, const TMarStatRec& marStat);
/// Both are in one computation. In the year of a death, the one who was assessed for both still is; the survivor of
/// that one is assessed alone.
bool IsAssessedWithSpouse(const TMarStatRec& marStat, const QString& database);
/// "BOTH", or "SELF" for somebody assessed alone.
Who WhoIsAssessed(const TMarStatRec& marStat, const QString& database);

/// By marital status; 0 for somebody not resident.
double CalcPersonalAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
double CalcPersonalCredit(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
/// For a parent who brings up children alone, less what the child with the lowest income has above a limit.
double CalcSingleParentAllowance(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
double CalcSingleParentCredit(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
/// Gets one of these two.
bool IsLoneParent(const TMarStatRec& marStat, const TLiaParaRec& liaPara, const QString& database);
/// For those of 65 and over; of a couple it is enough that the elder is.
double AgeAllowance(bool isCouple, int age, const TAllSchedRec& allSched);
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

struct BlindAmounts {
  double allowance = 0;  // with that for guide dogs
  double credit = 0;
};
/// Writes them into a row of MAR_STAT, by the medical certificates and guide dogs of both.
void CalcBlindAllowance(Row& status, const TAllSchedRec& allSched);
/// Those on the record; but the spouse's certificate and dog give nothing to somebody assessed alone.
BlindAmounts BlindAmountsDue(const TMarStatRec& marStat, const TAllSchedRec& allSched, const QString& database);

/// A dependent relative for whom a home carer can claim.
bool HasRelativeInCare(const TMarStatRec& marStat, const QString& database);

/// A sum over the client's rows of the record's year, whoever they belong to.
double SumAllowances(const TMarStatRec& marStat, const QString& database, const char* table, const Amount& amount);
/// The same over the rows of those who are assessed: alone, none of the spouse's and half of the joint ones.
double SumOfAssessed(const TMarStatRec& marStat, const QString& database, const char* table, const Amount& amount);
inline double SumSchoolGifts(const TMarStatRec& marStat, const QString& database) {
  return SumOfAssessed(marStat, database, "SCHOOLS", "AMOUNT");
}
inline double SumThirdLevelGifts(const TMarStatRec& marStat, const QString& database) {
  return SumOfAssessed(marStat, database, "GIFTS", "AMOUNT");
}
inline double SumHomeAlarmCosts(const TMarStatRec& marStat, const QString& database) {
  return SumAllowances(marStat, database, "ALARM", "COST");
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
  return SumOfAssessed(marStat, database, "PPER_INS", "PREM_PAID");
}
double SumMedicalInsurancePremiums(const TMarStatRec& marStat, const QString& database);
double SumIncapacitatedChildAllowance(const TMarStatRec& marStat, const QString& database);

/// Each fee up to the year's limit; only rows that are one person's.
double SumCollegeFeesCapped(const ClientYear& client, const TAllSchedRec& allSched, Who who);
/// The subscription of the year up to the ceiling, and a smaller amount that ended in 2001.
double CalcTradeUnionRelief(const ClientYear& client, Who who, double ceiling);
/// New shares in a company, and the seafarer's allowance: from the ALLOWANC rows, up to the ceiling.
double SumNewSharesRelief(RowsRef allowances, Who who, double ceiling);
double SumSeafarerAllowance(RowsRef allowances, Who who, double ceiling);
/// For somebody who had been out of work, once however many of the P_SALPEN rows claim it: an amount of the first three
/// years, with more for each child, which a couple share when both claim.
double CalcJobAssist(RowsRef employments, const TAllSchedRec& allSched, int children, Who who);

/// Tax years since the one in which a widowed client's spouse died: 0 in that year; nothing for others and without a
/// date.
std::optional<int> CalcYearsWidowed(const TMarStatRec& marStat, const QString& database);
