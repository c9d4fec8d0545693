/*
 * Works out where the columns of a printed table stand and turns its texts into bands of placed
 * cells. Wishes measures captions and texts in the usual type and gives each column a least and a
 * natural width. From these the ColumnLayout constructor settles one type size and the left edge,
 * width and fraction width of each column. Arrange and Heads only read these results, so bands
 * made from one layout line up with one another.
 */
#include "platform/print/columns.h"

#include "platform/print/typeface.h"

namespace {
// The type shrinks to kSmallestUsual for comfort, and on towards kSmallest only when even the
// least widths don't fit the page.
constexpr double kSize = ColumnLayout::kUsualSize, kSmallestUsual = 7, kSmallest = 5;
constexpr double kGap = 10;       // between columns, in the usual type
// It also bounds how far AddAcross may widen a column.
constexpr double kLongWord = 90;  // a longer word may be cut
constexpr double kPadding = 2.4;  // above and below the text of a band together

/// The part of a number from its decimal point on; "" for a whole number, nothing for a text such as "None".
std::optional<QStringView> Fraction(QStringView text) {
  bool digits = false;
  qsizetype point = -1;
  for (qsizetype i = 0; i < text.size(); ++i) {
    if (text[i].isDigit()) {
      digits = true;
    } else if (text[i] == '.' && point < 0) {
      // A second point falls through to the last branch, so "1.2.3" counts as text.
      point = i;
    } else if (text[i] != ',' && text[i] != '-' && text[i] != '%') {
      return {};
    }
  }
  // A lone "-" or an empty text is no number either.
  if (!digits) return {};
  // "1,234.50" gives ".50". The result is a view into the caller's text and must not outlive it.
  return point < 0 ? QStringView() : text.mid(point);
}

/// The width of the longest line of a text, and of its longest word.
struct Extent {
  double line = 0, word = 0;
  Extent(const QString& text, Look look) {
    for (const QStringView part : QStringView(text).split('\n')) {
      line = std::max(line, Typeface::Width(part, kSize, look));
      for (const QStringView one : part.split(' ')) word = std::max(word, Typeface::Width(one, kSize, look));
    }
  }
};

double Sum(const std::vector<double>& numbers) {
  double sum = 0;
  for (const double number : numbers) sum += number;
  return sum;
}

/// What the columns of a table ask for, in the usual type.
struct Wishes {
  // Has to stay the first member: the constructor initialises the other vectors as copies of its
  // zeros.
  std::vector<double> least;     // numbers whole, texts broken between words
  std::vector<double> natural;   // every text on one line
  std::vector<double> fraction;  // behind the decimal point, the point included

  Wishes(const std::vector<PrintColumn>& columns, const std::vector<const PrintTexts*>& texts);
  void Add(const PrintText& text, int column, Place place);
  void AddAcross(const PrintText& text, int column);
  /// Where there is room, captions keep their lines, and columns of numbers are equally wide.
  void Improve(const std::vector<PrintColumn>& columns, const std::function<bool(const std::vector<double>&)>& fits);

