/*
 * Describes page 5 of the 2001 return, from benefits in kind to foreign income, and registers it.
 * Most boxes pair the fields of the client and the spouse with a sum, while ReferToLoans works on
 * the whole run because its note depends on both persons at once. Sterling sums are converted in
 * the table itself, and the foreign ones come from functions that give euro.
 */
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/form11/schedules.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/income_abroad.h"
#include "returnforms/panels/investments.h"

// Benefits in kind but cars, other income, income from the United Kingdom, and foreign income with Irish tax.

namespace {

/// The note stands in the client's box, unless a single loan does.
void ReferToLoans(PageRun& run) {
  // One loan each is not enough for the schedule; one of the two must have at least two.
  if (CountBikPreferentialLoans("SELF") < 2 && CountBikPreferentialLoans("SPOUSE") < 2) return;
  // Set before the next test, so that the schedule is asked for even where the note is left out.
  run.flags.BenefitsInKind = true;
  // With no loan for the client and two for the spouse, the note goes into the client's box. With
  // one and two it is left out, because the client's single loan has the box.
  if (CountBikPreferentialLoans("SELF") != 1) run.Set("P420TOL_S", "See Attached Schedule 11.11");
}

// The amount and the reference to the schedule both use this sum, so they rest on the same figure:
// 500 from land and 200 from other earnings give 700 for both.
double IncomeNotShownElsewhere(Who who) {
  return SumDevelopmentLandDealingProfit(who) + SumOtherEarningsAndProfits(who);
}

// The deferred share benefit counts in F10 as well as in F12: 1,000 of marked options and 400
// deferred give 1,400 in F10 and 400 in F12. For the United Kingdom the tax is taken off in
// sterling and the result converted once. The tax that includes interest has its own box and does
// not lower the net income.
const BoxPanels kBoxes{
    With(PreferentialLoan(), {Unprinted(ReferToLoans)}),
    {.heading = "Other benefits in kind, and share options",
     .boxes = {{"Accommodation and other benefits", "P420OB_S", "P420OB_SP", Fmt::None2, SumOtherAndAccommodationBik},
               {"Chargeable benefit of share options", "F10", "F11", Fmt::None2,
                Plus(SumShareOptionBikMarkedPension, SumDeferredShareBik)},
               {"The tax on share options is deferred", "DidSelfDeferShare", "DidSpouseDeferShare", Fmt::TickIf,
                SumDeferredShareBik},
               {"Benefit on which the tax is deferred", "F12", "F13", Fmt::None2, SumDeferredShareBik}}},
    DeferredShares(),
    {.heading = "Income from sources not shown elsewhere",
     .boxes = {{"Gross income", "F20", "F21", Fmt::None2, IncomeNotShownElsewhere},
               SeeSchedule("Details", "DESC_OTHIN", IncomeNotShownElsewhere, "See Attached Schedule 11.9",
                           &TF11ScheduleFlags::OtherIncome)}},
    UkDistributions(),
    UkPensions(),
    UkEmployments(),
    {.heading = "Other income from the United Kingdom",
     .boxes = {{"Gross income from trades, rents, interest and other sources", "F34", "F35", Fmt::None2,
                InEuro(SumUkIncomeInSterling)},
               {"Tax deducted, without that on interest", "F36", "F37", Fmt::None2, InEuro(SumUkTaxDeducted)},
               {"Net income", "F38", "F39", Fmt::None2, InEuro(Less(SumUkIncomeInSterling, SumUkTaxDeducted))},
               {"Tax deducted, with that on interest", "P423AMT_S", "P423AMT_SP", Fmt::None2,
                InEuro(SumUkTaxIncludingGbNi)}}},
    {.heading = "Foreign income from which Irish tax was deducted",
     .boxes = {{"Gross income", "F1", "F2", Fmt::None2, SumForeignIncomeWhereIrishTaxInEuro},
               {"Foreign tax", "F3", "F4", Fmt::None2, SumForeignTaxWhereIrishTaxInEuro},
               {"Net income", "F8", "F9", Fmt::None2,
                Less(SumForeignIncomeWhereIrishTaxInEuro, SumForeignTaxWhereIrishTaxInEuro)},
               {"Irish tax deducted", "F5", "F6", Fmt::None2, SumForeignIncomeIrishTax},
               SeeSchedule("Details", "F7",
                           Plus(SumForeignIncomeWhereIrishTaxInEuro, SumForeignTaxWhereIrishTaxInEuro,
                                SumForeignIncomeIrishTax),
                           "See attached Sch. 11.8", &TF11ScheduleFlags::ForeignIncome)}},
};

// AmountsAs is laid over the whole table here, the panels taken from elsewhere included.
const RegisterPages kRegistered{Form11Page(5, "2001", "Benefits, income from abroad", AmountsAs(Fmt::None2, kBoxes))};

}  // namespace
