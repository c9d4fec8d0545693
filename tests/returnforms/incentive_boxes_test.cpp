/*
 * Checks the sums of property incentive reliefs, which come from two places: rows of PROPERTY,
 * sorted by type, investor and kind of building, and columns of TRADE, one for each combination
 * that exists. Every scheme is a function of person, claimant and building, so the tests can pass
 * schemes around as values. The first test follows single amounts through these choices, and the
 * second makes sure that the schemes together account for all the relief columns of TRADE.
 */
#include "returnforms/core/incentive_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

Row Property(const char* owner, const char* type, const char* investor, const char* kind, double relief) {
  return {{"SELF", owner}, {"TYPE", type}, {"INVESTOR", investor}, {"TYPE_A", kind}, {"INCENTIV", relief}};
}

struct IncentiveBoxes : BoxFixture {};

TEST_F(IncentiveBoxes, AddTheReliefOfPropertiesAndTrades) {
  // Amounts differ from row to row, so a wrong sum shows which row was taken or missed.
  Open({{"PROPERTY", Property("Self", "Urban Renewal in Dublin", "Investor", "Residential", 4000)},
        {"PROPERTY", Property("Joint", "Urban Renewal Outside Dublin", "Investor", "Residential", 600)},
        {"PROPERTY", Property("Self", "Urban Renewal in Dublin", "Owner", "Residential", 10)},
        {"PROPERTY", Property("Spouse", "Multi-Story Car Parks", "Owner", "Industrial", 20)},
        {"TRADE", {{"SELF", "Self"}}},
        {"TRADE", {{"SELF", "Self"}, {"RESURBI", 1000}, {"INDGESTI", 3}}}});
  const auto sum = [](const IncentiveScheme& scheme, Who who, ClaimedBy claimedBy, Building building) {
    return scheme(who, claimedBy, building);
  };
  // The client's 4000, half of the joint 600 and the trade's RESURBI of 1000 make 5300. Urban
  // renewal in and outside Dublin counts as one scheme, and the owner's 10 stays out.
  EXPECT_EQ(sum(SumPropertyIncentiveUrbanRenewal, "SELF", ClaimedBy::Investor, Building::Residential), 5300);
  EXPECT_EQ(sum(SumPropertyIncentiveUrbanRenewal, "SPOUSE", ClaimedBy::Investor, Building::Residential), 300);
  EXPECT_EQ(sum(SumPropertyIncentiveUrbanRenewal, "SELF", ClaimedBy::Owner, Building::Residential), 10);
  EXPECT_EQ(sum(SumPropertyIncentiveUrbanRenewal, "SELF", ClaimedBy::Investor, Building::Industrial), 0);
  EXPECT_EQ(sum(SumPropertyIncentiveCarParks, "SPOUSE", ClaimedBy::Owner, Building::Industrial), 20);
  EXPECT_EQ(sum(SumPropertyIncentiveCarParks, "SPOUSE", ClaimedBy::Owner, Building::Residential), 0);
  Expect({BOX(HasRentalIncentiveAsInvestor, true)});

  // The first trade has only an owner and the second has relief columns, so the answer must come
  // from the row handed over and not from the table as a whole.
  TRADEQuery->First();
  EXPECT_FALSE(HasTradePropertyIncentives(TRADEQuery->Current()));
  TRADEQuery->Next();
  EXPECT_TRUE(HasTradePropertyIncentives(TRADEQuery->Current()));
}

TEST_F(IncentiveBoxes, FindTheColumnsOfEveryScheme) {
  const IncentiveScheme schemes[] = {SumPropertyIncentiveUrbanRenewal,
                                     SumPropertyIncentiveTownRenewal,
                                     SumPropertyIncentiveSeasideResort,
                                     SumPropertyIncentiveRuralRenewal,
                                     SumPropertyIncentiveLivingOverTheShop,
                                     SumPropertyIncentiveParkAndRide,
                                     SumPropertyIncentiveStudentAccommodation,
                                     SumPropertyIncentiveCarParks,
                                     SumPropertyIncentiveEnterpriseAreas,
                                     SumPropertyIncentiveHotels,
                                     SumPropertyIncentiveHolidayCottages,
                                     SumPropertyIncentiveNursingHomes,
                                     SumPropertyIncentiveHousingForElderly,
                                     SumPropertyIncentiveConvalescentHomes,
                                     SumPropertyIncentivePrivateHospitals,
                                     SumPropertyIncentiveSportsClinics,
                                     SumPropertyIncentiveChildcare,
                                     SumPropertyIncentiveHolidayHostels,
                                     SumPropertyIncentiveGuestHomes};
  Row trade{{"SELF", "Spouse"}};
  int columns = 0;
  // The columns are read from the database, so one that is added later takes part without a change
  // here and then upsets the count of 48.
  for (const Column& column : database->ColumnsOf("TRADE")->All()) {
    if (!column.name.startsWith("RES") && !column.name.startsWith("IND")) continue;
    // With 1 in each column, the sum of all answers is the number of columns read.
    trade.Set(column.name, 1);
    ++columns;
  }
  Open({{"TRADE", trade}});
  double sum = 0;
  for (const IncentiveScheme& scheme : schemes) {
    for (const ClaimedBy claimedBy : {ClaimedBy::Owner, ClaimedBy::Investor}) {
      for (const Building building : {Building::Residential, Building::Industrial}) {
        sum += scheme("SPOUSE", claimedBy, building);
      }
    }
  }
  EXPECT_EQ(columns, 48);
  // 19 schemes with two claimants and two buildings make 76 calls for 48 columns, so combinations
  // without a column must answer 0. A column that no scheme reads would bring the sum to 47, and
  // one read twice to 49.
  EXPECT_EQ(sum, columns);
}

}  // namespace
