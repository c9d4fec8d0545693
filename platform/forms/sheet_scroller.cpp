#include "platform/forms/sheet_scroller.h"

SheetScroller::SheetScroller(QWidget* sheet, QWidget* second) {
  auto* both = new QWidget;
  sheets_ = new QBoxLayout(QBoxLayout::LeftToRight, both);
  sheets_->setContentsMargins(0, 0, 0, 0);
  sheets_->addWidget(sheet, 1);
  if (second) sheets_->addWidget(second);
  setFrameShape(NoFrame);
  setFocusPolicy(Qt::NoFocus);
  setWidgetResizable(true);
  setWidget(both);
  // The window's own colour shows through.
  both->setAutoFillBackground(false);
  viewport()->setAutoFillBackground(false);
}

QSize SheetScroller::sizeHint() const { return widget()->sizeHint() + QSize(BarWidth(), 0); }

bool SheetScroller::event(QEvent* event) {
  if (event->type() == QEvent::Resize || event->type() == QEvent::LayoutRequest) Arrange();
  return QScrollArea::event(event);
}

void SheetScroller::Arrange() {
  if (sheets_->count() < 2) return;
  const auto widthOf = [this](int sheet) { return sheets_->itemAt(sheet)->minimumSize().width(); };
  const bool isShort = width() < widthOf(0) + std::max(sheets_->spacing(), 0) + widthOf(1) + BarWidth();
  sheets_->setDirection(isShort ? QBoxLayout::TopToBottom : QBoxLayout::LeftToRight);
  sheets_->setStretch(0, !isShort);
  sheets_->setStretch(1, isShort);
}
