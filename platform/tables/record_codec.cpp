#include "platform/tables/record_codec.h"

#include <charconv>

#include "platform/files/windows1252.h"

namespace {
// Other programs fill unused places with blanks or with zero bytes.
bool IsFiller(char byte) { return byte == ' ' || byte == '\0'; }

QByteArrayView Trimmed(const char* bytes, int width) {
  while (width > 0 && IsFiller(bytes[width - 1])) --width;
  return {bytes, width};
}

Value ReadNumber(QByteArrayView text) {
  const char* begin = std::find_if_not(text.begin(), text.end(), IsFiller);
  if (begin != text.end() && *begin == '+') ++begin;
  double number = 0;
  if (std::from_chars(begin, text.end(), number).ec != std::errc() || !std::isfinite(number)) return {};
  return number;
}

Value ReadDate(QByteArrayView text) {
  int digits = 0;
  if (text.size() != 8 || std::from_chars(text.begin(), text.end(), digits).ptr != text.end()) return {};
  return QDate(digits / 10000, digits / 100 % 100, digits % 100);
}

Value ReadLogical(char byte) {
  switch (byte) {
    case 'T':
    case 't':
    case 'Y':
    case 'y':
      return true;
    case 'F':
    case 'f':
    case 'N':
    case 'n':
      return false;
    default:
      return {};
  }
}
}  // namespace

Value ReadField(const Column& column, const char* bytes) {
  const QByteArrayView text = Trimmed(bytes, column.width);
  if (text.isEmpty()) return {};
  switch (column.type) {
    case 'D':
      return ReadDate(text);
    case 'L':
      return ReadLogical(text[0]);
    case 'N':
    case 'M':
      return ReadNumber(text);
    default:
      return FromWindows1252(text);
  }
}

void WriteField(const Column& column, const Value& value, char* bytes) {
  QByteArray text;
  if (!value.IsEmpty()) {
    switch (column.type) {
      case 'D': {
        const QDate date = value.Date();
        if (date.isValid() && date.year() > 0 && date.year() <= 9999) text = date.toString(u"yyyyMMdd").toLatin1();
        break;
      }
      case 'L':
        text = value.Logical() ? "T" : "F";
        break;
      case 'N':
      case 'M':
        text = NumberToColumn(value.Number(), column.width, column.decimals);
        text = text.rightJustified(column.width);
        break;
      default:
        text = ToWindows1252(value.Text()).left(column.width);
    }
  } else if (column.type == 'L') {
    text = "?";
  }
  std::copy(text.begin(), text.end(), bytes);
  std::fill(bytes + text.size(), bytes + column.width, ' ');
}
