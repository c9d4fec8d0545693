/*
 * Drives the file layer against real folders: it resolves names, saves and reads files, starts
 * programs, and then looks at the disk to see what was left there. The fixture points the program
 * folder, one setting for the whole process, at a temporary folder. LieOn pretends another kind of
 * disk, and forked processes play other workstations or ended runs. Disk kind, user id, umask and
 * environment belong to the process too, so a test that changes them puts them back.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/files/ini.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/files/places.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/files/usersettings.h"
#include "platform/files/writing.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"
#include "tests/platform/file_server.h"

namespace {

void WriteFile(const QString& path, const QByteArray& bytes) {
  QDir().mkpath(QFileInfo(path).path());
  QFile file(path);
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  file.write(bytes);
}

QByteArray ReadFile(const QString& path) {
  QFile file(path);
  return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

// The old program folder is kept before the constructor's body sets the new one, and given back
// before the members, and with them the temporary folder, are destroyed.
class Files : public testing::Test {
 protected:
  Files() { Paths::SetProgramFolder(folder.path()); }
  ~Files() override { Paths::SetProgramFolder(before); }
  const QString before = Paths::ProgramFolder();
  QTemporaryDir folder;
};

TEST_F(Files, NamesLeadToTheInstallationFolder) {
  WriteFile(folder.filePath("PT.INI"), "x");
  WriteFile(folder.filePath("Letters/Thanks.rtf"), "x");
  // Letter case follows what is on the disk: the folder of letters/new.rtf is found as Letters,
  // while the new name keeps its own spelling. kestra2000x only begins like the program folder's
  // other name and stays a neighbour.
  const std::pair<const char*, const char*> cases[] = {
      {"pt.ini", "PT.INI"},
      {"..\\kestra2000\\Pt.ini", "PT.INI"},
      {"..\\KESTRA2000", ""},
      {"..\\kestra2000\\letters\\THANKS.RTF", "Letters/Thanks.rtf"},
      {"letters/new.rtf", "Letters/new.rtf"},
      {"..\\kestra2000x\\PT.INI", "../kestra2000x/PT.INI"},
  };
  for (const auto& [name, expected] : cases) {
    EXPECT_EQ(Paths::Resolve(name), QDir::cleanPath(folder.filePath(expected))) << name;
  }
  EXPECT_EQ(Paths::Resolve("/nowhere/a.doc"), "/nowhere/a.doc");
}

TEST_F(Files, DrivesAndTheWorkstationsSettingsBelongToTheUser) {
  const std::pair<const char*, const char*> cases[] = {
      {"C:\\temp\\F11page1.doc", "C/temp/F11page1.doc"},
      {"c:\\TEMP\\VEMO", "C/temp/VEMO"},
      {"c:\\", "C"},
      {"d:\\compute.rtf", "D/compute.rtf"},
      {"c:\\..\\..\\up.doc", "C/up.doc"},
      {"vemo.ini", "vemo.ini"},
      {"VEMOLetter.ini", "VEMOLetter.ini"},
  };
  const QDir own(QDir::home().filePath("nimbra-pt"));
  for (const auto& [name, expected] : cases) EXPECT_EQ(Paths::Resolve(name), own.filePath(expected)) << name;
  EXPECT_TRUE(QFileInfo(own.filePath("C/temp")).isDir()) << "made when first needed";
  EXPECT_FALSE(Paths::HasMarker("c:\\debugsql")) << "asking for a marker must not make it";
  EXPECT_EQ(QFileInfo(own.path()).permissions() & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());
}

TEST_F(Files, WhatIsMadeInTheSharedFolderIsAsOpenAsTheFolder) {
  // This umask takes all rights from the group, so the group rights found below must have been
  // given by the code under test, not by the defaults of the process.
  const auto restore = qScopeGuard([before = umask(077)] { umask(before); });
  QTemporaryDir elsewhere;
  for (const QTemporaryDir* one : {&folder, &elsewhere}) chmod(QFile::encodeName(one->path()), 0770);
  ASSERT_TRUE(MakeSharedFolder(folder.filePath("BATCH/old")));
  Database::At(folder.filePath("BATCH"))->Create("NOTES", {{"TEXT", 'M'}});
  SaveFile(folder.filePath("monitor.txt"), "x");
  IniFile("PT.INI").Write("a", "b", "c");
  chmod(QFile::encodeName(folder.filePath("PT.INI")), 0600);  // as an editor may leave it
  IniFile("PT.INI").Write("a", "b", "d");
  int count = 0;
  for (QDirIterator made(folder.path(), QDir::AllEntries | QDir::NoDotAndDotDot, QDirIterator::Subdirectories);
       made.hasNext(); ++count) {
    const QFileInfo one(made.next());
    EXPECT_TRUE(one.permission(QFile::ReadGroup | QFile::WriteGroup)) << one.fileName().toStdString();
    EXPECT_FALSE(one.permission(QFile::ReadOther)) << one.fileName().toStdString();
  }
  EXPECT_GE(count, 8);
  // A link there may lead to another disk.
  ASSERT_TRUE(QFile::link(elsewhere.path(), folder.filePath("letters")));
  SaveFile(folder.filePath("letters/thanks.doc"), "x");
  EXPECT_TRUE(QFileInfo(elsewhere.filePath("thanks.doc")).permission(QFile::ReadGroup | QFile::WriteGroup));
  // The same folder by its own path does not count as shared: the path in use decides, so this
  // file stays closed to the group.
  SaveFile(elsewhere.filePath("return.doc"), "x");
  EXPECT_FALSE(QFileInfo(elsewhere.filePath("return.doc")).permission(QFile::ReadGroup));
}

TEST_F(Files, AProtectedFileIsReplacedOnlyByWhatComesWithTheProgram) {
  const bool isRoot = geteuid() == 0;  // who may write everything
  constexpr uid_t kNobody = 65534;
  // The temporary folder is open to its owner alone, but user 65534 has to replace a file in it
  // below.
  chmod(QFile::encodeName(folder.path()), 0777);
  // Runs also when an assertion leaves the test early; otherwise the tests that follow would run
  // as another user and on a pretended disk.
  const auto goBack = qScopeGuard([&] {
    LieOn(Disk::Local);
    EXPECT_TRUE(!isRoot || setresuid(0, 0, 0) == 0);
  });
  const QString path = folder.filePath("a.doc");
  for (const Disk disk : {Disk::Local, Disk::Windows}) {
    LieOn(disk);
    WriteFile(path, "old");
    ASSERT_TRUE(SetReadOnly(path));
    if (isRoot) {
      // Everything on a Windows server seems to be one's own.
      ASSERT_EQ(chown(QFile::encodeName(path), disk == Disk::Windows ? kNobody : 0, gid_t(-1)), 0);
      // Only the real and effective ids change. The saved id stays 0, which is what allows the way
      // back to root at the end of each round.
      ASSERT_EQ(setresuid(kNobody, kNobody, 0), 0);
    }
    EXPECT_THROW(SaveFile(path, "new"), std::runtime_error) << int(disk);
    EXPECT_EQ(ReadFile(path), "old") << int(disk);
    EXPECT_NO_THROW(RenewFile(path, "new")) << int(disk);
    EXPECT_EQ(ReadFile(path), "new") << int(disk);
    EXPECT_FALSE(QFileInfo(path).isWritable()) << int(disk);
    EXPECT_TRUE(!isRoot || setresuid(0, 0, 0) == 0);
    QFile::remove(path);
  }
}

TEST_F(Files, ALinkThatAColleagueHasLaidLeadsToNobodysPrivateFiles) {
  if (geteuid() != 0) GTEST_SKIP() << "only root can lay a link for somebody else";
  constexpr uid_t kColleague = 65534, kOwner = 65533;
  QTemporaryDir home, theirs;
  const QString mine = home.filePath("private");
  // Replaces the link of that name by one to the private file. lchown gives away the link itself;
  // chown would follow it and give away the file behind.
  const auto lay = [&](const QString& name, uid_t who) {
    const QByteArray link = QFile::encodeName(folder.filePath(name));
    QFile::remove(link);
    EXPECT_EQ(symlink(QFile::encodeName(mine), link), 0);
    EXPECT_EQ(lchown(link, who, gid_t(-1)), 0);
  };
  const std::pair<const char*, std::function<void(const QString&)>> uses[] = {
      {"saving", [](const QString& path) { SaveFile(path, "x"); }},
      {"reading", [](const QString& path) { BytesOfFile(path); }},
      {"opening", [](const QString& path) { SharedFile(path, 0, SharedFile::Open::OrCreate).Write(0, "x", 1); }},
  };
  MakeSharedFolder(folder.filePath("letters"));
  QFile::link(theirs.path(), folder.filePath("batch"));
  // The colleague owns letters and the folder behind batch, yet the colleague's links are refused
  // there too: what counts is who owns the program folder, not the folder around the link.
  for (const QString& place : {folder.path(), folder.filePath("letters"), theirs.path()}) {
    chmod(QFile::encodeName(place), 0770);
    EXPECT_EQ(chown(QFile::encodeName(place), place == folder.path() ? kOwner : kColleague, gid_t(-1)), 0);
  }
  for (const auto& [use, run] : uses) {
    for (const QString& name : {u"a.txt"_s, u"letters/a.txt"_s, u"batch/a.txt"_s}) {
      QFile::remove(mine);  // or it is as open as the last use has left it
      WriteFile(mine, "secret");
      lay(name, kColleague);
      try {
        run(folder.filePath(name));
        ADD_FAILURE() << use;
      } catch (const std::runtime_error& error) {
        EXPECT_TRUE(QString(error.what()).contains(name + ' ') && QString(error.what()).contains("a link that another"))
            << error.what();
      }
      ShareLikeItsFolder(folder.filePath(name));
      EXPECT_EQ(ReadFile(mine), "secret") << use;
      EXPECT_FALSE(QFile::permissions(mine) & QFile::WriteGroup);
      for (const uid_t trusted : {geteuid(), kOwner}) {
        lay(name, trusted);
        EXPECT_NO_THROW(run(folder.filePath(name))) << use << trusted;
      }
      EXPECT_TRUE(QFileInfo(folder.filePath(name)).isSymLink()) << use;
    }
  }

  // A folder may be a link, too.
  WriteFile(mine, "secret");
  QFile::link(home.path(), folder.filePath("forms"));
  EXPECT_EQ(lchown(QFile::encodeName(folder.filePath("forms")), kColleague, gid_t(-1)), 0);
  for (const int use : {0, 1}) {
    try {
      uses[use].second(folder.filePath("forms/private"));
      ADD_FAILURE() << uses[use].first;
    } catch (const std::runtime_error& error) {
      EXPECT_TRUE(
          QString(error.what()).contains(": the folder " + folder.filePath("forms") + " is a link that another "))
          << error.what();
    }
  }
  EXPECT_EQ(ReadFile(mine), "secret");

  // What is written beside a file is never a link, whoever has laid it.
  WriteFile(mine, "[a]\nb=secret\n");
  WriteFile(folder.filePath("PT.INI"), "[a]\nb=c\n");
  // These links belong to the owner of the program folder and would be followed under an ordinary
  // name. Under the names of helper files they must give way instead: the last checks find the
  // private text unchanged and no such name left.
  for (const char* name : {"PT.INI.saving", "PT.INI.saving.new", "NOTES.DBF.new"}) lay(name, kOwner);
  EXPECT_EQ(IniFile("PT.INI").Read("a", "b"), "c");
  EXPECT_TRUE(IniFile("PT.INI").Write("a", "d", "e"));
  Database::At(folder.path())->Create("NOTES", {{"TEXT", 'C', 8}});
  EXPECT_EQ(ReadFile(folder.filePath("PT.INI")), "[a]\r\nb=c\r\nd=e\r\n");
  EXPECT_EQ(ReadFile(mine), "[a]\nb=secret\n");
  EXPECT_EQ(QDir(folder.path()).entryList({"*.saving*", "*.new"}, QDir::AllEntries | QDir::System), QStringList());
}

TEST_F(Files, WorkstationsThatWriteSettingsAtOnceLoseNone) {
  constexpr int kWriters = 4, kKeys = 10;
  const auto goBack = qScopeGuard([] { LieOn(Disk::Local); });
  for (const Disk disk : {Disk::Local, Disk::Nfs, Disk::Windows}) {
    LieOn(disk);
    const QString name = u"PT%1.INI"_s.arg(int(disk));
    std::vector<pid_t> writers;
    for (int writer = 0; writer < kWriters; ++writer) {
      writers.push_back(fork());
      if (writers.back() != 0) continue;
      if (writer % 2) LieOn(Disk::Local);  // works on the server itself
      // Writer 2 writes the keys 20 to 29, so no two writers share one, and 4 times 10 keys must
      // be found. If two read the file at once and both wrote it back, the keys of one would be
      // lost.
      for (int key = 0; key < kKeys; ++key) IniFile(name).Write("Own", QString::number(writer * kKeys + key), "x");
      // Ends the child without destructors; a normal return would remove the temporary folder
      // under the others and run the remaining tests twice.
      _exit(0);
    }
    for (const pid_t writer : writers) waitpid(writer, nullptr, 0);
    EXPECT_EQ(IniFile(name).Keys("Own").size(), kWriters * kKeys) << int(disk);
  }
}

TEST_F(Files, AFullDiskIsCalledThat) {
  QFile full("/dev/full");
  EXPECT_EQ(WriteWhole(full, "text"), QString("the disk is full"));
}

TEST_F(Files, WorkFoldersOfEndedRunsAreRemoved) {
  const QString left = QDir::tempPath() + "/nimbra-pt-left" + QUuid::createUuid().toString(QUuid::Id128);
  const pid_t killed = fork();
  // The child leaves a lock file and a folder behind, as a killed run does. Its exit code tells
  // whether both were made; otherwise a folder that never existed would count as removed.
  if (killed == 0) {
    QLockFile* const lock = new QLockFile(left + ".lock");
    _exit(lock->tryLock(0) && QDir().mkdir(left) ? 0 : 1);
  }
  int status = -1;
  waitpid(killed, &status, 0);
  ASSERT_EQ(status, 0);

  const QString mine = Paths::WorkFolder();
  EXPECT_FALSE(QFileInfo::exists(left));
  EXPECT_TRUE(QFileInfo(mine).isDir());
  EXPECT_EQ(QFileInfo(mine).permissions() & (QFile::ReadGroup | QFile::ReadOther), QFile::Permissions());
  EXPECT_EQ(Paths::WorkFolder(), mine);
}

TEST_F(Files, IniKeepsWhatItDoesNotChange) {
  const QString path = folder.filePath("PT.INI");
  // The byte e9 is an é in Latin-1, not in UTF-8. The quotes keep the space at the end of the
  // value, and only the first equals sign divides a line, so the value of file is a=b.pdf.
  WriteFile(
      path,
      "; practice settings\r\n[DB]\r\nType = bde\r\nPractice Name=\"Caf\xe9 \"\r\n\r\n[help]\r\nfile=a=b.pdf\r\n");
  IniFile ini("pt.ini");
  EXPECT_EQ(ini.Read("db", "TYPE"), "bde");
  EXPECT_EQ(ini.Read("DB", "practice name"), QString("Café "));
  EXPECT_EQ(ini.Read("Help", "FILE"), "a=b.pdf");
  EXPECT_EQ(ini.Read("DB", "readonly", "0"), "0");
  EXPECT_EQ(ini.Keys("db"), QStringList({"Type", "Practice Name"}));

  EXPECT_TRUE(ini.Write("DB", "type", "file"));
  // A line break inside a value becomes a space. Written as it is, it would start a section of its
  // own with a key that nobody meant to set.
  EXPECT_TRUE(ini.Write("DB", "readonly", "1\n[ZOV]\nnosavelocation=1"));
  EXPECT_TRUE(ini.Write("Print", "Tray", "First"));
  // A replaced key stays in its place but takes the caller's spelling, a new key goes before the
  // blank line that ends its section, and a new section goes to the end.
  EXPECT_EQ(ReadFile(path),
            "; practice settings\r\n[DB]\r\ntype=file\r\nPractice Name=\"Caf\xe9 \"\r\n"
            "readonly=1 [ZOV] nosavelocation=1\r\n\r\n[help]\r\nfile=a=b.pdf\r\n[Print]\r\nTray=First\r\n");

  EXPECT_FALSE(IniFile("/nowhere/x.ini").Write("a", "b", "c"));
  EXPECT_EQ(IniFile("/nowhere/x.ini").Read("a", "b", "otherwise"), "otherwise");
  // A file that is missing gives the default, but one that is there and can't be read must throw,
  // or the default would pass for the real setting.
  ASSERT_TRUE(QDir(folder.path()).mkdir("barred.ini"));
  EXPECT_ANY_THROW(IniFile("barred.ini").Read("a", "b", "otherwise"));
}

TEST_F(Files, UserSettingsAreFoundInAnyLetterCase) {
  EXPECT_TRUE(UserSettings("\\Software\\Orvo\\IrishPersonalTax\\WebServices").Write("EndPoint", "https://a.ie/x;y,z"));
  EXPECT_EQ(UserSettings("SOFTWARE\\orvo\\irishpersonaltax\\webservices").Read("endpoint"), "https://a.ie/x;y,z");
  EXPECT_EQ(UserSettings("SOFTWARE\\ORVO\\PT").Read("LOCATION", "none"), "none");
}

TEST_F(Files, AServerThatIsAwayIsNoPlaceForThemAndHoldsNobodyUp) {
  const QDir home = QDir::home();
  for (const char* place : {"Desktop", "Documents", "gvfs/practice on server"}) home.mkpath(place);
  const QByteArray before = qgetenv("XDG_RUNTIME_DIR");
  qputenv("XDG_RUNTIME_DIR", QFile::encodeName(home.path()));
  const auto places = [&] { return PlacesForFiles().filter(home.path()).replaceInStrings(home.path(), QString()); };
  EXPECT_EQ(places(), QStringList({"/Desktop", "/Documents", "/gvfs/practice on server"})) << "there are no Downloads";
  // From here on a question about the server would never be answered, so the list has to come
  // without asking.
  silentFolder = QFile::encodeName(home.filePath("gvfs/practice on server"));
  EXPECT_EQ(places(), QStringList({"/Desktop", "/Documents"}));
  silentFolder.clear();
  qputenv("XDG_RUNTIME_DIR", before);
}

TEST_F(Files, ProgramsStartFromTheProgramFolderUnlessTheyComeWithThisOne) {
  const QString ours = QFileInfo(QCoreApplication::applicationFilePath()).fileName();
  for (const QString& name : {u"yearglance"_s, ours}) {
    // The text is written under another name and renamed when complete, so a poll never sees half
    // of it. The script under this test's own name must not run: the test program itself is
    // expected there.
    WriteFile(folder.filePath(name), "#!/bin/sh\necho \"$@\" > started.tmp; mv started.tmp started\n");
    QFile::setPermissions(folder.filePath(name), QFile::ReadOwner | QFile::ExeOwner);
  }
  const auto started = [this] {
    QByteArray by;
    for (int i = 0; i < 1000 && by.isEmpty(); ++i, QThread::msleep(10)) by = ReadFile(folder.filePath("started"));
    QFile::remove(folder.filePath("started"));
    return by;
  };
  // No shell reads the arguments, so the semicolon is printed and not obeyed.
  EXPECT_TRUE(StartProgram("YearGlance.exe", {"1", "2; touch other"}));
  EXPECT_EQ(started(), "1 2; touch other\n");
  EXPECT_TRUE(StartProgram(ours.toUpper() + ".exe", {"--gtest_filter=none", "--gtest_output=xml:started"}));
  EXPECT_TRUE(started().startsWith("<?xml"));
  EXPECT_FALSE(StartProgram("Align.exe"));

  LaunchRecorder recorder;
  // While a recorder exists, a start is noted and not done: the folder has no reportview.exe, yet
  // it succeeds. After Fail the next one is noted as well, but refused.
  EXPECT_TRUE(StartProgram("reportview.exe", {"a"}));
  recorder.Fail();
  bool isRefused = false;
  OpenFile("compute.rtf", [&] { isRefused = true; });
  EXPECT_TRUE(isRefused);
  EXPECT_EQ(recorder.Started(), QStringList({"reportview.exe a", "compute.rtf"}));
}

TEST_F(Files, ADocumentIsOpenOnlyWhenTheDesktopHasAProgramForIt) {
  // Plays the desktop's opener. It calls sleep by its full path, as PATH will hold only this
  // folder.
  WriteFile(folder.filePath("xdg-open"), "#!/bin/sh\ncase $1 in *.pdf) exit 0;; *) /bin/sleep 0.2; exit 3;; esac\n");
  QFile::setPermissions(folder.filePath("xdg-open"), QFile::ReadOwner | QFile::ExeOwner);
  for (const char* name : {"help.pdf", "compute.rtf"}) WriteFile(folder.filePath(name), "text");
  const QByteArray path = qgetenv("PATH");
  qputenv("PATH", QFile::encodeName(folder.path()));
  QStringList refused;
  // A refusal may come after the loop, so each callback holds its own copy of the name.
  // missing.pdf is refused although the script would take any PDF.
  for (const char* name : {"missing.pdf", "help.pdf", "compute.rtf"}) OpenFile(name, [&, name] { refused << name; });
  qputenv("PATH", path);
  EXPECT_TRUE(QTest::qWaitFor([&] { return refused.contains("compute.rtf"); }, 30'000));
  EXPECT_EQ(refused, QStringList({"missing.pdf", "compute.rtf"}));
}

TEST(Messages, RecorderNotesTextsAndAnswers) {
  MessageRecorder recorder;
  recorder.Answer(true).Answer("AB12");
  EXPECT_TRUE(AskYesNo("Delete?"));
  EXPECT_FALSE(AskYesNo("Delete?"));
  EXPECT_EQ(AskText("Client", "Reference"), QString("AB12"));
  EXPECT_EQ(AskText("Client", "Reference"), std::nullopt);
  // Take gives what came since the last Take, while Texts keeps all: 4 questions and 'Done' make
  // 5. 'Locked' went to the inner recorder alone.
  EXPECT_EQ(recorder.Take().size(), 4);
  {
    MessageRecorder inner;
    ShowError("Locked");
    EXPECT_EQ(inner.Take(), QStringList("Locked"));
  }
  ShowMessage("Done");
  EXPECT_EQ(recorder.Take(), QStringList("Done"));
  EXPECT_EQ(recorder.Texts().size(), 5);
}

}  // namespace