 private:
  std::vector<double> whole_;  // before the decimal point
};

Wishes::Wishes(const std::vector<PrintColumn>& columns, const std::vector<const PrintTexts*>& texts)
    : least(columns.size()), natural(least), fraction(least), whole_(least) {
  // Visits either the texts of one column or those across several. Empty texts are skipped but
  // still use up their columns.
  const auto forEach = [&](bool across, const std::function<void(const PrintText&, int column)>& add) {
    for (const PrintTexts* line : texts) {
      size_t next = 0;
      for (const PrintText& text : *line) {
        const size_t column = std::exchange(next, next + text.columns);
        // Thrown before `column` is used as an index, so neither pass reads behind the last
        // column.
        if (next > columns.size()) throw std::logic_error("A printed line has more texts than its table has columns");
        if (!text.text.isEmpty() && across == (text.columns > 1)) add(text, int(column));
      }
    }
  };
  forEach(false, [&](const PrintText& text, int column) { Add(text, column, columns[column].place); });
  for (size_t i = 0; i < columns.size(); ++i) {
    // The widest whole part and the widest fraction may come from different lines: 1,234.5 and
    // 7.125 together need room for "1,234" and ".125".
    least[i] = std::max({least[i], whole_[i] + fraction[i], Extent(columns[i].caption, Look::Strong).word});
    natural[i] = std::max(natural[i], least[i]);
  }
  // Comes last, as AddAcross compares a text with the natural widths that single texts and
  // captions have settled.
  forEach(true, [&](const PrintText& text, int column) { AddAcross(text, column); });
}

void Wishes::Add(const PrintText& text, int column, Place place) {
  const auto behind = place == Place::Decimal ? Fraction(text.text) : std::nullopt;
  if (behind) {
    // Numbers are measured in strong type whatever their look, because Arrange prints plain ones
    // strong in a total.
    const double width = Typeface::Width(*behind, kSize, Look::Strong);
    fraction[column] = std::max(fraction[column], width);
    whole_[column] = std::max(whole_[column], Typeface::Width(text.text, kSize, Look::Strong) - width);
  } else {
    const Extent extent(text.text, text.look);
    natural[column] = std::max(natural[column], extent.line);
    least[column] = std::max(least[column], std::min(extent.word, kLongWord));
  }
}

/// A text over several columns, such as the caption of a total, widens the first of them.
void Wishes::AddAcross(const PrintText& text, int column) {
  double missing = Typeface::Width(text.text, kSize, Look::Strong) - kGap * (text.columns - 1);
  for (int i = column; i < column + text.columns; ++i) missing -= natural[i];
  // A text 200 wide over columns of 50, 40 and 60 lacks 200 - 20 - 150 = 30, which goes to the
  // first. Only the natural width grows, so a narrow page can take it back.
  if (missing > 0 && missing < kLongWord) natural[column] += missing;
}

void Wishes::Improve(const std::vector<PrintColumn>& columns,
                     const std::function<bool(const std::vector<double>&)>& fits) {
  std::vector<double> better = natural;
  for (size_t i = 0; i < columns.size(); ++i)
    better[i] = std::max(better[i], Extent(columns[i].caption, Look::Strong).line);
  // Each improvement is taken for all columns or not at all, and the second starts from what the
  // first has left.
  if (fits(better)) natural = better;
  double numbers = 0;
  for (size_t i = 0; i < columns.size(); ++i)
    if (columns[i].place == Place::Decimal) numbers = std::max(numbers, natural[i]);
  better = natural;
  for (size_t i = 0; i < columns.size(); ++i)
    if (columns[i].place == Place::Decimal) better[i] = numbers;
  if (fits(better)) natural = better;
}
}  // namespace

ColumnLayout::ColumnLayout(const std::vector<PrintColumn>& columns, const std::vector<const PrintTexts*>& texts,
                           double pageWidth, double size)
    : columns_(columns), size_(size) {
  const double gaps = kGap * (double(columns.size()) - 1);
  // Takes widths in the usual type and reads size_ anew at each call, so the loops below see the
  // effect of every smaller size.
  const auto fits = [&](double widths) { return (widths + gaps) * size_ / kSize <= pageWidth; };
  Wishes wishes(columns, texts);
  wishes.Improve(columns, [&](const std::vector<double>& widths) { return fits(Sum(widths)); });

  // The largest type in which the texts have half the room that they would like.
  const double least = Sum(wishes.least), natural = Sum(wishes.natural);
  while (size_ > kSmallestUsual && !fits((least + natural) / 2)) size_ -= 0.5;
  while (size_ > kSmallest && !fits(least)) size_ -= 0.5;

  const double scale = size_ / kSize, spare = pageWidth / scale - gaps - natural;
  // How far columns get from least to natural. With 300 and 500 in sum and a spare of -50 it is 1
  // - 50 / 200 = 0.75, and 300 + 0.75 * 200 = 450 just fills the room. At 0 the table may be wider
  // than the page.
  const double part = natural > least ? std::clamp(1 + spare / (natural - least), 0.0, 1.0) : 1;
  std::vector<double> shares(columns.size());
  // Room left over goes by natural width, doubled for texts at the left. A spare 60 between a left
  // column and a right one, both 100 wide, splits into 40 and 20. Tight columns get nothing.
  for (size_t i = 0; i < columns.size(); ++i)
    if (!columns[i].tight) shares[i] = wishes.natural[i] * (columns[i].place == Place::Left ? 2 : 1);
  const double allShares = Sum(shares);
  double left = 0;
  for (size_t i = 0; i < columns.size(); ++i) {
    double width = wishes.least[i] + (wishes.natural[i] - wishes.least[i]) * part;
    if (spare > 0 && allShares > 0) width += spare * shares[i] / allShares;
    // `left` itself stays in the usual type; only what is stored is scaled to size_.
    left_.push_back(left * scale);
    width_.push_back(width * scale);
    fraction_.push_back(wishes.fraction[i] * scale);
    left += width + kGap;
  }
}

