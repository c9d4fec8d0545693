/*
 * Walks the tree of child widgets and compares what Qt reports about them: mnemonics in captions,
 * accessible names and minimum sizes. An empty list means that nothing was found. SharedLetters
 * and NamelessFields look at hidden pages as they are, whereas sizes count only on view, so
 * SqueezedControls turns each page, lets the layouts settle and calls itself for what the page
 * holds.
 */
#include "tests/shell/window_faults.h"

namespace {

struct Caption {
  QString text;
  const QWidget* control;
};

// A label counts only with a buddy, since its mnemonic does nothing without one. Tab bars and menu
// bars give a caption for each entry, other widgets an empty list.
QStringList CaptionsOf(const QWidget* control) {
  if (const auto* button = qobject_cast<const QAbstractButton*>(control)) return {button->text()};
  if (const auto* box = qobject_cast<const QGroupBox*>(control)) return {box->title()};
  if (const auto* label = qobject_cast<const QLabel*>(control); label && label->buddy()) return {label->text()};
  QStringList captions;
  if (const auto* tabs = qobject_cast<const QTabBar*>(control)) {
    for (int tab = 0; tab < tabs->count(); ++tab) captions << tabs->tabText(tab);
  }
  if (qobject_cast<const QMenuBar*>(control)) {
    for (const QAction* menu : control->actions()) captions << menu->text();
  }
  return captions;
}

// Climbs from one control to the nearest widget that also holds the other. If that is a stack,
// they sit on different pages and are not seen together; two buttons on the same page meet at the
// page or below it, which gives false.
bool AreOnDifferentPages(const QWidget* one, const QWidget* other) {
  while (one && !one->isAncestorOf(other)) one = one->parentWidget();
  return qobject_cast<const QStackedWidget*>(one);
}

/// Layouts follow one another from the inside out, each at a turn of the event loop.
void LetLayoutsSettle() {
  for (int depth = 0; depth < 8; ++depth) QCoreApplication::sendPostedEvents(nullptr, QEvent::LayoutRequest);
}

QStringList SqueezedOnView(const QWidget& sheet) {
  LetLayoutsSettle();
  QStringList squeezed;
  for (const QWidget* control : sheet.findChildren<QWidget*>()) {
    const bool isField = control->inherits("QLineEdit") || control->inherits("QComboBox");  // their text scrolls
    const bool isCaption = control->inherits("QAbstractButton") || control->inherits("QLabel");
    const QLayout* layout = control->parentWidget()->layout();
    if (!control->isVisible() || !layout || !(isField || isCaption)) continue;
    QSize least = control->minimumSizeHint();
    // Wrapped text needs more height the narrower it is, so the height is taken for the width the
    // control really has.
    if (control->hasHeightForWidth()) least.setHeight(control->heightForWidth(control->width()));
    // A field may be narrower than its hint but not lower. At 80 x 20 with a least size of 95 x
    // 16, a label is reported and a line edit is not.
    if (control->height() >= least.height() && (isField || control->width() >= least.width())) continue;
    squeezed << QString("%1 \"%2\" has %3 x %4 of %5 x %6")
                    .arg(control->objectName(), CaptionsOf(control).value(0))
                    .arg(control->width())
                    .arg(control->height())
                    .arg(least.width())
                    .arg(least.height());
  }
  return squeezed;
}

}  // namespace

QStringList SharedLetters(QWidget& window) {
  QList<QWidget*> controls = window.findChildren<QWidget*>();
  if (const auto* main = qobject_cast<QMainWindow*>(window.window())) controls << main->menuBar();
  QStringList shared;
  QMultiHash<QKeySequence, Caption> taken;
  for (const QWidget* control : controls) {
    for (const QString& text : CaptionsOf(control)) {
      const QKeySequence letter = QKeySequence::mnemonic(text);
      if (letter.isEmpty()) continue;
      // Compared before it is inserted, so a caption never clashes with itself. Three captions
      // with one letter on the same page give three sentences, one for each pair.
      for (const Caption& other : taken.values(letter)) {
        if (!AreOnDifferentPages(control, other.control)) shared << other.text + " and " + text + " share a letter";
      }
      taken.insert(letter, {text, control});
    }
  }
  return shared;
}

QStringList NamelessFields(const QWidget& window) {
  QStringList nameless;
  for (QWidget* field : window.findChildren<QWidget*>()) {
    const bool isPartOfList = field->parentWidget()->inherits("QComboBox");
    const bool isField = field->inherits("QLineEdit") || field->inherits("QPlainTextEdit") ||
                         field->inherits("QComboBox") || field->inherits("QCheckBox");
    if (isField && !isPartOfList && QAccessible::queryAccessibleInterface(field)->text(QAccessible::Name).isEmpty())
      nameless << field->objectName() + " has no name";
  }
  return nameless;
}

QStringList SqueezedControls(QWidget& window) {
  if (window.isAncestorOf(QApplication::focusWidget())) window.setFocus();  // a page that goes would hand it to a field
  QStringList squeezed = SqueezedOnView(window);
  for (QStackedWidget* pages : window.findChildren<QStackedWidget*>()) {
    // A stack on a hidden page is reached by the recursive call, once its page is turned up.
    if (!pages->isVisible()) continue;
    const int before = pages->currentIndex();
    for (int page = 0; page < pages->count(); ++page) {
      pages->setCurrentIndex(page);
      squeezed += SqueezedControls(*pages->widget(page));
    }
    pages->setCurrentIndex(before);
  }
  // A nested stack can be visited both from here and through the page that holds it, which reports
  // the same control twice.
  squeezed.removeDuplicates();
  return squeezed;
}
