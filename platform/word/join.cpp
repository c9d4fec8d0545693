#include "platform/word/document.h"
#include "platform/word/rtf.h"

namespace {

using Words = std::set<QByteArray, std::less<>>;

const Words kFontWords{"f", "af"};
const Words kColourWords{"cf",      "cb",         "highlight",  "chcfpat", "chcbpat", "cfpat",  "cbpat", "clcfpat",
                         "clcbpat", "clcfpatraw", "clcbpatraw", "trcfpat", "trcbpat", "brdrcf", "ulc"};
/// Style and list tables aren't joined: the text carries the looks of its styles, and list numbers become plain text.
const Words kDropped{"s", "cs", "ds", "ts", "ls", "ilvl", "listtext"};
const Words kFrameGroups{"header", "headerl", "headerr", "headerf", "footer", "footerl", "footerr", "footerf"};
const Words kTextStarts{"pard", "plain", "trowd", "par", "sect", "page"};
/// Some programs begin every document with a section that needs no new page.
const Words kRunsOn{"sbknone", "sbkcol"};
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

/// The fonts or colours that all parts share. Equal entries stand there once.
struct SharedTable {
  std::vector<QByteArray> entries;

  int Place(const QByteArray& entry) {
    const auto found = std::find(entries.begin(), entries.end(), entry);
    const int place = int(found - entries.begin());
    if (found == entries.end()) entries.push_back(entry);
    return place;
  }
};

struct SharedTables {
  SharedTable fonts;
  SharedTable colours{{""}};  // the first is the automatic colour
};

/// A document taken apart, its fonts and colours numbered as in the shared tables.
class Pieces {
 public:
  Pieces(const WordDocument& document, SharedTables& tables);

  QByteArray settings;  // of the whole document
  QByteArray section;   // paper and layout of its first section
  QByteArray frame;     // headers and footers of its first section
  QByteArray text;
  bool hasText = false;

 private:
  void ReadFonts(QByteArrayView group, SharedTable& shared);
  void ReadColours(QByteArrayView group, SharedTable& shared);
  void ReadSetting(const RtfToken& token);
  QByteArray Renumbered(QByteArrayView rtf) const;

  std::map<int, int> fonts_;
  std::vector<int> colours_;
  int defaultFont_ = 0;
  QByteArray paper_;
};

Pieces::Pieces(const WordDocument& document, SharedTables& tables) {
  QByteArrayView rest = document.Rtf();
  rest = rest.first(std::max<qsizetype>(0, rest.lastIndexOf('}')));
  RtfReader reader(rest);
  reader.Next();
  bool inSection = false;
  while (true) {
    const qsizetype start = reader.Position();
    const RtfToken token = reader.Next();
    if (token.kind == RtfToken::Open) {
      const QByteArrayView group = reader.Group();
      const QByteArrayView destination = RtfDestination(group);
      if (destination == "fonttbl") {
        ReadFonts(group, tables.fonts);
      } else if (destination == "colortbl") {
        ReadColours(group, tables.colours);
      } else if (kFrameGroups.contains(destination)) {
        frame += Renumbered(group);
      } else if (destination != "stylesheet" && destination != "info" && !group.startsWith("{\\*")) {
        rest = rest.sliced(start);
        break;
      }
    } else if (token.Is("sectd")) {
      inSection = true;
    } else if (token.kind == RtfToken::Word && !kTextStarts.contains(token.word)) {
      if (!inSection)
        ReadSetting(token);
      else if (!kRunsOn.contains(token.word))
        token.AppendTo(section);
    } else {
      rest = rest.sliced(start);
      break;
    }
  }
  section.prepend(paper_);
  text = Renumbered(rest);
  static const Words shown{"cell", "pict", "shp", "object"};
  RtfReader words(rest);
  for (RtfToken token = words.Next(); token.kind != RtfToken::End && !hasText; token = words.Next()) {
    hasText = token.kind == RtfToken::Text ? !token.Characters().trimmed().isEmpty() : shown.contains(token.word);
  }
}

void Pieces::ReadFonts(QByteArrayView group, SharedTable& shared) {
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

void Pieces::ReadColours(QByteArrayView group, SharedTable& shared) {
  QByteArray colour;
  RtfReader reader(group);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind == RtfToken::Word && !token.Is("colortbl")) AddWord(colour, token.word, token.number);
    for (qsizetype i = 0; token.kind == RtfToken::Text && i < token.source.count(';'); ++i) {
      colours_.push_back(shared.Place(std::exchange(colour, {})));
    }
  }
}

