/*
 * Prints pages of the tax forms for clients put on file and inspects the results through
 * recorders. Produce takes a form, a page number and a request, and leaves its page in prints and
 * its errors in messages, from where the tests take them. The tests look at where texts land,
 * which box values are stored, and what failures, saving and PDF output leave behind.
 */
#include "platform/files/ini.h"
#include "platform/forms/messages.h"
#include "platform/print/painting.h"
#include "platform/print/printing.h"
#include "plugins/engine/picture.h"
#include "tests/plugins/page_fixture.h"

using namespace scanned;

namespace {

TEST(Pictures, HaveNothingOverSomethingElse) {
  for (const FormYear* form : {&Form1998(), &Form1999(), &Form2000(), &FormRent1()}) {
    for (int page = 1; page <= std::ssize(form->pages); ++page)
      EXPECT_EQ(DrawPicture(*form, page).faults.join('\n'), "") << qPrintable(form->PictureOf(page));
  }
}

struct Pages : PageFixture {
  MessageRecorder messages;
  PrintRecorder prints;

  Pages() {
    // Links the pictures into the test's own folder, which then serves as the program folder, so
    // that a test can remove one without touching the original. PageFixture's destructor puts the
    // program folder back.
    const QDir programs(QCoreApplication::applicationDirPath());
    for (const QString& name : programs.entryList({"*.BMP"})) QFile::link(programs.filePath(name), folder + '/' + name);
    Paths::SetProgramFolder(folder);
  }

