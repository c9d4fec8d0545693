/*
 * Answers questions about the children of a client's year by testing single rows of P_CHILDR and
 * counting those that pass. The row tests double as filters for the counts, and the questions that
 * depend on marital status compare such a count with 0. The allowance is worked out for one child
 * at a time from the limits handed in.
 */
#include "facts/children.h"

#include "common/family.h"
#include "common/numbers.h"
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

// An incapacitated child is never grown up here, whatever its age, and any name in SCH_NAME stands
// for education.
bool IsGrownUp(const Row& child) {
  return child.Integer("KID_AGE") >= 18 && !IsIncapacitatedChild(child) && child.IsEmpty("SCH_NAME");
}

double CalcIncapacitatedChildAllowance(const Row& child, const TAllSchedRec& limits) {
  if (!IsIncapacitatedChild(child)) return 0;
  double allowance = limits.INC_ALL + limits.INC_CREDIT;
  // The cap comes before the cut for income. With a full allowance of 1000, a cost of 600 and
  // income 100 above INC_CEIL, the child gets 600 - 100 = 500, not 600.
  if (child.Integer("KID_AGE") >= limits.INC_AGE_L) allowance = MinFloat(allowance, child.Number("MAINT_COST"));
  return MaxFloat(allowance - MaxFloat(child.Number("KID_INC") - limits.INC_CEIL, 0), 0);
}

bool LacksCostOfMaintenance(const Row& child, const TAllSchedRec& limits) {
  if (child.Number("ALLOWANCE") > 0 || child.Number("MAINT_COST") > 0) return false;
  Row maintained = child;
  // A cost equal to the full allowance makes the cap take nothing off, so a result above 0 shows
  // that the child's income isn't what ended the allowance.
  maintained.Set("MAINT_COST", limits.INC_ALL + limits.INC_CREDIT);
  return child.Integer("KID_AGE") >= limits.INC_AGE_L && CalcIncapacitatedChildAllowance(maintained, limits) > 0;
}

int CountChildren(const ClientYear& client) { return CountChildrenWith(client, {}); }

int CountIncapacitatedChildren(const ClientYear& client) { return CountChildrenWith(client, IsIncapacitatedChild); }

double GetLowestChildIncome(const ClientYear& client) {
  const OrvoQueryPtr children = client.Open("P_CHILDR");
  // Starts from the first row, because a start of 0 would hide that every child has some income.
  double lowest = children->FieldByName("KID_INC").Number();
  for (; !children->Eof(); children->Next()) lowest = std::min(lowest, children->FieldByName("KID_INC").Number());
  return lowest;
}

bool HasIncapacitatedChild(const TMarStatRec& marStat, const QString& database) {
  return CountIncapacitatedChildren(ClientYearOf(marStat, database)) > 0;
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
