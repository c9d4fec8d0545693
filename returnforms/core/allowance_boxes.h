#pragma once

#include "returnforms/core/boxes.h"

// Boxes for personal allowances, reliefs and tax credits.

// Age, incapacity and the health levy
bool IsIncapacitatedOrAged65Self();
bool IsIncapacitatedOrAged65Spouse();
/// "" for a younger person.
QString GetDateOfBirthIfAged65(Who who);
/// Why the person pays no health levy; "" for somebody who does.
QString GetHealthLevyExemptionReasonSelf();
QString GetHealthLevyExemptionReasonSpouse();

// Children, and parents who bring them up alone
bool TickExemptionLimitChildIncrease();
bool TickIncapacitatedChild();
bool TickWidowedParentCredit();
bool TickOneParentFamilyCredit();

// Housekeepers and carers whom the client employs; `who` may also be "RELATIVE"
double SumHouseKeeperAllowances(Who who);
double SumAllHouseKeeperAllowances();
/// Whom such a person looks after.
bool TickDependentRelativeSelf();
bool TickDependentRelativeSpouse();
bool TickDependentRelativeRelative();

// Dependent relatives
int CountDependentRelatives();
double SumDependentRelativeAllowances();
/// Why the first of them is dependent, where it is on file.
QString GetDependentRelativeClaimFor();
/// For relatives on whom the client depends.
double SumRelativeDependedOnAllowances();
/// Both kinds share a box.
double SumAllowancesForRelatives();
double CalcDependentRelativeCredit();

/// One of a couple who stays at home to care for somebody, and earns less than the limit or gets a credit nonetheless.
struct HomeCarer {
  enum { Child, IncapacitatedChild, Relative } caresFor;
  double income;
};
std::optional<HomeCarer> FindHomeCarer();
/// Sets E12 to that income, and ticks in E34 to E36 for whom.
void CalcHomeCarerTestE12(PageRun& run);
double GetHomeCarerCredit();

/// A note instead of the amounts, when there are any; the schedule then goes with the return.
QString GetSchedule1143Note(TF11ScheduleFlags& flags);
double SumHomeAlarmBlindAndRentAllowances();

// College fees. A filter on TOWHOM says for whom they are: "Self", "Spouse" or "Child".
double SumCollegeFeesPaid(Who who);
QString GetCollegeCourse(Who who);
QString GetCollegeName(Who who);
QString GetCollegeCourseType(Who who);
QString GetCollegeCourseYears(Who who);
int CountCollegeFeesWhere(const QString& filter);
QString GetCollegeFeeField(const QString& field, const QString& filter);
/// "Self", "Spouse" or the child's name.
QString GetCollegeStudent(const QString& filter);

// Gifts, charges and investments
double SumGiftsToApprovedBodies(Who who);
double SumGiftsToSportsBodies(Who who);
double SumServiceChargesExcludingTagSystem(Who who);
double SumSignificantBuildingExpenditure(Who who);
double CalcBesRelief(Who who);
double CalcBesReliefNotSeedCapital(Who who);
double CalcBesReliefSeedCapital(Who who);
/// With what earlier years left unused.
double CalcFilmInvestmentRelief(Who who);
/// Without it, for a form that has a box of its own for that.
double CalcFilmReliefOfYear(Who who);
double CalcFilmReliefBalance(Who who);

// Relief for sportspersons who retire
double SumSportspersonReliefClaimed(Who who);
bool HasSportspersonReliefClaim(Who who);
bool HasSportspersonPermanentCessation(Who who);
QString GetSportspersonProfession(Who who);
QString GetSportspersonCessationDate(Who who);

// Other allowances and credits
QString GetSeafarerAllowanceDescription(Who who);
QString GetSeafarerAllowanceDays(Who who);
double SumOtherCredits(Who who);
double CalcForeignEarningsDeductionForPerson(Who who);
double SumTradeUnionSubscriptions(Who who);

// Those of the other allowances that are for new shares in one's employer's company
double SumOtherAllowances(Who who);
double SumOtherAllowancePriorYearsClaimed(Who who);
QString GetOtherAllowanceSharePurchaseDate(Who who);
