#pragma once

#include "common/cgt_functions.h"
#include "returnforms/core/boxes.h"

/// A column of the year's capital gains summary, for the client and for the spouse.
BoxFigure CgtSummary(const char* ofClient, const char* ofSpouse);
/// The person's gains of both parts of the year by rate, after the annual exemption.
CgtPeriodGains CalcPeriodGains(Who who);
/// A gain at one rate is offset by a later loss at the same rate: tax was paid on it already.
bool HasCgtRefund(const CgtPeriodGains& gains);
