#include "platform/tables/table_file.h"

#include "platform/fail.h"
#include "platform/files/save.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/session_list.h"

namespace {
// Locks of a table: a record's number for the record, and these.
constexpr qint64 kInUse = 0;
constexpr qint64 kWriting = qint64(1) << 32;
constexpr int kPatience = 10'000;
constexpr int kEditPatience = 300;  // for whoever is just saving the row
constexpr int kMoment = 20;         // milliseconds in which rows pass as fresh
constexpr int kBlockSize = 16 * 1024;
constexpr int kMostBlocks = 2'500;
constexpr int kMostAdded = 2'000;  // records that are read one by one
const QString kDeleted = u"This row has been deleted meanwhile."_s;

bool AreSame(const Row& one, const Row& other) {
  if (one.TheColumns()->All() != other.TheColumns()->All()) return false;
  for (int column = 0; column < one.TheColumns()->Count(); ++column) {
    if (one.Get(column) != other.Get(column)) return false;
  }
  return true;
}
}  // namespace

/// From the first byte that is written to the last: refuses when nothing may be changed, and undoes what fails.
class TableFile::Writing {
 public:
  explicit Writing(TableFile& table) : change_(Checked(table).journal_) {
    table.JoinChange();
    table.CheckWhole();
  }
  void End() { change_.End(); }

 private:
  static TableFile& Checked(TableFile& table) {
    table.CheckWritable();
    return table;
  }

  JournalChange change_;
};

TableFile::TableFile(const QString& path, Journal& journal, const SessionList& sessions)
    : path_(path), name_(QFileInfo(path).completeBaseName().toUpper()), journal_(journal), sessions_(sessions) {
  Reopen();
}

TableFile::~TableFile() = default;

void TableFile::Reopen() {
  // Where a table was written over, it is the same file, and this very object has it locked.
  if (file_ && file_->IsOnServer()) {
    file_->Unlock(kInUse);
    isShared_ = false;
  }
  std::unique_ptr<SharedFile> file;
  do {
    file.reset();
    file = std::make_unique<SharedFile>(path_, sessions_.OwnNumber());
    Share(*file);
  } while (file->WasReplacedBeforeLock());
  EndSaving(path_);
  if (journal_.Depth() > 0) journal_.CheckLocked();  // locks that are taken anew say nothing of its own
  TableHeader::ReadColumns(*file);  // a damaged one, or one that is still being copied, is not gone on with
  std::swap(file_, file);
  auto goBack = qScopeGuard([&, header = std::exchange(header_, std::nullopt)] {
    std::swap(file_, file);
    header_ = header;
  });
  memos_.reset();
  ++edition_;
  moment_ = -1;
  LookAnew();
  goBack.dismiss();
  isShared_ = true;
  file.reset();  // or its locks keep the same ones from being taken here
  // Such as the mark of a client who is open, when a drive was connected anew.
  std::erase_if(lockedRecords_, [this](const auto& locked) {
    const auto& [record, row] = locked;
    const bool isThere = record <= count_ && row.bytes == QByteArrayView(Bytes(record), header_->RecordSize());
    return !isThere || !file_->Lock(record, SharedFile::Kind::Exclusive);
  });
}

void TableFile::FollowName() {
  if (isInChange_) return;
  if (!isShared_) Share();
  if (!file_->WasReplaced()) return;
  CheckReachable(QFileInfo(path_).path());
  journal_.CleanUp();  // after an outage it also enters this session anew, whose number the locks tell
  ++origin_;
  Reopen();
}

void TableFile::CheckWritable() const {
  if (Database::IsReadOnly(name_)) Fail(kReadOnlySession);
  if (!file_->CanWrite()) Fail(u"The table %1 can only be read."_s.arg(name_));
}

void TableFile::CheckWhole() const {
  const auto refuse = [this](const QString& damage) {
    Fail(u"The table %1 %2. Nothing is saved in it until it has been restored."_s.arg(name_, damage));
  };
  const int counted = header_->RecordCount();
  if (count_ < counted) refuse(u"was cut off: it holds %1 of its %2 rows"_s.arg(count_).arg(counted));
  // A program that is killed while it adds a row leaves that one uncounted.
  const qint64 held = (stamp_.size - header_->Size()) / header_->RecordSize();
  if (held <= qint64(counted) + 1) return;
  // Other programs may leave anything behind the mark of the end.
  char mark = kEndOfTable;
  file_->Read(header_->RecordPlace(counted + 1), &mark, 1);
  if (mark == ' ' || mark == kDeletedMark) refuse(u"is damaged: it counts %1 of its %2 rows"_s.arg(counted).arg(held));
}

void TableFile::Share(SharedFile& file) const {
  if (file.Lock(kInUse, SharedFile::Kind::Shared, kPatience)) return;
  Fail(u"The table %1 is being reorganised by another workstation."_s.arg(name_));
}

