/*
 * Drives the window of LEDGERLINK.DLL through its trees, grid, buttons and menus, and compares
 * what it shows with what it stores. Each test first lays down its periods, bookings, mappings or
 * settings through the fixture, and only then opens the window. Results are read from the trees,
 * the messages, the settings or the mappings in the folder.
 */
#include <QtTest/QTest>

#include "ledgerlink/mappings.h"
#include "tests/ledgerlink/package_fixture.h"
#include "tests/support/dialogs.h"
#include "windows/path_field.h"

namespace {

struct LinkWindow : PackageFixture {
  static QString Below(const QTreeWidgetItem* node) {
    QStringList texts;
    for (int i = 0; i < node->childCount(); ++i) texts << node->child(i)->text(0);
    return texts.join(' ');
  }
  /// An item of a pop-up menu.
  void Pick(const char* list, const QString& caption) {
    // Triggers the action itself, so no menu has to pop up. A caption that isn't found fails the
    // test but doesn't stop it.
    for (QAction* action : Control(list)->actions()) {
      if (action->text() == caption) return action->trigger();
    }
    ADD_FAILURE() << "no " << qPrintable(caption);
  }
};

TEST_F(LinkWindow, ListsEachClientOnceAndImportsOnlyAPeriod) {
  Lists()->Append("AClient", Row{{"CD", "a100"}, {"NAME", "Aran Crafts"}});
  // NOBODY has a period like the other two, but must not get a node in the tree.
  for (const char* code : {"a100", "M001", "NOBODY"}) AddPeriod("ADS", code, 2003, books);
  OpenLink();
  EXPECT_EQ(Below(window->Find<QTreeWidget>("TVTrades")->invisibleRootItem()), "a100 M001");
  EXPECT_EQ(Below(GoTo("TVTrades", "M001")), "31/12/2003 31/12/2004");
  // The node gone to is a client, not one of the periods below it.
  EXPECT_FALSE(IsEnabled("SpeedButton1"));

  TurnTo("TSMapNominalCodes");
  EXPECT_TRUE(messages.Take().join('|').startsWith("To use this section a Trade with A Matching Business Ref"));
  EXPECT_FALSE(IsEnabled("SpeedButton3"));
}

TEST_F(LinkWindow, AsksForTheClientAndThenForThePackagesFolder) {
  session.CurrentTaxYear = "";
  OpenForm("LEDGERLINK.DLL");
  EXPECT_EQ(messages.Take(), QStringList("You Must Select a Tax Year"));
  Select();
  AddBusiness();
  Settings::kAccountsFolder.Write(books);
  OpenLink();
  EXPECT_EQ(messages.Take(), QStringList("Please Set the Brix Data Path"));
  // Returns what the window said about a folder; an empty text means that it was taken without a
  // message.
  const auto set = [&](const QString& path) {
    static_cast<PathField*>(window->Find("DirectoryListBoxBrixPath"))->SetFolder(path);
    Click("BtSetBrixPAth");
    return messages.Take().join('|');
  };
  EXPECT_EQ(set(folder), "Incorrect - ADS.DBF must exist in the selected Folder");
  EXPECT_EQ(TurnTo("TSImportTrade"), "TSSettings");
  // With this one file in place the first check passes, and the refusal comes from the missing
  // table instead.
  QFile::copy(package.filePath("ADS.DBF"), folder + "/ADS.DBF");
  EXPECT_TRUE(set(folder).startsWith("There is no table AClient"));
  EXPECT_EQ(Settings::kAccountsFolder.Text(), books) << "the window wouldn't open again";
  QFile::link(package.path(), Paths::Resolve("P:\\Brix"));
  EXPECT_EQ(set("p:\\brix"), "");
  EXPECT_EQ(Settings::kAccountsFolder.Text(), "p:\\brix") << "not where this user's drive lies";
  EXPECT_TRUE(IsVisible("TVTrades") && IsEnabled("SpeedButton3"));
}

TEST_F(LinkWindow, GivesCodesToAnItemAndTakesThemAway) {
  // Booked out of order, so that "a1 b2 c3" below can only come from sorting.
  for (const char* code : {"c3", "a1", "b2"}) Book(code, 1);
  Map("SALES", "b2");
  AddBusiness();
  OpenLink();
  TurnTo("TSMapNominalCodes");
  // Reads the mappings anew at each call, to compare what is stored and not what the tree shows.
  const auto codes = [&](const char* column) { return Mappings(folder).MappedCodes(ItemOf(column)).join(' '); };
  const QTreeWidgetItem* drawings = GoTo("TVMappings", "Drawings");
  window->Find<QLineEdit>("EditNominal")->setText("B2");
  Click("Button1");
  Pick("StringGrid1", "Add To Drawings");
  EXPECT_EQ(Below(drawings), "b2");
  // This marks b2 again, which Drawings already has and must not get twice.
  window->Find<QTableWidget>("StringGrid1")->selectAll();
  Pick("StringGrid1", "Add To Drawings");
  EXPECT_EQ(codes("DRAWINGS"), "a1 b2 c3");

  GoTo("TVMappings", "b2");
  Pick("TVMappings", "Delete");
  EXPECT_EQ(Below(drawings), "a1 c3");
  Pick("TVMappings", "Delete All");
  EXPECT_EQ(codes("DRAWINGS"), "a1 c3") << "the answer was No";
  messages.Answer(true);
  Pick("TVMappings", "Delete All");
  EXPECT_EQ(codes("DRAWINGS") + Below(drawings), "");
  EXPECT_EQ(codes("SALES"), "b2");
}

TEST_F(LinkWindow, SetsAWholePercentageThatTheNextImportUses) {
  Book("7100", 150);
  Book("7200", 250);
  for (const char* code : {"7100", "7200"}) Map("LIGHT_NET", code);
  AddBusiness();
  OpenLink();
  TurnTo("TSMapNominalCodes");
  GoTo("TVMappings", "7200");
  // Must be set up before the menu item below opens the dialog.
  InNextDialog([&](Form& dialog) {
    EXPECT_EQ(dialog.Find<QLabel>("LabelSection")->text(), "Light and heat");
    auto* percent = dialog.Find<QLineEdit>("EditPercent");
    percent->end(false);
    for (const char* typed : {"50", "12.5", "40"}) {  // the first of them behind 25
      QTest::keyClicks(percent, typed);
      dialog.Find<QPushButton>("OKBtn")->click();
    }
  });
  Pick("TVMappings", "Percentage Disallowed");
  EXPECT_EQ(messages.Take(), QStringList({"'2550' is more than 100.", "'12.5' is not a whole number."}));
  Click("SpeedButton3");
  // The percentage goes for the whole item though only 7200 was selected: 150 + 250 = 400, and 40%
  // of it is 160.
  EXPECT_EQ(Held("AP_ADD", "LIGHT_NET LIGHT_PER LIGHT"), "160,40,400");
}

}  // namespace
