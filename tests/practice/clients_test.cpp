#include "common/settings.h"
#include "practice/clients/client_changes.h"
#include "practice/clients/package_link.h"
#include "shell/open_client.h"
#include "shell/program_window.h"
#include "tests/practice/practice_fixture.h"
#include "tests/support/colleague.h"

namespace {

struct Clients : PracticeFixture {
  // An empty result means that the reference was accepted and the window now waits for the
  // details.
  QStringList AddReference(const QString& reference) {
    BeginAdd();
    Type("editREF_NO", reference);
    Click("bbtnPanelOk");
    return messages.Take();
  }
  void FillDetails() {
    Type("CHRISTIAN", "Ann");
    Type("SURNAME", "O'Brien");
    // AB, CD and EF are the initials that AddPeople writes, so it has to run before these can be
    // picked.
    for (const auto& [field, code] :
         {std::pair("TI_CODE", "906"), {"PART_INIT", "AB"}, {"MAN_INIT", "CD"}, {"SEN_INIT", "EF"}})
      Pick(field, code);
  }
  TClientChanges changes{Database::At(folder)};
};

/// A workstation in mode 2, with a package that notes what it is asked.
struct LinkedClients : Clients {
  struct StandIn : PackageClient {
    explicit StandIn(LinkedClients& of) : test(of) {}
    // The phone parts are trimmed and joined by spaces; the empty middle one leaves two, giving
    // "01  555" in GENINFO.
    void Synchronise() override {
      Note("synchronise");
      firstName = "Mary";
      surname = "Egan";
      phone = {" 01 ", "", "555"};
      version = 7;
    }
    // The comma runs these in order: the call is noted, the version goes up even on a refusal,
    // then the answer is given.
    bool Store() override { return Note("store " + surname), ++version, test.takesClients; }
    void Add() override { Note("add " + key); }
    bool Remove() override { return Note("remove"), true; }
    void Note(const QString& what) {
      // Thrown before the call is noted, so a package that is down leaves nothing in asked.
      if (test.isDown) throw std::runtime_error("The package doesn't answer");
      test.asked << QString("%1 %2 %3").arg(dataSource).arg(refNo, what);
    }
    LinkedClients& test;
  };

  LinkedClients() {
    AddPeople();
    database->Append("PRACTICE", Row{{"DSID", 4}});
    Settings::kWorkstationMode.Write("2");
    // The factory holds this fixture's address, so it must be taken out again before the fixture
    // goes.
    InstalledPackage() = [this] { return std::make_unique<StandIn>(*this); };
  }
  ~LinkedClients() override {
    // The factory and the setting would outlast the test. Both are reset before CloseClient, which
    // therefore runs without a package.
    InstalledPackage() = {};
    Settings::kWorkstationMode.Write("");
    CloseClient();
  }

  QStringList asked;
  bool takesClients = true;
  bool isDown = false;
};

}  // namespace

TEST_F(Clients, AReferenceIsTrimmedInCapitalsAndFree) {
  AddPeople();
  Add("GENINFO", {{"REF_NO", "old9"}});
  Open("TfrmClientMaintenance");
  EXPECT_EQ(AddReference("OLD9"), QStringList("Client already exists"));
  EXPECT_FALSE(IsChanging());
  BeginAdd();
  // Put in without keystrokes. The refusal shows that this reference counts as the same as old9.
  static_cast<QLineEdit*>(Control("editREF_NO"))->setText("OŁD9");
  Click("bbtnPanelOk");
  EXPECT_EQ(messages.Take(), QStringList("Client already exists")) << "no table has such a letter";
  EXPECT_EQ(AddReference("O'B"), QStringList("Ref No cannot contain Apostrophes"));
  Press(Qt::Key_Escape);
  EXPECT_FALSE(IsChanging());
  // Agrees to cancel the add, so that the next AddReference can begin a new one.
  messages.Answer(true);
  EXPECT_EQ(AddReference(" "), QStringList("Cannot enter blank Reference Number. Cancel Add ?"));

  EXPECT_EQ(AddReference(" ab12 "), QStringList());
  EXPECT_EQ(Ok(), QStringList("First Name Cannot be Blank"));
  FillDetails();
  // AB12 was free when it was entered, so only a second check on OK, again blind to case, can find
  // this row.
  Add("GENINFO", {{"REF_NO", "Ab12"}});  // another workstation is quicker
  EXPECT_EQ(Ok(), QStringList("Client already exists"));
  // The refusal kept the form and its details, so OK alone is enough once the other row has gone.
  RunSQL(folder, "DELETE FROM GENINFO WHERE REF_NO = 'Ab12'");
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_EQ(Texts("GENINFO", "REF_NO"), QStringList({"MURPHY01", "old9", "AB12"}));
  EXPECT_EQ(Texts("GENINFO", "NAME").last(), "Ann O'Brien");
  EXPECT_EQ(Texts("GENINFO", "DATE_ADDED").last(), DateToText(QDate::currentDate()));
}

