/*
 * Splits RTF into tokens, and writes text and merge fields as RTF. Next moves the reader's
 * position on by one token; Group, RtfDestination and RtfCharacters are built on it. Tokens and
 * groups are views into the bytes given to the reader, so those bytes must outlive them.
 */
#include "platform/word/rtf.h"

#include "platform/files/windows1252.h"

namespace {

bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

}  // namespace

QString RtfToken::Characters() const {
  if (source.startsWith("\\'")) return FromWindows1252(QByteArray::fromHex(source.sliced(2).toByteArray()));
  return QString::fromLatin1(source.startsWith('\\') ? source.sliced(1) : source);
}

void RtfToken::AppendTo(QByteArray& rtf) const {
  rtf += source;
  // Without the blank, \b before the text "old" would read as \bold. After \bin it would count as
  // one more character, since the raw bytes end the source.
  if (kind == Word && IsLetter(word[0]) && word != "bin" && !source.endsWith(' ')) rtf += ' ';
}

RtfToken RtfReader::Next() {
  const qsizetype size = rtf_.size();
  while (at_ < size && (rtf_[at_] == '\r' || rtf_[at_] == '\n' || rtf_[at_] == '\0')) ++at_;
  if (at_ >= size) return {};
  const qsizetype start = at_;
  const auto token = [&](RtfToken::Kind kind) {
    return RtfToken{.kind = kind, .source = rtf_.sliced(start, at_ - start), .word = {}, .number = {}};
  };
  const char first = rtf_[at_++];
  if (first == '{') return token(RtfToken::Open);
  if (first == '}') return token(RtfToken::Close);
  // Text runs to the next brace, backslash, line end or zero byte, as strchr also finds the zero
  // that ends its list.
  if (first != '\\') {
    while (at_ < size && !std::strchr("\\{}\r\n", rtf_[at_])) ++at_;
    return token(RtfToken::Text);
  }
  if (at_ >= size) return token(RtfToken::Text);
  if (!IsLetter(rtf_[at_])) {
    const char symbol = rtf_[at_++];
    // Takes the two hex digits along, or fewer where the text is cut off.
    if (symbol == '\'') at_ = std::min(at_ + 2, size);
    RtfToken result = token(std::strchr("\\{}'~_-", symbol) ? RtfToken::Text : RtfToken::Word);
    result.word = result.source.sliced(1, 1);
    return result;
  }
  while (at_ < size && IsLetter(rtf_[at_])) ++at_;
  const QByteArrayView word = rtf_.sliced(start + 1, at_ - start - 1);
  const qsizetype digits = at_;
  // A minus counts only before a digit: \fi-284 gives "fi" and -284.
  if (at_ + 1 < size && rtf_[at_] == '-' && IsDigit(rtf_[at_ + 1])) ++at_;
  while (at_ < size && IsDigit(rtf_[at_])) ++at_;
  std::optional<int> number;
  if (at_ > digits) number = rtf_.sliced(digits, at_ - digits).toByteArray().toInt();
  // One blank ends the word and belongs to it; a second one is text.
  if (at_ < size && rtf_[at_] == ' ') ++at_;
  // Raw bytes, which may hold braces, belong to their control word.
  if (word == "bin" && number) at_ = std::min(size, at_ + std::max(0, *number));
  RtfToken result = token(RtfToken::Word);
  result.word = word;
  result.number = number;
  return result;
}

QByteArrayView RtfReader::Group() {
  // Next must just have returned the opening brace, which stands one byte back. A group that is
  // never closed reaches to the end of the text.
  const qsizetype start = at_ - 1;
  for (int depth = 1; depth > 0;) {
    const RtfToken token = Next();
    if (token.kind == RtfToken::End) break;
    depth += (token.kind == RtfToken::Open) - (token.kind == RtfToken::Close);
  }
  return rtf_.sliced(start, at_ - start);
}

QByteArray RtfText(const QString& text) {
  QByteArray rtf;
  for (qsizetype i = 0; i < text.size(); ++i) {
    const char16_t sign = text[i].unicode();
    if (sign == '\r' || sign == '\n') {
      if (sign == '\r' && i + 1 < text.size() && text[i + 1] == '\n') ++i;
      rtf += "\\line ";
    } else if (sign == '\t') {
      rtf += "\\tab ";
    } else if (sign == '\\' || sign == '{' || sign == '}') {
      rtf += '\\';
      rtf += char(sign);
    } else if (sign >= 0x80) {
      rtf += "\\u" + QByteArray::number(qint16(sign)) + '?';
    } else if (sign >= ' ') {
      rtf += char(sign);
    }
  }
  return rtf;
}

QByteArray RtfMergeField(const QString& name) {
  return "{\\field{\\*\\fldinst MERGEFIELD " + RtfText(name) + "}{\\fldrslt \\'ab" + RtfText(name) + "\\'bb}}";
}

QByteArray RtfMergeBarcode(const QString& name, int height) {
  // The doubled backslash is RTF's escape, so the field instruction itself reads \h.
  return "{\\field{\\*\\fldinst MERGEBARCODE " + RtfText(name) + " CODE39 \\\\h " + QByteArray::number(height) +
         "}{\\fldrslt \\'ab" + RtfText(name) + "\\'bb}}";
}

QByteArrayView RtfDestination(QByteArrayView group) {
  RtfReader reader(group);
  reader.Next();
  RtfToken token = reader.Next();
  if (token.Is("*")) token = reader.Next();
  return token.kind == RtfToken::Word ? token.word : QByteArrayView();
}

QString RtfCharacters(QByteArrayView group) {
  QString text;
  RtfReader reader(group);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind == RtfToken::Text) text += token.Characters();
  }
  return text;
}
