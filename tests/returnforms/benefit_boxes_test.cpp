/*
 * Checks the boxes for benefits in kind: cars, loans, accommodation, other benefits and shares.
 * Most answers come from one table of rows, read for the client and the spouse in turn. Separate
 * tests cover what depends on the tax year and the rules that fill several fields at once. Those
 * rules either write the details into the fields or refer to a schedule and raise a flag for it.
 * The tax year must be set before Open, which stores the rows under it and loads the return for
 * it.
 */
#include "returnforms/core/benefit_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

// The tax is a tenth of the benefit, so the three options of the client, 100 + 200 + 400, give a
// relevant tax of 70.
Row Options(const char* owner, QDate issued, double benefit) {
  return {{"SELF", owner}, {"DATE_ISS", issued}, {"BIK_SHRS", benefit}, {"REL_TAX", benefit / 10}};
}

// The issue date is the last day that still counts for the boxes up to March 28, while the option
// of March 29 in kRows falls into the next period.
const Row kElected{{"SELF", "Self"},   {"DATE_ISS", QDate(2004, 3, 28)},
                   {"COMPANY", "Plc"}, {"BIK_SHRS", 70},
                   {"TAX_DUE", 7},     {"CHG_AMT", 35},
                   {"SH_DISP", 3},     {"S128A", true},
                   {"S_VALUE1", 90},   {"S_VALUE2", 95},
                   {"S_NETGAIN", 5},   {"S_DATE", QDate(2004, 9, 9)}};

// The Joint loan is shared: value, interest and benefit are halved to 10000, 350 and 100, but the
// rate stays 3.5 and the loan counts as one for each person. The Joint D_SHARES row was issued in
// 2003, so its benefit of 50 is in neither total, yet its 5 disposed shares are divided. Half
// shares are dropped, which gives 5 for the client (3 + 2) and 2 for the spouse.
const BoxFixture::Rows kRows{
    {"P_CAR", Of("Self", {{"CAR_TYPE", "Car"}, {"BIK", 5000}, {"REIM", 100}})},
    {"P_CAR", Of("Spouse", {{"CAR_TYPE", "Oth"}, {"BIK", 600}})},
    {"P_ACCOM", Of("Self", {{"ACC_BIK", 1000}})},
    {"P_OTHER", Of("Self", {{"VALUE", 10}, {"MED_INS", true}})},
    {"P_OTHER", Of("Self", {{"VALUE", 20}, {"SHARES", true}})},
    {"P_OTHER", Of("Spouse", {{"VALUE", 40}, {"PRSA", true}})},
    {"P_PRE_LO",
     Of("Joint",
        {{"LO_TYPE", "Term Loan"}, {"VALUE", 20000}, {"RATES_INT", 3.5}, {"INT_PAID", 700}, {"BIK_AMT", 200}})},
    {"P_SHARES", Options("Self", QDate(2004, 1, 1), 100)},
    {"P_SHARES", Options("Self", QDate(2004, 3, 29), 200)},
    {"P_SHARES", Options("Self", QDate(2004, 12, 31), 400)},
    {"P_SHARES", Of("Spouse", {{"PENSION", "Y"}, {"BIK_SHRS", 800}})},
    {"D_SHARES", kElected},
    {"D_SHARES", Of("Joint", {{"DATE_ISS", QDate(2003, 3, 1)}, {"BIK_SHRS", 50}, {"SH_DISP", 5}})},
};

// The client's total of 6130 is 5000 for the car + 1000 for accommodation + 30 for other benefits
// + 100 for half the loan. The reimbursement of 100 is not taken off, and share options are not
// part of it. They have their own total, 770, which is 700 from P_SHARES + 70 from the elected
// row.
const std::vector<BoxCase> kBoxes{
    BOX(CalcTotalBenefitsInKind, 6130, 740),
    BOX(SumOtherAndAccommodationBik, 1030, 40),
    BOX(SumOtherAndAccommodationBikNonMedical, 1020, 40),
    BOX(SumMedicalInsuranceBik, 10, 0),
    BOX(SumOtherBikShares, 20, 0),
    BOX(SumBikEmployerPrsaContributions, 0, 40),
    BOX(CountBikCars, 1),
    BOX(SumBikCarBenefit, 5000, 0),
    BOX(SumBikVanBenefit, 0, 600),
    BOX(SumCarBikReimbursements, 100, 0),
    BOX(CountBikPreferentialLoans, 1),
    BOX(HasBikPreferentialLoan, true),
    BOX(SumBikPreferentialLoanBenefit, 100),
    BOX(SumPreferentialLoanValue, 10000),
    BOX(SumPreferentialLoanInterestPaid, 350),
    BOX(SumPreferentialLoanInterestRate, 3.5),
    BOX(GetPreferentialLoanType, "Term Loan"),
    BOX(SumShareOptionBikMarkedPension, 0, 800),
    BOX(SumShareOptionRelevantTax, 70, 0),
    BOX(SumShareOptionBikIssuedByMarch28, 100, 0),
    BOX(SumShareOptionBikIssuedMarch29ToJune29, 200, 0),
    BOX(SumShareBikIssuedFromJune30, 400, 0),
    BOX(SumShareRelevantTaxIssuedFromJune30, 40, 0),
    BOX(SumShareBikTotal, 770, 800),
    BOX(HasSharesIssuedByMarch28, true, false),
    BOX(SumShareBikIssuedByMarch28, 70, 0),
    BOX(SumDeferredShareBik, 70, 0),
    BOX(SumDeferredShareTaxDue, 7, 0),
    BOX(SumDeferredShareChargeableAmount, 35, 0),
    BOX(SumDeferredSharesDisposed, 5, 2),
    BOX(GetDeferredShareIssueDate, "28/03/2004", ""),
    BOX(GetDeferredShareSaleDate, "09/09/2004", ""),
    BOX(GetDeferredShareCompany, "Plc", ""),
    BOX(SumDeferredShareMarketValueAtElection, 90, 0),
    BOX(SumDeferredShareMarketValueSold, 95, 0),
    BOX(SumDeferredShareNetGains, 5, 0),
};

