/*
 * Drives the carry-forward window as a user would, by picking from its lists, clicking its OK
 * button and triggering its undo menu, then compares the messages, the log and the rows in the
 * database. The fixture holds two clients with the same trade in the current year and opens the
 * window on them. A password dialog blocks the call that opened it, so a timer answers it with the
 * text in password, which must be set before the click. Some tests build on earlier steps: a
 * client that was picked or a year that was carried stays so for the lines below.
 */
#include <QtTest/QTest>

#include "common/settings.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "tests/utilities/carry_fixture.h"
#include "tests/utilities/other_user.h"

namespace {

const QString kNextYear = QString::number(kLastYearOfReturns + 1);

struct CarryWindow : CarryFixture {
  CarryWindow() {
    for (const char* client : {"ANN", "BEN"})
      database.AddClient(client, kCurrentYear, {{"TRADE", {{"COMP_NAM", "Shop"}}}});
    window = OpenForm("TfrmCarFor");
    // Runs inside the dialog's own event loop, while the click or the menu action that opened it
    // is still waiting. A tick that finds no input dialog does nothing, so the timer can run all
    // through the test.
    prompt.callOnTimeout([this] {
      auto* dialog = qobject_cast<QInputDialog*>(QApplication::activeModalWidget());
      if (!dialog) return;
      dialog->setTextValue(password);
      dialog->accept();
    });
    prompt.start(1);
  }
  // The window goes first, in the destructor's body, while the recorder, the timer and the
  // database of the base class still exist.
  ~CarryWindow() override { delete window; }

  void Pick(const char* list, const QString& text) {
    auto* box = window->Find<QComboBox>(list);
    box->setCurrentText(text);
    // Qt sends activated for a user's choice, not for setCurrentText, so it is sent by hand for
    // the window to react as to a real pick.
    emit box->activated(box->currentIndex());
  }
  QStringList Ok() {
    window->Find<QPushButton>("BitBtnOK")->click();
    return messages.Take();
  }
  /// The first item of the menu undoes one client, the second all.
  QStringList Undo(int item, const QString& typed) {
    password = typed;
    window->Menus()[0]->actions()[item]->trigger();
    return messages.Take();
  }
  QString Log() const { return window->Find<QPlainTextEdit>("re1")->toPlainText(); }
  bool OffersAllClients() const { return window->Find("rbtnAll")->isEnabled(); }

