/*
 * Paints finished pages on a screen, a printer or a PDF without laying anything out anew.
 * PaintPage scales the painter so that its helpers draw in kUnits to a point whatever the device
 * is. PaintPages sets up the paper page by page and calls it for each one, and SaveAsPdf runs that
 * into memory before it writes the file.
 */
#include "platform/print/painting.h"

#include "platform/files/save.h"
#include "platform/print/typeface.h"

namespace {
void PaintCell(QPainter& painter, const PrintCell& cell, double left, double top) {
  if (cell.text.isEmpty()) return;
  painter.setFont(Typeface::Font(cell.size, cell.look));
  painter.setPen(cell.look == Look::Quiet ? QColor(90, 90, 90) : Qt::black);
  // Decimal is drawn like Right: the points line up only through the left and width the cell was
  // given.
  const int flags = cell.place == Place::Center ? Qt::AlignHCenter
                    : cell.place == Place::Left ? Qt::AlignLeft
                                                : Qt::AlignRight;
  const double x = (left + cell.left) * Typeface::kUnits, width = cell.width * Typeface::kUnits;
  const QFontMetricsF metrics(painter.font());
  // drawText wants the baseline, not the top of the letters.
  double baseline = (top + cell.top + Typeface::Ascent(cell.size)) * Typeface::kUnits;
  for (const QString& line : cell.text.split('\n')) {
    // A text 80 wide in a room of 100 moves by 20 to stand right and by 10 to stand in the middle.
    // One wider than its room gives a negative value and sticks out to the left.
    const double spare = width - metrics.horizontalAdvance(line);
    const double indent = flags == Qt::AlignLeft ? 0 : flags == Qt::AlignRight ? spare : spare / 2;
    painter.drawText(QPointF(x + indent, baseline), line);
    baseline += Typeface::Leading(cell.size) * Typeface::kUnits;
  }
}

QRectF InUnits(const QRectF& points) { return {points.topLeft() * Typeface::kUnits, points.size() * Typeface::kUnits}; }

void PaintPicture(QPainter& painter, const PrintPage& page) {
  if (page.picture.image.isNull()) return;
  painter.save();
  // Keeps a picture larger than the page off its neighbours in the preview; restore lifts the clip
  // again.
  painter.setClipRect(InUnits({{}, page.size}), Qt::IntersectClip);
  painter.setRenderHints(QPainter::SmoothPixmapTransform | QPainter::LosslessImageRendering);
  painter.drawImage(InUnits(page.picture.place), page.picture.image);
  painter.restore();
}

void PaintTick(QPainter& painter, const QRectF& box) {
  // Takes fractions of the box, with y going down: in a box of 10 by 10 the tick runs from (1.8,
  // 5.5) by (4.2, 8) to (8.4, 2).
  const auto at = [&](double x, double y) { return box.topLeft() + QPointF(x * box.width(), y * box.height()); };
  painter.setPen(QPen(Qt::black, box.width() / 7, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  painter.drawPolyline(QPolygonF{at(0.18, 0.55), at(0.42, 0.8), at(0.84, 0.2)});
}
}  // namespace

void PaintPage(QPainter& painter, const PrintPage& page, double scale) {
  painter.save();
  painter.scale(scale / Typeface::kUnits, scale / Typeface::kUnits);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
  // The picture goes first, so that ticks, texts and rules lie on top of it.
  PaintPicture(painter, page);
  for (const QRectF& tick : page.ticks) PaintTick(painter, InUnits(tick));
  for (const PrintBand& band : page.bands) {
    for (const PrintCell& cell : band.cells) PaintCell(painter, cell, kPageMargin, band.top);
    for (const PrintRule& rule : band.rules) {
      const double y = (band.top + rule.top) * Typeface::kUnits;
      painter.setPen(QPen(rule.weight > kLightRule ? Qt::black : Qt::gray, rule.weight * Typeface::kUnits,
                          Qt::SolidLine, Qt::FlatCap));
      painter.drawLine(QPointF((kPageMargin + rule.left) * Typeface::kUnits, y),
                       QPointF((kPageMargin + rule.right) * Typeface::kUnits, y));
    }
  }
  painter.restore();
}

// Pages count from 1, and `from` must not be less; a `to` of 0 means up to the last page. If
// `from` lies behind the last page, nothing is begun or written.
void PaintPages(QPagedPaintDevice& device, const PrintDocument& document, int from, int to) {
  const int last = to > 0 ? std::min(to, int(document.pages.size())) : int(document.pages.size());
  QPainter painter;
  for (int number = from; number <= last; ++number) {
    // A copy, because the form is taken out for stationery that already bears it.
    PrintPage page = document.pages[number - 1];
    if (!page.picture.isOnPaper) page.picture = {};
    // One by one: a printer refuses a whole layout with less than its own margins, and would stay upright.
    device.setPageSize(QPageSize(QPageSize::A4));
    device.setPageOrientation(page.IsLandscape() ? QPageLayout::Landscape : QPageLayout::Portrait);
    device.setPageMargins({});
    // The paper is set before begin and before each newPage, since it applies to the page about to
    // start.
    const bool started = number == from ? painter.begin(&device) : device.newPage();
    if (!started) throw std::runtime_error("the device does not take the page");
    PaintPage(painter, page, device.logicalDpiX() / 72.0);
  }
}

void SaveAsPdf(const PrintDocument& document, const QString& path) {
  // Written to memory first, so an error while painting leaves the file at `path` untouched.
  QBuffer pdf;
  pdf.open(QIODevice::WriteOnly);
  {
    // The block ends the writer before its bytes are used.
    QPdfWriter writer(&pdf);
    writer.setTitle(document.title);
    writer.setResolution(1200);
    PaintPages(writer, document);
  }
  SaveFile(path, pdf.data());
}
