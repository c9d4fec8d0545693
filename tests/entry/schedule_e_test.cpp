/*
 * Checks employments and pensions: first the functions that complete and check a row, then the
 * window and its ties to other sections. CompleteScheduleE works out the PRSI and PAYE allowances
 * from the pay, the benefits and the rates, CheckScheduleE names the control at fault, and closing
 * the window adds the rows up into MAR_STAT and the session. Rows for benefits, loans and
 * superannuation are matched to an employment by owner and employer, and hold it in place.
 */
#include "entry/income/schedule_e.h"

#include "tests/support/window_fixture.h"

namespace {

// Round amounts that differ from each other, so a result shows which limit it came from.
const TLiaParaRec kRates = [] {
  TLiaParaRec rates;
  rates.PRSI_ALL = 1000;
  rates.PAYE_ALL = 1500;
  rates.CHLD_PAYE = 3600;
  return rates;
}();

// Builds a row that passes the checks; the given values are set last and so replace the defaults,
// as with {"PRSI", ""}.
Row Employment(std::initializer_list<std::pair<const char*, Value>> values) {
  Row row{{"SELF", "Self"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"EMPLOY", "Shop"}, {"PRSI", "A1"}};
  for (const auto& [column, value] : values) row.Set(column, value);
  return row;
}

struct ScheduleETest : WindowFixture {
  ScheduleETest() { session.CurrentLiaPara = kRates; }
};

}  // namespace

TEST(ScheduleE, Allowances) {
  const struct {
    const char* what;
    Row row;
    // PRSI comes first, up to 1000 of the pay. PAYE gets what is left, up to 1500: with a pay of
    // 800 and benefits of 700, PRSI takes 800 and PAYE 700. Benefits don't raise the PRSI
    // allowance.
    double benefits, prsi, paye;
  } cases[] = {
      {"enough of both", Employment({{"GROSS", 10000}}), 0, 1000, 1500},
      {"all taken by PRSI", Employment({{"GROSS", 800}}), 0, 800, 0},
      {"benefits count", Employment({{"GROSS", 800}}), 700, 800, 700},
      {"another PRSI class", Employment({{"GROSS", 1200}, {"PRSI", "S1"}}), 0, 0, 1200},
      {"non-PAYE", Employment({{"GROSS", 10000}, {"CATEG", "Pension (Non - PAYE)"}}), 0, 1000, 0},
      {"director of 15%", Employment({{"GROSS", 10000}, {"DIRECTOR", "Y"}, {"SHARE", "15"}}), 0, 1000, 1500},
      {"director of 16%", Employment({{"GROSS", 10000}, {"DIRECTOR", "Y"}, {"SHARE", "16"}}), 0, 1000, 0},
      {"no director any more", Employment({{"GROSS", 10000}, {"DIRECTOR", "N"}, {"SHARE", "16"}}), 0, 1000, 1500},
      {"works for the spouse", Employment({{"GROSS", 10000}, {"REL_FLAG", "Y"}, {"REL_NAME", "Spouse"}}), 0, 1000, 0},
      {"child, little", Employment({{"GROSS", 3599}, {"REL_FLAG", "Y"}, {"REL_NAME", "Parent"}}), 0, 1000, 0},
      {"child, enough", Employment({{"GROSS", 3600}, {"REL_FLAG", "Y"}, {"REL_NAME", "Parent"}}), 0, 1000, 1500},
  };
  for (const auto& one : cases) {
    // The row is completed in place, so each case works on a copy.
    Row row = one.row;
    CompleteScheduleE(row, one.benefits, kRates);
    EXPECT_EQ(row.Number("PRSI_ALL"), one.prsi) << one.what;
    EXPECT_EQ(row.Number("PAYE_ALL"), one.paye) << one.what;
  }
}

TEST(ScheduleE, SocialWelfareIsTaxedInPartOrWhole) {
  Row row = Employment({{"CATEG", "Social Welfare Pension"},
                        {"SUBCATEG", "Disability Benefit"},
                        {"PENSION", "Y"},
                        {"GROSS", 3000},
                        {"PAY_AMOUNT", 4000}});
  CompleteScheduleE(row, 0, kRates);
  // For a Disability Benefit the PAY_AMOUNT is the user's own and stays; for an Old Age Pension it
  // is set to GROSS. The two amounts differ so that overwriting shows.
  EXPECT_EQ(row.Number("PAY_AMOUNT"), 4000);
  EXPECT_EQ(row.Text("PENSION"), "N");
  row.Set("SUBCATEG", "Old Age Pension");
  CompleteScheduleE(row, 0, kRates);
  EXPECT_EQ(row.Number("PAY_AMOUNT"), 3000);
}

