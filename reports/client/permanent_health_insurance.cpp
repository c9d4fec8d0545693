/*
 * Registers one schedule report on the rows of PPER_INS, with the premium paid as its one summed
 * column.
 */
#include "reports/frame/schedule_report.h"

namespace {
const ScheduleReports kReport({
    {.className = "TFrmRepPermanentHealthInsurance",
     .table = "PPER_INS",
     .schedule = "Schedule 11.15",
     .title = "Permanent Health Insurance",
     .columns = {{"Name of Company", "COMPANY"},
                 {"Policy No.", "POLICY"},
                 {"Premium Paid", "PREM_PAID", "0.00", Split::Sum}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},
});
}  // namespace
