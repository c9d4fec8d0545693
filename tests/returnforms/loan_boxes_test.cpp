/*
 * Checks the answers that the loan, medical and health insurance boxes give for a client and the
 * spouse. kRows holds the data of one couple, and kBoxes pairs box functions with the answers
 * expected from it, the client's first and the spouse's second. The rows have to be opened before
 * the table is compared, because the box functions read the return that is open. The last test
 * follows a single answer as the number of policies grows, along with the flag that changes with
 * it.
 */
#include "returnforms/core/loan_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

// The amount is ten times the interest, so a figure tells its column as well as its rows: 2000
// under SumHomeLoanAmount is the AMOUNT of the loan with 200 of interest.
Row Loan(const char* owner, const char* type, double interest, Row more) {
  more.Set("SELF", owner);
  more.Set("TYPE", type);
  more.Set("INT_PAID", interest);
  more.Set("AMOUNT", interest * 10);
  return more;
}

// Interests of 1000, 200, 30 and 40 give another total for each choice of loans, so 1200 can only
// be types O and B. The 30 with CO_TYPE PU is in no expected loan figure, the spouse's 40 with PA
// is.
const BoxFixture::Rows kRows{
    {"P_BRIDGE", Loan("Self", "O", 1000,
                      {{"TRS_GRANT", "Y"},
                       {"TAKEN", QDate(1999, 1, 2)},
                       {"L_AC_NO", "11"},
                       {"LEND_NAM", "Bank"},
                       {"FIRST", "Y"},
                       {"JOINT", "Y"},
                       {"NOACCS", 2},
                       {"PRELOAN", "Y"}})},
    {"P_BRIDGE", Loan("Self", "B", 200, {{"TAKEN", QDate(2004, 3, 4)}, {"L_AC_NO", "22"}, {"LEND_NAM", "Society"}})},
    {"P_BRIDGE", Loan("Self", "I", 30, {{"CO_TYPE", "PU"}, {"TRS_GRANT", "N"}})},
    {"P_BRIDGE", Loan("Spouse", "I", 40,
                      {{"CO_TYPE", "PA"},
                       {"PRELOAN", "Y"},
                       {"TRS_GRANT", "N"},
                       {"TAKEN", QDate(2003, 5, 6)},
                       {"LEND_NAM", "Fund"},
                       {"LEND_AD1", "1 Quay"},
                       {"LEND_AD2", "Cork"}})},
    {"PMEDICAL", {{"SELF", "Joint"}, {"COMP_NAME", "BUPA"}, {"PREM_PAID", 500}, {"EMP_PREM", 60}, {"NET_PREM", 400}}},
    {"PPER_INS", {{"SELF", "Self"}, {"COMPANY", "Shield"}, {"PREM_PAID", 90}}},
};

// The medical policy is Joint, so a person's answers are halves: 500 paid gives 250, the
// employer's 60 gives 30, and both together 280.
const std::vector<BoxCase> kBoxes{
    BOX(SumHomeLoanInterest, 1200, 0),
    BOX(SumHomeLoanInterestWithTrs, 1000, 0),
    BOX(SumHomeLoanInterestWithoutTrs, 200, 0),
    BOX(SumLoanInterestWithoutTrs, 0, 0),
    BOX(SumHomeLoanAmount, 2000, 0),
    BOX(CountHomeLoans, 2, 0),
    BOX(CountHomeLoansWithoutTrs, 1, 0),
    BOX(GetHomeLoanDate, "02/01/1999", ""),
    BOX(GetHomeLoanDateWithoutTrs, "04/03/2004", ""),
    BOX(GetHomeLoanAccountNumber, "11", ""),
    BOX(GetHomeLoanAccountNumberWithoutTrs, "22", ""),
    BOX(GetHomeLoanLenderName, "Bank", ""),
    BOX(GetHomeLoanLenderNameWithoutTrs, "Society", ""),
    BOX(IsFirstTimeBuyer, true, false),
    BOX(IsFirstTimeBuyerWithoutTrs, false),
    BOX(IsJointHomeLoan, true, false),
    BOX(IsJointHomeLoanWithoutTrs, false),
    BOX(GetLoanAccountHolders, ""),
    BOX(HasPreferentialLoan, false, true),
    BOX(HasPreferentialLoanWithoutTrs, false),
    BOX(GetBridgingLoanDate, "04/03/2004", ""),
    BOX(SumBridgingLoanInterestPaid, 200, 0),
    BOX(SumBusinessInvestmentLoanInterest, 0, 40),
    BOX(SumBusinessInvestmentLoanAmount, 0, 400),
    BOX(CountBusinessInvestmentLoans, 0, 1),
    BOX(GetBusinessInvestmentLoanDate, "", "06/05/2003"),
    BOX(GetBusinessInvestmentLenderName, "", "Fund"),
    BOX(GetBusinessInvestmentLenderAddress, "", "1 Quay Cork"),
    BOX(GetMedicalInsurerName, "BUPA"),
    BOX(SumMedicalInsuranceNetPremiums, 200),
    BOX(SumMedicalInsurancePremiumsPaid, 250),
    BOX(SumMedicalInsuranceEmployerPremiums, 30),
    BOX(SumMedicalInsurancePremiumsIncludingEmployer, 280),
    BOX(SumPermanentHealthInsurancePremiums, 90, 0),
};

struct LoanBoxes : BoxFixture {};

TEST_F(LoanBoxes, TellWhatEachPersonPays) {
  Open(kRows);
  Expect(kBoxes);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(LoanBoxes, ReferToTheScheduleForSeveralHealthPolicies) {
  const std::pair<QString, Row> policy{"PPER_INS", {{"SELF", "Self"}, {"COMPANY", "Shield"}}};
  Open({policy});
  EXPECT_EQ(GetPermanentHealthInsurer(flags, "SELF"), "Shield");
  EXPECT_EQ(GetPermanentHealthInsurer(flags, "SPOUSE"), "");
  EXPECT_FALSE(flags.HealthInsurance);
  // The policy of the first Open is still there, so the same call now makes two. HealthInsurance
  // has to be checked as false before this point.
  Open({policy});
  EXPECT_EQ(GetPermanentHealthInsurer(flags, "SELF"), "Various");
  EXPECT_TRUE(flags.HealthInsurance);
  taxYear = "2001";
  Open({policy, policy});
  EXPECT_EQ(GetPermanentHealthInsurer(flags, "SELF"), "See attached Schedule 11.15");
}

}  // namespace
