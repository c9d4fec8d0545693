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
  std::unique_ptr<Grid> grid;

  GridTest() {
    database->Create("DAYS", {{"PLACE", 'C', 10}, {"FROM", 'D'}, {"COUNT", 'N', 6, 0}});
    database->Append("DAYS", Row{{"PLACE", "Rome"}, {"COUNT", 12}});
    database->Append("DAYS", Row{{"PLACE", "Oslo"}, {"COUNT", 30}});
    view = std::make_unique<View>(database, "DAYS");
    view->Open();
    grid = std::make_unique<Grid>();
    grid->SetRows(view.get(), {{"PLACE", "Place"}, {"FROM", "Departure"}, {"", "Twice", [](const Row& row) {
                                                                             return Value(row.Number("COUNT") * 2);
                                                                           }}});
    grid->show();
    EXPECT_TRUE(QTest::qWaitForWindowActive(grid.get()));
  }
  /// Types into a cell and goes on with Enter.
  void Type(int line, int column, const char* text) {
    grid->setCurrentIndex(grid->model()->index(line, column));
    grid->edit(grid->currentIndex());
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

TEST_F(GridTest, TakesNumbersWithCommas) {
  grid->SetRows(view.get(), {{"COUNT", "Count"}});
  grid->SetEditable(true);
  Type(0, 0, "1,200");
  EXPECT_EQ(grid->model()->index(0, 0).data(), "1200");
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
  for (const auto key : {Qt::Key_Return, Qt::Key_Tab}) QTest::keyClick(QApplication::focusWidget(), key);
  QCoreApplication::processEvents();  // only now does Enter close its cell
  QTest::keyClicks(QApplication::focusWidget(), "1.3.2004");
  EXPECT_TRUE(grid->IsCellOpen());
  QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
  EXPECT_EQ(Lines(), "Rome  24; Oslo  60; L 01/03/2004 0;   ");
}
