// Loans from an employer at a preferential rate.
#include "facts/employments.h"
#include "reports/frame/schedule_report.h"

namespace {
// Gives the heading under which a loan is listed. Whatever is not a principal residence loan
// counts as a term loan, so no loan is without a group.
QString KindOfLoan(const Row& loan) {
  return IsPrincipalResidenceLoan(loan) ? "Principal Private Residence" : "Term Loan";
}

// Interest paid and the BIK amount are summed; the loan amount and the rate are shown without a
// total.
const ScheduleReports kReports({
    {.className = "TfrmRepPrefLoans",
     .table = "P_PRE_LO",
     .schedule = "Schedule 11.11G",
     .title = "Preferential Loans",
     .columns = {{"Employer", "LEND_NAM"},
                 {"Self/\nSpouse", "SELF"},
                 {"First\nTime", "FIRST"},
                 {"Date Loan\nTaken Out", "TAKEN"},
                 {"Loan\nAmount", "VALUE", "0.00"},
                 {"Rate Of\nInterest", "RATES_INT", "0.00"},
                 {"Interest\nPaid", "INT_PAID", "0.00", Split::Sum},
                 {"BIK\nAmount", "BIK_AMT", "0.00", Split::Sum}},
     .noData = kNoRelevantData,
     .group = KindOfLoan},
});
}  // namespace
