/*
 * Creates small dBase tables in a temporary folder, changes them through the database or byte by
 * byte on disk, and checks which rows are read back and which changes are refused. Bytes and Write
 * go round the database to the raw files, and Rows gives a table as text after making the file
 * look at the disk anew. Many expected offsets and sums rest on the fixture's five rows, R1 to R5
 * with fees of 10 to 50.
 */
#include "platform/tables/table_file.h"

#include <gtest/gtest.h>

#include "platform/tables/database.h"
#include "platform/tables/view.h"
#include "tests/support/printing.h"

namespace {
struct TableFiles : testing::Test {
  QTemporaryDir folder;
  std::shared_ptr<Database> database = Database::At(folder.path());

  TableFiles() {
    database->Create("Clients", {{"REF_NO", 'C', 8}, {"FEE", 'N', 8, 2}, {"NOTE", 'M'}});
    for (int i = 1; i <= 5; ++i) database->Append("CLIENTS", {QString("R%1").arg(i), i * 10, "note"});
  }
  QByteArray Bytes(const QString& name) const {
    QFile file(folder.filePath(name));
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
  }
  void Write(const QString& name, const QByteArray& bytes) const {
    QFile file(folder.filePath(name));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(bytes);
  }
  // An index on no columns, searched with an empty key, lists the rows. Empty cells still get
  // their separator, hence the double and trailing blanks in the expected texts.
  QString Rows(const QString& table) const {
    const auto file = database->File(table);
    file->LookAnew();
    QStringList rows;
    for (int record : file->IndexOn({}).Find({})) {
      const Row row = file->Read(record);
      QStringList cells;
      for (int i = 0; i < row.TheColumns()->Count(); ++i) cells << row.Get(i).Text();
      rows << cells.join(' ');
    }
    return rows.join(", ");
  }
};
}  // namespace

TEST_F(TableFiles, DamagedOnesAreRefusedAndCutOffOnesReadAsFarAsTheyGo) {
  const QByteArray whole = Bytes("CLIENTS.DBF");
  // start is 129: a header of 32 bytes, 32 for each of three columns and one end mark. size is 27:
  // the mark for deleted rows and the widths 8, 8 and 10, the last for a memo's block number.
  const int start = 32 + 3 * 32 + 1, size = 1 + 8 + 8 + 10;
  const auto with = [&](int at, char byte) { return QByteArray(whole).replace(at, 1, &byte, 1); };
  // Byte 5 is the second byte of the row count, so 1 there turns 5 rows into 261. A first column
  // of 9 makes 28 bytes against a record size of 27. N and L differ in one bit, but a logical
  // isn't 8 wide.
  struct {
    const char* what;
    QByteArray bytes;
    int rows;  // -1: refused
  } const cases[] = {
      {"empty file", "", -1},
      {"cut off in the header", whole.left(20), -1},
      {"cut off in the columns", whole.left(70), -1},
      {"another kind of file", with(0, 'P'), -1},
      {"an unknown type of column", with(32 + 11, 'X'), -1},
      {"columns that don't fill the record", with(32 + 16, 9), -1},
      {"a number that one wrong bit makes a logical", with(32 + 32 + 11, 'L'), -1},
      {"no end of the columns", with(start - 1, 0x0C), -1},
      {"a record size of 0", with(10, 0), -1},
      {"cut off behind the columns", whole.left(start), 0},
      {"cut off in the third row", whole.left(start + 2 * size + 5), 2},
      {"more rows counted than there are", with(5, 1), 5},
      {"whole", whole, 5},
  };
  for (const auto& one : cases) {
    Write("DAMAGED.DBF", one.bytes);
    Write("DAMAGED.DBT", Bytes("CLIENTS.DBT"));
    // Stays -1 until the table has opened and been counted. The catch thus tells a refused table
    // from one that opens but refuses the new row.
    int rows = -1;
    try {
      View view(database, "DAMAGED");
      view.Open();
      rows = view.RowCount();
      view.Insert();
      view.Set("REF_NO", "NEW");
      view.Post();
      EXPECT_EQ(view.RowCount(), rows + 1) << one.what;
      EXPECT_EQ(view.Text("REF_NO"), "NEW") << one.what;
    } catch (const std::exception& error) {
      EXPECT_TRUE(QString(error.what()).contains(rows < 0 ? "DAMAGED.DBF" : "DAMAGED was cut off")) << error.what();
    }
    EXPECT_EQ(rows, one.rows) << one.what;
    QFile::remove(folder.filePath("DAMAGED.DBF"));
  }
}

