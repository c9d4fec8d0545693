#include "platform/files/sharing.h"

#include <sys/stat.h>
#include <unistd.h>

void ShareLikeItsFolder(const QString& path) {
  const QByteArray name = QFile::encodeName(path);
  struct stat made, folder;
  if (stat(name, &made) != 0 || stat(QFile::encodeName(QFileInfo(path).path()), &folder) != 0) return;
  // A file system without owners refuses both, and needs neither.
  const bool hasItsGroup = made.st_gid == folder.st_gid || chown(name, uid_t(-1), folder.st_gid) == 0;
  const mode_t access = S_ISDIR(made.st_mode) ? S_IRWXO : S_IROTH | S_IWOTH;
  mode_t mode = made.st_mode;
  if (folder.st_mode & S_IWOTH) mode |= access << 3 | access;
  if (folder.st_mode & S_IWGRP && hasItsGroup) mode |= access << 3;
  if (mode != made.st_mode) chmod(name, mode);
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
