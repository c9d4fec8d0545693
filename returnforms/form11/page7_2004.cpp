#include "returnforms/core/return_pages.h"
#include "returnforms/form11/accounts_panels.h"

// The balance sheets of the trades, and what their profits were adjusted by.

namespace {

const BoxPanels kBoxes{CapitalAccount(), BalanceSheet(), ProfitOrLoss(), ProfitAdjustments()};

constexpr char kSpare[] = "S58 S59 S60 S61 S62 S63 S64";
const RegisterPages kRegistered{
    Form11Page(7, "2004", "Capital and balance sheets", kBoxes, kSpare),
    AndLater(Form11Page(7, "2005", "Capital and balance sheets", kBoxes, kSpare)),
};

}  // namespace
