#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for income from Great Britain and Northern Ireland: in sterling, as it is entered, unless the name says
// "InEuro".

// Trades, rents, other income and interest
double SumUkIncomeInSterling(Who who);
double SumUkTaxDeducted(Who who);
double SumUkTaxIncludingGbNi(Who who);
double CalcUkIncomeTaxedAtSourceInEuro(Who who);
double CalcUkIncomeNotTaxedAtSourceInEuro(Who who);

// Rents, interest and other income
double SumUkRentInterestOtherTaxInEuro(Who who);

// Interest and other income
double SumUkOtherIncomeUntaxedInEuro(Who who);
double SumUkOtherIncomeTaxedInEuro(Who who);
double SumUkOtherIncomeTaxDeductedInEuro(Who who);
/// Entered in euro.
double SumUkInterestIrishTax(Who who);

// Employments and pensions
QString GetGbNiEmploymentEmployer(Who who);
QString GetGbNiPensionPayer(Who who);
double SumGbNiEmploymentGross(Who who);
double SumGbNiEmploymentTbRel(Who who);
/// The pay on which no cross-border relief is claimed.
double SumGbNiEmploymentWithoutRelief(Who who);
double SumGbNiEmploymentTaxDeducted(Who who);
double SumGbNiPensionGross(Who who);
double SumGbNiPensionTaxDeducted(Who who);

// Distributions
double SumUkDistributionsGross(Who who);
double SumUkDistributionsTaxCredit(Who who);
double CalcUkDistributionsNet(Who who);
