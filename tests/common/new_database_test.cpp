/*
 * Checks a newly created database and the helpers that fill it. The tests open its tables by their
 * tags, look up the figures of the tax years, and read back what is stored for demonstration
 * clients, an added client and the practice. Each test makes a database of its own, so rows that
 * one adds can't change the result of another.
 */
#include "common/new_database.h"

#include <gtest/gtest.h>

#include "common/last_year.h"
#include "common/orvo_query.h"
#include "common/schema.h"
#include "common/tax_years.h"
#include "platform/tables/view.h"
#include "tests/support/test_database.h"

TEST(NewDatabase, OpensEveryTableByEachOfItsTags) {
  const TestDatabase database(TestDatabase::Demonstration);
  for (const QString& table : Schema::Tables()) {
    for (QString tag : Schema::TagsOf(table)) {
      // A tag that ends in nn stands for one tag a year and can't be opened as it is. YEARnn, for
      // example, becomes YEAR04.
      if (tag.endsWith(u"nn")) tag.replace(tag.size() - 2, 2, u"04"_s);
      View view(Database::At(database.Folder()), table);
      view.SetIndex(tag);
      EXPECT_NO_THROW(view.Open()) << qPrintable(table + u' ' + tag);
    }
  }
}

TEST(NewDatabase, HoldsTheFiguresOfTheYearsAndTheirReferenceCopy) {
  const QTemporaryDir place;
  const QString folder = place.filePath(u"practice"_s);
  CreateDatabase(folder);
  for (const QString& part : {u""_s, u"/cf-00-01/db"_s}) {
    View figures(Database::At(folder + part), u"LIA_PARA"_s);
    figures.Open();
    // Locate puts the view on the row that Number then reads, so the test has to stop here if
    // there is none.
    ASSERT_TRUE(figures.Locate({{"YEAR", "2004"}}));
    EXPECT_EQ(figures.Number("STAND_RATE"), 0.2);
    EXPECT_EQ(Database::At(folder + part)->Tables(), Schema::Tables());
  }
  // A second creation in the same folder must throw and not replace what is there.
  EXPECT_THROW(CreateDatabase(folder), std::runtime_error);
}

TEST(NewDatabase, NoTableLacksTheFiguresOfTheLastYear) {
  const TestDatabase database;
  for (const char* table :
       {"NEW_DIRS", "LIA_PARA", "ALLSCHED", "BIK_PARA", "CAR_MILE", "CPI", "D_REST", "PRSI_PAR", "SCHDEEXP"}) {
    // An empty table leaves this at 0 and so fails the check below.
    int last = 0;
    for (const OrvoQueryPtr rows = OpenWholeTable(table, database.Folder()); !rows->Eof(); rows->Next()) {
      // CAR_MILE keeps its year in a column of another name.
      const char* column = QString(table) == "CAR_MILE" ? "TAXYR" : "YEAR";
      last = std::max(last, GetCalendarYearOfTaxYear(rows->FieldByName(column).Text()));
    }
    // The figures must reach one year past the last year of returns.
    EXPECT_EQ(last, kLastYearOfReturns + 1) << table;
  }

  // Ages are those on the last day of the tax year.
  for (const OrvoQueryPtr rows = OpenWholeTable("ALLSCHED", database.Folder()); !rows->Eof(); rows->Next()) {
    const Row& figures = rows->Current();
    const OrvoQueryPtr dates = OpenTableRows("TAXYEARS", {{"TAX_YEAR", figures.Text("YEAR")}}, database.Folder());
    EXPECT_EQ(figures.Date("AGE_TEST"), dates->Current().Date("END_DATE")) << qPrintable(figures.Text("YEAR"));
  }
}

TEST(NewDatabase, DemonstrationClientsTouchEverySection) {
  const TestDatabase database(TestDatabase::Demonstration);
  View menu(Database::At(database.Folder()), u"MENU"_s);
  menu.Open();
  for (const Column& column : menu.TheColumns()->All()) {
    bool isTouched = false;
    // One row whose text doesn't start with 0 is enough for a column.
    for (int row = 0; row < menu.RowCount(); ++row) isTouched |= !menu.RowAt(row).Text(column.name).startsWith(u'0');
    EXPECT_TRUE(isTouched) << qPrintable(column.name);
  }
}

TEST(NewDatabase, AddsAClientsYearAsTheWindowsLeaveIt) {
  TestDatabase database;
  database.AddClient(u"SMITH01"_s, u"2004"_s,
                     {{u"MAR_STAT"_s, {{"STAT", "Married"}, {"MAN_PAID", 500}}},
                      {u"DISPOSAL"_s, {{"TYPE", "Disposal"}, {"DAT_DIS", QDate(2004, 5, 1)}, {"AMOUNT", 3000}}}});
  // Expects a single row for the client and year, and returns a copy, which outlives the local
  // view.
  const auto rowOf = [&](const char* table) {
    View view(Database::At(database.Folder()), QString::fromLatin1(table));
    view.Restrict({{u"REF_NO"_s, u"SMITH01"_s}, {u"YEAR"_s, u"2004"_s}});
    view.Open();
    EXPECT_EQ(view.RowCount(), 1) << table;
    return view.RowAt(0);
  };
  EXPECT_EQ(rowOf("MAR_STAT").Text("STAT"), "Married");
  // TYPE_ASS and, below, SELF weren't given, so these values are filled in when the client is
  // added.
  EXPECT_EQ(rowOf("MAR_STAT").Text("TYPE_ASS"), "Single");
  EXPECT_EQ(rowOf("DISPOSAL").Text("SELF"), "Self");
  // 1,270 comes off the 3,000 of the disposal, which leaves 1,730.
  EXPECT_EQ(rowOf("CGT_SUM").Number("NETGAIN_S"), 1730);
  // The sections with entries are marked 2, and SCH_F, which has none, stays at 0.
  EXPECT_EQ(rowOf("MENU").Integer("CHAR_ASSET"), 2);
  EXPECT_EQ(rowOf("MENU").Integer("MAINTPAY"), 2);
  EXPECT_EQ(rowOf("MENU").Integer("SCH_F"), 0);
}

TEST(NewDatabase, NamesThePracticeOnceAndKeepsWhatIsNotGiven) {
  const TestDatabase database;
  NamePractice(database.Folder(), u"Egan & Co"_s, u"111A"_s);
  // Without a name only the TAIN changes: the row is updated, the name stays and no second row
  // appears.
  NamePractice(database.Folder(), {}, u"222B"_s);
  // A refused call must store nothing, so the new name mustn't show up below either.
  EXPECT_THROW(NamePractice(database.Folder(), u"Other"_s, u"123456789"_s), std::runtime_error);
  View practice(Database::At(database.Folder()), u"PRACTICE"_s);
  practice.Open();
  EXPECT_EQ(practice.RowCount(), 1);
  EXPECT_EQ(practice.Text("PRACTICE") + practice.Text("TAIN"), "Egan & Co222B");
}
