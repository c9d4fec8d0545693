#pragma once

#include "returnforms/core/boxes.h"

enum class ReturnForm { Form11, Form12, Form12D, Med1 };

/// A page of one form and tax year. Pages register themselves from their own file.
struct ReturnPage {
  ReturnForm form;
  int page;
  QString year;          // "" for every year without a page of its own
  QString templateName;  // in the template folder; {year} and {yy} stand for the year
  QString title = {};
  /// The field names in the order of the merge data, with blanks between them. A page names only those that no box has:
  /// its head fields, and spare ones for which a practice's own template may ask. Registering adds those of its boxes.
  /// A name that stands twice has a second column, which stays empty.
  /// A page without any is a fixed document.
  QString fields{};
  /// Takes the place of filling the boxes.
  BoxRule fill{};
  BoxPanels panels{};       // what is filled, and what the template shows
  bool writesText = false;  // its merge data can be looked at
  QString barcodeField{};   // where that isn't BCODE
  bool goesOn = false;      // every later year has it too
};

/// A page of Form 11 as most are: with the head fields and the template's name of its year.
ReturnPage Form11Page(int page, const QString& year, const QString& title, const BoxPanels& panels,
                      const QString& spareFields = {});
// The same for the other returns. Their first page names the client in REF_NO.
ReturnPage Form12Page(int page, const QString& year, const QString& title, const BoxPanels& panels,
                      const QString& spareFields = {});
ReturnPage Form12DPage(int page, const QString& year, const QString& title, const BoxPanels& panels,
                       const QString& spareFields = {});
/// The head fields TAXNO1 to TAXNO8, which Form 12 has from 2005 on.
Box PpsNumberInBoxes();
/// The page for its year and every later one.
ReturnPage AndLater(ReturnPage page);
/// The page with its bar code in this field, beside BCODE or in its place.
ReturnPage WithBarcodeIn(const QString& field, ReturnPage page);
/// The page, filled only while FillsSelfAssessmentPage() says so.
ReturnPage IfSwitchedOn(ReturnPage page);

struct RegisterPages {
  RegisterPages(std::initializer_list<ReturnPage> pages);
};
const std::vector<ReturnPage>& RegisteredPages();
/// Null when the form has no such page in that year.
const ReturnPage* FindPage(ReturnForm form, int page, const QString& year);

/// Names the fields, adds the record and fills it.
void FillPage(const ReturnPage& page, PageRun& run);
/// Fills a page and leaves its document, or its merge data, in the return's private folder.
void ProducePage(const ReturnPage& page, TF11ScheduleFlags& flags);
/// The page's file in the return's private folder; the ending is "doc" or "txt".
QString PageFile(int page, const QString& ending);

/// Whether self-assessment and capital gains figures are filled where the user can turn them off: PT.INI [FORM11]
/// FILLpage10, which is written there when it is missing.
bool FillsSelfAssessmentPage();
