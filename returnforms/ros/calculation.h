#pragma once

#include "returnforms/ros/frame/document.h"

namespace ros {

/// Sends the open return to the Revenue's calculation service, keeps the liability in the client's year and shows the
/// reply. An error says why there is none; the liability then stays as it was, and so it does after Cancel.
void FetchRosCalculation(const RosYear& year);

}  // namespace ros
