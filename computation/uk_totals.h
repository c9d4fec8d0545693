#pragma once

#include "common/client_year.h"

/// Gives a client who has no exchange rate of sterling for the year, or none above 0, the rate 1. Writes nothing in a
/// read-only session.
void EnsureSterlingRow(const ClientYear& client);

/// Works the client's United Kingdom income and tax of a year out anew, by kind, and keeps them in the ABR_TOT row.
void StoreUKTotals(const ClientYear& client);
