/*
 * Carries clients forward and undoes it when the user asks, and tells how that went. The click
 * handlers hand their work to Run, which bars the controls and turns an exception into a logged
 * refusal. Inside it the checks tell their own reason before they answer false, so a caller just
 * returns. The tables change only under a MaintenanceLock on the practice's folder, and the
 * closing message comes after that lock has ended.
 */
#include "common/maintenance_lock.h"
#include "common/orvo_query.h"
#include "common/settings.h"
#include "platform/files/paths.h"
#include "platform/forms/messages.h"
#include "utilities/common/log_view.h"
#include "utilities/common/other_users.h"
#include "utilities/rollforward/carry_status.h"
#include "utilities/rollforward/carry_window.h"
#include "windows/path_field.h"

namespace {

// An empty entry opens nothing, even if the setting is empty too. The comparison is exact,
// including upper and lower case.
bool Opens(const QString& typed, const Setting& password) { return !typed.isEmpty() && typed == password.Text(); }

QString Kind(const CarryYear& year) { return year.IsPreliminary() ? "PRELIMINARY Carry Forward" : "Carry Forward"; }

}  // namespace

void TfrmCarFor::Run(const std::function<void()>& job) {
  const auto setRunning = [this](bool isRunning) {
    // FormCloseQuery reads this flag, so the window can't be closed in the middle of a run either.
    isRunning_ = isRunning;
    for (QWidget* control : barredInARun_) control->setEnabled(!isRunning);
  };
  logsStatements = logSql_->isChecked();
  timesStatements = profileSql_->isChecked();
  log_->clear();
  setRunning(true);
  try {
    job();
  } catch (const std::exception& error) {
    Refuse(QString("%1\nNothing was changed.").arg(QString::fromUtf8(error.what())));
  }
  // Reached after an error as well, because the catch doesn't throw again. Otherwise the controls
  // would stay barred and the window would refuse to close.
  for (QProgressBar* bar : {statementBar_, runBar_}) bar->reset();
  setRunning(false);
  // Stands outside the try above, so that an error in here isn't reported as a failure of the job.
  Try([this] { ShowChoices(); });
}

// --- Carrying forward ---

void TfrmCarFor::CarryForwardClick() {
  Run([this] { CarryAndTell(); });
  // Saved once Run has returned, so the file also holds the log of a run that was refused or
  // failed. Without a database there is no folder to save it in.
  if (database_) Try([this] { log_->Save(database_->Folder() + "/cf-00-01/CF_SQL.TXT"); });
}

void TfrmCarFor::CarryAndTell() {
  QElapsedTimer timer;
  timer.start();
  const QString kind = Kind(year_);
  Line(kind + " Started at " + LogTime());
  if (!ValidateFolder()) return;
  for (const QString& line : {QString(), "NET_DIR=" + database_->Folder(), "PRIV_DIR=" + Paths::WorkFolder(),
                              "Log: " + CarryStatus(*database_, year_).Name(), QString()}) {
    Line(line);
  }
  {
    // The block ends the lock before the completion message, so a box that is left open doesn't
    // keep the folder locked.
    const MaintenanceLock lock(database_->Folder());
    if (!IsAlone()) return;
    // Read before the button moves to Single Client below; after that the choice of all clients
    // would be lost. A Whom without a value means all clients, and for them no overwrite question
    // is asked.
    const Whom whom = Chosen();
    const bool isWanted = ValidateSelection(whom) && (!whom || ConfirmOverwrite(*whom));
    single_->setChecked(true);
    if (!isWanted) return;
    CarryForward(*database_, year_, whom, *this);
  }
  Tell(kind + " Completed at " + LogTime());
  Line(kind + " ended at " + LogTime());
  Line(kind + " ran in " + QTime::fromMSecsSinceStartOfDay(int(timer.elapsed())).toString("HH:mm:ss"));
  ShowMessage(kind + " Completed");
}

// Every line on other users goes into the log, but the status bar has room for the first alone. No
// lines means that nobody else is in.
bool TfrmCarFor::IsAlone() {
  const QStringList lines = LinesOnOtherUsers(database_->Folder());
  for (const QString& line : lines) Line(line);
  if (!lines.isEmpty()) Status(lines.first());
  return lines.isEmpty();
}

// What counts in the end is database_: if it is still empty after a second try at opening the
// folder, the run is refused.
bool TfrmCarFor::ValidateFolder() {
  if (folder_->Folder().isEmpty()) return Refuse("You Must Specify The Location Of The KESTRA2000 Directory");
  if (!database_ && IsPracticeFolder(folder_->Folder())) OpenFolder();  // it was being maintained
  if (database_) return true;
  ShowError(QString("This does not appear to be your KESTRA2000 Directory [%1]").arg(folder_->Folder()));
  AddLogLine("KESTRA2000 Directory not selected. Nothing to do.");
  return false;
}