// The texts must not cover more columns than the table has, as `first` is used as an index
// unchecked.
PrintBand ColumnLayout::Arrange(BandKind kind, const PrintTexts& texts) const {
  PrintBand band{.kind = kind};
  int column = 0, lines = 1;
  for (const PrintText& text : texts) {
    const int first = std::exchange(column, column + text.columns);
    const PrintColumn& in = columns_[first];
    const bool one = text.columns == 1;
    PrintCell cell{.left = left_[first],
                   .top = kPadding / 2,
                   .width = Right(column - 1) - left_[first],
                   .size = size_,
                   .place = one ? in.place : Place::Left,
                   .look = text.look};
    // Only a plain text takes the look of its band; one with a look of its own keeps it.
    if (text.look == Look::Plain && kind == BandKind::Total) cell.look = Look::Strong;
    if (text.look == Look::Plain && kind == BandKind::Note) cell.look = Look::Quiet;
    const auto fraction = cell.place == Place::Decimal ? Fraction(text.text) : std::nullopt;
    if (cell.place == Place::Decimal) cell.place = Place::Right;
    if (fraction) {
      // Numbers stand at the right, so the cell ends earlier by what its fraction is short of the
      // widest one. Where that is 20 wide and this one 8, it ends 12 earlier, and the points stand
      // below one another.
      cell.width -= fraction_[first] - Typeface::Width(*fraction, size_, cell.look);
      cell.text = text.text;
    } else {
      // Only texts that aren't numbers are wrapped, and the one with the most lines sets the
      // height of the band.
      const QStringList parts = Typeface::Wrap(text.text, cell.width, size_, cell.look, in.lines);
      lines = std::max(lines, int(parts.size()));
      cell.text = parts.join('\n');
    }
    if (kind == BandKind::Total && one && in.place == Place::Decimal && !text.text.isEmpty())
      band.rules.push_back({left_[first], Right(first), 0, 0.6});
    band.cells.push_back(cell);
  }
  band.height = lines * Typeface::Leading(size_) + kPadding;
  return band;
}

std::vector<PrintBand> ColumnLayout::Heads() const {
  const double leading = Typeface::Leading(size_);
  PrintBand over{.kind = BandKind::Heads, .height = leading + kPadding}, heads{.kind = BandKind::Heads};
  int most = 0;
  for (int i = 0; i < int(columns_.size()); ++i) {
    const PrintColumn& column = columns_[i];
    // A shared heading starts where it differs from the one before, and runs on over neighbours
    // with the same text. The same heading further on, behind a different one, gets a cell of its
    // own.
    if (!column.over.isEmpty() && (i == 0 || columns_[i - 1].over != column.over)) {
      int last = i;
      while (last + 1 < int(columns_.size()) && columns_[last + 1].over == column.over) ++last;
      over.cells.push_back(
          {column.over, left_[i], kPadding / 2, Right(last) - left_[i], size_, Place::Center, Look::Strong});
      over.rules.push_back({left_[i], Right(last), over.height, 0.4});
    }
    const QStringList parts = Typeface::Wrap(column.caption, width_[i], size_, Look::Strong, 9);
    // Empty captions don't count, so `most` stays 0 for a table without captions, which then gets
    // no heads at all, not even shared ones.
    if (!column.caption.isEmpty()) most = std::max(most, int(parts.size()));
    heads.cells.push_back({parts.join('\n'), left_[i], 0, width_[i], size_,
                           column.place == Place::Decimal ? Place::Right : column.place, Look::Strong});
  }
  if (most == 0) return {};
  heads.height = most * leading + kPadding + 1;
  // Captions stand at the bottom: where the longest has 3 lines, one of a single line starts 2
  // lines lower.
  for (PrintCell& cell : heads.cells) cell.top = kPadding / 2 + (most - 1 - cell.text.count('\n')) * leading;
  heads.rules.push_back({0, Right(int(columns_.size()) - 1), heads.height, 0.8});
  // Added after the rule has taken the height, which leaves a little room below it.
  heads.height += 2;
  if (over.cells.empty()) return {heads};
  return {over, heads};
}
