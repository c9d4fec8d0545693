/*
 * Turns the values of table cells into one another: text, number, date, logical or nothing. The
 * constructors bring what they get into one form, with blank texts and invalid dates stored as
 * nothing, and the reading methods choose a conversion by the kind that is held. Text goes through
 * the free functions below, which other code can call directly. Numbers are converted by functions
 * that ignore the locale.
 */
#include "platform/tables/value.h"

#include <charconv>
#include "platform/fail.h"

namespace {
// Numbers that stand for a date count the days from here.
const QDate kDayZero(1899, 12, 30);

template <class... Cases>
struct ByKind : Cases... {
  using Cases::operator()...;
};
template <class... Cases>
ByKind(Cases...) -> ByKind<Cases...>;

QString WithoutTrailingBlanks(const QString& text) {
  auto length = text.size();
  while (length > 0 && text[length - 1] == u' ') --length;
  return text.left(length);
}
}  // namespace

Value::Value(const QString& text) {
  if (QString kept = WithoutTrailingBlanks(text); !kept.isEmpty()) held_ = std::move(kept);
}

Value::Value(const char* text) : Value(QString::fromUtf8(text)) {}

Value::Value(double number) : held_(number) {}

Value::Value(int number) : held_(double(number)) {}

Value::Value(QDate date) {
  if (date.isValid()) held_ = date;
}

QString Value::Text() const {
  return std::visit(
      ByKind{[](std::monostate) { return QString(); }, [](const QString& text) { return text; },
             [](double number) { return NumberToText(number); }, [](QDate date) { return DateToText(date); },
             [](bool logical) { return logical ? u"True"_s : u"False"_s; }},
      held_);
}

// A date gives its days since kDayZero, so 1 January 1900 is 2.
double Value::Number() const {
  return std::visit(
      ByKind{[](std::monostate) { return 0.0; }, [](const QString& text) { return TextToNumber(text); },
             [](double number) { return number; }, [](QDate date) { return double(kDayZero.daysTo(date)); },
             [](bool logical) { return logical ? 1.0 : 0.0; }},
      held_);
}

int Value::Integer() const {
  const double number = Number();
  // Clamping lets a NaN through, and turning that into an int is undefined.
  if (std::isnan(number)) return 0;
  return int(std::clamp(std::nearbyint(number), double(INT_MIN), double(INT_MAX)));
}

// The constructor stores no empty text, so there is a first character to look at. "Yes" is true by
// it, and "1" is false.
bool Value::Logical() const {
  return std::visit(
      ByKind{[](std::monostate) { return false; }, [](const QString& text) { return u"TtYy"_s.contains(text[0]); },
             [](double number) { return number != 0; }, [](QDate) { return true; },
             [](bool logical) { return logical; }},
      held_);
}

QDate Value::Date() const {
  return std::visit(
      ByKind{[](const QString& text) { return TextToDate(text); },
             [](double number) { return kDayZero.addDays(qint64(std::clamp(std::floor(number), -1e6, 1e7))); },
             [](QDate date) { return date; }, [](auto) { return QDate(); }},
      held_);
}

double TextToNumber(QStringView text) {
  const QByteArray digits = text.trimmed().toLatin1();
  const char* begin = digits.constData();  // begin() may be null, and this never is
  if (*begin == '+') ++begin;
  double number = 0;
  // "inf" and "nan" would be read too, and are words here.
  const char first = *begin == '-' ? begin[1] : *begin;
  // Reading stops at the first character that doesn't fit: "12 kg" gives 12 and "1,5" gives 1. A
  // number too large for a double leaves the 0 in place.
  if (first == '.' || (first >= '0' && first <= '9')) std::from_chars(begin, digits.end(), number);
  return number;
}

QString NumberToText(double number) {
  char text[32];
  char* end = std::to_chars(text, std::end(text), number, std::chars_format::general, 15).ptr;
  // Very large and very small numbers come with an exponent, such as 1e+15, and are written out in
  // full below. A negative zero loses its sign here.
  if (std::find(text, end, 'e') == end) return number == 0 ? u"0"_s : QString::fromLatin1(text, end - text);
  double shortened = 0;
  std::from_chars(text, end, shortened);
  return QString::number(shortened, 'f', QLocale::FloatingPointShortest);
}

QByteArray NumberToColumn(double number, int width, int decimals) {
  // A number such as 1.005 lies a little below its decimal text; the half it shows is rounded up all the same.
  const double shown = number * (1 + 1e-15);
  // Gives up one decimal at a time: 1234.56 in a width of 6 is 7 characters long with two decimals
  // and fits as 1234.6. An infinite number or a NaN fits with none and ends in the error.
  for (; decimals >= 0; --decimals) {
    char text[350];
    char* end = std::to_chars(text, std::end(text), shown, std::chars_format::fixed, decimals).ptr;
    char* begin = text;
    // -0.001 with two decimals comes out as -0.00 and loses its sign.
    if (*begin == '-' && std::all_of(begin + 1, end, [](char c) { return c == '0' || c == '.'; })) ++begin;
    if (std::isfinite(number) && end - begin <= width) return QByteArray(begin, end - begin);
  }
  Fail(u"The number %1 is too long: there is room for %2 characters."_s.arg(NumberToText(number)).arg(width));
}

QDate TextToDate(QStringView text) {
  static const QRegularExpression shape(u"^(?:(\\d\\d?)/(\\d\\d?)/(\\d\\d|\\d{4})|(\\d{4})-(\\d\\d)-(\\d\\d))$"_s);
  const auto parts = shape.match(text.trimmed().toString());
  // A group that matched nothing reads as 0, and QDate(0, 0, 0) is invalid; so a text of another
  // shape needs no check of its own.
  const auto part = [&](int number) { return parts.capturedView(number).toInt(); };
  if (parts.hasCaptured(4)) return QDate(part(4), part(5), part(6));
  const int year = part(3);
  if (parts.capturedLength(3) == 2) return QDate(year + (year <= 50 ? 2000 : 1900), part(2), part(1));
  return QDate(year, part(2), part(1));
}

QString DateToText(QDate date) { return date.isValid() ? date.toString(u"dd/MM/yyyy") : QString(); }
