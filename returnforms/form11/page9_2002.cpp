/*
 * Registers one set of panels as page 9 for both 2002 and 2003. What differs between the years is
 * held in the boxes themselves, so a change to kBoxes reaches both pages.
 */
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/investments.h"

// Irish investment income that was taxed at source, and income under PAYE.

namespace {

// A trailing 2003 is the first year of a box: the early farm retirement pension and the tax
// deducted are left out in 2002. The social welfare panel goes the other way and ends with 2002.
const BoxPanels kBoxes{
    TaxedInterest(),
    SavingsIncentiveAccount(),
    LoanStockAndRoyalties(),
    IncomeReceived(),
    IrishDividends(),
    {.heading = "Employments and pensions subject to PAYE",
     .boxes = {OneOrMany("Employer", "P3_13_DESC", "P3_13_DESCSP", CountPayeEmployments, GetPayeEmployer),
               {"Gross income from employments", "FR13", "FR14", Fmt::None2, SumPayeEmploymentGross},
               {"Early farm retirement pension", "P19", "P19_SP", Fmt::None2, SumEarlyFarmRetirementPensionGross, 2003},
               {"Other pensions", "FR19", "FR20", Fmt::None2, SumOtherPayePensionGross},
               OneOrMany("Payer of the other pensions", "P3_15DESC", "P3_15DESCSP", CountOtherPayePensions,
                         GetOtherPayePensionPayer),
               {"Tax deducted from all employments and pensions", "FR21", "FR24", Fmt::None2, SumEmploymentTax, 2003}}},
    Until(2002, SocialWelfarePensions()),
};

// kBoxes has to stand above this, because constants of one source file are initialised in the
// order of their definition.
const RegisterPages kRegistered{
    Form11Page(9, "2002", "Irish investments, PAYE income", AmountsAs(Fmt::None2, kBoxes), "P_15_DESC"),
    Form11Page(9, "2003", "Irish investments, PAYE income", AmountsAs(Fmt::None2, kBoxes), "P_15_DESC"),
};

}  // namespace
