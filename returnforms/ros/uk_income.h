#pragma once

#include "returnforms/ros/frame/findings.h"

namespace ros {

/// No more tax than pension or pay, for one person. `payTax` is what the section calls the tax on pay.
void CheckPensionAndPayAbroad(const RosValues& section, const char* payTax, Findings& findings);

}  // namespace ros
