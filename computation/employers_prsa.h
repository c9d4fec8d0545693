#pragma once

#include "common/sums.h"

/// What an employer pays into a PRSA is a benefit in kind. It is typed with the PRSA (PRSA, from 2005 on SSUP_ANN),
/// among the other benefits (P_OTHER), or in both. This much of it isn't among the benefits, so that with them the
/// larger of the two counts, employer by employer.
double SumPrsaBesideBenefits(int year, RowsRef prsas, RowsRef pensions, RowsRef benefits, Who who);
