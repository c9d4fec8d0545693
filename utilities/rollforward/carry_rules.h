#pragma once

#include "common/records.h"
#include "utilities/rollforward/euro.h"

/// What the rules know of a run, beside the row that they change.
struct Carrying {
  /// An error when the new year has no figures: every allowance would become 0.
  Carrying(Database& database, const CarryYear& year, RunLog& log);

  /// The rows that the client of `row` has in a table in the old year, in the currency of the new one.
  std::vector<Row> LastYears(const QString& table, const Row& row) const;

  QString folder;
  CarryYear year;
  TTaxYearTable taxYears;  // around the new one
  TAllSchedRec allSched;
  TLiaParaRec liaPara;
  TBikParaRec bikPara;
  TBikParaRec lastBikPara;
  EuroConversion euro;
  /// What is left to give to a client's properties of the rental allowances brought forward: client's, spouse's.
  std::map<QString, std::array<double, 2>> rentalAllowancesLeft;
};

bool HasTableRule(const QString& table);
/// Makes a row of the old year one of the new year. False: it stays behind.
bool ApplyTableRules(const QString& table, Row& row, Carrying& carrying);

// The registers of assets. Each year begins with what the last one closed with.
bool CarryWearAndTear(Row& asset);
bool CarryFreeDepreciation(Row& asset);
bool CarryFarmBuilding(Row& asset);
bool CarryMotorVehicle(Row& vehicle);
