#pragma once

/// Sterling for one unit of the year's currency, as the client's STERLING row has it. A missing row is added and a rate
/// that isn't above 0 is set, both to 1; a read-only session only counts them as 1.
double LoadSterlingRate(const QString& refNo, const QString& taxYear, const QString& database);

/// Works the client's United Kingdom income and tax of a year out anew, by kind, and keeps them in the ABR_TOT row.
void StoreUKTotals(const QString& refNo, const QString& taxYear, const QString& database);
