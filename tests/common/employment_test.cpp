/*
 * Checks the percentages for pension relief, PRSA and car benefit, worked out from the figures of
 * a year in the test's folder.
 */
#include "common/employment.h"

#include "tests/support/client_fixture.h"

using EmploymentTest = ClientFixture;

TEST_F(EmploymentTest, ReliefByAge) {
  // The ages sit at the edges of the bands: in 2002, 29 gives 15 and 30 gives 20. Age 60 gives 30
  // in 2005 but 40 in 2006.
  const struct {
    const char* year;
    int age, percent;
  } cases[] = {{"2001", 60, 15}, {"2002", 29, 15}, {"2002", 30, 20}, {"2005", 49, 25},
               {"2005", 60, 30}, {"2006", 54, 30}, {"2006", 55, 35}, {"2006", 60, 40}};
  for (const auto& c : cases)
    EXPECT_EQ(PensionReliefPercent(LoadLiaParaRec(c.year, folder), c.age), c.percent) << c.year << " at " << c.age;

  const TLiaParaRec figures = LoadLiaParaRec("2006", folder);
  // The flag lifts 15 to 30 at 25 but doesn't hold down the 40 at 60.
  EXPECT_EQ(PrsaAgePercent(25, true, figures), 30);
  EXPECT_EQ(PrsaAgePercent(60, true, figures), 40);
  EXPECT_EQ(PrsaAgePercent(25, false, figures), 15);
}

TEST_F(EmploymentTest, CarBenefitByBusinessMileage) {
  EXPECT_EQ(CarBenefitPercent(15000, "2004", folder), 1);
  EXPECT_EQ(CarBenefitPercent(15001, "2004", folder), 0.8);
  // A year without figures gives 0 and doesn't throw.
  EXPECT_EQ(CarBenefitPercent(15000, "1066", folder), 0);
}
