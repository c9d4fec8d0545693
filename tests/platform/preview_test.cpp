// What the keys and buttons of the preview do with a report.
#include "platform/print/preview.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "platform/files/save.h"
#include "platform/forms/messages.h"
#include "platform/print/pageview.h"
#include "platform/print/writer.h"
#include "tests/platform/print_dialog.h"
#include "tests/support/printing.h"

namespace {

// The slash in the title is there for the test of proposed file names, since it can't stand in
// one.
PrintDocument ThreePages() {
  ReportWriter report("Rents 1/2");
  report.Title("First");
  for (const char* title : {"Second", "Third"}) report.NewPage(), report.Title(title);
  return report.Finish();
}

struct Preview : testing::Test {
  // The tests look up the widgets of Qt's own dialogs by name; a native dialog would have none to
  // find.
  Preview() { QCoreApplication::setAttribute(Qt::AA_DontUseNativeDialogs); }

  static void Press(const PreviewWindow& preview, const QString& button) {
    // Triggering a button that opens a modal dialog doesn't return until the dialog is closed, so
    // the answer has to be queued before Press is called. An unknown caption fails the test.
    for (QAction* action : preview.findChildren<QAction*>()) {
      if (action->text() == button) return action->trigger();
    }
    FAIL() << "No button " << qPrintable(button);
  }

  /// Answers the file dialog that the next call opens: with a name in the folder, or with Cancel when there is none.
  void NameNextFile(const QString& name) {
    // The timer fires in the event loop of the dialog, once that is open. The name offered is kept
    // in proposed before it is overwritten; the first button accepts and the second cancels.
    QTimer::singleShot(0, [this, name] {
      auto* dialog = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
      if (!dialog) qFatal("No file dialog was opened");
      auto* typed = dialog->findChild<QLineEdit*>("fileNameEdit");
      proposed = typed->text();
      typed->setText(folder.filePath(name));
      dialog->findChild<QDialogButtonBox*>()->buttons().at(name.isEmpty() ? 1 : 0)->click();
    });
  }

  // A page of the PDF has one /MediaBox entry, so counting these counts the pages.
  qsizetype PagesOf(const QString& pdf) const { return BytesOfFile(folder.filePath(pdf)).count("/MediaBox"); }
  QStringList Files() const { return QDir(folder.path()).entryList(QDir::Files); }

