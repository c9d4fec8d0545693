#include "tests/support/test_database.h"

#include "common/client_year.h"
#include "platform/tables/view.h"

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

void TestDatabase::AddClient(const QString& refNo, const QString& taxYear,
                             const std::vector<std::pair<QString, Row>>& rows) {
  View clients(database_, u"GENINFO"_qs);
  clients.Restrict({{u"REF_NO"_qs, refNo}});
  clients.Open();
  if (!clients.HasRows()) {
    database_->Append(u"GENINFO"_qs, {{"REF_NO", refNo}, {"NAME", "Pat Smith"}, {"SURNAME", "Smith"}});
  }
  AddClientYear({refNo, taxYear, Folder()}, rows);
}