TEST_F(TableFiles, ReadWhatOtherProgramsWrote) {
  // A dBase IV table in small letters with an index file, memos with a length, odd ways to say "empty".
  QByteArray header = Bytes("CLIENTS.DBF").left(32 + 3 * 32 + 1);
  header[0] = char(0x8B);
  header[4] = 4;
  header[28] = 1;
  const auto row = [](const char* refNo, const char* fee, const char* note) {
    return ' ' + QByteArray(refNo).leftJustified(8) + QByteArray(fee).rightJustified(8) +
           QByteArray(note).rightJustified(10);
  };
  // Read as empty: memo block 0, a number of asterisks, a block 9 beyond the two that the memo
  // file has, and a row of zero bytes.
  Write("old.dbf", header + row("A\xE9\x80", "1.5", "1") + row("B", "+2", "0000000000") + row("C", "********", "9") +
                       QByteArray(27, '\0').replace(0, 1, " ") + '\x1A');
  QByteArray memos(1024, '\0');
  memos[0] = 2;
  memos[21] = 2;  // blocks of 512
  // The length 0x12 is 18 and includes the 8 bytes before the text, which has 10 with its line
  // break.
  memos.replace(512, 18, QByteArray("\xFF\xFF\x08\0\x12\0\0\0line\r\nline", 18));
  Write("old.dbt", memos);
  EXPECT_EQ(Rows("OLD"), "Aé€ 1.5 line\nline, B 2 , C  ,   ");

  database->Append("Old", {"D", 4, QString("long ").repeated(300)});
  EXPECT_EQ(Bytes("old.dbf")[28], 0);  // nobody keeps the index file up
  EXPECT_EQ(Rows("OLD"), "Aé€ 1.5 line\nline, B 2 , C  ,   , D 4 " + QString("long ").repeated(300).trimmed());

  // Another program changes the file: what was read before no longer counts.
  QByteArray changed = Bytes("old.dbf");
  // The file keeps its length, so its size cannot give the change away.
  Write("old.dbf", changed.replace("D  ", "E  "));
  EXPECT_TRUE(Rows("OLD").contains(", E 4 long"));
}

