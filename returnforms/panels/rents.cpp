#include "returnforms/panels/rents.h"

#include "returnforms/core/rental_boxes.h"

namespace {

/// No more than this of restricted allowances goes against other income in a year.
constexpr double kRestrictedLimit = 31750;

double UsedBelowLimit(Who who) { return SumRentalExcessUsed(who) < kRestrictedLimit ? SumRentalExcessUsed(who) : 0; }

bool LetsRoom(Who who) { return CountByOwnerFiltered(PROPERTYQuery, who, "RENTROOM = TRUE") > 0; }

bool UsesExcessAllowances(Who who) {
  return SumRentalExcessUsedRestricted(who) > 0 || SumRentalExcessUsedUnrestricted(who) > 0;
}

}  // namespace

BoxPanel Rents() {
  const BoxFigure otherExpenses = Plus(SumRentalRentRatesInsuranceAndExpenses, SumRentalOtherExpenses);
  const Box repairs{"Repairs", "TH15", "TH16", Fmt::None2, SumRentalRepairs};
  const Box interest{"Interest", "TH17", "TH18", Fmt::None2, SumRentalInterest};
  const Box designated{"Relief for premises in designated areas", "TH23", "TH24", Fmt::None2,
                       SumRentalDesignatedAreaAllowance};
  return {.heading = "Rental income from property in the State",
          .boxes = {
              {"Number of properties let", "TH11", "TH12", Fmt::None2, CountRentalProperties},
              {"Land let, in statute acres", "TH11_A", "TH12_A", Fmt::None2, SumLetLandArea, 2003},
              {"Gross rents", "TH13", "TH14", Fmt::None2, SumRentalGrossRents},
              Until(2001, repairs),
              Until(2001, interest),
              {"Other expenses", "TH19", "TH20", Fmt::None2, otherExpenses, 0, 2001},
              {"Total expenses", "TH21", "TH22", Fmt::None2, Plus(otherExpenses, SumRentalRepairs, SumRentalInterest),
               0, 2001},
              Until(2001, designated),
              From(2003, repairs),
              From(2003, interest),
              From(2003, designated),
              {"Other deductions", "TH19", "TH20", Fmt::None2,
               Less(CalcRentalDeductions, SumRentalRepairs, SumRentalInterest, SumRentalDesignatedAreaAllowance), 2003},
              {"Total deductions", "TH102", "TH103", Fmt::None2, CalcRentalDeductions, 2002},
              {"Net rental profit", "TH27", "TH28", Fmt::None2, CalcRentalNetProfit},
              {"Rent-a-room relief is claimed", "TH37", "", Fmt::TickIf, SumRentARoomIncome, 0, 2001},
              OnlyIn(2002, RentARoomClaim()),
              From(2003, Blanks("TH37 TH37SP")),
              {"Rent-a-room income", "TH38", "", Fmt::None2, SumRentARoomIncome, 0, 2001},
              {"Rent-a-room income", "TH38", "TH38SP", Fmt::None2, SumRentARoomIncome, 2002}}};
}

Box RentARoomClaim() { return {"Rent-a-room relief is claimed", "TH37", "TH37SP", Fmt::TickIf, LetsRoom}; }

BoxPanel RentalAllowancesAndLosses() {
  const BoxFigure earlier = ChangingIn(2003, SumRentalExcessAllowancePriorYear, SumRentalCapitalAllowancePriorYear);
  const BoxFigure current = ChangingIn(2003, SumRentalExcessAllowanceCurrentYear, SumRentalCapitalAllowanceCurrentYear);
  return {
      .heading = "Capital allowances and losses of rental property",
      .boxes = {{"Capital allowances of earlier years", "TH33", "TH34", Fmt::None2, earlier},
                {"Capital allowances of the year", "TH36", "TH35", Fmt::None2, current},
                {"Total capital allowances", "TH25", "TH26", Fmt::None2, TotalOf{{earlier, current}}},
                {"Excess allowances are set against other income", "AgainstOtherIncomeS/NotAgainstOtherIncomeS",
                 "AgainstOtherIncomeSp/NotAgainstOtherIncomeSp", Fmt::YesNoIf,
                 ChangingIn(2003, HasRentalExcessAllowanceUsed, SumRentalExcessUsed)},
                {"Restricted excess allowances used", "TH108", "TH109", Fmt::None2,
                 ChangingIn(2003, SumPropertyExcessUsedRestricted, UsedBelowLimit), 2002},
                {"Unrestricted excess allowances used", "TH110", "TH111", Fmt::None2,
                 ChangingIn(2003, SumPropertyExcessUsedUnrestricted, Less(SumRentalExcessUsed, UsedBelowLimit)), 2002},
                {"Losses claimed in the year", "TH39", "TH40", Fmt::None2, SumRentalLossesClaimedCurrentYear}}};
}

BoxPanel RentalAllowancesInWholeEuro() {
  return {.heading = "Capital allowances and losses of rental property",
          .boxes = {
              {"Capital allowances of earlier years", "TH33", "TH34", Fmt::Blank3, SumRentalCapitalAllowancePriorYear},
              {"Capital allowances of the year", "TH36", "TH35", Fmt::Blank3, SumRentalCapitalAllowanceCurrentYear},
              {"Total capital allowances", "TH25", "TH26", Fmt::Blank3,
               TotalOf{{SumRentalCapitalAllowancePriorYear, SumRentalCapitalAllowanceCurrentYear}}},
              {"Losses claimed in the year", "TH39", "TH40", Fmt::Blank3, SumRentalLossesClaimedCurrentYear, 0, 2004},
              {"Losses of earlier years", "TH39", "TH40", Fmt::Blank3, SumRentalLossesForward, 2005},
              {"Excess allowances set against other income", "AgainstOtherIncomeS", "AgainstOtherIncomeSp", Fmt::TickIf,
               UsesExcessAllowances},
              {"Excess allowances not set against other income", "NotAgainstOtherIncomeS", "NotAgainstOtherIncomeSp",
               Fmt::TickIf},
              {"Restricted excess allowances used", "TH108", "TH109", Fmt::Blank3, SumRentalExcessUsedRestricted},
              {"Unrestricted excess allowances used", "TH110", "TH111", Fmt::Blank3, SumRentalExcessUsedUnrestricted}}};
}
