/*
 * Checks how foreign income from many tables is sorted, converted and added up for each of a
 * couple. The first test calls the box functions directly with one set of rows; the others fill
 * whole pages, one with the same rows under the rules of 2001. Foreign amounts are divided by the
 * rate of their country and British ones by the sterling rate. The rows are shared, so changing an
 * amount changes the expected figures of two tests.
 */
#include "returnforms/core/foreign_income_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

/// A row from a country whose rate is 2.
Row Abroad(const char* owner, double foreignTax, double irishTax, Row more) {
  // These columns are set last and replace any given in the extra ones.
  more.Set("SELF", owner);
  more.Set("COUNTRY", "Norway");
  more.Set("FTAX", foreignTax);
  more.Set("ITAX", irishTax);
  return more;
}

// Each amount has a digit of its own, so that a figure shows what went into it.
const BoxFixture::Rows kRows{
    {"STERLING", {{"EXCHANGE", 0.5}}},
    {"P_REST", {{"COUNTRY", "Norway"}, {"EXCHANGE", 2}}},
    {"P_OC_IN", Abroad("Self", 20, 1, {{"TYPE", "Foreign Bank Account"}, {"NAME", "Bank"}, {"STERLING", 2}})},
    {"P_OC_IN", Abroad("Self", 0, 2, {{"TYPE", "Offshore Fund"}, {"STERLING", 4}})},
    {"P_OC_IN", Abroad("Self", 40, 0, {{"TYPE", "Foreign Life Policy"}, {"STERLING", 8}})},
    {"P_OC_TRA", Abroad("Self", 200, 10, {{"DESC", "Shop"}, {"TAXABLE", 20}})},
    {"P_OC_TRA", Abroad("Spouse", 0, 5, {{"DESC", "Farm"}, {"TAXABLE", 60}})},
    {"P_OC_RI", Abroad("Self", 2000, 100, {{"TAXABLE", 200}, {"INCOME", 400}, {"GROSSRENTR", 600}, {"REPAIRS", 40}})},
    {"P_OC_OTH", Abroad("Self", 0, 200, {{"GROSS_INC", 2000}})},
    {"P_OC_DIS", Abroad("Self", 20000, 1000, {{"SOURCE", "U"}, {"GROSS", 20000}})},
    {"P_OC_DIS", Abroad("Self", 40000, 0, {{"SOURCE", "O"}, {"GROSS", 40000}})},
    {"P_OC_EMP", Abroad("Self", 200000, 10000, {{"E_TYPE", "E"}, {"EMPLOYER", "Mill"}, {"GROSS_INC", 200000}})},
    {"P_OC_EMP", Abroad("Spouse", 2, 0, {{"E_TYPE", "P"}, {"EMPLOYER", "Fund"}, {"GROSS_INC", 4}})},
    {"REMIT", Of("Spouse", {{"EMP_FLAG", true}, {"INCOME", 7}, {"BIK_OTH", 1}, {"BIK_OTH5", 2}, {"BIK", 4}})},
    {"REMIT", Of("Spouse", {{"EMP_FLAG", false}, {"INCOME", 9}})},
    {"P_TRADE", Of("Self", {{"TAXABLE", 0.5}, {"TAX_DEDUC", 0.1}})},
    {"P_RENTIN", Of("Self", {{"GROSSRENTR", 0.5}, {"TAX_DEDUC", 0.2}, {"OTHER", 0.1}})},
    {"P_DISTRI", Of("Self", {{"TAX_CREDIT", 0.1}})},
    {"UKEXEMPT", Of("Self", {{"GROSS", 50}, {"SOURCE2", "Prize"}})},
    {"FOREXEMT", Of("Self", {{"COUNTRY", "Norway"}, {"GROSS_INC", 8}, {"SOURCE2", "Grant"}})},
    {"FOREXEMT",
     Of("Spouse", {{"COUNTRY", "Norway"}, {"GROSS_INC", 60}, {"TAX", 6}, {"P_INJ", true}, {"SOURCE2", "Injury"}})},
};

