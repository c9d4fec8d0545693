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

/// Has a window take part of a click as if it had come there.
void PassTo(QWindow* window, const QMouseEvent* part, QEvent::Type type) {
  const QPointF place = part->globalPosition(), inWindow = window->mapFromGlobal(place);
  const bool isPart = type != QEvent::MouseMove;
  QMouseEvent passed(type, inWindow, inWindow, place, isPart ? part->button() : Qt::NoButton,
                     isPart ? part->buttons() : Qt::NoButton, part->modifiers(), part->pointingDevice());
  passed.setTimestamp(part->timestamp());
  QApplication::sendEvent(window, &passed);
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
    if (auto* window = qobject_cast<QWindow*>(receiver)) return FilterWindow(window, click);
    auto* entries = receiver->inherits("QComboBoxPrivateContainer") ? static_cast<QWidget*>(receiver) : nullptr;
    const bool isBeside = entries && !entries->rect().contains(click->position().toPoint());
    if (!isBeside || type == QEvent::MouseButtonRelease) return false;
    CloseList(entries, click);
    return true;
  }
  if (type == QEvent::Polish && receiver->isWidgetType()) Prepare(static_cast<QWidget*>(receiver));
  if (type != QEvent::Wheel || !qobject_cast<QComboBox*>(receiver)) return false;
  event->ignore();  // the window scrolls
  return true;
}

bool MouseRules::FilterWindow(QWindow* window, const QMouseEvent* event) {
  QWindow* passedTo = std::exchange(passedTo_, nullptr);
  if (event->type() != QEvent::MouseButtonRelease) return BelongsElsewhere(event);
  if (passedTo && !QApplication::activePopupWidget()) passedTo->setMouseGrabEnabled(false);
  // The release of a fast click still comes to the list that its press has closed.
  if (!passedTo || passedTo == window) return false;
  PassTo(passedTo, event, QEvent::MouseButtonRelease);
  return true;
}

bool MouseRules::BelongsElsewhere(const QMouseEvent* press) {
  const QStyleHints* hints = QGuiApplication::styleHints();
  const QPointF place = press->globalPosition();
  const quint64 passed = press->timestamp() - std::exchange(time_, press->timestamp());
  const bool isSamePlace = (place - place_).manhattanLength() <= hints->mouseDoubleClickDistance();
  QWidget* hit = QApplication::widgetAt(place.toPoint());
  if (passed >= quint64(hints->mouseDoubleClickInterval()) || !isSamePlace) {
    hit_ = hit;
    place_ = place;
  }
  return hit != hit_ && !QApplication::activePopupWidget();
}

/// The press goes on to what it hits, unless that is the list's own control.
void MouseRules::CloseList(QWidget* entries, const QMouseEvent* press) {
  auto* list = static_cast<QComboBox*>(entries->parentWidget());
  entries->setAttribute(Qt::WA_NoMouseReplay);  // on some platforms Qt would pass it on as well
  list->hidePopup();
  const QWidget* hit = QApplication::widgetAt(press->globalPosition().toPoint());
  const QWidget* modal = QApplication::activeModalWidget();
  if (!hit || hit == list || list->isAncestorOf(hit) || (modal && hit->window() != modal)) return;
  if (!hit->isActiveWindow()) hit->window()->activateWindow();
  const QPointer<QWindow> window = hit->window()->windowHandle();
  PassTo(window, press, QEvent::MouseMove);  // a title bar acts only where it has seen the mouse
  PassTo(window, press, QEvent::MouseButtonPress);
  if (!window || !QGuiApplication::mouseButtons()) return;
  if (!QApplication::activePopupWidget()) window->setMouseGrabEnabled(true);  // let go outside, it counts, too
  passedTo_ = window;
}
