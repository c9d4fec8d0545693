/*
 * Runs practice reports over a few small tables and compares the printed lines. Rows are added
 * first; Run then closes a prompt left from before, opens the report and passes the answers on,
 * and the recorder hands over the document. Rows keeps whole lines, while Listed cuts them down to
 * client references. A refused answer gives an empty document and leaves the prompt open, so a
 * test can go on with it. After a change of taxYear, Select() has to follow before the next
 * report.
 */
#include <QtTest/QTest>

#include "platform/forms/mdimainwindow.h"
#include "platform/print/printing.h"
#include "tests/support/window_fixture.h"
#include "windows/batch_files.h"

namespace {

const QString kNothing = "No Relevant Data on File for this Report";

/// Three clients beside the selected one, MURPHY01, whom nobody looks after.
struct PracticeReportsTest : WindowFixture {
  // The clients stand in a different order by reference (A B C), by name (B C A) and by partner's
  // initials (C A B), so a printed list shows which order was used. The apostrophe in O'A has to
  // survive selection by partner.
  PracticeReportsTest() {
    Add("PARTNER", {{"PART_INIT", "PB"}, {"PART_NAME", "Brady"}});
    Add("PARTNER", {{"PART_INIT", "O'A"}, {"PART_NAME", "O'Ahern"}});
    Add("MANAGER", {{"MAN_INIT", "MM"}, {"MAN_NAME", "Moore"}});
    Add("GENINFO", {{"REF_NO", "A"}, {"NAME", "Zed"}, {"PART_INIT", "PB"}, {"DATE_ADDED", QDate(2004, 3, 1)}});
    Add("GENINFO", {{"REF_NO", "B"}, {"NAME", "Abe"}, {"PART_INIT", "PB"}, {"MAN_INIT", "MM"}, {"TI_CODE", "77"}});
    Add("GENINFO", {{"REF_NO", "C"}, {"NAME", "Moe"}, {"PART_INIT", "O'A"}, {"DATE_ADDED", QDate(2004, 2, 29)}});
  }

  // The row is taken by value, so a caller can add the same one for several clients and change it
  // in between.
  void AddFor(const char* client, const QString& table, Row row) {
    row.Set("REF_NO", client);
    Add(table, row);
  }

  using Answers = std::vector<std::pair<QString, QString>>;
  /// Answers the open prompt and presses OK.
  PrintDocument Answer(const Answers& answers) {
    // Answers are given in the order listed, which matters where one control decides what the next
    // one offers. Line edits are typed into; other controls are chosen from.
    for (const auto& [control, text] : answers)
      qobject_cast<QLineEdit*>(Control(control)) ? Type(control, text) : Choose(control, text);
    Click("bbtnOk");
    // The prompt is deleted later, and no event loop runs here; without this, window would still
    // point to it.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    return prints.Take();
  }
  PrintDocument Run(const QString& className, const Answers& answers = {}) {
    if (window) Close();
    // A report that opens no prompt has already printed, so its document is taken at once and the
    // answers aren't used.
    return Open(className) ? Answer(answers) : prints.Take();
  }
  QStringList Rows(const QString& className, const Answers& answers = {}) {
    return Run(className, answers).Lines(BandKind::Row);
  }
  /// The references that a report lists, in order.
  QString Listed(const QString& className, const Answers& answers = {}) {
    const PrintDocument document = Run(className, answers);
    const QStringList groups = document.Lines(BandKind::Group);
    QStringList references;
    // Where a report has group lines, the references stand there and the rows below are details.
    // The text up to the first space is the reference: "A | Zed" gives A.
    for (const QString& line : groups.isEmpty() ? document.Lines(BandKind::Row) : groups)
      references << line.section(' ', 0, 0);
    return references.join(' ');
  }

  // Catches the documents; taking one empties it for the next report.
  PrintRecorder prints;
};

const std::pair<QString, QString> kIn2004{"cboxNew_DirsYear", "2004"};
const QDate kSomeDay(2005, 6, 1);

}  // namespace

TEST_F(PracticeReportsTest, ReportByOrdersAndSelects) {
  const QString listing = "TFRMREPCLIENTLISTING";
  // Ordered by partner's initials, and a client without a partner comes first.
  EXPECT_EQ(Listed(listing), "MURPHY01 C A B");
  EXPECT_FALSE(window) << "the prompt closes";
  // Names are sorted within a partner only, so C stays ahead of B and A.
  EXPECT_EQ(Listed(listing, {{"RDReportSequence", "Name Order"}}), "MURPHY01 C B A");
  EXPECT_EQ(Listed(listing, {{"RDPrintAll", "Particular Partners"}, {"cbParticular", "O'A"}}), "C");
  // With no partner picked, the list holds the client who has none.
  EXPECT_EQ(Listed(listing, {{"RDPrintAll", "Particular Partners"}}), "MURPHY01");
  // Going back to all partners drops the PB picked before.
  EXPECT_EQ(
      Listed(listing, {{"RDPrintAll", "Particular Partners"}, {"cbParticular", "PB"}, {"RDPrintAll", "All Partners"}}),
      "MURPHY01 C A B");
  // Manager has to be chosen before MM, because cbParticular holds partners until then.
  const PrintDocument managers =
      Run(listing, {{"RDPrintAll", "Particular Partners"}, {"RDReportBy", "Manager"}, {"cbParticular", "MM"}});
  EXPECT_EQ(managers.Lines(BandKind::Row), QStringList{"B | Abe |  | PB | MM"});
  EXPECT_TRUE(managers.Lines().join(' ').contains("Report By Manager for a Particular Manager."));

  // The date itself is included: A was added on 1 March, C the day before.
  EXPECT_EQ(Listed("TFRMREPNEWCLIENTLISTING", {{"edDate", "01/03/2004"}}), "A");
  Add("TAXINSP", {{"TI_CODE", "77"}, {"TI_LOCN", "Aran"}});
  EXPECT_EQ(Listed("TFRMREPCLIENTBYTAXDISTRICT", {{"CbTax1", "Aran"}}), "B");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_EQ(Listed("TFRMREPNEWCLIENTLISTING"), "");
  EXPECT_EQ(messages.Take(), QStringList{kNothing});
}

