/*
 * Fills a return's parameters from the session and links a progress bar to the reports of a
 * running return.
 */
#include "frontends/return_param.h"

#include "common/session.h"

TF11Param ParamOfSession() {
  TF11Param param;
  param.TemplatePath = "FORMS";
  param.RefNo = session.CurrentRefNo;
  param.TaxYear = session.CurrentTaxYear;
  param.DataPath = session.DBConnectStr;
  param.YearTable = session.TaxYearTable;
  param.MarStat = session.CurrentMarStat;
  param.LiaPara = session.CurrentLiaPara;
  param.AllSched = session.CurrentAllSched;
  param.MenuFlags = LoadMenuRec(session.TheClientYear());
  return param;
}

std::function<void(ReturnProgress)> ProgressOn(QProgressBar* bar) {
  bar->setRange(0, 20);  // no return takes more steps
  // The guarded pointer turns null when the bar is destroyed, so a late report does nothing.
  return [bar = QPointer(bar)](ReturnProgress what) {
    if (!bar) return;
    // Anything but a step sets the bar back to 0.
    bar->setValue(what == ReturnProgress::Step ? bar->value() + 1 : 0);
    // Paints at once, without waiting for the event loop.
    bar->repaint();
  };
}
