/*
 * Checks the capital gains boxes and the annual exemption. A table of disposals and acquisitions
 * gives the figures for each person, while the exemption is tried directly on amounts held in
 * local variables, which the function changes in place.
 */
#include "returnforms/core/capital_gains_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

const BoxFixture::Rows kRows{
    {"DISPOSAL",
     {{"SELF", "Self"},
      {"TYPE", "Disposal"},
      {"ACLASS", 1},
      {"RATE", 20},
      {"AMOUNT", 1000},
      {"CY_CLAIM", 100},
      {"BFCLAIM", 20},
      {"CFSPOUSE", 3},
      {"RETROF", true},
      {"RETROF_C", 11},
      {"RETRWF", true},
      {"RETRWF_C", 12},
      {"MVCAD", true}}},
    {"DISPOSAL",
     {{"SELF", "Spouse"},
      {"TYPE", "Disposal"},
      {"ACLASS", 9},
      {"RATE", 40},
      {"AMOUNT", 500},
      {"OTHREL", true},
      {"OTHREL_C", 13},
      {"OTHDESC", "Works of art"},
      {"PPRREL", true},
      {"PPRCON", 14},
      {"ABCPNAL", true}}},
    {"DISPOSAL",
     {{"SELF", "Joint"},
      {"TYPE", "Acquired"},
      {"ACLASS", 1},
      {"ROLLCHG", 1000},
      {"RRATE", 20},
      {"ROLLREL", true},
      {"ROLLCON", 30},
      {"DBCPNAL", true}}},
    {"TAX1", {{"FIN_TAX", 300}}},
    {"TAX1", {{"FIN_TAX", -500}}},
};

// The net gain of 880 is 1000 - 100 - 20, so CFSPOUSE does not reduce it. SumNetGainsAtRate needs
// a rate as well as a person, hence the lambda. For the Joint acquisition, the tax of 200 (20% of
// 1000) stays whole for both, but the 30 reinvested is halved to 15. The TAX1 rows add up to -200,
// which shows as 0 due and 200 overpaid.
const std::vector<BoxCase> kBoxes{
    BOX(SumForeignLifePolicyGains, 0, 500),
    {"SumNetGainsAtRate", [](Who who) { return SumNetGainsAtRate(who, 20); }, 880, 0},
    BOX(GetCgtRate, "20"),
    BOX(SumRolledOverGainTax, 200),
    BOX(SumRetirementReliefOutsideFamilyConsideration, 11, 0),
    BOX(SumRetirementReliefWithinFamilyConsideration, 12, 0),
    BOX(SumOtherReliefConsideration, 0, 13),
    BOX(SumPprReliefConsideration, 0, 14),
    BOX(SumRolloverConsiderationReinvested, 15),
    BOX(TickRetirementReliefOutsideFamily, true, false),
    BOX(TickRetirementReliefWithinFamily, true, false),
    BOX(TickOtherRelief, false, true),
    BOX(TickPprRelief, false, true),
    BOX(TickRolloverRelief, true),
    BOX(GetDisposalOtherReliefDescription, "", "Works of art"),
    BOX(TickMarketValueAcquisition, true, false),
    BOX(TickConnectedPartyAcquisition, false, true),
    BOX(TickConnectedPartyDisposal, true),
    BOX(CalcFinalTaxDue, 0),
    BOX(CalcFinalTaxOverpaid, 200),
};

struct CapitalGainsBoxes : BoxFixture {};

TEST_F(CapitalGainsBoxes, TellWhatEachPersonGains) {
  Open(kRows);
  Expect(kBoxes);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(CapitalGainsBoxes, CarryTheUnusedExemptionToTheOtherRate) {
  taxYear = "2001";
  Open({});
  double at20 = 500, at40 = 1000;
  ApplyCgtAnnualExemption("SELF", at20, at40);
  // The exemption comes to 939.61 here. The first amount takes all of it and goes below zero, and
  // the 439.61 left over comes off the second: 1000 - 439.61 = 560.39.
  EXPECT_NEAR(at20, -439.61, 1e-9);
  EXPECT_NEAR(at40, 560.39, 1e-9);
  // The order of the arguments decides which rate is relieved first. The assignments reset both
  // variables and still pass them by reference. As 1000 absorbs the whole exemption, the 7 is
  // untouched.
  ApplyCgtAnnualExemption("SELF", at40 = 1000, at20 = 7);
  EXPECT_NEAR(at40, 60.39, 1e-9);
  EXPECT_EQ(at20, 7);

  taxYear = "2004";
  // Unlike in 2001, nothing is left below zero to carry over.
  Open({{"DISPOSAL", {{"SELF", "Spouse"}, {"TYPE", "Disposal"}, {"ACLASS", 1}, {"RATE", 20}, {"AMOUNT", 800}}}});
  ApplyCgtAnnualExemption("SPOUSE", at20 = 800, at40 = 0);
  EXPECT_EQ(at20, 0) << "the exemption is no more than the gains";
}

}  // namespace
