#include "returnforms/core/foreign_account_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Bank accounts and offshore funds opened in the year; from 2005 on also income and payments not shown elsewhere.

namespace {

void FillNewBankAccounts(PageRun& run) {
  if (CountNewForeignBankAccounts() == 0) return;
  for (const auto& [name, date, amount, intermediary, who] :
       {std::tuple("TH1_S", "TH2", "TH4", "TH6_S", "SELF"), {"TH1_SP", "TH3", "TH5", "TH6_SP", "SPOUSE"}}) {
    run.Set(name, GetNewForeignBankAccountNameAndAddress(who));
    run.Set(date, GetNewForeignBankAccountDate(who));
    run.Set(amount, FormatAmountOrBlank(2, SumNewForeignBankAccountInitialAmount(who)));
    run.Set(intermediary, GetNewForeignBankAccountIntermediary(who));
  }
}

const BoxPanels kBoxes{
    OnlyIn(2004, NewEuOffshoreFunds()),
    {.heading = "Foreign bank accounts opened in the year",
     .boxes = {{"Name and address", "TH1_S", "TH1_SP", Fmt::Text, BoxRule(FillNewBankAccounts)},
               {"Date of opening", "TH2", "TH3", Fmt::Short},
               {"Initial amount", "TH4", "TH5", Fmt::Blank2},
               {"Intermediary", "TH6_S", "TH6_SP", Fmt::Text}}},
    {.heading = "Offshore funds outside the EU acquired in the year",
     .boxes = {{"Name and address", "TE19_S", "TE19_SP", Fmt::Text, GetNewNonEuOffshoreFundNameAndAddress},
               {"Date of acquisition", "TE20", "TE21", Fmt::Short, GetNewNonEuOffshoreFundDate},
               {"Initial amount", "TE22", "TE23", Fmt::Blank2, SumNewNonEuOffshoreFundInitialAmountInEuro},
               {"Intermediary", "TH15_S", "TH15_SP", Fmt::Text, GetNewNonEuOffshoreFundIntermediary}}},
    OnlyIn(2005, OtherIncome()),
    OnlyIn(2005, OtherPayments()),
};

void FillF11Page152004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page152005(PageRun& run) { FillBoxes(kBoxes, run); }

const RegisterPages kRegistered{
    Form11Page(15, "2004", "Accounts and funds opened abroad",
               "W REFNO TAXNO BCODE TH1_S TH1_SP TH2 TH3 TH4 TH5 TH6_S TH6_SP TE19_S TE19_SP TE20 TE21 TE22 TE23 "
               "TH15_S TH15_SP TE13_S TE13_SP TE14 TE15 TE16 TE17 TE18_S TE18_SP",
               FillF11Page152004, kBoxes),
    Form11Page(15, "2005", "Accounts abroad, other income",
               "W REFNO TAXNO BCODE TH1_S TH1_SP TH2 TH4 TH3 TH4 TH5 TH6_S TH6_SP TE19_S TE19_SP TE20 TE21 TE22 TE23 "
               "TH15_S TH15_SP TE16 TE17 F20 F21 F20_A F21_A DESC_OTHIN DESC_OTHIN_SP S1 SP1 S37 S38 MAINT_B "
               "MAINT_B_SP",
               FillF11Page152005, kBoxes),
};

}  // namespace
