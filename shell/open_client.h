#pragma once

// Taking a client up for a tax year, and letting go of it.

/// How this workstation works with the practice-management package: 1 not at all; only mode 2 exchanges clients with
/// it, modes 2 and 3 leave telephone and fax to it. The workstation's vemo.ini decides before the practice's PT.INI.
int GetWorkstationMode();

/// The practice-management package, if there is one on this workstation. With `add`, `refNo` is the package's own key
/// of a client to be added and becomes the new reference; "" when the user gave up. An exception keeps the client
/// closed.
struct PracticePackage {
  std::function<bool(bool add, QString& refNo)> SyncClient;
  /// Shows a client that was added, so that the details can be completed.
  std::function<void(const QString& refNo)> OpenClientMaintenance;
};
PracticePackage& ThePracticePackage();

/// Opens a client for a tax year, with one of the client's businesses if it is named; else another year keeps
/// the selected business, and another client has the first. Says why not when it can't be: another workstation has it,
/// a record is still being edited, or it isn't on file.
bool OpenClientYear(bool add, QString refNo, const QString& taxYear, const QString& business = {});
/// Gives the client back and clears the selection.
void CloseClient();
