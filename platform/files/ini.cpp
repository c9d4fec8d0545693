/*
 * Finds and changes single values while the other lines keep their text. LinesIn turns the bytes
 * into records of raw text and meaning: Read and Keys search the meaning, and WithValue joins the
 * raw texts again with one replaced or added. Write loads and saves through one FileAlone object.
 */
#include "platform/files/ini.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/windows1252.h"

namespace {

struct Line {
  QString text = {};
  QString section = {};
  QString key = {};  // "" for a line that holds no value
  QString value = {};
};

/// Every line with what it says.
std::vector<Line> LinesIn(const QByteArray& bytes) {
  if (bytes.isEmpty()) return {};
  QString text = FromWindows1252(bytes);
  text.remove('\r');
  // WithValue ends each line with a line break, so the last one is dropped here; otherwise each
  // Write would add a blank line.
  if (text.endsWith('\n')) text.chop(1);
  std::vector<Line> lines;
  QString section;
  for (const QString& raw : text.split('\n')) {
    Line line{.text = raw, .section = section};
    const QString trimmed = raw.trimmed();
    const qsizetype equals = trimmed.indexOf('=');
    if (trimmed.startsWith('[') && trimmed.contains(']')) {
      section = line.section = trimmed.mid(1, trimmed.indexOf(']') - 1).trimmed();
    } else if (equals > 0 && !trimmed.startsWith(';')) {
      line.key = trimmed.left(equals).trimmed();
      line.value = trimmed.mid(equals + 1).trimmed();
      // Two quotes alone give an empty value, while a single one is no pair and stays.
      if (line.value.size() > 1 && line.value.startsWith('"') && line.value.endsWith('"')) {
        line.value = line.value.mid(1, line.value.size() - 2);
      }
    }
    lines.push_back(line);
  }
  return lines;
}

/// Read anew each time: other programs and workstations write these files too.
std::vector<Line> ReadLines(const QString& path) {
  try {
    return LinesIn(FileAlone(path, SharedFile::Open::Existing, 1'000).Bytes());
  } catch (const std::runtime_error&) {
    // One that the program brings along, or that can't be locked.
    QFile file(path);
    const QByteArray bytes = file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    if (file.error() == QFile::NoError || !file.exists()) return LinesIn(bytes);
    Fail(u"%1 can't be read: %2."_s.arg(QDir::toNativeSeparators(path), file.errorString()));
  }
}

// The parsed text, trimmed already, goes first: only the second argument is trimmed here.
bool Same(const QString& a, const QString& b) { return a.compare(b.trimmed(), Qt::CaseInsensitive) == 0; }

/// The whole text of the file with one value set.
QString WithValue(std::vector<Line> lines, const QString& section, const QString& key, const QString& value) {
  QString kept = value;
  kept.replace(QRegularExpression("[\\r\\n]+"), " ");
  // Reading trims a value and takes one pair of quotes off, so one that would lose something gets
  // a pair more: "x" is written as ""x"" and comes back as "x".
  if (kept != kept.trimmed() || (kept.startsWith('"') && kept.endsWith('"'))) kept = '"' + kept + '"';
  const QString text = key.trimmed() + '=' + kept;

  const auto found = std::ranges::find_if(lines, [&](const Line& line) {
    return !line.key.isEmpty() && Same(line.section, section) && Same(line.key, key);
  });
  if (found != lines.end()) {
    // Only the text goes into the file. Of duplicate keys the first is changed, which is also the
    // one that Read finds.
    found->text = text;
  } else {
    // Behind the section's last line that isn't blank.
    const auto last = std::find_if(lines.rbegin(), lines.rend(), [&](const Line& line) {
      return Same(line.section, section) && !line.text.trimmed().isEmpty();
    });
    if (last != lines.rend()) {
      // base() is the place behind the line found: with [A], x=1, a blank line and [B], a new key
      // of A lands right below x=1. A header counts as a line of its section, so an empty section
      // works too.
      lines.insert(last.base(), Line{.text = text});
    } else {
      lines.push_back({.text = '[' + section.trimmed() + ']'});
      lines.push_back({.text = text});
    }
  }

  QString whole;
  for (const Line& line : lines) whole += line.text + "\r\n";
  return whole;
}

}  // namespace

IniFile::IniFile(const QString& name) : path_(name.startsWith(":/") ? name : Paths::Resolve(name)) {}

QString IniFile::Read(const QString& section, const QString& key, const QString& otherwise) const {
  for (const Line& line : ReadLines(path_)) {
    if (!line.key.isEmpty() && Same(line.section, section) && Same(line.key, key)) return line.value;
  }
  return otherwise;
}

QStringList IniFile::Keys(const QString& section) const {
  QStringList keys;
  for (const Line& line : ReadLines(path_)) {
    if (!line.key.isEmpty() && Same(line.section, section)) keys << line.key;
  }
  return keys;
}

bool IniFile::Write(const QString& section, const QString& key, const QString& value) {
  try {
    FileAlone file(path_, SharedFile::Open::OrCreate);
    file.Save(ToWindows1252(WithValue(LinesIn(file.Bytes()), section, key, value)));
    return true;
  } catch (const std::runtime_error&) {
    return false;
  }
}
