#pragma once

namespace ros {

/// The marital status, as ROS codes it.
enum RosStatus { kRosSingle = 1, kRosMarried, kRosWidowed, kRosMaintainingSpouse, kRosDivorced, kRosSeparated };

/// 0 for a status that ROS doesn't know.
int RosMaritalStatus();
int CountRosChildren();

}  // namespace ros