TEST(ScheduleE, Checks) {
  // The second value is the control that the fault names, nullptr where there is none. A QString
  // made from nullptr equals the empty text used below for no fault.
  const std::pair<Row, const char*> cases[] = {
      {Employment({{"GROSS", 4000}}), nullptr},
      {Employment({{"CATEG", "Social Welfare Pension"},
                   {"SUBCATEG", "Unemployment Benefit"},
                   {"GROSS", 4000},
                   {"PAY_AMOUNT", 3000}}),
       "GROSS"},
      {Employment({{"CATEG", "Social Welfare Pension"}}), "SUBCATEG"},
      {Employment({{"EMPLOY", ""}}), "EMPLOY"},
      {Employment({{"PRSI", ""}}), "PRSI"},
      {Employment({{"PRSI", ""}, {"CATEG", "Early Farm Retirement Pension"}}), nullptr},
      {Employment({{"DIRECTOR", "Y"}, {"SHARE", "101"}}), "SHARE"},
  };
  for (const auto& [row, control] : cases) {
    const auto fault = CheckScheduleE(row);
    EXPECT_EQ(fault ? fault->control : "", QString(control)) << row.Text("CATEG").toStdString();
  }
}

TEST_F(ScheduleETest, NewEmploymentAndItsTotals) {
  Open("TfrmScheduleE");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("CATEG"), "Employment - Subject to PAYE tax");
  EXPECT_EQ(Shown("NWEEKS"), "52");
  EXPECT_FALSE(IsEnabled("SHARE"));
  Type("EMPLOY", "Murphy Motors");
  Choose("PRSI", "A1");
  Type("GROSS", "20000");
  // PENSION follows the category each time it is chosen, so both directions are tried.
  Choose("CATEG", "Other Pension (Subject to PAYE Tax)");
  EXPECT_EQ(Shown("PENSION"), "N");
  Choose("CATEG", "Public Sector Employment");
  EXPECT_EQ(Shown("PENSION"), "Y");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  // Written past the window while it is open. Closing must read the table anew to count them.
  Add("P_SALPEN", {{"SELF", "Self"}, {"PRSI", "H1"}, {"PRSI_ALL", 1000}, {"PAYE_ALL", 900}});
  Add("P_SALPEN", {{"SELF", "Spouse"}, {"PRSI", "H1"}, {"PRSI_ALL", 700}, {"PAYE_ALL", 900}});
  Close();
  const Row status = RowsOf("MAR_STAT").at(0);
  EXPECT_EQ(status.Text("TCAT"), "A1");
  // The two rows of the client have 1000 each, but the total stays at 1000. For PAYE, 1500 + 900
  // is likewise held to 1500, while the spouse's 900 stands.
  EXPECT_EQ(status.Number("TALL"), 1000);
  EXPECT_EQ(status.Number("TPALL"), 1500);
  EXPECT_EQ(status.Text("SCAT"), "H1");
  EXPECT_EQ(status.Number("SPALL"), 900);
  EXPECT_EQ(session.CurrentMarStat.TPALL, 1500);
  EXPECT_EQ(MenuFlag("SCH_E_INC"), 2);

  Row excluded{{"NOT_PAYES", true}};
  // A view of its own, as the window is closed. The exclusion must give 0 though the rows still
  // hold allowances.
  View employments(Database::At(folder), "P_SALPEN");
  employments.Open();
  SumAllowances(employments, 1500, excluded);
  EXPECT_EQ(excluded.Number("TPALL"), 0);
}

