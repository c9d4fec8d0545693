/*
 * Writes a sheet of figures as one RTF string from top to bottom: fonts, colours and paper, the
 * footer, the heading paragraphs, then a table with a row for each line. Every row states its own
 * cell edges; they line up because Row works them out from the same width and number of columns.
 * Look holds what differs between kinds of lines, and Style turns its letters into control words
 * for paragraphs and cells alike.
 */
#include "platform/word/figure_sheet.h"

#include "platform/word/rtf.h"
#include "platform/word/rtf_colours.h"

namespace {

// Measures are twips, 20 to the point; letters are measured in half points.
constexpr int kWidth = 9866;
constexpr int kColumn = 1420;
// The paper's 11906 less two margins of 1020 is 9866, which is kWidth, so these change together.
constexpr char kPaper[] = "\\paperw11906\\paperh16838\\margl1020\\margr1020\\margt850\\margb850\\footery480 ";

/// How the lines of a kind look.
struct Look {
  int halfPoints = 18;
  Colour colour = kBlack;
  Colour fill = kBlack;  // black stands for none
  bool bold = false;
  int above = 0;
  int indent = 0;
  const char* ruleBelow = "";  // under the whole line
  const char* ruleAbove = "";  // over the columns of figures
  bool withNext = true;        // on the same page as the next line
};

// The 3 counts into the colour table, so the order of the colours there matters here.
constexpr char kThinBelow[] = "\\clbrdrb\\brdrs\\brdrw10\\brdrcf3";
constexpr char kThinAbove[] = "\\clbrdrt\\brdrs\\brdrw10\\brdrcf3";

const Look& LookOf(FigureLine::Kind kind) {
  // A new kind needs an entry here, or `at` throws std::out_of_range.
  static const std::map<FigureLine::Kind, Look> looks = {
      {FigureLine::Heading, {.halfPoints = 19, .colour = kBand, .bold = true, .above = 150, .ruleBelow = kThinBelow}},
      {FigureLine::Label, {.colour = kGrey, .above = 40}},
      {FigureLine::Item, {.indent = 140, .withNext = false}},
      {FigureLine::Sum, {.bold = true, .ruleAbove = kThinAbove, .withNext = false}},
      {FigureLine::Result,
       {.halfPoints = 20, .colour = kWhite, .fill = kBand, .bold = true, .above = 30, .withNext = false}},
      {FigureLine::Text, {.halfPoints = 17, .colour = kGrey, .above = 40, .withNext = false}},
  };
  return looks.at(kind);
}

QByteArray Number(int number) { return QByteArray::number(number); }

QByteArray Style(const Look& look) {
  // The space at the end closes the last control word; without it, letters or digits that follow
  // would be read as part of it.
  return "\\f0\\fs" + Number(look.halfPoints) + "\\cf" + Number(look.colour) + (look.bold ? "\\b " : " ");
}

QByteArray Row(const Look& look, const QString& caption, const QStringList& figures, qsizetype columns,
               const char* rowStyle = "") {
  // Three columns leave 9866 - 3 * 1420 = 5606 for the caption, with edges at 5606, 7026, 8446 and
  // 9866. Six columns are the most that leave it any room.
  const int captionWidth = kWidth - int(columns) * kColumn;
  QByteArray rtf = QByteArray("\\trowd\\trgaph0\\trleft0\\trkeep") + rowStyle;
  const QByteArray fill = look.fill ? "\\clcbpat" + Number(look.fill) : QByteArray();
  rtf += "\\clvertalb" + QByteArray(look.ruleBelow) + fill + "\\cellx" + Number(captionWidth);
  // Moves a short list to the right: with three columns and one figure, columns 0 and 1 ask for -2
  // and -1, where `value` gives an empty text, and column 2 asks for 0.
  const auto figure = [&](qsizetype column) { return figures.value(column - (columns - figures.size())); };
  for (qsizetype column = 0; column < columns; ++column)
    rtf += "\\clvertalb" + QByteArray(look.ruleBelow) + look.ruleAbove + fill + "\\cellx" +
           Number(captionWidth + int(column + 1) * kColumn);
  const QByteArray paragraph = "\n\\pard\\plain\\intbl" + QByteArray(look.withNext ? "\\keepn" : "") + "\\sb" +
                               Number(look.above + 14) + "\\sa14";
  rtf += paragraph + "\\li" + Number(60 + look.indent) + Style(look) + RtfText(caption) + "\\cell";
  for (qsizetype column = 0; column < columns; ++column)
    rtf += paragraph + "\\qr\\ri60" + Style(look) + RtfText(figure(column)) + "\\cell";
  return rtf + "\\row\n";
}

QByteArray Paragraph(const Look& look, const QString& text, const char* format = "") {
  if (text.isEmpty()) return {};
  return "\\pard\\plain\\sb" + Number(look.above) + format + Style(look) + RtfText(text) + "\\par\n";
}

}  // namespace

WordDocument SetFigureSheet(const FigureSheet& sheet) {
  // IsOurs in deliver.cpp knows a document without a seal by this beginning, up to \fonttbl, so
  // the two have to change together.
  QByteArray rtf = "{\\rtf1\\ansi\\ansicpg1252\\uc1\\deff0{\\fonttbl{\\f0\\fswiss\\fcharset0 " + RtfText(sheet.font) +
                   ";}}" + kColours + kPaper + "\\sectd\n";
  // Each 1 stands only until the word processor counts the pages. MergeField finds no name in an
  // instruction of one word, so a merge leaves these fields alone.
  rtf +=
      "{\\footer\\pard\\plain\\tqr\\tx" + Number(kWidth) + Style({.halfPoints = 15, .colour = kGrey}) +
      RtfText(sheet.footer) +
      "\\tab Page {\\field{\\*\\fldinst PAGE}{\\fldrslt 1}} of {\\field{\\*\\fldinst NUMPAGES}{\\fldrslt 1}}\\par}\n";
  rtf += Paragraph({.halfPoints = 24, .colour = kBand, .bold = true}, sheet.letterhead);
  rtf += Paragraph({.halfPoints = 16, .colour = kGrey}, sheet.address);
  rtf += Paragraph({.halfPoints = 30, .bold = true, .above = 240}, sheet.title);
  rtf += Paragraph({.halfPoints = 19, .colour = kGrey}, sheet.subtitle, "\\sa120");
  for (const auto& [name, value] : sheet.particulars)
    rtf += "\\pard\\plain\\tx1500" + Style({.colour = kGrey}) + RtfText(name) + "\\tab" + Style({}) + RtfText(value) +
           "\\par\n";
  rtf += "\\pard\\plain\\fs8\\par\n";

  const qsizetype columns = sheet.columns.size();
  rtf += Row({.halfPoints = 17, .colour = kWhite, .fill = kBand, .bold = true}, {}, sheet.columns, columns, "\\trhdr");
  for (const FigureLine& line : sheet.lines) {
    // With no columns the caption's cell takes the whole 9866, and figures given with a sentence
    // are left out.
    const bool text = line.kind == FigureLine::Text;
    rtf += Row(LookOf(line.kind), line.caption, line.figures, text ? 0 : columns);
  }
  return WordDocument(rtf + kSliver + "\\par}");
}
