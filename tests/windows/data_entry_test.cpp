/*
 * Works data entry windows through their buttons and fields, then compares the screen, the
 * messages, the rows on file and the section's flag in the menu. Many tests open TfrmProbe, whose
 * hooks add to a shared list of steps; DataEntryTest takes and empties that list, which shows what
 * the frame called and in what order. Others open windows of the program itself. Several interrupt
 * a save by holding a table, swapping in a copied file or moving the folder, and then click OK
 * again to see that nothing is lost or written twice.
 */
#include "windows/data_entry.h"

#include <QtTest/QTest>

#include "platform/forms/mdimainwindow.h"
#include "platform/tables/sql.h"
#include "tests/support/colleague.h"
#include "tests/support/window_fixture.h"
#include "windows/data_entry_single.h"

using namespace fields;

namespace {

// Has one of each thing the tests need: a button, a tick box found by a name of its own, a
// read-only amount and a panel. The panel also names GROSS, the field that has the focus again
// once the panel is done.
const EntrySpec kAnnuities{
    .caption = "Annuities",
    .table = "ANNUIT",
    .menuColumn = "CASE4_ANNU",
    .grid = {{"SELF", "Self/Spouse"}, {"SOURCE", "Source of Income"}, {"GROSS", "Gross Amount"}},
    .details = {Edit("SOURCE", "Source of Income:"), Button("cmdMore", "More"), Tick("", "Seen").Named("seen")},
    .amounts = {Edit("GROSS", "Gross Amount:"), Edit("DATE_ANN", "Date:"), Edit("TAX", "Tax Deducted:").ReadOnly()},
    .panels = {{"Particulars", {Edit("DESCRIPT", "Description:")}, "GROSS"}},
};

/// A window that writes down what the frame asks of it.
class TfrmProbe : public TfrmDataEntry {
 public:
  // Clears the list after the base constructor has run, so a test sees neither the steps of an
  // earlier window nor those of opening this one.
  TfrmProbe() : TfrmDataEntry(kAnnuities) { steps.clear(); }
  // Static because "close" is read after the window itself is gone.
  static inline QStringList steps;

 protected:
  void AfterInsert(Row& row) override {
    steps << "insert";
    // The frame sets the person and the year between this hook and DefaultAdd, which notes "add
    // Self2004". Nobody must therefore not survive, while the SOURCE set below does.
    row.Set("SELF", "Nobody");
    row.Set("SOURCE", "Lodger");
  }
  void DefaultAdd(Row& row) override { steps << "add " + row.Text("SELF") + row.Text("YEAR"); }
  // A fifth of GROSS: typing 250 shows 50.00 in the read-only TAX.
  void Totals(Row& row) override { row.Set("TAX", row.Number("GROSS") / 5); }
  // The button that opens the panel needs a GROSS above zero, so a test that clicks it has to
  // start with an amount.
  void RowShown(const Row& row) override { Enable({"cmdMore"}, row.Number("GROSS") > 0); }
  // A Fault stops the save, shows its text and puts the focus in the column it names. An empty
  // result lets the save go on to Compute.
  std::optional<Fault> Check(const Row& row) override {
    steps << "check";
    if (row.IsEmpty("GROSS")) return Fault{"Gross Amount must be input", "GROSS"};
    return {};
  }
  // The capitals are the trace Compute leaves on file: Lodger is saved as LODGER.
  void Compute(Row& row) override { row.Set("SOURCE", row.Text("SOURCE").toUpper()), steps << "compute"; }
  void Saved() override { steps << "saved"; }
  void Cancelling() override { steps << "cancel"; }
  void Closing() override { steps << "close"; }
  void Clicked(const QString&) override { OpenPanel("Particulars"); }
  void Entered(const QString& column) override {
    // Reaching the date with Tab opens the panel, so the focus lands in the panel's field instead.
    if (column == "DATE_ANN") OpenPanel("Particulars");
  }
  // Tries three outcomes of leaving SOURCE. Loan gives a message and keeps the focus, Trust gives
  // a message only, and Estate opens the panel. Loan and Estate hold back an OK that caused the
  // leaving; Trust lets it through.
  void Left(const QString& column) override {
    if (column == "SOURCE" && tbl1.Text("SOURCE") == "Loan") ShowMessage("No annuity"), Focus("SOURCE");
    if (column == "SOURCE" && tbl1.Text("SOURCE") == "Trust") ShowMessage("A note");
    if (column == "SOURCE" && tbl1.Text("SOURCE") == "Estate") OpenPanel("Particulars");
  }
  void Changed(const QString& column, Row& row) override {
    // Adds a step if the change to capitals made by Compute is reported like something typed. The
    // steps expected of a save have no such entry.
    if (row.Text("SOURCE") == "LODGER") steps << "heard of Compute";
    // Ends the entry from inside the report of a change, so the frame has to cope with its row
    // being given up halfway through.
    if (column == "SOURCE" && row.Text("SOURCE") == "Never mind") bbtnCancelClick();
  }
  std::optional<Fault> PanelDone(const QString& title, Row& row) override {
    steps << title;
    if (row.IsEmpty("DESCRIPT")) return Fault{"Say what it is", "DESCRIPT"};
    return {};
  }
};
const FormClass<TfrmProbe> kProbe("TfrmProbe");

/// A window over whatever the test says.
EntrySpec assets;
// Bound to the object assets itself and not to a copy, so a test can fill it in before opening the
// window and change its scope between two openings.
const FormClass<PlainDataEntry<assets>> kScopeProbe("TfrmScopeProbe");

const EntrySpec kHealth{.caption = "Health Expenses", .table = "HEALTHEX", .details = {Edit("DENTAL", "Dental:")}};
class TfrmSingleProbe : public TFrmDataEntrySingle {
 public:
  TfrmSingleProbe() : TFrmDataEntrySingle(kHealth) {}
};
const FormClass<TfrmSingleProbe> kSingleProbe("TfrmSingleProbe");

struct DataEntryTest : WindowFixture {
  // Hands over the steps so far and leaves the list empty, so the next call gives only what came
  // after.
  QStringList Steps() { return std::exchange(TfrmProbe::steps, {}); }
};

}  // namespace

