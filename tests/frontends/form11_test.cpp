/*
 * Drives the Form 11 dialog from its options to the finished return, as a Word document or a ROS
 * file. Some tests use the real templates of 2004; the others select a year whose page is
 * registered here, and this page copies the parameters it receives into a global for the test to
 * examine. A second global goes the other way, telling the dialog which schedules the return
 * refers to. Recorders stand in for the programs started and the reports printed.
 */
#include "frontends/supporting_reports.h"
#include "platform/files/ini.h"
#include "platform/files/launch.h"
#include "platform/print/printing.h"
#include "platform/word/letter.h"
#include "returnforms/core/f11_main.h"
#include "returnforms/core/get_data.h"
#include "returnforms/core/return_pages.h"
#include "tests/support/window_fixture.h"

namespace {

// Years whose pages are those of this test: they note what the return was asked for, and refer to schedules.
TF11Param asked;
// What the test page hands back as its flags; set it before the click that makes the return.
TF11ScheduleFlags attached;

// The fill function captures nothing and works on the two globals, since pages are registered
// before any fixture exists.
ReturnPage Page1(const char* year) {
  return {.form = ReturnForm::Form11,
          .page = 1,
          .year = year,
          .templateName = "one.doc",
          .fields = "W REFNO",
          .fill = [](PageRun& run) { asked = ReturnParam, run.flags = attached; }};
}
// Registered while the program starts, ahead of the tests. SelectYear must be given one of these
// years for the parameters to be noted.
const RegisterPages kPages{Page1("99/00"), Page1("2099")};
const RegisterRosGenerator kRos({"2099"}, [] { asked = ReturnParam; });

struct Form11Dialog : WindowFixture {
  LaunchRecorder launches;
  PrintRecorder prints;

  // The link lends the real templates to the test's folder. The globals outlive a test, so they
  // are reset here.
  Form11Dialog() {
    QFile::link(QCoreApplication::applicationDirPath() + "/forms", folder + "/forms");
    asked = {};
    attached = {};
  }
  ~Form11Dialog() override { QFile::remove(folder + "/forms"); }