void TableFile::Share() {
  try {
    Share(*file_);
    isShared_ = true;
  } catch (const std::runtime_error&) {
    isShared_ = false;
  }
}

bool TableFile::TryAlone() { return file_->Lock(kInUse, SharedFile::Kind::Alone); }

void TableFile::LockAlone() {
  CheckWritable();
  if (!lockedRecords_.empty()) Fail(u"A row of the table %1 is still being edited."_s.arg(name_));
  if (TryAlone()) return;
  const auto holder = file_->HolderOf(kInUse);
  Fail(u"The table %1 is open: %2 must close the program first."_s.arg(
      name_, holder ? sessions_.Name(*holder) : u"another workstation"_s));
}

void TableFile::JoinChange() {
  if (isInChange_) return StayFresh();
  FollowName();
  if (memos_ && memos_->WasReplaced()) memos_.reset();
  // The journal's lock keeps others away. This one makes network folders read the file anew.
  if (!file_->Lock(kWriting, SharedFile::Kind::Exclusive, kPatience)) {
    Fail(u"The table %1 is locked by another program."_s.arg(name_));
  }
  journal_.Writes(name_);
  journal_.AtEnd({.send = [self = shared_from_this()] { self->SendChange(); },
                  .leave = [self = shared_from_this()](bool isSaved) { self->LeaveChange(isSaved); }});
  LookAnew();
  isInChange_ = true;
  beforeChange_ = {header_->ChangeNumber(), stamp_};
  overwritten_.clear();
}

void TableFile::Send() {
  if (memos_) memos_->Send();  // before the rows that name them
  file_->Send();
}

void TableFile::SendChange() {
  if (!file_->IsOnServer()) return;
  StayFresh();  // a part of the change may have been undone
  if (header_->ChangeNumber() == beforeChange_.changeNumber) return;
  Send();
  if (!journal_.IsOpen()) return;  // a row that was added alone went before the header that counts it
  // Others may have seen the header before the rows, which went in any order.
  header_->Write(*file_);
  file_->Send();
}

void TableFile::LeaveChange(bool isSaved) {
  if (std::exchange(isInChange_, false)) {
    file_->ReadAnew();  // the server sets the time
    stamp_ = file_->TheStamp();
    journal_.Changes().Note(name_, beforeChange_, {header_->ChangeNumber(), stamp_}, overwritten_);
    if (!isSaved && file_->IsOnServer()) {  // not all that was written here need have arrived
      ForgetRows();
      moment_ = -1;
    }
  }
  file_->Unlock(kWriting);
}

void TableFile::ForgetRows() {
  indexes_.clear();
  blocks_.clear();
  blockCount_ = 0;
}

void TableFile::TakeUp() {
  if (WasServerAsked()) return;
  FollowName();
  if (file_->IsOnServer()) LookAnew();
}

/// So lately that nobody need ask again.
bool TableFile::WasServerAsked() const {
  return file_->IsOnServer() && moment_ == journal_.Moment() &&
         (journal_.Depth() > 0 || !looked_.hasExpired(SharedFile::kServerMoment));
}

void TableFile::StayFresh() {
  // Within a change nobody else can write.
  if (moment_ != journal_.Moment() || (journal_.Depth() == 0 && looked_.hasExpired(kMoment))) LookAnew();
}

void TableFile::LookAnew() {
  if (WasServerAsked()) return;
  journal_.CleanUp();
  looked_.start();
  moment_ = journal_.Moment();
  const bool isLost = !file_->ReadAnew();
  SharedFile::Stamp stamp = file_->TheStamp();
  if (isLost || stamp.size == 0) {
    FollowName();  // its drive was connected anew
    stamp = file_->TheStamp();
  }
  const TableHeader header = TableHeader::Read(*file_);
  if (header_ == header && (isInChange_ || stamp_ == stamp)) return;
  if (stamp.size == 0) {  // it has its header at least, so the question wasn't answered
    moment_ = -1;         // the next step asks again
    Fail(u"The size of the table %1 can't be read."_s.arg(name_));
  }
  if (header_ && !isInChange_ && header.ChangeNumber() < header_->ChangeNumber()) {  // a backup was copied into it
    ++origin_;
    ++edition_;
  }
  const bool isSameLayout = header_ && header_->Size() == header.Size() && header_->RecordSize() == header.RecordSize();
  if (!isSameLayout) TakeColumns(header);
  if (header_ && header_->Dialect() != header.Dialect()) memos_.reset();
  file_->ReadAnew();  // rows that another program here has read since the last time may be older than the header
  if (memos_ && !memos_->ReadAnew()) memos_.reset();
  ++version_;
  if (!isSameLayout || isInChange_ || !CatchUp(header, stamp)) ForgetRows();
  header_ = header;
  stamp_ = stamp;
  const int count = header.RecordsWithin(stamp.size);
  if (count < std::exchange(count_, count)) ++edition_;
}

