/*
 * Pins down the byte layout of an archive and the errors that the class gives, working on real
 * files in a temporary folder. Each test starts with an open archive that holds one short entry.
 * Some tests go on with that object, others read the file back through a second one or overwrite
 * it with altered bytes and open it again.
 */
#include <gtest/gtest.h>
#include <zlib.h>

#include "briefcase/archive/zlb_archive.h"
#include "platform/files/save.h"
#include "tests/briefcase/briefcase_fixture.h"

namespace {

struct Archive : testing::Test {
  QTemporaryDir folder;
  QString path = folder.filePath("a.PTB");
  TZLBArchive archive;

  Archive() {
    archive.CreateArchive(path);
    archive.AddStream("C:\\out\\greeting.txt", "hello");
  }
};

TEST_F(Archive, StoresWhatDeflatingCannotShrink) {
  // The file is the entries' data, then the list of entries, then a trailer of 36 bytes. With
  // "hello" as the only data, the list takes what is left after 5 and 36 bytes.
  const QByteArray file = BytesOf(path), trailer = file.right(36);
  EXPECT_TRUE(file.startsWith("hello"));
  EXPECT_EQ(trailer.mid(4, 8).toHex(), "0100000001000000") << "one entry, format 1";
  EXPECT_EQ(qFromLittleEndian<qint32>(trailer.constData() + 12), file.size() - 5 - 36);
  // Bytes 16 to 19 hold 5, the length of the data and so the place where the list starts. Byte 20
  // is a flag, and the other 15 bytes are zero.
  EXPECT_EQ(trailer.mid(16), QByteArray::fromHex("0500000001").leftJustified(20, 0));
  const TZLBEntry& entry = archive.GetEntry(0);
  EXPECT_EQ(entry.Path + entry.Name, "greeting.txt");
  EXPECT_EQ(entry.CRC, 0x3610A686u);
  EXPECT_TRUE(entry.Stored);
  EXPECT_EQ(entry.Level, fcNone);
}

TEST_F(Archive, KeepsEarlierEntriesAndFindsThemByName) {
  QByteArray text;
  for (int line = 0; line < 20000; ++line) text += QByteArray::number(line * line) + '\n';
  // Set after greeting.txt went in, so only the later entries keep their folder. The drive is
  // dropped: the entry is found as \out\squares.txt, and squares.txt alone finds nothing.
  archive.SavePaths = true;
  archive.AddStream("C:\\out\\squares.txt", text);
  archive.AddStream("empty", {});
  EXPECT_LT(BytesOf(path).size(), text.size() / 2);

  TZLBArchive other;
  QList<std::pair<QString, int>> reports;
  other.CheckCRC = true;
  ASSERT_TRUE(other.OpenArchive(path));
  EXPECT_EQ(other.ExtractByName("GREETING.TXT"), "hello");
  EXPECT_EQ(other.ExtractByName("empty"), "");
  other.OnProgress = [&](const QString& step, int percent) { reports.emplaceBack(step, percent); };
  EXPECT_EQ(other.ExtractByName("\\out\\squares.txt"), text);
  EXPECT_EQ(reports.last(2), (decltype(reports){{"Extracting squares.txt", 100}, {path, 0}}));
  EXPECT_EQ(ErrorOf([&] { other.ExtractByName("squares.txt"); }), "File not found in archive");
}

TEST_F(Archive, SaysWhatItCannotDo) {
  const QByteArray before = BytesOf(path);
  EXPECT_EQ(ErrorOf([&] { archive.AddStream("Greeting.txt", "again"); }), "File already exists");
  EXPECT_EQ(ErrorOf([&] { archive.ExtractToStream(1); }), "Index out of bounds");
  EXPECT_EQ(ErrorOf([&] { archive.CreateArchive(path); }), "File already exists");
  // The failed CreateArchive above has closed the archive that was open, so nothing can be added,
  // and the file on disk keeps its bytes.
  EXPECT_EQ(ErrorOf([&] { archive.AddStream("other", "text"); }), "No archive is currently open");
  EXPECT_EQ(BytesOf(path), before);
  EXPECT_EQ(ErrorOf([&] { archive.OpenArchive(path + "x"); }), "Archive file not found");
  // A missing folder goes unnoticed here; the error comes with the first entry that has to be
  // written.
  archive.CreateArchive(folder.filePath("gone/b.PTB"));
  EXPECT_NE(ErrorOf([&] { archive.AddStream("other", "text"); }), "");
}

TEST_F(Archive, NeitherTakesNorUnpacksMoreThanAClientCanBe) {
  const QByteArray zeros(532 * 40'000, 0);
  EXPECT_EQ(ErrorOf([&] { archive.AddStream("zeros", zeros); }), "The archive would become too large.");

  // The same zeros as the registry of 40,000 entries.
  const QByteArray body = qCompress(zeros).mid(4);
  // qCompress puts four bytes of length before the zlib stream, which are cut off above. The
  // checksum has to be right, or the file would be refused as corrupted before its size mattered.
  QByteArray trailer(36, 0);
  qToLittleEndian(quint32(crc32(0, reinterpret_cast<const Bytef*>(body.data()), uInt(body.size()))), trailer.data());
  qToLittleEndian(40'000, trailer.data() + 4);
  trailer[20] = true;
  SaveFile(path, body + trailer);
  EXPECT_EQ(ErrorOf([&] { archive.OpenArchive(path); }), "The archive unpacks to more than a client can be.");
}

TEST_F(Archive, BelievesNoDamagedFile) {
  const QByteArray sound = BytesOf(path);
  // Overwrites as many bytes as the hex text stands for: "48" at place 0 turns "hello" into
  // "Hello".
  const auto changed = [&](qsizetype place, const char* hex) {
    return QByteArray(sound).replace(place, strlen(hex) / 2, QByteArray::fromHex(hex));
  };
  const qsizetype trailer = sound.size() - 36;
  const char *corrupted = "The archive file appears to be corrupted", *unreadable = "Unable to read archive file list";
  // The checksum covers what stands before the trailer, so a changed count or offset gives the
  // second error. The numbers are little-endian: ffffff7f is 2,147,483,647, ffffffff is -1, and
  // f0ffff7f is 2,147,483,632, near enough to the limit for a sum with it to overflow.
  for (const auto& [bytes, error] : {std::pair(changed(0, "48"), corrupted),
                                     {sound.chopped(1), corrupted},
                                     {"short", corrupted},
                                     {changed(trailer + 4, "02"), unreadable},
                                     {changed(trailer + 4, "ffffff7f"), unreadable},
                                     {changed(trailer + 4, "ffffffff"), unreadable},
                                     {changed(trailer + 16, "f0ffff7f"), unreadable},
                                     {changed(trailer + 20, "00"), unreadable}}) {
    SaveFile(path, bytes);
    EXPECT_EQ(ErrorOf([&] { archive.OpenArchive(path); }), error) << bytes.right(36).toHex().constData();
    EXPECT_EQ(ErrorOf([&] { archive.EntryCount(); }), "No archive is currently open");
  }
}

}  // namespace
