#pragma once

#include <bitset>

#include "common/records.h"

enum class ReturnOutput {
  PagesOnly,  // the pages are filled for their schedule flags; nothing is written
  Word,
  Ros,  // Form 11 alone: an XML file for the Revenue Online Service
  Text  // the merge data, to look at
};

/// A step of a run that a progress bar shows, and its end.
enum class ReturnProgress { Step, Reset };

/// What a return is made of: the client and year, the options of the dialog, and the year's records.
struct TF11Param {
  QString RefNo;
  QString TaxYear;
  QString DataPath;
  QString TemplatePath;
  int AddressChoice = 0;  // on page 1: 1 the client's, else the practice's
  bool ExpressionOfDoubt = false;
  ReturnOutput OutputMode = ReturnOutput::Word;
  int UseCollectorGeneral = 0;  // 0 the client's tax office, else the Collector-General
  int PrintDirection = 0;       // 0 forwards, 1 backwards; a document has but one order
  bool FillSelfAssessment = false;
  bool SendByEmail = false;
  bool ElectionTick = false;  // under section 644A TCA 1997
  bool PrintResidence = false;
  std::bitset<23> PageSelected;  // by page number; 0 stands for nothing
  TMarStatRec MarStat;
  TLiaParaRec LiaPara;
  TAllSchedRec AllSched;
  TMenuRec MenuFlags;
  TTaxYearTable YearTable;
  std::function<void(ReturnProgress)> ProgressBar;
  bool RosCalculation = false;  // asks the Revenue to compute the liability

  bool IsWithoutSpouse = false;  // found out when the return's data are opened

  ClientYear TheClientYear() const { return {RefNo, TaxYear, DataPath, IsWithoutSpouse}; }
};

/// Reports that must go with the return, because a panel refers to them in place of the data; and what the user hears
/// of before it opens.
struct TF11ScheduleFlags {
  bool Trade = false;                // "Trade, Profession Or Vocation"
  bool Covenants = false;            // "Payments Made Under Deeds Of Covenant"
  bool EmploymentExpenses = false;   // "Expenses in Employment"
  bool BenefitsInKind = false;       // "Benefits-In-Kind and Preferential Loans"
  bool PatentRoyalties = false;      // "Non Exempt Patent Royalties"
  bool Settlements = false;          // "Income Received  Under Settlement"
  bool OtherIncome = false;          // "Income From Sources Not Shown Elsewhere"
  bool OtherCharges = false;         // "Other Charges e.g. Annuities/Maintenance"
  bool RetirementAnnuities = false;  // "Retirement Annuities"
  bool InterestPaid = false;         // "Interest Paid in Full"
  bool Children = false;             // "Allowances for Children"
  bool Allowances = false;           // "Summary of Allowances"
  bool HealthInsurance = false;      // "Permanent Health Insurance"
  bool HomeAlarms = false;           // "Home Alarms"
  bool Employments = false;          // "Employment including Directorships"
  bool ForeignIncome = false;        // "Foreign Income"
  bool UkIncome = false;             // "Income From Great Britain and N.I"
  QStringList notices{};
};
