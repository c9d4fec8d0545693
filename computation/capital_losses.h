#pragma once

#include "common/sums.h"

// Capital losses that neither lower the year's tax nor go on into the next one by themselves. In whole euro, as they
// are claimed.

/// What nobody claims of a person's losses, as far as there are gains above the exemption for it.
double CapitalLossesUnclaimed(RowsRef disposals, Who who, int yr1);
/// What is lost or claimed above a person's gains without being a loss that goes on.
double CapitalLossesAboveGains(RowsRef disposals, Who who);
