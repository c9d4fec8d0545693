#pragma once

#include "platform/xml/xml.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

/// What the file of a tax year is like.
struct RosYear {
  int year;
  const char* version;
  const char* folder;  // in the program's
  Zeros zeros;
  QStringList sections;  // in the order of the file; the first says who made it
  /// Sees all sections together.
  RosCheck checkPerson = nullptr;
  /// The findings go along in the first section, as ERROR_STRING.
  bool carriesFindings = false;
  bool hasLineForEachTag = false;
};

struct RosDocument {
  XmlElement root;
  QString findings;  // a line for each; blank when there are none
};

/// Fills the year's sections from the open return data, checks them once, and writes what stands.
RosDocument BuildRosDocument(const RosYear& year);

}  // namespace ros
