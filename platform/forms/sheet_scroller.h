#pragma once

/// Scrolls all that is around a control, from the inside out, until it is on view.
void BringOnView(const QWidget* control);
/// From now on the control with the focus comes on view when the keyboard leads there, and when something is typed.
void KeepFocusOnView();

/// Scrolls where the window can't be as large as what it shows, and keeps the control with the focus on view.
class SheetScroller : public QScrollArea {
 public:
  explicit SheetScroller(QWidget* sheet, QWidget* parent = nullptr);
  /// With room for a bar at the right, which else would call for one at the bottom.
  QSize sizeHint() const override { return widget()->sizeHint() + QSize(BarWidth(), 0); }
  int LeastWidth() const { return widget()->minimumSizeHint().width() + BarWidth(); }

 private:
  int BarWidth() const { return style()->pixelMetric(QStyle::PM_ScrollBarExtent); }
};

/// Two sheets side by side, or below one another where the width is short. Each scrolls by itself, so that a long first
/// one never hides the second.
class SheetPair : public QWidget {
 public:
  SheetPair(QWidget* first, QWidget* second);
  QSize sizeHint() const override;

 protected:
  void resizeEvent(QResizeEvent*) override { Arrange(); }
  bool eventFilter(QObject* sheet, QEvent* event) override;

 private:
  void Arrange();

  SheetScroller* first_;
  SheetScroller* second_;
  QFrame* divider_ = new QFrame(this);  // while they stand below one another
};