TEST_F(DataEntryTest, AddsARowAndTicksTheSection) {
  Open("TfrmProbe");
  EXPECT_TRUE(IsVisible("dbgrSummary"));
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Steps(), QStringList({"insert", "add Self2004"}));
  EXPECT_FALSE(session.MenusEnabled);
  // While an entry is open, neither the menus nor the tools for another row may be used.
  EXPECT_FALSE(IsEnabled("pnlToolView"));
  EXPECT_EQ(Shown("dbrgSelf"), "Self");
  // The focus is on one of the options inside the group, not on the group itself.
  EXPECT_TRUE(Control("dbrgSelf")->isAncestorOf(QApplication::focusWidget()));
  EXPECT_EQ(Shown("SOURCE"), "Lodger");

  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"Gross Amount must be input"}));
  EXPECT_EQ(QApplication::focusWidget(), Control("GROSS"));
  EXPECT_TRUE(RowsOf("ANNUIT").empty());

  Choose("dbrgSelf", "Spouse");
  Type("GROSS", "250");
  EXPECT_EQ(Shown("TAX"), "50.00");
  // Drops the check of the refused OK, so that the list below belongs to one save.
  Steps();
  // Return in a field does what OK does.
  Press(Qt::Key_Return);
  EXPECT_EQ(Steps(), QStringList({"check", "compute", "saved"}));
  EXPECT_TRUE(session.MenusEnabled);
  EXPECT_FALSE(IsEnabled("bbtnOk"));
  EXPECT_FALSE(IsEnabled("GROSS"));
  const std::vector<Row> rows = RowsOf("ANNUIT");
  ASSERT_EQ(rows.size(), 1u);
  EXPECT_EQ(rows[0].Text("SELF"), "Spouse");
  EXPECT_EQ(rows[0].Text("SOURCE"), "LODGER");
  EXPECT_EQ(rows[0].Number("TAX"), 50);

  EXPECT_EQ(MenuFlag("CASE4_ANNU"), 2) << "while the window is still open";
  Close();
  EXPECT_EQ(Steps(), QStringList({"close"}));
}

