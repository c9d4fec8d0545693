/*
 * Lays out page 12 from 2004 on, where only the pensions and the EU deposit interest depend on the
 * year.
 */
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/income_abroad.h"

// Share benefits, shares with deferred tax, distributions and pensions from the United Kingdom.

namespace {

// Exactly one pension panel applies in a year. The rows of deposit interest carry 2005 as their
// own first year, so their panel needs no switch.
const BoxPanels kBoxes{
    ShareBenefits(),
    DeferredShares(),
    ElectedShares(),
    UkDistributions(),
    OnlyIn(2004, UkPensions()),
    From(2005, PensionsAbroad()),
    {.heading = "Deposit interest from the EU",
     .boxes = {{"Gross interest", "EU_S", "EU_SP", Fmt::BlankCut, SumEuDepositInterestGross, 2005},
               {"Tax deducted", "EUT_S", "EUT_SP", Fmt::BlankCut, SumEuDepositInterestTax, 2005}}},
};

constexpr const char* kTitle = "Shares, and pensions from abroad";
const RegisterPages kRegistered{
    Form11Page(12, "2004", kTitle, kBoxes, "F70 F71 F72"),
    AndLater(Form11Page(12, "2005", kTitle, kBoxes, "F70 F71 F72")),
};

}  // namespace
