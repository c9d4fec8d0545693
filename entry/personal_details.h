#pragma once

#include "common/records.h"
#include "platform/tables/row.h"

/// Blind allowance and credit by the medical certificates and guide dogs of both.
void CalcBlindAllowance(Row& status, const TAllSchedRec& limits);
/// The day on which the status became what it is, when it is known; invalid for a status that has no such day.
QDate DateOfStatus(const Row& status);
