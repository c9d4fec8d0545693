/*
 * Declares the annuities report as data for ScheduleReports: rows of ANNUIT, with gross and tax
 * deducted split between self and spouse, and a caption for the totals.
 */
#include "reports/frame/schedule_report.h"

namespace {
const ScheduleReports kReport({
    {.className = "TFRMREPORTANNUITIES",
     .table = "ANNUIT",
     .schedule = "Schedule 11.4c",
     .title = "Annuities",
     .columns = {{"Source", "SOURCE"},
                 {"Description", "DESCRIPT"},
                 {"Date", "DATE_ANN"},
                 {"Gross", "GROSS", "0.00", Split::SelfSpouse},
                 {"Tax Deducted", "TAX", "0.00", Split::SelfSpouse}},
     .totals = "Report Totals  "},
});
}  // namespace