TEST_F(Clients, DeletingTheSelectedOneClosesItsWindowsFirst) {
  Add("GENINFO", {{"REF_NO", "OTHER"}});
  TfrmMain main;
  main.show();
  ASSERT_TRUE(OpenClientYear(false, refNo, taxYear));
  // A QPointer turns null when the form is destroyed, so it can still be asked after the deletion.
  const QPointer<Form> notes = OpenForm("TFrmClientNote");  // it writes when it closes
  Open("TfrmClientMaintenance");
  EXPECT_EQ(Delete("MURPHY01"), QStringList({kSure, "Completed"}));
  // No event loop runs here, so deletions put off with deleteLater have to be carried out by hand.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  EXPECT_FALSE(notes);
  ASSERT_TRUE(window);
  EXPECT_EQ(session.CurrentRefNo, "");
  EXPECT_EQ(Marked(), "OTHER");
  // A note window closed after the deletion would have written its NOTES row again.
  for (const char* table : {"NOTES", "MENU", "MAR_STAT"}) EXPECT_EQ(Texts(table, "REF_NO"), QStringList()) << table;
  EXPECT_EQ(Texts("LOG", "CLIENT"), QStringList());
}

TEST_F(Clients, AClientStaysWhileAnotherWorkstationIsInTheWay) {
  Add("TRADE", {});
  database->Append("LOG", Row{{"CLIENT", refNo}});
  Open("TfrmClientMaintenance");
  for (const auto& [table, said] : {std::pair("LOG", "Client MURPHY01 is open"), {"TRADE", "Problem with TRADE.DBF"}}) {
    const Colleague colleague(folder, table);
    // The confirming question comes first, so the reason for the refusal is the last message.
    const QString last = Delete("MURPHY01").last();
    EXPECT_TRUE(last.startsWith(said)) << qPrintable(last);
    EXPECT_EQ(Marked(), refNo);
    EXPECT_EQ(session.CurrentRefNo, refNo);
  }
}

TEST_F(Clients, ASessionThatOnlyReadsMarksNothing) {
  session.DBReadOnly = true;
  Open("TfrmClientMaintenance");
  BeginEdit("MURPHY01");
  EXPECT_FALSE(IsEnabled("bbtnOk"));
  Close();
  Open("TFrmClientNote");
  Close();
  // The three lists are joined, so this holds only if no mark, no note and no message was left.
  EXPECT_EQ(Texts("CHGLOG", "REF_NO") + Texts("NOTES", "REF_NO") + messages.Take(), QStringList());
}

TEST_F(Clients, TheNoteIsSavedOnClosing) {
  for (const char* text : {"First", "Second"}) {
    Open("TFrmClientNote");
    Type("DBMemo1", text);
    Close();
    // One row each time: the second note replaces the first.
    EXPECT_EQ(Texts("NOTES", "NOTE"), QStringList(text));
  }
}

