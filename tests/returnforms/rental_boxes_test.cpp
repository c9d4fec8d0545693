/*
 * Checks the rental boxes, first as functions and then as the values printed on the pages of
 * several forms and years. Property gives each cost column its own amount, and kRows mixes the
 * client's, a joint and the spouse's properties, so that a total shows the rows and columns behind
 * it. The later tests each open small returns for one rule: the Section 23 clawback, the room
 * relief, the claims of the summary and the exemption for leased farm land. Those that read pages
 * name the form and page for each year, because the same fields move between them.
 */
#include "returnforms/core/rental_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

/// A property with another cost in each column: 45 in all.
Row Property(const char* owner, const char* type, double rent, Row more = {}) {
  more.Set("SELF", owner);
  more.Set("TYPE", type);
  more.Set("GROSSRENTR", rent);
  // Differs from the rent so that the column in use can be seen: SumRentARoomIncome is 2100, three
  // quarters of 2000 and 800, and not 2800.
  more.Set("INCOME", rent * 0.75);
  more.Set("ACERAGE", 10);
  const char* const costs[] = {"RENT",    "RATES",    "INSURANCE", "MANAG_EXPS", "LETT_EXPS",
                               "REPAIRS", "INTEREST", "OTHER",     "DES_AREA"};
  // The order of the columns sets the amounts. The first five cost 1 to 5, which makes the 15 for
  // expenses; repairs are 6, interest 7, other costs 8 and the designated area 9. A column put in
  // the middle would move all that follow.
  double cost = 1;
  for (const char* column : costs) more.Set(column, cost++);
  return more;
}

const BoxFixture::Rows kRows{
    {"PROPERTY", Property("Self", "Residential", 1000,
                          {{"INVESTOR", "Investor"},
                           {"S23CB", 50},
                           {"INCENTIV", 5},
                           {"EXCAP_OTH", 20},
                           {"EXCAP_CY", 30},
                           {"EXCAP_PY", 40},
                           {"RESTRICT", true},
                           {"DAT_ACQ", QDate(1999, 1, 1)}})},
    {"PROPERTY", Property("Joint", "Residential", 400,
                          {{"INVESTOR", "Owner"}, {"EXCAP_OTH", 8}, {"EXCAP_PY", 2}, {"DAT_ACQ", QDate(1999, 1, 1)}})},
    {"PROPERTY", Property("Spouse", "Rent A Room Relief", 2000, {{"NOTROOM", true}, {"S23CB", 7}})},
    {"PROPERTY", Property("Spouse", "Rent A Room Relief", 800, {{"NOTROOM", false}})},
    {"C5CAPALL",
     {{"CYC", 1},
      {"CYCSP", 2},
      {"CY", 3},
      {"CYSP", 4},
      {"PY", 5},
      {"PYSP", 6},
      {"CF", 7},
      {"CFSP", 8},
      {"EXOTH", 90},
      {"EXOTHR", 20},
      {"EXCAP2", 11},
      {"EXCAP2SP", 12},
      {"LFWD", 13},
      {"LFWDSP", 14}}},
};

