// What changes whole tables. A table is written anew beside the old one and then takes its place.

#include "platform/fail.h"
#include "platform/files/save.h"
#include "platform/files/sharing.h"
#include "platform/files/writing.h"
#include "platform/tables/database.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/session_list.h"
#include "platform/tables/table_file.h"

namespace {
constexpr int kMostColumns = 255;

// Answers the columns as the file needs them: names in capitals, the fixed width for D, L and M,
// decimals for N alone. It works on a copy, so the caller's list stays as it was.
std::vector<Column> Checked(std::vector<Column> columns) {
  if (columns.empty() || columns.size() > kMostColumns) Fail(u"A table has 1 to %1 columns."_s.arg(kMostColumns));
  static const QRegularExpression allowed(u"^[A-Z_][A-Z0-9_]{0,9}$"_s);
  QStringList names;
  for (Column& column : columns) {
    column.name = column.name.toUpper();
    if (const int width = FixedWidth(column.type)) column.width = width;
    if (column.type != 'N') column.decimals = 0;
    const int widest = column.type == 'N' ? 20 : 254;
    // Two places are kept free of decimals: a width of 5 allows up to 3 of them, a width of 1 or 2
    // none.
    if (!QByteArrayView("CNDLM").contains(column.type) || column.width < 1 || column.width > widest ||
        column.decimals < 0 || column.decimals > std::max(0, column.width - 2)) {
      Fail(u"The column %1 has no possible type and width."_s.arg(column.name));
    }
    if (!allowed.match(column.name).hasMatch()) Fail(u"%1 can't be the name of a column."_s.arg(column.name));
    if (names.contains(column.name)) Fail(u"There are two columns %1."_s.arg(column.name));
    names.push_back(column.name);
  }
  return columns;
}

/// A file that replaces none is whole or not there, but needn't be on the disk before the next step.
void SaveNew(const QString& path, const QByteArray& bytes) {
  QFile file(path + u".new"_s);
  file.remove();
  std::optional<QString> failure = WriteWhole(file, bytes, QFile::NewOnly);
  ShareLikeItsFolder(file.handle(), path);
  file.close();
  if (!failure && QFile::exists(path)) failure = SystemReason(EEXIST);
  // Qt's rename would go through a link that leads to no file yet.
  if (!failure && std::rename(QFile::encodeName(file.fileName()), QFile::encodeName(path)) != 0) {
    failure = SystemReason(errno);
  }
  if (failure) {
    file.remove();
    Fail(u"%1 can't be written: %2."_s.arg(QDir::toNativeSeparators(path), *failure));
  }
}

bool HasMemos(const std::vector<Column>& columns) {
  return std::any_of(columns.begin(), columns.end(), [](const Column& column) { return column.type == 'M'; });
}

void CheckWritable(const QString& table) {
  if (Database::IsReadOnly(table)) Fail(kReadOnlySession);
}
}  // namespace

// Makes the bytes of a whole table, without the end mark, from the records that are not deleted;
// they get new numbers without gaps. Columns are matched by name, and one that this table lacks is
// written as empty. With a memo among the columns, memos must not be null.
QByteArray TableFile::CopyWith(const std::vector<Column>& columns, TableDialect dialect, MemoFile* memos) {
  LookAnew();
  CheckWhole();
  const std::vector<int> records = IndexOn({}).Find({});
  QByteArray bytes;
  for (int record : records) {
    bytes += ' ';
    for (const Column& column : columns) {
      const int from = columns_->Find(column.name);
      const auto start = bytes.size();
      bytes.resize(start + column.width);
      // The bytes can be taken as they are only if name, type, width and decimals agree. A memo's
      // bytes are a block number, which means nothing in another memo file; there the text is
      // appended and its new number written.
      if (from >= 0 && (*columns_)[from] == column && (column.type != 'M' || memos == memos_.get())) {
        memcpy(bytes.data() + start, Bytes(record) + columns_->PlaceInRecord(from), column.width);
      } else {
        Value value = from < 0 ? Value() : Read(record, from);
        if (column.type == 'M' && !value.IsEmpty()) value = memos->Append(value.Text());
        ::WriteField(column, value, bytes.data() + start);
      }
    }
  }
  // The texts are sent before the caller saves a table that names their blocks.
  if (memos) memos->Send();
  return TableHeader::MakeTable(columns, int(records.size()), dialect) + ToCodePage(dialect.codePage, bytes);
}

