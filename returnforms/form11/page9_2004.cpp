#include "returnforms/core/return_pages.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/rents.h"

// Capital allowances and losses of let property, and income from Irish investments.

namespace {

const BoxPanels kBoxes{
    RentalAllowancesInWholeEuro(),         UntaxedIrishIncome(),         TaxedInterest(),
    OnlyIn(2004, LoanStockAndRoyalties()), From(2005, IncomeReceived()), From(2005, IrishDividends()),
};

const RegisterPages kRegistered{
    Form11Page(9, "2004", "Rental losses, Irish investments", kBoxes),
    AndLater(Form11Page(9, "2005", "Rental losses, Irish investments", kBoxes)),
};

}  // namespace
