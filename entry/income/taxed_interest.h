#pragma once

#include "platform/tables/row.h"

/// The rate at which tax is taken off interest: special savings accounts have their own.
double InterestTaxRate(const Row& interest, double standardRate, double specialSavingsRate);
/// Two distributions of loan stock: the interest is that of both together, and one certificate will do.
void AddUpInterest(Row& interest);