// Replaces this table by one with the wanted columns and the rows of the given table, which may be
// this one; null leaves it without rows. The dialect stays that of the old header.
void TableFile::Rewrite(const std::vector<Column>& wanted, TableFile* rows) {
  const std::vector<Column> columns = Checked(wanted);
  const QString memoPath = MemoFile::PathFor(path_);
  if (HasMemos(columns) && (!header_->HasMemos() || (rows != this && IsMissing(memoPath)))) {
    MemoFile::Create(memoPath);
  }
  const TableDialect dialect = header_->Dialect();
  QByteArray bytes = rows ? rows->CopyWith(columns, dialect, HasMemos(columns) ? &Memos() : nullptr)
                          : TableHeader::MakeTable(columns, 0, dialect);
  header_->ContinueIn(bytes);
  SaveFile(path_, bytes + kEndOfTable);
  // The memo file goes after the new table is saved: a stop in between leaves a spare file, not a
  // table without its texts.
  if (header_->HasMemos() && !HasMemos(columns)) QFile::remove(memoPath);
  Reopen();
  if (HasMemos(columns)) PackMemos();
}

// Table and memos are two files, and can't be swapped at once. So the texts go behind the end first and then to the
// front: wherever the program is stopped, the table's blocks are whole. Whoever opens the table between two steps keeps
// it as it is until the next time.
void TableFile::PackMemos() {
  qint64 used = Memos().BlockSize();
  for (int record = 1; record <= count_; ++record) {
    for (int column : memoColumns_) {
      if (const int block = MemoBlock(record, column)) used += Memos().BlocksAt(block).size();
    }
  }
  const int end = Memos().End();
  // With less used than the file holds, the copies at the front end before block end and can't
  // overwrite those behind it. Blocks of 512 bytes, an end of 10 and texts of 3 blocks, with one
  // block for the head, make 2048 against 5120: the texts go to blocks 10 to 12, then to 1 to 3,
  // and the file is cut at block 4.
  if (used >= qint64(end) * Memos().BlockSize() || !TryAlone()) return;
  MoveMemos(end);
  if (!TryAlone()) return;
  const int packedEnd = MoveMemos(1);
  Memos().EndAt(packedEnd);
}

/// Copies all texts to this block and those behind it, and makes the rows name the copies. Answers where they end.
int TableFile::MoveMemos(int block) {
  QByteArray bytes = TableHeader::MakeTable(columns_->All(), count_, header_->Dialect());
  // Deleted records are taken along with their mark and texts, so the record numbers stay.
  for (int record = 1; record <= count_; ++record) {
    QByteArray moved(Bytes(record), header_->RecordSize());
    for (int column : memoColumns_) {
      const int old = MemoBlock(record, column);
      if (!old) continue;
      ::WriteField((*columns_)[column], block, moved.data() + columns_->PlaceInRecord(column));
      block = Memos().Put(block, Memos().BlocksAt(old));
    }
    bytes += AsStored(moved);
  }
  // Forces the new texts to the disk before the table names them. Nothing is cut off here, as the
  // old blocks are needed until the new table is saved.
  Memos().EndAt(Memos().End());
  header_->ContinueIn(bytes);
  SaveFile(path_, bytes + kEndOfTable);
  Reopen();
  return block;
}

void Database::Create(const QString& table, const std::vector<Column>& columns) { Create(table, columns, nullptr); }

