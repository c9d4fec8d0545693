#include "platform/word/pieces.h"

#include "platform/fail.h"

namespace {

using Words = std::set<QByteArray, std::less<>>;

const Words kFontWords{"f", "af"};
const Words kColourWords{"cf",      "cb",         "highlight",  "chcfpat", "chcbpat", "cfpat",  "cbpat", "clcfpat",
                         "clcbpat", "clcfpatraw", "clcbpatraw", "trcfpat", "trcbpat", "brdrcf", "ulc"};
const Words kStyleWords{"s", "cs", "ds", "ts"};
/// List tables aren't joined: the numbers of a list become plain text.
const Words kListWords{"ls", "ilvl", "listtext", "pntext"};
/// Tables that some programs don't mark as such.
const Words kTables{"stylesheet", "listtable", "listoverridetable", "filetbl", "mmathPr", "upr"};
/// What fields, tracked changes and footnotes of the text rely on.
const Words kAbout{"info", "revtbl", "ftnsep", "ftnsepc"};
/// Looks with which a text may begin.
const Words kLooks{"pard", "plain", "trowd", "intbl", "f",  "fs", "b",  "i",  "ul", "cf", "lang",
                   "ql",   "qr",    "qc",    "qj",    "li", "ri", "fi", "sb", "sa", "sl", "tx"};
/// Some programs begin every document with a section that needs no new page.
const Words kRunsOn{"sbknone", "sbkcol"};
const Words kSides{"facingp", "margmirror"};
/// The paper of a document, and the words by which one section has its own.
const std::map<QByteArray, const char*, std::less<>> kPaperWords{
    {"paperw", "pgwsxn"},  {"paperh", "pghsxn"},  {"margl", "marglsxn"},   {"margr", "margrsxn"},
    {"margt", "margtsxn"}, {"margb", "margbsxn"}, {"gutter", "guttersxn"}, {"landscape", "lndscpsxn"}};

void AddWord(QByteArray& rtf, QByteArrayView word, std::optional<int> number) {
  rtf += '\\';
  rtf += word;
  if (number) rtf += QByteArray::number(*number);
  rtf += ' ';
}

bool IsStyleTable(QByteArrayView destination) { return destination == "stylesheet" || destination == "upr"; }

/// A bullet of a symbol font, which shows as such only in a list.
bool IsSymbol(const RtfToken& token) {
  if (token.kind == RtfToken::Text) return token.Characters() == QChar(0xB7);
  return token.Is("u") && QChar(char16_t(token.number.value_or(0))).category() == QChar::Other_PrivateUse;
}

}  // namespace

DocumentPieces::DocumentPieces(const WordDocument& document, SharedTables& tables) : keepStyles_(tables.keepStyles) {
  RtfReader reader(document.Rtf());
  reader.Next();
  ReadHead(reader, tables);
  const RtfToken::Kind next = reader.Peek().kind;
  if (!document.Rtf().isEmpty() && (next == RtfToken::End || next == RtfToken::Close))
    Fail("The document is damaged: its text can't be found. Open it in your word processor and save it again.");
  // The text may rely on the looks that a document begins with.
  text = "\\pard\\plain\\f" + QByteArray::number(Font(defaultFont_)) + ' ' + Copy(reader);
  section.prepend(paper_);
}

/// Stops where the text begins.
void DocumentPieces::ReadHead(RtfReader& reader, SharedTables& tables) {
  bool inSection = false;
  for (RtfReader next = reader;; reader = next) {
    const RtfToken token = next.Next();
    if (token.kind == RtfToken::Open) {
      const QByteArrayView group = next.Group();
      const QByteArrayView destination = RtfDestination(group);
      if (destination == "fonttbl") {
        ReadFonts(group, tables.fonts);
      } else if (destination == "colortbl") {
        ReadColours(group, tables.colours);
      } else if (keepStyles_ && IsStyleTable(destination)) {
        styles = CopyGroup(group);
      } else if (IsFrame(destination)) {
        frames[destination.toByteArray()] += CopyGroup(group);
      } else if (kAbout.contains(destination)) {
        settings += CopyGroup(group);
      } else if (!kTables.contains(destination) && !group.startsWith("{\\*")) {
        return;
      }
    } else if (token.kind != RtfToken::Word || IsRead(token) || kLooks.contains(token.word)) {
      return;
    } else if (token.Is("sectd")) {
      inSection = true;
    } else if (!inSection) {
      ReadSetting(token);
    } else if (!kRunsOn.contains(token.word)) {
      token.AppendTo(section);
    }
  }
}

void DocumentPieces::ReadFonts(QByteArrayView group, SharedTable& shared) {
  QByteArray table = group.toByteArray().replace("\r", "").replace("\n", "");
  // A short table may do without inner braces.
  if (!table.startsWith("{\\fonttbl{")) table = table.replace("{\\fonttbl", "{\\fonttbl{").replace(";}", ";}}");
  RtfReader reader(table);
  reader.Next();
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind != RtfToken::Open) continue;
    int number = 0;
    QByteArray font;
    RtfReader words(reader.Group());
    for (RtfToken word = words.Next(); word.kind != RtfToken::End; word = words.Next()) {
      word.Is("f") ? void(number = word.number.value_or(0)) : word.AppendTo(font);
    }
    fonts_[number] = shared.Place(font);
  }
}

