/*
 * Checks the yearly summary of rents, losses and capital allowances. The first tests call the
 * calculation through Summary, which reads the client's PROPERTY rows, takes last year's row and
 * the year from the fixture and returns the completed row. The last two work the window, which
 * shows the same figures, checks the claims and saves them in C5CAPALL.
 */
#include "entry/income/rental_summary.h"

#include <QtTest/QTest>

#include "tests/support/dialogs.h"
#include "tests/support/window_fixture.h"

struct RentalSummaryTest : WindowFixture {
  // The typed columns are the starting row, so a test can give the claims and overrides that a
  // user would enter.
  Row Summary(const Row& typed = {}) {
    View properties(database->shared_from_this(), "PROPERTY");
    properties.Open();
    Row row = typed;
    UpdateCaseVCapAllSummary(row, properties, lastYear, yr1);
    return row;
  }
  Row lastYear;
  int yr1 = 2004;
};

TEST_F(RentalSummaryTest, ExemptsLeasedFarmLand) {
  const struct {
    int yr1;
    QDate leased;
    const char* term;
    // Limits set in pounds are changed at 0.787564 to the euro: 4000 becomes 5078.95 for 2004, but
    // stays 4000 for 1999. The last day of 2003 and the first of 2004 show where 10000 begins.
    double limit;
  } kCases[] = {
      {2004, {2002, 6, 1}, "5 - 7", 5078.95},  {2004, {2003, 12, 31}, "Over 7", 7618.43},
      {2004, {2004, 1, 1}, "Over 7", 10000},   {2004, {1996, 1, 22}, "5 - 7", 3809.21},
      {2004, {1987, 6, 1}, "Over 7", 3555.27}, {2004, {}, "", 2539.48},
      {1999, {1999, 1, 1}, "5 - 7", 4000},
  };
  for (const auto& [year, leased, term, limit] : kCases) {
    Add("PROPERTY", {{"SELF", "Self"}, {"INCOME", 20000}, {"FL_EXEM", "Y"}, {"FL_LEASE", leased}, {"FL_LDESC", term}});
    yr1 = year;
    EXPECT_NEAR(Summary().Number("SUR"), 20000 - limit, 0.001) << limit;
    database->Empty("PROPERTY");
  }
}

/// Its rent takes what the flat loses first, and what it loses itself isn't exempt.
TEST_F(RentalSummaryTest, AnExemptFarmLeaseMakesNoLoss) {
  // 7600 is below the limit of 10000. Against a loss of 9000 it is used up first and leaves 1400;
  // against 5000 the remaining 2600 is exempt. A lease that loses 2000 brings the flat's 6000 down
  // to 4000.
  for (const auto& [lease, flat, surplus, loss] :
       {std::tuple(7600, 6000, 6000, 0), {7600, -5000, 0, 0}, {7600, -9000, 0, 1400}, {-2000, 6000, 4000, 0}}) {
    database->Empty("PROPERTY");
    Add("PROPERTY", {{"SELF", "Self"},
                     {"INCOME", lease},
                     {"FL_EXEM", "Y"},
                     {"FL_LEASE", QDate(2004, 5, 1)},
                     {"FL_LDESC", "Over 7"}});
    Add("PROPERTY", {{"SELF", "Self"}, {"INCOME", flat}});
    const Row row = Summary();
    EXPECT_EQ(std::tuple(row.Number("SUR"), row.Number("TOTL"), row.Number("LCF")), std::tuple(surplus, loss, loss));
  }
}

TEST_F(RentalSummaryTest, DividesWhatTheCoupleOwnsTogether) {
  // Halved between the two: 4000 of income, 150 and 500 of allowances each. Nothing of it is
  // exempt, as SURSP shows.
  Add("PROPERTY", {{"SELF", "Joint"}, {"INCOME", 8000}, {"FL_EXEM", "Y"}, {"EXCAP_PY", 300}, {"EXCAP_CY", 1000}});
  Add("PROPERTY", {{"SELF", "Self"}, {"INCOME", -9000}, {"LOSSES_FWD", 40}});
  // Left out of the surplus: the client's loss is 9000 - 4000 = 5000, not 4300.
  Add("PROPERTY", {{"SELF", "Self"}, {"INCOME", 700}, {"TYPE", "Rent A Room Relief"}});
  Add("PROPERTY", {{"SELF", "Self"}, {"INVESTOR", "Owner"}, {"EXCAP_CY", 5000}});
  lastYear = {{"CF", 50}, {"LCFSP", 60}};
  // TTSPSP moves 1000 of loss from the spouse to the client: TOTL is 5000 + 1000, LCF is 6000 + 40
  // - 30 and LCFSP is 60 - 1000. PYSP is typed as 0 and wins over the calculated 150, which stays
  // in PYSP_2. CF is 700 less the claims of 100 and 200.
  const Row row = Summary({{"EXUSE", 100}, {"EXOTH", 200}, {"TTSPSP", 1000}, {"CYC", 30}, {"PYSP", 0}});
  const std::map<QString, double> expected = {
      {"SUR", 0},     {"SURSP", 4000}, {"PY", 200},     {"PYSP_2", 150}, {"PYSP", 0},  {"CY", 500},
      {"EXCAP", 700}, {"CF", 400},     {"CFSP", 500},   {"TOTL", 6000},  {"LFWD", 40}, {"LCF", 6010},
      {"LFWDSP", 60}, {"LCFSP", -940}, {"CAPALL", 300}, {"LOSS", 30},
  };
  for (const auto& [column, amount] : expected) EXPECT_NEAR(row.Number(column), amount, 0.001) << column.toStdString();
  yr1 = 2003;
  // In 2003 the owner's 5000 counts beside the half of 1000; in 2004 it didn't.
  EXPECT_EQ(Summary().Number("CY"), 5500);
}

