#include "tests/support/test_database.h"

TestDatabase::TestDatabase(Kind kind) {
  // Both are made when the tests are built.
  const QDir samples(QCoreApplication::applicationDirPath() + u"/../samples"_qs);
  const QDir source(samples.filePath(kind == New ? u"new"_qs : u"demonstration"_qs));
  for (const QString& name : source.entryList({u"*.dbf"_qs, u"*.dbt"_qs, u"*.txt"_qs}, QDir::Files)) {
    QFile from(source.filePath(name)), to(folder_.filePath(name));
    if (!from.open(QIODevice::ReadOnly) || !to.open(QIODevice::WriteOnly) || to.write(from.readAll()) < 0) {
      qFatal("%s can't be copied", qPrintable(from.fileName()));
    }
  }
  database_ = Database::At(Folder());
}
