#pragma once

#include "platform/xml/xml.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

/// What the file of a tax year is like.
struct RosYear {
  int year;
  Zeros zeros;
  QStringList sections;  // in the order of the file; the first says who made it
  /// Sees all sections together.
  RosCheck checkPerson = nullptr;
  /// The findings go along in the first section, as ERROR_STRING.
  bool carriesFindings = false;
  bool hasLineForEachTag = false;

  /// The Revenue counts the versions of the file.
  QString Version() const { return QString::number(year - 1999); }
  /// In the program's folder.
  QString Folder() const { return year == 2002 ? QString("ros") : QString("ros%1").arg(year); }
};

struct RosDocument {
  XmlElement root;
  QString findings;  // a line for each; blank when there are none
};

/// Fills the year's sections from the open return data, checks them once, and writes what stands.
RosDocument BuildRosDocument(const RosYear& year);

}  // namespace ros
