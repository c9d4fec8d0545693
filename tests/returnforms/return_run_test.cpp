/*
 * Runs F11 from its parameters to the files it leaves, with three small pages registered for a
 * year of their own. The fixture writes the client, the tax year and the templates into a test
 * folder and records messages, launched programs and progress. The tests then look at the merged
 * document, at what remains after a failure, at the text output and at the ROS mode. Page 1 sets a
 * flag and tells the user something, which shows whether the pages ran and whether their results
 * reached the caller.
 */
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "platform/word/letter.h"
#include "platform/word/rtf.h"
#include "returnforms/core/f11_main.h"
#include "returnforms/core/return_pages.h"
#include "tests/support/client_fixture.h"

namespace {

// A year of its own, whose pages are those of this test.
constexpr char kYear[] = "2099";

// The values show how each format treats them: BlankCut cuts 12.9 to 12 and turns 0 into a space,
// while CountIf leaves a count of 0 empty. The own rule reads A_S from the table, so it must stand
// after that box. The last box is for 2004 to 2005 and must be skipped in 2099, as its field isn't
// on the page.
const BoxPanels kBoxes{
    {.heading = "Boxes",
     .boxes = {
         {"Amount", "A_S", "A_SP", Fmt::BlankCut, [](Who who) { return who == "SELF" ? 12.9 : 0.0; }},
         {"Count", "C_S", "C_SP", Fmt::CountIf, [](Who who) { return who == "SELF" ? 2 : 0; }},
         {"Tick", "T_S", "", Fmt::Tick, [](Who) { return true; }},
         {"Own rule", "R", "", Stands::Left, [](PageRun& run) { run.Set("R", "after " + run.table.GetValue("A_S")); }},
         {"Of other years", "NOT_THERE", "", Stands::Left, [](Who) { return QString("x"); }, 2004, 2005}}}};

// The three pages differ on purpose: the first has fields and a rule, the second has neither, and
// the third has fields but no writesText. REFNO reaches the third without a rule.
const RegisterPages kPages{
    {.form = ReturnForm::Form11,
     .page = 1,
     .year = kYear,
     .templateName = "one.doc",
     .fields = "W REFNO TAXNO BCODE A_S A_SP C_S C_SP T_S R",
     .fill =
         [](PageRun& run) {
           FillBoxes(kBoxes, run);
           run.flags.Trade = true;
           run.TellUser("Look at page 1.");
         },
     .writesText = true},
    {.form = ReturnForm::Form11, .page = 2, .year = kYear, .templateName = "fixed.doc", .writesText = true},
    {.form = ReturnForm::Form11, .page = 3, .year = kYear, .templateName = "three.doc", .fields = "W REFNO"},
};

struct ReturnRun : ClientFixture {
  TF11Param param;
  TF11ScheduleFlags flags;
  int steps = 0;
  LaunchRecorder launches;
  MessageRecorder messages;

  ReturnRun() {
    refNo = "AB/12";
    taxYear = kYear;
    Paths::SetProgramFolder(folder);
    Add("TAXYEARS",
        {{"TAX_YEAR", kYear}, {"YR1", 2099}, {"START_DATE", QDate(2099, 1, 1)}, {"END_DATE", QDate(2099, 12, 31)}});
    Add("GENINFO", {{"REF_NO", refNo}, {"TAXNO", "1234567T"}});
    QDir(folder).mkdir("forms");
    Template("one.doc", "«BCODE» «A_S»/«A_SP»/«C_S»/«C_SP»/«T_S»/«R»");
    Template("fixed.doc", "second");
    Template("three.doc", "third of «refno»");
    Template("MainF11.doc", "");
    // The slash can't be part of a file name, so the tests expect AB-12 in the names but AB/12 in
    // the text.
    param.RefNo = refNo;
    param.TaxYear = kYear;
    param.DataPath = folder;
    param.TemplatePath = "FORMS";
    param.PageSelected.set();
    // The end turns the count negative, so -17 means 17 steps and then one end. A step after the
    // end or a second end would give another number.
    param.ProgressBar = [this](ReturnProgress what) { steps = what == ReturnProgress::Step ? steps + 1 : -steps; };
  }

