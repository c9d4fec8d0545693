#pragma once

/// One piece of an RTF text: a brace, a control word with its number, or characters.
struct RtfToken {
  enum Kind { End, Open, Close, Word, Text };
  Kind kind = End;
  QByteArrayView source;      // as it stands in the text
  QByteArrayView word;        // "par", "*"
  std::optional<int> number;  // 24 of \fs24

  bool Is(const char* name) const { return kind == Word && word == name; }
  /// What a text piece says: \'80 is a euro sign, \{ a brace.
  QString Characters() const;
  /// Adds the piece to another text; what follows there can't run into it.
  void AppendTo(QByteArray& rtf) const;
};

/// Reads an RTF text piece by piece. A copy of a reader looks ahead without moving it.
class RtfReader {
 public:
  explicit RtfReader(QByteArrayView rtf) : rtf_(rtf) {}
  RtfToken Next();
  RtfToken Peek() const { return RtfReader(*this).Next(); }
  /// After an opening brace: the whole group with its braces. Reading goes on behind it.
  QByteArrayView Group();
  qsizetype Position() const { return at_; }

 private:
  QByteArrayView rtf_;
  qsizetype at_ = 0;
};

/// Begins a paragraph too small to need room.
inline constexpr char kSliver[] = "\\pard\\plain\\fs2\\sl-20\\slmult0 ";

/// Text as RTF writes it: braces and backslashes escaped, line breaks and every sign of every language kept.
QByteArray RtfText(const QString& text);
/// A merge field, for a value of the data or for a Code 39 bar code of it with a height in twips. Until it is merged,
/// it shows its name.
QByteArray RtfMergeField(const QString& name);
QByteArray RtfMergeBarcode(const QString& name, int height);

/// The group's destination: "fonttbl" of {\fonttbl ...} and of {\*\fonttbl ...}.
QByteArrayView RtfDestination(QByteArrayView group);
/// The group's characters, without those of groups that hold something else.
QString RtfCharacters(QByteArrayView group);
