// The functions here take the place of the system's own, which SharedFile calls. Nothing is read anew or sent that a
// real server's workstation might not: even a lock does neither where it was promised to be told of changes.
#include "tests/platform/file_server.h"

#include <fcntl.h>
#include <linux/magic.h>
#include <sys/stat.h>
#include <sys/statfs.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <csignal>

namespace {
struct Remembered {
  int opened = 0;
  bool isRead = false;
  QByteArray bytes;
  std::map<off_t, size_t> unsent;
  struct stat status;

  void Ask(int file) { syscall(SYS_newfstatat, file, "", &status, AT_EMPTY_PATH); }
  void Read(int file) {
    if (std::exchange(isRead, true)) return;
    bytes.resize(status.st_size);
    bytes.resize(syscall(SYS_pread64, file, bytes.data(), bytes.size(), 0));
  }
  bool Send(int file) {
    if (unsent.empty()) return true;
    bool isSent = true;
    for (const auto& [place, size] : std::exchange(unsent, {})) {
      isSent = isSent && syscall(SYS_pwrite64, file, bytes.data() + place, size, place) == ssize_t(size);
      usleep(200);  // others see one part before the next
    }
    status.st_size = bytes.size();  // its time is only known to who asks
    return isSent;
  }
};

Disk disk = Disk::Local;
std::map<ino_t, Remembered> files;
std::map<int, Remembered*> opened;         // nothing for one that was lost
std::map<std::string, struct stat> names;  // as they were when they were last looked for

QDir stick;
std::map<QString, qint64> kept;  // the names on the stick, and how much of each file is found there

/// Whether a file was opened on a server.
bool IsRemembered(int file) { return opened.contains(file); }

bool IsFailing(int& which) { return which > 0 && --which == 0; }

/// A new name is kept with its folder, but its file is empty until it is flushed itself.
void Keep(int file) {
  if (IsFailing(cutFlush)) CutPower();
  const QFileInfo flushed(QFile::symLinkTarget(u"/proc/self/fd/%1"_s.arg(file)));
  if (flushed.isFile()) {
    kept[flushed.fileName()] = flushed.size();
  } else {
    std::map<QString, qint64> names;
    for (const QString& name : stick.entryList(QDir::Files)) names[name] = kept[name];
    kept = names;
  }
}

int Lost() {
  errno = EIO;
  return -1;
}

void SetKind(struct statfs* system) {
  if (disk != Disk::Local) system->f_type = disk == Disk::Nfs ? NFS_SUPER_MAGIC : SMB2_SUPER_MAGIC;
}
}  // namespace

void LieOn(Disk where) { disk = where; }

void LoseServer() {
  for (auto& [file, remembered] : opened) {
    struct flock all = {};
    all.l_type = F_UNLCK;
    syscall(SYS_fcntl, file, F_OFD_SETLK, &all);
    remembered = nullptr;
  }
  files.clear();
}

void BeKilled() {
  for (auto& [file, remembered] : opened) {
    if (remembered) remembered->Send(file);
  }
  for (;;) raise(SIGKILL);
}

void LieOnStick(const QString& folder) {
  stick = QDir(folder);
  for (const QFileInfo& file : stick.entryInfoList(QDir::Files)) kept[file.fileName()] = file.size();
}

void CutPower() {
  std::optional<QByteArray> unnamed;  // has taken the place of what was removed
  for (const QString& name : stick.entryList(QDir::Files)) {
    QFile file(stick.filePath(name));
    if (kept.contains(name)) {
      file.resize(kept[name]);
    } else {
      if (file.open(QFile::ReadOnly)) unnamed = file.readAll();
      file.remove();
    }
  }
  for (const auto& [name, size] : kept) {
    QFile file(stick.filePath(name));
    if (unnamed && !file.exists() && file.open(QFile::WriteOnly)) file.write(unnamed->left(size));
  }
  BeKilled();
}

ssize_t WriteToDisk(int file, const void* bytes, size_t size, off_t place) {
  if (!IsRemembered(file)) return syscall(SYS_pwrite64, file, bytes, size, place);
  Remembered* const remembered = opened[file];
  if (!remembered) return Lost();
  remembered->Read(file);
  remembered->bytes.resize(std::max<qsizetype>(remembered->bytes.size(), place + size));
  memcpy(remembered->bytes.data() + place, bytes, size);
  size_t& unsent = remembered->unsent[place];
  unsent = std::max(unsent, size);
  return ssize_t(size);
}

