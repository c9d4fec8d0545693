#pragma once

#include "platform/tables/row.h"

/// From this year on payments and returns are entered in Tax Admin; rows of TAXADMIN from before don't count.
inline constexpr int kFirstYearOfTaxAdmin = 2005;

/// Among the statutory submissions, STAT.
bool IsForm11Submission(const Row& row);
/// Of TAXADMIN: the return has gone to the Revenue, on paper or online.
bool IsSubmitted(const Row& row);
/// Of TAXADMIN: the row is of a year in which it counts.
bool IsInForce(const Row& admin);
/// When Form 11 went to the Revenue: the day in TAXADMIN, online before on paper, else that of the submission in STAT.
Value DateOfForm11(const Row& admin, const Row& submission);
