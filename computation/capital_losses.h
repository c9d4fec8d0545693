#pragma once

#include "common/sums.h"

// Capital losses that don't count as they should: not at all, or twice. In whole euro, as they are claimed.

/// What nobody claims of a person's losses, as far as there are gains for it: the exemption comes after them.
double CapitalLossesUnclaimed(RowsRef disposals, Who who);
/// What a couple could claim besides, of a loss for which only the other one has gains: as far as these are taxed.
double CapitalLossesForSpouse(RowsRef disposals, int yr1);
/// What lowers a person's other gains as a gain below 0, and stands under Losses too.
double CapitalLossesEnteredTwice(RowsRef disposals, Who who);
/// What is lost or claimed above a person's gains without being a loss that goes on.
double CapitalLossesAboveGains(RowsRef disposals, Who who);
