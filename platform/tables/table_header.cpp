/*
 * Reads, builds and writes the first 32 bytes of a dBase table, together with the descriptions of
 * its columns behind them. ReadColumns goes through Read, which checks the header before its sizes
 * are used to load and walk the descriptions. MakeTable builds both parts in memory for a new
 * table, and Write puts a changed header back. The numbers stay in one little-endian byte array,
 * so bytes that no method here touches survive a read and a write. Damage ends in a DamagedTable
 * error that names the file.
 */
#include "platform/tables/table_header.h"

namespace {
// Places in the header, and in the 32 bytes that describe a column.
constexpr int kDate = 1;
constexpr int kChange = 16;  // left to the network use of dBase, which nothing else reads
constexpr int kIndexFlag = 28;
constexpr int kCodePage = 29;
constexpr char kWindows1252 = 0x03;
constexpr char kDos850 = 0x02, kDos850American = 0x37;
constexpr int kColumnSize = 32;
constexpr int kNameSize = 11;
constexpr int kType = 11;
constexpr int kWidth = 16;
constexpr int kDecimals = 17;
constexpr char kEndOfColumns = 0x0D;

[[noreturn]] void Fail(const QString& text, const SharedFile& table) {
  throw DamagedTable(text.arg(QFileInfo(table.Path()).fileName()).toStdString());
}
}  // namespace

TableHeader TableHeader::Read(const SharedFile& table) {
  TableHeader header;
  const qint64 size = table.Read(0, header.bytes_.data(), header.bytes_.size());
  const auto kind = quint8(header.bytes_[0]);
  if (size < qint64(header.bytes_.size()) || (kind != 0x03 && kind != 0x83 && kind != 0x8B)) {
    Fail(u"%1 is no dBase table, or it is damaged."_s, table);
  }
  // A size of 32 would leave ReadColumns no byte to look at. A record has at least its deletion
  // mark and one byte of data, which also keeps RecordsWithin from dividing by zero. A count above
  // 2147483647 turns negative as an int.
  if (header.Size() <= int(header.bytes_.size()) || header.RecordSize() < 2 || header.RecordCount() < 0) {
    Fail(u"The table %1 is damaged."_s, table);
  }
  return header;
}

QByteArray TableHeader::MakeTable(const std::vector<Column>& columns, int rows, TableDialect dialect) {
  const bool hasMemos = std::any_of(columns.begin(), columns.end(), [](const Column& c) { return c.type == 'M'; });
  TableHeader header;
  header.bytes_[0] = char(!hasMemos ? 0x03 : dialect.hasLongMemos ? 0x8B : 0x83);
  header.bytes_[kCodePage] = dialect.codePage == CodePage::Dos850 ? kDos850 : kWindows1252;
  header.SetDate();
  header.SetRecordCount(rows);
  QByteArray described;
  // Each record starts with one byte for its deletion mark. Two columns of 10 and 8 so give
  // records of 19 bytes, and a header of 32 + 2 * 32 + 1 = 97.
  int recordSize = 1;
  for (const Column& column : columns) {
    QByteArray one = column.name.toLatin1().left(kNameSize - 1).leftJustified(kColumnSize, '\0');
    one[kType] = column.type;
    one[kWidth] = char(column.width);
    one[kDecimals] = char(column.decimals);
    described += one;
    recordSize += column.width;
  }
  described += kEndOfColumns;
  header.SetNumber<quint16>(8, quint16(header.bytes_.size() + described.size()));
  header.SetNumber<quint16>(10, quint16(recordSize));
  return QByteArray(header.bytes_.data(), header.bytes_.size()) + described;
}

std::vector<Column> TableHeader::ReadColumns(const SharedFile& table) {
  const TableHeader header = Read(table);
  QByteArray bytes(header.Size() - int(header.bytes_.size()), '\0');
  if (table.Read(header.bytes_.size(), bytes.data(), bytes.size()) < bytes.size()) {
    Fail(u"The table %1 is damaged: it ends within its list of columns."_s, table);
  }
  std::vector<Column> columns;
  int recordSize = 1;
  // Without an end mark, the place at most reaches the size of the bytes and reads the zero that
  // QByteArray keeps behind its data. The check within the loop then fails before anything further
  // is read.
  for (int at = 0; bytes.constData()[at] != kEndOfColumns; at += kColumnSize) {
    if (at + kColumnSize > bytes.size()) Fail(u"The table %1 is damaged: its list of columns has no end."_s, table);
    const char* one = bytes.constData() + at;
    Column column{.name = QString::fromLatin1(one, qstrnlen(one, kNameSize)).trimmed().toUpper(),
                  .type = one[kType],
                  .width = quint8(one[kWidth]),
                  .decimals = quint8(one[kDecimals])};
    if (column.type == 'F') column.type = 'N';
    if (column.type == 'C') column.decimals = 0;
    const int width = FixedWidth(column.type);
    if (column.name.isEmpty() || column.width == 0 || !QByteArrayView("CNDLM").contains(column.type) ||
        (width && column.width != width)) {
      Fail(u"The table %1 is damaged, or it has columns of an unknown kind."_s, table);
    }
    recordSize += column.width;
    columns.push_back(column);
  }
  if (columns.empty() || recordSize != header.RecordSize()) {
    Fail(u"The table %1 is damaged: its columns don't fill its records."_s, table);
  }
  return columns;
}

TableDialect TableHeader::Dialect() const {
  const bool isDos = bytes_[kCodePage] == kDos850 || bytes_[kCodePage] == kDos850American;
  return {quint8(bytes_[0]) == 0x8B, isDos ? CodePage::Dos850 : CodePage::Windows1252};
}

quint32 TableHeader::ChangeNumber() const { return Number<quint32>(kChange); }

void TableHeader::ContinueIn(QByteArray& table) const {
  qToLittleEndian<quint32>(ChangeNumber() + 1, table.data() + kChange);
}

// With a header of 97 and records of 19, a file of 150 bytes holds (150 - 97) / 19 = 2 whole ones.
// A file shorter than its header gives 0, not a negative count.
int TableHeader::RecordsWithin(qint64 fileSize) const {
  return int(std::clamp<qint64>((fileSize - Size()) / RecordSize(), 0, RecordCount()));
}

void TableHeader::SetDate() {
  const QDate today = QDateTime::currentDateTimeUtc().date();  // the local one costs a look at the time zone's file
  bytes_[kDate] = char(today.year() - 1900);
  bytes_[kDate + 1] = char(today.month());
  bytes_[kDate + 2] = char(today.day());
}

// The object keeps the new number too, so a second Write counts on from it.
void TableHeader::Write(SharedFile& table) {
  SetDate();
  bytes_[kIndexFlag] = 0;
  SetNumber<quint32>(kChange, ChangeNumber() + 1);
  table.Write(0, bytes_.data(), bytes_.size());
}
