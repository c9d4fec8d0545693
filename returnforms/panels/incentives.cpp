/*
 * Lays out the reliefs for buildings as two panels, residential and then industrial and
 * commercial, with one row for each scheme and a column each for owner-occupier and investor. Home
 * and Industrial fix the kind of building and leave the rest to Relief, which calls the scheme's
 * own sum with that kind and the column's claimant. One sum can thus serve both panels: the one
 * for urban renewal fills RES_URB_O as well as IND_URB_O.
 */
#include "returnforms/panels/incentives.h"

namespace {

/// The fields of an owner-occupier and of an investor; "-" where the scheme has no such relief.
Box Relief(const char* caption, const QString& fields, const IncentiveScheme& scheme, Building building, int from = 0) {
  // Captures by copy, as the box calls this after Relief has returned. Column 0 is the owner and
  // the other the investor, so the names in the fields text must stand in that order.
  const auto relief = [=](int column) {
    return scheme("BOTH", column == 0 ? ClaimedBy::Owner : ClaimedBy::Investor, building);
  };
  // In "- RES_SEA_I" the dash holds the place of column 0; without it the investor's field would
  // move into the owner's column. A first year of 0 sets no limit.
  return {caption, fields, "", Fmt::BlankCut, ColumnFigure{relief}, from};
}
Box Home(const char* caption, const QString& fields, const IncentiveScheme& scheme) {
  return Relief(caption, fields, scheme, Building::Residential);
}
// Holiday hostels and guest houses pass 2005 as their first year; the other schemes keep 0.
Box Industrial(const char* caption, const QString& fields, const IncentiveScheme& scheme, int from = 0) {
  return Relief(caption, fields, scheme, Building::Industrial, from);
}

}  // namespace

// The two arguments are only the middle of a field's name, not the whole of it.
BoxPanels PropertyIncentives(const char* hostels, const char* guestHouses) {
  // QString::arg replaces both %1 at once, so "HOST" gives "IND_HOST_O IND_HOST_I".
  const auto fieldsOf = [](const char* scheme) { return QString("IND_%1_O IND_%1_I").arg(scheme); };
  return {
      {.heading = "Residential property",
       .boxes = {Home("Urban renewal", "RES_URB_O RES_URB_I", SumPropertyIncentiveUrbanRenewal),
                 Home("Town renewal", "RES_TOWN_O RES_TOWN_I", SumPropertyIncentiveTownRenewal),
                 Home("Seaside resorts", "- RES_SEA_I", SumPropertyIncentiveSeasideResort),
                 Home("Rural renewal", "RES_RUR_O RES_RUR_I", SumPropertyIncentiveRuralRenewal),
                 Home("Living over the shop", "RES_SHOP_O RES_SHOP_I", SumPropertyIncentiveLivingOverTheShop),
                 Home("Park and ride", "RES_PARK_O RES_PARK_I", SumPropertyIncentiveParkAndRide),
                 Home("Student accommodation", "- RES_STUD_I", SumPropertyIncentiveStudentAccommodation)},
       .columns = "Owner-occupier|Investor"},
      {.heading = "Industrial and commercial property",
       .boxes = {Industrial("Urban renewal", "IND_URB_O IND_URB_I", SumPropertyIncentiveUrbanRenewal),
                 Industrial("Town renewal", "IND_TOWN_O IND_TOWN_I", SumPropertyIncentiveTownRenewal),
                 Industrial("Seaside resorts", "IND_SEA_O IND_SEA_I", SumPropertyIncentiveSeasideResort),
                 Industrial("Rural renewal", "IND_RUR_O IND_RUR_I", SumPropertyIncentiveRuralRenewal),
                 Industrial("Multi-storey car parks", "IND_CARP_O IND_CARP_I", SumPropertyIncentiveCarParks),
                 Industrial("Living over the shop", "IND_SHOP_O IND_SHOP_I", SumPropertyIncentiveLivingOverTheShop),
                 Industrial("Enterprise areas", "IND_ENT_O IND_ENT_I", SumPropertyIncentiveEnterpriseAreas),
                 Industrial("Park and ride", "IND_PARK_O IND_PARK_I", SumPropertyIncentiveParkAndRide),
                 Industrial("Hotels", "IND_HOTL_O IND_HOTL_I", SumPropertyIncentiveHotels),
                 Industrial("Holiday cottages", "IND_COTG_O IND_COTG_I", SumPropertyIncentiveHolidayCottages),
                 Industrial("Holiday hostels", fieldsOf(hostels), SumPropertyIncentiveHolidayHostels, 2005),
                 Industrial("Guest houses", fieldsOf(guestHouses), SumPropertyIncentiveGuestHomes, 2005),
                 Industrial("Nursing homes", "IND_NURS_O IND_NURS_I", SumPropertyIncentiveNursingHomes),
                 Industrial("Housing for the elderly or infirm", "IND_ELDR_O IND_ELDR_I",
                            SumPropertyIncentiveHousingForElderly),
                 Industrial("Convalescent homes", "IND_CONV_O IND_CONV_I", SumPropertyIncentiveConvalescentHomes),
                 Industrial("Private hospitals", "IND_HOSP_O IND_HOSP_I", SumPropertyIncentivePrivateHospitals),
                 Industrial("Sports injury clinics", "IND_SPRT_O IND_SPRT_I", SumPropertyIncentiveSportsClinics),
                 Industrial("Childcare buildings", "IND_CHLD_O IND_CHLD_I", SumPropertyIncentiveChildcare)},
       .columns = "Owner-occupier|Investor"},
  };
}
