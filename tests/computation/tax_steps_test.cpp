/*
 * Pins the single steps of the tax computation to worked amounts, most of them under the figures
 * of 2004 and some under older years. The fixture loads a year's figures by its label, and a test
 * hands them to the step it tries, so one function can be checked under two sets of rules. Amounts
 * are compared exactly, with no tolerance, so even a changed order of arithmetic can fail a test.
 */
#include "computation/tax_steps.h"

#include "computation/tax_computation.h"
#include "tests/support/client_fixture.h"

struct TaxStepsTest : ClientFixture {
  TLiaParaRec Figures(const char* year) const { return LoadLiaParaRec(year, folder); }
};

TEST_F(TaxStepsTest, StandardRateBand) {
  // A couple's band of 37000 grows with the lower income, by 19000 at most: 5000 gives 42000, but
  // 40000 gives 56000.
  const struct {
    const char* year;
    TaxHousehold household;
    double lowerIncome, band;
  } cases[] = {
      {"2004", {}, 0, 28000},
      {"2004", {.loneParent = true}, 0, 32000},
      {"2004", {.couple = true}, 0, 37000},
      {"2004", {.couple = true}, 5000, 42000},
      {"2004", {.couple = true}, 40000, 56000},
      {"98/99", {.couple = true}, 9000, 20000},
  };
  for (const auto& c : cases)
    EXPECT_EQ(StandardRateBand(c.household, c.lowerIncome, Figures(c.year)), c.band) << c.year << c.lowerIncome;
}

TEST_F(TaxStepsTest, ExemptionAndMarginalRelief) {
  const struct {
    const char* year;
    TaxHousehold household;
    double limit;
  } limits[] = {
      {"2004", {.age = 40}, 5210},
      {"2004", {.age = 65, .exemptionChildren = 3}, 15500 + 2 * 575 + 830},
      {"2004", {.couple = true, .age = 70}, 31000},
      {"98/99", {.age = 75}, 5500},
  };
  for (const auto& c : limits) EXPECT_EQ(ExemptionLimit(c.household, Figures(c.year)), c.limit) << c.limit;

  const TLiaParaRec figures = Figures("2004");
  // The tax is 40% of the income above the limit: 1400 over gives 560. Past twice the limit, here
  // 31000, there is no result at all, which differs from a tax of 0.
  EXPECT_EQ(MarginalReliefTax(15500, 15500, figures), 0);
  EXPECT_EQ(MarginalReliefTax(16900, 15500, figures), 560);
  EXPECT_EQ(MarginalReliefTax(31000.01, 15500, figures), std::nullopt);
}

TEST_F(TaxStepsTest, CreditsAndReliefs) {
  const TLiaParaRec figures = Figures("2004");
  EXPECT_EQ(HomeCarerCredit(5080, figures), 770);
  // Half the income above 5080 comes off the credit: 1000 over takes 500 from 770. At 9000 the
  // reduction exceeds the credit, which stops at 0.
  EXPECT_EQ(HomeCarerCredit(6080, figures), 270);
  EXPECT_EQ(HomeCarerCredit(9000, figures), 0);
  EXPECT_EQ(BereavedParentAmount(1, figures), 13000);
  EXPECT_EQ(BereavedParentAmount(6, figures), 0);
  EXPECT_EQ(HomeInterestRelieved(9000, true, {.couple = true}, figures), 8000);
  EXPECT_EQ(HomeInterestRelieved(9000, false, {}, figures), 2540);
  EXPECT_EQ(HomeInterestRelieved(3000, false, {.couple = true}, Figures("98/99")), 2200);  // 80%, less 100 each
  EXPECT_EQ(ForeignTaxCredit(500, 1000, 0.2), 125) << "a fifth of the 625 that are then taxed";
  // The credit is never more than the foreign tax itself, here 150.
  EXPECT_EQ(ForeignTaxCredit(150, 1000, 0.2), 150);
  // 20000 is two thirds of the two incomes together, so two thirds of 6000 is relieved.
  EXPECT_EQ(CrossBorderRelief(6000, 20000, 10000), 4000);
}

