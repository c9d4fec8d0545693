/*
 * Works through examples of car restrictions and capital allowances, each a row of typed figures,
 * an accounting year and the figures expected from it. CheckExamples computes each row twice, so
 * the results of the first round are the input of the second and must come out the same. The
 * functions for free depreciation and farm buildings need more than a row and a year, so small
 * wrappers supply the rest from columns of the row.
 */
#include "business/allowances/claims.h"

#include "business/profit/car_restrictions.h"
#include "tests/business/figures.h"

namespace {

// The two dates give the length of the accounts, and the number names the year. Six months halve a
// full claim, as in 10000 x 20% x 6/12 = 1000.
const AccountingYear k2004 = CalendarYear(2004), kHalfOf2004{{2004, 7, 1}, {2004, 12, 31}, 2004};
// These nine months, like the whole of 2001, give 74% of a yearly claim: 2000 becomes 1480.
const AccountingYear kRestOf2001{{2001, 4, 6}, {2001, 12, 31}, 2001};

}  // namespace

TEST(CarRestrictions, OfOwnedCars) {
  // The blank at the end lets an example append columns. One that is named again, such as
  // EXPENSE1=1001, replaces the value given here.
  const QString car = "COST=20000 EXPENSE1=3000 ";
  // In the first example eleven months fall under a limit of 16000 and one under 16500. A third of
  // the excess price gives 4000 / 3 x 11/12 = 1222.22 and 3500 / 3 / 12 = 97.22, together the
  // SHORT of 1319.44. The share of the expenses gives 3000 x 4000/20000 x 11/12 = 550. In 2001 the
  // excess over 21585.55 takes 631.08 of the 2250 left after private use. Old entries such as
  // FORM7=9 must be reset to 0.
  CheckExamples(
      RestrictOwnedCar,
      {{"Over a change of the limit", CalendarYear(1999), car + "DAT_ACQ=01/03/1998",
        "DATE_SIXT=11 DATE_AFTER=1 FORM19=1222.22 FORM20=550 FORM7=97.22 FORM8=43.75 FORM4=2475 FORM5=2400 FORM6=2100 "
        "SHORT=1319.44 SOLD= RES_COST=0"},
       {"Over two changes", CalendarYear(1997), car + "DAT_ACQ=01/03/1996", "DATE_FOURT=1 DATE_FIFT=10 DATE_FIF2=1"},
       {"Bought, 76 days are two months", CalendarYear(2000), car + "DAT_ACQ=16/10/2000 EXPENSE1=1001 PRIV_PER=25",
        "DATE_AFTER=2 FORM8=131.425 SOLD=A RES_COST=16500"},
       {"Cheap, and sold", CalendarYear(1999), "COST=9000.40 DAT_ACQ=01/03/1998 DAT_GONE=30/06/1999",
        "DATE_SIXT=6 FORM19=0 SOLD=D RES_COST=9000"},
       {"Gone before", CalendarYear(1999), car + "DAT_ACQ=01/03/1998 DAT_GONE=31/12/1998", "FORM4=0 SHORT=0 SOLD="},
       {"Without expenses of the business", CalendarYear(1999), car + "DAT_ACQ=01/03/1998 PRIV_PER=100",
        "DATE_SIXT=11 FORM19=0 FORM7=0 SHORT=0"},
       {"2001", CalendarYear(2001), "COST=30000 EXPENSE1=3000 PRIV_PER=25 DAT_ACQ=01/03/2001 FORM7=9",
        "FORM21=631.08 FORM7=0 FORM4=0 SHORT=0 RES_COST=0"},
       {"Later", k2004, car + "COST=30000 DAT_ACQ=01/03/2001 FORM21=9", "FORM21=0 TOT_FORM4=0"}});
}

