/*
 * Declares the report of gifts to approved bodies from GIFTS, with the institution, date and
 * certificate of each and the amount split between self and spouse.
 */
#include "reports/frame/schedule_report.h"

namespace {
const ScheduleReports kReport({
    {.className = "TFrmRepgiftstothirdlevelinstitutions",
     .table = "GIFTS",
     .schedule = "Schedule 11.G9",
     .title = "Gifts/Donations to Approved Bodies",
     .columns = {{"Approved Body", "TYPE"},
                 {"Institution", "COLLEGE"},
                 {"Date\nReceived", "DATE_DON"},
                 {"Cert", "CERT"},
                 {"", "AMOUNT", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},
});
}  // namespace
