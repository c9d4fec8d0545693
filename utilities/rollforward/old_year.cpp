/*
 * Computes a client's tax once and keeps it; a std::map doesn't move its entries, so the returned
 * references last as long as the OldYear.
 */
#include "utilities/rollforward/old_year.h"

#include "computation/tax_situation.h"

const OldYear::Tax& OldYear::Of(const QString& refNo) {
  const auto known = clients_.find(refNo);
  if (known != clients_.end()) return known->second;
  TaxSituation situation = GatherTaxSituation({refNo, taxYear_, folder_});
  TaxComputation computation = ComputeTax(situation);
  return clients_.emplace(refNo, Tax{std::move(situation), std::move(computation)}).first->second;
}
