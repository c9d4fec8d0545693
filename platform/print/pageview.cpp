/*
 * Shows the pages of a document one under another and scrolls through them. Arrange turns the page
 * sizes and the current scale into the top of each page in pixels and sets the scroll bars from
 * them; painting, finding the current page and going to a page all read those tops. A change of
 * document, zoom or window size therefore has to run through Arrange.
 */
#include "platform/print/pageview.h"

#include "platform/print/painting.h"

namespace {
constexpr int kGap = 14;  // around each page
}

PageView::PageView(QWidget* parent) : QAbstractScrollArea(parent) {
  setFocusPolicy(Qt::StrongFocus);
  connect(verticalScrollBar(), &QScrollBar::valueChanged, this, &PageView::PageChanged);
}

// Only the pointer is kept, so the document must live as long as it is shown. Null leaves the
// background alone.
void PageView::Show(const PrintDocument* document) {
  document_ = document;
  Arrange();
  verticalScrollBar()->setValue(0);
  emit PageChanged();
}

void PageView::SetZoom(int zoom) {
  // Asked before the change, because the same scroll position means another page at another scale.
  const int page = Page();
  zoom_ = zoom;
  Arrange();
  GoToPage(page);
}

double PageView::Scale() const {
  const double screen = logicalDpiX() / 72.0;
  if (zoom_ > 0) return screen * zoom_ / 100;
  if (!document_ || document_->pages.empty()) return screen;
  const QSizeF page = document_->pages[Page() - 1].size;
  // The scroll bar's room is left free always, or it would come and go with the size.
  const double width = maximumViewportSize().width() - verticalScrollBar()->sizeHint().width() - 2 * kGap;
  const double height = maximumViewportSize().height() - 2 * kGap;
  const double fit = width / page.width();
  // Only the fitted sizes are held between 10 and 250 per cent.
  return std::clamp(zoom_ == FitWidth ? fit : std::min(fit, height / page.height()), screen / 10, screen * 2.5);
}

// At 96 dots per inch a scale of 2 gives 2 * 7200 / 96 = 150.
int PageView::Percent() const { return qRound(Scale() * 7200 / logicalDpiX()); }

void PageView::Arrange() {
  const double scale = Scale();
  std::vector<int> tops;
  int top = kGap, width = 0;
  for (const PrintPage& page : document_ ? document_->pages : std::vector<PrintPage>()) {
    tops.push_back(top);
    top += qRound(page.size.height() * scale) + kGap;
    width = std::max(width, qRound(page.size.width() * scale) + 2 * kGap);
  }
  // Two pages 1000 pixels high give 14, 1028 and 2042; the last is the height of it all.
  tops.push_back(top);
  tops_ = std::move(tops);
  const QSize room = viewport()->size();
  verticalScrollBar()->setRange(0, std::max(0, top - room.height()));
  verticalScrollBar()->setPageStep(room.height());
  verticalScrollBar()->setSingleStep(40);
  horizontalScrollBar()->setRange(0, std::max(0, width - room.width()));
  horizontalScrollBar()->setPageStep(room.width());
  viewport()->update();
}

int PageView::Page() const {
  if (tops_.size() < 2) return 1;
  // Looks at the middle of the window, but no lower than half of the second top, so that page 1
  // counts as current at the very start even when several pages are in sight.
  const int middle = verticalScrollBar()->value() + std::min(viewport()->height(), tops_[1]) / 2;
  const auto after = std::upper_bound(tops_.begin(), tops_.end() - 1, middle);
  return std::max(1, int(after - tops_.begin()));
}

void PageView::GoToPage(int page) {
  if (tops_.size() < 2) return;
  verticalScrollBar()->setValue(tops_[std::clamp(page, 1, int(tops_.size()) - 1) - 1] - kGap);
  // The scroll bar stays silent when its value does not change, though the per cent may have.
  emit PageChanged();
}

void PageView::paintEvent(QPaintEvent*) {
  QPainter painter(viewport());
  painter.fillRect(viewport()->rect(), QColor(120, 124, 130));
  if (!document_) return;
  const double scale = Scale();
  for (size_t i = 0; i < document_->pages.size(); ++i) {
    const PrintPage& page = document_->pages[i];
    const QSize size = (page.size * scale).toSize();
    const int left = horizontalScrollBar()->maximum() > 0 ? kGap - horizontalScrollBar()->value()
                                                          : (viewport()->width() - size.width()) / 2;
    const QRect paper(QPoint(left, tops_[i] - verticalScrollBar()->value()), size);
    if (!paper.intersects(viewport()->rect())) continue;
    painter.fillRect(paper.translated(2, 2), QColor(80, 83, 88));
    painter.fillRect(paper, Qt::white);
    painter.save();
    painter.translate(paper.topLeft());
    PaintPage(painter, page, scale);
    painter.restore();
  }
}

// Fitted zooms depend on the window, and this way the current page is kept as well.
void PageView::resizeEvent(QResizeEvent*) { SetZoom(zoom_); }

void PageView::keyPressEvent(QKeyEvent* event) {
  switch (event->key()) {
    case Qt::Key_Home:
      return GoToPage(1);
    case Qt::Key_End:
      return GoToPage(int(tops_.size()) - 1);
    default:
      QAbstractScrollArea::keyPressEvent(event);
  }
}
