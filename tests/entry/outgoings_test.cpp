/*
 * Checks the relief for a covenant as a plain function of a row, and four outgoings windows by
 * working their controls. A window test opens a form, clicks and types, then reads the saved rows
 * with RowsOf and the reminders with messages.Take. Take also empties the list, so it shows just
 * what has come since the last one.
 */
#include "entry/outgoings/deeds_of_covenant.h"

#include "common/session.h"
#include "tests/support/window_fixture.h"

TEST(CovenantRelief, DependsOnWhoPaysWhom) {
  const struct {
    const char* relation;
    const char* beneficiary;
    // A blank relief is one space, so an empty text would fail the comparison.
    const char* relief;
  } kCases[] = {
      {"Other", "Persons Aged 65 or Over", "FIVE"}, {"Other", "Incapacitated Person", "FULL"},
      {"Parent", "Incapacitated Person", " "},      {"Grandparent", "Persons Aged 65 or Over", " "},
      {"Other", "Incapacitated Minor", " "},        {"Other", "University", "FIVE"},
  };
  for (const auto& c : kCases)
    EXPECT_EQ(CovenantRelief(Row{{"RELATION", c.relation}, {"RELAT", c.beneficiary}}), c.relief) << c.beneficiary;
}

namespace {
struct OutgoingsTest : WindowFixture {};
}  // namespace

TEST_F(OutgoingsTest, ChangedPremiumRemindsOfTheComputation) {
  Add("P_RETIR", {{"SELF", "Self"}, {"PREM_PAID", 100}});
  Open("TfrmRetirementAnnuities");
  Click("sbtnSummaryEdit");
  Type("PREM_PAID", "200");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().size(), 2);  // the reminder, and the missing date
  // The missing date held the row back. With it the next OK saves, and the reminder, once given,
  // doesn't come again.
  Type("PREM_DAT", "01/03/2004");
  Click("cmdForm12");
  Type("RAC_NET", "50");
  Click("bbtnPanelOk");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_EQ(RowsOf("P_RETIR").at(0).Number("RAC_NET"), 50);
}

TEST_F(OutgoingsTest, EmployersPremiumRemindsOfTheBenefit) {
  Open("TfrmMedicalInsurance");
  Click("sbtnSummaryAdd");
  EXPECT_FALSE(IsEnabled("PREM_PAID"));
  Type("EMP_PREM", "500");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Remember to input the premium details in the Schedule E BIK section"));
  EXPECT_EQ(RowsOf("PMEDICAL").at(0).Text("COMP_NAME"), "Voluntary Health Ins. Co.");
}

TEST_F(OutgoingsTest, ServiceChargesUnderATagSystemAreLimited) {
  session.CurrentAllSched.SERVIC_MAX = 150;
  Open("TfrmServiceCharges");
  Click("sbtnViewEdit");
  Type("AMOUNT", "200");
  EXPECT_EQ(Shown("ALLOWANCE").toDouble(), 200);
  Tick("TAGSYS");
  Click("bbtnOk");
  // 200 was allowed as typed; with TAGSYS the saved allowance is cut to SERVIC_MAX, 150.
  EXPECT_EQ(RowsOf("SERVICE").at(0).Number("ALLOWANCE"), 150);
  messages.Answer(true);
  Click("sbtnViewDelete");
  // Deleting here empties columns and leaves the row, so at(0) still finds one.
  EXPECT_TRUE(RowsOf("SERVICE").at(0).IsEmpty("ALLOWANCE"));
  Close();
  EXPECT_EQ(MenuFlag("S_CHAR"), 2);
}

TEST_F(OutgoingsTest, AlarmOfAYoungerClientIsForARelative) {
  taxYear = "97/98";
  Select();
  session.ClientAge = 60;
  Open("TfrmHomeAlarms");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("FOR_WHOM"), "Relative");
  Type("REL_NAME", "Aunt");
  // 60 is below the age of 65, so Self is refused and the choice falls back to Relative; 70
  // passes.
  Choose("FOR_WHOM", "Self");
  EXPECT_EQ(messages.Take(), QStringList("Self must be Aged 65 or Over"));
  EXPECT_EQ(Shown("FOR_WHOM"), "Relative");
  session.ClientAge = 70;
  Choose("FOR_WHOM", "Self");
  EXPECT_FALSE(IsEnabled("REL_NAME"));
  Click("bbtnOk");
  // Aunt was typed while the alarm was for a relative, and must not be saved with one for Self.
  EXPECT_TRUE(RowsOf("ALARM").at(0).IsEmpty("REL_NAME"));
}
