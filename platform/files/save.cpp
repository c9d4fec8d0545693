#include "platform/files/save.h"

#include <fcntl.h>
#include <unistd.h>

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"

namespace {
constexpr qint64 kSaving = -2;            // a lock beside those of tables
constexpr qint64 kSettings = 0;           // with which programs on this disk write that were started before an update
constexpr qint64 kLongestSave = 600'000;  // milliseconds

[[noreturn]] void Refuse(const QString& path, const QString& reason) {
  Fail(u"%1 could not be saved: %2."_s.arg(QDir::toNativeSeparators(path), reason));
}

/// Why a file isn't touched behind a link that doesn't count, for the end of a sentence.
QString WhyForeign(const QString& path) {
  const QString folder = ForeignFolderAbove(path);
  if (folder.isEmpty()) return SystemReason(ELOOP);
  return u"the folder %1 is a link that another user has made. Root or the owner of the practice's folder must lay it anew"_s
      .arg(QDir::toNativeSeparators(folder));
}

void ShareInSharedFolder(const QFileDevice& file, const QString& path) {
  if (Paths::IsShared(path)) ShareLikeItsFolder(file.handle(), path);
}

/// What lies beside a file while that is written over, where every workstation looks for it. A checksum stands for a
/// name that leaves no room for an ending.
QString Beside(const QString& path) {
  const QFileInfo file(path);
  const QString ending = u".saving"_s, longest = file.fileName() + ending + u".new"_s;
  if (QFile::encodeName(longest).size() <= NAME_MAX) return path + ending;
  const QByteArray name = file.fileName().toLower().toUtf8();
  return file.dir().filePath(QCryptographicHash::hash(name, QCryptographicHash::Md5).toHex() + ending);
}

/// So that a file or folder outlasts a power cut as it is. Some disks can't say so, and are written to all the same.
void FlushNamed(const QString& path) {
  const int file = open(QFile::encodeName(path).constData(), O_RDONLY | O_CLOEXEC);
  fsync(file);
  close(file);
}
}  // namespace

static void Save(const QString& path, const QByteArray& bytes, bool replacesProtected) {
  if (IsOnWindowsServer(path) && !IsMissing(path)) return FileAlone(path).Save(bytes);
  const QString place = BehindLinks(path);
  if (place.isEmpty()) Refuse(path, WhyForeign(path));
  const QFileInfo old(place);
  if (old.exists() && !old.isWritable() && !replacesProtected) Refuse(path, SystemReason(EACCES));
  // QSaveFile would go through a link that somebody lays just now. So it gets a name that nobody can know; without the
  // file's own, which may be as long as a name can be.
  const QString unknown = QString::number(QRandomGenerator::system()->generate64(), 36);
  QSaveFile file(QFileInfo(place).dir().filePath(unknown + u".saving"_s));
  if (file.open(QFile::WriteOnly) && old.exists()) file.setPermissions(old.permissions());
  std::optional<QString> failure = WriteWhole(file, bytes);
  ShareInSharedFolder(file, path);
  if (!failure && !file.commit()) failure = file.errorString();
  if (!failure && std::rename(QFile::encodeName(file.fileName()), QFile::encodeName(place)) != 0) {
    failure = SystemReason(errno);
    QFile::remove(file.fileName());
  }
  if (failure) Refuse(path, *failure);
}

void SaveFile(const QString& path, const QByteArray& bytes) { Save(path, bytes, false); }

void RenewFile(const QString& path, const QByteArray& bytes) {
  const bool isProtected = QFileInfo::exists(path) && !(QFile::permissions(path) & QFile::WriteOwner);
  const auto protectAgain = qScopeGuard([&] {
    if (isProtected) SetReadOnly(path);
  });
  // There a protected file can't be written over. Where it matters that this fails, saving says why.
  if (isProtected && IsOnWindowsServer(path)) QFile::setPermissions(path, QFile::permissions(path) | QFile::WriteOwner);
  Save(path, bytes, true);
}

FileAlone::FileAlone(const QString& path, SharedFile::Open how, int patienceHere)
    : beside_(Beside(path)), unfinished_(beside_ + u".new"_s) {
  const bool changesSettings = how == SharedFile::Open::OrCreate;
  const auto lock = [&](qint64 lock) {
    return file_->Lock(lock, file_->CanWrite() ? SharedFile::Kind::Exclusive : SharedFile::Kind::Shared,
                       file_->IsOnServer() ? kMostPatience : patienceHere);
  };
  do {
    file_.reset();
    file_ = std::make_unique<SharedFile>(path, 0, how);
    isAlone_ = (!changesSettings || lock(kSettings)) && lock(kSaving) && file_->CanWrite();
    // Only a change would be lost with a replaced file; reading needn't ask a server once more.
  } while (changesSettings ? file_->WasReplacedBeforeLock() : file_->WasReplaced());
  if (!isAlone_) return;
  QFile::remove(unfinished_);
  if (IsMissing(beside_)) return;
  if (IsBesideTheLatest()) Write(BytesOfFile(beside_));
  RemoveBeside();
}