  PrintPage Printed(const FormYear& form, int number, Request request = {}) {
    request.refNo = refNo;
    Produce(form, number, request);
    // Needs a page to have been printed, so requests that are meant to fail call Produce directly.
    return prints.Take().pages.at(0);
  }
  // Gives the place, in pixels of the picture, of the first cell with exactly this text, or
  // nothing if no cell has it. Cells count from the left margin, hence kPageMargin is added before
  // dividing.
  static std::optional<QPoint> PlaceOf(const PrintPage& page, const QString& text) {
    for (const PrintBand& band : page.bands) {
      for (const PrintCell& cell : band.cells) {
        if (cell.text == text) return (QPointF(kPageMargin + cell.left, cell.top) / kPointsInPixel).toPoint();
      }
    }
    return {};
  }
  Row BoxRow(const char* table) { return OpenTableRows(table, {{"REF_NO", refNo}}, folder)->Current(); }
};

TEST_F(Pages, MoveWithTheirPictureByTheOffsets) {
  IniFile("PT.INI").Write("returnforms", "Left", "10");
  IniFile("PT.INI").Write("returnforms", "Top", "-3");
  NewClient(Form2000(), {"TRADE: TYPE Vet"});
  EXPECT_EQ(PlaceOf(Printed(Form2000(), 2), "Vet"), QPoint(182 + 10, 104 - 3));
  // The last member is the expected shift: the offsets 10 and -3, to which preview 2 adds 5 and 7,
  // and page 4 of Form2000 adds 12 downwards unless it goes on pre-printed paper.
  const std::tuple<const FormYear&, int, Request, QPoint> cases[] = {{Form2000(), 1, {.preview = 1}, {10, -3}},
                                                                     {Form2000(), 1, {.preview = 2}, {15, 4}},
                                                                     {Form1998(), 1, {}, {10, -3}},
                                                                     {Form2000(), 4, {}, {10, 9}},
                                                                     {Form2000(), 4, {.isPrePrinted = true}, {10, -3}}};
  for (const auto& [form, number, request, shift] : cases) {
    const PrintPage page = Printed(form, number, request);
    const Cell reference = form.Page(number).items[0].cells[0];
    EXPECT_EQ(PlaceOf(page, refNo), QPoint(reference.x, reference.y) + shift);
    EXPECT_EQ(page.picture.place.topLeft() / kPointsInPixel, QPointF(shift));
    EXPECT_EQ(page.picture.isOnPaper, !request.isPrePrinted);
  }
}

TEST_F(Pages, KeepTheirBoxesAndForgetTheYearBefore) {
  NewClient(Form1999(),
            {"P_COVE: COVENTEE Nan; AMOUNT 20", "TRADE: ARTEX 5", "TAX1: FIN_TAX 250.5", "COMP_PAR: RET_CL_S 40"});
  Printed(Form1999(), 6);
  EXPECT_EQ(BoxRow("F11199").Text("P529NAME"), "Nan");
  EXPECT_EQ(BoxRow("F11199").Text("P631AMT_S"), "40");
  EXPECT_EQ(BoxRow("F11299").Number("P633AMT_S"), 5);
  // Printing the same page on the next year's form empties the boxes kept for 1999: texts become
  // blank and numbers 0.
  Printed(Form2000(), 6);
  EXPECT_EQ(BoxRow("F11199").Text("P529NAME"), "");
  EXPECT_EQ(BoxRow("F11199").Text("P631AMT_S"), "");
  EXPECT_EQ(BoxRow("F11299").Number("P633AMT_S"), 0);

  EXPECT_FALSE(PlaceOf(Printed(Form1999(), 8), "250.50"));
  RunSQL(folder, "update F11199 set SUBCOMP = ?", {true});
  EXPECT_TRUE(PlaceOf(Printed(Form1999(), 8), "250.50"));
}

TEST_F(Pages, LeaveReliefForInvestmentsBlankUntilTheTaxIsComputed) {
  const auto boxesWithNone = [&](const QStringList& rows) {
    NewClient(Form2000(), rows);
    const PrintDocument page{"", {Printed(Form2000(), 7)}};
    return page.Lines().join(" | ").count("None");
  };
  const int without = boxesWithNone({});
  // Without a computation both boxes of the relief stay blank, so two fewer say None. With
  // BESREL_S on file one shows the relief and the other says None again.
  EXPECT_EQ(boxesWithNone({"P_EXPAND: AMOUNT 70"}), without - 2);
  EXPECT_EQ(boxesWithNone({"P_EXPAND: AMOUNT 70", "COMP_PAR: BESREL_S 70"}), without - 1);
}

TEST_F(Pages, PrintNothingAndRaiseNothingWhenTheyFail) {
  const auto failure = [&](const FormYear& form, const QString& client) {
    // Starts as true, so a Produce that fails has to clear it.
    bool distributions = true;
    Produce(form, 3, {client}, {&distributions});
    EXPECT_EQ(distributions, !prints.Take().pages.empty());
    return messages.Take().join('\n');
  };
  NewClient(Form1999(), {"P_MAN_CO: GROSS 1", "P_MAN_CO: YEAR 00/01"});
  EXPECT_EQ(failure(Form1999(), "CLIENT"), "The client CLIENT is not on file.");
  RunSQL(folder, "delete from LIA_PARA where YEAR in ('99/00', '00/01')");
  EXPECT_EQ(failure(Form2000(), refNo), "ERROR: Could not find Standard Rate for year 00/01 on LIA_PARA.DBF");
  EXPECT_EQ(failure(Form1999(), refNo), "");  // by the figures of 97/98
  // Removes the link only. The same request has just succeeded, so the missing picture is the sole
  // cause of the message.
  QFile::remove(folder + "/F11993.BMP");
  EXPECT_TRUE(failure(Form1999(), refNo).contains("F11993.BMP, is missing"));
}

TEST_F(Pages, AreSavedWithPictureAndTicksAndLeaveThePictureOffStationery) {
  NewClient(Form2000(), {});
  const PrintDocument plain{"", {Printed(Form2000(), 2)}},
      stationery{"", {Printed(Form2000(), 2, {.isPrePrinted = true})}};
  EXPECT_EQ(plain.pages[0].ticks.size(), 3u);
  stationery.Save(folder + "/page.report");
  EXPECT_TRUE(PrintDocument::Load(folder + "/page.report") == stationery);
  for (const PrintDocument* document : {&plain, &stationery}) {
    SaveAsPdf(*document, folder + "/page.pdf");
    QFile pdf(folder + "/page.pdf");
    ASSERT_TRUE(pdf.open(QFile::ReadOnly));
    // Both documents are saved to the same path, so each PDF is read before the next one replaces
    // it.
    EXPECT_EQ(pdf.readAll().contains("/Subtype /Image"), document == &plain);
  }
}

}  // namespace
