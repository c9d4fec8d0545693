#pragma once

#include "common/records.h"

// What the boxes of a return and the allowances ask about a client's household in a year.

/// STAT, but "Single" for a married client who is assessed as single.
QString GetMaritalStatus(const TMarStatRec& marStat);
// Whole years at the year's AGE_TEST date, by birthdays; 0 without a date of birth after 01/01/1900.
int CalcClientAge(const TMarStatRec& marStat, const TAllSchedRec& allSched);
int CalcSpouseAge(const TMarStatRec& marStat, const TAllSchedRec& allSched);

int CountChildren(const ClientYear& client);
int CountIncapacitatedChildren(const ClientYear& client);
/// The smallest income among the children; 0 without children.
double GetLowestChildIncome(const ClientYear& client);
bool HasIncapacitatedChild(const TMarStatRec& marStat, const QString& database);
/// An incapacitated child for whom no allowance is on file.
bool HasIncapacitatedChildWithoutAllowance(const TMarStatRec& marStat, const QString& database);
/// A child who isn't incapacitated; for a married couple one under 19.
bool HasChildNotIncapacitated(const TMarStatRec& marStat, const QString& database);
bool IsSingleParentWithChild(const TMarStatRec& marStat, const QString& database);
bool IsSingleParentWithIncapacitatedChild(const TMarStatRec& marStat, const QString& database);
bool HasDependentRelative(const ClientYear& client);
