/*
 * Registers one schedule report on the rows of P_RETIR, with the policy details shown as entered
 * and the premium paid split between self and spouse.
 */
#include "reports/frame/schedule_report.h"

namespace {
const ScheduleReports kReport({
    {.className = "TFrmRep_RetirementAnnuities",
     .table = "P_RETIR",
     .schedule = "Schedule 11.16",
     .title = "Retirement Annuities",
     .columns = {{"Occupation", "OCCUPATION"},
                 {"Insurance Company", "NAME"},
                 {"Contract", "CONT_NO"},
                 {"Date", "PREM_DAT"},
                 {"Premium Paid", "PREM_PAID", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},
});
}  // namespace
