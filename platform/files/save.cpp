#include "platform/files/save.h"

#include <map>

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"

namespace {
// Two locks, as a Samba server that is busy now and then gives one to two workstations at once. On this computer, a
// program that was started before an update may still write with the first alone.
constexpr qint64 kSaving[] = {0, 1};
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

/// On a server, whoever saves a file of a folder has the locks on this one. It stays open as long as the program: when
/// files are opened and closed all the time, a Windows server lets the next one wait for many seconds.
static SharedFile& LockOf(const QString& folder) {
  // For each process, as one that forks would share its locks.
  static std::map<std::pair<qint64, QString>, std::unique_ptr<SharedFile>> locks;
  std::unique_ptr<SharedFile>& lock = locks[{QCoreApplication::applicationPid(), folder}];
  while (!lock || lock->WasReplaced()) {
    lock = std::make_unique<SharedFile>(folder + u"/files.lock"_s, 0, SharedFile::Open::OrCreate);
  }
  return *lock;
}

FileAlone::FileAlone(const QString& path, SharedFile::Open how) : beside_(path + u".saving"_s) {
  do {
    file_ = std::make_unique<SharedFile>(path, 0, how);
    lock_ = file_->IsOnServer() ? &LockOf(QFileInfo(path).path()) : file_.get();
    isAlone_ = std::ranges::all_of(
        kSaving, [this](qint64 lock) { return lock_->Lock(lock, SharedFile::Kind::Exclusive, kPatience); });
  } while (lock_->WasReplaced());  // by whoever had the lock before
  if (!file_->IsOnServer()) return;
  file_ = std::make_unique<SharedFile>(path, 0);  // as it is now
  if (!isAlone_ || !file_->CanWrite() || IsMissing(beside_)) return;
  Write(BytesOfFile(beside_));
  QFile::remove(beside_);
}

FileAlone::~FileAlone() {
  for (const qint64 lock : kSaving) lock_->Unlock(lock);
}

QByteArray FileAlone::Bytes() const {
  QByteArray bytes;
  char part[16 * 1024];  // to its end: the size that a server has last told may be old
  while (const qint64 read = file_->Read(bytes.size(), part, sizeof part)) bytes.append(part, read);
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
  file_->Resize(bytes.size());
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
