#pragma once

#include "platform/tables/row.h"

// Exempt income, EXEMPT.
/// From 2004; before, it stands with the artist's trade.
bool IsArtistsExemption(const Row& row);
