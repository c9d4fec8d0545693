/*
 * Logs users in through the real dialog and checks who gets in, what is said to the others and
 * which rights follow. The fixture puts three users in ACCESS and points the program folder at the
 * test database, so that PT.INI is written there too. Try fills in the dialog, lets EnsureLoggedIn
 * run it and returns the messages. The master user, who stands in the settings and needs no row in
 * ACCESS, is tested both at login and when being named.
 */
#include <QtTest/QTest>
#include <sstream>

#include "common/orvo_query.h"
#include "platform/files/ini.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "shell/letter_list.h"
#include "shell/master_user.h"
#include "shell/password_entry.h"
#include "shell/passwords.h"
#include "shell/program_window.h"
#include "shell/rights.h"
#include "tests/support/client_fixture.h"
#include "tests/support/dialogs.h"

namespace {

struct Login : SessionFixture {
  const QString programFolder = Paths::ProgramFolder();
  MessageRecorder messages;

  Login() {
    Paths::SetProgramFolder(folder);
    session.SecurityEnabled = true;
    database->Append("ACCESS", {{"USERID", "MARY"},
                                {"PASSWORD", EncodePassword("Harbour9")},
                                {"APRIV", "Partner"},
                                {"AINIT", "MM"},
                                {"PERSON", true},
                                {"DB_RO", true}});
    // "ABCD" as older databases keep it.
    database->Append("ACCESS", {{"USERID", "TOM"}, {"PASSWORD", "66687072"}, {"SUPERUSER", true}, {"MAINTEN", true}});
    // Without a password, so that a login with an empty one can be tried.
    database->Append("ACCESS", Row{{"USERID", "NEW"}});
  }
  // The session and the read-only state outlive the fixture. The access record is emptied before
  // ApplyReadOnly, or Mary's right to read only would carry over into later tests.
  ~Login() override {
    session.SecurityEnabled = false;
    session.CurrentAccess = {};
    ApplyReadOnly();
    Paths::SetProgramFolder(programFolder);
  }

