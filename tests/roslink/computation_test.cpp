// From the window "ROS Computation" to the service and back into the client's year.
#include "platform/files/launch.h"
#include "tests/roslink/service_fixture.h"

namespace {

// Drives the window against the test's own service and records the pages it would show in the
// browser.
struct RosComputation : ServiceFixture {
  LaunchRecorder browser;

  // The client is stored before being selected, and selected before the window opens, as the
  // window works on the selected client.
  void OpenFor(const char* year) {
    taxYear = year;
    database.AddClient(refNo, taxYear,
                       {{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"SP_RSINO", "5530944K"}}},
                        {"P_UNTAX", {{"TYPE", 0}, {"INCOME", 1000}}}});
    Select();
    Open("TFrmROSComputation");
  }
  /// What the user is told.
  QStringList Generate(int status, const QByteArray& content) {
    // The answer has to be ready before the click, since the click sends the request.
    service.Answer(status, "<?xml version=\"1.0\"?>" + TestService::Message(content));
    Click("BitBtnPreview");
    return messages.Take();
  }
  QStringList Compute(const QByteArray& liability) {
    return Generate(200, "<computation totalliability=\"" + liability + "\" balance=\"7\"/>");
  }
  // Reads the stored value afresh from the client's year, not from the window.
  double Liability() { return TheClientYear().FirstRow("COMP_PAR").Number("ROS_P8"); }
  QStringList Uploads(const char* yearsFolder) const { return QDir(folder + '/' + yearsFolder).entryList({"*.f11"}); }
};

TEST_F(RosComputation, SendsTheReturnWithoutNamesAndKeepsTheLiability) {
  // Added before OpenFor changes the year, so this row belongs to 2004. It must keep its 40 when
  // the result for 2005 is stored.
  Add("COMP_PAR", {{"ROS_P8", 40}});
  OpenFor("2005");
  EXPECT_EQ(Compute("12345.67"), QStringList());
  EXPECT_TRUE(service.body.contains("govself=\"1000\""));
  EXPECT_FALSE(service.body.contains("Murphy") || service.body.contains("5530944K"));

  EXPECT_EQ(Liability(), 12345.67) << "the year had no row";
  EXPECT_EQ(TheClientYear().InYear("2004").FirstRow("COMP_PAR").Number("ROS_P8"), 40);
  const QString kept = TextOf("ros2005\\ROSComp.xml");
  EXPECT_TRUE(kept.contains("href=\"ros-comp.xsl\"") && kept.contains("12345.67"));
  // The reply brings an XML declaration of its own. A second one inside the kept file would make
  // it unreadable as XML.
  EXPECT_EQ(kept.count("<?xml "), 1);
  EXPECT_EQ(Uploads("ros2005"), QStringList());
  // Neither the upload nor any passing XML file may remain once the reply is in.
  EXPECT_FALSE(QDirIterator(Paths::WorkFolder(), {"*.xml"}, QDir::Files, QDirIterator::Subdirectories).hasNext());
  ASSERT_EQ(browser.Started().size(), 1);
  EXPECT_TRUE(TextOf(browser.Started()[0]).contains("Total liability: 12345.67"));
}

TEST_F(RosComputation, StoresOnlyANumberThatFits) {
  OpenFor("2005");
  // The cases build on each other: the first stores -12.5, and each refused text must leave that
  // value standing. The last shows that nine digits before the point still fit, while thirteen do
  // not.
  const std::pair<const char*, double> cases[] = {{"-12.5", -12.5},
                                                  {"", -12.5},
                                                  {"12,50", -12.5},
                                                  {"1234567890123", -12.5},
                                                  {"nan", -12.5},
                                                  {"1.2.3", -12.5},
                                                  {"123456789.12", 123456789.12}};
  for (const auto& [stated, stored] : cases) {
    EXPECT_EQ(Compute(stated), QStringList());
    EXPECT_EQ(Liability(), stored) << stated;
  }
  Database::SetReadOnly(true);
  EXPECT_EQ(Compute("1"), QStringList());
  // The setting is shared by the whole program, so it is taken back before anything else is
  // tested.
  Database::SetReadOnly(false);
  EXPECT_TRUE(TextOf(browser.Started().last()).contains("1.00. It is not kept"));
}

TEST_F(RosComputation, TellsOfAFaultAndShowsNoOlderReply) {
  OpenFor("2005");
  Compute("500");
  // The fault carries a liability of 9 as bait: it must not be stored, and the check further down
  // still finds 500.
  EXPECT_EQ(Generate(500, "<s:Fault><faultstring>Unknown form</faultstring><detail totalliability=\"9\"/></s:Fault>"),
            QStringList("ROS has refused the return:\nUnknown form"));
  EXPECT_EQ(TextOf("ros2005\\ROSComp.xml"), "none");

  // The service stays silent, and the waiting window is closed as soon as the request has arrived,
  // as if the user gave up. That is no fault, so nothing is told.
  service.Received = [] { QApplication::activeModalWidget()->close(); };
  EXPECT_EQ(Generate(TestService::kSilent, ""), QStringList());
  EXPECT_EQ(Liability(), 500);
  // The one page is that of the first, successful reply.
  EXPECT_EQ(browser.Started().size(), 1);
}

TEST_F(RosComputation, OnlyWritesTheFileOfAnEarlierYear) {
  OpenFor("2004");
  Compute("1");
  // Nothing was sent. Unlike the request for 2005, the file that is left for the user has the name
  // in it.
  EXPECT_EQ(service.body, "");
  ASSERT_EQ(Uploads("ros2004").size(), 1);
  EXPECT_TRUE(TextOf("ros2004\\" + Uploads("ros2004")[0]).contains("surname=\"Murphy\""));
}

}  // namespace
