#include "common/numbers.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/uk_boxes.h"

// Income from the United Kingdom and other countries, in euro.

namespace {

double UkEmploymentTax(Who who) { return SterlingToEuro(SumGbNiEmploymentTaxDeducted(who)); }

void NameIncomeNotTaxedAbroad(PageRun& run) {
  for (const auto& [kind, country, who] : {std::tuple("F38", "CNTRY_S", "SELF"), {"F39", "CNTRY_SP", "SPOUSE"}}) {
    const double foreign = SumForeignIncomeNotTaxedAbroadInEuro(who) + SumIrishTaxOnForeignIncomeNotTaxedAbroad(who);
    const double uk = CalcUkIncomeNotTaxedAtSourceInEuro(who);
    const bool isRemitted = SumRemittancesNotEmployment(who) > 0;
    if (foreign + uk > 0 || isRemitted) run.Set(kind, foreign + uk > 0 ? "Foreign income" : "Remittances Other");
    if (isRemitted)
      run.Set(country, foreign + uk != 0 ? "Various" : "Unknown");
    else if (uk > 0)
      run.Set(country, foreign != 0 ? "Various" : "UK");
    else if (foreign > 0)
      run.Set(country, GetForeignIncomeCountry());
  }
}

void NameIncomeTaxedAbroad(PageRun& run) {
  for (const auto& [kind, country, who] : {std::tuple("TE7", "CNTRYB_S", "SELF"), {"TE8", "CNTRYB_SP", "SPOUSE"}}) {
    const bool isForeign = SumForeignIncomeTaxedAbroadInEuro(who) + SumForeignTaxPaidInEuro(who) +
                               SumIrishTaxOnForeignIncomeTaxedAbroad(who) >
                           0;
    const bool isUk =
        CalcUkIncomeTaxedAtSourceInEuro(who) + SumUkTaxDeducted(who) + SumUkDistributionsTaxCredit(who) > 0;
    if (!isForeign && !isUk) continue;
    run.Set(kind, "Foreign income");
    run.Set(country, isForeign && isUk ? "Various" : isUk ? "UK" : GetForeignIncomeCountry());
  }
}

double GrossRents(Who who) { return CutToWhole(SumForeignGrossRentsInEuro(who)); }
double RentalExpenses(Who who) { return CutToWhole(SumForeignRentalExpensesInEuro(who)); }

const BoxPanels kBoxes{
    {.heading = "Employments in Great Britain and Northern Ireland",
     .boxes = {{"Gross income, less what qualifies for cross-border relief", "F30", "F31", Fmt::Blank2,
                [](Who who) { return SterlingToEuro(SumGbNiEmploymentGross(who) - SumGbNiEmploymentTbRel(who)); }, 0,
                2004},
               {"Tax deducted", "F28", "F29", Fmt::Blank3, UkEmploymentTax, 0, 2004},
               {"Income that qualifies for cross-border relief", "F32", "F33", Fmt::Blank2,
                [](Who who) { return SterlingToEuro(SumGbNiEmploymentTbRel(who)); }, 0, 2004},
               {"Employer", "F48", "F49", Fmt::Text, GetGbNiEmploymentEmployer, 0, 2004}}},
    {.heading = "Pensions from other countries",
     .boxes = {{"Gross pension", "F42", "F43", Fmt::Blank2, SumForeignPensionGrossInEuro, 0, 2004},
               {"Foreign tax", "F44", "F45", Fmt::Blank3, SumForeignPensionTaxInEuro, 0, 2004},
               {"Paid by", "F46", "F47", Fmt::Text, GetForeignPensionPayer, 0, 2004}}},
    {.heading = "Employments in other countries",
     .boxes = {{"Gross income", "F50", "F51", Fmt::Blank2,
                [](Who who) { return SumForeignEmploymentGrossInEuro(who) + SumRemittancesEmployment(who); }, 0, 2004},
               {"Foreign tax", "F52", "F53", Fmt::Blank3, SumForeignEmploymentTaxInEuro, 0, 2004},
               {"Employer", "F54", "F55", Fmt::Text, GetForeignEmploymentEmployer, 0, 2004}}},
    {.heading = "Income not taxed abroad",
     .boxes = {{"Income", "F34", "F35", Fmt::Blank2,
                [](Who who) {
                  return SumForeignIncomeNotTaxedAbroadInEuro(who) + SumRemittancesNotEmployment(who) +
                         CalcUkIncomeNotTaxedAtSourceInEuro(who);
                },
                0, 2004},
               {"Irish tax deducted", "F36", "F37", Fmt::Blank3, SumIrishTaxOnForeignIncomeNotTaxedAbroad, 0, 2004},
               {"Kind of income", "F38", "F39", Fmt::Text, BoxRule(NameIncomeNotTaxedAbroad), 0, 2004},
               {"Country", "CNTRY_S", "CNTRY_SP", Fmt::Short, {}, 0, 2004}}},
    {.heading = "Income taxed abroad",
     .boxes = {{"Income", "TE1", "TE2", Fmt::Blank2, CalcIncomeTaxedAbroadInEuro, 0, 2004},
               {"Foreign tax", "TE3", "TE4", Fmt::Blank3, CalcTaxPaidAbroadInEuro, 0, 2004},
               {"Irish tax deducted", "TE5", "TE6", Fmt::Blank3, SumIrishTaxOnForeignIncomeTaxedAbroad, 0, 2004},
               {"Kind of income", "TE7", "TE8", Fmt::Text, BoxRule(NameIncomeTaxedAbroad), 0, 2004},
               {"Country", "CNTRYB_S", "CNTRYB_SP", Fmt::Short, {}, 0, 2004}}},
    {.heading = "Employments abroad",
     .boxes = {{"Gross income", "EMP_S", "EMP_SP", Fmt::Blank2,
                [](Who who) {
                  return SterlingToEuro(SumGbNiEmploymentGross(who)) + SumForeignEmploymentGrossInEuro(who) +
                         SumRemittancesEmployment(who) + SumRemittanceBenefitsInKind(who);
                },
                2005},
               {"Foreign tax", "EMPT_S", "EMPT_SP", Fmt::Blank3,
                [](Who who) { return UkEmploymentTax(who) + SumForeignEmploymentTaxInEuro(who); }, 2005},
               {"Income that qualifies for cross-border relief", "F32", "F33", Fmt::Blank2,
                [](Who who) { return SterlingToEuro(SumGbNiEmploymentTbRel(who)); }, 2005}}},
    {.heading = "Dividends from the United States and Canada",
     .boxes = {{"United States", "US_S", "US_SP", Fmt::Blank2, SumRosUsDividends, 2005},
               {"Canada, taxed there", "CANI_S", "CANI_SP", Fmt::Blank2, SumRosCanadianDividendsTaxed, 2005},
               {"Canada, not taxed there", "CAN_S", "CAN_SP", Fmt::Blank2, SumRosCanadianDividendsUntaxed, 2005}}},
    {.heading = "Trades abroad",
     .boxes = {{"Profits not taxed abroad", "TRA_S", "TRA_SP", Fmt::Blank2, SumForeignTradeProfitsUntaxedInEuro, 2005},
               {"Profits taxed abroad", "TRAT_S", "TRAT_SP", Fmt::Blank2, SumForeignTradeProfitsTaxedInEuro, 2005},
               {"Foreign tax", "TRATAX_S", "TRATAX_SP", Fmt::Blank3, SumForeignTradeTaxDeductedInEuro, 2005}}},
    {.heading = "Rents from abroad",
     .boxes = {{"Gross rents", "RENTG_S", "RENTG_SP", Fmt::Blank1, GrossRents, 2005},
               {"Expenses", "RENTE_S", "RENTE_SP", Fmt::Blank1, RentalExpenses, 2005},
               {"Net rents", "RENTN_S", "RENTN_SP", Fmt::Blank1,
                [](Who who) { return GrossRents(who) - RentalExpenses(who); }, 2005},
               {"Foreign tax", "RENTT_S", "RENTT_SP", Fmt::Blank3, SumForeignRentTaxDeductedInEuro, 2005}}},
    {.heading = "Other income from abroad",
     .boxes = {{"Not taxed abroad", "OTHF_S", "OTHF_SP", Fmt::Blank2,
                [](Who who) {
                  return SumForeignOtherIncomeUntaxedInEuro(who) + SumRemittancesNotEmployment(who) +
                         SumUkOtherIncomeUntaxedInEuro(who);
                },
                2005},
               {"Taxed abroad", "OTHF2_S", "OTHF2_SP", Fmt::Blank2,
                [](Who who) { return SumForeignOtherIncomeTaxedInEuro(who) + SumUkOtherIncomeTaxedInEuro(who); }, 2005},
               {"Foreign tax", "OTHF2TAX_S", "OTHF2TAX_SP", Fmt::Blank3,
                [](Who who) {
                  return SumForeignOtherIncomeForeignTaxInEuro(who) + SumUkOtherIncomeTaxDeductedInEuro(who);
                },
                2005}}},
    {.heading = "Irish tax, and exempt income",
     .boxes = {{"Irish tax deducted from income from abroad", "IRLTAX_S", "IRLTAX_SP", Fmt::Blank3,
                [](Who who) { return SumForeignIncomeIrishTax(who) + SumUkInterestIrishTax(who); }, 2005},
               {"Exempt income from abroad", "FOREX_S", "FOREX_SP", Fmt::Blank2, SumForeignExemptIncomeInEuro, 2005},
               {"Source of the exempt income", "FOREXN_S", "FOREXN_SP", Fmt::Text, GetForeignExemptIncomeSource,
                2005}}},
};

void FillF11Page132004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page132005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kTitle = "Income from abroad";
const RegisterPages kRegistered{
    Form11Page(13, "2004", kTitle,
               "W REFNO TAXNO BCODE F30 F31 F28 F29 F42 F43 F44 F45 F46 F47 F48 F49 F50 F51 F52 F53 F54 F55 F32 F33 "
               "F34 F35 F36 F37 F38 F39 TE1 TE2 TE3 TE4 TE5 TE6 TE7 TE8 CNTRY_S CNTRY_SP CNTRYB_S CNTRYB_SP",
               FillF11Page132004, kBoxes),
    Form11Page(13, "2005", kTitle,
               "W REFNO TAXNO BCODE EMP_S EMP_SP EMPT_S EMPT_SP F32 F33 US_S US_SP CANI_S CANI_SP CAN_S CAN_SP TRA_S "
               "TRA_SP TRAT_S TRAT_SP TRATAX_S TRATAX_SP RENTG_S RENTG_SP RENTE_S RENTE_SP RENTN_S RENTN_SP RENTT_S "
               "RENTT_SP OTHF_S OTHF_SP OTHF2_S OTHF2_SP OTHF2TAX_S OTHF2TAX_SP IRLTAX_S IRLTAX_SP FOREX_S FOREX_SP "
               "FOREXN_S FOREXN_SP",
               FillF11Page132005, kBoxes),
};

}  // namespace
