#include "platform/files/save.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"

namespace {
constexpr qint64 kSaving = -2;  // a lock beside those of tables
constexpr int kPatience = 10'000;

[[noreturn]] void Refuse(const QString& path, const QString& reason) {
  Fail(u"%1 could not be saved: %2."_s.arg(QDir::toNativeSeparators(path), reason));
}

/// Puts a new file into the place of the one at `path`, to save what `saved` names.
void Swap(const QString& path, const QByteArray& bytes, const QString& saved) {
  QSaveFile file(path);
  std::optional<QString> failure = WriteWhole(file, bytes);
  if (!failure && !file.commit()) failure = file.errorString();
  if (failure) Refuse(saved, *failure);
  if (Paths::IsShared(path)) ShareLikeItsFolder(path);
}
}  // namespace

void SaveFile(const QString& path, const QByteArray& bytes) {
  if (IsOnWindowsServer(path) && !IsMissing(path)) return FileAlone(path).Save(bytes);
  Swap(path, bytes, path);
}

FileAlone::FileAlone(const QString& path, SharedFile::Open how) : beside_(path + u".saving"_s) {
  do {
    file_ = std::make_unique<SharedFile>(path, 0, how);
    const auto kind = file_->CanWrite() ? SharedFile::Kind::Exclusive : SharedFile::Kind::Shared;
    // On this computer, a program that was started before an update may still write with the first lock.
    isAlone_ = file_->Lock(file_->IsOnServer() ? kSaving : 0, kind, kPatience) && file_->CanWrite();
  } while (file_->WasReplaced());  // by whoever had the lock before
  if (!isAlone_ || !file_->IsOnServer() || IsMissing(beside_)) return;
  Write(BytesOfFile(beside_));
  QFile::remove(beside_);
}

QByteArray FileAlone::Bytes() const {
  QByteArray bytes(file_->Size(), Qt::Uninitialized);
  bytes.truncate(file_->Read(0, bytes.data(), bytes.size()));
  return bytes;
}

void FileAlone::Save(const QByteArray& bytes) {
  if (!file_->CanWrite()) Refuse(file_->Path(), SystemReason(EACCES));
  if (!isAlone_) Refuse(file_->Path(), u"it is in use"_s);
  if (!file_->IsOnServer()) return Swap(file_->Path(), bytes, file_->Path());
  const QByteArray before = Bytes();
  Swap(beside_, bytes, file_->Path());
  try {
    Write(bytes);
  } catch (const std::runtime_error&) {
    Write(before);
    QFile::remove(beside_);
    throw;
  }
  QFile::remove(beside_);
}

void FileAlone::Write(const QByteArray& bytes) {
  file_->Write(0, bytes, bytes.size());
  if (file_->Size() > bytes.size()) file_->Resize(bytes.size());
  file_->Send();
}

void EndSaving(const QString& path) {
  if (IsOnWindowsServer(path)) FileAlone{path};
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
