/*
 * Registers eight reports on preliminary and final tax. ClientsTax joins a client with a TAX1 row
 * and a TAXADMIN row and writes derived figures into its tax row, so that tests and print
 * functions read columns such as TAX_DUE by name. TaxOf builds these for one year, for Stage and
 * the three notice and assessment reports, while PrintHistory builds them year by year from all
 * rows. The prompts at the end pass on the chosen clients and, except for the history, a year.
 */
#include "common/tax_years.h"
#include "computation/final_tax.h"
#include "practice/reports/practice_list.h"

// The clients' rows of TAX1: of one year by the stage that they are at, and of all years.

namespace {

/// A client's tax of a year as it stands, with payments from Tax Admin.
struct ClientsTax {
  // Payable, payments and due are all worked out before the first Set, so that none of them sees a
  // column already overwritten here. Keep that order when adding a figure.
  ClientsTax(const Row& ofClient, const Row& ofYear, const Row& admin)
      : client(ofClient),
        tax(ofYear),
        preliminaryPaid(PreliminaryTaxPaid(tax, admin)),
        payable(FinalTaxPayable(tax, admin).value_or(0)) {
    const Payment paid = FinalTaxPaid(tax, admin);
    if (const std::optional<double> due = FinalTaxDue(tax, admin)) tax.Set("TAX_DUE", *due);
    tax.Set("TAX_PAID", paid.amount);
    tax.Set("DATFINPAID", paid.date);
    // The date from TAXADMIN only fills a gap; a DATE_PRE in TAX1 wins.
    if (preliminaryPaid > 0 && tax.IsEmpty("DATE_PRE")) tax.Set("DATE_PRE", admin.Get("DATE_PRE"));
    // Runs only when no preliminary payment was found. The dereference relies on
    // PreliminaryTaxByOption having a value whenever IsPreliminaryTaxOld holds.
    if (preliminaryPaid == 0 && IsPreliminaryTaxOld(tax)) tax.Set("PTAX_PAID", *PreliminaryTaxByOption(tax));
  }

  // The order counts twice: preliminaryPaid and payable are initialised from tax, which must
  // therefore be declared first, and the loops below unpack the members by position as client,
  // tax, paid and payable.
  Row client, tax;
  double preliminaryPaid, payable;
};

bool IsAnyStage(const Row&) { return true; }
bool IsTaxDue(const Row& tax) { return tax.Number("TAX_DUE") > 0; }
bool IsRefund(const Row& tax) { return tax.Number("TAX_DUE") < 0; }
// Splits the refunds with IsRefundReceived: a TAX_DUE of -250 is awaited until DATE_REF is filled.
// A TAX_DUE of 0 is neither a refund nor due.
bool IsRefundAwaited(const Row& tax) { return IsRefund(tax) && tax.IsEmpty("DATE_REF"); }
bool IsRefundReceived(const Row& tax) { return IsRefund(tax) && !tax.IsEmpty("DATE_REF"); }

/// The selected clients by reference, each with the row of the year, which is empty when there is none.
std::vector<ClientsTax> TaxOf(const ClientSelection& clients, const QString& taxYear) {
  const PracticeRows tax("TAX1", taxYear), admin("TAXADMIN", taxYear);
  std::vector<ClientsTax> rows;
  // A client without a TAX1 row isn't dropped here, so a report that wants only existing rows must
  // test a column itself.
  for (const Row& client : AllClients())
    if (clients.holds(client)) rows.emplace_back(client, tax.First(client), admin.First(client));
  return rows;
}

// A report as a value: AskClientsAndYear stores it like a function and calls it with the answers.
// The test sees the tax row after ClientsTax has filled in its figures.
struct Stage {
  const char* title;
  bool (*holds)(const Row&);
  int refundDates;  // how many of "Claimed" and "Refunded" it shows

