/*
 * Reads and writes a file of entries that are deflated or stored as they are. The data of all
 * entries comes first, then the registry, then the trailer. OpenArchive checks the CRC of the
 * file, reads the registry into entries_ and keeps the data in data_, from which ExtractToStream
 * serves entries without the file. AddStream builds the whole file in memory, saves it and opens
 * it again, so that entries_ and data_ come from what was saved. A non-empty fileName_ is the sign
 * that an archive is open.
 */
#include "briefcase/archive/zlb_archive.h"

#include <zlib.h>

#include "platform/fail.h"
#include "platform/files/save.h"
#include "platform/files/windows1252.h"

namespace {

// Where things stand in a record of the registry and in the trailer. Numbers have four bytes, the lowest first.
namespace Record {
// Each text takes 256 bytes: one for its length, then up to 255 characters. Bytes 530 and 531 stay
// zero when a record is written.
constexpr int kName = 0, kPath = 256, kOriginalSize = 512, kStoredSize = 516, kDataOffset = 520, kCRC = 524;
constexpr int kStored = 528, kLevel = 529, kSize = 532;
}  // namespace Record
namespace Trailer {
constexpr int kArchiveCRC = 0, kEntryCount = 4, kFormatNumber = 8, kRegistrySize = 12, kRegistryOffset = 16;
constexpr int kRegistryDeflated = 20, kSize = 36;
}  // namespace Trailer

constexpr qint64 kChunk = 4096;
constexpr qint64 kBestRatio = 1032;  // that deflating can reach
// Many times the largest client. A small file can claim a thousand times its size, and all of that would be in memory.
constexpr qint64 kMostBytes = 20'000'000;
constexpr int kLongestText = 255;

using Done = std::function<void(qint64)>;

qint32 NumberAt(QByteArrayView bytes, int place) { return qFromLittleEndian<qint32>(bytes.data() + place); }
void PutNumber(QByteArray& bytes, int place, qint64 number) { qToLittleEndian(qint32(number), bytes.data() + place); }

// The length is read as unsigned: as a signed char, 200 would become -56. At most 255 characters
// follow, so the text stays within its 256 bytes.
QString TextAt(QByteArrayView bytes, int place) {
  return FromWindows1252(bytes.sliced(place + 1, quint8(bytes[place])));
}
// The text must have at most 255 characters, or its length wouldn't fit the byte; Named cuts new
// ones to that.
void PutText(QByteArray& bytes, int place, const QString& text) {
  bytes[place] = char(text.size());
  ToWindows1252(text, bytes.data() + place + 1);
}

quint32 StreamCRC(QByteArrayView bytes) {
  return quint32(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), size_t(bytes.size())));
}

// The mask on the level keeps it within the four of the enum: a byte of 7 becomes 3.
TZLBEntry EntryOf(QByteArrayView record) {
  return {.Name = TextAt(record, Record::kName),
          .Path = TextAt(record, Record::kPath),
          .OriginalSize = NumberAt(record, Record::kOriginalSize),
          .StoredSize = NumberAt(record, Record::kStoredSize),
          .DataOffset = NumberAt(record, Record::kDataOffset),
          .CRC = quint32(NumberAt(record, Record::kCRC)),
          .Stored = record[Record::kStored] != 0,
          .Level = TFileCompressionLevel(record[Record::kLevel] & fcMaximum)};
}

QByteArray RecordOf(const TZLBEntry& entry) {
  QByteArray record(Record::kSize, 0);
  PutText(record, Record::kName, entry.Name);
  PutText(record, Record::kPath, entry.Path);
  PutNumber(record, Record::kOriginalSize, entry.OriginalSize);
  PutNumber(record, Record::kStoredSize, entry.StoredSize);
  PutNumber(record, Record::kDataOffset, entry.DataOffset);
  PutNumber(record, Record::kCRC, entry.CRC);
  record[Record::kStored] = entry.Stored;
  record[Record::kLevel] = char(entry.Level);
  return record;
}

// Deflates in pieces of 4,096 bytes: of 10,000 bytes, 5,904 are left after the first and 1,808
// after the second, and these go in with Z_FINISH. Empty input starts with Z_FINISH and still
// gives a valid stream. The levels must keep the order of TFileCompressionLevel.
QByteArray Deflate(QByteArrayView source, TFileCompressionLevel level, const Done& done) {
  constexpr int kLevels[] = {Z_NO_COMPRESSION, Z_BEST_SPEED, Z_DEFAULT_COMPRESSION, Z_BEST_COMPRESSION};
  z_stream stream{};
  if (deflateInit(&stream, kLevels[level]) != Z_OK) throw std::bad_alloc();
  const auto end = qScopeGuard([&] { deflateEnd(&stream); });
  QByteArray deflated;
  for (int state = Z_OK; state != Z_STREAM_END;) {
    const qint64 left = source.size() - qint64(stream.total_in);
    Bytef chunk[kChunk];
    // Starts from what zlib has taken so far, so input that it didn't get to in one round is
    // offered again in the next.
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(source.data())) + stream.total_in;
    stream.avail_in = uInt(std::min(left, kChunk));
    stream.next_out = chunk;
    stream.avail_out = kChunk;
    state = deflate(&stream, left <= kChunk ? Z_FINISH : Z_NO_FLUSH);
    if (state == Z_STREAM_ERROR) Fail("The archive can't be compressed.");
    deflated.append(reinterpret_cast<char*>(chunk), kChunk - stream.avail_out);
    done(qint64(stream.total_in));
  }
  return deflated;
}

