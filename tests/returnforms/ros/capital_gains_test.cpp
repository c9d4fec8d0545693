/*
 * Checks the capital gains part of the ROS document: how disposals are summed by person and rate,
 * and how losses and the exemption lower them. Up to 2004 the tests enter disposals and the totals
 * are worked out from them. In 2005 a CGT_SUM row can supply the totals instead, or override how
 * losses are set off. The expected strings hold whole attribute lists in order, so an attribute
 * too many fails a test as well.
 */
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

// Adds a ready-made disposal and a short way to read the totals to the common fixture.
struct RosGains : RosFixture {
  // The values in more replace the usual ones of the same column, so a test names just what
  // matters to it. The result is a table name with its row, ready for Build.
  static std::pair<QString, Row> Sold(int year, double gain,
                                      std::initializer_list<std::pair<const char*, Value>> more = {}) {
    const Row usual{{"TYPE", "Disposal"}, {"ACLASS", 1},    {"DAT_DIS", QDate(year, 5, 4)},
                    {"RATE", 20},         {"CONSID", 9000}, {"AMOUNT", gain}};
    return {"DISPOSAL", With(usual, more)};
  }
  std::string Gains() const { return At("CapitalGains/AcquisitionDetails"); }
};

// The exemption of 1270 first covers the 800 taxed at 20 percent. The remaining 470 comes off the
// 2000 at 40 percent and leaves 1530.
TEST_F(RosGains, TheExemptionGoesAgainstTheLowerRateFirst) {
  Build(2003, {Sold(2003, 800), Sold(2003, 2000, {{"RATE", 40}, {"ACLASS", 10}})});
  EXPECT_EQ(At("CapitalGains/AssetDescription"),
            "sharesquoted=1 sharesquotedaggconsid=9000 offshorefunds40=1 offshorefunds40aggconsid=9000 "
            "totalconsid=18000");
  EXPECT_EQ(Gains(),
            "gainself=2800 gainspouse=0 exemptionself=1270 charge40self=1530 chargeablegainself=1530 "
            "chargegaina40self=1530");
  EXPECT_EQ(Codes(), "");
}

// 1426.03 + 100.10 need not equal 1526.13 exactly in binary floating point, so sums have to be
// compared in whole cents. The three years put the same figures into three places: the gains, a
// loss equal to them, and the claimed losses.
TEST_F(RosGains, SumsAreComparedInCents) {
  Build(2002, {Sold(2002, 1426.03), Sold(2002, 100.10, {{"DAT_DIS", QDate(2002, 10, 1)}})});
  EXPECT_EQ(Gains(), "gainself=1526 gainspouse=0 exemptionself=1270 charge20self=256");
  EXPECT_EQ(Codes(), "");
  Build(2003, {Sold(2003, 1426.03, {{"CY_CLAIM", 1526.13}}), Sold(2003, 100.10)});
  EXPECT_EQ(Gains(), "gainself=0 gainspouse=0");
  // The claims together equal LOSS_BFD, so nothing of this year's own is left to take off and the
  // gain stays 5000. If their sum counted as smaller, all of it would come off, as in the last
  // case of LossesAreTakenOffAsEachYearDoesIt.
  Build(2004,
        {Sold(2004, 5000, {{"CY_CLAIM", 1426.03}, {"LOSS_BFD", 1526.13}}), Sold(2004, 0, {{"CY_CLAIM", 100.10}})});
  EXPECT_EQ(At("CapitalGains/AcquisitionDetails", "gainself"), "5000");
}

// The exemption stops at the gains of the year, 1000 + 200. The 70 left of 1270 must not be set
// against the 3000 rolled over, which is declared apart with its own rate.
TEST_F(RosGains, AGainRolledOverGetsNoExemption) {
  Build(2003, {Sold(2003, 1000, {{"ROLLCHG", 3000}}), Sold(2003, 200, {{"RATE", 40}})});
  EXPECT_EQ(
      Gains(),
      "gainself=1200 gainspouse=0 exemptionself=1200 charge20self=0 previousgainsrolledoverself=3000 rateoftaxself=20");
  EXPECT_EQ(Codes(), "");
}

// The same 400 is part of gainself in 2003 but stands outside gainspouse in 2004. The exemption is
// used in both years.
TEST_F(RosGains, ALifePolicyIsPartOfTheGainUntil2003) {
  Build(2003, {Sold(2003, 400, {{"ACLASS", 9}})});
  EXPECT_EQ(Gains(), "gainself=400 gainspouse=0 exemptionself=400 charge20self=0 foreignlife40=400");
  Build(2004, {Sold(2004, 400, {{"ACLASS", 9}, {"SELF", "Spouse"}})});
  EXPECT_EQ(Gains(), "gainself=0 gainspouse=0 exemptionspouse=400 foreignlifehighrtspouse=400");
  EXPECT_TRUE(
      document.findings.contains("(11117): No of disposals - Foreign Life Policies entered but not for "
                                 "Chargeable at higher rate."));
}

