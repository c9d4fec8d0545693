/*
 * Lays out page 13 from 2004 on, with one list for 2004 and another for the years after it. The
 * first consists of shared panels alone. The second groups income from abroad by kind in rows of
 * its own, where Plus and Less combine the figures of several sources.
 */
#include "common/numbers.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/panels/income_abroad.h"

// Income from the United Kingdom and other countries, in euro.

namespace {

// Rents and expenses are cut to whole euro before the subtraction, so that the net agrees with the
// two boxes above it. Gross rents of 1,000.20 and expenses of 300.90 become 1,000 and 300, net
// 700; cutting the exact difference of 699.30 would give 699.
double GrossRents(Who who) { return CutToWhole(SumForeignGrossRentsInEuro(who)); }
double RentalExpenses(Who who) { return CutToWhole(SumForeignRentalExpensesInEuro(who)); }

BoxPanel EmploymentsAndCrossBorderPay() {
  // The row for cross-border pay joins the employments here, and the note is set on this copy
  // alone.
  BoxPanel panel = With(EmploymentsAbroad(), {CrossBorderIncome()});
  panel.note = "Benefits in kind from these employments stand on page 15.";
  return panel;
}

// Serves 2004 only, so its panels need no year switch.
const BoxPanels kBoxes2004{UkEmployments(), ForeignPensions(), ForeignEmployments(), IncomeNotTaxedAbroad(),
                           IncomeTaxedAbroad()};

// Tax amounts use Fmt::BlankRaised, all other amounts Fmt::BlankCut, and a new row should follow
// suit. Other income not taxed abroad has three sources: 400, 100 and 50 give 550 in one box. The
// taxed income and its foreign tax each add a foreign and a UK figure, so a source added to one
// belongs in the other too.
const BoxPanels kBoxes2005{
    EmploymentsAndCrossBorderPay(),
    {.heading = "Dividends from the United States and Canada",
     .boxes = {{"United States", "US_S", "US_SP", Fmt::BlankCut, SumRosUsDividends},
               {"Canada, Irish tax deducted", "CANI_S", "CANI_SP", Fmt::BlankCut, SumRosCanadianDividendsTaxed},
               {"Canada, no Irish tax deducted", "CAN_S", "CAN_SP", Fmt::BlankCut, SumRosCanadianDividendsUntaxed}}},
    {.heading = "Trades abroad",
     .boxes = {{"Profits not taxed abroad", "TRA_S", "TRA_SP", Fmt::BlankCut, SumForeignTradeProfitsUntaxedInEuro},
               {"Profits taxed abroad", "TRAT_S", "TRAT_SP", Fmt::BlankCut, SumForeignTradeProfitsTaxedInEuro},
               {"Foreign tax", "TRATAX_S", "TRATAX_SP", Fmt::BlankRaised, SumForeignTradeTaxDeductedInEuro}}},
    {.heading = "Rents from abroad",
     .boxes = {{"Gross rents", "RENTG_S", "RENTG_SP", Fmt::BlankCut, GrossRents},
               {"Expenses", "RENTE_S", "RENTE_SP", Fmt::BlankCut, RentalExpenses},
               {"Net rents", "RENTN_S", "RENTN_SP", Fmt::BlankCut, Less(GrossRents, RentalExpenses)},
               {"Foreign tax", "RENTT_S", "RENTT_SP", Fmt::BlankRaised, SumForeignRentTaxDeductedInEuro}}},
    {.heading = "Other income from abroad",
     .boxes = {{"Not taxed abroad", "OTHF_S", "OTHF_SP", Fmt::BlankCut,
                Plus(SumForeignOtherIncomeUntaxedInEuro, SumRemittancesNotEmployment, SumUkOtherIncomeUntaxedInEuro)},
               {"Taxed abroad", "OTHF2_S", "OTHF2_SP", Fmt::BlankCut,
                Plus(SumForeignOtherIncomeTaxedInEuro, SumUkOtherIncomeTaxedInEuro)},
               {"Foreign tax", "OTHF2TAX_S", "OTHF2TAX_SP", Fmt::BlankRaised,
                Plus(SumForeignOtherIncomeForeignTaxInEuro, SumUkOtherIncomeTaxDeductedInEuro)}}},
    {.heading = "Irish tax, and exempt income",
     .boxes = {{"Irish tax deducted from income from abroad", "IRLTAX_S", "IRLTAX_SP", Fmt::BlankRaised,
                Plus(SumForeignIncomeIrishTax, SumUkInterestIrishTax)},
               {"Exempt income from abroad", "FOREX_S", "FOREX_SP", Fmt::BlankCut, SumForeignExemptIncomeInEuro},
               {"Source of the exempt income", "FOREXN_S", "FOREXN_SP", Stands::Left, GetForeignExemptIncomeSource}}},
};

constexpr const char* kTitle = "Income from abroad";
// Only the second entry runs on to later years, so kBoxes2005 has to suit those as well.
const RegisterPages kRegistered{
    Form11Page(13, "2004", kTitle, kBoxes2004),
    AndLater(Form11Page(13, "2005", kTitle, kBoxes2005)),
};

}  // namespace
