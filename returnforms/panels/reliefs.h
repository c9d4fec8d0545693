#pragma once

#include "returnforms/core/figures.h"

// What a person pays and gets relief for.

/// Maintenance, payments to non-residents and medical insurance, from 2004 on.
BoxPanel OtherPayments();
BoxPanel RetirementAnnuities();
/// The particulars of each person's only home loan. From 2003 on that is one without relief at source.
BoxPanel HomeLoan();
/// Up to 2003.
BoxPanel ArtistsAndMedicalInsurance();
BoxPanel InvestmentsAndGifts();
BoxPanel Sportspersons();

/// For carers and housekeepers whom the person employs; those for a relative count as the client's.
double SumEmployedCarerAllowances(Who who);
double CalcDependentRelativeCredit();
