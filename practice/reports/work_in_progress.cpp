/*
 * Shows for each client of a staff member how far the year's work has come: when the accounts were
 * received, when Form 11 was submitted and the critical date. The facts come from separate tables,
 * of which the client's first row is used, and a second line names the business.
 */
#include "facts/administration.h"
#include "practice/reports/practice_list.h"

namespace {

void PrintWorkInProgress(const ReportBy& by) {
  const QString year = session.CurrentTaxYear;
  const PracticeRows trades("TRADE", year), accounts("TU_DATA", year), admin("TAXADMIN", year);
  const PracticeRows returns("STAT", year, IsForm11Submission);
  PracticeList list({.title = "Work In Progress Report",
                     .heading = by.Heading(),
                     .columns = {{by.staff.name}, {"Accounts\nReceived"}, {"Form 11\nSubmitted"}, {"Critical\nDate"}}});
  for (const Row& client : AllClients(by.Order())) {
    if (!by.Holds(client)) continue;
    const Row received = accounts.First(client), submission = returns.First(client);
    list.Add(client, {by.Initials(client), received.Text("ACC_RECIEV"),
                      DateOfForm11(admin.First(client), submission).Text(), submission.Text("DAT2BRET")});
    // The name in the accounts comes first, and that of the first trade fills in when it is blank.
    // Further trades of the client are not named.
    const QString company = received.Text("COMPANY");
    list.Below({Labelled("Business Name:", company.isEmpty() ? trades.First(client).Text("COMP_NAM") : company)});
  }
  list.ShowList();
}

const PromptedReport kClass("TFRMREPWORKINPROGRESS", "Work in Progress ", AskReportBy(PrintWorkInProgress));

}  // namespace
