#pragma once

#include "returnforms/core/figures.h"

// Loans whose interest is relieved.

/// The particulars of each person's only home loan without relief at source.
BoxPanel HomeLoan();
/// The same as Form 11 of 2002 has it.
BoxPanel HomeLoanOfEmployees();
/// To buy into a private company or a partnership.
BoxPanel InvestmentLoan();
