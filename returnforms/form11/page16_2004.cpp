#include "common/numbers.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/reliefs.h"

// Charges and deductions, retirement annuities, PRSAs.

namespace {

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
               OnlyIf(SumOtherOutgoingsGrossTaxDeducted,
                      {"Kind of the other charges", "TH7", "TH11", Stands::Centre, Always("Other Charges")})}},
    RetirementAnnuities(),
    {.heading = "Pension contributions and PRSAs",
     .boxes = {{"Contributions to an occupational scheme", "S54", "S55", Fmt::Blank3,
                SumPensionOccupationalContributions, 2005},
               {"PRSA provider", "S56", "S57", Stands::Left, GetPrsaOrPensionProvider, 2005},
               {"Deducted under a net pay arrangement", "S70", "S71", Fmt::Blank3, SumPrsaNetPayDeductions, 2005},
               {"Contributed by the employer", "BIK_PRSA", "BIK_PRSA_SP", Fmt::Blank1, EmployersPrsa, 2005},
               {"Contributions paid in the year", "F12", "F13", Fmt::Blank3, SumPrsaContributions, 2005},
               {"Unused relief of earlier years", "PRIOR", "PRIOR_SP", Fmt::Blank3, SumPrsaUnusedReliefBalance, 2005},
               {"Paid after the year and claimed in it", "S78", "S79", Fmt::Blank3, SumPrsaReliefNextYear, 2005},
               {"Total", "S80", "S81", Fmt::Blank1, TotalPrsa, 2005}}},
};

constexpr const char* kTitle = "Charges, retirement annuities and PRSAs";
const RegisterPages kRegistered{
    Form11Page(16, "2004", kTitle, kBoxes),
    Form11Page(16, "2005", kTitle, kBoxes),
};

}  // namespace
