/*
 * Enters disposals for a client and checks the capital gains summary built from them, column by
 * column. AddDisposal stores the rows, and ExpectSummary has BuildCgtSummary fill the CGT_SUM row
 * of the client and year and compares it. The tests follow the annual exemption of 1270 and
 * claimed losses through the two parts of the year, the two rates and the two spouses. Two tests
 * also call the calculating functions directly.
 */
#include "common/cgt_functions.h"

#include "tests/support/client_fixture.h"

namespace {

struct CgtTest : ClientFixture {
  CgtTest() { taxYear = "2005"; }
  void AddDisposal(const char* who, int assetClass, QDate date, int rate, double gain, Row more = {}) {
    const std::initializer_list<std::pair<const char*, Value>> columns = {
        {"SELF", who},  {"TYPE", "Disposal"}, {"ACLASS", assetClass}, {"DAT_DIS", date},
        {"RATE", rate}, {"AMOUNT", gain},     {"CONSID", gain * 10},
    };
    // These columns are set last and win over the same ones in more. CONSID is ten times the gain,
    // so sums of proceeds can be told from sums of gains.
    for (const auto& [column, value] : columns) more.Set(column, value);
    Add("DISPOSAL", more);
  }
  void ExpectSummary(std::initializer_list<std::pair<const char*, double>> expected) {
    View summary(Database::At(folder), "CGT_SUM");
    summary.Restrict({{"REF_NO", refNo}, {"YEAR", taxYear}});
    summary.Open();
    ASSERT_TRUE(BuildCgtSummary(TheClientYear(), summary));
    // A summary row that was there before must be reused, not joined by a second one.
    ASSERT_EQ(summary.RowCount(), 1);
    for (const auto& [column, value] : expected) EXPECT_EQ(summary.Number(column), value) << column;
  }
};

}  // namespace

TEST_F(CgtTest, LeaveTheRestOfTheExemptionToForeignLifePolicies) {
  AddDisposal("Self", 1, QDate(2005, 3, 15), 20, 500);
  AddDisposal("Self", 9, QDate(2005, 10, 10), 40, 2000);
  // The gain of 500 uses 500 of the 1270, and the remaining 770 reduces the policy gain to 1230.
  // The tax on the policy is still 40% of the whole 2000.
  ExpectSummary({{"GAIN_S", 500},
                 {"EXEMPT_S", 1270},
                 {"NETGAIN_S", 0},
                 {"GAINF_S", 1230},
                 {"SELF_20A", 0},
                 {"SELF_FORB", 2000},
                 {"SELFT_FORB", 800},
                 {"SHARESQ", 5000},
                 {"FOREIGN", 20000},
                 {"NO_FOREIGN", 1},
                 {"TOTAL", 25000},
                 {"GAIN_SP", 0}});
}

TEST_F(CgtTest, SplitTheYearAndTheCouple) {
  // 30 September and 1 October are the last day of the first period and the first of the second.
  // The joint gain and its claim are halved, so each spouse has 3000 less 200.
  AddDisposal("Self", 3, QDate(2005, 9, 30), 20, 1000, {{"ACRE", 12.5}, {"CY_CLAIM", 200}, {"CFSPOUSE", 50}});
  AddDisposal("Joint", 4, QDate(2005, 10, 1), 40, 6000, {{"BFCLAIM", 400}, {"CFSPOUSE", 100}});
  // Sold in 2004, so its gain stays out, but its EXEMPT of 270 still leaves the spouse only 1000
  // of the exemption.
  AddDisposal("Spouse", 2, QDate(2004, 12, 31), 20, 3000, {{"EXEMPT", 270}, {"CY_LOSS", 70}});
  Add("DISPOSAL",
      {{"SELF", "Self"}, {"TYPE", "Acquired"}, {"ROLLCHG", 90}, {"CY_LOSS", 30}, {"LOSS_CFD", 30}, {"AMOUNT", 777}});
  ExpectSummary({{"GAIN_S", 4000},
                 {"ROLLO_S", 90},
                 {"LOSS_S", 30},
                 {"CF_S", 30},
                 {"EXEMPT_S", 1270},
                 {"NETGAIN_S", 4000 - 200 - 200 + 90 - 1270},
                 {"SELF_20A", 0},                 // 800 less 1270
                 {"SELF_40B", 3000 - 200 - 470},  // bears the rest
                 {"SELFT_40B", (3000 - 200 - 470) * .4},
                 {"EXEMPT_SP", 1000},
                 {"LOSS_SP", 70},
                 {"SP_40B", 3000 - 200 - 1000},  // a loss from the spouse counts once it is claimed
                 {"AGRI_ACRE", 12.5},
                 {"DEVELOP", 60000},
                 {"SHARESU", 0},  // sold in another year
                 {"NO_SHARESU", 0}});
}