TEST_F(DataEntryTest, CancelsEditsAndDeletes) {
  Add("ANNUIT", {{"SELF", "Self"}, {"SOURCE", "Shed"}, {"GROSS", 10}});
  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  // Giving up a new entry goes back to the row that was shown before it.
  Click("bbtnCancel");
  EXPECT_EQ(Shown("SOURCE"), "Shed");
  EXPECT_EQ(RowsOf("ANNUIT").size(), 1u);

  Click("sbtnViewEdit");
  Type("GROSS", "99");
  Press(Qt::Key_Escape);
  EXPECT_EQ(Shown("GROSS"), "10.00");
  Click("sbtnViewEdit");
  Type("GROSS", "99");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Number("GROSS"), 99);

  // No answer is waiting, which counts as a no, so the row stays.
  Click("sbtnViewDelete");
  EXPECT_EQ(RowsOf("ANNUIT").size(), 1u);
  messages.Answer(true);
  Click("sbtnSummaryDelete");
  EXPECT_TRUE(RowsOf("ANNUIT").empty());
  // With no row left, both buttons say so and ask nothing.
  Click("sbtnSummaryDelete");
  Click("sbtnSummaryEdit");
  EXPECT_EQ(messages.Take(),
            QStringList({"Are you sure you want to delete this record ?",
                         "Are you sure you want to delete this record ?", "No Record Selected", "No Record Selected"}));
  MenuQuery().Edit();
  // Set by hand although the table is empty, so the 1 found below must come from closing the
  // window.
  MenuQuery().Set("CASE4_ANNU", 2);
  MenuQuery().Post();
  Close();
  EXPECT_EQ(MenuFlag("CASE4_ANNU"), 1);
}

TEST_F(DataEntryTest, ClosingAsksWhetherToSaveWhatWasTyped) {
  const QString question = "Save the changes to this record ?";
  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  Close();
  EXPECT_EQ(messages.Take(), QStringList()) << "nothing was typed";

  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  Type("GROSS", "5");
  Steps();
  Close();
  EXPECT_EQ(messages.Take(), QStringList(question));
  // Without an answer the entry is given up: there is a cancel, and no check or compute.
  EXPECT_EQ(Steps(), QStringList({"cancel", "close"}));
  EXPECT_TRUE(session.MenusEnabled);
  EXPECT_TRUE(RowsOf("ANNUIT").empty());
  // A section where nothing was saved stays at 0, unlike one whose rows were deleted, which goes
  // to 1.
  EXPECT_EQ(MenuFlag("CASE4_ANNU"), 0);

  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  Type("SOURCE", "Aunt");
  // One answer for each of the two closings. The first meets the refusal of Check and leaves the
  // window open, and the second saves.
  messages.Answer(true).Answer(true);
  Close();
  EXPECT_EQ(messages.Take(), QStringList({question, "Gross Amount must be input"}));
  ASSERT_TRUE(window);
  Type("GROSS", "5");
  Close();
  EXPECT_FALSE(window);
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Number("GROSS"), 5);
}

TEST_F(DataEntryTest, AMinimisedWindowComesBackToSaveWhatWasTyped) {
  MdiMainWindow main;
  main.resize(1366, 768);
  main.show();
  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  messages.Answer(true).Answer(true);
  // The first round leaves GROSS empty, so the save is refused and the window must come back with
  // the focus there. The second gives 5 and closes.
  for (const char* typed : {"", "5"}) {
    Type("GROSS", typed);
    // Typed last, so the focus is not in GROSS already when the window is minimised.
    Type("SOURCE", "Aunt");
    window->parentWidget()->showMinimized();
    Close();
    if (window) {
      EXPECT_EQ(QApplication::focusWidget(), Control("GROSS"));
    }
  }
  // Each closing asks its question as well, so the refusals are counted by themselves.
  EXPECT_EQ(messages.Take().filter("Gross Amount must be input").size(), 1);
  EXPECT_FALSE(window);
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Number("GROSS"), 5);
}

