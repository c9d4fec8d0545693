#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for income from abroad. Foreign amounts are turned into euro; Irish tax is entered in euro.

// All foreign income: deposits, trades, rents, other income and dividends. Employments, life policies and funds in the
// EU have boxes of their own.
double SumForeignIncomeTaxedAbroadInEuro(Who who);
double SumForeignTaxPaidInEuro(Who who);
double SumIrishTaxOnForeignIncomeTaxedAbroad(Who who);
double SumForeignIncomeNotTaxedAbroadInEuro(Who who);
double SumIrishTaxOnForeignIncomeNotTaxedAbroad(Who who);
double SumForeignIncomeIrishTax(Who who);
// The return of 2001 divides the same, with employments and pensions, by whether Irish tax was deducted.
double SumForeignIncomeWhereIrishTaxInEuro(Who who);
double SumForeignTaxWhereIrishTaxInEuro(Who who);
double SumForeignIncomeWhereNoIrishTaxInEuro(Who who);
double SumForeignTaxWhereNoIrishTaxInEuro(Who who);

// Together with the United Kingdom
double CalcIncomeTaxedAbroadInEuro(Who who);
double CalcTaxPaidAbroadInEuro(Who who);
double SumForeignTradeProfitsUntaxedInEuro(Who who);
double SumForeignTradeProfitsTaxedInEuro(Who who);
double SumForeignTradeTaxDeductedInEuro(Who who);
double SumForeignGrossRentsInEuro(Who who);
double SumForeignRentTaxDeductedInEuro(Who who);
double SumForeignRentalExpensesInEuro(Who who);
// Without the expenses; a person's loss is taken off the other rents from abroad
double SumUkRentsLessLossesInEuro(Who who);
double SumForeignRentsLessLossesInEuro(Who who);
/// Those rents from the United Kingdom, with its interest and other income.
double SumUkRentInterestOtherIncomeInEuro(Who who);
/// All that has no box of its own on Form 12. Of the United Kingdom that is only trades.
double SumForeignIncomeTotalInEuro(Who who);
double SumForeignTaxTotalInEuro(Who who);
/// What the income of that total comes from.
QString GetForeignIncomeSources(Who who);
/// The client's only country with an exchange rate, or "Various".
QString GetForeignIncomeCountry();

// Deposits, other income and dividends, but those of the United States and Canada
double SumForeignOtherIncomeUntaxedInEuro(Who who);
double SumForeignOtherIncomeTaxedInEuro(Who who);
double SumForeignOtherIncomeForeignTaxInEuro(Who who);
double SumUsCanadianDividendIrishTax(Who who);

// Remittances
double SumRemittancesEmployment(Who who);
double SumRemittancesNotEmployment(Who who);
double SumRemittanceBenefitsInKind(Who who);
/// All three. They are entered in euro.
double SumRemittances(Who who);

// Employments and pensions
QString GetForeignEmploymentEmployer(Who who);
double SumForeignEmploymentGrossInEuro(Who who);
double SumForeignEmploymentTaxInEuro(Who who);
QString GetForeignPensionPayer(Who who);
double SumForeignPensionGrossInEuro(Who who);
double SumForeignPensionTaxInEuro(Who who);

// Exempt income, from the United Kingdom too. "Injury" are payments for a personal injury.
double SumForeignExemptIncomeInEuro(Who who);
QString GetForeignExemptIncomeSource(Who who);
double SumForeignExemptIncomeNotInjuryInEuro(Who who);
QString GetForeignExemptIncomeSourcesNotInjury(Who who);
double SumForeignExemptInjuryIncome(Who who);
double SumForeignExemptInjuryTax(Who who);
