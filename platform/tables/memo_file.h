#pragma once

#include "platform/tables/table_header.h"

/// The long texts of a table, in blocks of the .DBT file beside it. A changed text gets new blocks; the old ones stay,
/// so that a change can be undone.
class MemoFile {
 public:
  MemoFile(const QString& path, int holder, TableDialect dialect);
  static void Create(const QString& path);
  /// The file of a table's memos, whatever the letter case of its ending.
  static QString PathFor(const QString& table);

  bool WasReplaced() const { return file_.WasReplaced(); }
  bool ReadAnew() const { return file_.ReadAnew(); }
  /// As SharedFile does, for all texts that were appended.
  void Send();

  /// A block that isn't there reads as "".
  QString Read(int block) const;
  /// Answers the number of the text's first block; 0 for an empty text.
  int Append(const QString& text);

  // For giving space back, while nobody else has the table open.
  /// The blocks of a text as they stand.
  QByteArray BlocksAt(int block) const;
  /// Answers the block behind them.
  int Put(int block, const QByteArray& blocks);
  /// The first block behind the file's end.
  int End() const;
  int BlockSize() const { return blockSize_; }
  /// Makes this the next free block, cuts the file off there and forces it to the disk.
  void EndAt(int block);

 private:
  QByteArray BytesAt(int block) const;
  bool ReadAt(int block, QByteArray& bytes) const;
  QByteArray BlocksOf(QByteArray bytes) const;
  qint64 NextFree() const;
  void SetNextFree(int block);

  SharedFile file_;
  TableDialect dialect_;
  int blockSize_ = 512;
};