void TableFile::TakeColumns(const TableHeader& header) {
  columns_ = std::make_shared<const Columns>(TableHeader::ReadColumns(*file_));
  memoColumns_.clear();
  for (int i = 0; i < columns_->Count(); ++i) {
    if ((*columns_)[i].type == 'M') memoColumns_.push_back(i);
  }
  blank_ = QByteArray(header.RecordSize(), ' ');
  for (int i = 0; i < columns_->Count(); ++i) WriteField(i, {}, blank_.data());
}

/// Reads only the records that others have changed or added. False when it isn't known which, or they are many.
bool TableFile::CatchUp(const TableHeader& header, const SharedFile::Stamp& stamp) {
  const int count = header.RecordsWithin(stamp.size);
  if (count < count_ || count - count_ > kMostAdded) return false;
  auto records = journal_.Changes().Between(name_, {header_->ChangeNumber(), stamp_}, {header.ChangeNumber(), stamp});
  if (!records) return false;
  for (int added = count_ + 1; added <= count; ++added) records->insert(added);
  QByteArray bytes(header.RecordSize(), Qt::Uninitialized);
  for (int record : *records) {
    if (record < 1 || record > count || ReadRecords(record, bytes.data(), bytes.size()) < bytes.size()) return false;
    Remember(record, bytes);
  }
  return true;
}

qint64 TableFile::ReadRecords(int first, char* bytes, qint64 size) const {
  const qint64 read = file_->Read(header_->RecordPlace(first), bytes, size);
  FromCodePage(header_->Dialect().codePage, {bytes, size_t(read)});
  return read;
}

QByteArray TableFile::AsStored(const QByteArray& bytes) const { return ToCodePage(header_->Dialect().codePage, bytes); }

int TableFile::RecordsInBlock() const { return std::max(1, kBlockSize / header_->RecordSize()); }

