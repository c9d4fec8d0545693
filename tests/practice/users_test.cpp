#include "shell/passwords.h"
#include "shell/rights.h"
#include "tests/practice/practice_fixture.h"
#include "tests/support/dialogs.h"

namespace {

struct Users : PracticeFixture {
  const QString kOld = "66686870";  // "ABAB" as older databases hold it

  void AddUser(const QString& id, bool isSupervisor, const QString& password) {
    database->Append("ACCESS", {{"USERID", id},
                                {"PASSWORD", password},
                                {"APRIV", "All"},
                                {"AINIT", "All"},
                                {"SUPERUSER", isSupervisor},
                                {"MAINTEN", true}});
  }
  void SetPassword(const QString& password, const QString& again) {
    InNextDialog([=](Form& dialog) {
      dialog.Find<QLineEdit>("editPassword")->setText(password);
      dialog.Find<QLineEdit>("editRetype")->setText(again);
      dialog.Find<QPushButton>("bbtnOk")->click();
    });
    static_cast<QPushButton*>(Control("ButtonPassword"))->click();
  }
};

}  // namespace

TEST_F(Users, ANewUserNeedsPortfolioIdAndPassword) {
  AddPeople();
  AddUser("ANN", true, kOld);
  Open("TfrmUserRights1");
  BeginAdd();
  EXPECT_EQ(Ok(), QStringList("You much select a portfolio"));
  Choose("APRIV", "All");
  EXPECT_EQ(Ok(), QStringList("You much enter a User ID"));
  Type("USERID", "ann");
  EXPECT_EQ(Ok(), QStringList("User ID already exists"));
  Type("USERID", "con");
  Choose("APRIV", "Manager");
  EXPECT_EQ(Ok(), QStringList("You much select a portfolio")) << "that of the level before is gone";
  Pick("AINIT", "CD");
  SetPassword("abc", "abc");
  SetPassword("1234567890123456", "1234567890123456");
  SetPassword("abcd", "abce");
  EXPECT_EQ(messages.Take().size(), 3);
  EXPECT_EQ(Ok(), QStringList("This user has no password"));
  SetPassword("abcd", "ABCD");
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_EQ(LogIn("con", "abcd"), "");
  EXPECT_EQ(session.CurrentAccess.AINIT, "CD");
}

TEST_F(Users, APasswordThatWasCancelledGoesToNobody) {
  AddUser("ANN", true, kOld);
  AddUser("BOB", false, kOld);
  Open("TfrmUserRights1");
  BeginEdit("ANN");
  SetPassword("secret", "secret");
  Click("bbtnCancel");
  BeginEdit("BOB");
  Type("USERID", "ANN");
  EXPECT_EQ(Ok(), QStringList("User ID already exists"));
  Type("USERID", "ROB");
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_EQ(Texts("ACCESS", "PASSWORD"), QStringList({kOld, kOld}));
}

TEST_F(Users, TheLastSupervisorStaysEvenInASessionThatOnlyReads) {
  AddUser("ANN", true, kOld);
  AddUser("BOB", true, kOld);
  session.DBReadOnly = true;
  Open("TfrmUserRights1");
  EXPECT_EQ(Delete("ANN"), QStringList(kSure));
  for (const char* right : {"SUPERUSER", "MAINTEN"}) {
    BeginEdit("BOB");
    Tick(right);
    EXPECT_EQ(Ok().size(), 1) << right;
    Click("bbtnCancel");
  }
  EXPECT_EQ(Delete("BOB"), QStringList("Cannot delete this record as it is the only super User Account"));
  EXPECT_TRUE(SupervisorCanLogIn());
}

TEST_F(Users, TheDublinFirmLogsInAgainAndHasNoPortfolios) {
  AddUser("ANN", true, kOld);
  database->Append("ACCESS", {{"USERID", "BOB"}, {"PASSWORD", kOld}});
  session.QBDublinMode = session.SecurityEnabled = true;
  const auto openAs = [&](const QString& id) {
    InNextDialog([=](Form& login) {
      login.Find<QLineEdit>("edtUserId")->setText(id);
      login.Find<QLineEdit>("edtPassword")->setText("abab");
      login.Find<QPushButton>("bbtnOk")->click();
    });
    return Open("TfrmUserRights1");
  };
  EXPECT_FALSE(openAs("BOB"));
  EXPECT_EQ(messages.Take(), QStringList("You do not have access to this section"));
  EXPECT_EQ(PortfolioCondition().first, "1");
  ASSERT_TRUE(openAs("ANN"));
  BeginEdit("BOB");
  EXPECT_EQ(Ok(), QStringList());
}

TEST_F(Users, SecurityIsSaidToBeOffOnlyWhenItIs) {
  for (const char* marker : {"/Brenlow.dll", "/Talvex.DLL"}) ASSERT_TRUE(QFile(folder + marker).open(QFile::WriteOnly));
  Open("TfrmUserRights1");
  const auto turnOff = [&] {
    messages.Answer(true);
    window->Find<QAction>("SecurityOff")->trigger();
    return messages.Take().last();
  };
  EXPECT_TRUE(turnOff().startsWith("Security stays on"));
  EXPECT_FALSE(Paths::HasMarker("BRENLOW.DLL"));
  QFile::remove(folder + "/Talvex.DLL");
  EXPECT_EQ(turnOff(), "All security turned off. Restart the application");
}
