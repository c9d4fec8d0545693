#pragma once

#include "common/records.h"

// Rows of P_CHILDR.
bool IsIncapacitatedChild(const Row& row);
/// 18 or over and not in full-time education: a parent gets nothing for such a child (section 462 TCA 1997).
bool IsGrownUp(const Row& child);
/// The allowance for an incapacitated child; 0 for any other. From an age on it is limited to the cost of maintenance.
double CalcIncapacitatedChildAllowance(const Row& child, const TAllSchedRec& limits);
/// It has ended only because nobody has entered that cost.
bool LacksCostOfMaintenance(const Row& child, const TAllSchedRec& limits);

// All children of a client's year.
int CountChildren(const ClientYear& client);
int CountIncapacitatedChildren(const ClientYear& client);
/// The smallest income among the children; 0 without children.
double GetLowestChildIncome(const ClientYear& client);
bool HasIncapacitatedChild(const TMarStatRec& marStat, const QString& database);
/// A child who isn't incapacitated; for a married couple one under 19.
bool HasChildNotIncapacitated(const TMarStatRec& marStat, const QString& database);
bool IsSingleParentWithChild(const TMarStatRec& marStat, const QString& database);
bool IsSingleParentWithIncapacitatedChild(const TMarStatRec& marStat, const QString& database);
