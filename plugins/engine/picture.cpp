/*
 * Draws the empty pages of a form as bitmaps and checks their layout while drawing. DrawPicture
 * puts a Drawing on a white image; it writes the title and the page number, then the items outside
 * the panels, then the panels, merged into frames. Written texts and the boxes of items pass
 * through Take, which records their rectangles in taken_ and notes a fault when one meets an
 * earlier one. The order of drawing therefore decides where captions go and what counts as an
 * obstacle. WritePictures does this for each page, reduces the image to sixteen greys and saves it
 * as a BMP.
 */
#include "plugins/engine/picture.h"

#include "common/tax_years.h"
#include "platform/files/save.h"
#include "platform/print/typeface.h"

namespace scanned {
namespace {

constexpr int kDots = 2;  // of the picture for a pixel of the page
constexpr double kLeft = 18, kRight = 776, kMargin = 24, kGap = 4;
constexpr double kTitleTop = 24, kHeadingHeight = 13, kCaptionHeight = 10;
constexpr double kCaptionSize = 7, kHeadingSize = 7.5;
// The picture has sixteen greys, which are multiples of 17.
const QColor kTint(238, 238, 238), kHeadingTint(204, 204, 204), kLine(136, 136, 136), kInk(51, 51, 51);

// The typeface measures in points; the division turns that into pixels of the page, the unit of
// all coordinates here.
double WidthOf(const QString& text, double size = kCaptionSize, Look look = Look::Plain) {
  return Typeface::Width(text, size, look) / kPointsInPixel;
}

/// A heading with all that stands under it.
struct Frame {
  QString heading;
  Items items;
  // Taken from the panel that opens the frame; panels that join it later don't change it.
  double indent;
  // In pixels of the page. Measure widens the two around the items, so bottom has to start at 0.
  double top = 0, bottom = 0;
};

class Drawing {
 public:
  Drawing(QImage& image, const FormYear& form) : painter_(&image), code_(form.code) {
    // From here on coordinates are pixels of the page, and the painter doubles them into dots.
    painter_.scale(kDots, kDots);
    painter_.setRenderHint(QPainter::TextAntialiasing);
  }

  void Draw(const QString& title, int number, const FormPage& page) {
    Write(title, {kLeft, kTitleTop}, 11, Look::Strong);
    const QString pageNumber = QString("Page %1").arg(number);
    Write(pageNumber, {kRight - WidthOf(pageNumber, 8), kTitleTop + 4}, 8);
    // These come before the frames, so that captions inside the frames find them as obstacles.
    for (const Item& item : page.items) DrawBoxes(item);
    for (const Frame& frame : FramesOf(page)) DrawFrame(frame);
  }

  QStringList faults;

 private:
  // {1} becomes the calendar year that belongs to the form's code, {2} and {3} the two after it:
  // with 1998 for the code, "5 April {2}" reads "5 April 1999". A form without a code keeps the
  // braces.
  QString WithYears(QString text) const {
    for (int year = 1; year <= 3 && !code_.isEmpty(); ++year)
      text.replace(QString("{%1}").arg(year), QString::number(GetCalendarYearOfTaxYear(code_) + year - 1));
    return text;
  }

  // Measure and DrawBoxes both wrap through this method, so the height reserved for a text fits
  // the lines that are written.
  QStringList LinesOf(const Item& words) const {
    return Typeface::Wrap(WithYears(words.caption), words.cells[0].width * kPointsInPixel, words.size, Look::Plain, 99);
  }

  std::vector<Frame> FramesOf(const FormPage& page) {
    std::vector<Frame> frames;
    for (const Panel& panel : page.panels) {
      // A panel without a heading continues the frame before it. The first one opens a frame in
      // any case, as back() needs one.
      if (frames.empty() || !panel.heading.isEmpty()) frames.push_back({panel.heading, {}, double(panel.indent)});
      frames.back().items.insert(frames.back().items.end(), panel.items.begin(), panel.items.end());
    }
    for (Frame& frame : frames) Measure(frame);
    // Panels may come in any order; the room below a frame can be told only once its lower
    // neighbour follows it.
    std::ranges::sort(frames, {}, &Frame::top);
    for (size_t i = 0; i < frames.size(); ++i) {
      const double room = (i + 1 < frames.size() ? frames[i + 1].top : kSheet.height()) - frames[i].bottom;
      if (room < 0) faults << '"' + frames[i].heading + "\" reaches into what follows it";
      // A frame grows downwards by up to 6 pixels but keeps 2 free: a room of 5 adds 3, a room of
      // 20 adds 6, a room of 1 or less adds nothing.
      frames[i].bottom += std::clamp(room - 2, 0.0, 6.0);
    }
    return frames;
  }

