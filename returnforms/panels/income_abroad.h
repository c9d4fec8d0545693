#pragma once

#include "returnforms/core/figures.h"

// Income from the United Kingdom and other countries, in euro, as the returns up to 2004 divide it.

BoxPanel UkDistributions();
BoxPanel UkPensions();
BoxPanel UkEmployments();
BoxPanel ForeignPensions();
BoxPanel ForeignEmployments();
// The others' income and that from the United Kingdom together
BoxPanel IncomeNotTaxedAbroad();
BoxPanel IncomeTaxedAbroad();

/// The part of the pay that qualifies for cross-border relief.
Box CrossBorderIncome();

// From 2005 on, those of the United Kingdom and of other countries together
BoxPanel PensionsAbroad();
BoxPanel EmploymentsAbroad();
