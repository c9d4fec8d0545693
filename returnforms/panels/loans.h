#pragma once

#include "returnforms/core/figures.h"

// Loans whose interest is relieved.

/// The particulars of each person's only home loan. From 2003 on that is one without relief at source.
BoxPanel HomeLoan();
/// The same in every year, with relief at source or without.
BoxPanel AnyHomeLoan();
/// To buy into a private company or a partnership.
BoxPanel InvestmentLoan();
