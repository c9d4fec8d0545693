/*
 * Lays out page 12 for 2002 and 2003 from one list, whose year switches decide what each return
 * shows.
 */
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/accounts_abroad.h"
#include "returnforms/panels/income_abroad.h"

// Other income from abroad, foreign life policies and offshore funds.

namespace {

// The funds outside the EU leave out TH15 here; page 13 of 2002 keeps it and drops TE19, TE20 and
// TE22 instead.
const BoxPanels kBoxes{
    {.heading = "Cross-border workers", .boxes = {From(2003, CrossBorderIncome())}},
    From(2003, IncomeNotTaxedAbroad()),
    IncomeTaxedAbroad(),
    ForeignLifePolicies(),
    NewLifePolicies(),
    EuOffshoreFunds(),
    NewEuOffshoreFunds(),
    Until(2002, Without("TH15", NewNonEuOffshoreFunds())),
};

const RegisterPages kRegistered{
    Form11Page(12, "2002", "Foreign income, funds, policies", AmountsAs(Fmt::None2, kBoxes)),
    Form11Page(12, "2003", "Foreign income, funds, policies", AmountsAs(Fmt::None2, kBoxes)),
};

}  // namespace