  MessageRecorder messages;
  Form* window;
  QTimer prompt;
  // What the timer types next. Undo sets it on each call; a test that meets the question through
  // Ok sets it directly.
  QString password;
};

TEST_F(CarryWindow, CarriesAllClientsOnceAndUndoesItWithThePassword) {
  EXPECT_EQ(Ok(), QStringList("Carry Forward Completed"));
  QFile saved(folder + "/cf-00-01/CF_SQL.TXT");
  ASSERT_TRUE(saved.open(QFile::ReadOnly));
  EXPECT_TRUE(saved.readAll().contains("select * from \"CFTemp\";\r\n2 ROWS INSERTED.   Profile :: Time Elapsed 00."));
  EXPECT_TRUE(QFile::exists(folder + "/NewEuroCF.MOD"));
  EXPECT_FALSE(OffersAllClients());
  EXPECT_EQ(Ok(), QStringList("You Must Specify A Client To Carry Forward"));

  EXPECT_EQ(Undo(1, "69CLOVE69"), QStringList("Incorrect Password for Undo Carry Forward (ALL CLIENTS)"));
  // An empty password ends the undo without a message, and the row counted next is still there.
  EXPECT_EQ(Undo(1, ""), QStringList());
  EXPECT_EQ(RowsOf("TRADE", "ANN", kNextYear).size(), 1u);
  EXPECT_EQ(Undo(1, "BELMOSK71"), QStringList("Undo Carry Forward (ALL CLIENTS) Finished"));
  EXPECT_EQ(RowsOf("TRADE", "ANN", kNextYear).size(), 0u);
  EXPECT_TRUE(OffersAllClients());
}

TEST_F(CarryWindow, OverwritesAClientAfterQuestionAndPassword) {
  database.AddClient("ANN", kNextYear, {{"TRADE", {{"COMP_NAM", "Typed"}}}});
  Settings::kCarryClientPassword.Write("ours");
  Pick("cboClientList", "ANN");
  EXPECT_TRUE(Ok().value(0).startsWith(" Client : ANN Already Exists In "));
  // One answer for each of the two runs below: both ask before they overwrite, and the question is
  // message 0, so the outcome is read at 1.
  messages.Answer(true).Answer(true);
  password = "37KOPLEV37";
  EXPECT_EQ(Ok().value(1), "Invalid Password.");
  EXPECT_EQ(Values("TRADE", "COMP_NAM", "ANN", kNextYear), "Typed");
  password = "ours";
  EXPECT_EQ(Ok().value(1), "Carry Forward Completed");
  // The two values are joined: "Shop" plus nothing. ANN's "Typed" is replaced, and BEN, who was
  // not picked, has no trade in the new year; had he been carried too, this would read "ShopShop".
  EXPECT_EQ(Values("TRADE", "COMP_NAM", "ANN", kNextYear) + Values("TRADE", "COMP_NAM", "BEN", kNextYear), "Shop");
}

TEST_F(CarryWindow, TheYearsDecideWhatIsOffered) {
  const auto* from = window->Find<QComboBox>("cboFromYear");
  EXPECT_EQ(from->itemText(from->count() - 1), kCurrentYear);
  for (int place = 0; place < from->count(); ++place) {
    Pick("cboFromYear", from->itemText(place));
    EXPECT_NE(window->Find<QComboBox>("cboToYear")->currentText(), "") << qPrintable(from->itemText(place));
  }
  Pick("cboFromYear", "98/99");
  EXPECT_EQ(window->Find<QComboBox>("cboToYear")->currentText(), "99/00");
  Pick("cboFromYear", "2004");
  EXPECT_FALSE(OffersAllClients());
  EXPECT_EQ(Undo(1, "BELMOSK71"), QStringList("Can only Undo Carry Forward for Current Year or Preliminary Year"));
  Pick("cboClientList", "ANN");
  // ANN has rows in the current year but none in 2004, so a year that can be picked may still hold
  // nothing to carry.
  EXPECT_EQ(Ok(), QStringList("Nothing to Carry Forward: Client Does not exist in Tax Year 2004"));

  Pick("cboType", "Preliminary");
  EXPECT_EQ(window->Find<QComboBox>("cboToYear")->currentText(), "2002p");
  EXPECT_EQ(Ok(), QStringList("PRELIMINARY Carry Forward Completed"));
  EXPECT_TRUE(Log().contains("Log: \"P_CARRY.DBF\""));
  // The undo of a single client takes a password of its own and works on ANN, who is still picked
  // from above.
  EXPECT_EQ(Undo(0, "58GROVE58"), QStringList("Undo Carry Forward (SINGLE CLIENT) Finished"));
  EXPECT_TRUE(RowsOf("TRADE", "ANN", "2002p").empty());
}

TEST_F(CarryWindow, WorksInTheFolderThatIsTyped) {
  const auto type = [&](const QString& path) {
    auto* text = window->Find("edSource")->findChild<QLineEdit*>();
    // The field sits inside a larger control, and setText alone does not count as finished typing;
    // the Return key does. That key must not press OK as well, hence the check for no messages.
    text->setText(path);
    QTest::keyClick(text, Qt::Key_Return);
    EXPECT_EQ(messages.Take(), QStringList()) << "Enter starts no run";
  };
  type(QDir::homePath());
  EXPECT_TRUE(Ok().value(0).startsWith("This does not appear to be your KESTRA2000 Directory ["));
  TestDatabase other;
  other.AddClient("CON", kCurrentYear);
  type(other.Folder());
  EXPECT_EQ(Ok(), QStringList("Carry Forward Completed"));
  // The extra brackets keep the commas inside the braces from being read as further arguments of
  // the macro.
  EXPECT_EQ((ClientYear{"CON", kNextYear, other.Folder()}.Rows("MENU").size()), 1u);
  EXPECT_TRUE(RowsOf("MENU", "ANN", kNextYear).empty());
}

TEST_F(CarryWindow, ChangesNothingWhileAnotherProgramHasTheClientOpen) {
  // Gives ANN a new year for the other user to hold open and for the undo to aim at.
  Carry("ANN", {kCurrentYear, kNextYear});
  const OtherUser other(folder, "ANN", kNextYear);
  ASSERT_TRUE(other.isIn);

  EXPECT_EQ(Ok(), QStringList());
  EXPECT_TRUE(Log().contains("Fatal Error: 1 other user(s) are currently logged in;") && Log().contains("\nmary"));
  const QString refusal = Undo(1, "BELMOSK71").join('|');
  EXPECT_TRUE(refusal.startsWith("Client ANN is open on another workstation: mary on ")) << qPrintable(refusal);
  EXPECT_TRUE(refusal.endsWith(".\nNothing was changed.")) << qPrintable(refusal);
  // ANN's 1 row from the first carry plus 0 of BEN's: the refused run carried nobody and the
  // refused undo removed nothing.
  EXPECT_EQ(RowsOf("TRADE", "ANN", kNextYear).size() + RowsOf("TRADE", "BEN", kNextYear).size(), 1u);
}

}  // namespace
