#pragma once

#include "common/cgt_functions.h"
#include "returnforms/ros/frame/sources.h"

namespace ros {

/// One person's gains of a year, as the file declares them: up to 2004 from the disposals, later from their summary.
struct DeclaredGains {
  std::optional<double> gain{};  // none beside a loss
  double loss = 0, lossForward = 0, lossCarriedForward = 0, exemption = 0;
  double atLowRate = 0, atHighRate = 0;
  CgtPeriodGains periods{};
  double rolledOver = 0, ofLifePolicies = 0;
  // Considerations on which a relief is claimed
  double forResidence = 0, withinFamily = 0, outsideFamily = 0, forOtherRelief = 0;
  bool soldToConnected = false, boughtFromConnected = false, atMarketValue = false;

  double Chargeable() const { return atLowRate + atHighRate; }
};
DeclaredGains GainsOf(Who who);

/// What the couple sold of a class of assets.
struct DeclaredDisposals {
  int count = 0;
  double consideration = 0, acres = 0;
};
DeclaredDisposals DisposalsOf(int assetClass);
double TotalConsideration();
QString OtherReliefDescription();

}  // namespace ros
