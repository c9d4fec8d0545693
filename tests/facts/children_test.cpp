/*
 * Checks what is derived from the children on file: how many there are, which are incapacitated,
 * and which reliefs the marital status opens. Two rows of P_CHILDR serve all cases, while the
 * status and assessment vary in a record built in memory.
 */
#include "facts/children.h"

#include "common/family.h"
#include "tests/support/client_fixture.h"

using ChildrenTest = ClientFixture;

TEST_F(ChildrenTest, AskForTheChildrenThatTheStatusCallsFor) {
  EXPECT_FALSE(HasDependentRelative(TheClientYear()));
  Add("P_CHILDR", {{"SELF", "Joint"}, {"KID_AGE", 20}, {"KID_INC", 900}});
  Add("P_CHILDR", {{"SELF", "Spouse"}, {"KID_AGE", 8}, {"KID_INC", 40}, {"INCKID", "Y"}, {"ALLOWANCE", 500}});
  EXPECT_EQ(CountChildren(TheClientYear()), 2);
  EXPECT_EQ(CountIncapacitatedChildren(TheClientYear()), 1);
  EXPECT_EQ(GetLowestChildIncome(TheClientYear()), 40);

  // The child of 20 counts unless the couple is assessed jointly. Having a child is not enough to
  // be alone with one: "Single" fails, while "Single Parent" and "Widowed" pass.
  const struct {
    const char *status, *assessment;
    bool otherChild, alone;
  } cases[] = {
      {"Married", "Joint", false, false},  // the other child is over 18
      {"Married", "Single", true, false},      {"Single", "Single", true, false},
      {"Single Parent", "Single", true, true}, {"Widowed", "Single", true, true},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(QString("%1, %2").arg(c.status, c.assessment).toStdString());
    TMarStatRec marStat;
    marStat.REF_NO = refNo;
    marStat.YEAR = taxYear;
    marStat.STAT = c.status;
    marStat.TYPE_ASS = c.assessment;
    EXPECT_EQ(HasChildNotIncapacitated(marStat, folder), c.otherChild);
    EXPECT_EQ(IsSingleParentWithChild(marStat, folder), c.alone);
    EXPECT_EQ(IsSingleParentWithIncapacitatedChild(marStat, folder), c.alone);
    EXPECT_TRUE(HasIncapacitatedChild(marStat, folder));
  }
}
