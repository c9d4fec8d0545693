/*
 * Checks the window for taxed interest: the tax follows the gross, the kind of account and the
 * source of the interest, unless it is typed for EU interest. The fixture puts a building society
 * on file and goes to 99/00, where ordinary interest bears 24% and special savings 20%, so the two
 * can be told apart. Its taxYear is set before Select.
 */
#include "entry/income/taxed_interest.h"

#include "tests/support/window_fixture.h"

struct TaxedInterestTest : WindowFixture {
  TaxedInterestTest() {
    Add("BUILD", {{"DESC", "EBS Building Society"}, {"ADDR1", "2 Burlington Road"}});
    taxYear = "99/00";  // the rates differ
    Select();
  }
};

TEST_F(TaxedInterestTest, TaxFollowsTheGross) {
  Open("TFRMIRISHTAXINTEREST");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("DAT_REC"), "05/04/2000");
  Choose("DBComboBoxBuild_Soc", "EBS Building Society");
  EXPECT_EQ(Shown("LEND_AD1"), "2 Burlington Road");
  Type("GROSS", "500");
  // 500 at 24%. As special savings the same interest is saved below with 20%, which is 100.
  EXPECT_EQ(Shown("TAX_DEDUC"), "120.00");
  Choose("SPEC_SAV", "Special Savings");
  Type("ACC_BAL", "75001");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList("ERROR: for a special savings acount balance cannot exceed75000"));
  Type("ACC_BAL", "75000");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_ITI_IN").at(0).Number("TAX_DEDUC"), 100);

  Click("sbtnViewEdit");
  Choose("EU_IRL", "EU");
  EXPECT_FALSE(IsVisible("SPEC_SAV"));
  // EU tax is typed, but may not exceed the standard rate: 120 is 24% of 500, and a cent more is
  // refused.
  Type("TAX_DEDUC", "120.01");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Tax deducted cannot be greater than gross x standard rate"));
  Type("TAX_DEDUC", "120");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_ITI_IN").at(0).Number("TAX_DEDUC"), 120);
}

TEST_F(TaxedInterestTest, TaxIsThatOfTheSource) {
  Add("P_ITI_IN", {{"SELF", "Self"}, {"GROSS", 500}, {"TAX_DEDUC", 120}});  // older databases have Irish interest only
  Open("TFRMIRISHTAXINTEREST");
  Click("sbtnSummaryEdit");
  // EU comes first, so that going back to Irish has to work out the 120 again.
  for (const auto& [source, tax] : {std::pair("EU", "0.00"), {"Irish", "120.00"}}) {
    Choose("EU_IRL", source);
    EXPECT_EQ(Shown("TAX_DEDUC"), tax);
  }
}

TEST_F(TaxedInterestTest, LoanStockCanPayTwice) {
  Open("TFRMIRISHTAXINTEREST");
  Click("sbtnSummaryAdd");
  Choose("LOAN_ST", "Loan Stock");
  Tick("DIV");
  Press(Qt::Key_Tab);
  EXPECT_EQ(Shown("DIV1"), "") << "not the end of the year, with which a new row begins";
  // The two payments make up the gross of 500. TAX2 is the tax on the second alone, 24% of 200.
  Type("INCOME1", "300");
  Type("INCOME2", "200");
  Tick("CERT2");
  // The row is saved from the keyboard, without a click on bbtnOk.
  Press(Qt::Key_Return);
  Press(Qt::Key_Return);
  const Row row = RowsOf("P_ITI_IN").at(0);
  EXPECT_EQ(row.Number("GROSS"), 500);
  EXPECT_EQ(row.Number("TAX_DEDUC"), 120);
  EXPECT_EQ(row.Number("TAX2"), 48);
  EXPECT_EQ(row.Text("CERT"), "Y");
}

TEST_F(TaxedInterestTest, ChildrenHaveNoSpecialSavings) {
  session.CurrentMarStat.SP_DOB = QDate(1983, 1, 1);
  session.SpouseAge = 17;
  Open("TFRMIRISHTAXINTEREST");
  Click("sbtnSummaryAdd");
  Choose("SPEC_SAV", "Special Savings");
  // The account was allowed for the client, so the check has to run again when the owner changes.
  // The entry is then dropped, as the closed OK button shows.
  Choose("dbrgSelf", "Spouse");
  EXPECT_EQ(messages.Take(), QStringList("ERROR : Persons under 18 cannot have a special savings account"));
  EXPECT_TRUE(RowsOf("P_ITI_IN").empty());
  EXPECT_FALSE(IsEnabled("bbtnOk"));
}