TEST_F(Clients, DefaultRatesLeaveTheClientsOwnAlone) {
  session.QBDublinMode = true;
  Add("P_REST", {{"YEAR", "2001"}, {"COUNTRY", "CANADA"}, {"EXCHANGE", 9}});
  Open("TfrmClientMaintenance");
  for (int use = 0; use < 2; ++use) {
    messages.Answer(QString("murphy01"));
    window->Find<QAction>("SetDefaultForeignrates1")->trigger();
    // The client's own CANADA row is part of the count, so the second use must add nothing.
    EXPECT_EQ(Texts("P_REST", "REF_NO").count(refNo), Texts("D_REST", "YEAR").size());
  }
  EXPECT_EQ(Texts("P_REST", "EXCHANGE")[0], "9");
}

TEST_F(LinkedClients, OpeningAClientTakesThePackagesDetails) {
  ASSERT_TRUE(OpenClientYear(false, refNo, taxYear));
  EXPECT_EQ(asked, QStringList("4 MURPHY01 synchronise"));
  EXPECT_EQ(Texts("GENINFO", "NAME") + Texts("GENINFO", "PHONE"), QStringList({"Mary Egan", "01  555"}));
  // Details that come from the package don't mark the client as changed.
  EXPECT_FALSE(changes.IsChanged(refNo));
  EXPECT_EQ(changes.GetVersion(refNo), 7);

  EXPECT_FALSE(OpenClientYear(false, "NOBODY", taxYear));
  EXPECT_EQ(Texts("GENINFO", "REF_NO").size(), 1);
  InstalledPackage() = {};
  EXPECT_FALSE(OpenClientYear(false, refNo, taxYear));
  EXPECT_TRUE(messages.Take().last().contains("not installed"));
}

TEST_F(LinkedClients, ThePackageAddsAClientUnderAReferenceThatIsAskedFor) {
  isDown = true;
  messages.Answer(QString("egan1"));
  EXPECT_FALSE(OpenClientYear(true, "KEY-17", taxYear));
  EXPECT_EQ(Texts("GENINFO", "REF_NO"), QStringList("MURPHY01")) << "no row without a client";

  isDown = false;
  messages.Take();
  // The first two are refused for their form, the third is MURPHY01 in small letters, and the
  // fourth is accepted.
  for (const char* answer : {"a-b", "123456789", "murphy01", "egan1"}) messages.Answer(QString(answer));
  TfrmMain main;
  main.show();
  ASSERT_TRUE(OpenClientYear(true, "KEY-17", taxYear));
  const QStringList said = messages.Take();
  EXPECT_EQ(said.filter("is not valid").size(), 2);
  EXPECT_EQ(said.filter("already in use").size(), 1);
  // The client is added before its details are fetched. The attempt while the package was down
  // isn't listed.
  EXPECT_EQ(asked, QStringList({"4 egan1 add KEY-17", "4 egan1 synchronise"}));
  // The program opened this form itself, so window has to be set by hand.
  window = main.ActiveForm();
  ASSERT_TRUE(window);
  EXPECT_EQ(Shown("SURNAME"), "Egan");
  EXPECT_TRUE(IsChanging());
  EXPECT_FALSE(IsEnabled("bbtnCancel"));
  Close();
}

TEST_F(LinkedClients, AClientStaysMarkedUntilThePackageHasTakenIt) {
  Open("TfrmClientMaintenance");
  BeginAdd();
  EXPECT_EQ(messages.Take(), QStringList("Clients must be added from the Practice Management System"));
  for (const bool takes : {false, true}) {
    takesClients = takes;
    BeginEdit("MURPHY01");
    FillDetails();
    Type("PHONE", "1");
    EXPECT_EQ(Ok(), QStringList());
    EXPECT_EQ(asked.last(), "4 MURPHY01 store O'Brien");
    // A refused client stays marked, although OK says nothing about it; the next accepted save
    // clears the mark.
    EXPECT_EQ(changes.IsChanged(refNo), !takes);
  }
  // Two saves were tried, but the refused one isn't reflected in the version.
  EXPECT_EQ(changes.GetVersion(refNo), 1);
  EXPECT_EQ(Texts("GENINFO", "PHONE"), QStringList(""));
  Delete("MURPHY01");
  EXPECT_EQ(asked.last(), "4 MURPHY01 remove");
}
