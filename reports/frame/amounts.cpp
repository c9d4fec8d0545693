/*
 * Turns amounts into text and into the total lines of a report. A Mask is parsed once and then
 * formats values; AmountTexts applies it to a whole line behind a caption. PrintTotals prints such
 * a line and hands the same amounts to PrintOtherCurrency, which converts them for the note below.
 * Symbol, captions and rate come from YearOfReport.
 */
#include "reports/frame/amounts.h"

#include "reports/frame/report_year.h"

Mask::Mask(const char* mask) {
  // Every group may be empty, so "" matches too. "#,##0.00" splits into "#,##", "0" and "00":
  // thousands, one digit, two decimals.
  static const QRegularExpression kNumber(R"(^(#,##|#*)(0*)(?:\.(0+))?$)");
  const QString text = mask;
  const QRegularExpressionMatch parts = kNumber.match(text);
  if (!parts.hasMatch()) throw std::logic_error(std::string("There is no way to print a number as ") + mask);
  asItIs_ = text.isEmpty() || text == "#";
  thousands_ = text.contains(',');
  digits_ = int(parts.capturedLength(2));
  decimals_ = int(parts.capturedLength(3));
}

QString Mask::Text(const Value& value) const {
  if (value.IsEmpty()) return {};
  // Sums and differences of cents leave traces in the last digits of a double.
  if (asItIs_)
    return value.TheKind() == Value::Kind::Number ? NumberToText(RoundHalfUp(value.Number(), 6)) : value.Text();
  QString text = FormatFixed(value.Number(), decimals_);
  // Counts the digits before the point, without sign: "-1234567.50" has 11 characters, less 1 and
  // 3, so 7. Commas then go in from the right, at 4 and 1, which keeps the places still to come
  // valid.
  const qsizetype start = text.startsWith('-'), whole = text.size() - start - (decimals_ ? decimals_ + 1 : 0);
  if (thousands_)
    for (qsizetype at = whole - 3; at > 0; at -= 3) text.insert(start + at, ',');
  // Zeros go behind the sign. With "00.00", 5.5 has one digit of two and becomes "05.50".
  return text.insert(start, QString(std::max<qsizetype>(0, digits_ - whole), '0'));
}

std::vector<double> AddedUp(const std::vector<std::vector<double>>& lines) {
  std::vector<double> sums;
  for (const std::vector<double>& line : lines) {
    // Lines may differ in length: the sums grow with zeros to the longest.
    sums.resize(std::max(sums.size(), line.size()));
    for (size_t i = 0; i < line.size(); ++i) sums[i] += line[i];
  }
  return sums;
}

// Negative amounts count as well, while 0.004 rounds to nothing.
bool IsAmount(double amount) { return RoundHalfUp(amount, 2) != 0; }

PrintTexts AmountTexts(const PrintText& caption, const std::vector<double>& amounts, const Mask& mask) {
  PrintTexts texts = {caption};
  for (const double amount : amounts) texts.push_back(mask.Text(amount));
  return texts;
}

QString WithSymbol(const QString& caption) { return caption + YearOfReport().currency.CurrencySymbol; }

bool HasOtherCurrency() { return YearOfReport().yr1 < 2003; }

void PrintTotals(PrintFlow& report, const PrintText& caption, const std::vector<double>& amounts, OtherCurrency other,
                 const Mask& mask) {
  report.Total(AmountTexts({WithSymbol(caption.text), caption.columns}, amounts, mask));
  PrintOtherCurrency(report, amounts, caption.columns, other);
}

void PrintOtherCurrency(PrintFlow& report, std::vector<double> amounts, int captionColumns, OtherCurrency other,
                        const Mask& mask) {
  if (other == OtherCurrency::OfTheYear && !HasOtherCurrency()) return;
  const ReportYear year = YearOfReport();
  // The amounts were passed by value, so the caller's stay unconverted.
  for (double& amount : amounts) amount /= year.otherRate;
  report.Note(AmountTexts({year.currency.EquivalentCaption, captionColumns}, amounts, mask));
}
