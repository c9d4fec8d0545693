/*
 * Answers questions about a client's household from the year's records; both ages are taken at
 * AGE_TEST through WholeYearsAt.
 */
#include "common/family.h"

#include "common/dates.h"
#include "common/sums.h"

namespace {

int WholeYearsAt(QDate date, QDate dateOfBirth) {
  // 01/01/1900 itself still counts as no date of birth. Somebody born after the date would get a
  // negative age, which becomes 0.
  return dateOfBirth > QDate(1900, 1, 1) ? std::max(0, CalcAgeInYears(dateOfBirth, date)) : 0;
}

}  // namespace

QString GetMaritalStatus(const TMarStatRec& marStat) {
  return marStat.STAT == "Married" && marStat.TYPE_ASS == "Single" ? "Single" : marStat.STAT;
}

int CalcClientAge(const TMarStatRec& marStat, const TAllSchedRec& allSched) {
  return WholeYearsAt(allSched.AGE_TEST, marStat.CL_DOB);
}

int CalcSpouseAge(const TMarStatRec& marStat, const TAllSchedRec& allSched) {
  return WholeYearsAt(allSched.AGE_TEST, marStat.SP_DOB);
}

bool HasDependentRelative(const ClientYear& client) { return CountClientYearRows(client, "P_DREL_M", {}, "BOTH") > 0; }