TEST(CarRestrictions, OfLeasedCars) {
  const QString car = "LIST_PRICE=25000 LEASE_CHG=6000 EXPENSE1=3000 ";
  // The lease charge follows the limit of the day of the lease, the other expenses that of the
  // year. In the first example they are 16000 and 16500: 6000 x 9000/25000 = 2160, but 3000 x
  // 8500/25000 = 1020. In the split example the 4, 10 and 1 months add up to the 15 from the first
  // rental to the end of the accounts. Private use comes off first: 5400 x 3000/25000 = 648.
  CheckExamples(
      RestrictLeasedCar,
      {{"By the day of the lease", CalendarYear(2000), car + "DATE_LEAS=01/06/1999 DATE_FIRST=05/01/2000",
        "DATE_AFTER=12 LDATE_AFTR=12 LEAS_RES10=2160 TOT_RES=2160 FORM8=1020 SHORT=2833.33"},
       {"Without other expenses", CalendarYear(2000), car + "DATE_LEAS=01/06/1999 DATE_FIRST=05/01/2000 EXPENSE1=0",
        "DATE_AFTER=12 FORM7=0 SHORT=0 TOT_RES=2160"},
       {"No rental in the year", CalendarYear(2000), car + "DATE_LEAS=01/06/1999 DATE_FIRST=05/06/1999 LEAS_RES10=9",
        "LDATE_AFTR=0 LEAS_RES10=0 TOT_RES=0"},
       {"Split at an anniversary",
        {{1997, 1, 1}, {1998, 12, 31}, 1998},
        car + "DATE_LEAS=01/06/1996 DATE_FIRST=01/10/1997",
        "LDATE_FOUR=4 LDATE_FIFT=10 LDATE_FIF2=1 LEAS_RES7=2640"},
       {"By the months of an old limit", CalendarYear(1988), car + "DATE_LEAS=01/06/1987 DATE_FIRST=05/01/1988",
        "LDATE_POST=12 LEAS_RES2=5040 TOT_RES=5040"},
       {"In euro", k2004, car + "DATE_LEAS=15/03/2002 DATE_FIRST=05/01/2004 PRIV_PER=10",
        "LEAS_RES12=648 FORM21=0 FORM4=2220.04 SHORT=0"},
       {"Of 2006", CalendarYear(2006), car + "DATE_LEAS=01/02/2006 DATE_FIRST=01/02/2006", "LEAS_RES12=480"},
       {"Leased after the year", CalendarYear(2005), car + "DATE_LEAS=01/02/2006 DATE_FIRST=01/12/2005",
        "LEAS_RES12=720 FORM4=0"}});
}