TEST_F(PracticeReportsTest, AddressesStandBelowTheirClient) {
  Add("GENINFO", {{"REF_NO", "D"},
                  {"NAME", "Doyle"},
                  {"PART_INIT", "O'A"},
                  {"MAN_INIT", "MM"},
                  {"PHONE", "021 555"},
                  {"ADDRESS", "1 Hill"},
                  {"ADDRESS2", "Cobh"},
                  {"ADDRESS4", "Ireland"},
                  {"CONTACT", "Ann"},
                  {"TAXNO", "1234567T"}});
  const PrintDocument listing =
      Run("TfrmREPCLIENTADDRESSLISTING", {{"RDPrintAll", "Particular Partners"}, {"cbParticular", "O'A"}});
  // Empty columns at the end of a line are left out, so C's ends with the partner.
  EXPECT_EQ(listing.Lines(BandKind::Row), QStringList({"C | Moe |  | O'A", "D | Doyle | 021 555 | O'A | MM"}));
  // The missing ADDRESS3 leaves no gap. Only the last three lines are compared, which are D's.
  EXPECT_EQ(listing.Lines(BandKind::Child).last(3),
            QStringList({" | Address: 1 Hill, Cobh", " | Ireland", " | Contact: Ann | Tax Ref: 1234567T"}));
}

TEST_F(PracticeReportsTest, WrongDatesKeepThePromptOpenButNotFromCancel) {
  const QStringList wrong{"A Valid Date must be Entered"};
  MdiMainWindow main;  // whose frames take the focus when they are clicked
  main.show();
  ASSERT_TRUE(QTest::qWaitForWindowActive(&main));
  Open("TFRMREPOUTSTANDINGQUERIES");
  // Refused on leaving the field, as day and month lack their leading zeros.
  Type("edDate1", "1/1/2004");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), wrong);
  EXPECT_TRUE(Control("edDate1")->hasFocus());
  // OK alone, with the wrong date still there, complains once and not twice.
  Answer({});
  EXPECT_EQ(messages.Take(), wrong);
  Type("edDate1", "01/01/2004");
  Press(Qt::Key_Tab);
  Press(Qt::Key_Tab);
  EXPECT_EQ(Shown("edDate2"), DateToText(QDate::currentDate()));
  // A valid date, but before the first one, which gets the same message.
  Answer({{"edDate2", "31/12/2003"}});
  EXPECT_EQ(messages.Take(), wrong);
  // The second date is still wrong, but leaving it for Cancel must not raise the message again.
  Click("bbtnCancel");
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  EXPECT_FALSE(window);
  EXPECT_EQ(messages.Take(), QStringList());
}

TEST_F(PracticeReportsTest, OutstandingQueries) {
  AddFor("A", "QUERYREV", {{"Q_DATE", QDate(2005, 1, 1)}, {"C_P_REPLY", "Partial"}});
  // Within the dates asked for below, but a complete reply keeps it off the list.
  AddFor("B", "QUERYREV", {{"Q_DATE", QDate(2005, 1, 5)}, {"C_P_REPLY", "Complete"}});
  AddFor("C", "QUERYREV", {{"Q_DATE", QDate(2005, 2, 1)}});
  // A query of another year, which doesn't count either.
  AddFor("B", "QUERYREV", {{"YEAR", "2003"}});
  const QString report = "TFRMREPOUTSTANDINGQUERIES";
  EXPECT_EQ(Listed(report), "A C");
  // Both limits are included: A's query is of the first day here, and C's of the last day in the
  // next check.
  EXPECT_EQ(Listed(report, {{"edDate1", "01/01/2005"}, {"edDate2", "31/01/2005"}}), "A");
  EXPECT_EQ(Listed(report, {{"edDate1", "02/01/2005"}, {"edDate2", "01/02/2005"}}), "C");
  EXPECT_EQ(Listed(report, {{"RDPrintAll", "Particular Partners"}, {"cbParticular", "PB"}}), "A");
}

