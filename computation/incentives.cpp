/*
 * Adds up what a person claims under property schemes, taking INCENTIV from the matching
 * properties and a scheme's own column from the trades.
 */
#include "computation/incentives.h"

double Incentive::Sum(RowsRef properties, RowsRef trades, Who who, ClaimedBy claimedBy, Building building) const {
  const bool isOwner = claimedBy == ClaimedBy::Owner;
  const bool isResidential = building == Building::Residential;
  // The type condition comes first and is joined by "and", so one that contains "or" needs its own
  // brackets.
  const QString filter = QString("%1 and INVESTOR = '%2' and TYPE_A = '%3'")
                             .arg(type, isOwner ? "Owner" : "Investor", isResidential ? "Residential" : "Industrial");
  // Town renewal claimed by a residential owner gives "RES" + "TOWN" + "O", the column RESTOWNO.
  const QString column = (isResidential ? "RES" : "IND") + QString(trade) + (isOwner ? 'O' : 'I');
  // Trades have no column for what a scheme doesn't grant.
  const bool isGranted = trades && trades->TheColumns()->Find(column) >= 0;
  return SumByOwnerFiltered("INCENTIV", properties, filter, who) + (isGranted ? SumByOwner(column, trades, who) : 0);
}

double SumReliefOnOwnHome(RowsRef properties, RowsRef trades, Who who) {
  double relief = 0;
  for (const Incentive& scheme : {kUrbanRenewal, kTownRenewal, kRuralRenewal, kLivingOverTheShop, kParkAndRide})
    relief += scheme.Sum(properties, trades, who, ClaimedBy::Owner, Building::Residential);
  return relief;
}
