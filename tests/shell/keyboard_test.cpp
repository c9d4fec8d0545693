// Entry windows inside the main window, without a mouse.
#include <QtTest/QTest>

#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "shell/program_window.h"
#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"
#include "windows/program.h"

namespace {

// Puts the main window up with a client open, then works it through whichever widget has the
// focus. The inherited window is set to the entry window in front, and the tests' checks of fields
// refer to it.
struct Keyboard : WindowFixture {
  std::unique_ptr<TfrmMain> main = std::make_unique<TfrmMain>();

  Keyboard() {
    main->resize(1366, 768);
    main->show();
    // Until the window is active nothing has the focus, and Key would have no receiver.
    EXPECT_TRUE(QTest::qWaitForWindowActive(main.get()));
    EXPECT_TRUE(OpenClientYear(false, refNo, taxYear));
  }
  ~Keyboard() override {
    // The entry window goes first, then the main window that holds it, and the client last, when
    // no window shows its data any more.
    if (window) Close();
    main.reset();
    CloseClient();
  }

  void Key(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) {
    // Ends only this helper, not the test that called it.
    ASSERT_TRUE(QApplication::focusWidget()) << "the focus is nowhere";
    QTest::keyClick(QApplication::focusWidget(), key, modifiers);
    QCoreApplication::processEvents();
    // A window closed by the key is deleted here, which processEvents alone would not do. The
    // second round then lets the focus settle on what is left.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
  }
  /// From the main menu, by the first letters of its line.
  void OpenSection(const QString& node, const QString& item) {
    TfrmDemoMenu1::The()->SelectNode(node);
    // Moves the focus to the list of the node's items, which the check below relies on.
    Key(Qt::Key_M, Qt::ControlModifier);
    auto* list = qobject_cast<QListWidget*>(QApplication::focusWidget());
    ASSERT_TRUE(list);
    // When no line begins so, value(0) gives null and nothing is chosen.
    list->setCurrentItem(list->findItems(item, Qt::MatchStartsWith).value(0));
    Key(Qt::Key_Return);
    window = main->ActiveForm();
  }
  QStringList Profits() {
    QStringList rows;
    for (const Row& row : RowsOf("P_DEVLND")) rows << row.Text("SELF") + ' ' + row.Text("PROFIT");
    return rows;
  }
  void TabTo(const QString& field) {
    // Gives up after 20 steps, so a field that Tab never reaches fails the test and doesn't hang
    // it.
    for (int i = 0; i < 20 && !Control(field)->hasFocus(); ++i) Key(Qt::Key_Tab);
    ASSERT_TRUE(Control(field)->hasFocus());
  }
  void Keys(const QString& text) { QTest::keyClicks(QApplication::focusWidget(), text); }
  // Empty unless the focus is on a radio button that is also chosen, so one comparison checks
  // both.
  QString FocusedOption() {
    const auto* option = qobject_cast<QRadioButton*>(QApplication::focusWidget());
    return option && option->isChecked() ? option->text().remove('&') : QString();
  }
};

}  // namespace

TEST_F(Keyboard, AddsCorrectsAndDeletesRows) {
  OpenSection("Case IV", "Dealing");
  Key(Qt::Key_Insert);
  Key(Qt::Key_O, Qt::AltModifier);
  // Qt animates a button that is pressed by its letter and clicks it a moment later, so the choice
  // has to be waited for.
  ASSERT_TRUE(QTest::qWaitFor([&] { return Shown("SELF") == "Spouse"; }));
  TabTo("PROFIT");
  Keys("100");
  Key(Qt::Key_Return);

  Key(Qt::Key_Insert);
  EXPECT_EQ(FocusedOption(), "Self");
  Key(Qt::Key_Right);
  EXPECT_EQ(FocusedOption(), "Spouse");
  // Back to Self, which is why the second row is stored as "Self 20".
  Key(Qt::Key_Left);
  TabTo("PROFIT");
  Keys("20");
  Key(Qt::Key_Return);
  EXPECT_EQ(Profits(), QStringList({"Spouse 100", "Self 20"}));

  // Return on the list opens the current row, the one just added. The 200 replaces the 20, as
  // entering a field by Tab selects its content.
  Key(Qt::Key_Return);
  TabTo("PROFIT");
  Keys("200");
  Key(Qt::Key_Return);
  EXPECT_EQ(Profits(), QStringList({"Spouse 100", "Self 200"}));

  // The answer has to be ready before the key, which brings up the question at once.
  messages.Answer(true);
  Key(Qt::Key_Delete);
  EXPECT_EQ(Profits(), QStringList({"Spouse 100"}));
  // The row that is left has become the current one, so Return opens Spouse.
  Key(Qt::Key_Return);
  EXPECT_EQ(FocusedOption(), "Spouse");
  // Escape gives up the edit, and only then does Ctrl+W close the window; the focus must go back
  // to the menu.
  Key(Qt::Key_Escape);
  Key(Qt::Key_W, Qt::ControlModifier);
  EXPECT_FALSE(window);
  EXPECT_TRUE(TfrmDemoMenu1::The()->isAncestorOf(QApplication::focusWidget()));
  EXPECT_EQ(messages.Take(), QStringList("Are you sure you want to delete this record ?"));
}

