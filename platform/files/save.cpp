#include "platform/files/save.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"

void SaveFile(const QString& path, const QByteArray& bytes) {
  QSaveFile file(path);
  std::optional<QString> failure = WriteWhole(file, bytes);
  if (!failure && !file.commit()) failure = file.errorString();
  if (failure) Fail(u"%1 could not be saved: %2."_s.arg(QDir::toNativeSeparators(path), *failure));
  if (Paths::IsShared(path)) ShareLikeItsFolder(path);
}

QByteArray BytesOfFile(const QString& path) {
  QFile file(path);
  const QByteArray bytes = file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
  if (file.error()) Fail(QDir::toNativeSeparators(path) + " can't be read: " + file.errorString() + '.');
  return bytes;
}

bool SetReadOnly(const QString& path) {
  constexpr auto kWriting = QFile::WriteOwner | QFile::WriteUser | QFile::WriteGroup | QFile::WriteOther;
  return QFile::setPermissions(path, QFile::permissions(path) & ~kWriting);
}
