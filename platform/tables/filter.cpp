/*
 * Turns a filter text into one function that tests a row. The text is first cut into parts; a
 * recursive descent over them then builds nested closures, so that columns and constants are
 * looked up once and testing a row needs no parsing. Either calls Both, Both calls Single, and
 * Single returns to Either for brackets. They share the position next_, which moves forward until
 * it reaches the empty part at the end.
 */
#include "platform/tables/filter.h"

#include "platform/fail.h"
namespace {
using Test = std::function<bool(const Row&)>;

// Where a row's value may lie beside the filter's constant: "<=" is kBelow + kEqual.
enum { kBelow = 1, kEqual = 2, kAbove = 4 };
// The signs are sets of bits: "<>" is 1 + 4 = 5, which accepts a value on either side but not an
// equal one.
const std::map<QString, int> kSigns = {{"=", kEqual}, {"<", kBelow},           {"<=", kBelow + kEqual},
                                       {">", kAbove}, {"<>", kBelow + kAbove}, {">=", kAbove + kEqual}};

bool Logical(const Value& value) { return value.Logical(); }
QString Text(const Value& value) { return value.Text(); }
double Number(const Value& value) { return value.Number(); }

/// A text that is no number lies nowhere beside a number.
double NumberOfText(const Value& value) {
  bool isNumber = value.IsEmpty();
  const double number = isNumber ? 0 : value.Text().toDouble(&isNumber);
  return isNumber ? number : std::nan("");
}

/// A text in quotes, a number, a word or a sign at a time; NOT binds before AND, AND before OR.
class Reader {
 public:
  Reader(const QString& text, const Columns& columns) : text_(text), columns_(columns) {
    // The order of the alternatives matters: quoted texts come first so that words and signs in
    // them stay together, and "<>" precedes the single character, or it would be cut in two.
    // "A>=-1.5" becomes A, >= and -1.5.
    static const QRegularExpression part("'(?:[^']|'')*'|-?\\d+\\.?\\d*|-?\\.\\d+|\\w+|<>|<=|>=|\\S");
    for (auto found = part.globalMatch(text); found.hasNext();) parts_ << found.next().captured();
    parts_ << QString();  // the end
  }

  Test Whole() {
    Test test = Either();
    // Something is left over, such as a bracket that was never opened.
    if (!parts_[next_].isEmpty()) Refuse();
    return test;
  }

 private:
  Test Either() {
    Test test = Both();
    while (Take("OR")) test = [left = test, right = Both()](const Row& row) { return left(row) || right(row); };
    return test;
  }

  Test Both() {
    Test test = Single();
    while (Take("AND")) test = [left = test, right = Single()](const Row& row) { return left(row) && right(row); };
    return test;
  }

  Test Single() {
    // NOT takes only the next Single, so in "NOT A = 1 AND B = 2" it turns round the first
    // comparison alone.
    if (Take("NOT")) return [test = Single()](const Row& row) { return !test(row); };
    if (!Take("(")) return Comparison();
    Test test = Either();
    if (!Take(")")) Refuse();
    return test;
  }

  Test Comparison() {
    const int place = columns_.Find(parts_[next_]);
    if (place < 0) Refuse();
    // A text that ends after the column stops here, as the empty end part is no sign; next_ can't
    // run past it.
    const auto sign = kSigns.find(parts_[++next_]);
    if (sign == kSigns.end()) Refuse();
    ++next_;
    if (Take("TRUE")) return Compare(place, Logical, sign->second, true);
    if (Take("FALSE")) return Compare(place, Logical, sign->second, false);

    const QString constant = parts_[next_];
    // A lone quote is a part of its own, and the size keeps it from passing for a text.
    const bool isText = constant.startsWith('\'') && constant.size() > 1;
    bool isNumber = false;
    const double number = constant.toDouble(&isNumber);
    if (!isText && !isNumber) Refuse();
    // The outer quotes go and doubled ones become single: 'it''s' is compared as it's.
    const Value other = isText ? Value(constant.mid(1).chopped(1).replace("''", "'")) : Value(number);
    const char type = columns_[place].type;
    Test test;
    if (type == 'L') {
      test = Compare(place, Logical, sign->second, other.Logical());
    } else if (type == 'D' && (other.IsEmpty() || other.Date().isValid())) {
      test = Compare(place, Number, sign->second, Value(other.Date()).Number());  // no date counts as the first
    } else if (type != 'D' && type != 'N' && isText) {
      test = Compare(place, Text, sign->second, other.Text());
    } else if (type != 'D' && !std::isnan(NumberOfText(other))) {
      test = Compare(place, type == 'N' ? Number : NumberOfText, sign->second, other.Number());
    } else {
      // Left are a date column beside a number or an unreadable date, and a number column beside a
      // text that is no number. next_ still stands on the constant, so the message quotes it.
      Refuse();
    }
    ++next_;
    return test;
  }

  template <class Kind>
  static Test Compare(int place, Kind (*read)(const Value&), int sign, const std::type_identity_t<Kind>& other) {
    // Captures copies, because the test outlives the Reader. It keeps the column's place, not its
    // name, so rows must have the same column layout.
    return [=](const Row& row) {
      const Kind value = read(row.Get(place));
      // NaN is neither below, above nor equal, which gives 0 and fails every sign, "<>" included.
      return (sign & (value < other ? kBelow : other < value ? kAbove : value == other ? kEqual : 0)) != 0;
    };
  }

  bool Take(const char* part) {
    const bool found = parts_[next_].compare(QLatin1StringView(part), Qt::CaseInsensitive) == 0;
    next_ += found;
    return found;
  }

  [[noreturn]] void Refuse() const {
    const QString fault = parts_[next_].isEmpty() ? u"it ends too early"_s : parts_[next_] + " is out of place";
    Fail(u"The filter \"%1\" can't be used: %2."_s.arg(text_, fault));
  }

  const QString& text_;
  const Columns& columns_;
  QStringList parts_;
  int next_ = 0;
};
}  // namespace

std::function<bool(const Row&)> MakeFilter(const QString& text, ColumnList columns) {
  if (text.trimmed().isEmpty()) return [](const Row&) { return true; };
  return Reader(text, *columns).Whole();
}
