#include "platform/tables/journal.h"

#include <zlib.h>

#include "platform/fail.h"
#include "platform/tables/database.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/saves.h"
#include "platform/tables/session_list.h"
#include "platform/tables/table_header.h"

namespace {
constexpr int kWriteLock = 0;
// Milliseconds: of waiting where nobody can be asked, before the user is told, and between two looks at the user.
constexpr int kPatience = 20'000, kUnnoticed = 1'000, kGlance = 50;
constexpr qint64 kCount = -1;              // the place of an entry that holds a table's number of rows
constexpr qint64 kChangeNumber = -2;       // and of its first one: a lower number tells of a backup put back since
constexpr qint64 kSizeToKeep = 1'000'000;  // a longer journal gives its space back

// Before the table's name and the bytes of an entry. A half-written entry fails the check; its table was not touched
// yet.
struct EntryHead {
  quint32 check = 0;
  quint32 change = 0;
  quint32 nameSize = 0;
  quint32 size = 0;
  qint64 place = 0;
};

quint32 CheckOf(QByteArrayView entry) {
  const auto rest = entry.sliced(sizeof(EntryHead::check));
  return quint32(crc32(0, reinterpret_cast<const Bytef*>(rest.data()), uInt(rest.size())));
}

template <class T>
QByteArrayView BytesOf(const T& value) {
  return {reinterpret_cast<const char*>(&value), sizeof(T)};
}

/// The bytes of an entry, with its check.
QByteArray EntryOf(quint32 change, const SharedFile& table, qint64 place, QByteArrayView bytes) {
  const QByteArray name = QFileInfo(table.Path()).fileName().toUtf8();
  EntryHead head{.change = change, .nameSize = quint32(name.size()), .size = quint32(bytes.size()), .place = place};
  QByteArray entry = BytesOf(head).toByteArray() + name;
  entry.append(bytes);
  head.check = CheckOf(entry);
  entry.replace(0, sizeof head.check, BytesOf(head.check));
  return entry;
}

struct Entry {
  QString table;  // the name of its file
  qint64 place;
  QByteArrayView bytes;
};

/// The entries of a change in the bytes of a journal.
std::vector<Entry> EntriesOf(quint32 change, QByteArrayView journal, qint64 start) {
  std::vector<Entry> entries;
  for (qint64 at = start; at + qint64(sizeof(EntryHead)) <= journal.size();) {
    EntryHead head;
    memcpy(&head, journal.data() + at, sizeof head);
    const qint64 size = sizeof head + qint64(head.nameSize) + head.size;
    if (head.change != change || at + size > journal.size()) break;
    const QByteArrayView entry = journal.sliced(at, size);
    if (CheckOf(entry) != head.check) break;
    const QString name = QString::fromUtf8(entry.sliced(sizeof head, head.nameSize));
    entries.push_back({QFileInfo(name).fileName(), head.place, entry.last(head.size)});
    at += size;
  }
  return entries;
}

/// Puts a table back as it was. One that was damaged meanwhile gets what can be put back, and holds nobody up.
class Restoration {
 public:
  Restoration(const QString& path, int holder, quint32 changeNumber) : file_(path, holder), size_(file_.Size()) {
    try {
      header_ = TableHeader::Read(file_);
      isAnother_ = header_->ChangeNumber() < changeNumber;
    } catch (const DamagedTable&) {
      // Whoever opens it is told.
    }
  }

  void PutBack(qint64 place, QByteArrayView bytes) {
    if (!isAnother_ && place >= 0 && place + bytes.size() <= size_) file_.Write(place, bytes.data(), bytes.size());
  }

  /// Rows that were added are marked deleted. The file keeps its length: others may have seen them already. Those that
  /// never arrived on a server count no longer, or the table would pass for cut off.
  void DeleteBehind(int count) {
    if (!header_ || isAnother_) return;
    const int arrived = header_->RecordsWithin(size_);
    for (int record = arrived; record > std::max(count, 0); --record) {
      file_.Write(header_->RecordPlace(record), &kDeletedMark, 1);
    }
    header_->SetRecordCount(std::min(header_->RecordCount(), std::max(count, arrived)));
  }

