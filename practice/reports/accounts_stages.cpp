/*
 * Prints lists of clients by how far their accounts for the current tax year have come. A stage is
 * read off the date columns of TU_DATA: a column that is filled means that the step is done, and a
 * list takes the rows where one step is done and the next isn't. The list of accounts not received
 * works the other way round and goes through the clients, since accounts that are awaited may have
 * no row at all. The constants at the end tie each report's name to the function that prints it,
 * directly or after a prompt.
 */
#include "practice/reports/practice_list.h"

// Where the accounts of the businesses stand: not received, not finalised, not submitted, assessed.

namespace {

bool IsReceived(const Row& accounts) { return !accounts.IsEmpty("ACC_RECIEV"); }
bool IsFinalised(const Row& accounts) { return !accounts.IsEmpty("ACC_FINAL"); }
bool IsSent(const Row& accounts) { return !accounts.IsEmpty("SUB_REV"); }

// The stage is a condition on a row; an empty one, as in PrintNotReceived, takes all rows of the
// year.
PracticeRows Accounts(const Condition& stage) { return {"TU_DATA", session.CurrentTaxYear, stage}; }

/// The first accounts of a client that haven't come. A business needs no entry to be waited for.
std::optional<Row> FirstMissing(const std::vector<Row>& accounts, const std::vector<Row>& businesses) {
  // Entries that are on file but haven't come go first; the businesses matter only once every
  // entry has been received.
  const auto missing = std::ranges::find_if_not(accounts, IsReceived);
  if (missing != accounts.end()) return *missing;
  for (const Row& business : businesses) {
    const QString name = business.Text("COMP_NAM");
    // An entry that names no company counts for whichever business is being looked at.
    const auto isFor = [&](const Row& entry) { return entry.IsEmpty("COMPANY") || entry.Text("COMPANY") == name; };
    if (std::ranges::any_of(accounts, isFor)) continue;
    // No entry exists to be returned, so a row is made up with the two columns that
    // PrintNotReceived prints. With businesses "Shop" and "Farm" and one received entry, for
    // "Shop", it carries the year end of "Farm".
    return Row{{"PER_ENDED", business.Get("YEAR_END")}, {"TRADE", business.Logical("TRADE") ? "T" : "F"}};
  }
  return {};
}

void PrintNotReceived(const ReportBy& by) {
  const PracticeRows accounts = Accounts({}), businesses("TRADE", session.CurrentTaxYear);
  PracticeList list({.title = "Accounts Not Received for " + YearInTitle(),
                     .columns = {{"Accounts\nYear End"}, {"Trade"}, {"Partner"}, {"Senior"}, {"Manager"}}});
  // No choice of a person and an empty one both mean everybody, and then Holds isn't consulted.
  const bool isAnybodys = by.particular.value_or("").isEmpty();
  // Going through TU_DATA instead would leave out the clients who have no entry there, and they
  // are among those waited for.
  for (const Row& client : AllClients(by.staff.byReference)) {
    const std::optional<Row> missing = FirstMissing(accounts.Of(client), businesses.Of(client));
    // A client gets one line at most, for the first missing accounts, however many are
    // outstanding.
    if (!missing || !(isAnybodys || by.Holds(client))) continue;
    list.Add(client,
             TextsOf(*missing, {"PER_ENDED", "TRADE"}) + TextsOf(client, {"PART_INIT", "SEN_INIT", "MAN_INIT"}));
  }
  list.ShowList();
}

void PrintNotFinalised() {
  PracticeList list(
      {.title = "Accounts Received Not Finalised for " + YearInTitle(),
       .columns = {{"Company"}, {"Date\nReceived"}, {"Accounts\nYear End"}, {"Partner"}, {"Manager"}, {"Senior"}},
       .landscape = true});
  // The condition picks single accounts, so a client with two businesses at this stage gets two
  // lines.
  for (const auto& [client, accounts] : Accounts(AllOf(IsReceived, Not(IsFinalised))).All())
    list.Add(client, TextsOf(accounts, {"COMPANY", "ACC_RECIEV", "PER_ENDED"}) + TextsOf(client, kStaffInitials));
  list.ShowList();
}

void PrintNotSubmitted() {
  PracticeList list(
      {.title = "Accounts Finalised Not Submitted for " + YearInTitle(),
       .columns =
           {{"Company"}, {"Date\nReceived"}, {"Date\nFinalised"}, {"Year End"}, {"Partner"}, {"Senior"}, {"Manager"}},
       .landscape = true});
  // Whether the accounts were received isn't asked: a row with ACC_FINAL but no ACC_RECIEV is
  // listed too, with that date blank.
  for (const auto& [client, accounts] : Accounts(AllOf(IsFinalised, Not(IsSent))).All()) {
    list.Add(client, TextsOf(accounts, {"COMPANY", "ACC_RECIEV", "ACC_FINAL", "PER_ENDED"}) +
                         TextsOf(client, {"PART_INIT", "SEN_INIT", "MAN_INIT"}));
  }
  list.ShowList();
}

void PrintFinalAccounts(bool received, const ReportBy& by, const DateRange& dates) {
  const PracticeRows assessments("TAX1", session.CurrentTaxYear);
  // One function serves both reports: the flag must equal the row's own state. The dates that the
  // user enters are held against ACC_RECIEV.
  const auto isListed = [&](const Row& accounts) {
    return IsReceived(accounts) == received && dates.Holds(accounts.Date("ACC_RECIEV"));
  };
  PracticeList list(
      {.title = QString("Final Accounts %1 for %2").arg(received ? "Received" : "not Received", YearInTitle()),
       .heading = dates.Text(),
       .columns =
           {{"Accounts\nYear End"}, {"Company"}, AmountColumn("Agreed Tax Due"), {"Partner"}, {"Manager"}, {"Senior"}},
       .landscape = true});
  for (const auto& [client, accounts] : Accounts(isListed).All()) {
    if (!by.Holds(client)) continue;
    // The agreed tax and the date of notice aren't in TU_DATA; they come from the TAX1 row that
    // belongs to these accounts.
    const Row tax = assessments.First(accounts);
    list.Add(client, TextsOf(accounts, {"PER_ENDED", "COMPANY"}) + PrintTexts{TwoDecimals(tax.Get("AGREELIAB"))} +
                         TextsOf(client, kStaffInitials));
    // This goes under the line just added, so it must follow the Add.
    list.Below({Labelled("Date of Notice:", tax.Text("DATEASSREC"))});
  }
  list.ShowList();
}

Questions AskFinalAccounts(bool received) {
  // The lambdas run after this function has returned, so they hold copies. What by and dates point
  // to is read only on OK, when the user has answered.
  return [=](ReportPrompt& prompt) {
    const auto* by = prompt.Ask<ReportByQuestion>(ReportByQuestion::OneOrAll);
    const auto* dates = prompt.Ask<DateRangeQuestion>("Submitted Date From:", "Submitted Date To:");
    prompt.OnOk([=] { PrintFinalAccounts(received, by->Answer(), dates->Answer()); });
  };
}

// Nothing in the code refers to these constants again; constructing them is what makes the reports
// known. The two lists of final accounts share their questions and differ in the flag.
const PromptedReport kNotReceived("TfrmAccountsNotReceived2", "Accounts Not Received", AskReportBy(PrintNotReceived));
const ReportClass kNotFinalised("TFRMREPACCOUNTSRECENOTFINALISED", PrintNotFinalised);
const ReportClass kNotSubmitted("TFRMREPACCOUNTSFINALISEDNOTSUB", PrintNotSubmitted);
const PromptedReport kFinal("TFRMREPACCOUNTSAGREED", "Final Accounts Received", AskFinalAccounts(true));
const PromptedReport kFinalNotReceived("TFRMREPACCOUNTSAGREEDNOTREC2", "Final Accounts not Received",
                                       AskFinalAccounts(false));

}  // namespace
