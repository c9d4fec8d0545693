#pragma once

#include "platform/forms/binding.h"

/// What a table of yearly figures offers in the selected tax year, such as PRSI classes; in record order.
Items ItemsOfYear(const QString& table, const QString& column);
/// What a tax year's list allows for the expenses of an occupation, in whole euro. Nothing when it doesn't name it.
std::optional<double> FlatRateExpenses(const QString& occupation, const QString& taxYear, const QString& folder);
/// A window that works allowances out can't open in a tax year whose rates aren't in LIA_PARA.
void RequireYearRates();
