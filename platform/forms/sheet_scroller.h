#pragma once

/// Scrolls where the window can't be as large as what it shows.
class SheetScroller : public QScrollArea {
 public:
  /// A second sheet stands at the right of the first, or below it where the width is short.
  explicit SheetScroller(QWidget* sheet, QWidget* second = nullptr);
  QSize sizeHint() const override;

 protected:
  bool event(QEvent* event) override;

 private:
  void Arrange();
  int BarWidth() const { return style()->pixelMetric(QStyle::PM_ScrollBarExtent); }

  QBoxLayout* sheets_;
};
