#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/uk_boxes.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/income_abroad.h"

// Share benefits, shares with deferred tax, distributions and pensions from the United Kingdom.

namespace {

const BoxPanels kBoxes{
    {.heading = "Share options and other share benefits",
     .boxes = {{"Chargeable benefit", "F10", "F11", Fmt::Blank2, SumShareBikTotal},
               {"Relevant tax on share options", "F32", "F33", Fmt::Blank3, SumShareOptionRelevantTax}}},
    DeferredShares(),
    ElectedShares(),
    UkDistributions(),
    OnlyIn(2004, UkPensions()),
    {.heading = "Pensions from abroad",
     .boxes = {{"Gross pension", "PEN_S", "PEN_SP", Fmt::Blank2,
                Plus(InEuro(SumGbNiPensionGross), SumForeignPensionGrossInEuro), 2005},
               {"Tax deducted", "PENT_S", "PENT_SP", Fmt::Blank3,
                Plus(InEuro(SumGbNiPensionTaxDeducted), SumForeignPensionTaxInEuro), 2005}}},
    {.heading = "Deposit interest from the EU",
     .boxes = {{"Gross interest", "EU_S", "EU_SP", Fmt::Blank2, SumEuDepositInterestGross, 2005},
               {"Tax deducted", "EUT_S", "EUT_SP", Fmt::Blank2, SumEuDepositInterestTax, 2005}}},
};

constexpr const char* kTitle = "Shares, and pensions from abroad";
const RegisterPages kRegistered{
    Form11Page(12, "2004", kTitle, kBoxes, "F70 F71 F72"),
    Form11Page(12, "2005", kTitle, kBoxes, "F70 F71 F72"),
};

}  // namespace
