/*
 * Works a grid with simulated keys and clicks and checks what reaches the rows below it. Each test
 * has its own table of two rows, a View that holds the cursor and the row being changed, and a
 * Grid that shows the View and writes typed cells back through it. Keys go to the widget with the
 * focus, so the window must be active first. Many tests ask when an open cell is saved and in
 * which line its text ends.
 */
#include "platform/forms/grid.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "platform/forms/messages.h"
#include "platform/tables/database.h"
#include "tests/support/printing.h"

namespace {

struct GridTest : testing::Test {
  QTemporaryDir folder;
  std::shared_ptr<Database> database = Database::At(folder.path());
  std::unique_ptr<View> view;
  // Declared after the view it points to, and so destroyed before it.
  std::unique_ptr<Grid> grid;
  QPointer<QLineEdit> elsewhere;

  GridTest() {
    database->Create("DAYS", {{"PLACE", 'C', 10}, {"FROM", 'D'}, {"COUNT", 'N', 6, 0}, {"PAID", 'N', 12, 2}});
    database->Append("DAYS", Row{{"PLACE", "Rome"}, {"COUNT", 12}});
    database->Append("DAYS", Row{{"PLACE", "Oslo"}, {"COUNT", 30}});
    view = std::make_unique<View>(database, "DAYS");
    view->Open();
    grid = std::make_unique<Grid>();
    // The third column has no field and is computed: COUNT 12 shows as 24.
    grid->SetRows(view.get(), {{"PLACE", "Place"}, {"FROM", "Departure"}, {"", "Twice", [](const Row& row) {
                                                                             return Value(row.Number("COUNT") * 2);
                                                                           }}});
    grid->show();
    EXPECT_TRUE(QTest::qWaitForWindowActive(grid.get()));
  }
  /// Beside another field, and with a column of amounts.
  void PutInto(QWidget& window) {
    // The window becomes the grid's parent and would delete it as well. It is local to a test and
    // goes before the fixture does, so each test that uses it must reset grid at its end.
    grid = std::make_unique<Grid>(&window);
    elsewhere = new QLineEdit(&window);
    grid->SetRows(view.get(), {{"PLACE", "Place"}, {"PAID", "Paid"}});
    grid->SetEditable(true);
    grid->setFocus();
    window.show();
    EXPECT_TRUE(QTest::qWaitForWindowActive(&window));
  }
  void ClickOn(int line, int column) {
    const QPoint place = grid->visualRect(grid->model()->index(line, column)).center();
    QTest::mouseClick(grid->viewport(), Qt::LeftButton, {}, place);
  }
  /// Each key where the focus is by then.
  static void Press(const std::string& keys) {
    for (const char key : keys) {
      QTest::keyClick(QApplication::focusWidget(), key);
      QCoreApplication::processEvents();
    }
  }
  /// Types into a cell and goes on with Enter.
  void Type(int line, int column, const char* text) {
    grid->setCurrentIndex(grid->model()->index(line, column));
    grid->edit(grid->currentIndex());
    // The newest editor is the last child; one closed before may still await its deletion.
    auto* editor = grid->viewport()->findChildren<QLineEdit*>().last();
    editor->selectAll();
    QTest::keyClicks(editor, text);
    QTest::keyClick(editor, Qt::Key_Return);
    QCoreApplication::processEvents();
  }
  QString Lines() {
    QStringList lines;
    for (int line = 0; line < grid->model()->rowCount(); ++line) {
      QStringList cells;
      // Empty cells leave their spaces: 'Rome  24' has no date, and the line for a new row is two
      // spaces.
      for (int i = 0; i < 3; ++i) cells << grid->model()->index(line, i).data().toString();
      lines << cells.join(' ');
    }
    return lines.join("; ");
  }
};

}  // namespace

TEST_F(GridTest, ShowsRowsAndFollowsTheCursorBothWays) {
  EXPECT_EQ(Lines(), "Rome  24; Oslo  60");
  QTest::keyClick(grid.get(), Qt::Key_Down);
  EXPECT_EQ(view->Text("PLACE"), "Oslo");
  view->First();
  EXPECT_EQ(grid->currentIndex().row(), 0);
}

