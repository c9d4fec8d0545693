#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for foreign bank accounts, life policies and offshore funds. "New" are those opened in the tax year. A text for
// an institution is its name and address; "Multiple" stands for several.

// Life policies
int CountForeignLifePolicies();
int CountNewForeignLifePolicies(Who who);
double SumNewForeignLifePolicyInitialAmount(Who who);
QString GetNewForeignLifePolicyIntermediary(Who who);
QString GetNewForeignLifePolicyNameAndAddress(Who who);
QString GetForeignLifePolicyTerms(Who who);
/// Of the first new policy, the name alone.
QString GetForeignLifePolicyIntermediaryName(Who who);
double SumForeignLifePolicyIncomeInEuro(Who who);
double SumForeignLifePolicyForeignTaxInEuro(Who who);
double SumForeignLifePolicyIrishTaxInEuro(Who who);
double SumForeignLifePolicyNonRelevantIncomeInEuro(Who who);
double SumForeignLifePolicyGainsInEuro(Who who);

// Offshore funds outside the EU. The two texts are "Multiple" as soon as the couple has several, new or not.
int CountNonEuOffshoreFunds();
inline int CountNonEuOffshoreFundsSX15() { return CountNonEuOffshoreFunds(); }
QString GetNewNonEuOffshoreFundIntermediary(Who who);
QString GetNewNonEuOffshoreFundNameAndAddress(Who who);
double SumNewNonEuOffshoreFundInitialAmountInEuro(Who who);
QString GetNewNonEuOffshoreFundDate(Who who);

// Offshore funds in the EU. The two texts are "Multiple" as soon as the couple has several new ones.
int CountNewEuOffshoreFunds();
QString GetNewEuOffshoreFundIntermediary(Who who);
QString GetNewEuOffshoreFundNameAndAddress(Who who);
double SumNewEuOffshoreFundInitialAmountInEuro(Who who);
QString GetNewEuOffshoreFundDate(Who who);
double SumEuOffshoreFundIncomeInEuro(Who who);
double SumEuOffshoreFundForeignTaxInEuro(Who who);
double SumEuOffshoreFundIrishTaxInEuro(Who who);

// Bank accounts, in the United Kingdom too. The texts have the address on a line of its own.
int CountNewForeignBankAccounts();
double SumNewForeignBankAccountInitialAmount(Who who);
QString GetNewForeignBankAccountDate(Who who);
QString GetNewForeignBankAccountNameAndAddress(Who who);
inline QString GetNewForeignBankAccountNameAndAddressBoth() { return GetNewForeignBankAccountNameAndAddress("BOTH"); }
QString GetNewForeignBankAccountIntermediary(Who who);
inline QString GetNewForeignBankAccountIntermediaryBoth() { return GetNewForeignBankAccountIntermediary("BOTH"); }

/// Which schedules list the accounts that the couple opened in 2001; they then go with the return.
QString GetForeignAccountsScheduleNote2001(TF11ScheduleFlags& flags);
