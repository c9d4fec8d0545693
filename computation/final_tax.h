#pragma once

#include "platform/tables/row.h"

// What a client pays for a year, first as preliminary tax and then as the rest: rules on the year's row of TAX1 (`tax`)
// and of TAXADMIN (`admin`).

/// What the chosen option (USE100) makes the preliminary tax; nothing without an option, or while its amount is empty.
std::optional<double> PreliminaryTaxByOption(const Row& tax);
/// Whether PTAX_PAID gives way to that, as a computation has changed it since. What has its date stays, and so does 90%
/// of a past year: that was estimated and paid before the year ended, and what it comes to later was never paid.
bool IsPreliminaryTaxOld(const Row& tax);
/// What was paid of it: the payment in Tax Admin, else the option's amount once its date is on file.
double PreliminaryTaxPaid(const Row& tax, const Row& admin);

/// An amount and its day, each empty while it isn't on file.
struct Payment {
  Value amount, date;
};
/// What was paid of the final tax. It may stand in both rows, and counts once: the larger amount.
Payment FinalTaxPaid(const Row& tax, const Row& admin);

/// The computed tax and its surcharge, less the preliminary tax paid; nothing while the year hasn't been computed.
std::optional<double> FinalTaxPayable(const Row& tax, const Row& admin);
/// What is left of that after payments and adjustments, or of an agreed liability after payments; a refund is negative.
std::optional<double> WorkOutTaxDue(const Row& tax, const Row& admin);
/// Whether TAX_DUE holds such a sum, be it from before a payment was on file; an amount that was typed stays.
bool IsTaxDueWorkedOut(const Row& tax, const Row& admin);
/// What letters and reports call due: TAX_DUE where that was typed, else worked out.
std::optional<double> FinalTaxDue(const Row& tax, const Row& admin);
