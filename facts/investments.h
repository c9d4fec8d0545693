#pragma once

#include "platform/tables/row.h"

// Interest under deduction of tax, P_ITI_IN. Each row is of one of these three kinds, from here or from the EU.
bool IsLoanStock(const Row& row);
/// Taxed for good at a rate of its own; only accounts here are.
bool IsSpecialSavings(const Row& row);
bool IsOrdinaryDeposit(const Row& row);
bool IsEuInterest(const Row& row);
/// An ordinary deposit here, from whose interest the bank deducted tax.
bool IsTaxedDeposit(const Row& row);
bool IsSsiaAccount(const Row& row);

// Untaxed income, P_UNTAX: interest, or else this.

bool IsUntaxedDividend(const Row& row);

// Distributions of Irish companies, P_MAN_CO.
bool IsExemptPatentDistribution(const Row& row);
bool IsTaxableDistribution(const Row& row);
bool IsSharesInLieu(const Row& row);

// Patent royalties, P_INDUC.
/// Royalties for one's own invention are exempt.
bool IsOwnPatent(const Row& row);
