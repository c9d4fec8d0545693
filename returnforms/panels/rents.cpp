/*
 * Lays out the boxes for rents and for the capital allowances and losses of let property. The
 * rents come mostly from one account for each person, from which OfAccount picks an amount;
 * allowances and losses come from the year's summary or, in older years, from the rows of the
 * properties. Claimed makes that choice for the older panel, while the panel in whole euro reads
 * the summary alone. The totals are built from the same figures as the boxes beside them, so a
 * change to a part has to reach its total as well.
 */
#include "returnforms/panels/rents.h"

#include "facts/limits.h"
#include "returnforms/core/rental_boxes.h"

namespace {

// The whole amount is restricted or none of it is. Were the limit 100, then 99.99 used would come
// back in full and 100 would give 0. The box for unrestricted allowances subtracts this result
// from the total, so an amount stands in one of the two boxes and not in both.
double UsedBelowLimit(Who who) {
  return SumRentalExcessUsed(who) < kRestrictedAllowancesLimitOfSummary ? SumRentalExcessUsed(who) : 0;
}

// Returns a function, so the account is read when a box asks for its figure and not when the panel
// is put together.
BoxFigure OfAccount(double RentalAccount::*amount) {
  return [amount](Who who) { return RentalAccountOf(who).*amount; };
}

/// Up to 2002 the claims may still stand in the properties' rows; they count while the summary has none.
BoxFigure Claimed(const BoxFigure& inSummary, const BoxFigure& inProperties) {
  // The two sources replace each other and are not added, or claims entered in both places would
  // count twice. From 2003 on the rows of the properties no longer count, even if the summary is
  // empty.
  return ChangingIn(2003, Either(HasRentalClaimsInSummary, inSummary, inProperties), inSummary);
}

bool UsesExcessAllowances(Who who) {
  // One positive amount of either kind is enough for the tick.
  return SumRentalExcessUsedRestricted(who) > 0 || SumRentalExcessUsedUnrestricted(who) > 0;
}

}  // namespace

BoxPanel Rents() {
  // Shown alone in TH19 and added to repairs and interest in TH21, both up to 2001.
  const BoxFigure otherExpenses = Plus(SumRentalRentRatesInsuranceAndExpenses, SumRentalOtherExpenses);
  const BoxFigure deductions = OfAccount(&RentalAccount::deductions), ofRepairs = OfAccount(&RentalAccount::repairs),
                  ofInterest = OfAccount(&RentalAccount::interest),
                  ofDesignated = OfAccount(&RentalAccount::designatedArea);
  // These three boxes are made once and placed twice, since their order changes: up to 2001 they
  // stand around the other expenses and the total, from 2003 on they come before the other
  // deductions. For 2002 none of them appears, only the total deductions.
  const Box repairs{"Repairs", "TH15", "TH16", Fmt::None2, ofRepairs};
  const Box interest{"Interest", "TH17", "TH18", Fmt::None2, ofInterest};
  const Box designated{"Relief for premises in designated areas", "TH23", "TH24", Fmt::None2, ofDesignated};
  // From 2003 on TH19 is what the three named deductions leave of the total, so the four boxes add
  // up to TH102: of 5,000 with 1,000 for repairs, 2,500 interest and no designated area, 1,500 is
  // left. The net profit has the clawback added: 3,000 and 200 give 3,200.
  return {.heading = "Rental income from property in the State",
          .boxes = {{"Number of properties let", "TH11", "TH12", Fmt::None2, CountPropertiesOfRentalAccount},
                    {"Land let, in statute acres", "TH11_A", "TH12_A", Fmt::None2, SumLetLandArea, 2003},
                    {"Gross rents", "TH13", "TH14", Fmt::None2, OfAccount(&RentalAccount::rent)},
                    Until(2001, repairs),
                    Until(2001, interest),
                    {"Other expenses", "TH19", "TH20", Fmt::None2, otherExpenses, 0, 2001},
                    {"Total expenses", "TH21", "TH22", Fmt::None2, Plus(otherExpenses, ofRepairs, ofInterest), 0, 2001},
                    Until(2001, designated),
                    From(2003, repairs),
                    From(2003, interest),
                    From(2003, designated),
                    {"Other deductions", "TH19", "TH20", Fmt::None2,
                     Less(deductions, ofRepairs, ofInterest, ofDesignated), 2003},
                    {"Total deductions", "TH102", "TH103", Fmt::None2, deductions, 2002},
                    {"Net rental profit", "TH27", "TH28", Fmt::None2,
                     Plus(OfAccount(&RentalAccount::net), OfAccount(&RentalAccount::clawback))},
                    {"Rent-a-room relief is claimed", "TH37", "", Fmt::TickIf, SumRentARoomIncome, 0, 2001},
                    OnlyIn(2002, RentARoomClaim()),
                    From(2003, Blanks("TH37 TH37SP")),
                    {"Rent-a-room income", "TH38", "", Fmt::None2, SumRentARoomIncome, 0, 2001},
                    {"Rent-a-room income", "TH38", "TH38SP", Fmt::None2,
                     ChangingIn(2004, SumRentARoomIncome, SumRentARoomIncomeKept), 2002}}};
}

