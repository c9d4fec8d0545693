// Untaxed Irish interest and dividends, both from P_UNTAX.
#include "reports/frame/schedule_report.h"

namespace {
/// What was paid in two parts has a line for each.
void PrintParts(ScheduleSheet& sheet, PrintFlow&, const Row& row) {
  // DIS marks what was paid in parts. DIV can't serve for that here, since in this table it tells
  // dividends from interest.
  if (row.Text("DIS") != "Y") return sheet.Add(row);
  // Both parts are printed, even one without date or amount. They take the column names of an
  // undivided row, so the same columns fit either.
  for (const int part : {1, 2})
    sheet.Add(PaymentOf(row, part, {{"DAT_REC", "DIV"}, {"NOM_VAL", "CAP_VAL"}, {"INCOME", "INCOME"}}));
}

const ReportColumn kIncome = {"", "INCOME", "0.00", Split::SelfSpouseTotal};

// The two schedules test DIV in opposite ways, so a row of P_UNTAX appears in one of them and
// never in both.
const ScheduleReports kReports({
    {.className = "TFRMREPORTUNTAXIRINTEREST",
     .table = "P_UNTAX",
     .schedule = "Schedule 11.3",
     .title = "Untaxed Irish Interest",
     .columns = {{"Source of Income", "LEND_NAM"},
                 {"Date Interest\nReceived", "DAT_REC"},
                 {"Account\nNumber", "ACCNO"},
                 {"Capital\nValue", "NOM_VAL", "0.00"},
                 kIncome},
     .noData = kNoRelevantData,
     .parts = {{"", [](const Row& row) { return !row.Logical("DIV"); }}},
     .row = PrintParts},

    {.className = "TFRMREPORTUNTAXEDIRISHDIVIDENDS",
     .table = "P_UNTAX",
     .schedule = "Schedule 11.3",
     .title = "Untaxed Irish Dividends",
     .columns = {{"Source of Income", "LEND_NAM"},
                 {"Date Dividend\nReceived", "DAT_REC"},
                 {"Nominal\nValue", "NOM_VAL", "0.00"},
                 kIncome},
     .totals = "Report Totals  ",
     .noData = kNoRelevantData,
     .parts = {{"", [](const Row& row) { return row.Logical("DIV"); }}},
     .row = PrintParts},
});
}  // namespace
