#include "returnforms/core/employment_boxes.h"

#include "common/family.h"

namespace {

constexpr char kPaye[] = "CATEG = 'Employment - Subject to PAYE tax'";
constexpr char kNonPayeEmployment[] = "CATEG = 'Employment (Non - PAYE)'";
constexpr char kNonPayePension[] = "CATEG = 'Pension (Non - PAYE)'";
constexpr char kNonPaye[] = "CATEG = 'Employment (Non - PAYE)' or CATEG = 'Pension (Non - PAYE)'";
constexpr char kPublicSector[] = "CATEG = 'Public Sector Employment'";
constexpr char kOtherPayePension[] = "CATEG = 'Other Pension (Subject to PAYE Tax)'";
constexpr char kSocialWelfare[] = "CATEG = 'Social Welfare Pension'";
constexpr char kDisabilityOrUnemployment[] =
    "CATEG = 'Social Welfare Pension' and (SUBCATEG = 'Disability Benefit' or SUBCATEG = 'Unemployment Benefit')";
constexpr char kCarersIncome[] = "CATEG = 'Social Welfare Pension' and SUBCATEG = 'Carers Income'";
constexpr char kEarlyFarmRetirement[] = "CATEG = 'Early Farm Retirement Pension'";
constexpr char kOtherPayment[] = "OTH_PAY = 'Y'";
constexpr char kDirectorship[] = "DIRECTOR = 'Y'";
constexpr char kDirectorshipOver15Percent[] = "DIRECTOR = 'Y' and SHARE > 15";
constexpr char kJobAssist[] = "RJA = 'Y'";

int Count(const char* filter, Who who) { return CountByOwnerFiltered(P_SALPENQuery, who, filter); }
double Sum(const char* column, const char* filter, Who who) {
  return SumByOwnerFiltered(column, P_SALPENQuery, filter, who);
}
QString First(const char* column, const char* filter, Who who) {
  return LookupFieldByFilterAndOwner(P_SALPENQuery, column, filter, who);
}
QString EmployersList(const char* filter, Who who) {
  return JoinFieldByFilterAndOwner("EMPLOY", P_SALPENQuery, filter, ", ", who);
}

}  // namespace

int CountPayeEmployments(Who who) { return Count(kPaye, who); }
double SumPayeEmploymentGross(Who who) { return Sum("GROSS", kPaye, who); }
double SumPayeEmploymentTax(Who who) { return Sum("TAX", kPaye, who); }
QString GetPayeEmployer(Who who) { return First("EMPLOY", kPaye, who); }
QString GetPayeEmployersList(Who who) { return EmployersList(kPaye, who); }
QString GetPayeEmployerNumber(Who who) { return First("EMPREG", kPaye, who); }
QString GetPayeEmployerAddress(Who who) { return First("ADDRESS", kPaye, who); }
QString GetPayeEmploymentDescription(Who who) { return First("DESC", kPaye, who); }
QString GetPayeEmploymentRelName(Who who) { return First("REL_NAME", kPaye, who); }

int CountNonPayeEmployments(Who who) { return Count(kNonPayeEmployment, who); }
double SumNonPayeEmploymentGross(Who who) { return Sum("GROSS", kNonPayeEmployment, who); }
QString GetNonPayeEmployer(Who who) { return First("EMPLOY", kNonPayeEmployment, who); }
QString GetNonPayeEmployersList(Who who) { return EmployersList(kNonPayeEmployment, who); }
int CountNonPayePensions(Who who) { return Count(kNonPayePension, who); }
double SumNonPayePensionGross(Who who) { return Sum("GROSS", kNonPayePension, who); }
QString GetNonPayePensionPayer(Who who) { return First("EMPLOY", kNonPayePension, who); }
int CountNonPayeEmploymentsAndPensions(Who who) { return Count(kNonPaye, who); }
double SumNonPayeEmploymentAndPensionGross(Who who) { return Sum("GROSS", kNonPaye, who); }
QString GetNonPayeEmploymentOrPensionEmployer(Who who) { return First("EMPLOY", kNonPaye, who); }

int CountPublicSectorEmployments(Who who) { return Count(kPublicSector, who); }
double SumPublicSectorEmploymentGross(Who who) { return Sum("GROSS", kPublicSector, who); }
QString GetPublicSectorEmployer(Who who) { return First("EMPLOY", kPublicSector, who); }

int CountOtherPayePensions(Who who) { return Count(kOtherPayePension, who); }
double SumOtherPayePensionGross(Who who) { return Sum("GROSS", kOtherPayePension, who); }
double SumOtherPayePensionTax(Who who) { return Sum("TAX", kOtherPayePension, who); }
QString GetOtherPayePensionPayer(Who who) { return First("EMPLOY", kOtherPayePension, who); }
QString GetOtherPayePensionEmployerNumber(Who who) { return First("EMPREG", kOtherPayePension, who); }
QString GetOtherPayePensionAddress(Who who) { return First("ADDRESS", kOtherPayePension, who); }

