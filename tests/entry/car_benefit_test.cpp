/*
 * Checks the benefit of cars and vans year by year, with simple rates that can be followed by
 * hand. Benefit starts from the defaults and a value of 30000, lets the named columns replace them
 * and reads what CompleteVehicle leaves in BIK. The rates live in the session, so a year is
 * selected first, and a rate changed later counts for the figures after it.
 */
#include "entry/income/car_benefit.h"

#include "tests/support/client_fixture.h"

namespace {
struct CarBenefitTest : SessionFixture {
  /// A year with simple rates and these bands of business miles.
  void SelectYear(const QString& year) {
    taxYear = year;
    Select();
    // The rates are set after Select, so that selecting the year can't replace them.
    session.CurrentBikPara.RT_TOP = 0.3;
    session.CurrentBikPara.RT_INS = 0.02;
    session.CurrentBikPara.RT_VAN = 0.05;
    session.CurrentLiaPara.MIN_CHG = 0;
  }
  double Benefit(std::initializer_list<std::pair<const char*, Value>> values) {
    Row row;
    SetVehicleDefaults(row);
    row.Set("MART_VALUE", 30000);
    for (const auto& [column, value] : values) row.Set(column, value);
    CompleteVehicle(row);
    return row.Number("BIK");
  }
};
}  // namespace

TEST_F(CarBenefitTest, Cars) {
  SelectYear("2004");
  // 30000 * 0.3 = 9000. The 73 days abroad are a fifth of 365 and leave 7200, and a refund above
  // the charge stops at 0.
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 15000}}), 9000);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 15000}, {"DAYSABROAD", 73}}), 7200);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 15000}, {"REIM", 10000}}), 0);
  EXPECT_DOUBLE_EQ(Benefit({{"N_MNTHS", 0}, {"BIK", 77}}), 77);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 1000}}), 9000) << "fewer miles than the private ones";
  // Mostly away: the smaller of 80 per cent and the band, unless the minimum charge exceeds both.
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 10000}, {"AWAY", "Y"}}), 9000);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 10001}, {"AWAY", "Y"}}), 7200);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 90000}, {"AWAY", "Y"}}), 9000 * 0.2);
  session.CurrentLiaPara.MIN_CHG = 0.9;
  // The minimum of 8100 exceeds 7200 but not the band, so 7200 stands. At 90000 miles the band
  // gives 1800, and the minimum exceeds both.
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 10001}, {"AWAY", "Y"}}), 7200);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 90000}, {"AWAY", "Y"}}), 8100);

  SelectYear("2003");
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 15000}, {"INS", "N"}}), 8400);

  SelectYear("2001");
  // This year counts for 0.74, in the charge (9000 * 0.74 = 6660) as well as in the limit of 10000
  // miles.
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 7400}, {"REIM", 100}}), 6560);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 7400}, {"AWAY", "Y"}}), 6660);
  EXPECT_DOUBLE_EQ(Benefit({{"A_M_TOTAL", 7401}, {"AWAY", "Y"}}), 6660 * 0.8);
}

TEST_F(CarBenefitTest, Vans) {
  SelectYear("2003");
  // 30000 * 0.05 + 500 = 2000. With 20000 miles, 5000 of them private by default, a quarter of
  // that is left.
  EXPECT_DOUBLE_EQ(Benefit({{"CAR_TYPE", "Oth"}, {"RUN_EXPENS", 500}}), 2000);
  EXPECT_DOUBLE_EQ(Benefit({{"CAR_TYPE", "Oth"}, {"RUN_EXPENS", 500}, {"A_M_TOTAL", 20000}}), 500);
  EXPECT_DOUBLE_EQ(Benefit({{"CAR_TYPE", "Oth"}, {"A_M_PRIVAT", 0}, {"DAYSABROAD", 73}}), 1500);
  EXPECT_DOUBLE_EQ(Benefit({{"CAR_TYPE", "Oth"}, {"A_M_TOTAL", 1000}}), 1500);
  Row van{{"CAR_TYPE", "Oth"}, {"N_MNTHS", 365}, {"A_M_PRIVAT", 5000}};
  CompleteVehicle(van);
  EXPECT_EQ(van.Number("A_M_TOTAL"), 5000);

  for (const char* year : {"2004", "2005"}) {
    SelectYear(year);
    EXPECT_DOUBLE_EQ(Benefit({{"CAR_TYPE", "Oth"}, {"RUN_EXPENS", 500}, {"A_M_TOTAL", 20000}}), 1500);
    EXPECT_DOUBLE_EQ(Benefit({{"CAR_TYPE", "Oth"}, {"DAYSABROAD", 73}}), 1200);
  }
}
