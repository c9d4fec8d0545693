/*
 * Gives each scheme of property-based relief a constant that is called like a function, so that a
 * page names the scheme, the person, the kind of claim and the kind of building to get a box. Each
 * constant wraps an Incentive, either a shared one or one that is put together here from a filter
 * on TYPE and a short code. The figures come from the global queries, so a return has to be open
 * at the call.
 */
#pragma once

#include "computation/incentives.h"
#include "returnforms/core/f11_calc.h"

// Boxes for property-based incentives.

/// Sums the relief that a person claims under a scheme, for let properties and in trades:
///   SumPropertyIncentiveHotels("SELF", ClaimedBy::Investor, Building::Industrial)
struct IncentiveScheme {
  Incentive incentive;

  double operator()(Who who, ClaimedBy claimedBy, Building building) const;
};

// These are constants without any state of a return, so they can be used from any page and in any
// order.
inline constexpr IncentiveScheme SumPropertyIncentiveUrbanRenewal{kUrbanRenewal};
inline constexpr IncentiveScheme SumPropertyIncentiveTownRenewal{kTownRenewal};
inline constexpr IncentiveScheme SumPropertyIncentiveSeasideResort{{"TYPE = 'Seaside Resort'", "SEA"}};
inline constexpr IncentiveScheme SumPropertyIncentiveRuralRenewal{kRuralRenewal};
inline constexpr IncentiveScheme SumPropertyIncentiveLivingOverTheShop{kLivingOverTheShop};
inline constexpr IncentiveScheme SumPropertyIncentiveParkAndRide{kParkAndRide};
// The quoted name is compared with what is stored in TYPE, spelling included. Changing a letter
// here would lose the rows that are stored this way.
inline constexpr IncentiveScheme SumPropertyIncentiveStudentAccommodation{{"TYPE = 'Student Accomodation'", "STUD"}};
inline constexpr IncentiveScheme SumPropertyIncentiveCarParks{{"TYPE = 'Multi-Story Car Parks'", "CARP"}};
inline constexpr IncentiveScheme SumPropertyIncentiveEnterpriseAreas{{"TYPE = 'Enterprise Areas'", "ENT"}};
inline constexpr IncentiveScheme SumPropertyIncentiveHotels{{"TYPE = 'Hotels'", "HOTL"}};
inline constexpr IncentiveScheme SumPropertyIncentiveHolidayCottages{{"TYPE = 'Holiday Cottages'", "COTG"}};
inline constexpr IncentiveScheme SumPropertyIncentiveNursingHomes{{"TYPE = 'Nursing Homes'", "NURS"}};
inline constexpr IncentiveScheme SumPropertyIncentiveHousingForElderly{{"TYPE = 'Housing for Elderly/Infirm'", "ELDR"}};
inline constexpr IncentiveScheme SumPropertyIncentiveConvalescentHomes{{"TYPE = 'Convalescent Homes'", "CONV"}};
inline constexpr IncentiveScheme SumPropertyIncentivePrivateHospitals{
    {"TYPE = 'Qualifying Private Hospitals'", "HOSP"}};
inline constexpr IncentiveScheme SumPropertyIncentiveSportsClinics{{"TYPE = 'Qualifying Sports Clinics'", "SPRT"}};
inline constexpr IncentiveScheme SumPropertyIncentiveChildcare{{"TYPE = 'ChildCare Building'", "CHLD"}};
inline constexpr IncentiveScheme SumPropertyIncentiveHolidayHostels{{"TYPE = 'Holiday Hostels'", "HOST"}};
inline constexpr IncentiveScheme SumPropertyIncentiveGuestHomes{{"TYPE = 'Guest Homes'", "GEST"}};

/// On the person's own home, under all schemes that have such a relief.
double SumOwnerOccupierRelief(Who who);
// Relief on an owner-occupied home doesn't count here; SumOwnerOccupierRelief covers that.
bool HasRentalIncentiveAsInvestor(Who who);
// Looks at the one trade that is passed in, not at all trades of the person.
bool HasTradePropertyIncentives(const Row& trade);
