// Interest paid in full, by kind of loan; each page has the totals of the loans on it.
#include "facts/reliefs.h"
#include "reports/frame/schedule_report.h"

namespace {
/// Also a loan for which the kind of company is still to be entered.
bool IsBusinessInvestment(const Row& loan) { return loan.Text("TYPE") == "I" && loan.Text("CO_TYPE") != "PU"; }

const ScheduleReports kReports({
    {.className = "TFrmRepLoanInterest",
     .table = "P_BRIDGE",
     .schedule = "Schedule 11.18",
     .title = "Interest Paid in Full",
     .columns = {{"Lenders Name", "LEND_NAM"},
                 {"Loan Acc.\nNumber", "L_AC_NO"},
                 {"Date Loan\nTaken Out", "TAKEN"},
                 {"Amount\nof Loan", "AMOUNT", "0.00"},
                 {"First\nTime", "FIRST"},
                 {"Interest Paid", "INT_PAID", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = "No relevant data on file for this tax year",
     .parts = {{"Bridging Loan", IsBridgingLoan},
               {"Mortgage Loan", [](const Row& loan) { return loan.Text("TYPE") == "O"; }},
               {"Business Investment Purpose", IsBusinessInvestment}},
     .totalsByPage = true},
});
}  // namespace