// It is claimed on its own row. Of a new client that may be an asset without a date.
TEST_F(CgtTest, TakeALossOfAnEarlierYearOffTheFirstGains) {
  AddDisposal("Self", 1, QDate(2004, 2, 10), 26, 0, {{"CY_CLAIM", 3000}});
  Add("DISPOSAL", {{"SELF", "Self"}, {"TYPE", "Acquired"}, {"LOSS_BFD", 2000}, {"CY_CLAIM", 2000}});
  AddDisposal("Self", 1, QDate(2005, 5, 10), 20, 3000);
  AddDisposal("Self", 1, QDate(2005, 5, 10), 40, 6000);
  AddDisposal("Self", 1, QDate(2005, 11, 10), 20, 1000);
  // The claims of 3000 and 2000 clear the first gain of 3000 and take 2000 off the 6000. The
  // exemption then comes off the same 6000, leaving 2730, and the later 1000 is untouched.
  ExpectSummary({{"NETGAIN_S", 10000 - 5000 - 1270},
                 {"SELF_20A", 0},
                 {"SELF_40A", 6000 - 2000 - 1270},
                 {"SELF_20B", 1000},
                 {"SELF_40B", 0}});
}

TEST_F(CgtTest, GiveNoExemptionBesideRetirementRelief) {
  AddDisposal("Self", 3, QDate(2005, 3, 15), 20, 3000);
  AddDisposal("Spouse", 1, QDate(2005, 3, 15), 20, 2000);
  Add("CGT_SUM", {{"RETROF_S", 300000}});
  ExpectSummary({{"EXEMPT_S", 0}, {"NETGAIN_S", 3000}, {"SELF_20A", 3000}, {"EXEMPT_SP", 1270}, {"NETGAIN_SP", 730}});

  taxYear = "2004";
  // The flag sits on a row without any gain, yet it also removes the exemption from the other
  // disposal of the same person. The spouse keeps the full 1270.
  AddDisposal("Self", 3, QDate(2004, 3, 15), 20, 0, {{"RETRWF", true}});
  AddDisposal("Self", 1, QDate(2004, 3, 15), 20, 3000);
  AddDisposal("Spouse", 1, QDate(2004, 3, 15), 20, 2000);
  const OrvoQueryPtr disposals = TheClientYear().Open("DISPOSAL");
  EXPECT_EQ(CalcCgtAnnualExemption(disposals, "SELF", false), 0);
  EXPECT_EQ(CalcCgtAnnualExemption(disposals, "SPOUSE", false), 1270);
}

TEST_F(CgtTest, RowsThatAreNoGainsOfACalendarYear) {
  View summary(Database::At(folder), "CGT_SUM");
  summary.Open();
  EXPECT_FALSE(BuildCgtSummary(TheClientYear(), summary));
  EXPECT_EQ(summary.RowCount(), 0);

  AddDisposal("Self", 1, QDate(1998, 5, 1), 20, 500, {{"ROLLCHG", 100}});
  const OrvoQueryPtr disposals = TheClientYear().Open("DISPOSAL");
  EXPECT_EQ(CalcNetGainsAtRateInitialPeriod(disposals, "SELF", 20, "98/99", false), 0);
  // The exemption never exceeds the gains: 500 plus the ROLLCHG of 100 gives 600, and with true as
  // the last argument the 100 is left out.
  EXPECT_EQ(CalcCgtAnnualExemption(disposals, "SELF", false), 600);
  EXPECT_EQ(CalcCgtAnnualExemption(disposals, "SELF", true), 500);
  EXPECT_EQ(CalcChargeableGainsAfterExemption(disposals, "SELF", true), 0);
}

TEST(CgtDeduction, PassesOnALossBehindAGainThatBoreTheExemption) {
  CgtPeriodGains gains{.initial20 = 3000, .initial40 = -500, .later20 = 1000};
  // The exemption turns 3000 into 1730. The loss of 500 then goes forward to the later gain of
  // 1000, not back to the 1730, and initial40 itself stays at -500.
  ApplyCgtDeductionInOrder(gains, 1270);
  EXPECT_EQ(std::tie(gains.initial20, gains.initial40, gains.later20, gains.later40), std::tuple(1730, -500, 500, 0));
}