void Pieces::ReadSetting(const RtfToken& token) {
  static const Words ours{"rtf", "ansi", "ansicpg", "mac", "pc", "pca", "uc", "adeff"};
  if (const auto found = kPaperWords.find(token.word); found != kPaperWords.end()) {
    AddWord(paper_, found->second, token.number);
    token.AppendTo(settings);
  } else if (token.Is("deff")) {
    defaultFont_ = token.number.value_or(0);
  } else if (!ours.contains(token.word) && !token.word.startsWith("stshf")) {
    token.AppendTo(settings);
  }
}

QByteArray Pieces::Renumbered(QByteArrayView rtf) const {
  const auto font = [&](int number) {
    const auto found = fonts_.find(number);
    return found == fonts_.end() ? 0 : found->second;
  };
  QByteArray result;
  result.reserve(rtf.size() + rtf.size() / 8);
  RtfReader reader(rtf);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind != RtfToken::Word) {
      token.AppendTo(result);
    } else if (kFontWords.contains(token.word)) {
      AddWord(result, token.word, font(token.number.value_or(0)));
    } else if (kColourWords.contains(token.word)) {
      const size_t colour = size_t(std::max(0, token.number.value_or(0)));
      AddWord(result, token.word, colour < colours_.size() ? colours_[colour] : 0);
    } else if (!kDropped.contains(token.word)) {
      token.AppendTo(result);
      // What a word resets to differs from document to document.
      if (token.Is("plain")) AddWord(result, "f", font(defaultFont_));
      if (token.Is("sectd")) result += paper_;
    }
  }
  return result;
}

}  // namespace

WordDocument JoinDocuments(const std::vector<WordDocument>& documents, const WordDocument& master) {
  // Paragraphs too small to need room: one ends a section that may end with a table, one begins it, as some programs
  // lose the page break before a table.
  const QByteArray sliver = "\\pard\\plain\\fs2\\sl-20\\slmult0 ";
  SharedTables tables;
  const Pieces last(master, tables);
  QByteArray text;
  bool framed = false;
  const auto add = [&](const Pieces& pieces) {
    if (!text.isEmpty()) text += sliver + "\\sect\n";
    // A section without a header or footer takes over those of the section before it.
    QByteArray frame = pieces.frame.isEmpty() ? last.frame : pieces.frame;
    if (frame.isEmpty() && framed) frame = "{\\header\\pard\\plain\\par}{\\footer\\pard\\plain\\par}";
    framed |= !frame.isEmpty();
    text += "\\sectd " + pieces.section + frame + sliver + "\\par\n" + pieces.text;
  };
  for (const WordDocument& document : documents) add(Pieces(document, tables));
  if (last.hasText || documents.empty()) add(last);

  QByteArray rtf = "{\\rtf1\\ansi\\ansicpg1252\\uc1\\deff0{\\fonttbl";
  for (size_t i = 0; i < tables.fonts.entries.size(); ++i) {
    rtf += tables.fonts.entries[i].replace(0, 1, "{\\f" + QByteArray::number(i) + ' ');
  }
  rtf += "}{\\colortbl";
  for (const QByteArray& colour : tables.colours.entries) rtf += colour + ';';
  return WordDocument(rtf + "}\n" + last.settings + text + '}');
}
