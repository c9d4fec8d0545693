#pragma once

#include "common/records.h"
#include "platform/tables/row.h"

/// The allowance for a relative whose services the taxpayer depends on, by the taxpayer's income.
double CalcDependentTaxpayerAllowance(double income, const TAllSchedRec& limits);
/// The allowance for a relative whom the taxpayer maintains: by the relative's income, and only the taxpayer's share.
double CalcDependentRelativeAllowance(int yr1, const Row& relative, const TAllSchedRec& limits);
