// What changes whole tables. A table is written anew beside the old one and then takes its place.

#include "platform/fail.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/tables/database.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/table_file.h"

namespace {
constexpr int kMostColumns = 255;

std::vector<Column> Checked(std::vector<Column> columns) {
  if (columns.empty() || columns.size() > kMostColumns) Fail(u"A table has 1 to %1 columns."_qs.arg(kMostColumns));
  static const QRegularExpression allowed(u"^[A-Z_][A-Z0-9_]{0,9}$"_qs);
  QStringList names;
  for (Column& column : columns) {
    column.name = column.name.toUpper();
    if (column.type == 'D') column.width = 8;
    if (column.type == 'L') column.width = 1;
    if (column.type == 'M') column.width = 10;
    if (column.type != 'N') column.decimals = 0;
    const int widest = column.type == 'N' ? 20 : 254;
    if (!QByteArrayView("CNDLM").contains(column.type) || column.width < 1 || column.width > widest ||
        column.decimals < 0 || column.decimals > std::max(0, column.width - 2)) {
      Fail(u"The column %1 has no possible type and width."_qs.arg(column.name));
    }
    if (!allowed.match(column.name).hasMatch()) Fail(u"%1 can't be the name of a column."_qs.arg(column.name));
    if (names.contains(column.name)) Fail(u"There are two columns %1."_qs.arg(column.name));
    names.push_back(column.name);
  }
  return columns;
}

/// A file that replaces none is whole or not there, but needn't be on the disk before the next step.
void SaveNew(const QString& path, const QByteArray& bytes) {
  QFile file(path + u".new"_qs);
  if (!file.open(QIODevice::WriteOnly) || file.write(bytes) != bytes.size() || !file.rename(path)) {
    Fail(u"%1 can't be written: %2."_qs.arg(QDir::toNativeSeparators(path), file.errorString()));
  }
  ShareLikeItsFolder(path);
}

bool HasMemos(const std::vector<Column>& columns) {
  return std::any_of(columns.begin(), columns.end(), [](const Column& column) { return column.type == 'M'; });
}

void CheckWritable(const QString& table) {
  if (Database::IsReadOnly(table)) Fail(kReadOnlySession);
}
}  // namespace

void TableFile::Rewrite(std::vector<Column> columns, bool withRows) {
  columns = Checked(std::move(columns));
  const ColumnList target = std::make_shared<const Columns>(columns);
  const bool hadMemos = header_->HasMemos();
  if (HasMemos(columns) && !hadMemos) MemoFile::Create(MemoFile::PathFor(path_));

  const std::vector<int> records = withRows ? IndexOn({}).Find({}) : std::vector<int>();
  QByteArray bytes = TableHeader::MakeTable(columns, int(records.size()), header_->HasLongMemos());
  for (int record : records) {
    bytes += ' ';
    for (int to = 0; to < target->Count(); ++to) {
      const Column& column = (*target)[to];
      const int from = columns_->Find(column.name);
      const Column old = from < 0 ? Column() : (*columns_)[from];
      const auto start = bytes.size();
      bytes.resize(start + column.width);
      if (from >= 0 && old.type == column.type && old.width == column.width && old.decimals == column.decimals) {
        memcpy(bytes.data() + start, Bytes(record) + columns_->PlaceInRecord(from), column.width);
      } else {
        Value value = from < 0 ? Value() : Read(record, from);
        if (column.type == 'M' && !value.IsEmpty()) value = Memos().Append(value.Text());
        ::WriteField(column, value, bytes.data() + start);
      }
    }
  }
  SaveFile(path_, bytes + kEndOfTable);
  if (hadMemos && !HasMemos(columns)) QFile::remove(MemoFile::PathFor(path_));
  Reopen();
}

void Database::Create(const QString& table, const std::vector<Column>& columns) {
  CheckWritable(table);
  static const QRegularExpression allowed(u"^[\\w-]+(\\.dbf)?$"_qs, QRegularExpression::CaseInsensitiveOption);
  if (!allowed.match(table).hasMatch()) Fail(u"%1 can't be the name of a table."_qs.arg(table));
  const std::vector<Column> checked = Checked(columns);
  JournalChange alone(*journal_);
  if (Has(table)) Fail(u"There is a table %1 already."_qs.arg(table));
  const QString name = table.toUpper();
  const QString path = folder_ + u'/' + name + (name.endsWith(u".DBF") ? u""_qs : u".DBF"_qs);
  if (HasMemos(checked)) MemoFile::Create(MemoFile::PathFor(path));
  SaveNew(path, TableHeader::MakeTable(checked) + kEndOfTable);
  alone.End();
}

void Database::Alone(const QString& table, const std::function<void(TableFile&)>& change) {
  CheckWritable(table);
  if (journal_->Depth() > 0) Fail(u"The table %1 can't be reorganised within a larger change."_qs.arg(table));
  JournalChange alone(*journal_);
  const auto file = File(table);
  file->LockAlone();
  const auto share = qScopeGuard([&] { file->Share(); });
  file->LookAnew();
  change(*file);
  alone.End();
}

void Database::Restructure(const QString& table, const std::vector<Column>& columns) {
  Alone(table, [&](TableFile& file) { file.Rewrite(columns); });
}

void Database::Pack(const QString& table) {
  Alone(table, [](TableFile& file) { file.Rewrite(file.TheColumns()->All()); });
}

void Database::Empty(const QString& table) {
  if (journal_->Depth() > 0) {  // as a part of a larger change it can be undone
    const auto file = File(table);
    for (int record : file->IndexOn({}).Find({})) file->Delete(record);
    return;
  }
  Alone(table, [](TableFile& file) { file.Rewrite(file.TheColumns()->All(), false); });
}

void Database::Drop(const QString& table) {
  Alone(table, [&](TableFile& file) {
    const QString path = PathOf(table);
    if (!QFile::remove(path)) Fail(u"%1 can't be deleted."_qs.arg(QDir::toNativeSeparators(path)));
    QFile::remove(MemoFile::PathFor(path));
    files_.erase(file.Name());
  });
}

void Database::CopyTo(const QString& table, Database& target, bool withRows, const QString& name) {
  const QString copy = name.isEmpty() ? table : name;
  if (&target == this && PathOf(table) == PathOf(copy)) Fail(u"A table can't be copied to itself."_qs);
  const std::vector<Column>& columns = File(table)->TheColumns()->All();
  if (target.Has(copy) && target.ColumnsOf(copy)->All() == columns) {
    target.Empty(copy);
  } else {
    if (target.Has(copy)) target.Drop(copy);
    target.Create(copy, columns);
  }
  if (withRows) target.AppendFrom(copy, *this, table);
}

void Database::AppendFrom(const QString& table, Database& source, const QString& sourceTable) {
  const auto from = source.File(sourceTable);
  const auto to = File(table);
  std::vector<std::pair<int, int>> places;
  for (int place = 0; place < to->TheColumns()->Count(); ++place) {
    if (const int other = from->TheColumns()->Find((*to->TheColumns())[place].name); other >= 0) {
      places.push_back({other, place});
    }
  }
  Together([&] {
    from->LookAnew();
    for (int record : from->IndexOn({}).Find({})) {
      const Row row = from->Read(record);
      Row added(to->TheColumns());
      for (const auto& [other, place] : places) added.Set(place, row.Get(other));
      to->Append(added);
    }
  });
}