// Net figures are rents less 45 for each whole property and 22.5 for half of the joint one: 1200
// less 67.5 is 1132.5. The letting profit also takes in the clawback, so the client has 1000 and
// 50 less 45, which is 1005. The excess of the prior year is 40 and half of 2, so 41.
const std::vector<BoxCase> kBoxes{
    // The client's own property and half of the joint one; each has costs of 45, of them 15 for expenses.
    BOX(CountRentalProperties, 2, 1),
    BOX(SumRentalGrossRents, 1200, 200),
    BOX(SumRentalRentRatesInsuranceAndExpenses, 22.5, 7.5),
    BOX(SumRentalRepairs, 9, 3),
    BOX(SumRentalInterest, 10.5, 3.5),
    BOX(SumRentalOtherExpenses, 12, 4),
    BOX(SumRentalDesignatedAreaAllowance, 13.5, 4.5),
    BOX(CalcRentalFarmLeaseExemption, 0),
    BOX(CalcRentalDeductions, 67.5, 22.5),
    BOX(CalcRentalNetProfit, 1132.5, 177.5),
    // Without the joint one, in which the couple live, but with the room that is taxed.
    BOX(CountLettings, 1, 1),
    BOX(CountLettingsWithIncentives, 1, 0),
    BOX(SumLettingGrossRents, 1000, 2000),
    BOX(SumLettingSection23Clawback, 50, 7),
    BOX(SumLettingGrossRentsWithSection23Clawback, 1050, 2000),
    BOX(SumLettingRentRatesInsuranceAndExpenses, 15),
    BOX(SumLettingRepairs, 6),
    BOX(SumLettingInterest, 7),
    BOX(SumLettingOtherExpenses, 8),
    BOX(SumLettingDesignatedAreaAllowance, 9),
    BOX(CalcLettingFarmLeaseExemption, 0),
    BOX(CalcLettingDeductions, 45),
    BOX(CalcLettingNetProfit, 1005, 1962),
    BOX(CountRosRentalProperties, 2, 2),
    BOX(SumRosGrossRents, 1200, 2200),
    BOX(SumRosRentalExpenses, 22.5),
    BOX(SumRosRentalRepairs, 9),
    BOX(SumRosRentalInterest, 10.5),
    BOX(SumRosRentalOtherExpenses, 12),
    BOX(SumRosRentalDesignatedArea, 13.5),
    BOX(SumRosRentalDeductions, 67.5),
    BOX(CalcRosNetRents, 1132.5, 2132.5),
    BOX(SumRentARoomIncome, 0, 2100),
    BOX(SumRentARoomIncomeKept, 0, 600),
    BOX(HasRentARoomElectedOut, false, true),
    BOX(SumPropertyAcreage, 15, 25),
    BOX(SumPropertyExcessUsedUnrestricted, 20, 0),
    BOX(SumPropertyExcessUsedRestricted, 4),
    BOX(HasRentalExcessAllowanceUsed, true),
    BOX(SumRentalExcessAllowanceCurrentYear, 30, 0),
    BOX(SumRentalExcessAllowancePriorYear, 41, 1),
    BOX(SumRentalLossesClaimedCurrentYear, 1, 2),
    BOX(SumRentalCapitalAllowanceCurrentYear, 3, 4),
    BOX(SumRentalCapitalAllowancePriorYear, 5, 6),
    BOX(SumRentalCapitalAllowanceCarriedForward, 7, 8),
    BOX(SumRentalExcessUsed, 90, 0),
    BOX(SumRentalExcessUsedRestricted, 20, 0),
    BOX(SumRentalExcessUsedUnrestricted, 70, 0),
    BOX(SumRentalExcessAllowanceTotal, 11, 12),
    BOX(SumRentalLossesForward, 13, 14),
};

struct RentalBoxes : BoxFixture {};