TEST_F(TableFiles, AreReorganisedWithTheirData) {
  // This view stays open through Pack and Restructure and has to go on working with the new rows
  // and columns.
  View open(database, "CLIENTS");
  open.Open();
  open.Next();
  open.Delete();
  database->Pack("CLIENTS");
  EXPECT_EQ(database->File("CLIENTS")->RecordCount(), 4);
  open.First();
  EXPECT_EQ(open.RowCount(), 4);

  database->Restructure("CLIENTS",
                        {{"NAME", 'C', 12}, {"FEE", 'C', 5}, {"REF_NO", 'C', 2}, {"NOTE", 'M'}, {"PAID", 'L'}});
  // Columns are carried over by name: NAME and PAID are new and empty, which gives the blanks at
  // both ends, and the fees turn into text.
  EXPECT_EQ(Rows("CLIENTS"), " 10 R1 note ,  30 R3 note ,  40 R4 note ,  50 R5 note ");
  open.Last();
  open.Edit();
  open.Set("PAID", true);
  open.Post();
  EXPECT_EQ(open.Text("PAID"), "True");

  const auto briefcase = QTemporaryDir();
  const auto target = Database::At(briefcase.path());
  database->CopyTo("CLIENTS", *target);
  database->CopyTo("CLIENTS", *target, false, "BLANK");
  target->Create("FEES", {{"FEE", 'N', 8, 2}, {"OTHER", 'D'}});
  target->AppendFrom("FEES", *database, "CLIENTS");
  EXPECT_EQ(target->Tables().join(' '), "BLANK CLIENTS FEES");
  const auto sum = [&](const char* table) {
    View view(target, table);
    double sum = 0;
    for (view.Open(); !view.Eof(); view.Next()) sum += view.Number("FEE");
    return sum;
  };
  // 10 + 30 + 40 + 50, without the deleted R2.
  EXPECT_EQ(sum("CLIENTS"), 130);
  EXPECT_EQ(sum("BLANK"), 0);
  EXPECT_EQ(sum("FEES"), 130);

  database->Empty("CLIENTS");
  EXPECT_EQ(Rows("CLIENTS"), "");
  EXPECT_EQ(database->NextNumber("CLIENTS", "FEE"), 1);
  database->Drop("CLIENTS");
  EXPECT_FALSE(database->Has("CLIENTS"));
  EXPECT_FALSE(QFile::exists(folder.filePath("CLIENTS.DBT")));
}

TEST_F(TableFiles, OneThatWasCutOffRefusesEveryChange) {
  // 30 bytes take the last row of 27 and part of the one before, so three whole rows remain while
  // the header still counts five.
  const QByteArray cut = Bytes("CLIENTS.DBF").chopped(30);
  Write("CLIENTS.DBF", cut);
  EXPECT_EQ(Rows("CLIENTS"), "R1 10 note, R2 20 note, R3 30 note");
  EXPECT_THROW(database->Append("CLIENTS", {"R6", 60}), std::runtime_error);
  EXPECT_THROW(database->File("CLIENTS")->Delete(1), std::runtime_error);
  EXPECT_THROW(database->Pack("CLIENTS"), std::runtime_error);
  EXPECT_EQ(Bytes("CLIENTS.DBF"), cut);
}

TEST_F(TableFiles, RowsThatTheHeaderDoesNotCountAreNeitherOverwrittenNorPackedAway) {
  const QByteArray sound = Bytes("CLIENTS.DBF");
  // Byte 4 is the low byte of the row count. With 3 there, R4 lies just where the next appended
  // row would go.
  const auto counting = [&](char rows) { return QByteArray(sound).replace(4, 1, &rows, 1); };
  Write("CLIENTS.DBF", counting(3));
  EXPECT_EQ(Rows("CLIENTS"), "R1 10 note, R2 20 note, R3 30 note");
  EXPECT_THROW(database->Append("CLIENTS", {"R6", 60}), std::runtime_error);
  EXPECT_THROW(database->Pack("CLIENTS"), std::runtime_error);
  EXPECT_EQ(Bytes("CLIENTS.DBF"), counting(3));

  // What a killed program leaves, and one that packs without shortening the file.
  for (const QByteArray& harmless : {counting(4), sound + sound.right(100)}) {
    Write("CLIENTS.DBF", harmless);
    EXPECT_NO_THROW(database->Pack("CLIENTS"));
  }
}

TEST_F(TableFiles, AWrongNextBlockOfTheMemosIsRefused) {
  QByteArray memos = Bytes("CLIENTS.DBT");
  // The number is stored low byte first, so this adds 0x40 * 65536 = 4194304 blocks of 512, or 2
  // GiB. The file must not grow to that place.
  memos[2] = 0x40;
  Write("CLIENTS.DBT", memos);
  EXPECT_THROW(database->Append("CLIENTS", {"R6", 60, "note"}), std::runtime_error);
  EXPECT_EQ(QFileInfo(folder.filePath("CLIENTS.DBT")).size(), memos.size());
}

