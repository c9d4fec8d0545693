#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for employments, pensions and social welfare payments (table P_SALPEN), and for what an employee spends on the
// work.

// Employments under PAYE
int CountPayeEmployments(Who who);
double SumPayeEmploymentGross(Who who);
double SumPayeEmploymentTax(Who who);
QString GetPayeEmployer(Who who);
QString GetPayeEmployersList(Who who);
QString GetPayeEmployerNumber(Who who);
QString GetPayeEmployerAddress(Who who);
QString GetPayeEmploymentDescription(Who who);
QString GetPayeEmploymentRelName(Who who);

// Employments and pensions from which no PAYE tax is taken, apart and together
int CountNonPayeEmployments(Who who);
double SumNonPayeEmploymentGross(Who who);
QString GetNonPayeEmployer(Who who);
QString GetNonPayeEmployersList(Who who);
int CountNonPayePensions(Who who);
double SumNonPayePensionGross(Who who);
QString GetNonPayePensionPayer(Who who);
int CountNonPayeEmploymentsAndPensions(Who who);
double SumNonPayeEmploymentAndPensionGross(Who who);
QString GetNonPayeEmploymentOrPensionEmployer(Who who);

// Public sector employments
int CountPublicSectorEmployments(Who who);
double SumPublicSectorEmploymentGross(Who who);
QString GetPublicSectorEmployer(Who who);
inline QString GetPublicSectorEmploymentEmployer(Who who) { return GetPublicSectorEmployer(who); }

// Other pensions under PAYE; up to 2002 with the early farm retirement pension
int CountOtherPayePensions(Who who);
double SumOtherPayePensionGross(Who who);
double SumOtherPayePensionTax(Who who);
QString GetOtherPayePensionPayer(Who who);
QString GetOtherPayePensionEmployerNumber(Who who);
QString GetOtherPayePensionAddress(Who who);

// Social welfare payments and the early farm retirement pension
double SumSocialWelfarePensionGross(Who who);
double SumSocialWelfarePensionPaymentAmount(Who who);
double SumSocialWelfareDisabilityUnemploymentBenefit(Who who);
QString GetSocialWelfareBenefitStartDate(Who who);
QString GetSocialWelfareBenefitEndDate(Who who);
double SumSocialWelfareCarersIncome(Who who);
inline double SumCarersIncome(Who who) { return SumSocialWelfareCarersIncome(who); }
double SumEarlyFarmRetirementPensionGross(Who who);

// All of these together
int CountEmploymentsOfPerson(Who who);
double SumEmploymentTax(Who who);

// Lump sums on taking up or leaving an employment
double SumEmploymentPaymentsChargeable(Who who);
double SumTopSlicingRelief(Who who);
double SumEmploymentOtherPayments(Who who);
QString GetEmploymentOtherPaymentType(Who who);
/// "Various" for several.
QString GetEmploymentOtherPaymentEmployer(Who who);

// Revenue Job Assist, for those who were out of work for long
QString GetJobAssistEmployer(Who who);
/// "1", "2" or "3": the year of the claim.
QString GetRevenueJobAssistYear(Who who);
/// A couple who both claim share the amount for their children.
double CalcRevenueJobAssistAllowance(Who who);

// Directorships
int CountDirectorships(Who who);
QString GetFirstDirectorShareholding(Who who);
/// The couple's company; for several a note, and the schedule goes with the return.
QString GetDirectorshipEmployer(TF11ScheduleFlags& flags);
/// The percentage held; "None" up to 15.
QString GetDirectorShareholdingOver15Percent(Who who);
/// Without those held jointly.
int CountDirectorshipsOver15Percent(Who who);

/// The person is entitled to the PAYE allowance, here or for an employment abroad.
bool TickPayeAllowance(Who who);

// Expenses and capital allowances of employees
double SumEmploymentExpensesPaid(Who who);
/// "Multiple" for several.
QString GetEmploymentExpenseEmployer(Who who);
QString GetEmploymentExpenseDescription(Who who);
/// Up to three employers by name.
QString GetEmploymentExpenseEmployers(Who who);
double SumEmploymentCapitalAllowancesClaimed(Who who);
