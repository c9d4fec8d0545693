/*
 * Judges by their owners which symbolic links may be followed, and passes a folder's group and
 * write access on to what is made in it. TargetOf reads a single link; ForeignFolderAbove and
 * BehindLinks apply it to the folders above a file and to the file itself, and OpenShared asks
 * them once the system has met a link. MakeSharedFolder works from the top down, so a new folder
 * takes after a parent that has already been shared.
 */
#include "platform/files/sharing.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "platform/files/paths.h"

namespace {
/// Where a link leads; "" when it doesn't count.
QString TargetOf(const QString& link) {
  const int itself = open(QFile::encodeName(link), O_PATH | O_NOFOLLOW | O_CLOEXEC);  // nobody can exchange it any more
  const QFileInfo named(link);
  // Those who share the practice's folder make folders below it, too, and could lay a link to one of their own.
  const QString folder = Paths::IsShared(link) ? Paths::ProgramFolder() : named.path();
  struct stat made, around;
  const bool counts = fstat(itself, &made) == 0 && stat(QFile::encodeName(folder), &around) == 0 &&
                      (made.st_uid == geteuid() || made.st_uid == 0 || made.st_uid == around.st_uid);
  QByteArray target(PATH_MAX, '\0');
  // With an empty name readlinkat reads the link that is already open, so the owner checked above
  // and the target belong to the same link. A failure gives -1, which becomes length 0 and so "".
  target.truncate(counts ? std::max<ssize_t>(0, readlinkat(itself, "", target.data(), target.size())) : 0);
  close(itself);
  // A relative target counts from the link's own folder; filePath leaves an absolute one as it is.
  return target.isEmpty() ? QString() : named.dir().filePath(QFile::decodeName(target));
}
}  // namespace

QString ForeignFolderAbove(const QString& path) {
  const QString practice = Paths::ProgramFolder() + u'/';
  QString folder = QFileInfo(path).path();
  // The slash at the end of `practice` ends the walk at the practice's folder itself, and a path
  // outside it isn't walked at all.
  for (; folder.startsWith(practice); folder = QFileInfo(folder).path()) {
    if (QFileInfo(folder).isSymLink() && TargetOf(folder).isEmpty()) return folder;
  }
  return {};
}

QString BehindLinks(QString path) {
  if (!ForeignFolderAbove(path).isEmpty()) return {};
  // The limit ends a ring of links.
  for (int links = 0; links < 40 && !path.isEmpty() && QFileInfo(path).isSymLink(); ++links) path = TargetOf(path);
  return path;
}

int OpenShared(const QString& path, int flags) {
  flags |= O_NOFOLLOW | O_CLOEXEC;
  const int file = open(QFile::encodeName(path), flags);
  if (file >= 0 || errno != ELOOP) return file;
  const QString behind = BehindLinks(path);
  // Set again because the calls inside BehindLinks may have changed it.
  errno = ELOOP;
  return behind.isEmpty() ? -1 : open(QFile::encodeName(behind), flags);
}

void ShareLikeItsFolder(const QString& path) {
  const int file = OpenShared(path, O_RDONLY);
  ShareLikeItsFolder(file, path);
  close(file);
}

void ShareLikeItsFolder(int file, const QString& path) {
  struct stat made, folder;
  if (fstat(file, &made) != 0 || stat(QFile::encodeName(QFileInfo(path).path()), &folder) != 0) return;
  // A file system without owners refuses both, and needs neither.
  const bool hasItsGroup = made.st_gid == folder.st_gid || fchown(file, uid_t(-1), folder.st_gid) == 0;
  const mode_t access = S_ISDIR(made.st_mode) ? S_IRWXO : S_IROTH | S_IWOTH;
  mode_t mode = made.st_mode;
  // In a folder of mode 0777 a file of 0600 becomes 0666; in one of 0770 it becomes 0660, but only
  // if it has the folder's group.
  if (folder.st_mode & S_IWOTH) mode |= access << 3 | access;
  if (folder.st_mode & S_IWGRP && hasItsGroup) mode |= access << 3;
  if (mode != made.st_mode) fchmod(file, mode);
}

void KeepOthersOut(const QString& path) {
  const QByteArray name = QFile::encodeName(path);
  struct stat made;
  if (stat(name, &made) == 0) chmod(name, made.st_mode & ~mode_t(S_IRWXO));
}

bool MakeSharedFolder(const QString& path) {
  const QFileInfo folder(path);
  if (folder.exists()) return folder.isDir();
  if (!MakeSharedFolder(folder.absolutePath())) return false;
  if (QDir().mkdir(path)) ShareLikeItsFolder(path);
  return QFileInfo(path).isDir();  // another workstation may have been quicker
}