TEST_F(RentalBoxes, TellWhatEachPersonLets) {
  Open(kRows);
  Expect(kBoxes);
  EXPECT_EQ(SumRentalLossesForward("BOTH"), 27);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(RentalBoxes, AClawbackIsInTheNetRent) {
  const Row flat{{"TYPE", "Section 23 Property"}, {"GROSSRENTR", 12000}, {"S23CB", 50000}, {"REPAIRS", 1000}};
  using enum ReturnForm;
  // The fields keep their names while the page number changes with form and year, so each entry
  // has to name all three.
  const std::tuple<ReturnForm, const char*, int> pages[] = {
      {Form11, "2001", 3}, {Form11, "2003", 8}, {Form12, "2002", 3}, {Form12, "2004", 4}, {Form12D, "2004", 5}};
  for (const auto& [form, year, page] : pages) {
    OpenAnother(year, {{"PROPERTY", Of("Self", flat)}});
    // The clawback stays out of the gross rent but goes into the net: 12000 and 50000 less 1000 of
    // repairs is 61000.
    EXPECT_EQ(PageValues(page, "TH13 TH27", form), "12000.00,61000.00") << year;
  }
  Row insured = Of("Joint", flat);
  insured.Set("INSURANCE", 600);
  OpenAnother("2004", {{"PROPERTY", insured}});
  // All figures are halves of the joint property: rent 6000, repairs 500, insurance 300. The net
  // is half of 62000 less 1600, which is 30200.
  EXPECT_EQ(PageValues(8, "TH14 TH16 TH20 TH28"), "6000,500,300,30200") << "it takes nothing off the other deductions";
}

TEST_F(RentalBoxes, ARoomOf2004IsALettingOrHasTheRelief) {
  OpenAnother("2004", {{"PROPERTY", Property("Self", "Rent A Room Relief", 2000, {{"NOTROOM", true}})},
                       {"PROPERTY", Property("Spouse", "Rent A Room Relief", 800)}});
  // The client's room has NOTROOM and is taxed as a letting, 2000 less costs of 45. The spouse's
  // row doesn't set it, so it keeps the relief and shows its INCOME, three quarters of 800.
  EXPECT_EQ(PageValues(8, "TH27 TH28 TH38 TH38SP"), "1955, , ,600");
  for (const auto& [form, page] : {std::pair(ReturnForm::Form12, 4), {ReturnForm::Form12D, 5}}) {
    // On these forms an empty field may read as nothing or as None, so the expected text has to
    // keep them apart.
    EXPECT_EQ(PageValues(page, "TH11 TH13 TH15 TH27 TH37 TH38", form), "1.00,2000.00,6.00,1955.00,,None");
    EXPECT_EQ(PageValues(page, "TH12 TH28 TH37SP TH38SP", form), "None,None,X,600.00");
  }
}

TEST_F(RentalBoxes, UpTo2002TheSummarysClaimsTakeThePlaceOfThePropertys) {
  // The property's figures are tiny and the summary's run to thousands, so a page shows at once
  // which of them it took.
  const Row flat = Of("Self", {{"EXCAP_PY", 1}, {"EXCAP_CY", 2}, {"EXCAP_USE", 3}, {"CY_CLAIM", 4}});
  const Row claims{{"PY", 1000}, {"CY", 9000}, {"EXUSE", 6800}, {"EXOTH", 3200}, {"CYC", 1200}};
  for (const auto& [year, page] : {std::pair("2001", 3), {"2002", 8}}) {
    // PY and CY alone don't replace the property's figures: the page still shows 1.00. The second
    // opening adds EXUSE, EXOTH and CYC, and only then do the summary's figures and the X appear.
    OpenAnother(year, {{"PROPERTY", flat}, {"C5CAPALL", {{"PY", 1000}, {"CY", 9000}}}});
    EXPECT_EQ(PageValues(page, "TH33 TH25 TH39 AgainstOtherIncomeS"), "1.00,3.00,4.00,") << year;
    OpenAnother(year, {{"PROPERTY", flat}, {"C5CAPALL", claims}});
    EXPECT_EQ(PageValues(page, "TH33 TH25 TH39 AgainstOtherIncomeS"), "1000.00,10000.00,1200.00,X") << year;
  }
  // Reads the return that the loop opened last, the one of 2002 with the claims, so it depends on
  // the order of the years above.
  EXPECT_EQ(PageValues(8, "TH108 TH110"), "3200.00,None");
}

TEST_F(RentalBoxes, ExemptLeasedFarmLandUpToTheLimitsOfItsLeases) {
  const auto leased = [](const char* owner, double income, QDate lease, const char* term) {
    return Row{{"SELF", owner},    {"TYPE", "Farm Land"}, {"INVESTOR", "Investor"}, {"FL_EXEM", "Y"},
               {"INCOME", income}, {"FL_LEASE", lease},   {"FL_LDESC", term}};
  };
  const Rows rows{{"PROPERTY", leased("Self", 6000, QDate(2002, 1, 1), "5 - 7")},
                  {"PROPERTY", leased("Spouse", 9000, QDate(2003, 12, 31), "Over 7")},
                  {"PROPERTY", leased("Spouse", 10000, QDate(2004, 1, 1), "5 - 7")}};
  Open(rows);
  // The client's 6000 is held to 5079 and the spouse's two leases, 19000 together, to 7618. These
  // rows have no other costs, so the deductions equal the exemption.
  Expect({BOX(CalcRentalFarmLeaseExemption, 5079, 7618), BOX(CalcLettingDeductions, 5079, 7618)});
  taxYear = "2001";
  Open({rows.front(), {"PROPERTY", leased("Spouse", 3000, QDate(2000, 3, 1), "5 - 7")}});
  // The client's same lease is held to 3758.46 in 2001, while the spouse's 3000 stays below the
  // limit and is exempt in full.
  Expect({BOX(CalcRosFarmLandLeaseExemption, 3758.46, 3000)});
}

}  // namespace