  void Measure(Frame& frame) const {
    // Starting at the lower edge of the sheet lets the first item set the top through std::min.
    frame.top = kSheet.height();
    for (const Item& item : frame.items) {
      for (const Cell& cell : item.cells) {
        QRectF room = item.Frame(cell);
        if (item.kind == Item::Kind::Words) room.setHeight(room.height() * LinesOf(item).size());
        // Room for the heading strip is 16 pixels over a box, or 26 with a caption above it. An
        // item in the heading needs none, as it stands inside the strip.
        const double above = item.isInHeading ? 0 : kHeadingHeight + 3 + (item.isCaptionAbove ? kCaptionHeight : 0);
        frame.top = std::min(frame.top, room.top() - above);
        frame.bottom = std::max(frame.bottom, room.bottom());
      }
    }
  }

  void DrawFrame(const Frame& frame) {
    // The grounds aren't given to Take; otherwise everything inside the frame would be reported as
    // standing over them.
    DrawBox({QPointF(kLeft, frame.top), QPointF(kRight, frame.bottom)}, kTint);
    DrawBox({kLeft, frame.top, kRight - kLeft, kHeadingHeight}, kHeadingTint);
    Write(WithYears(frame.heading), {kMargin, frame.top + 1}, kHeadingSize, Look::Strong);
    // A caption takes the room that the boxes, and the captions above them, have left.
    for (const Item& item : frame.items) DrawBoxes(item);
    for (const Item& item : frame.items) {
      if (item.isCaptionAbove)
        Write(item.caption, item.Frame(item.cells[0]).topLeft() - QPointF(0, kCaptionHeight + 1));
    }
    for (const Item& item : frame.items) {
      // Words are left out because DrawBoxes has already written their caption as the text itself.
      if (!item.isCaptionAbove && item.kind != Item::Kind::Words) DrawCaption(item, std::max(kMargin, frame.indent));
    }
    // Last, because the names look for a place that boxes and captions have left free.
    DrawPersons(frame);
  }

  void DrawBoxes(const Item& item) {
    if (item.kind == Item::Kind::Words) {
      QPointF at(item.cells[0].x, item.cells[0].y);
      for (const QString& line : LinesOf(item)) {
        Write(line, at, item.size);
        at.ry() += item.Frame(item.cells[0]).height();
      }
      return;
    }
    for (const Cell& cell : item.cells) {
      const QRectF box = item.Frame(cell);
      // A note takes its room too, although no white box is drawn for it.
      Take(box, cell.box);
      if (item.kind != Item::Kind::Note) DrawBox(box, Qt::white);
      if (!cell.caption.isEmpty()) Write(cell.caption, {box.left() - 3 - WidthOf(cell.caption), CaptionTop(box)});
    }
  }

  static double CaptionTop(const QRectF& box) { return box.center().y() - kCaptionHeight / 2; }

  /// From the margin, with dots up to its box; behind something else, close to its box.
  void DrawCaption(const Item& item, double margin) {
    if (item.caption.isEmpty()) return;
    const QString caption = WithYears(item.caption);
    const Cell& first = item.cells[0];
    const QRectF box = item.Frame(first);
    // The caption must end before the box and before the box's own small caption. With the box at
    // 330 the end is 326; a small caption 10 wide moves it to 312.
    const double end = box.left() - kGap - (first.caption.isEmpty() ? 0 : WidthOf(first.caption) + kGap);
    const double top = CaptionTop(box), width = WidthOf(caption);
    // Tested before Write, which records the caption itself. Anything between the margin and the
    // end makes the caption stand right against the box, without dots.
    const bool isFirst = !Obstacle({margin, top, end - margin, kCaptionHeight});
    if (margin + width > end) faults << '"' + caption + "\" has no room";
    Write(caption, {isFirst ? margin : end - width, top});
    if (!isFirst) return;
    // Dots stand at multiples of 4 less one, whatever the box, so those of different rows line up.
    // An end of 326 gives 323, 319 and so on, down to the caption.
    for (double x = std::floor(end / kGap) * kGap - 1; x > margin + width + kGap; x -= kGap)
      painter_.fillRect(QRectF(x, std::round(top) + 8, 1, 1), kLine);
  }

