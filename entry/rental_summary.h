#pragma once

#include "platform/forms/fieldset.h"
#include "platform/tables/rowset.h"

// Capital allowances and losses on rents are claimed for each person and the year as a whole: C5CAPALL has one row for
// a client's year. The spouse's columns are named like the client's, with SP added.

/// The person's rents; `who` is "SELF" or "SPOUSE". Rooms let under the relief and farms let by an early retired farmer
/// don't count.
double SumCaseVRentalIncome(RowSet& properties, const QString& who);
/// What of the rents for the person's leased farm land is exempt. Land that the couple owns together isn't.
double SumFarmLandExemption(RowSet& properties, const QString& who, int yr1);

/// Works the year's summary out anew. `lastYear` is the summary of the year before, which may be empty. What is brought
/// forward from it stays as it is once it has a value: the user may have put it right.
void UpdateCaseVCapAllSummary(Row& summary, RowSet& properties, const Row& lastYear, int yr1);
/// More claimed than there is.
std::optional<Fault> CheckCaseVCapAllSummary(const Row& summary);

/// Works the summary of the selected client's year out anew, making it first if need be.
void RefreshCaseVCapAllSummary();
/// The same for a summary that a window is about to save.
void RefreshCaseVCapAllSummary(Row& summary);
