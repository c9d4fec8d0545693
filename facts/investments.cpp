/*
 * Classifies rows of investment income by their ticks and texts. Interest is sorted in a fixed
 * order: loan stock wins over the other marks, special savings come next unless the interest is
 * from the EU, and an ordinary deposit is whatever remains, so each row has exactly one kind.
 */
#include "facts/investments.h"

bool IsLoanStock(const Row& row) { return row.Logical("LOAN_ST"); }
bool IsSpecialSavings(const Row& row) { return !IsLoanStock(row) && !IsEuInterest(row) && row.Logical("SPEC_SAV"); }
// An EU row with SPEC_SAV ticked also ends up here.
bool IsOrdinaryDeposit(const Row& row) { return !IsLoanStock(row) && !IsSpecialSavings(row); }
bool IsEuInterest(const Row& row) { return row.Text("EU_IRL") == "E"; }
bool IsTaxedDeposit(const Row& row) {
  return IsOrdinaryDeposit(row) && !IsEuInterest(row) && row.Number("TAX_DEDUC") > 0;
}
bool IsSsiaAccount(const Row& row) { return row.Logical("SSIA_ACC"); }

bool IsUntaxedDividend(const Row& row) { return row.Logical("DIV"); }

bool IsExemptPatentDistribution(const Row& row) {
  return row.Text("TYPE") == "Patent Royalty" && row.Text("ELIGIBLE") == "Y";
}
bool IsTaxableDistribution(const Row& row) { return !IsExemptPatentDistribution(row); }
bool IsSharesInLieu(const Row& row) { return row.Text("TYPE").trimmed() == "Shares in Lieu of Dividends"; }

bool IsOwnPatent(const Row& row) { return row.Text("OWN_PAT") == "Y"; }