TEST_F(PracticeReportsTest, WorkInProgressAndWithholdingTax) {
  AddFor("A", "TRADE", {{"COMP_NAM", "Mill"}, {"SUFFERED", 70}});
  AddFor("A", "TRADE", {{"COMP_NAM", "Shop"}, {"SUFFERED", 5}});
  AddFor("B", "TRADE", {{"YEAR", "2003"}, {"COMP_NAM", "Farm"}});
  // Only the row with code 0001 supplies the date of the return, so this earlier one isn't
  // printed.
  AddFor("A", "STAT", {{"CODE", "0002"}, {"DAT_RET", QDate(2005, 1, 1)}});
  AddFor("A", "STAT", {{"CODE", "0001"}, {"DAT_RET", kSomeDay}});
  AddFor("B", "TU_DATA", {{"COMPANY", "Inn"}});
  const PrintDocument work = Run("TFRMREPWORKINPROGRESS");
  EXPECT_EQ(work.Lines(BandKind::Row).last(), "A | Zed | PB |  | 01/06/2005");
  // One business is named for each client: the first of A's two, and for B the one in TU_DATA.
  EXPECT_EQ(work.Lines(BandKind::Child), QStringList({" | Business Name: Inn", " | Business Name: Mill"}));
  const PrintDocument withheld = Run("TFRMREPWITHHOLDINGTAX");
  // The 70.00 is Mill's amount, not a total; Shop's 5.00 stands on its own line below.
  EXPECT_EQ(withheld.Lines(BandKind::Row), QStringList{"A | Zed |  | 70.00"});
  EXPECT_EQ(withheld.Lines(BandKind::Child),
            QStringList({" | Business Name: Mill | Partner PB", " | Business Name: Shop | Partner PB | 5.00"}));
  // B is listed for 2003 although no amount was entered for Farm.
  EXPECT_EQ(Listed("TFRMREPWITHHOLDINGTAX", {{"cboxNew_DirsYear", "2003"}}), "B");
}

TEST_F(PracticeReportsTest, From2005ReturnsAreSubmittedInTaxAdmin) {
  const QDate online(2006, 11, 1), onPaper(2006, 10, 1);
  for (const char* year : {"2004", "2005"}) {
    for (const char* client : {"A", "B", "C"}) {
      // PRSI S1 makes the client a director, without which the second report would be empty.
      AddFor(client, "P_SALPEN", {{"YEAR", year}, {"PRSI", "S1"}});
      AddFor(client, "STAT", {{"YEAR", year}, {"CODE", "0001"}, {"DAT_RET", kSomeDay}});
    }
    AddFor("A", "TAXADMIN", {{"YEAR", year}, {"DATE_REV", onPaper}, {"DATE_ROS", online}});
    AddFor("B", "TAXADMIN", {{"YEAR", year}, {"DATE_REV", onPaper}});
  }
  for (const char* report : {"TFRMREPWORKINPROGRESS", "TFRMREPCOMPANYDIRECTORSLISTING"}) {
    // For 2004 the date comes from STAT for all three. For 2005 A has DATE_ROS, which goes before
    // DATE_REV, B has DATE_REV alone, and C, without a TAXADMIN row, falls back on STAT.
    for (const auto& [year, dates] :
         {std::pair("2004", "01/06/2005 01/06/2005 01/06/2005"), {"2005", "01/11/2006 01/10/2006 01/06/2005"}}) {
      taxYear = year;
      Select();
      QStringList rows = Rows(report), found;
      // Lines begin with the reference, so sorting gives A, B, C whatever order the report prints.
      rows.sort();
      // Keeps just the columns that hold a date, as the two reports have different ones.
      for (const QString& row : rows) found << row.split(" | ").filter("/200");
      EXPECT_EQ(found.join(' '), dates) << report << year;
    }
  }
}

TEST_F(PracticeReportsTest, DirectorsIncomesAndRents) {
  const Row rent{{"TYPE", "Land"}, {"INCOME", 500}};
  database.AddClient("A", taxYear,
                     {{"P_SALPEN", {{"EMPLOY", "Mill"}, {"PRSI", "A1"}}},
                      {"P_SALPEN", {{"EMPLOY", "Zed Ltd"}, {"PRSI", "S1"}, {"SELF", "Spouse"}}},
                      {"PROPERTY", rent},
                      {"PROPERTY", rent}});
  database.AddClient("C", taxYear, {{"P_RENTIN", {{"TAXABLE", 1000.01}}}});
  const PrintDocument directors = Run("TFRMREPCOMPANYDIRECTORSLISTING");
  // The job with PRSI A1 makes nobody a director; the spouse's with S1 does.
  EXPECT_EQ(directors.Lines(BandKind::Row), QStringList{"A | Zed | Spouse |  | PB"});
  EXPECT_EQ(directors.Lines(BandKind::Child), QStringList{" | Company: Zed Ltd"});
  // A is listed once for each of the two rents.
  EXPECT_EQ(Listed("TFRMREPRENTALINCOME"), "A A C");

  const QString threshold = "TFRMREPINCOMETHRESHOLD";
  // Two rents of 500 make exactly 1000, so both limits are included; C's 1000.01 is just outside.
  EXPECT_EQ(Rows(threshold, {{"edIncomeFrom", "1000"}, {"edIncomeTo", "1000"}}),
            QStringList{"A | Zed | €1000.00 | PB"});
  // With the amounts left as they are, the clients without income are listed.
  EXPECT_EQ(Listed(threshold), "B MURPHY01");
  EXPECT_EQ(OpenWholeTable("STERLING", folder)->RecordCount(), 0) << "a report writes nothing";
  // The first is negative and the last no number; 5 is refused while the upper amount stays as it
  // was.
  for (const char* from : {"-1", "5", "x"}) {
    EXPECT_EQ(Listed(threshold, {{"edIncomeFrom", from}}), "");
    EXPECT_EQ(messages.Take(), QStringList{"Please enter valid amounts for relevant Income values"});
  }
}

