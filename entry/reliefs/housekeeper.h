#pragma once

#include "platform/tables/row.h"

/// What a housekeeper costs after reimbursements, and the allowance for it up to the year's limit.
void CalcHousekeeperAllowance(Row& row, double limit);
