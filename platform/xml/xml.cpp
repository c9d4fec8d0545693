/*
 * Turns a tree of XmlElement into bytes and back by way of a pugixml document that lives for one
 * call. Writing adds a node for each element from the root down; reading parses the bytes first
 * and then copies the nodes into elements, counting the depth on the way. Both directions recurse
 * once for each level of nesting.
 */
#include "platform/xml/xml.h"

#include <pugixml.hpp>
#include <sstream>

namespace {

/// No document of ours comes near it; one from outside must not use up the stack.
constexpr int kMostDepth = 200;

QByteArray Writable(QString text) {
  return text.removeIf([](QChar c) { return c < u' ' && c != u'\t' && c != u'\n' && c != u'\r'; }).toUtf8();
}

void Append(const XmlElement& element, pugi::xml_node parent) {
  pugi::xml_node node = parent.append_child(element.name.toUtf8().constData());
  for (const auto& [name, value] : element.attributes) {
    node.append_attribute(name.toUtf8().constData()).set_value(Writable(value).constData());
  }
  // Goes in before the children, so that the text comes out in front of them.
  if (!element.text.isEmpty()) node.text().set(Writable(element.text).constData());
  for (const XmlElement& child : element.children) Append(child, node);
}

XmlElement ElementOf(pugi::xml_node node, int depth) {
  // The root has depth 0, so 201 levels pass and the next one is an error.
  if (depth > kMostDepth) throw std::runtime_error("The XML document is nested too deeply.");
  XmlElement element{node.name()};
  for (pugi::xml_attribute attribute : node.attributes()) {
    element.attributes.emplace_back(attribute.name(), attribute.value());
  }
  for (pugi::xml_node child : node) {
    // Texts between children run together: "a", a child and "c" give the text "ac" and one child.
    if (child.type() == pugi::node_element)
      element.children.push_back(ElementOf(child, depth + 1));
    else
      element.text += child.value();
  }
  return element;
}

}  // namespace

std::optional<QString> XmlElement::Attribute(const QString& attribute) const {
  const auto found = std::ranges::find(attributes, attribute, &std::pair<QString, QString>::first);
  return found == attributes.end() ? std::nullopt : std::optional(found->second);
}

const XmlElement* XmlElement::Child(const QString& child) const {
  const auto found = std::ranges::find(children, child, &XmlElement::name);
  // Points into `children`, so it holds only until that list changes.
  return found == children.end() ? nullptr : &*found;
}

QByteArray WriteXml(const XmlElement& root) {
  pugi::xml_document document;
  Append(root, document);
  std::ostringstream written;
  document.save(written, "", pugi::format_raw | pugi::format_no_declaration, pugi::encoding_utf8);
  return QByteArray::fromStdString(written.str());
}

XmlElement ReadXml(const QByteArray& document) {
  pugi::xml_document read;
  const pugi::xml_parse_result result = read.load_buffer(document.constData(), document.size());
  if (!result) throw std::runtime_error(std::string("This is no XML document: ") + result.description() + ".");
  return ElementOf(read.document_element(), 0);
}
