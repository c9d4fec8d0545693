/*
 * Declares the report of BES and film investments from P_EXPAND, with the amount split between
 * self and spouse.
 */
#include "reports/frame/schedule_report.h"

namespace {
// Any type but "Other", an empty one included, reads as a designated fund.
QString NatureOfInvestment(const Row& row) { return row.Text("TYPE") == "Other" ? "Direct" : "Via Designated Fund"; }

const ScheduleReports kReport({
    {.className = "TfrmRepBESFilm",
     .table = "P_EXPAND",
     .schedule = "Schedule 11.45",
     .title = "Business Expansion Scheme/Film Investment",
     .columns = {{"Company", "COMPANY"},
                 {"Nature Of Investment", NatureOfInvestment},
                 {"BES/Film", "CATEG"},
                 {"", "AMOUNT", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},
});
}  // namespace
