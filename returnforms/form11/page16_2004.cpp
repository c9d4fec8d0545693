#include "common/numbers.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Charges and deductions, retirement annuities, PRSAs.

namespace {

void NameOtherCharges(PageRun& run) {
  if (SumOtherOutgoingsGrossTaxDeducted("SELF") > 0) run.Set("TH7", "Other Charges");
  if (SumOtherOutgoingsGrossTaxDeducted("SPOUSE") > 0) run.Set("TH11", "Other Charges");
}

QString Occupation(Who who) {
  return CountNonPrsaRetirementAnnuities(who) < 2 ? GetRetirementAnnuityOccupation(who) : "Retirement Annuities";
}

double AnnuityRelief(Who who) {
  constexpr auto kClaimed = SumRaised(SumRetirementAnnuityPremiumsPaid, SumRetirementAnnuityReliefNextYear,
                                      SumRetirementAnnuityReliefBalance);
  return MinFloat(kClaimed(who), GetRetirementAnnuityReliefMaximum(who));
}

double EmployersPrsa(Who who) { return CutToWhole(SumPensionEmployerPrsaContributions(who)); }
double TotalPrsa(Who who) {
  constexpr auto kOwn = SumRaised(SumPrsaUnusedReliefBalance, SumPrsaContributions, SumPrsaReliefNextYear);
  return EmployersPrsa(who) + kOwn(who);
}

const BoxPanels kBoxes{
    OnlyIn(2004, OtherIncome()),
    OnlyIn(2004, OtherPayments()),
    {.heading = "Charges paid under deduction of tax",
     .boxes = {{"Covenants to incapacitated persons", "DEEDS_A", "DEEDS_A_SP", Fmt::Blank3,
                SumCovenantsForIncapacitatedPersons},
               {"Covenants to persons aged 65 or over", "DEEDS_B", "DEEDS_B_SP", Fmt::Blank3,
                SumCovenantsForPersonsOver65},
               {"Other charges", "OTH", "OTH_SP", Fmt::Blank3, SumOtherOutgoingsGrossTaxDeducted},
               {"Their description", "TH7", "TH11", Fmt::Short, BoxRule(NameOtherCharges)}}},
    {.heading = "Retirement annuities",
     .boxes = {{"Occupation", "S5", "S5SP", Fmt::Text, Occupation},
               {"Premiums paid in the year", "S6", "S7", Fmt::Blank3, SumRetirementAnnuityPremiumsPaid},
               {"Paid after the year and claimed in it", "S8", "S9", Fmt::Blank3, SumRetirementAnnuityReliefNextYear},
               {"Unused relief of earlier years", "S10", "S11", Fmt::Blank3, SumRetirementAnnuityReliefBalance},
               {"Single premium", "S12", "S12S", Fmt::Tick, TickSinglePremiumRetirementAnnuity},
               {"Relief claimed", "S15", "S16", Fmt::Blank1, AnnuityRelief}}},
    {.heading = "Pension contributions and PRSAs",
     .boxes = {{"Contributions to an occupational scheme", "S54", "S55", Fmt::Blank3,
                SumPensionOccupationalContributions, 2005},
               {"PRSA provider", "S56", "S57", Fmt::Text, GetPrsaOrPensionProvider, 2005},
               {"Deducted under a net pay arrangement", "S70", "S71", Fmt::Blank3, SumPrsaNetPayDeductions, 2005},
               {"Contributed by the employer", "BIK_PRSA", "BIK_PRSA_SP", Fmt::Blank1, EmployersPrsa, 2005},
               {"Contributions paid in the year", "F12", "F13", Fmt::Blank3, SumPrsaContributions, 2005},
               {"Unused relief of earlier years", "PRIOR", "PRIOR_SP", Fmt::Blank3, SumPrsaUnusedReliefBalance, 2005},
               {"Paid after the year and claimed in it", "S78", "S79", Fmt::Blank3, SumPrsaReliefNextYear, 2005},
               {"Total", "S80", "S81", Fmt::Blank1, TotalPrsa, 2005}}},
};

void FillF11Page162004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page162005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kTitle = "Charges, retirement annuities and PRSAs";
const RegisterPages kRegistered{
    Form11Page(16, "2004", kTitle,
               "W REFNO TAXNO BCODE S5 S5SP S6 S7 S8 S9 S10 S11 S12 S12S S15 S16 DESC_OTHIN DESC_OTHIN_SP S1 SP1 S37 "
               "S38 TH7 TH11 F20 F21 F20_A F21_A MAINT_B MAINT_B_SP DEEDS_A DEEDS_A_SP DEEDS_B DEEDS_B_SP OTH OTH_SP",
               FillF11Page162004, kBoxes),
    Form11Page(16, "2005", kTitle,
               "W REFNO TAXNO BCODE S5 S5SP S6 S7 S8 S9 S10 S11 S12 S12S S15 S16 TH7 TH11 DEEDS_A DEEDS_A_SP DEEDS_B "
               "DEEDS_B_SP OTH OTH_SP S54 S55 S56 S57 S70 S71 F12 F13 PRIOR PRIOR_SP S78 S79 S80 S81 BIK_PRSA "
               "BIK_PRSA_SP",
               FillF11Page162005, kBoxes),
};

}  // namespace
