/*
 * Checks the functions that work out single boxes of the ROS return against one table of rows and
 * one of expected answers. Where a box has two answers, the first is for Self and the second for
 * Spouse; a Joint row counts half for each. The amounts are chosen so that a row counted wrongly
 * shows in the sum. A second test repeats some boxes for earlier years, whose rules for dividends
 * differ, and the last one checks how texts turn into codes.
 */
#include "returnforms/core/ros_boxes.h"

#include "common/last_year.h"
#include "tests/returnforms/box_fixture.h"

namespace {

/// Income from France, of which 2 units make a euro.
Row Foreign(const char* owner, const char* amount, double gross, double foreignTax, double irishTax, Row more = {}) {
  // The row is taken by value, so these settings change a copy. The column of the amount is a
  // parameter because the tables name it differently.
  more.Set("SELF", owner);
  more.Set("COUNTRY", "France");
  more.Set(amount, gross);
  more.Set("FTAX", foreignTax);
  more.Set("ITAX", irishTax);
  return more;
}

// Tables of foreign income differ in whether Irish tax was taken: an ITAX of 0 puts a row among
// the income not subject to tax, any other amount here among the taxed. The fund marked FROM_EU
// has large amounts so that it would stand out if it slipped into a sum.
const BoxFixture::Rows kRows{
    {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 2}}},
    {"P_OC_IN", Foreign("Self", "STERLING", 200, 20, 0, {{"TYPE", "Foreign Bank Account"}})},
    {"P_OC_IN", Foreign("Self", "STERLING", 2000, 200, 0, {{"TYPE", "Offshore Fund"}, {"FROM_EU", true}})},
    {"P_OC_IN", Foreign("Self", "STERLING", 40, 4, 6, {{"TYPE", "Offshore Fund"}})},
    {"P_OC_TRA", Foreign("Joint", "TAXABLE", 80, 8, 0)},
    {"P_OC_RI", Foreign("Spouse", "TAXABLE", 100, 10, 5)},
    {"P_OC_EMP", Foreign("Spouse", "GROSS_INC", 60, 6, 0)},
    {"P_OC_OTH", Foreign("Self", "GROSS_INC", 20, 2, 3)},
    {"P_OC_DIS", Foreign("Self", "GROSS", 30, 4, 7, {{"EFFTAXCRED", 3}, {"SOURCE", "O"}})},
    {"P_OC_DIS", Foreign("Self", "GROSS", 12, 2, 1, {{"SOURCE", "C"}, {"NETT", 10}})},
    {"P_OC_DIS", Foreign("Self", "GROSS", 14, 2, 0, {{"SOURCE", "C"}, {"NETT", 12}})},
    {"P_OC_DIS", Foreign("Self", "GROSS", 16, 2, 0, {{"SOURCE", "U"}})},
    {"P_SALPEN",
     {{"SELF", "Self"},
      {"CATEG", "Employment - Subject to PAYE tax"},
      {"GROSS", 500},
      {"RJA", "Y"},
      {"RJA_YEAR", "2"},
      {"DIRECTOR", "Y"},
      {"SHARE", "20"}}},
    {"PMEDICAL", {{"SELF", "Spouse"}, {"COMP_NAME", "Motorola Medical"}}},
    {"P_OTHER", {{"SELF", "Self"}, {"COMP_NAME", "BUPA"}}},
    {"P_OTHER", {{"SELF", "Self"}, {"COMP_NAME", "VHI"}, {"MED_INS", true}}},
    {"HOUSE_K", {{"SELF", "Self"}, {"AMOUNT", 50}}},
    {"P_CHILDR", {{"SELF", "Joint"}, {"INCKID", "Y"}, {"ALLOWANCE", 300}}},
    {"P_CHILDR", {{"SELF", "Joint"}, {"INCKID", "N"}, {"ALLOWANCE", 9}}},
    {"P_EXPAND", {{"SELF", "Self"}, {"CATEG", "FILM"}, {"AMOUNT", 40000}}},
    {"P_EXPAND", {{"SELF", "Spouse"}, {"CATEG", "FILM"}, {"AMOUNT", 60}, {"BAL_RELF", 40}}},
    {"ALLOWANC", {{"SELF", "Self"}, {"DESC", "Seafarer Allowance"}, {"SEA_DAYS", 200}, {"SEA_SAL", 9000}}},
    {"EARNING", {{"SELF", "Self"}, {"TAX", 1}}},
    {"P_PRO_IN", {{"SELF", "Self"}, {"TAX", 2}}},
    {"P_INC_AD", {{"SELF", "Self"}, {"GROSS", 3}, {"TAX", 4}}},
    {"ANNUIT", {{"SELF", "Self"}, {"TAX", 5}}},
    {"P_ITI_IN", {{"SELF", "Self"}, {"TAX_DEDUC", 6}, {"EU_IRL", "I"}, {"LOAN_ST", true}}},
    {"P_INDUC", {{"SELF", "Self"}, {"AMOUNT", 7}, {"OWN_PAT", "N"}}},
    {"P_TRADE", {{"SELF", "Self"}, {"TAX_DEDUC", 8}}},
    {"P_RENTIN", {{"SELF", "Self"}, {"TAX_DEDUC", 9}}},
    {"P_OTHERI", {{"SELF", "Self"}, {"TAX_DEDUC", 10}}},
};

