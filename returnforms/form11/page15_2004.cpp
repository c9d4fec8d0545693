#include "returnforms/core/return_pages.h"
#include "returnforms/panels/accounts_abroad.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/reliefs.h"

// Bank accounts and offshore funds opened in the year; from 2005 on also income and payments not shown elsewhere.

namespace {

const BoxPanels kBoxes{
    OnlyIn(2004, NewEuOffshoreFunds()), NewBankAccounts(),           NewNonEuOffshoreFunds(),
    From(2005, OtherIncome()),          From(2005, OtherPayments()),
};

const RegisterPages kRegistered{
    Form11Page(15, "2004", "Accounts and funds opened abroad", kBoxes),
    AndLater(Form11Page(15, "2005", "Accounts abroad, other income", kBoxes, "TE16 TE17")),
};

}  // namespace
