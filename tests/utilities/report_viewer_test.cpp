/*
 * Drives the report viewer's window as a user would. One test chooses a bin in the settings dialog
 * and looks for it in the output that a later report sends to the recorder; the other follows the
 * viewer from opening its preview to being closed with it.
 */
#include <QtTest/QTest>

#include "platform/print/preview.h"
#include "platform/print/printing.h"
#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"

namespace {

struct ReportViewer : WindowFixture {
  /// Answers the bin that the dialog opened on.
  QString InSettings(const QString& bin, const char* button) {
    QString openedOn;
    // Has to be set before the menu action is triggered: openedOn is filled while trigger() runs
    // and returned right after.
    InNextDialog([&](Form& settings) {
      auto* bins = settings.Find<QComboBox>("cboBins");
      openedOn = bins->currentText();
      if (!bin.isEmpty()) bins->setCurrentText(bin);
      settings.Find<QPushButton>(button)->click();
    });
    window->Menus()[0]->actions()[0]->trigger();
    return openedOn;
  }
};

TEST_F(ReportViewer, TheBinThatIsChosenIsThatOfTheNextReport) {
  Open("TFrmRep_Viewer");
  EXPECT_EQ(InSettings("Manual", "cmdOK"), "First");
  // "Lower" is cancelled, so the next opening still shows "Manual".
  EXPECT_EQ(InSettings("Lower", "cmdCancel"), "Manual");
  EXPECT_EQ(InSettings("", "cmdOK"), "Manual");

  database.AddClient(refNo, "2005", {{"P_SALPEN", {{"CATEG", "Employment - Subject to PAYE tax"}, {"GROSS", 30000}}}});
  taxYear = "2005";
  Select();
  PrintRecorder printer;
  OpenForm("TfrmRepIncomeSummary");
  ASSERT_EQ(printer.outputs.size(), 1u);
  EXPECT_EQ(printer.outputs[0].bin, "Manual");
}

TEST_F(ReportViewer, GivesWayToThePreviewAndClosesWithIt) {
  Open("TFrmRep_Viewer");
  EXPECT_EQ(window->windowType(), Qt::Window) << "desktops list no others, and let them get lost";
  window->Find<QPushButton>("BitBtn1")->click();
  EXPECT_FALSE(window->isVisible());
  for (QWidget* shown : QApplication::topLevelWidgets()) {
    if (qobject_cast<PreviewWindow*>(shown)) shown->close();
  }
  // Hiding is not enough: the pointer turns null only when the window is gone.
  EXPECT_TRUE(QTest::qWaitFor([this] { return !window; }));
}

}  // namespace
