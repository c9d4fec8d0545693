#include "facts/children.h"

#include "common/family.h"
#include "common/sums.h"

namespace {

int CountChildrenWith(const ClientYear& client, const Condition& filter) {
  return CountClientYearRows(client, "P_CHILDR", filter, "BOTH");
}

/// A status that leaves a parent to bring up children alone.
bool IsAlone(const TMarStatRec& marStat) {
  return QStringList{"Single Parent", "Widowed", "Separated", "Divorced"}.contains(GetMaritalStatus(marStat));
}

}  // namespace

bool IsIncapacitatedChild(const Row& row) { return row.Text("INCKID") == "Y"; }

int CountChildren(const ClientYear& client) { return CountChildrenWith(client, {}); }

int CountIncapacitatedChildren(const ClientYear& client) { return CountChildrenWith(client, IsIncapacitatedChild); }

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
  return CountChildrenWith(ClientYearOf(marStat, database), AllOf(IsIncapacitatedChild, "ALLOWANCE <= 0")) > 0;
}

bool HasChildNotIncapacitated(const TMarStatRec& marStat, const QString& database) {
  const char* ages = GetMaritalStatus(marStat) == "Married" ? "KID_AGE < 19" : "";
  return CountChildrenWith(ClientYearOf(marStat, database), AllOf(Not(IsIncapacitatedChild), ages)) > 0;
}

bool IsSingleParentWithChild(const TMarStatRec& marStat, const QString& database) {
  return IsAlone(marStat) && HasChildNotIncapacitated(marStat, database);
}

bool IsSingleParentWithIncapacitatedChild(const TMarStatRec& marStat, const QString& database) {
  return IsAlone(marStat) && HasIncapacitatedChild(marStat, database);
}
