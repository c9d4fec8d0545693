/*
 * Runs briefcases through export, import and the deletion of years on small databases. Pack
 * collects a client's rows, SaveBriefcase or SaveBriefcaseIn writes them, LoadBriefcase reads
 * them, and Unpack puts them in place of what is on file and returns a line for what it had to
 * change, cut or leave empty. Results are mostly compared as the sorted lines of OnFile, which
 * omit ACCID and RECID because an import draws these anew; tests about the numbers query them
 * directly. The waiter and the read-only flag belong to the whole process, so tests that set them
 * put them back through a scope guard.
 */
#include "briefcase/exchange/briefcase_file.h"
#include "briefcase/exchange/old_years.h"
#include "common/client_tables.h"
#include "platform/files/save.h"
#include "platform/tables/session_list.h"
#include "platform/tables/sql.h"
#include "platform/tables/table_file.h"
#include "tests/briefcase/briefcase_fixture.h"
#include "tests/support/colleague.h"

namespace {

struct Exchange : BriefcaseFixture {
  // Each call overwrites the same a.xml, so a test can import several texts in turn.
  QStringList Import(const QByteArray& text) {
    SaveFile(files.filePath("a.xml"), text);
    return Unpack(*database, LoadBriefcase(files.filePath("a.xml")));
  }
  // Gives the name that SaveBriefcaseIn settled on, which may carry a number such as "(2)".
  // Without years the briefcase holds all the client's years.
  QString Save(const QString& client, const QStringList& years = {}) {
    return QFileInfo(SaveBriefcaseIn(files.path(), Pack(*database, client, years))).fileName();
  }
};

/// The one column of a query's rows: "a, b".
QString Listed(Database& database, const QString& sql) {
  QStringList values;
  for (const auto rows = Select(database, sql); !rows->Eof(); rows->Next()) values << rows->Current().Get(0).Text();
  return values.join(", ");
}

// The file that is no table must not disturb the export, and the blanks after the reference must
// not count. The note is added after the export but before the comparison list is made, so it has
// to survive the import, while the changed GROSS and the year 2005 have to go. The file is renamed
// because an import must not depend on its name.
TEST_F(Exchange, BringsAClientBackAsHeWasAndLeavesTheRest) {
  SaveFile(folder + "/_QSQL1.DBF", "no table at all");
  for (const char* name : {"a.XML", "a.PTB"}) {
    SaveBriefcase(Pack(*database, "A123    "), files.filePath(name));
    database->Append("NOTES", {{"REF_NO", "A123"}, {"NOTE", name}});
    const QStringList before = OnFile("A123") + OnFile("A1234");
    Execute(*database, "UPDATE P_SALPEN SET GROSS = 5 WHERE REF_NO = 'A123'");
    database.AddClient("A123", "2005");
    const QString renamed = files.filePath(QString("other ") + name);
    QFile::rename(files.filePath(name), renamed);
    Unpack(*database, LoadBriefcase(renamed));
    EXPECT_EQ(OnFile("A123") + OnFile("A1234"), before) << name;
  }
  EXPECT_EQ(ErrorOf([&] { SaveBriefcase(Pack(*database, "A123"), files.filePath("other a.PTB")); }),
            "File already exists");
}

TEST_F(Exchange, CarriesTheDemonstrationPracticeIntoAnother) {
  const TestDatabase practice(TestDatabase::Demonstration);
  Execute(*practice, "DELETE FROM NOTES");
  const auto clients = ::Select(*practice, "SELECT REF_NO FROM GENINFO");
  ASSERT_GT(clients->RowCount(), 10);
  for (; !clients->Eof(); clients->Next()) {
    const QString client = clients->Text("REF_NO");
    EXPECT_EQ(Unpack(*database, LoadBriefcase(SaveBriefcaseIn(files.path(), Pack(*practice, client)))), QStringList());
    EXPECT_EQ(OnFile(client), RowsOnFile(*practice, client));
  }
  // The lines compared above leave out ACCID, so they would not show two clients sharing an
  // account number. This join finds such a pair.
  const char* foreignAccounts = "SELECT count(*) FROM TRADE T JOIN ACCINFO A USING (ACCID) WHERE T.REF_NO <> A.REF_NO";
  EXPECT_EQ(SelectValue(*database, foreignAccounts).Integer(), 0);
}

// Number 7 belongs to A1234, so B1's 7 has to become another one. The first import makes it 8, and
// the second has to pass over 8 as well and takes 9. Rows that shared a number still share one,
// across both tables, and a row without a number stays without, which the cast shows as 0.
TEST_F(Exchange, DrawsNumbersThatNobodyHas) {
  database->Append("FEDEDAYS", {{"REF_NO", "A1234"}, {"YEAR", "2003"}, {"RECID", 7}});
  const auto row = [](const QByteArray& number) {
    return "<Records><REF_NO>B1</REF_NO><YEAR>2003</YEAR><RECID>" + number + "</RECID></Records>";
  };
  for (int time = 0; time < 2; ++time) {
    Import("<PTBriefCase REFNO='B1  ' YEARS='2003'><fededays.dbf>" + row("7") + row("7") + row("") +
           "</fededays.dbf><FE_DED.DBF>" + row("7") + "</FE_DED.DBF></PTBriefCase>");
  }
  const auto numbers = [&](const QString& table) {
    return SelectValue(*database, "SELECT group_concat(CAST(RECID AS INT)) FROM " + table).Text();
  };
  EXPECT_EQ(numbers("FEDEDAYS"), "7,9,9,0");
  EXPECT_EQ(numbers("FE_DED"), "9");
}

TEST_F(Exchange, TakesOnlyTheRowsOfItsClientAndYears) {
  // The pattern keeps the lines that don't contain YEAR=2003, which is what the import must leave
  // alone.
  const QStringList others = OnFile("A123").filter(QRegularExpression("^(?!.*YEAR=2003)")) + OnFile("A1234");
  // The file names the years 2002 and 2003 but also brings a table that is not the client's,
  // another surname, a row of 2004 and a row of A1234. None of these may arrive.
  const QStringList refused = Import(
      "<PTBriefCase REFNO='A123' YEARS='2002,2003'><ACCESS.DBF><Records><USERID>EVE</USERID></Records></ACCESS.DBF>"
      "<GENINFO.DBF><Records><REF_NO>A123</REF_NO><SURNAME>Former</SURNAME></Records></GENINFO.DBF><P_SALPEN.DBF>"
      "<Records><REF_NO>A123</REF_NO><YEAR>2003</YEAR><EMPLOY>Caf\xe9</EMPLOY><GROSS>much</GROSS><X>1</X></Records>"
      "<Records><REF_NO>A123</REF_NO><YEAR>2004</YEAR></Records>"
      "<Records><REF_NO>A1234</REF_NO><YEAR>2003</YEAR></Records></P_SALPEN.DBF></PTBriefCase>");
  EXPECT_EQ(refused, QStringList("A123, P_SALPEN.DBF: GROSS can't hold \"much\""));
  QStringList after = OnFile("A123") + OnFile("A1234");
  // The former row of 2003 is replaced. GROSS stays empty and is reported, the unknown column X is
  // dropped without a word, and the single byte E9 is read as é.
  EXPECT_TRUE(after.removeOne("P_SALPEN REF_NO=A123 YEAR=2003 EMPLOY=Café"));
  EXPECT_EQ(after, others);
  EXPECT_EQ(SelectValue(*database, "SELECT count(*) FROM ACCESS WHERE USERID = 'EVE'").Integer(), 0);
}

TEST_F(Exchange, BringsNothingBackThatTheDatabaseCheckHasMended) {
  TestDatabase former;
  former.AddClient("B1", "2005",
                   {{"TRADE", {{"SELF", "SELF"}}}, {"P_CAR", {{"BIK", 9000}}}, {"P_CAR", {{"BIK", 500}}}});
  // Both cars lose their BIK, but as the two lines would be the same, it is reported once.
  EXPECT_EQ(Unpack(*database, Pack(*former, "B1")),
            QStringList("B1, 2005: BIK Motor Vehicle is set to 0: from 2005 the benefit is part of the pay"));
  EXPECT_EQ(Listed(*database, "SELECT SELF FROM TRADE WHERE REF_NO = 'B1'"), "Self");
  EXPECT_EQ(Listed(*database, "SELECT BIK FROM P_CAR"), "0, 0");
}

TEST_F(Exchange, NamesATextThatIsCut) {
  const QByteArray text = TextOf(Pack(*database, "A123")).toUtf8();
  const QByteArray longest((*database->ColumnsOf("P_SALPEN"))[database->ColumnsOf("P_SALPEN")->At("EMPLOY")].width,
                           'x');
  // The text fills the column to its full width. Blanks beyond it are no loss and give no line,
  // but one more letter does.
  EXPECT_EQ(Import(QByteArray(text).replace("Old Mill", longest + "  ")), QStringList());
  EXPECT_EQ(Import(QByteArray(text).replace("Old Mill", longest + "y")),
            QStringList("A123, P_SALPEN.DBF: EMPLOY was cut after \"" + longest + '"'));
}

// The first briefcase holds 2003 and 2004, the second 2004 with later changes, and the third names
// 2003 without having its rows. So 2003 must come from the first and 2004 from the second, and the
// 2005 of the other database must go.
TEST_F(Exchange, TakesEachYearFromTheLatestBriefcaseThatHoldsIt) {
  database->Append("TRADE", {{"REF_NO", "A123"}, {"YEAR", "2003"}, {"ACCID", 2}});
  database->Append("ROSDATA", {{"REF_NO", "A123"}, {"TAXYR", "2003"}});
  std::vector<Briefcase> briefcases;
  briefcases.push_back(Pack(*database, "A123"));
  const QStringList of2003 = OnFile("A123").filter("YEAR=2003");
  DeleteYears(*database, {"2003"});
  // Number 2 was the account of 2003 in the first briefcase and is now that of 2004 in the second.
  // Were the numbers matched across files, the two trades would end up sharing one account.
  Execute(*database, "UPDATE TRADE SET COMP_NAM = 'Later', ACCID = 2");
  Execute(*database, "UPDATE GENINFO SET ADDRESS = 'Cork'");
  const QStringList expected = OnFile("A123") + of2003;
  // Added after the expected lines were taken: a CARRY row alone doesn't make a briefcase the
  // holder of its year, or this one would displace the first.
  database->Append("CARRY", {{"REF_NO", "A123"}, {"YEAR", "2003"}, {"STATUS", false}});
  briefcases.push_back(Pack(*database, "A123"));
  briefcases.push_back(Pack(*database, "A123", {"2002", "2003"}));

  TestDatabase other;
  other.AddClient("A123", "2005");
  Unpack(*other, briefcases);
  // The expected lines are two sorted lists put together, so the order may differ.
  EXPECT_TRUE(std::ranges::is_permutation(RowsOnFile(*other, "A123"), expected));
  EXPECT_EQ(Listed(*other, "SELECT count(DISTINCT ACCID) FROM TRADE"), "2") << "each file counts for itself";
}

TEST_F(Exchange, AYearTakesItsAnswersForRosAndItsCarryAlong) {
  const TestDatabase other;
  for (const char* year : {"2003", "2004"}) {
    database->Append("ROSDATA", {{"REF_NO", "A123"}, {"TAXYR", year}, {"DOUBTDET", "ours"}});
    other->Append("ROSDATA", {{"REF_NO", "A123"}, {"TAXYR", year}, {"DOUBTDET", "theirs"}});
    database->Append("CARRY", {{"REF_NO", "A123"}, {"YEAR", year}, {"STATUS", true}});
  }
  const QString file = files.filePath(Save("A123", {"2003"}));
  Unpack(*other, LoadBriefcase(file));
  // ROSDATA has its year in TAXYR. Only the exported 2003 is replaced; the other database keeps
  // its own answers for 2004.
  EXPECT_EQ(Listed(*other, "SELECT DOUBTDET FROM ROSDATA ORDER BY TAXYR"), "ours, theirs");
  EXPECT_EQ(Listed(*other, "SELECT YEAR FROM CARRY"), "2003");
  // Deletion treats the two tables differently: the CARRY row goes with its year, but the answers
  // in ROSDATA stay.
  DeleteArchivedYears(*database, file);
  EXPECT_EQ(Listed(*database, "SELECT TAXYR FROM ROSDATA"), "2003, 2004");
  EXPECT_EQ(Listed(*database, "SELECT YEAR FROM CARRY"), "2004");
}

// These FEDEDAYS rows have neither client nor year and belong to a deduction through RECID alone.
// QUALDAY is 10 plus that number, so 10, 11 and 12 tell whose period is left.
TEST_F(Exchange, PeriodsAbroadWithoutClientFollowTheirDeduction) {
  for (const auto& [client, year, number] :
       {std::tuple("A123", "2003", 0), {"A123", "2004", 1}, {"A1234", "2003", 2}}) {
    database->Append("FE_DED", {{"REF_NO", client}, {"YEAR", year}, {"RECID", number}});
    database->Append("FEDEDAYS", {{"RECID", number}, {"QUALDAY", 10 + number}});
  }
  const char* const days = "SELECT QUALDAY FROM FEDEDAYS ORDER BY QUALDAY";
  const TestDatabase other;
  // B1 already has number 0 here, so the deduction of A123 needs a new one and its period has to
  // change along with it. Otherwise the join would name B1.
  other->Append("FE_DED", {{"REF_NO", "B1"}, {"YEAR", "2003"}, {"RECID", 0}});
  Unpack(*other, Pack(*database, "A123", {"2003"}));
  EXPECT_EQ(Listed(*other, "SELECT F.REF_NO FROM FEDEDAYS JOIN FE_DED F USING (RECID)"), "A123");
  EXPECT_EQ(Listed(*other, days), "10");

  // Importing into the same database must replace the periods, not double them.
  Unpack(*database, Pack(*database, "A123"));
  EXPECT_EQ(Listed(*database, days), "10, 11, 12");
  // The year goes for both clients, and with it the periods 10 and 12.
  DeleteYears(*database, {"2003"});
  EXPECT_EQ(Listed(*database, days), "11");
  // Empty text has to count as no client, just like a column that was never filled.
  Execute(*database, "UPDATE FEDEDAYS SET REF_NO = '', YEAR = ''");
  DeleteClientData(*database, "A123");
  EXPECT_EQ(Listed(*database, days), "");
}

TEST_F(Exchange, ExportsNothingInTheMiddleOfSomebodysChange) {
  // The lock is that of an open file, so another one in this process stands for another workstation.
  SessionList sessions(folder);
  Journal journal(folder, sessions);
  const JournalChange change(journal);
  // A waiter that returns false gives up at once, so Pack fails instead of waiting for a change
  // that lasts until the end of this test.
  Database::SetWaiter([](auto&, auto&) { return false; });
  const auto forget = qScopeGuard([] { Database::SetWaiter({}); });
  EXPECT_TRUE(ErrorOf([&] { Pack(*database, "A123"); }).startsWith("The tables are being changed by"));
}

TEST_F(Exchange, ChangesNothingWhenItFails) {
  // Packed before 2005 is added, so an import that went through after all would remove that year
  // and show in the comparison at the end.
  const Briefcase briefcase = Pack(*database, "A123");
  database.AddClient("A123", "2005");
  const QStringList before = OnFile("A123");
  for (const char* text :
       {"<PTBriefCase REFNO='A123'><GENINFO.DBF>", "<CTBriefCase REFNO='A123'/>", "<PTBriefCase/>"}) {
    EXPECT_EQ(ErrorOf([&] { Import(text); }), "This is not a Nimbra Briefcase file");
  }
  const QString none = "The briefcase holds nothing of client A123.";
  EXPECT_EQ(ErrorOf([&] { Import("<PTBriefCase REFNO='A123'/>"); }), none);
  // Rows without any column belong to nobody. With 60,000 of them the file passes the limit and
  // fails for lack of the client's rows; one more and the limit itself refuses it.
  for (const auto& [rows, error] :
       {std::pair(60'000, none), {60'001, "The briefcase has more rows than a client can have."}}) {
    const QByteArray table = "<TRADE.DBF>" + QByteArray("<a/>").repeated(rows) + "</TRADE.DBF>";
    EXPECT_EQ(ErrorOf([&] { Import("<PTBriefCase REFNO='A123'>" + table + "</PTBriefCase>"); }), error);
  }
  EXPECT_EQ(ErrorOf([&] { Import(TextOf(briefcase).toUtf8().replace("GENINFO", "LOST")); }),
            "The briefcase lacks the name and address (GENINFO) of client A123.");
  {
    // The block ends the colleague's hold on TRADE before the next case, which needs an error of
    // its own.
    const Colleague editing(folder, "TRADE");
    EXPECT_NE(ErrorOf([&] { Unpack(*database, briefcase); }), "");
  }
  database->Append("LOG", Row{{"CLIENT", "A123"}});
  {
    const Colleague hasHimOpen(folder, "LOG");
    EXPECT_TRUE(ErrorOf([&] { Unpack(*database, briefcase); }).startsWith("This Client is Currently Open"));
    EXPECT_TRUE(ErrorOf([&] { DeleteYears(*database, {"2003"}); }).startsWith("Client A123 is open on another"));
  }
  EXPECT_EQ(OnFile("A123"), before);
}

TEST_F(Exchange, MakesNoBriefcaseOfATableThatWasCutOff) {
  // The last 20 bytes are missing, so the table has less than its header promises. Pack must
  // refuse it, as a shortened export would pass for a complete one.
  QFile::resize(folder + "/P_SALPEN.DBF", QFileInfo(folder + "/P_SALPEN.DBF").size() - 20);
  EXPECT_TRUE(ErrorOf([&] { Pack(*database, "A123"); }).startsWith("Error (P_SALPEN.DBF)- "));
}

// A file gives way to a briefcase that holds at least as much. After 2003 is deleted, an export of
// all years has less than the file, so it gets a number; the same export again replaces its equal.
TEST_F(Exchange, ReplacesNoFileThatHoldsMore) {
  EXPECT_EQ(Save("A123", {"2003"}), "PTBriefCase-A123.XML");
  EXPECT_EQ(Save("A123", {"2003", "2004"}), "PTBriefCase-A123.XML");
  DeleteYears(*database, {"2003"});
  EXPECT_EQ(Save("A123"), "PTBriefCase-A123 (2).XML") << "all his years are fewer now";
  EXPECT_EQ(Save("A123"), "PTBriefCase-A123 (2).XML");
  EXPECT_EQ(Save("A-1"), "PTBriefCase-A-1.XML");
  // The slash can't stand in a file name and becomes a hyphen, which meets the file of client A-1.
  // Being another client's, that file is kept.
  EXPECT_EQ(Save("A/1"), "PTBriefCase-A-1 (2).XML");
}

TEST_F(Exchange, AnArchivedYearThatIsEnteredAnewReplacesNoFile) {
  const QString file = files.filePath(Save("A123", {"2003"}));
  DeleteArchivedYears(*database, file);
  // The year has rows again, but not the archived ones. Counting by years alone would replace the
  // only copy of "Old Mill".
  database->Append("P_UNTAX", {{"REF_NO", "A123"}, {"YEAR", "2003"}, {"INCOME", 5}});
  EXPECT_EQ(Save("A123", {"2003"}), "PTBriefCase-A123 (2).XML");
  // This export holds the new 2003 and also 2004, more than the numbered file, so it replaces that
  // one and still leaves the archive.
  EXPECT_EQ(Save("A123"), "PTBriefCase-A123 (2).XML");
  EXPECT_TRUE(BytesOf(file).contains("Old Mill"));
}

TEST_F(Exchange, WhoMayOnlyReadExportsButChangesNothing) {
  const QStringList before = OnFile("A123");
  Database::SetReadOnly(true);
  const auto end = qScopeGuard([] { Database::SetReadOnly(false); });
  const QString file = files.filePath(Save("A123", {"2003"}));
  EXPECT_EQ(ErrorOf([&] { Unpack(*database, LoadBriefcase(file)); }), kReadOnlySession);
  EXPECT_EQ(ErrorOf([&] { DeleteArchivedYears(*database, file); }), kReadOnlySession);
  EXPECT_EQ(ErrorOf([&] { DeleteYears(*database, {"2003"}); }), kReadOnlySession);
  EXPECT_EQ(OnFile("A123"), before);
}

// The new row is not in the file, so deleting the year would lose it. The whole deletion is
// refused, not just that of the one row.
TEST_F(Exchange, DeletesNothingThatWasEnteredAfterTheFileWasSaved) {
  const QString file = files.filePath(Save("A123", {"2003"}));
  database->Append("P_UNTAX", {{"REF_NO", "A123"}, {"YEAR", "2003"}, {"INCOME", 5}});
  const QStringList before = OnFile("A123");
  EXPECT_NE(ErrorOf([&] { DeleteArchivedYears(*database, file); }), "");
  EXPECT_EQ(OnFile("A123"), before);
}

}  // namespace
