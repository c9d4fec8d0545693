/*
 * Turns the lines of the computation into an RTF document and counts them to make its own pages.
 * The heading comes first, then the lines in order, and last the collected body is wrapped in the
 * document's header. Apart from the closing rule, text goes through WriteRtf, which closes a full
 * page before it adds a line. As a page is closed only when more text comes, the last one gets
 * neither subtotal nor page number.
 */
#include "business/profit/profit_sheet.h"

#include "common/dates.h"
#include "common/settings.h"
#include "platform/word/rtf.h"
#include "reports/frame/report_year.h"

namespace {
constexpr int kLinesOfPage = 59;  // and three below them
constexpr int kFull = 57, kNearlyFull = 54;
constexpr int kChargeColumn = 36, kDetailColumn = 53, kItemColumn = 70, kResultColumn = 79;
constexpr int kRuleLength = 11;
constexpr int kLettersOfLine = 85;  // at 10 points

/// The left part, then the item so that it ends in this column.
QString EndingIn(int column, const QString& left, const QString& item) {
  // An item of 8 letters that ends in column 70 has its left part padded to 62. A longer left part
  // isn't cut but pushes the item to the right.
  return left.leftJustified(std::max<qsizetype>(0, column - item.size())) + item;
}
QString EndingIn(int column, const QString& left, double amount) { return EndingIn(column, left, FormatFixed(amount)); }

QString Rule(int column) { return EndingIn(column, "", QString(kRuleLength, '_')); }

QByteArray Bold(const QByteArray& rtf) { return "{\\b " + rtf + "}"; }
QByteArray Underlined(const QString& text) { return "{\\ul " + RtfText(text) + "}"; }

/// The practice's side of a line of the heading.
QString LeftPart(const QString& text, int width, int indent = 0) {
  // Text that is too long stays as it is and pushes the client's side to the right. Shorter text
  // loses its own leading spaces and gets the indent instead.
  return text.size() >= width ? text : (QString(indent, ' ') + text.trimmed()).leftJustified(width);
}

class Sheet {
 public:
  void WriteHeading(const Business& business, const AccountingYear& year);
  void Write(const ProfitLine& line);
  WordDocument Document(const QString& font) const;

 private:
  void Append(const QByteArray& rtf);
  void WriteRtf(const QByteArray& rtf);
  void Text(const QString& text) { WriteRtf(RtfText(text)); }
  void Blank();
  void ColumnHeads();
  void PrivateShare(const ProfitLine& line);
  void List(const ProfitLine& line);
  void Sum(const ProfitLine& line);
  void RoomBelowSubtotal();
  void BreakAbove(int lines);
  void Paginate();

