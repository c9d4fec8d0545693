#pragma once

#include "computation/tax_computation.h"

/// What other years on file say about the preliminary tax.
struct EarlierTax {
  std::optional<double> lastYear;    // net tax, in the money of this year; 0 unless self-assessed, and
  std::optional<double> yearBefore;  // 0 where that isn't sure
};
EarlierTax LoadEarlierTax(const ClientYear& client);
/// What these make the preliminary tax, by the columns of TAX1 that hold it; empty for a year that was never computed.
std::vector<std::pair<const char*, Value>> BasesOfEarlierYears(const ClientYear& client, const TLiaParaRec& figures);
/// Paying by the tax of the year before last is no option when that year bore none.
std::optional<double> DirectDebitBase(std::optional<double> tax);

/// Whether a result was kept for the year.
bool IsTaxComputed(const ClientYear& client);
/// Whether the tax would come out differently now; not where it can't be computed.
bool IsKeptTaxOld(const ClientYear& client);

/// Keeps a result for the returns, letters and reports: all of it, or nothing when something goes wrong.
void StoreTaxResults(const ClientYear& client, const TaxSituation& situation, const TaxComputation& tax);