/// The first `size` bytes that `source` stands for; nothing when it has no such many. Memory is taken as they come.
std::optional<QByteArray> Read(QByteArrayView source, qint64 size, bool isDeflated, const Done& done) {
  // The claimed size is checked before anything is unpacked: 100 deflated bytes can stand for
  // 103,200 at most, 100 stored ones for 100.
  if (size < 0 || size > source.size() * (isDeflated ? kBestRatio : 1)) return {};
  if (size > kMostBytes) Fail("The archive unpacks to more than a client can be.");
  if (!isDeflated) {
    done(size);
    return source.first(size).toByteArray();
  }
  z_stream stream{};
  if (inflateInit(&stream) != Z_OK) throw std::bad_alloc();
  const auto end = qScopeGuard([&] { inflateEnd(&stream); });
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(source.data()));
  // The source may run on past this stream, as ExtractToStream passes everything from the entry's
  // offset; zlib finds the end by itself.
  stream.avail_in = uInt(source.size());
  QByteArray bytes;
  while (bytes.size() < size) {
    const qint64 wanted = std::min(kChunk, size - bytes.size());
    Bytef chunk[kChunk];
    stream.next_out = chunk;
    stream.avail_out = uInt(wanted);
    const int state = inflate(&stream, Z_NO_FLUSH);
    // Each round must fill its piece. Room left over means that the data ended before the claimed
    // size.
    if ((state != Z_OK && state != Z_STREAM_END) || stream.avail_out > 0) return {};
    bytes.append(reinterpret_cast<char*>(chunk), wanted);
    done(bytes.size());
  }
  return bytes;
}

}  // namespace

bool TZLBArchive::OpenArchive(const QString& fileName) {
  CloseArchive();
  if (fileName.isEmpty()) return false;
  QFile file(fileName);
  if (!file.exists()) Fail("Archive file not found");
  if (!file.open(QIODevice::ReadOnly)) Fail(QString("Unable to open file (%1)").arg(fileName));
  ReadRegistry(file.readAll());
  // Set only after the registry was read, so that a failure leaves no archive open.
  fileName_ = fileName;
  Finished();
  return true;
}

void TZLBArchive::ReadRegistry(const QByteArray& file) {
  const QString corrupted = "The archive file appears to be corrupted", unreadable = "Unable to read archive file list";
  if (file.size() < Trailer::kSize) Fail(corrupted);
  // The CRC covers everything before the trailer but not the trailer itself, so the offset and the
  // count in it are checked separately.
  const QByteArrayView body = QByteArrayView(file).chopped(Trailer::kSize);
  const QByteArrayView trailer = QByteArrayView(file).last(Trailer::kSize);
  if (quint32(NumberAt(trailer, Trailer::kArchiveCRC)) != StreamCRC(body)) Fail(corrupted);

  const qint64 start = NumberAt(trailer, Trailer::kRegistryOffset);
  // Multiplied in 64 bits, as 5,000,000 entries would already overflow 32. A negative count gives
  // a negative size, which Read refuses.
  const qint64 size = qint64(NumberAt(trailer, Trailer::kEntryCount)) * Record::kSize;
  if (start < 0 || start > body.size()) Fail(unreadable);
  const auto registry =
      Read(body.sliced(start), size, trailer[Trailer::kRegistryDeflated], Step("Extracting archive registry", size));
  if (!registry) Fail(unreadable);
  for (qint64 place = 0; place < size; place += Record::kSize) {
    entries_.push_back(EntryOf(QByteArrayView(*registry).sliced(place, Record::kSize)));
  }
  // Without the old registry, so that AddStream can put new data right after the old.
  data_ = file.left(start);
}

void TZLBArchive::CreateArchive(const QString& fileName) {
  CloseArchive();
  if (QFile::exists(fileName)) Fail("File already exists");
  fileName_ = fileName;
}

void TZLBArchive::CloseArchive() {
  if (fileName_.isEmpty()) return;
  fileName_.clear();
  data_.clear();
  entries_.clear();
  Finished();
}

int TZLBArchive::EntryCount() const {
  RequireOpen();
  return int(entries_.size());
}

const TZLBEntry& TZLBArchive::GetEntry(int index) const {
  if (index < 0 || index >= int(entries_.size())) Fail("Index out of bounds");
  return entries_[index];
}

