#pragma once

#include "platform/tables/row.h"

// What a client pays for a year, first as preliminary tax and then as the rest: rules on a row of TAX1.

/// What the chosen option (USE100) makes the preliminary tax; nothing without an option, or while its amount is empty.
std::optional<double> PreliminaryTaxByOption(const Row& tax);
/// The computed tax and its surcharge, less the preliminary tax; nothing while the year hasn't been computed.
std::optional<double> FinalTaxPayable(const Row& tax);
/// What is left of that after payments and adjustments, or of an agreed liability after payments; a refund is negative.
std::optional<double> FinalTaxDue(const Row& tax);
/// Whether TAX_DUE holds that, and so follows a new computation; an amount that was typed or agreed stays.
bool IsTaxDueWorkedOut(const Row& tax);
