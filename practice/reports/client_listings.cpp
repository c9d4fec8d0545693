/*
 * Registers four listings of clients from GENINFO. Each PromptedReport constant ties a form name
 * and a title to a function that sets up the questions, and the OK handler hands the answers to a
 * Print function. That function builds a PracticeList, walks AllClients in an index order, adds a
 * line for each client that passes the filter, and calls ShowList last, once all lines are in.
 */
#include "common/dates.h"
#include "practice/reports/practice_list.h"

namespace {

void PrintClients(const ReportBy& by) {
  PracticeList list({.title = "Current Client Listing",
                     .heading = by.Heading(),
                     .columns = {{"Tax Ref."}, {"Prtnr"}, {"Manager"}, {"Senior"}}});
  for (const Row& client : AllClients(by.Order())) {
    if (by.Holds(client)) list.Add(client, TextsOf(client, {"TAXNO", "PART_INIT", "MAN_INIT", "SEN_INIT"}));
  }
  list.ShowList();
}

// Drops empty parts before joining, so no stray comma is left: "Mill Road" and "" give "Mill
// Road". Two empty parts give an empty string, for which Labelled prints no label either.
QString Together(const Row& client, const char* one, const char* other) {
  QStringList lines{client.Text(one), client.Text(other)};
  lines.removeAll("");
  return lines.join(", ");
}

void PrintAddresses(const ReportBy& by) {
  PracticeList list({.title = "Client Address Listing",
                     .heading = by.Heading(),
                     .columns = {{"Telephone"}, {"Prtnr"}, {"Manager"}, {"Senr"}}});
  for (const Row& client : AllClients(by.Order())) {
    if (!by.Holds(client)) continue;
    list.Add(client, TextsOf(client, {"PHONE", "PART_INIT", "MAN_INIT", "SEN_INIT"}));
    // Five columns are the name's and the four titled ones, since Below starts behind the
    // reference.
    list.Below({Labelled("Address:", Together(client, "ADDRESS", "ADDRESS2"), 5)});
    list.Below({PrintText(Together(client, "ADDRESS3", "ADDRESS4"), 5)});
    list.Below({"Contact: " + client.Text("CONTACT"), Labelled("Tax Ref:", client.Text("TAXNO"), 4)});
  }
  list.ShowList();
}

void PrintNewClients(const ReportBy& by, QDate since) {
  PracticeList list({.title = "New Client Listing " + DateToText(since),
                     .heading = by.Heading(),
                     .columns = {{"Partner"}, {"Manager"}, {"Senior"}}});
  // The order comes from the chosen staff and not from by.Order(), so this prompt asks
  // ReportByQuestion without a sequence.
  for (const Row& client : AllClients(by.staff.byDateAdded)) {
    // A client added on the given date itself is listed too.
    if (by.Holds(client) && client.Date("DATE_ADDED") >= since) list.Add(client, TextsOf(client, kStaffInitials));
  }
  list.ShowList();
}

void PrintClientsOfDistrict(const QString& code, const QString& district) {
  PracticeList list({.title = "Clients In " + district + " Tax District", .columns = {{"RSI Number"}}});
  for (const Row& client : AllClients("SURANDNAME")) {
    if (client.Text("TI_CODE") == code) list.Add(client, {client.Text("TAXNO")});
  }
  list.ShowList();
}

const PromptedReport kClients("TFRMREPCLIENTLISTING", "Client Listing",
                              AskReportBy(PrintClients, ReportByQuestion::WithSequence));
const PromptedReport kAddresses("TfrmREPCLIENTADDRESSLISTING", "Client Address Listing",
                                AskReportBy(PrintAddresses, ReportByQuestion::WithSequence));

const PromptedReport kNewClients("TFRMREPNEWCLIENTLISTING", "New Client Listing", [](ReportPrompt& prompt) {
  const auto* by = prompt.Ask<ReportByQuestion>();
  auto* since = prompt.Add<QLineEdit>("edDate", "List Clients Added on or Since:");
  since->setText(DateToText(QDate::currentDate()));
  prompt.Check([=] { return IsDateText(since->text()) || ReportPrompt::Refuse(since, kNoValidDate); });
  prompt.OnOk([=] { PrintNewClients(by->Answer(), TextToDate(since->text())); });
});

const PromptedReport kDistrict("TFRMREPCLIENTBYTAXDISTRICT", "Client By Tax District", [](ReportPrompt& prompt) {
  auto* districts = prompt.Add<QComboBox>("CbTax1", "Select Tax District:");
  for (const OrvoQueryPtr offices = OpenWholeTable("TAXINSP", session.DBConnectStr); !offices->Eof(); offices->Next())
    districts->addItem(offices->Current().Text("TI_LOCN"), offices->Current().Text("TI_CODE"));
  // The box shows TI_LOCN but carries TI_CODE: the code selects the clients, and the name only
  // goes into the title.
  prompt.OnOk([=] { PrintClientsOfDistrict(districts->currentData().toString(), districts->currentText()); });
});

}  // namespace
