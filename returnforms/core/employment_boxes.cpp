/*
 * Answers the questions of a return about employments, pensions, social welfare payments and
 * directorships, for a person or a couple. The rows of P_SALPENQuery hold all of these, and a
 * condition picks the kind; Count, Sum, First and EmployersList apply it to that query. The
 * functions of one group share a condition, so that the number, the amounts and the names in
 * neighbouring boxes speak of the same rows. Expenses, capital allowances and part of the PAYE
 * allowance come from other queries.
 */
#include "returnforms/core/employment_boxes.h"

#include "computation/allowances.h"
#include "facts/children.h"
#include "facts/employments.h"

namespace {

int Count(const Condition& filter, Who who) { return CountByOwnerFiltered(P_SALPENQuery, who, filter); }
double Sum(const char* column, const Condition& filter, Who who) {
  return SumByOwnerFiltered(column, P_SALPENQuery, filter, who);
}
// One row's text, even where several rows meet the condition. Callers that must show there are
// more use GetOnlyText, EmployersList or a count beside it.
QString First(const char* column, const Condition& filter, Who who) {
  return LookupFieldByFilterAndOwner(P_SALPENQuery, column, filter, who);
}
QString EmployersList(const Condition& filter, Who who) {
  return JoinFieldByFilterAndOwner("EMPLOY", P_SALPENQuery, filter, ", ", who);
}

/// The early farm retirement pension has a box of its own from 2003 on.
Condition OtherPensions() { return ReturnYear() < 2003 ? IsPensionUnderPaye : IsOtherPayePension; }

}  // namespace

int CountPayeEmployments(Who who) { return Count(IsPayUnderPaye, who); }
double SumPayeEmploymentGross(Who who) { return Sum("GROSS", IsPayUnderPaye, who); }
double SumPayeEmploymentTax(Who who) { return Sum("TAX", IsPayUnderPaye, who); }
QString GetPayeEmployer(Who who) { return First("EMPLOY", IsPayUnderPaye, who); }
QString GetPayeEmployersList(Who who) { return EmployersList(IsPayUnderPaye, who); }
QString GetPayeEmployerNumber(Who who) { return First("EMPREG", IsPayUnderPaye, who); }
QString GetPayeEmployerAddress(Who who) { return First("ADDRESS", IsPayUnderPaye, who); }
QString GetPayeEmploymentDescription(Who who) { return First("DESC", IsPayUnderPaye, who); }
QString GetPayeEmploymentRelName(Who who) { return First("REL_NAME", IsPayUnderPaye, who); }

int CountNonPayeEmployments(Who who) { return Count(IsPayWithoutPaye, who); }
double SumNonPayeEmploymentGross(Who who) { return Sum("GROSS", IsPayWithoutPaye, who); }
QString GetNonPayeEmployer(Who who) { return First("EMPLOY", IsPayWithoutPaye, who); }
QString GetNonPayeEmployersList(Who who) { return EmployersList(IsPayWithoutPaye, who); }
int CountNonPayePensions(Who who) { return Count(IsPensionWithoutPaye, who); }
double SumNonPayePensionGross(Who who) { return Sum("GROSS", IsPensionWithoutPaye, who); }
QString GetNonPayePensionPayer(Who who) { return First("EMPLOY", IsPensionWithoutPaye, who); }
// Pay and pensions under a single condition, for boxes that don't keep them apart.
int CountNonPayeEmploymentsAndPensions(Who who) { return Count(IsOutsidePaye, who); }
double SumNonPayeEmploymentAndPensionGross(Who who) { return Sum("GROSS", IsOutsidePaye, who); }
QString GetNonPayeEmploymentOrPensionEmployer(Who who) { return First("EMPLOY", IsOutsidePaye, who); }

int CountPublicSectorEmployments(Who who) { return Count(IsPublicSectorPay, who); }
double SumPublicSectorEmploymentGross(Who who) { return Sum("GROSS", IsPublicSectorPay, who); }
QString GetPublicSectorEmployer(Who who) { return First("EMPLOY", IsPublicSectorPay, who); }

int CountOtherPayePensions(Who who) { return Count(OtherPensions(), who); }
double SumOtherPayePensionGross(Who who) { return Sum("GROSS", OtherPensions(), who); }
double SumOtherPayePensionTax(Who who) { return Sum("TAX", OtherPensions(), who); }
QString GetOtherPayePensionPayer(Who who) { return First("EMPLOY", OtherPensions(), who); }
QString GetOtherPayePensionEmployerNumber(Who who) { return First("EMPREG", OtherPensions(), who); }
QString GetOtherPayePensionAddress(Who who) { return First("ADDRESS", OtherPensions(), who); }

