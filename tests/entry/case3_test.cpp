/*
 * Checks the window for untaxed interest and dividends, above all how one total and its two parts
 * live side by side when DIS is switched. The parts replace the total only if they were changed.
 */
#include "entry/income/case3.h"

#include "tests/support/window_fixture.h"

namespace {
struct Case3Test : WindowFixture {
  // The stock must be on file before the window opens, as the test chooses it by name.
  Case3Test() { Add("GOV_ST", {{"NAME", "8% Capital Stock 2006"}}); }
};
}  // namespace

TEST_F(Case3Test, AddsUpTwoDistributions) {
  Open("TfrmCase3");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("DIV"), "Interest");
  EXPECT_EQ(Shown("TYPE"), "Government Stocks");
  Choose("Interest from", "8% Capital Stock 2006");
  Tick("DIS");
  EXPECT_FALSE(IsVisible("INCOME"));
  Type("INCOME1", "120.50");
  Type("CAP_VAL1", "1000");
  // Switching off and on again must not lose the first part.
  Tick("DIS");
  Tick("DIS");
  Tick("CERT1");
  Type("INCOME2", "80");
  Type("CAP_VAL2", "500");
  Click("bbtnOk");
  const Row row = RowsOf("P_UNTAX").at(0);
  EXPECT_EQ(row.Number("INCOME"), 200.5);
  EXPECT_EQ(row.Number("NOM_VAL"), 1500);
  // Only the first of the two certificates was ticked, which isn't enough for the whole.
  EXPECT_EQ(row.Text("CERT_REC"), "N");
  EXPECT_EQ(row.Text("LEND_NAM"), "8% Capital Stock 2006");

  Click("sbtnViewEdit");
  Tick("DIS");
  Type("INCOME", "7");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_UNTAX").at(0).Number("INCOME"), 7);
  EXPECT_EQ(RowsOf("P_UNTAX").at(0).Number("INCOME1"), 120.5);

  Click("sbtnViewEdit");
  Tick("DIS");
  EXPECT_EQ(Shown("INCOME1"), "120.50");
  Tick("DIS");
  EXPECT_EQ(Shown("INCOME"), "7.00") << "ticked by mistake";
  // Now a part does change, so switching back adds them up again: 130 + 80 = 210 instead of the 7.
  Tick("DIS");
  Type("INCOME1", "130");
  Tick("DIS");
  EXPECT_EQ(Shown("INCOME"), "210.00");
}

TEST_F(Case3Test, DividendsHaveNoAccountNumber) {
  Add("P_UNTAX", {{"SELF", "Self"}, {"DIV", true}, {"LEND_NAM", "Credit union"}});
  Open("TfrmCase3");
  Click("sbtnSummaryEdit");
  EXPECT_FALSE(IsEnabled("ACCNO"));
  EXPECT_TRUE(IsVisible("Dividend from"));
  Choose("DIV", "Interest");
  EXPECT_TRUE(IsEnabled("ACCNO"));
  EXPECT_EQ(Shown("Interest from"), "Credit union");
}