TEST_F(GridTest, AnEditableOneChangesAddsAndDeletesRows) {
  MessageRecorder messages;
  grid->SetEditable(true);
  Type(1, 0, "Bonn");
  Type(1, 1, "31/02/2004");
  EXPECT_EQ(messages.Take(), QStringList({"'31/02/2004' is not a valid date"}));
  QTest::keyClick(QApplication::focusWidget(), Qt::Key_Escape);
  Type(2, 0, "Lyon");
  EXPECT_EQ(Lines(), "Rome  24; Bonn  60; Lyon  0");
  Type(2, 1, "01/03/2004");
  grid->setCurrentIndex(grid->model()->index(0, 0));
  EXPECT_FALSE(view->IsChanging());
  EXPECT_EQ(Lines(), "Rome  24; Bonn  60; Lyon 01/03/2004 0;   ");
  messages.Answer(true);
  QTest::keyClick(grid.get(), Qt::Key_Delete, Qt::ControlModifier);
  EXPECT_EQ(Lines(), "Bonn  60; Lyon 01/03/2004 0;   ");
}

TEST_F(GridTest, ACellTakesWhatAFieldTakes) {
  grid->SetRows(view.get(), {{"PAID", "Paid"}});
  grid->SetEditable(true);
  // A comma groups digits and doesn't mark decimals: 1,200 is 1200.00. A minus may stand at the
  // end.
  for (const auto& [typed, held] :
       {std::pair("1,200", "1200.00"), {"1 234.56", "1234.56"}, {"$1,234.5", "1234.50"}, {"1,234.50-", "-1234.50"}}) {
    Type(0, 0, typed);
    EXPECT_EQ(grid->model()->index(0, 0).data(), held) << typed;
  }
}

TEST_F(GridTest, WhatIsRefusedKeepsItsCellOpenHoweverItIsLeft) {
  MessageRecorder messages;
  QWidget window;
  PutInto(window);
  ClickOn(0, 1);
  Press("1234,56");
  const QPointer<QWidget> cell = QApplication::focusWidget();
  const std::pair<const char*, std::function<void()>> kWays[] = {
      {"Enter", [] { Press("\r"); }},
      {"Tab", [] { Press("\t"); }},
      {"Down", [] { QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down); }},
      {"Page Down", [] { QTest::keyClick(QApplication::focusWidget(), Qt::Key_PageDown); }},
      {"another line", [&] { ClickOn(1, 0); }},
      {"another field", [&] { elsewhere->setFocus(Qt::MouseFocusReason); }},
      {"a command", [&] { EXPECT_FALSE(grid->Save()); }},
      {"another cell", [&] { grid->setCurrentIndex(grid->model()->index(1, 0)); }},
  };
  // Every way out must give one message and leave the same editor with the focus, all its text
  // marked and the current cell unmoved.
  for (const auto& [way, leave] : kWays) {
    leave();
    QCoreApplication::processEvents();
    EXPECT_EQ(messages.Take(), QStringList({"'1234,56' is not a valid amount"})) << way;
    ASSERT_TRUE(cell && cell == QApplication::focusWidget()) << way;
    EXPECT_EQ(qobject_cast<QLineEdit*>(cell)->selectedText(), "1234,56") << way;
    EXPECT_EQ(grid->currentIndex(), grid->model()->index(0, 1)) << way;
  }
  grid->setFocus(Qt::MouseFocusReason);  // as by a click on a heading
  EXPECT_EQ(qobject_cast<QLineEdit*>(cell)->selectedText(), "1234,56");
  // End and twice Left put the cursor behind the comma, so Backspace makes it 123456, which is
  // accepted on leaving. The second line, which several ways above led to, must still be empty.
  for (const Qt::Key key : {Qt::Key_End, Qt::Key_Left, Qt::Key_Left}) QTest::keyClick(cell, key);
  Press("\b");
  elsewhere->setFocus();
  EXPECT_EQ(view->RowAt(0).Number("PAID"), 123456);
  EXPECT_TRUE(view->RowAt(1).IsEmpty("PAID"));
  grid.reset();
}

