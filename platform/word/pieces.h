#pragma once

#include "platform/word/document.h"
#include "platform/word/rtf.h"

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
  bool keepStyles = false;    // without them, the text still carries their looks
};

/// A document taken apart, its fonts and colours numbered as in the shared tables.
class DocumentPieces {
 public:
  DocumentPieces(const WordDocument& document, SharedTables& tables);

  QByteArray styles;
  QByteArray settings;  // of the whole document
  QByteArray sides;     // those by which left pages differ from right ones
  QByteArray section;   // paper and layout of its first section, which begins on a new page
  /// Headers and footers of that section, by kind. Headers come first, or some programs put a footer also on a first
  /// page that has its own, and there that of the letter before.
  std::map<QByteArray, QByteArray, std::greater<>> frames;
  std::set<QByteArray> laterFrames;  // the kinds that other sections have
  QByteArray text;

 private:
  void ReadHead(RtfReader& reader, SharedTables& tables);
  void ReadFonts(QByteArrayView group, SharedTable& shared);
  void ReadColours(QByteArrayView group, SharedTable& shared);
  void ReadSetting(const RtfToken& token);
  bool ReadPaper(const RtfToken& token);
  int Font(int number) const;
  QByteArray Copy(RtfReader& reader);
  QByteArray CopyGroup(QByteArrayView group);
  void CopyWord(const RtfToken& token, QByteArray& to);
  QByteArray ListNumber(QByteArrayView group);

  std::map<int, int> fonts_;
  std::vector<int> colours_;
  int defaultFont_ = 0;
  QByteArray paper_;
  QByteArray number_;  // of a list's item: it belongs behind the layout of its paragraph, which may follow a brace
  bool inFirstSection_ = true;
  bool keepStyles_;
};

/// The style table as it stands in a document.
QByteArrayView StylesOf(const WordDocument& document);
/// Whether a piece of the text is read: characters, or a sign such as the end of a paragraph.
bool IsRead(const RtfToken& token);
/// Whether the group is a header or footer.
bool IsFrame(QByteArrayView destination);
