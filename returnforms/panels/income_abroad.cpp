/*
 * Sets out income from abroad, first with the United Kingdom and other countries in panels of
 * their own, then, in PensionsAbroad and EmploymentsAbroad, added together. Sums for the United
 * Kingdom that aren't in euro yet go through InEuro before they are shown or added, so that one
 * box never mixes currencies. The helpers at the top give no amounts to print: they decide whether
 * a person has such income and which kind and country to name.
 */
#include "returnforms/panels/income_abroad.h"

#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/uk_boxes.h"

namespace {

// Adds income and tax only to see whether there is anything, so a tax entered without its income
// still counts.
double ForeignNotTaxed(Who who) {
  return SumForeignIncomeNotTaxedAbroadInEuro(who) + SumIrishTaxOnForeignIncomeNotTaxedAbroad(who);
}

// Also serves as the condition of its own box, where "" means there is nothing to name. Foreign
// income goes first: with 100 of it and 500 of remittances the kind is "Foreign income".
QString KindNotTaxed(Who who) {
  if (ForeignNotTaxed(who) + CalcUkIncomeNotTaxedAtSourceInEuro(who) > 0) return "Foreign income";
  return SumRemittancesNotEmployment(who) > 0 ? "Remittances Other" : "";
}

// Remittances come first here, as their country isn't known: alone they give "Unknown", with other
// income "Various". Without them, 200 from the United Kingdom gives "UK", and 100 from elsewhere
// besides makes it "Various".
QString CountryNotTaxed(Who who) {
  const double foreign = ForeignNotTaxed(who), uk = CalcUkIncomeNotTaxedAtSourceInEuro(who);
  if (SumRemittancesNotEmployment(who) > 0) return foreign + uk != 0 ? "Various" : "Unknown";
  if (uk > 0) return foreign != 0 ? "Various" : "UK";
  return GetForeignIncomeCountry();
}

// Any one of the three amounts is enough, so a tax without its income counts here too.
bool HasForeignTaxed(Who who) {
  return SumForeignIncomeTaxedAbroadInEuro(who) + SumForeignTaxPaidInEuro(who) +
             SumIrishTaxOnForeignIncomeTaxedAbroad(who) >
         0;
}
bool HasUkTaxed(Who who) {
  return CalcUkIncomeTaxedAtSourceInEuro(who) + SumUkTaxDeducted(who) + SumUkDistributionsTaxCredit(who) > 0;
}
bool HasTaxed(Who who) { return HasForeignTaxed(who) || HasUkTaxed(who); }

// Relies on HasTaxed having been tested by the box: without income from the United Kingdom it
// takes for granted that there is some from elsewhere.
QString CountryTaxed(Who who) {
  return !HasUkTaxed(who) ? GetForeignIncomeCountry() : HasForeignTaxed(who) ? "Various" : "UK";
}

}  // namespace

BoxPanel UkDistributions() {
  return {.heading = "Distributions from the United Kingdom",
          .boxes = {{"Net distributions", "F22", "F23", Fmt::BlankCut, InEuro(CalcUkDistributionsNet)}}};
}

BoxPanel UkPensions() {
  return {.heading = "Pensions from Great Britain and Northern Ireland",
          .boxes = {{"Gross pension", "F24", "F25", Fmt::BlankCut, InEuro(SumGbNiPensionGross)},
                    {"Tax deducted", "F26", "F27", Fmt::BlankRaised, InEuro(SumGbNiPensionTaxDeducted)},
                    {"Payer of the pension", "F40", "F41", Stands::Left, GetGbNiPensionPayer, 2002}}};
}

// The pay is divided: F30 leaves out the part that qualifies for relief and CrossBorderIncome
// shows that part.
BoxPanel UkEmployments() {
  return {.heading = "Employments in Great Britain and Northern Ireland",
          .boxes = {{"Gross income, less what qualifies for cross-border relief", "F30", "F31", Fmt::BlankCut,
                     InEuro(SumGbNiEmploymentWithoutRelief)},
                    {"Tax deducted", "F28", "F29", Fmt::BlankRaised, InEuro(SumGbNiEmploymentTaxDeducted)},
                    CrossBorderIncome(),
                    {"Employer", "F48", "F49", Stands::Left, GetGbNiEmploymentEmployer, 2002}}};
}

Box CrossBorderIncome() {
  return {"Income that qualifies for cross-border relief", "F32", "F33", Fmt::BlankCut, InEuro(SumGbNiEmploymentTbRel)};
}

