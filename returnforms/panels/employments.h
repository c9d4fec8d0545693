#pragma once

#include "returnforms/core/figures.h"

// What goes with an employment, and social welfare payments.

BoxPanel ForeignEarningsDeduction();
BoxPanel PayOutsidePaye();
BoxPanel TaxOnPay();
BoxPanel LumpSums();
BoxPanel EmploymentExpenses();
/// As Form 11 has it up to 2002, and Form 12 always: all that was paid, and what of it is a taxable benefit.
BoxPanel SocialWelfarePensions();
/// From 2003 on.
BoxPanel SocialWelfare();
/// The kind of the person's one social welfare payment that passes the filter, "Benefits" for several.
BoxFigure KindOfSocialWelfare(const Condition& filter);
