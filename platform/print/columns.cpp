#include "platform/print/columns.h"

#include "platform/print/typeface.h"

namespace {
constexpr double kSize = ColumnLayout::kUsualSize, kSmallest = 5;
constexpr double kGap = 10;       // between columns, in the usual type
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
      point = i;
    } else if (text[i] != ',' && text[i] != '-' && text[i] != '%') {
      return {};
    }
  }
  if (!digits) return {};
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
}  // namespace

ColumnLayout::ColumnLayout(const std::vector<PrintColumn>& columns, const std::vector<const PrintTexts*>& texts,
                           double pageWidth, double size)
    : columns_(columns), fraction_(columns.size()) {
  const int count = int(columns.size());
  std::vector<double> natural(count), least(count), whole(count), captions(count);
  for (int i = 0; i < count; ++i) {
    const Extent caption(columns[i].caption, Look::Strong);
    captions[i] = caption.line;
    natural[i] = least[i] = caption.word;
  }
  std::vector<std::pair<const PrintText*, int>> wide;
  for (const PrintTexts* line : texts) {
    int column = 0;
    for (const PrintText& text : *line) {
      const int at = std::exchange(column, column + text.columns);
      if (column > count) throw std::logic_error("A printed line has more texts than its table has columns");
      if (text.text.isEmpty()) continue;
      if (text.columns > 1) {
        wide.emplace_back(&text, at);
        continue;
      }
      if (columns[at].place == Place::Decimal) {
        if (const auto fraction = Fraction(text.text)) {
          const double behind = Typeface::Width(*fraction, kSize, Look::Strong);
          fraction_[at] = std::max(fraction_[at], behind);
          whole[at] = std::max(whole[at], Typeface::Width(text.text, kSize, Look::Strong) - behind);
          continue;
        }
      }
      const Extent extent(text.text, text.look);
      natural[at] = std::max(natural[at], extent.line);
      least[at] = std::max(least[at], std::min(extent.word, kLongWord));
    }
  }
  for (int i = 0; i < count; ++i) {
    least[i] = std::max(least[i], whole[i] + fraction_[i]);
    natural[i] = std::max(natural[i], least[i]);
  }
  // Where there is room, captions keep their lines, and columns of numbers are equally wide.
  const auto room = [&](double type) { return pageWidth - kGap * (count - 1) * type / kSize; };
  std::vector<double> better = natural;
  for (int i = 0; i < count; ++i) better[i] = std::max(natural[i], captions[i]);
  if (Sum(better) <= room(size)) natural = better;
  double numbers = 0;
  for (int i = 0; i < count; ++i)
    if (columns[i].place == Place::Decimal) numbers = std::max(numbers, natural[i]);
  better = natural;
  for (int i = 0; i < count; ++i)
    if (columns[i].place == Place::Decimal) better[i] = numbers;
  if (Sum(better) <= room(size)) natural = better;
  // A caption over several columns, such as that of a total, widens the first of them that holds text.
  for (const auto& [text, at] : wide) {
    double missing = Typeface::Width(text->text, kSize, Look::Strong) - kGap * (text->columns - 1);
    for (int i = at; i < at + text->columns; ++i) missing -= natural[i];
    if (missing > 0 && missing < pageWidth / 4) natural[at] += missing;
  }

  // The largest type in which the texts have half the room that they would like.
  const auto fits = [&](double type, double comfort) {
    return (Sum(least) * (1 - comfort) + Sum(natural) * comfort) * type / kSize <= room(type);
  };
  size_ = size;
  while (size_ > 7 && !fits(size_, 0.5)) size_ -= 0.5;
  while (size_ > kSmallest && !fits(size_, 0)) size_ -= 0.5;
  const double scale = size_ / kSize;
  for (std::vector<double>* all : {&natural, &least, &fraction_})
    for (double& one : *all) one *= scale;

  width_ = natural;
  if (const double left = room(size_) - Sum(natural); left >= 0) {
    std::vector<double> share(count);
    for (int i = 0; i < count; ++i)
      if (!columns[i].tight) share[i] = natural[i] * (columns[i].place == Place::Left ? 2 : 1);
    if (const double all = Sum(share); all > 0)
      for (int i = 0; i < count; ++i) width_[i] += left * share[i] / all;
  } else {
    const double wish = Sum(natural) - Sum(least);
    const double given = wish > 0 ? std::max(0.0, (room(size_) - Sum(least)) / wish) : 0;
    for (int i = 0; i < count; ++i) width_[i] = least[i] + (natural[i] - least[i]) * given;
  }
  double left = 0;
  for (const double width : width_) {
    left_.push_back(left);
    left += width + kGap * scale;
  }
}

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
    if (text.look == Look::Plain && kind == BandKind::Total) cell.look = Look::Strong;
    if (text.look == Look::Plain && kind == BandKind::Note) cell.look = Look::Quiet;
    const auto fraction = cell.place == Place::Decimal ? Fraction(text.text) : std::nullopt;
    if (cell.place == Place::Decimal) cell.place = Place::Right;
    if (fraction) {
      cell.width -= fraction_[first] - Typeface::Width(*fraction, size_, cell.look);
      cell.text = text.text;
    } else {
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
    if (!column.over.isEmpty() && (i == 0 || columns_[i - 1].over != column.over)) {
      int last = i;
      while (last + 1 < int(columns_.size()) && columns_[last + 1].over == column.over) ++last;
      over.cells.push_back(
          {column.over, left_[i], kPadding / 2, Right(last) - left_[i], size_, Place::Center, Look::Strong});
      over.rules.push_back({left_[i], Right(last), over.height, 0.4});
    }
    const QStringList parts = Typeface::Wrap(column.caption, width_[i], size_, Look::Strong, 9);
    if (!column.caption.isEmpty()) most = std::max(most, int(parts.size()));
    heads.cells.push_back({parts.join('\n'), left_[i], 0, width_[i], size_,
                           column.place == Place::Decimal ? Place::Right : column.place, Look::Strong});
  }
  if (most == 0) return {};
  heads.height = most * leading + kPadding + 1;
  for (PrintCell& cell : heads.cells) cell.top = kPadding / 2 + (most - 1 - cell.text.count('\n')) * leading;
  heads.rules.push_back({0, Right(int(columns_.size()) - 1), heads.height, 0.8});
  heads.height += 2;
  if (over.cells.empty()) return {heads};
  return {over, heads};
}
