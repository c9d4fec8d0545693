/*
 * Checks the registered return pages against their templates and against real rows of data. One
 * test lays out each template that has panels and looks up its merge fields in the field list of
 * the page. Another goes through the client years of the demonstration database and fills the
 * pages of each year, where a message means that a rule and its page don't agree. The last fills
 * page 1 for one made-up client to see which addresses the options choose.
 */
#include "returnforms/core/return_pages.h"
#include "platform/forms/messages.h"
#include "platform/word/document.h"
#include "returnforms/core/templates.h"
#include "tests/returnforms/box_fixture.h"

namespace {

// A return runs over hundreds of fields that only their names connect.
TEST(ReturnPages, HaveTemplatesThatFitAPageAndAskForFieldsOfThePage) {
  for (const ReturnPage& page : RegisteredPages()) {
    if (page.panels.empty()) continue;
    const QStringList fields = page.fields.split(' ', Qt::SkipEmptyParts);
    for (const QString& field : LayOutTemplate(page).MergeFields()) {
      EXPECT_TRUE(fields.contains(field)) << page.templateName.toStdString() << " " << field.toStdString();
    }
  }
}

// A rule that sets a field which its page doesn't have only says so.
TEST(ReturnPages, FillWhateverAClientHas) {
  const TestDatabase practice(TestDatabase::Demonstration);
  const OrvoQueryPtr years = OpenWholeTable("MENU", practice.Folder());
  MessageRecorder messages;
  int filled = 0;
  for (; !years->Eof(); years->Next()) {
    const TMenuRec menu = RecordOf<TMenuRec>(years->Current());
    BoxFixture::OpenReturn(ClientYearOf(menu, practice.Folder()), menu);
    for (const ReturnPage& page : RegisteredPages()) {
      if (page.fields.isEmpty() || page.year != menu.YEAR) continue;
      // The table and flags are new for each page, so a value set by one page can't hide that
      // another fails to set it.
      TMailMergeArray table;
      TF11ScheduleFlags flags;
      PageRun run{table, flags};
      FillPage(page, run);
      // Messages are taken after each page, so that a failure names the template it belongs to.
      EXPECT_EQ(messages.Take().join('\n'), "") << page.templateName.toStdString();
      ++filled;
    }
    CloseReturnData();
  }
  // Without this the test would pass if no year of the database matched a registered page.
  EXPECT_GT(filled, 0);
}

struct ReturnPage1 : ClientFixture {
  TMailMergeArray table;

  ReturnPage1() {
    Add("GENINFO", {{"CHRISTIAN", ""},
                    {"SURNAME", "Murphy"},
                    {"TAXNO", "1234567T"},
                    {"ADDRESS", "1 Main St"},
                    {"ADDRESS2", "Cork"},
                    {"PHONE", "021"},
                    {"TI_CODE", "C1"}});
    // The practice's own rows have to go first, so that the name and address added here are the
    // only ones to find.
    database->Empty("PRACTICE");
    database->Append("PRACTICE", Row{{"PRACTICE", "Byrne & Co"}, {"PRACTAD1", "2 Quay"}});
    Add("TAXINSP", {{"TI_CODE", "C1"}, {"TI_NAME", "Cork 1"}, {"TI_LOCN", "Sullivan's Quay"}, {"GCD", "D7"}});
    Add("TRADE", {{"SELF", "Spouse"}, {"AD1", "3 Shop St"}});
  }

  /// The values of some fields, with commas between them.
  QString Fill(const TF11Param& options, const QString& fields) {
    // Works on a copy, so the caller's options can be changed a little and used again. The table
    // belongs to the fixture and is read after the return data is closed.
    TF11Param param = options;
    param.RefNo = refNo;
    param.TaxYear = taxYear;
    param.DataPath = folder;
    param.MenuFlags.CASE1_2 = 2;
    param.MarStat.STAT = "Married";
    OpenReturnData(param);
    TF11ScheduleFlags flags;
    PageRun run{table, flags};
    FillPage(*FindPage(ReturnForm::Form11, 1, taxYear), run);
    CloseReturnData();
    QStringList values;
    for (const QString& field : fields.split(' ')) values << table.GetValue(field);
    return values.join(',');
  }
};

TEST_F(ReturnPage1, ShowsTheAddressesThatWereChosen) {
  TF11Param options;
  EXPECT_EQ(Fill(options, "W NAME TAXNO REF_NO BCODE"), "0,Murphy,1234567T,MURPHY01,*1234567T2004K*");
  EXPECT_EQ(Fill(options, "ADDRESS ADDRESS2 RESAdd1 TEL BusAdd1 BusAdd4"), "Byrne & Co,2 Quay, , ,3 Shop St,");
  EXPECT_EQ(Fill(options, "TAXNAME TAXINSPEC GCD CGT EXPDOUBT"), "Cork 1,Sullivan's Quay,D7, , ");
  options.AddressChoice = 1;
  options.PrintResidence = options.ExpressionOfDoubt = true;
  options.UseCollectorGeneral = 1;
  EXPECT_EQ(Fill(options, "ADDRESS ADDRESS2 RESAdd1 TEL EXPDOUBT"), "1 Main St,Cork,1 Main St,021,X");
  // Four values need only three commas between them; the fourth comma belongs to the address text
  // itself. GCD stays that of the tax office.
  EXPECT_EQ(Fill(options, "TAXINSPEC TAXADD1 TAXADD4 GCD"), QString::fromUtf8(",Collector-General’s Division,, ,D7"));
}

}  // namespace
