#include "returnforms/panels/employments.h"

#include "facts/employments.h"
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/pension_boxes.h"

namespace {

double OtherSocialWelfare(Who who) { return SumByOwnerFiltered("GROSS", P_SALPENQuery, IsOtherSocialWelfare, who); }

}  // namespace

BoxPanel LumpSums() {
  return {.heading = "Lump sums and other payments from an employment",
          .boxes = {{"Amount received", "P3_18_PAYS", "P3_18PAYSP", Fmt::Blank2, SumEmploymentOtherPayments},
                    {"Kind of payment", "P3_18NAT_S", "P3_18NATSP", Stands::Left, GetEmploymentOtherPaymentType},
                    {"Amount chargeable to tax", "FR25", "FR26", Fmt::Blank2, SumEmploymentPaymentsChargeable}}};
}

BoxPanel EmploymentExpenses() {
  return {
      .heading = "Claimed against income from employments",
      .boxes = {OnlyIn(2002, {"Employer", "EMPLOY1S", "EMPLOY2S", Stands::Left, GetEmploymentExpenseEmployer}),
                {"Kind of expenses", "EMPLOY1S", "EMPLOY2S", Stands::Left, GetEmploymentExpenseDescription, 2003},
                {"Employers", "EMP_NAME", "EMP_NAME_SP", Stands::Left, GetEmploymentExpenseEmployers, 2005},
                {"Expenses", "P419EXP_S", "P419EXP_SP", Fmt::Blank3, SumEmploymentExpensesPaid},
                {"Capital allowances", "P419CAP_S", "P419CAP_SP", Fmt::Blank3, SumEmploymentCapitalAllowancesClaimed},
                {"Pension contributions not deducted by the employer", "P419SUP_S", "P419SUP_SP", Fmt::Blank3,
                 SumPensionPremiumsNotDeductedByEmployer},
                {"Total", "FR27", "FR28", Fmt::Blank3,
                 TotalOf{{SumEmploymentExpensesPaid, SumEmploymentCapitalAllowancesClaimed,
                          SumPensionPremiumsNotDeductedByEmployer}}}}};
}

BoxPanel SocialWelfare() {
  return {.heading = "Social welfare",
          .boxes = {{"Disability and unemployment benefit", "FR17", "FR18", Fmt::Blank2,
                     SumSocialWelfareDisabilityUnemploymentBenefit},
                    {"Carer's income", "FR17_A", "FR18_A", Fmt::Blank2, SumSocialWelfareCarersIncome},
                    {"Other payments", "FR15", "FR16", Fmt::Blank2, OtherSocialWelfare},
                    OnlyIf(OtherSocialWelfare, {"Kind of the other payments", "FR31", "FR32", Stands::Left,
                                                KindOfSocialWelfare(IsOtherSocialWelfare)})}};
}

BoxFigure KindOfSocialWelfare(const Condition& filter) {
  return [filter](Who who) { return GetOnlyText("SUBCATEG", P_SALPENQuery, filter, who, "Benefits"); };
}

BoxPanel CompanyCar() {
  return {
      .heading = "Company car",
      .boxes = {{"Make and model", "P420MAM_S", "P420MAM_SP", Stands::Left, FillBikCarFields},
                {"Year of manufacture", "P420YOM_S", "P420YOM_SP", Stands::Centre},
                {"Original market value", "P420OMV_S", "P420OMV_SP", Stands::Right},
                {"Total annual mileage", "P420TAM_S", "P420TAM_SP", Stands::Right},
                {"Business mileage", "P420TPM_S", "P420TPM_SP", Stands::Right},
                {"The employer bears running costs", "EMPL_BEAR_COSTS_S_YES/EMPL_BEAR_COSTS_S_NO",
                 "EMPL_BEAR_COSTS_SP_YES/EMPL_BEAR_COSTS_SP_NO", Stands::AsYesNo},
                {"Road tax borne by the employer", "ROAD_TAX_S", "ROAD_TAX_SP", Stands::AsTick},
                {"Insurance borne by the employer", "INSURANCE_S", "INSURANCE_SP", Stands::AsTick},
                {"Service and repairs borne by the employer", "SERVICE_REPAIR_S", "SERVICE_REPAIR_SP", Stands::AsTick},
                {"Private fuel borne by the employer", "PRIVATE_FUEL_S", "PRIVATE_FUEL_SP", Stands::AsTick},
                {"Reimbursed to the employer", "FR36", "FR37", Fmt::Blank3, SumCarBikReimbursements}}};
}

BoxPanel PreferentialLoan() {
  const BoxFigure hasOne = IsOne(CountBikPreferentialLoans);
  return {.heading = "Preferential loan",
          .boxes = {
              {"Has a preferential loan", "PREFLOANYESSELF/PREFLOANNOSELF", "PREFLOANYESSPOUSE/PREFLOANNOSPOUSE",
               Fmt::YesNoIf, HasBikPreferentialLoan},
              OnlyIf(hasOne, {"Kind of loan", "P420TOL_S", "P420TOL_SP", Stands::Left, GetPreferentialLoanType}),
              OnlyIf(hasOne, {"Amount of the loan", "P420AOL_S", "P420AOL_SP", Fmt::None2, SumPreferentialLoanValue}),
              OnlyIf(hasOne, {"Rate of interest, per cent", "P420ROI_S", "P420ROI_SP", Fmt::None2,
                              SumPreferentialLoanInterestRate}),
              OnlyIf(hasOne, {"Interest paid", "P420IP_S", "P420IP_SP", Fmt::None2, SumPreferentialLoanInterestPaid})}};
}

BoxPanel DeferredShares() {
  return {.heading = "Shares on which the tax was deferred",
          .boxes = {{"Number of shares disposed of", "F14", "F15", Fmt::Count, SumDeferredSharesDisposed, 0, 2003},
                    {"Number of shares disposed of", "F14", "F15", Fmt::CountIf, SumDeferredSharesDisposed, 2004},
                    {"Chargeable amount", "F16", "F17", Fmt::Blank2, SumDeferredShareChargeableAmount},
                    {"Deferred tax now due", "F18", "F19", Fmt::Blank3, SumDeferredShareTaxDue}}};
}

BoxPanel ElectedShares() {
  return {.heading = "Shares under an election by section 128A",
          .boxes = {{"Date of issue", "F60", "F61", Stands::Centre, GetDeferredShareIssueDate},
                    {"Date of sale", "F62", "F63", Stands::Centre, GetDeferredShareSaleDate},
                    {"Market value at the election", "F64", "F65", Fmt::Blank2, SumDeferredShareMarketValueAtElection,
                     0, 2003},
                    {"Market value of the shares sold", "F66", "F67", Fmt::Blank2, SumDeferredShareMarketValueSold},
                    {"Net gains", "F68", "F69", Fmt::Blank2, SumDeferredShareNetGains}}};
}
