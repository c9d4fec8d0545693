#include "common/formats.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/accounts_boxes.h"

// The balance sheets of the trades, and what their profits were adjusted by.

namespace {

Box Figure(const char* caption, const char* fields, const char* name) {
  return AccountsBox(caption, fields, Fmt::Blank4,
                     [name](const TradeColumn& column) { return FormatAmountOrBlank(4, SumAccounts(column, name)); });
}

const BoxPanels kBoxes{
    {.heading = "Capital account",
     .boxes = {Figure("Cash or capital introduced", "F18 F43 F68", "CAPITAL"),
               Figure("Drawings (net of tax and pension contributions)", "F19 F44 F69", "DRAWINGS"),
               SignedSizeBox("Closing capital balance", "F20 F45 F70", "CLOSINGBAL"),
               SignBox("F20_A F45_A F70_A", "CLOSINGBAL")},
     .columns = kTradeColumns},
    {.heading = "Balance sheet",
     .boxes = {Figure("Stock, work in progress and finished goods", "F21 F46 F71", "STOCK"),
               Figure("Debtors and prepayments", "F22 F47 F72", "DEBTORS"),
               Figure("Cash and bank (debit)", "F23 F48 F73", "CASHBANK"),
               Figure("Bank, loans and overdraft (credit)", "F24 F49 F74", "LOANS"),
               Figure("Client account balances (debit)", "F25 F50 F75", "CDEBIT"),
               Figure("Client account balances (credit)", "F26 F51 F76", "CCREDIT"),
               Figure("Creditors and accruals", "F27 F52 F77", "ACCURALS"),
               Figure("Tax creditors", "S1 S20 S39", "TAXCREDIT"),
               SignedSizeBox("Net assets", "S2 S21 S40", "NETASSETS"), SignBox("S2_A S21_A S40_A", "NETASSETS")},
     .columns = kTradeColumns},
    {.heading = "Profit or loss",
     .boxes = {Figure("Net profit per accounts", "S3 S22 S41", "NETPROFIT"),
               Figure("Net loss per accounts", "S4 S23 S42", "NETLOSS")},
     .columns = kTradeColumns},
    {.heading = "Adjustments",
     .boxes = {Figure("Motor expenses", "S5 S24 S43", "MOTOREXP"),
               Figure("Donations and entertainment", "S6 S25 S44", "DONATIONS"),
               Figure("Light, heat and phone", "S7 S26 S45", "LIGHTHEAT"),
               Figure("Net gain on the sale of fixed or chargeable assets", "S8 S27 S46", "NETGAIN"),
               Figure("Net loss on the sale of fixed or chargeable assets", "S9 S28 S47", "NETLOSS2")},
     .columns = kTradeColumns},
};

void FillF11Page72004(PageRun& run) {
  for (const char* sign : {"F20_A", "S2_A", "F45_A", "S21_A", "F70_A", "S40_A"}) run.Set(sign, "");
  FillBoxes(kBoxes, run);
}
void FillF11Page72005(PageRun& run) { FillF11Page72004(run); }

const RegisterPages kRegistered{
    Form11Page(7, "2004", "Capital and balance sheets",
               "W REFNO TAXNO BCODE S1 S2 S2_A S3 S4 S5 S6 S7 S8 S9 S20 S21 S21_A S22 S23 S24 S25 S26 S27 S28 "
               "S39 S40 S40_A S41 S42 S43 S44 S45 S46 S47 S58 S59 S60 S61 S62 S63 S64 F18 F19 F20 F20_A F21 F22 "
               "F23 F24 F25 F26 F27 F43 F44 F45 F45_A F46 F47 F48 F49 F50 F51 F52 F68 F69 F70 F70_A F71 F72 F73 "
               "F74 F75 F76 F77",
               FillF11Page72004, kBoxes),
    Form11Page(7, "2005", "Capital and balance sheets",
               "W REFNO TAXNO BCODE S1 S2 S2_A S3 S4 S5 S6 S7 S8 S9 S20 S21 S21_A S22 S23 S24 S25 S26 S27 S28 "
               "S39 S40 S40_A S41 S42 S43 S44 S45 S46 S47 S58 S59 S60 S61 S62 S63 S64 F18 F19 F20 F20_A F21 F22 "
               "F23 F24 F25 F26 F27 F43 F44 F45 F45_A F46 F47 F48 F49 F50 F51 F52 F68 F69 F70 F70_A F71 F72 F73 "
               "F74 F75 F76 F77",
               FillF11Page72005, kBoxes),
};

}  // namespace
