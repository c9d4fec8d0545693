/*
 * Lists the clients with a P_SALPEN row that meets PaysClassS in a tax year, with the date of
 * their Form 11. AskYear shows the note and passes the year on; three tables are then read once
 * each and looked up by client while the loop runs.
 */
#include "facts/administration.h"
#include "facts/employments.h"
#include "practice/reports/practice_list.h"

namespace {

void PrintDirectors(const QString& taxYear) {
  const PracticeRows offices("P_SALPEN", taxYear, PaysClassS), admin("TAXADMIN", taxYear);
  const PracticeRows returns("STAT", taxYear, IsForm11Submission);
  PracticeList list({.title = "Company Directors Listing",
                     .heading = "Tax Year " + taxYear,
                     .columns = {{"Self/\nSpouse"}, {"Date Form 11\nSubmitted"}, {"Partner"}},
                     .referenceCaption = "Ref. No."});
  for (const Row& client : AllClients({})) {
    if (!offices.Has(client)) continue;
    // Only the first such row counts: a client with two gets one line, with the company entered
    // first.
    const Row office = offices.First(client);
    // A client without a TAXADMIN or STAT row still gets a line, as First then gives an empty row
    // to DateOfForm11.
    list.Add(client, {office.Text("SELF"), DateOfForm11(admin.First(client), returns.First(client)).Text(),
                      client.Text("PART_INIT")});
    list.Below({Labelled("Company:", office.Text("EMPLOY"))});
  }
  list.ShowList();
}

const PromptedReport kClass(
    "TFRMREPCOMPANYDIRECTORSLISTING", "Company Directors Listing",
    AskYear(PrintDirectors,
            "Company Directors Listing:\n\nFrom 6 April 1992 every director of a company that is not dormant is a "
            "chargeable person, who must file a return each year without being asked, even when all of the "
            "director's income is taxed under PAYE. The latest date for a return is 31 January after the end of the "
            "tax year.\n\nA late return costs a surcharge of 10% of the year's liability, PAYE included: a director "
            "whose tax of £10,000 was all deducted under PAYE still pays £1,000."));

}  // namespace