  /// "Self" and "Spouse" over each pair of columns: in the heading, or else right over the boxes.
  void DrawPersons(const Frame& frame) {
    std::vector<QRectF> named;
    for (const Item& item : frame.items) {
      if (!item.isOfCouple) continue;
      // An item of a couple must have at least two cells, self first; at() throws otherwise.
      const QRectF self = item.Frame(item.cells.at(0)), spouse = item.Frame(item.cells.at(1));
      // The heights are all set to 0 and 1, so that only the horizontal position counts: items in
      // the same columns share one pair of names.
      const QRectF columns(QPointF(self.left(), 0), QPointF(spouse.right(), 1));
      if (std::ranges::any_of(named, [&](const QRectF& other) { return other.intersects(columns); })) continue;
      named.push_back(columns);
      // The columns are already in named, so if both places are taken the names stay out, and
      // later items don't try again.
      for (const double top : {frame.top + 1.5, self.top() - kCaptionHeight - 1}) {
        if (Obstacle({columns.left(), top, columns.width(), kCaptionHeight})) continue;
        Write("Self", {self.center().x() - WidthOf("Self") / 2, top});
        Write("Spouse", {spouse.center().x() - WidthOf("Spouse") / 2, top});
        break;
      }
    }
  }

  void DrawBox(const QRectF& box, const QColor& ground) {
    // Half a pixel of the page, which is one dot of the picture.
    painter_.setPen(QPen(kLine, 1.0 / kDots));
    painter_.setBrush(ground);
    painter_.drawRect(box);
  }

  // The position is the top left corner of the text. Its room grows with the size: 10 pixels high
  // for size 7, about 15.7 for size 11.
  void Write(const QString& text, QPointF at, double size = kCaptionSize, Look look = Look::Plain) {
    Take({at, QSizeF(WidthOf(text, size, look), size * kCaptionHeight / kCaptionSize)}, text);
    painter_.save();
    // Qt draws text from its baseline, hence the step down by the ascent.
    painter_.translate(at + QPointF(0, Typeface::Ascent(size) / kPointsInPixel));
    // One step of the painter is now a point divided by kUnits, the scale for the font set below.
    // restore() brings back pixels for the next call.
    painter_.scale(1 / kPointsInPixel / Typeface::kUnits, 1 / kPointsInPixel / Typeface::kUnits);
    painter_.setFont(Typeface::Font(size, look));
    painter_.setPen(kInk);
    painter_.drawText(QPointF(), text);
    painter_.restore();
  }

  // Finds the earliest rectangle that overlaps. Those that only touch at an edge don't, and
  // neither does a text of no width.
  std::optional<QString> Obstacle(const QRectF& room) const {
    for (const auto& [other, what] : taken_) {
      if (other.intersects(room)) return what;
    }
    return {};
  }

  void Take(const QRectF& room, const QString& what) {
    // The search comes before the entry is added, or each rectangle would find itself. One with a
    // fault is still drawn and recorded.
    if (const auto other = Obstacle(room)) faults << '"' + what + "\" stands over \"" + *other + '"';
    if (room.left() < kLeft || room.right() > kRight + 1) faults << '"' + what + "\" reaches into the margin";
    taken_.emplace_back(room, what);
  }

  QPainter painter_;
  const QString code_;
  std::vector<std::pair<QRectF, QString>> taken_;
};

/// A bitmap isn't packed: with sixteen greys it takes half a byte for a dot.
QImage InSixteenGreys(const QImage& image) {
  const QImage grey = image.convertToFormat(QImage::Format_Grayscale8);
  QImage small(grey.size(), QImage::Format_Indexed8);
  small.setColorCount(16);
  for (int shade = 0; shade < 16; ++shade) small.setColor(shade, qRgb(shade * 17, shade * 17, shade * 17));
  const uchar* from = grey.constBits();
  // Both images have one byte for a dot and the same size, so their rows are equally long and one
  // pass covers them. The upper four bits are the index: 238 >> 4 is 14, and 14 * 17 is 238 again,
  // so the greys of the drawing stay exact.
  for (uchar *to = small.bits(), *end = to + small.sizeInBytes(); to != end;) *to++ = *from++ >> 4;
  return small;
}

}  // namespace

Picture DrawPicture(const FormYear& form, int number) {
  Picture picture{QImage(kSheet * kDots, QImage::Format_RGB32), {}};
  picture.image.fill(Qt::white);
  {
    // The block ends the painter before the image is handed on, as Qt needs the image to outlive
    // its painter.
    Drawing drawing(picture.image, form);
    drawing.Draw(form.title, number, form.Page(number));
    picture.faults = drawing.faults;
  }
  return picture;
}

void WritePictures(const FormYear& form, const QString& folder) {
  for (int number = 1; number <= std::ssize(form.pages); ++number) {
    QBuffer bitmap;
    InSixteenGreys(DrawPicture(form, number).image).save(&bitmap, "BMP");
    SaveFile(folder + '/' + form.PictureOf(number), bitmap.data());
  }
}

}  // namespace scanned
