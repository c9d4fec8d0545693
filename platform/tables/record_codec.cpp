/*
 * Turns the bytes of one field in a dBase record into a Value and back, choosing the way by the
 * column's type letter. Reading first drops the filler at the end and parses the rest; a blank
 * field, or a number or logical that can't be parsed, gives an empty value. Writing blanks the
 * whole width first, so a short value leaves no old bytes behind it.
 */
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
  // from_chars takes a minus but no plus, so a plus is stepped over.
  if (begin != text.end() && *begin == '+') ++begin;
  double number = 0;
  if (std::from_chars(begin, text.end(), number).ec != std::errc() || !std::isfinite(number)) return {};
  return number;
}

Value ReadDate(QByteArrayView text) {
  int digits = 0;
  // All eight characters must belong to the number: 20240315 becomes year 2024, month 3, day 15.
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
  std::fill_n(bytes, column.width, ' ');
  if (value.IsEmpty()) {
    // ReadLogical has no case for the question mark and so reads it back as empty.
    if (column.type == 'L') *bytes = '?';
    return;
  }
  switch (column.type) {
    case 'D': {
      const QDate date = value.Date();
      if (!date.isValid() || date.year() < 1 || date.year() > 9999) return;
      int digits = date.year() * 10000 + date.month() * 100 + date.day();
      for (int place = 7; place >= 0; --place, digits /= 10) bytes[place] = char('0' + digits % 10);
      return;
    }
    case 'L':
      *bytes = value.Logical() ? 'T' : 'F';
      return;
    case 'N':
    case 'M': {
      const QByteArray text = NumberToColumn(value.Number(), column.width, column.decimals);
      // Numbers stand at the right end: 5 characters in a width of 8 begin at bytes + 3.
      std::copy(text.begin(), text.end(), bytes + column.width - text.size());
      return;
    }
    default: {
      const QString text = value.Text();
      ToWindows1252(QStringView(text).left(column.width), bytes);
    }
  }
}
