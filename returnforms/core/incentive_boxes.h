#pragma once

#include "returnforms/core/f11_calc.h"

// Boxes for property-based incentives: the reliefs of the schemes by which owners and investors were drawn to build.

enum class ClaimedBy { Owner, Investor };
enum class Building { Residential, Industrial };

/// Sums the relief that a person claims under a scheme, for let properties and in trades:
///   SumPropertyIncentiveHotels("SELF", ClaimedBy::Investor, Building::Industrial)
struct IncentiveScheme {
  const char* type;   // of a property, as a filter
  const char* trade;  // the middle of its columns in table TRADE: RES or IND before it, O or I behind

  double operator()(Who who, ClaimedBy claimedBy, Building building) const;
};

inline constexpr IncentiveScheme SumPropertyIncentiveUrbanRenewal{
    "(TYPE = 'Urban Renewal Outside Dublin' or TYPE = 'Urban Renewal in Dublin')", "URB"};
inline constexpr IncentiveScheme SumPropertyIncentiveTownRenewal{"TYPE = 'Town Renewal'", "TOWN"};
inline constexpr IncentiveScheme SumPropertyIncentiveSeasideResort{"TYPE = 'Seaside Resort'", "SEA"};
inline constexpr IncentiveScheme SumPropertyIncentiveRuralRenewal{"TYPE = 'Rural Renewal Scheme'", "RUR"};
inline constexpr IncentiveScheme SumPropertyIncentiveLivingOverTheShop{"TYPE = 'Living over the Shop'", "SHOP"};
inline constexpr IncentiveScheme SumPropertyIncentiveParkAndRide{"TYPE = 'Park and Ride'", "PARK"};
inline constexpr IncentiveScheme SumPropertyIncentiveStudentAccommodation{"TYPE = 'Student Accomodation'", "STUD"};
inline constexpr IncentiveScheme SumPropertyIncentiveCarParks{"TYPE = 'Multi-Story Car Parks'", "CARP"};
inline constexpr IncentiveScheme SumPropertyIncentiveEnterpriseAreas{"TYPE = 'Enterprise Areas'", "ENT"};
inline constexpr IncentiveScheme SumPropertyIncentiveHotels{"TYPE = 'Hotels'", "HOTL"};
inline constexpr IncentiveScheme SumPropertyIncentiveHolidayCottages{"TYPE = 'Holiday Cottages'", "COTG"};
inline constexpr IncentiveScheme SumPropertyIncentiveNursingHomes{"TYPE = 'Nursing Homes'", "NURS"};
inline constexpr IncentiveScheme SumPropertyIncentiveHousingForElderly{"TYPE = 'Housing for Elderly/Infirm'", "ELDR"};
inline constexpr IncentiveScheme SumPropertyIncentiveConvalescentHomes{"TYPE = 'Convalescent Homes'", "CONV"};
inline constexpr IncentiveScheme SumPropertyIncentivePrivateHospitals{"TYPE = 'Qualifying Private Hospitals'", "HOSP"};
inline constexpr IncentiveScheme SumPropertyIncentiveSportsClinics{"TYPE = 'Qualifying Sports Clinics'", "SPRT"};
inline constexpr IncentiveScheme SumPropertyIncentiveChildcare{"TYPE = 'ChildCare Building'", "CHLD"};
inline constexpr IncentiveScheme SumPropertyIncentiveHolidayHostels{"TYPE = 'Holiday Hostels'", "HOST"};
inline constexpr IncentiveScheme SumPropertyIncentiveGuestHomes{"TYPE = 'Guest Homes'", "GEST"};

/// On the person's own home, under all schemes that have such a relief.
double SumOwnerOccupierRelief(Who who);
bool HasRentalIncentiveAsInvestor(Who who);
bool HasTradePropertyIncentives(const Row& trade);
