#include "returnforms/core/return_pages.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/income_abroad.h"

// Share options, and pensions and employments in the United Kingdom and other countries.

namespace {

const BoxPanels kBoxes{
    ShareOptions(),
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
