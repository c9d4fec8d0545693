/*
 * Claims a name by creating its file with NewOnly, which fails on one that exists, so two callers
 * can't both get it.
 */
#include "platform/files/new_file.h"

#include "platform/fail.h"
#include "platform/files/paths.h"

QString CreateNewFile(const std::function<QString(int attempt)>& nameOf, const QString& folder) {
  for (int attempt = 1; attempt <= 9999; ++attempt) {
    const QString name = folder + '\\' + nameOf(attempt);
    QFile file(Paths::Resolve(name));
    if (file.open(QFile::WriteOnly | QFile::NewOnly)) return name;
    // No file is in the way, so another number wouldn't help.
    if (!file.exists()) Fail(file.fileName() + " could not be written: " + file.errorString());
  }
  Fail("The folder " + folder + " holds too many documents. Delete those that you no longer need.");
}
