#pragma once

#include "platform/forms/fieldset.h"
#include "platform/tables/rowset.h"

// Capital allowances and losses on rents are claimed for each person and the year as a whole: C5CAPALL has one row for
// a client's year. The spouse's columns are named like the client's, with SP added.

/// Works the year's summary out anew. `lastYear` is the summary of the year before, which may be empty. What is brought
/// forward from it stays as it is once it has a value: the user may have put it right. In a year that `wasCarried`
/// the properties show shares of what last year's summary left, which count only once.
void UpdateCaseVCapAllSummary(Row& summary, RowSet& properties, const Row& lastYear, int yr1, bool wasCarried = false);
/// More claimed than there is.
std::optional<Fault> CheckCaseVCapAllSummary(const Row& summary);

/// A property was saved or deleted: works the summary of the selected client's year out anew, making it first if need
/// be, and cuts the claims to what is left. After the last property it stays only for what is brought forward.
void RefreshCaseVCapAllSummary();
/// The same for a summary that a window is about to save.
void RefreshCaseVCapAllSummary(Row& summary);
