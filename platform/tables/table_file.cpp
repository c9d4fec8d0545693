#include "platform/tables/table_file.h"

#include "platform/tables/record_codec.h"
#include "platform/tables/session_list.h"

namespace {
// Locks of a table: a record's number for the record, and these.
constexpr qint64 kInUse = 0;
constexpr qint64 kWriting = qint64(1) << 32;
constexpr int kPatience = 10'000;
constexpr int kEditPatience = 300;  // for whoever is just saving the row
constexpr int kBlockSize = 64 * 1024;

[[noreturn]] void Fail(const QString& text) { throw std::runtime_error(text.toStdString()); }
}  // namespace

/// From the first byte that is written to the last: refuses when nothing may be changed, and undoes what fails.
class TableFile::Writing {
 public:
  explicit Writing(TableFile& table) : table_(table), change_(Checked(table).journal_) {
    // The journal's lock keeps others away. This one makes network folders read the file anew.
    if (!table.file_->Lock(kWriting, SharedFile::Kind::Exclusive, kPatience)) {
      Fail(u"The table %1 is locked by another program."_qs.arg(table.name_));
    }
    table.LookAnew();
  }
  ~Writing() { table_.file_->Unlock(kWriting); }
  void End() { change_.End(); }

 private:
  static TableFile& Checked(TableFile& table) {
    if (Database::IsReadOnly(table.name_)) Fail(kReadOnlySession);
    if (!table.file_->CanWrite()) Fail(u"The table %1 can only be read."_qs.arg(table.name_));
    return table;
  }

  TableFile& table_;
  JournalChange change_;
};

TableFile::TableFile(const QString& path, Journal& journal, const SessionList& sessions)
    : path_(path), name_(QFileInfo(path).completeBaseName().toUpper()), journal_(journal), sessions_(sessions) {
  Reopen();
}

TableFile::~TableFile() = default;

void TableFile::Reopen() {
  do {
    file_ = std::make_unique<SharedFile>(path_, sessions_.OwnNumber());
    Share();
  } while (file_->WasReplaced());  // while waiting for whoever had it alone
  memos_.reset();
  header_.reset();
  LookAnew();
}

void TableFile::Share() {
  if (file_->Lock(kInUse, SharedFile::Kind::Shared, kPatience)) return;
  Fail(u"The table %1 is being reorganised by another workstation."_qs.arg(name_));
}

void TableFile::LockAlone() {
  if (!lockedRecords_.empty()) Fail(u"A row of the table %1 is still being edited."_qs.arg(name_));
  if (file_->Lock(kInUse, SharedFile::Kind::Exclusive)) return;
  const auto holder = file_->HolderOf(kInUse);
  Fail(u"The table %1 is open: %2 must close the program first."_qs.arg(
      name_, holder ? sessions_.Name(*holder) : u"another workstation"_qs));
}

void TableFile::LookAnew() {
  journal_.CleanUp();
  const SharedFile::Stamp stamp = file_->TheStamp();
  const TableHeader header = TableHeader::Read(*file_);
  if (header_ == header && stamp_ == stamp) return;
  if (!header_ || header_->Size() != header.Size() || header_->RecordSize() != header.RecordSize()) {
    columns_ = std::make_shared<const Columns>(TableHeader::ReadColumns(*file_));
    memoColumns_.clear();
    for (int i = 0; i < columns_->Count(); ++i) {
      if ((*columns_)[i].type == 'M') memoColumns_.push_back(i);
    }
  }
  header_ = header;
  stamp_ = stamp;
  // A table that was cut off has fewer rows than it says.
  count_ = int(std::min<qint64>(header.RecordCount(), (stamp.size - header.Size()) / header.RecordSize()));
  ++version_;
  indexes_.clear();
  blockCount_ = 0;
}

const char* TableFile::Bytes(int record) const {
  if (record < 1 || record > count_) Fail(u"The table %1 has no record %2."_qs.arg(name_).arg(record));
  const int size = header_->RecordSize();
  if (record < blockStart_ || record >= blockStart_ + blockCount_) {
    const bool isNext = record == blockStart_ + blockCount_;
    const int wanted = isNext ? std::clamp(blockCount_ * 2, 1, std::max(1, kBlockSize / size)) : 1;
    blockCount_ = 0;
    const int count = std::min(wanted, count_ - record + 1);
    if (block_.size() < count * size) block_.resize(count * size);
    if (file_->Read(header_->RecordPlace(record), block_.data(), count * size) < count * size) {
      Fail(u"The table %1 was cut off."_qs.arg(name_));
    }
    blockStart_ = record;
    blockCount_ = count;
  }
  return block_.constData() + (record - blockStart_) * size;
}

Row TableFile::Read(int record) const {
  const char* bytes = Bytes(record);
  Row row(columns_, QByteArray(bytes, header_->RecordSize()));
  for (int column : memoColumns_) {
    if (!row.Get(column).IsEmpty()) row.Set(column, Read(record, column));  // in place of the number of its block
  }
  return row;
}

