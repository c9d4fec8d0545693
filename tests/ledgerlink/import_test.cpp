/*
 * Runs the link's window against a made-up accounts package and checks what an import leaves in
 * the client's tables. A test prepares the package's lists and books, opens the link, selects a
 * period and imports it, then compares the rows as text. Many tests import twice, because a
 * repeated import has to find its own rows again instead of adding new ones. The link is opened
 * anew after the lists change. Together the tests settle which trade on file takes a period, what
 * the user's own entries keep, and when nothing may be written.
 */
#include "platform/files/save.h"
#include "tests/ledgerlink/package_fixture.h"

namespace {

struct LinkImport : PackageFixture {
  // Sales are a credit of 5000 and depreciation a debit of 700; the tests build on both amounts.
  LinkImport() {
    Book("1000", -5000);
    Book("4000", 700);
    Map("SALES", "1000");
    Map("DEPR", "4000");
  }
};

TEST_F(LinkImport, MakesATradeThatItsWindowShowsAndBringsItUpToDate) {
  // Another client already has account number 7, so the new trade must get 8.
  Add("ACCINFO", {{"REF_NO", "OTHER"}, {"ACCID", 7}});
  OpenLink();
  EXPECT_EQ(ImportPeriod(), "Complete");
  EXPECT_EQ(Held("TRADE", "COMP_NAM SELF TYPE TRADE COMP_REF YR_BEGIN YEAR_END AD1 ACCID"),
            business + ",Self,Unknown,True,M001,01/01/2004,31/12/2004,14 Harbour Lane,8");
  EXPECT_EQ(MenuQuery().FieldByName("CASE1_2").Integer(), 2);

  // These are the user's own changes. The second import must keep them and still bring sales from
  // 5000 to 5100.
  Execute(*database, "update TRADE set TYPE = 'Joiner', SELF = 'Spouse'");
  Execute(*database, "update AP_ADD set AMORT = 9");
  Book("1000", -5100);
  EXPECT_EQ(ImportPeriod(), "Complete");
  EXPECT_EQ(Held("TRADE", "SELF TYPE"), "Spouse,Joiner");
  // Number 8 again shows that the accounts were updated in place.
  EXPECT_EQ(Held("ACCINFO", "ACCID TYPE SALES"), "8,2,5100");
  EXPECT_EQ(Held("AP_ADD", "COMP_NAM DEPR AMORT"), business + ",700,9");
  // A second row in either table would add a semicolon and the name once more.
  EXPECT_EQ(Held("AP_LESS", "COMP_NAM") + Held("AP_PROFI", "COMP_NAM"), business + business);

  Close();
  Open("TfrmCaseIandII");
  EXPECT_EQ(TextToNumber(Shown("ACCINFO.SALES").remove(',')), 5100);
}

/// It was carried forward, and expects them at the end of December.
TEST_F(LinkImport, AFirmTakesThePeriodOfItsAccountsUnlessItHasOthers) {
  // Two owners share the code M001, and both their trades must take the period. M002 has the same
  // name but another code, and keeps its dates.
  for (const char* owner : {"Self", "Spouse"}) AddBusiness({{"SELF", owner}, {"YR_BEGIN", QDate(2004, 1, 1)}});
  Add("TRADE", {{"SELF", "Self"}, {"COMP_NAM", business}, {"COMP_REF", "M002"}, {"YEAR_END", QDate(2004, 10, 31)}});
  // Has no condition and so moves all periods in the list; the one added further down must come
  // after it.
  Execute(*Lists(), "update ADS set STDATE = ?, ENDDATE = ?", {QDate(2003, 7, 1), QDate(2004, 6, 30)});
  OpenLink();
  const QString moved = "Self,M001,01/07/2003,30/06/2004;Spouse,M001,01/07/2003,30/06/2004;Self,M002,,31/10/2004";
  for (int time = 0; time < 2; ++time) {
    EXPECT_EQ(ImportPeriod("30/06/2004"), "Complete");
    EXPECT_EQ(Held("TRADE", "SELF COMP_REF YR_BEGIN YEAR_END"), moved);
  }
  // The trades of M001 now hold accounts to June, so a second period of 2004 gets a trade of its
  // own and leaves them alone.
  AddPeriod("ADS", "M001", 2004, books);
  OpenLink();
  EXPECT_EQ(ImportPeriod(), "Complete");
  EXPECT_EQ(Held("TRADE", "SELF COMP_REF YR_BEGIN YEAR_END"), moved + ";Self,M001,01/01/2004,31/12/2004");
}

/// Accounts to March were declared for the year before, and the carry forward left their date.
TEST_F(LinkImport, LastYearsAccountsMakeRoomForTheNewOnes) {
  const QDate old(2004, 3, 31), later(2005, 3, 31);
  Execute(*Lists(), "delete from ADS");
  for (const QDate one : {old, end, later})
    Lists()->Append("ADS", Row{{"CD", "M001"}, {"STDATE", one.addDays(-364)}, {"ENDDATE", one}, {"PATH", books}});
  // Starts afresh with one trade in each of two years, both ending on 31 March 2004. The earlier
  // one gets the code passed in, which decides whether that date counts as last year's accounts of
  // the same business. Answers the year ends left in the client's year.
  const auto import = [&](const char* codeOfLastYear, const std::vector<const char*>& periods) {
    database->Empty("TRADE");
    const Row trade{{"COMP_NAM", business}, {"COMP_REF", "M001"}, {"YEAR_END", old}};
    for (const char* year : {"2003", "2004"}) {
      Row one = trade;
      one.Set("YEAR", year);
      if (year != taxYear) one.Set("COMP_REF", codeOfLastYear);
      Add("TRADE", one);
    }
    OpenLink();
    for (const char* period : periods) EXPECT_EQ(ImportPeriod(period), "Complete");
    return Held("TRADE", "YEAR_END");
  };
  // The old date was declared the year before under the same code, so the new period takes over
  // the trade.
  EXPECT_EQ(import("M001", {"31/03/2005"}), "31/03/2005");
  EXPECT_EQ(import("M001", {"31/03/2004", "31/03/2005"}), "31/03/2005") << "picked by mistake";
  EXPECT_EQ(import("M001", {"31/12/2004"}), "31/12/2004");
  // Neither makes room here: both periods were imported, and both end in 2004.
  EXPECT_EQ(import("M001", {"31/03/2004", "31/12/2004"}), "31/03/2004;31/12/2004") << "two periods of 2004";
  EXPECT_EQ(import("M002", {"31/03/2005"}), "31/03/2004;31/03/2005") << "another business of that name";
}

/// Somebody with two trades is two clients of the package.
TEST_F(LinkImport, TheSecondOfTwoNamesakesHasItsCodeInItsNameAndKeepsIt) {
  // Three clients now share the name, counting the fixture's M001, while A100 has another. M009
  // has a period of 2003 alone.
  for (const char* code : {"M002", "M009"}) Lists()->Append("AClient", Row{{"CD", code}, {"NAME", business + " Ltd"}});
  Lists()->Append("AClient", Row{{"CD", "A100"}, {"NAME", "Aran Crafts"}});
  for (const char* code : {"M002", "A100"}) AddPeriod("ADS", code, 2004, books);
  AddPeriod("ADS", "M009", 2003, books);
  const auto import = [&] {
    OpenLink();
    const QTreeWidgetItem* client = GoTo("TVTrades", "M002");
    client->treeWidget()->setCurrentItem(client->child(0));
    Click("SpeedButton1");
    EXPECT_EQ(messages.Take().value(0), "Complete");
    return Held("TRADE", "COMP_NAM COMP_REF");
  };
  // The code on file decides. "typed" is unknown to the package and A100 has another name, so M002
  // takes over their trade. M009 and M001 are namesakes and keep theirs, even where the date
  // differs by a week, and M002 gets a second trade. Its name is cut to 20 characters to make room
  // for a blank and the code.
  for (const auto& [code, expected, isNamesakes] : {std::tuple("typed", end, false),
                                                    {"A100", end, false},
                                                    {"M009", end, true},
                                                    {"M001", end.addDays(7), true},
                                                    {"M001", end, true}}) {
    database->Empty("TRADE");
    Add("TRADE", {{"COMP_NAM", business}, {"COMP_REF", code}, {"YEAR_END", expected}});
    EXPECT_EQ(import(), isNamesakes ? business + ',' + code + ";Day's Kitchens & Joi M002,M002" : business + ",M002")
        << code;
  }
  const QString both = Held("TRADE", "COMP_NAM COMP_REF YEAR_END");
  import();
  EXPECT_EQ(Held("TRADE", "COMP_NAM COMP_REF YEAR_END"), both);
  // Puts both trades under the common name again and, the second time, moves the date of M002 too.
  // The code in the row must be enough to restore both.
  for (const QDate expected : {end, end.addDays(-31)}) {
    Execute(*database, "update TRADE set COMP_NAM = ?", {business});
    Execute(*database, "update TRADE set YEAR_END = ? where COMP_REF = 'M002'", {expected});
    import();
    EXPECT_EQ(Held("TRADE", "COMP_NAM COMP_REF YEAR_END"), both) << "both were on file under one name";
  }

  // The year after, the first has ended, and the accounts do on another day.
  Execute(*database, "delete from TRADE where COMP_REF = 'M001'");
  // The remaining trade is alone now and has another date, but is found by its code and keeps the
  // longer name.
  Execute(*database, "update TRADE set YEAR_END = ?", {end.addDays(-7)});
  EXPECT_EQ(import(), "Day's Kitchens & Joi M002,M002");
}

TEST_F(LinkImport, AddsUpGroupsForTheSelectedBusinessAndLeavesOthersAccountsAlone) {
  // The other client and this trade both use account number 1. The import must give the trade
  // number 2 and leave the other's sales at 3.
  Add("ACCINFO", {{"REF_NO", "OTHER"}, {"ACCID", 1}, {"SALES", 3}});
  AddBusiness({{"ACCID", 1}});
  Book("1001", -20);
  // A group is worth the sum of its members, not the balance stored with it, so -9999 must not
  // show up.
  Books()->Append("anomgp", Row{{"CD", "G10"}, {"BAL", -9999}});
  for (const char* member : {"1000", "1001"}) Books()->Append("ANOMDF", Row{{"GP", "G10"}, {"CD", member}});
  // NONE exists neither as an account nor as a group and adds nothing.
  for (const char* code : {"G10", "NONE"}) Map("SALES", code);
  Execute(*database, "update ACCEXTRA set DISALLOW = 0");
  OpenLink();
  TurnTo("TSMapNominalCodes");
  Click("SpeedButton3");
  EXPECT_EQ(messages.Take(), QStringList("Complete"));
  // 5000 for the account, then 5000 and 20 for the group, make 10020.
  EXPECT_EQ(Held("ACCINFO", "ACCID SALES"), "2,10020") << "1000 by itself and in the group";
  refNo = "OTHER";
  EXPECT_EQ(Held("ACCINFO", "SALES"), "3");
}

TEST_F(LinkImport, ChangesNoFigureUnlessItCanChangeAll) {
  OpenLink();
  // Puts 5000 and 700 on file, which must outlast all the failures below.
  ImportPeriod();
  const auto fails = [&](const char* why) {
    EXPECT_TRUE(ImportPeriod().startsWith("Cannot Transfer Nominal Amounts")) << why;
    EXPECT_EQ(Held("ACCINFO", "SALES") + ' ' + Held("AP_ADD", "DEPR"), "5000 700") << why;
  };
  // A good figure beside the bad one: if sales were written before depreciation failed, 1 would
  // stand in place of 5000.
  Book("1000", -1);
  Book("4000", 1e14);
  fails("the second figure is too long for its column");
  // Makes the figure short again, so that the missing column is the one cause left.
  Book("4000", 1);
  Books()->Restructure("anomcd", {{"CD", 'C', 12}, {"DESCRIP", 'C', 40}, {"DB", 'N', 18, 2}});
  fails("a column is missing");
  Books()->Restructure("anomcd", {{"CD", 'C', 12}, {"DESCRIP", 'C', 40}, {"DB", 'N', 18, 2}, {"CR", 'N', 18, 2}});
  QFile codes(Paths::Resolve(books + "/anomcd.dbf"));
  ASSERT_TRUE(codes.open(QFile::ReadOnly));
  const QByteArray sound = codes.readAll();
  codes.close();
  // Good and bad have the same length, which keeps the records aligned. The zero bytes need an
  // explicit length, as the literal would end at the first. The blank before 4000 is the mark by
  // which a dBase record counts as not deleted, and "x" is no valid mark.
  const std::pair<QByteArray, QByteArray> damages[] = {
      {"11.00", "*****"}, {"11.00", "1?.00"}, {"11.00", "1 .00"}, {"11.00", {"1\0\0\0\0", 5}}, {" 4000", "x4000"}};
  for (const auto& [good, bad] : damages) {
    // Starts from the sound bytes each time, so the damages don't add up.
    SaveFile(codes.fileName(), QByteArray(sound).replace(good, bad));
    fails(bad);
  }
  SaveFile(codes.fileName(), sound.chopped(20));
  fails("the ledger is cut off");
  QDir(books).removeRecursively();
  fails("no books");

  OpenLink();
  EXPECT_TRUE(messages.Take().join('|').startsWith("The Client MUST NOT be open in accounts Productions "));
}

TEST_F(LinkImport, LeavesNothingInThePackagesFoldersAndRefusesAPeriodWithoutDates) {
  Lists()->Append("ADS", Row{{"CD", "M001"}, {"ENDDATE", QDate(2003, 12, 31)}, {"PATH", books}});
  const QTemporaryDir theirs;
  // In the order in which the folder is listed, since the two are compared at the end. The table
  // of group members isn't copied, and the import must do without it.
  const QStringList tables{"ACLIENT.DBF", "ADS.DBF", "ANOMCD.DBF", "ANOMGP.DBF"};
  // Comes after the period without a beginning was added, so that this one gets the copied books
  // as well.
  Execute(*Lists(), "update ADS set PATH = ?", {theirs.path()});
  for (const QString& table : tables) {
    QFile::copy(table.startsWith("ANOM") ? books + '/' + table : package.filePath(table), theirs.filePath(table));
  }
  Settings::kAccountsFolder.Write(theirs.path());
  OpenLink();
  EXPECT_TRUE(ImportPeriod("31/12/2003").startsWith("The package lacks the beginning or the end"));
  EXPECT_EQ(Held("TRADE", "COMP_NAM"), "");
  EXPECT_EQ(ImportPeriod(), "Complete");
  EXPECT_EQ(QDir(theirs.path()).entryList(QDir::Files), tables);
}

TEST_F(LinkImport, SaysWhenLoansWithoutACodeMayBeWrong) {
  Map("CASHBANK", "BANK");
  OpenLink();
  const auto import = [&](double bank) {
    Book("BANK", bank);
    // "Complete" comes first; what remains is the warning, or nothing.
    return ImportPeriod().section('|', 1);
  };
  // With no code for loans, the overdraft becomes their whole figure of 500, and a repeat is no
  // cause for a warning.
  EXPECT_EQ(import(-500), "");
  EXPECT_EQ(import(-500), "");
  // The bank is in funds again, but nothing in the ledger can tell what the loans are now, so the
  // 500 stays and the user hears of it.
  EXPECT_TRUE(import(700).contains("they stay at 500.00"));
  Execute(*database, "update ACCINFO set LOANS = 9000");
  EXPECT_EQ(import(800), "");
  EXPECT_TRUE(import(-20).contains("the overdraft of 20.00 has replaced their 9000.00"));
  // With a code the ledger answers for the loans, even when it has no such account: they become 0
  // without a warning.
  Map("LOANS", "LOAN");
  EXPECT_EQ(import(700), "");
  EXPECT_EQ(Held("ACCINFO", "CASHBANK LOANS"), "700,0");
}

TEST_F(LinkImport, ListsEncipheredClientsAndSaysWhichKeyIsMissing) {
  // Once these tables exist they are listed instead of the older pair, so M001 disappears.
  MakeLists("aDataset", "AClntLst");
  Lists()->Append("AClntLst", {{"CD", "S1"}, {"NAME", "?2UCNhX5pLc+iB19fpw=="}, {"ADDR1", "Claddagh"}});
  AddPeriod("aDataset", "S1", 2004, "?2UCNhX5pLc+iB19fpw==");
  // The path in the list is enciphered like the name and is relative, so the books have to lie
  // under the test's folder by that name.
  QDir().rename(books, folder + "/Murphy & Sons");
  OpenLink();
  EXPECT_FALSE(GoTo("TVTrades", "M001")) << "the older tables";
  // The keys are asked for one after the other, and nothing is written until both are there.
  EXPECT_TRUE(ImportPeriod().endsWith("PT.INI, section [BRIX], after client_key="));
  EXPECT_EQ(Held("TRADE", "COMP_NAM"), "");
  Settings::kAccountsClientKey.Write("KEY");
  EXPECT_TRUE(ImportPeriod().endsWith("after path_key="));
  Settings::kAccountsPathKey.Write("KEY");
  EXPECT_EQ(ImportPeriod(), "Complete");
  EXPECT_EQ(Held("TRADE", "COMP_NAM AD1"), "Murphy & Sons,Claddagh");
}

TEST_F(LinkImport, MakesACompanyWithNumberedPeriodsInTheCorporationEdition) {
  const QTemporaryDir programs;
  for (const char* name : {"program", "rorivodu"}) QDir(programs.path()).mkdir(name);
  const auto companies = Database::At(programs.filePath("rorivodu"));
  for (const char* table : {"TRADE", "ACCINFO", "AP_ADD", "ACCEXTRA", "APMAP"}) database->CopyTo(table, *companies);
  companies->Create(
      "GENINFO",
      {{"REF_NO", 'C', 8}, {"COMP_NAM", 'C', 40}, {"ADDRESS", 'C', 30}, {"ADDRESS2", 'C', 30}, {"ADDRESS3", 'C', 30}});
  // As text "9" comes after "10"; the next period must be 11, so the years have to be compared as
  // numbers.
  for (const char* number : {"9", "10"}) companies->Append("TRADE", Row{{"REF_NO", "OTHER"}, {"YEAR", number}});
  SaveFile(programs.filePath("program/RORIVODU.EXE"), {});
  SaveFile(programs.filePath("program/CT.INI"), "[BRIX]\ndb_path=" + package.path().toUtf8());
  // From here on the link finds the corporation program and its settings beside this folder's
  // files.
  Paths::SetProgramFolder(programs.filePath("program"));
  // No client is selected, so the import has to make the company itself.
  session.CurrentRefNo = session.CurrentTaxYear = "";

  OpenLink();
  for (int time = 0; time < 2; ++time) EXPECT_EQ(ImportPeriod(), "Complete");
  const auto held = [&](const char* table, const QString& column) {
    // Joins the values of all rows, so a second row from the repeated import would show as a
    // comma.
    return SelectValue(*companies, "select group_concat(" + column + ") from " + table + " where REF_NO = 'M001'")
        .Text();
  };
  EXPECT_EQ(held("GENINFO", "COMP_NAM"), business + " Ltd");
  EXPECT_EQ(held("TRADE", "YEAR"), "11");
  EXPECT_EQ(held("ACCINFO", "YEAR || ' ' || cast(SALES as integer)"), "11 5000");
  EXPECT_EQ(Held("TRADE", "COMP_NAM"), "");
}

}  // namespace
