/*
 * Runs the entry windows for income from the UK against a database and PT.INI of the fixture. The
 * tests type into named controls, press OK or Escape, and then compare the saved rows, the
 * messages and the session. The sterling rate links them: amounts divided by it become the UK part
 * of the PAYE allowance, held for the client in UKALL_S and for the spouse in UKALL_SP. Messages
 * pile up until Take() is called, so a check covers what was said since the last one.
 */
#include "common/exchange_rates.h"
#include "common/last_year.h"
#include "common/session.h"
#include "common/settings.h"
#include "entry/abroad/uk_employment.h"
#include "platform/files/ini.h"
#include "shell/menu_window.h"
#include "shell/open_client.h"
#include "shell/program_window.h"
#include "tests/support/colleague.h"
#include "tests/support/window_fixture.h"

TEST(UkEmploymentRules, AllowanceIsLimited) {
  const struct {
    Row row;
    double allowance, gross;
  } kCases[] = {
      {{{"PALL", "Y"}, {"GROSS_INC", 400}}, 800, 400},
      {{{"PALL", "Y"}, {"GROSS_INC", 600}}, 1000, 600},
      {{{"PALL", "N"}, {"GROSS_INC", 600}}, 0, 600},
      {{{"PALL", "Y"}, {"GROSS_INC", 900}, {"CBR", true}, {"TB_REL", 250}}, 500, 0},
      {{{"E_TYPE", "P"}, {"PALL", "Y"}, {"CBR", true}, {"TB_REL", 250}}, 500, 250},
      {{{"E_TYPE", "P"}, {"GROSS_INC", 900}, {"CBR", true}, {"TB_REL", 250}}, 0, 900},
  };
  // The binding copies the case, so the rule may change the row although the table is const.
  for (auto [row, allowance, gross] : kCases) {
    CompleteUkEmployment(row, 0.5, 1000);
    EXPECT_EQ(row.Number("PAYE_ALL"), allowance);
    EXPECT_EQ(row.Number("GROSS_INC"), gross);
    EXPECT_TRUE(gross == 0 || (!row.Logical("CBR") && row.Number("TB_REL") == 0));
  }
}

struct UkIncomeTest : WindowFixture {};

// The new pension counts for the client: (300 + 400) / 0.5 = 1400, limited to 1000. The spouse has
// 200 / 0.5 = 400.
TEST_F(UkIncomeTest, PensionsOfTheGovernmentEarnTheAllowance) {
  session.CurrentLiaPara.PAYE_ALL = 1000;
  Add("STERLING", {{"EXCHANGE", 0.5}});
  Add("P_EMPLOY", {{"SELF", "Self"}, {"EMPLOYER", "Shop"}, {"PALL", "Y"}, {"GROSS_INC", 300}});
  Add("P_EMPLOY", {{"SELF", "Spouse"}, {"EMPLOYER", "Shop"}, {"PALL", "Y"}, {"GROSS_INC", 200}});
  Open("TfrmUKEMPLPENS");
  Click("sbtnSummaryAdd");
  Type("GROSS_INC", "400");
  Type("TAX_DEDUC", "9");
  Tick("PENSION");
  Tick("CBR");
  EXPECT_FALSE(IsVisible("GROSS_INC"));
  Choose("E_TYPE", "Pension");
  EXPECT_TRUE(IsVisible("GROSS_INC") && !IsEnabled("CBR")) << "only pay has that relief";
  EXPECT_EQ(Shown("PALL"), "Y");
  Choose("P_TYPE", "Other");
  EXPECT_EQ(Shown("PALL"), "N") << "no tax is deducted from it there";
  Choose("P_TYPE", "Government");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Source Cannot be Blank"));
  Type("EMPLOYER", "DHSS");
  Click("bbtnOk");
  const Row pension = RowsOf("P_EMPLOY").at(2);
  // Both were entered before the row was made a pension, and neither may survive in what is saved.
  EXPECT_EQ(pension.Number("TAX_DEDUC"), 0);
  EXPECT_EQ(pension.Text("PENSION"), "N");
  Close();
  EXPECT_EQ(session.CurrentMarStat.UKALL_S, 1000);
  EXPECT_EQ(session.CurrentMarStat.UKALL_SP, 400);
}

TEST_F(UkIncomeTest, InterestOnStockIsAddedUp) {
  Add("P_GB_NI", {{"SELF", "Self"}, {"STERLING", 80}, {"TAX", 16}, {"CERT_REC", "Y"}});
  Open("TFRMUKINTEREST");
  Click("sbtnSummaryEdit");
  Type("STERLING", "");
  // Clearing the total moves the old 80 into the first line of the breakdown, so adding 20 makes
  // 100 and nothing on file is lost.
  EXPECT_EQ(Shown("GROSS1"), "80.00");
  Type("GROSS2", "20");
  Click("bbtnPanelOk");
  Click("bbtnOk");
  const Row row = RowsOf("P_GB_NI").at(0);
  EXPECT_EQ(row.Number("STERLING"), 100);
  EXPECT_EQ(row.Number("TAX"), 16);
  EXPECT_EQ(row.Text("CERT_REC"), "Y");
}

