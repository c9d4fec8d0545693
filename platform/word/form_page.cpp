/*
 * Sets one page of a form as RTF, with merge fields where the values will stand. SetFormPage
 * writes the head, then has Panels set all panels with lines of one height, and tries lower lines
 * until the page fits or the lowest fail, which is an error. Panels writes rows and adds up their
 * heights side by side, since that sum is all that decides whether the page fits. Row turns cells
 * into RTF, and LinesOf estimates where captions and notes will wrap.
 */
#include "platform/word/form_page.h"

#include "platform/word/rtf.h"
#include "platform/word/rtf_colours.h"

namespace {

// All measures are twips: 1440 to the inch, 20 to the point.
constexpr int kWidth = 10206;
constexpr int kHeight = 15100;  // less than there is: some programs add the rules to the heights of the lines
// The margins leave 11906 - 2 * 850 = 10206 across, which is kWidth, and 16838 - 680 - 567 = 15591
// down, 491 more than kHeight.
constexpr char kPaper[] = "\\paperw11906\\paperh16838\\margl850\\margr850\\margt680\\margb567 ";
constexpr int kTallestLine = 330;
constexpr int kLowestLine = 200;
constexpr int kLinesOfText = 3;  // for which room is kept where a text stands in a column

// `text` goes out as it is, so plain text has to pass through RtfText first.
struct Cell {
  int width = 0;
  QByteArray text = {};  // RTF
  int halfPoints = 17;
  Colour colour = kBlack;
  Colour fill = kBlack;  // black stands for none
  const char* align = "\\ql";
  const char* borders = "";  // sides: t, l, b, r
  bool bold = false;
  bool exact = true;  // lines of a fixed height; a picture needs its own
};

QByteArray Number(int number) { return QByteArray::number(number); }

/// A row of this height, or of at least that if it grows. Padding is paragraph indent, which all word processors
/// measure alike.
QByteArray Row(int height, const std::vector<Cell>& cells, bool grows = false) {
  // In RTF a negative \trrh is an exact height and a positive one the least.
  QByteArray rtf = "\\trowd\\trgaph0\\trleft0\\trkeep\\trrh" + Number(grows ? height : -height);
  int right = 0;
  for (const Cell& cell : cells) {
    rtf += "\\clvertalc";
    for (const char* side = cell.borders; *side; ++side) {
      rtf += QByteArray("\\clbrdr") + *side + "\\brdrs\\brdrw8\\brdrcf" + Number(kRule);
    }
    if (cell.fill) rtf += "\\clcbpat" + Number(cell.fill);
    // \cellx is the right edge counted from the row's left, so widths add up: 4506 and three of
    // 1900 give 4506, 6406, 8306 and 10206.
    rtf += "\\cellx" + Number(right += cell.width);
  }
  for (const Cell& cell : cells) {
    rtf += "\n\\pard\\plain\\intbl" + QByteArray(cell.align) + "\\li70\\ri70";
    // A half point is ten twips, so 23 / 2 makes a line about 1.15 times the size of its letters:
    // 195 twips for 17 half points. TextHeight and the height of notes use the same factor and
    // have to stay in step.
    if (cell.exact) rtf += "\\sl-" + Number(cell.halfPoints * 23 / 2) + "\\slmult0";
    rtf += "\\f0\\fs" + Number(cell.halfPoints) + "\\cf" + Number(cell.colour) + (cell.bold ? "\\b " : " ");
    rtf += cell.text + "\\cell";
  }
  return rtf + "\\row\n";
}

/// How many lines a text takes in a width.
int LinesOf(const QString& text, int width, int halfPoints) {
  // Measured at 1000 pixels to the em, so that twips divided by the letters' size in twips give
  // the same units. The 140 below are Row's indents of 70 at each side. A cell of 2500 with 17
  // half points has room for 2360 * 0.97 * 1000 / 170, about 13466.
  static const QFontMetricsF metrics = [] {
    QFont font("Arial");
    font.setPixelSize(1000);
    return QFontMetricsF(font);
  }();
  // A little less than there is, as every program rounds in its own way.
  const double room = (width - 140) * 0.97 * 1000 / (halfPoints * 10);
  int lines = 0;
  for (const QString& paragraph : text.split('\n')) {
    ++lines;
    double used = 0;
    for (const QString& word : paragraph.split(' ')) {
      const double length = metrics.horizontalAdvance(word + ' ');
      // A word too wide for the room still starts on the line it has, so no empty line is counted
      // before it.
      if (used > 0 && used + length > room) {
        ++lines;
        used = 0;
      }
      used += length;
    }
  }
  return lines;
}

/// The panels with lines of one height.
class Panels {
 public:
  // Letters shrink with the lines, but only from 17 to 13 half points: a height of 330 gives 18,
  // cut to 17, 280 gives 15, and 200 gives 11, raised to 13.
  explicit Panels(int lineHeight) : line_(lineHeight), size_(std::clamp(lineHeight * 11 / 200, 13, 17)) {}

