#pragma once

#include "common/sums.h"

/// Employments abroad earn the PAYE allowance, as those at home do: what somebody was paid for which he claims it
/// (PALL), up to the year's allowance, unless MAR_STAT says that he doesn't get it. Writes both figures into columns of
/// the client's MAR_STAT row. `pay` is in the year's currency.
void StorePayeAllowances(RowSet& employments, const Amount& pay, const char* ofClient, const char* ofSpouse);
