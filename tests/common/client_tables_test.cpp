/*
 * Checks that deleting a client takes exactly that client's rows out of the tables, and that a
 * deletion which fails leaves them in place. The rows are added first, then DeleteClientData runs,
 * and Count reads back by SQL what the database holds.
 */
#include "common/client_tables.h"

#include "platform/tables/sql.h"
#include "tests/support/client_fixture.h"

namespace {

struct DeletingAClient : ClientFixture {
  int Count(const QString& table, const QString& ref) {
    return SelectValue(*Database::At(folder), "SELECT count(*) FROM " + table + " WHERE REF_NO = ?", {ref}).Integer();
  }
};

}  // namespace

TEST_F(DeletingAClient, EmptiesEveryTable) {
  // CARRY is added by hand. A table listed twice would get its rows twice and miss the count of 2
  // below.
  const QStringList tables = ClientTables(*Database::At(folder)) + QStringList("CARRY");
  ASSERT_TRUE(tables.contains("GENINFO") && tables.contains("NOTES") && tables.contains("P_SALPEN"));
  for (const QString& table : tables) {
    // KELLY01 comes twice, so one deletion must take several rows. KELLY0 is the start of it and
    // KELLY012 begins with it, so a match on part of the reference would take too many.
    for (const char* ref : {"KELLY0", "KELLY01", "KELLY01", "KELLY012"}) database->Append(table, Row{{"REF_NO", ref}});
  }
  DeleteClientData(*Database::At(folder), "KELLY01");
  for (const QString& table : tables) {
    EXPECT_EQ(Count(table, "KELLY01"), 0) << table.toStdString();
    EXPECT_EQ(Count(table, "KELLY0") + Count(table, "KELLY012"), 2) << table.toStdString();
  }
}

TEST_F(DeletingAClient, LeavesEverythingWhenItFailsHalfway) {
  for (const char* table : {"ACCINFO", "GENINFO", "TRADE"}) Add(table, {});
  database->Append("NOTES", Row{{"NOTE", "Nobody's"}});
  // The note above has no reference and would match a blank one, so a blank reference must throw
  // before that row goes.
  EXPECT_THROW(DeleteClientData(*Database::At(folder), " "), std::runtime_error);
  EXPECT_EQ(Count("NOTES", ""), 1);

  // Throws from within the deletion once GENINFO is empty, so rows already deleted have to come
  // back.
  const auto failAfterGeninfo = [&] {
    if (Count("GENINFO", refNo) == 0) throw std::runtime_error("The disk is full");
  };
  EXPECT_THROW(DeleteClientData(*Database::At(folder), refNo, failAfterGeninfo), std::runtime_error);
  for (const char* table : {"ACCINFO", "GENINFO", "TRADE"}) EXPECT_EQ(Count(table, refNo), 1) << table;

  QFile damaged(folder + "/ZZZ.DBF");
  // The flush puts the text on disk while the file is still open, so the deletion meets a table
  // that it can't read.
  ASSERT_TRUE(damaged.open(QFile::WriteOnly) && damaged.write("no table") && damaged.flush());
  try {
    DeleteClientData(*Database::At(folder), refNo);
    ADD_FAILURE() << "Nobody knows whose rows that table holds";
  } catch (const std::exception& error) {
    EXPECT_TRUE(QString(error.what()).startsWith("Problem with ZZZ.DBF")) << error.what();
  }
  EXPECT_EQ(Count("GENINFO", refNo), 1);
}