// In 2003 both losses come off: 5000 - 1000 - 500 = 3500, and what exceeds the gain is declared as
// a loss. In 2004 CY_CLAIM already includes the earlier loss, which is declared apart, so 5000 -
// (1000 - 500) = 4500. A claim of 300 is too small to include the 500 and comes off whole.
TEST_F(RosGains, LossesAreTakenOffAsEachYearDoesIt) {
  const struct {
    int year, gain, current, earlier;
    const char* values;
  } cases[] = {{2003, 5000, 1000, 500, "3500 - -"},
               {2003, 1000, 1500, 0, "- 500 -"},
               {2004, 5000, 1000, 500, "4500 - 500"},
               {2004, 5000, 300, 500, "4700 - 500"}};
  for (const auto& [year, gain, current, earlier, values] : cases) {
    Build(year, {Sold(year, gain, {{"CY_CLAIM", current}, {"BFCLAIM", earlier}, {"LOSS_BFD", earlier}})});
    EXPECT_EQ(At("CapitalGains/AcquisitionDetails", "gainself lossself lossforwardself"), values);
  }
}

// The loss is dated in the year before and may carry another rate than the gain. The result is
// 9000 - 5000 - 1270 = 2730 for each rate. The column that holds the claim differs between the
// years.
TEST_F(RosGains, ALossOfAnEarlierYearLowersTheGainsWhateverItsRate) {
  for (const auto& [year, claim, ofPeriod] :
       {std::tuple(2003, "BFCLAIM", "chargegaina20self"), {2004, "CY_CLAIM", "chargegainalowrtself"}}) {
    for (const int rate : {20, 26, 40}) {
      Build(year, {Sold(year, 9000), Sold(year - 1, 0, {{"RATE", rate}, {claim, 5000}})});
      EXPECT_EQ(At("CapitalGains/AcquisitionDetails", QString("chargeablegainself ") + ofPeriod), "2730 2730")
          << year << ' ' << rate;
    }
  }
}

// Each row departs from the usual disposal in one or two values, so the single code expected
// belongs to that departure.
TEST_F(RosGains, TellsWhatDoesNotFit) {
  const std::pair<std::pair<QString, Row>, const char*> cases[] = {
      {Sold(2003, 5000, {{"RATE", 26}}), "11127"},
      {Sold(2003, 0, {{"ACLASS", 3}}), "11103"},
      {Sold(2003, 0, {{"CONSID", 0}}), "11105"},
      {Sold(2003, 0, {{"ACLASS", 8}}), "11160"},
      {Sold(2003, 0, {{"RATE", 0}, {"ROLLCHG", 3000}}), "11130"},
      {Sold(2003, 0, {{"ACLASS", 7}, {"MVCAD", true}}), "11101"}};
  for (const auto& [row, codes] : cases) {
    Build(2003, {row});
    EXPECT_EQ(Codes(), codes);
  }
}

// The loss of November lowers the gain of May: 7000 - 2000 - 1270 = 3730. With OVERRIDE set and no
// summary amounts, the loss is left out and 5730 is chargeable.
TEST_F(RosGains, Of2005SetALaterLossAgainstAnEarlierGainUnlessOverridden) {
  const auto gain = Sold(2005, 7000);
  const auto loss = Sold(2005, 0, {{"DAT_DIS", QDate(2005, 11, 1)}, {"CY_LOSS", 2000}, {"CY_CLAIM", 2000}});
  Build(2005, {gain, loss});
  EXPECT_EQ(Gains(),
            "gainself=5000 gainspouse=0 exemptionself=1270 chargelowrtself=3730 chargeablegainself=3730 "
            "chargegainalowrtself=3730");
  Build(2005, {gain, loss, {"CGT_SUM", {{"OVERRIDE", true}}}});
  EXPECT_NE(Gains().find("chargeablegainself=5730"), std::string::npos) << Gains();
}

// An earlier summary row without amounts must not hide the filled one behind it. PageValues checks
// that the form page shows the same 5000 as the document.
TEST_F(RosGains, Of2005PassOverABlankSummary) {
  Build(2005, {{"CGT_SUM", {{"GAIN_S", 0}}}, {"CGT_SUM", {{"GAIN_S", 5000}, {"SELF_20A", 5000}}}});
  EXPECT_NE(Gains().find("chargeablegainself=5000"), std::string::npos) << Gains();
  EXPECT_EQ(PageValues(21, "T28"), "5000");
}

// Amounts are taken as entered and no exemption is worked out here. SELF_20A and SELF_20B are
// added, 7000 - 2000 = 5000. The spouse's 3000 less 4000 becomes a loss of 1000, and 12.5 acres
// round up to 13.
TEST_F(RosGains, Of2005ComeFromTheSummary) {
  const Row summary{{"NO_AGRI", 1},    {"AGRI", 50000},    {"AGRI_ACRE", 12.5}, {"TOTAL", 50000},
                    {"GAIN_S", 5000},  {"SELF_20A", 7000}, {"SELF_20B", -2000}, {"GAIN_SP", 3000},
                    {"LOSS_SP", 4000}, {"MVCAD_S", true},  {"RETRWF_S", 70},    {"OTHDESC_SP", "Woodland"}};
  Build(2005, {{"CGT_SUM", summary}});
  EXPECT_EQ(Within("CapitalGains"), "AssetDescription AcquisitionDetails Reliefs");
  EXPECT_EQ(At("CapitalGains/AssetDescription"),
            "agricultural=1 agriaggconsid=50000 agriculturalacreage=13 totalconsid=50000");
  EXPECT_EQ(Gains(),
            "gainself=5000 lossspouse=1000 chargelowrtself=5000 chargeablegainself=5000 chargegainalowrtself=5000");
  EXPECT_EQ(At("CapitalGains/Reliefs"), "retirementreliefnonfamself=70 otherspecify=Woodland");
  EXPECT_EQ(Codes(), "");
}

}  // namespace