  const QTemporaryDir folder;
  // Has to stand before window, which is built from it.
  const PrintDocument document = ThreePages();
  PreviewWindow window{document, {}, "MURPHY01 99/00"};
  MessageRecorder messages;
  QString proposed;
};

TEST_F(Preview, KeysZoomStepByStepAsFarAsTheListGoes) {
  window.show();
  // Shortcuts reach only the active window, so the keys must wait for it.
  ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
  const auto sizesAfter = [&](QKeySequence::StandardKey keys, int times) {
    QList<int> percents;
    while (times-- > 0) {
      QTest::keySequence(&window, keys);
      percents << window.findChild<PageView*>()->Percent();
    }
    return percents;
  };
  // A known start. From 100 the steps up are 125, 150 and 200, where a further key changes
  // nothing; six steps down from there end at 50, reached with the fifth.
  window.findChild<QComboBox*>()->setCurrentText("100%");
  EXPECT_EQ(sizesAfter(QKeySequence::ZoomIn, 4), QList({125, 150, 200, 200}));
  EXPECT_EQ(sizesAfter(QKeySequence::ZoomOut, 6), QList({150, 125, 100, 75, 50, 50}));
}

TEST_F(Preview, WhatIsSavedCanBeOpenedAndPrintedByAnother) {
  NameNextFile("rents");
  Press(window, "Save...");
  // The label given to the window comes before the title, and the slashes of both become hyphens:
  // "99/00" turns into "99-00".
  EXPECT_EQ(proposed, "MURPHY01 99-00 Rents 1-2" + QString(kReportExtension));
  const QString saved = QString("rents") + kReportExtension;
  ASSERT_EQ(Files(), QStringList(saved));
  EXPECT_EQ(PrintDocument::Load(folder.filePath(saved)), document);

  // Starts without a document, so its title and the three printed pages can come only from the
  // saved file.
  PreviewWindow viewer;
  NameNextFile(saved);
  Press(viewer, "Open...");
  ASSERT_EQ(viewer.windowTitle(), document.title);
  PrintNextInto(folder.filePath("printed.pdf"));
  Press(viewer, "Print...");
  EXPECT_EQ(PagesOf("printed.pdf"), 3);
  EXPECT_EQ(messages.Take(), QStringList());
}

TEST_F(Preview, SavesAsPdfUnlessCancelled) {
  // An empty name stands for Cancel, after which no file may be there.
  NameNextFile({});
  Press(window, "Save as PDF...");
  EXPECT_EQ(Files(), QStringList());
  NameNextFile("rents");
  Press(window, "Save as PDF...");
  EXPECT_EQ(PagesOf("rents.pdf"), 3);
  EXPECT_EQ(messages.Take(), QStringList());
}

TEST_F(Preview, ANameWithADotGetsItsEndingToo) {
  // In the first round the typing replaces the marked name and leaves ".pdf" standing. In the
  // second the ending is marked too and gets lost, so it must be added again, although the dot in
  // "J. Smith 2004" could pass for the start of an ending.
  for (const bool marksAll : {false, true}) {
    QTimer::singleShot(0, [&] {
      auto* dialog = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
      auto* typed = dialog->findChild<QLineEdit*>("fileNameEdit");
      EXPECT_EQ(typed->selectedText() + ".pdf", typed->text());
      dialog->setDirectory(folder.path());
      if (marksAll) typed->selectAll();  // as on coming back from the list of folders
      QTest::keyClicks(typed, marksAll ? "J. Smith 2004" : "J. Smith 2003");
      QTest::keyClick(typed, Qt::Key_Return);
    });
    Press(window, "Save as PDF...");
  }
  EXPECT_EQ(Files(), QStringList({"J. Smith 2003.pdf", "J. Smith 2004.pdf"}));
}

TEST_F(Preview, TheFileDialogStaysUntilThereIsANameBeforeTheEnding) {
  QTimer::singleShot(0, [&] {
    auto* dialog = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
    auto* typed = dialog->findChild<QLineEdit*>("fileNameEdit");
    // None of these has anything before the ending, with or without a folder, so Return must leave
    // the dialog open.
    for (const QString& name : {QString(".pdf"), QString(".PDF"), QString("  "), folder.filePath(".pdf")}) {
      typed->setText(name);
      QTest::keyClick(typed, Qt::Key_Return);
      EXPECT_TRUE(dialog->isVisible()) << qPrintable(name);
    }
    // An ending in capitals is accepted as it is and gets no second one.
    typed->setText(folder.filePath("rents.PDF"));
    QTest::keyClick(typed, Qt::Key_Return);
  });
  Press(window, "Save as PDF...");
  EXPECT_EQ(Files(), QStringList("rents.PDF"));
}

TEST_F(Preview, PrintsOnlyThePagesThatAreAskedFor) {
  // Queued before the answer of PrintNextInto, so it runs first. The other way round, OK would be
  // pressed before the range is chosen.
  QTimer::singleShot(0, [] {
    QWidget* dialog = QApplication::activeModalWidget();
    dialog->findChild<QRadioButton*>("printRange")->setChecked(true);
    dialog->findChild<QSpinBox*>("to")->setValue(2);
    dialog->findChild<QSpinBox*>("from")->setValue(2);
  });
  PrintNextInto(folder.filePath("second.pdf"));
  Press(window, "Print...");
  EXPECT_EQ(PagesOf("second.pdf"), 1);
}

TEST_F(Preview, TheCursorWaitsOnlyUntilThePrintDialogIsUp) {
  // Starts as true, so the test can pass only if the timer has really looked at the cursor.
  bool isWaiting = true;
  QTimer::singleShot(20, [&] {
    isWaiting = QApplication::overrideCursor();
    // Without this the dialog would stay open and Press would never return.
    QApplication::activeModalWidget()->close();
  });
  Press(window, "Print...");
  EXPECT_FALSE(isWaiting);
}

TEST_F(Preview, AFileThatIsNoReportLeavesWhatIsShown) {
  const QString name = QString("letter") + kReportExtension;
  SaveFile(folder.filePath(name), "Dear Sir");
  NameNextFile(name);
  Press(window, "Open...");
  // One message tells of the failure, and the title shows that the old report is still there.
  EXPECT_EQ(messages.Take().size(), 1);
  EXPECT_EQ(window.windowTitle(), document.title);
}

}  // namespace
