#pragma once

#include "common/records.h"
#include "platform/tables/row.h"

/// What is allowed of the charges. Since 2002 only those under a tag system have a limit.
Value ServiceChargesAllowance(const Row& charges, int yr1, const TAllSchedRec& limits);