struct BenefitBoxes : BoxFixture {};

TEST_F(BenefitBoxes, TellWhatEachPersonGets) {
  Open(kRows);
  Expect(kBoxes);
  // Adds a second copy of the elected row to the same client. Two rows give Multiple even when
  // their dates agree.
  Open({{"D_SHARES", kElected}});
  Expect({BOX(GetDeferredShareIssueDate, "Multiple", "")});
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(BenefitBoxes, CountShareOptionsAmongTheBenefitsOf2001Alone) {
  taxYear = "2001";
  // The same kind of row that kRows leaves out of the total makes up the whole of it in 2001.
  Open({{"P_SHARES", Options("Self", QDate(2001, 5, 1), 100)}});
  Expect({BOX(CalcTotalBenefitsInKind, 100, 0)});
}

TEST_F(BenefitBoxes, ChargeADeferredOptionInTheYearOfItsExerciseOnly) {
  taxYear = "2003";
  // Of these three, the option issued on the last day of 2002 is left out, and the one without a
  // date is counted, so 20 + 3 gives 23.
  Open({{"D_SHARES", Options("Self", QDate(2002, 12, 31), 100)},
        {"D_SHARES", Options("Self", QDate(2003, 1, 1), 20)},
        {"D_SHARES", Of("Self", {{"BIK_SHRS", 3}})}});
  Expect({BOX(SumDeferredShareBik, 23, 0), BOX(SumShareBikTotal, 23, 0)});
}

TEST_F(BenefitBoxes, ShowOneCarOfEachPersonOrReferToTheSchedule) {
  const QString fields =
      "P420MAM_S P420YOM_S P420OMV_S P420TAM_S P420TPM_S ROAD_TAX_S INSURANCE_S SERVICE_REPAIR_S PRIVATE_FUEL_S "
      "EMPL_BEAR_COSTS_S_YES EMPL_BEAR_COSTS_S_NO "
      "P420MAM_SP P420YOM_SP P420OMV_SP P420TAM_SP P420TPM_SP ROAD_TAX_SP INSURANCE_SP SERVICE_REPAIR_SP "
      "PRIVATE_FUEL_SP EMPL_BEAR_COSTS_SP_YES EMPL_BEAR_COSTS_SP_NO";
  const std::pair<QString, Row> car{"P_CAR", Of("Self", {{"MAKE", "Ford"},
                                                         {"YEARMANU", "2003"},
                                                         {"MART_VALUE", 20000},
                                                         {"A_M_TOTAL", 12000},
                                                         {"A_M_PRIVAT", 5000},
                                                         {"ROA", "Y"},
                                                         {"INS", "N"}})};
  // The business mileage is worked out as 12000 - 5000 = 7000. One cost marked Y is enough to tick
  // YES for the client; the spouse has none marked and gets NO.
  Open({car, {"P_CAR", Of("Spouse", {{"MAKE", "Opel"}})}});
  EXPECT_EQ(Fill(FillBikCarFields, fields),
            "Ford,2003,20000.00,12000.00,7000.00,X, , , ,X,,Opel, ,None,None,None, , , , ,,X");
  EXPECT_FALSE(flags.BenefitsInKind);
  // Open adds to the rows already stored, so the client now has two cars. The reference then runs
  // across both columns, and the spouse's single car gives way to it too.
  Open({car});
  EXPECT_EQ(Fill(FillBikCarFields, fields), "See Attached, , , , ,,,,,,,Schedule 11.11, , , , ,,,,,,");
  EXPECT_TRUE(flags.BenefitsInKind);
}

TEST_F(BenefitBoxes, ShowTheEmployersLoanOnTheHome) {
  const QString fields = "S19 S20 S21 S22 S23 S24 S25 S41 S42";
  taxYear = "2001";
  // A loan of another type does not count as one on the home, so only the answer no in S42 is
  // ticked.
  Open({{"P_PRE_LO", Of("Self", {{"LO_TYPE", "Term Loan"}})}});
  EXPECT_EQ(Fill(FillPrincipalResidencePreferentialLoan, fields), ",,,,,,,,X");
  // The term loan is still stored beside this one, so the rule has to pick out the loan of type
  // Principal.
  Open({{"P_PRE_LO", Of("Self", {{"LO_TYPE", "Principal"},
                                 {"LEND_NAM", "Bank"},
                                 {"L_AC_NO", "123"},
                                 {"TAKEN", QDate(1999, 2, 1)},
                                 {"FIRST", "Y"},
                                 {"MOR_RELF", 250.5}})}});
  EXPECT_EQ(Fill(FillPrincipalResidencePreferentialLoan, fields), "Bank,123,01/02/1999,X, ,250.50,None,X,");
}

}  // namespace
