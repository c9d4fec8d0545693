#include "platform/files/save.h"

#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/sharing.h"

void SaveFile(const QString& path, const QByteArray& bytes) {
  QSaveFile file(path);
  // Without the flush, commit() misses a failed write of what is still buffered and swaps an empty file in.
  if (!file.open(QIODevice::WriteOnly) || file.write(bytes) != bytes.size() || !file.flush() || !file.commit()) {
    Fail(u"%1 could not be saved: %2."_qs.arg(QDir::toNativeSeparators(path), file.errorString()));
  }
  if (Paths::IsShared(path)) ShareLikeItsFolder(path);
}