TEST_F(UkIncomeTest, NewAccountsNameTheirFirstDeposit) {
  Open("TFRMUKINTEREST");
  Click("sbtnSummaryAdd");
  Choose("CO_STOCK", "Other");
  // 1 June 1992 is the first opening date for which the deposit is asked; the day before still
  // hides it.
  Type("DAT_ACC_OP", "31/05/1992");
  Type("ACCNO", "1");
  EXPECT_FALSE(IsVisible("INIT_AMT"));
  Type("DAT_ACC_OP", "01/06/1992");
  Press(Qt::Key_Tab);
  EXPECT_TRUE(IsVisible("INIT_AMT"));
  Click("bbtnPanelOk");
  EXPECT_TRUE(Control("DAT_ACC_CL")->hasFocus());
}

TEST_F(UkIncomeTest, RentIsNeverNegative) {
  Open("TfrmUKRental");
  Click("sbtnSummaryAdd");
  Type("TAXABLE", "");
  Type("GROSSRENTR", "10000");
  Type("REPAIRS", "6300");
  EXPECT_EQ(Shown("INCOME"), "3700.00");
  // 3700 less 5000 would be -1300, which the panel's OK turns into 0.
  Type("RENT", "5000");
  Click("bbtnPanelOk");
  EXPECT_EQ(Shown("TAXABLE"), "0.00");
}

struct SterlingRateTest : WindowFixture {
  // Reads the table again at each call and needs a row there; tests that expect none look at
  // RowsOf instead.
  Row Rates() { return RowsOf("STERLING").at(0); }
};

TEST_F(SterlingRateTest, IsProposedByThePractice) {
  IniFile("PT.INI").Write("STERLING", "2004", "0.7");
  Open("TfrmSterlingRate");
  EXPECT_EQ(Shown("EXCHANGE"), "0.7000");
  for (const auto& [typed, refusal] :
       {std::pair("0", "Rate must be Greater than 0"), {"0,7", "'0,7' is not a valid amount"}}) {
    Type("EXCHANGE", typed);
    Click("bbtnOk");
    EXPECT_EQ(messages.Take(), QStringList(refusal));
  }
  // The proposed rate is merely shown: neither opening this window nor a refused OK puts a row on
  // file.
  EXPECT_TRUE(RowsOf("STERLING").empty());
  Type("EXCHANGE", "0.7");
  Click("bbtnOk");
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.7);
  EXPECT_EQ(Rates().Number("EFF_RATE"), 0);
}

TEST_F(SterlingRateTest, EveryUkWindowBeginsWithThatOfThePractice) {
  IniFile("PT.INI").Write("STERLING", "2004", "0.7");
  Open("TfrmNOTEUKINTEREST");
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.7) << "on file from the start";
  Close();
  for (const char* name : {"TfrmSterlingRate", "TfrmNOTEUKINTEREST"}) {
    database->Empty("STERLING");
    // This row holds a rate of 1 that nobody entered, so the windows still propose 0.7. Escape
    // must leave the 1 on file.
    EnsureSterlingRow(TheClientYear());  // as the computation does
    Open(name);
    EXPECT_EQ(Shown("EXCHANGE"), "0.7000");
    const QPointer<Form> rate = window;
    Press(Qt::Key_Escape);
    EXPECT_TRUE(!rate || !rate->isVisible());
    EXPECT_EQ(Rates().Number("EXCHANGE"), 1);

    Open(name);
    // A 1 that was confirmed has to be told apart from the 1 of an untouched row, or the
    // practice's rate would replace it at the next opening.
    Type("EXCHANGE", "1");
    Click("bbtnOk");
    Open(name);
    EXPECT_EQ(Shown("EXCHANGE"), "1.0000") << "for amounts in euro";
    Click("bbtnOk");
  }
  EXPECT_EQ(messages.Take(), QStringList());
}

TEST_F(SterlingRateTest, ThePayeAllowanceGoesByIt) {
  IniFile("PT.INI").Write("STERLING", "2004", "0.8");
  database->Empty("MAR_STAT");
  Add("MAR_STAT", {{"UKALL_S", 70}});
  Select();
  Open("TfrmNOTEUKINTEREST");
  EXPECT_EQ(session.CurrentMarStat.UKALL_S, 70) << "without pay from there it is left alone";
  Close();
  // The first opening has already put a rate on file. Without the row, the next one starts from
  // 0.8 again and works out 2000 / 0.8 = 2500.
  database->Empty("STERLING");
  Add("P_EMPLOY", {{"SELF", "Self"}, {"EMPLOYER", "Mill"}, {"PALL", "Y"}, {"GROSS_INC", 2000}});
  Open("TfrmNOTEUKINTEREST");
  EXPECT_EQ(session.CurrentMarStat.UKALL_S, 2500);
  for (const auto& [name, rate, allowance] :
       {std::tuple("TfrmNOTEUKINTEREST", "0.5", 4000), {"TfrmSterlingRate", "1", 2000}}) {
    Open(name);
    Type("EXCHANGE", rate);
    Click("bbtnOk");
    EXPECT_EQ(session.CurrentMarStat.UKALL_S, allowance) << name;
  }
  {
    // While the colleague has MAR_STAT, the allowance cannot be saved, so the rate must stay at 1
    // too. The block ends the colleague's hold, and OK in the same window then saves both.
    const Colleague colleague(folder, "MAR_STAT");
    Open("TfrmSterlingRate");
    Type("EXCHANGE", "0.8");
    Click("bbtnOk");
    EXPECT_EQ(Rates().Number("EXCHANGE"), 1) << "both are saved, or none";
  }
  Click("bbtnOk");
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.8);
  EXPECT_EQ(session.CurrentMarStat.UKALL_S, 2500);
}

