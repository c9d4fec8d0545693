#include "returnforms/core/return_pages.h"
#include "returnforms/form11/accounts_panels.h"

// Pages 5 and 6: extracts from the accounts of the trades. The balance sheet runs from one to the other.

namespace {

QString PpsNumber() { return GENINFOQuery->FieldByName("TAXNO").Text(); }

/// The lines of the balance sheet that stand on page 5 in 2002, and on page 6 in 2003.
constexpr char kMoved[] = "F23 F24 F25 F26 F27";

const BoxPanels kPage5{
    With(AccountingPeriods(), {{"PPS number", "F2", "", Stands::Centre, PpsNumber}}),
    TradingIncome(),
    TradingAccount(),
    TradingExpenses(),
    CapitalAccount(),
    Until(2002, Without("S1 S2 S65", BalanceSheet())),
    From(2003, Without(kMoved, Without("S1 S2 S65", BalanceSheet()))),
};
const BoxPanels kPage6{
    Until(2002, Without(kMoved, Without("F21 F22", BalanceSheet()))),
    From(2003, Without("F21 F22", BalanceSheet())),
    ProfitOrLoss(),
    ProfitAdjustments(),
    NotesToAccounts(),
    DetailsOfNotes(),
};

constexpr char kSpare[] = "S58 S59 S60 S61 S62 S63 S64";
const RegisterPages kRegistered{
    WithBarcodeIn("F1", Form11Page(5, "2002", "Extracts from accounts", kPage5)),
    WithBarcodeIn("F1", Form11Page(5, "2003", "Extracts from accounts", kPage5)),
    Form11Page(6, "2002", "Extracts from accounts, continued", kPage6, kSpare),
    Form11Page(6, "2003", "Extracts from accounts, continued", kPage6, kSpare),
};

}  // namespace
