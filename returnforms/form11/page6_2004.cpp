#include "common/formats.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/accounts_boxes.h"

// The trading and profit and loss accounts of the trades.

namespace {

/// From 2005 on, accounts marked as a partnership's are never shown here.
bool HasFigures(const TradeColumn& column) {
  return HasFiguresHere(column) &&
         (ReturnParam.TaxYear == "2004" || AccountsText(column, "TYPE") != kOnPaperByPartnership);
}

/// From 2005 on, the accounts of the first two trades are apportioned.
double Share(const TradeColumn& column) {
  return ReturnParam.TaxYear == "2004" || column.isLast ? 1 : ShareOfTrade(column.First(), "APP_ACC");
}

Box Figure(const char* caption, const char* fields, const char* name) {
  const auto amount = [name](const TradeColumn& column) {
    return FormatAmountOrBlank(4, SumAccounts(column, name) * Share(column));
  };
  return AccountsBox(caption, fields, Fmt::Blank4, amount, HasFigures);
}

/// A date of the accounting period, which several trades don't have in common.
Box Period(const char* caption, const char* fields, const char* name) {
  const auto date = [name](const TradeColumn& column) -> std::optional<QString> {
    if (column.accounts.empty() && !column.isLast) return {};
    return column.IsShared() ? "" : column.First().Text(name);
  };
  return ColumnBox(caption, fields, Fmt::Short, date);
}

ColumnText IsOfType(const char* type) {
  return [type](const TradeColumn& column) { return TickIf(AccountsText(column, "TYPE") == type); };
}

std::optional<QString> EarlierReturn(const TradeColumn& column) {
  if (AccountsText(column, "TYPE") != kWithEarlierReturn) return {};
  return AccountsText(column, "TAX_RETURN");
}

std::optional<QString> IsPartnershipOnPaper(const TradeColumn& column) {
  return TickIf(!column.First().Logical("TRADE") && AccountsText(column, "TYPE") == kOnPaperByPartnership);
}

const BoxPanels kBoxes{
    {.heading = "Accounts",
     .boxes = {Period("Accounting period from", "F3 F28 F53", "YR_BEGIN"),
               Period("Accounting period to", "F4 F29 F54", "YEAR_END"),
               ColumnBox("Tax reference of the partnership", "TH22 TH22_B TH22_C", Fmt::Short, PartnershipReference,
                         2005),
               ColumnBox("Accounts came with the return for", "ACC_1 ACC_2 ACC_3", Fmt::Short, EarlierReturn),
               ColumnBox("Accounts of a partnership, sent on paper", "ACC_4 ACC_5 ACC_6", Fmt::TickIf,
                         IsPartnershipOnPaper, 0, 2004),
               ColumnBox("Turnover above the limit, accounts sent on paper", "ACC_7 ACC_8 ACC_9", Fmt::TickIf,
                         IsOfType(kOnPaperForTurnover))},
     .columns = kTradeColumns},
    {.heading = "Income",
     .boxes = {Figure("Sales, receipts, turnover", "F5 F30 F55", "SALES"),
               Figure("Receipts from Government agencies (GMS etc.)", "F6 F31 F56", "GMS"),
               Figure("Other income, including tax-exempt income", "F7 F32 F57", "OTHER")},
     .columns = kTradeColumns},
    {.heading = "Trading account",
     .boxes = {Figure("Purchases", "F8 F33 F58", "PURCHASES"),
               Figure("Gross trading profit", "F9 F34 F59", "TRADINGPRO")},
     .columns = kTradeColumns},
    {.heading = "Expenses and deductions",
     .boxes = {Figure("Salaries, wages and staff costs", "F10 F35 F60", "SALARIES"),
               Figure("Sub-contractors", "F11 F36 F61", "SUBCONT"),
               Figure("Consultancy and professional fees", "F12 F37 F62", "CONSULTANT"),
               Figure("Motor, travel and subsistence", "F13 F38 F63", "SUBSIST"),
               Figure("Repairs and renewals", "F14 F39 F64", "REPAIR"),
               Figure("Depreciation, goodwill and capital write-off", "F15 F40 F65", "WRITEOFF"),
               SignedSizeBox("Provisions, including bad debts", "F16 F41 F66", "BADDEBTS", HasFigures),
               SignBox("F16_A F41_A F66_A", "BADDEBTS", HasFigures),
               Figure("Other expenses (total)", "F17 F42 F67", "EXPENSES")},
     .columns = kTradeColumns},
};

void FillF11Page62004(PageRun& run) {
  run.Set("F1", GetBarcodeText());
  FillBoxes(kBoxes, run);
}
void FillF11Page62005(PageRun& run) { FillF11Page62004(run); }

const RegisterPages kRegistered{
    Form11Page(6, "2004", "Trading accounts",
               "W REFNO F1 TAXNO BCODE F3 F4 F5 F6 F7 F8 F9 F10 F11 F12 F13 F14 F15 F16 F16_A F17 F28 F29 F30 "
               "F31 F32 F33 F34 F35 F36 F37 F38 F39 F40 F41 F41_A F42 F53 F54 F55 F56 F57 F58 F59 F60 F61 F62 "
               "F63 F64 F65 F66 F66_A F67 ACC_1 ACC_2 ACC_3 ACC_4 ACC_5 ACC_6 ACC_7 ACC_8 ACC_9",
               FillF11Page62004, kBoxes),
    Form11Page(6, "2005", "Trading accounts",
               "W REFNO F1 TAXNO BCODE F3 F4 F5 F6 F7 F8 F9 F10 F11 F12 F13 F14 F15 F16 F16_A F17 F28 F29 F30 "
               "F31 F32 F33 F34 F35 F36 F37 F38 F39 F40 F41 F41_A F42 F53 F54 F55 F56 F57 F58 F59 F60 F61 F62 "
               "F63 F64 F65 F66 F66_A F67 ACC_1 ACC_2 ACC_3 ACC_7 ACC_8 ACC_9 TH22 TH22_B TH22_C",
               FillF11Page62005, kBoxes),
};

}  // namespace
