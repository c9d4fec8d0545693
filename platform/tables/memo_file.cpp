#include "platform/tables/memo_file.h"

#include "platform/files/windows1252.h"

namespace {
constexpr int kBlockSize = 512;
constexpr int kBlockSizePlace = 20;
constexpr char kEnd = 0x1A;
constexpr qint64 kLongest = 16'000'000;
// Before a text with a length: this mark, then the length of mark, length and text.
constexpr char kMark[] = {char(0xFF), char(0xFF), 0x08, 0x00};
constexpr int kLengthHead = 8;
}  // namespace

MemoFile::MemoFile(const QString& path, int holder, Format format) : file_(path, holder), format_(format) {
  char head[kBlockSizePlace + 2] = {};
  file_.Read(0, head, sizeof head);
  if (const int size = qFromLittleEndian<quint16>(head + kBlockSizePlace); format == Format::Length && size > 0) {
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
  const QString path = base + (table.endsWith(u'f') ? u"dbt"_qs : u"DBT"_qs);
  const QString other = base + (table.endsWith(u'f') ? u"DBT"_qs : u"dbt"_qs);
  return !QFile::exists(path) && QFile::exists(other) ? other : path;
}

QString MemoFile::Read(int block) const {
  if (block <= 0) return {};
  const qint64 start = qint64(block) * blockSize_;
  QByteArray bytes(blockSize_, '\0');
  bytes.truncate(file_.Read(start, bytes.data(), bytes.size()));
  qint64 skipped = 0;
  if (format_ == Format::Length && bytes.startsWith(QByteArrayView(kMark, sizeof kMark)) &&
      bytes.size() > kLengthHead) {
    skipped = kLengthHead;
    const qint64 size = qBound(qint64(skipped), qint64(qFromLittleEndian<quint32>(bytes.constData() + sizeof kMark)),
                               std::min(kLongest, file_.TheStamp().size - start));
    bytes.resize(size);
    bytes.truncate(file_.Read(start, bytes.data(), size));
  } else {
    while (!bytes.contains(kEnd) && bytes.size() < kLongest) {
      QByteArray more(bytes.size(), '\0');
      more.truncate(file_.Read(start + bytes.size(), more.data(), more.size()));
      if (more.isEmpty()) break;
      bytes += more;
    }
    if (const auto end = bytes.indexOf(kEnd); end >= 0) bytes.truncate(end);
  }
  // dBase breaks long lines with a soft return of its own.
  bytes.replace("\x8D\n", "").replace("\r\n", "\n");
  return FromWindows1252(QByteArrayView(bytes).sliced(std::min(skipped, qint64(bytes.size()))));
}

int MemoFile::Append(const QString& text) {
  if (text.isEmpty()) return 0;
  QByteArray bytes = ToWindows1252(text).replace("\r\n", "\n").replace("\n", "\r\n");
  if (format_ == Format::Length) {
    char head[kLengthHead];
    std::copy(std::begin(kMark), std::end(kMark), head);
    qToLittleEndian<quint32>(quint32(bytes.size() + kLengthHead), head + sizeof kMark);
    bytes.prepend(head, kLengthHead);
  } else {
    bytes.replace(kEnd, ' ').append(2, kEnd);
  }
  char next[4] = {};
  file_.Read(0, next, sizeof next);
  const qint64 used = (file_.TheStamp().size + blockSize_ - 1) / blockSize_;
  const qint64 block = std::max({qint64(qFromLittleEndian<quint32>(next)), used, qint64(1)});
  const qint64 count = (bytes.size() + blockSize_ - 1) / blockSize_;
  bytes = bytes.leftJustified(count * blockSize_, '\0');
  file_.Write(block * blockSize_, bytes, bytes.size());
  qToLittleEndian<quint32>(quint32(block + count), next);
  file_.Write(0, next, sizeof next);
  return int(block);
}
