/*
 * Drives the windows for the adjusted-profit figures as a user would and checks what reaches the
 * tables. A test puts a trade and its rows on file, opens a window by its class name, types or
 * clicks, and then compares the messages and the stored rows. Handlers given to InDialogs or
 * InNextDialog have to be in place before the step that opens the dialog, since they act while it
 * is shown. Comparing the complete result of Take() also proves that no other message appeared.
 */
#include <QtTest/QTest>

#include "business/profit/other_items.h"
#include "tests/business/figures.h"
#include "tests/support/dialogs.h"

namespace {

struct ProfitWindows : BusinessWindowFixture {
  // Selecting the old text first makes the keys replace it. They are sent as key events, so the
  // field reacts as it does to a user.
  static void TypeInto(Form& dialog, const QString& name, const QString& text) {
    dialog.Find<QLineEdit>(name)->selectAll();
    QTest::keyClicks(dialog.Find(name), text);
  }
  /// Leaves the cell open.
  static void TypeCell(Form& dialog, int line, int column, const QString& text) {
    // The current index has to be set first, because both edit() and the lookup of the open editor
    // go by it. The keys go to the editor widget, and nothing here commits them, so the next step
    // of a test must.
    auto* grid = dialog.Find<QTableView>("DBGrid1");
    grid->setCurrentIndex(grid->model()->index(line, column));
    grid->edit(grid->currentIndex());
    QTest::keyClicks(grid->indexWidget(grid->currentIndex()), text);
  }
};

}  // namespace

// P_DIS_OTH=42.5 is the 30 on file plus the typed 12.5. The rows of 999 belong to another SOURCE
// or another business and would spoil the sum if they were counted.
TEST_F(ProfitWindows, OtherItemsLeadThroughTheFourPercentages) {
  Trade();
  AddOwn("AP_OTHER", "SOURCE=1 AMOUNT=30");
  AddOwn("AP_OTHER", "SOURCE=2 AMOUNT=999");
  Add("AP_OTHER", Figures("COMP_NAM=Bar SOURCE=1 AMOUNT=999"));
  Open("TfrmAP_additions");
  Click("sbtnViewEdit");
  QStringList seen;
  const auto user = InDialogs([&](Form& dialog) {
    seen << dialog.windowTitle().section(" - ", -1);
    if (dialog.objectName() == "TfrmAp_Other") TypeCell(dialog, 1, 1, "12.5");
    if (seen.last() == "Light and Heat") {
      TypeInto(dialog, "LIGHT", "1000");
      // The dialog first appears as the second in the list, where 100.01 is refused. It comes
      // again as the third, where 25 is accepted and 25% of 1000 gives LIGHT_NET=250.
      TypeInto(dialog, "LIGHT_PER", seen.size() == 2 ? "100.01" : "25");
    }
    dialog.Close();
  });
  // Moving the focus here sets off the whole chain of dialogs; when the last one closes, the focus
  // stands on PRIVATE.
  Control("P_DIS_OTH")->setFocus();
  EXPECT_EQ(seen, QStringList({"Other", "Light and Heat", "Light and Heat", "Insurance", "Repairs", "Telephone"}));
  EXPECT_EQ(messages.Take(), QStringList{"Percentage disallowable cannot be greater than 100"});
  EXPECT_EQ(window->focusWidget(), Control("PRIVATE"));
  Click("bbtnOk");
  ASSERT_EQ(RowsOf("AP_ADD").size(), 1u);
  ExpectFigures(Own("AP_ADD").at(0), "P_DIS_OTH=42.5 LIGHT=1000 LIGHT_NET=250 PHONE_NET=0");
  ExpectFigures(Own("AP_OTHER").at(2), "SOURCE=1 AMOUNT=12.5");
}

TEST_F(ProfitWindows, AddSavesTheOtherItemThatIsTypedAndBeginsTheNext) {
  Trade();
  AddOwn("AP_OTHER", "SOURCE=3 DESC=Fine AMOUNT=30");
  InNextDialog([](Form& dialog) {
    // The second Add must save Gifts. Party is still in its open cell when the handler ends, so
    // leaving the dialog must save it. Neither has an amount, which is why the total stays 30.
    for (const char* text : {"Gifts", "Party"}) {
      dialog.Find<QToolButton>("sbtnAdd")->click();
      const auto* grid = dialog.Find<QTableView>("DBGrid1");
      QWidget* cell = grid->indexWidget(grid->currentIndex());
      ASSERT_TRUE(cell);
      QTest::keyClicks(cell, text);
    }
  });
  EXPECT_EQ(ShowApOther(3), 30);
  QStringList items;
  for (const Row& item : Own("AP_OTHER")) items << item.Text("SOURCE") + ' ' + item.Text("DESC");
  EXPECT_EQ(items, QStringList({"3 Fine", "3 Gifts", "3 Party"}));
}

