#include "returnforms/core/rental_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/investments.h"

// Capital allowances and losses of let property, and income from Irish investments.

namespace {

bool UsesExcessAllowances(Who who) {
  return SumRentalExcessUsedRestricted(who) > 0 || SumRentalExcessUsedUnrestricted(who) > 0;
}

const BoxPanels kBoxes{
    {.heading = "Capital allowances and losses of rental property",
     .boxes = {{"Capital allowances of earlier years", "TH33", "TH34", Fmt::Blank3, SumRentalCapitalAllowancePriorYear},
               {"Capital allowances of the year", "TH36", "TH35", Fmt::Blank3, SumRentalCapitalAllowanceCurrentYear},
               {"Total capital allowances", "TH25", "TH26", Fmt::Blank3,
                TotalOf{{SumRentalCapitalAllowancePriorYear, SumRentalCapitalAllowanceCurrentYear}}},
               {"Losses claimed in the year", "TH39", "TH40", Fmt::Blank3, SumRentalLossesClaimedCurrentYear, 0, 2004},
               {"Losses of earlier years", "TH39", "TH40", Fmt::Blank3, SumRentalLossesForward, 2005},
               {"Excess allowances set against other income", "AgainstOtherIncomeS", "AgainstOtherIncomeSp",
                Fmt::TickIf, UsesExcessAllowances},
               {"Excess allowances not set against other income", "NotAgainstOtherIncomeS", "NotAgainstOtherIncomeSp",
                Fmt::TickIf},
               {"Restricted excess allowances used", "TH108", "TH109", Fmt::Blank3, SumRentalExcessUsedRestricted},
               {"Unrestricted excess allowances used", "TH110", "TH111", Fmt::Blank3,
                SumRentalExcessUsedUnrestricted}}},
    UntaxedIrishIncome(),
    TaxedInterest(),
    OnlyIn(2004, LoanStockAndRoyalties()),
    OnlyIn(2005, IncomeReceived()),
    OnlyIn(2005, IrishDividends()),
};

const RegisterPages kRegistered{
    Form11Page(9, "2004", "Rental losses, Irish investments", kBoxes),
    Form11Page(9, "2005", "Rental losses, Irish investments", kBoxes),
};

}  // namespace
