#pragma once

#include "platform/tables/database.h"
#include "utilities/common/run_log.h"
#include "utilities/rollforward/carry_year.h"

/// Who was carried into a year: the rows of CARRY, or of P_CARRY for the preliminary year. Besides a row for each
/// client there is one for all of them together, and one that says that the year was begun.
class CarryStatus {
 public:
  static constexpr char kAll[] = "ALL";

  CarryStatus(Database& database, const CarryYear& year) : database_(database), year_(year) {}

  /// The table as the log names it, in its quotes.
  QString Name() const { return '"' + year_.StatusTable() + ".DBF\""; }
  QSet<QString> Carried() const;
  bool AllClientsCarried() const { return Says(kAll); }
  bool FirstRunRecorded() const;

  void RecordFirstRun();
  /// Replaces the row of one client, or that of `kAll`.
  void Record(const QString& refNo, bool isCarried, RunLog& log);
  /// The clients of a run over all of them.
  void RecordCarried(const QSet<QString>& clients);
  /// As if the year had never been begun: nobody is carried.
  void RecordAllUndone(RunLog& log);

 private:
  bool Says(const QString& refNo) const;
  int Delete(const QString& refNo);
  void Add(const QString& refNo, bool isCarried);
  void AddLogged(const QString& refNo, bool isCarried, RunLog& log);

  Database& database_;
  CarryYear year_;
};
