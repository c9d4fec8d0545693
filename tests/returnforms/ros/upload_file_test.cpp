/*
 * Makes whole upload files through F11 and reads them back from disk, along with the messages
 * shown and the pages started. Make sets the year, stores the rows, opens the return and runs F11
 * for ROS; Read then fetches a result by its name. The program folder is switched to the test's
 * own folder for the life of the fixture, so each file lands there. The last test skips the files
 * and builds only the document, for the clients of the demonstration practice.
 */
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "returnforms/core/f11_main.h"
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

struct RosUpload : RosFixture {
  LaunchRecorder launches;
  // Members are set before the constructor's body runs, so this still holds the real folder, which
  // the destructor puts back. Without that, later tests would write into a folder of this one.
  const QString programFolder = Paths::ProgramFolder();

  RosUpload() { Paths::SetProgramFolder(folder); }
  ~RosUpload() override { Paths::SetProgramFolder(programFolder); }

  /// As the dialog does it.
  void Make(const char* year, const Rows& rows = {}) {
    taxYear = year;
    Open(rows);
    // A copy, so that the choice of ROS does not stay behind in the shared ReturnParam.
    TF11Param param = ReturnParam;
    param.OutputMode = ReturnOutput::Ros;
    F11(&param, &flags);
  }
  static QString Read(const QString& name) {
    QFile file(Paths::Resolve(name));
    return file.open(QFile::ReadOnly) ? QString::fromUtf8(file.readAll()) : "no file";
  }
};

TEST_F(RosUpload, WritesEachYearIntoItsFolderAndShowsIt) {
  refNo = "AB/1'2:3";
  Add("GENINFO", {{"SURNAME", "O'Neill/../<b>"}, {"CHRISTIAN", "Siobhán"}});
  // Slashes, colons and angle brackets drop out of the file name. The apostrophe stays in the
  // surname but goes from the reference, so AB/1'2:3 becomes AB123.
  const QString name = "O'Neill..b, Siobhán (AB123)";
  for (const auto& [year, place, version] :
       {std::tuple("2002", "ros", 3), {"2003", "ros2003", 4}, {"2004", "ros2004", 5}, {"2005", "ros2005", 6}}) {
    Make(year);
    const QString text = Read(place + ('/' + name + ".f11")), stylesheet = QString("form11_v%1.xsl").arg(version);
    EXPECT_TRUE(
        text.startsWith("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r\n<?xml-stylesheet type=\"text/xsl\" href=\"" +
                        stylesheet + "\"?>\r\n"))
        << year;
    // The upload names its stylesheet without a folder, so the stylesheet has to lie beside it.
    EXPECT_EQ(ReadXml(Read(place + ('/' + stylesheet)).toUtf8()).name, "xsl:stylesheet");
    EXPECT_EQ(text.contains("><"), version < 6) << "from 2005 on every tag has its line";

    const XmlElement root = ReadXml(text.toUtf8());
    EXPECT_EQ(root.Attribute("formversion"), QString::number(version));
    EXPECT_EQ(root.Child("Personal")->Child("Details")->Attribute("firstname"), "Siobhán");
    const QString findings =
        "Personal.ppsnself(10103) cannot be empty\nPersonal(10108): PPSN number for self not valid.\n\n";
    // Take also empties the list, so each year is compared with its own messages alone.
    EXPECT_EQ(messages.Take(), QStringList(findings));
    // From version 5, the year 2004, the file itself carries the findings as well.
    EXPECT_EQ(root.children.front().Attribute("ERROR_STRING"), ros::If(version >= 5, findings));

    EXPECT_EQ(launches.Started().last(), Paths::Resolve("C:\\temp\\" + name + ".html"));
    // The page escapes the characters which the file name drops.
    EXPECT_TRUE(Read(launches.Started().last()).contains("O'Neill/../&lt;b&gt;"));
  }
}

