#pragma once

#include "platform/tables/row.h"

/// Works gross amounts out after a change of an amount, and the Irish tax credit at the effective rate. A row with
/// several distributions takes their sums over when one of them has changed.
void RetotalUkDistributions(Row& row, bool hasLineChanged, double effectiveRate);
