/*
 * Checks the path of a letter from template to print: a Rich Text template is opened, its merge
 * fields are replaced by a record's values, and the finished letters are joined into one document.
 * Most join tests put the same letter in twice and look for what the second would otherwise take
 * over from the first, such as fonts, headers or bookmarks. Others lay out form pages, draw bar
 * codes and build letters from plain text. Expected results are fragments of RTF, so spacing and
 * order matter.
 */
#include <gtest/gtest.h>

#include "platform/files/save.h"
#include "platform/word/barcode.h"
#include "platform/word/form_page.h"
#include "platform/word/letter.h"
#include "platform/word/rtf.h"

namespace {

QByteArray Merged(const QByteArray& template_, const MergeRecord& record) {
  // Takes off the seven characters of "{\rtf1 " and the closing brace again, so that expectations
  // hold only the body.
  return WordDocument("{\\rtf1 " + template_ + '}').Merge(record).Rtf().sliced(7).chopped(1);
}

/// What opening the file complains about; "" when it doesn't.
std::string OpeningError(const QString& path) {
  try {
    WordDocument::Open(path);
  } catch (const std::exception& error) {
    return error.what();
  }
  return "";
}

TEST(WordMerge, WritesValuesAsTheyAreRead) {
  const QByteArray field = "{\\field{\\*\\fldinst MERGEFIELD A}{\\fldrslt \\'abA\\'bb}}";
  // RTF writes characters beyond ASCII as signed 16-bit numbers, each followed by a "?" for
  // programs that can't show them. The emoji takes two: 0xD83D is 55357, less 65536 gives -10179,
  // and 0xDE00 gives -8704. A line break becomes one \line, whether it is \r\n or \r alone.
  const std::vector<std::pair<QString, QByteArray>> cases{
      {"Murphy {Sons}", "{Murphy \\{Sons\\}}"},
      {"C:\\temp", "{C:\\\\temp}"},
      {"1 Main St\r\nCork\rIreland", "{1 Main St\\line Cork\\line Ireland}"},
      {QString::fromUtf8("€ 5 Seán 😀"), "{\\u8364? 5 Se\\u225?n \\u-10179?\\u-8704?}"},
      {" ", "{ }"},
      {"", "{}"},
  };
  for (const auto& [value, rtf] : cases) EXPECT_EQ(Merged(field, {{"A"}, {value}}), rtf) << value.toStdString();
}

TEST(WordMerge, FindsFieldsAsWordProcessorsWriteThem) {
  // NAME occurs twice, and the first value is the one used.
  const MergeRecord record{{"NAME", "Total", "NAME"}, {"Ann", "7", "second"}};
  // An instruction in several runs, a name in quotes, another letter case; the result keeps its looks.
  EXPECT_EQ(Merged("{\\field\\flddirty{\\*\\fldinst {\\b  MERGEFI}{\\i ELD \"name\" \\\\* MERGEFORMAT }}"
                   "{\\fldrslt {\\b\\fs20 \\'abna}{\\i me\\'bb}}}!",
                   record),
            "{{\\b \\fs20 Ann}{\\i }}!");
  EXPECT_EQ(Merged("{\\field{\\*\\fldinst mergefield TOTAL}}", record), "{7}");
  // Inside another field, and beside fields that are none of ours or that the data lacks.
  EXPECT_EQ(Merged("{\\field{\\*\\fldinst IF {\\field{\\*\\fldinst MERGEFIELD total}{\\fldrslt 0}} = 7}{\\fldrslt }}",
                   record),
            "{\\field{\\*\\fldinst IF {7} = 7}{\\fldrslt }}");
  // Fields that aren't replaced must come out byte for byte, with their old result.
  const QByteArray others =
      "{\\field{\\*\\fldinst PAGE}{\\fldrslt 1}}{\\field{\\*\\fldinst MERGEFIELD TOTL}{\\fldrslt x}}";
  EXPECT_EQ(Merged(others, record), others);
}

TEST(WordMerge, TellsWhatToDoWithATemplateThatCantBeUsed) {
  const QTemporaryDir folder;
  const QString path = folder.filePath("P12004.doc");
  EXPECT_EQ(OpeningError(path), ("The document \"P12004.doc\" is missing in " + folder.path() + ".").toStdString());
  // It can be opened, but not read, as one that a word processor has locked on a server.
  QFile::link("/proc/self/mem", path);
  // Only the beginning is compared, because the rest is the reason for the failed read.
  EXPECT_TRUE(OpeningError(path).starts_with(path.toStdString() + " can't be read: ")) << OpeningError(path);
  QFile::remove(path);
  SaveFile(path, "{\\rtf1 text}");
  EXPECT_EQ(OpeningError(path), "");
  // Whatever doesn't begin as RTF gets the same advice, an empty file included.
  for (const char* content : {"PK\3\4docx", "\xD0\xCF\x11\xE0", ""}) {
    SaveFile(path, content);
    EXPECT_EQ(
        OpeningError(path),
        "\"P12004.doc\" is not in Rich Text Format. Open it in your word processor, choose Save As with the type Rich "
        "Text Format (*.rtf), then give the new file the name P12004.doc.");
  }
}

TEST(WordJoin, KeepsPaperFontsAndColoursOfEachDocument) {
  const WordDocument first(
      "{\\rtf1\\ansi\\deff0{\\fonttbl{\\f0 Arial;}{\\f1 "
      "Courier;}}{\\colortbl;\\red255\\green0\\blue0;}\\paperw11906\\paperh16838"
      "\\pard\\f1\\cf1 one\\par}");
  const WordDocument second(
      "{\\rtf1\\ansi\\deff3{\\fonttbl{\\f3 Courier;}{\\f5 "
      "Times;}}{\\colortbl;\\red0\\green0\\blue255;\\red255\\green0\\blue0;}"
      "{\\stylesheet{\\s1 Title;}}\\paperw16838\\paperh11906\\landscape\\sectd\\pard\\plain\\s1\\f5\\cf2 two\\par}");
  // Equal fonts and colours are shared and the rest renumbered: Courier goes from \f3 to \f1,
  // Times from \f5 to \f2, and red from \cf2 to \cf1. As \plain returns to the default font of the
  // joined document, the second document's own default has to follow it as \f1.
  const QByteArray joined = JoinDocuments({first, second}).Rtf();
  EXPECT_TRUE(joined.contains("{\\f0 Arial;}{\\f1 Courier;}{\\f2 Times;}"));
  EXPECT_TRUE(joined.contains("\\f1 \\cf1 one"));
  // The default font and the colour numbers are those of the second document, its paper too.
  EXPECT_TRUE(joined.contains("\\plain \\f1 \\f2 \\cf1 two")) << joined.toStdString();
  EXPECT_TRUE(joined.contains("\\pgwsxn16838 \\pghsxn11906 \\lndscpsxn "));
  EXPECT_EQ(joined.count("\\sect\n"), 1);
}

TEST(WordJoin, BeginsEachDocumentOnANewPage) {
  // The argument is the break before the document's first section. Joining drops it where it would
  // let the text continue on the page before, but leaves the \sbknone of the second section alone.
  const auto begins = [](const char* how) {
    return WordDocument(QByteArray("{\\rtf1\\sectd\\") + how +
                        "\\pgndec\\pard one\\sect\\sectd\\sbknone\\pard two\\par}");
  };
  const QByteArray joined = JoinDocuments({begins("sbknone"), begins("sbkcol"), begins("sbkodd")}).Rtf();
  EXPECT_EQ(joined.count("\\sbknone"), 3) << "the second section of each document: " << joined.toStdString();
  EXPECT_EQ(joined.count("\\sbkcol"), 0);
  EXPECT_EQ(joined.count("\\sbkodd"), 1) << "for printing on both sides";
}

TEST(WordJoin, ALetterOfManyLooksLikeOneAlone) {
  // A letter without \sectd gets one, with \pard\plain and its default font, so that it starts
  // without the formatting of the letter before. One that begins with a table, even behind a
  // framed paragraph, gets a paragraph with a hard space first. After a closing picture comes a
  // paragraph one point high: \fs2 counts half points and \sl-20 twentieths. List numbers become
  // ordinary text, since the list definitions are dropped.
  const struct {
    const char *letter, *joined;
  } kCases[] = {
      {"{\\listtable x}{\\newPr y}\\sectd\\sbknone\\pard Ann\\par", "{\\newPr y}\\sectd \\pard Ann\\sect\n"},
      {"{\\info{\\title x}}\\aenddoc\\deftab360\\sectd\\pard Ann\\par", "}\n{\\info {\\title x}}\\deftab360 \\sectd"},
      {"\\facingp\\deftab360\\sectd\\pard Ann\\par", "}\n\\deftab360 \\sectd \\pard"},
      {"\\fs28 Ann\\par", "\\sectd \\pard\\plain\\f0 \\fs28 Ann\\sect\n"},
      {"\\trowd\\cellx9 Ann\\cell\\row", "\\~\\par\n\\pard\\plain\\f0 \\trowd"},
      {"\\pard\\posx9 Egan\\par\\trowd\\cellx9 Ann\\cell\\row", "\\~\\par\n\\pard\\plain\\f0 \\pard \\posx9 Egan"},
      {"\\pard\\posx9 Egan\\par\\pard Ann\\par", "\\sectd \\pard\\plain\\f0 \\pard \\posx9 Egan"},
      {"\\pard\\par\\trowd\\cellx9 Ann\\cell\\row", "\\sectd \\pard\\plain\\f0 \\pard \\~\\par \\trowd"},
      {"\\pard{\\pict 00}\\par", "{\\pict 00}\\par \\pard\\plain\\fs2\\sl-20\\slmult0 \\par\\sect\n"},
      {"\\pard{\\*\\shppict{\\pict 00}}\\par", "{\\pict 00}}\\par "},
      {"{\\listtext\\pard\\plain  2.\\tab}\\pard\\li720\\ls1 {Ann}\\par", "\\pard \\li720 {2.\\tab }{Ann}"},
      {"\\pard{\\pntext\\'B7\\tab}{\\*\\pn\\pnlvlblt}\\li720 Ann\\par", "\\pard \\li720 {\\bullet\\tab }Ann"},
      {"{x\\par{\\pntext\\'B7\\tab}}\\pard{\\*\\pn\\pnlvlblt}\\li720{Ann}\\par",
       "x\\par }\\pard \\li720 {\\bullet\\tab }{Ann}"},
      {"{\\listtext\\pard\\plain \\tab}\\pard\\ls1 Ann\\par", "\\f0 \\pard Ann"},
  };
  for (const auto& one : kCases) {
    const WordDocument letter(QByteArray("{\\rtf1{\\fonttbl{\\f0 Arial;}}") + one.letter + '}');
    // The letter is joined to itself because many of these fragments appear only where one copy
    // ends and the next begins.
    const QByteArray joined = JoinDocuments({letter, letter}).Rtf();
    EXPECT_TRUE(joined.contains(one.joined)) << one.letter << " became " << joined.toStdString();
  }
}

TEST(WordJoin, KeepsStylesThatAllShare) {
  const auto letter = [](const char* style) {
    return WordDocument(QByteArray("{\\rtf1{\\stylesheet{\\s1 ") + style + ";}}\\pard\\s1 x\\par}");
  };
  // Three are the definition and one use in each letter. When number 1 stands for List in one
  // letter and Title in the other, neither the definition nor the uses remain.
  EXPECT_EQ(JoinDocuments({letter("List"), letter("List")}).Rtf().count("\\s1 "), 3);
  EXPECT_EQ(JoinDocuments({letter("List"), letter("Title")}).Rtf().count("\\s1 "), 0);
}

TEST(WordJoin, GivesNobodyTheHeaderOfAnother) {
  const WordDocument letter("{\\rtf1\\sectd\\pard x\\par\\sect\\sectd{\\headerf Ann}{\\footer Ann}\\pard END\\par}");
  const QByteArray joined = JoinDocuments({letter, letter}).Rtf();
  // A section without a header or footer inherits the one before. The second letter's first
  // section must therefore bring its own to stop Ann's, which with those of its last section makes
  // two of each.
  const QByteArray second = joined.sliced(joined.indexOf("END"));
  for (const char* kind : {"{\\headerf", "{\\footer"}) EXPECT_EQ(second.count(kind), 2) << second.toStdString();
  EXPECT_LT(second.indexOf("{\\header"), second.indexOf("{\\footer")) << "or some programs show Ann's";
}

TEST(WordJoin, ReferencesFindTheirOwnClient) {
  // Bookmark names must be unique in a document, so each copy gets a prefix by its position, and
  // its references change along with it.
  const WordDocument letter(
      "{\\rtf1\\pard{\\*\\bkmkstart Who}Ann{\\*\\bkmkend Who}{\\field{\\*\\fldinst REF Who}{\\fldrslt Ann}}\\par}");
  const QByteArray joined = JoinDocuments({letter, letter}).Rtf();
  for (const char* part :
       {"\\bkmkstart c1_Who}", "\\bkmkend c1_Who}", "REF c1_Who}", "\\bkmkstart c2_Who}", "REF c2_Who}"})
    EXPECT_EQ(joined.count(part), 1) << part << " in " << joined.toStdString();
}

TEST(WordJoin, LosesNobodyWhenBracesDontMatch) {
  for (const char* letter : {"{\\rtf1\\pard Ann\\par}}\\par}", "{\\rtf1\\pard{\\b Ann\\par}", "{\\rtf1\\pard {{Ann"}) {
    const QByteArray joined = JoinDocuments({WordDocument(letter), WordDocument(letter), WordDocument(letter)}).Rtf();
    EXPECT_EQ(joined.count("Ann"), 3) << letter;
    EXPECT_EQ(joined.count('{'), joined.count('}')) << letter;
    // Equal counts of braces don't prove that they nest; the outermost group must also span the
    // whole document.
    RtfReader reader(joined);
    reader.Next();
    EXPECT_EQ(reader.Group().size(), joined.size()) << letter;
  }
  // Here the stray brace puts the text inside the font table or behind the end of the document,
  // where it would be lost, so joining refuses.
  for (const char* letter :
       {"{\\rtf1{\\fonttbl{\\f0 Arial;}\\pard Ann}", "{\\rtf1{\\fonttbl{\\f0 Arial;}}}\\pard Ann}"})
    EXPECT_THROW(JoinDocuments({WordDocument(letter), WordDocument(letter)}), std::runtime_error) << letter;
}

TEST(WordJoin, PutsTheMastersTextLastAndItsFooterOnAllPages) {
  const auto page = [](const char* text) { return WordDocument(QByteArray("{\\rtf1\\pard ") + text + "\\par}"); };
  const WordDocument master("{\\rtf1\\sectd{\\footer\\pard Practice\\par}\\pard end\\par}");
  const QByteArray joined = JoinDocuments({page("one"), page("two")}, master).Rtf();
  // Reading starts at the first \sectd to leave out the tables before it. The footer's text
  // precedes that of each section.
  EXPECT_EQ(RtfCharacters(joined.sliced(joined.indexOf("\\sectd"))).toStdString(), "PracticeonePracticetwoPracticeend");
  EXPECT_EQ(joined.count("\\sect\n"), 2);
}

TEST(WordPages, HoldAFieldForEachBoxAndRefuseTooManyLines) {
  FormPage page{.form = "Form 11 2004",
                .title = "Pensions",
                .page = 3,
                .reference = {{"PPS No.", "TAXNO"}},
                .barcodeField = "BCODE",
                .panels = {{.heading = "Pensions", .columns = {"Self", "Spouse"}}}};
  // A reference into the page, so changing the lines below changes what SetFormPage receives.
  std::vector<FormLine>& lines = page.panels[0].lines;
  lines = {{"Gross", {"A", "B"}}, {"Director", {"C", ""}, FormLine::Tick}, {"Nature", {"D"}, FormLine::Text}};
  // The fields come in the order bar code, reference, then line by line; Director has a box in its
  // first column only.
  EXPECT_EQ(SetFormPage(page).MergeFields(), QStringList({"BCODE", "TAXNO", "A", "B", "C", "D"}));
  lines.resize(100, lines[0]);
  EXPECT_THROW(SetFormPage(page), std::runtime_error);
}

TEST(WordPages, DrawTheBarCodeAndSetLetters) {
  const QByteArray picture = Code39Picture("*A*", 300);
  const QImage bars = QImage::fromData(QByteArray::fromHex(picture.sliced(picture.indexOf('\n'))), "PNG");
  EXPECT_LT(bars.height(), 10) << "some programs write every dot anew";
  QString widths;  // bars and gaps from the left, in narrow ones
  // A narrow bar is ten dots wide, so this samples the middle of each one. Equal neighbours add to
  // the run: a bar of 30 dots gives three equal samples and is written as 3. Each character has
  // nine bars and gaps, with a narrow gap between characters.
  for (int x = 5, run = 1; x < bars.width(); x += 10, ++run) {
    if (x + 10 >= bars.width() || bars.pixel(x, 5) != bars.pixel(x + 10, 5))
      widths += QString::number(std::exchange(run, 0));
  }
  EXPECT_EQ(widths,
            "131131311"
            "1"
            "311113113"
            "1"
            "131131311");
  // Nothing to encode gives no picture at all, not an empty one.
  EXPECT_EQ(Code39Picture(" ", 300), "");

  const WordDocument letter = SetLetter(QString::fromUtf8("# Tax\nDear «SALUTE»,\n- pay €5"));
  EXPECT_EQ(letter.MergeFields(), QStringList("SALUTE"));
  // The name between the guillemets has become a merge field, which is found in any letter case.
  EXPECT_TRUE(letter.Merge({{"salute"}, {"Ann"}}).Rtf().contains("Dear {Ann},\\par"));
}

}  // namespace