/// Not where others have gone on with the file: earlier releases didn't look beside it on a local disk, and a backup
/// may have been put back. And not where somebody has laid a link: none of our programs does.
bool FileAlone::IsBesideTheLatest() const {
  const QFileInfo beside(beside_);
  return !beside.isSymLink() &&
         file_->TheStamp().changed / 1'000'000 < beside.lastModified().toMSecsSinceEpoch() + kLongestSave;
}

QByteArray FileAlone::Bytes() const {
  if (!isAlone_ && !IsMissing(beside_) && IsBesideTheLatest()) return BytesOfFile(beside_);
  QByteArray bytes;
  const qint64 part = file_->Size() + 1;  // to its end: the size that a server has last told may be old
  for (qint64 held = 0; held == bytes.size(); held += part) {
    bytes.resize(held + part);
    bytes.truncate(held + file_->Read(held, bytes.data() + held, part));
  }
  return bytes;
}

void FileAlone::Save(const QByteArray& bytes) {
  if (!file_->CanWrite()) Refuse(file_->Path(), SystemReason(EACCES));
  if (!isAlone_) Refuse(file_->Path(), u"it is in use"_s);
  const QByteArray before = Bytes();
  PutBeside(bytes);
  try {
    Write(bytes);
  } catch (const std::runtime_error&) {
    Write(before);
    RemoveBeside();
    throw;
  }
  RemoveBeside();
  if (!file_->IsOnServer() && Paths::IsShared(file_->Path())) file_->Share();
}

/// Under a name of its own until it is whole and on the disk; no more open to others than the file itself.
void FileAlone::PutBeside(const QByteArray& bytes) {
  QFile file(unfinished_);
  const auto isNew = QFile::WriteOnly | QFile::NewOnly;
  if (file.open(isNew, QFile::permissions(file_->Path()))) ShareInSharedFolder(file, unfinished_);
  std::optional<QString> failure = WriteWhole(file, bytes, isNew);
  if (!failure && !file_->IsOnServer() && fdatasync(file.handle()) != 0) failure = SystemReason(errno);
  file.close();
  if (!failure && std::rename(QFile::encodeName(unfinished_), QFile::encodeName(beside_)) != 0) {
    failure = SystemReason(errno);
  }
  if (failure) {
    file.remove();
    Refuse(file_->Path(), *failure);
  }
  if (file_->IsOnServer()) return;
  FlushNamed(beside_);  // on a memory stick a file that has got another name is empty until then
  FlushNamed(QFileInfo(beside_).path());
}

/// For good, before its place on the disk is given to another file.
void FileAlone::RemoveBeside() {
  QFile::remove(beside_);
  if (!file_->IsOnServer()) FlushNamed(QFileInfo(beside_).path());
}

void FileAlone::Write(const QByteArray& bytes) {
  file_->Write(0, bytes, bytes.size());
  if (file_->Size() > bytes.size()) file_->Resize(bytes.size());
  file_->IsOnServer() ? file_->Send() : file_->Flush();
}

void EndSaving(const QString& path) {
  if (!IsMissing(Beside(path))) FileAlone{path};
}

QByteArray BytesOfFile(const QString& path) {
  // What the program brings along.
  if (const QResource ours(path); path.startsWith(u':') && ours.isValid()) return ours.uncompressedData();
  QFile file;
  const bool isForeign = !ForeignFolderAbove(path).isEmpty();
  const int opened = isForeign ? -1 : OpenShared(path, O_RDONLY);
  const auto reason = [&] {
    return isForeign ? WhyForeign(path) : opened < 0 ? SystemReason(errno) : file.errorString();
  };
  const bool isOpen = opened >= 0 && file.open(opened, QFile::ReadOnly, QFile::AutoCloseHandle);
  const QByteArray bytes = isOpen ? file.readAll() : QByteArray();
  if (!isOpen || file.error()) Fail(QDir::toNativeSeparators(path) + " can't be read: " + reason() + '.');
  return bytes;
}

bool SetReadOnly(const QString& path) {
  constexpr auto kWriting = QFile::WriteOwner | QFile::WriteUser | QFile::WriteGroup | QFile::WriteOther;
  return QFile::setPermissions(path, QFile::permissions(path) & ~kWriting);
}
