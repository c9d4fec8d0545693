#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/income_abroad.h"

// Share options, and pensions and employments in the United Kingdom and other countries.

namespace {

const BoxPanels kBoxes{
    {.heading = "Share options",
     .boxes = {{"Chargeable benefit", "F10", "F11", Fmt::None2, SumShareBikTotal},
               {"The tax is deferred", "DIDSELFDEFERSHARES", "DIDSPOUSEDEFERSHARES", Fmt::TickIf,
                ChangingIn(2003, SumDeferredShareBik, HasSharesIssuedByMarch28)},
               {"Benefit on which the tax is deferred", "F12", "F13", Fmt::None2, SumDeferredShareBik, 0, 2002},
               {"Benefit of shares issued by 28 March, tax deferred", "F12", "F13", Fmt::None2,
                SumShareBikIssuedByMarch28, 2003},
               {"Benefit of shares issued from 30 June on", "F12_A", "F13_A", Fmt::None2, SumShareBikIssuedFromJune30,
                2003},
               {"Relevant tax on shares issued from 30 June on", "F32", "F33", Fmt::None2,
                SumShareRelevantTaxIssuedFromJune30, 2003}}},
    DeferredShares(),
    From(2003, ElectedShares()),
    UkDistributions(),
    UkPensions(),
    Until(2002, UkEmployments()),
    From(2003, Without("F32", UkEmployments())),
    ForeignPensions(),
    ForeignEmployments(),
    Until(2002, IncomeNotTaxedAbroad()),
};

const RegisterPages kRegistered{
    Form11Page(11, "2002", "Shares, pay from abroad", AmountsAs(Fmt::None2, kBoxes)),
    Form11Page(11, "2003", "Shares, pay from abroad", AmountsAs(Fmt::None2, kBoxes), "F70 F71 F72"),
};

}  // namespace
