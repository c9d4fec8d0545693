/*
 * Registers one schedule report on the rows of P_PAY_RE, in which both the amount paid and the tax
 * deducted are split between self and spouse.
 */
#include "reports/frame/schedule_report.h"

namespace {
const ScheduleReports kReport({
    {.className = "TFrmRepPaymentstoNonResidents",
     .table = "P_PAY_RE",
     .schedule = "Schedule 11.19",
     .title = "Rent Etc Paid To Non Residents",
     .columns = {{"Nature of Payment", "TYPE"},
                 {"Payee", "NAME"},
                 {"Amount\nPaid", "GROSS", "0.00", Split::SelfSpouse},
                 {"Tax\nDeducted", "TAX_DEDUC", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},
});
}  // namespace