bool TfrmCarFor::ValidateSelection(const Whom& whom) {
  if (year_.from.isEmpty()) return Refuse("You Must Specify A Tax Year To Carry Forward");
  // A Whom that holds an empty text is a single client not yet picked, unlike one without a value,
  // which stands for all.
  if (whom && whom->isEmpty()) return Refuse("You Must Specify A Client To Carry Forward");
  return HasAnybodyToCarry(*database_, year_, whom) ||
         Refuse("Nothing to Carry Forward: Client Does not exist in Tax Year " + year_.from);
}

bool TfrmCarFor::ConfirmOverwrite(const QString& refNo) {
  // A client who is not yet in the new year has nothing to lose, so neither the question nor the
  // password comes up.
  if (!ExistsInNewYear(*database_, year_, refNo)) return true;
  const QStringList question{" Client : " + refNo + " Already Exists In ", " The Tax Year " + year_.to,
                             " Proceeding Will Over Write Existing Data ", " Do You Wish To Continue? "};
  if (!AskYesNo(question.join('\n'))) {
    AddLogLine("User Cancelled as data existed for Tax Year " + year_.to);
    return false;
  }
  // Just the password of this kind of run fits here, whereas the undo of a preliminary year takes
  // either.
  const Setting& password =
      year_.IsPreliminary() ? Settings::kPreliminaryClientPassword : Settings::kCarryClientPassword;
  return Opens(AskPassword(), password) || Refuse("Invalid Password.");
}

// --- Undoing it ---

bool TfrmCarFor::IsUndoAllowed() const {
  // This covers both kinds, since a preliminary run starts from the current year too.
  if (year_.from == kCurrentYear) return true;
  ShowMessage("Can only Undo Carry Forward for Current Year or Preliminary Year");
  return false;
}

void TfrmCarFor::UndoSingleClientClick() {
  const QString refNo = clients_->currentText(), title = "Undo Carry Forward (SINGLE CLIENT)";
  // Checked before Run, which would empty the log: a refusal leaves the last run's log standing.
  if (!IsUndoAllowed() || !ValidateSelection(refNo)) return;
  // The job may use the local variables by reference because Run calls it before returning.
  Run([&] {
    Line(title + " Started at " + LogTime());
    const QString typed = AskPassword();
    if (typed.isEmpty()) return;
    if (Opens(typed, Settings::kCarryClientPassword) ||
        (year_.IsPreliminary() && Opens(typed, Settings::kPreliminaryClientPassword))) {
      return UndoAndTell(refNo, title);
    }
    Tell("Incorrect Password.");
    ShowMessage("Incorrect Password.");
  });
}

void TfrmCarFor::UndoAllClientsClick() {
  const QString title = "Undo " + Kind(year_) + " (ALL CLIENTS)";
  if (!IsUndoAllowed()) return;
  Run([&] {
    Line(title + " Started at " + LogTime());
    const QString typed = AskPassword();
    if (typed.isEmpty()) return Tell("Password Entry Cancelled by user");
    if (Opens(typed, Settings::kCarryAllPassword) ||
        (year_.IsPreliminary() && Opens(typed, Settings::kPreliminaryAllPassword))) {
      return UndoAndTell(kAllClients, title);
    }
    Tell("Incorrect Password for " + title);
    ShowMessage("Incorrect Password for " + title);
  });
}

void TfrmCarFor::UndoAndTell(const Whom& whom, const QString& title) {
  {
    // Held for the undo alone; the message below waits for the user without it.
    const MaintenanceLock lock(database_->Folder());
    UndoCarryForward(*database_, year_, whom, *this);
  }
  (whom ? single_ : all_)->setChecked(true);
  Tell(title + " Finished at " + LogTime());
  ShowMessage(title + " Finished");
}

// --- Asking and telling ---

QString TfrmCarFor::AskPassword() { return QInputDialog::getText(this, "Password", "Password", QLineEdit::Password); }

void TfrmCarFor::Tell(const QString& text) {
  Line(text);
  Status(text);
}

// The log gets one line for each message: simplified() turns the line break in "Disk full\nNothing
// was changed." into a space.
void TfrmCarFor::AddLogLine(const QString& text) { Tell(LogTime() + ' ' + text.simplified()); }

bool TfrmCarFor::Refuse(const QString& text) {
  AddLogLine(text);
  ShowError(text);
  return false;
}
