/*
 * Tests the windows for children, dependent relatives, loans and pension contributions, along with
 * the sums behind the first three. The sums get a Row or plain figures, and the allowances also a
 * TAllSchedRec with just the limits they need. In the window tests Take empties the list of
 * messages, so each expected list holds what came up since the previous call.
 */
#include "common/session.h"
#include "entry/outgoings/loan_interest.h"
#include "entry/reliefs/children.h"
#include "entry/reliefs/dependent_relatives.h"
#include "tests/support/window_fixture.h"

// The age is that on 1 January of the tax year: a birthday on the 2nd comes too late, and a child
// born during the year is 0. The full allowance is 500 + 100 = 600. From INC_AGE_L on it is held
// to the maintenance cost. Income above 2000 reduces it one for one, 2100 giving 500, but not
// below 0.
TEST(Family, AgeAndAllowanceOfAnIncapacitatedChild) {
  EXPECT_EQ(ChildAge(2004, QDate(1995, 1, 1)), 9);
  EXPECT_EQ(ChildAge(2004, QDate(1995, 1, 2)), 8);
  EXPECT_EQ(ChildAge(2004, QDate(2004, 5, 10)), 0);
  TAllSchedRec limits;
  limits.INC_ALL = 500, limits.INC_CREDIT = 100, limits.INC_AGE_L = 21, limits.INC_CEIL = 2000;
  const struct {
    Row child;
    double allowance;
  } kCases[] = {
      {{{"INCKID", "Y"}, {"KID_AGE", 10}}, 600},
      {{{"INCKID", "Y"}, {"KID_AGE", 21}, {"MAINT_COST", 400}}, 400},
      {{{"INCKID", "Y"}, {"KID_AGE", 10}, {"KID_INC", 2100}}, 500},
      {{{"INCKID", "Y"}, {"KID_AGE", 10}, {"KID_INC", 9000}}, 0},
      {{{"INCKID", "N"}, {"KID_AGE", 10}}, 0},
  };
  for (const auto& c : kCases) EXPECT_EQ(CalcIncapacitatedChildAllowance(c.child, limits), c.allowance);
}

// One above the ceiling costs one of the credit in 2004 and the whole of it in 2005. The credit is
// shared by contribution, half for 50 of 100. Contributions that cancel out give the full 300,
// with no division by zero.
TEST(Family, AllowanceForADependentRelative) {
  TAllSchedRec limits;
  limits.DPD_CREDIT = 300, limits.DPD_CEIL = 10000;
  EXPECT_EQ(CalcDependentRelativeAllowance(2004, {{"TOTAL", 10001}}, limits), 299);
  EXPECT_EQ(CalcDependentRelativeAllowance(2005, {{"TOTAL", 10001}}, limits), 0);
  EXPECT_EQ(CalcDependentRelativeAllowance(2004, {{"TP_CONT", 50}, {"OTH_CONT", 50}}, limits), 150);
  EXPECT_EQ(CalcDependentRelativeAllowance(2004, {{"TP_CONT", 50}, {"OTH_CONT", -50}}, limits), 300);
  EXPECT_EQ(CalcDependentTaxpayerAllowance(10100, limits), 200);
}

// For a PU company, relief on the same 3000 is 960 in 1995 and nothing from the next year. A PR
// company still gets the interest in full in 2004.
TEST(Loans, BusinessInvestmentInAQuotedCompanyWasPhasedOut) {
  Row loan{{"TYPE", "I"}, {"CO_TYPE", "PU"}, {"TAKEN", QDate(1990, 5, 1)}, {"INT_PAID", 3000}, {"FULL_EMP", "Y"}};
  EXPECT_EQ(CalcBusinessLoanRelief(1995, loan), 960);
  EXPECT_EQ(CalcBusinessLoanRelief(1996, loan), 0);
  loan.Set("CO_TYPE", "PR");
  EXPECT_EQ(CalcBusinessLoanRelief(2004, loan), 3000);
}

namespace {
struct FamilyTest : WindowFixture {};
}  // namespace