BoxPanel ForeignPensions() {
  return {.heading = "Pensions from other countries",
          .boxes = {{"Gross pension", "F42", "F43", Fmt::BlankCut, SumForeignPensionGrossInEuro},
                    {"Foreign tax", "F44", "F45", Fmt::BlankRaised, SumForeignPensionTaxInEuro},
                    {"Payer of the pension", "F46", "F47", Stands::Left, GetForeignPensionPayer}}};
}

// Remittances from employment belong to this gross income; the others go to IncomeNotTaxedAbroad,
// so neither panel repeats the other's.
BoxPanel ForeignEmployments() {
  return {.heading = "Employments in other countries",
          .boxes = {{"Gross income", "F50", "F51", Fmt::BlankCut,
                     Plus(SumForeignEmploymentGrossInEuro, SumRemittancesEmployment)},
                    {"Foreign tax", "F52", "F53", Fmt::BlankRaised, SumForeignEmploymentTaxInEuro},
                    {"Employer", "F54", "F55", Stands::Left, GetForeignEmploymentEmployer}}};
}

// Up to 2003 the kind says "None" where there is no such income; from 2004 on it has no such text,
// and the country is named as well.
BoxPanel IncomeNotTaxedAbroad() {
  const Box kind = OnlyIf(KindNotTaxed, {"Kind of income", "F38", "F39", Stands::Left, KindNotTaxed});
  return {.heading = "Income not taxed abroad",
          .boxes = {{"Income", "F34", "F35", Fmt::BlankCut,
                     Plus(SumForeignIncomeNotTaxedAbroadInEuro, SumRemittancesNotEmployment,
                          CalcUkIncomeNotTaxedAtSourceInEuro)},
                    {"Irish tax deducted", "F36", "F37", Fmt::BlankRaised,
                     Plus(SumIrishTaxOnForeignIncomeNotTaxedAbroad, SumUkInterestIrishTax)},
                    Until(2003, Otherwise("None", kind)),
                    From(2004, kind),
                    OnlyIf(KindNotTaxed, {"Country", "CNTRY_S", "CNTRY_SP", Stands::Left, CountryNotTaxed, 2004})}};
}

// One test, HasTaxed, governs both kind and country, so they appear together. The years divide as
// in IncomeNotTaxedAbroad.
BoxPanel IncomeTaxedAbroad() {
  const Box kind = OnlyIf(HasTaxed, {"Kind of income", "TE7", "TE8", Stands::Left, Always("Foreign income")});
  return {.heading = "Income taxed abroad",
          .boxes = {{"Income", "TE1", "TE2", Fmt::BlankCut, CalcIncomeTaxedAbroadInEuro},
                    {"Foreign tax", "TE3", "TE4", Fmt::BlankRaised, CalcTaxPaidAbroadInEuro},
                    {"Irish tax deducted", "TE5", "TE6", Fmt::BlankRaised, SumIrishTaxOnForeignIncomeTaxedAbroad},
                    Until(2003, Otherwise("None", kind)),
                    From(2004, kind),
                    OnlyIf(HasTaxed, {"Country", "CNTRYB_S", "CNTRYB_SP", Stands::Left, CountryTaxed, 2004})}};
}

// Each box adds what UkPensions and ForeignPensions show apart, so a form that used all three
// would show the pensions twice.
BoxPanel PensionsAbroad() {
  return {.heading = "Pensions from abroad",
          .boxes = {{"Gross pension", "PEN_S", "PEN_SP", Fmt::BlankCut,
                     Plus(InEuro(SumGbNiPensionGross), SumForeignPensionGrossInEuro)},
                    {"Tax deducted", "PENT_S", "PENT_SP", Fmt::BlankRaised,
                     Plus(InEuro(SumGbNiPensionTaxDeducted), SumForeignPensionTaxInEuro)}}};
}

// Takes the whole gross pay from Great Britain and Northern Ireland, with the part that
// UkEmployments shows apart for cross-border relief.
BoxPanel EmploymentsAbroad() {
  return {.heading = "Employments abroad",
          .boxes = {{"Gross income", "EMP_S", "EMP_SP", Fmt::BlankCut,
                     Plus(InEuro(SumGbNiEmploymentGross), SumForeignEmploymentGrossInEuro, SumRemittancesEmployment)},
                    {"Foreign tax", "EMPT_S", "EMPT_SP", Fmt::BlankRaised,
                     Plus(InEuro(SumGbNiEmploymentTaxDeducted), SumForeignEmploymentTaxInEuro)}}};
}
