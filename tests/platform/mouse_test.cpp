/*
 * Checks the mouse rules for the whole application with clicks and wheel turns on live widgets.
 * The fixture puts the rules on qApp, stacks controls in one window and logs the captions of
 * pressed buttons in clicked. Several tests hide or open something between the two halves of a
 * double click, so that the second half would land on another control. Others look at what a click
 * beside an open list, or the wheel over a control, does to focus, selection and scrolling.
 */
#include "platform/forms/mouse.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

namespace {

struct MouseTest : testing::Test {
  MouseRules rules{qApp};
  // Stands before lines, whose layout is built on it and belongs to it.
  QWidget window;
  QVBoxLayout* lines = new QVBoxLayout(&window);
  QStringList clicked;

  // A button made here is not in the layout. The caller either hands it to Place or gives it a
  // size itself, as for buttons that lie on top of each other.
  QPushButton* Button(const QString& caption, QWidget* parent) {
    auto* button = new QPushButton(caption, parent);
    QObject::connect(button, &QPushButton::clicked, button, [this, caption] { clicked << caption; });
    return button;
  }
  template <class Control>
  Control* Place(Control* control) {
    lines->addWidget(control);
    return control;
  }
  /// A click as a screen sends it: Qt finds out what it hits, and whether it is the second of two.
  void Click(const QWidget* control, int times = 1) {
    // The event goes to the native window, so the place is counted from its corner. There is no
    // window handle until the window is shown, so show() has to come before the first click.
    const QPoint place = control->mapTo(control->window(), control->rect().center());
    QWindow* shown = control->window()->windowHandle();
    times == 1 ? QTest::mouseClick(shown, Qt::LeftButton, {}, place)
               : QTest::mouseDClick(shown, Qt::LeftButton, {}, place);
  }
};

}  // namespace

TEST_F(MouseTest, ADoubleClickCountsOnlyForWhatItsFirstHalfHit) {
  auto* next = Place(Button("Next", &window));
  auto* place = Place(new QWidget);
  place->setFixedSize(100, 40);
  Button("Cancel", place)->resize(place->size());
  // Made after Cancel and just as large, so it covers it. Once OK hides itself, the second half of
  // the double click would fall on Cancel.
  auto* ok = Button("OK", place);
  ok->resize(place->size());
  QDialog question(&window);
  Button("Yes", &question)->resize(400, 400);
  auto* remove = Place(Button("Delete", &window));
  QObject::connect(ok, &QPushButton::clicked, ok, &QWidget::hide);
  QObject::connect(remove, &QPushButton::clicked, &question, &QDialog::open);
  window.show();

  Click(next, 2);
  // Taking the log out empties it, so the next step is judged on its own clicks.
  EXPECT_EQ(std::exchange(clicked, {}), QStringList({"Next", "Next"}));
  Click(ok, 2);
  EXPECT_EQ(std::exchange(clicked, {}), QStringList("OK"));
  Click(place);
  EXPECT_EQ(std::exchange(clicked, {}), QStringList("Cancel")) << "a click of its own";
  // Puts the dialog with its large Yes button over the window, where the second half of the double
  // click on Delete will land.
  question.move(window.pos());
  Click(remove, 2);
  EXPECT_TRUE(question.isVisible());
  EXPECT_EQ(clicked, QStringList("Delete"));
}

