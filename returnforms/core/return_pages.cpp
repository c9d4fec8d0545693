/*
 * Keeps the list of the pages of the returns and turns a page into merge data, a Word document or
 * a text file. The functions that build a page, and those that wrap one such as AndLater, work on
 * a description before it is registered. RegisterPages then completes it through Register and adds
 * it to the list that FindPage searches. ProducePage has FillPage name the fields and fill one
 * record, and merges or writes that record as ReturnParam.OutputMode says.
 */
#include "returnforms/core/return_pages.h"

#include "common/settings.h"
#include "common/tax_years.h"
#include "platform/word/document.h"

namespace {

// The list is created on first use. Pages register from several files, and C++ doesn't fix the
// order in which the statics of different files are set up, so a plain global might be used before
// it exists.
std::vector<ReturnPage>& Pages() {
  static std::vector<ReturnPage> pages;
  return pages;
}

QString PpsNumber() { return GENINFOQuery->FieldByName("TAXNO").Text(); }

QString HeadOfForm12(int page, int year) {
  if (year < 2005) return page == 1 ? "W TAXNO REF_NO " : "W REFNO ";
  // The box names its fields with slashes between them, while a page's field list wants blanks.
  // Each head ends in a blank because the spare fields are joined directly to it.
  const QString ppsNumber = PpsNumberInBoxes().self.replace('/', ' ');
  return page == 1 ? ppsNumber + " REF_NO " : page == 2 ? "W " : ppsNumber + " W ";
}

void Register(ReturnPage page) {
  // The placeholders are filled in here and not when the page is built, so that a page which goes
  // on gets a new name for each year. For 2005, "P3{year}.doc" becomes "P32005.doc" and
  // "F12{yy}P1.doc" becomes "F1205P1.doc".
  page.templateName.replace("{year}", page.year).replace("{yy}", page.year.right(2));
  if (!page.year.isEmpty()) page.panels = PanelsOfYear(std::move(page.panels), page.year.toInt());
  QStringList fields = page.fields.split(' ', Qt::SkipEmptyParts);
  // Adds the names that the page doesn't have yet, whatever their case, behind its own. "W REFNO"
  // with boxes for REFNO and A1 becomes "W REFNO A1". Names that the page itself repeats stay
  // repeated.
  for (const QString& field : FieldsOf(page.panels)) {
    if (!fields.contains(field, Qt::CaseInsensitive)) fields << field;
  }
  page.fields = fields.join(' ');
  Pages().push_back(std::move(page));
}

}  // namespace

ReturnPage Form11Page(int page, const QString& year, const QString& title, const BoxPanels& panels,
                      const QString& spareFields) {
  // A page without a year gives 0 here and so is built like the oldest forms.
  const int number = year.toInt();
  return {.form = ReturnForm::Form11,
          .page = page,
          .year = year,
          .templateName = number < 2002 ? QString("f1101p%1.doc").arg(page) : QString("P%1{year}.doc").arg(page),
          .title = title,
          .fields = (number < 2004 ? "W REFNO " : "W REFNO TAXNO BCODE ") + spareFields,
          .panels = panels,
          .writesText = number >= 2005};
}

ReturnPage Form12Page(int page, const QString& year, const QString& title, const BoxPanels& panels,
                      const QString& spareFields) {
  const int number = year.toInt();
  return {.form = ReturnForm::Form12,
          .page = page,
          .year = year,
          .templateName = QString("F12%1P%2.doc").arg(number < 2003 ? "" : "{yy}").arg(page),
          .title = title,
          .fields = HeadOfForm12(page, number) + spareFields,
          .panels = panels,
          .writesText = number >= 2005};
}

ReturnPage Form12DPage(int page, const QString& year, const QString& title, const BoxPanels& panels,
                       const QString& spareFields) {
  ReturnPage result = Form12Page(page, year, title, panels, spareFields);
  result.form = ReturnForm::Form12D;
  // Turns "F12{yy}P1.doc" into "DF12{yy}P1.doc"; the head fields stay those of Form 12.
  result.templateName.prepend('D');
  return result;
}

Box PpsNumberInBoxes() { return CharacterBoxes("", "TAXNO", "", PpsNumber); }

