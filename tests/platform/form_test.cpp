// Which button Enter presses, also on desktops that have it press whatever has the focus.
#include "platform/forms/form.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

#include "platform/forms/grid.h"
#include "platform/forms/memo.h"

namespace {

/// A control as such a desktop has it: Enter is its own.
template <class Control>
struct Eager : Control {
  using Control::Control;
  // Takes a press of Return before the control sees it and notes it. After such a press, isPressed
  // is still false only if the form has dealt with the key first. The cast is reached only for a
  // key press.
  bool event(QEvent* event) override {
    const bool isMeant = event->type() == QEvent::KeyPress && static_cast<QKeyEvent*>(event)->key() == Qt::Key_Return;
    return isMeant ? (isPressed = true) : Control::event(event);
  }
  bool isPressed = false;
};

// The form owns what Place puts into its layout, so nothing is deleted here. Each button made
// through Button adds its text to clicked when it is pressed.
struct FormTest : testing::Test {
  Form form;
  QVBoxLayout* lines = new QVBoxLayout(&form);
  QStringList clicked;

  FormTest() { form.SetDefaultButton(Button("OK")); }
  template <class Control>
  Control* Place(Control* control) {
    lines->addWidget(control);
    return control;
  }
  QPushButton* Button(const QString& caption) { return Button(new QPushButton(caption)); }
  QPushButton* Button(QPushButton* button) {
    QObject::connect(button, &QPushButton::clicked, &form, [this, button] { clicked << button->text(); });
    return Place(button);
  }
  // Press and release carry the same time stamp. Emptying clicked on return means that each call
  // gives only its own clicks.
  QStringList EnterOn(QWidget* control, bool isHeldDown = false, quint64 moment = 0) {
    control->setFocus();
    for (const auto type : {QEvent::KeyPress, QEvent::KeyRelease}) {
      QKeyEvent enter(type, Qt::Key_Return, Qt::NoModifier, "\r", isHeldDown);
      enter.setTimestamp(moment);
      QApplication::sendEvent(control, &enter);
    }
    return std::exchange(clicked, {});
  }
};

}  // namespace

TEST_F(FormTest, EnterPressesTheDefaultButtonFromWhateverField) {
  auto* box = Place(new Eager<QGroupBox>);
  auto* inBox = new QVBoxLayout(box);
  auto* tick = new Eager<QCheckBox>;
  auto* option = new Eager<QRadioButton>;
  auto* pickList = new Eager<QComboBox>;
  for (QWidget* field : QWidgetList{new QLineEdit, tick, option, pickList}) {
    inBox->addWidget(field);
    form.show();
    EXPECT_EQ(EnterOn(field), QStringList("OK")) << field->metaObject()->className();
    EXPECT_EQ(EnterOn(field, true), QStringList()) << "held down, it counts once";
  }
  EXPECT_FALSE(box->isPressed || tick->isPressed || option->isPressed || pickList->isPressed);

  // From here Enter belongs to the control: a list that can be typed in, a note, which also takes
  // the repeats of a held key as new lines, and a field in a dialog of its own.
  auto* typedList = Place(new Eager<QComboBox>);
  typedList->setEditable(true);
  auto* note = Place(new QPlainTextEdit);
  EXPECT_EQ(EnterOn(note) + EnterOn(note, true), QStringList());
  EXPECT_EQ(note->toPlainText(), "\n\n");
  QDialog dialog(&form);
  auto* tickOfDialog = new Eager<QCheckBox>(&dialog);
  EXPECT_EQ(EnterOn(typedList) + EnterOn(tickOfDialog), QStringList());
  EXPECT_TRUE(typedList->isPressed && tickOfDialog->isPressed);
}

TEST_F(FormTest, EnterPressesAPushButtonWithTheFocusOnce) {
  Button("E-mail");
  Button(MakeButton("bbtnClose", "Close"));  // takes the key itself
  form.show();
  for (auto* button : form.findChildren<QPushButton*>()) {
    EXPECT_EQ(EnterOn(button), QStringList(button->text()));
    EXPECT_EQ(EnterOn(button, true), QStringList());
    // Two presses with time stamp 7 count as one press delivered twice, so the second is dropped,
    // unless another key, here Insert, came between them.
    EXPECT_EQ(EnterOn(button, false, 7).size(), 1);
    EXPECT_EQ(EnterOn(button, false, 7), QStringList()) << "nobody presses a key again in the same moment";
    QTest::keyClick(button, Qt::Key_Insert);
    EXPECT_EQ(EnterOn(button, false, 7).size(), 1) << "a remote desktop may send several keys in one moment";
  }
}

TEST_F(FormTest, EnterThatIsHeldDownAnswersNoQuestion) {
  QMessageBox question(QMessageBox::Question, {}, "Replace it?", QMessageBox::Yes | QMessageBox::No, &form);
  // open returns at once, where exec would wait for an answer and never reach the keys below.
  question.open();
  auto* yes = question.button(QMessageBox::Yes);
  EnterOn(yes, true);
  EXPECT_TRUE(question.isVisible());
  EnterOn(yes);
  EXPECT_EQ(question.result(), QMessageBox::Yes);
}

TEST_F(FormTest, EnterEndsTheEditingOfACellWithAList) {
  struct Lists : QStyledItemDelegate {
    QWidget* createEditor(QWidget* cell, const QStyleOptionViewItem&, const QModelIndex&) const override {
      return new Eager<QComboBox>(cell);
    }
  } lists;
  auto* cells = Place(new QTableWidget(1, 1));
  cells->setItemDelegate(&lists);
  form.show();
  cells->setCurrentCell(0, 0);
  cells->edit(cells->currentIndex());
  const QPointer<Eager<QComboBox>> list = static_cast<Eager<QComboBox>*>(cells->indexWidget(cells->currentIndex()));
  ASSERT_TRUE(list);
  EXPECT_EQ(EnterOn(list), QStringList());
  EXPECT_FALSE(list->isPressed);
  // The view deletes the editor later, through the event loop; the QPointer then turns null.
  EXPECT_TRUE(QTest::qWaitFor([&] { return !list; }, 500));
}

TEST_F(FormTest, ANoteTakesWhatIsCopiedAsTextAndNothingWhenNothingIs) {
  auto* note = Place(new MemoEdit);
  auto* copied = new QMimeData;
  copied->setText("Two\nlines");
  copied->setHtml("<b>Two<br>lines</b>");
  // The empty clipboard comes first: had its paste left anything, the text at the end would be
  // longer. The clipboard takes over each data object, so neither is deleted here.
  for (QMimeData* data : {new QMimeData, copied}) {
    QApplication::clipboard()->setMimeData(data);
    QTest::keySequence(note, QKeySequence::Paste);
  }
  EXPECT_EQ(note->toPlainText(), "Two\nlines");
}
