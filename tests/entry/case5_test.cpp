/*
 * Checks rental income: the rules for a single property, and the yearly summary in C5CAPALL that
 * gathers the allowances and losses of both spouses. Properties are saved or deleted in one window
 * and claims are typed in another, so the tests go back and forth and read the summary after each
 * step. It must follow the properties, keep claims within what is available and still hold what
 * came from the year before. A client's rows are put on file before the window opens.
 */
#include "entry/income/case5.h"

#include "tests/support/window_fixture.h"

TEST(PropertyRules, RestrictAllowancesAgainstOtherIncome) {
  const struct {
    // A year, the date of purchase, the RESTRICT flag and what is left of 40000. The flag lifts
    // the limit when it is set, in spite of its name. A purchase on 2 December 1997 isn't limited,
    // but one without a date is. The limit for 2001 is 0.74 of the one for 2004: 31743.45 * 0.74 =
    // 23490.15.
    int yr1;
    QDate acquired;
    bool isUnrestricted;
    double left;
  } kCases[] = {{2004, {1998, 3, 1}, false, 31743.45},
                {2001, {1998, 3, 1}, false, 23490.15},
                {1999, {}, false, 25000},
                {2004, {1997, 12, 2}, false, 40000},
                {2004, {1998, 3, 1}, true, 40000}};
  for (const auto& [yr1, acquired, isUnrestricted, left] : kCases) {
    Row property{{"DAT_ACQ", acquired}, {"RESTRICT", isUnrestricted}, {"EXCAP_OTH", 40000}};
    RestrictPropertyAllowances(property, yr1);
    EXPECT_EQ(property.Number("EXCAP_OTH"), left);
  }
}

TEST(PropertyRules, LossesAreTotalledByPropertyUntil2002) {
  // Up to 2002, 1000.90 + 200 + 50 loses its cents and gives 1250, and the claims of 300 and 100
  // leave 850. From 2003 both totals are set to 0, which also clears the old 7.
  for (const auto& [yr1, total, carried] : {std::tuple(2002, 1250, 850), std::tuple(2003, 0, 0)}) {
    Row property{{"LOSSES_FWD", 1000.90}, {"CY_LOSS", 200},  {"OTHPROPL", 50},
                 {"CY_CLAIM", 300},       {"OTHPROPU", 100}, {"LOSS_CFWD", 7}};
    RetotalPropertyLosses(property, yr1);
    EXPECT_EQ(property.Number("TO1_LOSS"), total) << yr1;
    EXPECT_EQ(property.Number("LOSS_CFWD"), carried) << yr1;
  }
}

struct Case5Test : WindowFixture {};

TEST_F(Case5Test, KeepsTheSummaryOfTheYear) {
  Open("TfrmCaseV");
  Click("sbtnSummaryAdd");
  Choose("dbrgSelf", "Joint");
  Choose("TYPE_A", "Industrial");
  EXPECT_EQ(Shown("TYPE"), "Urban Renewal Outside Dublin");
  Choose("TYPE", "Hotels");
  Click("cmdRentalIncome");
  for (const auto& [column, amount] : std::map<QString, QString>{
           {"GROSSRENTR", "12000"}, {"RATES", "500"}, {"REPAIRS", "1000"}, {"INSURANCE", "300"}, {"INTEREST", "2000"}})
    Type(column, amount);
  Press(Qt::Key_Return);
  // 12000 - 500 - 1000 - 300 - 2000 = 8200. The property is joint, so the spouse's surplus below
  // is half of it, 4100, and each gets 300 of the 600 in allowances.
  EXPECT_EQ(Shown("INCOME"), "8200.00");
  Click("cmdCapitalAllowances");
  Type("EXCAP_CY", "600");
  Press(Qt::Key_Return);
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("PROPERTY").at(0).Text("TYPE"), "Hotels");
  EXPECT_EQ(RowsOf("PROPERTY").at(0).Number("T_EXCAP1"), 600);
  EXPECT_EQ(RowsOf("C5CAPALL").at(0).Number("SURSP"), 4100);
  EXPECT_EQ(RowsOf("C5CAPALL").at(0).Number("CY"), 300);

  messages.Answer(true);
  Click("sbtnViewDelete");
  // Nothing was brought forward, so the summary goes with its last property.
  EXPECT_TRUE(RowsOf("C5CAPALL").empty());
}