const char* TableFile::Bytes(int record) const {
  if (record < 1 || record > count_) Fail(u"The table %1 has no record %2."_s.arg(name_).arg(record));
  const int size = header_->RecordSize(), inBlock = RecordsInBlock();
  const size_t number = (record - 1) / inBlock;
  if (blocks_.size() <= number) blocks_.resize(number + 1);
  if (!blocks_[number]) {
    if (++blockCount_ > kMostBlocks) {
      for (auto& block : blocks_) block.reset();
      blockCount_ = 1;
    }
    const int first = int(number) * inBlock + 1;
    const qint64 bytes = qint64(size) * std::min(inBlock, count_ - first + 1);
    auto block = std::make_unique<char[]>(size_t(size) * inBlock);
    if (ReadRecords(first, block.get(), bytes) < bytes) {
      Fail(u"The table %1 was cut off."_s.arg(name_));
    }
    blocks_[number] = std::move(block);
  }
  return &blocks_[number][size_t((record - 1) % inBlock) * size];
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

int TableFile::MemoBlock(int record, int column) const {
  return std::max(0, ReadField((*columns_)[column], Bytes(record) + columns_->PlaceInRecord(column)).Integer());
}

MemoFile& TableFile::Memos() const {
  if (!memos_) memos_ = std::make_unique<MemoFile>(MemoFile::PathFor(path_), sessions_.OwnNumber(), header_->Dialect());
  return *memos_;
}

const KeyIndex& TableFile::IndexOn(const QStringList& parts) {
  const QString name = parts.join(u'+').toUpper();
  if (const auto found = indexes_.find(name); found != indexes_.end()) return found->second;
  KeyIndex index(columns_, parts);
  const int size = header_->RecordSize(), atOnce = 16 * RecordsInBlock();
  QByteArray records(qint64(size) * atOnce, Qt::Uninitialized);
  for (int first = 1; first <= count_; first += atOnce) {
    const qint64 read = ReadRecords(first, records.data(), records.size());
    for (int i = 0; i < std::min<qint64>(read / size, count_ - first + 1); ++i) {
      index.Update(records.constData() + i * size, first + i);
    }
  }
  return indexes_.emplace(name, std::move(index)).first->second;
}

void TableFile::WriteField(int column, const Value& value, char* record) {
  const bool isMemo = (*columns_)[column].type == 'M' && !value.IsEmpty();
  ::WriteField((*columns_)[column], isMemo ? Memos().Append(value.Text()) : value,
               record + columns_->PlaceInRecord(column));
}

int TableFile::Append(const Row& row) {
  Writing writing(*this);
  QByteArray bytes = blank_;
  const bool isOwnRow = row.TheColumns() == columns_;
  for (int i = 0; row.TheColumns() && i < row.TheColumns()->Count(); ++i) {
    const int column = isOwnRow ? i : columns_->At((*row.TheColumns())[i].name);
    if (const Value value = row.Get(i); !value.IsEmpty()) WriteField(column, value, bytes.data());
  }
  // Alone, the row only counts once it is there whole.
  const bool isAlone = journal_.Depth() == 1;
  if (!isAlone) journal_.KeepCount(*file_, count_);
  const int record = count_ + 1;
  file_->Write(header_->RecordPlace(record), AsStored(bytes) + kEndOfTable, bytes.size() + 1);
  if (isAlone) Send();
  TableHeader header = *header_;
  header.SetRecordCount(record);
  Written(header);
  count_ = record;
  Remember(record, bytes);
  writing.End();
  return record;
}

void TableFile::CheckSeen(int record, const SeenRow& seen) const {
  if (seen.origin == origin_) return;
  const bool isThere = seen.row && record >= 1 && record <= count_ && !IsDeleted(record);
  if (isThere && AreSame(Read(record), *seen.row)) return;
  throw RowReplaced(
      u"The table %1 was restored or out of reach meanwhile, and this row doesn't stand there as it was. "
      u"Please look at what is there now."_s.arg(name_)
          .toStdString());
}

void TableFile::Change(int record, const Row& row, const std::vector<int>& columns, SeenRow seen) {
  if (!seen.origin) seen.origin = origin_;
  Writing writing(*this);
  CheckSeen(record, seen);
  QByteArray bytes(Bytes(record), header_->RecordSize());
  if (bytes[0] == kDeletedMark) Fail(kDeleted);
  for (int column : columns) WriteField(column, row.Get(column), bytes.data());
  Overwrite(record, bytes);
  writing.End();
}

void TableFile::Delete(int record, SeenRow seen) {
  if (!seen.origin) seen.origin = origin_;
  Writing writing(*this);
  CheckSeen(record, seen);
  if (const QString holder = HolderOf(record); !holder.isEmpty()) {
    Fail(u"This row is being changed by %1."_s.arg(holder));
  }
  QByteArray bytes(Bytes(record), header_->RecordSize());
  bytes[0] = kDeletedMark;
  Overwrite(record, bytes);
  writing.End();
}

void TableFile::Overwrite(int record, const QByteArray& bytes) {
  const QByteArray old(Bytes(record), bytes.size());
  if (bytes == old) return;
  const qint64 place = header_->RecordPlace(record);
  if (overwritten_.size() <= ChangeList::kMostRecords) overwritten_.insert(record);
  journal_.KeepBytes(*file_, place, AsStored(old));
  file_->Write(place, AsStored(bytes), bytes.size());
  Written(*header_);
  Remember(record, bytes);
}

void TableFile::Remember(int record, const QByteArray& bytes) {
  for (auto& [parts, index] : indexes_) index.Update(bytes, record);
  const size_t number = (record - 1) / RecordsInBlock();
  if (number >= blocks_.size() || !blocks_[number]) return;
  memcpy(&blocks_[number][size_t((record - 1) % RecordsInBlock()) * bytes.size()], bytes.constData(), bytes.size());
}

// The header comes last: by it others see that there is something new.
void TableFile::Written(const TableHeader& header) {
  TableHeader next = header;
  next.Write(*file_);
  header_ = next;
  ++version_;
}

void TableFile::LockRecord(int record, SeenRow seen) {
  if (!seen.origin) seen.origin = origin_;
  FollowName();
  CheckWritable();
  if (!lockedRecords_.contains(record) && !file_->Lock(record, SharedFile::Kind::Exclusive, kEditPatience)) {
    const QString holder = HolderOf(record);
    Fail(u"This row is being changed by %1."_s.arg(holder.isEmpty() ? u"another workstation"_s : holder));
  }
  auto unlock = qScopeGuard([&] {
    if (!lockedRecords_.contains(record)) file_->Unlock(record);
  });
  if (journal_.Depth() == 0) {  // it may just have been saved, or left half changed
    moment_ = -1;
    journal_.AskAgain();
  }
  LookAnew();
  CheckSeen(record, seen);
  if (record > count_ || IsDeleted(record)) Fail(kDeleted);
  Locked& locked = lockedRecords_[record];
  ++locked.views;
  locked.bytes = QByteArray(Bytes(record), header_->RecordSize());
  unlock.dismiss();
}

void TableFile::UnlockRecord(int record) {
  const auto locked = lockedRecords_.find(record);
  if (locked == lockedRecords_.end() || --locked->second.views > 0) return;
  lockedRecords_.erase(locked);
  file_->Unlock(record);
}

QString TableFile::HolderOf(int record) const {
  if (lockedRecords_.contains(record)) return {};
  const auto holder = file_->HolderOf(record);
  return holder ? sessions_.Name(*holder) : QString();
}