TEST(Claims, OfWearAndTear) {
  const QString plant = "PLANT_MACH=Y COST=10000 TAX_WDV=6000 RATE=20 DEP_TYP=1 ", sold = "DISPOSED=Y CPDISPOSAL=1 ";
  // Private use cuts the claim but not the fall in value: half a year of 2000 is 1000, of which
  // 750 is claimed while 6000 goes down to 5000. Proceeds count up to the cost, so a sale at 12000
  // gives 10000 - 6000 = 4000. After a sale in part the rest goes on: 6000 x 20% = 1200 claimed,
  // and 6000 - 2400 - 1200 = 2400 carried forward. DISPOSED=N clears what was typed for a sale.
  CheckExamples(
      ComputeWearAndTear,
      {{"Private use doesn't stay in the value", kHalfOf2004, plant + "PRIV_USE=25", "C_Y_CLAIM=750 TAXWDV_FWD=5000"},
       {"Plant on its value of 1996", k2004, plant + "DEP_TYP=0 SLCOST_WT=7000 POST1_4_92=Y", "C_Y_CLAIM=1400"},
       {"Newer plant on its cost", k2004, plant + "DEP_TYP=0 POST2001=Y", "C_Y_CLAIM=2000 TAXWDV_FWD=4000"},
       {"Or the cost of the rest", k2004,
        plant + "DEP_TYP=0 POST1_4_92=Y DISPOSED=Y CPDISPOSAL=2 COSTP=4000 TAX_WDVP=2400", "C_Y_CLAIM=1200"},
       {"Up to 1996 on what is left", CalendarYear(1996), plant + "DEP_TYP=0 POST1_4_92=Y", "C_Y_CLAIM=1200"},
       {"Others on what is left", k2004, plant + "DEP_TYP=0 PLANT_MACH=N PRIV_USE=25", "C_Y_CLAIM=1200"},
       {"New", k2004, plant + "NEW_SH=Y TAX_WDV=0", "TAX_WDV=10000 C_Y_CLAIM=2000 TAXWDV_FWD=8000"},
       {"Short year", CalendarYear(2001), plant, "C_Y_CLAIM=1480"},
       {"Nine months of it", kRestOf2001, plant, "C_Y_CLAIM=1480"},
       {"Half of it", {{2001, 7, 1}, {2001, 12, 31}, 2001}, plant, "C_Y_CLAIM=1000"},
       {"The last of it", CalendarYear(2001), plant + "TAX_WDV=500", "C_Y_CLAIM=500 TAXWDV_FWD=0"},
       {"Pooled and sold", k2004, plant + sold + "POOL=T POOLTWDV=9000 PROCEEDS=5000", "C_Y_CLAIM=0 BAL_ALL=1000"},
       {"Sold above its cost", k2004, plant + sold + "PROCEEDS=12000", "BAL_CHG=4000 BAL_ALL=0 TAXWDV_FWD=0"},
       {"Sold in part", k2004, plant + "DISPOSED=Y CPDISPOSAL=2 COSTP=4000 TAX_WDVP=2400 PROCEEDSP=3000",
        "C_Y_CLAIM=1200 BAL_CHG=600 TAXWDV_FWD=2400"},
       {"Not sold after all", k2004, plant + "DISPOSED=N COSTP=9000 TAX_WDVP=5900", "C_Y_CLAIM=2000 COSTP=0"}});

  const QString asset = "DATEAQ=01/06/2003 COST=1500 TAX_WDV=1000 ";
  // The rate is 12.5%: 9600 for half a year gives 600, with 20% private use 480, and the value
  // still falls by 600 to 9000. Accounts of 15 months get no more than one year's claim, 2000 on
  // 16000. A gain stops at the cost, 1500 - 1000 = 500, and a loss of 200 shrinks with private use
  // to 160.
  CheckExamples(
      ComputeWearAndTear2003,
      {{"New", kHalfOf2004, "DATEAQ=01/08/2004 COST=9600 PRIV_USE=20", "NEW_SH=Y C_Y_CLAIM=480 TAXWDV_FWD=9000"},
       {"The last of it", k2004, asset + "TAX_WDV=100", "NEW_SH=N C_Y_CLAIM=100 TAXWDV_FWD=0"},
       {"In first accounts of 15 months",
        {{2003, 10, 1}, {2004, 12, 31}, 2004},
        "DATEAQ=10/02/2004 COST=16000",
        "C_Y_CLAIM=2000 TAXWDV_FWD=14000"},
       {"At a loss", k2004, asset + "DISPOSED=Y PROCEEDS=800 PRIV_USE=20", "BAL_ALL=160 C_Y_CLAIM=0"},
       {"At a gain", k2004, asset + "DISPOSED=Y PROCEEDS=2000", "BAL_CHG=500"},
       {"Rolled over", k2004, asset + "DISPOSED=Y PROCEEDS=2000 ROLL_OVER=Y", "BAL_CHG=0"}});
}