TEST_F(ProfitWindows, EveryCommandOfAListSavesTheAmountThatIsTyped) {
  Trade();
  for (int i = 0; i < 3; ++i) AddOwn("AP_OTHER", "SOURCE=3");
  InNextDialog([&](Form& dialog) {
    int amount = 100;
    for (const auto& [command, line] :
         {std::pair("sbtnFirst", 0), {"sbtnPrevious", 0}, {"sbtnNext", 2}, {"sbtnLast", 2}}) {
      TypeCell(dialog, 1, 1, QString::number(++amount));
      dialog.Find<QToolButton>(command)->click();
      EXPECT_EQ(Own("AP_OTHER").at(1).Number("AMOUNT"), amount) << command;
      EXPECT_EQ(dialog.Find<QTableView>("DBGrid1")->currentIndex().row(), line) << command;
    }
    auto* grid = dialog.Find<QTableView>("DBGrid1");
    for (const auto& [command, line] : {std::pair("sbtnNext", 3), {"sbtnPrevious", 2}}) {
      grid->setCurrentIndex(grid->model()->index(0, 1));
      grid->setCurrentIndex(grid->model()->index(3, 1));
      dialog.Find<QToolButton>(command)->click();
      EXPECT_EQ(grid->currentIndex().row(), line) << command << " from the empty line";
    }
    TypeCell(dialog, 1, 1, "2345,678");
    // All four commands meet the same text, so a refusal has to leave it in the open cell.
    for (const char* command : {"sbtnClose", "sbtnAdd", "sbtnDelete", "sbtnNext"}) {
      dialog.Find<QToolButton>(command)->click();
      EXPECT_EQ(messages.Take(), QStringList{"'2345,678' is not a valid amount"}) << command;
    }
    // Home and Delete strike out the leading 2. What is left, 345,678, is grouped properly and
    // read as 345678.
    for (const auto key : {Qt::Key_Home, Qt::Key_Delete}) QTest::keyClick(grid->indexWidget(grid->currentIndex()), key);
  });
  EXPECT_EQ(ShowApOther(3), 345678);
}

TEST_F(ProfitWindows, EscapeLeavesAPercentageAsItWas) {
  Trade();
  AddOwn("AP_ADD", "PHONE=800 PHONE_PER=25 PHONE_NET=200");
  Open("TfrmAP_additions");
  Click("sbtnViewEdit");
  const auto user = InDialogs([&](Form& dialog) {
    TypeInto(dialog, "PHONE", "9,00");
    EXPECT_FALSE(dialog.Close());
    TypeInto(dialog, "PHONE_PER", "101");
    QTest::keyClick(&dialog, Qt::Key_Escape);
    // Reached only if Escape did not close the dialog. The 0 would then be saved, and the
    // comparison with PHONE_PER=25 below would fail.
    if (dialog.isVisible()) TypeInto(dialog, "PHONE_PER", "0"), dialog.Close();
  });
  Control("PHONE_NET")->setFocus();
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList{"'9,00' is not a valid amount"});
  ExpectFigures(Own("AP_ADD").at(0), "PHONE=800 PHONE_PER=25 PHONE_NET=200");
}

TEST_F(ProfitWindows, NetProfitIsSavedHoweverItsWindowCloses) {
  Trade();
  // The second profit must change the row that the first one created, so the count stays 1.
  for (const char* profit : {"100", "-250.5"}) {
    const auto user = InDialogs([&](Form& dialog) { TypeInto(dialog, "P_PER_AC", profit), dialog.Close(); });
    Open("TfrmAp_NetProfitSetup");
    ASSERT_EQ(Own("AP_PROFI").size(), 1u);
    EXPECT_EQ(Own("AP_PROFI")[0].Text("P_PER_AC"), profit);
  }
}

