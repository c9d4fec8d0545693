/*
 * Opens clients by call, through the selection dialogs and from a second copy of the real program,
 * and checks what the session then holds. An open client is marked in the LOG table, which is how
 * other workstations learn that it is taken. The tests follow that mark from its making to its
 * removal, including after a process was killed and in a folder that can't be written. A refused
 * client must leave the present one and its windows as they were.
 */
#include "shell/open_client.h"

#include <unistd.h>

#include <filesystem>

#include "common/client_log.h"
#include "common/last_year.h"
#include "common/maintenance_lock.h"
#include "common/orvo_query.h"
#include "platform/files/ini.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/program_window.h"
#include "shell/rights.h"
#include "tests/support/client_fixture.h"
#include "tests/support/dialogs.h"

namespace {

struct OpenClient : SessionFixture {
  const QString programFolder = Paths::ProgramFolder();
  // Stands for the other workstation's own folder, apart from the one this process uses.
  QTemporaryDir runtime;
  MessageRecorder messages;

  OpenClient() {
    Paths::SetProgramFolder(folder);
    session.DBConnectStr = "..\\kestra2000";
    database.AddClient("MURPHY01", "2004", {{"TRADE", {{"COMP_NAM", "Corner Shop"}, {"YR_BEGIN", QDate(2004, 1, 1)}}}});
    database.AddClient("NOLAN01", "2004");
  }
  ~OpenClient() override {
    // Gives back the client's mark while the database and the folder are still there.
    CloseClient();
    Paths::SetProgramFolder(programFolder);
  }

  /// The real program on this database, as another workstation runs it.
  std::unique_ptr<QProcess> OtherWorkstation(const QStringList& arguments, const QString& runtimeFolder) {
    auto program = std::make_unique<QProcess>();
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("NIMBRA_FOLDER", folder);
    environment.insert("XDG_RUNTIME_DIR", runtimeFolder);
    environment.insert("XDG_CONFIG_HOME", runtimeFolder);
    program->setProcessEnvironment(environment);
    program->start(QCoreApplication::applicationDirPath() + "/kestra2000", arguments);
    return program;
  }

