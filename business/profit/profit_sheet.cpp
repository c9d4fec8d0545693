#include "business/profit/profit_sheet.h"

#include "platform/word/rtf.h"
#include "reports/frame/report_year.h"

namespace {
constexpr int kLinesOfPage = 59;  // and three below them
constexpr int kFull = 57, kNearlyFull = 54;
constexpr int kChargeColumn = 36, kDetailColumn = 53, kItemColumn = 70, kResultColumn = 79;
constexpr int kRuleLength = 11;

/// The left part, then the item so that it ends in this column.
QString EndingIn(int column, const QString& left, const QString& item) {
  return left.leftJustified(std::max<qsizetype>(0, column - item.size())) + item;
}

QString Rule(int column) { return EndingIn(column, "", QString(kRuleLength, '_')); }

QByteArray Bold(const QByteArray& rtf) { return "{\\b " + rtf + "}"; }
QByteArray Underlined(const QString& text) { return "{\\ul " + RtfText(text) + "}"; }

/// The practice's side of a line of the heading.
QString LeftPart(const QString& text, int width, int indent = 0) {
  return text.size() >= width ? text : (QString(indent, ' ') + text.trimmed()).leftJustified(width);
}
}  // namespace

ProfitSheet::ProfitSheet(const Business& business, const AccountingYear& year) { WriteHeading(business, year); }

void ProfitSheet::WriteHeading(const Business& business, const AccountingYear& year) {
  const Row practice = PracticeOfReport(), client = ClientOfReport();
  const QString indent(10, ' ');
  Blank();
  Write(Bold(RtfText("  DATE  " + DateToText(QDate::currentDate()) + "   ") +
             Underlined("ADJUSTED PROFIT COMPUTATION") +
             RtfText(QString(" - %1 MONTHS ENDED %2").arg(year.Months()).arg(DateToText(year.end)))));
  Blank();
  const QString lines[] = {
      LeftPart("  Practice: " + practice.Text("PRACTICE"), 45) + "Client Ref.  " + client.Text("REF_NO"),
      LeftPart("  Address:  " + practice.Text("PRACTAD1"), 45) + "Client Name: " + client.Text("NAME"),
      LeftPart(indent + practice.Text("PRACTAD2"), 45, 10) + "Address    : " + client.Text("ADDRESS"),
      LeftPart(indent + practice.Text("PRACTAD3"), 58, 10) + client.Text("ADDRESS2"),
      LeftPart("Tel.      " + practice.Text("PRACTPHONE"), 58) + client.Text("ADDRESS3"),
      LeftPart("Tax Year: " + business.client.taxYear, 58) + client.Text("ADDRESS4"),
      "Company : " + business.name,
      QString(80, '_')};
  for (const QString& line : lines) Write(Bold(RtfText(line)));
  Blank();
}

void ProfitSheet::Append(const QByteArray& rtf) {
  body_ += rtf + "\\par\n";
  ++lineCount_;
}

void ProfitSheet::BreakAbove(int lines) { pageIsFull_ = pageIsFull_ || lineCount_ > lines; }

void ProfitSheet::Write(const QByteArray& rtf) {
  if (pageIsFull_) Paginate();
  Append(rtf);
  BreakAbove(kFull);
}

void ProfitSheet::Paginate() {
  const auto subtotal = [&](const char* caption) {
    return RtfText((caption + FormatFixed(RunningTotal)).rightJustified(kResultColumn));
  };
  while (lineCount_ < kLinesOfPage) Append("");
  Append(subtotal("Subtotal: "));
  Append("");
  Append(Bold(RtfText(QString(34, ' ') + QString("Page %1").arg(pageNo_++))));
  // The lines fill a page only in one font and on one paper; the break holds for all.
  body_ += "{\\pagebb " + subtotal("Subtotal Carried Forward: ") + "\\par}\n";
  lineCount_ = 1;
  pageIsFull_ = false;
  Blank(3);
}

void ProfitSheet::Blank(int lines) {
  for (int i = 0; i < lines && !pageIsFull_; ++i) Write("");
}

void ProfitSheet::Text(const QString& text) { Write(RtfText(text)); }

void ProfitSheet::Header(const QString& text) { Write("  " + Bold(Underlined(text))); }

void ProfitSheet::Item(const QString& caption, double amount) {
  Text(EndingIn(kItemColumn, caption, FormatFixed(amount)));
}

void ProfitSheet::Result(const QString& caption, double amount) {
  Write(Bold(RtfText(EndingIn(kResultColumn, caption, FormatFixed(amount)))));
}

void ProfitSheet::ColumnHeads() {
  Text("                         Accounts         Private          Value");
  Text("                         Charge               %            Disall.");
  Text("                         ___________      ___________      ___________");
  Blank();
}

void ProfitSheet::ThreeColumns(const QString& caption, double charge, double percent, double disallowed) {
  QString line = caption;
  for (const auto& [column, amount] :
       {std::pair(kChargeColumn, charge), {kDetailColumn, percent}, {kItemColumn, disallowed}})
    line = EndingIn(column, line + ' ', FormatFixed(amount));
  Text(line);
}

void ProfitSheet::List(const std::vector<Row>& details, double total) {
  for (const Row& detail : details)
    Text(EndingIn(kDetailColumn, "       " + detail.Text("DESC") + "      ", FormatFixed(detail.Number("AMOUNT"))));
  BreakAbove(kFull - 1);
  Text(Rule(kDetailColumn));
  Item("", total);
}

void ProfitSheet::Sum(const QString& caption, double amount) {
  BreakAbove(kFull - 1);
  Text(Rule(kItemColumn));
  Item(caption, amount);
}

void ProfitSheet::Subtotal(double amount) {
  Sum("", amount);
  for (int line = 0; line < 3; ++line) {
    KeepRoom();
    Blank();
  }
  KeepRoom();
}

void ProfitSheet::MainRule() { Text(Rule(kResultColumn)); }

void ProfitSheet::ClosingRule() { Append(Bold(RtfText(Rule(kResultColumn)))); }  // not worth a page of its own

void ProfitSheet::KeepRoom() { BreakAbove(kNearlyFull); }

WordDocument ProfitSheet::Document(const QString& font) const {
  const QByteArray name = RtfText(QString(font).remove(';'));
  return WordDocument("{\\rtf1\\ansi\\ansicpg1252\\deff0{\\fonttbl{\\f0\\fmodern\\fprq1 " + name + ";}}\n" +
                      "\\paperw11906\\paperh16838\\margl1134\\margr567\\margt850\\margb680\n"
                      "\\pard\\sl-240\\slmult0\\f0\\fs20\n" +
                      body_ + "}\n");
}
