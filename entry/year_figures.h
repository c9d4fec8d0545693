#pragma once

#include "platform/forms/binding.h"

/// What a table of yearly figures offers in the selected tax year, such as PRSI classes; in record order.
Items ItemsOfYear(const QString& table, const QString& column);
/// A window that works allowances out can't open in a tax year whose rates aren't in LIA_PARA.
void RequireYearRates();
