// The folder of the tables goes in the middle of a save, and is back a little later.

#include "platform/forms/fieldset.h"
#include "platform/tables/sql.h"
#include "tests/support/window_fixture.h"

namespace {

struct BrokenSaveTest : WindowFixture {
  // Runs before the destructor of WindowFixture, so a test that stops at a failed ASSERT still
  // hands the base its folder under the usual name.
  ~BrokenSaveTest() override { BringFolderBack(); }

  /// Clicks a button, and takes the folder away once the window's rows have changed so often. False when they don't.
  bool ClickInto(const QString& button, int moment) {
    int changes = 0;
    // The connections end with this object when the function returns, so later changes of the rows
    // no longer move the folder.
    const QObject whileClicked;
    for (View* view : window->findChild<FieldSet*>()->Views()) {
      QObject::connect(view, &View::CurrentChanged, &whileClicked, [&] {
        // Equality makes this happen once. Later changes of the same click are still counted, with
        // the folder gone.
        if (++changes == moment) QDir().rename(folder, away);
      });
    }
    Click(button);
    return changes >= moment;
  }
  void BringFolderBack() {
    // Does nothing when the folder is in its place, so the destructor may call this after the test
    // has done so.
    if (!QDir().exists(away)) return;
    QDir(folder).removeRecursively();  // what was made where it had stood
    QDir().rename(away, folder);
  }
  void AddPay(const char* employer, double gross) {
    Add("P_SALPEN", {{"SELF", "Self"},
                     {"EMPLOY", employer},
                     {"CATEG", "Employment - Subject to PAYE tax"},
                     {"PRSI", "A1"},
                     {"GROSS", gross}});
  }

  const QString away = folder + ".away";
};

}  // namespace

// Breaks the save at its first change of a row, then at its second, and so on. Whatever the
// moment, the entry must end up on file exactly once.
TEST_F(BrokenSaveTest, TheNextOkSavesOnceWhatWasTyped) {
  const struct {
    const char* window;
    std::vector<std::pair<const char*, const char*>> typed;
    // saved is the column's text from the client's rows, joined by spaces: 1000 ticked for Both
    // becomes two rows of 500, hence "500 500".
    const char *table, *column, *saved;
  } cases[] = {
      {"TfrmCaseIandII",
       {{"COMP_NAM", "Forge"}, {"COMP_REF", "F1"}, {"YR_BEGIN", "01/01/2004"}, {"YEAR_END", "31/12/2004"}},
       "TRADE",
       "COMP_NAM",
       "Forge"},
      {"TfrmChargeableAssets", {{"Both", ""}, {"CA_VALUE", "1000"}}, "DISPOSAL", "CA_VALUE", "500 500"},
      {"TfrmLevies", {{"PRSI", "100"}}, "LEVY", "PRSI", "100"},
  };
  for (const auto& one : cases) {
    bool isMet = true;
    // The last round is the one whose click makes fewer changes than moment, so it is also a save
    // with no break: three changes take four rounds.
    for (int moment = 1; isMet; ++moment) {
      SCOPED_TRACE(testing::Message() << one.window << ", gone at " << moment);
      // A new client for each round keeps the rows of earlier rounds out of the comparison.
      // DISPOSAL at moment 2 gives DISPO2.
      database.AddClient(refNo = QString(one.table).left(5) + QString::number(moment), taxYear);
      Select();
      Open(one.window);
      Click("sbtnSummaryAdd");
      // An empty text stands for a box to tick.
      for (const auto& [field, text] : one.typed) *text ? Type(field, text) : Tick(field);
      isMet = ClickInto("bbtnOk", moment);
      BringFolderBack();
      // The menus stay off while an entry is open, so OK is clicked again only when the first
      // click did not get through.
      if (!session.MenusEnabled) Click("bbtnOk");
      EXPECT_TRUE(session.MenusEnabled) << messages.Take().join(' ').toStdString();
      QStringList saved;
      for (const Row& row : RowsOf(one.table)) saved << row.Text(one.column);
      EXPECT_EQ(saved.join(' '), one.saved);
      Close();
    }
  }
}

TEST_F(BrokenSaveTest, ACorrectionWaitsForTheFolderAndLeavesWhatAColleagueCorrected) {
  AddPay("Works", 9000);
  Open("TfrmScheduleE");
  Click("sbtnViewEdit");
  Type("GROSS", "9500");
  ASSERT_TRUE(ClickInto("bbtnOk", 1));
  Click("bbtnOk");
  // One message for the OK that was broken off and one for the OK while the folder was still away.
  EXPECT_EQ(messages.Take().size(), 2);
  EXPECT_FALSE(IsEnabled("GROSS")) << "what is typed now would be lost";
  BringFolderBack();
  // Changes a column the window did not touch. TAX 200 must survive beside the typed GROSS of
  // 9500, so the save can't put back the whole row as it was first read.
  Execute(*database, "UPDATE P_SALPEN SET TAX = 200");
  messages.Answer(true);
  Close();
  EXPECT_EQ(messages.Take(), QStringList("Save the changes to this record ?"));
  EXPECT_EQ(RowsOf("P_SALPEN").at(0).Number("GROSS"), 9500);
  EXPECT_EQ(RowsOf("P_SALPEN").at(0).Number("TAX"), 200);
}

