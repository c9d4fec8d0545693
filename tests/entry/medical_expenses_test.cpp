/*
 * Tests the relief for medical expenses and a housekeeper, first as sums and then in the windows,
 * which also pass the result on to MAR_STAT.
 */
#include "entry/reliefs/medical_expenses.h"

#include "common/session.h"
#include "entry/reliefs/housekeeper.h"
#include "tests/support/window_fixture.h"

// In 2000 one member's 350 loses 100. For two with 300 each, the family's 600 less 200 is better
// than 200 for one member.
TEST(MedicalExpenses, BestMemberOrWholeFamily) {
  const Row one{{"EXPEN1", 350}}, two{{"EXPEN1", 300}, {"EXPEN2", 300}}, small{{"EXPEN1", 200}};
  EXPECT_EQ(CalcMedicalClaim(2000, one).Selected(), 250);
  EXPECT_EQ(CalcMedicalClaim(2000, two).Selected(), 400);
  EXPECT_NEAR(CalcMedicalClaim(2001, small).Selected(), 106.02, 1e-9);
  EXPECT_EQ(CalcMedicalClaim(2000, Row{}).Selected(), 0);
}

// Salary less DEP is 8000, cut to the limit of 5000. A DEP above the salary gives 0, not a
// negative allowance.
TEST(MedicalExpenses, HousekeeperUpToTheLimit) {
  Row row{{"SALERY", 10000}, {"DEP", 2000}};
  CalcHousekeeperAllowance(row, 5000);
  EXPECT_EQ(row.Number("AMOUNT"), 8000);
  EXPECT_EQ(row.Number("ALLOWANCE"), 5000);
  row.Set("DEP", 12000);
  CalcHousekeeperAllowance(row, 5000);
  EXPECT_EQ(row.Number("ALLOWANCE"), 0);
}

namespace {
struct MedicalTest : WindowFixture {};
}  // namespace

TEST_F(MedicalTest, HealthExpensesGoIntoTheStatus) {
  taxYear = "2005";
  Select();
  session.CurrentAllSched.DRUG_L = 1500;
  Open("TFrmHealthExpenses");
  Click("sbtnViewEdit");
  Type("PRESCRIBED", "1600");
  Type("SUMVHI", "200");
  Click("bbtnOk");
  Type("ANNUALDE", "100");
  Click("bbtnOk");
  Type("ANNUALDE", "125");
  Click("bbtnOk");
  // Each OK is refused for the next reason, in this order. Then 1000 - 200 - 125 leaves 675.
  EXPECT_EQ(messages.Take(), QStringList({"Annual Deduction is required", "Annual Deduction must be 125 or 250",
                                          "Drug expenses cannot be greater than 1500.00"}));
  Type("PRESCRIBED", "1000");
  EXPECT_EQ(Shown("RELIEFAMT").toDouble(), 675);
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Number("UNREM_TOT"), 675);
  EXPECT_EQ(session.CurrentMarStat.UNREM_TOT, 675);
  messages.Answer(true);
  Click("sbtnViewDelete");
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Number("UNREM_TOT"), 0);
  EXPECT_TRUE(RowsOf("HEALTHEX").empty());
}

TEST_F(MedicalTest, EditMakesTheRowAndCancelTakesItBack) {
  taxYear = "00/01";
  Select();
  Open("TfrmUnReimbursedMed");
  Click("sbtnViewEdit");
  Type("EXPEN1", "350");
  EXPECT_EQ(Shown("Selected Option"), "Single Option");
  Click("bbtnCancel");
  // Edit had made a row for a client without one, so Cancel must remove it.
  EXPECT_TRUE(RowsOf("REIN_MED").empty());
  Click("sbtnViewEdit");
  Type("EXPEN1", "350");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("REIN_MED").at(0).Text("RECIPT6"), "N");
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Number("UNREM_TOT"), 250);
}