  void End() {
    if (header_ && !isAnother_) header_->Write(file_);
    file_.Send();
  }

 private:
  SharedFile file_;
  qint64 size_;
  std::optional<TableHeader> header_;
  bool isAnother_ = false;  // rows of a backup are not those that were overwritten
};

Database::Waiter waiter;
SaveListener saveListener = nullptr;
}  // namespace

void SetSaveListener(SaveListener listener) { saveListener = listener; }
void Database::SetWaiter(Waiter wait) { waiter = std::move(wait); }

Journal::Journal(const QString& folder, SessionList& sessions)
    : sessions_(sessions), folder_(folder), changes_(folder) {
  Open();
}

void Journal::Open() {
  const QString path = folder_ + u"/tables.journal"_s;
  if (!QFile::exists(path) && !QFileInfo(folder_).isWritable()) return file_.reset();
  file_ = std::make_unique<SharedFile>(path, sessions_.OwnNumber(), SharedFile::Open::OrCreate);
}

void Journal::OpenAnew() {
  CheckReachable(folder_);
  sessions_.Join();
  Open();
  if (openedAnew_) openedAnew_();
}

bool Journal::Lock(int patience) {
  do {
    // The folder may have been away, and is back.
    if (!CanBegin() || file_->WasReplaced()) OpenAnew();
    if (!CanBegin()) Fail(u"The folder of the tables can only be read."_s);
    if (!file_->Lock(kWriteLock, SharedFile::Kind::Exclusive, patience)) return false;
  } while (file_->WasReplaced());  // the lock of a journal that somebody has deleted keeps nobody away
  try {
    head_ = {};
    file_->Read(0, reinterpret_cast<char*>(&head_), sizeof head_);
    if (head_.isOpen) {
      end_ = file_->Size();
      PlayBack(sizeof head_);
      Close();
    }
  } catch (...) {
    file_->Unlock(kWriteLock);
    throw;
  }
  return true;
}

void Journal::WaitForLock() {
  if (Lock(waiter ? kUnnoticed : kPatience)) return;
  const auto holder = file_->HolderOf(kWriteLock);
  const QString why =
      u"The tables are being changed by %1."_s.arg(holder ? sessions_.Name(*holder) : u"another workstation"_s);
  if (!waiter || !waiter(why, [this] { return Lock(kGlance); })) Fail(why + u" Please try again."_s);
}

void Journal::Begin() {
  if (starts_.empty()) {
    WaitForLock();
    ++head_.change;
    ++moment_;
    end_ = sizeof head_;
    counted_.clear();
    kept_.clear();
    spoilt_.reset();
  }
  starts_.push_back(end_);
}

void Journal::End() {
  starts_.pop_back();
  if (!starts_.empty()) return;
  // While the journal stays open, the next change undoes this one.
  bool isSaved = false;
  const auto unlock = qScopeGuard([&] { Unlock(isSaved); });
  if (spoilt_) Fail(u"A part of the change failed and could not be undone."_s);
  if (head_.isOpen) Close();
  isSaved = true;
}

void Journal::Undo() {
  const qint64 start = starts_.back();
  starts_.pop_back();
  const auto unlock = qScopeGuard([this] {
    if (starts_.empty()) Unlock(false);
  });
  spoilt_ = std::min(spoilt_.value_or(start), start);  // until it is undone
  if (end_ > start) PlayBack(start);
  if (spoilt_ == start) spoilt_.reset();
  if (starts_.empty() && head_.isOpen) Close();
}

void Journal::Send() {
  if (Depth() > 1) return;
  for (const Writer& writer : writers_) writer.send();
}

void Journal::CheckLocked() const {
  if (!file_->ReadAnew()) Fail(u"The connection to the tables was lost while they were being changed."_s);
}