  void Add(const FormPanel& panel) {
    const int columns = int(panel.columns.size());
    // Three columns get 1900 each and leave 4506 for the captions. Without columns the caption has
    // the whole width, and nothing is divided by 0. The lines added below use both widths, so
    // these are set first.
    column_ = columns <= 2 ? 2500 : 5700 / columns;
    caption_ = kWidth - columns * column_;
    std::vector<Cell> band{{.width = caption_,
                            .text = RtfText(panel.heading),
                            .halfPoints = size_ + 1,
                            .colour = kWhite,
                            .fill = kBand,
                            .bold = true}};
    for (const QString& column : panel.columns) {
      band.push_back({.width = column_,
                      .text = RtfText(column),
                      .halfPoints = size_,
                      .colour = kWhite,
                      .fill = kBand,
                      .align = "\\qc",
                      .bold = true});
    }
    // Bold letters are wider by about a tenth.
    AddRow(TextHeight(LinesOf(panel.heading, caption_ * 10 / 11, size_ + 1)) + 20, band);
    if (!panel.note.isEmpty()) {
      // A panel without boxes is there for its text.
      const bool isText = panel.lines.empty();
      const int size = isText ? 20 : size_ - 1;
      AddRow(std::max(line_, LinesOf(panel.note, kWidth, size) * size * 23 / 2 + 120),
             {{.width = kWidth,
               .text = RtfText(panel.note),
               .halfPoints = size,
               .colour = isText ? kBlack : kGrey,
               .borders = isText ? "" : "b"}});
    }
    for (size_t i = 0; i < panel.lines.size(); ++i) {
      Add(panel.lines[i], columns, i + 1 < panel.lines.size() && panel.lines[i + 1].caption.isEmpty());
    }
    AddRow(line_ / 3, {{.width = kWidth, .halfPoints = 2}});
  }

  const QByteArray& Rtf() const { return rtf_; }
  int Height() const { return height_; }

 private:
  /// A line without a caption goes on with the one before it, as the lines of an address do.
  void Add(const FormLine& line, int columns, bool goesOn) {
    // A line without fields is a box to write in, at least three lines high. It and a lone text
    // get 6124 of the width in place of the columns.
    const bool byHand = line.fields.isEmpty();
    const bool wide = byHand || (line.kind == FormLine::Text && line.kinds.empty() && line.fields.size() == 1);
    const int captionWidth = wide ? kWidth * 2 / 5 : caption_;
    std::vector<Cell> cells{
        {.width = captionWidth, .text = RtfText(line.caption), .halfPoints = size_, .borders = goesOn ? "" : "b"}};
    if (wide) {
      cells.push_back(Box(line.fields.value(0), kWidth - captionWidth, "\\ql"));
      cells.back().borders = goesOn ? "lr" : "lbr";
    }
    const int count = wide ? 0 : line.fields.size() == 1 ? 1 : columns;
    bool hasText = false;  // in a column
    // The values aren't known before the merge, so a row with text may grow, while one of amounts
    // or ticks keeps its height.
    bool grows = wide && !byHand;
    for (int column = 0; column < count; ++column) {
      const FormLine::Kind kind = size_t(column) < line.kinds.size() ? line.kinds[column] : line.kind;
      // At the right, an amount of all columns would look like the last one's.
      const bool isCentred = count < columns && kind == FormLine::Amount;
      AddBox(cells, line.fields.value(column), isCentred ? FormLine::Short : kind, column_ * columns / count);
      hasText |= kind == FormLine::Text;
      grows |= kind == FormLine::Text || kind == FormLine::Short;
    }
    const int lines = std::max(byHand ? 3 : 1, LinesOf(line.caption, captionWidth, size_));
    rtf_ += Row(TextHeight(lines), cells, grows);
    // Text in a column counts as three lines though the row may start with one: 330 + 2 * 17 * 23
    // / 2 = 721 instead of 330. So it can grow without pushing the page over.
    height_ += TextHeight(std::max(lines, hasText ? kLinesOfText : 1));
  }