TEST_F(ProfitWindows, AFarmWithAShortYearKeepsItsPartPeriodAndIsAskedAboutFallenStock) {
  // June to February makes nine months. Two years before 29/02/2004 there is no such day, so the
  // label has 28/02/2002.
  Trade("YR_BEGIN=01/06/2003 YEAR_END=29/02/2004");
  AddOwn("AP_FARM", "AVG_YN=Y PL_1_PART=700 OPEN_ST=1000 CLOSE_ST=1500");
  Open("TfrmAp_FarmAdjustments");
  Click("sbtnViewEdit");
  QStringList labels;
  for (const QLabel* label : window->findChildren<QLabel*>()) labels << label->text();
  EXPECT_TRUE(labels.contains("Profit Loss for Preceding 9 months:"));
  EXPECT_TRUE(labels.contains("Profit / Loss for Period Ended 28/02/2002"));
  EXPECT_TRUE(IsEnabled("QUALIFIER"));
  // Closing stock of 900 is below the opening 1000, unlike the 1500 on file. That disables
  // QUALIFIER and makes OK ask for STK_CLAW.
  Type("CLOSE_ST", "900");
  EXPECT_FALSE(IsEnabled("QUALIFIER"));
  const auto user = InDialogs([](Form& dialog) { TypeInto(dialog, "STK_CLAW", "55"), PressOk(dialog); });
  Click("bbtnOk");
  ExpectFigures(Own("AP_FARM").at(0), "PL_1_PART=700 CLOSE_ST=900 STK_CLAW=55 QUALIFIER=N");
}

TEST_F(ProfitWindows, SalariesFollowTheNumberOfPartners) {
  Trade("TRADE=F NO_PARTS=3");
  AddOwn("AP_PART", "PART_NO=1 DRAWING=100");
  const auto salariesOf = [&](int partners) {
    const auto trade = Business::Selected().Open("TRADE");
    trade->Edit();
    trade->Set("NO_PARTS", partners);
    trade->Post();
    const auto user = InDialogs([&](Form& dialog) {
      EXPECT_EQ(dialog.Find<QTableView>("DBGrid1")->model()->rowCount(), partners);
      if (partners == 3) TypeCell(dialog, 1, 1, "200");
      dialog.Close();
    });
    Open("TFRMAP_PARTNERSALARIES");
    QStringList salaries;
    for (const Row& row : Own("AP_PART")) salaries << row.Text("PART_NO") + ':' + row.Text("DRAWING");
    return salaries.join(' ');
  };
  // Partner 3 is listed without a salary. With two partners his row goes, but with none the
  // remaining rows stay and only the message appears.
  EXPECT_EQ(salariesOf(3), "1:100 2:200 3:");
  EXPECT_EQ(salariesOf(2), "1:100 2:200");
  EXPECT_EQ(salariesOf(0), "1:100 2:200");
  EXPECT_EQ(messages.Take(), QStringList{"Number of Partners Entered As Zero in Personal Data Entry Section"});
}

TEST_F(ProfitWindows, ACarLeasedTwiceIsSavedWithAWarning) {
  Trade();
  AddOwn("AP_MOTOR", "CAR=L REG_NO=04-KY-12345");
  Open("TfrmLeasedCars");
  Click("sbtnSummaryAdd");
  // The number differs from the one on file only in case and still counts as the same. The blank
  // DATE_FIRST stops the first OK, whereas the duplicate only warns and the car is saved.
  TypeAll("REG_NO=04-ky-12345 DATE_AGREE=01052004 DATE_LEAS=01052004 LIST_PRICE=44000 LEASE_CHG=5000");
  Click("bbtnOk");
  Type("DATE_FIRST", "01052004");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(),
            QStringList({"Date First Rental Paid Cannot be Blank", "Registration Number Already On File"}));
  ExpectFigures(Own("AP_MOTOR").at(1), "CAR=L TOT_RES=2500");
}

TEST_F(ProfitWindows, OpeningWritesNothingWhereItMayNot) {
  Trade("TRADE=F NO_PARTS=2");
  const auto user = InDialogs([](Form& dialog) { dialog.Close(); });
  const auto open = [&](const QStringList& windows) {
    for (const QString& name : windows) {
      // A window that declines to open leaves nothing to close.
      if (Open(name)) Close();
    }
    return messages.Take().size();
  };
  const QStringList withoutDates = {"TfrmAp_NetProfitSetup", "TfrmAP_additions", "TfrmAP_Deductions",
                                    "TFRMAP_PARTNERSALARIES"};
  EXPECT_EQ(open({"TfrmAp_FarmAdjustments", "TfrmOwnedMotorExpenses", "TfrmWearTear"}), 3);
  session.DBReadOnly = true;
  EXPECT_EQ(open(withoutDates), 0);
  session.DBReadOnly = false;
  session.CurrentRefNo = "NOBODY";
  EXPECT_EQ(open(withoutDates), 4);
  // Whole tables are read, so a row written under any client would be found.
  for (const char* table : {"AP_PROFI", "AP_ADD", "AP_LESS", "AP_PART", "AP_FARM"})
    EXPECT_EQ(OpenWholeTable(table, folder)->RecordCount(), 0) << table;
}
