// Reliefs for buildings under the renewal schemes, from 2004 on.

#include "returnforms/core/incentive_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

/// Who can claim for a building of a kind.
enum Claimants { kNobody, kInvestors, kAll };

struct Scheme {
  const char* name;
  // Held by reference and called only when a figure is read, so building the table doesn't call
  // it.
  const IncentiveScheme& sum;
  // Has no default, so each scheme must say who can claim for homes. Other buildings are open to
  // all from 2004 unless the row says otherwise: studentacc, with kInvestors and kNobody, gives
  // "resstudentaccinvestor" and nothing industrial.
  Claimants residential;
  Claimants industrial = kAll;
  int from = 2004;
};
// The names become the middle part of attribute names, so changing one here changes what is asked
// for and written.
const Scheme kSchemes[] = {
    {"urbanrenewal", SumPropertyIncentiveUrbanRenewal, kAll},
    {"townrenewal", SumPropertyIncentiveTownRenewal, kAll},
    {"seaside", SumPropertyIncentiveSeasideResort, kInvestors},
    {"ruralrenewal", SumPropertyIncentiveRuralRenewal, kAll},
    {"multistoreycar", SumPropertyIncentiveCarParks, kNobody},
    {"livingovershop", SumPropertyIncentiveLivingOverTheShop, kAll},
    {"enterprisearea", SumPropertyIncentiveEnterpriseAreas, kNobody},
    {"parkride", SumPropertyIncentiveParkAndRide, kAll},
    {"studentacc", SumPropertyIncentiveStudentAccommodation, kInvestors, kNobody},
    {"hotel", SumPropertyIncentiveHotels, kNobody},
    {"holidaycottage", SumPropertyIncentiveHolidayCottages, kNobody},
    {"nursinghome", SumPropertyIncentiveNursingHomes, kNobody},
    {"housingelderly", SumPropertyIncentiveHousingForElderly, kNobody},
    {"convalescenthome", SumPropertyIncentiveConvalescentHomes, kNobody},
    {"privatehospital", SumPropertyIncentivePrivateHospitals, kNobody},
    {"sportsinjuryclinic", SumPropertyIncentiveSportsClinics, kNobody},
    {"childcarebuilding", SumPropertyIncentiveChildcare, kNobody},
    {"holidayhostel", SumPropertyIncentiveHolidayHostels, kNobody, kAll, 2005},
    {"guesthome", SumPropertyIncentiveGuestHomes, kNobody, kAll, 2005},
};

/// Of the schemes that came into the file in this year: "resseasideinvestor", "indhotelowner".
RosAttributes Claims(Building building, int from) {
  const bool isHome = building == Building::Residential;
  RosAttributes claims;
  for (const Scheme& scheme : kSchemes) {
    const auto add = [&](const char* role, ClaimedBy claimedBy) {
      // The scheme can be captured by reference because the table lasts as long as the program.
      // The other two end with the call and are copied.
      const auto relief = [&scheme, claimedBy, building](Who who) { return scheme.sum(who, claimedBy, building); };
      claims.push_back(Euro(QString(isHome ? "res" : "ind") + scheme.name + role, relief).From(from));
    };
    // A scheme of another year is treated as one that nobody can claim. Thus holidayhostel gives
    // nothing for 2004, and "indholidayhostelowner" and "indholidayhostelinvestor" for 2005.
    const Claimants claimants = scheme.from != from ? kNobody : isHome ? scheme.residential : scheme.industrial;
    // An owner's claim comes with an investor's, but not the other way round.
    if (claimants == kAll) add("owner", ClaimedBy::Owner);
    if (claimants != kNobody) add("investor", ClaimedBy::Investor);
  }
  return claims;
}

// The industrial schemes of 2005 follow those of 2004 as a list of their own, outside
// PersonByPerson. Homes need no second list, because neither scheme of 2005 is open to them. A
// scheme with a later year, or a new one for homes from 2005, appears only once a call of Claims
// for that year is added here.
const std::vector<RosElement> kElements{
    {"Residential", Claims(Building::Residential, 2004)},
    {"Industrial", PersonByPerson(Claims(Building::Industrial, 2004)) + Claims(Building::Industrial, 2005)},
};

const RegisterRosSection kIncentives({.element = {"PropertyIncentives", {}, kElements}});

}  // namespace

}  // namespace ros
