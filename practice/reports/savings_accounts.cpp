/*
 * Prints three lists of clients for a tax year that AskYear supplies. Two of them get their lines
 * from DepositsOfClients, which splits the clients by whether they have a special savings account
 * and pairs each one with his deposits. The third adds up the dividends in P_MAN_CO and prints one
 * total per client.
 */
#include "facts/investments.h"
#include "practice/reports/practice_list.h"
#include "windows/progress.h"

// Who has a special savings account, and who could open one or a special investment account.

namespace {

/// The deposit accounts of the clients who have a special savings account, or of those who have none.
std::vector<ClientsRow> DepositsOfClients(const QString& taxYear, bool withSpecialSavings) {
  // Loan stock is kept out of the printed deposits. The special rows serve only to sort the
  // clients and are not printed from here.
  const PracticeRows deposits("P_ITI_IN", taxYear, Not(IsLoanStock)), special("P_ITI_IN", taxYear, IsSpecialSavings);
  const std::vector<Row> clients = AllClients();
  TFrmProgress progress(int(clients.size()));
  std::vector<ClientsRow> rows;
  for (const Row& client : clients) {
    progress.Step();
    // One test serves both lists: for the same year a client passes with true or with false, never
    // with both.
    if (special.Has(client) != withSpecialSavings) continue;
    // A client without deposits adds nothing, so he is missing from the list of potential savers
    // too.
    for (const Row& deposit : deposits.Of(client)) rows.push_back({client, deposit});
  }
  return rows;
}

void PrintSpecialSavings(const QString& taxYear) {
  PracticeList list(
      {.title = "Special Savings Account Report " + taxYear,
       .columns =
           {{"Financial Institution"}, {"Account Number"}, AmountColumn("SSA"), AmountColumn("Ordinary"), {"Partner"}},
       .referenceCaption = "Ref. No."});
  // The answered vector is a temporary, which the range-based loop keeps alive until it ends.
  for (const auto& [client, deposit] : DepositsOfClients(taxYear, true)) {
    const QString gross = TwoDecimals(deposit.Get("GROSS"));
    // The client's ordinary accounts are listed beside the special ones. Each gross amount fills
    // one of the two columns: 120.00 from an ordinary account leaves SSA blank and stands under
    // Ordinary.
    const bool isSpecial = IsSpecialSavings(deposit);
    list.Add(client, {deposit.Text("LEND_NAM"), deposit.Text("ACCNO"), isSpecial ? gross : "", isSpecial ? "" : gross,
                      client.Text("PART_INIT")});
  }
  list.ShowList();
}

void PrintPotentialSavers(const QString& taxYear) {
  PracticeList list(
      {.title = "Potential SSA Clients Report " + taxYear,
       .columns = {{"Financial Institution"}, {"Account Number"}, AmountColumn("Gross Interest"), {"Partner"}},
       .referenceCaption = "Ref. No."});
  for (const auto& [client, deposit] : DepositsOfClients(taxYear, false))
    list.Add(client, {deposit.Text("LEND_NAM"), deposit.Text("ACCNO"), TwoDecimals(deposit.Get("GROSS")),
                      client.Text("PART_INIT")});
  list.ShowList();
}

void PrintPotentialInvestors(const QString& taxYear) {
  const PracticeRows dividends("P_MAN_CO", taxYear);
  PracticeList list({.title = "Special Investment Account Report " + taxYear,
                     .columns = {AmountColumn("Total Dividends"), {"Partner"}},
                     .referenceCaption = "Ref. No."});
  for (const Row& client : AllClients()) {
    if (!dividends.Has(client)) continue;
    // Dividends of 1,000 and 250.50 make one line with 1,250.50, as the format groups thousands
    // and keeps two decimals.
    list.Add(client,
             {WithCurrency(taxYear, SumOf(dividends.Of(client), "GROSS"), "#,##0.00"), client.Text("PART_INIT")});
  }
  list.ShowList();
}

const PromptedReport kReports[] = {
    {"TfrmReportSSA", "Special Savings Report", AskYear(PrintSpecialSavings)},
    {"TfrmPotentialSSA", "Potential SSA Clients Report", AskYear(PrintPotentialSavers)},
    {"TfrmPotentialSIA", "Potential SIA Clients", AskYear(PrintPotentialInvestors)},
};

}  // namespace
