#include "platform/forms/mouse.h"

#include <gtest/gtest.h>

#include <QtTest/QTest>

namespace {

struct MouseTest : testing::Test {
  MouseRules rules{qApp};
  QWidget window;
  QVBoxLayout* lines = new QVBoxLayout(&window);
  QStringList clicked;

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
  auto* ok = Button("OK", place);
  ok->resize(place->size());
  QDialog question(&window);
  Button("Yes", &question)->resize(400, 400);
  auto* remove = Place(Button("Delete", &window));
  QObject::connect(ok, &QPushButton::clicked, ok, &QWidget::hide);
  QObject::connect(remove, &QPushButton::clicked, &question, &QDialog::open);
  window.show();

  Click(next, 2);
  EXPECT_EQ(std::exchange(clicked, {}), QStringList({"Next", "Next"}));
  Click(ok, 2);
  EXPECT_EQ(std::exchange(clicked, {}), QStringList("OK"));
  Click(place);
  EXPECT_EQ(std::exchange(clicked, {}), QStringList("Cancel")) << "a click of its own";
  question.move(window.pos());
  Click(remove, 2);
  EXPECT_TRUE(question.isVisible());
  EXPECT_EQ(clicked, QStringList("Delete"));
}