TEST_F(TableFiles, GiveTheSpaceOfMemosBack) {
  // The header takes the first block, which is not counted.
  const auto blocks = [&](const QString& name) { return Bytes(name).size() / 512 - 1; };
  const QString longText(600, 'x');
  const auto file = database->File("CLIENTS");
  Row row = file->Read(1);
  row.Set("NOTE", longText);
  file->Change(1, row, {2});
  for (int record : {2, 3, 4}) file->Delete(record);
  const QString left = "R1 10 " + longText + ", R5 50 note";

  for (int times = 0; times < 2; ++times) database->CopyTo("CLIENTS", *database, true, "COPY");
  database->Pack("CLIENTS");
  for (const QString table : {"CLIENTS", "COPY"}) {
    EXPECT_EQ(Rows(table), left);
    // Two blocks for the 600 characters and one for "note". COPY was written twice, so the second
    // copy must not add its memos to those of the first.
    EXPECT_EQ(blocks(table + ".DBT"), 3) << table.toStdString();
  }
  database->Append("CLIENTS", {"R6", 60, "new"});
  EXPECT_EQ(Rows("CLIENTS"), left + ", R6 60 new");
  database->Empty("CLIENTS");
  EXPECT_EQ(blocks("CLIENTS.DBT"), 0);
}

TEST_F(TableFiles, InCodePage850AreReadAndWrittenAsSuch) {
  QByteArray bytes = Bytes("CLIENTS.DBF");
  bytes[29] = 0x02;
  // Four bytes replace four, so the row keeps its width. In code page 850 0xA0 is á, 0x90 is É,
  // 0xE0 is Ó and 0x82 is é.
  Write("CLIENTS.DBF", bytes.replace("R1  ", "Se\xA0n"));
  database->Append("CLIENTS", {"Éire", 60, "Ó Sé"});
  database->Pack("CLIENTS");
  EXPECT_TRUE(Rows("CLIENTS").startsWith("Seán 10") && Rows("CLIENTS").endsWith("Éire 60 Ó Sé"));
  EXPECT_TRUE(Bytes("CLIENTS.DBF").contains("\x90ire"));
  EXPECT_TRUE(Bytes("CLIENTS.DBT").contains("\xE0 S\x82"));
}

TEST_F(TableFiles, ValuesThatNoRowCouldHaveFindNone) {
  database->Create("DATED", {{"REF_NO", 'C', 8}, {"SINCE", 'D'}});
  database->Append("DATED", Row{{"REF_NO", "R1234567"}});
  // Cut to the column's 8 characters, R1234567X would match the row; taken for an empty date,
  // "soon" would match its empty SINCE.
  for (const auto& [column, value] : {std::pair("REF_NO", "R1234567X"), {"SINCE", "soon"}}) {
    View view(database, "DATED");
    view.Restrict({{column, value}});
    view.Open();
    EXPECT_EQ(view.RowCount(), 0) << column;
    EXPECT_THROW(view.Insert(), std::runtime_error) << column;
  }
}

TEST_F(TableFiles, AnIndexFollowsRowsThatLeaveAKeyAndComeBack) {
  const auto file = database->File("CLIENTS");
  // The reference is fetched once, so the changes below have to reach this same index.
  const KeyIndex& index = file->IndexOn({"FEE"});
  const auto move = [&](int record, int fee) {
    Row row = file->Read(record);
    row.Set("FEE", fee);
    file->Change(record, row, {1});
  };
  for (int record = 1; record <= 5; ++record) move(record, 99);
  for (int record : {5, 2}) move(record, 1);
  EXPECT_EQ(index.Last(), 4);
  move(2, 99);
  for (int record : {1, 3}) file->Delete(record);
  // Key 1 has record 5. Under 99 record 2 has returned to its place between 1 and 3, not behind 4,
  // and the deletions leave 2 and 4.
  EXPECT_EQ(index.Find({}), std::vector({5, 2, 4}));
}