TEST_F(DataEntryTest, OkLeavesTheFieldWhenTheClickIsWhole) {
  MdiMainWindow main;  // whose frames take the focus when they are clicked
  main.resize(1366, 768);
  main.show();
  // The test turns on fields losing the focus, which Qt's widgets do properly only in an active
  // window.
  ASSERT_TRUE(QTest::qWaitForWindowActive(&main));
  Add("ANNUIT", {{"SELF", "Self"}, {"SOURCE", "Aunt"}, {"GROSS", 10}});
  Open("TfrmProbe");
  Click("sbtnSummaryEdit");
  Type("SOURCE", "Loan");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("No annuity"));
  // Leaving by Return opens the panel, and the OK that Return stood for is dropped.
  Type("SOURCE", "Estate");
  Press(Qt::Key_Return);
  EXPECT_TRUE(IsVisible("DESCRIPT"));
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Text("SOURCE"), "Aunt") << "neither a refusal nor a panel lets OK through";
  Type("DESCRIPT", "For life");
  Press(Qt::Key_Return);

  Type("SOURCE", "Trust");
  // Press and release are sent apart to show that the note waits for the release. A message shown
  // on the press would take the release away and lose the click.
  QTest::mousePress(Control("bbtnOk"), Qt::LeftButton);
  EXPECT_EQ(messages.Take(), QStringList());
  QTest::mouseRelease(Control("bbtnOk"), Qt::LeftButton);
  EXPECT_EQ(messages.Take(), QStringList("A note"));
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Text("SOURCE"), "TRUST");
  Close();
}

TEST_F(DataEntryTest, AMessageOnLeavingSwallowsNoClickOnATickOrOption) {
  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  for (QWidget* button : QList<QWidget*>{Control("seen"), Control("SELF")->findChildren<QRadioButton*>().last()}) {
    // Loan comes first because it must leave the button unchecked. After Trust the button is
    // checked, so the other order would prove nothing.
    for (const QString source : {"Loan", "Trust"}) {
      Type("SOURCE", source);
      // The point is near the left edge, on the box or circle itself, as a check box does not
      // react to clicks beyond the end of its label.
      QTest::mousePress(button, Qt::LeftButton, {}, {6, button->height() / 2});
      EXPECT_EQ(messages.Take(), QStringList());
      QTest::mouseRelease(button, Qt::LeftButton, {}, {6, button->height() / 2});
      EXPECT_EQ(messages.Take().size(), 1);
      EXPECT_EQ(button->property("checked").toBool(), source == "Trust")
          << "only a field that keeps the focus stops it";
    }
  }
}

TEST_F(DataEntryTest, WhatASecondTableHeldUpIsStillThere) {
  Add("CGT_SUM", {});
  Open("TfrmChargeableAssets");
  const auto whileHeld = [&](const QString& button) {
    // Holds the table until the lambda returns, so the click below can't finish its work there,
    // and the OK after it can.
    const Colleague colleague(folder, "CGT_SUM");
    Click(button);
    // Deleting asks its question before it fails, so it gives two messages.
    EXPECT_EQ(messages.Take().size(), button.endsWith("Delete") ? 2 : 1);
  };
  Click("sbtnSummaryAdd");
  Tick("Both");
  Type("CA_VALUE", "1000");
  whileHeld("bbtnOk");
  EXPECT_TRUE(RowsOf("DISPOSAL").empty());
  EXPECT_EQ(Shown("CA_VALUE"), "1000.00") << "not yet halved";
  Click("bbtnOk");
  ASSERT_EQ(RowsOf("DISPOSAL").size(), 2u);

  Click("sbtnViewEdit");
  Type("CA_VALUE", "700");
  whileHeld("bbtnOk");
  Click("bbtnOk");
  // The 1000 for both was halved into two rows of 500. The correction to 700 goes to the second
  // row and leaves the first alone.
  EXPECT_EQ(RowsOf("DISPOSAL").at(0).Number("CA_VALUE"), 500);
  EXPECT_EQ(RowsOf("DISPOSAL").at(1).Number("CA_VALUE"), 700);

  messages.Answer(true);
  whileHeld("sbtnViewDelete");
  // The delete that failed leaves both rows in the grid and the same one on show.
  EXPECT_EQ(window->Find<Grid>("dbgrSummary")->model()->rowCount(), 2);
  EXPECT_EQ(Shown("CA_VALUE"), "700.00");
}

