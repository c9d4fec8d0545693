#pragma once

#include "common/records.h"

// What the boxes of a return and the allowances ask about a client's household in a year. For its children
// see facts/children.h.

/// STAT, but "Single" for a married client who is assessed as single.
QString GetMaritalStatus(const TMarStatRec& marStat);
// Whole years at the year's AGE_TEST date, by birthdays; 0 without a date of birth after 01/01/1900.
int CalcClientAge(const TMarStatRec& marStat, const TAllSchedRec& allSched);
int CalcSpouseAge(const TMarStatRec& marStat, const TAllSchedRec& allSched);

bool HasDependentRelative(const ClientYear& client);
