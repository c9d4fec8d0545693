#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/print/printing.h"
#include "shell/menu_actions.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "shell/program_window.h"
#include "tests/support/client_fixture.h"

namespace {

/// Runs whatever the menu offers for a client and year. Windows may refuse, but not for a fault of their own.
TEST(EveryItemOfTheMenu, Runs) {
  const TestDatabase database(TestDatabase::Demonstration);
  const QString programFolder = Paths::ProgramFolder();
  const Session before = session;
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
  QTimer dialogs;
  QObject::connect(&dialogs, &QTimer::timeout, [] {
    if (auto* dialog = qobject_cast<Form*>(QApplication::activeModalWidget())) dialog->Close();
  });
  dialogs.start(1);
  const QRegularExpression fault("\\b(column|control|window|table|query|near)\\b");

  for (const auto& [refNo, taxYear] :
       {std::pair("WALSH01", "2004"), std::pair("FITZGE01", "2005"), std::pair("KELLY01", "99/00")}) {
    ASSERT_TRUE(OpenClientYear(false, refNo, taxYear));
    for (const MenuNode& node : MenuNodes()) {
      for (const MenuItem& item : node.items) {
        EXPECT_TRUE(IsBuilt(item)) << qPrintable(item.caption);
        if (!IsOfYear(item) || FindMenuNode(item.target) || !MayRun(node, item)) continue;
        messages.Take();
        RunItem(item);
        QCoreApplication::processEvents();
        if (const Form* window = main.ActiveForm()) {
          EXPECT_GE(window->height(), window->minimumSizeHint().height()) << qPrintable(item.caption);
        }
        EXPECT_TRUE(CloseClientWindows()) << qPrintable(item.caption);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        for (const QString& said : messages.Take()) {
          EXPECT_FALSE(said.contains(fault)) << qPrintable(taxYear + (' ' + item.caption + ": ") + said);
        }
      }
    }
  }
}

}  // namespace
