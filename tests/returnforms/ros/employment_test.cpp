/*
 * Checks what the ROS document declares of pay, benefits in kind and share options. The same rows
 * are often built for several years, because attributes appear, vanish or change their meaning
 * from one year to the next. A missing attribute reads as "-" and differs from a written 0, which
 * can decide whether a finding follows.
 */
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

using RosEmployment = RosFixture;

// In 2002 the pay of a public office is split off, 40000 - 15000 = 25000, and a zero is written
// for the spouse. In 2005 the pay stays whole and the spouse's is left out. The spouse's slicing
// tick then stands without pay, which causes the finding. Tax keeps its cents.
TEST_F(RosEmployment, DeclaresPayAndSaysInTheIndexWhatStands) {
  const Rows rows{{"P_SALPEN", {{"CATEG", "Employment - Subject to PAYE tax"}, {"GROSS", 40000}, {"TAX", 8000.5}}},
                  {"P_SALPEN", {{"CATEG", "Social Welfare Pension"}, {"SUBCATEG", "Carers Income"}, {"GROSS", 2000}}},
                  {"ROSDATA", {{"SLICESP", true}, {"PUBLICSE", 15000}}}};
  const char* names = "salarypayeself salarypayespouse publicofficeself slicingreliefself slicingreliefspouse";
  Build(2002, rows);
  EXPECT_EQ(At("Paye/Employment", names), "25000 0 15000 false true");
  EXPECT_EQ(At("Paye/SocialWelfare", "welfareincomeself amtcarersallowanceself"), "2000 2000");
  EXPECT_EQ(Codes(), "");
  Build(2005, rows);
  EXPECT_EQ(At("Paye/Employment", names), "40000 - - - true");
  EXPECT_EQ(At("Paye/PayeTax"), "paidself=8000.50");
  EXPECT_EQ(At("Paye/SocialWelfare"), "amtcarersallowanceself=2000");
  EXPECT_EQ(document.findings.trimmed(), "Invest.salarypayespouse(10504) cannot be empty");
  EXPECT_EQ(Within(""), "ORVO Personal PayeInterim Paye");
  EXPECT_EQ(At("PayeInterim/PayeSections"), "Employ=true Expenses=false Benefit=false Share=false Social=true");
}

TEST_F(RosEmployment, ListsCarsAndVansApart) {
  Rows rows;
  // The mileages test the edges of the bands: 15000 still counts in full, while 15001 gives 0.975.
  for (const double miles : {15000.0, 15001.0, 24000.0, 30001.0, 0.0}) {
    rows.push_back({"P_CAR", {{"CAR_TYPE", "Car"}, {"A_M_TOTAL", miles}, {"N_MNTHS", 45}, {"ROA", "Y"}, {"BIK", 100}}});
    // The size check lets a van follow the first two cars only. The rows then run car, van, car,
    // van, car, car, car.
    if (rows.size() < 4) rows.push_back({"P_CAR", Of("Spouse", {{"CAR_TYPE", "Oth"}, {"BIK", 7}})});
  }
  // Index 4 is therefore the third car, the one with 24000 miles. As the spouse's it is numbered
  // "first" again, and the client's next car is "third".
  rows[4].second.Set("SELF", "Spouse");
  Build(2003, rows);
  const char* expected[] = {"first false 1.0", "second false 0.975", "first true 0.60", "third false 0.25", "- - -"};
  for (int i = 0; i < 5; ++i) {
    const QString car = QString("Paye/BenefitInKind/CarBenefitInKind#%1").arg(i + 1);
    EXPECT_EQ(At(car, "cartype spouse") + ' ' + At(car + "/CarDetails", "mileage"), expected[i]);
  }
  EXPECT_EQ(At("Paye/BenefitInKind/CarBenefitInKind/CarDetails", "nummonths roadtax insurance"), "2 true false");
  // Four cars fit, so the fifth adds nothing: three of the client's make 300 and one of the
  // spouse's 100. The vans come to 2 * 7 and do not use up places.
  EXPECT_EQ(At("Paye/BenefitInKind", "carself carspouse vanself vanspouse"), "300 100 - 14");
  ASSERT_EQ(notices.size(), 1);
  EXPECT_TRUE(notices[0].contains("maximum of 4 car BIK"));
}

