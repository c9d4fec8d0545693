#pragma once

#include "common/client_year.h"

bool HasUKIncome(const ClientYear& client);

/// The client's United Kingdom income and tax of a year by kind, in the columns of ABR_TOT.
Row SumUKTotals(const ClientYear& client);
/// Works them out anew and keeps them in the client's ABR_TOT row.
void StoreUKTotals(const ClientYear& client);