  QByteArray body_;
  double profit_ = 0;  // as far as the lines that are written
  int lineCount_ = 0;
  int pageNo_ = 1;
  bool pageIsFull_ = false;  // it is closed only when another line with text comes
};

void Sheet::WriteHeading(const Business& business, const AccountingYear& year) {
  const Row practice = PracticeOfReport(), client = ClientOfReport();
  const QString indent(10, ' ');
  Blank();
  WriteRtf(Bold(RtfText("  DATE  " + DateToText(QDate::currentDate()) + "   ") +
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
      "Company : " + business.name};
  // One size for all of them, or they lose their columns.
  const int longest = std::ranges::max(lines, {}, &QString::size).size();
  // The size is in half points. A longest line of 100 letters gives 20 * 85 / 100 = 17, or 8.5
  // points; the division rounds down, so the line still fits.
  const QByteArray size = longest > kLettersOfLine ? "\\fs" + QByteArray::number(20 * kLettersOfLine / longest) : "";
  for (const QString& line : lines) WriteRtf("{" + size + "\\b " + RtfText(line) + "}");
  WriteRtf(Bold(RtfText(QString(80, '_'))));
  Blank();
}

// Item, List, Sum, Subtotal and Result read the first amount and PrivateShare reads three, without
// a check, so the line must bring them.
void Sheet::Write(const ProfitLine& line) {
  switch (line.kind) {
    case ProfitLine::Header:
      WriteRtf("  " + Bold(Underlined(line.caption)));
      break;
    case ProfitLine::Text:
      Text(line.caption);
      break;
    case ProfitLine::Item:
      Text(EndingIn(kItemColumn, line.caption, line.amounts[0]));
      break;
    case ProfitLine::ColumnHeads:
      ColumnHeads();
      break;
    case ProfitLine::PrivateShare:
      PrivateShare(line);
      break;
    case ProfitLine::List:
      List(line);
      break;
    case ProfitLine::Sum:
      Sum(line);
      break;
    case ProfitLine::Subtotal:
      Sum(line);
      RoomBelowSubtotal();
      break;
    case ProfitLine::Result:
      WriteRtf(Bold(RtfText(EndingIn(kResultColumn, line.caption, line.amounts[0]))));
      break;
    case ProfitLine::ResultRule:
      Text(Rule(kResultColumn));
      break;
    case ProfitLine::ClosingRule:
      Append(Bold(RtfText(Rule(kResultColumn))));  // not worth a page of its own
      break;
    case ProfitLine::Blank:
      Blank();
      break;
    case ProfitLine::Room:
      BreakAbove(kNearlyFull);
      break;
  }
  // Set after the line is written: when the line itself starts a new page, the page before has to
  // close with the profit without it.
  profit_ = line.profit;
}

// Doesn't look whether the page is full. A paragraph counts as one line, so text that wraps makes
// the page longer than the count says.
void Sheet::Append(const QByteArray& rtf) {
  body_ += rtf + "\\par\n";
  ++lineCount_;
}

// Can set the flag but not clear it, so a later check with a higher limit doesn't undo an earlier
// one.
void Sheet::BreakAbove(int lines) { pageIsFull_ = pageIsFull_ || lineCount_ > lines; }

void Sheet::WriteRtf(const QByteArray& rtf) {
  if (pageIsFull_) Paginate();
  Append(rtf);
  BreakAbove(kFull);
}

// Fills the page up to 59 lines, then adds the subtotal, an empty line and the page number, 62 in
// all. The new page begins with the profit carried forward and three empty lines, so the text that
// caused the break becomes its fifth line.
void Sheet::Paginate() {
  const auto subtotal = [&](const char* caption) {
    return RtfText((caption + FormatFixed(profit_)).rightJustified(kResultColumn));
  };
  while (lineCount_ < kLinesOfPage) Append("");
  Append(subtotal("Subtotal: "));
  Append("");
  Append(Bold(RtfText(QString(34, ' ') + QString("Page %1").arg(pageNo_++))));
  // The lines fill a page only in one font and on one paper; the break holds for all.
  body_ += "{\\pagebb " + subtotal("Subtotal Carried Forward: ") + "\\par}\n";
  lineCount_ = 1;
  // Has to come before the empty lines, which Blank leaves out while the page is full.
  pageIsFull_ = false;
  for (int i = 0; i < 3; ++i) Blank();
}

void Sheet::Blank() {
  if (!pageIsFull_) WriteRtf("");
}

// The rules end in columns 36, 53 and 70, as the amounts of PrivateShare do, so these texts have
// to change with those constants.
void Sheet::ColumnHeads() {
  Text("                         Accounts         Private          Value");
  Text("                         Charge               %            Disall.");
  Text("                         ___________      ___________      ___________");
  Blank();
}

void Sheet::PrivateShare(const ProfitLine& line) {
  QString text = line.caption;
  for (int i = 0; const int column : {kChargeColumn, kDetailColumn, kItemColumn})
    text = EndingIn(column, text + ' ', line.amounts[i++]);
  Text(text);
}

void Sheet::List(const ProfitLine& line) {
  Text(line.caption);
  for (const Row& detail : line.details)
    Text(EndingIn(kDetailColumn, "       " + detail.Text("DESC") + "      ", detail.Number("AMOUNT")));
  // The rule and the amount below it need two lines. After 57 lines the rule would be the 58th and
  // fill the page, leaving its amount to the next one; this check sends both there. After 56 they
  // still fit.
  BreakAbove(kFull - 1);
  Text(Rule(kDetailColumn));
  Text(EndingIn(kItemColumn, "", line.amounts[0]));
}

/// Under a rule, on one page with it.
void Sheet::Sum(const ProfitLine& line) {
  BreakAbove(kFull - 1);
  Text(Rule(kItemColumn));
  Text(EndingIn(kItemColumn, line.caption, line.amounts[0]));
}

// Writes up to three empty lines, fewer near the foot of the page. After 53 lines two are written;
// at 55 the page is full, so the third is dropped and the next text starts a page. After 51 lines
// all three fit and the page goes on.
void Sheet::RoomBelowSubtotal() {
  for (int line = 0; line < 3; ++line) {
    BreakAbove(kNearlyFull);
    Blank();
  }
  BreakAbove(kNearlyFull);
}

WordDocument Sheet::Document(const QString& font) const {
  // A semicolon ends a name in the font table, so one inside the name would cut it short.
  const QByteArray name = RtfText(QString(font).remove(';'));
  // The margins leave a width of 11906 - 1134 - 567 = 10205 twips, 85 letters of 6 points, and a
  // height of 15308 twips, which holds 63 lines of exactly 12 points: enough for the 62 of a page.
  return WordDocument("{\\rtf1\\ansi\\ansicpg1252\\deff0{\\fonttbl{\\f0\\fmodern\\fprq1 " + name + ";}}\n" +
                      "\\paperw11906\\paperh16838\\margl1134\\margr567\\margt850\\margb680\n"
                      "\\pard\\sl-240\\slmult0\\f0\\fs20\n" +
                      body_ + "}\n");
}
}  // namespace

WordDocument MakeProfitSheet(const Business& business, const AccountingYear& year,
                             const std::vector<ProfitLine>& lines) {
  Sheet sheet;
  sheet.WriteHeading(business, year);
  for (const ProfitLine& line : lines) sheet.Write(line);
  return sheet.Document(Settings::kProfitSheetFont.Text());
}
