#pragma once

#include "platform/tables/row.h"

/// Sets what follows from the rest of the row: its PAYE allowance, and nothing where the row has no such amount.
void CompleteUkEmployment(Row& employment, double sterlingRate, double payeAllowance);
