#include "returnforms/core/loan_boxes.h"

namespace {

constexpr char kHome[] = "TYPE <> 'I'";
constexpr char kHomeWithTrs[] = "TYPE <> 'I' and TRS_GRANT = 'Y'";
constexpr char kHomeWithoutTrs[] = "TYPE <> 'I' and TRS_GRANT <> 'Y'";
constexpr char kBridging[] = "TYPE = 'B'";
constexpr char kInvestment[] = "TYPE = 'I' and (CO_TYPE = 'PR' or CO_TYPE = 'PA')";

int Count(const char* filter, Who who) { return CountByOwnerFiltered(P_BRIDGEQuery, who, filter); }
double Sum(const char* column, const char* filter, Who who) {
  return SumByOwnerFiltered(column, P_BRIDGEQuery, filter, who);
}
QString First(const char* column, const char* filter, Who who) {
  return LookupFieldByFilterAndOwner(P_BRIDGEQuery, column, filter, who);
}

}  // namespace

double SumHomeLoanInterest(Who who) { return Sum("INT_PAID", kHome, who); }
double SumHomeLoanInterestWithTrs(Who who) { return Sum("INT_PAID", kHomeWithTrs, who); }
double SumHomeLoanInterestWithoutTrs(Who who) { return Sum("INT_PAID", kHomeWithoutTrs, who); }
double SumLoanInterestWithoutTrs(Who who) { return Sum("INT_PAID", "TRS_GRANT = 'N'", who); }
double SumHomeLoanAmount(Who who) { return Sum("AMOUNT", kHome, who); }
int CountHomeLoans(Who who) { return Count(kHome, who); }
int CountHomeLoansWithoutTrs(Who who) { return Count(kHomeWithoutTrs, who); }
QString GetHomeLoanDate(Who who) { return First("TAKEN", kHome, who); }
QString GetHomeLoanDateWithoutTrs(Who who) { return First("TAKEN", kHomeWithoutTrs, who); }
QString GetHomeLoanAccountNumber(Who who) { return First("L_AC_NO", kHome, who); }
QString GetHomeLoanAccountNumberWithoutTrs(Who who) { return First("L_AC_NO", kHomeWithoutTrs, who); }
QString GetHomeLoanLenderName(Who who) { return First("LEND_NAM", kHome, who); }
QString GetHomeLoanLenderNameWithoutTrs(Who who) { return First("LEND_NAM", kHomeWithoutTrs, who); }
bool IsFirstTimeBuyer(Who who) { return First("FIRST", kHome, who) == "Y"; }
bool IsFirstTimeBuyerWithoutTrs(Who who) { return First("FIRST", kHomeWithoutTrs, who) == "Y"; }
bool IsJointHomeLoan(Who who) { return First("JOINT", kHome, who) == "Y"; }
bool IsJointHomeLoanWithoutTrs(Who who) { return First("JOINT", kHomeWithoutTrs, who) == "Y"; }
QString GetLoanAccountHolders(Who who) { return LookupFieldByOwner(who, P_BRIDGEQuery, "NOACCS"); }
bool HasPreferentialLoan(Who who) { return Count("PRELOAN = 'Y'", who) > 0; }
bool HasPreferentialLoanWithoutTrs(Who who) { return Count("PRELOAN = 'Y' and TRS_GRANT <> 'Y'", who) > 0; }

QString GetBridgingLoanDate(Who who) { return First("TAKEN", kBridging, who); }
double SumBridgingLoanInterestPaid(Who who) { return Sum("INT_PAID", kBridging, who); }

double SumBusinessInvestmentLoanInterest(Who who) { return Sum("INT_PAID", kInvestment, who); }
double SumBusinessInvestmentLoanAmount(Who who) { return Sum("AMOUNT", kInvestment, who); }
int CountBusinessInvestmentLoans(Who who) { return Count(kInvestment, who); }
QString GetBusinessInvestmentLoanDate(Who who) { return First("TAKEN", kInvestment, who); }
QString GetBusinessInvestmentLenderName(Who who) { return First("LEND_NAM", kInvestment, who); }
QString GetBusinessInvestmentLenderAddress(Who who) {
  return JoinLines(
      {First("LEND_AD1", kInvestment, who), First("LEND_AD2", kInvestment, who), First("LEND_AD3", kInvestment, who)});
}

QString GetMedicalInsurerName(Who who) { return LookupFieldByOwner(who, PMEDICALQuery, "COMP_NAME"); }
double SumMedicalInsuranceNetPremiums(Who who) { return SumByOwner("NET_PREM", PMEDICALQuery, who); }
double SumMedicalInsurancePremiumsPaid(Who who) { return SumByOwner("PREM_PAID", PMEDICALQuery, who); }
double SumMedicalInsuranceEmployerPremiums(Who who) { return SumByOwner("EMP_PREM", PMEDICALQuery, who); }
double SumMedicalInsurancePremiumsIncludingEmployer(Who who) {
  return SumMedicalInsurancePremiumsPaid(who) + SumMedicalInsuranceEmployerPremiums(who);
}
double SumPermanentHealthInsurancePremiums(Who who) { return SumByOwner("PREM_PAID", PPER_INSQuery, who); }
QString GetPermanentHealthInsurer(TF11ScheduleFlags& flags, Who who) {
  if (CountByOwner(PPER_INSQuery, who) > 1) flags.HealthInsurance = true;
  return GetOnlyText("COMPANY", PPER_INSQuery, {}, who,
                     ReturnParam.TaxYear == "2001" ? "See attached Schedule 11.15" : "Various");
}
