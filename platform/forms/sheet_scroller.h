#pragma once

/// Scrolls where the window can't be as large as what it shows.
class SheetScroller : public QScrollArea {
 public:
  explicit SheetScroller(QWidget* sheet) {
    setFrameShape(NoFrame);
    setFocusPolicy(Qt::NoFocus);
    setWidgetResizable(true);
    setWidget(sheet);
    // The window's own colour shows through.
    sheet->setAutoFillBackground(false);
    viewport()->setAutoFillBackground(false);
  }
  QSize sizeHint() const override { return widget()->sizeHint(); }
};
