#include "platform/word/pieces.h"

namespace {

/// Whether a word lays its paragraph out as a frame beside the text.
bool IsPlaced(const RtfToken& token) { return token.Is("absw") || token.word.startsWith("pos"); }

bool EndsParagraph(const RtfToken& token) { return token.Is("par") || token.Is("\n") || token.Is("\r"); }

/// The text as a section can begin. Some programs drop an empty paragraph there, and before a table, which needs one,
/// the section's page and headers with it.
QByteArray Beginning(QByteArray text) {
  bool isPlaced = false;
  RtfReader reader(text);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.Is("trowd") || token.Is("intbl")) return kSliver + QByteArray("\\~\\par\n") + text;
    if (token.Is("pard")) isPlaced = false;
    if (IsPlaced(token)) isPlaced = true;
    if (EndsParagraph(token) && !isPlaced) return text.insert(reader.Position() - token.source.size(), "\\~");
    if (IsRead(token) && !isPlaced) break;
    if (token.kind != RtfToken::Open || !reader.Peek().Is("*")) continue;
    // Behind a picture as wide as the page, more would need a line of its own.
    if (RtfDestination(reader.Group()) == "shppict" && !isPlaced) break;
  }
  return text;
}

bool HasText(QByteArrayView text) {
  static const std::set<QByteArrayView> shown{"cell", "pict", "shp", "object"};
  RtfReader reader(text);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind == RtfToken::Text ? !token.Characters().trimmed().isEmpty() : shown.contains(token.word))
      return true;
  }
  return false;
}

/// The text as a section. Its last paragraph ends it, since one more could need a page of its own. But some programs
/// show a picture or a frame on the next page when its paragraph ends like this.
QByteArray Section(QByteArray text) {
  static const std::set<QByteArrayView> objects{"pict", "shppict", "nonshppict", "shp",
                                                "do",   "object",  "footnote",   "annotation"};
  bool isPlain = true;
  RtfToken last;  // that is read
  qsizetype at = 0;
  RtfReader reader(text);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.Is("pard")) isPlain = true;
    if (IsPlaced(token)) isPlain = false;
    if (IsRead(token)) last = token, at = reader.Position() - token.source.size();
    if (token.kind != RtfToken::Open) continue;
    RtfReader behind = reader;
    const QByteArrayView group = behind.Group();
    const bool isObject = objects.contains(RtfDestination(group));
    if (isObject) last = {}, isPlain = false;
    if (isObject || IsFrame(RtfDestination(group)) || group.startsWith("{\\*")) reader = behind;
  }
  const bool isEnded = EndsParagraph(last);
  if (isPlain && isEnded) return text.replace(at, last.source.size(), "\\sect\n");
  if (isPlain && !last.Is("row")) return text + "\\sect\n";
  return text + (isEnded || last.Is("row") ? "" : "\\par ") + kSliver + "\\par\\sect\n";
}

/// A reference shows what the first bookmark of its name holds: in a joined letter, the name of another client. The
/// number comes first, as behind the name it would run into one that ends in digits.
WordDocument WithOwnBookmarks(const WordDocument& document, size_t number) {
  static const QRegularExpression references("\\bREF (\\w+)");
  const QByteArray own = 'c' + QByteArray::number(number) + '_';
  QByteArray rtf = document.Rtf();
  if (!rtf.contains("\\bkmkstart ")) return document;
  for (const QRegularExpressionMatch& reference : references.globalMatch(QString::fromLatin1(rtf))) {
    const QByteArray name = reference.captured(1).toLatin1();
    if (!rtf.contains("\\bkmkstart " + name + '}')) continue;
    for (const QByteArray before : {"\\bkmkstart ", "\\bkmkend ", "REF ", "SET ", "ASK "})
      rtf.replace(before + name, before + own + name);
  }
  return WordDocument(rtf);
}

}  // namespace

WordDocument JoinDocuments(const std::vector<WordDocument>& documents, const WordDocument& master) {
  const bool hasMaster = !master.Rtf().isEmpty();
  SharedTables tables;
  tables.keepStyles = !hasMaster && std::all_of(documents.begin(), documents.end(), [&](const WordDocument& document) {
    return StylesOf(document) == StylesOf(documents[0]);
  });
  const DocumentPieces last(master, tables);
  std::vector<DocumentPieces> all;
  for (const WordDocument& document : documents) all.emplace_back(WithOwnBookmarks(document, all.size() + 1), tables);
  if (HasText(last.text) || all.empty()) all.push_back(last);

  // Without a master, the next document may begin on a left page.
  QByteArray text = hasMaster ? last.settings + last.sides : all[0].styles + all[0].settings;
  std::set<QByteArray> before;
  for (const DocumentPieces& pieces : all) {
    // A section takes over the headers and footers that it lacks from the section before it.
    auto frames = pieces.frames.empty() ? last.frames : pieces.frames;
    for (const QByteArray& kind : before) frames.try_emplace(kind, "{\\" + kind + kSliver + "\\par}");
    text += "\\sectd " + pieces.section;
    for (const auto& [kind, frame] : frames) {
      text += frame;
      before.insert(kind);
    }
    before.insert(pieces.laterFrames.begin(), pieces.laterFrames.end());
    const QByteArray beginning = Beginning(pieces.text);
    text += &pieces == &all.back() ? beginning : Section(beginning);
  }

  QByteArray rtf = "{\\rtf1\\ansi\\ansicpg1252\\uc1\\deff0{\\fonttbl";
  for (size_t i = 0; i < tables.fonts.entries.size(); ++i) {
    rtf += tables.fonts.entries[i].replace(0, 1, "{\\f" + QByteArray::number(i) + ' ');
  }
  rtf += "}{\\colortbl";
  for (const QByteArray& colour : tables.colours.entries) rtf += colour + ';';
  return WordDocument(rtf + "}\n" + text + '}');
}
