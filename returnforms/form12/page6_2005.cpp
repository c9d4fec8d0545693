/*
 * Shows untaxed Irish income, maintenance, deposit interest, other taxed income and dividends, for
 * each person. Maintenance can belong to either of two panels, and TickMaintenanceReceivedNetOfTax
 * decides which. The totals are added up here from the same functions that feed the single boxes,
 * so a box that is added or removed needs the same change in its total.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/investments.h"

// Irish investments, and income received under deduction of tax.

namespace {

// Bridges functions written separately for each person to the form that boxes expect. Anyone other
// than "SELF" is taken as the spouse.
double Maintenance(Who who) { return who == "SELF" ? GetMaintenanceReceivedSelf() : GetMaintenanceReceivedSpouse(); }
bool IsAgedOrIncapacitated(Who who) {
  return who == "SELF" ? IsIncapacitatedOrAged65Self() : IsIncapacitatedOrAged65Spouse();
}

const BoxFigure kAnnuities = SumOf(ANNUITQuery, "GROSS");

// Maintenance enters the lower total under the same condition as its box there. With annuities of
// 1,000 and maintenance of 3,000, the total is 4,000 if tax was deducted, and 1,000 if not.
const BoxPanels kBoxes{
    Replacing(AmountsAs(Fmt::BlankRaised, UntaxedIrishIncome()),
              {{"Total", "TH100", "TH101", Fmt::BlankRaised,
                Plus(SumUntaxedGovernmentStockIncome, SumUntaxedExchequerBillIncome, SumUntaxedCreditUnionDividends,
                     SumUntaxedOtherLoansInvestmentsIncome)}}),
    {.heading = "Maintenance received without deduction of tax",
     .boxes = {OnlyIf(No(TickMaintenanceReceivedNetOfTax),
                      {"Amount received", "MGROS", "MGROS2", Fmt::BlankRaised, Maintenance})}},
    With(AmountsAs(Fmt::BlankRaised, TaxedInterest()),
         {{"Number of deposit accounts", "NODEP", "NODEPS", Fmt::CountBlank, CountDepositInterests},
          {"Aged 65 or over, or permanently incapacitated", "EX", "EXS", Fmt::TickIf, IsAgedOrIncapacitated}}),
    {.heading = "Other income received under deduction of tax",
     .boxes = {{"Annuities", "ANNS", "ANNSP", Fmt::BlankRaised, kAnnuities},
               {"Covenants", "COVS", "COVSP", Fmt::BlankRaised, SumCovenantIncome},
               {"Settlements", "SETTS", "SETTSP", Fmt::BlankRaised, SumSettlementIncome},
               OnlyIf(TickMaintenanceReceivedNetOfTax,
                      {"Maintenance", "LMAINT", "LMAINTSP", Fmt::BlankRaised, Maintenance}),
               {"Estates", "ESTINC", "ESTINCSP", Fmt::BlankRaised, SumEstateIncome},
               {"Total", "TOTAL", "TOTALSP", Fmt::BlankCut,
                Plus(kAnnuities, SumCovenantIncome, SumSettlementIncome,
                     Either(TickMaintenanceReceivedNetOfTax, Maintenance, Always(0.0)), SumEstateIncome)}}},
    AmountsAs(Fmt::BlankRaised, IrishDividends()),
};

const RegisterPages kRegistered{AndLater(Form12Page(6, "2005", "Other Irish income", kBoxes, "TH41 TH41"))};

}  // namespace
