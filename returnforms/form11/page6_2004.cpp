#include "returnforms/core/return_pages.h"
#include "returnforms/form11/accounts_panels.h"

// The trading and profit and loss accounts of the trades.

namespace {

const BoxPanels kBoxes{AccountingPeriods(), TradingIncome(), TradingAccount(), TradingExpenses()};

const RegisterPages kRegistered{
    WithBarcodeIn("F1", Form11Page(6, "2004", "Trading accounts", kBoxes)),
    WithBarcodeIn("F1", AndLater(Form11Page(6, "2005", "Trading accounts", kBoxes))),
};

}  // namespace
