/*
 * Runs the data scan on whole practices and checks what it repairs, what it leaves alone and what
 * it logs. Tests on the demonstration practice compare cells, taxes or files from before the scan
 * with those after it; the others add a few rows or files to the fixture's practice, each made to
 * bring about one effect. A test first puts the data in an old, damaged or incomplete state, then
 * calls RunScan, which answers the tables that failed and starts the log afresh, and then reads
 * tables and log. Some scan again to show that nothing more changes.
 */
#include "common/schema.h"
#include "common/tsv.h"
#include "computation/tax_computation.h"
#include "computation/tax_situation.h"
#include "platform/files/ini.h"
#include "tests/utilities/scan_fixture.h"
#include "utilities/datacheck/restructure_text.h"

namespace {

const QStringList kNone;

struct ScanOfDemonstration : ScanFixture {
  using Cells = std::map<QString, Value>;

  ScanOfDemonstration() : ScanFixture(TestDatabase::Demonstration) {}

  /// By "TRADE 3 COMP_NAM".
  Cells AllCells() const {
    Cells cells;
    for (const QString& table : database->Tables()) {
      int number = 0;
      EachRow(*database, table, [&](const Row& row) {
        // Rows are numbered from 1 in the order they are read, so a deleted row shifts all that
        // follow it, and ChangedSince then reports their cells too.
        const QString name = QString("%1 %2 ").arg(table).arg(++number);
        for (const Column& column : row.TheColumns()->All()) cells[name + column.name] = row.Get(column.name);
      });
    }
    return cells;
  }
  /// The cells that are gone or differ, but for blanks that became 0 or False.
  QStringList ChangedSince(const Cells& before) const {
    // Only cells that existed before are looked up, so columns and tables that the scan adds don't
    // count as changes.
    const Cells now = AllCells();
    QStringList changed;
    for (const auto& [name, value] : before) {
      const auto cell = now.find(name);
      // This works one way only: a blank may become 0 or False, but a 0 that becomes blank is a
      // change.
      const bool isKept = cell != now.end() &&
                          (cell->second == value || (value.IsEmpty() && (cell->second == 0 || cell->second == false)));
      if (!isKept) changed << name;
    }
    return changed;
  }
  std::vector<double> TaxOfAllYears() const {
    std::vector<double> taxes;
    // One balance for each row of MENU, that is for each client and year, computed from the tables
    // on disk.
    EachRow(*database, "MENU", [&](const Row& year) {
      taxes.push_back(ComputeTax(GatherTaxSituation({year.Text("REF_NO"), year.Text("YEAR"), folder})).balance);
    });
    return taxes;
  }
};

TEST_F(ScanOfDemonstration, ASoundPracticeKeepsAllItHadAndASecondScanChangesNothing) {
  ticked << "cbInvalidDates";
  const Cells before = AllCells();
  const std::vector<double> taxes = TaxOfAllYears();
  EXPECT_EQ(RunScan(), kNone);
  EXPECT_EQ(ChangedSince(before).join(", "), "");
  // Compared without any tolerance, since equal data must give equal sums.
  EXPECT_EQ(TaxOfAllYears(), taxes);
  EXPECT_EQ(log.lines.filter("ERROR") + log.lines.filter("Table: "), kNone);
  EXPECT_FALSE(Logged("0 Found."));

  const QStringList files = Files();
  EXPECT_EQ(RunScan(), kNone);
  EXPECT_EQ(Files(), files);
  // The log now holds the second scan only.
  EXPECT_EQ(log.lines.count("0 Found."), 2);
  EXPECT_GT(log.lines.filter("Adding Field").size(), 300);
  // The two lists are equal only if each attempt to add a field found it there already.
  EXPECT_EQ(log.lines.filter("Adding Field"), log.lines.filter(" ... Error: Field Existed"));
  EXPECT_EQ(log.lines.filter("Altering Field"), log.lines.filter("... ... Field Amended"));
  EXPECT_FALSE(Logged("Prelim Tax Updated") || Logged("CGT Updated"));
  const auto reference = Database::At(PathOf("cf-00-01/db"));
  for (const QString& table : Schema::Tables()) {
    // A table with a REF_NO column holds rows of clients, and the reference database must have
    // none of those.
    const bool isOfClients = reference->ColumnsOf(table)->Find("REF_NO") >= 0;
    EXPECT_TRUE(!isOfClients || CountRows(*reference, table) == 0) << qPrintable(table);
  }
}

TEST_F(ScanOfDemonstration, TablesOfTheOldestReleaseGetTodaysStructureWithAllTheirRows) {
  Add("ACCESS", {{"USERID", "MARY"}, {"PASSWORD", "old"}});
  database->Empty("P_CAR");
  Add("P_CAR", {{"REF_NO", "KELLY01"}, {"YEAR", "2005"}, {"N_MNTHS", 6}});
  database->Drop("SPORTS");
  std::map<QString, QStringList> added{{"MENU", {"RENT_PAY"}}};
  // The columns to take away come from the scan's own list of steps, so a new Add step is tested
  // here without a change to this test.
  for (const StructureStep& step : ReadStructureSteps()) {
    if (step.kind != StructureStep::Kind::Add) continue;
    for (const StructureStep::Field& field : step.fields) added[step.table] << field.column.name;
  }
  for (const auto& [table, columns] : added) MakeOlder(table, columns);
  MakeOlder("P_CAR", {}, {{"N_MNTHS", 'N', 2}});
  MakeOlder("ACCESS", {}, {{"PASSWORD", 'C', 15}});
  MakeOlder("ACCINFO", {}, {{"DETAILS", 'C', 200}});
  MakeOlder("GENINFO", {}, {{"ADDRESS", 'C', 20}});
  MakeOlder("GOV_ST", {}, {{"NAME", 'C', 25}});
  MakeOlder("ASSET_DB", {}, {{"COST", 'N', 12}, {"C_Y_CLAIM", 'N', 12}, {"SLCOST_WT", 'N', 12}});
  // Taken after the tables were made older, so that only the work of the scan is compared.
  const Cells before = AllCells();

  EXPECT_EQ(RunScan(), kNone);
  EXPECT_EQ(log.lines.filter("Table: "), kNone);
  // All other cells survive; this one is converted on purpose.
  EXPECT_EQ(ChangedSince(before).join(", "), "P_CAR 1 N_MNTHS");
  EXPECT_TRUE(Logged("Adding Field ...G_TYPE ... Field Added") && Logged("Update ASSET_DB set POST2001='N'"));
  EXPECT_EQ(log.lines.filter("ERROR: Table or index does not exist SPORTS.DBF. Table Copied from ").size(), 1);
  // Compares the order of the columns as well as their types.
  EXPECT_EQ(database->ColumnsOf("MENU")->All(), Schema::ColumnsOf("MENU")->All());
  EXPECT_TRUE(Values("ACCESS", "DB_RO").endsWith("False"));
  EXPECT_TRUE(Values("ASSET_DB", "POST2001").startsWith("N, N"));
  // Months become days: 6 * 365 / 12 = 182.5.
  EXPECT_EQ(Values("P_CAR", "N_MNTHS"), "182.5");

  // A second conversion would turn 182.5 into a larger number still, so the files have to stay the
  // same from here on.
  const QStringList files = Files();
  RunScan();
  EXPECT_EQ(Files(), files);
}

TEST_F(ScanOfDemonstration, DamagedTablesAreNamedAndLeftAsTheyAre) {
  Add("NOTES", Schema::RowOf("NOTES"));
  Add("ACCINFO", {{"DETAILS", "A long story"}});
  Put("SPORTS.DBF", "rubbish, and a good deal more of it than a header holds");
  // Only the first byte of the header differs; the rest of the table is intact.
  Put("GIFTS.DBF", QByteArray(Bytes("GIFTS.DBF")).replace(0, 1, "\x04"));
  // The header now promises more rows than the file holds.
  Put("TRADE.DBF", Bytes("TRADE.DBF").chopped(100));
  // The length stays right here, so only the contents of the last rows can give the damage away.
  Put("TAX1.DBF", Bytes("TAX1.DBF").chopped(1000) + QByteArray(1000, 'x'));
  // Just the first 512 bytes of the memo file remain, so the text of the row added above is lost.
  Put("ACCINFO.DBT", Bytes("ACCINFO.DBT").left(512));
  Put("P_SALPEN.DBF", QByteArray(Bytes("P_SALPEN.DBF")).replace(4, 1, "\x03"));  // the number of its rows
  QFile::remove(PathOf("NOTES.DBT"));
  // Shows that a sound table is still repaired in a scan that finds others damaged.
  Add("P_COVE", {{"YEAR", "2001p"}});
  // In alphabetical order, as the failures are compared with it item by item.
  const QStringList damaged{"ACCINFO.DBF", "GIFTS.DBF", "NOTES.DBF", "P_SALPEN.DBF",
                            "SPORTS.DBF",  "TAX1.DBF",  "TRADE.DBF"};
  QByteArrayList before;
  for (const QString& table : damaged) before << Bytes(table);

  EXPECT_EQ(RunScan(), damaged);
  for (const QString& table : damaged) {
    // Damaged tables must stay as they are to the last byte. takeFirst() relies on both loops
    // going through the same list.
    EXPECT_TRUE(Bytes(table) == before.takeFirst()) << qPrintable(table);
    EXPECT_EQ(log.lines.filter("ERROR: " + table).size(), 1) << qPrintable(table);
  }
  EXPECT_TRUE(Logged("GIFTS.DBF Level is 7"));
  EXPECT_FALSE(Values("P_COVE", "YEAR").contains("2001p"));
  EXPECT_FALSE(QFile::exists(PathOf("PRELIM.DLL"))) << "that update is still to be made";
}

TEST_F(ScanOfDemonstration, SectionsAreMarkedAnewOnceTheirMarksAreAllLost) {
  // Each row becomes one string of all its cells, so a comparison covers every mark and the order
  // of the rows.
  const auto marks = [this] {
    QStringList rows;
    EachRow(*database, "MENU", [&](const Row& row) {
      QStringList cells;
      for (const Column& column : row.TheColumns()->All()) cells << row.Text(column.name);
      rows << cells.join(' ');
    });
    return rows;
  };
  const QStringList before = marks();
  const QString line = QString("MENU.DBF had lost the marks of %1 years: they are made anew").arg(before.size());
  QFile::remove(PathOf("MENU.DBF"));
  EXPECT_EQ(RunScan(), kNone);
  EXPECT_EQ(marks(), before);
  EXPECT_TRUE(Logged(line));

  // Only one kind of mark is cleared. MENU still has its rows, so its marks are not all lost and
  // nothing may be made anew.
  RunSQL(folder, "UPDATE MENU SET CASE1_2 = 0");
  const QStringList unmarked = marks();
  RunScan();
  EXPECT_EQ(marks(), unmarked) << "a former program may have left one out on purpose";

  database->Empty("MENU");
  // KELLY01 still has rows in other tables, but without one in GENINFO it must get no marks.
  RunSQL(folder, "DELETE FROM GENINFO WHERE REF_NO = 'KELLY01'");
  Put("TRADE.DBF", Bytes("TRADE.DBF").chopped(100));
  EXPECT_EQ(RunScan(), QStringList("TRADE.DBF"));
  // TRADE can't be read at this point, and each year is still expected to have its mark. Three
  // years would read "1, 1, 1", which becomes "111".
  EXPECT_EQ(Values("MENU", "CASE1_2").remove(", "), QString(CountRows(*database, "MENU"), '1'));
  EXPECT_FALSE(Values("MENU", "REF_NO").contains("KELLY01"));
  EXPECT_TRUE(Values("MENU", "REF_NO").contains("BYRNE01"));
}

using Scanning = ScanFixture;

TEST_F(Scanning, OnlyWhatIsOnFileGetsAMark) {
  Add("GENINFO", {{"REF_NO", "NEW01"}});
  // A client with no more than a name and a marital status has no section to mark.
  Add("MAR_STAT", {{"REF_NO", "NEW01"}, {"YEAR", "2004"}});
  RunScan();
  EXPECT_EQ(CountRows(*database, "MENU"), 0);
  EXPECT_EQ(log.lines.filter("MENU.DBF had lost"), kNone);

  Add("C5CAPALL", {{"REF_NO", "NEW01"}, {"YEAR", "2004"}, {"LFWD", 900}});
  RunScan();
  EXPECT_EQ(Values("MENU", "CASE5"), "1") << "a loss on rents outlives its property";
}

TEST_F(Scanning, AChangeOfStructureLosesNothingOrIsNotMade) {
  MakeOlder("GENINFO", {}, {{"ADDRESS", 'C', 50}, {"ADDRESS2", 'C', 50}});
  // 31 characters are one too many for the new width of 30, so ADDRESS keeps its 50. ADDRESS2
  // starts equally wide, but "Cork" fits.
  Add("GENINFO", {{"ADDRESS", QString(31, 'a')}, {"ADDRESS2", "Cork"}});
  MakeOlder("TRADE", {}, {{"SHARE_PER", 'N', 8, 4}});
  // Two decimals would make 33.33 of this, so the column has to keep its four.
  Add("TRADE", {{"SHARE_PER", 33.3333}});
  MakeOlder("P_CAR", {}, {{"N_MNTHS", 'N', 4}});
  // 9999 months would be 304136.25 days. The 6 alone could be converted, but the table changes as
  // a whole or not at all, so both values stay.
  for (int months : {6, 9999}) Add("P_CAR", {{"N_MNTHS", months}});  // too many days for the new column
  MakeOlder("PEXPENSE", {"DESCRIPT"});
  MakeOlder("LEVY", {}, {{"PAID", 'C', 12}});

  // Only a change that failed counts as a failure. A column kept as it was for the sake of its
  // contents is merely logged.
  EXPECT_EQ(RunScan(), QStringList("P_CAR.DBF"));
  EXPECT_EQ(Values("P_CAR", "N_MNTHS"), "6, 9999");
  EXPECT_EQ(Values("GENINFO", "ADDRESS") + Values("TRADE", "SHARE_PER"), QString(31, 'a') + "33.3333");
  EXPECT_TRUE(Logged("Altering Field ADDRESS... ... Field Kept as C50: C30 is too narrow for what it holds"));
  EXPECT_TRUE(Logged("Altering Field DESCRIPT... ... Error: Field did not exist"));
  EXPECT_EQ(log.lines.filter("N_MNTHS..."), kNone) << "what failed isn't reported as done";
  // What still differs from the schema after the scan. ADDRESS2 is not in the list, as it could be
  // narrowed.
  EXPECT_EQ(
      log.lines.filter("Table: "),
      QStringList({"Table: GENINFO.DBF FieldName: ADDRESS mismatching SIZE 50(expected 30)",
                   "Table: LEVY.DBF FieldName: PAID mismatching DATATYPE", "Table: PEXPENSE.DBF missing field DESCRIPT",
                   "Table: P_CAR.DBF FieldName: N_MNTHS mismatching SIZE 4(expected 5.2)",
                   "Table: TRADE.DBF FieldName: SHARE_PER mismatching SIZE 8.4(expected 5.2)"}));
}

TEST_F(Scanning, RepairsRowsAndLeavesTheirNeighbours) {
  // All cases share one scan. A case without rows looks at another column of a table that an
  // earlier case has filled, so rows added to one case also change what the later ones on that
  // table expect.
  struct Case {
    const char* table;
    std::vector<Row> rows;
    const char* column;
    // The column's values in all rows of the table, joined by ", ". A blank leaves nothing between
    // its commas, so ", " stands for two blank rows.
    const char* after;
  };
  // The same date in two years: for 2001 it is moved to 31/10/2002, for 2002 it stays.
  const QDate late(2003, 1, 31);
  // From 2006 on the category is expected with "Irish " before it; the row of 2005 keeps the old
  // text.
  const QString paye = "Employment - Subject to PAYE tax";
  // Dates after 01/01/2050 go back a century, so 15/06/2099 becomes 15/06/1999, while 01/01/2050
  // itself stays; the year 100 becomes 2000. 29/02/2400 can't be moved, because 2300 is no leap
  // year: it stays and its table is reported, yet the row beside it is still repaired. Preliminary
  // years such as "2001p" are deleted from P_COVE but kept in CARRY. The 1200 paid by client A in
  // TAX1 turns up as a new row in TAXADMIN, whereas B already has a row there and keeps its 5.
  const Case cases[] = {
      {"GIFTS",
       {{{"DATE_DON", "15/06/2099"}, {"SPORTSB", true}},
        {{"DATE_DON", "31/12/2051"}},
        {{"G_TYPE", "G"}},
        {{"DATE_DON", "01/01/2050"}},
        {{"DATE_DON", QDate(100, 3, 4)}}},
       "DATE_DON",
       "15/06/1999, 31/12/1951, , 01/01/2050, 04/03/2000"},
      {"GIFTS", {}, "G_TYPE", "S, D, G, D, D"},
      {"SCHOOLS", {{{"DATE_DON", "29/02/2400"}}, {{"DATE_DON", "01/03/2099"}}}, "DATE_DON", "29/02/2400, 01/03/1999"},
      {"P_COVE", {{{"YEAR", "2001p"}}, {{"YEAR", "2001"}}, {{"YEAR", "2001p"}}, {{"YEAR", "00/00"}}}, "YEAR", "2001"},
      {"CARRY", {{{"YEAR", "2001p"}}}, "YEAR", "2001p"},
      {"STAT",
       {{{"YEAR", "2001"}, {"DAT2BRET", late}}, {{"YEAR", "2002"}, {"DAT2BRET", late}}},
       "DAT2BRET",
       "31/10/2002, 31/01/2003"},
      {"STAT", {}, "SUB_DATE", ", "},
      {"STAT", {}, "TAX_RET", "False, False"},
      {"COLLEG", {{{"TOWHOM", "Child"}}, {{"TOWHOM", "Spouse"}}, {{"SELF", "Spouse"}}}, "SELF", "Self, Spouse, Spouse"},
      {"FE_DED",
       {{{"EMPLOYER", "A"}},
        {{"EMPLOYER", "B"}, {"RECID", 7}},
        {{"EMPLOYER", "C"}},
        {{"REF_NO", "Z"}, {"YEAR", "2003"}, {"EMPLOYER", "D"}, {"RECID", 0}}},
       "RECID",
       "8, 7, 9, 10"},
      {"FEDEDAYS",
       {{{"EMPLOYER", "C"}},
        {{"EMPLOYER", "A"}},
        {{"EMPLOYER", "A"}, {"RECID", 7}},
        {{"RECID", 0}},
        {{"REF_NO", "Z"}, {"YEAR", "2003"}, {"RECID", 0}},
        {{"QUALDAY", 12}}},
       "RECID",
       "9, 8, 7, 10, 10, "},
      {"UKEXEMPT", {{{"SOURCE", "old"}}, {{"SOURCE", "old"}, {"SOURCE2", "new"}}}, "SOURCE2", "old, new"},
      {"P_SALPEN",
       {{{"YEAR", "2006"}, {"CATEG", paye}}, {{"YEAR", "2005"}, {"CATEG", paye}}},
       "CATEG",
       "Irish Employment - Subject to PAYE tax, Employment - Subject to PAYE tax"},
      {"TAX1",
       {{{"REF_NO", "A"}, {"YEAR", "2005"}, {"PTAX_PAID", 1200}, {"DATE_PRE", "31/10/2005"}},
        {{"REF_NO", "B"}, {"YEAR", "2005"}},
        {{"REF_NO", "C"}, {"YEAR", "2004"}}},
       "FIN_TAX",
       ", , "},
      {"TAXADMIN", {{{"REF_NO", "B"}, {"YEAR", "2005"}, {"PRELIM_P", 5}}}, "PRELIM_P", "5, 1200"},
      {"C5CAPALL", {{{"YEAR", "2005"}}}, "PY", ""},
      {"C5CAPALL", {}, "CY", "0"},
      {"TRADE", {{{"YEAR", "2003"}}}, "ADJPROF_01", ""},
      {"ASSET_DB", {{{"POST2001", "Y"}}}, "POST2001", "Y"},
      {"ASSET_DB", {}, "C_Y_CLAIM", ""},
      {"AP_MOTOR", {{{"FORM21", 250}}}, "FORM21", "250"},
      {"ACCESS", {{{"DB_RO", true}}, {{"DB_RO", false}}}, "DB_RO", "True, False"},
  };
  for (const Case& one : cases) {
    for (const Row& row : one.rows) Add(one.table, row);
  }
  ticked << "cbInvalidDates";
  EXPECT_EQ(RunScan(), QStringList("SCHOOLS.DBF"));
  // RECID shows how tables depend on each other. In FE_DED employer B has 7, so A, C and D get 8,
  // 9 and 10. The rows of FEDEDAYS follow: C gets 9, A gets 8, a 7 that is there stays, and a 0
  // becomes 10 as D's did. The row with neither employer nor number remains blank.
  for (const Case& one : cases) EXPECT_EQ(Values(one.table, one.column), one.after) << one.table << ' ' << one.column;
  EXPECT_TRUE(Logged("P_COVE.DBF 2 obsolete Preliminary records deleted "));
  EXPECT_TRUE(Logged("GIFTS.DBF DATE_DON OK") && Logged("error with SCHOOLS.DBF DATE_DON"));
  EXPECT_EQ(log.alerts, QStringList("error on SCHOOLS.DBF DATE_DON"));
  EXPECT_TRUE(Logged("Scanning STAT.DBF ... ...  2 Found (11 FIELDS, 2 RECORDS)"));
  // Looks at the raw bytes, because a row that is only marked as deleted would still be in the
  // file.
  EXPECT_FALSE(Bytes("P_COVE.DBF").contains("2001p")) << "packed";
}

TEST_F(Scanning, WithoutTicksOnlyWhatAlwaysRunsIsDoneAndNothingLogged) {
  Add("GIFTS", {{"YEAR", "2001p"}, {"DATE_DON", "15/06/2099"}});
  Add("STAT", {{"YEAR", "99/99"}});
  Add("VEMO", {{"A_COUNT", 3}});
  ticked.clear();
  RunScan();
  // Three results in one string: the date stays in 2099, SPORTSB stays blank instead of becoming
  // False, and the year 99/99 is gone from STAT even without ticks.
  EXPECT_EQ(Values("GIFTS", "DATE_DON") + Values("GIFTS", "SPORTSB") + Values("STAT", "YEAR"), "15/06/2099");
  EXPECT_EQ(log.lines, kNone);
}

TEST_F(Scanning, RenewsTheFiguresAndKeepsWhatIsThePracticesOwn) {
  // These lists are read while the tables are as the program made them, to tell its own figures
  // from the practice's later on.
  const QString rates = Values("LIA_PARA", "STAND_RATE"), items = Values("ACCEXTRA", "DESCRIP");
  const QString offices = Values("TAXINSP", "TI_CODE"), exchange = Values("D_REST", "EXCHANGE");
  MakeOlder("LIA_PARA", {"STAND_RATE"});
  database->Drop("CPI");
  // Read before AVC_NET is deleted, so the comparison below holds only if the scan puts that row
  // back.
  const QString cleared = Values("CFVALUES", "FIELD");
  RunSQL(database.Folder(), "DELETE FROM CFVALUES WHERE FIELD = 'AVC_NET'");
  for (const char* table : {"ACCEXTRA", "TAXINSP"}) database->Empty(table);
  // An item that the program also brings. Its description is to be renewed, but its code A01 and
  // the 25 are the practice's own and stay.
  Add("ACCEXTRA", {{"CD", "A01"}, {"DESCRIP", "Old"}, {"TBLNAME", "accinfo"}, {"FLDNAME", "GMS"}, {"DISALLOW", 25}});
  Add("ACCEXTRA", {{"CD", "OWN"}, {"DESCRIP", "Own"}, {"TBLNAME", "AP_ADD"}, {"FLDNAME", "OWN"}});
  // This mapping makes A03 a code in use, although no item has it.
  Add("APMAP", {{"EXTRACTCD", "A03"}, {"NOMINALCD", "4711"}});
  Add("SCHDEEXP", {{"YEAR", "2002"}, {"CATEGORY", "Airline Cabin Crews"}, {"AMT", 64}});
  Add("D_REST", {{"YEAR", "2005"}, {"COUNTRY", "SWEDEN"}, {"EXCHANGE", 9.28}});
  // The program has a figure for this country and year, so the 99 gives way; SWEDEN above is the
  // practice's own and is kept.
  Add("D_REST", {{"YEAR", "2005"}, {"COUNTRY", "Australia"}, {"EXCHANGE", 99}});
  Add("TAXINSP", {{"TI_CODE", "9"}});
  Add("DVNOTES", {{"CAPNOTE", "Ours"}});
  ChangeRows(*database, "MEMRATE", [](Row& row) { row.Set("M_X_RATE", 7); });
  Add("MENU", {{"REF_NO", "LEFTOVER"}});
  // A copy of MENU with a client in it, under names in another case than the scan's own; the
  // client must be gone from it afterwards.
  Put("CF-00-01/DB/menu.dbf", Bytes("MENU.DBF"));
  Put("CF-00-01/DB/SSA_RE~1.DBF", Bytes("VEMO.DBF"));

  EXPECT_EQ(RunScan(), kNone);
  EXPECT_EQ(Values("LIA_PARA", "STAND_RATE"), rates);
  EXPECT_GT(CountRows(*database, "CPI"), 300);
  EXPECT_EQ(Values("CFVALUES", "FIELD"), cleared);
  EXPECT_EQ(Values("ACCEXTRA", "DESCRIP"), items + ", Own");
  EXPECT_TRUE(Values("ACCEXTRA", "DISALLOW").startsWith("100, 25, 100"));
  // A01 and A03 are taken, so the program's first and third items get the new codes N1 and N2.
  EXPECT_TRUE(Values("ACCEXTRA", "CD").startsWith("N1, A01, N2, A04, ")) << "the practice's codes keep their meaning";
  EXPECT_TRUE(Values("SCHDEEXP", "AMT").endsWith(", 64"));
  EXPECT_EQ(Values("D_REST", "EXCHANGE"), exchange + ", 9.28");
  // The office that the practice had comes first, and the program's are added after it.
  EXPECT_EQ(Values("TAXINSP", "TI_CODE"), "9, " + offices);
  EXPECT_EQ(Values("DVNOTES", "CAPNOTE") + Values("MEMRATE", "M_X_RATE"), "Ours7");
  EXPECT_FALSE(Bytes("CF-00-01/DB/menu.dbf").contains("LEFTOVER"));
  EXPECT_EQ(log.lines.filter("SSA_RE~1.DBF Recreated empty by copying from ").size(), 1);
}

TEST_F(Scanning, LooksAfterTheFilesBesideTheTables) {
  const QStringList obsolete{"kestra2000.MDX", "GENINFO.~DB", "functio.dll", "_QSQL1.DBF", "cf-00-01/db/CASE4.DBF"};
  // None of these may be deleted: old.ndx is a folder despite its ending, and the two files in
  // ROS2005 differ in the case of theirs and must both be counted.
  for (const QString& name : obsolete + QStringList{"old.ndx/kept", "ROS2005/a.f11", "ROS2005/b.F11", "forms/A.doc"}) {
    Put(name);
  }
  // The update has to replace a form that is read-only, and leave it read-only.
  QFile::setPermissions(PathOf("forms/A.doc"), QFile::ReadOwner);
  for (const char* name : {"forms/update/a.doc", "forms/update/b.doc"}) Put(name, "new");
  for (int count = 1; count <= 40; ++count) Add("VEMO", {{"A_DATE", "01/02/2005"}, {"A_COUNT", count}});

  EXPECT_EQ(RunScan(), kNone);
  for (const QString& name : obsolete) EXPECT_FALSE(QFile::exists(PathOf(name))) << qPrintable(name);
  // "text" is the untouched file; then come the replaced form, found although a.doc and A.doc
  // differ in case, and the one that is new.
  EXPECT_EQ(Bytes("old.ndx/kept") + Bytes("forms/A.doc") + Bytes("forms/b.doc"), "textnewnew");
  EXPECT_FALSE(QFile::permissions(PathOf("forms/A.doc")) & QFile::WriteOwner);
  // R5C2 stands for the two files in ROS2005; the other folders have none.
  EXPECT_EQ(log.lines.mid(log.lines.indexOf("Form Attributes Set"), 5),
            QStringList({"Form Attributes Set", "RC0", "R3C0", "R4C0", "R5C2"}));
  EXPECT_EQ(IniFile("PT.INI").Read("FONT", "Lettfont"), "COURIER NEW");
  const QStringList peaks = log.lines.filter("01/02/2005,    ");
  // Of the 40 counts only the 30 highest are listed, from 40 down to 11.
  ASSERT_EQ(peaks.size(), 30);
  EXPECT_TRUE(peaks.first().endsWith(" 40") && peaks.last().endsWith(" 11"));
}

TEST(BlanksThatStay, AreColumnsOfTheSchema) {
  for (const QStringList& line : ReadTsv(":/schema/blanks.tsv")) {
    for (const QString& column : line[1].split(' ')) {
      // Find answers a negative place for an unknown column, so a misspelt or dropped name in the
      // list fails here. "*" is allowed in place of a name.
      EXPECT_TRUE(Schema::ColumnsOf(line[0])->Find(column) >= 0 || column == "*") << qPrintable(line[0] + ' ' + column);
    }
  }
}

}  // namespace
