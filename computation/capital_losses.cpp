#include "computation/capital_losses.h"

#include "common/cgt_functions.h"
#include "common/numbers.h"

namespace {

/// A loss that is entered as a gain below 0 and under Losses too: it has lowered the gains, and goes on besides.
double EnteredTwice(const Row& asset) {
  return IsDisposal(asset) ? std::max(std::min(-asset.Number("AMOUNT"), asset.Number("CY_LOSS")), 0.0) : 0;
}

/// Foreign life policies are taxed by themselves, and bear no other losses.
double GainsAboveExemption(RowsRef disposals, Who who, int yr1) {
  const double gains =
      CalcNetGainsBeforeExemption(disposals, who) - std::max(CalcForeignLifePolicyNetGains(disposals, who), 0.0);
  if (yr1 > 2001) return gains - CalcCgtAnnualExemption(disposals, who, false);
  return gains - (yr1 == 2001 ? kCgtExemptionOf2001 : kCgtExemptionInPounds);
}

}  // namespace

double CapitalLossesUnclaimed(RowsRef disposals, Who who, int yr1) {
  // A loss may be claimed on the row of the gain, so only a person's sums say what is left.
  const double left = SumLossesCarriedForward(disposals, who) - SumByOwner(EnteredTwice, disposals, who);
  return CutToWhole(std::max(std::min(left, GainsAboveExemption(disposals, who, yr1)), 0.0));
}

double CapitalLossesAboveGains(RowsRef disposals, Who who) {
  const double net = CalcNetGainsBeforeExemption(disposals, who) + SumByOwner(EnteredTwice, disposals, who);
  return CutToWhole(std::max(-net, 0.0));
}
