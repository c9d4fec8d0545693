/*
 * Drives the main window as a user would: opens a client year, runs the auto mode of the menu,
 * prints, edits and closes. Each test starts with the window shown and one client in the database,
 * and opens a year itself before it touches the menu. Messages and print jobs are read back from
 * recorders.
 */
#include "shell/program_window.h"

#include "common/orvo_query.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "tests/support/client_fixture.h"

namespace {

struct ProgramWindow : SessionFixture {
  // Read before the constructor body changes the folder, so that the destructor can put the old
  // one back.
  const QString programFolder = Paths::ProgramFolder();
  MessageRecorder messages;
  PrintRecorder prints;
  std::unique_ptr<TfrmMain> main;

  ProgramWindow() {
    Paths::SetProgramFolder(folder);
    session.DBConnectStr = "..\\kestra2000";
    database.AddClient("MURPHY01", "2004",
                       {{"P_UNTAX", {{"SELF", "Self"}, {"LEND_NAM", "Credit Union"}, {"INCOME", 50}}},
                        {"P_INC_AD", {{"SELF", "Self"}, {"ESTATE_NAM", "Uncle"}, {"GROSS", 70}}}});
    main = std::make_unique<TfrmMain>();
    main->show();
  }
  ~ProgramWindow() override {
    // The window has to go before the client is closed and the base fixture restores the session;
    // left to the member's own destruction, it would outlive this body.
    main.reset();
    CloseClient();
    Paths::SetProgramFolder(programFolder);
  }

  /// The window in front once everything that was put off has happened.
  QString InFront() {
    QCoreApplication::processEvents();
    // processEvents() leaves deferred deletions in the queue, so closed forms would linger without
    // this call. The second round then handles what the deletions have posted.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
    return main->ActiveForm() ? main->ActiveForm()->objectName() : QString();
  }
};

TEST_F(ProgramWindow, AutoModeOpensOneSectionAfterAnother) {
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  TfrmDemoMenu1& menu = *TfrmDemoMenu1::The();

  menu.SelectNode("Maintenance");
  menu.Auto1Click();
  EXPECT_EQ(messages.Take(), QStringList("Auto Mode not applicable for this section"));

  menu.SelectNode("Personal Data");
  menu.Auto1Click();
  EXPECT_EQ(InFront(), "TfrmCase3");
  menu.Auto1Click();
  EXPECT_EQ(messages.Take(), QStringList("AutoMode already active"));
  // Closing the window of one section is what brings up the next section with data.
  main->ActiveForm()->Close();
  EXPECT_EQ(InFront(), "TFRMADMINESTATE");
  main->ActiveForm()->Close();
  menu.AutoMode();
  EXPECT_EQ(InFront(), "") << "it was the last section with data";

  menu.SelectNode("Allowances and Reliefs");
  menu.Auto1Click();
  EXPECT_EQ(InFront(), "") << "nothing to do from there on";
}

TEST_F(ProgramWindow, PrintsTheReportsOfSectionsWithData) {
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  TfrmDemoMenu1::The()->SelectNode("Case IV Reports");
  TfrmDemoMenu1::The()->Auto1Click();
  EXPECT_EQ(messages.Take(), QStringList("Printing completed"));
  ASSERT_EQ(prints.outputs.size(), 1);
  EXPECT_TRUE(prints.outputs[0].printed);
  EXPECT_FALSE(session.BatchPrinting);
}

TEST_F(ProgramWindow, StaysOpenWhileARecordIsEdited) {
  ASSERT_TRUE(OpenClientYear(false, "MURPHY01", "2004"));
  Form* window = OpenForm("TfrmCase3");
  window->Find<QAbstractButton>("sbtnSummaryAdd")->click();
  // The new record is still in edit, so closing and changing the year are each refused with a
  // message, two in all.
  EXPECT_FALSE(main->close());
  EXPECT_FALSE(OpenClientYear(false, "MURPHY01", "2003"));
  EXPECT_EQ(messages.Take().size(), 2);

  window->Find<QPushButton>("bbtnCancel")->click();
  EXPECT_TRUE(main->close());
  EXPECT_EQ(session.CurrentRefNo, "");
  EXPECT_EQ(OpenWholeTable("LOG", folder)->RecordCount(), 0);
}

}  // namespace