  /// A year of this test, whose only template is a letter of one line.
  void SelectYear(const QString& year) {
    // The link has to go first: mkdir would fail on it, and saving the letters would write through
    // it into the real templates.
    QFile::remove(folder + "/forms");
    QDir(folder).mkdir("forms");
    for (const char* name : {"one.doc", "MainF11.doc"}) SetLetter("Return").Save(QString("forms\\") + name);
    taxYear = year;
    if (year == "2099") Add("TAXYEARS", {{"TAX_YEAR", year}, {"YR1", 2099}});
    Add("GENINFO", {{"SURNAME", "Murphy"}});
    Select();
  }
  /// The selected pages: "1-18".
  static std::string Pages() {
    // Pages count from 1. With pages 1 and 3 selected the count is 2, and page 2 is found missing;
    // with none the result is "1-0".
    for (size_t page = 1; page <= asked.PageSelected.count(); ++page) {
      if (!asked.PageSelected[page]) return "with gaps";
    }
    return "1-" + std::to_string(asked.PageSelected.count());
  }
};

TEST(SupportingReports, NameReportsThatExist) {
  for (const SupportingReport& report : SupportingReports()) EXPECT_TRUE(report.IsBuilt()) << report.reports;
}

TEST_F(Form11Dialog, MakesTheReturnOfAYear) {
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  EXPECT_EQ(window->windowTitle(), "Form 11 2004 Tax Year");
  EXPECT_FALSE(IsEnabled("chkbPage22"));
  Click("BitBtnPreview");
  EXPECT_EQ(messages.Texts(), QStringList());
  EXPECT_EQ(launches.Started(), QStringList("C:\\temp\\Form-11-MURPHY01.doc"));
  EXPECT_GT(QFileInfo(Paths::Resolve("C:\\temp\\Form-11-MURPHY01.doc")).size(), 10000);
}

TEST_F(Form11Dialog, TakesWhatWasEnteredMeanwhileAndSaysWhatIsMissing) {
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  const QLabel* notice = window->Find<QLabel>("lblNotice");
  EXPECT_TRUE(notice->text().contains("hasn't been computed"));
  // Added while the dialog is open, to show that Preview reads the data again instead of using
  // what it found at opening.
  Add("TAX1", {{"FIN_TAX", 0}});
  Add("P_OC_EMP", {{"SELF", "Self"}, {"EMPLOYER", "Fjord Line"}, {"COUNTRY", "Norway"}, {"GROSS_INC", 30000}});
  SetMenuIndicator("FOR_EMP", 2);
  // The document is still written when no program can be started for it, and the second message
  // then tells where it is.
  launches.Fail();
  Click("BitBtnPreview");
  EXPECT_TRUE(notice->isHidden());
  QFile document(Paths::Resolve("C:\\temp\\Form-11-MURPHY01.doc"));
  ASSERT_TRUE(document.open(QFile::ReadOnly));
  EXPECT_TRUE(document.readAll().contains("Fjord Line"));
  const QStringList told = messages.Take();
  ASSERT_EQ(told.size(), 2);
  EXPECT_TRUE(told[0].startsWith("No exchange rate is on file for: Norway."));
  EXPECT_TRUE(told[1].contains(document.fileName())) << "no program shows it";

  // Profits of 50000 do not fit a stored tax of 0, so the computation counts as out of date.
  Add("TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 50000}});
  SetMenuIndicator("CASE1_2", 2);
  Click("BitBtnPreview");
  EXPECT_TRUE(notice->text().contains("compute it again")) << "the tax on file is 0";
}

TEST_F(Form11Dialog, HandsOverWhatWasChosen) {
  SelectYear("2099");
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  Choose("rgrpReturnAddress", "Client's");
  Choose("rgrpExpreOfDoubt", "No");
  Choose("RGTaxInspec", "Local");
  Tick("CB644A");
  // Tick toggles a box. This one starts ticked, so the residence is left out.
  Tick("CBMainAddress");
  Click("BitBtnPreview");
  EXPECT_EQ(Pages(), "1-22");
  EXPECT_EQ(asked.RefNo, refNo);
  EXPECT_EQ(asked.OutputMode, ReturnOutput::Word);
  EXPECT_EQ(asked.AddressChoice, 1);
  EXPECT_EQ(asked.UseCollectorGeneral, 0);
  EXPECT_FALSE(asked.ExpressionOfDoubt);
  EXPECT_FALSE(asked.PrintResidence);
  EXPECT_TRUE(asked.FillSelfAssessment);
  EXPECT_TRUE(asked.ElectionTick);

  window->Find<QTabWidget>("")->setCurrentIndex(0);
  // All pages start selected, so this clears them, and the return is refused until one is chosen.
  Tick("CBAll");
  Click("BitBtnPreview");
  EXPECT_EQ(messages.Take(), QStringList("Select the pages of the return first."));
  Tick("chkbPage1");
  Click("BitBtnPreview");
  EXPECT_EQ(Pages(), "1-1");
}

TEST_F(Form11Dialog, MailsOnlyWhenAsked) {
  SelectYear("99/00");
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  Click("BitBtnEmail");
  // Mailing starts two programs and the plain preview one more, which makes 3. The wish to mail
  // must not carry over to the next return.
  EXPECT_EQ(launches.Started().size(), 2);
  EXPECT_TRUE(asked.SendByEmail);
  EXPECT_EQ(Shown("RGFormat"), "MS Word Forms");
  window->Find<QTabWidget>("")->setCurrentIndex(0);
  Click("BitBtnPreview");
  EXPECT_EQ(launches.Started().size(), 3);
  EXPECT_FALSE(asked.SendByEmail);
}

TEST_F(Form11Dialog, TicksAndPrintsTheReportsThatTheReturnRefersTo) {
  SelectYear("2099");
  Add("P_CHILDR", {{"NAME", "Aoife"}});
  Add("P_RETIR", {{"SELF", "Self"}, {"PREM_PAID", 500}});
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  // Set after opening, because the dialog learns of the schedules when the page is filled.
  attached.Children = attached.Covenants = true;
  Click("BitBtnPreview");
  EXPECT_EQ(Shown("CheckBoxALC"), "Y");
  EXPECT_EQ(Shown("CheckBoxDc"), "Y");
  Tick("CheckBoxRa");
  Tick("CheckBoxCGT");
  Click("BitBtn2");
  // Printing several reports must not leave the session in batch mode, which would affect later
  // ones.
  EXPECT_FALSE(session.BatchPrinting);
  QStringList printed;
  // An output that was merely previewed appears as "shown", so the comparison also proves that
  // both went to the printer.
  for (const auto& output : prints.outputs) printed << (output.printed ? output.document.title : "shown");
  EXPECT_EQ(printed, QStringList({"Retirement Annuities", "Qualifying Children"}))
      << "a covenant needs the section to hold data, assets have none";

  window->Find<QTabWidget>("")->setCurrentIndex(0);
  // The dialog has to remember which ticks it set itself: those follow the latest return, while
  // the user's stay.
  attached = {};
  Click("BitBtnPreview");
  EXPECT_EQ(Shown("CheckBoxALC"), "N") << "the second return needs no schedule";
  EXPECT_EQ(Shown("CheckBoxCGT"), "Y") << "the user's own tick stays";
}

TEST_F(Form11Dialog, KeepsItsDefaults) {
  SelectYear("99/00");
  IniFile ini("PT.INI");
  // "always" shows as Yes and locks the choice. With "?" no format is chosen, and the return comes
  // out as PagesOnly.
  ini.Write("FORM11", "Submitting Computation", "always");
  ini.Write("FORM11", "Using Preprinted Forms", "?");
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  EXPECT_EQ(Shown("RGFormat"), "");
  EXPECT_EQ(Shown("rgrpSubmittingComputation"), "Yes");
  EXPECT_FALSE(IsEnabled("rgrpSubmittingComputation"));
  EXPECT_EQ(Shown("RGTaxInspec"), "Collector General");
  Click("BitBtnPreview");
  EXPECT_EQ(asked.OutputMode, ReturnOutput::PagesOnly);
  EXPECT_EQ(Pages(), "1-10");
  window->Find<QTabWidget>("")->setCurrentIndex(0);
  Choose("RGTaxInspec", "Local");
  Choose("rgrpForwardsBackwards", "Backwards");
  Choose("RGFormat", "MS Word Forms");
  Tick("CBMainAddress");
  Click("BttnSetAsDefault");
  Close();

  // Saving the defaults must not replace "always" with the Yes that the locked control shows.
  EXPECT_EQ(ini.Read("FORM11", "Submitting Computation"), "always");
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  EXPECT_EQ(Shown("RGTaxInspec"), "Local");
  EXPECT_EQ(Shown("rgrpForwardsBackwards"), "Backwards");
  EXPECT_EQ(Shown("RGFormat"), "MS Word Forms");
  EXPECT_EQ(Shown("CBMainAddress"), "N");
}

TEST_F(Form11Dialog, KeepsNoDefaultsOfASessionThatOnlyReads) {
  SelectYear("2099");
  // The rollback restores the flag at the end of the test. It is set after SelectYear, which still
  // has to write rows.
  const QScopedValueRollback readOnly(session.DBReadOnly, true);
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  Click("BttnSetAsDefault");
  EXPECT_EQ(IniFile("PT.INI").Keys("FORM11"), QStringList());
}

TEST_F(Form11Dialog, TurnsItsPagesByKeys) {
  SelectYear("2099");
  ASSERT_TRUE(Open("TFrmForm11(0)"));
  // Sent to whichever control has the focus, since the keys must work from inside the page.
  QTest::keyClick(QApplication::focusWidget(), Qt::Key_PageDown, Qt::ControlModifier);
  EXPECT_TRUE(IsVisible("CheckBoxTPV"));
  QTest::keyClick(QApplication::focusWidget(), Qt::Key_PageUp, Qt::ControlModifier);
  EXPECT_TRUE(IsVisible("CBAll"));
}

TEST_F(Form11Dialog, WritesTheRosFile) {
  SelectYear("2099");
  ASSERT_TRUE(Open("TFrmForm11(1)"));
  EXPECT_EQ(window->windowTitle(), "ROS Form 11 2099 Tax Year");
  Click("BitBtnPreview");
  EXPECT_EQ(asked.OutputMode, ReturnOutput::Ros);
  EXPECT_FALSE(asked.FillSelfAssessment);
}

TEST_F(Form11Dialog, SaysWhichYearsItCannotMakeYet) {
  // No page or generator exists for this year, so both variants refuse to open and name the year.
  SelectYear("98/99");
  EXPECT_FALSE(Open("TFrmForm11(0)"));
  EXPECT_FALSE(Open("TFrmForm11(1)"));
  EXPECT_EQ(messages.Texts(),
            QStringList({"Form 11 for 98/99 is not available yet.", "ROS Form 11 for 98/99 is not available yet."}));
}

}  // namespace
