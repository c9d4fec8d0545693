#pragma once

#include "common/records.h"
#include "utilities/rollforward/euro.h"
#include "utilities/rollforward/old_year.h"

/// What a couple has left of a loss or an allowance, to be given out to their rows.
struct Remainder {
  double self = 0, spouse = 0;

  /// As much of `wanted` as the owner of the row still has; a joint row takes half from each.
  double Take(const Row& row, double wanted);
};

/// What the rules know of a run, beside the row that they change.
struct Carrying {
  /// An error when the new year has no figures: every allowance would become 0.
  Carrying(Database& database, const CarryYear& year, RunLog& log);

  /// Completes a row of the old year, and puts it into the currency of the new one.
  void Prepare(const QString& table, Row& row) const;
  /// The rows that the client of `row` has in a table in the old year, so prepared.
  std::vector<Row> LastYears(const QString& table, const Row& row) const;

  QString folder;
  CarryYear year;
  TTaxYearTable taxYears;  // around the new one
  TAllSchedRec allSched;
  TLiaParaRec liaPara;
  TBikParaRec bikPara;
  TBikParaRec lastBikPara;
  EuroConversion euro;
  OldYear oldYear;
  // By client. They are claimed for a person as a whole, so what a row closes with may have been used elsewhere.
  std::map<QString, Remainder> rentalAllowances, rentalLosses, capitalLosses;
  /// What the user must know of single clients, for the end of the log.
  std::set<QString> notes;
};

bool HasTableRule(const QString& table);
/// Makes a row of the old year one of the new year. False: it stays behind.
bool ApplyTableRules(const QString& table, Row& row, Carrying& carrying);
