/*
 * Checks that two clients of one name keep their accounts and losses apart, whichever is imported
 * first. The fixture gives each its own books with different amounts, so that a mixed-up trade
 * shows at once. A test lays out trades as they might be on file, imports one or both clients, and
 * compares a short summary of the trades or what the user was told. Code, date and name on file
 * all play a part in finding a client's trade.
 */
#include "tests/ledgerlink/package_fixture.h"

namespace {

/// Somebody with two trades is two clients of the package: M001 has accounts to the end of December, M002 to that of
/// April.
struct LinkNamesakes : PackageFixture {
  const QDate april{2004, 4, 30};

  LinkNamesakes() {
    Map("SALES", "1000");
    Map("DEPR", "4000");
    // The order matters: the small amounts are copied to the folder of M002 first, and only then
    // do the books of M001 get 5000 and 700.
    Book("1000", -90);
    Book("4000", 9);
    const QString others = package.filePath("N2004");
    QDir().mkdir(others);
    for (const char* table : {"anomcd", "anomgp", "ANOMDF"}) Books()->CopyTo(table, *Database::At(others));
    Book("1000", -5000);
    Book("4000", 700);
    Lists()->Append("AClient", Row{{"CD", "M002"}, {"NAME", business + " Ltd"}});
    AddPeriod("ADS", "M002", 2004, others);
    Execute(*Lists(), "update ADS set ENDDATE = ? where CD = 'M002'", {april});
  }

