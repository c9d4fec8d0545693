#include "platform/forms/sheet_scroller.h"

namespace {

/// Moves what lies between `from` and `end` on view, or its end when there is no room for all.
void Scroll(QScrollBar* bar, int from, int end, int room) {
  const int beyond = end - room;
  bar->setValue(bar->value() + (beyond > 0 ? beyond : std::max(beyond, std::min(from, 0))));
}

void ScrollTo(const QAbstractScrollArea* area, const QWidget* sheet, const QWidget* control) {
  const QWidget* view = area->viewport();
  const auto isLarger = [view](const QRect& place) { return place.size().boundedTo(view->size()) != place.size(); };
  QRect place = control->rect();
  if (isLarger(place)) {  // the line or cell that is typed in
    const QVariant cursor = control->inputMethodQuery(Qt::ImCursorRectangle);
    if (cursor == control->QWidget::inputMethodQuery(Qt::ImCursorRectangle)) return;
    place = cursor.toRect();
  }
  place.translate(control->mapTo(view, QPoint()));
  Scroll(area->horizontalScrollBar(), sheet->x(), place.right() + 1, view->width());  // the captions stand at the left
  Scroll(area->verticalScrollBar(), place.top(), place.bottom() + 1, view->height());
}

/// Whether it changes what the control holds. Ctrl or Alt alone may only lead away, the arrows scroll the sheet around
/// a field, and what is copied may go where the pointer is already.
bool IsTyped(const QEvent* event, const QWidget* control) {
  if (event->type() == QEvent::Shortcut) return true;
  if (event->type() == QEvent::InputMethod) {
    const auto* text = static_cast<const QInputMethodEvent*>(event);
    return !text->commitString().isEmpty() || !text->preeditString().isEmpty();
  }
  if (event->type() != QEvent::KeyPress) return false;
  const auto* key = static_cast<const QKeyEvent*>(event);
  const bool isArrow = key->key() >= Qt::Key_Home && key->key() <= Qt::Key_PageDown;
  const bool isForList = qobject_cast<const QComboBox*>(control) && (isArrow || key->key() == Qt::Key_F4);
  const bool isText = !key->text().isEmpty() && !key->matches(QKeySequence::Copy);
  return isForList || isText || key->matches(QKeySequence::Paste);
}

/// Has the control with the focus on view when the keyboard leads there, and when something is typed. What is clicked
/// stays under the pointer, also where the click first brings back the window, and with it the focus.
class FocusFollower : public QObject {
 public:
  FocusFollower() : QObject(qApp) { qApp->installEventFilter(this); }

 private:
  bool eventFilter(QObject* receiver, QEvent* event) override {
    auto* control = qobject_cast<QWidget*>(receiver);
    if (control && event->type() == QEvent::FocusOut && ReasonOf(event) == Qt::ActiveWindowFocusReason)
      control->window()->setProperty(kFocusBefore, QVariant::fromValue(QPointer(control)));
    if (!control || control != QApplication::focusWidget()) return false;
    if (event->type() == QEvent::FocusIn && IsLedTo(control, ReasonOf(event)) && !QApplication::mouseButtons()) {
      const bool mayComeBack = ReasonOf(event) == Qt::OtherFocusReason;  // when the window before it closes
      const auto follow = [mayComeBack] {
        const QWidget* now = QApplication::focusWidget();
        if (!mayComeBack || (now && now->visibleRegion().isEmpty())) BringOnView(now);
      };
      QMetaObject::invokeMethod(this, follow, Qt::QueuedConnection);  // later, when the window is laid out
    }
    if (IsTyped(event, control) && control->visibleRegion().boundingRect() != control->rect()) BringOnView(control);
    return false;
  }

  static Qt::FocusReason ReasonOf(const QEvent* event) { return static_cast<const QFocusEvent*>(event)->reason(); }

  static bool IsLedTo(const QWidget* control, Qt::FocusReason reason) {
    if (qobject_cast<const QMdiSubWindow*>(control)) return false;  // it passes the focus on
    // Behind a message the focus may have gone on.
    if (reason == Qt::ActiveWindowFocusReason)
      return control->window()->property(kFocusBefore).value<QPointer<QWidget>>() != control;
    return reason != Qt::MouseFocusReason && reason != Qt::PopupFocusReason && reason != Qt::MenuBarFocusReason;
  }

  static constexpr char kFocusBefore[] = "focusBefore";  // of a window that has gone behind another one
};

}  // namespace

void BringOnView(const QWidget* control) {
  for (const QWidget* sheet = control; sheet && !sheet->isWindow(); sheet = sheet->parentWidget()) {
    const QWidget* view = sheet->parentWidget();
    auto* area = qobject_cast<QAbstractScrollArea*>(view->parentWidget());
    if (!area || area->viewport() != view) continue;
    auto* list = qobject_cast<QAbstractItemView*>(area);
    if (!list)
      ScrollTo(area, sheet, control);
    else if (!view->rect().contains(sheet->geometry().center()))  // a cell that was clicked stays
      list->scrollTo(list->currentIndex());
  }
}

void KeepFocusOnView() { [[maybe_unused]] static const auto* follower = new FocusFollower; }

SheetScroller::SheetScroller(QWidget* sheet, QWidget* parent) : QScrollArea(parent) {
  setFrameShape(NoFrame);
  setFocusPolicy(Qt::NoFocus);
  setWidgetResizable(true);
  setWidget(sheet);
  // The window's own colour shows through.
  sheet->setAutoFillBackground(false);
  viewport()->setAutoFillBackground(false);
  KeepFocusOnView();
}

SheetPair::SheetPair(QWidget* first, QWidget* second)
    : first_(new SheetScroller(first, this)), second_(new SheetScroller(second, this)) {
  divider_->setFrameStyle(QFrame::HLine | QFrame::Sunken);
  first->installEventFilter(this);
  second->installEventFilter(this);
}

QSize SheetPair::sizeHint() const {
  const QSize first = first_->sizeHint(), second = second_->sizeHint();
  return {first.width() + second.width(), std::max(first.height(), second.height())};
}

bool SheetPair::eventFilter(QObject*, QEvent* event) {
  if (event->type() == QEvent::LayoutRequest) Arrange();  // fields came or went
  return false;
}

void SheetPair::Arrange() {
  const bool isWide = width() >= first_->LeastWidth() + second_->LeastWidth();
  divider_->setVisible(!isWide);
  if (isWide) {
    const int left = std::max(first_->LeastWidth(), width() - second_->sizeHint().width());
    first_->setGeometry(0, 0, left, height());
    second_->setGeometry(left, 0, width() - left, height());
    return;
  }
  const int kept = std::min(second_->sizeHint().height(), height() / 2);
  const int top = std::min(first_->sizeHint().height(), height() - kept);
  constexpr int kGap = 8;
  first_->setGeometry(0, 0, width(), top);
  divider_->setGeometry(0, top, width(), kGap);
  second_->setGeometry(0, top + kGap, width(), height() - top - kGap);
}
