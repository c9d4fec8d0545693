#include "tests/practice/practice_fixture.h"

namespace {

struct CodeTables : PracticeFixture {};
struct Currencies : PracticeFixture {};

}  // namespace

TEST_F(CodeTables, InitialsAreCheckedAtOnceAndThenStay) {
  AddPeople();
  Open("TfrmPartner");
  BeginAdd();
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList("Cannot enter blank initials. Cancel Add ?"));
  EXPECT_EQ(QApplication::focusWidget(), Control("PART_INIT"));
  Type("PART_INIT", "ab");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList("Partner already exists"));
  EXPECT_FALSE(IsChanging());
  EXPECT_EQ(Shown("PART_NAME"), "Ann Byrne");

  BeginAdd();
  Type("PART_INIT", "zz");
  Type("PART_NAME", "Aaron Zorn");
  Type("PART_INIT", "NO");
  EXPECT_EQ(Ok(), QStringList());
  BeginEdit("AB");
  Type("PART_INIT", "NO");
  Type("PART_NAME", "Ann Burke");
  Ok();
  EXPECT_EQ(Texts("PARTNER", "PART_INIT"), QStringList({"AB", "ZZ"}));
  EXPECT_EQ(Texts("PARTNER", "PART_NAME"), QStringList({"Ann Burke", "Aaron Zorn"}));
}

TEST_F(CodeTables, EveryNameIsThereOnceInWhateverLetterCase) {
  for (const auto& [className, table, key] : {std::tuple("TfrmBanks", "FININST", "DESC"),
                                              {"TfrmBuildSoc", "BUILD", "DESC"},
                                              {"TfrmLifeAssurance", "LIFE", "DESC"},
                                              {"TfrmLocalAuthor", "LOCAL", "DESC"},
                                              {"TfrmBusinessType", "BTYPE", "NAME"},
                                              {"TfrmGovermentStocks", "GOV_ST", "NAME"}}) {
    SCOPED_TRACE(className);
    const QStringList before = Texts(table, key);
    Open(className);
    for (const char* name : {"Zebra & Sons", "ZEBRA & sons"}) {
      BeginAdd();
      Type("editName", name);
      Click("bbtnOk");
    }
    EXPECT_EQ(messages.Take().filter(" already exists").size(), 1);
    EXPECT_EQ(Texts(table, key), before + QStringList("Zebra & Sons"));
    EXPECT_EQ(window->Find<QAction>("Edit")->isEnabled(), key == QString("DESC"));
    EXPECT_EQ(Delete("Zebra & Sons"), QStringList(kSure));
    EXPECT_EQ(Texts(table, key), before);
    Close();
  }
}

TEST_F(CodeTables, ARowGoesTogetherWithTheMoveOfItsClients) {
  AddPeople();
  for (const char* ref : {"ONE", "TWO", "THREE"})
    Add("GENINFO", {{"REF_NO", ref}, {"PART_INIT", "AB"}, {"MAN_INIT", "AB"}});
  Open("TfrmPartner");
  EXPECT_EQ(Delete("AB").mid(2), QStringList("No Partners to assign, Deletion cancelled"));
  Close();

  database->Append("PARTNER", Row{{"PART_INIT", "CD"}});
  Open("TfrmPartner");
  EXPECT_EQ(Delete("AB").size(), 2);
  EXPECT_FALSE(IsEnabled("sbtnSummaryDelete"));
  DoubleClick("AB");
  EXPECT_EQ(messages.Take().size(), 1);
  Close();
  EXPECT_EQ(Texts("PARTNER", "PART_INIT"), QStringList({"AB", "CD"}));
  EXPECT_EQ(Texts("GENINFO", "PART_INIT").count("AB"), 3);

  Open("TfrmPartner");
  Delete("AB");
  DoubleClick("CD");
  EXPECT_EQ(Texts("PARTNER", "PART_INIT"), QStringList("CD"));
  EXPECT_EQ(Texts("GENINFO", "PART_INIT"), QStringList({"", "CD", "CD", "CD"}));
  EXPECT_EQ(Texts("GENINFO", "MAN_INIT").count("AB"), 3);
  EXPECT_EQ(Shown("PART_INIT"), "CD");
  EXPECT_EQ(window->windowTitle(), "Maintain Table of Practice Partners");
}