TEST_F(ScheduleETest, KeepsWhatOtherSectionsAreTiedTo) {
  Add("P_SALPEN",
      {{"SELF", "Self"}, {"EMPLOY", "Shop"}, {"PRSI", "A1"}, {"CATEG", "Employment - Subject to PAYE tax"}});
  // The spouse's car has the same employer but doesn't count: the first deletion is refused for
  // the superannuation only.
  Add("P_CAR", {{"SELF", "Spouse"}, {"EMPLOY", "Shop"}});
  Add("SSUP_ANN", {{"SELF", "Self"}, {"EMPLOY", "Shop"}});
  Open("TfrmScheduleE");
  Click("sbtnSummaryDelete");
  // A loan is tied by LEND_NAM instead of EMPLOY. The superannuation is still there, but the
  // benefits are named first, and only one reason is given.
  Add("P_PRE_LO", {{"SELF", "Self"}, {"LEND_NAM", "Shop"}});
  Click("sbtnSummaryDelete");
  EXPECT_EQ(messages.Take(), QStringList({"Record Cannot be Deleted - Associated Superannuation Entries",
                                          "Record Cannot be Deleted - Associated BIK Entries"}));
  EXPECT_EQ(RowsOf("P_SALPEN").size(), 1u);
  Click("sbtnSummaryEdit");
  // While other rows refer to it, what they are matched by can't change: the employer springs
  // back, and the owner and pension are closed.
  Type("EMPLOY", "Other");
  EXPECT_EQ(Shown("EMPLOY"), "Shop");
  EXPECT_FALSE(IsEnabled("SELF"));
  EXPECT_FALSE(IsEnabled("PENSION"));
  EXPECT_THROW(Choose("CATEG", "Social Welfare Pension"), std::runtime_error);
}

/// Rows that an older program carried into 2005 have no window there.
TEST_F(ScheduleETest, IsTiedToNoSectionThatHasEnded) {
  // Both years get the same two rows, so only the year can make the difference.
  for (const auto& [year, isFree] : {std::pair("2004", false), {"2005", true}}) {
    taxYear = year;
    Select();
    Add("P_SALPEN", Employment({}));
    Add("P_CAR", {{"SELF", "Self"}, {"EMPLOY", "Shop"}});
    Open("TfrmScheduleE");
    Click("sbtnSummaryEdit");
    EXPECT_EQ(IsEnabled("SELF"), isFree) << year;
    Close();
  }
}

TEST_F(ScheduleETest, OnlyItsOwnBenefitsEarnAPayeAllowance) {
  Add("P_SALPEN", Employment({{"GROSS", 1100}}));
  Add("P_OTHER", {{"SELF", "Self"}, {"EMPLOY", "Shop"}, {"VALUE", 50}});
  Add("P_OTHER", {{"SELF", "Spouse"}, {"EMPLOY", "Shop"}, {"VALUE", 70}});
  Add("P_CAR", {{"SELF", "Self"}, {"EMPLOY", "Own company"}, {"BIK", 900}});
  Add("P_PRE_LO", {{"SELF", "Self"}, {"LEND_NAM", "Shop"}, {"BIK_AMT", 200}});
  Open("TfrmScheduleE");
  Click("sbtnSummaryEdit");
  Click("bbtnOk");
  // Of the four benefit rows only the 50 counts: the others belong to the spouse, to another
  // employer or to a loan. PRSI takes 1000 of the 1100 first, which leaves 150.
  EXPECT_EQ(RowsOf("P_SALPEN").at(0).Number("PAYE_ALL"), 1100 - 1000 + 50);
}

TEST_F(ScheduleETest, OneThatWasEnteredTwiceCanGo) {
  const Row mill = Employment({{"EMPLOY", "Mill"}, {"PENSION", "Y"}});
  // Two equal rows for the client, and one of the spouse with the same employer, which must not
  // count as a third.
  for (const Row& row : {mill, mill, Employment({{"SELF", "Spouse"}, {"EMPLOY", "Mill"}})}) Add("P_SALPEN", row);
  Add("P_OTHER", {{"SELF", "Self"}, {"EMPLOY", "Mill"}, {"VALUE", 500}, {"PENSION", "N"}});
  Open("TfrmScheduleE");
  messages.Answer(true);
  Click("sbtnSummaryDelete");
  EXPECT_EQ(RowsOf("P_SALPEN").size(), 2u);
  // The benefit now follows the remaining row, whose PENSION is Y, and no longer has the N it was
  // added with.
  EXPECT_EQ(RowsOf("P_OTHER").at(0).Text("PENSION"), "Y") << "belongs to the other one";
  messages.Take();
  Click("sbtnSummaryDelete");
  // Now no equal row is left to carry the benefit, so this one has to stay.
  EXPECT_EQ(messages.Take(), QStringList("Record Cannot be Deleted - Associated BIK Entries"));
}

TEST_F(ScheduleETest, NeedsTheRatesOfTheYear) {
  session.CurrentTaxYear = taxYear = "2031";
  // Open returns false instead of showing a window that couldn't work out an allowance.
  EXPECT_FALSE(Open("TfrmScheduleE"));
  EXPECT_EQ(messages.Take(), QStringList({"There are no tax rates on file for 2031"}));
}
