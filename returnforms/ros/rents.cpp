/*
 * Builds the Rental element of the ROS return, with the land figures and the capital allowances of
 * each person. The two attribute tables near the end draw on the small functions above them, which
 * take either a person or the RentalAccount that LettingsOf works out. Registering kRental hands
 * the frame these tables and two checks. CheckPersonsRents first lets FitClaims change the claims
 * and only then looks for errors, so its findings concern the adjusted figures.
 */
#include "returnforms/ros/rents.h"

#include "facts/limits.h"
#include "returnforms/core/rental_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

/// The file of 2005 has no attribute for the clawback, and takes it with the rent.
RentalAccount LettingsOf(Who who) {
  RentalAccount lettings = RentalAccountOf(who);
  if (ReturnYear() >= 2005) {
    // Both rise by the same amount, so the gap between them stays: a rent of 10000 and a net of
    // 6000 with a clawback of 500 become 10500 and 6500.
    lettings.rent += lettings.clawback;
    lettings.net += lettings.clawback;
  }
  return lettings;
}
/// An amount among the answers for ROS takes the place of the properties' own.
double Clawback(Who who) {
  const double answered = who == kSpouse.who ? RosAnswers().CLAWSP : RosAnswers().CLAWSE;
  // A zero counts as no answer, so the clawback of the properties can't be overridden with
  // nothing.
  return answered != 0 ? answered : RentalAccountOf(who).clawback;
}

double ExpensesUpToRent(const RentalAccount& lettings) { return std::min(lettings.rent, lettings.deductions); }
// A loss is declared as 0, and FitClaims then finds no net rent to limit the claims to.
double NetRent(const RentalAccount& lettings) { return std::max(0.0, lettings.net); }
/// What the year has no attribute for.
std::optional<double> OtherExpenses(const RentalAccount& lettings) {
  // The years here must match those of reliefexpenses and farmretscheme in kLand, or an expense is
  // declared twice or not at all. Deductions of 5000 with repairs of 1000, interest of 2500 and a
  // designated area of 500 leave 1000 in 2003, but 1500 in 2002.
  const double named = lettings.repairs + lettings.interest + (ReturnYear() >= 2003 ? lettings.designatedArea : 0) +
                       (ReturnYear() >= 2005 ? lettings.farmLease : 0);
  return If(lettings.deductions > 0, std::max(0.0, lettings.deductions - named));
}

std::optional<double> RoomIncome(Who who) { return If(LetsRoom(who), SumRentARoomIncome(who)); }

/// Up to 2004 a joint property counts twice.
int CountProperties() {
  const auto count = CountPropertiesOfRentalAccount;
  return count(kSelf.who) + count(kSpouse.who) - (ReturnYear() >= 2005 ? count("JOINT") : 0);
}

/// Allowances and earlier losses are declared only while something is let.
template <class Function>
RosFigure IfLet(Function figure) {
  // The properties are counted when the figure is asked for, not when the table is built at
  // program start.
  return [figure](Who who) -> std::optional<double> {
    if (CountProperties() > 0) return figure(who);
    return {};
  };
}

bool UsesExcess(Who who) {
  if (CountProperties() <= 0) return false;
  if (ReturnYear() < 2004) return SumRentalExcessUsed(who) > 0;
  return SumRentalExcessUsedRestricted(who) > 0 || SumRentalExcessUsedUnrestricted(who) > 0;
}
// An excess of exactly the limit is already large. Up to 2003 one of the two section attributes
// thus gets the whole excess and the other nothing.
std::optional<double> SmallExcess(Who who) {
  return If(SumRentalExcessUsed(who) < kRestrictedAllowancesLimitOfSummary, SumRentalExcessUsed(who));
}
std::optional<double> LargeExcess(Who who) { return If(!SmallExcess(who), SumRentalExcessUsed(who)); }

/// An allowance of which nothing is left is written "0"; such a loss is left out.
void FitClaims(RosValues& rental) {
  const double net = rental.Amount("netrent");
  const RentClaims entered{rental.Amount("loss"), rental.Amount("capital%1A"), rental.Amount("capital%1B")};
  RentClaims claims = ReturnYear() < 2005 ? LimitToNetRent(entered, net) : entered;
  // ROS takes allowances against other income only when some went against the rent.
  const bool usesExcess = rental.Amount("sectionrestriction") > 0 || rental.Amount("sectionnorestriction") > 0;
  // One euro moves from the losses to the allowances, so the sum stays the same. With a net rent
  // of 5000, losses of 5000 and earlier allowances of 3000, the limit leaves 5000 and 0, and this
  // makes them 4999 and 1.
  if (usesExcess && !Differs(claims.earlierAllowances, 0) && claims.losses > 0 && !Differs(claims.losses, net)) {
    claims.losses -= 1;
    claims.earlierAllowances = 1;
  }
  // Only a claim that changed is put back; an untouched one stays as it was.
  if (claims.earlierAllowances != entered.earlierAllowances) rental.Put("capital%1A", claims.earlierAllowances);
  if (claims.currentAllowances != entered.currentAllowances) rental.Put("capital%1B", claims.currentAllowances);
  if (claims.losses > 0)
    rental.Put("loss", claims.losses);
  else
    rental.Drop("loss");
}