TEST_F(TaxStepsTest, PensionPremiums) {
  TaxPerson person;
  person.age = 42;
  person.relevantEarnings = 40000;
  person.earnings = 60000;
  person.premiums = {.annuity = 9000, .dependants = 3000, .prsa = 9000};
  const PensionRelief relief = RelievePensions(person, Figures("2004"));
  EXPECT_EQ(relief.maximum, 15000) << "a quarter of all earnings";
  EXPECT_EQ(relief.dependants, 3000);
  EXPECT_EQ(relief.annuity, 7000) << "with those, a quarter of the relevant earnings";
  // Premiums use up the maximum in turn: 15000 less 3000 and 7000 leaves 5000 of the 9000 paid.
  EXPECT_EQ(relief.prsa, 5000);
  EXPECT_EQ(RelievePensions(person, Figures("00/01")).dependants, 2000) << "up to 2000 no more than 5% of them";
  person.relevantEarnings = person.earnings = 300000;
  EXPECT_EQ(RelievePensions(person, Figures("2004")).maximum, 63500) << "earnings count up to 254,000";
}

TEST_F(TaxStepsTest, Levies) {
  const TLiaParaRec figures = Figures("2004");
  EXPECT_EQ(ClassSPrsi({3174, 0, 3174}, 40, figures), 0);
  // 3% of 4000 would be 120, so the minimum of 253 applies; 3% of 30000 is above it.
  EXPECT_EQ(ClassSPrsi({4000, 0, 4000}, 40, figures), 253);
  EXPECT_EQ(ClassSPrsi({30000, 0, 30000}, 40, figures), 900);
  EXPECT_EQ(ClassSPrsi({30000, 0, 30000}, 66, figures), 0);
  EXPECT_EQ(ClassSPrsi({30000, 0, 30000}, 40, Figures("98/99")), 1158);  // 5% from 1,040 to 24,200
  // The second argument decides whether the contribution is due, and the first is what is charged:
  // 2% of 1000.
  EXPECT_EQ(HealthContribution(1000, 18512, 40, figures), 0);
  EXPECT_EQ(HealthContribution(1000, 18513, 40, figures), 20);
  EXPECT_EQ(HealthContribution(1000, 30000, 70, figures), 0);
  EXPECT_EQ(HealthContribution(1000, 30000, 40, Figures("98/99")), 22.5);
}

TEST_F(TaxStepsTest, LateReturnsAndOtherYears) {
  const TLiaParaRec figures = Figures("2004");
  const QDate due(2005, 10, 31);
  EXPECT_EQ(LateReturnSurcharge(1000, {due, due}, figures), 0);
  // Up to two months late costs 5%, and a day more 10%, up to 63485. A negative tax or an empty
  // second date gives 0.
  EXPECT_EQ(LateReturnSurcharge(1000, {due, QDate(2005, 12, 31)}, figures), 50);
  EXPECT_EQ(LateReturnSurcharge(1000, {due, QDate(2006, 1, 1)}, figures), 100);
  EXPECT_EQ(LateReturnSurcharge(1e6, {due, QDate(2006, 1, 1)}, figures), 63485);
  EXPECT_EQ(LateReturnSurcharge(-50, {due, QDate(2006, 1, 1)}, figures), 0);
  EXPECT_EQ(LateReturnSurcharge(1000, {due, {}}, figures), 0);

  EXPECT_EQ(AmountInYear(1000, 2003, 2004), 1000);
  // 787.564 pounds are 1000 euro at the fixed rate, and the short year 2001 counts for 0.74 of
  // that.
  EXPECT_EQ(AmountInYear(787.564, 2000, 2001), 740) << "nine months of a year in pounds";
  EXPECT_EQ(AmountInYear(740, 2001, 2002), 1000);
}
