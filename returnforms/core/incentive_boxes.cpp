/*
 * Answers the boxes for property incentives from the let properties and trades of the open return.
 * IncentiveScheme leaves the summing to its Incentive.
 */
#include "returnforms/core/incentive_boxes.h"

#include "facts/property.h"

double IncentiveScheme::operator()(Who who, ClaimedBy claimedBy, Building building) const {
  return incentive.Sum(PROPERTYQuery, TRADEQuery, who, claimedBy, building);
}

double SumOwnerOccupierRelief(Who who) { return SumReliefOnOwnHome(PROPERTYQuery, TRADEQuery, who); }

bool HasRentalIncentiveAsInvestor(Who who) {
  return SumByOwnerFiltered("INCENTIV", PROPERTYQuery, Not(IsOwnerOccupied), who) > 0;
}

// Goes by the prefix of the column names, so one such column above zero is enough.
bool HasTradePropertyIncentives(const Row& trade) {
  const std::vector<Column>& columns = trade.TheColumns()->All();
  return std::any_of(columns.begin(), columns.end(), [&trade](const Column& column) {
    const bool isIncentive = column.name.startsWith("RES") || column.name.startsWith("IND");
    return isIncentive && trade.Number(column.name) > 0;
  });
}
