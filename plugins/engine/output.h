#pragma once

#include "plugins/engine/page_run.h"

/// What a window finds in a library by its name.
#define FORM_EXPORT extern "C" Q_DECL_EXPORT void

namespace scanned {

/// What an export is asked for. Its printer is the one that the user chose last, so the index is not needed.
struct Request {
  QString refNo = {};
  quint8 preview = 0;  // 1 shows the page, anything else prints it
  bool isPrePrinted = false;
  const TMarStatRec* status = nullptr;
  int returnAddress = 0;  // 1 is the client's, anything else the practice's
  QString taxYear = {};   // for a form of all years
};

/// The filled page over its picture.
PrintDocument SetPage(const PageRun& run, int number, const Request& request);

/// Fills a page, keeps its boxes, and shows or prints it; the flags then say which of its schedules it refers to. When
/// that fails the user is told, nothing comes out and all flags are false.
void Produce(const FormYear& form, int number, const Request& request, std::initializer_list<bool*> flags = {});

}  // namespace scanned
