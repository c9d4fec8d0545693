#include "platform/tables/shared_file.h"

#include <fcntl.h>
#include <linux/magic.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <sys/statfs.h>
#include <unistd.h>

#include "platform/fail.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"

namespace {
// Locks lie far behind the bytes of any table. All locks of one number begin at the same place, so they exclude each
// other; how far they reach tells who holds them. What workstations of a Windows server share is a byte for each of
// them, counted from the end: a Samba server locks it for programs on its own disk, too, whose shares reach from the
// beginning. The last byte stays free: Linux makes one lock of two that touch, and a row's begins behind it.
constexpr qint64 kFirstLock = qint64(1) << 44;
constexpr qint64 kLockSpace = 4096;
constexpr qint64 kOpen = -1;
constexpr qint64 ByteOf(qint64 holder) { return kLockSpace - 2 - holder; }
static_assert(SharedFile::kMostHolders < ByteOf(SharedFile::kMostHolders));

struct flock Region(short type, qint64 lock, qint64 length, qint64 from = 0) {
  struct flock region = {};
  region.l_type = type;
  region.l_whence = SEEK_SET;
  region.l_start = kFirstLock + lock * kLockSpace + from;
  region.l_len = length;
  return region;
}

bool IsWindows(const struct statfs& system) {
  const auto kind = quint32(system.f_type);
  return kind == SMB2_SUPER_MAGIC || kind == CIFS_SUPER_MAGIC;
}

/// Which connection a Windows server's workstation has now. With the last one its locks went, and Linux takes them
/// again without a word about what others have done meanwhile.
quint64 ConnectionOf(int file) {
  struct __attribute__((packed)) {
    quint32 share = 0;
    quint64 session = 0;
  } connection;
  ioctl(file, _IOR(0xCF, 12, connection), &connection);  // CIFS_IOC_GET_TCON_INFO, which no header has
  return connection.session;
}

/// Has the server asked for a file's size and time, or for what a folder holds now.
void AskServer(int folder, const char* name, int how = 0) {
  struct statx status;
  statx(folder, name, AT_STATX_FORCE_SYNC | how, STATX_BASIC_STATS, &status);
}
}  // namespace

void CheckReachable(const QString& folder) {
  if (QDir(folder).isEmpty()) ::Fail(u"The folder %1 can't be reached."_s.arg(QDir::toNativeSeparators(folder)));
}

bool IsMissing(const QString& path) {
  AskServer(AT_FDCWD, QFile::encodeName(QFileInfo(path).path()).constData());
  struct stat status;  // of the name itself, as a Windows server's workstation remembers for a second what stat missed
  return lstat(QFile::encodeName(path).constData(), &status) != 0 && errno == ENOENT;
}

bool IsOnServer(int file) {
  struct statfs system;
  return fstatfs(file, &system) == 0 && (system.f_type == NFS_SUPER_MAGIC || IsWindows(system));
}

bool IsOnWindowsServer(const QString& path) {
  struct statfs system;
  return (statfs(QFile::encodeName(path).constData(), &system) == 0 ||
          statfs(QFile::encodeName(QFileInfo(path).path()).constData(), &system) == 0) &&
         IsWindows(system);
}

SharedFile::SharedFile(const QString& path, int holder, Open how) : path_(path), holder_(holder) {
  if (how == Open::OrCreate) {
    file_ = open(QFile::encodeName(path).constData(), O_RDWR | O_CLOEXEC | O_CREAT | O_EXCL, 0666);
  }
  if (file_ >= 0)
    Share();
  else if (how == Open::Existing || errno == EEXIST)
    file_ = OpenShared(path, O_RDWR);
  if (how == Open::ToRead || (file_ < 0 && (errno == EACCES || errno == EROFS || errno == EPERM))) {
    canWrite_ = false;
    file_ = OpenShared(path, O_RDONLY);
  }
  if (file_ < 0) Fail(u"can't be opened"_s);
  locks_ = file_;
  isOnServer_ = ::IsOnServer(file_);
  if (!isOnServer_) return;
  isOnWindows_ = IsOnWindowsServer(path);
  // What was written but not sent when an NFS server gave this workstation's locks to others is refused, if it was
  // written under a lock. So there is always one.
  struct flock region = Region(F_RDLCK, kOpen, holder_ + 1);
  if (!isOnWindows_) fcntl(file_, F_OFD_SETLK, &region);
  ReadAnew();
  if (!isOnWindows_) return;
  connection_ = ConnectionOf(file_);
  // The programs of one workstation share a handle there if they can read, and each could give the others' locks back.
  if (canWrite_) locks_ = OpenForLocks();
  if (locks_ < 0) {
    const auto close = qScopeGuard([this] { ::close(file_); });
    Fail(u"can't be opened"_s);
  }
}

