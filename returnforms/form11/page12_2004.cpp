#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/uk_boxes.h"

// Share benefits, shares with deferred tax, distributions and pensions from the United Kingdom.

namespace {

double UkPension(Who who) { return SterlingToEuro(SumGbNiPensionGross(who)); }
double UkPensionTax(Who who) { return SterlingToEuro(SumGbNiPensionTaxDeducted(who)); }

const BoxPanels kBoxes{
    {.heading = "Share options and other share benefits",
     .boxes = {{"Chargeable benefit", "F10", "F11", Fmt::Blank2, SumShareBikTotal},
               {"Relevant tax on share options", "F32", "F33", Fmt::Blank3, SumShareOptionRelevantTax}}},
    {.heading = "Shares on which the tax was deferred",
     .boxes = {{"Number of shares disposed of", "F14", "F15", Fmt::CountIf, SumDeferredSharesDisposed},
               {"Chargeable amount", "F16", "F17", Fmt::Blank2, SumDeferredShareChargeableAmount},
               {"Tax due", "F18", "F19", Fmt::Blank3, SumDeferredShareTaxDue}}},
    {.heading = "Shares under an election by section 128A",
     .boxes = {{"Date of issue", "F60", "F61", Fmt::Short, GetDeferredShareIssueDate},
               {"Date of sale", "F62", "F63", Fmt::Short, GetDeferredShareSaleDate},
               {"Market value of the shares sold", "F66", "F67", Fmt::Blank2, SumDeferredShareMarketValueSold},
               {"Net gains", "F68", "F69", Fmt::Blank2, SumDeferredShareNetGains}}},
    {.heading = "Distributions from the United Kingdom",
     .boxes = {{"Net distributions", "F22", "F23", Fmt::Blank2,
                [](Who who) { return SterlingToEuro(CalcUkDistributionsNet(who)); }}}},
    {.heading = "Pensions from Great Britain and Northern Ireland",
     .boxes = {{"Gross pension", "F24", "F25", Fmt::Blank2, UkPension, 0, 2004},
               {"Tax deducted", "F26", "F27", Fmt::Blank3, UkPensionTax, 0, 2004},
               {"Paid by", "F40", "F41", Fmt::Text, GetGbNiPensionPayer, 0, 2004}}},
    {.heading = "Pensions from abroad",
     .boxes = {{"Gross pension", "PEN_S", "PEN_SP", Fmt::Blank2,
                [](Who who) { return UkPension(who) + SumForeignPensionGrossInEuro(who); }, 2005},
               {"Tax deducted", "PENT_S", "PENT_SP", Fmt::Blank3,
                [](Who who) { return UkPensionTax(who) + SumForeignPensionTaxInEuro(who); }, 2005}}},
    {.heading = "Deposit interest from the EU",
     .boxes = {{"Gross interest", "EU_S", "EU_SP", Fmt::Blank2, SumEuDepositInterestGross, 2005},
               {"Tax deducted", "EUT_S", "EUT_SP", Fmt::Blank2, SumEuDepositInterestTax, 2005}}},
};

void FillF11Page122004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page122005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kTitle = "Shares, and pensions from abroad";
const RegisterPages kRegistered{
    Form11Page(12, "2004", kTitle,
               "W REFNO TAXNO BCODE F10 F11 F14 F15 F16 F17 F18 F19 F22 F23 F24 F25 F26 F27 F40 F41 F60 F61 F62 F63 "
               "F66 F67 F70 F71 F72 F32 F33 F68 F69",
               FillF11Page122004, kBoxes),
    Form11Page(12, "2005", kTitle,
               "W REFNO TAXNO BCODE F10 F11 F14 F15 F16 F17 F18 F19 F60 F61 F62 F63 F66 F67 F70 F71 F72 F32 F33 F68 "
               "F69 F22 F23 PEN_S PEN_SP PENT_S PENT_SP EU_S EU_SP EUT_S EUT_SP",
               FillF11Page122005, kBoxes),
};

}  // namespace
