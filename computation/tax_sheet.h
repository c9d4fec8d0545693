#pragma once

#include "computation/tax_results.h"
#include "platform/word/figure_sheet.h"

/// Sets a computation out for the client.
FigureSheet MakeTaxSheet(const ClientYear& client, const TaxSituation& situation, const TaxComputation& tax,
                         bool preliminary);
