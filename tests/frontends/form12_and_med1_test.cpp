/*
 * Makes Form 12, Form 12D and Med 1 from the real templates and examines the documents written. A
 * test opens a dialog for a year, clicks Preview through Generate, and searches the bytes of the
 * file or counts its pages. The files are named after the client, so the reference set in the
 * constructor has to match the name that Generate expects.
 */
#include "platform/files/launch.h"
#include "tests/support/window_fixture.h"

namespace {

struct Form12Dialog : WindowFixture {
  LaunchRecorder launches;

  Form12Dialog() {
    QFile::link(QCoreApplication::applicationDirPath() + "/forms", folder + "/forms");
    refNo = "BYRNE01";
    Add("GENINFO", {{"SURNAME", "Byrne"}, {"ADDRESS", "2 Harbour Mall"}});
  }
  ~Form12Dialog() override { QFile::remove(folder + "/forms"); }

  void OpenFor(const char* name, const char* year) {
    taxYear = year;
    Select();
    // A failed ASSERT leaves this function but not the test that called it.
    ASSERT_TRUE(Open(name));
  }
  QByteArray Generate(const QString& form) {
    QFile file(Paths::Resolve("C:\\temp\\" + form + "-BYRNE01.doc"));
    // The old document is removed first, so that a refused return gives empty bytes and not the
    // result of the previous click.
    file.remove();
    Click("BitBtnPreview");
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
  }
  static int PagesOf(const QByteArray& document) {
    // The document is RTF with a section for each page. The breaks stand between sections, so 3 of
    // them mean 4 pages.
    return document.isEmpty() ? 0 : int(document.count("\\sect\n")) + 1;
  }
};

TEST_F(Form12Dialog, MakesThePagesOfTheYear) {
  const std::tuple<const char*, const char*, const char*, int> returns[] = {{"TFrmMed1", "2002", "MED-1", 4},
                                                                            {"TFrmForm12", "2003", "FORM-12", 8},
                                                                            {"TFrmForm12", "2004", "FORM-12", 10},
                                                                            {"TFrmForm12", "2005", "FORM-12", 16}};
  for (const auto& [name, year, form, pages] : returns) {
    OpenFor(name, year);
    // The boxes offered and the pages written have to agree, as a page could be missing from
    // either.
    EXPECT_EQ(window->findChildren<QCheckBox*>(QRegularExpression("^chkbPage")).size(), pages) << name << year;
    EXPECT_EQ(PagesOf(Generate(form)), pages) << name << year;
    Close();
  }
  EXPECT_EQ(messages.Texts(), QStringList());
}

TEST_F(Form12Dialog, ForDirectorsBeginsWithoutPagesAndPassesItsOptionsOn) {
  OpenFor("TFrmForm12D", "2004");
  EXPECT_TRUE(window->findChild<QLabel*>("lblNotice")->text().contains("hasn't been computed"));
  // The other forms start with their pages ticked; this one makes nothing until a page is chosen.
  EXPECT_EQ(PagesOf(Generate("FORM-12D")), 0);
  EXPECT_EQ(messages.Take(), QStringList("Select the pages of the return first."));

  Tick("chkbPage1");
  const QByteArray proposed = Generate("FORM-12D");
  EXPECT_EQ(PagesOf(proposed), 1);
  EXPECT_TRUE(proposed.contains("2 Harbour Mall") && proposed.contains("PO Box 354"));
  // These choices remove both the client's address and the tax office's PO box. Ticking
  // CBMainAddress then brings the residence back, although the return address stays that of the
  // practice.
  Choose("rgrpReturnAddress", "Practice");
  Choose("RGTaxInspec", "Local");
  const QByteArray local = Generate("FORM-12D");
  EXPECT_FALSE(local.contains("2 Harbour Mall") || local.contains("PO Box 354"));
  Tick("CBMainAddress");
  EXPECT_TRUE(Generate("FORM-12D").contains("2 Harbour Mall"));
}

TEST_F(Form12Dialog, TellsOfIncomeThatTheFormLeavesOut) {
  database.AddClient(refNo, "2004", {{"TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 46222.50}}}});
  OpenFor("TFrmForm12", "2004");
  // Form 12 says nothing about the trade. Form 12D warns that the profits belong on Form 11, but
  // still makes its page.
  Generate("FORM-12");
  EXPECT_EQ(messages.Take(), QStringList());
  Close();
  OpenFor("TFrmForm12D", "2004");
  Tick("chkbPage1");
  EXPECT_EQ(PagesOf(Generate("FORM-12D")), 1);
  EXPECT_TRUE(messages.Take().join("").contains("profits of trades and professions. Declare this on Form 11"));
}

TEST_F(Form12Dialog, APageOfMed1Of2001StandsAlone) {
  taxYear = "2001";
  database.AddClient(refNo, taxYear, {{"P_SALPEN", {{"SELF", "Self"}, {"EMPREG", "7654321S"}}}});
  OpenFor("TFrmMed1", "2001");
  // Clears all pages, so that page 2 is made alone. The second tick of chkbPage2 takes it away
  // again, which leaves page 1 with the employer's number.
  Tick("CBAll");
  Tick("chkbPage2");
  EXPECT_EQ(PagesOf(Generate("MED-1")), 1);
  Tick("chkbPage2");
  Tick("chkbPage1");
  EXPECT_TRUE(Generate("MED-1").contains("7654321S"));
}

TEST_F(Form12Dialog, MailsOnlyTheReturnThatWasAskedFor) {
  OpenFor("TFrmMed1", "2004");
  Click("BitBtnEmail");
  // The count runs on: two programs for the mail, then one for the preview.
  EXPECT_EQ(launches.Started().size(), 2);
  Generate("MED-1");
  EXPECT_EQ(launches.Started().size(), 3);
}

}  // namespace