TEST_F(RosUpload, LeavesNoOlderFileWhenSavingFails) {
  Add("GENINFO", {{"SURNAME", "Murphy"}, {"CHRISTIAN", "Ann"}, {"TAXNO", "1234567T"}});
  launches.Fail();
  Make("2003");
  const QStringList told = messages.Take();
  EXPECT_EQ(told.value(0), "Could not find Internet Explorer");
  EXPECT_TRUE(told.value(1).contains(launches.Started().last())) << "where the page lies";
  const QString file = "ros2003/Murphy, Ann (MURPHY01).f11", stylesheet = Paths::Resolve("ros2003/form11_v4.xsl");
  // The upload must exist at this point, although the browser failed, or its absence further down
  // would prove nothing.
  ASSERT_NE(Read(file), "no file");

  QFile::remove(stylesheet);
  // The link points into a folder that does not exist, so writing the stylesheet through it fails.
  QFile::link("/nowhere/to/write", stylesheet);
  EXPECT_THROW(Make("2003"), std::runtime_error);
  EXPECT_EQ(Read(file), "no file");
  // The one start is that of the first run: after a failed save no page is opened.
  EXPECT_EQ(launches.Started().size(), 1);
}

TEST_F(RosUpload, ATrialRunOf2005IsSilentAndWithoutTime) {
  // The mere presence of this file turns on the trial run. The upload is then named by the
  // reference alone, and the findings go into it without a message.
  QFile marker(Paths::Resolve("c:\\debugsql"));
  ASSERT_TRUE(marker.open(QFile::WriteOnly));
  Make("2005");
  marker.remove();
  const QString text = Read("ros2005/MURPHY01.f11");
  EXPECT_TRUE(text.contains("10103"));
  EXPECT_FALSE(text.contains("datestamp"));
  EXPECT_EQ(messages.Texts(), QStringList());
}

TEST_F(RosUpload, SaysWhatItLeavesOut) {
  const Row policy{
      {"TYPE", "Foreign Life Policy"}, {"COUNTRY", "Peru"}, {"DAT_ACC_OP", QDate(2004, 6, 1)}, {"STERLING", 777}};
  Make("2004", {{"P_OC_IN", policy},
                {"P_OC_OTH", {{"COUNTRY", "Peru"}, {"GROSS_INC", 555}}},
                {"P_ITI_IN", Of("Spouse", {{"EU_IRL", "E"}, {"GROSS", 30}})}});
  // Two spaces, because the first name is empty.
  const QString text = Read("ros2004/Smith,  (MURPHY01).f11");
  // The opening quote ties each number to the start of a value, so that the same digits inside a
  // longer number do not count.
  EXPECT_TRUE(text.contains("\"555") && !text.contains("\"777"));
  const QStringList told = messages.Texts();
  EXPECT_TRUE(
      told.contains("No exchange rate is on file for: Peru. The return shows the amounts from there as if they "
                    "were euro, but leaves out those of life policies and EU funds."));
  EXPECT_EQ(told.filter("This file leaves out income for which it has no place: interest from the EU.").size(), 1);
}

// Also finds a check that asks for an attribute which its section lacks.
TEST_F(RosUpload, IsMadeForEveryDemonstrationClient) {
  const TestDatabase practice(TestDatabase::Demonstration);
  int made = 0;
  for (const OrvoQueryPtr years = OpenWholeTable("MENU", practice.Folder()); !years->Eof(); years->Next()) {
    const TMenuRec menu = RecordOf<TMenuRec>(years->Current());
    // Years for which no ROS file can be made are passed over and do not count as made.
    if (!CanMakeF11(menu.YEAR, ReturnOutput::Ros)) continue;
    OpenReturn(ClientYearOf(menu, practice.Folder()), menu);
    EXPECT_NO_THROW(ros::BuildRosDocument(ros::FindRosYear(ReturnYear()))) << menu.REF_NO.toStdString();
    ++made;
  }
  CloseReturnData();
  // Guards against a loop that finds no clients and so passes without testing anything.
  EXPECT_GT(made, 10);
}

}  // namespace
