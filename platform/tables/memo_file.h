#pragma once

#include "platform/tables/shared_file.h"

/// The long texts of a table, in blocks of the .DBT file beside it. A changed text gets new blocks; the old ones stay,
/// so that a change can be undone.
class MemoFile {
 public:
  /// With a length before each text, as dBase IV writes them, or with an end mark, as dBase III does.
  enum class Format { EndMark, Length };
  MemoFile(const QString& path, int holder, Format format);
  static void Create(const QString& path);
  /// The file of a table's memos, whatever the letter case of its ending.
  static QString PathFor(const QString& table);

  /// A block that isn't there reads as "".
  QString Read(int block) const;
  /// Answers the number of the text's first block; 0 for an empty text.
  int Append(const QString& text);

 private:
  SharedFile file_;
  Format format_;
  int blockSize_ = 512;
};
