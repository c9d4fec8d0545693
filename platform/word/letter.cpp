/*
 * Turns plain text into an RTF document for A4, line by line: the first two characters of a line
 * choose its paragraph layout, then its text and merge fields follow in turn.
 */
#include "platform/word/letter.h"

#include "platform/word/rtf.h"

WordDocument SetLetter(const QString& text, int points) {
  // RTF counts font sizes in half points, so 11 points give \fs22.
  const auto size = [&](int more) { return "\\fs" + QByteArray::number((points + more) * 2) + ' '; };
  QByteArray rtf =
      "{\\rtf1\\ansi\\ansicpg1252\\uc1\\deff0{\\fonttbl{\\f0\\fswiss\\fcharset0 Arial;}}\n"
      "\\paperw11906\\paperh16838\\margl1417\\margr1417\\margt1417\\margb1134 \\sectd\n";
  for (QString line : text.split('\n')) {
    // Resets paragraph and character looks, or the bold and spacing of a heading would run on into
    // the next line.
    rtf += "\\pard\\plain\\f0";
    if (line.startsWith("# ")) {
      rtf += "\\keepn\\sb120\\sa80\\b" + size(line == text.section('\n', 0, 0) ? 5 : 1);
      line.remove(0, 2);
    } else if (line.startsWith("- ")) {
      rtf += "\\fi-284\\li284\\sa40" + size(0) + "\\bullet\\tab ";
      line.remove(0, 2);
    } else {
      rtf += "\\sa60" + size(0);
    }
    static const QRegularExpression field("«([^»]+)»");
    qsizetype copied = 0;
    for (const QRegularExpressionMatch& match : field.globalMatch(line)) {
      rtf += RtfText(line.sliced(copied, match.capturedStart() - copied)) + RtfMergeField(match.captured(1));
      copied = match.capturedEnd();
    }
    rtf += RtfText(line.sliced(copied)) + "\\par\n";
  }
  return WordDocument(rtf + '}');
}
