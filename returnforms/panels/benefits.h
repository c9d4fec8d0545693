#pragma once

#include "returnforms/core/figures.h"

// Benefits in kind, and shares from an employer.

// While a return asks for their particulars: Form 11 up to 2002, Form 12 up to 2003
BoxPanel CompanyCar();
BoxPanel PreferentialLoan();
BoxPanel OtherAndTotalBenefits();
/// From 2004 on.
BoxPanel BenefitsByKind();

/// In 2002 and 2003.
BoxPanel ShareOptions();
/// From 2004 on.
BoxPanel ShareBenefits();
BoxPanel DeferredShares();
/// Those under an election by section 128A.
BoxPanel ElectedShares();
