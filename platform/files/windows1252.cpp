/*
 * Turns text into one byte for each character and back. ToByte tries the character's own number,
 * then the table of special ones, then the plain letter, and gives '?' when none fits.
 * InWindows1252 sends text both ways, so a caller sees beforehand what will be left of it.
 */
#include "platform/files/windows1252.h"

namespace {
// What the bytes 80 to 9F mean; everywhere else byte and character have the same number.
constexpr char16_t kSpecial[32] = {0x20AC, 0x81,   0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021,
                                   0x02C6, 0x2030, 0x0160, 0x2039, 0x0152, 0x8D,   0x017D, 0x8F,
                                   0x90,   0x2018, 0x2019, 0x201C, 0x201D, 0x2022, 0x2013, 0x2014,
                                   0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0x9D,   0x017E, 0x0178};

// Letters with a stroke, and the i without a dot: Unicode doesn't take them apart.
constexpr QStringView kStroked = u"ŁłĐđĦħŦŧØøı", kPlain = u"LlDdHhTtOoi";

char ToByte(QChar character) {
  const char16_t code = character.unicode();
  if (code < 0x80 || (code >= 0xA0 && code < 0x100)) return char(code);
  const auto* special = std::find(std::begin(kSpecial), std::end(kSpecial), code);
  // The place in the table gives the byte: the euro sign is at 0 and becomes 80.
  if (special != std::end(kSpecial)) return char(0x80 + (special - kSpecial));
  const QChar plain = PlainLetter(character);
  // A c with a caron is in neither range nor table, so its plain c is tried. A letter that is its
  // own plain form ends the recursion.
  return plain == character ? '?' : ToByte(plain);
}
}  // namespace

QChar PlainLetter(QChar letter) {
  if (const qsizetype place = kStroked.indexOf(letter); place >= 0) return kPlain[place];
  const QString parts = letter.decomposition();
  return parts.isEmpty() ? letter : parts[0];
}

QString FromWindows1252(QByteArrayView bytes) {
  QString text = QString::fromLatin1(bytes);
  for (QChar& character : text) {
    if (character.unicode() >= 0x80 && character.unicode() < 0xA0) character = kSpecial[character.unicode() - 0x80];
  }
  return text;
}

void ToWindows1252(QStringView text, char* bytes) { std::transform(text.begin(), text.end(), bytes, ToByte); }

QByteArray ToWindows1252(QStringView text) {
  QByteArray bytes(text.size(), Qt::Uninitialized);
  ToWindows1252(text, bytes.data());
  return bytes;
}

QString InWindows1252(const QString& text) {
  // Composed first, so that e and a separate acute become one é; only marks that found no letter
  // are then dropped, which would otherwise turn into '?'.
  QString joined = text.normalized(QString::NormalizationForm_C);
  joined.removeIf([](QChar character) { return character.isMark(); });
  return FromWindows1252(ToWindows1252(joined));
}
