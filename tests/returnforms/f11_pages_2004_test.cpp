/*
 * Checks 2004 pages whose figures depend on a calculation: gains, health expenses, welfare
 * payments and the final tax. Three of the tests go straight from rows to boxes. The last one also
 * runs the tax computation and stores its result before the page is filled, because the page shows
 * stored tax.
 */
#include "computation/tax_results.h"
#include "computation/tax_situation.h"
#include "tests/returnforms/box_fixture.h"

namespace {
struct ReturnPages2004 : BoxFixture {};

std::pair<QString, Row> Sold(const char* day, int rate, double gain) {
  return {"DISPOSAL",
          {{"SELF", "Self"}, {"TYPE", "Disposal"}, {"ACLASS", 1}, {"DAT_DIS", day}, {"RATE", rate}, {"AMOUNT", gain}}};
}
}  // namespace

TEST_F(ReturnPages2004, ExemptionGoesThroughTheParts) {
  Open({Sold("15/03/2004", 20, 1000), Sold("01/05/2004", 40, 600), Sold("15/11/2004", 20, 800)});
  // The first two gains fall in part A and use up the exemption of 1270: 1000 at 20% is wiped out
  // and 600 falls to 330, taxed at 40% = 132. Nothing is left for November, so 800 x 0.2 = 160.
  EXPECT_EQ(PageValues(21, "T38_A T40_A T44_A T38_B T42_B T80"), " ,330,132,800,160, ");
}

TEST_F(ReturnPages2004, HealthExpensesAreRaisedAndDeductionsCut) {
  Open({{"HEALTHEX", {{"SERVICES", 100.2}, {"SUMPUBLIC", 50.9}, {"NAME1", "Ann"}, {"NAME3", "Tom"}}}});
  // 100.2 is raised to 101 and 50.9 cut to 50, so the relief is 101 - 50 = 51. NAME2 stays blank:
  // Tom doesn't move up.
  EXPECT_EQ(PageValues(19, "SERVICES TOTALEXP SUMPUBLIC TOTDEDUC RELIEFAMT NAME2"), "101,101,50,50,51, ");
}

TEST_F(ReturnPages2004, SocialWelfareIsNamedWhenItIsNoneOfTheOthers) {
  const auto paid = [](const char* kind, double gross) -> std::pair<QString, Row> {
    return {"P_SALPEN", {{"SELF", "Self"}, {"CATEG", "Social Welfare Pension"}, {"SUBCATEG", kind}, {"GROSS", gross}}};
  };
  Open({paid("Old Age Pension", 2000), paid("Disability Benefit", 1000)});
  EXPECT_EQ(PageValues(11, "FR15 FR17 FR31 FR32"), "2000,1000,Old Age Pension,");
}

TEST_F(ReturnPages2004, ShowsTheTaxThatWasComputed) {
  Open({{"TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 40000}}}});
  const TaxSituation situation = GatherTaxSituation(TheClientYear());
  // Has to come before PageValues, and the return must be open by then for TheClientYear.
  StoreTaxResults(TheClientYear(), situation, ComputeTax(situation));
  ReturnParam.FillSelfAssessment = true;
  EXPECT_EQ(PageValues(19, "T1 T2"), "11120, ");
}
