/*
 * Puts a tall form into a small window, sends events straight to its controls and checks when the
 * sheet scrolls to the control that has the focus. A test places its controls first and then calls
 * Show, which makes the sheet overflow and activates the window. A scroll to the far end follows
 * where a control must start out of view.
 */
#include "platform/forms/sheet_scroller.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "platform/forms/page_tabs.h"

namespace {

/// A sheet that is longer than its window.
struct SheetScrollerTest : testing::Test {
  QWidget window;
  QWidget* sheet = new QWidget;
  QVBoxLayout* lines = new QVBoxLayout(sheet);
  SheetScroller* scroller = new SheetScroller(sheet);
  // Place uses lines, so this member has to stay declared below it.
  QLineEdit* first = Place(new QLineEdit);

  SheetScrollerTest() {
    (new QVBoxLayout(&window))->addWidget(scroller);
    window.resize(300, 200);
  }
  template <class Control>
  Control* Place(Control* control) {
    lines->addWidget(control);
    return control;
  }
  // The gap of 800 exceeds the window's height of 200, so what was placed before this call is out
  // of view at the bottom.
  void Show() {
    lines->addSpacing(800);
    Place(new QLineEdit);
    BringForward(window);
  }
  static void BringForward(QWidget& one) {
    one.show();
    one.activateWindow();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&one));
    QCoreApplication::processEvents();
  }
  // Moves the bars inside controls too, so the table's first cell is also hidden within its table.
  void ScrollAway() {
    for (auto* bar : window.findChildren<QScrollBar*>()) bar->setValue(bar->maximum());
  }
  static bool IsOnView(const QWidget* control) { return control->visibleRegion().boundingRect() == control->rect(); }
};

}  // namespace

TEST_F(SheetScrollerTest, WhatIsTypedComesOnView) {
  auto* list = Place(new QComboBox);
  list->addItems({"Self", "Spouse"});
  auto* tick = Place(new QCheckBox("&Repaid"));
  auto* cells = Place(new QTableWidget(30, 1));
  Show();
  cells->setCurrentCell(0, 0);
  cells->edit(cells->currentIndex());
  QWidget* cell = cells->indexWidget(cells->currentIndex());

  QKeyEvent digit(QEvent::KeyPress, Qt::Key_5, {}, "5"), paste(QEvent::KeyPress, Qt::Key_Insert, Qt::ShiftModifier),
      copy(QEvent::KeyPress, Qt::Key_C, Qt::ControlModifier, "\x03"),
      alt(QEvent::KeyPress, Qt::Key_Alt, Qt::AltModifier), down(QEvent::KeyPress, Qt::Key_Down, {});
  QInputMethodEvent letter, nothing;
  letter.setCommitString("é");
  QShortcutEvent shortcut(QKeySequence("Alt+R"), 0);
  // The open cell comes first: focusing another control closes its editor, and cell must not be
  // used after that.
  const struct {
    const char* what;
    QWidget* control;
    QEvent* event;
    bool isTyped;
  } kCases[] = {{"a digit in an open cell, which closes when it is left", cell, &digit, true},
                {"a digit", first, &digit, true},
                {"a pasted text", first, &paste, true},
                {"a letter of an input method", first, &letter, true},
                {"an input method that has nothing to say", first, &nothing, false},
                {"a copy, which goes where a click follows", first, &copy, false},
                {"Alt, which may lead to another program", first, &alt, false},
                {"an arrow, which scrolls the sheet", first, &down, false},
                {"an arrow in a list", list, &down, true},
                {"the letter of a tick", tick, &shortcut, true}};
  for (const auto& [what, control, event, isTyped] : kCases) {
    control->setFocus();
    // Scrolling that the focus itself causes must be over before ScrollAway, or it would pass for
    // an answer to the event.
    QCoreApplication::processEvents();
    ScrollAway();
    QApplication::sendEvent(control, event);
    EXPECT_EQ(IsOnView(control), isTyped) << what;
  }
}

TEST_F(SheetScrollerTest, AFocusThatOnlyComesBackScrollsNothing) {
  auto* second = Place(new QLineEdit);
  Show();
  first->setFocus();
  QWidget other;
  BringForward(other);
  ScrollAway();
  BringForward(window);
  EXPECT_EQ(scroller->verticalScrollBar()->value(), scroller->verticalScrollBar()->maximum()) << "a click would miss";

  // The sheet is still at its end here. The focus moves while the window is inactive, so coming
  // back brings a different control.
  BringForward(other);
  second->setFocus();
  BringForward(window);
  EXPECT_TRUE(IsOnView(second)) << "it has gone on behind a message";
}

TEST_F(SheetScrollerTest, TheWheelTurnsNoPages) {
  auto* pages = Place(new PageTabs);
  for (const char* title : {"Income", "Accounts", "Expenses"}) pages->addTab(new QLineEdit, title);
  // The middle page has a neighbour on both sides, so a turn either way could show.
  pages->setCurrentIndex(1);
  Show();
  for (const int turn : {-120, 120}) {
    const QPointF place = pages->tabBar()->rect().center();
    QWheelEvent wheel(place, pages->tabBar()->mapToGlobal(place), {}, {0, turn}, {}, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(pages->tabBar(), &wheel);
    EXPECT_EQ(pages->currentIndex(), 1);
  }
}