int SharedFile::OpenForLocks() const { return OpenShared(path_, O_WRONLY); }

SharedFile::~SharedFile() {
  if (locks_ != file_) close(locks_);
  close(file_);
}

void SharedFile::Share() const { ShareLikeItsFolder(file_, path_); }

void SharedFile::Fail(const QString& what) const {
  const QString reason = SystemReason(errno);
  ::Fail(u"%1 %2: %3."_s.arg(QDir::toNativeSeparators(path_), what, reason));
}

qint64 SharedFile::Read(qint64 from, char* bytes, qint64 size) const {
  qint64 done = 0;
  while (done < size) {
    ssize_t part = pread(file_, bytes + done, size - done, from + done);
    if (part < 0 && errno == EIO && isOnServer_) part = ReadElsewhere(from + done, bytes + done, size - done);
    if (part < 0 && errno == EINTR) continue;
    if (part < 0) Fail(u"can't be read"_s);
    if (part == 0) break;
    done += part;
  }
  return done;
}

/// A file whose locks the server has given to others can still be read, but not through this object. Whoever looks at
/// it next opens it anew.
ssize_t SharedFile::ReadElsewhere(qint64 from, char* bytes, qint64 size) const {
  const int file = OpenShared(path_, O_RDONLY);
  const ssize_t part = file < 0 ? -1 : pread(file, bytes, size, from);
  const int error = errno;
  if (file >= 0) close(file);
  errno = error;
  return part;
}

bool SharedFile::IsConnected() const { return !isOnWindows_ || ConnectionOf(file_) == connection_; }

void SharedFile::CheckConnected() const {
  if (IsConnected()) return;
  errno = EIO;  // as an NFS server says by itself
  Fail(u"can't be written"_s);
}

void SharedFile::Write(qint64 from, const char* bytes, qint64 size) {
  CheckConnected();
  while (size > 0) {
    const ssize_t part = pwrite(file_, bytes, size, from);
    if (part < 0 && errno == EINTR) continue;
    if (part < 0) Fail(u"can't be written"_s);
    bytes += part;
    from += part;
    size -= part;
  }
}

void SharedFile::Resize(qint64 size) {
  if (ftruncate(file_, size) != 0) Fail(u"can't be written"_s);
}

void SharedFile::Flush() {
  if (fdatasync(file_) != 0) Fail(u"can't be written"_s);
}

bool SharedFile::ReadAnew() const {
  if (!isOnServer_) return true;
  AskServer(file_, "", AT_EMPTY_PATH);
  posix_fadvise(file_, 0, 0, POSIX_FADV_DONTNEED);
  char first;
  return pread(file_, &first, 1, 0) >= 0 && IsConnected();
}

void SharedFile::Send() {
  if (!isOnServer_) return;
  if (!isOnWindows_) return Flush();
  // There, a flush would also wait for the server's disk.
  constexpr auto kAll = SYNC_FILE_RANGE_WAIT_BEFORE | SYNC_FILE_RANGE_WRITE | SYNC_FILE_RANGE_WAIT_AFTER;
  if (sync_file_range(file_, 0, 0, kAll) != 0) Fail(u"can't be written"_s);
  CheckConnected();
}

