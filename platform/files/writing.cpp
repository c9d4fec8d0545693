#include "platform/files/writing.h"

#include <cerrno>

QString SystemReason(int error) {
  return error == ENOSPC ? u"the disk is full"_s : QString::fromLocal8Bit(strerror(error));
}

std::optional<QString> WriteWhole(QFileDevice& file, const QByteArray& bytes) {
  errno = 0;
  if (!file.open(QIODevice::WriteOnly)) return errno == ENOSPC ? SystemReason(errno) : file.errorString();
  // Without the flush, QSaveFile misses a failed write of what is still buffered and swaps an empty file in.
  if (file.write(bytes) == bytes.size() && file.flush()) return {};
  return SystemReason(errno);  // Qt knows no reason when a part was written
}
