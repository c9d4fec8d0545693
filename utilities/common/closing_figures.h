#pragma once

#include "platform/tables/row.h"

/// Earlier releases left a carried row without closing figures until somebody typed into it, and the next year then
/// began with nothing. Works them out for a row of TRADE or DISPOSAL that begins with losses or allowances; one that
/// has used them up stays as it is. Answers whether there was anything to work out.
bool WorkOutClosingFigures(const QString& table, Row& row);