TEST_F(BrokenSaveTest, ACorrectionIsNotMeantForARowOfABackup) {
  AddPay("Mill", 5);
  const QString table = folder + "/P_SALPEN.DBF", backup = folder + "/backup";
  ASSERT_TRUE(QFile::copy(table, backup));
  // The copy still says Mill, so after the swap the row in the same place is no longer the one
  // being corrected.
  Execute(*database, "UPDATE P_SALPEN SET EMPLOY = 'Works'");
  Open("TfrmScheduleE");
  Click("sbtnViewEdit");
  Type("GROSS", "9500");
  ASSERT_TRUE(ClickInto("bbtnOk", 1));
  BringFolderBack();
  // On POSIX systems rename() replaces an existing file, which QFile::rename refuses to do.
  ASSERT_EQ(rename(qPrintable(backup), qPrintable(table)), 0);
  // Drops what the broken save said, so that the next count belongs to the second OK alone.
  messages.Take();
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().size(), 1);
  EXPECT_TRUE(session.MenusEnabled);
  EXPECT_EQ(Shown("EMPLOY") + Shown("GROSS"), "Mill5.00");
  EXPECT_EQ(RowsOf("P_SALPEN").at(0).Number("GROSS"), 5);
}

TEST_F(BrokenSaveTest, CancelAndABrokenDeleteLeaveWhatIsOnFile) {
  Add("DISPOSAL", {{"SELF", "Self"}, {"TYPE", "Acquired"}});
  Add("CGT_SUM", {});
  Open("TfrmChargeableAssets");
  Click("sbtnSummaryAdd");
  ASSERT_TRUE(ClickInto("bbtnOk", 1));
  BringFolderBack();
  Click("bbtnCancel");
  // The grid is back to the one row on file, without the entry that was broken off.
  EXPECT_EQ(window->Find<Grid>("dbgrSummary")->model()->rowCount(), 1);

  messages.Answer(true);
  ASSERT_TRUE(ClickInto("sbtnViewDelete", 1));
  BringFolderBack();
  Close();
  ASSERT_EQ(RowsOf("DISPOSAL").size(), 1u);
  // 2 marks a section that has rows, and the broken delete has left it one.
  EXPECT_EQ(MenuFlag("CHAR_ASSET"), 2);
}

TEST_F(BrokenSaveTest, CancelShowsTheAccountsOfATradeAsTheyAreOnFile) {
  Add("TRADE", {{"SELF", "Self"},
                {"COMP_NAM", "Forge"},
                {"COMP_REF", "F1"},
                {"YR_BEGIN", QDate(2004, 1, 1)},
                {"YEAR_END", QDate(2004, 12, 31)},
                {"ACCID", 1}});
  // The accounts are in a table of their own, tied to the trade by ACCID, so Cancel has to read
  // back two rows and not just the trade.
  Add("ACCINFO", {{"ACCID", 1}, {"SALES", 20000}});
  Open("TfrmCaseIandII");
  Click("sbtnViewEdit");
  Type("ACCINFO.SALES", "30000");
  ASSERT_TRUE(ClickInto("bbtnOk", 1));
  BringFolderBack();
  Click("bbtnCancel");
  EXPECT_EQ(Shown("ACCINFO.SALES"), "20000.00");
}

TEST_F(BrokenSaveTest, ASectionIsCountedAfterTheMenuCouldNotBeRead) {
  Open("TfrmChargeableAssets");
  QDir().rename(folder, away);
  // The failed reading must not be remembered: the entry saved below still has to find the menu
  // row and mark it.
  EXPECT_ANY_THROW(OpenMenuRow(refNo, taxYear));
  BringFolderBack();
  Click("sbtnSummaryAdd");
  Type("CA_VALUE", "1000");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_EQ(MenuFlag("CHAR_ASSET"), 2);
}

TEST_F(BrokenSaveTest, ACancelThatFailsLeavesTheRowInItsEdit) {
  Open("TfrmChargeableAssets");
  // Returns how many messages the failed or successful cancel gave.
  const auto cancelWhileAway = [&](const QString& typed) {
    Click("sbtnSummaryAdd");
    Type("CA_VALUE", typed);
    QDir().rename(folder, away);
    Click("bbtnCancel");
    return messages.Take().size();
  };
  EXPECT_EQ(cancelWhileAway("10"), 0) << "the section's first entry needs nothing from there";
  EXPECT_TRUE(session.MenusEnabled);
  BringFolderBack();

  // With a row on file, cancelling has something to read back, so from here on it fails while the
  // folder is away.
  Add("DISPOSAL", {{"SELF", "Self"}, {"TYPE", "Acquired"}, {"CA_VALUE", 100}});
  Close();
  // Cancel goes first because it leaves the single row on file. OK then saves the typed 9000 as a
  // second one.
  for (const QString next : {"bbtnCancel", "bbtnOk"}) {
    Open("TfrmChargeableAssets");
    EXPECT_EQ(cancelWhileAway("9000"), 1);
    // Still the text as typed. It gets its decimals, 9000.00, once the row is saved.
    EXPECT_EQ(Shown("CA_VALUE"), "9000");
    BringFolderBack();
    Click(next);
    EXPECT_TRUE(session.MenusEnabled);
    EXPECT_EQ(Shown("CA_VALUE"), next == "bbtnOk" ? "9000.00" : "100.00");
    EXPECT_EQ(RowsOf("DISPOSAL").size(), next == "bbtnOk" ? 2u : 1u);
    Close();
  }
  Open("TfrmChargeableAssets");
  EXPECT_EQ(cancelWhileAway("5"), 1);
  Close();
  EXPECT_TRUE(session.MenusEnabled) << "closing without saving gives it up all the same";
  EXPECT_FALSE(window);
}