  void operator()(const ClientSelection& clients, const QString& taxYear) const {
    std::vector<PrintColumn> columns{{"Year"},
                                     AmountColumn("Payable", "Preliminary"),
                                     {"Date Paid", Place::Left, "Preliminary"},
                                     AmountColumn("Net Tax Per\nComputation"),
                                     AmountColumn("Surcharge"),
                                     AmountColumn("Payable", "Final Tax"),
                                     AmountColumn("Paid", "Final Tax"),
                                     AmountColumn("Adjusted"),
                                     AmountColumn("Final\nTax Due")};
    if (refundDates > 0) columns.push_back({"Claimed"});
    if (refundDates > 1) columns.push_back({"Refunded"});
    PracticeList list({.title = title, .heading = clients.description, .columns = columns, .clientsHeadLines = true});
    for (const ClientsTax& one : TaxOf(clients, taxYear)) {
      const Row& tax = one.tax;
      if (!holds(tax)) continue;
      // Nine cells in the order of the nine fixed headings. The payable final tax is taken from
      // the member, not from the tax row, so it is put in between.
      PrintTexts texts = PrintTexts{taxYear} + TextsOf(tax, {"PTAX_PAID", "DATE_PRE", "FIN_TAX", "SURCHARGE"}) +
                         PrintTexts{Shortest(one.payable)} + TextsOf(tax, {"TAX_PAID", "ADJUST", "TAX_DUE"});
      // The same tests as for the headings, so 0, 1 or 2 refund dates give 9, 10 or 11 cells under
      // as many columns.
      if (refundDates > 0) texts.emplace_back(tax.Text("DATE_CLM"));
      if (refundDates > 1) texts.emplace_back(tax.Text("DATE_REF"));
      list.Add(one.client, texts);
    }
    list.ShowList();
  }
};

void PrintNoticesNotReceived(const ClientSelection& clients, const QString& taxYear) {
  PracticeList list({.title = "Notices of Preliminary Tax Not Received",
                     .heading = clients.description,
                     .columns = {{"Senior"}, {"Manger"}, {"Partner"}, {"Year"}}});
  for (const auto& [client, tax, paid, payable] : TaxOf(clients, taxYear)) {
    // A client with no TAX1 row for the year is listed too, as its empty row has no date of
    // receipt.
    if (tax.IsEmpty("NDATE_RECE"))
      list.Add(client, TextsOf(client, {"SEN_INIT", "MAN_INIT", "PART_INIT"}) + PrintTexts{taxYear});
  }
  list.ShowList();
}

void PrintNoticesReceived(const ClientSelection& clients, const QString& taxYear) {
  PracticeList list({.title = "Notices of Preliminary Tax Received " + taxYear,
                     .heading = clients.description,
                     .columns = {{"Notice\nReceived"},
                                 AmountColumn("Notified\nAmount"),
                                 {"Client\nNotified"},
                                 AmountColumn("Payable", "Preliminary Tax"),
                                 {"Paid", Place::Left, "Preliminary Tax"}}});
  for (const auto& [client, tax, paid, payable] : TaxOf(clients, taxYear)) {
    if (tax.IsEmpty("NDATE_RECE")) continue;
    list.Add(client, {tax.Text("NDATE_RECE"), TwoDecimals(tax.Get("NEST_AMOUN")), tax.Text("NDATE_NOTF"),
                      TwoDecimals(tax.Get("PTAX_PAID")), tax.Text("DATE_PRE")});
  }
  list.ShowList();
}

void PrintFinalAssessments(const ClientSelection& clients, const QString& taxYear) {
  PracticeList list({.title = "Final Assesment Report",
                     .heading = QString("Year %1   %2").arg(taxYear, clients.description).trimmed(),
                     .columns = {{"Date Final\nAsses't Rec"},
                                 AmountColumn("Final\nTax Due"),
                                 AmountColumn("Final Tax\nPaid"),
                                 {"Partner"},
                                 {"Manager"},
                                 {"Senior"}},
                     .nameCaption = "Name"});
  for (const auto& [client, tax, paid, payable] : TaxOf(clients, taxYear)) {
    list.Add(client,
             PrintTexts{tax.Text("DATEASSREC"), TwoDecimals(tax.Get("TAX_DUE")), TwoDecimals(tax.Get("TAX_PAID"))} +
                 TextsOf(client, kStaffInitials));
  }
  list.ShowList();
}

/// What a year's block shows under its three headings.
std::array<PrintFacts, 3> HistoryOf(const ClientsTax& one) {
  const Row& tax = one.tax;
  const auto fact = [&](const char* caption, const char* column) {
    return std::pair(QString(caption), tax.Text(column));
  };
  // Final tax of 4,000 with a surcharge of 200 shows 4200 as P8/R8. Preliminary Paid and Final Tax
  // Payable come from the members, the rest from the tax row.
  PrintFacts settled{
      fact("Net Tax per Computaion", "FIN_TAX"),
      fact("Surcharge", "SURCHARGE"),
      {"P8/R8 per Computation", Shortest(RoundHalfUp(tax.Number("FIN_TAX") + tax.Number("SURCHARGE"), 2))},
      {"Preliminary Paid", Shortest(one.preliminaryPaid)},
      {"Final Tax Payable", Shortest(one.payable)},
      fact("Final Tax Paid", "TAX_PAID"),
      fact("AdJustments", "ADJUST"),
      fact("Final Tax Due", "TAX_DUE")};
  // A refund adds two facts and anything else one, so this section has 10 or 9 against 3 and 6 in
  // the others.
  if (IsRefund(tax))
    settled.insert(settled.end(), {fact("Date Claim Submitted", "DATE_CLM"), fact("Date Refund Received", "DATE_REF")});
  else
    settled.push_back(fact("Date Paid", "DATFINPAID"));
  return {
      PrintFacts{fact("Received", "NDATE_RECE"), fact("Amount", "NEST_AMOUN"), fact("Client Notified", "NDATE_NOTF")},
      PrintFacts{fact("Manual Calculation", "PRE_TAX"), fact("90% Current", "DISPLAC90"),
                 fact("100% Prior", "NDISPLACED"), fact("105% Pre-preceding", "DISPL105E"),
                 fact("Preliminary Tax Payable", "PTAX_PAID"), fact("Date paid", "DATE_PRE")},
      settled};
}

void AddYearOfHistory(PracticeList& list, const ClientsTax& one) {
  list.Add(one.client, {PrintText(one.tax.Text("YEAR"), 1, Look::Strong)});
  const std::array<PrintFacts, 3> sections = HistoryOf(one);
  // Counts by the last section because it is the longest; should another grow beyond it, its
  // surplus facts would not be printed.
  for (size_t line = 0; line < sections.back().size(); ++line) {
    PrintTexts texts;
    for (const PrintFacts& facts : sections) {
      // A section that has run out gives an empty pair, so that a line keeps its six cells and the
      // next section stays under its heading.
      const auto [caption, value] = line < facts.size() ? facts[line] : PrintFacts::value_type();
      texts.insert(texts.end(), {PrintText(caption, 1, Look::Quiet), PrintText(value)});
    }
    list.Below(texts);
  }
}

void PrintHistory(const ClientSelection& clients) {
  const PracticeRows allYears("TAX1", {}), adminOfAllYears("TAXADMIN", {});
  const PrintColumn value{"", Place::Right};
  PracticeList list({.title = "Preliminary & Final Tax History",
                     .heading = clients.description,
                     .columns = {{"Notice Of Assessment"}, value, {"Preliminary Tax"}, value, {"Final Tax"}, value},
                     .clientsHeadLines = true});
  for (const Row& client : AllClients()) {
    if (!clients.holds(client)) continue;
    std::vector<Row> years = allYears.Of(client);
    // Sorted by calendar year, not by text; stable, so rows of the same year keep the order in
    // which they were read.
    std::ranges::stable_sort(years, {}, [](const Row& tax) { return GetCalendarYearOfTaxYear(tax.Text("YEAR")); });
    const std::vector<Row>& payments = adminOfAllYears.Of(client);
    for (const Row& tax : years) {
      // Payments are matched on the same YEAR text, the first match counting; a year without one
      // goes on with an empty row.
      const auto admin = std::ranges::find(payments, tax.Text("YEAR"), [](const Row& row) { return row.Text("YEAR"); });
      AddYearOfHistory(list, ClientsTax(client, tax, admin == payments.end() ? Row() : *admin));
    }
  }
  list.ShowList();
}

// Takes a std::function so that plain functions and Stage objects both fit. The answers are read
// on OK, not when the prompt is built.
Questions AskClientsAndYear(std::function<void(const ClientSelection&, const QString&)> print,
                            ClientQuestion::Offers offers = {}) {
  return [=](ReportPrompt& prompt) {
    const auto* clients = prompt.Ask<ClientQuestion>(offers);
    const auto* year = prompt.Ask<YearQuestion>(YearQuestion::NoYear);
    prompt.OnOk([=] { print(clients->Answer(), year->Answer()); });
  };
}

const PromptedReport kReports[] = {
    {"TfrmReport_Refunds_Received", "Preliminary & Final Tax - Refunds Received",
     AskClientsAndYear(Stage{"Refunds Received", IsRefundReceived, 2})},
    {"TfrmReport_Outstanding_Refund_Claims", "Outstanding Refund Claims",
     AskClientsAndYear(Stage{"Outstanding Refund Claims", IsRefundAwaited, 1}, {.selectedClient = true})},
    {"TfrmReport_Outstanding_Liability", "Outstanding Liability",
     AskClientsAndYear(Stage{"Outstanding Liability", IsTaxDue, 0})},
    {"TfrmReport_Preliminary_Final_Tax_Details", "Preliminary & Final Tax Details",
     AskClientsAndYear(Stage{"Preliminary & Final Tax Details", IsAnyStage, 2})},
    {"TFRMREPNOTICESNOTRECEIVED", "Notices Not Received", AskClientsAndYear(PrintNoticesNotReceived)},
    {"TFRMREPNOTICESRECEIVED", "Notices Received", AskClientsAndYear(PrintNoticesReceived)},
    {"TfrmReportFinalAssesment", "Preliminary & Final Tax Details",
     AskClientsAndYear(PrintFinalAssessments, {.batches = false})},
    {"TfrmReport_History_Selected_Client", "Preliminary & Final Tax - Client History",
     [](ReportPrompt& prompt) {
       // Asks for no year, as the history covers all of them, so AskClientsAndYear doesn't fit
       // here.
       const auto* clients =
           prompt.Ask<ClientQuestion>(ClientQuestion::Offers{.selectedClient = true, .startsEmpty = true});
       prompt.OnOk([=] { PrintHistory(clients->Answer()); });
     }},
};

}  // namespace
