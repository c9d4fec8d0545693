/*
 * Tests the data check twice over: through its window, and as a program that runs unattended. The
 * fixture adds a practice, opens the window and takes the opening notice away, so that later
 * clicks return their own messages alone. The window tests then compare the messages, the buttons
 * and the saved log after a scan that completes, one that breaks off and one that is refused. The
 * last test starts the separate program on a copy of the sample tables and reads its exit code,
 * its error output and its log.
 */
#include <QtTest/QTest>
#include <csignal>

#include "platform/files/launch.h"
#include "platform/files/save.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "tests/utilities/other_user.h"
#include "tests/utilities/scan_fixture.h"

namespace {

struct DataCheck : ScanFixture {
  DataCheck() {
    Add("PRACTICE", {{"PRACTICE", "Byrne & Co"}, {"TAIN", "12345A"}});
    window = OpenForm("TfrmDataCheck");
    // The notice is shown from the event loop, so events must run before it can be taken.
    QCoreApplication::processEvents();
    EXPECT_TRUE(messages.Take().value(0).startsWith("Please ensure ALL users are LOGGED OUT"));
  }
  ~DataCheck() override { delete window; }

  QStringList Click(const char* button) {
    window->Find<QPushButton>(button)->click();
    return messages.Take();
  }
  void TypeFolder(const QString& path) {
    auto* text = window->Find("edKestraDir")->findChild<QLineEdit*>();
    text->setText(path);
    QTest::keyClick(text, Qt::Key_Return);
  }
  bool AreButtonsBack() const { return window->Find("btnScan")->isEnabled() && window->Find("BtnReport")->isEnabled(); }

  MessageRecorder messages;
  LaunchRecorder launches;
  Form* window;
};

TEST_F(DataCheck, ScansTheFolderThatIsTypedAndShowsItsLog) {
  TypeFolder(QDir::homePath());
  EXPECT_FALSE(window->Find("btnScan")->isEnabled());
  // A path that ends in a backslash is accepted, and the practice and the log name are then read
  // from that folder.
  TypeFolder(folder + '\\');
  EXPECT_EQ(window->Find<QLineEdit>("edtPractice")->text(), "Byrne & Co");
  EXPECT_EQ(window->Find<QLineEdit>("edLogFileName")->text(), PathOf("DATACHK.LOG"));

  EXPECT_EQ(Click("BtnReport"), QStringList("There is no log " + PathOf("DATACHK.LOG") + " yet."));
  EXPECT_EQ(Click("btnScan"), QStringList("Complete"));
  const QString saved = Bytes("DATACHK.LOG");
  // Passes over the 19 characters that stand before the text of the first line.
  EXPECT_TRUE(saved.mid(19).startsWith("  Scan started at "));
  EXPECT_TRUE(saved.contains("  TAIN:     12345A\r\n") && saved.contains("  Fix Invalid Dates: False\r\n"));
  EXPECT_TRUE(saved.contains("  Scan ran for 00:"));
  window->Find<QLineEdit>("edLogViewer")->setText("editor");
  Click("BtnReport");
  // The first start comes from the finished scan, when no viewer was named yet; the second from
  // the report button, with the viewer put before the path. The earlier click found no log and
  // started nothing.
  EXPECT_EQ(launches.Started(), QStringList({PathOf("DATACHK.LOG"), "editor " + PathOf("DATACHK.LOG")}));
  launches.Fail();
  EXPECT_TRUE(Click("BtnReport").value(0).endsWith("could not be shown. Name a program that can in Log Viewer."));
}

TEST_F(DataCheck, SavesTheLogAndComesBackWhenTheScanIsBrokenOff) {
  Put("cf-00-01");  // a file, where the reference folder should be made
  EXPECT_TRUE(Click("btnScan").value(0).startsWith("The scan was broken off: Directory with current DBF Structure ["));
  EXPECT_TRUE(Bytes("DATACHK.LOG").contains("broken off"));
  EXPECT_TRUE(AreButtonsBack());
}

TEST_F(DataCheck, ChangesNothingWhileSomebodyElseIsIn) {
  database.AddClient("ANN", "2005");
  const OtherUser other(folder, "ANN", "2005");
  ASSERT_TRUE(other.isIn);
  // Leaves the other program time to settle before it is stopped. A stopped process is still alive
  // and keeps its files open, so it goes on counting as logged in.
  QTest::qWait(500);
  ::kill(pid_t(other.program.processId()), SIGSTOP);  // what she writes is not to be taken for the scan's

  // Taken after the other program is stopped and before the scan, so that a difference could come
  // from the scan alone.
  const QStringList files = Files();
  EXPECT_EQ(Click("btnScan"), QStringList("Fatal Error: 1 other user(s) are currently logged in"));
  EXPECT_EQ(Files(), files);
  for (const Database::Session& user : database->Sessions()) {
    EXPECT_TRUE(Bytes("DATACHK.LOG").contains("  " + user.user.toUtf8() + "\r\n"));
  }
  EXPECT_TRUE(AreButtonsBack());
}

TEST(DataCheckUnattended, EndsByItselfAndSaysWhetherAnythingFailed) {
  const QTemporaryDir folder;  // which this process must not have open
  const QDir sample(QCoreApplication::applicationDirPath() + "/../samples/new");
  for (const QString& name : sample.entryList({"*.DB?"})) QFile::copy(sample.filePath(name), folder.filePath(name));
  QProcess check;
  // Gives the exit code, or -1 if the program hangs for 55 seconds or crashes, so that neither can
  // pass for the 0 or the 1 expected below.
  const auto run = [&] {
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("NIMBRA_FOLDER", folder.path());
    check.setProcessEnvironment(environment);
    check.start(QCoreApplication::applicationDirPath() + "/datacheck", {"/auto"});
    return check.waitForFinished(55'000) && check.exitStatus() == QProcess::NormalExit ? check.exitCode() : -1;
  };
  EXPECT_EQ(run(), 0);
  // The text replaces a whole table. The scan must still reach its end and report the one failure
  // by exit code 1, on the error output and in the log.
  SaveFile(folder.filePath("PRACTICE.DBF"), "rubbish");
  EXPECT_EQ(run(), 1);
  EXPECT_TRUE(check.readAllStandardError().contains("Complete, but 1 table(s) or file(s) failed: PRACTICE.DBF"));
  EXPECT_TRUE(BytesOfFile(folder.filePath("DATACHK.LOG")).contains("ERROR: PRACTICE.DBF: "));
}

}  // namespace