void Database::Create(const QString& table, const std::vector<Column>& columns, TableFile* rows) {
  CheckWritable(table);
  static const QRegularExpression allowed(u"^[\\w-]+(\\.dbf)?$"_s, QRegularExpression::CaseInsensitiveOption);
  if (!allowed.match(table).hasMatch()) Fail(u"%1 can't be the name of a table."_s.arg(table));
  const std::vector<Column> checked = Checked(columns);
  if (journal_->Depth() == 0 && QDir(folder_).isEmpty()) journal_->Open();
  JournalChange alone(*journal_);
  if (Has(table)) Fail(u"There is a table %1 already."_s.arg(table));
  const QString name = table.toUpper();
  const QString path = folder_ + u'/' + name + (name.endsWith(u".DBF") ? u""_s : u".DBF"_s);
  std::optional<MemoFile> memos;
  if (HasMemos(checked)) {
    // Made before the table, which is saved last, so that no table appears ahead of its memo file.
    MemoFile::Create(MemoFile::PathFor(path));
    memos.emplace(MemoFile::PathFor(path), sessions_->OwnNumber(), TableDialect());
  }
  const QByteArray bytes =
      rows ? rows->CopyWith(checked, {}, memos ? &*memos : nullptr) : TableHeader::MakeTable(checked);
  SaveNew(path, bytes + kEndOfTable);
  alone.End();
}

void Database::Alone(const QString& table, const std::function<void(TableFile&)>& change) {
  CheckWritable(table);
  if (journal_->Depth() > 0) Fail(u"The table %1 can't be reorganised within a larger change."_s.arg(table));
  JournalChange alone(*journal_);
  const auto file = File(table);
  // Set up before the lock is asked for, so the table is shared again even if locking or the
  // change throws.
  const auto share = qScopeGuard([&] { file->Share(); });
  file->LockAlone();
  // What others wrote before the lock was had must be seen, or the rewriting would lose it.
  file->LookAnew();
  change(*file);
  alone.End();
}

void Database::Restructure(const QString& table, const std::vector<Column>& columns) {
  Alone(table, [&](TableFile& file) { file.Rewrite(columns, &file); });
}

void Database::Pack(const QString& table) {
  // CopyWith leaves out deleted records: of 5 with 2 and 4 deleted, the records 1, 3 and 5 become
  // 1, 2 and 3.
  Alone(table, [](TableFile& file) { file.Rewrite(file.TheColumns()->All(), &file); });
}

void Database::Empty(const QString& table) {
  if (journal_->Depth() > 0) {  // as a part of a larger change it can be undone
    const auto file = File(table);
    for (int record : file->IndexOn({}).Find({})) file->Delete(record);
    return;
  }
  Alone(table, [](TableFile& file) { file.Rewrite(file.TheColumns()->All(), nullptr); });
}

void Database::Drop(const QString& table) {
  Alone(table, [&](TableFile& file) {
    const QString path = PathOf(table);
    if (!QFile::remove(path)) Fail(u"%1 can't be deleted."_s.arg(QDir::toNativeSeparators(path)));
    QFile::remove(MemoFile::PathFor(path));
    // Alone still holds the file, so it outlives its entry here.
    files_.erase(file.Name());
  });
}

void Database::CopyTo(const QString& table, Database& target, bool withRows, const QString& name) {
  const QString copy = name.isEmpty() ? table : name;
  if (&target == this && PathOf(table) == PathOf(copy)) Fail(u"A table can't be copied to itself."_s);
  const auto source = File(table);
  const std::vector<Column> columns = source->TheColumns()->All();
  TableFile* const rows = withRows ? source.get() : nullptr;
  if (!target.Has(copy)) return target.Create(copy, columns, rows);
  // Within a larger change, differing columns end in the refusal by Alone.
  if (target.journal_->Depth() == 0 || target.ColumnsOf(copy)->All() != columns) {
    return target.Alone(copy, [&](TableFile& file) { file.Rewrite(columns, rows); });
  }
  target.Together([&] {  // as a part of a larger change it can be undone
    target.Empty(copy);
    if (withRows) target.AppendFrom(copy, *this, table);
  });
}

// Columns are matched by name: those the source lacks stay empty, those only the source has are
// left out. Set fits each value to its column, so a long text is cut and a number without room is
// an error.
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
    // The list is complete before the first Append, so a table appended to itself gets its rows
    // once more and the loop ends.
    for (int record : from->IndexOn({}).Find({})) {
      const Row row = from->Read(record);
      Row added(to->TheColumns());
      for (const auto& [other, place] : places) added.Set(place, row.Get(other));
      to->Append(added);
    }
  });
}
