#pragma once

#include "returnforms/core/figures.h"

// What goes with an employment, and social welfare payments.

BoxPanel LumpSums();
BoxPanel EmploymentExpenses();
/// From 2003 on.
BoxPanel SocialWelfare();
/// The kind of the person's one social welfare payment that passes the filter, "Benefits" for several.
BoxFigure KindOfSocialWelfare(const Condition& filter);

// Benefits in kind up to 2002, when the return asks for their particulars
BoxPanel CompanyCar();
BoxPanel PreferentialLoan();

BoxPanel DeferredShares();
/// Those under an election by section 128A.
BoxPanel ElectedShares();