  // In each branch the cells have to add up to `width`, or the row's later edges would be off; the
  // last cell takes what a division leaves over.
  void AddBox(std::vector<Cell>& cells, const QString& field, FormLine::Kind kind, int width) const {
    const auto beside = [&](int room, const char* borders, const char* text = "") {
      cells.push_back(
          {.width = room, .text = text, .halfPoints = size_, .colour = kGrey, .align = "\\qr", .borders = borders});
    };
    if (field.isEmpty()) {
      cells.push_back({.width = width, .halfPoints = size_, .fill = kTint, .borders = "lbr"});
    } else if (kind == FormLine::Tick) {
      const int side = (width - line_) / 2;
      beside(side, "lb");
      cells.push_back(Box(field, line_, "\\qc"));
      beside(width - line_ - side, "br");
    } else if (kind == FormLine::YesNo) {
      constexpr int kNo = 520;
      // With a width of 1900 and lines of 330, side is 100 and the cells are 620, 330, 520, 330
      // and 100.
      const int side = (width - 2 * line_ - 2 * kNo) / 2;
      beside(side + kNo, "lb", "Yes");
      cells.push_back(Box(field.section('/', 0, 0), line_, "\\qc"));
      beside(kNo, "b", "No");
      cells.push_back(Box(field.section('/', 1), line_, "\\qc"));
      beside(width - 2 * line_ - 2 * kNo - side, "br");
    } else if (kind == FormLine::Characters) {
      // Eight characters in 1900 get 237 each, and the last 241. Empty parts count here, so two
      // strokes in a row make an empty box.
      const QStringList characters = field.split('/');
      const int count = int(characters.size()), each = width / count;
      for (int i = 0; i < count; ++i)
        cells.push_back(Box(characters[i], i + 1 < count ? each : width - i * each, "\\qc"));
    } else {
      cells.push_back(Box(field, width, kind == FormLine::Amount ? "\\qr" : kind == FormLine::Short ? "\\qc" : "\\ql"));
    }
  }

  Cell Box(const QString& field, int width, const char* align) const {
    QByteArray fields;  // several with strokes between them are run together
    for (const QString& part : field.split('/', Qt::SkipEmptyParts)) fields += RtfMergeField(part);
    return {.width = width, .text = fields, .halfPoints = size_, .align = align, .borders = "tlbr"};
  }
  int TextHeight(int lines) const { return line_ + (lines - 1) * size_ * 23 / 2; }
  // Rows of a known height go through here, so that the sum can't miss one that was written.
  void AddRow(int height, const std::vector<Cell>& cells) {
    rtf_ += Row(height, cells);
    height_ += height;
  }

  int line_;
  int size_;  // of the captions, in half points
  int column_ = 0;
  int caption_ = 0;
  QByteArray rtf_;
  int height_ = 0;
};

}  // namespace

WordDocument SetFormPage(const FormPage& page) {
  constexpr int kTitleRow = 680;
  constexpr int kReferenceRow = 320;
  constexpr int kGap = 140;

  constexpr int kBarcode = 4100;
  const QByteArray title = "{\\fs16\\b\\cf1 " + RtfText(page.form) + "\\line }" + RtfText(page.title);
  // Neither cell has lines of a fixed height: the title mixes two sizes of letters, and the bar
  // code becomes a picture, which such lines would cut off.
  QByteArray head =
      Row(kTitleRow, {{.width = kWidth - kBarcode, .text = title, .halfPoints = 28, .bold = true, .exact = false},
                      {.width = kBarcode,
                       .text = page.barcodeField.isEmpty() ? "" : RtfMergeBarcode(page.barcodeField, 480),
                       .align = "\\qr",
                       .exact = false}});
  QByteArray reference;
  for (const auto& [caption, field] : page.reference) {
    reference += "{\\cf5 " + RtfText(caption) + "  }{\\b ";
    for (const QString& part : field.split('/')) reference += RtfMergeField(part);
    reference += "}\\tab ";
  }
  head +=
      Row(kReferenceRow,
          {{.width = kWidth - 1500, .text = "\\tx3600\\tx7200 " + reference, .borders = "tb"},
           {.width = 1500, .text = "{\\cf5 Page  }{\\b " + Number(page.page) + '}', .align = "\\qr", .borders = "tb"}});
  head += Row(kGap, {{.width = kWidth, .halfPoints = 2}});

  // Goes from 330 down to 200 in steps of 5, so the first height that fits is the tallest. Panels
  // starts afresh each time, as the height decides the size of the letters and with it where
  // captions wrap. The head takes 680 + 320 + 140 = 1140 at any height, which leaves 13960 for the
  // panels.
  for (int lineHeight = kTallestLine; lineHeight >= kLowestLine; lineHeight -= 5) {
    Panels panels(lineHeight);
    for (const FormPanel& panel : page.panels) panels.Add(panel);
    if (kTitleRow + kReferenceRow + kGap + panels.Height() > kHeight) continue;
    return WordDocument("{\\rtf1\\ansi\\ansicpg1252\\uc1\\deff0{\\fonttbl{\\f0\\fswiss\\fcharset0 Arial;}}" +
                        QByteArray(kColours) + '\n' + kPaper + "\\sectd\n" + head + panels.Rtf() + kSliver + "\\par}");
  }
  throw std::runtime_error(
      (page.form + ", page " + QString::number(page.page) + ", has more lines than fit").toStdString());
}