TEST_F(PracticeReportsTest, WhatIsTypedTakesThePlaceOfWhatWasRefusedAndOfNothing) {
  EXPECT_EQ(Listed("TFRMREPNEWCLIENTLISTING", {{"edDate", "31/02/2004"}}), "");
  EXPECT_EQ(messages.Take().size(), 1);
  // The refused date is still there and has the focus, so the keys must replace it and not add to
  // it.
  QTest::keyClicks(window->focusWidget(), "01/03/2004");
  EXPECT_EQ(Shown("edDate"), "01/03/2004");
  Close();
  Open("TFRMREPINCOMETHRESHOLD");
  auto* upTo = Control("edIncomeTo");
  // A click near the right edge would put the cursor behind the text, yet what is typed next has
  // to replace that text.
  QTest::mouseClick(upTo, Qt::LeftButton, {}, {upTo->width() - 4, upTo->height() / 2});
  for (const char* typed : {"-5", "500"}) {
    QTest::keyClicks(window->focusWidget(), typed);
    EXPECT_EQ(Shown("edIncomeTo"), typed);
    // The -5 is refused and the prompt stays open, so the next round types over a refused amount.
    Click("bbtnOk");
  }
}

TEST_F(PracticeReportsTest, RentsFromAbroadAreInTheYearsCurrency) {
  AddFor("C", "P_RENTIN", {{"TAXABLE", 1000.01}});
  AddFor("C", "P_OC_RI", {{"COUNTRY", "France"}, {"TAXABLE", 900}});
  const QString report = "TFRMREPRENTALINCOME";
  // Without exchange rates the amounts are printed as they were entered.
  EXPECT_EQ(Rows(report), QStringList({"C | Moe | UK Property: | 1000.01", "C | Moe | France | 900.00"}));
  AddFor("C", "STERLING", {{"EXCHANGE", 0.5}});
  AddFor("C", "P_REST", {{"COUNTRY", "Spain"}, {"EXCHANGE", 7}});
  AddFor("C", "P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 3}});
  // Amounts are divided by the rate: 1000.01 / 0.5 is 2000.02 and 900 / 3 is 300. Spain's 7 must
  // not be used for France.
  EXPECT_EQ(Rows(report), QStringList({"C | Moe | UK Property: | 2000.02", "C | Moe | France | 300.00"}));
}

TEST_F(PracticeReportsTest, AccountsByTheirStage) {
  // The entries below are at different stages: A's two have no date, one of B's is received, C's
  // is also final, and B's other one is submitted as well.
  AddFor("A", "TU_DATA", {{"TRADE", "T"}});
  AddFor("A", "TU_DATA", {{"TRADE", "P"}});
  AddFor("B", "TU_DATA", {{"ACC_RECIEV", kSomeDay}});
  AddFor("C", "TU_DATA", {{"ACC_RECIEV", QDate(2005, 1, 1)}, {"ACC_FINAL", kSomeDay}});
  AddFor("B", "TU_DATA", {{"ACC_RECIEV", kSomeDay}, {"ACC_FINAL", kSomeDay}, {"SUB_REV", kSomeDay}});
  AddFor("C", "TU_DATA", {{"YEAR", "2003"}});
  // One line, although both of A's entries lack a date.
  EXPECT_EQ(Listed("TfrmAccountsNotReceived2"), "A");
  // No partner is named, and A, who has one, is listed all the same.
  EXPECT_EQ(Listed("TfrmAccountsNotReceived2", {{"RDPrintAll", "Particular Partners"}}), "A");
  EXPECT_EQ(Listed("TFRMREPACCOUNTSRECENOTFINALISED"), "B");
  EXPECT_EQ(Listed("TFRMREPACCOUNTSFINALISEDNOTSUB"), "C");
  const std::pair<QString, QString> all{"RDReportBy", "All"}, from{"edDate1", "01/02/2005"};
  EXPECT_EQ(Listed("TFRMREPACCOUNTSAGREED"), "C") << "of the first partner by initials";
  EXPECT_EQ(Listed("TFRMREPACCOUNTSAGREED", {all}), "B B C");
  // C's accounts came in on 1 January, before the date asked for.
  EXPECT_EQ(Listed("TFRMREPACCOUNTSAGREED", {all, from}), "B B");
  EXPECT_EQ(Listed("TFRMREPACCOUNTSAGREEDNOTREC2", {all}), "A A");
  // A's entries have no date of receipt, so a first date rules them out.
  EXPECT_EQ(Listed("TFRMREPACCOUNTSAGREEDNOTREC2", {all, from}), "");
}

TEST_F(PracticeReportsTest, AccountsOfABusinessAreMissingBeforeItHasAnEntry) {
  const QDate end(2004, 12, 31);
  AddFor("A", "TRADE", {{"COMP_NAM", "Mill"}, {"TRADE", true}, {"YEAR_END", end}});
  // Shop gets an entry below and Taxi none, so B must be listed once, for Taxi.
  for (const char* name : {"Shop", "Taxi"}) AddFor("B", "TRADE", {{"COMP_NAM", name}, {"YEAR_END", end}});
  AddFor("B", "TU_DATA", {{"COMPANY", "Shop"}, {"ACC_RECIEV", kSomeDay}});
  AddFor("C", "TRADE", {{"COMP_NAM", "Farm"}});
  AddFor("C", "TU_DATA", {{"COMPANY", "Farm"}, {"ACC_RECIEV", kSomeDay}});
  // A business of another year, which must not be listed.
  AddFor("MURPHY01", "TRADE", {{"YEAR", "2003"}, {"COMP_NAM", "Inn"}});
  EXPECT_EQ(Rows("TfrmAccountsNotReceived2"),
            QStringList({"A | Zed | 31/12/2004 | T | PB", "B | Abe | 31/12/2004 | F | PB |  | MM"}));
}

TEST_F(PracticeReportsTest, PreliminaryAndFinalTaxByItsStage) {
  Row tax{{"FIN_TAX", 1000}, {"SURCHARGE", 100}, {"PTAX_PAID", 800}, {"TAX_DUE", -50}};
  // A's refund is still open: TAX_DUE is negative and there is no DATE_REF. B gets the same
  // figures with both dates set.
  AddFor("A", "TAX1", tax);
  tax.Set("DATE_PRE", QDate(2004, 10, 1));
  tax.Set("DATE_REF", kSomeDay);
  AddFor("B", "TAX1", tax);
  AddFor("C", "TAX1", {{"TAX_DUE", 5}, {"NDATE_RECE", kSomeDay}});
  AddFor("C", "TAX1", {{"YEAR", "99/00"}, {"TAX_DUE", -5}});
  // B's 300 is 1000 + 100 - 800; the payment counts because DATE_PRE is set.
  EXPECT_EQ(Rows("TfrmReport_Refunds_Received", {kIn2004}),
            QStringList{"2004 | 800 | 01/10/2004 | 1000 | 100 | 300 |  |  | -50 |  | 01/06/2005"});
  // A has the same 800, but without DATE_PRE it isn't deducted, which leaves 1000 + 100 = 1100.
  EXPECT_EQ(Rows("TfrmReport_Outstanding_Refund_Claims", {{"cboxClient", "All Clients"}, kIn2004}),
            QStringList{"2004 | 800 |  | 1000 | 100 | 1100 |  |  | -50"});
  EXPECT_EQ(Listed("TfrmReport_Outstanding_Refund_Claims", {kIn2004}), "") << "the selected client has none";
  EXPECT_EQ(Listed("TfrmReport_Outstanding_Liability", {kIn2004}), "C");
  EXPECT_EQ(Listed("TFRMREPNOTICESRECEIVED", {kIn2004}), "C");
  // MURPHY01 has no tax row at all and so has received no notice.
  EXPECT_EQ(Listed("TFRMREPNOTICESNOTRECEIVED", {kIn2004}), "A B MURPHY01");

  const QString history =
      Run("TfrmReport_History_Selected_Client", {{"cboxClient", "Partner Selection"}, {"cBoxPart", "O'Ahern"}})
          .Lines()
          .join('\n');
  // The (?s) lets the dots run across lines. 99/00 has to come before 2004, the first with the
  // heading for a refund and the second with that for a payment.
  EXPECT_TRUE(history.contains(QRegularExpression("(?s)99/00.*Date Refund Received.*2004.*Date Paid")));
  EXPECT_EQ(Listed("TfrmReport_History_Selected_Client"), "A B C");
}

TEST_F(PracticeReportsTest, WhatIsPayableFollowsItsOptionUntilItIsPaid) {
  taxYear = "2005";
  Select();
  // The three amounts differ, so the printed figure tells which column it came from.
  Row tax{{"USE100", "Y"}, {"DISPLAC90", 8000}, {"NDISPLACED", 9000}, {"PTAX_PAID", 700}};
  AddFor("A", "TAX1", tax);
  AddFor("B", "TAX1", tax);
  AddFor("B", "TAXADMIN", {{"PRELIM_P", 700}});
  tax.Set("USE100", "N");
  AddFor("C", "TAX1", tax);
  tax.Set("USE100", "Y");
  tax.Set("DATE_PRE", QDate(2005, 10, 27));
  Add("TAX1", tax);
  QStringList payable;
  for (const QString& line : Rows("TfrmReport_Preliminary_Final_Tax_Details", {{"cboxNew_DirsYear", "2005"}}))
    payable << line.section(" | ", 1, 1);
  // A has Y and nothing paid, so NDISPLACED is shown. B has a payment in TAXADMIN, C has N, and
  // MURPHY01 has a DATE_PRE; these show the 700.
  EXPECT_EQ(payable, QStringList({"9000", "700", "700", "700"}));
}

TEST_F(PracticeReportsTest, ClientsAreSelectedByNameOrBatch) {
  const QString details = "TfrmReport_Preliminary_Final_Tax_Details";
  EXPECT_EQ(Listed(details), "");
  EXPECT_EQ(messages.Take(), QStringList{"No year selected"});
  // The refusal left the prompt open, so it is answered here without opening the report again. All
  // four clients are listed although they have no tax rows.
  EXPECT_EQ(Answer({kIn2004}).Lines(BandKind::Row).size(), 4);
  // No partner is named, so the list is that of Brady, the first by name.
  EXPECT_EQ(Listed(details, {{"cboxClient", "Partner Selection"}, kIn2004}), "A B");
  EXPECT_EQ(Listed("TfrmReportFinalAssesment", {{"cboxClient", "Manager Selection"}, kIn2004}), "B");
  // There are no seniors on file to fall back on, so the user is asked to select one.
  EXPECT_EQ(Listed("TfrmReportFinalAssesment", {{"cboxClient", "Senior Selection"}, kIn2004}), "");
  EXPECT_EQ(messages.Take(), QStringList{"Please select a senior from the list"});

  BatchFolder()->Create(BatchTable("WEST"), {{"REF_NO", 'C', 8}});
  // The batch names C twice and a client who doesn't exist; C is listed once and GONE not at all.
  for (const char* client : {"C", "GONE", "C"}) BatchFolder()->Append(BatchTable("WEST"), Row{{"REF_NO", client}});
  EXPECT_EQ(Listed(details, {{"cboxClient", "Batch Client"}, {"cBoxBatch", "WEST"}, kIn2004}), "C");
}

TEST_F(PracticeReportsTest, WhoHasPaidAndFiled) {
  AddFor("A", "TAXADMIN", {{"PRELIM_P", -20}, {"DATE_ROS", kSomeDay}});
  AddFor("B", "TAXADMIN", {{"DATE_REV", QDate(2005, 1, 1)}, {"DATE_ROS", kSomeDay}});
  AddFor("C", "TAXADMIN", {{"PRELIM_P", 300}});
  // A negative amount counts as a payment too, so A is on this list and not on the next.
  EXPECT_EQ(Rows("TFRMPrelimTaxPaid2"),
            QStringList({"C | Moe | 300.00 | Partner: | O'A", "A | Zed | -20.00 | Partner: | PB"}));
  EXPECT_EQ(Listed("TrepPrelimTaxNotPaid2"), "MURPHY01 B");
  EXPECT_EQ(Listed("TFRMREPSTATUTORYSUBMISSIONS"), "B A");
  // B has 1 January in DATE_REV and 1 June in DATE_ROS. B drops out from February on, so DATE_REV
  // is the one that counts here.
  EXPECT_EQ(Listed("TFRMREPSTATUTORYSUBMISSIONS", {{"edDate1", "01/02/2005"}}), "A");
  // C has a TAXADMIN row but neither date in it, which is the same as having no row.
  EXPECT_EQ(Listed("TFRMREPSTATFORMSNOTSUBMITTED"), "MURPHY01 C");
  EXPECT_EQ(Listed("TFRMREPSTATFORMSNOTSUBMITTED", {{"RDPrintAll", "Particular Partners"}, {"cbParticular", "O'A"}}),
            "C");
}

TEST_F(PracticeReportsTest, From2005PaymentsCountWhereverTheyWereEntered) {
  taxYear = "2005";
  Select();
  const QDate october(2005, 10, 27), balanceOn(2006, 10, 31);
  AddFor("A", "TAX1", {{"FIN_TAX", 5000}, {"PTAX_PAID", 2900}, {"DATE_PRE", october}});
  AddFor("A", "TAXADMIN", {{"BAL_AMT", 2100}, {"DATE_BAL", balanceOn}});
  // B's payment has no DATE_PRE, so it doesn't count as paid in the checks below.
  AddFor("B", "TAX1", {{"FIN_TAX", 5000}, {"PTAX_PAID", 4100}});
  AddFor("C", "TAXADMIN", {{"PRELIM_P", 300}, {"DATE_PRE", october}});
  EXPECT_EQ(Rows("TFRMPrelimTaxPaid2"),
            QStringList({"C | Moe | 300.00 | Partner: | O'A", "A | Zed | 2900.00 | Partner: | PB"}));
  EXPECT_EQ(Listed("TrepPrelimTaxNotPaid2"), "MURPHY01 B");

  const std::pair<QString, QString> in2005{"cboxNew_DirsYear", "2005"};
  EXPECT_EQ(Listed("TfrmReport_Outstanding_Liability", {in2005}), "B");
  // A's 5000 less 2900 leaves 2100, and the BAL_AMT of 2100 brings what is due to 0.
  EXPECT_EQ(Rows("TfrmReport_Preliminary_Final_Tax_Details", {in2005}).value(0),
            "2005 | 2900 | 27/10/2005 | 5000 |  | 2100 | 2100 |  | 0");
  const QString history = Run("TfrmReport_History_Selected_Client", {{"cboxClient", "All Clients"}}).Lines().join('\n');
  EXPECT_TRUE(history.contains("Date Paid | 31/10/2006")) << qPrintable(history);
}

TEST_F(PracticeReportsTest, YearsBeforeTaxAdminNameTheReportsThatServe) {
  const auto text = [&](const char* report) { return Run(report, {}).Lines().join('\n'); };
  // For 2004 the printout names another report to use; from 2005 on it no longer mentions Tax
  // Admin.
  EXPECT_TRUE(text("TrepPrelimTaxNotPaid2").contains("Preliminary & Final Tax Details"));
  EXPECT_TRUE(text("TFRMREPSTATFORMSNOTSUBMITTED").contains("Work In Progress"));
  taxYear = "2005";
  Select();
  EXPECT_FALSE(text("TrepPrelimTaxNotPaid2").contains("Tax Admin"));
}

TEST_F(PracticeReportsTest, DocumentsReceivedAndNot) {
  // CERT is left empty here, which is neither Y nor N, and the loan turns up in both reports.
  AddFor("A", "P_ITI_IN", {{"LOAN_ST", true}, {"LEND_NAM", "Blank"}});
  AddFor("B", "P_ITI_IN", {{"LOAN_ST", true}, {"LEND_NAM", "In"}, {"CERT", "Y"}});
  // With both numbers given, ACCNO is printed; the next row has only L_AC_NO, which then takes its
  // place.
  AddFor("C", "P_ITI_IN", {{"LEND_NAM", "Deposit"}, {"CERT", "N"}, {"ACCNO", "601"}, {"L_AC_NO", "7"}});
  AddFor("C", "P_ITI_IN", {{"LEND_NAM", "Older"}, {"CERT", "N"}, {"L_AC_NO", "8"}});
  // This pension needs no document, so only Mill is listed for kind 2.
  AddFor("A", "P_SALPEN", {{"CATEG", "Social Welfare Pension"}});
  AddFor("A", "P_SALPEN", {{"EMPLOY", "Mill"}});
  const auto blind = [&](const char* client, const char* status, const char* own, const char* spouses) {
    AddFor(client, "MAR_STAT", {{"BLIND", true}, {"STAT", status}, {"PMED_CERT", own}, {"SMED_CERT", spouses}});
  };
  blind("A", "Married", "Y", "Y");
  blind("A", "Married", "Y", "N");
  blind("B", "Single", "Y", "N");
  blind("B", "Widowed", "Y", "Y");
  blind("B", "Widowed", "Y", "N");
  blind("C", "Married", "", "");
  const auto rows = [&](int kind) {
    window->Find<QListWidget>("ListBox1")->setCurrentRow(kind);
    Control("ListBox1")->setFocus();
    // Space prints the marked kind and leaves the window open, so the kinds can be tried one after
    // another.
    Press(Qt::Key_Space);
    return prints.Take().Lines(BandKind::Row).join("; ");
  };
  Open("TfrmReport_Supporting_Documents_Not_Received");
  EXPECT_EQ(rows(0), "A | Zed | Blank");
  EXPECT_EQ(rows(1), "C | Moe | Deposit | 601; C | Moe | Older | 8");
  EXPECT_EQ(rows(2), "A | Zed | Mill");
  // The spouse's certificate is missed only for a married client, so B's rows with N aren't
  // listed. C, with both empty, is listed for Self alone.
  EXPECT_EQ(rows(10), "A | Zed | Spouse; C | Moe | Self");
  Close();
  Open("TfrmReport_Supporting_Documents_Received");
  EXPECT_EQ(rows(0), "A | Zed | Blank; B | Abe | In");
  Click("bbtnOk");
  EXPECT_TRUE(Control("ListBox1")->hasFocus()) << "for the next kind";
  // OK has printed as well; its document is dropped so that the next one is read by itself.
  prints.Take();
  EXPECT_EQ(rows(10), "A | Zed | Both; A | Zed | Self; B | Abe | Self; B | Abe | Both; B | Abe | Self");
}

TEST_F(PracticeReportsTest, SavingsAndHealthInsurance) {
  AddFor("A", "P_ITI_IN", {{"SPEC_SAV", true}, {"GROSS", 10}});
  AddFor("A", "P_ITI_IN", {{"GROSS", 20}});
  AddFor("B", "P_ITI_IN", {{"EU_IRL", "E"}, {"SPEC_SAV", true}, {"GROSS", 30}});
  AddFor("C", "P_ITI_IN", {{"LOAN_ST", true}});
  for (int i = 0; i < 2; ++i) AddFor("C", "P_MAN_CO", {{"GROSS", 600}});
  // The amount goes into one column or the other, depending on SPEC_SAV.
  EXPECT_EQ(Rows("TfrmReportSSA"), QStringList({"A | Zed |  |  | 10.00 |  | PB", "A | Zed |  |  |  | 20.00 | PB"}));
  // A already has such an account and C has only a loan. B's is marked E in EU_IRL and doesn't
  // count as one.
  EXPECT_EQ(Listed("TfrmPotentialSSA"), "B");
  // The two amounts of 600 are added up on one line.
  EXPECT_EQ(Rows("TfrmPotentialSIA"), QStringList{"C | Moe | €1,200.00 | O'A"});

  for (const char* client : {"A", "B", "C"}) AddFor(client, "COMP_PAR", {{"PHI_MAX", 500}});
  for (const char* client : {"A", "B", "MURPHY01"}) AddFor(client, "TRADE", {});
  for (const double premium : {100, 150}) AddFor("B", "PPER_INS", {{"PREM_PAID", premium}});
  AddFor("C", "PPER_INS", {{"PREM_PAID", 500}});
  // A trades, has a PHI_MAX and pays nothing. B and C pay, and MURPHY01 has no PHI_MAX.
  EXPECT_EQ(Listed("TfrmREPORTNoPHI"), "A");
  // B has paid 100 + 150 of 500, which leaves 250; C has used the whole 500 and is left out.
  EXPECT_EQ(Rows("TfrmReportExtraPHI"), QStringList{"B | Abe | €500.00 | €250.00 | €250.00 | PB"});
}

TEST_F(PracticeReportsTest, RoomForRetirementAnnuities) {
  AddFor("A", "P_SALPEN", {{"PENSION", "Y"}});
  AddFor("A", "P_SALPEN", {{"CATEG", "Other Pension (Subject to PAYE Tax)"}});
  AddFor("B", "P_SALPEN", {{"PENSION", "N"}});
  AddFor("C", "TRADE", {});
  AddFor("C", "P_RETIR", {{"SELF", "Self"}, {"PREM_PAID", 100}, {"BAL_RELF", 5}});
  AddFor("C", "P_RETIR", {{"SELF", "Spouse"}, {"PREM_PAID", 70}});
  AddFor("C", "COMP_PAR", {{"RET_P_S", 900}, {"RET_CL_S", 80}, {"RET_CL_SD", 25}, {"RET_AD_S", 795}});
  // A has a pension already and C has annuities, so only B, with PENSION N, is left.
  EXPECT_EQ(Listed("TfrmreportNoRetirementAnnuities"), "B");
  // The first 105.00 is the premium of 100 plus BAL_RELF 5, the second RET_CL_S 80 plus RET_CL_SD
  // 25. The spouse's 70 is in neither.
  EXPECT_EQ(Rows("TfrmReportRetirementAnnuities"),
            QStringList{"C | Moe | Self | 900.00 | 100.00 | 105.00 | 105.00 | 820.00 | O'A"});
}

TEST_F(PracticeReportsTest, UnutilisedAnnuitiesKeepTheSelectedClientsTotals) {
  const QString report = "TfrmReportUnutilisedAnnuities";
  // Doubled before each use, so the premiums are 100, 200, 400, 800 and 1600 in the order of the
  // dates, and a sum shows which of them went into it: 1300 is 100 + 400 + 800.
  double premium = 50;
  for (const QDate date :
       {QDate(2003, 12, 31), QDate(2004, 1, 1), QDate(2004, 12, 31), QDate(2005, 10, 31), QDate(2005, 11, 1)})
    Add("P_RETIR", {{"SELF", "Self"}, {"PREM_DAT", date}, {"PREM_PAID", premium *= 2}});
  Add("COMP_PAR", {{"RET_P_S", 1500}, {"RET_P_SD", 300}, {"RET_CL_S", 1000}});
  const QStringList line{"MURPHY01 |  | Self | 1500.00 | 1300.00 | 1300.00 | 1000.00 | 300.00"};
  EXPECT_EQ(Rows(report, {{"cboxNew_DirsYear", "2003"}}), QStringList());
  EXPECT_EQ(Rows(report), line);
  // This report writes to a table: one row, even after two runs.
  ASSERT_EQ(RowsOf("CHG_OUT").size(), 1u);
  EXPECT_EQ(RowsOf("CHG_OUT")[0].Number("RET_ANN_S"), 100);
  // The premiums of 31 December 2004 and 31 October 2005, 400 + 800.
  EXPECT_EQ(RowsOf("CHG_OUT")[0].Number("RET_94_S"), 1200);

  // This contract has no PREM_DAT. The next run prints nothing and names the contract instead.
  Add("P_RETIR", {{"SELF", "Self"}, {"NAME", "Hibernia"}, {"CONT_NO", "H-7"}, {"BAL_RELF", 9}});
  messages.Take();
  EXPECT_EQ(Rows(report), QStringList());
  EXPECT_TRUE(messages.Take().join("").contains("Hibernia H-7"));
  session.DBReadOnly = true;
  // A session that only reads gets its line although the contract without a date is still on file.
  EXPECT_EQ(Rows(report), line);
  // Still 0 with a BAL_RELF of 9 on file.
  EXPECT_EQ(RowsOf("CHG_OUT")[0].Number("RET_BAL_S"), 0);
}

TEST_F(PracticeReportsTest, BusinessExpansionAndFilms) {
  taxYear = "2003";
  Select();
  AddFor("A", "COMP_PAR", {{"STATINC_S", 40000}, {"BESREL_S", 10000}, {"BES_AMT", 10000}, {"TAXINC", 30000}});
  AddFor("B", "COMP_PAR", {{"STATINC_S", 40000}, {"STATINC_SP", 900.5}, {"TAXINC", 1}});
  AddFor("C", "COMP_PAR", {{"STATINC_S", 40000}});
  AddFor("A", "P_EXPAND", {{"CATEG", "BES"}, {"TYPE", "Designated Fund"}, {"AMOUNT", 10000}});
  AddFor("B", "P_EXPAND", {{"CATEG", "BES"}});
  AddFor("C", "P_EXPAND", {{"CATEG", "FILM"}, {"AMOUNT", 1}});
  // MURPHY01 has used the whole 31750 and so has no room for more.
  AddFor("MURPHY01", "COMP_PAR", {{"STATINC_S", 40000}, {"BESREL_S", 31750}, {"TAXINC", 1}});
  // A has put in 10000 of 31750, which leaves 21750.
  EXPECT_EQ(Rows("TfrmReportPotentialExtraBES"), QStringList{"A | Zed | 10000 | 31750 | 21750"});
  // B has a BES row without an amount, which doesn't count as an investment.
  EXPECT_EQ(Rows("TfrmReportPotentialBES"), QStringList{"B | Abe | 31743.45 | 900.5"});
  // The YES stands for the type Designated Fund.
  EXPECT_EQ(Rows("TfrmBESContributions"), QStringList{"A | Zed |  | YES | 10000.00 |  | 10000.00 | PB"});
  EXPECT_EQ(Listed("TfrmReportFilmInvestments"), "C");
}
