/*
 * Works a form by simulated mouse and key events and reads back what its controls show, or what
 * the tables hold. Clicks, typing and choices find their target through Control, and entries move
 * the focus there first, as a user does on the way to a field.
 */
#include "tests/support/window_fixture.h"

#include <QtTest/QTest>

#include "platform/forms/fieldset.h"

void WindowFixture::Close() {
  window->Close();
  // A form that deletes itself later is deleted here: processEvents alone leaves deferred deletes
  // waiting when no event loop runs.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

QWidget* WindowFixture::Control(const QString& name) {
  // A control's own name comes first; only then is the name looked up as a column.
  if (auto* control = window->findChild<QWidget*>(name)) return control;
  return window->findChild<FieldSet*>()->Control(name);
}

void WindowFixture::Click(const QString& button) {
  QWidget* found = Control(button);
  for (auto* one : window->findChildren<QPushButton*>(button)) {
    // Panels may share a button name. The last visible one is taken, or what Control found if none
    // is visible.
    if (one->isVisible()) found = one;  // every panel has its OK
  }
  QTest::mouseClick(found, Qt::LeftButton);
  QCoreApplication::processEvents();
}

void WindowFixture::Type(const QString& field, const QString& text) {
  QWidget* control = Control(field);
  control->setFocus(Qt::TabFocusReason);
  if (auto* edit = qobject_cast<QLineEdit*>(control)) edit->selectAll();
  // Only an editable list has a line edit; for others it is null, so use Choose there.
  if (auto* list = qobject_cast<QComboBox*>(control)) list->lineEdit()->selectAll();
  if (auto* memo = qobject_cast<QPlainTextEdit*>(control)) memo->selectAll();
  // Typing no text sends no keys, so Delete has to empty the selected field.
  if (text.isEmpty()) QTest::keyClick(control, Qt::Key_Delete);
  QTest::keyClicks(control, text);
}

void WindowFixture::Tick(const QString& field) {
  Control(field)->setFocus(Qt::TabFocusReason);
  QTest::keyClick(Control(field), Qt::Key_Space);
}

void WindowFixture::Choose(const QString& field, const QString& caption) {
  Control(field)->setFocus(Qt::TabFocusReason);
  if (auto* list = qobject_cast<QComboBox*>(Control(field))) {
    const int place = list->findText(caption);
    if (place < 0) throw std::runtime_error((field + " doesn't offer " + caption).toStdString());
    list->setCurrentIndex(place);
    // Qt sends activated only when a user picks an entry, not for setCurrentIndex.
    emit list->activated(place);
    return;
  }
  for (QAbstractButton* button : Control(field)->findChildren<QAbstractButton*>()) {
    if (button->text().remove('&') == caption) return QTest::keyClick(button, Qt::Key_Space);
  }
  throw std::runtime_error((field + " doesn't offer " + caption).toStdString());
}

void WindowFixture::Press(Qt::Key key) { QTest::keyClick(QApplication::focusWidget(), key); }

QString WindowFixture::Shown(const QString& field) {
  QWidget* control = Control(field);
  if (auto* edit = qobject_cast<QLineEdit*>(control)) return edit->text();
  if (auto* memo = qobject_cast<QPlainTextEdit*>(control)) return memo->toPlainText();
  if (auto* tick = qobject_cast<QCheckBox*>(control)) return tick->isChecked() ? "Y" : "N";
  if (auto* label = qobject_cast<QLabel*>(control)) return label->text();
  if (auto* list = qobject_cast<QComboBox*>(control))
    return list->currentIndex() < 0 && !list->isEditable() ? list->placeholderText() : list->currentText();
  for (QAbstractButton* button : control->findChildren<QAbstractButton*>()) {
    if (button->isChecked()) return button->text().remove('&');
  }
  return {};
}

std::vector<Row> WindowFixture::RowsOf(const QString& table) {
  // This reads the tables and not the form, so entries that aren't saved yet don't show.
  View view(Database::At(folder), table);
  view.Restrict({{"REF_NO", refNo}, {"YEAR", taxYear}});
  view.Open();
  std::vector<Row> rows;
  for (int i = 0; i < view.RowCount(); ++i) rows.push_back(view.RowAt(i));
  return rows;
}

void WindowFixture::Picture(const QString& file) {
  QCoreApplication::processEvents();
  window->grab().save(file);
}
