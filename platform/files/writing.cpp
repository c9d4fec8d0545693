#include "platform/files/writing.h"

#include <unistd.h>

#include <cerrno>

#include "platform/tables/shared_file.h"

QString SystemReason(int error) {
  if (error == ELOOP) return u"it is a link that another user has made"_s;
  return error == ENOSPC ? u"the disk is full"_s : QString::fromLocal8Bit(strerror(error));
}

std::optional<QString> WriteWhole(QFileDevice& file, const QByteArray& bytes, QIODevice::OpenMode how) {
  errno = 0;
  if (!file.isOpen() && !file.open(QIODevice::WriteOnly | how))
    return errno == ENOSPC ? SystemReason(errno) : file.errorString();
  // Without the flush, QSaveFile misses a failed write of what is still buffered and swaps an empty file in.
  const bool isWritten = file.write(bytes) == bytes.size() && file.flush();
  // A server may refuse what the system has taken. Qt passes over that, too.
  if (isWritten && (!IsOnServer(file.handle()) || fdatasync(file.handle()) == 0)) return {};
  return SystemReason(errno);  // Qt knows no reason when a part was written
}
