#pragma once

#include "common/records.h"

/// The rate of a year for a loan of this kind.
double SpecifiedRate(const Row& loan, const TBikParaRec& rates);
/// What a loan from an employer is worth: interest at the specified rate (0.05 for 5 per cent) less the interest paid.
/// Sets the benefit, and the interest on a home loan that counts for mortgage interest relief.
void SetLoanBenefit(Row& loan, double specifiedRate);
/// It is a home loan, and young enough.
bool CanBeFirstTimeBuyer(const Row& loan, int yr1);
