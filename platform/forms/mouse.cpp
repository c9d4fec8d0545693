#include "platform/forms/mouse.h"

MouseRules::MouseRules(QApplication* application) : QObject(application) { application->installEventFilter(this); }

bool MouseRules::eventFilter(QObject* receiver, QEvent* event) {
  const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick;
  return isPress && receiver->isWindowType() && BelongsElsewhere(static_cast<QMouseEvent*>(event));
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