TEST_F(Case5Test, ClaimsShrinkWithWhatThereIs) {
  Add("PROPERTY", {{"SELF", "Self"},
                   {"TYPE_A", "Other"},
                   {"TYPE", "Ordinary Rental Property"},
                   {"INCOME", 15000},
                   {"EXCAP_PY", 1500},
                   {"EXCAP_CY", 20000},
                   {"LOSSES_FWD", 700}});
  Open("TFrmCaseVCapAll");
  Click("sbtnViewEdit");
  // The first three claims add up to 21500, exactly the 1500 + 20000 on file, so a smaller
  // allowance has to cut into them.
  for (const auto& [claim, amount] : {std::pair("EXUSE", "15000"), {"EXOTH", "6000"}, {"BB", "500"}, {"CYC", "700"}})
    Type(claim, amount);
  Click("bbtnOk");
  Close();

  Open("TfrmCaseV");
  Click("sbtnSummaryView");
  // Corrects one amount of the property, saves it and returns the claims as they then stand in the
  // summary.
  const auto correct = [&](const char* panel, const char* column, const char* amount) {
    Click("sbtnViewEdit");
    Click(panel);
    Type(column, amount);
    Press(Qt::Key_Return);
    Click("bbtnOk");
    QStringList claims;
    for (const char* claim : {"EXUSE", "EXOTH", "BB", "CAPALL", "CF", "CYC"})
      claims << NumberToText(RowsOf("C5CAPALL").at(0).Number(claim));
    return claims.join(' ');
  };
  EXPECT_EQ(correct("cmdCapitalAllowances", "EXCAP_CY", "20100"), "15000 6000 500 21000 100 700");
  // With 19500 left, 2000 too much is claimed. BB gives up its 500 first and EXOTH the other 1500,
  // while EXUSE is touched last. CYC is a claim on losses and stays at 700.
  EXPECT_EQ(correct("cmdCapitalAllowances", "EXCAP_CY", "18000"), "15000 4500 0 19500 0 700");
  EXPECT_EQ(correct("cmdCapitalAllowances", "EXCAP_CY", "0"), "1500 0 0 1500 0 700");
  EXPECT_EQ(correct("cmdCapitalAllowances", "EXCAP_PY", "0"), "0 0 0 0 0 700");
  EXPECT_EQ(correct("cmdLosses", "LOSSES_FWD", "0"), "0 0 0 0 0 0");
}

TEST_F(Case5Test, WhatWasBroughtForwardOutlivesTheYearBefore) {
  Add("CARRY", {{"STATUS", true}});
  Add("PROPERTY", {{"SELF", "Self"}, {"TYPE_A", "Other"}, {"TYPE", "Ordinary Rental Property"}, {"INCOME", 12000}});
  Add("C5CAPALL", {{"PY", 500}, {"PY_2", 500}, {"EXUSE", 500}, {"LFWD", 8000}, {"LFWD_2", 8000}, {"CYC", 8000}});
  // Saving the property without a change is enough to have the summary worked out again.
  const auto summary = [this] {
    Open("TfrmCaseV");
    Click("sbtnSummaryEdit");
    Click("bbtnOk");
    Close();
    QStringList amounts;
    for (const char* column : {"PY", "PY_2", "EXUSE", "LFWD", "LFWD_2", "CYC"})
      amounts << NumberToText(RowsOf("C5CAPALL").at(0).Number(column));
    return amounts.join(' ');
  };
  // There is no year before on file, so the amounts brought forward can't be checked against it
  // and must be kept, not set to 0.
  EXPECT_EQ(summary(), "500 500 500 8000 8000 8000");
  // Once the year before exists its figures win, and the claims shrink with them: 300 of
  // allowances and 7000 of losses.
  database.AddClient(refNo, "2003", {{"C5CAPALL", {{"CF", 300}, {"LCF", 7000}}}});
  EXPECT_EQ(summary(), "300 300 300 7000 7000 7000") << "it is back, and was corrected";
}

TEST_F(Case5Test, WhatIsBroughtForwardWaitsForTheNextProperty) {
  const Row claimed{{"PY", 500},      {"PY_2", 500},      {"EXUSE", 200}, {"EXOTH", 100},   {"BB", 50},
                    {"LFWDSP", 8000}, {"LFWDSP_2", 8000}, {"CYCSP", 300}, {"TTSPSP", 1000}, {"CYC", 1000}};
  for (const bool isYearBeforeAway : {false, true}) {
    // Each round has its own client, so the second doesn't find what the first left on file.
    refNo = isYearBeforeAway ? "ALONE" : "BOTH";
    database.AddClient(refNo, taxYear,
                       {{"CARRY", {{"STATUS", true}}},
                        {"PROPERTY", {{"SELF", "Joint"}, {"INCOME", 600}, {"EXCAP_CY", 70}}},
                        {"C5CAPALL", claimed}});
    if (!isYearBeforeAway) database.AddClient(refNo, "2003", {{"C5CAPALL", {{"CF", 500}, {"LCFSP", 8000}}}});
    Select();
    Open("TfrmCaseV");
    messages.Answer(true);
    Click("sbtnSummaryDelete");
    Close();
    const std::vector<Row> summaries = RowsOf("C5CAPALL");
    ASSERT_EQ(summaries.size(), 1u) << isYearBeforeAway;
    QStringList amounts;
    for (const char* column : {"CF", "LCFSP", "CAPALL", "BB", "CYC", "LOSSSP", "TTSPSP", "TOTL", "LCF"})
      amounts << NumberToText(summaries[0].Number(column));
    // The last property is gone, but the 500 and the spouse's 8000 were brought forward and go on
    // whole to the next year. The claims on them are dropped, and so is the loss of 1000 that had
    // passed between the spouses.
    EXPECT_EQ(amounts.join(' '), "500 8000 0 0 0 0 0 0 0") << isYearBeforeAway;
  }
}