// Read the figures by their digits. Income taxed abroad is 30111: bank 1, trade 10, rent 100 and
// dividends 10000 + 20000; the employment and the life policy have foreign tax too but stay out.
// Irish tax is not converted: 1 + 10 + 100 + 1000 = 1111. British tax adds the decimals: (0.1 +
// 0.2 + 0.1) / 0.5 = 0.8, hence 31110.8. Exempt income is 50 / 0.5 + 8 / 2 = 104. The spouse's
// benefits are 1 + 2 + 4 = 7, as they stand.
const std::vector<BoxCase> kBoxes{
    BOX(SumForeignIncomeTaxedAbroadInEuro, 30111, 0),
    BOX(SumForeignTaxPaidInEuro, 31110, 0),
    BOX(SumIrishTaxOnForeignIncomeTaxedAbroad, 1111, 0),
    BOX(SumForeignIncomeNotTaxedAbroadInEuro, 1002, 30),
    BOX(SumIrishTaxOnForeignIncomeNotTaxedAbroad, 202, 5),
    BOX(SumForeignIncomeIrishTax, 11313, 5),
    BOX(SumForeignIncomeWhereIrishTaxInEuro, 111113, 30),
    BOX(SumForeignTaxWhereIrishTaxInEuro, 111110, 0),
    BOX(SumForeignIncomeWhereNoIrishTaxInEuro, 20000, 2),
    BOX(SumForeignTaxWhereNoIrishTaxInEuro, 20000, 1),
    BOX(CalcIncomeTaxedAbroadInEuro, 30112, 0),
    BOX(CalcTaxPaidAbroadInEuro, 31110.8, 0),
    BOX(SumForeignTradeProfitsUntaxedInEuro, 0, 30),
    BOX(SumForeignTradeProfitsTaxedInEuro, 11, 0),
    BOX(SumForeignTradeTaxDeductedInEuro, 100.2, 0),
    BOX(SumForeignGrossRentsInEuro, 301, 0),
    BOX(SumForeignRentTaxDeductedInEuro, 1000.4, 0),
    BOX(SumForeignRentalExpensesInEuro, 20.2, 0),
    BOX(SumForeignIncomeTotalInEuro, 21218, 39),
    BOX(SumForeignTaxTotalInEuro, 21110.2, 0),
    BOX(GetForeignIncomeSources, "Multiple", "Farm"),
    BOX(GetForeignIncomeCountry, "Norway"),
    BOX(SumForeignOtherIncomeUntaxedInEuro, 1002, 0),
    BOX(SumForeignOtherIncomeTaxedInEuro, 20001, 0),
    BOX(SumForeignOtherIncomeForeignTaxInEuro, 20010, 0),
    BOX(SumUsCanadianDividendIrishTax, 1000, 0),
    BOX(SumRemittancesEmployment, 0, 7),
    BOX(SumRemittancesNotEmployment, 0, 9),
    BOX(SumRemittanceBenefitsInKind, 0, 7),
    BOX(GetForeignEmploymentEmployer, "Mill", "Remittances Foreign Income"),
    BOX(SumForeignEmploymentGrossInEuro, 100000, 0),
    BOX(SumForeignEmploymentTaxInEuro, 100000, 0),
    BOX(GetForeignPensionPayer, "", "Fund"),
    BOX(SumForeignPensionGrossInEuro, 0, 2),
    BOX(SumForeignPensionTaxInEuro, 0, 1),
    BOX(SumForeignExemptIncomeInEuro, 104, 30),
    BOX(GetForeignExemptIncomeSource, "Multiple", "Injury"),
    BOX(SumForeignExemptIncomeNotInjuryInEuro, 104, 0),
    BOX(GetForeignExemptIncomeSourcesNotInjury, "Prize, Grant", ""),
    BOX(SumForeignExemptInjuryIncome, 0, 30),
    BOX(SumForeignExemptInjuryTax, 0, 3),
};

struct ForeignIncomeBoxes : BoxFixture {};

TEST_F(ForeignIncomeBoxes, TellWhatEachPersonHas) {
  Open(kRows);
  // Has to come before more rows are opened, as a second country changes the answers.
  Expect(kBoxes);
  Open({{"P_REST", {{"COUNTRY", "Chile"}}}, {"REMIT", Of("Self", {{"EMP_FLAG", true}})}});
  // Chile joins Norway, so the country becomes "Various". The client now has a remittance from
  // employment beside the pay from Mill, and the employer's name gives way to a general one; the
  // spouse's answer is as before.
  Expect({BOX(GetForeignIncomeCountry, "Various"),
          BOX(GetForeignEmploymentEmployer, "Foreign Employments", "Remittances Foreign Income")});
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(ForeignIncomeBoxes, ALossOnAFlatIsTakenOffTheOtherRentsOnEveryForm) {
  const Row profitable{{"COUNTRY", "Norway"}, {"GROSSRENTR", 12000}, {"INCOME", 10000}, {"OTHER", 2000}};
  // There is interest but no rent, so this is a loss of 4000 / 0.5 = 8000 in euro.
  const Row british{{"INTEREST", 4000}};
  // The rate of 1 leaves the Norwegian rent at 10000. Neither rent names an owner, and both count
  // in the client's boxes.
  OpenAnother("2005", {{"P_REST", {{"COUNTRY", "Norway"}, {"EXCHANGE", 1}}},
                       {"STERLING", {{"EXCHANGE", 0.5}}},
                       {"P_OC_RI", profitable},
                       {"P_RENTIN", british}});
  // 10000 - 8000 = 2000: the British loss reduces the foreign rent.
  EXPECT_EQ(PageValues(13, "RENTN_S"), "2000");
  // Form 12 gives the same 2000 as foreign income, and the British box stays blank instead of
  // showing the loss a second time.
  EXPECT_EQ(PageValues(7, "OTHFI_F1205_S UKINC_F1205_S", ReturnForm::Form12), "2000, ");
}

TEST_F(ForeignIncomeBoxes, StandOnceIn2001ByWhetherIrishTaxWasDeducted) {
  taxYear = "2001";
  Open(kRows);
  // Page 5 takes the income with Irish tax, from the bank's 1 up to the pay of 100000, together
  // 111113. The dividend of 20000 without Irish tax is not in it and stands on page 6, so no
  // income is counted on both pages.
  EXPECT_EQ(PageValues(5, "F1 F3 F8 F5 F2"), "111113.00,111110.00,3.00,11313.00,30.00");

  // The spouse's remittances aren't converted.
  EXPECT_EQ(PageValues(6, "SX1 SX3 SX20 SX2 SX4 SX6"), "20000.00,20000.00,4.00,25.00,1.00,24.00");
}

}  // namespace
