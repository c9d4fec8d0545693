#include "platform/files/ini.h"

#include "platform/files/paths.h"
#include "platform/files/save.h"

namespace {

struct Line {
  QString text = {};
  QString section = {};
  QString key = {};  // "" for a line that holds no value
  QString value = {};
};

/// Every line with what it says. Read anew each time: other programs and workstations write these files too.
std::vector<Line> ReadLines(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) return {};
  QStringDecoder decode("windows-1252");
  QString text = decode(file.readAll());
  text.remove('\r');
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
      if (line.value.size() > 1 && line.value.startsWith('"') && line.value.endsWith('"')) {
        line.value = line.value.mid(1, line.value.size() - 2);
      }
    }
    lines.push_back(line);
  }
  return lines;
}

bool Same(const QString& a, const QString& b) { return a.compare(b.trimmed(), Qt::CaseInsensitive) == 0; }

}  // namespace

IniFile::IniFile(const QString& name) : path_(Paths::Resolve(name)) {}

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
  QString kept = value;
  kept.replace(QRegularExpression("[\\r\\n]+"), " ");
  if (kept != kept.trimmed() || (kept.startsWith('"') && kept.endsWith('"'))) kept = '"' + kept + '"';
  const QString text = key.trimmed() + '=' + kept;

  std::vector<Line> lines = ReadLines(path_);
  const auto found = std::ranges::find_if(lines, [&](const Line& line) {
    return !line.key.isEmpty() && Same(line.section, section) && Same(line.key, key);
  });
  if (found != lines.end()) {
    found->text = text;
  } else {
    // Behind the section's last line that isn't blank.
    const auto last = std::find_if(lines.rbegin(), lines.rend(), [&](const Line& line) {
      return Same(line.section, section) && !line.text.trimmed().isEmpty();
    });
    if (last != lines.rend()) {
      lines.insert(last.base(), Line{.text = text});
    } else {
      lines.push_back({.text = '[' + section.trimmed() + ']'});
      lines.push_back({.text = text});
    }
  }

  QString whole;
  for (const Line& line : lines) whole += line.text + "\r\n";
  QStringEncoder encode("windows-1252");
  try {
    SaveFile(path_, encode(whole));
  } catch (const std::runtime_error&) {
    return false;
  }
  return true;
}
