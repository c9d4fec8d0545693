/*
 * Lays out pay, expenses, social welfare and the foreign earnings deduction of each person. The
 * panels hand over functions that take a person; the helpers here supply those that need a filter
 * or a lookup across queries. Social welfare is read from P_SALPENQuery, the deduction from
 * FE_DEDQuery and its stays from FEDEDAYSQuery. In these panels income in Fmt::BlankCut stands
 * against deductions in Fmt::BlankRaised.
 */
#include "returnforms/panels/employments.h"

#include "facts/employments.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/pension_boxes.h"

namespace {

double OtherSocialWelfare(Who who) { return SumByOwnerFiltered("GROSS", P_SALPENQuery, IsOtherSocialWelfare, who); }

int CountDeductions(Who who) { return CountByOwner(FE_DEDQuery, who); }

/// Where the person worked abroad; "" when no stay is on file. Stays know their deduction only by its RECID.
QString PlaceOfWork(Who who) {
  if (CountDeductions(who) > 1) return "Various";
  const QString key = LookupFieldByOwner(who, FE_DEDQuery, "RECID");
  // Without this, an empty key would match any stay whose own RECID is empty.
  if (key.isEmpty()) return "";
  // The stays are asked for with "BOTH" because the key has already narrowed them to this person's
  // deduction.
  return GetOnlyText(
      "LOCATION", FEDEDAYSQuery, [&](const Row& stay) { return stay.Text("RECID") == key; }, "BOTH", "Various");
}

}  // namespace

BoxPanel LumpSums() {
  return {.heading = "Lump sums and other payments from an employment",
          .boxes = {{"Amount received", "P3_18_PAYS", "P3_18PAYSP", Fmt::BlankCut, SumEmploymentOtherPayments},
                    {"Kind of payment", "P3_18NAT_S", "P3_18NATSP", Stands::Left, GetEmploymentOtherPaymentType},
                    {"Amount chargeable to tax", "FR25", "FR26", Fmt::BlankCut, SumEmploymentPaymentsChargeable}}};
}

BoxPanel EmploymentExpenses() {
  // EMPLOY1S is the client's field and EMPLOY2S the spouse's, not a first and second employer.
  // They name the employer in 2002 and the kind of expenses from 2003 on; employers come back in
  // 2005 with fields of their own. The total repeats the functions of the three amounts, so a new
  // deduction has to be added in both places.
  return {.heading = "Claimed against income from employments",
          .boxes = {OnlyIn(2002, {"Employer", "EMPLOY1S", "EMPLOY2S", Stands::Left, GetEmploymentExpenseEmployer}),
                    {"Kind of expenses", "EMPLOY1S", "EMPLOY2S", Stands::Left, GetEmploymentExpenseDescription, 2003},
                    {"Employers", "EMP_NAME", "EMP_NAME_SP", Stands::Left, GetEmploymentExpenseEmployers, 2005},
                    {"Expenses", "P419EXP_S", "P419EXP_SP", Fmt::BlankRaised, SumEmploymentExpensesPaid},
                    {"Capital allowances", "P419CAP_S", "P419CAP_SP", Fmt::BlankRaised,
                     SumEmploymentCapitalAllowancesClaimed},
                    {"Pension contributions not deducted by the employer", "P419SUP_S", "P419SUP_SP", Fmt::BlankRaised,
                     SumPensionPremiumsNotDeductedByEmployer},
                    {"Total", "FR27", "FR28", Fmt::BlankRaised,
                     TotalOf{{SumEmploymentExpensesPaid, SumEmploymentCapitalAllowancesClaimed,
                              SumPensionPremiumsNotDeductedByEmployer}}}}};
}

BoxPanel SocialWelfare() {
  // The kind is looked up with the same filter that the amount uses; with another one the words
  // could describe payments that aren't in the sum.
  return {.heading = "Social welfare",
          .boxes = {{"Disability and unemployment benefit", "FR17", "FR18", Fmt::BlankCut,
                     SumSocialWelfareDisabilityUnemploymentBenefit},
                    {"Carer's income", "FR17_A", "FR18_A", Fmt::BlankCut, SumSocialWelfareCarersIncome},
                    {"Other payments", "FR15", "FR16", Fmt::BlankCut, OtherSocialWelfare},
                    OnlyIf(OtherSocialWelfare, {"Kind of the other payments", "FR31", "FR32", Stands::Left,
                                                KindOfSocialWelfare(IsOtherSocialWelfare)})}};
}

// The filter is copied into the function, which is run after this call has ended.
BoxFigure KindOfSocialWelfare(const Condition& filter) {
  return [filter](Who who) { return GetOnlyText("SUBCATEG", P_SALPENQuery, filter, who, "Benefits"); };
}

BoxPanel SocialWelfarePensions() {
  // Fills the same fields as SocialWelfare, but FR15 and FR16 hold the pensions and benefits here,
  // not the other payments.
  return {
      .heading = "Social welfare",
      .boxes = {{"Pensions and benefits received", "FR15", "FR16", Fmt::None2, SumSocialWelfarePensionPaymentAmount},
                OnlyIf(SumSocialWelfarePensionPaymentAmount,
                       {"Kind of payment", "FR31", "FR32", Stands::Left, KindOfSocialWelfare(IsSocialWelfarePayment)}),
                {"Taxable part of disability and unemployment benefit", "FR17", "FR18", Fmt::None2,
                 SumSocialWelfareDisabilityUnemploymentBenefit}}};
}

BoxPanel ForeignEarningsDeduction() {
  // The count is tested twice. One deduction gives its employer and two give "Various", but none
  // would also fall to "Various" if the outer condition didn't leave the box out.
  return {.heading = "Foreign earnings deduction",
          .boxes = {OnlyIf(CountDeductions,
                           {"Employer", "EMPLOYS", "EMPLOYSP", Stands::Left,
                            Either(IsOne(CountDeductions), TextOf(FE_DEDQuery, "EMPLOYER"), Always("Various"))}),
                    OnlyIf(PlaceOfWork, {"Place of work abroad", "LOCATS", "LOCATSP", Stands::Left, PlaceOfWork}),
                    {"Qualifying days", "QUALDAYS", "QUALDAYSP", Fmt::General, SumOf(FE_DEDQuery, "NOQUALDAYS")},
                    {"Deduction claimed", "FEDS", "FEDSP", Fmt::None2, CalcForeignEarningsDeductionForPerson}}};
}

BoxPanel PayOutsidePaye() {
  // The count and the lookup of the name have to cover the same employments and pensions, or the
  // name wouldn't fit the number of payers.
  return {.heading = "Employments and pensions not subject to PAYE",
          .boxes = {OneOrMany("Employer or payer", "P_16DESC", "P_16DESCSP", CountNonPayeEmploymentsAndPensions,
                              GetNonPayeEmploymentOrPensionEmployer),
                    {"Gross income", "FR22", "FR23", Fmt::None2, SumNonPayeEmploymentAndPensionGross}}};
}

BoxPanel TaxOnPay() {
  // The spouse's field is FR24, not FR22: FR22 and FR23 belong to the gross income in
  // PayOutsidePaye.
  return {.heading = "Tax deducted",
          .boxes = {{"From all employments and pensions", "FR21", "FR24", Fmt::None2, SumEmploymentTax}}};
}
