/*
 * Declares the report of home alarms from ALARM, with one cost for each row and the addresses of
 * relative and installer beneath it.
 */
#include "reports/frame/schedule_report.h"

namespace {
void PrintAlarm(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  // Reads REL_ADD1 to REL_ADD3 and I_ADD1 to I_ADD3, each address spanning the name and tax number
  // columns of its owner.
  for (const QString line : {"1", "2", "3"})
    report.Child({"", {row.Text("REL_ADD" + line), 2}, {row.Text("I_ADD" + line), 2}});
}

const ScheduleReports kReport({
    {.className = "TfrmRepHomeAlarm",
     .table = "ALARM",
     .schedule = "Schedule 11.C",
     .title = "Home Alarms",
     .columns = {{"For Whom", "FOR_WHOM"},
                 {"Relative", "REL_NAME"},
                 {"Relative\nTax No.", "RELTAXREF"},
                 {"Installer", "I_NAME"},
                 {"Installer\nTax No.", "INSTAXREF"},
                 {"Cost", "COST", "0.00", Split::Sum}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData,
     .row = PrintAlarm},
});
}  // namespace
