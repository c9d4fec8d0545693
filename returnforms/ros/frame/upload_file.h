#pragma once

#include "returnforms/ros/frame/document.h"

namespace ros {

/// Writes the .f11 file of the open return into the year's folder, tells the findings and shows the return. An error
/// leaves no file of this client and year, not an older one either: it would be taken for this return.
void MakeRosFile(const RosYear& year);

/// Saves a document with the two lines that ROS expects before it, and the stylesheet beside it unless that is there.
/// `path` as Paths::Resolve takes it.
void SaveRosXml(const QString& path, const QByteArray& xml, const QString& stylesheet);
/// Opens the document in a browser, as a page in C:\temp under this name: browsers know no .f11 files, and refuse the
/// stylesheets of local ones.
void ShowRosPage(const QString& name, const QString& page);

}  // namespace ros