TEST_F(Case5Test, ALossThatIsCorrectedIsGoneForTheSpouseToo) {
  for (const auto& [owner, income] : {std::pair("Self", -5000), {"Spouse", 20000}})
    Add("PROPERTY", {{"SELF", owner}, {"TYPE_A", "Other"}, {"TYPE", "Ordinary Rental Property"}, {"INCOME", income}});
  const auto losses = [this] {
    QStringList amounts;
    for (const char* column : {"TTSP", "LCF", "TOTLSP", "CYCSP", "LCFSP"})
      amounts << NumberToText(RowsOf("C5CAPALL").at(0).Number(column));
    return amounts.join(' ');
  };
  Open("TFrmCaseVCapAll");
  Click("sbtnViewEdit");
  // The client's loss of 5000 passes to the spouse, who can then claim that much and no more: 5001
  // is refused.
  Type("TTSP", "5000");
  Type("CYCSP", "5001");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Cannot use more losses than are available to claim (spouse)."));
  Type("CYCSP", "5000");
  Click("bbtnOk");
  EXPECT_EQ(losses(), "5000 0 5000 5000 0");
  Close();
  Open("TfrmCaseV");
  messages.Answer(true);
  Click("sbtnSummaryDelete");
  // Without the property that made the loss there is nothing to pass on, so the spouse's claim
  // must fall to 0 as well.
  EXPECT_EQ(losses(), "0 0 0 0 0");
}

TEST_F(Case5Test, AnExemptLeaseHasATerm) {
  Add("PROPERTY", {{"SELF", "Self"}, {"TYPE_A", "Other"}, {"TYPE", "Farm Land"}});
  Open("TfrmCaseV");
  Click("sbtnSummaryEdit");
  Tick("FL_EXEM");
  Click("bbtnOk");
  // No term was chosen, so saving the exempt lease fills in the shortest one; a term that was
  // chosen stays, even when the owner changes.
  EXPECT_EQ(Shown("FL_LDESC"), "5 - 6");
  Click("sbtnViewEdit");
  Choose("FL_LDESC", "7 or more");
  Choose("SELF", "Joint");
  Click("bbtnOk");
  EXPECT_EQ(Shown("FL_LDESC"), "7 or more");
}

TEST_F(Case5Test, FollowsTheTypeOfTheProperty) {
  Add("PROPERTY", {{"SELF", "Self"},
                   {"TYPE", "Leased Industrial Building"},
                   {"INVESTOR", "Owner"},
                   {"DAT_ACQ", QDate(1998, 3, 1)},
                   {"EXCAP_OTH", 40000},
                   {"INCOME", 70}});
  Open("TfrmCaseV");
  Click("sbtnSummaryEdit");
  EXPECT_TRUE(IsEnabled("RESTRICT"));
  EXPECT_FALSE(IsEnabled("cmdLosses"));
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Property Classification is a Mandatory Field"));
  // The stored type isn't offered for a residential property, so another one is shown, but it
  // returns with the classification that has it.
  for (const auto& [classification, type] :
       {std::pair("Residential", "Urban Renewal Outside Dublin"), {"Other", "Leased Industrial Building"}}) {
    Choose("TYPE_A", classification);
    EXPECT_EQ(Shown("TYPE"), type);
  }
  Choose("TYPE", "Farm Land");
  EXPECT_FALSE(IsEnabled("RESTRICT"));
  EXPECT_TRUE(IsEnabled("ACERAGE"));
  Type("AD1", "Long Meadow");
  Click("bbtnOk");
  // Farm land can't keep the allowance of the former type. The income stays, because without a
  // rental account there is nothing to work it out from.
  EXPECT_EQ(RowsOf("PROPERTY").at(0).Number("EXCAP_OTH"), 0);
  EXPECT_EQ(RowsOf("PROPERTY").at(0).Number("INCOME"), 70);  // came without an account
}
