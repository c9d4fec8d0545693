// Dividends from companies in Great Britain and Northern Ireland, up to four payments for each holding.
#include "reports/frame/foreign_rates.h"

namespace {
// Worked out from the row it is given, so it serves whole holdings and single payments alike:
// gross 100 and credit 20 give 80. After 1998 this is the one amount column left.
double Net(const Row& row) { return row.Number("GROSS") - row.Number("TAX_CREDIT"); }

void PrintHolding(ScheduleSheet& sheet, PrintFlow&, const Row& row) {
  if (row.Text("DIV") != "Y") return sheet.Add(row);
  // Payments are renamed to the columns of an undivided row, so the same sheet prints and sums
  // both.
  for (int payment = 1; payment <= 4; ++payment) {
    const Row one = PaymentOf(row, payment,
                              {{"DATE", "DIV"}, {"NO_SHARES", "NO_SHARES"}, {"GROSS", "GROSS"}, {"TAX_CREDIT", "TAX"}});
    // One filled field is enough: a payment of 50 without a date is still printed and counted,
    // while an empty slot leaves no line.
    if (one.Date("DATE").isValid() || one.Number("NO_SHARES") > 0 || one.Number("GROSS") > 0 ||
        one.Number("TAX_CREDIT") > 0)
      sheet.Add(one);
  }
}

const ScheduleReports kReports({
    {.className = "TfrmRepUKDistrib",
     .table = "P_DISTRI",
     .schedule = "Schedule 11.7C",
     .title = "UK Distributions",
     .columns = {{"Company", "NAME"},
                 {"Share Type", "SHARETYPE"},
                 {"Recipient", "SELF"},
                 {"Date", "DATE"},
                 {"Holding", "NO_SHARES", "#"},
                 ReportColumn{"Gross", "GROSS", "0.00", Split::Sum}.Until(1998),
                 ReportColumn{"Tax\nCredit", "TAX_CREDIT", "0.00", Split::Sum}.Until(1998),
                 {"Net\nAmount", Net, "0.00", Split::Sum}},
     .landscape = true,
     .client = ClientBand::FirstPage,
     .facts = SterlingFacts,
     .row = PrintHolding,
     .total = [](ScheduleSheet& sheet) { SterlingTotals(sheet, "Sterling Totals"); }},
});
}  // namespace
