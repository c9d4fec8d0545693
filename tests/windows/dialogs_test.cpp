// What small windows and file dialogs are like when they open.
#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "common/settings.h"
#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"
#include "windows/program.h"
#include "windows/small_dialogs.h"

namespace {

using Dialogs = WindowFixture;

TEST_F(Dialogs, WhatIsTypedAtOnceTakesThePlaceOfASetting) {
  Settings::kSignature.Write("Pat");
  InNextDialog([](Form& dialog) {
    // Lets the dialog finish what it does on being shown, so that the old text is selected before
    // the typing starts.
    QCoreApplication::processEvents();
    QTest::keyClicks(dialog.focusWidget(), "Mary Byrne");
    dialog.Find<QPushButton>("bbtnOk")->click();
  });
  ChangeSetting("Signature", Settings::kSignature);
  EXPECT_EQ(Settings::kSignature.Text(), "Mary Byrne");
}

TEST_F(Dialogs, FilesCanGoToTheUsersFoldersButQtRemembersOnlyWhatWasDraggedThere) {
  QList<QUrl> urls;
  for (const char* name : {"Dragged", "Documents", "Desktop"}) {
    QDir::home().mkpath(name);
    urls << QUrl::fromLocalFile(QDir::home().filePath(name));
  }
  QFileDialog dialog;
  dialog.setSidebarUrls(urls.first(2));
  OfferPlaces(dialog);
  // The two places set above stay as they are, Documents is not listed twice, and Desktop is
  // added.
  EXPECT_EQ(dialog.sidebarUrls().first(3), urls);
  // QFileDialog keeps its sidebar in Qt's own settings, so the added place has to be gone again
  // once the dialog closes.
  dialog.reject();
  EXPECT_EQ(dialog.sidebarUrls(), urls.first(2));
}

}  // namespace
