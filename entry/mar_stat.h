#pragma once

#include "platform/tables/row.h"

/// Sets columns of the client's MAR_STAT row of the year, which many windows write their totals into, and has the
/// session take them over. The row is locked only meanwhile. Does nothing in a read-only session.
void ChangeMarStat(const std::function<void(Row&)>& change);