TEST_F(Keyboard, AnOpenSectionComesForward) {
  OpenSection("Case IV", "Dealing");
  const Form* first = window;
  OpenSection("Case IV", "Annuities");
  EXPECT_TRUE(window->isAncestorOf(QApplication::focusWidget()));
  OpenSection("Case IV", "Dealing");
  // The same object, not a new window of the same kind; with the annuities that makes two.
  EXPECT_EQ(window, first);
  EXPECT_TRUE(window->isAncestorOf(QApplication::focusWidget()));
  EXPECT_EQ(main->Area()->subWindowList().size(), 2);
  // Twice, because Qt takes turns when several widgets claim one shortcut. Both times it must be
  // the menu of the window in front.
  for (int time = 0; time < 2; ++time) {
    Key(Qt::Key_F, Qt::AltModifier);
    ASSERT_EQ(QApplication::activePopupWidget(), window->Menus().first()) << time;
    QApplication::activePopupWidget()->close();
  }
  EXPECT_TRUE(CloseClientWindows());
}

TEST_F(Keyboard, TheWindowBehindTakesTheKeysAgain) {
  const QPointer<Form> behind = Open("TfrmPersonalDetails");
  OpenSection("Case IV", "Dealing");
  Key(Qt::Key_W, Qt::ControlModifier);
  // The fixture's checks now look at the window behind. Return must reach it and start an edit,
  // which is what enables its OK button.
  window = behind;
  Key(Qt::Key_Return);
  EXPECT_TRUE(IsEnabled("bbtnOk"));
}

TEST_F(Keyboard, AModalWindowHoldsUpTheShortcutsOfAllOthers) {
  OpenSection("Case IV", "Dealing");
  const QShortcutEvent shortcut(QKeySequence("Ctrl+W"), 0);
  const QTimerEvent lateClick(0);
  // What may still be under way when a dialog opens: a shortcut for the entry window or the menu
  // bar, and the timer by which an animated button completes its click.
  const std::pair<const QObject*, const QEvent*> typedAhead[] = {
      {window->findChild<QShortcut*>(), &shortcut}, {main->menuBar(), &shortcut}, {Control("bbtnCancel"), &lateClick}};
  InNextDialog([&](Form& dialog) {
    for (const auto& [receiver, event] : typedAhead) EXPECT_TRUE(IsHeldUp(receiver, event));
    // The dialog's own shortcuts go on working, and after it has closed the others do too.
    EXPECT_FALSE(IsHeldUp(dialog.findChild<QShortcut*>(), &shortcut));
  });
  OpenModal(std::make_unique<Form>());
  for (const auto& [receiver, event] : typedAhead) EXPECT_FALSE(IsHeldUp(receiver, event));
}

TEST_F(Keyboard, AMaintenanceWindowLeadsToTheClients) {
  Open("TfrmClientMaintenance");
  Key(Qt::Key_F, Qt::AltModifier);
  ASSERT_TRUE(QApplication::activePopupWidget());
  // Sent straight to the popup, since Key would send it to the widget with the focus.
  QTest::keyClick(QApplication::activePopupWidget(), Qt::Key_S);
  QString opened;
  // The dialog comes up only when the events below are processed, so it is early enough to prepare
  // for it here.
  InNextDialog([&](Form& dialog) { opened = dialog.objectName(); });
  QCoreApplication::processEvents();
  EXPECT_EQ(opened, "TfrmSelectAClient");
}

TEST_F(Keyboard, TheTreeOfTheMenuHasRoomForItsCaptions) {
  auto* tree = TfrmDemoMenu1::The()->Find<QTreeWidget>("tvSections");
  tree->expandAll();
  QCoreApplication::processEvents();
  for (QTreeWidgetItemIterator line(tree); *line; ++line) {
    // A line narrower than its size hint would have its caption cut off.
    EXPECT_GE(tree->visualItemRect(*line).width(), tree->sizeHintForIndex(tree->indexFromItem(*line)).width())
        << qPrintable((*line)->text(0));
  }
  EXPECT_GE(main->Area()->width(), 850) << "and leaves room for an entry window";
}

TEST_F(Keyboard, PagesBeginWithTheirFirstField) {
  OpenSection("Allowances and Reliefs", "Unreimbursed");
  Key(Qt::Key_Return);
  // Typed without choosing a field first, so it lands in SERVICES only if the page began there.
  // The amount must still be there after a page has been turned and turned back.
  Keys("300");
  Key(Qt::Key_PageDown, Qt::ControlModifier);
  EXPECT_TRUE(Control("NAME1")->hasFocus());
  Key(Qt::Key_PageUp, Qt::ControlModifier);
  EXPECT_EQ(Shown("SERVICES"), "300.00");
  Key(Qt::Key_PageUp, Qt::ControlModifier);
  EXPECT_TRUE(Control("NAME")->hasFocus());
}

