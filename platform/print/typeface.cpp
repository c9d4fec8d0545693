/*
 * Measures and breaks report texts with character widths taken at one large size and kept as
 * fractions of it. Width adds these up and multiplies by the size asked for, and Wrap decides
 * every break through Width. Font builds on the same Make, so what is painted has the families and
 * weight that were measured.
 */
#include "platform/print/typeface.h"

namespace Typeface {
namespace {
constexpr int kMeasured = 1000;  // pixels: fine enough to scale from

QFont Make(int pixels, bool bold) {
  QFont font;
  font.setFamilies({"Liberation Sans", "Arial", "Helvetica"});
  font.setPixelSize(pixels);
  font.setBold(bold);
  font.setHintingPreference(QFont::PreferNoHinting);
  return font;
}

/// Widths of single characters: practice reports measure a hundred thousand texts, so shaping each would be slow.
class Widths {
 public:
  explicit Widths(bool bold) : metrics_(Make(kMeasured, bold)) {
    // An advance of 500 pixels is kept as 0.5, which makes 5 at size 10.
    for (int i = 0; i < int(known_.size()); ++i) known_[i] = metrics_.horizontalAdvance(QChar(i)) / kMeasured;
  }
  double Of(QChar c) const {
    return c.unicode() < known_.size() ? known_[c.unicode()] : metrics_.horizontalAdvance(c) / kMeasured;
  }

 private:
  QFontMetricsF metrics_;
  std::array<double, 256> known_;
};

const Widths& WidthsOf(Look look) {
  // Built at the first call and not at program start, because fonts need a living QGuiApplication.
  static const Widths plain(false), strong(true);
  return look == Look::Strong ? strong : plain;
}
}  // namespace

QFont Font(double size, Look look) { return Make(qRound(size * kUnits), look == Look::Strong); }

double Ascent(double size) { return size * 0.905; }
double Leading(double size) { return size * 1.2; }

double Width(QStringView text, double size, Look look) {
  const Widths& widths = WidthsOf(look);
  double sum = 0;
  for (const QChar c : text) sum += widths.Of(c);
  return sum * size;
}

QStringList Wrap(const QString& text, double width, double size, Look look, int lines) {
  const double room = width + 0.01;  // of a column exactly as wide as this text
  if (!text.contains('\n') && Width(text, size, look) <= room) return {text};
  QStringList result;
  for (const QString& paragraph : text.split('\n')) {
    QString line;
    const auto finish = [&] { result << std::exchange(line, {}); };
    // Of two blanks in a row the second gives an empty word: it is kept within a line and vanishes
    // at the start of one.
    for (QString word : paragraph.split(' ')) {
      const QString longer = line.isEmpty() ? word : line + ' ' + word;
      if (Width(longer, size, look) <= room) {
        line = longer;
        continue;
      }
      if (!line.isEmpty()) finish();
      // At least one character goes on each line, so this ends even in a column narrower than a
      // letter.
      while (Width(word, size, look) > room && word.size() > 1) {  // longer than a line: it has to be cut
        int fits = word.size() - 1;
        while (fits > 1 && Width(QStringView(word).first(fits), size, look) > room) --fits;
        result << word.first(fits);
        word = word.mid(fits);
      }
      line = word;
    }
    finish();
  }
  if (result.size() <= lines) return result;
  // Needs lines to be at least 1, or there is no last line to carry the sign.
  result = result.first(lines);
  QString& last = result.last();
  while (!last.isEmpty() && Width(last + u'…', size, look) > room) last.chop(1);
  last = last.trimmed() + u'…';
  return result;
}
}  // namespace Typeface