double SumSocialWelfarePensionGross(Who who) { return Sum("GROSS", kSocialWelfare, who); }
double SumSocialWelfarePensionPaymentAmount(Who who) { return Sum("PAY_AMOUNT", kSocialWelfare, who); }
double SumSocialWelfareDisabilityUnemploymentBenefit(Who who) { return Sum("GROSS", kDisabilityOrUnemployment, who); }
QString GetSocialWelfareBenefitStartDate(Who who) { return First("DATE_S", kDisabilityOrUnemployment, who); }
QString GetSocialWelfareBenefitEndDate(Who who) { return First("DATE_E", kDisabilityOrUnemployment, who); }
double SumSocialWelfareCarersIncome(Who who) { return Sum("GROSS", kCarersIncome, who); }
double SumEarlyFarmRetirementPensionGross(Who who) { return Sum("GROSS", kEarlyFarmRetirement, who); }

int CountEmploymentsOfPerson(Who who) { return CountByOwner(P_SALPENQuery, who); }
double SumEmploymentTax(Who who) { return SumByOwner("TAX", P_SALPENQuery, who); }

double SumEmploymentPaymentsChargeable(Who who) { return SumByOwner("REC_AMT", P_SALPENQuery, who); }
double SumEmploymentOtherPayments(Who who) { return Sum("PAY_AMT", kOtherPayment, who); }
QString GetEmploymentOtherPaymentType(Who who) { return First("PAY_TYPE", kOtherPayment, who); }
QString GetEmploymentOtherPaymentEmployer(Who who) {
  return GetOnlyText("EMPLOY", P_SALPENQuery, kOtherPayment, who, "Various");
}

QString GetJobAssistEmployer(Who who) { return First("EMPLOY", kJobAssist, who); }
QString GetRevenueJobAssistYear(Who who) { return First("RJA_YEAR", kJobAssist, who); }

double CalcRevenueJobAssistAllowance(Who who) {
  const TAllSchedRec& rates = ReturnParam.AllSched;
  const bool bothClaim = Count(kJobAssist, "SELF") && Count(kJobAssist, "SPOUSE");
  const double children = CountChildren(ReturnParam.TheClientYear()) / (bothClaim ? 2.0 : 1.0);
  switch (GetRevenueJobAssistYear(who).toInt()) {
    case 1:
      return rates.RJA_YR1 + rates.RJA_YR1QC * children;
    case 2:
      return rates.RJA_YR2 + rates.RJA_YR2QC * children;
    case 3:
      return rates.RJA_YR3 + rates.RJA_YR3QC * children;
    default:
      return 0;
  }
}

int CountDirectorships(Who who) { return Count(kDirectorship, who); }
QString GetFirstDirectorShareholding(Who who) { return First("SHARE", kDirectorship, who); }

QString GetDirectorshipEmployer(TF11ScheduleFlags& flags) {
  if (CountDirectorships("BOTH") > 1) flags.Employments = true;
  return GetOnlyText("EMPLOY", P_SALPENQuery, kDirectorship, "BOTH", "See attached Schedule 11.10");
}

QString GetDirectorShareholdingOver15Percent(Who who) {
  const QString share = First("SHARE", kDirectorshipOver15Percent, who);
  return share.isEmpty() ? "None" : share;
}

int CountDirectorshipsOver15Percent(Who who) {
  return Count(kDirectorshipOver15Percent, who) - Count(kDirectorshipOver15Percent, "JOINT");
}

bool TickPayeAllowance(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  const bool isSelf = who == "SELF";
  if (isSelf ? status.NOT_PAYES : who != "SPOUSE" || status.NOT_PAYESP) return false;
  return (isSelf ? status.TPALL : status.SPALL) > 0 || CountByOwnerFiltered(P_EMPLOYQuery, who, "PALL = 'Y'") ||
         CountByOwnerFiltered(P_OC_EMPQuery, who, "PALL = 'Y'");
}

double SumEmploymentExpensesPaid(Who who) { return SumByOwner("EXP_PAID", PEXPENSEQuery, who); }
QString GetEmploymentExpenseEmployer(Who who) { return GetOnlyText("EMPLOY", PEXPENSEQuery, {}, who); }
QString GetEmploymentExpenseDescription(Who who) { return GetOnlyText("DESCRIPT", PEXPENSEQuery, {}, who); }
QString GetEmploymentExpenseEmployers(Who who) {
  return CountByOwner(PEXPENSEQuery, who) > 3 ? "Multiple" : JoinFieldByOwner("EMPLOY", PEXPENSEQuery, who, ", ");
}
double SumEmploymentCapitalAllowancesClaimed(Who who) { return SumByOwner("ALL_CLAMED", P_CAPALLQuery, who); }
