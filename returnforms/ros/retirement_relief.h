#pragma once

#include "returnforms/ros/frame/section.h"

namespace ros {

/// How the year's maximum is shared from 2004 on: PRSAs first, annuities take what is left.
struct PensionShares {
  double prsa = 0;
  double annuities = 0;
};
PensionShares ShareMaximum(double maximum, double prsaClaimed, double annuitiesPaid);

/// Stands among the allowances, with an entry for each of the couple who claims.
RosElement RetirementReliefElement();

}  // namespace ros
