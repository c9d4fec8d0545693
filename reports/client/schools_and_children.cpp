// Gifts to designated schools, and the qualifying children.
#include "facts/children.h"
#include "reports/frame/schedule_report.h"

namespace {
// Both names are trimmed before they are joined, so "Ann " and " Byrne" give "ANN BYRNE".
QString ChildsName(const Row& row) {
  return row.Text("NAME").trimmed().toUpper() + " " + row.Text("SURNAME").trimmed().toUpper();
}

// The check on the child decides, not the text: an INFIRMITY noted for a child who fails it still
// prints as N/A.
QString Incapacity(const Row& row) { return IsIncapacitatedChild(row) ? row.Text("INFIRMITY") : "N/A"; }

// The row goes first because the school belongs beneath its child. The school line is printed even
// when SCH_NAME is empty.
void PrintChild(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Child({{"School/Employer", 1, Look::Quiet}, {row.Text("SCH_NAME"), 3}});
}

const ScheduleReports kReports({
    {.className = "TFRMRepGiftsDesignatedSchools",
     .table = "SCHOOLS",
     .schedule = "Schedule 11.GS",
     .title = "Gifts To Designated Schools ",
     .columns = {{"School", "SCHOOL"},
                 {"Address", "ADDRESS"},
                 {"Date", "DATE_DON"},
                 {"", "AMOUNT", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended "},

    {.className = "TFRMREPCHILDREN",
     .table = "P_CHILDR",
     .schedule = "Schedule 11.13",
     .title = "Qualifying Children",
     .columns = {{"Child's Name", ChildsName},
                 {"Date of\nBirth", "KID_DOB"},
                 {"Annual\nIncome", "KID_INC", "0.00", Split::Sum},
                 {"Nature of Incapacity (if applicable)", Incapacity}},
     .heading = "For Period Ended ",
     .totals = "Report Totals  ",
     .row = PrintChild},
});
}  // namespace
