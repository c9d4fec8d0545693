/*
 * Supplies the figures and texts for loans, medical insurance and permanent health insurance, each
 * from its own table. Loans of all kinds share one table, so conditions pick out the kind and,
 * where it matters, whether relief was given at source; Count, Sum and First then apply them to
 * one owner's rows. A sum, count and date built on the same condition therefore describe the same
 * loans. GetPermanentHealthInsurer alone also writes something: a flag for the caller.
 */
#include "returnforms/core/loan_boxes.h"

#include "facts/reliefs.h"

namespace {

// The year is read when a row is tested, not when the constants below are built, so they stay
// right after another year is loaded.
bool HasTrs(const Row& loan) { return IsRelievedAtSource(loan, ReturnYear()); }
// With the next condition this splits the home loans without overlap: interest of 600 with relief
// at source and 400 without makes up the 1000 of SumHomeLoanInterest.
const Condition kHomeWithTrs = AllOf(IsHomeLoan, HasTrs);
const Condition kHomeWithoutTrs = AllOf(IsHomeLoan, Not(HasTrs));
const Condition kBridgingWithoutTrs = AllOf(IsBridgingLoan, Not(HasTrs));

int Count(const Condition& filter, Who who) { return CountByOwnerFiltered(P_BRIDGEQuery, who, filter); }
double Sum(const char* column, const Condition& filter, Who who) {
  return SumByOwnerFiltered(column, P_BRIDGEQuery, filter, who);
}
// Gives one loan's value even where several match. Fields meant to describe the same loan must be
// looked up with the same condition.
QString First(const char* column, const Condition& filter, Who who) {
  return LookupFieldByFilterAndOwner(P_BRIDGEQuery, column, filter, who);
}

}  // namespace

double SumHomeLoanInterest(Who who) { return Sum("INT_PAID", IsHomeLoan, who); }
double SumHomeLoanInterestWithTrs(Who who) { return Sum("INT_PAID", kHomeWithTrs, who); }
double SumHomeLoanInterestWithoutTrs(Who who) { return Sum("INT_PAID", kHomeWithoutTrs, who); }
// Of 700 interest without relief at source, 200 of it on bridging loans, this gives 500;
// SumBridgingLoanInterestPaid has the other 200. On a form with both boxes,
// SumHomeLoanInterestWithoutTrs would declare the 200 twice.
double SumLoanInterestWithoutTrs(Who who) { return Sum("INT_PAID", AllOf(kHomeWithoutTrs, Not(IsBridgingLoan)), who); }
double SumHomeLoanAmount(Who who) { return Sum("AMOUNT", kHomeWithoutTrs, who); }
int CountHomeLoans(Who who) { return Count(IsHomeLoan, who); }
int CountHomeLoansWithoutTrs(Who who) { return Count(kHomeWithoutTrs, who); }
QString GetHomeLoanDate(Who who) { return First("TAKEN", IsHomeLoan, who); }
QString GetHomeLoanDateWithoutTrs(Who who) { return First("TAKEN", kHomeWithoutTrs, who); }
QString GetHomeLoanAccountNumber(Who who) { return First("L_AC_NO", IsHomeLoan, who); }
QString GetHomeLoanAccountNumberWithoutTrs(Who who) { return First("L_AC_NO", kHomeWithoutTrs, who); }
QString GetHomeLoanLenderName(Who who) { return First("LEND_NAM", IsHomeLoan, who); }
QString GetHomeLoanLenderNameWithoutTrs(Who who) { return First("LEND_NAM", kHomeWithoutTrs, who); }
// Speaks for the one loan that First finds. Only a capital "Y" counts as yes, so a blank field
// means no.
bool IsFirstTimeBuyer(Who who) { return First("FIRST", IsHomeLoan, who) == "Y"; }
bool IsFirstTimeBuyerWithoutTrs(Who who) { return First("FIRST", kHomeWithoutTrs, who) == "Y"; }
bool IsJointHomeLoan(Who who) { return First("JOINT", IsHomeLoan, who) == "Y"; }
bool IsJointHomeLoanWithoutTrs(Who who) { return First("JOINT", kHomeWithoutTrs, who) == "Y"; }
QString GetLoanAccountHolders(Who who) { return First("NOACCS", kHomeWithoutTrs, who); }
// Counts across all matching loans, so one employer's loan is enough, unlike the yes or no fields
// above that look at a single loan.
bool HasPreferentialLoanWithoutTrs(Who who) { return Count(AllOf(IsEmployersLoan, kHomeWithoutTrs), who) > 0; }

QString GetBridgingLoanDate(Who who) { return First("TAKEN", kBridgingWithoutTrs, who); }
double SumBridgingLoanInterestPaid(Who who) { return Sum("INT_PAID", kBridgingWithoutTrs, who); }

// Relief at source plays no part in the conditions for these loans.
double SumBusinessInvestmentLoanInterest(Who who) { return Sum("INT_PAID", IsBusinessInvestmentLoan, who); }
double SumBusinessInvestmentLoanAmount(Who who) { return Sum("AMOUNT", IsBusinessInvestmentLoan, who); }
int CountBusinessInvestmentLoans(Who who) { return Count(IsBusinessInvestmentLoan, who); }
QString GetBusinessInvestmentLoanDate(Who who) { return First("TAKEN", IsBusinessInvestmentLoan, who); }
bool HasPreferentialLoan(Who who) { return Count(AllOf(IsEmployersLoan, IsBusinessInvestmentLoan), who) > 0; }
QString GetBusinessInvestmentLenderName(Who who) { return First("LEND_NAM", IsBusinessInvestmentLoan, who); }
QString GetBusinessInvestmentLenderAddress(Who who) {
  // All three lines use the condition of GetBusinessInvestmentLenderName, to keep the address with
  // the name.
  return JoinLines({First("LEND_AD1", IsBusinessInvestmentLoan, who), First("LEND_AD2", IsBusinessInvestmentLoan, who),
                    First("LEND_AD3", IsBusinessInvestmentLoan, who)});
}

QString GetMedicalInsurerName(Who who) { return LookupFieldByOwner(who, PMEDICALQuery, "COMP_NAME"); }
double SumMedicalInsuranceNetPremiums(Who who) { return SumByOwner("NET_PREM", PMEDICALQuery, who); }
double SumMedicalInsurancePremiumsPaid(Who who) { return SumByOwner("PREM_PAID", PMEDICALQuery, who); }
double SumMedicalInsuranceEmployerPremiums(Who who) { return SumByOwner("EMP_PREM", PMEDICALQuery, who); }
// Adds the employer's share to what was paid, so 800 and 200 give 1000; the net premium is a
// separate column and isn't used.
double SumMedicalInsurancePremiumsIncludingEmployer(Who who) {
  return SumMedicalInsurancePremiumsPaid(who) + SumMedicalInsuranceEmployerPremiums(who);
}
double SumPermanentHealthInsurancePremiums(Who who) { return SumByOwner("PREM_PAID", PPER_INSQuery, who); }
QString GetPermanentHealthInsurer(TF11ScheduleFlags& flags, Who who) {
  // The flag is only ever set here, never cleared, so the caller must start with it unset. One
  // policy or none leaves it as it was.
  if (CountByOwner(PPER_INSQuery, who) > 1) flags.HealthInsurance = true;
  return GetOnlyText("COMPANY", PPER_INSQuery, {}, who,
                     ReturnParam.TaxYear == "2001" ? "See attached Schedule 11.15" : "Various");
}
