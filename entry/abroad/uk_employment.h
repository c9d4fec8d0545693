#pragma once

#include "platform/tables/row.h"

/// What a British employment or pension paid, in the year's currency; under cross-border relief only the salary that it
/// is claimed on.
double UkPay(const Row& employment, double sterlingRate);
/// Sets what follows from the rest of the row: its PAYE allowance, and nothing where the row has no such amount.
void CompleteUkEmployment(Row& employment, double sterlingRate, double payeAllowance);
