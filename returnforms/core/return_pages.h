#pragma once

#include "returnforms/core/boxes.h"

enum class ReturnForm { Form11, Form12, Form12D, Med1 };

/// A page of one form and tax year. Pages register themselves from their own file.
struct ReturnPage {
  ReturnForm form;
  int page;
  QString year;          // "" for every year without a page of its own
  QString templateName;  // in the template folder
  QString title = {};
  /// The field names in the order of the merge data, with blanks between them. A page without any is a fixed document.
  QString fields = {};
  /// Sets the fields after the head fields, which every page has.
  void (*fill)(PageRun&) = nullptr;
  const BoxPanels* panels = nullptr;  // what the template shows
  bool writesText = false;            // its merge data can be looked at
};

/// A page of Form 11 as most are: its template has the usual name, and its merge data can be looked at from 2005 on.
ReturnPage Form11Page(int page, const QString& year, const QString& title, const QString& fields,
                      void (*fill)(PageRun&), const BoxPanels& panels);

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