int TZLBArchive::IndexOfEntry(const QString& entryName) const {
  // Drops the drive, as Named does: C:\Data\A.XML is looked up as \Data\A.XML. Without a colon
  // indexOf gives -1 and the whole name stays.
  const QString key = SavePaths ? entryName.mid(entryName.indexOf(':') + 1) : entryName;
  // EntryCount fails when no archive is open, and AddStream relies on that too.
  for (int index = 0; index < EntryCount(); ++index) {
    if (key.compare(entries_[index].Path + entries_[index].Name, Qt::CaseInsensitive) == 0) return index;
  }
  return -1;
}

/// Name and path as the registry can hold them.
TZLBEntry TZLBArchive::Named(const QString& entryName) const {
  // Goes to Windows-1252 and back, so that the cut at 255 counts bytes and the entry looks as it
  // will when it is read again.
  const auto held = [](const QString& text) { return FromWindows1252(ToWindows1252(text).left(kLongestText)); };
  const auto name = std::max(entryName.lastIndexOf('/'), entryName.lastIndexOf('\\')) + 1;
  const QString folder = SavePaths ? entryName.left(name) : QString();
  return {.Name = held(entryName.mid(name)), .Path = held(folder.mid(folder.indexOf(':') + 1))};
}

void TZLBArchive::AddStream(const QString& entryName, const QByteArray& source) {
  TZLBEntry entry = Named(entryName);
  if (IndexOfEntry(entry.Path + entry.Name) >= 0) Fail("File already exists");
  // Read refuses larger entries, and DataOffset has only 32 bits.
  if (source.size() > kMostBytes || data_.size() + source.size() > std::numeric_limits<qint32>::max()) {
    Fail("The archive would become too large.");
  }
  const QByteArray deflated = Deflate(source, CompressionLevel, Step("Updating " + entryName, source.size()));
  // Deflating can lengthen: an empty source becomes a few bytes, so it is stored as it is.
  entry.Stored = deflated.size() >= source.size();
  const QByteArray& stored = entry.Stored ? source : deflated;
  entry.Level = entry.Stored ? fcNone : CompressionLevel;
  entry.OriginalSize = qint32(source.size());
  entry.StoredSize = qint32(stored.size());
  entry.DataOffset = qint32(data_.size());
  entry.CRC = StreamCRC(source);

  // A copy, so that entries_ is unchanged if saving fails.
  std::vector<TZLBEntry> entries = entries_;
  entries.push_back(entry);
  SaveFile(fileName_, WholeFile(data_ + stored, entries));
  // Passes a copy of the name, because OpenArchive first closes the archive and so clears
  // fileName_.
  OpenArchive(QString(fileName_));  // what counts is what can be read again
}

QByteArray TZLBArchive::WholeFile(const QByteArray& data, const std::vector<TZLBEntry>& entries) const {
  QByteArray records;
  for (const TZLBEntry& entry : entries) records += RecordOf(entry);
  const QByteArray registry = Deflate(records, CompressionLevel, Step("Writing archive registry", records.size()));
  const QByteArray body = data + registry;
  QByteArray trailer(Trailer::kSize, 0);
  PutNumber(trailer, Trailer::kArchiveCRC, StreamCRC(body));
  PutNumber(trailer, Trailer::kEntryCount, qint64(entries.size()));
  PutNumber(trailer, Trailer::kFormatNumber, 1);
  PutNumber(trailer, Trailer::kRegistrySize, registry.size());
  PutNumber(trailer, Trailer::kRegistryOffset, data.size());
  trailer[Trailer::kRegistryDeflated] = true;
  return body + trailer;
}

QByteArray TZLBArchive::ExtractToStream(int index) const {
  const TZLBEntry& entry = GetEntry(index);
  std::optional<QByteArray> bytes;
  if (entry.DataOffset >= 0 && entry.DataOffset <= data_.size()) {
    bytes = Read(QByteArrayView(data_).sliced(entry.DataOffset), entry.OriginalSize, !entry.Stored,
                 Step("Extracting " + entry.Name, entry.OriginalSize));
  }
  if (!bytes) Fail(QString("File (%1) is corrupt").arg(index));
  if (CheckCRC && StreamCRC(*bytes) != entry.CRC) Fail(QString("File (%1) failed CRC check").arg(index));
  Finished();
  return *bytes;
}

QByteArray TZLBArchive::ExtractByName(const QString& entryName) const {
  const int index = IndexOfEntry(entryName);
  if (index < 0) Fail("File not found in archive");
  return ExtractToStream(index);
}

void TZLBArchive::RequireOpen() const {
  if (fileName_.isEmpty()) Fail("No archive is currently open");
}

TZLBArchive::Done TZLBArchive::Step(const QString& text, qint64 total) const {
  // Says nothing for a total of 0, which would divide by zero; 4,096 of 10,000 bytes give 41. The
  // function holds this object's pointer, so it mustn't outlive the archive.
  return [this, text, total](qint64 done) {
    if (OnProgress && total > 0) OnProgress(text, int(std::nearbyint(100.0 * double(done) / double(total))));
  };
}

void TZLBArchive::Finished() const {
  if (OnProgress) OnProgress(fileName_, 0);
}
