#pragma once

#include "returnforms/ros/frame/section.h"

namespace ros {

/// The couple's accounts, life policies and funds abroad; it stands last in the year's section on foreign income.
RosElement ForeignHoldingsElement();
/// What they lack, after the section's other findings: the first of each kind, then the second.
void CheckForeignHoldings(RosValues& section, Findings& findings);

}  // namespace ros