void Journal::Unlock(bool isSaved) {
  for (const Writer& writer : std::exchange(writers_, {})) writer.leave(isSaved);
  file_->Unlock(kWriteLock);
  if (!isSaved) AskAgain();  // something may be left to undo
  if (const QStringList tables = std::exchange(written_, {}); saveListener) saveListener(folder_, tables);
}

void Journal::Close() {
  head_.isOpen = 0;
  file_->Write(0, BytesOf(head_).data(), sizeof head_);
  if (end_ > kSizeToKeep) file_->Resize(sizeof head_);
  file_->Send();
}

void Journal::KeepBytes(const SharedFile& table, qint64 from, QByteArrayView bytes) { Keep(table, from, bytes); }

void Journal::KeepCount(const SharedFile& table, int count) {
  // Once for all rows that the surrounding change adds.
  const qint64 since = starts_.size() > 1 ? starts_.end()[-2] : starts_.back();
  const auto kept = counted_.find(table.Path());
  if (kept != counted_.end() && kept->second >= since) return;
  const qint64 place = end_;
  Keep(table, kCount, BytesOf(count));
  counted_[table.Path()] = place;
}

void Journal::Keep(const SharedFile& table, qint64 place, QByteArrayView bytes) {
  QByteArray entries;
  if (!kept_.contains(&table)) {
    entries = EntryOf(head_.change, table, kChangeNumber, BytesOf(TableHeader::Read(table).ChangeNumber()));
  }
  entries += EntryOf(head_.change, table, place, bytes);
  file_->Write(end_, entries, entries.size());
  const Head opened{.change = head_.change, .isOpen = 1};
  if (!head_.isOpen) file_->Write(0, BytesOf(opened).data(), sizeof opened);
  file_->Send();
  head_ = opened;  // not before: where this fails, the next entry must try again
  end_ += entries.size();
  kept_.insert(&table);
}

void Journal::PlayBack(qint64 start) {
  ++moment_;
  ++undone_;
  QByteArray all(file_->Size(), Qt::Uninitialized);
  all.truncate(file_->Read(0, all.data(), all.size()));
  const std::vector<Entry> entries = EntriesOf(head_.change, all, start);
  std::map<QString, quint32> changeNumbers;
  for (const Entry& entry : entries) {
    if (entry.place == kChangeNumber) changeNumbers[entry.table] = qFromUnaligned<quint32>(entry.bytes.data());
  }

  std::map<QString, Restoration> tables;
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    const QString path = folder_ + u'/' + entry->table;
    auto table = tables.find(path);
    if (table == tables.end()) {
      if (IsMissing(path)) {
        // Deleted, unless the journal is gone as well: then the folder is away.
        if (file_->WasReplaced()) Fail(u"The tables were disconnected while a change was being undone."_s);
        continue;
      }
      table = tables.try_emplace(path, path, sessions_.OwnNumber(), changeNumbers[entry->table]).first;
      CheckLocked();
    }
    if (entry->place == kCount) {
      table->second.DeleteBehind(qFromUnaligned<int>(entry->bytes.data()));
    } else {
      table->second.PutBack(entry->place, entry->bytes);
    }
  }
  for (auto& [path, table] : tables) table.End();
}

void Journal::CleanUp() {
  if (Depth() > 0 || !CanBegin()) return;
  if (file_->IsOnServer()) {  // one look serves all tables
    if (looked_.isValid() && !looked_.hasExpired(SharedFile::kServerMoment)) return;
    looked_.start();
  }
  try {
    if (file_->WasReplaced()) OpenAnew();
    Head head;
    if (file_) file_->Read(0, reinterpret_cast<char*>(&head), sizeof head);
    if (head.isOpen && Lock(0)) file_->Unlock(kWriteLock);
  } catch (const std::runtime_error&) {
    // The journal stays open.
  }
}

JournalChange::~JournalChange() {
  if (!journal_) return;
  try {
    journal_->Undo();
  } catch (const std::exception&) {
    // The journal stays open, and the next change undoes this one.
  }
}
