// The reference folder is made from the program's own schema and figures, never from the practice's tables.

#include "common/new_database.h"
#include "platform/fail.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

namespace {

bool HoldsSame(const QString& path, const QByteArray& bytes) {
  constexpr int kBehindDate = 4;  // a table begins with its kind and the day on which it was written
  if (!QFile::exists(path)) return false;
  const QByteArray held = BytesOfFile(path);
  return held.left(1) == bytes.left(1) && held.mid(kBehindDate) == bytes.mid(kBehindDate);
}

void RenewReferenceFolder(Scan& scan) {
  const QString reference = scan.ReferenceFolder();
  scan.Log().Status("Renewing " + QDir::toNativeSeparators(reference) + " ...");
  const QTemporaryDir newPractice(Paths::WorkFolder() + "/new");
  if (!newPractice.isValid()) Fail("There is no room for the new reference tables: " + newPractice.errorString());
  CreateDatabase(newPractice.path());
  if (!MakeSharedFolder(reference)) Fail("Directory with current DBF Structure [" + reference + "] not found");

  const QFileInfoList files = QDir(newPractice.filePath(kReferenceFolder)).entryInfoList(QDir::Files);
  int done = 0;
  for (const QFileInfo& file : files) {
    const QString path = Paths::Resolve(reference + '/' + file.fileName());
    const QByteArray bytes = BytesOfFile(file.filePath());
    if (!HoldsSame(path, bytes)) SaveFile(path, bytes);
    scan.Log().Progress(++done, int(files.size()));
  }
}

const ScanStep kStep{10, RenewReferenceFolder};

}  // namespace
