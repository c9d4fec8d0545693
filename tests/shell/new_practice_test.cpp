/*
 * Makes a new practice with the real start program and then renews its files as a later release
 * would. Start runs that program as a process of its own and keeps what it said; the other tests
 * call CompleteInstallation directly. Together they check that a fresh practice can produce a Form
 * 11, that files the practice has edited survive, and that untouched ones are replaced even where
 * they are protected.
 */
#include "common/installation.h"
#include "common/settings.h"
#include "platform/files/ini.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "tests/support/window_fixture.h"

namespace {

struct NewPractice : WindowFixture {
  QTemporaryDir place;
  // The name has a space in it, so it only arrives whole if it is passed on as one argument.
  const QString practice = place.filePath("our practice");
  QString said;

  /// What ./run does after building; answers its exit code.
  int Start(const QStringList& arguments, const QByteArray& typed = {}) {
    // Set here as well, so that Paths::Resolve in the tests finds the files the process has made.
    Paths::SetProgramFolder(practice);
    QProcess start;
    start.setProcessChannelMode(QProcess::MergedChannels);
    start.start(QCoreApplication::applicationDirPath() + "/start", arguments);
    start.write(typed);
    // Closing the input lets a program that reads on meet its end instead of waiting for more.
    start.closeWriteChannel();
    EXPECT_TRUE(start.waitForFinished(100'000));
    said = start.readAll();
    return start.exitCode();
  }
};

TEST_F(NewPractice, IsMadeByOneCommandAndGivesAForm11) {
  EXPECT_EQ(Start({"datacheck", "auto"}), 1);
  EXPECT_TRUE(said.contains("There is no practice in " + practice)) << qPrintable(said);
  // A mistyped folder must not be created by a mere check.
  EXPECT_FALSE(QFileInfo::exists(practice));

  ASSERT_EQ(Start({"--new-practice", practice, "--practice", "Egan & Co", "--tain", "12345A"}), 0) << qPrintable(said);
  // The folder holds a practice by now, and a second one must not be made over it.
  EXPECT_EQ(Start({"--new-practice", practice, "--practice", "Another"}), 1);
  // The files hold clients' data, so other accounts on the computer get no rights to the folder.
  EXPECT_FALSE(QFile::permissions(practice) & (QFile::ReadOther | QFile::WriteOther | QFile::ExeOther));
  for (const char* name : {"pt-help.pdf", "P10001.BMP", "ROS.LCK", "letters/Final tax.doc"})
    EXPECT_TRUE(QFileInfo::exists(Paths::Resolve(name))) << name;
  for (const Setting& password :
       {Settings::kAdministratorPassword, Settings::kScanPassword, Settings::kDeleteYearsPassword,
        Settings::kCarryClientPassword, Settings::kCarryAllPassword, Settings::kPreliminaryClientPassword,
        Settings::kPreliminaryAllPassword})
    EXPECT_EQ(IniFile(password.file).Read(password.section, password.key), password.initial);
  ASSERT_EQ(Start({"--master-user", "ANN"}, "secret\n"), 0) << qPrintable(said);
  EXPECT_EQ(Settings::kMasterUser.Text(), "ANN");

  // The process started next inherits this environment. The test's own windows already have their
  // platform and aren't affected.
  for (const char* screen : {"DISPLAY", "WAYLAND_DISPLAY", "QT_QPA_PLATFORM"}) qunsetenv(screen);
  EXPECT_EQ(Start({"datacheck", "auto"}), 0) << "unattended, without a screen: " << qPrintable(said);
  qputenv("QT_QPA_PLATFORM", "offscreen");

  // The query still belongs to the fixture's database and is closed before the session moves to
  // the new practice.
  MenuQuery().Close();
  session.DBConnectStr = folder = practice;
  Database::At(practice)->Append("GENINFO", {{"REF_NO", refNo}, {"SURNAME", "Murphy"}});
  Database::At(practice)->Append("MENU", {{"REF_NO", refNo}, {"YEAR", taxYear}});
  Select();
  const LaunchRecorder launches;
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  Click("BitBtnPreview");
  EXPECT_EQ(messages.Take(), QStringList());
  // The name given with --practice must have come through to the printed form.
  EXPECT_TRUE(BytesOfFile(Paths::Resolve(launches.Started().value(0))).contains("Egan & Co"));
}

TEST_F(NewPractice, KeepsWhatItHasEditedWhenTheProgramIsRenewed) {
  // A release writes one text to four files beside the practice and then installs them.
  const auto release = [&](const QByteArray& text) {
    QDir(place.path()).mkdir("forms");
    for (const char* name : {"forms/edited.doc", "forms/lost.doc", "forms/untouched.doc", "own.BMP"})
      SaveFile(place.filePath(name), text);
    CompleteInstallation(place.path());
  };
  // Differs from the delivered own.BMP only in its capitals and must count as the same file, which
  // belongs to the practice.
  SaveFile(Paths::Resolve("OWN.bmp"), "ours");
  SaveFile(Paths::Resolve("PT.INI"), "; ours");
  release("first");
  SaveFile(Paths::Resolve("forms/edited.doc"), "ours");
  for (const char* name : {"forms/lost.doc", "MED.LCK"}) ASSERT_TRUE(QFile::remove(Paths::Resolve(name)));
  release("second");
  // The file that was deleted comes back with the second release. A third is needed to show that
  // it is again treated as delivered and unedited, so it ends as "third".
  release("third");
  QByteArrayList held;
  for (const char* name : {"PT.INI", "own.BMP", "forms/edited.doc", "forms/lost.doc", "forms/untouched.doc"})
    held << BytesOfFile(Paths::Resolve(name));
  EXPECT_EQ(held.join(','), "; ours,ours,ours,third,third");
  // A marker that the practice has removed stays removed, since its mere presence is a setting.
  EXPECT_FALSE(Paths::HasMarker("MED.LCK"));
}

TEST_F(NewPractice, GetsTheNewHelpThoughTheListOfWhatCameIsOlderThanItsOwn) {
  const auto build = [&](const QString& text) {
    QProcess::execute(QCoreApplication::applicationDirPath() + "/makehelp", {text, place.filePath("pt-help.pdf")});
    return BytesOfFile(place.filePath("pt-help.pdf"));
  };
  SaveFile(place.filePath("text.md"), "old");
  // The old help is put in place directly, not by CompleteInstallation, so this test has no record
  // of its being delivered.
  SaveFile(Paths::Resolve("pt-help.pdf"), build(place.filePath("text.md")));
  SaveFile(place.filePath("text.md"), "new");
  const QByteArray help = build(place.filePath("text.md"));
  CompleteInstallation(place.path());
  EXPECT_EQ(BytesOfFile(Paths::Resolve("pt-help.pdf")), help);
}

TEST_F(NewPractice, GetsNewTemplatesThoughAnotherAccountHasProtectedThemOrOneCanNotBeRenewed) {
  const QStringList names{"forms/a.doc", "forms/barred.doc", "forms/c.doc"};
  const auto release = [&](const QByteArray& text) {
    QDir(place.path()).mkdir("forms");
    for (const QString& name : names) RenewFile(place.filePath(name), text);
    CompleteInstallation(place.path());
  };
  release("first");
  for (const char* name : {"forms/a.doc", "forms/c.doc"}) SetReadOnly(Paths::Resolve(name));
  const QString barred = Paths::Resolve("forms/barred.doc");
  // A folder in the file's place can't be overwritten by any account, so this template fails at
  // each release.
  ASSERT_TRUE(QFile::remove(barred) && QDir().mkdir(barred));

  const bool isRoot = geteuid() == 0;  // who may write everything
  constexpr uid_t kNobody = 65534;
  if (isRoot) {
    for (const QString& shared : {place.path(), place.filePath("forms"), folder, Paths::Resolve("forms")})
      std::filesystem::permissions(shared.toStdString(), std::filesystem::perms::all);
    // The saved user id stays 0, which is what allows the way back to root in goBack.
    ASSERT_EQ(setresuid(kNobody, kNobody, 0), 0);
  }
  // Runs however the test ends, or the tests after it would go on as the other account.
  const auto goBack = qScopeGuard([&] { EXPECT_TRUE(!isRoot || setresuid(0, 0, 0) == 0); });
  for (const char* text : {"second", "third"}) {
    try {
      release(text);
      ADD_FAILURE() << text;
    } catch (const std::runtime_error& error) {
      // The error must name the barred file, though c.doc, listed after it, still has to be
      // renewed.
      EXPECT_TRUE(QString(error.what()).startsWith(barred + ' ')) << error.what();
    }
    for (const char* name : {"forms/a.doc", "forms/c.doc"}) {
      EXPECT_EQ(BytesOfFile(Paths::Resolve(name)), text) << name;
      EXPECT_FALSE(QFileInfo(Paths::Resolve(name)).isWritable()) << name;
    }
  }
}

}  // namespace