  /// A client's last period. Answers what the user is told beside "Complete".
  QString Import(const QString& code) {
    const QTreeWidgetItem* client = GoTo("TVTrades", code);
    client->treeWidget()->setCurrentItem(client->child(client->childCount() - 1));
    Click("SpeedButton1");
    const QStringList told = messages.Take();
    EXPECT_EQ(told.value(0), "Complete");
    return told.mid(1).join('|');
  }
  /// Of every trade the last word of its name, code and loss, then sales and depreciation.
  QString Trades() {
    QStringList trades;
    for (const Row& trade : RowsOf("TRADE")) {
      const QString name = trade.Text("COMP_NAM");
      // Sales are found by account number but depreciation by year and name, so a wrong name shows
      // as well as a wrong number. A missing value leaves an empty place, hence the double blanks
      // in the expected texts.
      const Value sales = SelectValue(*database, "select SALES from ACCINFO where ACCID = ?", {trade.Get("ACCID")});
      const Value added =
          SelectValue(*database, "select DEPR from AP_ADD where YEAR = ? and COMP_NAM = ?", {taxYear, name});
      trades << QStringList{name.section(' ', -1), trade.Text("COMP_REF"), trade.Text("LOSSES_309"), sales.Text(),
                            added.Text()}
                    .join(' ');
    }
    // The order of the rows on file doesn't matter.
    trades.sort();
    return trades.join(", ");
  }
};

TEST_F(LinkNamesakes, GetTheirOwnFiguresAndLossesInAnyOrder) {
  struct Held {
    const char* code;
    QDate accounts;
    int loss;
  };
  // JM is no code of the package, but its trade ends on the same day as the accounts of M001.
  const Held first{"M001", end, 9000}, second{"M002", april, 40}, typed{"JM", end, 9000};
  const struct {
    std::vector<Held> held;
    std::vector<const char*> imports;
    const char* trades;
  } cases[] = {
      {{}, {"M001", "M002"}, "Joinery M001  5000 700, M002 M002  90 9"},
      {{}, {"M002", "M001"}, "Joinery M002  90 9, M001 M001  5000 700"},
      {{typed}, {"M001", "M002"}, "Joinery M001 9000 5000 700, M002 M002  90 9"},
      {{typed}, {"M002", "M001"}, "Joinery M001 9000 5000 700, M002 M002  90 9"},
      {{second, typed}, {"M001", "M002"}, "Joinery M002 40 90 9, M001 M001 9000 5000 700"},
      {{typed, second}, {"M001", "M002"}, "Joinery M001 9000 5000 700, M002 M002 40 90 9"},
      {{first, second}, {"M001", "M002"}, "Joinery M001 9000 5000 700, M002 M002 40 90 9"},
      {{first, second}, {"M002", "M001"}, "Joinery M001 9000 5000 700, M002 M002 40 90 9"},
  };
  for (const auto& [held, imports, trades] : cases) {
    for (const char* table : {"TRADE", "ACCINFO", "AP_ADD"}) database->Empty(table);
    for (const auto& [code, accounts, loss] : held) {
      Add("TRADE", {{"COMP_NAM", business}, {"COMP_REF", code}, {"YEAR_END", accounts}, {"LOSSES_309", loss}});
    }
    OpenLink();
    // The second round must find the trades as the first left them.
    for (int time = 0; time < 2; ++time) {
      for (const char* code : imports) Import(code);
      EXPECT_EQ(Trades(), QString(trades)) << held.size() << " on file, " << imports[0] << " first, time " << time;
    }
  }
}

TEST_F(LinkNamesakes, WhoHadOneNameMustBothBeImported) {
  for (const char* reference : {"M001", "typed"}) {
    for (const auto& [code, other] : {std::pair("M001", "M002"), {"M002", "M001"}}) {
      database->Empty("TRADE");
      // Both trades have the same name and so can't be told apart in tables that go by name.
      for (const auto& [one, accounts] : {std::pair(reference, end), {"M002", april}})
        Add("TRADE", {{"COMP_NAM", business}, {"COMP_REF", one}, {"YEAR_END", accounts}});
      Add("TRADE", {{"COMP_NAM", business}, {"YEAR_END", april.addDays(1)}});  // nothing tells whose
      OpenLink();
      EXPECT_TRUE(Import(code).contains("Import the accounts of " + QString(other) + ", too")) << reference;
      // Whichever is imported, M002 gets the longer name, and the trade without a code isn't
      // touched.
      EXPECT_EQ(Held("TRADE", "COMP_NAM"), business + ";Day's Kitchens & Joi M002;" + business);
      // Once both are in, there is nothing left to warn of.
      EXPECT_EQ(Import(other) + Import(code), "");
    }
  }
}

/// Accounts to April were declared for the year before, when both had one name, and the carry forward left their date.
TEST_F(LinkNamesakes, TakeNewAccountsAlsoUnderANewName) {
  const QString theirBooks = SelectValue(*Lists(), "select PATH from ADS where CD = 'M002'").Text();
  // Now the last period of M002, and so the one that Import picks.
  AddPeriod("ADS", "M002", 2005, theirBooks);
  for (const char* year : {"2003", "2004"}) {
    for (const auto& [code, accounts] : {std::pair("M001", end), {"M002", april}})
      Add("TRADE", {{"YEAR", year}, {"COMP_NAM", business}, {"COMP_REF", code}, {"YEAR_END", accounts}});
  }
  OpenLink();
  Import("M002");
  // The trade of M002 moves on to the new date without a third row, and M001 keeps its own.
  EXPECT_EQ(Held("TRADE", "COMP_REF YEAR_END"), "M001,31/12/2004;M002,31/12/2005");
}

/// It was carried forward with its loss, and the other one's accounts are there first.
TEST_F(LinkNamesakes, LeaveALossToTheTradeThatWaitsForItsAccounts) {
  for (const char* code : {"M001", "typed"}) {
    for (const char* table : {"TRADE", "ACCINFO", "AP_ADD"}) database->Empty(table);
    // Moves the accounts of M001 back a year, so the trade on file has none yet for this year.
    Execute(*Lists(), "update ADS set ENDDATE = ? where CD = 'M001'", {end.addYears(-1)});
    Add("TRADE", {{"COMP_NAM", business}, {"COMP_REF", code}, {"YEAR_END", end.addYears(-1)}, {"LOSSES_309", 9000}});
    OpenLink();
    Import("M002");
    // The two blanks after 9000 stand for sales and depreciation that aren't there.
    EXPECT_EQ(Trades(), QString("Joinery %1 9000  , M002 M002  90 9").arg(code));
  }
}

/// As after its client got a new code in the package.
TEST_F(LinkNamesakes, LeaveATradeItsCodeWhenTheyHaveTheirOwn) {
  // This trade has the plain name and the right date, but M001 has one with its own code, which
  // must be preferred.
  Add("TRADE", {{"COMP_NAM", business}, {"COMP_REF", "gone"}, {"YEAR_END", end}});
  Add("TRADE", {{"COMP_NAM", "Day's Kitchens & Joi M001"}, {"COMP_REF", "M001"}, {"YEAR_END", end}});
  OpenLink();
  Import("M001");
  EXPECT_EQ(Held("TRADE", "COMP_REF"), "gone;M001");
}

}  // namespace
