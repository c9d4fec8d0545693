/*
 * Shows an XML document as HTML in two ways that share one style: RosPage builds the page here,
 * and RosStylesheet gives the XSL with which a browser builds it from the file itself. Both turn
 * elements into headings and attributes into table rows, so a change to the layout of one usually
 * belongs in the other as well.
 */
#include "returnforms/ros/frame/page.h"

namespace ros {

namespace {

// Goes unescaped into the XSL too, so it must not contain "<" or "&", which would break that XML.
constexpr char kStyle[] = R"(
body { font: 14px/1.4 sans-serif; color: #222; max-width: 48em; margin: 2em auto; padding: 0 1em }
h1 { font-size: 1.5em; margin-bottom: .2em }
h2 { font-size: 1.2em; color: #14505a; border-bottom: 2px solid #14505a; margin: 1.4em 0 .4em }
h3 { font-size: 1em; margin: .8em 0 .2em }
table { border-collapse: collapse; width: 100% }
td { padding: .15em .5em; border-bottom: 1px solid #e4e4e4; white-space: pre-line; vertical-align: top }
td.name { color: #555 }
td + td { width: min(26em, 55vw); overflow-wrap: anywhere }
div.within { margin-left: 1em }
p.findings { background: #fdf3e0; border-left: 4px solid #c77700; padding: .6em 1em; white-space: pre-line }
)";

// The XML declaration has to be the very first text, so it follows the opening bracket directly.
// The delimiter "xsl" is needed because the text itself contains a bracket followed by a quote.
// The root and its children have fewer than two ancestors and get h2, deeper elements h3.
constexpr char kStylesheet[] = R"xsl(<?xml version="1.0" encoding="UTF-8"?>
<xsl:stylesheet version="1.0" xmlns:xsl="http://www.w3.org/1999/XSL/Transform">
  <xsl:output method="html" encoding="UTF-8" doctype-system="about:legacy-compat"/>
  <xsl:template match="/">
    <html><head><title>ROS</title><style>%1</style></head><body><xsl:apply-templates select="*"/></body></html>
  </xsl:template>
  <xsl:template match="*">
    <xsl:choose>
      <xsl:when test="count(ancestor::*) &lt; 2"><h2><xsl:value-of select="name()"/></h2></xsl:when>
      <xsl:otherwise><h3><xsl:value-of select="name()"/></h3></xsl:otherwise>
    </xsl:choose>
    <table>
      <xsl:for-each select="@*">
        <tr><td class="name"><xsl:value-of select="name()"/></td><td><xsl:value-of select="."/></td></tr>
      </xsl:for-each>
    </table>
    <div class="within"><xsl:apply-templates/></div>
  </xsl:template>
</xsl:stylesheet>
)xsl";

QString Tagged(const QString& tag, const QString& text, const QString& style = {}) {
  // Only the text is escaped; tag and style go in as they are and must be plain names.
  return '<' + tag + (style.isEmpty() ? "" : " class=\"" + style + '"') + '>' + text.toHtmlEscaped() + "</" + tag + '>';
}

// Gives the inside of an element, without its own heading. The heading tag holds for the direct
// children only: called with "h2", it heads a section with h2 and whatever lies deeper with h3.
QString Contents(const XmlElement& element, const QString& headingTag) {
  QString rows;
  for (const auto& [name, value] : element.attributes) {
    if (name == "ERROR_STRING") continue;  // the findings stand at the top
    rows += "<tr>" + Tagged("td", name, "name") + Tagged("td", value) + "</tr>\n";
  }
  QString html = rows.isEmpty() ? "" : "<table width=\"100%\">\n" + rows + "</table>\n";
  if (!element.text.isEmpty()) html += Tagged("p", element.text);
  for (const XmlElement& child : element.children) {
    html += Tagged(headingTag, child.name) + "<div class=\"within\">\n" + Contents(child, "h3") + "</div>\n";
  }
  return html;
}

}  // namespace

QString RosPage(const XmlElement& root, const QString& title, const QString& remark, const QString& findings) {
  // Findings of nothing but white space count as none, and the page then has no box for them.
  const QString found = findings.trimmed();
  return "<!DOCTYPE html>\n<html lang=\"en\"><head><meta charset=\"UTF-8\">" + Tagged("title", title) + "<style>" +
         kStyle + "</style></head><body>\n" + Tagged("h1", title) + Tagged("p", remark) +
         (found.isEmpty() ? "" : Tagged("p", found, "findings")) + Contents(root, "h2") + "</body></html>\n";
}

QString RosStylesheet() { return QString(kStylesheet).replace("%1", kStyle); }

}  // namespace ros