  /// What the login says, through its controls.
  QStringList Try(const QString& userId, const QString& password) {
    // With a user still set, EnsureLoggedIn would have no reason to ask again, and the queued
    // dialog step would be left over.
    session.CurrentUserId.clear();
    InNextDialog([&](Form& login) {
      login.Find<QLineEdit>("edtUserId")->setText(userId);
      login.Find<QLineEdit>("edtPassword")->setText(password);
      login.Find<QPushButton>("bbtnOk")->click();
    });
    EnsureLoggedIn();
    return messages.Take();
  }
};

TEST_F(Login, TakesTheRightNameInPlaceOfAWrongOne) {
  InNextDialog([&](Form& login) {
    QCoreApplication::processEvents();
    for (const char* typed : {"marry", "mary"}) {
      // Typing goes to whichever control has the focus. After the refusal of "marry" that must be
      // the name again with its text selected, otherwise "mary" would be added to it or land in
      // the password.
      QTest::keyClicks(login.focusWidget(), typed);
      login.Find<QPushButton>("bbtnOk")->click();
    }
    EXPECT_EQ(login.Find<QLineEdit>("edtUserId")->text(), "mary");
  });
  EnsureLoggedIn();
}

TEST_F(Login, AcceptsOnlyTheRightNameAndPassword) {
  EXPECT_EQ(Try("nobody", "harbour9"), QStringList("Invalid User Name"));
  EXPECT_EQ(Try("", ""), QStringList("Invalid User Name"));
  EXPECT_EQ(Try("mary", "harbour8"), QStringList("Invalid User Password"));
  // An account without a password can't be entered with an empty one.
  EXPECT_EQ(Try("new", ""), QStringList("Invalid User Password"));
  EXPECT_EQ(session.CurrentUserId, "");

  // The stored password was made from "Harbour9", so capitals make no difference.
  EXPECT_EQ(Try("mary", "HARBOUR9"), QStringList());
  EXPECT_EQ(session.CurrentUserId, "MARY");
  EXPECT_TRUE(session.DBReadOnly) << "by the user's right";
  EXPECT_TRUE(HasUserRight("PERSONAL"));
  EXPECT_FALSE(HasUserRight("MAINTENACE"));
  EXPECT_EQ(messages.Take(), QStringList("You do not have access to this section"));
}

TEST_F(Login, ReplacesPasswordsThatCanBeTurnedBack) {
  EXPECT_EQ(Try("tom", "abcd"), QStringList());
  const QString stored = LoadAccessRec("TOM", folder).PASSWORD;
  EXPECT_FALSE(IsOldPasswordForm(stored));
  // The first login has replaced the stored form. This one is checked against the new form, and
  // the next shows that a wrong password is still refused.
  EXPECT_EQ(Try("tom", "abcd"), QStringList());
  EXPECT_EQ(Try("tom", "abce"), QStringList("Invalid User Password"));
}

TEST_F(Login, MasterUserNeedsAPasswordInTheSettings) {
  IniFile("PT.INI").Write("Security", "MasterUser", "BOSS");
  // With a name but no master password, the master user counts as unknown, so an empty password
  // opens nothing.
  EXPECT_EQ(Try("boss", ""), QStringList("Invalid User Name"));
  IniFile("PT.INI").Write("Security", "MasterPassword", EncodePassword("lighthouse"));
  EXPECT_EQ(Try("boss", "harbour9"), QStringList("Invalid User Password"));
  EXPECT_EQ(Try("boss", "lighthouse"), QStringList());
  EXPECT_TRUE(HasUserRight("USERRIGHTS"));
}

TEST_F(Login, KnowsNamesWithLettersThatNoFileHas) {
  for (const char* onFile : {"?UCJA", "SWIDER"}) {
    database->Append("ACCESS", {{"USERID", onFile}, {"PASSWORD", EncodePassword("harbour9")}});
  }
  // This row has no password. Were "łucja" taken for LUCJA, the login below would end in "Invalid
  // User Password".
  database->Append("ACCESS", Row{{"USERID", "LUCJA"}});  // a colleague, who is somebody else
  IniFile("PT.INI").Write("Security", "MasterPassword", EncodePassword("lighthouse"));
  for (const auto& [typed, master] : {std::pair("łucja", "?UCJA"), {"łucja", "ŁUCJA"}, {"świder", "ŚWIDER"}}) {
    // With BOSS as master user, the typed name has to be found in ACCESS; afterwards it has to be
    // recognised as the master user's, also where the settings hold "?UCJA".
    IniFile("PT.INI").Write("Security", "MasterUser", "BOSS");
    EXPECT_EQ(Try(typed, "harbour9"), QStringList()) << typed;
    IniFile("PT.INI").Write("Security", "MasterUser", master);
    EXPECT_EQ(Try(typed, "lighthouse"), QStringList()) << master;
    EXPECT_TRUE(session.IsMasterUser);
  }
}

TEST_F(Login, NamingAMasterUserTakesASupervisorWhileSecurityIsOn) {
  // The typed lines are a supervisor's name, that supervisor's password and the new master
  // password. The result is either the error or the master user now in the settings.
  const auto name = [](const QString& userId, const char* lines) -> QString {
    std::istringstream typed(lines);
    std::ostringstream shown;
    try {
      SetMasterUser(userId, typed, shown);
    } catch (const std::exception& error) {
      return error.what();
    }
    return MasterUser();
  };
  EXPECT_EQ(name("boss", "tom\nwrong\nlighthouse\n"), "Invalid User Password");
  EXPECT_EQ(name("mary", "mary\nharbour9\nlighthouse\n"), "mary is no supervisor.");
  EXPECT_EQ(name("a-name-too-long-to-type", "tom\nabcd\nlighthouse\n"), "A user's name has 1 to 15 characters.");
  // None of the three refused attempts has left a name behind.
  EXPECT_EQ(MasterUser(), "");
  EXPECT_EQ(name("boss", "tom\nabcd\nlighthouse\n"), "BOSS");
  // BOSS has no row in ACCESS but is master user by now, and so may name a successor with the
  // password just set.
  EXPECT_EQ(name("owner", "boss\nlighthouse\nharbour\n"), "OWNER");

  Try("mary", "harbour9");
  IniFile("PT.INI").Write("Security", "MasterUser", "MARY");
  EXPECT_FALSE(HasUserRight("USERRIGHTS")) << "who is master user was decided at login";
}

TEST_F(Login, ClosedWithoutLoggingInEndsTheProgram) {
  TfrmMain main;
  main.show();
  InNextDialog([](Form& login) { login.close(); });
  main.Select1Click();
  EXPECT_FALSE(main.isVisible());
}

TEST_F(Login, TheLettersPopUpMenuAsksForTheirRight) {
  Try("mary", "harbour9");
  LetterList letters;
  for (QAction* action : letters.actions()) {
    // The checked entry is the one already in force, so triggering it is no test of the right.
    if (action->isSeparator() || action->isChecked()) continue;
    action->trigger();
    EXPECT_EQ(messages.Take(), QStringList("You do not have access to this section")) << action->text().toStdString();
  }
}

TEST_F(Login, ListsTheClientsOfThePortfolio) {
  for (const auto& [refNo, partner] : {std::pair("AHERN01", "MM"), std::pair("BURKE01", "JK")}) {
    database->Append("GENINFO", {{"REF_NO", refNo}, {"SURNAME", refNo}, {"PART_INIT", partner}});
  }
  const auto listed = [&] {
    int rows = 0;
    // The rows are counted while the dialog is open, since the form is only at hand inside this
    // callback.
    InNextDialog([&](Form& select) { rows = select.Find<QTableView>("dbgrClients")->model()->rowCount(); });
    OpenModalForm("TfrmSelectAClient");
    return rows;
  };
  Try("mary", "harbour9");
  // Mary's initials are MM, which leaves AHERN01 and hides BURKE01 with its JK. Tom has no
  // initials and sees neither.
  EXPECT_EQ(listed(), 1);
  Try("tom", "abcd");
  EXPECT_EQ(listed(), 0) << "no portfolio";
}

}  // namespace
