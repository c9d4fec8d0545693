/*
 * Fills the session from the settings and takes the lock that marks a running instance.
 * ReadSettings keeps an order: the program's folder and the work folder come first, then the
 * session's flags, and the practice is read last. A work folder that can't be written to or a
 * missing client database ends it with an exception.
 */
#include "shell/start_up.h"

#include "common/client_log.h"
#include "common/maintenance_lock.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "platform/files/paths.h"
#include "platform/files/usersettings.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"
#include "shell/rights.h"

namespace {

/// The folder for working files. Started from a terminal server, which has folders of its own, there is nothing to
/// check.
void CheckWorkFolder() {
  if (Paths::HasMarker("citrix.dll")) return;
  const QString folder = Paths::Resolve(Settings::kPrivateFolder.Text());
  if (!QDir().mkpath(folder) || !QFileInfo(folder).isWritable()) {
    throw std::runtime_error("ERROR:- Could not set PRIV_DIR to " + folder.toStdString());
  }
}

void ReadPractice() {
  ConnectUnlessMaintained(session.DBConnectStr);
  if (!DatabaseAt(session.DBConnectStr)->Has("GENINFO")) {
    throw std::runtime_error("There is no client database in " + Paths::Resolve(session.DBConnectStr).toStdString());
  }
  session.ReloadPractice();
}

}  // namespace

void ReadSettings() {
  QDir::setCurrent(Paths::ProgramFolder());
  CheckWorkFolder();
  session.DBConnectStr = Settings::kDatabaseFolder.Text();
  session.SecurityEnabled = IsSecurityOn();
  session.QBDublinMode = Paths::HasMarker("DEVERIRA.DLL");
  session.QBCorkMode = Paths::HasMarker("VE_VORI.DLL");
  // Judged by whether a client can be marked there. Without a LOG.DBF there is nothing to judge
  // by, and the folder counts as writable.
  session.IsFolderReadOnly = QFileInfo::exists(Paths::Resolve(session.DBConnectStr + "/LOG.DBF")) &&
                             !TClientLog::CanMark(session.DBConnectStr);
  // Needs SecurityEnabled and IsFolderReadOnly from above, and sets the tables' mode before
  // ReadPractice turns to the database.
  ApplyReadOnly();
  ReadPractice();
  if (session.IsFolderReadOnly) ShowMessage("The practice's folder can only be read. Nothing can be changed in it.");
  if (!Settings::kNoSaveLocation.Is("1")) {
    UserSettings("SOFTWARE\\ORVO\\PT").Write("LOCATION", Paths::ProgramFolder());
  }
}

std::unique_ptr<QLockFile> TakeInstanceLock() {
  const QString folder = QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation);
  auto lock = std::make_unique<QLockFile>(folder + "/NimbraPTMutex");
  // Zero turns off expiry by age; otherwise the lock of a program that has run for long could be
  // taken for a leftover.
  lock->setStaleLockTime(0);
  // Doesn't wait: null comes back at once when the lock can't be had. The caller must keep the
  // object, because its destructor gives the lock up.
  return lock->tryLock(0) ? std::move(lock) : nullptr;
}