/// WANTED is what the user types in the claim panel, MINIMUM the answer to the question.
TEST(Claims, OfFreeDepreciation) {
  const auto compute = [](Row& asset, const AccountingYear& year) {
    // An empty WANTED means that the user has typed nothing and the proposal stands, which is not
    // the same as wanting 0.
    const auto wanted = asset.IsEmpty("WANTED") ? std::nullopt : std::optional(asset.Number("WANTED"));
    // The callback stands for the question to the user. It fails the example if the question comes
    // up where no answer was prepared.
    ComputeFreeDepreciation(asset, year, wanted, [&] {
      EXPECT_FALSE(asset.IsEmpty("MINIMUM"));
      return asset.Logical("MINIMUM");
    });
    // However the claim is divided between free depreciation and wear and tear, the parts have to
    // add up to it, in the second round too.
    EXPECT_NEAR(asset.Number("FD_TEMP") + asset.Number("WT_TEMP"), asset.Number("C_Y_CLAIM"), 1e-6);
  };
  const QString plant =
      "PLANT_MACH=Y COST=20000 RESTRICT=50 AMT_CLAIM=3000 TRANSFER=5000 SLCOST_FD=4000 SLCOST_WT=6000 ";
  // What is left starts at 3000 + 5000 = 8000. A claim of 1500 with 1000 left for wear and tear
  // takes the other 500 from free depreciation. With MINIMUM the 1500 is the amount after 20%
  // private use, so the value falls by 1500 / 0.8 = 1875 to 6125. At 100% private use that
  // division has no answer, and the value stays at 8000. In the sale in part, 500 + 1500 - 1200
  // leaves a loss of 800, of which 75% is 600.
  CheckExamples(
      compute,
      {{"Proposed", CalendarYear(2001), plant + "PRIV_USE=20",
        "RATE=15 WT_TEMP=888 PRIV_FLAG=True T_WDV=6890 TAX_WDV=5000"},
       {"Half a year", kHalfOf2004, plant, "WT_TEMP=750"},
       {"Half of the short year is cut once", {{2001, 1, 1}, {2001, 6, 30}, 2001}, plant, "WT_TEMP=750"},
       {"Beyond the wear and tear", k2004, plant + "TRANSFER=1000", "C_Y_CLAIM=1500 FD_WDV=2500 T_WDV=2500"},
       {"The last of it", k2004, plant + "AMT_CLAIM=0 TRANSFER=400", "C_Y_CLAIM=400 T_WDV=0"},
       {"More than there is", k2004, plant + "WANTED=4000", "FD_TEMP=3000 WT_TEMP=0 FD_WDV=0 T_WDV=5000"},
       {"Wear and tear first", k2004, plant + "SLCOST_WT=500 TRANSFER=500 WANTED=2000",
        "FD_TEMP=1500 WT_TEMP=500 FD_WDV=1500"},
       {"No free depreciation", k2004, plant + "AMT_CLAIM=0 SLCOST_FD=0 WANTED=9000", "FD_TEMP=0 WT_TEMP=5000"},
       {"The minimum", k2004, plant + "PRIV_USE=20 WANTED=1500 MINIMUM=T", "PRIV_FLAG=True T_WDV=6125"},
       {"All private", k2004, plant + "PRIV_USE=100 WANTED=1500 MINIMUM=T", "PRIV_FLAG=True T_WDV=8000"},
       {"Sold", k2004, plant + "DISPOSED=Y CPDISPOSAL=1 PROCEEDS=25000 WT_TEMP=9",
        "C_Y_CLAIM=0 BAL_CHG=12000 TAX_WDV=8000 T_WDV=0"},
       {"Sold after private use", k2004, plant + "PRIV_USE=25 DISPOSED=Y CPDISPOSAL=1 PROCEEDS=12000", "BAL_CHG=3000"},
       {"Sold in part", k2004,
        plant + "PRIV_USE=25 DISPOSED=Y CPDISPOSAL=2 COSTP=4000 AMT_CLAIMP=500 TRANSFERP=1500 PROCEEDSP=1200 "
                "WANTED=3000",
        "C_Y_CLAIM=2500 BAL_ALL=600 TAX_WDV=2000 T_WDV=3500"}});
}

