#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for Irish investment income, other income and maintenance received.

// Interest taxed at source, and annuities
double SumDepositInterestGross(Who who);
int CountDepositInterests(Who who);
/// Nothing unless one of the couple is incapacitated or has an allowance for age, a housekeeper or a relative on whom
/// they depend.
double SumSpecialSavingsInterestIfAgedOrIncapacitated(Who who);
double SumLoanStockInterestGross(Who who);
int CountLoanStockInterests(Who who);
double SumLoanStockInterestAndAnnuities(Who who);
double SumAnnuitiesGrossSelf();
double SumAnnuitiesGrossSpouse();
double SumAnnuitiesGrossBoth();
/// Despite its name it counts the annuities, which share a box with loan stock, and no interest.
int CountTaxedInterests(Who who);
QString GetSsiaDateReceived(Who who);
QString GetSsiaLender(Who who);
int CountSsiaAccounts(Who who);
double SumEuDepositInterestGross(Who who);
double SumEuDepositInterestTax(Who who);

// Interest not taxed at source
double SumUntaxedGovernmentStockIncome(Who who);
double SumUntaxedExchequerBillIncome(Who who);
double SumUntaxedCreditUnionDividends(Who who);
double SumUntaxedOtherLoansInvestmentsIncome(Who who);

// Distributions of Irish companies. "Dwt" is the withholding tax on dividends.
double SumIrishDistributionsNotExempt(Who who);
double SumExemptPatentDistributions(Who who);
double SumExemptPatentDistributionsDwtApplied(Who who);
double SumExemptPatentDistributionsDwtNotApplied(Who who);

// Patent royalties that aren't exempt; the tax is that of all, as what an exempt one bore is repaid
double SumPatentRoyalties(Who who);
double SumPatentRoyaltiesTaxed(Who who);
double SumPatentRoyaltiesUntaxed(Who who);
double SumPatentRoyaltyTax(Who who);
int CountPatentRoyalties(Who who);

// Settlements, estates and covenants
double SumSettlementIncome(Who who);
double SumEstateIncome(Who who);
double SumCovenantIncome(Who who);
int CountSettlementIncomes(Who who);
int CountEstateIncomes(Who who);
int CountCovenantIncomes(Who who);

// The same together with the maintenance that the client or the spouse receives; "BOTH" has only its tax.
/// With the maintenance as it was received.
double CalcIncomeReceivedUnderDeduction(Who who);
double CalcTaxedIncomeReceived(Who who);
double CalcUntaxedIncomeReceived(Who who);
double CalcTaxDeductedFromIncomeReceived(Who who);

// Maintenance alone
double CalcMaintenanceReceivedGross(Who who);
double CalcMaintenanceReceivedTax(Who who);
bool HasMaintenanceReceived(Who who);
double GetMaintenanceReceivedSelf();
double GetMaintenanceReceivedSpouse();
bool TickMaintenanceReceivedNetOfTax(Who who);

// Other earnings and profits, and dealing in development land
double SumOtherEarningsGross(Who who);
double SumOtherEarningsTax(Who who);
double SumOtherProfitsGross(Who who);
double SumOtherProfitsTax(Who who);
double SumDevelopmentLandDealingProfit(Who who);
double SumDevelopmentLandDealingTax(Who who);
