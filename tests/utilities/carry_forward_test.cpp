/*
 * Checks a whole run of the carry and its undo: who is carried, what stays untouched, and that a
 * run which fails or is killed changes nothing. CarryRun starts from an empty practice and adds
 * small clients, while CarryDemonstration takes the demonstration practice and compares all its
 * rows before and after.
 */
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "common/schema.h"
#include "common/settings.h"
#include "computation/tax_situation.h"
#include "platform/tables/sql.h"
#include "tests/utilities/carry_fixture.h"
#include "utilities/rollforward/client_years.h"

namespace {

const CarryYear kYear{"2005", "2006"};

struct CarryRun : CarryFixture {
  void AddTrader(const QString& refNo, const QString& year, const char* trade) {
    database.AddClient(refNo, year, {{"TRADE", {{"COMP_NAM", trade}}}});
  }
  QString Trades(const QString& refNo) const { return Values("TRADE", "COMP_NAM", refNo); }
  // Besides the clients, CARRY has rows under ALL and FIRSTRUN in the column REF_NO, and they are
  // read the same way.
  QString Status(const QString& refNo) const { return Values("CARRY", "STATUS", refNo); }
};

struct CarryDemonstration : CarryFixture {
  CarryDemonstration() : CarryFixture(TestDatabase::Demonstration) {}

