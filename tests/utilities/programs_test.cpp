// The programs of their own, started as an administrator starts them.
#include <QtTest/QTest>

#include "tests/support/client_fixture.h"

namespace {

// Holds one process at a time: a test that starts several has to wait for each to end before the
// next Start.
struct Programs : ClientFixture {
  ~Programs() override {
    // A program that shows its window never ends by itself. This runs before the base class is
    // torn down, so the process is gone by then.
    program.kill();
    program.waitForFinished();
  }

  void Start(const QString& name, const QStringList& arguments = {}, const std::map<QString, QString>& variables = {}) {
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("NIMBRA_FOLDER", folder);
    // Without a screen, Qt's own log is all that tells what another program shows: it names each control it draws.
    environment.insert("QT_LOGGING_RULES", "qt.widgets.painting=true");
    // Qt may send its log elsewhere when stderr is no console; this keeps it where Shows reads it.
    environment.insert("QT_FORCE_STDERR_LOGGING", "1");
    // These come last, so a test can override what is set above.
    for (const auto& [variable, value] : variables) environment.insert(variable, value);
    program.setProcessEnvironment(environment);
    program.start(QCoreApplication::applicationDirPath() + '/' + name, arguments);
  }

  /// Whether the program comes to show a control, and then waits for its user.
  testing::AssertionResult Shows(const QByteArray& control) {
    QByteArray log;
    // Output is gathered over all calls, so a name that arrives in two pieces is still found. The
    // quotes make the whole name match, not a part of a longer one.
    const auto isDrawn = [&] { return (log += program.readAllStandardError()).contains('"' + control + '"'); };
    const auto isOver = [&] { return isDrawn() || program.state() == QProcess::NotRunning; };
    // A program that ends early stops the wait at once. The second isDrawn() also takes in what
    // was written just before that.
    if (QTest::qWaitFor(isOver, 60'000) && isDrawn()) {
      // Here a timeout is the good outcome: a program still running after another second is
      // waiting for its user.
      program.waitForFinished(1000);
      if (program.state() == QProcess::Running) return testing::AssertionSuccess();
    }
    return testing::AssertionFailure() << log.right(1000).data();
  }

  /// The exit code of dbfdump, and the lines that it wrote.
  std::pair<int, QStringList> Dump(const QStringList& arguments) {
    // Usage and error messages are then read together with the ordinary lines.
    program.setProcessChannelMode(QProcess::MergedChannels);
    Start("dbfdump", arguments);
    // An exit code means nothing after a crash or a timeout, so both become -1.
    const bool hasEnded = program.waitForFinished(20'000) && program.exitStatus() == QProcess::NormalExit;
    return {hasEnded ? program.exitCode() : -1, QString(program.readAll()).split('\n', Qt::SkipEmptyParts)};
  }

  QProcess program;
};

TEST_F(Programs, RollforwardShowsItsWindowOnThePracticesTables) {
  Start("rollforward");
  EXPECT_TRUE(Shows("cboFromYear"));
  EXPECT_EQ(database->Sessions().size(), 2u);
}

TEST_F(Programs, Briefcase2AsksForItsPassword) {
  Start("briefcase2");
  EXPECT_TRUE(Shows("txtPassword"));
}

TEST_F(Programs, ReportviewShowsItsWindow) {
  Start("reportview");
  EXPECT_TRUE(Shows("TFrmRep_Viewer"));
}

TEST_F(Programs, SayWhichSettingsCantBeRead) {
  // A folder in the place of the file can be found but not read as settings.
  ASSERT_TRUE(QDir(folder).mkdir("PT.INI"));
  const std::tuple<const char*, QStringList, int> kCases[] = {{"kestra2000", {}, 1},
                                                              {"briefcase", {"1", "2"}, 1},
                                                              {"briefcase2", {}, 1},
                                                              {"newdatabase", {folder, "--complete"}, 3}};
  for (const auto& [name, arguments, code] : kCases) {
    Start(name, arguments, {{"XDG_RUNTIME_DIR", folder}});
    EXPECT_TRUE(program.waitForFinished(60'000)) << name;
    EXPECT_EQ(program.exitCode(), code) << name;
    EXPECT_TRUE(program.readAllStandardError().contains(folder.toUtf8() + "/PT.INI can't be read")) << name;
  }
}

TEST_F(Programs, TakeX11BeforeWaylandWhereTheDesktopHasBoth) {
  // Here neither is to be had, and Qt says so of each in turn.
  Start("reportview", {}, {{"DISPLAY", ":none"}, {"WAYLAND_DISPLAY", "none"}, {"QT_QPA_PLATFORM", ""}});
  EXPECT_TRUE(program.waitForFinished(60'000));
  const QByteArray said = program.readAllStandardError();
  // Where each name first turns up in the messages tells which was tried first.
  const auto x11 = said.indexOf("\"xcb\""), wayland = said.indexOf("\"wayland\"");
  // A name that is missing has index -1, so the test fails too if either was not tried.
  EXPECT_TRUE(x11 >= 0 && x11 < wayland) << said.data();
}

TEST_F(Programs, DbfdumpListsColumnsAndTheRowsThatAreAskedFor) {
  Add("P_UNTAX", {{"SELF", "Self"}, {"INCOME", 10}});
  Add("P_UNTAX", {{"SELF", "Spouse"}, {"INCOME", 20.5}});
  const auto [code, lines] = Dump({folder + "/p_untax", "SELF = 'Spouse' and INCOME > 0"});
  EXPECT_EQ(code, 0);
  // One line for each column, one for the only row that matches and one for the count. It is an
  // ASSERT because last(2) needs two lines.
  ASSERT_EQ(lines.size(), database->ColumnsOf("P_UNTAX")->Count() + 2);
  EXPECT_TRUE(lines.contains("REF_NO     C 8.0"));
  // The row keeps its number in the table, 2, although it is the only one found.
  EXPECT_EQ(lines.last(2), QStringList({"2 REF_NO='MURPHY01' YEAR='2004' SELF='Spouse' INCOME='20.5'", "1 rows"}));

  EXPECT_EQ(Dump({}), std::pair(1, QStringList("Usage: dbfdump FOLDER/TABLE [FILTER]")));
  EXPECT_EQ(Dump({folder + "/NOTHING"}).first, 1);
}

TEST_F(Programs, NewdatabaseMakesNothingForANameThatIsTooLong) {
  const QTemporaryDir place;
  const QString practice = place.filePath("practice");
  // All cases share one folder, so the one that makes it has to come last: after it, the check
  // that nothing exists would fail.
  for (const auto& [name, tain, isMade] : {std::tuple(QString(36, 'x'), "12345A", false),
                                           {"Egan & Co", "123456789", false},
                                           {"Egan & Co", "12345A", true}}) {
    Start("newdatabase", {practice, "--practice", name, "--tain", tain});
    EXPECT_TRUE(program.waitForFinished(60'000));
    EXPECT_EQ(program.exitCode(), isMade ? 0 : 1) << program.readAllStandardError().data();
    EXPECT_EQ(QFile::exists(practice), isMade);
  }
}

}  // namespace