TEST_F(FamilyTest, ClosingTheChildrenAsksForTheExemption) {
  Open("TfrmCHILDREN");
  Click("sbtnSummaryAdd");
  // Drops the messages from opening and adding, which are of no interest here.
  messages.Take();
  EXPECT_EQ(Shown("SURNAME"), "Murphy");
  EXPECT_FALSE(IsVisible("INFIRMITY"));
  Type("KID_DOB", "02/01/1995");
  Press(Qt::Key_Tab);
  EXPECT_EQ(Shown("KID_AGE"), "8");
  Click("bbtnOk");
  // The question comes while the window closes, so the answer has to be ready before Close. It
  // must reach both the table and the session.
  messages.Answer(true);
  Close();
  EXPECT_TRUE(RowsOf("MAR_STAT").at(0).Logical("EXEMPTION"));
  EXPECT_TRUE(session.CurrentMarStat.EXEMPTION);
}

TEST_F(FamilyTest, ADependentRelativeIsBornByTheEndOfTheYear) {
  Open("TfrmDependentRelatives");
  Click("sbtnSummaryAdd");
  Type("NAME", "Ann");
  Type("SURNAME", "Murphy");
  // The year 25 is taken as 2025 and refused. The window stays in edit mode, so the date can be
  // corrected, and the refused attempt leaves no second row.
  Type("REL_DOB", "12/05/25");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Date Of birth cannot be in the future"));
  Type("REL_DOB", "12/05/1925");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_EQ(RowsOf("P_DREL_M").size(), 1u);
}

TEST_F(FamilyTest, NewJointLoanIsStoredForBoth) {
  Add("BUILD", {{"DESC", "Harbour Society"}, {"ADDR1", "Quay"}});
  Open("TfrmLoanInterest");
  Click("sbtnSummaryAdd");
  Choose("BUILD", "Harbour Society");
  // The address comes from BUILD with the choice of the lender. FIRST stays locked until the date
  // of the loan is known.
  EXPECT_EQ(Shown("LEND_AD1"), "Quay");
  EXPECT_FALSE(IsEnabled("FIRST"));
  Type("TAKEN", "06/04/1998");
  Press(Qt::Key_Tab);
  EXPECT_TRUE(IsEnabled("FIRST"));
  Type("INT_PAID", "900");
  Type("AMOUNT", "250000");
  Tick("JOINT");
  Tick("PRELOAN");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Remember to input Loan details in Preferential Loan section"));
  EXPECT_EQ(Shown("AMOUNT"), "250000.00");  // whole, though fewer characters can be typed
  // The copy for the spouse is made when the new loan is saved. A later edit changes one row
  // alone: 800 here, still 900 there.
  Click("sbtnViewEdit");
  Type("INT_PAID", "800");
  Click("bbtnOk");
  const auto rows = RowsOf("P_BRIDGE");
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].Number("INT_PAID"), 800);
  EXPECT_EQ(rows[1].Text("SELF"), "Spouse");
  EXPECT_EQ(rows[1].Number("INT_PAID"), 900);
  EXPECT_EQ(rows[1].Text("TRS_GRANT"), "Y");
}

TEST_F(FamilyTest, PensionContributionsBelongToAnEmployment) {
  Open("TfrmPensionContributions");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(messages.Take(), QStringList("There are no Pensionable Employments on file for this Client"));
  // The window is opened afresh after the employment and the spouse's age are in place.
  Close();
  Add("P_SALPEN", {{"SELF", "Spouse"}, {"EMPLOY", "Mill Ltd"}, {"PENSION", "Y"}, {"GROSS", 40000}});
  session.SpouseAge = 42;
  Open("TfrmPensionContributions");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("SELF"), "Spouse");
  // No employment belongs to Self, so the choice is refused and the field goes back to Spouse.
  Choose("SELF", "Self");
  EXPECT_EQ(messages.Take(), QStringList("There are no Employments on file for this Client"));
  EXPECT_EQ(Shown("SELF"), "Spouse");
  Choose("EMPLOY", "Mill Ltd");
  Type("PREM_PAID", "12000");
  Type("DATEPREM", "01/05/2004");
  Type("AMTCONTRIB", "100");
  Type("AMTDEDUC", "999");
  EXPECT_EQ(Shown("TOTAMT").toDouble(), 100);
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  // REST_AMT is limited to 10000, a quarter of the 40000 earned, while ACT_AMT keeps the 12000
  // paid.
  EXPECT_EQ(RowsOf("SSUP_ANN").at(0).Number("REST_AMT"), 10000);
  EXPECT_EQ(RowsOf("SSUP_ANN").at(0).Number("ACT_AMT"), 12000);
}
