#pragma once

#include "common/sums.h"

/// From this year on what an employer pays into a PRSA is taxed as a benefit in kind.
constexpr int kFirstYearOfTaxedPrsas = 2003;

/// Such a contribution is typed with the PRSA (PRSA, from 2005 on SSUP_ANN), among the other benefits (P_OTHER), or in
/// both. This much of it isn't among the benefits, so that with them the larger of the two counts, employer by
/// employer.
double SumPrsaBesideBenefits(int year, RowsRef prsas, RowsRef pensions, RowsRef benefits, Who who);