ReturnPage AndLater(ReturnPage page) {
  page.goesOn = true;
  return page;
}

ReturnPage WithBarcodeIn(const QString& field, ReturnPage page) {
  page.barcodeField = field;
  page.fields += ' ' + field;
  return page;
}

ReturnPage IfSwitchedOn(ReturnPage page) {
  // The setting is read whenever the page is filled, not when it is registered. The panels also
  // stay in the page, so their fields are still named and simply remain empty while the switch is
  // off.
  page.fill = [panels = page.panels](PageRun& run) {
    if (FillsSelfAssessmentPage()) FillBoxes(panels, run);
  };
  return page;
}

RegisterPages::RegisterPages(std::initializer_list<ReturnPage> pages) {
  for (ReturnPage page : pages) {
    Register(page);
    if (!page.goesOn) continue;
    // Register works on a copy, so this page still has its placeholders and full panels for the
    // next year. Only the year changes: head fields and writesText stay as they were set for the
    // first one.
    for (const QString& year : YearsOfReturnsFrom(page.year.toInt() + 1)) {
      page.year = year;
      Register(page);
    }
  }
}

const std::vector<ReturnPage>& RegisteredPages() { return Pages(); }

// A page of the exact year wins over one without a year, wherever they stand in the list. Of two
// for the same year the first registered is found.
const ReturnPage* FindPage(ReturnForm form, int page, const QString& year) {
  const ReturnPage* found = nullptr;
  for (const ReturnPage& candidate : Pages()) {
    if (candidate.form != form || candidate.page != page) continue;
    if (candidate.year == year) return &candidate;
    if (candidate.year.isEmpty()) found = &candidate;
  }
  return found;
}

void FillPage(const ReturnPage& page, PageRun& run) {
  const QStringList fields = page.fields.split(' ', Qt::SkipEmptyParts);
  run.table.SetFieldNames(fields);
  run.table.AddRow();
  // These checks mind the case of a name, unlike the one in Register, so head fields must be
  // written in capitals.
  if (fields.contains("W")) run.Set("W", "0");
  for (const char* field : {"REFNO", "REF_NO"}) {
    if (fields.contains(field)) run.Set(field, ReturnParam.RefNo);
  }
  if (fields.contains("TAXNO")) run.Set("TAXNO", PpsNumber());
  if (fields.contains("TAXNO1")) FillBoxes({{.heading = "", .boxes = {PpsNumberInBoxes()}}}, run);
  if (fields.contains("BCODE")) run.Set("BCODE", GetBarcodeText());
  if (!page.barcodeField.isEmpty()) run.Set(page.barcodeField, GetBarcodeText());
  // The head fields are set by now, so a page with its own rule needs to deal only with the rest.
  if (page.fill)
    page.fill(run);
  else
    FillBoxes(page.panels, run);
}

void ProducePage(const ReturnPage& page, TF11ScheduleFlags& flags) {
  const ReturnOutput output = ReturnParam.OutputMode;
  const QString document = PageFile(page.page, "doc");
  TMailMergeArray table;
  // Without fields there is nothing to merge: the template is saved unchanged as the document.
  if (page.fields.isEmpty()) {
    if (output == ReturnOutput::Word)
      WordDocument::Open(ReturnParam.TemplatePath + '\\' + page.templateName).Save(document);
  } else {
    PageRun run{table, flags};
    FillPage(page, run);
    table.TemplateFolder = ReturnParam.TemplatePath;
    table.TemplateName = page.templateName;
    if (output == ReturnOutput::Word) table.MergeAndSave(document);
  }
  if (output == ReturnOutput::Text && page.writesText) table.WriteDataFile(PageFile(page.page, "txt"));
}

QString PageFile(int page, const QString& ending) {
  // Page 9 gives "F11page9.doc" and page 10 "F11pag10.doc", which keeps the names equally long.
  // The form isn't part of the name.
  return ReturnFile(QString(page < 10 ? "F11page%1.%2" : "F11pag%1.%2").arg(page).arg(ending));
}

bool FillsSelfAssessmentPage() {
  Settings::kFillSelfAssessment.WriteIfMissing();
  return Settings::kFillSelfAssessment.Is("TRUE");
}