TEST(Claims, OfMotorVehicles) {
  const QString car = "COST=30000 COSTORIG=30000 DAT_ACQ=15/03/2002 WDV=15000 ";
  // CPDISPOSAL tells a sale of the whole, 1, from one in part, 2, which takes its figures from the
  // columns with a P.
  const QString sold = "DISPOSED=Y CPDISPOSAL=1 DAT_GONE=30/06/2004 ", inPart = "DISPOSED=Y CPDISPOSAL=2 ";
  // Proceeds of a car are scaled like its price: 25000 x 22000/30000 = 18333.33, less the value of
  // 15000 and 25% private use gives 2500. Vans and taxis keep their full cost. A car that comes
  // and goes in one year gets neither claim nor balance. With several cars sold, gains and losses
  // stay apart: 6200 x 80% = 4960 is allowed and 3333.33 x 80% = 2666.67 charged, while the car
  // rolled over adds nothing to the charge.
  CheckExamples(
      ComputeMotorVehicle,
      {{"New", k2004, car + "DAT_ACQ=15/03/2004 PRIV_USE=20",
        "COSTALOW=22000 WDV_FD=19250 C_Y_CLAIM=2200 SOLD=A RES_COST=22000"},
       {"Grants come off the limit", kHalfOf2004, car + "COST=28000",
        "CAP_COST=20000 C_Y_CLAIM=2000 SOLD= RES_COST=28000"},
       {"Second-hand", CalendarYear(2001), car + "DAT_ACQ=10/02/2000 SECONDH=Y WDV=10000",
        "COSTALOW=12697.38 C_Y_CLAIM=1480"},
       {"Nine months of the short year", kRestOf2001, car + "DAT_ACQ=10/05/2001 COST=10000 COSTORIG=10000",
        "C_Y_CLAIM=1480 WDV_FD=8520"},
       {"Van", k2004, car + "VAN=T", "C_Y_CLAIM=6000 WDV_FD=9000"},
       {"Taxi", k2004, car + "TAXI=T WDV=12000", "C_Y_CLAIM=4800 WDV_FD=7200"},
       {"Sold", k2004, car + sold + "A_PROCDS=25000 PRIV_USE=25",
        "R_PROCDS=18333.33 BAL_CHG=2500 C_Y_CLAIM=0 SOLD=D DISPWDV=15000"},
       {"Sold above its cost", k2004, car + sold + "A_PROCDS=40000", "BAL_CHG=7000"},
       {"Second-hand, sold above its cost", k2004,
        car + sold + "DAT_ACQ=10/02/2000 SECONDH=Y COST=9000 COSTORIG=9000 WDV=5000 A_PROCDS=10000", "BAL_CHG=4000"},
       {"Sold without an original cost", k2004, car + sold + "A_PROCDS=9000 COSTORIG=0", "R_PROCDS=6600 BAL_ALL=8400"},
       {"Came and went", k2004, car + sold + "DAT_ACQ=01/02/2004 A_PROCDS=9000",
        "WDV_FD=22000 C_Y_CLAIM=0 BAL_ALL=0 SOLD=I"},
       {"Taxis sold in part", k2004, car + inPart + "TAXI=T COSTP=10000 WDVP=5000 A_PROCDSP=6000",
        "BAL_CHG=1000 WDV_FD=6000 C_Y_CLAIM=4000 DISPCOST=10000"},
       {"Vans of months that last year's accounts share",
        {{2003, 7, 1}, {2004, 6, 30}, 2004, {2003, 12, 31}},
        car + inPart + "VAN=T DAT_ACQ=15/08/2003 WDV=28125 COSTP=10000 WDVP=9375 A_PROCDSP=9000",
        "BAL_ALL=375 WDV_FD=15000"},
       {"Cars sold in part", k2004,
        car + inPart +
            "WDV=50000 PRIV_USE=20 COSTP1=30000 DACQP1=10/03/2003 WDVP1=15000 A_PROCDSP1=12000 COSTP2=30000 "
            "DACQP2=10/03/2003 WDVP2=15000 A_PROCDSP2=25000 COSTP5=9000 WDVP5=1000 A_PROCDSP5=9000 ROLLOVERP5=Y",
        "BAL_ALL=4960 BAL_CHG=2666.67 BAL_CHGP5=0 ROLL_OVER=Y WDV_FD=15200 C_Y_CLAIM=3040 ACTPROCEED=46000"},
       {"Not sold after all", k2004, car + "DISPOSED=N COSTP1=9000 WDVP1=4000 WDVP=500", "C_Y_CLAIM=4400 BAL_ALL=0"}});
}

