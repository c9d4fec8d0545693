#pragma once

#include "common/records.h"
#include "platform/tables/row.h"

/// The completed years of a child on the first day of the tax year.
int ChildAge(int yr1, QDate born);
/// The allowance for an incapacitated child; 0 for any other.
double CalcIncapacitatedChildAllowance(const Row& child, const TAllSchedRec& limits);
