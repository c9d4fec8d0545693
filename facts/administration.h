#pragma once

#include "platform/tables/row.h"

/// Among the statutory submissions, STAT.
bool IsForm11Submission(const Row& row);
/// Of TAXADMIN: the return has gone to the Revenue, on paper or online.
bool IsSubmitted(const Row& row);
