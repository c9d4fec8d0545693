#pragma once

#include "returnforms/core/figures.h"

// What a person pays towards a pension.

BoxPanel RetirementAnnuities();
/// From the premiums as their boxes show them, and no more than the computation allowed.
double CalcAnnuityReliefInWholeEuro(Who who);

/// Every question on PRSAs up to 2004; no form asks them all.
BoxPanel Prsas();
/// Those of Form 11 and Form 12D in that year.
BoxPanel PrsasOf2003();
/// With PRSAs, from 2005 on.
BoxPanel PensionContributions();
