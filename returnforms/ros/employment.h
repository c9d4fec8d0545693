#pragma once

#include "returnforms/ros/frame/section.h"

namespace ros {

// Elements of the section on pay that have files of their own

RosElement BenefitsInKindElement();
RosElement ShareOptionsElement();
/// For one person.
void CheckShareOptions(const RosValues& shares, Findings& findings);

}  // namespace ros