  // An empty text means that the run ended without an error.
  QString ErrorOfRun(const CarryYear& year = kYear) {
    try {
      Carry(kAllClients, year);
    } catch (const std::exception& error) {
      return error.what();
    }
    return {};
  }
};

// The four clients stand for four situations: ANN has only the old year, BEN also has rows in the
// new one that don't count as entered data, CON has a trade of her own there, and DAN has no old
// year. A run for all clients carries ANN and BEN, and leaves CON and DAN as they are, without a
// status.
TEST_F(CarryRun, NobodyComesTwiceAndNothingThatWasEnteredGoes) {
  for (const char* client : {"ANN", "BEN", "CON"}) AddTrader(client, "2005", "Shop");
  database->Append("P_REST", {{"REF_NO", "BEN"}, {"YEAR", "2005"}, {"COUNTRY", "SPAIN"}});
  database.AddClient("BEN", "2006", {{"P_REST", {{"COUNTRY", "SPAIN"}, {"EXCHANGE", 2}}}});  // only looked at
  database->Append("LEVY", {{"REF_NO", "BEN"}, {"YEAR", "2006"}, {"PAID", 30}});
  AddTrader("CON", "2006", "New Shop");
  AddTrader("DAN", "2006", "Farm");
  Settings::SterlingRate("2003").Write("0.692");
  Carry(kAllClients);
  const std::tuple<const char*, const char*, const char*> kExpected[] = {
      {"ANN", "Shop", "True"}, {"BEN", "Shop", "True"}, {"CON", "New Shop", ""}, {"DAN", "Farm", ""}};
  for (const auto& [client, trades, status] : kExpected) {
    EXPECT_EQ(Trades(client) + '/' + Status(client), QString("%1/%2").arg(trades, status));
    // The product is 1 only if both tables have exactly one row for the client, so neither a
    // missing nor a doubled row gets through.
    EXPECT_EQ(RowsOf("MENU", client).size() * RowsOf("MAR_STAT", client).size(), 1u) << client;
  }
  // A single value in each table shows that BEN's rows of 2006 were neither doubled nor replaced
  // by the carry.
  EXPECT_EQ(Values("P_REST", "EXCHANGE", "BEN") + ' ' + Values("LEVY", "PAID", "BEN"), "2 30");
  EXPECT_TRUE(log.lines.contains("CON is left out: the client has data in 2006 already"));
  EXPECT_EQ(Settings::SterlingRate("2003").Text(), "0.692");

  // A client who is named is carried even with data in the new year: CON's "New Shop" gives way to
  // "Shop", and ANN is carried a second time.
  for (const char* client : {"CON", "ANN"}) {
    Carry(client);
    EXPECT_EQ(Trades(client) + '/' + Status(client), "Shop/True") << "replaced, whatever the status said";
  }
  EXPECT_EQ(Status("ALL") + Status("FIRSTRUN"), "TrueTrue");
}

TEST_F(CarryRun, AnUndoTakesOnlyThoseCarriedIntoThatYear) {
  for (const char* client : {"ANN", "BEN"}) AddTrader(client, "2005", "Shop");
  AddTrader("DAN", "2006", "Farm");
  // DAN was carried into 2005, not into 2006, so an undo for 2006 must leave his Farm alone even
  // when he is named.
  database->Append("CARRY", {{"YEAR", "2005"}, {"REF_NO", "DAN"}, {"STATUS", true}});
  database->Append("CFTABLES", Row{{"TABLENAME", "tax1.dbf"}});
  ASSERT_TRUE(QDir(folder).mkdir("PT.INI"));  // settings that can't be read, and that only a password needs
  Carry(kAllClients);
  for (const char* table : {"TAX1", "HEALTHEX"}) database->Append(table, {{"REF_NO", "ANN"}, {"YEAR", "2006"}});

  for (const char* client : {"ANN", "DAN"}) UndoCarryForward(*database, kYear, client, log);
  EXPECT_FALSE(ExistsInNewYear(*database, kYear, "ANN"));
  // TAX1 keeps its row although CFTABLES lists it, and such a row doesn't make the client exist in
  // the new year.
  EXPECT_EQ(RowsOf("TAX1", "ANN").size(), 1u);
  EXPECT_EQ(QStringList({Trades("BEN"), Trades("DAN"), Status("ANN")}), QStringList({"Shop", "Farm", "False"}));
  Carry("ANN");
  EXPECT_EQ(Trades("ANN"), "Shop");

  UndoCarryForward(*database, kYear, kAllClients, log);
  EXPECT_EQ(Trades("ANN") + Trades("BEN") + Trades("DAN"), "Farm");
  EXPECT_EQ(Status("FIRSTRUN") + Status("ALL") + Status("BEN"), "FalseFalse");
  EXPECT_EQ(Values("TRADE", "COMP_NAM", "BEN", "2005"), "Shop");
}

// The tables are taken from the schema, so a new one with REF_NO and YEAR fails here until it is
// either cleared with the year or added to the list below.
TEST_F(CarryRun, EveryTableOfAClientsYearIsClearedButWhatWasRecordedForIt) {
  QStringList kept;
  const QStringList cleared = TablesOfAYear(*database);
  for (const QString& table : Schema::Tables()) {
    const ColumnList columns = database->ColumnsOf(table);
    if (columns->Find("REF_NO") >= 0 && columns->Find("YEAR") >= 0 && !cleared.contains(table)) kept << table;
  }
  kept.sort();
  EXPECT_EQ(kept, QStringList({"CARRY", "LEVY", "P_CARRY", "QUERYREV", "STERLING", "TAX1", "TAXADMIN"}));
}

TEST_F(CarryDemonstration, TheNewYearsIncomeIsRemittedBenefitsAloneAndOtherYearsStay) {
  const QStringList before = Everything("2006");
  Carry(kAllClients);
  // Rows of other years, and tables without a year, must come out exactly as they went in.
  EXPECT_EQ(Everything("2006"), before);
  EXPECT_EQ(ClientsIn(*database, "MENU", "2006"), ClientsIn(*database, "MENU", "2005"));
  std::set<QString> sources;
  for (const QString& refNo : ClientsIn(*database, "MENU", "2006")) {
    for (const TaxItem& income : GatherTaxSituation({refNo, "2006", folder}).income) sources.insert(income.name);
  }
  EXPECT_EQ(sources, std::set<QString>{"Case III: remittances"});
  // The remittances that remain as a source of income have no amount of income in them.
  EXPECT_EQ(SelectValue(*database, "SELECT sum(INCOME) FROM REMIT WHERE YEAR = '2006'").Number(), 0) << "only benefits";
}

TEST_F(CarryDemonstration, AnErrorLeavesThePracticeAsItWas) {
  EXPECT_TRUE(ErrorOfRun({"2010", "2011"}).contains("2011 has no figures"));
  const struct {
    const char *table, *column, *value, *named;
  } kCases[] = {{"MENU", "NOSUCH", "0", "column NOSUCH of the table MENU"},
                {"MENU", "CASE5", "1+1", "column CASE5 of the table MENU"},
                {"MENU", "CASE5", "12345678", "CASE5"},  // only found when the row is written
                {"BTYPE", "DESC", "0", "Table: BTYPE.DBF has no REF_NO Field"}};
  // Each rule in CFVALUES is wrong in another way: an unknown column, a value that isn't a plain
  // number, one that doesn't fit the column, and a table without REF_NO. The error has to name the
  // culprit, so that the user can find the rule.
  for (const auto& one : kCases) {
    database->Append("CFVALUES",
                     {{"TABLE", one.table}, {"FIELD", one.column}, {"NEW_VALUE", one.value}, {"DATA_TYPE", "INTEGER"}});
    // The wrong rule is already in the table here, so it is part of both pictures and doesn't
    // count as a change.
    const QStringList before = Everything();
    const QString error = ErrorOfRun();
    EXPECT_TRUE(error.contains(one.named) && error.contains(one.table)) << error.toStdString();
    EXPECT_EQ(Everything(), before);
    // Without this the next case would stop at the rule of the one before.
    RunSQL(folder, "DELETE FROM CFVALUES WHERE \"TABLE\" = ? AND FIELD = ?", {one.table, one.column});
  }
}

TEST_F(CarryDemonstration, ARunThatIsKilledLeavesThePracticeAsItWas) {
  // The run has a copy of the folder: a forked process would share the locks of one that is open here.
  QTemporaryDir copy;
  for (const QFileInfo& file : QDir(folder).entryInfoList({"*.dbf", "*.dbt"}, QDir::Files)) {
    QFile::copy(file.filePath(), copy.filePath(file.fileName()));
  }
  const pid_t run = fork();
  if (run == 0) {
    // Only the child sets this, in its own copy of the log. SIGKILL can't be caught, so no
    // destructor gets a chance to roll anything back.
    log.heard = [](const QString& line) {
      if (line.contains("records from MENU.DBF")) raise(SIGKILL);
    };
    CarryForward(*Database::At(copy.path()), {"2004", "2005"}, "KELLY01", log);
    // _exit leaves out destructors and exit handlers: the child has copies of the parent's objects
    // and would remove the temporary folders under it.
    _exit(0);
  }
  int status = 0;
  waitpid(run, &status, 0);
  // A child that came to its end would show nothing about an interrupted run, so it must have died
  // by the signal.
  ASSERT_TRUE(WIFSIGNALED(status));
  // The original was never carried, so it still shows what the copy has to look like.
  EXPECT_EQ(Contents(copy.path()), Everything());
}

}  // namespace