TEST(Claims, OfFarmBuildings) {
  const auto compute = [](Row& asset, const AccountingYear& year) {
    // The last argument says that FD_TEMP has a value to respect. In the second round that value
    // can be the one computed in the first, and the result still has to hold.
    RecalculateFarmBuilding(asset, year, !asset.IsEmpty("FD_TEMP"));
    ComputeFarmBuilding(asset, year);
  };
  const QString barn = "CATEG=0 COST=10000 RATE=15 TAX_WDV=7000 PUR_DATE=01/06/2001 ",
                tank = "CATEG=4 COST=40000 RATE=15 ";
  // Half the cost of the tank would be 20000, but free depreciation ends at 15000 here, leaving
  // 25000. If just 10000 is taken, 30000 remains. In a later year the claim can't pass the value
  // left, so 40000 x 15% = 6000 becomes 3000. After a sale in part the barn claims 6000 x 15% =
  // 900, and 7000 - 2000 - 900 = 4100 is left.
  CheckExamples(
      compute,
      {{"Short year", CalendarYear(2001), barn + "TAX_WDV=10000", "NEW_SH=Y C_Y_CLAIM=1110 WT_TEMP=1110 T_WDV=8890"},
       {"A third, for half a year", kHalfOf2004, barn + "RATE=33.33", "C_Y_CLAIM=1666.65"},
       {"Sold", k2004, barn + "DISPOSED=Y CPDISPOSAL=0", "C_Y_CLAIM=0 WT_TEMP=0 T_WDV=0"},
       {"Sold in part", k2004, barn + "DISPOSED=Y CPDISPOSAL=1 COSTP=4000 TRANSFERP=2000 PROCEEDS=1500",
        "WT_TEMP=900 T_WDV=4100 PROCEEDSP=1500 AMT_TRANS=2000"},
       {"Pollution control of 1999", CalendarYear(1999), tank + "PUR_DATE=01/09/1999",
        "RESTRICT=50 FD_WDV=15000 FD_TEMP=15000 C_Y_CLAIM=15000 WT_TEMP=0 TAX_WDV=25000 T_WDV=25000"},
       {"Of which less is taken", CalendarYear(1999), tank + "PUR_DATE=01/09/1999 FD_TEMP=10000",
        "TAX_WDV=25000 T_WDV=30000"},
       {"Of 2006", CalendarYear(2006), tank + "COST=300000 PUR_DATE=01/09/2006", "FD_WDV=50000 FD_TEMP=37500"},
       {"In a later year", k2004, tank + "PUR_DATE=01/06/2000 TAX_WDV=3000", "FD_WDV=0 C_Y_CLAIM=3000 T_WDV=0"}});

  // On these days there is neither a percentage nor a limit, unlike on 01/09/1999, when the tank
  // above gets 50%.
  for (const QDate day :
       {QDate(1989, 3, 31), QDate(1989, 4, 1), QDate(1998, 4, 5), QDate(1998, 4, 6), QDate(2000, 4, 6)}) {
    EXPECT_EQ(FreeDepreciationPercent(PollutionControl, day), 0);
    EXPECT_EQ(PollutionControlLimit(day, 2000), 0);
  }
  EXPECT_EQ(FreeDepreciationPercent(Fences, {1991, 4, 2}), 25);
}
