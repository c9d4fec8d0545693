#pragma once

#include "common/records.h"

// Rows of P_CHILDR.
bool IsIncapacitatedChild(const Row& row);

// All children of a client's year.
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
