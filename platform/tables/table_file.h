#pragma once

#include "platform/tables/journal.h"
#include "platform/tables/key_index.h"
#include "platform/tables/memo_file.h"
#include "platform/tables/record_codec.h"
#include "platform/tables/row_replaced.h"
#include "platform/tables/table_header.h"

inline const QString kReadOnlySession = u"This session is read-only: nothing can be changed."_s;

/// A row as it was read, for whoever changes it later. Where another file took the table's place meanwhile, that is
/// refused unless the same row stands there; without a row it always is.
struct SeenRow {
  const Row* row = nullptr;
  std::optional<int> origin;
};

/// One dBase table with its memos, shared by all views and queries of this process. Records are numbered from 1;
/// deleted ones keep their number. Every change is whole by itself, or belongs to the change that the journal has
/// begun.
class TableFile : public std::enable_shared_from_this<TableFile> {
 public:
  TableFile(const QString& path, Journal& journal, const SessionList& sessions);
  ~TableFile();

  /// In upper case, without extension.
  const QString& Name() const { return name_; }
  const ColumnList& TheColumns() const { return columns_; }

  /// Notices what other programs have changed; rows may be old until it is called.
  void LookAnew();
  /// The same, unless it was done a moment ago: for every step through the rows.
  void StayFresh();
  /// Whether it was written in a change that isn't over: until then nobody else can touch it.
  bool IsInChange() const { return isInChange_; }
  /// Grows whenever a row may have changed.
  quint64 Version() const { return version_; }
  /// Another one when rows that were read count no longer: they got other numbers, are gone, or were undone.
  int Edition() const { return edition_ + journal_.UndoneCount(); }
  /// Another one when another file took the table's place: the numbers of rows may lead to others there.
  int Origin() const { return origin_; }
  int RecordCount() const { return count_; }
  /// An error when the file was cut off, or holds rows that its header doesn't count. The others can be read, but a
  /// save would make the loss final.
  void CheckWhole() const;

  bool IsDeleted(int record) const { return *Bytes(record) == kDeletedMark; }
  Row Read(int record) const;
  Value Read(int record, int column) const;
  /// The bytes of a record, good until the next call.
  const char* Bytes(int record) const;
  /// Of the records that aren't deleted; kept up to date. Parts: see KeyIndex. None gives all in record order.
  const KeyIndex& IndexOn(const QStringList& parts);

  /// Answers the number of the new record. The row's columns are found by name.
  int Append(const Row& row);
  /// Writes these columns of a row of this table.
  void Change(int record, const Row& row, const std::vector<int>& columns, SeenRow seen = {});
  void Delete(int record, SeenRow seen = {});

  /// Keeps other workstations from editing or deleting a record. Says who is in the way.
  void LockRecord(int record, SeenRow seen = {});
  void UnlockRecord(int record);
  /// Which other workstation has a record locked, such as "mary on PC3"; "" when none has.
  QString HolderOf(int record) const;

  // For maintenance: the table alone, and back again.
  void LockAlone();
  /// Where that fails, the next use of the table tries again.
  void Share();
  /// Goes on with the file that now has the table's name.
  void FollowName();
  /// The same for whoever is about to use the table, unless its server was asked a moment ago.
  void TakeUp();
  /// Writes the table anew with these columns and the rows of a table: its own, another one's or none.
  void Rewrite(const std::vector<Column>& columns, TableFile* rows);
  /// The bytes of a table with these columns and this one's rows. Its memos are added to `memos`, unless they are
  /// there.
  QByteArray CopyWith(const std::vector<Column>& columns, TableDialect dialect, MemoFile* memos);

 private:
  class Writing;
  void Reopen();
  void Share(SharedFile& file) const;
  void CheckSeen(int record, const SeenRow& seen) const;
  bool WasServerAsked() const;
  void CheckWritable() const;
  void TakeColumns(const TableHeader& header);
  bool CatchUp(const TableHeader& header, const SharedFile::Stamp& stamp);
  qint64 ReadRecords(int first, char* bytes, qint64 size) const;
  QByteArray AsStored(const QByteArray& bytes) const;
  void PackMemos();
  int MoveMemos(int block);
  bool TryAlone();
  void WriteField(int column, const Value& value, char* record);
  void Overwrite(int record, const QByteArray& bytes);
  void Written(const TableHeader& header);
  void JoinChange();
  void Send();
  void SendChange();
  void LeaveChange(bool isSaved);
  void ForgetRows();
  MemoFile& Memos() const;
  int MemoBlock(int record, int column) const;
  int RecordsInBlock() const;
  /// Keeps what is in memory up with a record of the file.
  void Remember(int record, const QByteArray& bytes);

  QString path_, name_;
  Journal& journal_;
  const SessionList& sessions_;
  std::unique_ptr<SharedFile> file_;
  mutable std::unique_ptr<MemoFile> memos_;
  ColumnList columns_;
  std::vector<int> memoColumns_;
  QByteArray blank_;  // a record without values

  std::optional<TableHeader> header_;
  SharedFile::Stamp stamp_;
  int count_ = 0;
  quint64 version_ = 0;
  int edition_ = 0, origin_ = 0;
  std::map<QString, KeyIndex> indexes_;
  struct Locked {
    int views = 0;
    QByteArray bytes;
  };
  std::map<int, Locked> lockedRecords_;

  bool isShared_ = true;     // false when it should be
  bool isInChange_ = false;  // nobody else can write before it is over
  ChangeList::State beforeChange_;
  std::set<int> overwritten_;  // in that change, as far as the list of changes has room
  QElapsedTimer looked_;
  int moment_ = -1;  // of the journal, then

  mutable std::vector<std::unique_ptr<char[]>> blocks_;  // records that were asked for, with their neighbours
  mutable int blockCount_ = 0;
};