double SumSocialWelfarePensionGross(Who who) { return Sum("GROSS", IsSocialWelfarePayment, who); }
// The same rows as the gross sum above, but from another column.
double SumSocialWelfarePensionPaymentAmount(Who who) { return Sum("PAY_AMOUNT", IsSocialWelfarePayment, who); }
double SumSocialWelfareDisabilityUnemploymentBenefit(Who who) {
  return Sum("GROSS", IsDisabilityOrUnemploymentBenefit, who);
}
// Start and end are looked up by the same condition, so that they belong to one benefit.
QString GetSocialWelfareBenefitStartDate(Who who) { return First("DATE_S", IsDisabilityOrUnemploymentBenefit, who); }
QString GetSocialWelfareBenefitEndDate(Who who) { return First("DATE_E", IsDisabilityOrUnemploymentBenefit, who); }
double SumSocialWelfareCarersIncome(Who who) { return Sum("GROSS", IsCarersIncome, who); }
// Not tied to a year here, unlike OtherPensions; the box that uses it has to set its years.
double SumEarlyFarmRetirementPensionGross(Who who) { return Sum("GROSS", IsFarmRetirementPension, who); }

// Without a condition, so pensions and social welfare payments count as well, and their tax is in
// the sum below.
int CountEmploymentsOfPerson(Who who) { return CountByOwner(P_SALPENQuery, who); }
double SumEmploymentTax(Who who) { return SumByOwner("TAX", P_SALPENQuery, who); }

double SumEmploymentPaymentsChargeable(Who who) { return SumByOwner("REC_AMT", P_SALPENQuery, who); }
double SumTopSlicingRelief(Who who) { return Sum("TSR", IsScheduleEIncome, who); }
double SumEmploymentOtherPayments(Who who) { return Sum("PAY_AMT", HasLumpSum, who); }
// The type is that of one lump sum, while the employer below turns to "Various" for several.
QString GetEmploymentOtherPaymentType(Who who) { return First("PAY_TYPE", HasLumpSum, who); }
QString GetEmploymentOtherPaymentEmployer(Who who) {
  return GetOnlyText("EMPLOY", P_SALPENQuery, HasLumpSum, who, "Various");
}

QString GetJobAssistEmployer(Who who) { return First("EMPLOY", ClaimsJobAssist, who); }
QString GetRevenueJobAssistYear(Who who) { return First("RJA_YEAR", ClaimsJobAssist, who); }

double CalcRevenueJobAssistAllowance(Who who) {
  // The children are counted for the client's year, so the number is the same whoever is asked
  // for.
  return CalcJobAssist(P_SALPENQuery, ReturnParam.AllSched, CountChildren(ReturnParam.TheClientYear()), who);
}

int CountDirectorships(Who who) { return Count(IsDirectorship, who); }
QString GetFirstDirectorShareholding(Who who) { return First("SHARE", IsDirectorship, who); }

// Has an effect beside its result: with more than one directorship between the couple it sets
// flags.Employments, as the text then points to the schedule. The flag is never cleared here, so
// the order in which boxes are filled doesn't matter to it.
QString GetDirectorshipEmployer(TF11ScheduleFlags& flags) {
  if (CountDirectorships("BOTH") > 1) flags.Employments = true;
  return GetOnlyText("EMPLOY", P_SALPENQuery, IsDirectorship, "BOTH", "See attached Schedule 11.10");
}

QString GetDirectorShareholdingOver15Percent(Who who) {
  const QString share = First("SHARE", IsProprietaryDirectorship, who);
  // "None" stands for no such directorship and also for one whose share was left empty.
  return share.isEmpty() ? "None" : share;
}

int CountDirectorshipsOver15Percent(Who who) {
  // Joint ones are taken off the person's count: 3 directorships, of which 1 is joint, give 2.
  return Count(IsProprietaryDirectorship, who) - Count(IsProprietaryDirectorship, "JOINT");
}

bool TickPayeAllowance(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  const bool isSelf = who == "SELF";
  // Who is marked as not under PAYE gets no tick, whatever the amounts and rows below say. Nor
  // does "BOTH", as the tick belongs to one person.
  if (isSelf ? status.NOT_PAYES : who != "SPOUSE" || status.NOT_PAYESP) return false;
  // Any one will do: an allowance above 0 in the status record, or a row marked "Y" in either
  // query.
  return (isSelf ? status.TPALL : status.SPALL) > 0 || CountByOwnerFiltered(P_EMPLOYQuery, who, "PALL = 'Y'") ||
         CountByOwnerFiltered(P_OC_EMPQuery, who, "PALL = 'Y'");
}

double SumEmploymentExpensesPaid(Who who) { return SumByOwner("EXP_PAID", PEXPENSEQuery, who); }
QString GetEmploymentExpenseEmployer(Who who) { return GetOnlyText("EMPLOY", PEXPENSEQuery, {}, who); }
QString GetEmploymentExpenseDescription(Who who) { return GetOnlyText("DESCRIPT", PEXPENSEQuery, {}, who); }
QString GetEmploymentExpenseEmployers(Who who) {
  // Counts rows of expenses: up to 3 are listed with commas between them, and from 4 on the box
  // says "Multiple".
  return CountByOwner(PEXPENSEQuery, who) > 3 ? "Multiple" : JoinFieldByOwner("EMPLOY", PEXPENSEQuery, who, ", ");
}
double SumEmploymentCapitalAllowancesClaimed(Who who) { return SumByOwner("ALL_CLAMED", P_CAPALLQuery, who); }
