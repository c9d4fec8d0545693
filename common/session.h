#pragma once

#include "common/numbers.h"
#include "common/records.h"

/// What is selected and loaded while the program runs. Windows, reports and returns read it as `session.CurrentRefNo`;
/// nothing is handed to them as an argument. What it has copied from the tables follows by itself whenever this program
/// has changed them.
struct Session {
  // The database.
  QString DBConnectStr = "..\\kestra2000";  // its folder
  bool DBReadOnly = false;
  bool IsFolderReadOnly = false;  // nobody can change it from here: decided at the start

  // The user. Names and rights count only while security is on.
  bool SecurityEnabled = false;
  QString CurrentUserId;
  TAccessRec CurrentAccess;
  bool IsMasterUser = false;  // decided at login

  // The practice.
  QString PracticeName;
  QString PracticeTAIN;
  bool QBDublinMode = false;
  bool QBCorkMode = false;

  // The client and tax year; both are empty until they are selected.
  QString CurrentRefNo;
  QString CurrentTaxYear;  // "98/99", "2004"
  int CurrentYR1 = 0;      // the calendar year in which it starts
  QString TaxYearStartText;
  QString TaxYearEndText;
  TTaxYearTable TaxYearTable;
  TCurrencyStruct CurrentCurrency;
  double CurrencyRate = 1;
  TLiaParaRec CurrentLiaPara;
  TAllSchedRec CurrentAllSched;
  TBikParaRec CurrentBikPara;
  TMarStatRec CurrentMarStat;
  QString MaritalStatus;  // "Single" also for a married client who is assessed as single
  int ClientAge = 0;
  int SpouseAge = 0;

  // The client's business; empty until one is selected.
  QString CurrentBusinessName;
  QString CurrentBusinessRef;
  QDate BusinessYearEnd;
  int BusinessRecord = 0;  // of its row in TRADE, by which it is found again under another name

  // What the pick dialogs chose last.
  QString QuickSelectRefNo;
  QString QuickSelectBusinessName;
  QString QuickSelectTaxYear;
  QString SelectedBatch;

  bool MenusEnabled = true;    // false while a window adds or edits
  bool BatchPrinting = false;  // reports print without a preview and without a message when they have no data

  ClientYear TheClientYear() const { return {CurrentRefNo, CurrentTaxYear, DBConnectStr}; }
  /// Takes a client and tax year up: the year's figures, and the client's status with a new MAR_STAT row if need be. No
  /// business is selected afterwards.
  void SelectClientYear(const QString& refNo, const QString& taxYear);
  /// Takes one of the client's businesses up, with the end of its accounting year; "" for none.
  void SelectBusiness(const QString& name);
  /// The same for a business that the client may not have in this year: then it is the first one, or none.
  void SelectBusinessOrFirst(const QString& name);
  /// Read the copies anew: the practice's name; the client's MAR_STAT record, status and ages.
  void ReloadPractice();
  void ReloadMarStat();
};

extern Session session;

/// Whether one of the two files that turn security on lies in the practice's folder.
bool IsSecurityOn();
