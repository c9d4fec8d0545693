#pragma once

#include "business/profit/profit_computation.h"
#include "platform/word/document.h"

/// Sets the computation out in lines of 80 characters, for a font of fixed pitch. Each full page ends with the profit
/// so far, and the next one begins with it.
WordDocument MakeProfitSheet(const Business& business, const AccountingYear& year,
                             const std::vector<ProfitLine>& lines);