TEST_F(MouseTest, AClickAfterTheWheelIsOneOfItsOwn) {
  auto* before = Place(new QLineEdit);
  auto* place = Place(new QWidget);
  auto* field = new QLineEdit("Murphy", place);
  auto* above = Button("Above", place);
  // Without this the button could take the focus and pass it on when it hides, and the field would
  // have it without being clicked.
  above->setFocusPolicy(Qt::NoFocus);
  for (QWidget* one : QWidgetList{place, field, above}) one->setFixedSize(40, 40);
  QObject::connect(above, &QPushButton::clicked, above, [&] {
    above->hide();
    // One notch of the wheel, 120 units, comes between the two halves. The second half must then
    // reach the field as a single click, which gives it the focus but doesn't mark the word
    // "Murphy".
    QWheelEvent turn({}, {}, {}, {0, -120}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(window.windowHandle(), &turn);
  });
  window.show();
  before->setFocus();
  Click(above, 2);
  EXPECT_EQ(window.focusWidget(), field);
  EXPECT_EQ(field->selectedText(), QString()) << "as a double click does";
}

TEST_F(MouseTest, ADoubleClickOpensAList) {
  auto* list = Place(new QComboBox);
  list->addItems({"1", "2", "3"});
  window.show();
  // The first half opens the list; the second must not close it again.
  Click(list, 2);
  EXPECT_TRUE(list->view()->isVisible());
  Click(list);
  EXPECT_FALSE(list->view()->isVisible()) << "a click of its own";
}

TEST_F(MouseTest, AClickBesideAnOpenListCountsForWhatItHits) {
  auto* field = Place(new QLineEdit);
  auto* list = Place(new QComboBox);
  for (int i = 0; i < 100; ++i) list->addItem(QString::number(i));
  list->setMaxVisibleItems(3);
  auto* other = Place(new QComboBox);
  other->addItem("Other");
  // The long caption makes sure that the middle of the box, where Click aims, lies on its text.
  auto* tick = Place(new QCheckBox(QString(80, 'x')));
  window.resize(300, 700);
  window.move(0, 0);
  window.show();
  const auto open = [&] {
    list->setCurrentIndex(50);
    list->setFocus();
    list->showPopup();
    return list->view()->isVisible();
  };
  ASSERT_TRUE(open());
  Click(list);
  EXPECT_FALSE(list->view()->isVisible());
  EXPECT_EQ(list->currentIndex(), 50);

  // One click has to close the list and also work on the control it hits. The other list comes
  // last because it stays open, which is checked after the loop.
  for (QWidget* beside : QWidgetList{field, tick, other}) {
    ASSERT_TRUE(open());
    Click(beside);
    EXPECT_FALSE(list->view()->isVisible());
    EXPECT_EQ(window.focusWidget(), beside) << beside->metaObject()->className();
  }
  EXPECT_TRUE(tick->isChecked());
  EXPECT_TRUE(other->view()->isVisible());
  other->hidePopup();

  field->setText("3600");
  ASSERT_TRUE(open());
  // The drag starts right of the short text and ends at the left edge of the field, so it passes
  // over all of "3600". If the press were used up by closing the list, nothing would be marked.
  const QPoint start = field->mapTo(&window, field->rect().center()),
               end(start.x() - field->width() / 2 + 1, start.y());
  QTest::mousePress(window.windowHandle(), Qt::LeftButton, {}, start);
  QTest::mouseRelease(window.windowHandle(), Qt::LeftButton, {}, end);
  EXPECT_EQ(field->selectedText(), "3600") << "what is typed takes the place of what is marked";
}

TEST_F(MouseTest, TheWheelScrollsTheWindowAndLeavesListsAndFocusAlone) {
  auto* area = Place(new QScrollArea);
  auto* sheet = new QWidget;
  auto* onSheet = new QVBoxLayout(sheet);
  auto* field = new QLineEdit;
  auto* note = new QPlainTextEdit;
  auto *pickList = new QComboBox, *typedList = new QComboBox;
  typedList->setEditable(true);
  for (QWidget* control : QWidgetList{field, pickList, typedList, note}) onSheet->addWidget(control);
  for (QComboBox* list : {pickList, typedList}) list->addItems({"1", "2", "3"});
  // Higher than the window, so that there is something to scroll.
  sheet->setMinimumHeight(2000);
  area->setWidget(sheet);
  window.show();
  field->setFocus();
  // For the editable list the wheel is turned over its inner line edit, which is the widget that
  // lies under the mouse there.
  for (QWidget* control : QWidgetList{pickList, typedList->lineEdit(), note}) {
    const int before = area->verticalScrollBar()->value();
    const QPointF place = control->rect().center();
    QWheelEvent turn(place, control->mapToGlobal(place), {}, {0, -120}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
    // Qt gives focus for a wheel turn only if the event comes from the window system, so this one
    // is marked as such. sendEvent would clear the mark again, hence the direct call of notify.
    QSpontaneKeyEvent::setSpontaneous(&turn);
    qApp->notify(control, &turn);
    EXPECT_GT(area->verticalScrollBar()->value(), before) << control->metaObject()->className();
    EXPECT_EQ(window.focusWidget(), field);
  }
  // Both lists still stand on their first entry, "1".
  EXPECT_EQ(pickList->currentText() + typedList->currentText(), "11");
}
