#pragma once

#include "platform/xml/xml.h"

namespace ros {

// A document for ROS as a person reads it: every element a heading, its attributes a table. They keep their names,
// because the findings and the Revenue's own messages use them.

/// An HTML page. The remark stands below the title, and below that the findings, if there are any.
QString RosPage(const XmlElement& root, const QString& title, const QString& remark, const QString& findings = {});
/// The XSL stylesheet that makes such a page of any document.
QString RosStylesheet();

}  // namespace ros
