/*
 * Checks the functions behind the employment boxes of a return: counts, sums, payers and texts per
 * person. kRows describes one couple and kBoxes lists the answers expected for it, the client's
 * value before the spouse's. The later tests open small sets of rows for rules the couple doesn't
 * show, such as the limit on shares or the amounts for children. Open adds to the rows already
 * stored, so a test that opens twice either builds on its earlier rows or empties the table first.
 */
#include "returnforms/core/employment_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

constexpr char kPaye[] = "Employment - Subject to PAYE tax";
constexpr char kSocialWelfare[] = "Social Welfare Pension";

Row Income(const char* owner, const char* category, const char* payer, double gross, double tax = 0) {
  return {{"SELF", owner}, {"CATEG", category}, {"EMPLOY", payer}, {"GROSS", gross}, {"TAX", tax}};
}

// PAY_AMOUNT is half of GROSS so that a box reading the wrong column is caught: the client's 400 +
// 60 gives 460 gross but 230 paid.
Row Welfare(const char* owner, const char* kind, double gross) {
  return {{"SELF", owner},
          {"CATEG", kSocialWelfare},
          {"SUBCATEG", kind},
          {"GROSS", gross},
          {"PAY_AMOUNT", gross / 2},
          {"DATE_S", QDate(2004, 2, 1)},
          {"DATE_E", QDate(2004, 5, 31)}};
}

Row Expense(const char* owner, const char* employer, const char* description, double paid) {
  return {{"SELF", owner}, {"EMPLOY", employer}, {"DESCRIPT", description}, {"EXP_PAID", paid}};
}

// The joint rows, pay from Bank and capital allowances of 300, test the split between the two
// persons. The amounts differ from row to row, so a filter that takes in a wrong category changes
// a sum.
const BoxFixture::Rows kRows{{"P_SALPEN",
                              {{"SELF", "Self"},
                               {"CATEG", kPaye},
                               {"EMPLOY", "Shop"},
                               {"EMPREG", "1111111A"},
                               {"ADDRESS", "Cork"},
                               {"DESC", "Clerk"},
                               {"REL_NAME", "Parent"},
                               {"GROSS", 30000},
                               {"TAX", 5000}}},
                             {"P_SALPEN", Income("Joint", kPaye, "Bank", 1000, 100)},
                             {"P_SALPEN", Income("Self", kPaye, "Mill", 500)},
                             {"P_SALPEN", Income("Spouse", "Employment (Non - PAYE)", "Embassy", 700)},
                             {"P_SALPEN", Income("Spouse", "Pension (Non - PAYE)", "Fund", 800)},
                             {"P_SALPEN", Income("Self", "Public Sector Employment", "Council", 900)},
                             {"P_SALPEN",
                              {{"SELF", "Self"},
                               {"CATEG", "Other Pension (Subject to PAYE Tax)"},
                               {"EMPLOY", "Insurer"},
                               {"EMPREG", "2222222B"},
                               {"ADDRESS", "Dublin"},
                               {"GROSS", 1100},
                               {"TAX", 110}}},
                             {"P_SALPEN", Income("Spouse", "Early Farm Retirement Pension", "Department", 1200)},
                             {"P_SALPEN", Welfare("Self", "Carers Income", 400)},
                             {"P_SALPEN", Welfare("Self", "Disability Benefit", 60)},
                             {"P_SALPEN", Welfare("Spouse", "Unemployment Benefit", 80)},
                             {"P_SALPEN",
                              {{"SELF", "Spouse"},
                               {"EMPLOY", "Late Ltd"},
                               {"OTH_PAY", "Y"},
                               {"PAY_TYPE", "Redundancy"},
                               {"PAY_AMT", 9000},
                               {"REC_AMT", 2000}}},
                             {"PEXPENSE", Expense("Self", "Shop", "Tools", 40)},
                             {"PEXPENSE", Expense("Self", "Mill", "Boots", 60)},
                             {"PEXPENSE", Expense("Spouse", "Embassy", "Robes", 70)},
                             {"P_CAPALL", {{"SELF", "Joint"}, {"ALL_CLAMED", 300}}}};

