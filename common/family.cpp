#include "common/family.h"

#include "common/dates.h"
#include "common/sums.h"

namespace {

constexpr const char* kIncapacitated = "INCKID = 'Y'";

int WholeYearsAt(QDate date, QDate dateOfBirth) {
  return dateOfBirth > QDate(1900, 1, 1) ? std::max(0, CalcAgeInYears(dateOfBirth, date)) : 0;
}

int CountRowsOf(const ClientYear& client, const char* table, const QString& filter) {
  return CountClientYearRows(client, table, filter, "BOTH");
}

/// A status that leaves a parent to bring up children alone.
bool IsAlone(const TMarStatRec& marStat) {
  return QStringList{"Single Parent", "Widowed", "Separated", "Divorced"}.contains(GetMaritalStatus(marStat));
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

int CountChildren(const ClientYear& client) { return CountRowsOf(client, "P_CHILDR", {}); }

int CountIncapacitatedChildren(const ClientYear& client) { return CountRowsOf(client, "P_CHILDR", kIncapacitated); }

double GetLowestChildIncome(const ClientYear& client) {
  const OrvoQueryPtr children = client.Open("P_CHILDR");
  double lowest = children->FieldByName("KID_INC").Number();
  for (; !children->Eof(); children->Next()) lowest = std::min(lowest, children->FieldByName("KID_INC").Number());
  return lowest;
}

bool HasIncapacitatedChild(const TMarStatRec& marStat, const QString& database) {
  return CountIncapacitatedChildren(ClientYearOf(marStat, database)) > 0;
}

bool HasIncapacitatedChildWithoutAllowance(const TMarStatRec& marStat, const QString& database) {
  return CountRowsOf(ClientYearOf(marStat, database), "P_CHILDR", "INCKID = 'Y' and ALLOWANCE <= 0") > 0;
}

bool HasChildNotIncapacitated(const TMarStatRec& marStat, const QString& database) {
  const char* filter = GetMaritalStatus(marStat) == "Married" ? "INCKID <> 'Y' and KID_AGE < 19" : "INCKID <> 'Y'";
  return CountRowsOf(ClientYearOf(marStat, database), "P_CHILDR", filter) > 0;
}

bool IsSingleParentWithChild(const TMarStatRec& marStat, const QString& database) {
  return IsAlone(marStat) && HasChildNotIncapacitated(marStat, database);
}

bool IsSingleParentWithIncapacitatedChild(const TMarStatRec& marStat, const QString& database) {
  return IsAlone(marStat) && HasIncapacitatedChild(marStat, database);
}

bool HasDependentRelative(const ClientYear& client) { return CountRowsOf(client, "P_DREL_M", {}) > 0; }
