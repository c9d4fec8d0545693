/*
 * Walks through the whole menu for four pairs of client and year from the demonstration database,
 * while recorders stand in for messages, printing and other programs. Each permitted item is run;
 * its window is measured, Add is tried and cancelled, and everything is closed before the next. A
 * timer looks at dialogs and closes them meanwhile. What was said during the run is then searched
 * for words that betray a fault.
 */
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"
#include "shell/menu_actions.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "shell/program_window.h"
#include "tests/shell/window_faults.h"
#include "tests/support/client_fixture.h"
#include "windows/entry_form.h"

namespace {

/// Runs whatever the menu offers for a client and year. Windows may refuse, but not for a fault of their own; on a
/// small screen they can be read, and worked by their Alt letters. A screen reader can name what is typed in.
TEST(EveryItemOfTheMenu, Runs) {
  const TestDatabase database(TestDatabase::Demonstration);
  const QString programFolder = Paths::ProgramFolder();
  const Session before = session;
  // Runs at a failed ASSERT too, since session and the program folder are shared with other tests.
  // Declared after the database and before the main window, it acts when the window is gone and
  // the database still stands.
  const auto restore = qScopeGuard([&] {
    CloseClient();
    session = before;
    Paths::SetProgramFolder(programFolder);
  });
  Paths::SetProgramFolder(database.Folder());
  MessageRecorder messages;
  PrintRecorder prints;
  LaunchRecorder programs;
  TfrmMain main;
  main.resize(1366, 740);
  main.show();
  const auto lookAt = [](Form& window) {
    for (const QString& wrong : SharedLetters(window) + SqueezedControls(window))
      ADD_FAILURE() << qPrintable(session.CurrentTaxYear + ' ' + window.windowTitle() + ": " + wrong);
  };
  QTimer dialogs;
  // A modal dialog keeps RunItem from returning and runs an event loop of its own, so only
  // something called from that loop can close it.
  QObject::connect(&dialogs, &QTimer::timeout, [&] {
    auto* dialog = qobject_cast<Form*>(QApplication::activeModalWidget());
    if (!dialog) return;
    lookAt(*dialog);
    dialog->Close();
  });
  dialogs.start(1);
  // Whole words of a technical error; a plain refusal to the user is expected to use none of them.
  const QRegularExpression fault("\\b(column|control|window|table|query|near)\\b");

  for (const auto& [refNo, taxYear] : {std::pair("WALSH01", "2004"), std::pair("FITZGE01", "2005"),
                                       std::pair("KELLY01", "2001"), std::pair("KELLY01", "99/00")}) {
    ASSERT_TRUE(OpenClientYear(false, refNo, taxYear));
    for (const MenuNode& node : MenuNodes()) {
      for (const MenuItem& item : node.items) {
        const bool isProgram = item.target.endsWith(".exe", Qt::CaseInsensitive);
        EXPECT_TRUE(isProgram || FindMenuNode(item.target) || HasForm(item.target)) << qPrintable(item.caption);
        if (!IsOfYear(item) || FindMenuNode(item.target) || !MayRun(node, item)) continue;
        // Empties the recorder, so that what is found below was said by this item.
        messages.Take();
        RunItem(item);
        QCoreApplication::processEvents();
        if (Form* window = main.ActiveForm()) {
          EXPECT_GE(window->height(), window->minimumSizeHint().height()) << qPrintable(item.caption);
          lookAt(*window);
          if (dynamic_cast<EntryForm*>(window)) {
            EXPECT_EQ(NamelessFields(*window), QStringList()) << qPrintable(item.caption);
          }
          if (auto* add = window->findChild<QAction*>("Add")) {
            add->trigger();
            lookAt(*window);
            window->Find<QPushButton>("bbtnCancel")->click();
          }
        }
        EXPECT_TRUE(CloseClientWindows()) << qPrintable(item.caption);
        // processEvents leaves objects given to deleteLater standing; this removes the closed
        // windows before the next item runs.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        for (const QString& said : messages.Take()) {
          EXPECT_FALSE(said.contains(fault)) << qPrintable(taxYear + (' ' + item.caption + ": ") + said);
        }
      }
    }
  }
}

}  // namespace
