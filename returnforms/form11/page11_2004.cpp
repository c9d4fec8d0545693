#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"

// Benefits in kind, social welfare, pensions, and the tax deducted.

namespace {

double Prsa(Who who) {
  return ReturnParam.TaxYear == "2004" ? SumPrsaEmployerContributionsTotal(who) : SumBikEmployerPrsaContributions(who);
}

/// Up to 2004 the employer's PRSA contributions are no benefit in kind.
double OtherBenefits(Who who) {
  const double others = CalcTotalBenefitsInKind(who) - SumOtherBikShares(who);
  return ReturnParam.TaxYear == "2004" ? others : others - Prsa(who);
}

void NameOtherBenefits(PageRun& run) {
  if (OtherBenefits("SELF") > 0) run.Set("BIK_MISC_DESC_S", "Misc BIK");
  if (OtherBenefits("SPOUSE") > 0) run.Set("BIK_MISC_DESC_SP", "Misc BIK");
}

double OtherSocialWelfare(Who who) {
  return SumSocialWelfarePensionGross(who) - SumSocialWelfareDisabilityUnemploymentBenefit(who) -
         SumSocialWelfareCarersIncome(who);
}

void NameSocialWelfare(PageRun& run) {
  const QString filter =
      "(CATEG = 'Social Welfare Pension') and not ((SUBCATEG = 'Disability Benefit') or (SUBCATEG = 'Unemployment "
      "Benefit') or (SUBCATEG = 'Carers Income'))";
  for (const auto& [amount, field, who] : {std::tuple("FR15", "FR31", "SELF"), std::tuple("FR16", "FR32", "SPOUSE")}) {
    if (run.table.GetValue(amount).trimmed().isEmpty()) continue;
    run.Set(field, CountByOwnerFiltered(P_SALPENQuery, who, filter) > 1
                       ? "Benefits"
                       : LookupFieldByFilterAndOwner(P_SALPENQuery, "SUBCATEG", filter, who));
  }
}

/// An amount of the client's status, for the client and for the spouse.
BoxFigure Status(double TMarStatRec::*ofClient, double TMarStatRec::*ofSpouse) {
  return [=](Who who) { return ReturnParam.MarStat.*(who == "SELF" ? ofClient : ofSpouse); };
}

const BoxPanels kBoxes{
    {.heading = "Benefits in kind",
     .boxes = {{"Shares", "F10", "F11", Fmt::Blank2, SumOtherBikShares},
               {"Employer's contributions to a PRSA", "BIK_PRSA", "BIK_PRSA_SP", Fmt::Blank2, Prsa},
               {"Other benefits", "BIK_MISC", "BIK_MISC_SP", Fmt::Blank2, OtherBenefits},
               {"Their description", "BIK_MISC_DESC_S", "BIK_MISC_DESC_SP", Fmt::Short, BoxRule(NameOtherBenefits)}}},
    {.heading = "Social welfare",
     .boxes = {{"Disability and unemployment benefit", "FR17", "FR18", Fmt::Blank2,
                SumSocialWelfareDisabilityUnemploymentBenefit},
               {"Carer's income", "FR17_A", "FR18_A", Fmt::Blank2, SumSocialWelfareCarersIncome},
               {"Other payments", "FR15", "FR16", Fmt::Blank2, OtherSocialWelfare},
               {"Their description", "FR31", "FR32", Fmt::Text, BoxRule(NameSocialWelfare)}}},
    {.heading = "Pensions",
     .boxes = {{"Early farm retirement pension", "P19", "P19_SP", Fmt::Blank2, SumEarlyFarmRetirementPensionGross},
               {"Other pensions subject to PAYE", "PENSION1_S", "PENSION1_SP", Fmt::Blank2, SumOtherPayePensionGross},
               OneOrMany("Paid by", "PENSION1_N_S", "PENSION1_N_SP", CountOtherPayePensions, GetOtherPayePensionPayer),
               {"Pensions not subject to PAYE", "PENSION2_S", "PENSION2_SP", Fmt::Blank2, SumNonPayePensionGross},
               OneOrMany("Paid by", "PENSION2_N_S", "PENSION2_N_SP", CountNonPayePensions, GetNonPayePensionPayer)}},
    {.heading = "Tax deducted from employments and pensions",
     .boxes = {{"Tax deducted", "FR21", "FR24", Fmt::Blank3, SumEmploymentTax},
               {"Refunded for the year", "REFUND_S", "REFUND_SP", Fmt::Blank2,
                Status(&TMarStatRec::REPAIDSE, &TMarStatRec::REPAIDSP)},
               {"Underpaid, collected by reducing the tax credits", "UNDER_S", "UNDER_SP", Fmt::Blank2,
                Status(&TMarStatRec::UNDERPAYSE, &TMarStatRec::UNDERPAYSP)}}},
};

void FillF11Page112004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page112005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kFields =
    "W REFNO TAXNO BCODE FR15 FR16 FR17 FR18 FR17_A FR18_A FR31 FR32 P19 P19_SP FR21 FR24 REFUND_S "
    "REFUND_SP UNDER_S UNDER_SP BIK_PRSA BIK_PRSA_SP BIK_MISC BIK_MISC_SP BIK_MISC_DESC_S "
    "BIK_MISC_DESC_SP PENSION1_S PENSION1_SP PENSION1_N_S PENSION1_N_SP PENSION2_S PENSION2_SP "
    "PENSION2_N_S PENSION2_N_SP F10 F11";

constexpr const char* kTitle = "Benefits, social welfare and pensions";
const RegisterPages kRegistered{
    Form11Page(11, "2004", kTitle, kFields, FillF11Page112004, kBoxes),
    Form11Page(11, "2005", kTitle, kFields, FillF11Page112005, kBoxes),
};

}  // namespace
