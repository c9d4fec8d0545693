#pragma once

#include "returnforms/ros/frame/section.h"

namespace ros {

/// The table with the figures of the open return: one element, or one for each entry. There is always one, though it
/// may not stand. `entry` is what figures take that no element around them gives a record to.
std::vector<FilledElement> FillElement(const RosElement& element, Zeros zeros, const RosRecord& entry = {});

}  // namespace ros
