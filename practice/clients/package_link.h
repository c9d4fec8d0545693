#pragma once

#include "platform/tables/database.h"

// The link to the practice-management package, which keeps its own copy of each client's name and address. Only
// workstations in mode 2 use it.

/// One client as the package sees it; made afresh for each exchange. Whatever the package can't do is an exception.
class PackageClient {
 public:
  virtual ~PackageClient() = default;

  /// Reconciles the values with the package's copy; afterwards they are what holds.
  virtual void Synchronise() = 0;
  virtual bool Store() = 0;
  virtual void Add() = 0;
  virtual bool Remove() = 0;

  int dataSource = 0;  // PRACTICE.DSID
  QString key;         // the package's own
  QString refNo;
  int version = 0;
  QString firstName, surname, salutation, email;
  std::array<QString, 4> address;
  std::array<QString, 3> phone, fax;  // in three parts; the package's own, never sent
};

/// What makes such an object; empty where the package isn't installed.
std::function<std::unique_ptr<PackageClient>()>& InstalledPackage();

/// The exchange when a client is opened. With `add`, `refNo` is the package's key of a client that it wants added, and
/// becomes the reference that the user chooses. False when there is no client to open.
bool SyncClient(bool add, Database& database, QString& refNo);
/// Sends a client. False when the package isn't installed or doesn't take it.
bool UpdateClientOnServer(const QString& refNo, Database& database);
bool DeleteClientOnServer(Database& database, const QString& refNo);

/// Whether no client has the reference, in whatever letter case.
bool IsRefNoFree(const QString& refNo, Database& database);
/// What NAME holds in a row of GENINFO.
QString FullName(const Row& client);
