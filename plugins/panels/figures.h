#pragma once

#include "plugins/engine/page_run.h"

// What several panels work out alike.

namespace scanned {

/// Development land, other earnings and other profits; it is kept in its boxes too.
Couple StoreOtherIncome(PageRun& run);

/// Before tax.
Couple MaintenanceReceived(const TMarStatRec& status, double standardRate);

/// An amount of foreign income at the client's rate for the row's country; without a rate, as it is.
::Amount AtCountryRate(const PageRun& run, const ::Amount& amount);

/// The income of each before any allowance, by which the home carer is found. Only sections count that the menu marks.
Couple TotalIncome(const PageRun& run);

}  // namespace scanned
