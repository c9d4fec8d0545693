#include "common/new_database.h"

#include "common/schema.h"
#include "common/tsv.h"

void FillFrom(const QString& data, Database& database) {
  for (const QFileInfo& file : QDir(data).entryInfoList({u"*.tsv"_qs})) {
    const QString table = file.baseName();
    const std::vector<QStringList> lines = ReadTsv(file.filePath());
    for (const QStringList& line : std::span(lines).subspan(1)) {
      Row row = Schema::RowOf(table);
      for (int cell = 0; cell < line.size(); ++cell) SetFromText(row, lines[0][cell], line[cell]);
      database.Append(table, row);
    }
  }
}

namespace {
const QString kReferenceFolder = u"cf-00-01/db"_qs;

void CopyFile(const QString& from, const QString& to) {
  QFile source(from), copy(to);
  if (!source.open(QIODevice::ReadOnly) || !copy.open(QIODevice::WriteOnly) || copy.write(source.readAll()) < 0) {
    throw std::runtime_error(u"%1 can't be written: %2."_qs.arg(to, copy.errorString()).toStdString());
  }
}
}  // namespace

void SetFromText(Row& row, const QString& column, const QString& text) {
  if (text.isEmpty()) return;
  const Column& kind = (*row.TheColumns())[row.TheColumns()->At(column)];
  const Value value = kind.type == 'D' ? Value(QDate::fromString(text, Qt::ISODate)) : Value(text);
  row.Set(column, value);
  const bool isWhole = kind.type == 'D'   ? !value.IsEmpty()
                       : kind.type == 'N' ? row.Number(column) == value.Number()
                                          : kind.type == 'L' || row.Text(column) == text;
  if (!isWhole) throw std::runtime_error(u"%1 can't hold \"%2\"."_qs.arg(column, text).toStdString());
}

void CreateDatabase(const QString& folder) {
  const QDir place(folder);
  if (!place.entryList({u"*.dbf"_qs}, QDir::Files).isEmpty()) {
    throw std::runtime_error(u"%1 holds a database already."_qs.arg(QDir::toNativeSeparators(folder)).toStdString());
  }
  if (!place.mkpath(kReferenceFolder)) {
    throw std::runtime_error(u"The folder %1 can't be made."_qs.arg(QDir::toNativeSeparators(folder)).toStdString());
  }
  const auto database = Database::At(folder);
  for (const QString& table : Schema::Tables()) database->Create(table, Schema::ColumnsOf(table)->All());
  database->Together([&] { FillFrom(u":/parameters"_qs, *database); });
  for (const QFileInfo& file : place.entryInfoList({u"*.dbf"_qs, u"*.dbt"_qs}, QDir::Files)) {
    CopyFile(file.filePath(), place.filePath(kReferenceFolder + u'/' + file.fileName()));
  }
  database->Together([&] { FillFrom(u":/codes"_qs, *database); });
  for (const QString& list : {u"CompList.txt"_qs, u"CmpLst05.txt"_qs}) {
    if (!place.exists(list)) CopyFile(u":/codes/CompList.txt"_qs, place.filePath(list));
  }
}