  static bool WaitFor(const std::function<bool()>& holds) {
    // Waits up to 500 times 20 ms, about 10 seconds, and asks once more at the end.
    for (int i = 0; i < 500 && !holds(); ++i) QThread::msleep(20);
    return holds();
  }
};

TEST_F(OpenClient, TakesUpClientYearAndBusiness) {
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  EXPECT_EQ(session.CurrentRefNo, "MURPHY01");
  EXPECT_EQ(session.CurrentYR1, 2004);
  EXPECT_EQ(session.CurrentBusinessName, "Corner Shop");

  EXPECT_FALSE(OpenClientYear(false, "MURPHY", "2004")) << "never a neighbour";
  EXPECT_EQ(messages.Take(), QStringList("Client MURPHY is not on file."));
  EXPECT_EQ(session.CurrentRefNo, "MURPHY01");
  EXPECT_TRUE(OpenClientYear(false, "MURPHY01", "2003")) << "the same client in another year";
  // Another year of the same client uses the mark it already has, so there is still one row.
  EXPECT_EQ(OpenWholeTable("LOG", folder)->RecordCount(), 1);
  EXPECT_FALSE(OpenClientYear(false, "NOLAN01", "1066"));
  EXPECT_EQ(messages.Take(), QStringList("The tax year 1066 is not set up."));
  // The refusal comes after another client was asked for, so this shows that MURPHY01 was not
  // given up first.
  EXPECT_EQ(session.CurrentRefNo, "MURPHY01");

  IniFile("vemo.ini").Write("ZOV", "WorkStationMode", "2");
  EXPECT_FALSE(OpenClientYear(false, "NOLAN01", "2004")) << "the practice-management package is missing";
  EXPECT_EQ(messages.Take().size(), 1);
}

TEST_F(OpenClient, AnotherYearKeepsTheBusiness) {
  for (const char* year : {"2002", "2003"}) {
    // Farm comes first in both years, so finding Corner Shop after a change of year can't be
    // chance.
    database.AddClient("NOLAN01", year, {{"TRADE", {{"COMP_NAM", "Farm"}}}, {"TRADE", {{"COMP_NAM", "Corner Shop"}}}});
  }
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  ASSERT_TRUE(OpenClientYear(false, "NOLAN01", "2002"));
  // The name of the business is kept only within one client. Murphy's was Corner Shop, which Nolan
  // also has, and still Nolan's first is taken.
  EXPECT_EQ(session.CurrentBusinessName, "Farm") << "another client's business of the same name";
  session.SelectBusiness("Corner Shop");
  InNextDialog([](Form& select) {
    auto* years = select.Find<QListWidget>("lstYears");
    years->setCurrentItem(years->findItems("2003", Qt::MatchExactly).value(0));
    select.Find<QPushButton>("bbtnSelect")->click();
  });
  OpenModalForm("TfrmSelectAClient");
  // Year and business are joined so that one comparison covers both.
  EXPECT_EQ(session.CurrentTaxYear + session.CurrentBusinessName, "2003Corner Shop");
  ASSERT_TRUE(OpenClientYear(false, "NOLAN01", "2002"));
  EXPECT_EQ(session.CurrentBusinessName, "Corner Shop");
  ASSERT_TRUE(OpenClientYear(false, "NOLAN01", "2004"));
  // Nolan has no business in 2004, so the name must be emptied and not left from 2002.
  EXPECT_EQ(session.CurrentBusinessName, "");
}

TEST_F(OpenClient, TheProgramWaitsWhileTheDatabaseIsMaintained) {
  // Held until the end of the test, so the other program meets it at its start and has to end by
  // itself.
  const MaintenanceLock lock(folder);
  const auto other = OtherWorkstation({"FALSE", "MURPHY01", "2004"}, runtime.path());
  EXPECT_TRUE(other->waitForFinished());
  EXPECT_TRUE(other->readAllStandardError().contains("Please wait until that has finished."));
}

TEST_F(OpenClient, IsRefusedWhileAnotherWorkstationHasIt) {
  const auto other = OtherWorkstation({"FALSE", "MURPHY01", "2004"}, runtime.path());
  // The process needs time to start and open the client. Without this wait the test could ask
  // before the mark is there.
  ASSERT_TRUE(WaitFor([&] { return TClientLog::IsInUse("MURPHY01", folder); })) << other->readAllStandardError().data();

  TfrmMain main;
  main.show();
  ASSERT_TRUE(OpenClientYear(false, "NOLAN01", "2004"));
  // An open window shows whether the refusal comes before the present client's windows are closed.
  const Form* window = Open(std::make_unique<Form>());
  EXPECT_FALSE(OpenClientYear(false, "MURPHY01", "2004"));
  // The mark names the user and the computer; here both programs run on the same one, so the
  // expected text can be made up from this process.
  const QString whose = qEnvironmentVariable("USER", "user") + " on " + QSysInfo::machineHostName();
  EXPECT_EQ(messages.Take(), QStringList("Client MURPHY01 is open on another workstation: " + whose + '.'));
  EXPECT_TRUE(window->isVisible()) << "the present client's windows stay";
  InNextDialog([](Form& select) {
    auto* search = select.Find<QLineEdit>("edtSearch");
    search->setText("MURPHY01");
    auto* button = select.Find<QPushButton>("bbtnSelect");
    // The focus is moved to the button first, so that its return to the search field is the
    // dialog's doing. With the text selected, the next name typed replaces the old one.
    button->setFocus();
    button->click();
    EXPECT_EQ(select.focusWidget(), search) << "for the next name";
    EXPECT_EQ(search->selectedText(), "MURPHY01");
    select.close();
  });
  OpenModalForm("TfrmSelectAClient");
  EXPECT_EQ(messages.Take().size(), 1);
  EXPECT_TRUE(OpenClientYear(false, "NOLAN01", "2004"));

  // It shares its runtime folder with the first process and so counts as a second start on that
  // workstation, not as another one.
  const auto second = OtherWorkstation({}, runtime.path());
  EXPECT_TRUE(second->waitForFinished());
  EXPECT_EQ(second->readAllStandardError().trimmed().split('\n').last(),
            "An Instance of the application is already running.");

  // A killed program can't remove its mark. The client must count as free all the same, or nobody
  // could open it again.
  other->kill();
  other->waitForFinished();
  EXPECT_FALSE(TClientLog::IsInUse("MURPHY01", folder));
  EXPECT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  EXPECT_FALSE(TClientLog::IsInUse("NOLAN01", folder)) << "given back";
  CloseClient();
  // Also the row of the killed process is gone, since its client was opened and closed here.
  EXPECT_EQ(OpenWholeTable("LOG", folder)->RecordCount(), 0);
}

TEST_F(OpenClient, ANewPracticeIsToldWhereToBegin) {
  for (const char* table : {"GENINFO", "MENU"}) database->Empty(table);
  InNextDialog([](Form& select) {
    QString texts;
    for (const QLabel* label : select.findChildren<QLabel*>()) texts += label->text();
    EXPECT_TRUE(texts.contains("Maintenance, Client Maintenance")) << qPrintable(texts);
    // With no data on file there is no latest year to offer, so the last year of returns is
    // chosen.
    EXPECT_EQ(select.Find<QListWidget>("lstYears")->currentItem()->text(), QString::number(kLastYearOfReturns));
    select.close();
  });
  OpenModalForm("TfrmSelectAClient");
}

TEST_F(OpenClient, IsOnlyReadInAFolderThatNobodyCanWrite) {
  std::filesystem::permissions(folder.toStdString(), std::filesystem::perms(0755));
  // Both the folder and LOG.DBF are closed to others, so the mark can be neither written nor put
  // in a new file.
  QFile::setPermissions(folder + "/LOG.DBF", QFile::ReadOwner | QFile::ReadGroup | QFile::ReadOther);
  const bool isRoot = geteuid() == 0;  // who may write everything
  constexpr uid_t kNobody = 65534;
  if (isRoot) {
    // Root is not held back by permissions, so the test goes on as an account that is. The saved
    // id stays 0 for the return.
    ASSERT_EQ(setresuid(kNobody, kNobody, 0), 0);
  }
  // The order matters: the client is closed under the account that opened it, then root is taken
  // back, and only then is the read-only state lifted for later tests.
  const auto after = qScopeGuard([&] {
    CloseClient();
    EXPECT_TRUE(!isRoot || setresuid(0, 0, 0) == 0);
    session.IsFolderReadOnly = false;
    ApplyReadOnly();
  });
  session.IsFolderReadOnly = !TClientLog::CanMark(session.DBConnectStr);
  ApplyReadOnly();
  EXPECT_TRUE(session.DBReadOnly && Database::IsReadOnly("TRADE"));
  EXPECT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  // The client opens although no mark could be made for it.
  EXPECT_EQ(OpenWholeTable("LOG", folder)->RecordCount(), 0);
}

TEST_F(OpenClient, IsPickedByNameAndYear) {
  // This year has data but lies after the last year of returns, so the dialog must pass over it
  // and propose 2004.
  database.AddClient("NOLAN01", QString::number(kLastYearOfReturns + 1));
  InNextDialog([](Form& select) {
    select.Find<QLineEdit>("edtSearch")->setText("nol");
    auto* years = select.Find<QListWidget>("lstYears");
    EXPECT_EQ(years->currentItem()->text(), "2004") << "the latest year with data and returns";
    // Nolan has no data for 2003, which must not keep the year from being opened.
    years->setCurrentItem(years->findItems("2003", Qt::MatchExactly).value(0));
    select.Find<QPushButton>("bbtnSelect")->click();
  });
  OpenModalForm("TfrmSelectAClient");
  EXPECT_EQ(session.CurrentRefNo, "NOLAN01");
  EXPECT_EQ(session.CurrentTaxYear, "2003");

  Add("GENINFO", {{"REF_NO", "KELLY01"}, {"SURNAME", "Kelly"}, {"NAME", "Martin Kelly"}});
  Add("GENINFO", {{"REF_NO", "MUR02"}, {"SURNAME", "Ó Murchú"}, {"NAME", "Łucja Ó Murchú"}});
  Add("GENINFO", {{"REF_NO", "BRI03"}, {"SURNAME", "O'Brien"}, {"NAME", "Søren O'Brien"}});
  InNextDialog([](Form& pick) {
    // The words may be typed in any order, in part and without accents or apostrophes, but none
    // may be missing: "mar, kel" finds Martin Kelly and "kelly mary" finds nobody. An apostrophe
    // alone is no search, so the list keeps its 5 clients.
    for (const auto& [typed, found] : {std::pair("kelly martin", 1),
                                       {"mar, kel", 1},
                                       {"kelly mary", 0},
                                       {"o murchu", 1},
                                       {"Ó Murchú, Łu", 1},
                                       {"obrien soren", 1},
                                       {"O’BRIEN", 1},
                                       {"'", 5}}) {
      pick.Find<QLineEdit>("edtSearch")->setText(typed);
      EXPECT_EQ(pick.Find<QTableView>("dbgrClients")->model()->rowCount(), found) << typed;
    }
    pick.Find<QLineEdit>("edtSearch")->setText("MURPHY01");
    auto* years = pick.Find<QListWidget>("lstYears");
    years->setCurrentItem(years->findItems("2004", Qt::MatchExactly).value(0));
    pick.Find<QPushButton>("bbtnSelect")->click();
  });
  OpenModalForm("TFrmQuickSelect");
  // The quick selection has fields of its own in the session, separate from the current client.
  EXPECT_EQ(session.QuickSelectRefNo, "MURPHY01");
  EXPECT_EQ(session.QuickSelectBusinessName, "Corner Shop");
  InNextDialog([](Form& pick) { pick.Find<QPushButton>("bbtnCancel")->click(); });
  OpenModalForm("TFrmQuickSelect");
  // Cancelling empties the earlier choice, so a caller can't take MURPHY01 for a new answer.
  EXPECT_EQ(session.QuickSelectRefNo, "");
}

}  // namespace