TEST_F(DataEntryTest, WhatWasTypedIsSavedOnceTheFolderIsBack) {
  Open("TfrmCaseIandII");
  Click("sbtnSummaryAdd");
  for (const auto& [field, text] :
       {std::pair("COMP_NAM", "Shop"), {"COMP_REF", "S1"}, {"YR_BEGIN", "01/01/2004"}, {"YEAR_END", "31/12/2004"}})
    Type(field, text);
  const QString away = folder + ".away";
  // An empty folder takes the old name, so the path is still there but the tables are not.
  ASSERT_TRUE(QDir().rename(folder, away) && QDir().mkdir(folder));
  Click("bbtnOk");
  EXPECT_FALSE(session.MenusEnabled);
  // rmdir succeeds only on an empty folder, so this also shows that the failed OK made no files
  // there.
  ASSERT_TRUE(QDir().rmdir(folder) && QDir().rename(away, folder));
  messages.Take();
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  // One trade and one row of accounts. The second OK must neither miss one nor add one twice.
  EXPECT_EQ(RowsOf("TRADE").size() + RowsOf("ACCINFO").size(), 2u);
}

TEST_F(DataEntryTest, ARowIsSavedWithTheMarkOfItsSection) {
  const QString backup = folder + "/backup";
  ASSERT_TRUE(QFile::copy(folder + "/MENU.DBF", backup));  // from before the client was selected
  Open("TfrmProbe");
  Click("sbtnSummaryAdd");
  Type("GROSS", "5");
  {
    // With the menu held the mark can't be written, and then the row must not be written either.
    const Colleague colleague(folder, "MENU");
    Click("bbtnOk");
    EXPECT_EQ(messages.Take().size(), 1);
  }
  EXPECT_TRUE(RowsOf("ANNUIT").empty());
  EXPECT_EQ(Shown("GROSS"), "5.00");
  // Puts an older menu in place of the one the window opened with, so the second OK has to find or
  // make the client's mark in a file it has not read.
  ASSERT_EQ(rename(qPrintable(backup), qPrintable(folder + "/MENU.DBF")), 0);
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_EQ(RowsOf("ANNUIT").size(), 1u);
  EXPECT_EQ(MenuFlag("CASE4_ANNU"), 2);
}

TEST_F(DataEntryTest, WhatABackupPutInTheRowsPlaceIsShown) {
  Add("ANNUIT", {{"SELF", "Self"}, {"SOURCE", "Loft"}, {"GROSS", 5}});
  const QString table = folder + "/ANNUIT.DBF", backup = folder + "/backup";
  ASSERT_TRUE(QFile::copy(table, backup));
  // The live row says Shed and the copy Loft, which tells whose row is shown after the swap.
  Execute(*database, "UPDATE ANNUIT SET SOURCE = 'Shed'");
  Open("TfrmProbe");
  Click("sbtnViewEdit");
  Type("GROSS", "99");
  // The typed 99 was meant for a row that is now gone. OK must give it up and show the row in its
  // place.
  ASSERT_EQ(rename(qPrintable(backup), qPrintable(table)), 0);
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().size(), 1);
  EXPECT_EQ(Shown("SOURCE") + Shown("GROSS"), "Loft5.00");
  EXPECT_FALSE(IsEnabled("bbtnOk"));
  ASSERT_EQ(RowsOf("ANNUIT").size(), 1u);
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Number("GROSS"), 5);
}

TEST_F(DataEntryTest, ARowThatIsOnlyLookedAtCanBeReadOnEveryDesktop) {
  const auto restore = qScopeGuard([] { QApplication::setPalette(QPalette()); });
  // One light desktop and one dark.
  for (const char* desktop : {"#efefef", "#323232"}) {
    QApplication::setPalette(QPalette(QColor(desktop)));
    Open("TfrmProbe");
    const QPalette shown = Control("GROSS")->palette();
    // A row that is only looked at has its fields disabled, so the disabled colours are compared.
    // Lightness runs from 0 to 255, and the two must be more than 100 apart.
    const int text = shown.color(QPalette::Disabled, QPalette::Text).lightness();
    EXPECT_GT(std::abs(text - shown.color(QPalette::Disabled, QPalette::Window).lightness()), 100) << desktop;
    Close();
  }
}