void CheckPersonsRents(RosValues& rental, Findings& findings) {
  FitClaims(rental);
  if (rental.IsSet("expenses") && rental.Lacks("rent")) rental.Put("rent", 0);
  findings.If(ReturnYear() >= 2005 && rental.IsSet("rentaroom") && rental.IsSet("rentaroomincome"),
              "Rental.rentself({10301|10302}): If you indicate that you do not wish to claim Rent-A-Room Relief, you "
              "cannot enter an amount for Rent-A-Room Relief. ");
  findings.Need(rental.IsAnySet({"loss", "capital%1A", "capital%1B", "netrent"}) && rental.Lacks("rent"),
                "Rental.rent%1({10306|10307})");
  // Fitted claims stay within a positive net rent, so this finding is for a net rent of 0, where
  // they were not limited: a loss of 800 stays 800 and exceeds it.
  const double claimed = rental.Sum({"loss", "capital%1A", "capital%1B"});
  findings.If(ReturnYear() < 2005 && rental.IsSet("loss") && Exceeds(claimed, rental.Amount("netrent")),
              "Rental.loss%1({10350|10351}): Unused losses cannot exceed Net rental income minus Capital Allowances "
              "(prior years + 2003).");
  findings.If(Exceeds(0, rental.Amount("rentaroomincome")),
              "Rental.rentaroomincome%1({10360|10361}): Rent-a-room Income (%1) cannot be less than zero.");
}

void CheckRoomLimit(RosValues& rental, Findings& findings) {
  const int limit = ReturnYear() < 2003 ? 7619 : 7620;
  findings.If(
      Exceeds(rental.Amount("rentaroomincome"), limit),
      QString("Rental.rentself(10303): The sum of Frentaroomincomeself and rentaroomincomeself must not exceed €%1.")
          .arg(limit));
}

// Figures made from a RentalAccount get the one from LettingsOf, and those that take a person ask
// the boxes directly. Rows of the same name divide the years between them and must not overlap.
const RosAttributes kLand{
    Flag("rentaroom", LetsRoom).NeverZero().Until(2003),
    Answer("rentaroom", [](Who who) { return SumRentARoomIncomeKept(who) != 0; }).OnlyIn(2004),
    Answer("rentaroom", HasRentARoomElectedOut).From(2005),  // the question is turned round
    Euro("rentaroomincome", RoomIncome).Until(2003),
    Euro("rentaroomincome", SumRentARoomIncomeKept).From(2004),
    Euro("rent", &RentalAccount::rent),
    Euro("expenses", ExpensesUpToRent).Until(2003),
    Euro("expenses", &RentalAccount::deductions).From(2004),
    Euro("netrent", NetRent),
    Euro("repairsexpenses", &RentalAccount::repairs),
    Euro("interestexpenses", &RentalAccount::interest),
    Euro("otherexpenses", OtherExpenses),
    Euro("loss", [](Who who) { return IfPositive(SumRentalLossesClaimedCurrentYear(who)); }).Until(2004),
    Euro("loss", IfLet([](Who who) { return IfPositive(SumRentalLossesForward(who)); })).From(2005),
    Code("properties", CountProperties).BesideFrom(2004),
    Euro("noacreage", [] { return SumPropertyAcreage("BOTH"); }).BesideFrom(2004),
    Euro("reliefexpenses", &RentalAccount::designatedArea).From(2003),
    Euro("farmretscheme", &RentalAccount::farmLease).From(2005),
};

// The claw attribute ends with 2004 because LettingsOf adds the clawback to the rent from 2005 on.
const RosAttributes kCapital{
    Euro("capital%1A", IfLet(SumRentalCapitalAllowancePriorYear)),
    Euro("capital%1B", IfLet(SumRentalCapitalAllowanceCurrentYear)),
    Flag("offset", UsesExcess).NeverZero(),
    Euro("sectionrestriction", IfLet(SmallExcess)).Until(2003),
    Euro("sectionrestriction", IfLet(SumRentalExcessUsedRestricted)).From(2004),
    Euro("sectionnorestriction", IfLet(LargeExcess)).Until(2003),
    Euro("sectionnorestriction", IfLet(SumRentalExcessUsedUnrestricted)).From(2004),
    Euro("claw", Clawback).Until(2004),
    Euro("capallforward", IfLet(SumRentalCapitalAllowanceCarriedForward)).From(2003),
};

const RegisterRosSection kRental({
    .element = {"Rental", {}, {RosElement{"Land", kLand}.WorkedOutBy(LettingsOf), {"RentalCapital", kCapital}}},
    .checkPerson = CheckPersonsRents,
    .check = CheckRoomLimit,
});

}  // namespace

RentClaims LimitToNetRent(RentClaims claims, double netRent) {
  if (netRent <= 0) return claims;
  // The order of this list is the order of use. A net rent of 5000 against 3000, 2500 and 1000
  // grants 3000, 2000 and 0.
  for (double* claim : {&claims.losses, &claims.earlierAllowances, &claims.currentAllowances}) {
    *claim = std::min(*claim, netRent);
    netRent -= *claim;
  }
  return claims;
}

}  // namespace ros