Value TableFile::Read(int record, int column) const {
  const Value value = ReadField((*columns_)[column], Bytes(record) + columns_->PlaceInRecord(column));
  if ((*columns_)[column].type != 'M' || value.IsEmpty()) return value;
  return Memos().Read(value.Integer());
}

MemoFile& TableFile::Memos() const {
  if (!memos_) {
    const auto format = header_->HasLongMemos() ? MemoFile::Format::Length : MemoFile::Format::EndMark;
    memos_ = std::make_unique<MemoFile>(MemoFile::PathFor(path_), sessions_.OwnNumber(), format);
  }
  return *memos_;
}

const KeyIndex& TableFile::IndexOn(const QStringList& parts) {
  std::unique_ptr<KeyIndex>& index = indexes_[parts.join(u'+').toUpper()];
  if (!index) {
    auto made = std::make_unique<KeyIndex>(columns_, parts);
    for (int record = 1; record <= count_; ++record) {
      if (const char* bytes = Bytes(record); *bytes != '*') made->Add(bytes, record);
    }
    index = std::move(made);
  }
  return *index;
}

void TableFile::WriteField(int column, const Value& value, char* record) {
  const bool isMemo = (*columns_)[column].type == 'M';
  const int block = isMemo && !value.IsEmpty() ? Memos().Append(value.Text()) : 0;
  ::WriteField((*columns_)[column],
               !isMemo ? value
               : block ? Value(block)
                       : Value(),
               record + columns_->PlaceInRecord(column));
}

int TableFile::Append(const Row& row) {
  Writing writing(*this);
  QByteArray bytes(header_->RecordSize(), ' ');
  const bool isOwnRow = row.TheColumns() == columns_;
  for (int i = 0; i < columns_->Count(); ++i)
    ::WriteField((*columns_)[i], {}, bytes.data() + columns_->PlaceInRecord(i));
  for (int i = 0; row.TheColumns() && i < row.TheColumns()->Count(); ++i) {
    WriteField(isOwnRow ? i : columns_->At((*row.TheColumns())[i].name), row.Get(i), bytes.data());
  }
  // Alone, the row only counts once it is there whole.
  if (journal_.Depth() > 1) journal_.KeepCount(*file_, count_);
  const int record = count_ + 1;
  file_->Write(header_->RecordPlace(record), bytes + kEndOfTable, bytes.size() + 1);
  TableHeader header = *header_;
  header.SetRecordCount(record);
  Written(header);
  count_ = record;
  for (auto& [parts, index] : indexes_) index->Add(bytes, record);
  writing.End();
  return record;
}

void TableFile::Change(int record, const Row& row, const std::vector<int>& columns) {
  Writing writing(*this);
  QByteArray bytes(Bytes(record), header_->RecordSize());
  if (bytes[0] == '*') Fail(u"This row has been deleted by another workstation."_qs);
  for (int column : columns) WriteField(column, row.Get(column), bytes.data());
  Overwrite(record, bytes);
  writing.End();
}

void TableFile::Delete(int record) {
  Writing writing(*this);
  if (const auto holder = file_->HolderOf(record)) {
    Fail(u"This row is being changed by %1."_qs.arg(sessions_.Name(*holder)));
  }
  QByteArray bytes(Bytes(record), header_->RecordSize());
  bytes[0] = '*';
  Overwrite(record, bytes);
  writing.End();
}

void TableFile::Overwrite(int record, const QByteArray& bytes) {
  const QByteArray old(Bytes(record), bytes.size());
  if (bytes == old) return;
  const qint64 place = header_->RecordPlace(record);
  journal_.KeepBytes(*file_, place, old);
  file_->Write(place, bytes, bytes.size());
  Written(*header_);
  memcpy(block_.data() + (record - blockStart_) * bytes.size(), bytes.constData(), bytes.size());
  for (auto& [parts, index] : indexes_) {
    index->Remove(old, record);
    if (bytes[0] != '*') index->Add(bytes, record);
  }
}

// The header comes last: by it others see that there is something new.
void TableFile::Written(const TableHeader& header) {
  TableHeader next = header;
  next.Write(*file_);
  header_ = next;
  stamp_ = file_->TheStamp();
  ++version_;
}

void TableFile::LockRecord(int record) {
  if (!lockedRecords_.contains(record) && !file_->Lock(record, SharedFile::Kind::Exclusive, kEditPatience)) {
    const auto holder = file_->HolderOf(record);
    Fail(u"This row is being changed by %1."_qs.arg(holder ? sessions_.Name(*holder) : u"another workstation"_qs));
  }
  ++lockedRecords_[record];
  LookAnew();
}

void TableFile::UnlockRecord(int record) {
  if (--lockedRecords_[record] > 0) return;
  lockedRecords_.erase(record);
  file_->Unlock(record);
}
