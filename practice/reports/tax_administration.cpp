/*
 * Prints four lists of clients by the state of their tax administration. Each print function
 * describes its list in a Status, and PrintStatus does the rest: it finds each client's row, fills
 * in a payment known from TAX1, tests the row and prints the clients that pass. ReportBy narrows
 * the clients to a staff member's and sets their order.
 */
#include "computation/final_tax.h"
#include "facts/administration.h"
#include "practice/reports/practice_list.h"

// Who has paid preliminary tax and sent the return, by the rows of TAXADMIN. A payment may also stand in TAX1.

namespace {

// Where earlier years have their payments and their returns.
const QString kPayments = "For this year's payments see \"Preliminary & Final Tax Details\".";
const QString kReturns = "For this year's returns see \"Work In Progress\".";

// What sets one list apart from another. The columns and the texts belong together: texts must
// give one cell for each column, and both are left out where the list shows no more than the
// client and the staff member.
struct Status {
  QString title;  // before the year
  QString inEarlierYears;
  std::function<bool(const Row&)> holds;
  std::vector<PrintColumn> columns{};
  // A plain function pointer, so a lambda given here cannot capture anything.
  PrintTexts (*texts)(const Row&) = nullptr;
};

/// A client without a row of the year counts as one with an empty row.
void PrintStatus(Status status, const ReportBy& by) {
  const PracticeRows administration("TAXADMIN", session.CurrentTaxYear), taxes("TAX1", session.CurrentTaxYear);
  const bool isInForce = session.CurrentYR1 >= kFirstYearOfTaxAdmin;
  // The two columns without a caption take the staff title and the initials, which end each line
  // as person below.
  status.columns.insert(status.columns.end(), {PrintColumn{"", Place::Right}, PrintColumn{""}});
  QStringList notes;
  if (!isInForce) {
    notes << QString("This list goes by Tax Admin, which begins with %1.").arg(kFirstYearOfTaxAdmin)
          << "Earlier payments and returns are not recorded there, and count as outstanding." << status.inEarlierYears;
  }
  PracticeList list({.title = status.title + " for " + session.CurrentTaxYear,
                     .heading = by.Heading(),
                     .notes = notes,
                     .columns = status.columns});
  for (const Row& client : AllClients(by.Order())) {
    Row row = administration.First(client);
    const double preliminary = PreliminaryTaxPaid(taxes.First(client), row);
    // The payment is put into the local row, so the test and the printed amount both see it
    // wherever it was recorded. Nothing is posted to the table.
    if (isInForce && preliminary > 0) row.Set("PRELIM_P", preliminary);
    if (!by.Holds(client) || !status.holds(row)) continue;
    const PrintTexts person{PrintText(by.staff.name + QString(":"), 1, Look::Quiet), by.Initials(client)};
    list.Add(client, status.texts ? status.texts(row) + person : person);
  }
  list.ShowList();
}

bool HasPaid(const Row& row) { return row.Number("PRELIM_P") != 0; }

void PrintPaid(const ReportBy& by) {
  const auto amount = [](const Row& row) { return PrintTexts{TwoDecimals(row.Get("PRELIM_P"))}; };
  PrintStatus({"Preliminary Tax Paid", kPayments, HasPaid, {AmountColumn("Prelim Tax")}, amount}, by);
}

void PrintNotPaid(const ReportBy& by) {
  // As the exact opposite of HasPaid, this puts each client that the ReportBy covers in one of the
  // two lists.
  PrintStatus({"Preliminary Tax not Paid", kPayments, std::not_fn(HasPaid)}, by);
}

void PrintSubmitted(const ReportBy& by, const DateRange& range) {
  const auto isInRange = [&](const Row& row) {
    // A blank date does not rule a return out, but a filled one must lie in the range. With
    // DATE_REV inside it and DATE_ROS blank the return is listed; with DATE_ROS outside it is not.
    const auto fits = [&](const char* column) { return row.IsEmpty(column) || range.Holds(row.Date(column)); };
    return IsSubmitted(row) && fits("DATE_REV") && fits("DATE_ROS");
  };
  const auto dates = [](const Row& row) { return TextsOf(row, {"DATE_REV", "DATE_ROS"}); };
  PrintStatus({"Statutory Returns Submitted", kReturns, isInRange, {{"Submitted to Rev"}, {"Submitted to Ros"}}, dates},
              by);
}

void PrintNotSubmitted(const ReportBy& by) {
  // No date range applies here, so a return submitted outside the range asked for above stands in
  // neither list.
  PrintStatus({"Statutory Forms Not Submitted", kReturns, std::not_fn(IsSubmitted)}, by);
}

const PromptedReport kReports[] = {
    {"TFRMPrelimTaxPaid2", "Prelim Tax Paid", AskReportBy(PrintPaid)},
    {"TrepPrelimTaxNotPaid2", "Prelim Tax Not Paid", AskReportBy(PrintNotPaid)},
    {"TFRMREPSTATFORMSNOTSUBMITTED", "Statutory Forms Not Submitted", AskReportBy(PrintNotSubmitted)},
    {"TFRMREPSTATUTORYSUBMISSIONS", "Statutory Submissions",
     [](ReportPrompt& prompt) {
       const auto* by = prompt.Ask<ReportByQuestion>();
       const auto* dates = prompt.Ask<DateRangeQuestion>("Report on Critical Date Range From:");
       // The answers are read when OK runs this function. It copies the two pointers, because the
       // local variables are gone by then.
       prompt.OnOk([=] { PrintSubmitted(by->Answer(), dates->Answer()); });
     }},
};

}  // namespace
