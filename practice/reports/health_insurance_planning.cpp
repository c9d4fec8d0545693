/*
 * Compares PHI_MAX from COMP_PAR with the policies in PPER_INS for one tax year. One listing takes
 * clients who have a trade and a computation but no policy, the other those whose premiums stay
 * below the limit. AskYear supplies the year to both, and PracticeRows holds the tables so that
 * the loop over AllClients only looks rows up.
 */
#include "practice/reports/practice_list.h"

// Who could claim relief for permanent health insurance, or more of it. The limit is the computation's.

namespace {

void PrintWithoutPolicy(const QString& taxYear) {
  const PracticeRows trades("TRADE", taxYear), computed("COMP_PAR", taxYear), policies("PPER_INS", taxYear);
  PracticeList list({.title = "Clients With No PHI " + taxYear,
                     .columns = {AmountColumn("Maximum\nPotential Relief"), {"Partner"}},
                     .referenceCaption = "Ref. No."});
  for (const Row& client : AllClients()) {
    if (!trades.Has(client) || !computed.Has(client) || policies.Has(client)) continue;
    list.Add(client, {WithCurrency(taxYear, computed.First(client).Number("PHI_MAX")), client.Text("PART_INIT")});
  }
  list.ShowList();
}

void PrintWithRoomForMore(const QString& taxYear) {
  const PracticeRows computed("COMP_PAR", taxYear), policies("PPER_INS", taxYear);
  PracticeList list({.title = "Clients With Potential For Extra PHI " + taxYear,
                     .columns = {AmountColumn("Maximum\nPotential Relief"),
                                 AmountColumn("Premium\nPaid"),
                                 AmountColumn("Potential\nAdditional"),
                                 {"Partner"}},
                     .referenceCaption = "Ref. No."});
  for (const Row& client : AllClients()) {
    const double most = computed.First(client).Number("PHI_MAX");
    // Rounded so that noise in the sum can't feign room: 0.7 and 0.1 add up to 0.7999999999999999
    // in doubles, which would pass as less than a limit of 0.8.
    const double paid = RoundHalfUp(SumOf(policies.Of(client), "PREM_PAID"), 2);
    // With a limit of 1,000 and premiums of 400 and 250 the client is listed with 350 to spare;
    // premiums of 1,000 or more leave the client out.
    if (!policies.Has(client) || most == 0 || most <= paid) continue;
    list.Add(client, {WithCurrency(taxYear, most), WithCurrency(taxYear, paid), WithCurrency(taxYear, most - paid),
                      client.Text("PART_INIT")});
  }
  list.ShowList();
}

constexpr char kNote[] =
    "Figures displayed on this permanent health insurance report are calculated during the computation.\n\nPlease "
    "ensure that an up to date computation has been run prior to producing this report.";

const PromptedReport kReports[] = {
    {"TfrmREPORTNoPHI", "Clients With No PHI", AskYear(PrintWithoutPolicy, kNote)},
    {"TfrmReportExtraPHI", "Potential For Extra PHI", AskYear(PrintWithRoomForMore, kNote)},
};

}  // namespace
