#include "common/new_database.h"

#include "common/data_rows.h"
#include "common/schema.h"
#include "platform/files/sharing.h"

namespace {
const QString kReferenceFolder = u"cf-00-01/db"_qs;
const QStringList kTableFiles = {u"*.dbf"_qs, u"*.dbt"_qs};

[[noreturn]] void Fail(const QString& path, const QString& text) {
  throw std::runtime_error((QDir::toNativeSeparators(path) + u' ' + text).toStdString());
}

void CopyFile(const QString& from, const QString& to) {
  QFile source(from), copy(to);
  if (!source.open(QIODevice::ReadOnly) || !copy.open(QIODevice::WriteOnly) ||
      copy.write(source.readAll()) != source.size() || !copy.flush()) {
    Fail(to, u"can't be written: "_qs + copy.errorString());
  }
  ShareLikeItsFolder(to);
}
}  // namespace

void CreateDatabase(const QString& folder) {
  const QDir place(folder);
  if (!place.entryList({u"*.dbf"_qs}, QDir::Files).isEmpty()) Fail(folder, u"holds a database already."_qs);
  if (!MakeSharedFolder(place.filePath(kReferenceFolder))) Fail(folder, u"can't be made."_qs);
  auto cleanUp = qScopeGuard([&] {
    for (const QFileInfo& file : place.entryInfoList(kTableFiles, QDir::Files)) QFile::remove(file.filePath());
    QDir(place.filePath(kReferenceFolder)).removeRecursively();
  });

  const auto database = Database::At(folder);
  for (const QString& table : Schema::Tables()) database->Create(table, Schema::ColumnsOf(table)->All());
  database->Together([&] { AppendRowsOf(u":/parameters"_qs, *database); });
  for (const QFileInfo& file : place.entryInfoList(kTableFiles, QDir::Files)) {
    CopyFile(file.filePath(), place.filePath(kReferenceFolder + u'/' + file.fileName()));
  }
  database->Together([&] { AppendRowsOf(u":/codes"_qs, *database); });
  for (const QString& list : {u"CompList.txt"_qs, u"CmpLst05.txt"_qs}) {
    if (!place.exists(list)) CopyFile(u":/codes/CompList.txt"_qs, place.filePath(list));
  }
  cleanUp.dismiss();
}