extern "C" {
int open(const char* path, int flags, ...) {
  va_list more;
  va_start(more, flags);
  const int file = int(syscall(SYS_openat, AT_FDCWD, path, flags, va_arg(more, int)));
  va_end(more);
  struct stat status;
  if (disk == Disk::Local || file < 0 || syscall(SYS_newfstatat, file, "", &status, AT_EMPTY_PATH) != 0) return file;
  Remembered& remembered = files[status.st_ino];
  if (remembered.opened++ == 0) remembered.status = status;
  opened[file] = &remembered;
  return file;
}

int close(int file) {
  if (IsRemembered(file)) {
    Remembered* const remembered = opened[file];
    opened.erase(file);
    if (remembered) remembered->Send(file);
    if (remembered && --remembered->opened == 0) files.erase(remembered->status.st_ino);
  }
  return int(syscall(SYS_close, file));
}

ssize_t pread(int file, void* bytes, size_t size, off_t place) {
  if (!IsRemembered(file)) return syscall(SYS_pread64, file, bytes, size, place);
  Remembered* const remembered = opened[file];
  if (!remembered) return Lost();
  remembered->Read(file);
  const QByteArrayView found =
      QByteArrayView(remembered->bytes).sliced(std::min<qsizetype>(place, remembered->bytes.size()));
  size = std::min(size, size_t(found.size()));
  memcpy(bytes, found.data(), size);
  return ssize_t(size);
}

int ftruncate(int file, off_t size) noexcept {
  if (!IsRemembered(file)) return int(syscall(SYS_ftruncate, file, size));
  Remembered* const remembered = opened[file];
  if (!remembered || !remembered->Send(file) || syscall(SYS_ftruncate, file, size) != 0) return Lost();
  remembered->Ask(file);
  remembered->isRead = false;
  return 0;
}

int fdatasync(int file) {
  if (!IsRemembered(file)) return fsync(file);
  return !opened[file] ? Lost() : opened[file]->Send(file) ? 0 : -1;
}

int sync_file_range(int file, off_t, off_t, unsigned) { return fdatasync(file); }

int posix_fadvise(int file, off_t, off_t, int) noexcept {
  if (IsRemembered(file) && opened[file] && opened[file]->unsent.empty()) opened[file]->isRead = false;
  return 0;
}

int fstat(int file, struct stat* status) noexcept {
  if (IsFailing(failingSize)) return Lost();
  const long result = syscall(SYS_newfstatat, file, "", status, AT_EMPTY_PATH);
  if (!IsRemembered(file) || !opened[file]) return int(result);
  *status = opened[file]->status;
  if (!opened[file]->unsent.empty()) status->st_size = opened[file]->bytes.size();
  return 0;
}

int stat(const char* path, struct stat* status) noexcept {
  if (disk == Disk::Local || !names.contains(path)) {
    const long result = syscall(SYS_newfstatat, AT_FDCWD, path, status, 0);
    if (disk != Disk::Local && result == 0) names[path] = *status;
    return int(result);
  }
  *status = names[path];
  return 0;
}

int lstat(const char* path, struct stat* status) noexcept {
  if (disk == Disk::Windows) names.erase(path);
  return stat(path, status);
}

int statx(int file, const char* path, int flags, unsigned what, struct statx* status) noexcept {
  while (*path && path == silentFolder) pause();
  if (disk != Disk::Local && flags & AT_STATX_FORCE_SYNC) {
    if (*path) {
      names.clear();
    } else if (Remembered* const remembered = opened[file]) {
      remembered->Send(file);
      remembered->Ask(file);
    }
  }
  const int result = int(syscall(SYS_statx, file, path, flags, what, status));
  struct stat remembered;
  if (!*path && fstat(file, &remembered) == 0) status->stx_size = remembered.st_size;
  return result;
}

int statfs(const char* path, struct statfs* system) noexcept {
  const long result = syscall(SYS_statfs, path, system);
  SetKind(system);
  return int(result);
}

int fstatfs(int file, struct statfs* system) noexcept {
  const long result = syscall(SYS_fstatfs, file, system);
  SetKind(system);
  return int(result);
}

int fcntl(int file, int command, ...) {
  va_list more;
  va_start(more, command);
  void* const argument = va_arg(more, void*);
  va_end(more);
  if (command == F_OFD_SETLK && IsFailing(failingLock)) return Lost();
  if (!IsRemembered(file)) return int(syscall(SYS_fcntl, file, command, argument));
  if (!opened[file]) return Lost();
  auto* const region = static_cast<struct flock*>(argument);
  if (disk == Disk::Nfs || region->l_type == F_UNLCK) return int(syscall(SYS_fcntl, file, command, argument));
  // A Windows server counts the locks of whoever asks, too, and says of another's only that there is one.
  const int other = int(syscall(SYS_openat, AT_FDCWD, ("/proc/self/fd/" + std::to_string(file)).c_str(), O_RDWR));
  const auto close = qScopeGuard([other] { syscall(SYS_close, other); });
  struct flock found = *region;
  if (syscall(SYS_fcntl, other, F_OFD_GETLK, &found) != 0) return -1;
  if (command == F_OFD_GETLK) {
    region->l_type = found.l_type;
    return 0;
  }
  errno = EACCES;
  if (found.l_type != F_UNLCK) return -1;
  // It doesn't last: the programs of a workstation share the handles that can read, and each gives all their locks
  // back.
  const bool isHandleShared = (syscall(SYS_fcntl, file, F_GETFL) & O_ACCMODE) == O_RDWR;
  return isHandleShared ? 0 : int(syscall(SYS_fcntl, file, command, argument));
}

int fsync(int file) {
  if (stick != QDir()) Keep(file);
  return int(syscall(SYS_fsync, file));
}

int rename(const char* from, const char* to) noexcept {
  // To a Windows server Linux first deletes what is in the way, and then hears that it is still open.
  if (disk != Disk::Windows || unlinkat(AT_FDCWD, to, 0) != 0) return renameat(AT_FDCWD, from, AT_FDCWD, to);
  errno = EACCES;
  return -1;
}
}
