/*
 * Copies the sample tables into a temporary folder, opens the database there and fills it with the
 * clients a test asks for. AddClient completes the given rows first: entries that point to a
 * couple bring a marital status with them unless a row tells one. Then it sees to the client's row
 * in GENINFO and leaves the year itself to AddClientYear.
 */
#include "tests/support/test_database.h"

#include "common/schema.h"
#include "common/without_spouse.h"
#include "platform/tables/view.h"

/// It is the spouse's or joint, or has something in a column of the spouse's.
static bool IsOfCouple(const std::pair<QString, Row>& entry) {
  const Row& row = entry.second;
  if (!row.TheColumns()) return false;
  if (QStringList{u"Spouse"_s, u"Joint"_s}.contains(row.Text("SELF"))) return true;
  // IsSpousesColumn judges a name against the other columns of the table, so they are collected
  // before the row is searched.
  QStringList names;
  for (const Column& column : Schema::ColumnsOf(entry.first)->All()) names << column.name;
  return std::ranges::any_of(row.TheColumns()->All(), [&](const Column& column) {
    return !row.IsEmpty(column.name) && IsSpousesColumn(column.name.toUpper(), names);
  });
}

TestDatabase::TestDatabase(Kind kind) {
  // Both are made when the tests are built.
  const QDir samples(QCoreApplication::applicationDirPath() + u"/../samples"_s);
  const QDir source(samples.filePath(kind == New ? u"new"_s : u"demonstration"_s));
  for (const QString& name : source.entryList({u"*.dbf"_s, u"*.dbt"_s, u"*.txt"_s}, QDir::Files)) {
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
    rows.emplace_back(u"MAR_STAT"_s, Row{{"STAT", u"Married"_s}});
  View clients(database_, u"GENINFO"_s);
  clients.Restrict({{u"REF_NO"_s, refNo}});
  clients.Open();
  // A client given a second year is already there, and another row would double the client.
  if (!clients.HasRows()) {
    database_->Append(u"GENINFO"_s, {{"REF_NO", refNo}, {"NAME", "Pat Smith"}, {"SURNAME", "Smith"}});
  }
  AddClientYear({refNo, taxYear, Folder()}, rows);
}
