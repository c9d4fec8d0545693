#include "platform/tables/memo_file.h"

#include "platform/fail.h"
#include "platform/files/windows1252.h"

namespace {
constexpr int kBlockSize = 512;
constexpr int kBlockSizePlace = 20;
constexpr char kEnd = 0x1A;
constexpr qint64 kLongest = 16'000'000;
constexpr int kMostUnwritten = 1'000;  // blocks that other programs may count without having written them
// Before a text with a length: this mark, then the length of mark, length and text.
constexpr char kMark[] = {char(0xFF), char(0xFF), 0x08, 0x00};
constexpr int kLengthHead = 8;
}  // namespace

MemoFile::MemoFile(const QString& path, int holder, TableDialect dialect) : file_(path, holder), dialect_(dialect) {
  char head[kBlockSizePlace + 2] = {};
  file_.Read(0, head, sizeof head);
  if (const int size = qFromLittleEndian<quint16>(head + kBlockSizePlace); dialect.hasLongMemos && size > 0) {
    blockSize_ = size;
  }
}

void MemoFile::Create(const QString& path) {
  QFile::remove(path);
  SharedFile file(path, 0, SharedFile::Open::OrCreate);
  QByteArray head(kBlockSize, '\0');
  head[0] = 1;      // the next free block
  head[16] = 0x03;  // dBase III
  file.Write(0, head, head.size());
}

QString MemoFile::PathFor(const QString& table) {
  const QString base = table.chopped(3);
  const QString path = base + (table.endsWith(u'f') ? u"dbt"_s : u"DBT"_s);
  const QString other = base + (table.endsWith(u'f') ? u"DBT"_s : u"dbt"_s);
  return !QFile::exists(path) && QFile::exists(other) ? other : path;
}

QByteArray MemoFile::BytesAt(int block) const {
  QByteArray bytes;
  if (block > 0 && !ReadAt(block, bytes) && file_.IsOnServer()) {
    file_.ReadAnew();  // the text was still on its way when the table was looked at
    ReadAt(block, bytes);
  }
  return bytes;
}

/// Whether the text is there to its end.
bool MemoFile::ReadAt(int block, QByteArray& bytes) const {
  const qint64 start = qint64(block) * blockSize_;
  bytes.fill('\0', blockSize_);
  bytes.truncate(file_.Read(start, bytes.data(), bytes.size()));
  if (dialect_.hasLongMemos && bytes.startsWith(QByteArrayView(kMark, sizeof kMark)) && bytes.size() > kLengthHead) {
    const qint64 length = qFromLittleEndian<quint32>(bytes.constData() + sizeof kMark);
    bytes.resize(qBound(qint64(kLengthHead), length, std::min(kLongest, file_.Size() - start)));
    bytes.truncate(file_.Read(start, bytes.data(), bytes.size()));
    const bool isWhole = bytes.size() >= length;
    bytes.remove(0, kLengthHead);
    return isWhole;
  }
  while (!bytes.contains(kEnd) && bytes.size() < kLongest) {
    QByteArray more(bytes.size(), '\0');
    more.truncate(file_.Read(start + bytes.size(), more.data(), more.size()));
    if (more.isEmpty()) return false;
    bytes += more;
  }
  if (const auto end = bytes.indexOf(kEnd); end >= 0) bytes.truncate(end);
  return true;
}

QString MemoFile::Read(int block) const {
  // dBase breaks long lines with a soft return of its own.
  QByteArray bytes = BytesAt(block).replace("\x8D\n", "").replace("\r\n", "\n");
  FromCodePage(dialect_.codePage, bytes);
  return FromWindows1252(bytes);
}

QByteArray MemoFile::BlocksOf(QByteArray bytes) const {
  if (dialect_.hasLongMemos) {
    char head[kLengthHead];
    std::copy(std::begin(kMark), std::end(kMark), head);
    qToLittleEndian<quint32>(quint32(bytes.size() + kLengthHead), head + sizeof kMark);
    bytes.prepend(head, kLengthHead);
  } else {
    bytes.replace(kEnd, ' ').append(2, kEnd);
  }
  return bytes.leftJustified((bytes.size() + blockSize_ - 1) / blockSize_ * blockSize_, '\0');
}

QByteArray MemoFile::BlocksAt(int block) const { return BlocksOf(BytesAt(block)); }

int MemoFile::Append(const QString& text) {
  if (text.isEmpty()) return 0;
  const qint64 free = NextFree(), end = End();
  if (free > end + kMostUnwritten) {
    Fail(u"%1 is damaged: it is much shorter than it says."_s.arg(QFileInfo(file_.Path()).fileName()));
  }
  const int block = int(std::max(free, end));
  const QByteArray bytes = ToWindows1252(text).replace("\r\n", "\n").replace("\n", "\r\n");
  const int next = Put(block, BlocksOf(ToCodePage(dialect_.codePage, bytes)));
  if (!file_.IsOnServer()) SetNextFree(next);
  return block;
}

// A server may run out of space with the texts still on their way. They must not be counted then, or the file passes
// for damaged.
void MemoFile::Send() {
  file_.Send();
  if (!file_.IsOnServer() || NextFree() >= End()) return;
  SetNextFree(End());
  file_.Send();
}

int MemoFile::Put(int block, const QByteArray& blocks) {
  file_.Write(qint64(block) * blockSize_, blocks, blocks.size());
  return block + int(blocks.size() / blockSize_);
}

int MemoFile::End() const { return int(std::max<qint64>(1, (file_.Size() + blockSize_ - 1) / blockSize_)); }

qint64 MemoFile::NextFree() const {
  char next[4] = {};
  file_.Read(0, next, sizeof next);
  return qFromLittleEndian<quint32>(next);
}

void MemoFile::SetNextFree(int block) {
  char next[4];
  qToLittleEndian<quint32>(block, next);
  file_.Write(0, next, sizeof next);
}

void MemoFile::EndAt(int block) {
  // In this order: a file may be longer than it says, but one that is much shorter counts as damaged.
  SetNextFree(block);
  file_.Resize(qint64(block) * blockSize_);
  file_.Flush();
}