TEST_F(Keyboard, TheLastButtonStaysOnViewInASmallMainWindow) {
  main->resize(1024, 600);
  const std::tuple<const char*, const char*, const char*> kCases[] = {{"Case IV", "Dealing", "bbtnCancel"},
                                                                      {"Maintenance", "Currency Table", "bbtnCancel"},
                                                                      {"Forms", "Form 12D", "bbtnClose"}};
  for (const auto& [node, item, name] : kCases) {
    OpenSection(node, item);
    // Starts an entry where the window takes one, so that its buttons are judged in that state.
    Key(Qt::Key_Insert);
    const QWidget* last = Control(name);
    // The lower right corner is the first part to be lost in a small window; if it lies within the
    // area, the button isn't cut off below or at the right.
    EXPECT_TRUE(main->Area()->rect().contains(last->mapTo(main->Area(), last->rect().bottomRight()))) << item;
    Key(Qt::Key_Escape);
    if (window) Close();
  }
}

TEST_F(Keyboard, TabScrollsAWindowThatIsLargerThanTheScreen) {
  main->resize(800, 500);
  OpenSection("Maintenance", "Client Batches");
  const QWidget* view = main->Area()->viewport();
  // Tab goes to Close first and then round to Add, so the view has to scroll both ways. Each
  // button must be seen whole.
  for (const char* name : {"sbtnClose", "sbtnAdd"}) {
    TabTo(name);
    EXPECT_TRUE(view->rect().contains(QRect(Control(name)->mapTo(view, QPoint()), Control(name)->size()))) << name;
  }
  EXPECT_EQ(window->parentWidget()->x(), 0) << "what stands at the left is cut off";
  const QPoint place = window->mapTo(view, QPoint());
  // Only pressed: taking the focus must not scroll the button away from under the mouse.
  QTest::mousePress(Control("sbtnClose"), Qt::LeftButton);
  QCoreApplication::processEvents();
  EXPECT_EQ(window->mapTo(view, QPoint()), place) << "what is clicked on moves away";
  // Let go outside the button, so it isn't clicked and the window stays open.
  QTest::mouseRelease(Control("sbtnClose"), Qt::LeftButton, {}, {-9, -9});
  OpenSection("Maintenance", "Banks");
  EXPECT_TRUE(view->rect().contains(window->parentWidget()->geometry())) << "it fits beside the bars of the other";
}

TEST_F(Keyboard, WindowsThatFitNeedNoScrollBarsAndStay) {
  const auto scrollToEnd = [this] {
    for (QScrollBar* bar : {main->Area()->horizontalScrollBar(), main->Area()->verticalScrollBar()})
      bar->setValue(bar->maximum());
  };
  const QSize whole = main->size(), all = main->Area()->size();
  QPointer<Form> large = Open("TfrmBanks");
  // Fills the area exactly. In the smaller main window it then has to be scrolled, which gives it
  // a negative position.
  large->parentWidget()->resize(all);
  main->resize(800, 500);
  scrollToEnd();
  EXPECT_LT(large->parentWidget()->x(), 0);
  main->resize(whole);
  QCoreApplication::processEvents();
  // Once there is room again it must return to the corner at its full size, without bars that
  // would take space from it.
  EXPECT_EQ(large->parentWidget()->geometry(), QRect({}, all)) << "bars cut it";
  EXPECT_EQ(main->Area()->viewport()->size(), all);

  main->resize(800, 500);
  scrollToEnd();
  Open("TfrmLocalAuthor");
  const QRect place(30, 40, 200, 150);
  // Placed by hand while the area is still scrolled for the large window. Closing that one removes
  // the need for bars, and this place must outlast the change.
  window->parentWidget()->setGeometry(place);
  large->Close();
  // The large window has to be really deleted before the place is compared.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  EXPECT_EQ(window->parentWidget()->geometry(), place) << "it jumps when the other one closes";
}

TEST_F(Keyboard, TabPassesOverWhatAChoiceFilledIn) {
  Add("BUILD", {{"DESC", "Quay Society"}, {"ADDR1", "1 The Quay"}});
  Open("TfrmLoanInterest");
  Key(Qt::Key_Insert);
  Choose("BUILD", "Quay Society");
  Key(Qt::Key_Tab);
  // The choice has filled in the address, so Tab passes over those fields to the first one still
  // empty.
  EXPECT_TRUE(Control("L_AC_NO")->hasFocus());
  // Taking the choice back empties the address too, and Tab stops at its first line again.
  Choose("BUILD", "");
  Key(Qt::Key_Tab);
  EXPECT_TRUE(Control("LEND_AD1")->hasFocus());
  EXPECT_EQ(Shown("LEND_AD1"), "");
}
