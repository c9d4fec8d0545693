/*
 * Checks what is worked out about a client's children from the P_CHILDR rows and the marital
 * status, and then the relief and car percentages. The children are added once and stay the same,
 * while the status changes from case to case, so a different answer comes from the status alone.
 */
#include "common/family.h"

#include "common/employment.h"
#include "tests/support/client_fixture.h"

using FamilyTest = ClientFixture;

TEST_F(FamilyTest, AskForTheChildrenThatTheStatusCallsFor) {
  EXPECT_FALSE(HasDependentRelative(TheClientYear()));
  // The child of 20 isn't incapacitated and the one of 8 is, by INCKID. The lowest income is
  // therefore 40, the smaller of 900 and 40.
  Add("P_CHILDR", {{"SELF", "Joint"}, {"KID_AGE", 20}, {"KID_INC", 900}});
  Add("P_CHILDR", {{"SELF", "Spouse"}, {"KID_AGE", 8}, {"KID_INC", 40}, {"INCKID", "Y"}, {"ALLOWANCE", 500}});
  EXPECT_EQ(CountChildren(TheClientYear()), 2);
  EXPECT_EQ(CountIncapacitatedChildren(TheClientYear()), 1);
  EXPECT_EQ(GetLowestChildIncome(TheClientYear()), 40);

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
    // The record is filled by hand and not loaded. Its REF_NO and YEAR must be those of the added
    // rows, or no children would be found.
    TMarStatRec marStat;
    marStat.REF_NO = refNo;
    marStat.YEAR = taxYear;
    marStat.STAT = c.status;
    marStat.TYPE_ASS = c.assessment;
    EXPECT_EQ(HasChildNotIncapacitated(marStat, folder), c.otherChild);
    EXPECT_EQ(IsSingleParentWithChild(marStat, folder), c.alone);
    EXPECT_EQ(IsSingleParentWithIncapacitatedChild(marStat, folder), c.alone);
    EXPECT_TRUE(HasIncapacitatedChild(marStat, folder));
    // The one incapacitated child has an allowance of 500, so none is without.
    EXPECT_FALSE(HasIncapacitatedChildWithoutAllowance(marStat, folder));
  }
}

TEST_F(FamilyTest, ReliefByAge) {
  const struct {
    int yr1, age, percent;
  } cases[] = {{2001, 60, 15}, {2002, 29, 15}, {2002, 30, 20}, {2005, 49, 25},
               {2005, 60, 30}, {2006, 54, 30}, {2006, 55, 35}, {2006, 60, 40}};
  // Here the year is a whole number and no folder is given, yet the bands are the same as by
  // loaded figures.
  for (const auto& c : cases) EXPECT_EQ(PensionReliefPercent(c.yr1, c.age), c.percent) << c.yr1 << " at " << c.age;

  Add("PRSA", {{"SELF", "Self"}, {"SPECIFIED", true}});
  // The SPECIFIED row is the client's own: it lifts 15 to 30 for SELF and leaves the spouse at 15.
  EXPECT_EQ(PrsaAgePercent(TheClientYear(), "SELF", 25), 30);
  EXPECT_EQ(PrsaAgePercent(TheClientYear(), "SPOUSE", 25), 15);
}

TEST_F(FamilyTest, CarBenefitByBusinessMileage) {
  EXPECT_EQ(CarBenefitPercent(15000, "2004", folder), 1);
  EXPECT_EQ(CarBenefitPercent(15001, "2004", folder), 0.8);
  EXPECT_EQ(CarBenefitPercent(15000, "1066", folder), 0);
}
