#pragma once

#include "platform/tables/row.h"

/// The totals of several distributions. Up to 2003 the gross amount is what net amount and foreign tax come to.
void AddUpForeignDistributions(Row& row, int yr1);
/// The tax credit at the effective rate, or at that of each distribution where there are several.
void WorkOutEffectiveCredit(Row& row);
/// Limits the foreign tax to 15% of the gross amount where the row asks for it, and always for Canada and the U.S.
void LimitForeignTax(Row& row);
