#include "platform/forms/mouse.h"

namespace {

/// How many entries an open list shows where nobody has said otherwise.
constexpr int kShown = 20, kShownByQt = 10;

struct ListsBelow : QProxyStyle {
  using QProxyStyle::QProxyStyle;
  int styleHint(StyleHint hint, const QStyleOption* option, const QWidget* widget,
                QStyleHintReturn* more) const override {
    return hint == SH_ComboBox_Popup ? 0 : QProxyStyle::styleHint(hint, option, widget, more);
  }
  /// Below, a list would be as narrow as its control, and cut off what it offers.
  QRect subControlRect(ComplexControl control, const QStyleOptionComplex* option, SubControl part,
                       const QWidget* widget) const override {
    QRect place = QProxyStyle::subControlRect(control, option, part, widget);
    const auto* list = part == SC_ComboBoxListBoxPopup ? qobject_cast<const QComboBox*>(widget) : nullptr;
    if (list)
      place.setWidth(std::max(place.width(), list->view()->sizeHintForColumn(0) + pixelMetric(PM_ScrollBarExtent)));
    return place;
  }
};

void Prepare(QWidget* control) {
  if (control->focusPolicy() == Qt::WheelFocus) control->setFocusPolicy(Qt::StrongFocus);
  auto* list = qobject_cast<QComboBox*>(control);
  if (list && list->maxVisibleItems() == kShownByQt) list->setMaxVisibleItems(kShown);
}

/// Has what lies under the mouse take a whole click, whose release this is: text between its ends is marked.
void Click(const QPointer<QWindow>& window, const QPointF& pressed, const QMouseEvent* release) {
  const QPointF letGo = release->globalPosition();
  const Qt::MouseButton button = release->button();
  const std::tuple<QEvent::Type, QPointF, Qt::MouseButton, Qt::MouseButtons> kParts[] = {
      {QEvent::MouseMove, pressed, Qt::NoButton, Qt::NoButton},  // a title bar acts only where it has seen the mouse
      {QEvent::MouseButtonPress, pressed, button, button},
      {QEvent::MouseMove, letGo, Qt::NoButton, button},
      {QEvent::MouseButtonRelease, letGo, button, Qt::NoButton},
  };
  for (const auto& [type, place, changed, held] : kParts) {
    if (!window) return;
    const QPointF inWindow = window->mapFromGlobal(place);
    QMouseEvent part(type, inWindow, inWindow, place, changed, held, release->modifiers(), release->pointingDevice());
    part.setTimestamp(release->timestamp());
    QApplication::sendEvent(window, &part);
  }
}

}  // namespace

MouseRules::MouseRules(QApplication* application) : QObject(application) {
  application->installEventFilter(this);
  QApplication::setStyle(new ListsBelow(QApplication::style()));
}

bool MouseRules::eventFilter(QObject* receiver, QEvent* event) {
  const QEvent::Type type = event->type();
  if (type == QEvent::MouseButtonPress || type == QEvent::MouseButtonDblClick || type == QEvent::MouseButtonRelease) {
    const auto* click = static_cast<QMouseEvent*>(event);
    if (qobject_cast<QWindow*>(receiver)) return FilterWindow(click);
    auto* entries = receiver->inherits("QComboBoxPrivateContainer") ? static_cast<QWidget*>(receiver) : nullptr;
    const bool isBeside = entries && !entries->rect().contains(click->position().toPoint());
    if (!isBeside || type == QEvent::MouseButtonRelease) return false;
    if (!isRepeated_) CloseList(entries, click);
    return true;
  }
  if (type == QEvent::Polish && receiver->isWidgetType()) Prepare(static_cast<QWidget*>(receiver));
  if (type == QEvent::Wheel) QApplication::setDoubleClickInterval(0);  // the next click is one of its own
  if (type != QEvent::Wheel || !qobject_cast<QComboBox*>(receiver)) return false;
  event->ignore();  // the window scrolls
  return true;
}

bool MouseRules::FilterWindow(const QMouseEvent* event) {
  const QPointer<QWidget> beside = std::exchange(beside_, nullptr);
  if (event->type() != QEvent::MouseButtonRelease) return BelongsElsewhere(event);
  if (!beside) return false;
  if (QApplication::widgetAt(event->globalPosition().toPoint()) == beside) {
    beside->window()->activateWindow();
    Click(beside->window()->windowHandle(), pressed_, event);
  }
  return true;
}

bool MouseRules::BelongsElsewhere(const QMouseEvent* press) {
  const QStyleHints* hints = QGuiApplication::styleHints();
  const QPointF place = press->globalPosition();
  const quint64 passed = press->timestamp() - std::exchange(time_, press->timestamp());
  const bool isSamePlace = (place - place_).manhattanLength() <= hints->mouseDoubleClickDistance();
  QWidget* hit = QApplication::widgetAt(place.toPoint());
  isRepeated_ = passed < quint64(hints->mouseDoubleClickInterval()) && isSamePlace;
  QApplication::setDoubleClickInterval(-1);  // the desktop's own again
  if (!isRepeated_) {
    hit_ = hit;
    place_ = place;
  }
  return hit != hit_ && !QApplication::activePopupWidget();
}

/// The click goes on to what it hits, unless that is the list's own control. It does so when it is whole: the mouse is
/// the list's until the button is let go.
void MouseRules::CloseList(QWidget* entries, const QMouseEvent* press) {
  auto* list = static_cast<QComboBox*>(entries->parentWidget());
  entries->setAttribute(Qt::WA_NoMouseReplay);  // on some platforms Qt would pass it on as well
  list->hidePopup();
  QWidget* hit = QApplication::widgetAt(press->globalPosition().toPoint());
  const QWidget* modal = QApplication::activeModalWidget();
  const bool isOwn = hit == list || list->isAncestorOf(hit);
  if (hit && !isOwn && (!modal || hit->window() == modal)) beside_ = hit;
  pressed_ = press->globalPosition();
}
