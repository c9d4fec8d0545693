#pragma once

/// An element with all that it holds. Attributes and children are written in the order in which they were added.
struct XmlElement {
  QString name{};
  std::vector<std::pair<QString, QString>> attributes{};
  std::vector<XmlElement> children{};
  QString text{};  // stands before the children

  /// Nothing when the element has no such attribute.
  std::optional<QString> Attribute(const QString& attribute) const;
  /// The first child of this name, or null.
  const XmlElement* Child(const QString& child) const;
};

/// UTF-8 on one line, without a declaration. Line feeds in attributes are written "&#10;", so that they survive
/// reading; control characters that XML can't hold are left out.
QByteArray WriteXml(const XmlElement& root);
/// The root element of a document, without its comments and instructions. An error when the bytes aren't XML.
XmlElement ReadXml(const QByteArray& document);