void DocumentPieces::ReadColours(QByteArrayView group, SharedTable& shared) {
  QByteArray colour;
  RtfReader reader(group);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind == RtfToken::Word && !token.Is("colortbl")) AddWord(colour, token.word, token.number);
    for (qsizetype i = 0; token.kind == RtfToken::Text && i < token.source.count(';'); ++i) {
      colours_.push_back(shared.Place(std::exchange(colour, {})));
    }
  }
}

void DocumentPieces::ReadSetting(const RtfToken& token) {
  // Endnotes at the end of the document would stand in the last client's letter.
  static const Words dropped{"rtf", "ansi", "ansicpg", "mac", "pc", "pca", "uc", "adeff", "enddoc", "aenddoc"};
  if (token.Is("deff")) {
    defaultFont_ = token.number.value_or(0);
  } else if (kSides.contains(token.word)) {
    token.AppendTo(sides);
  } else if (ReadPaper(token) || (!dropped.contains(token.word) && !token.word.startsWith("stshf"))) {
    token.AppendTo(settings);
  }
}

bool DocumentPieces::ReadPaper(const RtfToken& token) {
  const auto found = kPaperWords.find(token.word);
  if (found == kPaperWords.end()) return false;
  AddWord(paper_, found->second, token.number);
  return true;
}

int DocumentPieces::Font(int number) const {
  const auto found = fonts_.find(number);
  return found == fonts_.end() ? 0 : found->second;
}

/// Copies up to the brace that closes the group, or to the end of a document that lacks it.
QByteArray DocumentPieces::Copy(RtfReader& reader) {
  QByteArray result;
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End && token.kind != RtfToken::Close;
       token = reader.Next()) {
    if (IsRead(token)) result += std::exchange(number_, {});
    if (token.kind == RtfToken::Word) {
      CopyWord(token, result);
    } else if (token.kind == RtfToken::Text) {
      token.AppendTo(result);
    } else {
      RtfReader behind = reader;
      const QByteArrayView group = behind.Group();
      const QByteArray destination = RtfDestination(group).toByteArray();
      if (IsFrame(destination) && !inFirstSection_) laterFrames.insert(destination);
      if (IsFrame(destination) && inFirstSection_) {
        frames[destination] += CopyGroup(group);
      } else if (destination == "listtext" || destination == "pntext") {
        number_ = ListNumber(group);
      } else if (destination != "pn" || number_.isEmpty()) {
        result += std::exchange(number_, {});
        result += CopyGroup(group);
      }
      reader = behind;
    }
  }
  return result;
}

QByteArray DocumentPieces::CopyGroup(QByteArrayView group) {
  RtfReader reader(group);
  reader.Next();
  return '{' + Copy(reader) + '}';
}

void DocumentPieces::CopyWord(const RtfToken& token, QByteArray& to) {
  if (kFontWords.contains(token.word)) {
    AddWord(to, token.word, Font(token.number.value_or(0)));
  } else if (kColourWords.contains(token.word)) {
    const size_t colour = size_t(std::max(0, token.number.value_or(0)));
    AddWord(to, token.word, colour < colours_.size() ? colours_[colour] : 0);
  } else if (kListWords.contains(token.word) || (!keepStyles_ && kStyleWords.contains(token.word))) {
    return;
  } else if (inFirstSection_ && (kRunsOn.contains(token.word) || kSides.contains(token.word) || ReadPaper(token))) {
    return;  // such words may also stand behind a table that isn't known
  } else {
    token.AppendTo(to);
    // What a word resets to differs from document to document.
    if (token.Is("plain")) AddWord(to, "f", Font(defaultFont_));
    if (token.Is("sectd")) to += paper_;
    if (token.Is("sect")) inFirstSection_ = false;
  }
}

/// The number as text, in the looks of its paragraph; nothing when it is empty.
QByteArray DocumentPieces::ListNumber(QByteArrayView group) {
  QByteArray number;
  bool isEmpty = true;
  // Some programs put a blank before it.
  const QByteArray source = group.toByteArray().replace("\\plain  ", "\\plain ");
  RtfReader reader(source);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (IsSymbol(token)) return "{\\bullet\\tab }";
    if (IsRead(token) && !token.Is("tab") && !token.source.trimmed().isEmpty()) isEmpty = false;
    if (!token.Is("pard") && !token.Is("plain")) token.AppendTo(number);
  }
  return isEmpty ? QByteArray() : CopyGroup(number);
}

QByteArrayView StylesOf(const WordDocument& document) {
  RtfReader reader(document.Rtf());
  reader.Next();
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind != RtfToken::Open) continue;
    const QByteArrayView group = reader.Group();
    if (IsStyleTable(RtfDestination(group))) return group;
  }
  return {};
}

bool IsRead(const RtfToken& token) {
  // A backslash at the end of a line ends a paragraph, too.
  static const Words signs{"par",       "\n",     "\r",      "sect",     "page",    "column", "line",
                           "tab",       "cell",   "row",     "nestcell", "nestrow", "u",      "bullet",
                           "endash",    "emdash", "enspace", "emspace",  "lquote",  "rquote", "ldblquote",
                           "rdblquote", "chdate", "chtime",  "chpgn",    "chftn"};
  return token.kind == RtfToken::Text || (token.kind == RtfToken::Word && signs.contains(token.word));
}

bool IsFrame(QByteArrayView destination) {
  return destination.startsWith("header") || destination.startsWith("footer");
}
