/*
 * Works the two briefcase windows as a user would, by clicking controls, answering messages and
 * reading the files and rows that result. Dialogs and questions come up while a click is still
 * being handled, so each test queues its file choice, password or answer before the click that
 * needs it. BriefcaseWindow covers the export and import of one client, and Administrator covers
 * the tasks for many clients and years. One test starts the briefcase program as a process of its
 * own.
 */
#include <QtTest/QTest>

#include "briefcase/exchange/briefcase_file.h"
#include "common/settings.h"
#include "platform/files/save.h"
#include "platform/tables/sql.h"
#include "tests/briefcase/briefcase_fixture.h"
#include "tests/support/colleague.h"
#include "tests/support/dialogs.h"
#include "windows/path_field.h"

namespace {

const QStringList kDone{"Done"};

struct BriefcaseWindow : BriefcaseFixture {
  /// Picks the type in the next file dialog, and a file unless the proposed one is to stay.
  void ChooseFile(int type, const QString& name = {}) {
    // The file dialog blocks the click that opens it, so this runs from the dialog's own event
    // loop. Call ChooseFile before the click.
    QTimer::singleShot(0, [=, this] {
      auto* dialog = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
      auto* typed = dialog->findChild<QLineEdit*>("fileNameEdit");
      // Type 0 leaves the filter that the dialog starts with.
      if (type > 0) dialog->selectNameFilter(dialog->nameFilters()[type]);
      typed->setText(files.filePath(name.isEmpty() ? typed->text() : name));
      // QFileDialog declares accept as protected; through QDialog, where it is public, the call
      // still reaches the override.
      static_cast<QDialog*>(dialog)->accept();
    });
  }
};

TEST_F(BriefcaseWindow, ExportsTheMarkedClientAndImportsHim) {
  // The reference has characters that trouble file names and SQL. The proposed name turns the
  // quotation mark into a hyphen and drops the slash and the apostrophe: PTBriefCase-B-12.
  database.AddClient("B\"1/2'", "2004");
  const QStringList before = OnFile("B\"1/2'");
  Open("TfrmBriefcase");
  auto* grid = window->Find<QTableView>("DBGrid1");
  // The third row, after A123 and A1234.
  grid->setCurrentIndex(grid->model()->index(2, 0));
  QTimer::singleShot(0, [this] {
    auto* dialog = qobject_cast<QDialog*>(QApplication::activeModalWidget());
    dialog->findChild<QLineEdit*>("fileNameEdit")->setText(files.filePath(".xml"));
    // A bare extension is no name, so the dialog must stay open. It is then cancelled to let the
    // click return, and that export gives no message: only the two that follow say "Complete".
    dialog->accept();
    EXPECT_TRUE(dialog->isVisible()) << "the file has no name yet";
    dialog->reject();
  });
  Click("Button2");
  for (int type : {0, 1}) {
    ChooseFile(type);
    Click("Button2");
  }
  EXPECT_EQ(messages.Take(), QStringList({"Complete", "Complete"}));
  ASSERT_EQ(Files(), QStringList({"PTBriefCase-B-12.PTB", "PTBriefCase-B-12.xml"}));

  const TestDatabase other;
  auto* path = static_cast<PathField*>(Control("DirectoryListBox1"));
  // This folder holds briefcases but no tables, so the client list becomes empty and there is
  // nobody to export.
  path->SetFolder(files.path());
  path->Changed();
  Click("Button2");
  EXPECT_EQ(messages.Take(), QStringList("No Client selected"));
  EXPECT_EQ(grid->model()->rowCount(), 0);
  path->SetFolder(other.Folder());
  path->Changed();
  messages.Answer(true);
  ChooseFile(1, Files()[0]);
  Click("Button3");
  EXPECT_EQ(messages.Take().last(), "Complete");
  EXPECT_EQ(RowsOnFile(*other, "B\"1/2'"), before);
  EXPECT_EQ(grid->model()->rowCount(), 1);
}

TEST_F(BriefcaseWindow, AsksBeforeAnExportReplacesAFile) {
  const QString path = files.filePath("client.xml"), archive = files.filePath("client.PTB");
  for (const QString& older : {path, archive}) SaveBriefcase(Pack(*database, "A1234"), older);
  const QByteArray somebodyElse = BytesOf(path), archived = BytesOf(archive);
  Open("TfrmBriefcase");
  const QStringList told{"client.xml already exists.\nDo you want to replace it?", "Complete"};

  // After a No the dialog is back, for another name.
  QTimer user;
  QObject::connect(&user, &QTimer::timeout, [&] {
    // The timer fires on every pass of the event loop and has to wait until the question has been
    // put and a dialog is open again. It is stopped before the choice is queued, so that the
    // choice is made once.
    if (messages.Texts().isEmpty() || !QApplication::activeModalWidget()) return;
    user.stop();
    ChooseFile(0, "other");
  });
  user.start();
  // No answer was queued, and the unanswered question counts as a No.
  ChooseFile(0, "client");
  Click("Button2");
  EXPECT_EQ(messages.Take(), told);
  EXPECT_EQ(BytesOf(path), somebodyElse);
  EXPECT_EQ(Files(), QStringList({"client.PTB", "client.xml", "other.XML"}));

  // Now the answer is Yes. The same client is exported as before, so the file has to equal
  // other.XML.
  messages.Answer(true);
  ChooseFile(0, "client");
  Click("Button2");
  EXPECT_EQ(messages.Take(), told);
  EXPECT_EQ(BytesOf(path), BytesOf(files.filePath("other.XML")));

  // An archive of the other type is refused without a question and keeps its bytes.
  ChooseFile(1, "client");
  Click("Button2");
  EXPECT_EQ(messages.Take(), QStringList("File already exists"));
  EXPECT_EQ(BytesOf(archive), archived);
}

// References made of a surname and a number meet easily.
TEST_F(BriefcaseWindow, ReplacesSomebodyElseOnlyOnceBothAreNamed) {
  // Saved while the client was still Pat Smith; the database is renamed afterwards, so the two
  // disagree.
  SaveBriefcase(Pack(*database, "A123"), files.filePath("client.xml"));
  Execute(*database, "UPDATE GENINFO SET NAME = 'Ann Byrne'");
  const QStringList before = OnFile("A123");
  Open("TfrmBriefcase");
  // The refusal has to come first, because the import that is confirmed puts the old name back and
  // there would be nothing left to ask.
  for (const bool isSure : {false, true}) {
    messages.Answer(true).Answer(isSure);
    ChooseFile(0, "client.xml");
    Click("Button3");
    EXPECT_TRUE(messages.Take()[1].startsWith("A123 is Ann Byrne on the database, but Pat Smith in the briefcase."));
    EXPECT_EQ(OnFile("A123") == before, !isSure);
  }
}

TEST_F(BriefcaseWindow, WithSecurityOnItIsStartedOnlyByTheMainProgram) {
  QProcess program;
  // Each marker file is tried alone, as the first is removed before the second is written. With
  // either of them the program must end by itself when it is started without arguments.
  for (const QString marker : {"/Talvex.DLL", "/Brenlow.DLL"}) {
    QFile::remove(folder + "/Talvex.DLL");
    SaveFile(folder + marker, {});
    program.start(QCoreApplication::applicationDirPath() + "/briefcase", {});
    EXPECT_TRUE(program.waitForFinished()) << qPrintable(marker);
  }
  program.start(program.program(), {"1", "2"});
  const auto end = qScopeGuard([&] { program.kill(), program.waitForFinished(); });
  // With two arguments it stays, and the database then counts two sessions, the test's own and the
  // program's.
  EXPECT_TRUE(QTest::qWaitFor([&] { return database->Sessions().size() == 2; }, 30000));
}

struct Administrator : BriefcaseFixture {
  static void TypePassword(const QString& password) {
    InNextDialog([=](Form& prompt) {
      prompt.Find<QLineEdit>("txtPassword")->setText(password);
      prompt.Find<QPushButton>("bbtnOk")->click();
    });
  }
  // The first call opens the window, later ones go back from the current task. The password
  // parameter is for tasks that ask for one of their own, and a task with "Delete" in its name
  // also asks for a confirmation.
  void GoTo(const char* task, const char* password = nullptr) {
    if (window) {
      Click("cmdBack");
    } else {
      // Queued before Open, which brings up the window's own password prompt.
      TypePassword("meadowlark");
      Open("TfrmBriefcase2");
      static_cast<PathField*>(Control("DirectoryListBox2"))->SetFolder(files.path());
    }
    window->Find<QRadioButton>(task)->setChecked(true);
    if (QString(task).contains("Delete")) messages.Answer(true);
    if (password) TypePassword(password);
    Click("cmdNext");
  }
  // Sets each item of the list, so ticks from an earlier call are undone. An empty text with
  // MatchStartsWith matches every item.
  void TickYears(const char* list, const QStringList& years) {
    if (IsVisible("chkSelectByYear")) window->Find<QCheckBox>("chkSelectByYear")->setChecked(true);
    for (QListWidgetItem* year : window->Find<QListWidget>(list)->findItems({}, Qt::MatchStartsWith)) {
      year->setCheckState(years.contains(year->text()) ? Qt::Checked : Qt::Unchecked);
    }
  }
  QStringList Lines(const char* list) {
    QStringList lines;
    const QAbstractItemModel& model = *window->Find<QAbstractItemView>(list)->model();
    for (int line = 0; line < model.rowCount(); ++line) lines << model.index(line, 0).data().toString().trimmed();
    return lines;
  }
  // Drops earlier messages first, so the result is what this click alone brought up.
  QStringList Told(const char* button) {
    messages.Take();
    Click(button);
    return messages.Take();
  }
  // An empty list means that the file holds all years, not none.
  QStringList YearsInFile() { return LoadBriefcase(files.filePath("PTBriefCase-A123.XML")).years; }
};

TEST_F(Administrator, AsksForThePasswordsOfTheSettings) {
  Settings::kAdministratorPassword.Write("other");
  TypePassword("meadowlark");
  EXPECT_FALSE(Open("TfrmBriefcase2"));
  EXPECT_TRUE(messages.Take().last().startsWith("This program should only be run by a system administrator."));
  Settings::kAdministratorPassword.Write("meadowlark");
  // The password typed here is the one for optScan; each task has its own.
  GoTo("optDeleteYears", "plumex");
  EXPECT_EQ(messages.Take().last(), "Password incorrect.");
  EXPECT_FALSE(IsVisible("bbtnDeleteYears"));
}

TEST_F(Administrator, ExportsTheChosenClientsAndYears) {
  GoTo("optExport");
  // Entering the task again must fill the list anew, not add to it. The three are A123, A1234 and
  // the selected client, who has no year.
  GoTo("optExport");
  EXPECT_EQ(Lines("lbAllClients").size(), 3);
  EXPECT_EQ(Told("bbtnExport"), QStringList("No clients selected."));
  TickYears("lstYears", {"2002", "2004"});
  // Picks the clients who have rows in a ticked year, which is A123 alone with 2004. The file
  // still names 2002, although he has nothing for it.
  Click("btnSelectExist");
  EXPECT_EQ(Shown("lblSelectedCount"), "1 clients selected.");
  EXPECT_EQ(Told("bbtnExport"), kDone);
  EXPECT_EQ(YearsInFile(), QStringList({"2002", "2004"}));
  TickYears("lstYears", Lines("lstYears"));
  EXPECT_EQ(Told("bbtnExport"), kDone);
  EXPECT_EQ(YearsInFile(), QStringList());
  EXPECT_EQ(Files().size(), 1);
}

TEST_F(Administrator, ArchivesAYearAndBringsItBack) {
  const QStringList before = OnFile("A123"), neighbour = OnFile("A1234");
  GoTo("optExportDelete");
  auto* all = window->Find<QListWidget>("lbAllClients");
  emit all->itemDoubleClicked(all->item(0));
  // With no year ticked the client is exported whole, and nothing is deleted.
  EXPECT_EQ(Told("bbtnExport"), kDone);
  EXPECT_TRUE(Shown("memoStats").contains("Nothing was deleted"));
  EXPECT_EQ(OnFile("A123"), before);
  // That file holds all years, so the export of 2003 could not replace it and would get a number.
  QFile::remove(files.filePath(Files()[0]));

  TickYears("lstYears", {"2003"});
  // The first round exports 2003 and deletes it. The second finds no rows left and must neither
  // replace the archive nor, on import, wipe out the year that the archive brings back.
  for (int time = 0; time < 2; ++time) EXPECT_EQ(Told("bbtnExport"), kDone);
  EXPECT_EQ(OnFile("A123"), before.filter(QRegularExpression("^(?!.*YEAR=2003)")));
  EXPECT_EQ(OnFile("A1234"), neighbour);

  SaveFile(files.filePath("PTBriefCase-0.xml"), "<letter/>");
  GoTo("optImport");
  EXPECT_EQ(messages.Take().last(), "Skipped:\nPTBriefCase-0.xml: This is not a Nimbra Briefcase file");
  EXPECT_EQ(Lines("treeFileClients"), QStringList({"A123 *", "A123 *"})) << "the second has no rows of 2003";
  Click("bbtnSelectAllImport");
  messages.Answer(true);
  EXPECT_EQ(Told("bbtnImport").last(), "Done");
  EXPECT_EQ(OnFile("A123"), before);
}

TEST_F(Administrator, ImportsTheLaterOfTwoFilesWhateverItsNumber) {
  const auto save = [&](const QStringList& years, int daysAgo) {
    // Dates the saved file back by some days, as the files of one test would otherwise be written
    // almost together. Append opens it without emptying it.
    QFile file(SaveBriefcaseIn(files.path(), Pack(*database, "A123", years)));
    ASSERT_TRUE(file.open(QFile::Append));
    file.setFileTime(QDateTime::currentDateTime().addDays(-daysAgo), QFile::FileModificationTime);
  };
  const auto expectAllToRestore = [&] {
    const QStringList latest = OnFile("A123");
    // With the trades gone, only an import of the latest ones can restore the lines just taken.
    Execute(*database, "DELETE FROM TRADE");
    GoTo("optImport");
    Click("bbtnSelectAllImport");
    messages.Answer(true);
    EXPECT_EQ(Told("bbtnImport").last(), "Done");
    EXPECT_EQ(OnFile("A123"), latest);
  };
  save({}, 3);
  Execute(*database, "UPDATE TRADE SET COMP_NAM = 'Second'");
  // The first file holds more, so this one is numbered. It is the later of the two, and 2004 has
  // to come from it.
  save({"2004"}, 2);
  expectAllToRestore();
  Execute(*database, "UPDATE TRADE SET COMP_NAM = 'Third'");
  // Holding all years, it replaces the file without a number, which is now the later one. Going by
  // the number would bring back "Second".
  save({}, 1);
  ASSERT_EQ(Files().size(), 2) << "it has replaced the first";
  expectAllToRestore();
}

TEST_F(Administrator, ReplacesSomebodyElseOnlyOnceBothAreNamed) {
  for (const char* client : {"A123", "A1234"}) SaveBriefcaseIn(files.path(), Pack(*database, client));
  Execute(*database, "UPDATE GENINFO SET NAME = 'Ann Byrne' WHERE REF_NO = 'A123'");
  // Without these rows an import of A1234 would show as well. So a No for A123 must leave both
  // clients as they are.
  Execute(*database, "DELETE FROM P_SALPEN");
  const QStringList before = OnFile("A123") + OnFile("A1234");
  GoTo("optImport");
  Click("bbtnSelectAllImport");
  for (const bool isSure : {false, true}) {
    messages.Answer(true).Answer(isSure);
    const QStringList told = Told("bbtnImport");
    EXPECT_TRUE(told[1].startsWith("A123 is Ann Byrne on the database, but Pat Smith in the briefcase.\nAre you sure"));
    EXPECT_EQ(OnFile("A123") + OnFile("A1234") == before, !isSure);
  }
}

TEST_F(Administrator, CallsNobodyLeftOutForAValueThatWas) {
  TestDatabase former;
  former.AddClient("B1", "2005", {{"P_CAR", {{"BIK", 9000}}}});
  // B1 is not in the database yet, so this import has nobody to replace and asks nothing. The
  // second one does ask, and its answer is queued.
  SaveBriefcaseIn(files.path(), Pack(*former, "B1"));
  GoTo("optImport");
  Click("bbtnSelectAllImport");
  const QStringList told = Told("bbtnImport");
  EXPECT_TRUE(told.value(0).startsWith("Left empty or cut:\nB1, 2005: BIK Motor Vehicle is set to 0"));
  EXPECT_EQ(told.mid(1), kDone);

  database->Append("LOG", Row{{"CLIENT", "B1"}});
  const Colleague hasHimOpen(folder, "LOG");
  messages.Answer(true);
  EXPECT_TRUE(Told("bbtnImport").value(1).startsWith("Not imported:\nPTBriefCase-B1.XML: This Client is Curr"));
}

TEST_F(Administrator, BatchDeleteSparesWhoIsOpenOrNew) {
  GoTo("optExportDelete");
  Click("bbtnSelectAllExport");
  EXPECT_TRUE(IsVisible("chkBatchDelete"));
  EXPECT_EQ(Told("bbtnExport"), QStringList("You are not allowed delete all clients from the system."));
  // Added after the window has filled its list, so NEW is not among the selected clients and must
  // keep 2003, even though the deletion runs as a batch.
  database.AddClient("NEW", "2003");
  database->Append("LOG", Row{{"CLIENT", "A1234"}});
  const Colleague hasHimOpen(folder, "LOG");
  TickYears("lstYears", {"2003"});
  EXPECT_TRUE(Told("bbtnExport").join("").startsWith("Left out, with nothing deleted:\nA1234: This Client is Curr"));
  EXPECT_TRUE(Shown("memoStats").contains("Batch deleting of previous years data took"));
  // Of the clients with 2003, only A123 was exported and deleted: A1234 is open elsewhere and NEW
  // was not selected.
  EXPECT_EQ(SelectValue(*database, "SELECT group_concat(REF_NO) FROM MAR_STAT WHERE YEAR = '2003'").Text(),
            "A1234,NEW");
}

TEST_F(Administrator, ClosingSuspendsAnExport) {
  GoTo("optExport");
  Click("bbtnSelectAllExport");
  messages.Answer(true);
  // Fires while the export is running. Close puts the question and, after a Yes, stops the export
  // but leaves the window open, so the file of A123 remains the only one.
  QTimer::singleShot(0, [&] { EXPECT_FALSE(window->Close()); });
  EXPECT_EQ(Told("bbtnExport"), QStringList("Do you want to stop the exporting of clients at this time?"));
  EXPECT_EQ(Files(), QStringList("PTBriefCase-A123.XML"));
  EXPECT_TRUE(Shown("memoStats").endsWith("Last file exported was " + files.filePath(Files()[0])));
}

TEST_F(Administrator, DeletesYearsAndCountsWhatIsLeft) {
  // A year that is not in the list. The scan has to count it under "Other" and not as a year with
  // data, of which only 2004 is left.
  database->Append("P_UNTAX", {{"REF_NO", "A123"}, {"YEAR", "99/99"}});
  GoTo("optDeleteYears", "gardenwinter");
  EXPECT_EQ(Told("bbtnDeleteYears"), QStringList("You must select at least one year"));
  TickYears("chkLBYears2", Lines("chkLBYears2"));
  EXPECT_EQ(Told("bbtnDeleteYears"), QStringList("You cannot delete all years data"));
  TickYears("chkLBYears2", {"2003"});
  EXPECT_EQ(Told("bbtnDeleteYears"), kDone);
  Execute(*database, "DELETE FROM MENU");
  GoTo("optScan", "plumex");
  EXPECT_TRUE(Shown("memoScan").startsWith("3 clients with 1 years data.\n\nNumber of records by year :\n  95/96: 0"));
  EXPECT_TRUE(Shown("memoScan").contains("  2003: 0\n  2004: 3\n  2005: 0\n"));
  EXPECT_TRUE(Shown("memoScan").endsWith(": 0\n  Other: 1"));
}

}  // namespace
