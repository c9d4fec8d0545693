#include "returnforms/core/incentive_boxes.h"

#include "facts/property.h"

double IncentiveScheme::operator()(Who who, ClaimedBy claimedBy, Building building) const {
  const bool isOwner = claimedBy == ClaimedBy::Owner;
  const bool isResidential = building == Building::Residential;
  const QString properties =
      QString("%1 and INVESTOR = '%2' and TYPE_A = '%3'")
          .arg(type, isOwner ? "Owner" : "Investor", isResidential ? "Residential" : "Industrial");
  const QString column = (isResidential ? "RES" : "IND") + QString(trade) + (isOwner ? 'O' : 'I');
  // Trades have no column for what a scheme doesn't grant.
  const bool isGranted = TRADEQuery && TRADEQuery->Rows().TheColumns()->Find(column) >= 0;
  return SumByOwnerFiltered("INCENTIV", PROPERTYQuery, properties, who) +
         (isGranted ? SumByOwner(column, TRADEQuery, who) : 0);
}

double SumOwnerOccupierRelief(Who who) {
  double relief = 0;
  for (const IncentiveScheme& scheme :
       {SumPropertyIncentiveUrbanRenewal, SumPropertyIncentiveTownRenewal, SumPropertyIncentiveRuralRenewal,
        SumPropertyIncentiveLivingOverTheShop, SumPropertyIncentiveParkAndRide}) {
    relief += scheme(who, ClaimedBy::Owner, Building::Residential);
  }
  return relief;
}

bool HasRentalIncentiveAsInvestor(Who who) {
  return SumByOwnerFiltered("INCENTIV", PROPERTYQuery, Not(IsOwnerOccupied), who) > 0;
}

bool HasTradePropertyIncentives(const Row& trade) {
  const std::vector<Column>& columns = trade.TheColumns()->All();
  return std::any_of(columns.begin(), columns.end(), [&trade](const Column& column) {
    const bool isIncentive = column.name.startsWith("RES") || column.name.startsWith("IND");
    return isIncentive && trade.Number(column.name) > 0;
  });
}