// A joint amount goes by half to each person, but a joint row counts as a whole one: gross PAYE
// pay is 30000 + 500 + 1000 / 2 = 31000 for the client and 500 for the spouse, while the counts
// are 3 and 1. Bank is the spouse's payer, yet the list of payers leaves it out for both.
// CountEmploymentsOfPerson takes in rows of all categories, welfare included, which makes 7 and 6.
const std::vector<BoxCase> kBoxes{
    BOX(CountPayeEmployments, 3, 1),
    BOX(SumPayeEmploymentGross, 31000, 500),
    BOX(SumPayeEmploymentTax, 5050, 50),
    BOX(GetPayeEmployer, "Shop", "Bank"),
    BOX(GetPayeEmployersList, "Shop, Mill", ""),
    BOX(GetPayeEmployerNumber, "1111111A", ""),
    BOX(GetPayeEmployerAddress, "Cork", ""),
    BOX(GetPayeEmploymentDescription, "Clerk", ""),
    BOX(GetPayeEmploymentRelName, "Parent", ""),
    BOX(CountNonPayeEmployments, 0, 1),
    BOX(SumNonPayeEmploymentGross, 0, 700),
    BOX(GetNonPayeEmployer, "", "Embassy"),
    BOX(GetNonPayeEmployersList, "", "Embassy"),
    BOX(CountNonPayePensions, 0, 1),
    BOX(SumNonPayePensionGross, 0, 800),
    BOX(GetNonPayePensionPayer, "", "Fund"),
    BOX(CountNonPayeEmploymentsAndPensions, 0, 2),
    BOX(SumNonPayeEmploymentAndPensionGross, 0, 1500),
    BOX(GetNonPayeEmploymentOrPensionEmployer, "", "Embassy"),
    BOX(CountPublicSectorEmployments, 1, 0),
    BOX(SumPublicSectorEmploymentGross, 900, 0),
    BOX(GetPublicSectorEmployer, "Council", ""),
    BOX(CountOtherPayePensions, 1, 0),
    BOX(SumOtherPayePensionGross, 1100, 0),
    BOX(SumOtherPayePensionTax, 110, 0),
    BOX(GetOtherPayePensionPayer, "Insurer", ""),
    BOX(GetOtherPayePensionEmployerNumber, "2222222B", ""),
    BOX(GetOtherPayePensionAddress, "Dublin", ""),
    BOX(SumSocialWelfarePensionGross, 460, 80),
    BOX(SumSocialWelfarePensionPaymentAmount, 230, 40),
    BOX(SumSocialWelfareDisabilityUnemploymentBenefit, 60, 80),
    BOX(GetSocialWelfareBenefitStartDate, "01/02/2004"),
    BOX(GetSocialWelfareBenefitEndDate, "31/05/2004"),
    BOX(SumSocialWelfareCarersIncome, 400, 0),
    BOX(SumEarlyFarmRetirementPensionGross, 0, 1200),
    BOX(CountEmploymentsOfPerson, 7, 6),
    BOX(SumEmploymentTax, 5160, 50),
    BOX(SumEmploymentPaymentsChargeable, 0, 2000),
    BOX(SumEmploymentOtherPayments, 0, 9000),
    BOX(GetEmploymentOtherPaymentType, "", "Redundancy"),
    BOX(GetEmploymentOtherPaymentEmployer, "", "Late Ltd"),
    BOX(GetJobAssistEmployer, ""),
    BOX(GetRevenueJobAssistYear, ""),
    BOX(CalcRevenueJobAssistAllowance, 0),
    BOX(CountDirectorships, 0),
    BOX(GetFirstDirectorShareholding, ""),
    BOX(GetDirectorShareholdingOver15Percent, "None"),
    BOX(CountDirectorshipsOver15Percent, 0),
    BOX(TickPayeAllowance, false),
    BOX(SumEmploymentExpensesPaid, 100, 70),
    BOX(GetEmploymentExpenseEmployer, "Multiple", "Embassy"),
    BOX(GetEmploymentExpenseDescription, "Multiple", "Robes"),
    BOX(GetEmploymentExpenseEmployers, "Shop, Mill", "Embassy"),
    BOX(SumEmploymentCapitalAllowancesClaimed, 150),
};

struct EmploymentBoxes : BoxFixture {};