TEST_F(GridTest, WhatIsRefusedIsStillMarkedBehindTheMessage) {
  MessageRecorder messages;
  QWidget window, message;
  PutInto(window);
  ClickOn(0, 1);
  Press("7,25");
  const QPointer<QLineEdit> cell = qobject_cast<QLineEdit*>(QApplication::focusWidget());
  // Shows a window at the very moment the focus returns to the refused cell, as a message box
  // would. If that took the mark away, the next keys would be added to the old text instead of
  // replacing it.
  const auto shown = QObject::connect(qApp, &QApplication::focusChanged, &message, [&](QWidget*, QWidget* now) {
    if (now != cell || message.isVisible()) return;
    message.show();
    EXPECT_TRUE(QTest::qWaitForWindowActive(&message));
  });
  elsewhere->setFocus(Qt::MouseFocusReason);
  QObject::disconnect(shown);
  window.activateWindow();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
  ASSERT_TRUE(cell && cell->hasFocus());
  Press("7.25\r");
  EXPECT_EQ(view->Number("PAID"), 7.25);
  grid.reset();
}

TEST_F(GridTest, OnlyTheFirstClickAfterAnotherProgramLeavesTheMarkOfACell) {
  QWidget window;
  PutInto(window);
  ClickOn(0, 1);
  Press("7425");
  const QPointer<QLineEdit> cell = qobject_cast<QLineEdit*>(QApplication::focusWidget());
  const auto click = [&] {
    QTest::mousePress(cell, Qt::LeftButton, {}, {2, cell->height() / 2});
    QTest::mouseMove(cell, {3, cell->height() / 2});  // a hand trembles
    QTest::mouseRelease(cell, Qt::LeftButton, {}, {3, cell->height() / 2});
    // Marked text and cursor place in one: '74254' is 7425 marked with the cursor at 4, and '0' is
    // nothing marked with the cursor at the start.
    return cell->selectedText() + QString::number(cell->cursorPosition());
  };
  for (const bool types : {false, true}) {
    cell->selectAll();
    auto other = std::make_unique<QWidget>();
    other->show();
    ASSERT_TRUE(QTest::qWaitForWindowActive(other.get()));
    other.reset();
    ASSERT_FALSE(QApplication::focusWindow()) << "another program is in front";
    QFocusEvent out(QEvent::FocusOut, Qt::ActiveWindowFocusReason);
    QApplication::sendEvent(cell, &out);
    window.activateWindow();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
    // Typing uses up the exception too: after it, the first click already sets the cursor.
    if (types) {
      Press("31");
    } else {
      EXPECT_EQ(click(), "74254");
    }
    EXPECT_EQ(click(), "0");
  }
  grid.reset();
}

TEST_F(GridTest, DigitsGoIntoTheCellThatWasClicked) {
  QWidget window;
  PutInto(window);
  Type(0, 1, "12");
  Type(1, 1, "74");
  ClickOn(0, 1);
  ClickOn(0, 1);
  EXPECT_FALSE(grid->IsCellOpen());
  // The second line already holds 74, so a search in the column would jump there. All digits must
  // build one number, 74315, in the first line, although the focus is moved twice between them.
  Press("74");
  grid->setFocus(Qt::MouseFocusReason);  // as by a click on a scroll bar
  Press("31");
  QWidget other;  // comes to the front for a moment
  other.show();
  other.activateWindow();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&other));
  window.activateWindow();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
  Press("5");
  // Moves the cursor while the cell is open; the amount still belongs to the line it was typed in.
  view->Next();
  grid->Save();
  EXPECT_EQ(view->RowAt(0).Number("PAID"), 74315);
  EXPECT_EQ(view->RowAt(1).Number("PAID"), 74);
  grid.reset();
}

