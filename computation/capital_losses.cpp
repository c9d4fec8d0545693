#include "computation/capital_losses.h"

#include "common/cgt_functions.h"
#include "common/numbers.h"

namespace {

/// A loss that is entered as a gain below 0 and under Losses too: it has lowered the gains, and goes on besides.
double EnteredTwice(const Row& asset) {
  return IsDisposal(asset) ? std::max(std::min(-asset.Number("AMOUNT"), asset.Number("CY_LOSS")), 0.0) : 0;
}

/// Foreign life policies are taxed by themselves, and bear no other losses.
double GainForLosses(const Row& asset) {
  return (IsDisposalOfOtherClass(asset) ? std::max(asset.Number("AMOUNT"), 0.0) : 0) + asset.Number("ROLLCHG");
}

/// Rounded row by row, as the window works out what is left of a loss.
double SumInWhole(const Amount& amount, RowsRef disposals, Who who) {
  return SumByOwner([&](const Row& asset) { return RoundHalfUp(amount(asset)); }, disposals, who);
}

double LossLeft(const Row& asset) { return RoundHalfUp(asset.Number("LOSS_CFD")) - RoundHalfUp(EnteredTwice(asset)); }
/// A loss may be claimed on the row of the gain, so only a person's sums say what is left.
double LossesLeft(RowsRef disposals, Who who) { return SumByOwner(LossLeft, disposals, who); }
/// Gains on development land bear only the losses on such land (section 653 TCA 1997).
double GainsLeft(RowsRef disposals, Who who) {
  const double ofLand = std::max(CalcDevelopmentLandNetGains(disposals, who), 0.0);
  const double lossesOnLand = SumByOwner(AmountIf(LossLeft, IsDevelopmentLand), disposals, who);
  const double apart =
      ofLand - std::clamp(lossesOnLand, 0.0, ofLand) + std::max(CalcForeignLifePolicyNetGains(disposals, who), 0.0);
  return std::max(CalcNetGainsBeforeExemption(disposals, who) - apart, 0.0);
}

}  // namespace

double CapitalLossesUnclaimed(RowsRef disposals, Who who) {
  return CutToWhole(std::max(std::min(LossesLeft(disposals, who), GainsLeft(disposals, who)), 0.0));
}

double CapitalLossesForSpouse(RowsRef disposals, int yr1) {
  const double exemption = yr1 >= 2002 ? kCgtExemption : yr1 == 2001 ? kCgtExemptionOf2001 : kCgtExemptionInPounds;
  // What one has handed over is still there until the other takes it.
  const double losses = LossesLeft(disposals, "BOTH") + SumInWhole("CFTOSPOUSE", disposals, "BOTH") -
                        SumInWhole("CFSPOUSE", disposals, "BOTH");
  double gains = 0, alone = 0;
  bool isTaxed = false;
  for (const char* who : {"SELF", "SPOUSE"}) {
    const double gain = GainsLeft(disposals, who), own = CapitalLossesUnclaimed(disposals, who);
    gains += gain;
    alone += own;
    isTaxed |= gain - own > CgtExemptionOf(disposals, who, exemption);
  }
  return isTaxed ? CutToWhole(std::min(losses, gains)) - alone : 0;
}

double CapitalLossesEnteredTwice(RowsRef disposals, Who who) {
  // Two different amounts may be one loss that is split: into what the gains take and what goes on.
  const auto sameLoss = [](const Row& asset) {
    return std::abs(asset.Number("AMOUNT") + asset.Number("CY_LOSS")) < 1 ? EnteredTwice(asset) : 0;
  };
  return SumByOwner(GainForLosses, disposals, who) > 0 ? SumInWhole(sameLoss, disposals, who) : 0;
}

double CapitalLossesAboveGains(RowsRef disposals, Who who) {
  const double net = CalcNetGainsBeforeExemption(disposals, who) + SumByOwner(EnteredTwice, disposals, who);
  return CutToWhole(std::max(-net, 0.0));
}
