#pragma once

#include "returnforms/ros/frame/document.h"

namespace ros {

/// An error for a year that has no file.
RosYear FindRosYear(int year);

// The files of the open return data, as the library's Form 11 export asks for them
/// Of 2003 as well.
void GenerateRosXml2002();
void GenerateRosXml2004();
/// Of later years as well.
void GenerateRosXml2005();

}  // namespace ros