TEST_F(RentalSummaryTest, WhatWasLeftInPoundsComesInEuro) {
  lastYear = {{"CF", 6000}, {"LCFSP", 4000}};
  yr1 = 2001;
  // For 2001 the amounts left from the year before are still pounds: 6000 / 0.787564 = 7618.43.
  // From 2002 they are taken as they are.
  EXPECT_EQ(Summary().Number("PY"), 7618.43);
  EXPECT_EQ(Summary().Number("LFWDSP"), 5078.95);
  yr1 = 2002;
  EXPECT_EQ(Summary().Number("PY"), 6000);
}

TEST_F(RentalSummaryTest, ClaimsAreCheckedBeforeTheyAreSaved) {
  Add("PROPERTY", {{"SELF", "Self"}, {"INCOME", 5000}, {"EXCAP_PY", 800}, {"EXCAP_CY", 1000}});
  Open("TFrmCaseVCapAll");
  EXPECT_EQ(Shown("SUR"), "5000.00");
  EXPECT_EQ(Shown("PY"), "800.00");
  Click("sbtnViewEdit");
  // 6000 is more than the income of 5000. 1900 is below that, but above the 800 + 1000 available.
  Type("EXUSE", "6000");
  Click("bbtnOk");
  Type("EXUSE", "1900");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"Cannot offset Capital Allowances in excess of Rental Income",
                                          "Cannot use more capital allowances than are available to claim (self)."}));
  EXPECT_TRUE(RowsOf("C5CAPALL").at(0).IsEmpty("EXUSE"));
  Type("EXUSE", "1500");
  Type("EXOTHR", "32000");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList({"Amount Used Against Other Income: Restricted: is limited to 31750"}));
  EXPECT_EQ(QApplication::focusWidget(), Control("EXOTHR"));
  // Every step but the last is valid: 1500 + 300 uses the 1800 exactly. Then the total falls to
  // 200 below its restricted part of 300, which OK refuses.
  for (const auto& [claim, amount] : {std::pair("EXOTHR", "0"), {"EXOTH", "300"}, {"EXOTHR", "300"}, {"EXOTH", "200"}})
    Type(claim, amount);
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"Amount Used Against Other Income: Restricted: Cannot exceed the Total"}));
}

TEST_F(RentalSummaryTest, WhatIsBroughtForwardCanBeOverridden) {
  Add("PROPERTY", {{"SELF", "Self"}, {"EXCAP_PY", 800}});
  Open("TFrmCaseVCapAll");
  Click("sbtnViewEdit");
  // Has to be set up before setFocus, since coming to PY is what opens the dialog. The dialog
  // stays open after the bad amount, so a second one can be typed.
  InNextDialog([](Form& dialog) {
    QCoreApplication::processEvents();  // it gets the keyboard
    for (const char* typed : {"1,5x", "1,500"}) {
      QTest::keyClicks(dialog.focusWidget(), typed);
      QTest::keyClick(dialog.focusWidget(), Qt::Key_Return);
    }
  });
  Control("PY")->setFocus();
  EXPECT_EQ(messages.Take(), QStringList{"'1,5' is not a valid amount"});
  EXPECT_EQ(window->focusWidget(), Control("EXUSE"));
  EXPECT_EQ(Control("PY")->palette().color(QPalette::Text), QColor(Qt::red));
  Click("bbtnOk");
  Close();
  Open("TFrmCaseVCapAll");
  EXPECT_EQ(Shown("PY"), "1500.00");
  EXPECT_EQ(Shown("CF"), "1500.00");
  // The override is kept in PY, and the calculated 800 beside it in PY_2.
  EXPECT_EQ(RowsOf("C5CAPALL").at(0).Number("PY_2"), 800);
}
