#include "common/installation.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"

namespace {

/// A line for each file that came with the program: its fingerprint as it came, a tab, its name.
constexpr char kShippedList[] = "SHIPPED.TXT";
using Fingerprints = QMap<QString, QString>;

QString FingerprintOf(const QByteArray& bytes) {
  return QCryptographicHash::hash(bytes, QCryptographicHash::Md5).toHex();
}

Fingerprints ReadShipped() {
  Fingerprints shipped;
  const QString list = Paths::Resolve(kShippedList);
  if (!QFileInfo::exists(list)) return shipped;
  for (const QString& line : QString(BytesOfFile(list)).split('\n', Qt::SkipEmptyParts))
    shipped[line.section('\t', 1)] = line.section('\t', 0, 0);
  return shipped;
}

void SaveShipped(const Fingerprints& shipped) {
  QString lines;
  for (const QString& name : shipped.keys()) lines += shipped[name] + '\t' + name + '\n';
  RenewFile(Paths::Resolve(kShippedList), lines.toUtf8());
}

QStringList FilesBelow(const QDir& folder, const QStringList& masks = {}) {
  QStringList names;
  for (QDirIterator files(folder.path(), masks, QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
    names << folder.relativeFilePath(files.next());
  return names;
}

void Put(const QString& path, const QByteArray& bytes) {
  MakeSharedFolder(QFileInfo(path).path());  // if it can't be made, saving says why
  RenewFile(path, bytes);
}

void BringOnce(const QDir& source, const QString& name, Fingerprints& shipped) {
  if (shipped.contains(name)) return;
  const QByteArray bytes = BytesOfFile(source.filePath(name));
  if (const QString path = Paths::Resolve(name); !QFileInfo::exists(path)) Put(path, bytes);
  shipped[name] = FingerprintOf(bytes);
}

/// Nobody edits the help: one with its title is an older one, also where the list of what came wasn't saved.
bool IsOurHelp(const QByteArray& bytes) {
  static const QByteArray kTitle("/Title (\xfe\xff\0N\0i\0m\0b\0r\0a\0 \0P\0T)", 29);
  return bytes.startsWith("%PDF") && bytes.left(100).contains(kTitle);
}

void KeepCurrent(const QDir& source, const QString& name, Fingerprints& shipped) {
  const QByteArray bytes = BytesOfFile(source.filePath(name));
  const QString path = Paths::Resolve(name), current = FingerprintOf(bytes);
  const bool isThere = QFileInfo::exists(path);
  if (isThere && shipped.value(name) == current) return;
  try {
    if (isThere) EndSaving(path);
    const QByteArray old = isThere ? BytesOfFile(path) : QByteArray();
    if (!isThere || FingerprintOf(old) == shipped.value(name) || IsOurHelp(old)) Put(path, bytes);
  } catch (const std::runtime_error&) {
    // Another workstation may have been quicker, and has protected it again.
    if (!QFileInfo::exists(path) || BytesOfFile(path) != bytes) throw;
  }
  shipped[name] = current;
}

}  // namespace

void CompleteInstallation(const QString& programs) {
  const Fingerprints before = ReadShipped();
  Fingerprints shipped = before;
  QStringList failures;
  const auto attempt = [&](const auto& step) {
    try {
      step();
    } catch (const std::exception& error) {
      failures << error.what();
    }
  };
  const QDir firstFiles(":/installation"), built(programs);
  for (const QString& name : FilesBelow(firstFiles)) attempt([&] { BringOnce(firstFiles, name, shipped); });
  for (const QString& name : FilesBelow(built, {"*.doc", "*.BMP", "*.pdf"}))
    attempt([&] { KeepCurrent(built, name, shipped); });
  if (shipped != before) attempt([&] { SaveShipped(shipped); });
  // Whoever may only read the folder would get nearly two hundred lines.
  constexpr int kNamed = 3;
  if (const qsizetype others = failures.size() - kNamed; others > 0)
    failures = failures.first(kNamed) << u"And %1 more."_s.arg(others);
  if (!failures.isEmpty()) Fail(failures.join('\n'));
}
