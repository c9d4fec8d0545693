#include "facts/administration.h"
#include "practice/reports/practice_list.h"

namespace {

void PrintWorkInProgress(const ReportBy& by) {
  const QString year = session.CurrentTaxYear;
  const PracticeRows trades("TRADE", year), accounts("TU_DATA", year), returns("STAT", year, IsForm11Submission);
  PracticeList list({.title = "Work In Progress Report",
                     .heading = by.Heading(),
                     .columns = {{by.staff.name}, {"Accounts\nReceived"}, {"Form 11\nSubmitted"}, {"Critical\nDate"}}});
  for (const Row& client : AllClients(by.Order())) {
    if (!by.Holds(client)) continue;
    list.Add(client, PrintTexts{by.Initials(client), accounts.First(client).Text("ACC_RECIEV")} +
                         TextsOf(returns.First(client), {"DAT_RET", "DAT2BRET"}));
    list.Below({Labelled("Business Name:", trades.First(client).Text("COMP_NAM"))});
  }
  list.ShowList();
}

const PromptedReport kClass("TFRMREPWORKINPROGRESS", "Work in Progress ", AskReportBy(PrintWorkInProgress));

}  // namespace
