/*
 * Declares the report of dependent relatives from P_DREL_M. Two columns are worked out from the
 * row, the full name and the share contributed, and PrintRelative puts the address under the name.
 */
#include "reports/frame/schedule_report.h"

namespace {
void PrintRelative(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Lines({row.Text("ADDRESS1"), row.Text("ADDRESS2"), row.Text("ADDRESS3")});
}

QString RelativesName(const Row& row) { return row.Text("NAME").trimmed() + " " + row.Text("SURNAME").trimmed(); }

/// The client's part, in per cent, of what all contribute to a relative's upkeep.
double Contributed(const Row& row) {
  const double own = row.Number("TP_CONT"), others = row.Number("OTH_CONT");
  // With no other contributor the share is 100, even if the client's own figure is zero, which
  // also avoids dividing zero by zero. Otherwise 300 of their own beside 100 from others gives 75.
  if (others == 0) return 100;
  return own == 0 ? 0 : own / (others + own) * 100;
}

const ScheduleReports kReport({
    {.className = "TfrmRepDependentRelatives",
     .table = "P_DREL_M",
     .schedule = "Schedule 11.14",
     .title = "Dependent Relatives",
     .columns = {{"Name & Address", RelativesName},
                 {"Relationship", "REL_TO_CL"},
                 {"Date of\nBirth", "REL_DOB"},
                 {"Income", "TOTAL", "0.00", Split::Sum},
                 {"% Contributed", Contributed, "0.00"}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData,
     .row = PrintRelative},
});
}  // namespace
