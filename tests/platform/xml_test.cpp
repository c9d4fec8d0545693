/*
 * Checks that WriteXml and ReadXml undo each other, apart from a character that XML cannot hold,
 * and that malformed input makes ReadXml throw.
 */
#include "platform/xml/xml.h"

#include <gtest/gtest.h>

namespace {

TEST(Xml, WritesInOrderAndReadsTheSameBack) {
  const XmlElement root{"a", {{"z", "Siobhán \"&\" <€>\nx\x01"}, {"b", ""}}, {{"c"}, {"d", {}, {}, "1 < 2"}}};
  const QByteArray written = WriteXml(root);
  EXPECT_EQ(written.toStdString(), "<a z=\"Siobhán &quot;&amp;&quot; &lt;€>&#10;x\" b=\"\"><c/><d>1 &lt; 2</d></a>");

  const XmlElement read = ReadXml("<?xml version=\"1.0\"?>\n<!-- note -->" + written);
  EXPECT_EQ(WriteXml(read), written);
  // The \x01 is gone because writing drops it, while the line break survives as &#10;.
  EXPECT_EQ(read.Attribute("z"), "Siobhán \"&\" <€>\nx");
  EXPECT_FALSE(read.Attribute("y"));
  EXPECT_EQ(read.Child("d")->text, "1 < 2");
}

TEST(Xml, RefusesWhatIsNoDocument) {
  // Well formed, but nested too deeply to be accepted.
  const QByteArray deep = QByteArray("<a>").repeated(100000) + QByteArray("</a>").repeated(100000);
  for (const QByteArray& bytes : {QByteArray(), QByteArray("Service unavailable"), QByteArray("<a><b></a>"), deep}) {
    EXPECT_THROW(ReadXml(bytes), std::runtime_error) << bytes.left(20).toStdString();
  }
}

}  // namespace
