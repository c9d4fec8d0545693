#pragma once

#include "platform/tables/shared_file.h"

/// Which records the latest changes of a folder's tables have overwritten, so that other workstations read only those
/// again. A mere help: where it can't be written, or doesn't account for all that happened to a file, the table is read
/// whole.
class ChangeList {
 public:
  explicit ChangeList(const QString& folder) : path_(folder + u"/tables.changes"_s) {}

  /// A table's file at one moment. The stamp tells of what programs of other makers did.
  struct State {
    qint64 changeNumber = 0;
    SharedFile::Stamp stamp{};
    bool operator==(const State&) const = default;
  };
  /// A change of more records isn't listed.
  static constexpr size_t kMostRecords = 48;

  /// Under the folder's write lock. Added records needn't be named.
  void Note(const QString& table, const State& before, const State& after, const std::set<int>& records);
  /// The records overwritten from one state to the other; nothing when that isn't known.
  std::optional<std::set<int>> Between(const QString& table, State from, const State& to);

 private:
  SharedFile& File(SharedFile::Open how);

  QString path_;
  std::unique_ptr<SharedFile> file_;
};
