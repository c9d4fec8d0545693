/*
 * Finds the merge fields in an RTF text, lists them or puts a record's values in their places, and
 * reads and writes the text as a file. ReplaceFields is the walk behind both MergeFields and
 * Merge: it parses a field into a MergeField and asks a callback what to put there, and no answer
 * leaves the field as it is. Merge gets its answers from MergeRecord::Find and WithText, and
 * returns a new document instead of changing its own.
 */
#include "platform/word/document.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/word/barcode.h"
#include "platform/word/rtf.h"

namespace {

/// What a merge field asks for: MERGEFIELD NAME, or MERGEBARCODE NAME CODE39 \h 500 for bars of that height.
struct MergeField {
  QString name;
  int barHeight = 0;  // in twips; 0 for text

  explicit MergeField(QByteArrayView fieldGroup) {
    RtfReader reader(fieldGroup);
    // Takes the field's own opening brace. Left in, the loop would take the whole field for its
    // first inner group.
    reader.Next();
    for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
      if (token.kind != RtfToken::Open) continue;
      const QByteArrayView group = reader.Group();
      if (RtfDestination(group) == "fldinst") Read(RtfCharacters(group));
      if (RtfDestination(group) == "fldrslt") result = group;
    }
  }

  // A view into the text that ReplaceFields goes through, so it is good only as long as that text
  // lives.
  QByteArrayView result;

 private:
  void Read(const QString& instruction) {
    static const QRegularExpression words("\"([^\"]*)\"|(\\S+)");
    QStringList parts;
    for (const QRegularExpressionMatch& word : words.globalMatch(instruction)) {
      parts << (word.hasCaptured(2) ? word.captured(2) : word.captured(1));
    }
    if (parts.size() < 2) return;
    const QString kind = parts[0].toUpper();
    if (kind == "MERGEFIELD" || kind == "MERGEBARCODE") name = parts[1];
    if (kind != "MERGEBARCODE") return;
    // In the example above, parts[3] is \h and parts[4] gives 500. A height that is missing, not a
    // number or below 1 becomes 500 too, as Merge takes 0 to mean text.
    const qsizetype height = parts.indexOf("\\h");
    barHeight = height > 0 && height + 1 < parts.size() ? parts[height + 1].toInt() : 0;
    if (barHeight <= 0) barHeight = 500;
  }
};

/// Goes through a text and hands every merge field to the function, whose answer takes its place.
template <class Function>
QByteArray ReplaceFields(QByteArrayView rtf, Function&& replacement) {
  QByteArray result;
  qsizetype copied = 0;
  RtfReader reader(rtf);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    if (token.kind != RtfToken::Open || !reader.Peek().Is("field")) continue;
    // Position is just past the opening brace, which has to go with the field. Group works on a
    // copy of the reader, so that after another kind of field the walk goes on inside it.
    const qsizetype start = reader.Position() - 1;
    RtfReader inside = reader;
    const MergeField field(inside.Group());
    if (field.name.isEmpty()) continue;  // another kind of field, which may hold merge fields
    reader = inside;
    const std::optional<QByteArray> text = replacement(field);
    // `copied` doesn't move, so the field's bytes go out unchanged with the next stretch.
    if (!text) continue;
    result += rtf.sliced(copied, start - copied);
    result += *text;
    copied = reader.Position();
  }
  return result + rtf.sliced(copied).toByteArray();
}

/// The field's result with another text in it: fonts and size stay as they are there.
QByteArray WithText(QByteArrayView fieldResult, const QByteArray& text) {
  static const std::set<QByteArray> signs{"u",         "tab",       "line",   "lquote", "rquote",
                                          "ldblquote", "rdblquote", "bullet", "endash", "emdash"};
  QByteArray result;
  bool placed = false;
  // The first text or sign gives way to the new text and later ones are dropped. A result with
  // neither gets the text just before its last closing brace.
  const auto place = [&] {
    if (!std::exchange(placed, true)) result += text;
  };
  RtfReader reader(fieldResult);
  for (RtfToken token = reader.Next(); token.kind != RtfToken::End; token = reader.Next()) {
    // Without this word the result is an ordinary group, which can stand outside a field.
    if (token.Is("fldrslt")) continue;
    if (token.kind == RtfToken::Text || signs.contains(token.word.toByteArray())) {
      place();
    } else {
      if (token.kind == RtfToken::Close && reader.Peek().kind == RtfToken::End) place();
      token.AppendTo(result);
    }
  }
  return result.isEmpty() ? '{' + text + '}' : result;
}

/// Reads or writes a document. On a Windows server, a word processor that has it open locks the whole file.
template <class Function>
auto UnlessItIsOpen(Function&& access) {
  try {
    return access();
  } catch (const std::runtime_error& error) {
    Fail(error.what() + u" If it is open in a word processor, close it there and try again."_s);
  }
}

}  // namespace

// A field past the end of the shorter list counts as not found. An empty value is found, so Merge
// blanks that field instead of leaving it.
std::optional<QString> MergeRecord::Find(const QString& field) const {
  for (qsizetype i = 0; i < std::min(fields.size(), values.size()); ++i) {
    if (fields[i].compare(field, Qt::CaseInsensitive) == 0) return values[i];
  }
  return std::nullopt;
}

WordDocument WordDocument::Open(const QString& path) {
  const QString file = Paths::Resolve(path), name = QFileInfo(path).fileName();
  if (IsMissing(file)) Fail("The document \"" + name + "\" is missing in " + QFileInfo(file).path() + ".");
  const QByteArray rtf = UnlessItIsOpen([&] { return BytesOfFile(file); });
  if (!rtf.startsWith("{\\rtf")) {
    Fail("\"" + name + "\" is not in Rich Text Format. Open it in your word processor, choose Save As with the type " +
         "Rich Text Format (*.rtf), then give the new file the name " + name + ".");
  }
  return WordDocument(rtf);
}

QStringList WordDocument::MergeFields() const {
  QStringList names;
  ReplaceFields(rtf_, [&](const MergeField& field) -> std::optional<QByteArray> {
    if (!names.contains(field.name, Qt::CaseInsensitive)) names << field.name;
    return std::nullopt;
  });
  return names;
}

WordDocument WordDocument::Merge(const MergeRecord& record) const {
  return WordDocument(ReplaceFields(rtf_, [&](const MergeField& field) -> std::optional<QByteArray> {
    const std::optional<QString> value = record.Find(field.name);
    if (!value) return std::nullopt;
    return WithText(field.result, field.barHeight ? Code39Picture(*value, field.barHeight) : RtfText(*value));
  }));
}

void WordDocument::Save(const QString& path) const {
  UnlessItIsOpen([&] { SaveFile(Paths::Resolve(path), rtf_); });
}