// Each year's amounts add up to 1230, whichever attributes it has. A kind without its own
// attribute falls into the general one: in 2003 that is 200 + 30, in 2004 it is 1000 + 30.
TEST_F(RosEmployment, OtherBenefitsMoveFromYearToYear) {
  const Rows rows{{"P_OTHER", {{"VALUE", 1000}, {"MED_INS", true}, {"COMP_NAME", "VHI"}}},
                  {"P_OTHER", {{"VALUE", 200}, {"SHARES", true}}},
                  {"P_OTHER", {{"VALUE", 30}, {"PRSA", true}}}};
  for (const auto& [year, values] : {std::pair(2002, "1230 - - - - - -"),
                                     {2003, "- 18 1000 - 0 230 -"},
                                     {2004, "- - - 200 - 1030 -"},
                                     {2005, "- - - 200 30 1000 Misc BIK"}}) {
    Build(year, rows);
    EXPECT_EQ(At("Paye/BenefitInKind",
                 "lunchself insurer amtmedinsuranceself amtsharesbikself retirementsavingsamtself otheramtself "
                 "otherbiktypes"),
              values);
  }
  Build(2002, {{"PRSA", {{"AMTCONTRIB", 400}}}});
  EXPECT_EQ(At("Paye"), "none") << "what the year doesn't write makes no element";
}

// In 2003 the date picks the period: 28 March still falls into the first, 29 March into the next.
// The three amounts add up to the chargeable 2150.
TEST_F(RosEmployment, DeclaresShareOptions) {
  const auto option = [](QDate issued, double benefit, double tax) {
    return std::pair<QString, Row>("P_SHARES", {{"DATE_ISS", issued}, {"BIK_SHRS", benefit}, {"REL_TAX", tax}});
  };
  Build(2003, {option({2003, 3, 28}, 500, 0), option({2003, 3, 29}, 600, 0), option({2003, 6, 30}, 1050, 441)});
  EXPECT_EQ(At("Paye/ShareOptions"),
            "chargeableself=2150 deferself=false deferspouse=false amtchargeperiodaself=500 amtchargeperiod1bself=600 "
            "amtchargeperiodbself=1050 rateoftaxself=441");
  EXPECT_EQ(Codes(), "") << "441 are 42% of 1050";

  const Row elected{{"S128A", true}, {"DATE_ISS", QDate(2005, 2, 1)}, {"CHG_AMT", 5}};
  Build(2005, {option({2005, 7, 1}, 2000, 1234.99), {"D_SHARES", elected}, {"D_SHARES", elected}});
  // Tax loses its cents here: 1234.99 becomes 1234 and is not rounded up.
  EXPECT_EQ(At("Paye/ShareOptions", "rateoftaxself dateexercisedself"), "1234 -");
  EXPECT_EQ(Codes(), "10515 10516 10560");
}

// The five codes from these four tables are expected in rising order. Codes keeps the order of the
// text, so the document itself has to come out that way.
TEST_F(RosEmployment, FindingsOfBothComeInTheOrderOfTheirCodes) {
  Build(2003, {{"FE_DED", {{"FED", 600}}},
               {"P_EMPLOY", {{"E_TYPE", "E"}, {"GROSS_INC", 900}, {"TB_REL", 100}}},
               {"PEXPENSE", Of("Spouse", {{"EXP_PAID", 100}})},
               {"P_SALPEN", {{"CATEG", "Social Welfare Pension"}, {"TAX", 200}}}});
  EXPECT_EQ(Codes(), "10501 10506 10523 10530 11901");
  EXPECT_TRUE(document.findings.contains("the value returned for this attribute expensesspouse, allowancesspouse"));
}

}  // namespace
