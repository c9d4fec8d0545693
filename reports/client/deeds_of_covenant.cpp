/*
 * Declares the report of deeds of covenant from P_COVE, whose row function prints the address
 * beneath each deed.
 */
#include "reports/frame/schedule_report.h"

namespace {
void PrintDeed(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  QStringList address = {row.Text("AD1"), row.Text("AD2"), row.Text("AD3")};
  // Empty parts go before joining, so a missing second line leaves no doubled comma.
  address.removeAll("");
  // Five columns: three of text and two for the split amount.
  if (!address.isEmpty()) report.Child({{"Address: " + address.join(", "), 5}});
}

const ScheduleReports kReport({
    {.className = "TFrmRepDeedsofCovenant",
     .table = "P_COVE",
     .schedule = "Schedule 11.20",
     .title = "Deeds of Covenant",
     .columns = {{"Covenantee", "COVENTEE"},
                 {"Date of Deed", "DATE_D"},
                 {"Relationship\nto Payer", "RELATION"},
                 {"Amounts Paid By", "AMOUNT", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = nullptr,
     .row = PrintDeed},
});
}  // namespace