  void Template(const QString& name, const char* text) { SetLetter(QString::fromUtf8(text)).Save("forms\\" + name); }
  QStringList Written() const { return QDir(Paths::Resolve("c:\\temp")).entryList(QDir::Files); }
  static QByteArray Read(const QString& name) {
    QFile file(Paths::Resolve(name));
    // A file that can't be opened gives a text with its name, so that the failed comparison says
    // what was missing.
    return file.open(QFile::ReadOnly) ? file.readAll() : "missing: " + name.toUtf8();
  }
};

TEST_F(ReturnRun, MakesOneDocumentOfItsOwnPages) {
  // A file left in the folder under a page's name must neither get into the document nor be
  // removed.
  SetLetter("of another client").Save("c:\\temp\\F11page3.doc");
  param.SendByEmail = true;
  F11(&param, &flags);
  const QByteArray document = Read("C:\\temp\\Form-11-AB-12.doc");
  EXPECT_EQ(RtfCharacters(document.sliced(document.indexOf("\\sectd"))).toStdString(),
            "*1234567T2099Y* 12/ /2//X/after 12secondthird of AB/12");
  EXPECT_EQ(document.count("\\sect\n"), 2);
  EXPECT_TRUE(flags.Trade);
  EXPECT_FALSE(flags.Covenants);
  EXPECT_EQ(messages.Texts(), QStringList("Look at page 1."));
  EXPECT_EQ(steps, -17) << "seven for the data, ten for the pages, then the end";
  ASSERT_EQ(launches.Started().size(), 2);
  EXPECT_EQ(launches.Started()[0], "C:\\temp\\Form-11-AB-12.doc");
  EXPECT_TRUE(launches.Started()[1].contains("--attach " + Paths::Resolve("C:\\temp\\Form-11-AB-12.doc")));
  EXPECT_EQ(Written(), QStringList({"F11page3.doc", "Form-11-AB-12.doc"}));
  EXPECT_TRUE(QDir(Paths::WorkFolder()).isEmpty());
}

TEST_F(ReturnRun, LeavesNothingBehindWhenItFails) {
  QFile::remove(Paths::Resolve("forms\\three.doc"));
  EXPECT_THROW(F11(&param, &flags), std::runtime_error);
  // Page 1 sets Trade in its run, but a run that fails later must not pass its flags on to the
  // caller.
  EXPECT_FALSE(flags.Trade);
  EXPECT_TRUE(Written().isEmpty());
  EXPECT_TRUE(QDir(Paths::WorkFolder()).isEmpty());
  // The bits are numbered like the pages, so this leaves out the page whose template was removed.
  param.PageSelected.reset(3);
  F11(&param, &flags);
  EXPECT_TRUE(flags.Trade) << "the next return is free to start";
}

TEST_F(ReturnRun, WritesItsDataAsTextWhileTheMarkerStands) {
  QFile marker(Paths::Resolve("c:\\debugsql"));
  ASSERT_TRUE(marker.open(QFile::WriteOnly));
  F11(&param, &flags);
  // Page 1 gives its path, a line of field names and a line of values. Page 2 has no fields and
  // gives only its path, and page 3 is absent because it lacks writesText. No document is made
  // beside the text.
  EXPECT_EQ(Read("C:\\temp\\AB-12.txt").toStdString(),
            "C:\\temp\\F11page1.txt\r\n"
            "\"W\",\"REFNO\",\"TAXNO\",\"BCODE\",\"A_S\",\"A_SP\",\"C_S\",\"C_SP\",\"T_S\",\"R\"\r\n"
            "\"0\",\"AB/12\",\"1234567T\",\"*1234567T2099Y*\",\"12\",\" \",\"2\",\"\",\"X\",\"after 12\"\r\n\r\n"
            "C:\\temp\\F11page2.txt\r\n\r\n");
  EXPECT_EQ(Written(), QStringList("AB-12.txt"));
}

TEST_F(ReturnRun, ProducesNoPagesForRos) {
  param.OutputMode = ReturnOutput::Ros;
  F11(&param, &flags);
  EXPECT_EQ(messages.Texts(), QStringList("ROS only works for 2002 and subsequent tax years"));
  EXPECT_FALSE(flags.Trade);
  EXPECT_TRUE(param.PageSelected.test(1));
  EXPECT_TRUE(Written().isEmpty());
}

TEST(ReturnLibrary, ExportsItsReturnsByName) {
  QLibrary library(QCoreApplication::applicationDirPath() + "/returnforms");
  for (const char* name : {"F11", "FORM12", "FORM12D", "MED1", "Test"}) EXPECT_TRUE(library.resolve(name)) << name;
}

}  // namespace