TEST_F(CodeTables, TypingFindsALineInTheChosenOrder) {
  for (const auto& [initials, name] : {std::pair("AB", "Zoe"), {"MM", "Brian"}, {"ZZ", "Mary"}})
    database->Append("SENIOR", {{"SEN_INIT", initials}, {"SEN_NAME", name}});
  Open("TfrmSenior");
  QTest::keyClicks(QApplication::focusWidget(), "m");
  EXPECT_EQ(Marked(), "MM");
  static_cast<QLineEdit*>(Control("editSearchInitials"))->setText("ąb");
  EXPECT_EQ(Marked(), "AB") << "no table has such a letter";
  Choose("rgrpSearchOrder", "Senior Name");
  Type("editSearchName", "n");  // nobody: the next one
  EXPECT_EQ(Marked(), "AB");
  Press(Qt::Key_Up);
  Press(Qt::Key_Return);
  EXPECT_EQ(Shown("SEN_NAME"), "Mary");
  EXPECT_TRUE(IsChanging());
  Click("bbtnCancel");
  Click("sbtnViewSummary");
  EXPECT_EQ(Shown("rgrpSearchOrder"), "Senior Initials");
  EXPECT_EQ(Marked(), "ZZ");
}

TEST_F(CodeTables, ThePracticeGetsItsRowWhenItIsFirstEdited) {
  AddPeople();
  Open("TfrmPractice");
  EXPECT_EQ(Texts("PRACTICE", "PRACTAD1"), QStringList());
  Click("sbtnViewEdit");
  Type("PRACTAD1", "2 Quay");
  Pick("SEN_INIT", "AB");
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_EQ(Texts("PRACTICE", "PRACTAD1") + Texts("PRACTICE", "SEN_INIT"), QStringList({"2 Quay", "AB"}));
}

TEST_F(Currencies, ACountryHasOnePositiveRateAYear) {
  Add("P_REST", {{"COUNTRY", "CANADA"}, {"EXCHANGE", 2}});
  Add("P_REST", {{"YEAR", "2003"}, {"COUNTRY", "USA"}, {"EXCHANGE", 3}});
  Open("TfrmCurrencyTable");
  BeginAdd();
  for (const auto& [said, field, text] : {std::tuple("Country cannot be blank", "COUNTRY", "canada"),
                                          {"Country already exists for this year", "COUNTRY", "usa"},
                                          {"Currency cannot be blank", "CURRENCY", "Dollar"},
                                          {"Exchange Rate must be greater than zero", "EXCHANGE", "0.00001"},
                                          {"Exchange rate cannot be 0.00", "EXCHANGE", "-1"},
                                          {"Exchange Rate must be greater than zero", "EXCHANGE", "1.2439"}}) {
    EXPECT_EQ(Ok(), QStringList(said));
    Type(field, text);
  }
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_EQ(RowsOf("P_REST").back().Number("EXCHANGE"), 1.2439);
  BeginEdit("CANADA");
  EXPECT_FALSE(IsEnabled("REF_NO") || IsEnabled("YEAR"));
  Type("COUNTRY", "PERU");
  EXPECT_EQ(Shown("COUNTRY"), "CANADA");
}

TEST_F(Currencies, ThePayeAllowanceOfTheSelectedYearGoesByTheRate) {
  database->Empty("MAR_STAT");
  Add("MAR_STAT", {{"OCALL_S", 70}});
  Select();
  for (const char* year : {"2003", "2004"}) {
    Add("P_REST", {{"YEAR", year}, {"COUNTRY", "USA"}, {"CURRENCY", year}, {"EXCHANGE", 1}});
    Add("P_OC_EMP", {{"YEAR", year}, {"SELF", "Self"}, {"COUNTRY", "USA"}, {"PALL", "Y"}, {"GROSS_INC", 2000}});
  }
  Add("P_REST", {{"COUNTRY", "PERU"}, {"CURRENCY", "Sol"}, {"EXCHANGE", 1}});
  Open("TfrmCurrencyTable");
  for (const auto& [currency, allowance] : {std::pair("Sol", 70), {"2003", 70}, {"2004", 2500}}) {
    BeginEdit(currency);
    Type("EXCHANGE", "0.8");
    EXPECT_EQ(Ok(), QStringList());
    EXPECT_EQ(session.CurrentMarStat.OCALL_S, allowance) << currency;
  }
}

TEST_F(Currencies, ARateStaysWhileIncomeUsesIt) {
  for (const char* year : {"2003", "2004"}) Add("P_REST", {{"YEAR", year}, {"COUNTRY", "USA"}});
  Add("P_REST", {{"COUNTRY", "PERU"}});
  Add("P_REST", {{"REF_NO", "OTHER"}, {"COUNTRY", "USA"}});
  Add("P_OC_IN", {{"COUNTRY", "USA"}});
  Add("FOREXEMT", {{"COUNTRY", "PERU"}});
  Open("TfrmCurrencyTable");
  for (const char* free : {"OTHER", "2003"}) EXPECT_EQ(Delete(free), QStringList(kSure));
  for (const char* used : {"USA", "PERU"})
    EXPECT_EQ(Delete(used), QStringList("This record is referred too elsewhere"));
  EXPECT_EQ(Texts("P_REST", "COUNTRY"), QStringList({"USA", "PERU"}));
}