TEST_F(EmploymentBoxes, TellWhatEachPersonEarnsAndSpends) {
  Open(kRows);
  Expect(kBoxes);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(EmploymentBoxes, TellDirectorships) {
  const auto directorship = [](const char* owner, const char* employer, const char* share) {
    return std::pair<QString, Row>("P_SALPEN",
                                   {{"SELF", owner}, {"EMPLOY", employer}, {"DIRECTOR", "Y"}, {"SHARE", share}});
  };
  // The limit is strict: 15 gives None and 16 is shown. A share that is empty or no number is
  // treated as not over the limit.
  const std::pair<const char*, const char*> shares[] = {{"9", "None"},  {"15", "None"},  {"16", "16"},
                                                        {"100", "100"}, {"abc", "None"}, {"", "None"}};
  for (const auto& [share, shown] : shares) {
    // Without this, directorships from earlier rounds would stay stored and be counted too.
    database->Empty("P_SALPEN");
    Open({directorship("Self", "Shop", share)});
    Expect({BOX(GetDirectorShareholdingOver15Percent, shown, "None"),
            BOX(CountDirectorshipsOver15Percent, shown == QString("None") ? 0 : 1, 0)});
  }

  database->Empty("P_SALPEN");
  // A joint directorship counts for both persons, but its 50 percent counts for neither as a share
  // over 15.
  Open({directorship("Joint", "Bank", "50")});
  Expect({BOX(CountDirectorships, 1), BOX(CountDirectorshipsOver15Percent, 0)});
  EXPECT_EQ(GetDirectorshipEmployer(flags), "Bank");
  EXPECT_FALSE(flags.Employments);
  // Bank is still stored, so there are now two directorships and the box can't name just one. The
  // call then returns the reference to the schedule and sets flags.Employments, which a single
  // directorship left unset.
  Open({directorship("Self", "Shop", "20")});
  EXPECT_EQ(GetDirectorshipEmployer(flags), "See attached Schedule 11.10");
  EXPECT_TRUE(flags.Employments);
}

TEST_F(EmploymentBoxes, ShareTheJobAssistAmountForChildrenOfACouple) {
  const Row claim{{"SELF", "Self"}, {"EMPLOY", "Mill"}, {"RJA", "Y"}, {"RJA_YEAR", 2}};
  // Shop comes first and has no claim, so employer and year must come from the row with RJA, not
  // from the first row.
  Open({{"P_SALPEN", {{"SELF", "Self"}, {"EMPLOY", "Shop"}}},
        {"P_SALPEN", claim},
        {"P_CHILDR", {{"NAME", "Ann"}}},
        {"P_CHILDR", {{"NAME", "Ben"}}},
        {"P_CHILDR", {{"NAME", "Con"}}}});
  const TAllSchedRec rates = ReturnParam.AllSched;
  // With no amount per child, the full and the halved share would be equal and the test would
  // prove nothing.
  ASSERT_GT(rates.RJA_YR2QC, 0);
  Expect({BOX(GetJobAssistEmployer, "Mill", ""), BOX(GetRevenueJobAssistYear, "2", ""),
          BOX(CalcRevenueJobAssistAllowance, rates.RJA_YR2 + rates.RJA_YR2QC * 3, 0)});

  Row ofSpouse = claim;
  ofSpouse.Set("SELF", "Spouse");
  // The client's claim is still stored, so now both claim: each keeps the full RJA_YR2 but gets
  // half of the amount for each of the three children.
  Open({{"P_SALPEN", ofSpouse}});
  Expect({BOX(CalcRevenueJobAssistAllowance, rates.RJA_YR2 + rates.RJA_YR2QC / 2 * 3)});
}

TEST_F(EmploymentBoxes, NameThePayerOfAFarmRetirementPensionUntilItHasItsOwnBox) {
  const Rows pension{
      {"P_SALPEN", Of("Self", {{"CATEG", "Early Farm Retirement Pension"}, {"EMPLOY", "Ministry"}, {"GROSS", 900}})}};
  // The first element names the tuple type and the others are converted to it. In 2003 the payer
  // disappears from this page together with the amount.
  for (const auto& [year, page, values] :
       {std::tuple("2001", 4, "900.00,Ministry"), {"2002", 9, "900.00,Ministry"}, {"2003", 9, "None,"}}) {
    OpenAnother(year, pension);
    EXPECT_EQ(PageValues(page, "FR19 P3_15DESC").trimmed(), values) << year;
  }
}

TEST_F(EmploymentBoxes, TickThePayeAllowanceUnlessItIsExcluded) {
  // The joint P_OC_EMP row treats both persons alike, so it is the MAR_STAT row that takes the
  // tick from the client. BOTH is false as soon as one of the two lacks the tick.
  Open({{"MAR_STAT", {{"STAT", "Married"}, {"TPALL", 100}, {"NOT_PAYES", true}}},
        {"P_OC_EMP", {{"SELF", "Joint"}, {"PALL", "Y"}}}});
  Expect({BOX(TickPayeAllowance, false, true)});
  EXPECT_FALSE(TickPayeAllowance("BOTH"));
}

TEST_F(EmploymentBoxes, NameUpToThreeEmployersWithExpenses) {
  Open({{"PEXPENSE", Expense("Joint", "Shop", "", 10)}, {"PEXPENSE", Expense("Joint", "Mill", "", 10)}});
  Expect({BOX(GetEmploymentExpenseEmployers, "")});
  // The two joint rows are still stored and count towards the limit of three, though they aren't
  // named. With these two the client has four, which gives Multiple, whereas two own rows alone
  // give "Shop, Mill" in kBoxes.
  Open({{"PEXPENSE", Expense("Self", "Shop", "", 10)}, {"PEXPENSE", Expense("Self", "Mill", "", 10)}});
  Expect({BOX(GetEmploymentExpenseEmployers, "Multiple", "")});
}

}  // namespace
