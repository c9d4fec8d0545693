/*
 * Declares the report of fees paid to private colleges from COLLEG, with one fee amount for each
 * row. PrintCollege serves as its row function: it adds the row first, so that the address lines
 * come below it.
 */
#include "reports/frame/schedule_report.h"

namespace {
void PrintCollege(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Lines({row.Text("ADDRESS1"), row.Text("ADDRESS2"), row.Text("ADDRESS3")}, 2);
}

const ScheduleReports kReport({
    {.className = "TfrmRepFeesPrivateColleges",
     .table = "COLLEG",
     .schedule = "Schedule 11.A",
     .title = "Fees Paid to Private Colleges",
     .columns = {{"Student", "TOWHOM"},
                 {"Name", "NAME"},
                 {"College", "COLLEGE"},
                 {"Course", "COURSE"},
                 {"Fees", "FEE_AMOUNT", "0.00", Split::Sum}},
     .heading = "For Period Ended ",
     .totals = "Report Totals  ",
     .noData = kNoRelevantData,
     .row = PrintCollege},
});
}  // namespace
