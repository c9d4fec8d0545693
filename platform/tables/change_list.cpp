/*
 * Keeps a file of fixed slots, each of which links two states of a table and names the records
 * overwritten between them. Note writes the slot that follows from the table and the state before
 * the change; Between starts at an old state and goes from link to link until it meets the wanted
 * one. A missing link gives no answer instead of a partial one.
 */
#include "platform/tables/change_list.h"

#include <zlib.h>

namespace {
constexpr quint32 kEntries = 1024;  // newer ones overwrite older ones
constexpr int kMostSteps = 200;

struct Entry {
  quint32 check = 0;  // one that is being written fails it
  quint32 table = 0;
  ChangeList::State before{}, after{};
  std::array<qint32, ChangeList::kMostRecords> records{};  // filled up with 0
};
// The checksum runs over the raw bytes, where padding of undefined content would make equal
// entries differ.
static_assert(std::has_unique_object_representations_v<Entry>);

quint32 Checksum(const void* bytes, size_t size) {
  return quint32(crc32(0, static_cast<const Bytef*>(bytes), uInt(size)));
}

quint32 CheckOf(Entry entry) {
  entry.check = 0;
  return Checksum(&entry, sizeof entry);
}

quint32 NumberOf(const QString& table) { return Checksum(table.constData(), table.size() * sizeof(QChar)); }

qint64 PlaceOf(quint32 table, const ChangeList::State& before) {
  // Table number 1000 with change number 30 gives slot 1030 % 1024 = 6.
  return qint64((table + quint32(before.changeNumber)) % kEntries * sizeof(Entry));
}
}  // namespace

SharedFile& ChangeList::File(SharedFile::Open how) {
  if (!file_ || file_->WasReplaced()) {
    if (how == SharedFile::Open::OrCreate) CheckReachable(QFileInfo(path_).path());
    file_ = std::make_unique<SharedFile>(path_, 0, how);
  }
  return *file_;
}

void ChangeList::Note(const QString& table, const State& before, const State& after, const std::set<int>& records) {
  // An unlisted change leaves a hole in the chain, so Between gives nothing across it.
  if (before == after || records.size() > kMostRecords) return;
  Entry entry{.table = NumberOf(table), .before = before, .after = after};
  std::ranges::copy(records, entry.records.begin());
  entry.check = CheckOf(entry);
  try {
    SharedFile& file = File(SharedFile::Open::OrCreate);
    file.Write(PlaceOf(entry.table, before), reinterpret_cast<const char*>(&entry), sizeof entry);
    file.Send();
  } catch (const std::runtime_error&) {
    // The change is saved all the same; the others read the table whole.
  }
}

std::optional<std::set<int>> ChangeList::Between(const QString& table, State from, const State& to) {
  const quint32 number = NumberOf(table);
  std::set<int> records;
  try {
    const SharedFile& file = File(SharedFile::Open::Existing);
    for (int step = 0; from != to; ++step) {
      Entry entry;
      file.Read(PlaceOf(number, from), reinterpret_cast<char*>(&entry), sizeof entry);
      // Fails for a half-written slot and for one that another table or a newer change has taken
      // over.
      const bool follows = entry.check == CheckOf(entry) && entry.table == number && entry.before == from;
      // The limit also ends a chain that runs in a circle.
      if (!follows || step == kMostSteps) return std::nullopt;
      records.insert(entry.records.begin(), entry.records.end());
      from = entry.after;
    }
  } catch (const std::runtime_error&) {
    return std::nullopt;
  }
  // The zeros that fill up short entries aren't records.
  records.erase(0);
  return records;
}