Box RentARoomClaim() {
  // From 2004 on the income that is kept decides instead of LetsRoom, and a sum above 0 sets the
  // tick. Rents takes this box for 2002 alone, so the change matters only where the box is used by
  // itself.
  return {"Rent-a-room relief is claimed", "TH37", "TH37SP", Fmt::TickIf,
          ChangingIn(2004, LetsRoom, SumRentARoomIncomeKept)};
}

BoxPanel RentalAllowancesAndLosses() {
  // Both figures go through Claimed before they are added in TH25, so the total follows its parts
  // to the same source.
  const BoxFigure earlier = Claimed(SumRentalCapitalAllowancePriorYear, SumRentalExcessAllowancePriorYear);
  const BoxFigure current = Claimed(SumRentalCapitalAllowanceCurrentYear, SumRentalExcessAllowanceCurrentYear);
  // The allowances of the year have TH36 as the first field and TH35 as the second, against the
  // rising order of the other pairs; the panel in whole euro has them the same way. The split into
  // restricted and unrestricted starts in 2002, so for that one year it may still come from the
  // properties.
  return {.heading = "Capital allowances and losses of rental property",
          .boxes = {{"Capital allowances of earlier years", "TH33", "TH34", Fmt::None2, earlier},
                    {"Capital allowances of the year", "TH36", "TH35", Fmt::None2, current},
                    {"Total capital allowances", "TH25", "TH26", Fmt::None2, TotalOf{{earlier, current}}},
                    {"Excess allowances are set against other income", "AgainstOtherIncomeS/NotAgainstOtherIncomeS",
                     "AgainstOtherIncomeSp/NotAgainstOtherIncomeSp", Fmt::YesNoIf,
                     Claimed(SumRentalExcessUsed, HasRentalExcessAllowanceUsed)},
                    {"Restricted excess allowances used", "TH108", "TH109", Fmt::None2,
                     Claimed(UsedBelowLimit, SumPropertyExcessUsedRestricted), 2002},
                    {"Unrestricted excess allowances used", "TH110", "TH111", Fmt::None2,
                     Claimed(Less(SumRentalExcessUsed, UsedBelowLimit), SumPropertyExcessUsedUnrestricted), 2002},
                    {"Losses claimed in the year", "TH39", "TH40", Fmt::None2,
                     Claimed(SumRentalLossesClaimedCurrentYear, SumPropertyLossesClaimed)}}};
}

BoxPanel RentalAllowancesInWholeEuro() {
  // TH39 and TH40 change their meaning: up to 2004 they hold the losses claimed in the year, from
  // 2005 on those brought forward. The box for allowances not set against other income has no
  // figure, so no answer is worked out for it.
  return {
      .heading = "Capital allowances and losses of rental property",
      .boxes = {
          {"Capital allowances of earlier years", "TH33", "TH34", Fmt::BlankRaised, SumRentalCapitalAllowancePriorYear},
          {"Capital allowances of the year", "TH36", "TH35", Fmt::BlankRaised, SumRentalCapitalAllowanceCurrentYear},
          {"Total capital allowances", "TH25", "TH26", Fmt::BlankRaised,
           TotalOf{{SumRentalCapitalAllowancePriorYear, SumRentalCapitalAllowanceCurrentYear}}},
          {"Losses claimed in the year", "TH39", "TH40", Fmt::BlankRaised, SumRentalLossesClaimedCurrentYear, 0, 2004},
          {"Losses of earlier years", "TH39", "TH40", Fmt::BlankRaised, SumRentalLossesForward, 2005},
          {"Excess allowances set against other income", "AgainstOtherIncomeS", "AgainstOtherIncomeSp", Fmt::TickIf,
           UsesExcessAllowances},
          {"Excess allowances not set against other income", "NotAgainstOtherIncomeS", "NotAgainstOtherIncomeSp",
           Fmt::TickIf},
          {"Restricted excess allowances used", "TH108", "TH109", Fmt::BlankRaised, SumRentalExcessUsedRestricted},
          {"Unrestricted excess allowances used", "TH110", "TH111", Fmt::BlankRaised,
           SumRentalExcessUsedUnrestricted}}};
}
