#include "tests/support/test_database.h"

#include "common/schema.h"
#include "common/without_spouse.h"
#include "platform/tables/view.h"

/// It is the spouse's or joint, or has something in a column of the spouse's.
static bool IsOfCouple(const std::pair<QString, Row>& entry) {
  const Row& row = entry.second;
  if (!row.TheColumns()) return false;
  if (QStringList{u"Spouse"_qs, u"Joint"_qs}.contains(row.Text("SELF"))) return true;
  QStringList names;
  for (const Column& column : Schema::ColumnsOf(entry.first)->All()) names << column.name;
  return std::ranges::any_of(row.TheColumns()->All(), [&](const Column& column) {
    return !row.IsEmpty(column.name) && IsSpousesColumn(column.name.toUpper(), names);
  });
}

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

void TestDatabase::AddClient(const QString& refNo, const QString& taxYear, std::vector<std::pair<QString, Row>> rows) {
  const auto tellsStatus = [](const auto& row) { return !row.second.IsEmpty("STAT"); };
  if (std::ranges::any_of(rows, IsOfCouple) && std::ranges::none_of(rows, tellsStatus))
    rows.emplace_back(u"MAR_STAT"_qs, Row{{"STAT", u"Married"_qs}});
  View clients(database_, u"GENINFO"_qs);
  clients.Restrict({{u"REF_NO"_qs, refNo}});
  clients.Open();
  if (!clients.HasRows()) {
    database_->Append(u"GENINFO"_qs, {{"REF_NO", refNo}, {"NAME", "Pat Smith"}, {"SURNAME", "Smith"}});
  }
  AddClientYear({refNo, taxYear, Folder()}, rows);
}
