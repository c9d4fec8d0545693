#include "platform/forms/sheet_scroller.h"

SheetScroller::SheetScroller(QWidget* sheet, QWidget* parent) : QScrollArea(parent) {
  setFrameShape(NoFrame);
  setFocusPolicy(Qt::NoFocus);
  setWidgetResizable(true);
  setWidget(sheet);
  // The window's own colour shows through.
  sheet->setAutoFillBackground(false);
  viewport()->setAutoFillBackground(false);
  connect(qApp, &QApplication::focusChanged, sheet, [this, sheet](QWidget*, QWidget* now) {
    if (sheet->isAncestorOf(now)) ensureWidgetVisible(now, 0, 0);
  });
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
