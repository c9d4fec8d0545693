/*
 * Switches the session from one client and tax year to another. OpenClientYear checks the client
 * and the year while the former client is still open, and changes the session's selection only
 * after CheckOut has closed the child windows and marked the new client. The mark is kept by the
 * one object behind ClientLog(), which is made at the first check-out and lives until CloseClient
 * drops it.
 */
#include "shell/open_client.h"

#include "common/client_log.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "common/tax_years.h"
#include "platform/forms/messages.h"
#include "shell/menu_window.h"
#include "shell/rights.h"
#include "windows/menu_row.h"

namespace {

std::unique_ptr<TClientLog>& ClientLog() {
  static std::unique_ptr<TClientLog> log;
  return log;
}

/// The client must be on file and in the user's portfolio; a neighbour in the table won't do.
bool IsOnFile(const QString& refNo) {
  auto [condition, values] = PortfolioCondition();
  values.insert(values.begin(), refNo);
  return OpenSQLQuery("SELECT REF_NO FROM GENINFO WHERE REF_NO = ? AND " + condition, session.DBConnectStr, values)
             ->RecordCount() > 0;
}

bool RefuseAsInUse(const QString& refNo) {
  ShowMessage(TClientLog::InUseText(refNo, session.DBConnectStr));
  return false;
}

/// Closes the present client's windows and marks this client as in use. They stay open when the client can't be had.
bool CheckOut(const QString& refNo) {
  // Where no mark can be made in a read-only database, the client is opened without one, and
  // closing the windows is all that is asked.
  if (session.DBReadOnly && !TClientLog::CanMark(session.DBConnectStr)) return CloseClientWindows();
  // Asked before a window is closed, so that this refusal leaves the user's work as it is. The
  // check-out below can still fail when the client was taken in the meantime.
  if (TClientLog::IsInUse(refNo, session.DBConnectStr)) return RefuseAsInUse(refNo);
  if (!CloseClientWindows()) return false;
  if (!ClientLog()) ClientLog() = std::make_unique<TClientLog>(session.DBConnectStr);
  return ClientLog()->CheckOut(refNo) || RefuseAsInUse(refNo);
}

}  // namespace

int GetWorkstationMode() {
  // The first value from 1 to 5 wins. With 0 for the workstation and 3 for the client list the
  // mode is 3; with 7 and 0 neither counts and it is 1.
  for (const int mode : {Settings::kWorkstationMode.Integer(), Settings::kClientListMode.Integer()}) {
    if (mode >= 1 && mode <= 5) return mode;
  }
  return 1;
}

// The reference can be written to, so a real package can replace both functions. Until then mode 2
// ends in the exception, which OpenClientYear catches and shows.
PracticePackage& ThePracticePackage() {
  static PracticePackage package{
      .SyncClient = [](bool, QString&) -> bool {
        throw std::runtime_error("The practice-management package is not installed on this workstation.");
      },
      .OpenClientMaintenance = [](const QString&) {}};
  return package;
}

bool OpenClientYear(bool add, QString refNo, const QString& taxYear, const QString& business) {
  bool isTaken = false;
  try {
    // Has to come first, because SyncClient may replace refNo; the checks below must see the new
    // reference, not the package's key.
    if (GetWorkstationMode() == 2 && !ThePracticePackage().SyncClient(add, refNo)) return false;
    if (!IsOnFile(refNo)) {
      ShowMessage(QString("Client %1 is not on file.").arg(refNo));
      return false;
    }
    if (!ListTaxYears(session.DBConnectStr).contains(taxYear)) {
      ShowMessage(QString("The tax year %1 is not set up.").arg(taxYear));
      return false;
    }
    if (!CheckOut(refNo)) return false;
    // Tells the handler below that the session has to be cleared; after an earlier exception
    // CloseClient isn't called.
    isTaken = true;
    // Must be read before SelectClientYear changes the session. The same client keeps the business
    // by its name; for another client the name stays empty.
    const QString before = refNo == session.CurrentRefNo ? session.CurrentBusinessName : QString();
    session.SelectClientYear(refNo, taxYear);
    session.SelectBusinessOrFirst(business.isEmpty() ? before : business);
    RefreshMenu();
  } catch (const std::exception& error) {
    if (isTaken) CloseClient();  // the client before was given back already
    RefreshMenu();
    ShowError(error.what());
    return false;
  }
  if (add && GetWorkstationMode() == 2) ThePracticePackage().OpenClientMaintenance(refNo);
  return true;
}

// Resetting an empty ClientLog() does nothing, so this may also run when no client is marked, as
// it can when the main window closes.
void CloseClient() {
  MenuQuery().Close();
  ClientLog().reset();
  session.CurrentRefNo.clear();
  session.CurrentTaxYear.clear();
  session.CurrentYR1 = 0;
  session.SelectBusiness({});
}
