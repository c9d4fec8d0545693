/*
 * Opens the yearly return forms and the rent form in a test window, presses their preview and
 * print buttons, and checks what the recorder caught: titles, text lines, ticks and pictures. A
 * test first puts rows into the tables, then opens the window for a year and reads the output
 * through helpers that mostly empty the recorder, so that a later check sees just what came after.
 * Settings, the marker file and the read-only state are set before the window opens that has to
 * notice them.
 */
#include "common/session.h"
#include "platform/files/ini.h"
#include "platform/files/launch.h"
#include "platform/files/save.h"
#include "platform/print/printing.h"
#include "platform/tables/database.h"
#include "platform/word/document.h"
#include "tests/support/window_fixture.h"

namespace {

struct FormsOnPictures : WindowFixture {
  LaunchRecorder launches;
  PrintRecorder prints;

  // Links the bitmaps and the forms entry from beside the test program into the test's folder, so
  // that they are found there without being copied.
  FormsOnPictures() {
    const QDir programs(QCoreApplication::applicationDirPath());
    for (const QString& name : programs.entryList({"*.BMP", "forms"}))
      QFile::link(programs.filePath(name), folder + '/' + name);
  }

  // The order matters: the old window goes first, then the year is set, and Select runs before the
  // new window opens. One test can thus go through several years.
  Form* OpenYear(const char* year, const char* className) {
    if (window) Close();
    taxYear = year;
    Select();
    return Open(className);
  }
  /// Of what came out since the last call.
  QString Titles() {
    // The exchange leaves the recorder empty. The part of a title after its last comma is kept, so
    // "…, page 3" becomes "page 3".
    QStringList titles;
    for (const auto& output : std::exchange(prints.outputs, {})) titles << output.document.title.section(", ", -1);
    return titles.join(", ");
  }
  // Sorting makes the answer independent of the order in which the panel holds its boxes; capitals
  // sort before small letters, hence "ANN Alarm".
  QString Ticked() {
    QStringList names;
    for (const QCheckBox* box : Control("pnlReports")->findChildren<QCheckBox*>()) {
      if (box->isChecked()) names << box->objectName().remove("CheckBox");
    }
    names.sort();
    return names.join(' ');
  }
  void FromMenu(const char* name) { window->Menus()[0]->findChild<QAction*>(name)->trigger(); }
};

TEST_F(FormsOnPictures, TellOfIncomeThatTheyLeaveOut) {
  // Two kinds of income without a place on the form, a remittance and a foreign life policy, must
  // be named together in one notice.
  database.AddClient(
      refNo, "99/00",
      {{"REMIT", {{"SELF", "Self"}, {"INCOME", 500}}}, {"P_OC_IN", {{"TYPE", "Foreign Life Policy"}, {"ITAX", 70}}}});
  ASSERT_TRUE(OpenYear("99/00", "TfrmFORM11_1999_00"));
  EXPECT_TRUE(
      window->Find<QLabel>("lblNotice")
          ->text()
          .contains("no place: gains and non-relevant payments from life policies and EU funds abroad; remittances."));
}

// Every export of every library is called here, so that none can disagree with the window about its arguments.
TEST_F(FormsOnPictures, PreviewAndPrintEveryPageAndTickItsSchedules) {
  // The same rows are added for each year, yet the schedules differ: ANN is expected from 99/00
  // on, and TPV for 00/01 alone.
  const std::array<const char*, 3> years[] = {
      {"98/99", "TfrmFORM11_1997_98", "Alarm Distribution Gb Och Other PHI UntaxedInState"},
      {"99/00", "TfrmFORM11_1999_00", "ANN Alarm Distribution Gb Och Other PHI UntaxedInState"},
      {"00/01", "TfrmFORM11_2000_01", "ANN Alarm Distribution Gb Och Other PHI TPV UntaxedInState"}};
  for (const auto& [year, className, ticked] : years) {
    SCOPED_TRACE(year);
    taxYear = year;
    for (const char* table :
         {"TRADE", "P_MAN_CO", "ANNUIT", "P_UNTAX", "P_UNTAX", "P_UNTAX", "P_UNTAX", "P_OTH_OU", "PPER_INS"})
      Add(table, {});
    for (const char* table : {"EARNING", "P_DISTRI"}) Add(table, {{"GROSS", 5}});
    Add("ALARM", {{"COST", 5}});
    ASSERT_TRUE(OpenYear(year, className));
    // Nothing is taken from the recorder between the clicks, so the eight previews pile up in page
    // order.
    for (int page = 1; page <= 8; ++page) {
      Choose("rgrpPageToPreview", QString("Page %1").arg(page));
      Click("bbtnPreview");
    }
    // This has to come before Titles, which empties the outputs; on an empty list none_of would
    // hold whatever had happened.
    EXPECT_TRUE(std::ranges::none_of(prints.outputs, &PrintRecorder::Output::printed));
    const QString previewed = Titles();
    EXPECT_EQ(previewed, "page 1, page 2, page 3, page 4, page 5, page 6, page 7, page 8");
    // A preview leaves the schedules unticked; they are ticked once the pages are printed.
    EXPECT_EQ(Ticked(), "");
    Click("BitBtn1");
    EXPECT_TRUE(std::ranges::all_of(prints.outputs, &PrintRecorder::Output::printed));
    EXPECT_EQ(Titles(), previewed);
    EXPECT_EQ(Ticked(), ticked);
    EXPECT_EQ(messages.Take(), QStringList());
  }
}

TEST_F(FormsOnPictures, PrintBackwardsAndThenTheSchedules) {
  // Both settings are written before the window opens. The first turns the page order round, and
  // the second agrees with the "False" that SUBCOMP holds after printing.
  IniFile("PT.INI").Write("FORM11", "Direction", "backwards");
  IniFile("PT.INI").Write("FORM11", "Submitting Computation", "NO");
  taxYear = "99/00";
  for (int i = 0; i < 3; ++i) Add("P_SALPEN", {{"SELF", "Self"}, {"EMPLOY", "Mill"}, {"DIRECTOR", "Y"}});
  for (int i = 0; i < 4; ++i) Add("P_UNTAX", {{"SELF", "Self"}, {"LEND_NAM", "An Post"}, {"INCOME", 5}});
  ASSERT_TRUE(OpenYear("99/00", "TfrmFORM11_1999_00"));
  // The pages start out ticked, so Tick clears these five and leaves 3, 4 and 8, which come out
  // last page first.
  for (const int page : {1, 2, 5, 6, 7}) Tick(QString("chkbPage%1").arg(page));
  EXPECT_EQ(Shown("chkbAllPages"), "N");
  Click("BitBtn1");
  EXPECT_EQ(Titles(), "page 8, page 4, page 3");
  EXPECT_EQ(Ticked(), "Employments UntaxedInState");  // page 4 leaves what page 8 has asked for
  const Row options = OpenWholeTable("F11199", folder)->Current();
  EXPECT_EQ(options.Text("EXPREDOUBT") + options.Text("SUBCOMP"), "TrueFalse");

  // Employments was ticked by the printing and is cleared here, which leaves the untaxed interest;
  // its lender must then be in the first output.
  Tick("CheckBoxEmployments");
  Click("BitBtnPrintReports");
  ASSERT_FALSE(prints.outputs.empty());
  EXPECT_TRUE(prints.outputs[0].document.Lines().join('\n').contains("An Post"));
  prints.outputs.clear();

  // Clears the last three pages, so that printing has nothing to do and must say so instead of
  // putting out an empty job.
  for (const int page : {3, 4, 8}) Tick(QString("chkbPage%1").arg(page));
  Click("BitBtn1");
  EXPECT_EQ(messages.Take(), QStringList{"No Pages Selected"});
  EXPECT_EQ(Titles(), "");
  Click("BitBtnCloseReports");
  Tick("chkbAllPages");
  EXPECT_EQ(Shown("chkbPage5"), "Y");
}

TEST_F(FormsOnPictures, OfferStationeryOnlyWithItsMarker) {
  // Makes a new preview at each call and takes it from the recorder, so that two calls never look
  // at the same output.
  const auto isPictureOnPaper = [&] {
    Click("bbtnPreview");
    return prints.Take().pages.at(0).picture.isOnPaper;
  };
  ASSERT_TRUE(OpenYear("00/01", "TfrmFORM11_2000_01"));
  EXPECT_FALSE(IsVisible("CheckBoxPrePrintedForms"));
  EXPECT_TRUE(isPictureOnPaper());

  // An empty file is enough, as its presence is what counts. With it the box is offered, and the
  // picture is left off the paper until the box is ticked.
  SaveFile(folder + "/PreStock.dll", "");
  ASSERT_TRUE(OpenYear("00/01", "TfrmFORM11_2000_01"));
  EXPECT_FALSE(isPictureOnPaper());
  Tick("CheckBoxPrePrintedForms");
  EXPECT_TRUE(isPictureOnPaper());
  // The tick belongs to one window: opened again, it starts without it.
  ASSERT_TRUE(OpenYear("00/01", "TfrmFORM11_2000_01"));
  EXPECT_EQ(Shown("CheckBoxPrePrintedForms"), "N");
}

TEST_F(FormsOnPictures, ComeOutInASessionThatMayOnlyRead) {
  taxYear = "99/00";
  // The rows have to be there before the database is made read-only, since adding them is a write.
  Add("MENU", {});
  Add("TAX1", {{"FIN_TAX", 250.5}});
  Add("MAR_STAT", {{"LNAME", "Bay Lets"}});
  session.DBReadOnly = true;
  Database::SetReadOnly(true);
  // Resets the session's flag and the database's in one statement, also when an ASSERT leaves the
  // test early. Otherwise the tests after this one would find everything read-only.
  const auto writable = qScopeGuard([] { Database::SetReadOnly(session.DBReadOnly = false); });

  ASSERT_TRUE(OpenYear("99/00", "TfrmFORM11_1999_00"));
  Choose("rgrpPageToPreview", "Page 8");
  for (const QString submitting : {"Yes", "No"}) {
    Choose("rgrpSubmittingComputation", submitting);
    Click("bbtnPreview");
    // The tax of 250.50 may stand on page 8 just when the computation is submitted with the form.
    EXPECT_EQ(prints.Take().Lines().contains("250.50"), submitting == "Yes");
  }
  Click("BitBtn1");
  EXPECT_EQ(std::exchange(prints.outputs, {}).size(), 8u);

  ASSERT_TRUE(OpenYear("99/00", "TFormFormRent1(1)"));
  FromMenu("PrintPreview");
  EXPECT_TRUE(prints.Take().Lines().contains("Bay Lets"));
  Click("BitBtn1");
  EXPECT_TRUE(WordDocument::Open("C:\\temp\\Rent1-" + refNo + ".doc").Rtf().contains("Bay Lets"));

  EXPECT_EQ(messages.Take(), QStringList());
  // A table that is at its end when opened has no rows, so the windows printed without storing
  // their options.
  for (const char* table : {"F11199", "F11299", "RENTFORM1_1"}) EXPECT_TRUE(OpenWholeTable(table, folder)->Eof());
}

TEST_F(FormsOnPictures, MakeRent1AsDocumentAndAsPages) {
  // The slash can't stand in a file name, so the document is expected under O-NEIL.
  refNo = "O/NEIL";
  Add("GENINFO", {{"SURNAME", "Neil"}, {"TAXNO", "7654321AW"}, {"ADDRESS", "4 Pier"}, {"ADDRESS2", "Howth"}});
  Add("MAR_STAT", {{"CL_DOB", QDate(1960, 3, 5)},
                   {"RENT_AD1", "4 Pier"},
                   {"RENT_DESC", "Apartment"},
                   {"TENANCY", "Weekly"},
                   {"LNAME", "Bay Lets"},
                   {"LAD3", "Sutton"},
                   {"RENT_TYPE", "Agent"},
                   {"R_PHONE", "01 555 77"}});
  ASSERT_TRUE(OpenYear("2004", "TFormFormRent1(1)"));
  Click("BitBtn1");
  const WordDocument document = WordDocument::Open("C:\\temp\\Rent1-O-NEIL.doc");
  EXPECT_EQ(document.MergeFields(), QStringList());
  for (const char* text : {"7654321AW", "5/3/1960", ", Sutton", "01 555 77"})
    EXPECT_TRUE(document.Rtf().contains(text)) << text;

  FromMenu("PrintPreview");
  const PrintDocument page = prints.Take();
  // On the page a number is spread over boxes, one character to each, while the document holds it
  // in one piece. The date goes into three boxes without leading zeros.
  EXPECT_TRUE(page.Lines().contains("7 | 6 | 5 | 4 | 3 | 2 | 1 | A"));
  EXPECT_TRUE(page.Lines().contains("5 | 3 | 1960"));
  EXPECT_EQ(page.Lines().filter("Bay Lets").size(), 1);
  EXPECT_EQ(page.Lines().filter("Howth"), QStringList());
  EXPECT_EQ(page.pages.at(0).ticks.size(), 2u);
  // Making the document and the preview must share one row of options, not add one each.
  ASSERT_EQ(RowsOf("RENTFORM1_1").size(), 1u);
  EXPECT_TRUE(RowsOf("RENTFORM1_1")[0].Logical("LLAGENCY"));

  ASSERT_TRUE(OpenYear("2004", "TFormFormRent1(0)"));
  FromMenu("Print");
  EXPECT_EQ(Titles(), "page 1, page 2");
  EXPECT_EQ(messages.Take(), QStringList());
  FromMenu("Close");
  // A deferred deletion waits for an event loop, which the test doesn't run, so its event is sent
  // by hand before the window is checked.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  EXPECT_FALSE(window);
}

}  // namespace