TEST_F(DataEntryTest, TheScopeSaysWhoseRows) {
  Add("ASSET_DB", {{"COMP_NAM", "Shop"}});
  Add("ASSET_DB", {{"COMP_NAM", "Farm"}});
  Add("ASSET_DB", {{"COMP_NAM", "Shop"}, {"YEAR", "2003"}});
  Add("ASSET_DB", {{"COMP_NAM", "Shop"}, {"REF_NO", "BYRNE01"}});
  assets = {.caption = "Assets", .table = "ASSET_DB", .scope = Scope::Business, .details = {Edit("FILE_REF").Upper()}};
  EXPECT_FALSE(Open("TfrmScopeProbe"));
  EXPECT_EQ(messages.Take(), QStringList("Business Not Selected"));
  session.CurrentBusinessName = "Shop";
  Open("TfrmScopeProbe");
  Click("sbtnSummaryAdd");
  Type("FILE_REF", "van");
  Click("bbtnOk");
  Close();
  // Index 2 is the new row: the client's rows of this year are Shop, Farm and then this one. The
  // window has filled in the business itself and put the typed text in capitals.
  EXPECT_EQ(RowsOf("ASSET_DB").at(2).Text("COMP_NAM") + RowsOf("ASSET_DB").at(2).Text("FILE_REF"), "ShopVAN");

  // There are five rows by now. Two are Shop's for this client and year, Farm makes three, the row
  // of 2003 four, and the other client's row five.
  for (const auto& [scope, count] :
       {std::pair(Scope::Business, 2), {Scope::ClientYear, 3}, {Scope::Client, 4}, {Scope::Practice, 5}}) {
    assets.scope = scope;
    // The rows of the whole practice must open without a client.
    if (scope == Scope::Practice) session.CurrentRefNo.clear();
    ASSERT_TRUE(Open("TfrmScopeProbe"));
    EXPECT_EQ(window->Find<Grid>("dbgrSummary")->model()->rowCount(), count);
    Close();
  }
}

TEST_F(DataEntryTest, AmountsGoBelowTheDetailsWhereTheWidthIsShort) {
  Open("TfrmCaseIandII");
  Click("sbtnSummaryAdd");
  // Measured anew at each call, in the window's coordinates, so the place before and after the
  // resize can be compared.
  const auto place = [&] { return Control("ADJ_PROFIT")->mapTo(window, QPoint()); };
  const QPoint beside = place();
  window->resize(900, 600);
  // The new layout is done through posted events, so they have to run before the field is
  // measured.
  QCoreApplication::processEvents();
  EXPECT_LT(place().x(), beside.x());
  EXPECT_GT(place().y(), beside.y());
  // No part of the field may be cut off or covered in its new place.
  EXPECT_EQ(Control("ADJ_PROFIT")->visibleRegion().boundingRect(), Control("ADJ_PROFIT")->rect());
}

TEST_F(DataEntryTest, FieldsTakeWhatPeopleType) {
  Open("TfrmLoanInterest");
  Click("sbtnSummaryAdd");
  for (const char* date : {"01022004", "01/02/2004", "01-02-2004", "1.2.2004"}) {
    Type("TAKEN", date);
    // Leaving the field turns each way of typing the date into the same one.
    Press(Qt::Key_Tab);
    EXPECT_EQ(Shown("TAKEN"), "01/02/2004") << date;
  }
  Type("INT_PAID", "123456789.67");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList{"'123456789.67' is not a valid amount"}) << "seven whole digits";
  EXPECT_EQ(QApplication::focusWidget(), Control("INT_PAID"));
  // This key must replace the whole refused text, so the text has to be selected when the focus
  // returns. Added at the end it would give 123456789.675, which is refused again.
  Press(Qt::Key_5);
  // Qt takes an & in many captions as the mark of a shortcut key, so this shows that the name
  // reaches the file unchanged.
  window->findChild<FieldSet*>()->SetItems("BUILD", {"C&C Society"});
  Choose("BUILD", "C&C Society");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_BRIDGE").at(0).Text("LEND_NAM"), "C&C Society");
  Click("sbtnViewEdit");
  // Choosing the empty entry clears the column on file.
  Choose("BUILD", "");
  Click("bbtnOk");
  EXPECT_TRUE(RowsOf("P_BRIDGE").at(0).IsEmpty("LEND_NAM"));
}

