#include "common/formats.h"
#include "common/numbers.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/rental_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Capital allowances and losses of let property, and income from Irish investments.

namespace {

double CurrentYearAllowances(Who who) { return RoundAmountByMode(3, SumRentalCapitalAllowanceCurrentYear(who)); }
double PriorYearAllowances(Who who) { return RoundAmountByMode(3, SumRentalCapitalAllowancePriorYear(who)); }

bool UsesExcessAllowances(Who who) {
  return SumRentalExcessUsedRestricted(who) > 0 || SumRentalExcessUsedUnrestricted(who) > 0;
}

/// The sum of the boxes above it.
double UntaxedIncome(Who who) {
  double sum = 0;
  for (const auto part : {SumUntaxedGovernmentStockIncome, SumUntaxedExchequerBillIncome,
                          SumUntaxedCreditUnionDividends, SumUntaxedOtherLoansInvestmentsIncome})
    sum += CutToWhole(part(who));
  return sum;
}

const BoxPanels kBoxes{
    {.heading = "Capital allowances and losses of rental property",
     .boxes = {{"Capital allowances of earlier years", "TH33", "TH34", Fmt::Blank1, PriorYearAllowances},
               {"Capital allowances of the year", "TH36", "TH35", Fmt::Blank1, CurrentYearAllowances},
               {"Total capital allowances", "TH25", "TH26", Fmt::Blank1,
                [](Who who) { return PriorYearAllowances(who) + CurrentYearAllowances(who); }},
               {"Losses claimed in the year", "TH39", "TH40", Fmt::Blank3, SumRentalLossesClaimedCurrentYear, 0, 2004},
               {"Losses of earlier years", "TH39", "TH40", Fmt::Blank3, SumRentalLossesForward, 2005},
               {"Excess allowances set against other income", "AgainstOtherIncomeS", "AgainstOtherIncomeSp",
                Fmt::TickIf, UsesExcessAllowances},
               {"Excess allowances not set against other income", "NotAgainstOtherIncomeS", "NotAgainstOtherIncomeSp",
                Fmt::TickIf},
               {"Restricted excess allowances used", "TH108", "TH109", Fmt::Blank3, SumRentalExcessUsedRestricted},
               {"Unrestricted excess allowances used", "TH110", "TH111", Fmt::Blank3,
                SumRentalExcessUsedUnrestricted}}},
    {.heading = "Irish income received without deduction of tax",
     .boxes = {{"Government stocks", "TH41", "TH45", Fmt::Blank1, SumUntaxedGovernmentStockIncome},
               {"Exchequer bills", "TH42", "TH46", Fmt::Blank1, SumUntaxedExchequerBillIncome},
               {"Credit union dividends", "TH43", "TH47", Fmt::Blank1, SumUntaxedCreditUnionDividends},
               {"Other loans and investments", "TH44", "TH48", Fmt::Blank1, SumUntaxedOtherLoansInvestmentsIncome},
               {"Total", "TH100", "TH101", Fmt::Blank1, UntaxedIncome}}},
    {.heading = "Irish interest received under deduction of tax",
     .boxes = {{"Gross deposit interest", "TH29", "TH30", Fmt::Blank2, SumDepositInterestGross},
               {"Gross interest on special savings accounts", "TH31", "TH32", Fmt::Blank2,
                SumSpecialSavingsInterestIfAgedOrIncapacitated}}},
    OnlyIn(2004, LoanStockAndRoyalties()),
    OnlyIn(2005, IncomeReceived()),
    OnlyIn(2005, IrishDividends()),
};

void FillF11Page92004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page92005(PageRun& run) { FillBoxes(kBoxes, run); }

const RegisterPages kRegistered{
    Form11Page(9, "2004", "Rental losses, Irish investments",
               "W REFNO TAXNO BCODE TH25 TH26 TH33 TH34 TH35 TH36 AgainstOtherIncomeS NotAgainstOtherIncomeS "
               "AgainstOtherIncomeSp NotAgainstOtherIncomeSp TH39 TH40 TH41 TH42 TH43 TH44 TH45 TH46 TH47 TH48 "
               "TH100 TH101 TH108 TH109 TH110 TH111 TH29 TH30 TH31 TH32 FR3 FR4 P3_10_IN_S P3_10_INSP "
               "P3_10TXD_S P3_10TXDSP",
               FillF11Page92004, kBoxes),
    Form11Page(9, "2005", "Rental losses, Irish investments",
               "W REFNO TAXNO BCODE TH25 TH26 TH33 TH34 TH35 TH36 AgainstOtherIncomeS NotAgainstOtherIncomeS "
               "AgainstOtherIncomeSp NotAgainstOtherIncomeSp TH39 TH40 TH41 TH42 TH43 TH44 TH45 TH46 TH47 TH48 "
               "TH100 TH101 TH108 TH109 TH110 TH111 TH29 TH30 TH31 TH32 FR9 FR10 P3_11_TYPE P3_11_TYPESP FR7 "
               "FR8 FR7_TAXD FR8_TAXD",
               FillF11Page92005, kBoxes),
};

}  // namespace
