#pragma once

#include "platform/tables/code_page.h"
#include "platform/tables/row.h"
#include "platform/tables/shared_file.h"

/// Stands behind the last row.
constexpr char kEndOfTable = 0x1A;

/// The bytes of a table make no sense, as against a file that can't be reached.
struct DamagedTable : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// What tables of other makers may do differently. A table keeps it when it is written anew.
struct TableDialect {
  bool hasLongMemos = false;  // with a length before their text, as dBase IV writes them
  CodePage codePage = CodePage::Windows1252;
  bool operator==(const TableDialect&) const = default;
};

/// The first 32 bytes of a dBase table.
class TableHeader {
 public:
  /// An error when the file is no dBase III or IV table.
  static TableHeader Read(const SharedFile& table);
  static std::vector<Column> ReadColumns(const SharedFile& table);
  /// The bytes of a new table with these columns, up to its first row.
  static QByteArray MakeTable(const std::vector<Column>& columns, int rows = 0, TableDialect dialect = {});

  bool HasMemos() const { return quint8(bytes_[0]) >= 0x80; }
  TableDialect Dialect() const;
  /// Grows with every row that one of our programs writes. So it is lower only where a backup was put back.
  quint32 ChangeNumber() const;
  /// Goes on counting in the bytes of the table that takes this one's place.
  void ContinueIn(QByteArray& table) const;
  /// As it stands in the file; deleted ones included.
  int RecordCount() const { return int(Number<quint32>(4)); }
  void SetRecordCount(int count) { SetNumber<quint32>(4, count); }
  int Size() const { return Number<quint16>(8); }
  int RecordSize() const { return Number<quint16>(10); }
  qint64 RecordPlace(int record) const { return Size() + qint64(record - 1) * RecordSize(); }
  /// How many of them a file of this size holds whole: fewer when it was cut off.
  int RecordsWithin(qint64 fileSize) const;

  /// Writes it with a new change number, by which other programs notice, and says that no index file is kept up.
  void Write(SharedFile& table);
  bool operator==(const TableHeader&) const = default;

 private:
  TableHeader() = default;
  void SetDate();
  template <class T>
  T Number(int place) const {
    return qFromLittleEndian<T>(&bytes_[place]);
  }
  template <class T>
  void SetNumber(int place, T number) {
    qToLittleEndian<T>(number, &bytes_[place]);
  }

  std::array<char, 32> bytes_ = {};
};