// Foreign amounts are halved by the rate, Irish tax is not. So Self has 200 / 2 from the bank and
// half of 80 / 2 from the joint trade, 120 in all, while the Irish tax is 6 + 3 + 7 + 1 = 17. Film
// relief stops at 31750 for the 40000 of Self, and for Spouse it adds the balance brought in: 60 +
// 40 = 100. The annuity tax includes the 6 deducted from loan interest: 5 + 6 = 11.
const std::vector<BoxCase> kBoxes{
    BOX(SumRosForeignIncomeNotSubjectTax, 120, 50),
    BOX(SumRosForeignTaxNotSubjectTax, 12, 5),
    BOX(SumRosForeignIncomeSubjectTax, 45, 50),
    BOX(SumRosForeignTaxSubjectTax, 5),
    BOX(SumRosIrishTaxOnForeignIncome, 17, 5),
    BOX(SumRosUsDividends, 8, 0),
    BOX(SumRosCanadianDividendsTaxed, 6, 0),
    BOX(SumRosCanadianDividendsUntaxed, 7, 0),
    BOX(SumRosCanadianDividendsNet, 11, 0),
    BOX(SumRosCanadianDividendsForeignTax, 2, 0),
    BOX(IsRosProprietaryDirector, true, false),
    BOX(SumRosJobAssistSalary, 500, 0),
    BOX(GetRosJobAssistYear, "2", ""),
    BOX(GetRosInsurerCodeFromQuery, 9),
    BOX(GetRosBikMedicalInsurerCode, 18),
    BOX(SumRosQueryAmount, 50, 0),
    BOX(CountRosIncapacitatedChildren, 1),
    BOX(CalcRosIncapacitatedChildAllowance, 60),
    BOX(CalcRosFilmRelief, 31750, 100),
    BOX(SumRosSeafarerDays, 200, 0),
    BOX(SumRosSeafarerSalary, 9000, 0),
    BOX(SumRosOtherEarningsTax, 1, 0),
    BOX(SumRosOtherProfitsTax, 2, 0),
    BOX(SumRosAdminEstateIncome, 3, 0),
    BOX(SumRosAdminEstateTax, 4, 0),
    BOX(SumRosAnnuityTaxDeducted, 11, 0),
    BOX(SumRosNonOwnPatentRoyalties, 7, 0),
    BOX(SumRosUkTaxDeducted, 27, 0),
};

struct RosBoxes : BoxFixture {};

TEST_F(RosBoxes, TellWhatTheFilesHold) {
  taxYear = "2005";
  // The rate turns the child's allowance of 300 into 60. The child whose INCKID is N adds nothing.
  Add("LIA_PARA", {{"STAND_RATE", 0.2}});
  Open(kRows);
  Expect(kBoxes);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(RosBoxes, CountAllDividendsTogetherUpTo2004) {
  Open(kRows);
  // In 2005 the dividends of the sources C and U have boxes of their own. Here they join the
  // others: 120 + 14 / 2 + 16 / 2 = 135, and the foreign tax grows by 2 / 2 to 6.
  Expect({BOX(SumRosForeignIncomeNotSubjectTax, 135, 50), BOX(SumRosForeignTaxSubjectTax, 6, 5)});
  OpenAnother("2003", kRows);
  // For 2003 the dividend with an EFFTAXCRED counts with that 3 instead of its foreign tax of 4,
  // which takes half a euro off: 6 - 0.5 = 5.5.
  Expect({BOX(SumRosForeignTaxSubjectTax, 5.5, 5)});
}

TEST(RosCodes, FollowTheTexts) {
  // The first two names begin alike but have different codes, so the longer one has to be told
  // apart from the shorter. Case does not matter, several spellings lead to 18, and an unknown or
  // empty name gives 0.
  const std::pair<const char*, int> insurers[] = {
      {"ESB Staff Medical Provident Fund", 4},
      {"ESB", 3},
      {"Vivas Health", 0},
      {"Voluntary Health Ins. Co.", 18},
      {"Voluntary Health Board", 18},
      {"vhi", 18},
      {"BUPA Ireland Ltd", 1},
      {"Bupa", 1},
      {"Hospital Fund", 0},
      {"", 0},
  };
  for (const auto& [name, code] : insurers) EXPECT_EQ(GetRosInsurerCode(name), code) << name;
  EXPECT_EQ(GetRosMaritalStatusCode("Single Parent"), 1);
  EXPECT_EQ(GetRosMaritalStatusCode("married"), 0);
  EXPECT_EQ(GetRosAssessmentCode("Joint"), 1);
  EXPECT_EQ(GetRosAssessmentCode("Separate"), 2);
  // A span of two years is accepted as well as a single year.
  EXPECT_EQ(GetRosAccountsYearCode("2000/2001"), 3);
  EXPECT_EQ(GetRosAccountsYearCode(QString::number(kLastYearOfReturns)), 0);
}

}  // namespace
