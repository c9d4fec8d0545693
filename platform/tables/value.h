#pragma once

/// What a cell of a table holds: a text, a number, a date, a logical value, or nothing.
/// Nothing is a state of its own: it reads as "", 0, false or no date, and only IsEmpty() tells it apart from them.
/// Every kind converts to every other in one way, whatever the machine's locale.
class Value {
 public:
  Value() = default;
  Value(const QString& text);  // without trailing blanks; a blank text is empty
  Value(const char* text);
  Value(double number);
  Value(int number);
  Value(QDate date);  // an invalid date is empty
  template <std::same_as<bool> Logical>
  Value(Logical logical) : held_(logical) {}

  enum class Kind { Empty, Text, Number, Date, Logical };
  Kind TheKind() const { return Kind(held_.index()); }
  bool IsEmpty() const { return held_.index() == 0; }
  /// DD/MM/YYYY, True or False, the shortest number of up to 15 digits.
  QString Text() const;
  /// A text that is no number gives what its beginning says, or 0.
  double Number() const;
  int Integer() const;  // rounded
  bool Logical() const;
  QDate Date() const;

  bool operator==(const Value& other) const = default;

 private:
  std::variant<std::monostate, QString, double, QDate, bool> held_;
};

/// The number that a text begins with; 0 when there is none.
double TextToNumber(QStringView text);
/// The shortest text of a number with up to 15 digits: "0.1", "1234567.89".
QString NumberToText(double number);
/// The number as a column of this width and decimals holds it: with fewer decimals when it is too long for all of them.
/// An error when that is not enough.
QByteArray NumberToColumn(double number, int width, int decimals);
/// DD/MM/YYYY, D/M/YY or YYYY-MM-DD; the years 00 to 50 are 20yy, 51 to 99 19yy. Invalid when the text is no date.
QDate TextToDate(QStringView text);
/// DD/MM/YYYY; "" for no date.
QString DateToText(QDate date);