TEST_F(DataEntryTest, PanelsTakeThePlaceOfTheFields) {
  // The amount is needed for the button cmdMore, which is off at zero.
  Add("ANNUIT", {{"SELF", "Self"}, {"GROSS", 10}});
  Open("TfrmProbe");
  Click("sbtnSummaryEdit");
  Click("cmdMore");
  EXPECT_FALSE(IsVisible("SOURCE"));
  EXPECT_FALSE(IsVisible("bbtnOk"));
  EXPECT_EQ(QApplication::focusWidget(), Control("DESCRIPT"));
  Click("bbtnPanelOk");
  EXPECT_EQ(messages.Take(), QStringList({"Say what it is"}));
  Type("DESCRIPT", "For life");
  Click("bbtnPanelOk");
  EXPECT_TRUE(IsVisible("bbtnOk"));
  EXPECT_EQ(QApplication::focusWidget(), Control("GROSS"));
  // Tab goes on to the date, and entering that opens the panel again.
  Press(Qt::Key_Tab);
  EXPECT_EQ(QApplication::focusWidget(), Control("DESCRIPT"));
  // In a panel, Return is the panel's OK and not the window's, which is clicked below.
  Press(Qt::Key_Return);
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("ANNUIT").at(0).Text("DESCRIPT"), "For life");
}

TEST_F(DataEntryTest, FieldsCanKeepTheFocusOrEndTheEntry) {
  Add("ANNUIT", {{"SELF", "Self"}, {"SOURCE", "Aunt"}});
  Open("TfrmProbe");
  Click("sbtnSummaryEdit");
  Type("SOURCE", "Loan");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList({"No annuity"}));
  EXPECT_EQ(QApplication::focusWidget(), Control("SOURCE"));
  // Changed cancels the entry while the field is being left, so the old row comes back with its
  // fields off.
  Type("SOURCE", "Never mind");
  Press(Qt::Key_Tab);
  EXPECT_FALSE(IsEnabled("SOURCE"));
  EXPECT_EQ(Shown("SOURCE"), "Aunt");
  EXPECT_TRUE(session.MenusEnabled);
}

TEST_F(DataEntryTest, AReadOnlySessionWritesNothing) {
  Add("ANNUIT", {{"SELF", "Self"}, {"SOURCE", "Shed"}});
  session.DBReadOnly = true;
  Open("TfrmProbe");
  EXPECT_FALSE(IsEnabled("sbtnSummaryAdd"));
  EXPECT_FALSE(IsEnabled("sbtnSummaryDelete"));
  // A row can still be opened for editing, but OK stays off, so what is typed can only be given
  // up.
  Click("sbtnSummaryEdit");
  Type("SOURCE", "Barn");
  EXPECT_FALSE(IsEnabled("bbtnOk"));
  Click("bbtnCancel");
  EXPECT_EQ(Shown("SOURCE"), "Shed");
  Close();
  // The section has a row, yet its mark stays at 0, since setting it would be a write.
  EXPECT_EQ(MenuFlag("CASE4_ANNU"), 0);
  // Otherwise makes its row on opening, which a read-only session must not do.
  Open("TfrmSingleProbe");
  Close();
  EXPECT_TRUE(RowsOf("HEALTHEX").empty());
  EXPECT_TRUE(messages.Take().isEmpty());
}

TEST_F(DataEntryTest, NeedsAClientOnFile) {
  session.CurrentRefNo = "MURPHY02";
  EXPECT_FALSE(Open("TfrmProbe"));
  // A blank client counts as none selected, and gets another message than one that is not on file.
  session.CurrentRefNo = " ";
  EXPECT_FALSE(Open("TfrmProbe"));
  EXPECT_EQ(messages.Take(),
            QStringList({"Client MURPHY02 is not on file", "Client or Tax Year Not Selected. Cannot Proceed"}));
}

TEST_F(DataEntryTest, ASingleRowIsMadeOnOpening) {
  Open("TfrmSingleProbe");
  // The row is on file before anything is edited.
  EXPECT_EQ(RowsOf("HEALTHEX").size(), 1u);
  EXPECT_FALSE(IsEnabled("DENTAL"));
  EXPECT_TRUE(window->Find<QAction>("Select")->isEnabled()) << "another client";
  Click("sbtnViewEdit");
  Type("DENTAL", "120");
  Click("bbtnOk");
  Close();
  // The edit went into the row made on opening and added no second one.
  ASSERT_EQ(RowsOf("HEALTHEX").size(), 1u);
  EXPECT_EQ(RowsOf("HEALTHEX")[0].Number("DENTAL"), 120);
}