TEST_F(GridTest, DigitsSearchInAColumnThatCantBeTypedIn) {
  grid->SetEditable(true);
  // The computed column can't be edited, so 60 finds the row whose COUNT is 30.
  grid->setCurrentIndex(grid->model()->index(0, 2));
  Press("60");
  EXPECT_EQ(view->Text("PLACE"), "Oslo");
  EXPECT_FALSE(grid->IsCellOpen() || view->IsChanging());
}

TEST_F(GridTest, AClickThatSavesANewLineCountsWhereItHits) {
  QWidget window;
  PutInto(window);
  grid->resize(300, 200);
  ClickOn(2, 0);
  Press("Lyon");
  ClickOn(0, 1);
  Press("7");
  ClickOn(3, 0);
  Press("Bonn");
  const QRect amount = grid->visualRect(grid->model()->index(3, 1));
  // Aims one line below the new row, where there is none yet. Saving Bonn on the way creates it,
  // and the click must count there, which puts the 8 into a row without a place.
  QTest::mouseClick(grid->viewport(), Qt::LeftButton, {}, amount.center() + QPoint(0, amount.height()));
  Press("8");
  grid->Save();
  QStringList rows;
  for (int i = 0; i < view->RowCount(); ++i) rows << view->RowAt(i).Text("PLACE") + ' ' + view->RowAt(i).Text("PAID");
  EXPECT_EQ(rows.join("; "), "Rome 7; Oslo ; Lyon ; Bonn ;  8");
  grid.reset();
}

TEST_F(GridTest, ScrollsToTheCursorButNotFromUnderAClick) {
  for (int i = 0; i < 40; ++i) database->Append("DAYS", Row{{"COUNT", i}});
  view->Refresh();
  QWidget window;
  PutInto(window);
  elsewhere->setFocus();
  grid->scrollToBottom();
  // As in a window that comes to the front.
  const auto refreshed = QObject::connect(qApp, &QApplication::focusChanged, view.get(), &View::Refresh);
  ClickOn(38, 0);
  QObject::disconnect(refreshed);
  EXPECT_EQ(view->Position(), 38);
  for (const auto move : {&RowSet::First, &RowSet::Last}) {
    (view.get()->*move)();
    EXPECT_TRUE(grid->viewport()->rect().contains(grid->visualRect(grid->currentIndex())));
  }
  grid.reset();
}

TEST_F(GridTest, TabGoesOnToANewLineAndLeavingSavesIt) {
  QWidget window;
  grid->setParent(&window);
  auto* elsewhere = new QLineEdit(&window);
  window.show();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&window));
  grid->SetEditable(true);
  grid->setFocus();
  grid->setCurrentIndex(grid->model()->index(2, 0));
  // The second Tab passes over the computed column to the first cell of a new line, which saves
  // Lyon.
  for (const char key : std::string("Lyon\t1.3.2004\tGraz")) {
    QTest::keyClick(QApplication::focusWidget(), key);
    QCoreApplication::processEvents();
  }
  elsewhere->setFocus();
  EXPECT_FALSE(view->IsChanging());
  EXPECT_EQ(Lines(), "Rome  24; Oslo  60; Lyon 01/03/2004 0; Graz  0;   ");
  grid.reset();
}

TEST_F(GridTest, KeepsWhatIsTypedAfterEnterAndTabCameAtOnce) {
  grid->SetEditable(true);
  grid->setCurrentIndex(grid->model()->index(2, 0));
  QTest::keyClicks(grid.get(), "L");
  // With no events handled between the keys, Tab moves on before the first cell has closed; that
  // late closing must not take the next cell with it.
  for (const auto key : {Qt::Key_Return, Qt::Key_Tab}) QTest::keyClick(QApplication::focusWidget(), key);
  QCoreApplication::processEvents();  // only now does Enter close its cell
  QTest::keyClicks(QApplication::focusWidget(), "1.3.2004");
  EXPECT_TRUE(grid->IsCellOpen());
  QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
  EXPECT_EQ(Lines(), "Rome  24; Oslo  60; L 01/03/2004 0;   ");
}