TEST_F(SterlingRateTest, APracticeWithoutOneForTheYearHasOurs) {
  IniFile("PT.INI").Write("STERLING", "2003", "0.7");
  // The practice has a rate for 2003 alone; the other years fall back on built-in ones, up to the
  // year after the last return. The tolerance takes in 0.55 to 0.75.
  for (int year = 2001; year <= kLastYearOfReturns + 1; ++year)
    EXPECT_NEAR(Settings::SterlingRate(QString::number(year)).Text().toDouble(), 0.65, 0.1) << year;
}

TEST_F(SterlingRateTest, LimitsTheEffectiveRate) {
  taxYear = "98/99";
  Select();
  Open("TfrmSterlingRate");
  EXPECT_EQ(Shown("EFF_RATE"), "0.1500");
  Type("EFF_RATE", "0.2");
  Press(Qt::Key_Return);
  // The refused 0.2 is replaced by the limit, and it is the limit that goes on file.
  EXPECT_EQ(messages.Take(), QStringList("Error: The Maximum Tax Chargeable by the UK is 15%"));
  EXPECT_EQ(Rates().Number("EFF_RATE"), 0.15);
}

TEST_F(SterlingRateTest, ShowsInTheStatusBar) {
  TfrmMain main;
  main.show();
  const auto status = [&] {
    // Pending events are handled first, so that the label has caught up with the window last
    // opened or closed.
    QCoreApplication::processEvents();
    return main.findChild<QLabel*>("lblInfo")->text();
  };
  Open("TfrmUKTRADE");
  const QPointer<Form> trade = window;
  Open("TfrmNOTEUKINTEREST");
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.6787);
  Type("EXCHANGE", "0.6543");
  Click("bbtnOk");
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.6543);
  // The trade window was opened before the rate changed, yet the status bar has to give the new
  // one.
  EXPECT_EQ(status(), "Rate :0.6543");
  trade->Close();
  EXPECT_EQ(status(), "Info");
}

TEST_F(SterlingRateTest, IsAskedAboutWhenItWasTypedAndNotConfirmed) {
  const QString question = "Save the changes to this record ?";
  TfrmMain main;
  main.show();
  Open("TfrmNOTEUKINTEREST");
  Type("EXCHANGE", "0.5");
  Type("EXCHANGE", "0.6787");
  EXPECT_TRUE(CloseClientWindows());
  Open("TfrmNOTEUKINTEREST");
  Type("EXCHANGE", "0.5");
  Press(Qt::Key_Escape);
  EXPECT_EQ(messages.Take(), QStringList()) << "typed back, or given up";

  Open("TfrmSterlingRate");
  Type("EXCHANGE", "0.4");
  Close();
  EXPECT_EQ(messages.Take(), QStringList(question));
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.6787) << "the answer was No";

  Open("TfrmNOTEUKINTEREST");
  Type("EXCHANGE", "0");
  // The first Yes is for the question before the other window opens; saving then fails on the 0,
  // which keeps that window shut. The error uses up no answer, so the second Yes is left for the
  // question of OpenClientYear. With none queued, the answer is No.
  messages.Answer(true).Answer(true);
  EXPECT_FALSE(OpenForm("TfrmSterlingRate")) << "both would edit the same row";
  EXPECT_EQ(messages.Take(), QStringList({question, "Rate must be Greater than 0"}));
  Type("EXCHANGE", "0.5");
  EXPECT_TRUE(OpenClientYear(false, refNo, taxYear));
  EXPECT_EQ(messages.Take(), QStringList(question));
  EXPECT_EQ(Rates().Number("EXCHANGE"), 0.5);
  EXPECT_EQ(main.findChild<QLabel*>("lblInfo")->text(), "Info") << "no window is about it any more";
  CloseClient();
}

TEST_F(SterlingRateTest, StaysAsItIsWhenOnlyReading) {
  // Otherwise opening this window would already store a rate.
  session.DBReadOnly = true;
  Open("TfrmNOTEUKINTEREST");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_TRUE(RowsOf("STERLING").empty());
}
