/*
 * Opens the About box through its menu action and gathers the text of its labels as a reader would
 * see it. The name of the practice holds & and angle brackets, so it comes out whole only if it
 * was escaped for rich text.
 */
#include "common/version.h"
#include "shell/program_window.h"
#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"

using About = WindowFixture;

TEST_F(About, NamesVersionAndPracticeUntilOkIsPressed) {
  session.PracticeName = "Egan & Co <Cobh>";
  TfrmMain main;
  QString shown;
  // Set up before the action is triggered, because the checks run while the box is open.
  InNextDialog([&](Form& about) {
    for (const QLabel* label : about.findChildren<QLabel*>())
      shown += QTextDocumentFragment::fromHtml(label->text()).toPlainText();
    about.Find<QPushButton>("bbtnOk")->click();
    EXPECT_FALSE(about.isVisible());
  });
  for (QAction* action : main.findChildren<QAction*>()) {
    if (action->text() == "&About") action->trigger();
  }
  EXPECT_TRUE(shown.endsWith(QString("Version %1\nEgan & Co <Cobh>").arg(kVersion))) << qPrintable(shown);
}
