/*
 * Lists entries by a wildcard, with hidden and system ones and subfolders whose names match.
 */
#include "common/files.h"

#include "platform/files/paths.h"

QStringList ListFilesByExtension(const QString& folder, const QString& extension) {
  return QDir(Paths::Resolve(folder)).entryList({"*." + extension}, QDir::AllEntries | QDir::Hidden | QDir::System);
}
