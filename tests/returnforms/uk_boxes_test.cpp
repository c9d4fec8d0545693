/*
 * Checks the functions that work out income from the United Kingdom, by person, in sterling and in
 * euro. One table of rows feeds one table of answers, first for Self and then for Spouse, with
 * Joint rows split in half. The other cases look at the printed pages for cross-border pay and at
 * the names used when no employer is given.
 */
#include "returnforms/core/uk_boxes.h"

#include "returnforms/core/foreign_income_boxes.h"
#include "tests/returnforms/box_fixture.h"

namespace {

// At 0.5 pounds to the euro each sterling amount doubles. PENSION contradicts E_TYPE on purpose in
// two rows: the answers below follow E_TYPE.
const BoxFixture::Rows kRows{
    {"STERLING", {{"EXCHANGE", 0.5}}},
    {"P_TRADE", Of("Self", {{"TAXABLE", 1000}, {"TAX_DEDUC", 100}})},
    {"P_TRADE", Of("Spouse", {{"TAXABLE", 500}})},
    {"P_RENTIN", Of("Joint", {{"TAXABLE", 60}, {"INCOME", 80}, {"TAX_DEDUC", 8}})},
    {"P_OTHERI", Of("Self", {{"GROSS_INC", 7}, {"TAX_DEDUC", 1}})},
    {"P_OTHERI", Of("Spouse", {{"GROSS_INC", 9}})},
    {"P_GB_NI", Of("Self", {{"STERLING", 20}, {"TAX", 2}, {"ITAX", 3}})},
    {"P_GB_NI", Of("Self", {{"STERLING", 5}})},
    {"P_EMPLOY", Of("Self", {{"E_TYPE", "E"}, {"EMPLOYER", "Commuted"}, {"GROSS_INC", 200}, {"TB_REL", 50}})},
    {"P_EMPLOY",
     Of("Self", {{"E_TYPE", "E"}, {"PENSION", "Y"}, {"EMPLOYER", "Mill"}, {"GROSS_INC", 300}, {"TAX_DEDUC", 30}})},
    {"P_EMPLOY",
     Of("Spouse", {{"E_TYPE", "P"}, {"PENSION", "N"}, {"EMPLOYER", "Fund"}, {"GROSS_INC", 400}, {"TAX_DEDUC", 40}})},
    {"P_DISTRI", Of("Self", {{"GROSS", 90}, {"TAX_CREDIT", 9}})},
};

// The sterling sum for Self is 1000 + 60 / 2 + 7 + 20 + 5 = 1062. Rent counts with TAXABLE there,
// but with INCOME in the sum of rent, interest and other income: (80 / 2 + 25 + 7) * 2 = 144.
// Irish tax is in euro already and stays 3. The employer is the second one, as the row called
// Commuted gives no name, though its 200 do count in the gross of 500.
const std::vector<BoxCase> kBoxes{
    BOX(SumUkIncomeInSterling, 1062, 539),
    BOX(SumUkTaxDeducted, 105, 4),
    BOX(SumUkTaxIncludingGbNi, 107, 4),
    BOX(CalcUkIncomeTaxedAtSourceInEuro, 2074, 60),
    BOX(CalcUkIncomeNotTaxedAtSourceInEuro, 50, 1018),
    BOX(SumUkRentInterestOtherIncomeInEuro, 144, 98),
    BOX(SumUkRentInterestOtherTaxInEuro, 14, 8),
    BOX(SumUkOtherIncomeUntaxedInEuro, 10, 18),
    BOX(SumUkOtherIncomeTaxedInEuro, 54, 0),
    BOX(SumUkOtherIncomeTaxDeductedInEuro, 2, 0),
    BOX(SumUkInterestIrishTax, 3, 0),
    BOX(GetGbNiEmploymentEmployer, "Mill", ""),
    BOX(GetGbNiPensionPayer, "", "Fund"),
    BOX(SumGbNiEmploymentGross, 500, 0),
    BOX(SumGbNiEmploymentTbRel, 50, 0),
    BOX(SumGbNiEmploymentTaxDeducted, 30, 0),
    BOX(SumGbNiPensionGross, 0, 400),
    BOX(SumGbNiPensionTaxDeducted, 0, 40),
    BOX(SumUkDistributionsGross, 90, 0),
    BOX(SumUkDistributionsTaxCredit, 9, 0),
    BOX(CalcUkDistributionsNet, 81, 0),
};

struct UkBoxes : BoxFixture {};

TEST_F(UkBoxes, CrossBorderPayTakesNothingOffOtherEmployments) {
  // The first row has relief but no pay. Taking its 20000 off the total would swallow the 3000 of
  // the other employment, while the spouse's relief does come off: 6200 - 620 = 5580.
  const Rows rows{{"P_EMPLOY", {{"E_TYPE", "E"}, {"GROSS_INC", 0}, {"CBR", true}, {"TB_REL", 20000}}},
                  {"P_EMPLOY", {{"E_TYPE", "E"}, {"GROSS_INC", 3000}, {"TB_REL", 0}}},
                  {"P_EMPLOY", Of("Spouse", {{"E_TYPE", "E"}, {"GROSS_INC", 6200}, {"TB_REL", 620}})}};
  for (const auto& [year, page] : {std::pair("2001", 5), {"2002", 11}}) {
    OpenAnother(year, rows);
    EXPECT_EQ(PageValues(page, "F30 F31 F32 F33"), "3000.00,5580.00,20000.00,620.00") << year;
  }
}

TEST_F(UkBoxes, TellWhatEachPersonHas) {
  Open(kRows);
  Expect(kBoxes);
  // Rows without an employer still need a name on the return, so a general one stands in, chosen
  // by E_TYPE.
  Open({{"P_EMPLOY", Of("Self", {{"E_TYPE", "E"}})}, {"P_EMPLOY", Of("Spouse", {{"E_TYPE", "P"}})}});
  Expect({BOX(GetGbNiEmploymentEmployer, "GB/NI Employments", ""), BOX(GetGbNiPensionPayer, "", "GB/NI Pensions")});
  ExpectAnswersForDemonstration(kBoxes);
}

}  // namespace
