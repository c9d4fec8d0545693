/*
 * Lists queries of the session's tax year that still await completion. The test for reply and date
 * runs while PracticeRows loads QUERYREV; the choice of staff follows in the loop, since it needs
 * the client's row that All() joins on.
 */
#include "practice/reports/practice_list.h"

namespace {

void PrintOutstandingQueries(const ReportBy& by, const DateRange& dates) {
  // Any reply but the exact text "Complete" counts as outstanding, an empty one too.
  const auto isOutstanding = [&](const Row& query) {
    return query.Text("C_P_REPLY") != "Complete" && dates.Holds(query.Date("Q_DATE"));
  };
  PracticeList list({.title = "Outstanding Queries for " + session.CurrentTaxYear,
                     .heading = dates.Text(),
                     .columns = {{"Query Date"}, {"Reply Date"}, {"Note"}}});
  for (const auto& [client, query] : PracticeRows("QUERYREV", session.CurrentTaxYear, isOutstanding).All()) {
    if (!by.Holds(client)) continue;
    list.Add(client, TextsOf(query, {"Q_DATE", "R_DATE", "NOTE"}));
    list.Below({Labelled("Respondant Name:", query.Text("QUERANT")),
                Labelled("Reply Details:", query.Text("C_P_REPLY"), 2), Labelled(by.staff.name, by.Initials(client))});
  }
  list.ShowList();
}

const PromptedReport kClass("TFRMREPOUTSTANDINGQUERIES", "Outstanding Queries", [](ReportPrompt& prompt) {
  const auto* by = prompt.Ask<ReportByQuestion>();
  const auto* dates = prompt.Ask<DateRangeQuestion>("Report on Query Date Range From:");
  prompt.OnOk([=] { PrintOutstandingQueries(by->Answer(), dates->Answer()); });
});

}  // namespace