SharedFile::Stamp SharedFile::TheStamp() const {
  struct stat status = {};
  fstat(file_, &status);
  return {status.st_size, status.st_mtim.tv_sec * 1'000'000'000 + status.st_mtim.tv_nsec};
}

qint64 SharedFile::Size() const {
  if (isOnServer_) {  // where fstat, which tells the time as well, first sends all that was written
    struct statx status;
    if (statx(file_, "", AT_EMPTY_PATH, STATX_SIZE, &status) != 0) Fail(u"can't be read"_s);
    return qint64(status.stx_size);
  }
  struct stat status;
  if (fstat(file_, &status) != 0) Fail(u"can't be read"_s);
  return status.st_size;
}

bool SharedFile::WasReplaced() const {
  if (!ReadAnew()) return true;
  // A name that others have given to another file is remembered for half a minute.
  if (isOnServer_ && !isOnWindows_) AskServer(AT_FDCWD, QFile::encodeName(QFileInfo(path_).path()).constData());
  struct stat opened, named;
  return fstat(file_, &opened) != 0 || stat(QFile::encodeName(path_).constData(), &named) != 0 ||
         named.st_ino != opened.st_ino || named.st_dev != opened.st_dev;
}

bool SharedFile::WasReplacedBeforeLock() const {
  if (WasReplaced()) return true;
  // Windows lets nobody do that, but a program on a Samba server's own disk can. Linux goes on with the old file, and
  // refuses to open the new one beside it.
  const int file = isOnWindows_ ? OpenShared(path_, O_RDONLY) : -1;
  if (file >= 0) close(file);
  return isOnWindows_ && file < 0;
}

bool SharedFile::Lock(qint64 lock, Kind kind, int patience) {
  if (!canWrite_ && kind != Kind::Shared) return false;
  // Locks of the file description, not of the process: those would end when any other descriptor of the file closes.
  struct flock region = Region(kind == Kind::Shared ? F_RDLCK : F_WRLCK, lock, holder_ + 1);
  if (kind == Kind::Alone) region.l_len = kLockSpace;
  if (isOnWindows_) {
    Unlock(lock);  // there, one's own lock is in the way of another kind
    // The handle that isn't shared can't share a lock either. So each has a byte of his own.
    if (kind == Kind::Shared && canWrite_) region = Region(F_WRLCK, lock, 1, ByteOf(holder_));
  }
  const useconds_t longest = isOnServer_ ? 25'000 : 5'000;  // questions keep a server from its work
  QElapsedTimer waited;
  waited.start();
  for (useconds_t pause = 50; fcntl(locks_, F_OFD_SETLK, &region) != 0; pause = std::min(pause * 2, longest)) {
    if (errno != EAGAIN && errno != EACCES && errno != EINTR) Fail(u"can't be locked"_s);
    // A Windows server may have given a lock that Linux still counts as another program's.
    if (isOnWindows_) Unlock(lock);
    if (waited.elapsed() >= patience) return false;
    usleep(pause);
  }
  if (kind == Kind::Shared && !isOnWindows_) {  // what is left of having been alone
    struct flock rest = Region(F_UNLCK, lock, kLockSpace - region.l_len, region.l_len);
    fcntl(locks_, F_OFD_SETLK, &rest);
  }
  return true;
}

void SharedFile::Unlock(qint64 lock) {
  struct flock region = Region(F_UNLCK, lock, kLockSpace);
  if (fcntl(locks_, F_OFD_SETLK, &region) == 0 || locks_ == file_) return;
  close(std::exchange(locks_, OpenForLocks()));  // after an outage only its end frees Linux of what a handle had
}

std::optional<int> SharedFile::HolderOf(qint64 lock) const {
  const auto find = [&](qint64 from, qint64 length) {
    struct flock region = Region(F_WRLCK, lock, length, from);
    if (fcntl(locks_, F_OFD_GETLK, &region) != 0) Fail(u"can't be locked"_s);
    return region;
  };
  const struct flock found = find(0, kLockSpace);
  if (found.l_type == F_UNLCK) return std::nullopt;
  if (!isOnWindows_) {
    const qint64 from = found.l_start - Region(F_WRLCK, lock, 0).l_start;
    return int(from > 0 ? ByteOf(from) : found.l_len - 1);
  }
  // There, one only hears whether a byte is locked.
  const auto isLocked = [&](qint64 byte) { return find(byte, 1).l_type != F_UNLCK; };
  const bool isFromEnd = !isLocked(0);
  int holder = 0;
  while (holder < kMostHolders && isLocked(isFromEnd ? ByteOf(holder) : holder + 1) != isFromEnd) ++holder;
  return holder;
}
