#pragma once

/// What the mouse does in every window of a program, beyond Qt's own ways:
/// A double click counts only for the control that its first half hit, not for one that has come up in its place.
/// A drop-down list opens below its control, and a second click there closes it, but not that of a double click. A
/// click beside an open list closes it and counts for what it hits. The wheel changes no closed list, and never moves
/// the focus.
class MouseRules : public QObject {
 public:
  explicit MouseRules(QApplication* application);

 private:
  bool eventFilter(QObject* receiver, QEvent* event) override;
  bool FilterWindow(const QMouseEvent* event);
  /// Whether a press is one of several in quick succession, the first of which hit another control.
  bool BelongsElsewhere(const QMouseEvent* press);
  void CloseList(QWidget* entries, const QMouseEvent* press);

  QPointer<QWidget> hit_;  // by the first of several presses
  QPointF place_;
  quint64 time_ = 0;
  bool isRepeated_ = false;   // whether the last press was another than the first
  QPointer<QWidget> beside_;  // an open list, pressed, and not yet let go
  QPointF pressed_;           // and where
};
