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

/// Puts a table back as it was. One that was damaged meanwhile gets what can be put back, and holds nobody up.
class Restoration {
 public:
  Restoration(const QString& path, int holder) : file_(path, holder), size_(file_.TheStamp().size) {
    try {
      header_ = TableHeader::Read(file_);
    } catch (const DamagedTable&) {
      // Whoever opens it is told.
    }
  }

  void PutBack(qint64 place, QByteArrayView bytes) {
    if (place >= 0 && place + bytes.size() <= size_) file_.Write(place, bytes.data(), bytes.size());
  }

  /// Rows that were added are marked deleted. The file keeps its length: others may have seen them already.
  void DeleteBehind(int count) {
    if (!header_) return;
    for (int record = header_->RecordsWithin(size_); record > std::max(count, 0); --record) {
      file_.Write(header_->RecordPlace(record), &kDeletedMark, 1);
    }
  }

  void End() {
    if (header_) header_->Write(file_);
  }

 private:
  SharedFile file_;
  qint64 size_;
  std::optional<TableHeader> header_;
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
  const QString path = folder_ + u"/tables.journal"_qs;
  if (!QFile::exists(path) && !QFileInfo(folder_).isWritable()) return file_.reset();
  file_ = std::make_unique<SharedFile>(path, sessions_.OwnNumber(), SharedFile::Open::OrCreate);
}

void Journal::OpenAnew() {
  CheckReachable(folder_);
  sessions_.Join();
  Open();
  wasOpenedAnew_ = true;
}

bool Journal::Lock(int patience) {
  do {
    // The folder may have been away, and is back.
    if (!CanBegin() || file_->WasReplaced()) OpenAnew();
    if (!CanBegin()) Fail(u"The folder of the tables can only be read."_qs);
    if (!file_->Lock(kWriteLock, SharedFile::Kind::Exclusive, patience)) return false;
  } while (file_->WasReplaced());  // the lock of a journal that somebody has deleted keeps nobody away
  try {
    head_ = {};
    file_->Read(0, reinterpret_cast<char*>(&head_), sizeof head_);
    if (head_.isOpen) {
      end_ = file_->TheStamp().size;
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
      u"The tables are being changed by %1."_qs.arg(holder ? sessions_.Name(*holder) : u"another workstation"_qs);
  if (!waiter || !waiter(why, [this] { return Lock(kGlance); })) Fail(why + u" Please try again."_qs);
}

void Journal::Begin() {
  if (starts_.empty()) {
    WaitForLock();
    ++head_.change;
    ++moment_;
    end_ = sizeof head_;
    counted_.clear();
  }
  starts_.push_back(end_);
}

void Journal::End() {
  starts_.pop_back();
  if (!starts_.empty()) return;
  // While the journal stays open, the next change undoes this one.
  const auto unlock = qScopeGuard([this] { Unlock(); });
  if (std::exchange(isSpoilt_, false)) Fail(u"A part of the change failed and could not be undone."_qs);
  if (head_.isOpen) Close();
}

void Journal::Undo() {
  const qint64 start = starts_.back();
  starts_.pop_back();
  const auto unlock = qScopeGuard([this] {
    if (starts_.empty()) Unlock();
  });
  isSpoilt_ = !starts_.empty();  // until it is undone
  if (end_ > start) PlayBack(start);
  isSpoilt_ = false;
  if (starts_.empty() && head_.isOpen) Close();
}

void Journal::Unlock() {
  for (const auto& step : std::exchange(atEnd_, {})) step();  // none of them throws
  file_->Unlock(kWriteLock);
  if (const QStringList tables = std::exchange(written_, {}); saveListener) saveListener(folder_, tables);
}

void Journal::Close() {
  head_.isOpen = 0;
  file_->Write(0, BytesOf(head_).data(), sizeof head_);
  if (end_ > kSizeToKeep) file_->Resize(sizeof head_);
}

void Journal::KeepBytes(const SharedFile& table, qint64 from, QByteArrayView bytes) { Keep(table, from, bytes); }

void Journal::KeepCount(const SharedFile& table, int count) {
  // Once for all rows that the surrounding change adds.
  const qint64 since = starts_.size() > 1 ? starts_.end()[-2] : starts_.back();
  const auto kept = counted_.find(table.Path());
  if (kept != counted_.end() && kept->second >= since) return;
  counted_[table.Path()] = end_;
  Keep(table, kCount, BytesOf(count));
}

void Journal::Keep(const SharedFile& table, qint64 place, QByteArrayView bytes) {
  const QByteArray name = QFileInfo(table.Path()).fileName().toUtf8();
  EntryHead head{
      .change = head_.change, .nameSize = quint32(name.size()), .size = quint32(bytes.size()), .place = place};
  QByteArray entry = BytesOf(head).toByteArray() + name;
  entry.append(bytes);
  head.check = CheckOf(entry);
  entry.replace(0, sizeof head.check, BytesOf(head.check));
  file_->Write(end_, entry, entry.size());
  end_ += entry.size();
  if (head_.isOpen) return;
  head_.isOpen = 1;
  file_->Write(0, BytesOf(head_).data(), sizeof head_);
}

void Journal::PlayBack(qint64 start) {
  ++moment_;
  ++undone_;
  QByteArray all(file_->TheStamp().size, Qt::Uninitialized);
  all.truncate(file_->Read(0, all.data(), all.size()));
  struct Entry {
    QString name;
    qint64 place;
    QByteArrayView bytes;
  };
  std::vector<Entry> entries;
  for (qint64 at = start; at + qint64(sizeof(EntryHead)) <= all.size();) {
    EntryHead head;
    memcpy(&head, all.constData() + at, sizeof head);
    const qint64 size = sizeof head + qint64(head.nameSize) + head.size;
    if (head.change != head_.change || at + size > all.size()) break;
    const QByteArrayView entry = QByteArrayView(all).sliced(at, size);
    if (CheckOf(entry) != head.check) break;
    const QString name = QString::fromUtf8(entry.sliced(sizeof head, head.nameSize));
    entries.push_back({folder_ + u'/' + QFileInfo(name).fileName(), head.place, entry.last(head.size)});
    at += size;
  }

  std::map<QString, Restoration> tables;
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    if (!QFile::exists(entry->name)) continue;
    Restoration& table = tables.try_emplace(entry->name, entry->name, sessions_.OwnNumber()).first->second;
    if (entry->place == kCount) {
      table.DeleteBehind(qFromUnaligned<int>(entry->bytes.data()));
    } else {
      table.PutBack(entry->place, entry->bytes);
    }
  }
  for (auto& [name, table] : tables) table.End();
}

void Journal::CleanUp() {
  if (Depth() > 0 || !CanBegin()) return;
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
