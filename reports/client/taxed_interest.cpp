// Interest from which Irish tax was deducted: deposits and loan stocks, both from P_ITI_IN.
#include "facts/investments.h"
#include "reports/frame/schedule_report.h"

namespace {
/// A holding that was paid twice in the year prints both payments; its total is the interest of the row.
void PrintPayments(ScheduleSheet& sheet, PrintFlow&, const Row& row) {
  sheet.Count(row);
  if (row.Text("DIV") != "Y") return sheet.Print(row);
  for (const int payment : {1, 2}) sheet.Print(PaymentOf(row, payment, {{"DAT_REC", "DIV"}, {"GROSS", "INCOME"}}));
}

const ReportColumn kInterest = {"", "GROSS", "0.00", Split::SelfSpouseTotal};

const ScheduleReports kReports({
    {.className = "TFrmRepIrishTaxedDepositInterest",
     .table = "P_ITI_IN",
     .schedule = "Schedule 11.4A",
     .title = "Irish Taxed Interest - Deposit Interest",
     .columns = {{"Source of Income", "LEND_NAM"},
                 {"Date of Interest\nReceived", "DAT_REC"},
                 {"Account\nNumber", "ACCNO"},
                 kInterest},
     .parts = {{"Ordinary Deposit Accounts", IsOrdinaryDeposit}, {"Special Saving Accounts", IsSpecialSavings}}},

    {.className = "TFRMREPORTIRISHTAXEDINTERESTLOANSTOCKS",
     .table = "P_ITI_IN",
     .schedule = "Schedule 11.4b",
     .title = "Irish Taxed Interest - Loan Stocks",
     .columns =
         {{"Source Of Income", "LEND_NAM"}, {"Date Interest\nReceived", "DAT_REC"}, {"Quantity", "L_AC_NO"}, kInterest},
     .parts = {{"", IsLoanStock}},
     .row = PrintPayments},
});
}  // namespace
