#pragma once

/// What the mouse does in every window of a program, beyond Qt's own ways:
/// A double click counts only for the control that its first half hit, not for one that has come up in its place.
class MouseRules : public QObject {
 public:
  explicit MouseRules(QApplication* application);

 private:
  bool eventFilter(QObject* receiver, QEvent* event) override;
  /// Whether a press is one of several in quick succession, the first of which hit another control.
  bool BelongsElsewhere(const QMouseEvent* press);

  QPointer<QWidget> hit_;  // by the first of several presses
  QPointF place_;
  quint64 time_ = 0;
};
