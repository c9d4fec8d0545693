// The couple's reliefs and tax credits.

#include "returnforms/ros/allowances.h"

#include "common/family.h"
#include "computation/allowances.h"
#include "facts/children.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/ros/personal.h"
#include "returnforms/ros/retirement_relief.h"

namespace ros {

namespace {

// Details and Limits return references to the shared ReturnParam, so the figures below see the
// client who is loaded when they are asked.
const TMarStatRec& Details() { return ReturnParam.MarStat; }
const TAllSchedRec& Limits() { return ReturnParam.AllSched; }
// Tests each of the two alone and not their sum, so a negative amount of one can't hide that of
// the other.
bool EitherHas(double (*amount)(Who)) { return amount(kSelf.who) > 0 || amount(kSpouse.who) > 0; }

// The test for the year of death comes first and overrules even a credit that is ticked. After it
// the tick alone is enough; without one there must be a child and a status from the list.
bool ClaimsOneParentCredit() {
  // The couple's credit takes its place in the year of the spouse's death.
  if (CalcYearsWidowed(Details(), ReturnParam.DataPath) == 0) return false;
  const QList<int> alone{kRosSingle, kRosWidowed, kRosDivorced, kRosSeparated};
  return TickOneParentFamilyCredit() || (CountRosChildren() > 0 && alone.contains(RosMaritalStatus()));
}

// The premiums are tested before the insurer is looked up, so no code is given for a couple whose
// employers paid nothing.
std::optional<int> InsurerPaidByEmployer() {
  if (!EitherHas(SumMedicalInsuranceEmployerPremiums)) return {};
  return InsurerOrBupa(GetRosInsurerCodeFromQuery(), "F1102_Allowances");
}

QString PermanentHealthInsurer() {
  // The lookup asks for schedule flags, which matter to a printed form. These serve this one call
  // and are then dropped.
  TF11ScheduleFlags noSchedules;
  return GetPermanentHealthInsurer(noSchedules, "BOTH");
}

/// For whom one of the couple stays at home.
struct CaredFor {
  bool relative = false;
  bool incapacitatedChild = false;
  bool child = false;
};

// At most one of the three comes back true, since a carer has a single value for whom they care.
// Without a carer all stay false.
CaredFor ByIncome() {
  const std::optional<HomeCarer> carer = FindHomeCarer();
  if (!carer) return {};
  const auto whom = carer->caresFor;
  return {whom == HomeCarer::Relative, whom == HomeCarer::IncapacitatedChild, whom == HomeCarer::Child};
}

/// Up to 2003 the incomes decide, from 2005 the computation's credit, in between either.
CaredFor HomeCarersCharges() {
  // Up to 2003 this is false without asking for the credit, so the line for those years below adds
  // nothing to what the incomes say.
  const bool hasCredit = ReturnYear() >= 2004 && GetHomeCarerCredit() > 0;
  if (ReturnYear() < 2005) {
    CaredFor cared = ByIncome();
    // In 2004 a credit counts as care for a child unless a relative was found: a credit without
    // any carer in the incomes still gives a claim, with only the child marked.
    cared.child |= hasCredit && !cared.relative;
    return cared;
  }
  // From 2005 on the family's circumstances alone make no claim; the computation must have given
  // the credit.
  if (!hasCredit) return {};
  CaredFor cared{HasDependentRelative(ReturnParam.TheClientYear()),
                 HasIncapacitatedChild(Details(), ReturnParam.DataPath),
                 HasChildNotIncapacitated(Details(), ReturnParam.DataPath)};
  // A credit needs someone who is cared for. If neither a relative nor an incapacitated child is
  // found, the child is marked even when no such child was found, or HomeCarersClaim would drop
  // the claim.
  cared.child |= !cared.relative && !cared.incapacitatedChild;
  return cared;
}
// Holds one entry or none, because HomeAllowance is written for each entry: an empty list leaves
// the whole element out instead of writing one with every mark unset.
std::vector<CaredFor> HomeCarersClaim() {
  const CaredFor cared = HomeCarersCharges();
  return std::vector(cared.relative || cared.incapacitatedChild || cared.child ? 1 : 0, cared);
}

/// 2 with a guide dog, else 1.
std::optional<int> BlindCredit(Who who) {
  // BLIND is one mark for the couple, while the certificate and the dog are kept for each. Both
  // the mark and the person's own certificate are needed; a dog without a certificate gives no
  // code. With BLIND set, a certified client with a dog gets 2 and a certified spouse without one
  // gets 1.
  const bool isSpouse = who == kSpouse.who;
  const bool isCertified = (isSpouse ? Details().SMED_CERT : Details().PMED_CERT) == "Y";
  const bool hasDog = (isSpouse ? Details().GUIDDOG_SP : Details().GUIDEDOG_S) == "Y";
  return If(Details().BLIND && isCertified, hasDog ? 2 : 1);
}

std::optional<int> JobAssistYear(Who who) {
  const QString year = GetRosJobAssistYear(who);
  // toInt gives 0 for a text that is no number, so without the test an empty or odd year would be
  // sent as year 0.
  return If(IsIntegerText(year), year.toInt());
}
// A salary of either one brings the count of children for the couple, and likewise the claim below
// is worked out for both.
std::optional<int> JobAssistChildren() { return If(EitherHas(SumRosJobAssistSalary), CountRosChildren()); }
std::optional<double> JobAssistClaim(Who who) {
  return If(EitherHas(SumRosJobAssistSalary), CalcRevenueJobAssistAllowance(who));
}

double NewShares(Who who) { return SumNewSharesRelief(ALLOWANCQuery, who, Limits().NEWSHARES); }
// The conversion cuts a part of a day: 169.5 days become 169.
int DaysAtSea(Who who) { return int(SumRosSeafarerDays(who)); }
double SeafarersClaim(Who who) { return SumSeafarerAllowance(ALLOWANCQuery, who, Limits().SEA_LIMIT); }

std::optional<Value> TagCharges() {
  // If the first charge has no TAGSYS, the empty result is not equal to true, so the attribute
  // gets no value and not a 0.
  return FirstOf(SERVICEQuery, "TAGSYS") == Value(true) ? FirstOf(SERVICEQuery, "ALLOWANCE") : std::nullopt;
}

// All gifts to sports bodies are taken off here, including those too small for GiftsToSports. Of
// 500 given, 200 of it to sports, 300 stands here and the 200 in neither attribute.
double GiftsButToSports(Who who) { return SumGiftsToApprovedBodies(who) - SumGiftsToSportsBodies(who); }
/// Smaller gifts get no relief.
std::optional<double> GiftsToSports(Who who) {
  // Asked this way round so that exactly 250 still counts: 250 does not exceed 250, but it does
  // exceed 249.
  return If(!Exceeds(250, SumGiftsToSportsBodies(who)), SumGiftsToSportsBodies(who));
}

bool HasCarer(Who who) { return SumHouseKeeperAllowances(who) > 0; }
// Adds the relative's allowances to those of the couple in one figure. The flag for a relative is
// asked separately, so the two must go on reading the same owner, "RELATIVE".
RosFigure ForAllWithCarer(double (*amount)(Who)) {
  return [amount] { return amount(kSelf.who) + amount(kSpouse.who) + amount("RELATIVE"); };
}

double CollegeFees(Who who) { return SumCollegeFeesCapped(ReturnParam.TheClientYear(), Limits(), who); }

// With a ceiling of 300 and subscriptions of 350 the result is 300. Naming double lets the limit
// and the sum be of different types, which std::min would not accept by itself.
double SubscriptionsUpToCeiling(Who who) { return std::min<double>(Limits().TRADE_U, SumTradeUnionSubscriptions(who)); }

// Without a loan for a business the attribute gets no value, where the bare sum would give an
// amount of 0. Both attributes of LoanInterest pass through here, so they appear and stay away
// together.
RosFigure WithBusinessLoan(double (*amount)(Who)) {
  return [amount](Who who) { return If(CountBusinessInvestmentLoans(who) > 0, amount(who)); };
}

// From 2005 on the user is told of amounts for which no element of this section has a place. It
// only tells and does not stop the return.
void NoticeReliefsWithoutPlace() {
  if (ReturnYear() < 2005) return;
  if (SumSignificantBuildingExpenditure("BOTH") > 0) Notice("Note: ROS does not handle Significant Buildings.");
  if (SumOtherCredits("BOTH") > 0) Notice("Note: ROS does not have a section for Other Credits.");
}

// PREVIOUS is both the rent sent here and the test for the whole element: at 0 or below
// RentAllowance is left out, even if an address or a landlord is stored.
const RosAttributes kRentPaid{
    Text("rentaddress1", FromStatus(&TMarStatRec::RENT_AD1)), Text("rentaddress2", FromStatus(&TMarStatRec::RENT_AD2)),
    Text("rentaddress3", FromStatus(&TMarStatRec::RENT_AD3)), Euro("rentpaid", FromStatus(&TMarStatRec::PREVIOUS)),
    Text("landlord", FromStatus(&TMarStatRec::LNAME)),        Text("lordaddress1", FromStatus(&TMarStatRec::LAD1)),
    Text("lordaddress2", FromStatus(&TMarStatRec::LAD2)),     Text("lordaddress3", FromStatus(&TMarStatRec::LAD3)),
    Text("landlordppsn", FromStatus(&TMarStatRec::LLTAXNO)),
};

// The elements are listed in the order in which they go out, so the place of a new one matters.
// Two entries of one name share it by years that must not overlap: relativeallow is in cents up to
// 2004 and in whole euro from 2005 on. MedInsurance stands near the top up to 2002 with the
// employer's premiums only and last from 2004 on with all premiums; in 2003 neither entry applies.
// HomeAllowance can claim without a test because HomeCarersClaim yields no entry where there is
// nothing to claim.
const std::vector<RosElement> kElements{
    {"OneParent", {Flag("claim", ClaimsOneParentCredit)}},
    {"PayeAllowance", {Flag("paye", TickPayeAllowance)}},
    // In 2003 it is a benefit in kind; later it comes last.
    RosElement{"MedInsurance",
               {Code("insurer", InsurerPaidByEmployer), Euro("amtmedinsurance", SumMedicalInsuranceEmployerPremiums)}}
        .Until(2002),
    HomeLoansElement(),
    RetirementReliefElement(),
    HealthExpensesElement(),
    {"HealthInsurance",
     {Text("healthinsurer", PermanentHealthInsurer), Euro("amthealth", SumPermanentHealthInsurancePremiums)}},
    {"BESFilmRelief", {Euro("amtbes", CalcBesRelief), Euro("amtfilm", CalcRosFilmRelief)}},
    {"RelativeAllowance",
     {
         Cents("relativeallow", CalcDependentRelativeCredit).Until(2004),
         Euro("relativeallow", CalcDependentRelativeCredit).From(2005),
         Code("norelative", CountDependentRelatives),
     }},
    RosElement{"RentAllowance", kRentPaid}.Unless([] { return Details().PREVIOUS <= 0; }),
    RosElement{"HomeAllowance",
               {
                   Flag("claim", [] { return true; }),
                   Flag("over65", &CaredFor::relative),
                   Flag("permanentlyincap", &CaredFor::incapacitatedChild),
                   Flag("dependentchild", &CaredFor::child),
               }}
        .ForEach(HomeCarersClaim),
    {"BlindAllowance", {Code("blindallow", BlindCredit)}},
    {"JobAssistance",
     {
         Euro("jobsalary", SumRosJobAssistSalary),
         Code("jobyear", JobAssistYear),
         Code("jobnochild", JobAssistChildren),
         Euro("amtjobclaim", JobAssistClaim),
     }},
    RosElement{"SharePurchase", {Euro("amtshare", NewShares)}}.From(2005),
    RosElement{
        "SeaAllowance",
        {Code("seanodays", DaysAtSea), Euro("seasalary", SumRosSeafarerSalary), Euro("seaclaim", SeafarersClaim)}}
        .From(2005),
    {"ServiceCharges",
     {Euro("scannualself", [] { return SumServiceChargesExcludingTagSystem("BOTH"); }),
      Euro("sctagsystemself", TagCharges)}},
    {"GiftsDonations",
     {Euro("approvedbodies", GiftsButToSports).ClientUnnamed(),
      Euro("approvedsportbodies", GiftsToSports).ClientUnnamed()}},
    {"IncapacitatedPersonAllow",
     {
         Flag("indicateincap", HasCarer),
         Flag("indicateincaprelative", [] { return HasCarer("RELATIVE"); }),
         Euro("incappersonallow", ForAllWithCarer(SumRosQueryAmount)),
         Euro("amtincapperson", ForAllWithCarer(SumHouseKeeperAllowances)),
     }},
    {"TuitionFees", {Euro("approvedcolleges", CollegeFees)}},
    RosElement{"OccupierRelief",
               {Euro("occupierrelief", SumOwnerOccupierRelief),
                Flag("indicatepropincentive", [](Who who) { return SumOwnerOccupierRelief(who) > 0; }).From(2005)}}
        .From(2004),
    {"TradeUnion",
     {Euro("tradeunionsub", SumTradeUnionSubscriptions).Until(2003),
      Euro("tradeunionsub", SubscriptionsUpToCeiling).From(2004)}},
    {"IncapacitatedChildAllow",
     {
         Cents("incapchildallow", CalcRosIncapacitatedChildAllowance).Until(2004),
         Euro("incapchildallow", CalcRosIncapacitatedChildAllowance).From(2005),
         Code("numincapchild", CountRosIncapacitatedChildren),
     }},
    {"LoanInterest",
     {Euro("amtloan", WithBusinessLoan(SumBusinessInvestmentLoanAmount)),
      Euro("intpaid", WithBusinessLoan(SumBusinessInvestmentLoanInterest))}},
    RosElement{"MedInsurance",
               {Code("insurer", GetRosInsurerCodeFromQuery),
                Euro("amtmedinsurance", SumMedicalInsurancePremiumsIncludingEmployer)}}
        .From(2004),
};

// Making this object is what registers the section, so it must stay although nothing uses its
// name. It takes kElements, which in turn takes kRentPaid. Objects of one source file are
// initialised from top to bottom, so it has to stand below both.
const RegisterRosSection kAllowances({
    .element = {"Allowances", {}, kElements},
    .checkPerson = CheckAllowancesOfPerson,
    .check = CheckAllowances,
    .notice = NoticeReliefsWithoutPlace,
});

}  // namespace

}  // namespace ros
