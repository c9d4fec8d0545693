/*
 * Groups record numbers under byte keys whose plain byte order serves as the order of the index.
 * Update files a record under its present key or takes it out. groupOf_ decides where a record
 * belongs; a group's list may still name records that have left, so Find and Last check each
 * number against it. Keys of records and of searched values are built by the same AppendTo, which
 * makes them comparable.
 */
#include "platform/tables/key_index.h"

#include "platform/files/windows1252.h"
#include "platform/tables/record_codec.h"

namespace {
// The table is built once, on first use. A character whose capital isn't one Windows-1252 byte
// stays as it is, such as ß, which would become SS.
char UpperCase(char byte) {
  static const QByteArray table = [] {
    QByteArray all(256, '\0');
    for (int code = 0; code < 256; ++code) {
      const char one = char(code);
      const QByteArray upper = ToWindows1252(FromWindows1252({&one, 1}).toUpper());
      all[code] = upper.size() == 1 && upper[0] != '?' ? upper[0] : one;
    }
    return all;
  }();
  return table[quint8(byte)];
}

// Eight bytes that stand in the order of the numbers, with no number before the lowest.
void AppendNumber(std::string& key, const Value& value) {
  quint64 bits = 0;
  if (!value.IsEmpty()) {
    // Adding 0.0 turns -0 into 0, so both get the same key.
    bits = std::bit_cast<quint64>(value.Number() + 0.0);
    // Negative numbers have all bits inverted, so that larger amounts come first; others get the
    // top bit and follow them. The first byte of -1 becomes 0x40, that of 1 becomes 0xBF, and an
    // empty value stays 0.
    bits = bits >> 63 ? ~bits : bits | quint64(1) << 63;
  }
  char bytes[sizeof bits];
  // The highest byte must come first, as keys are compared from the left.
  qToBigEndian(bits, bytes);
  key.append(bytes, sizeof bytes);
}
}  // namespace

KeyIndex::KeyIndex(ColumnList columns, const QStringList& parts) : columns_(std::move(columns)) {
  for (const QString& part : parts) {
    // "UPPER(NAME)" loses its first six characters and the closing bracket, which leaves NAME.
    const bool anyCase = part.startsWith(u"UPPER("_s, Qt::CaseInsensitive) && part.endsWith(u')');
    parts_.push_back({columns_->At(anyCase ? part.mid(6).chopped(1).trimmed() : part), anyCase});
  }
}

void KeyIndex::AppendTo(std::string& key, const Part& part, const char* field) const {
  const Column& column = (*columns_)[part.place];
  if (column.type == 'N' || column.type == 'M') return AppendNumber(key, ReadField(column, field));
  if (column.type == 'L') {
    const Value value = ReadField(column, field);
    key.push_back(value.IsEmpty() ? ' ' : value.Logical() ? 'T' : 'F');
    return;
  }
  for (int at = 0; at < column.width; ++at) {
    // Zero bytes count as blanks, so both ways of filling a field give one key.
    const char byte = field[at] == '\0' ? ' ' : field[at];
    key.push_back(part.anyCase ? UpperCase(byte) : byte);
  }
}

std::string KeyIndex::KeyOf(const char* record) const {
  std::string key;
  for (const Part& part : parts_) AppendTo(key, part, record + columns_->PlaceInRecord(part.place));
  return key;
}

std::string KeyIndex::KeyOf(std::span<const Value> values) const {
  std::string key;
  char field[256];
  // Fewer values than parts give the beginning of a key, which Find uses to search by the leading
  // columns.
  for (size_t i = 0; i < std::min(values.size(), parts_.size()); ++i) {
    WriteField((*columns_)[parts_[i].place], values[i], field);
    AppendTo(key, parts_[i], field);
  }
  return key;
}

bool KeyIndex::CanHold(std::span<const Value> values) const {
  for (size_t i = 0; i < std::min(values.size(), parts_.size()); ++i) {
    const Column& column = (*columns_)[parts_[i].place];
    if (column.type == 'C' && values[i].Text().size() > column.width) return false;
    if (column.type == 'D' && !values[i].IsEmpty() && !values[i].Date().isValid()) return false;
  }
  return true;
}

void KeyIndex::Update(const char* record, int number) {
  if (groupOf_.size() <= size_t(number)) groupOf_.resize(number + 1);
  if (*record == kDeletedMark) return Remove(number);
  std::string key = KeyOf(record);
  // With an unchanged key the record keeps its place and the lists aren't touched.
  if (groupOf_[number] && groupOf_[number]->first == key) return;
  Remove(number);
  groupOf_[number] = &*groups_.try_emplace(std::move(key)).first;
  Group& group = groupOf_[number]->second;
  ++group.count;
  if (group.listed.empty() || group.listed.back() < number) return group.listed.push_back(number);
  const auto place = std::ranges::lower_bound(group.listed, number);
  // The number may still be listed from an earlier stay in this group and must not appear twice.
  // place can't be the end, since the last number is no smaller.
  if (*place != number) group.listed.insert(place, number);
}

void KeyIndex::Remove(int number) {
  // Cleared first, so that the sweep below drops this number too.
  Groups::value_type* const entry = std::exchange(groupOf_[number], nullptr);
  if (!entry) return;
  Group& group = entry->second;
  if (--group.count == 0) {
    groups_.erase(groups_.find(entry->first));
  } else if (group.count < group.listed.size() / 2) {
    // Numbers that left are swept out together once they outweigh the rest: with 9 listed, when
    // the count falls to 3.
    std::erase_if(group.listed, [&](int listed) { return groupOf_[listed] != entry; });
  }
}

std::vector<int> KeyIndex::Find(std::span<const Value> values) const {
  if (!CanHold(values)) return {};
  const std::string key = KeyOf(values);
  std::vector<int> numbers;
  // Keys with the same beginning stand side by side, so the loop can stop at the first that
  // differs. The result is in key order, then by record number.
  for (auto entry = groups_.lower_bound(key); entry != groups_.end() && entry->first.starts_with(key); ++entry) {
    std::ranges::copy_if(entry->second.listed, std::back_inserter(numbers),
                         [&](int listed) { return groupOf_[listed] == &*entry; });
  }
  return numbers;
}

int KeyIndex::Last() const {
  if (groups_.empty()) return 0;
  const auto& last = *groups_.rbegin();
  // The search finds a number, because a group without members is erased at once.
  return *std::find_if(last.second.listed.rbegin(), last.second.listed.rend(),
                       [&](int listed) { return groupOf_[listed] == &last; });
}
