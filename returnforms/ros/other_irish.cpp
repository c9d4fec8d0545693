// Irish income that has no section of its own, and whether tax was deducted from it.

#include "facts/investments.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

/// Of what was received net it was; else the answers for ROS say, whose window has kept this one in two places.
std::optional<bool> WasMaintenanceTaxed(Who who) {
  const TROSDATA& answers = RosAnswers();
  const bool isAnswered =
      who == kSpouse.who ? answers.UIMANTAXSP || answers.MAINTDEDSP : answers.UIMANTAXSE || answers.UIOTHTAXSE;
  // Without maintenance there is no answer at all, so a tick that was left in the window doesn't
  // reach the file.
  return If(CalcMaintenanceReceivedGross(who) != 0, TickMaintenanceReceivedNetOfTax(who) || isAnswered);
}

double CovenantTax(Who who) { return SumByOwner("TAX", P_INC_REQuery, who); }
double SettlementTax(Who who) { return SumByOwner("TAX", P_INC_SEQuery, who); }
// The income that this tax is set against is without own patents, so they are left out here as
// well.
double RoyaltyTax(Who who) { return SumByOwnerFiltered("TAX", P_INDUCQuery, Not(IsOwnPatent), who); }
double OtherIncome(Who who) {
  return SumDevelopmentLandDealingProfit(who) + SumOtherEarningsGross(who) + SumOtherProfitsGross(who) +
         SumRosAdminEstateIncome(who);
}
// Must add the same four sources as OtherIncome. Otherwise the flag would tell of tax on income
// that the amount doesn't have.
double OtherTax(Who who) {
  return SumDevelopmentLandDealingTax(who) + SumRosOtherEarningsTax(who) + SumRosOtherProfitsTax(who) +
         SumRosAdminEstateTax(who);
}

/// The income, and for who has any whether tax was deducted.
RosAttributes IncomeAndAnswer(const QString& name, double (*income)(Who), double (*tax)(Who)) {
  // Has three outcomes. Tax of 50 gives true even if the income is 0, income of 1000 without tax
  // gives false, and neither gives no answer. The first of these is what lets the check find tax
  // without income. The two functions are captured by value because the figure is read after this
  // call has ended.
  const auto wasTaxed = [=](Who who) { return If(tax(who) > 0 || income(who) != 0, tax(who) > 0); };
  return {Euro(name, income), Flag(name + "taxdeduct", wasTaxed)};
}

void CheckOtherIrish(RosValues& section, Findings& findings) {
  // Untaxed has an attribute "other" as well, which would hide that the one here is lacking.
  const RosValues other = section.In("Other");
  // Maintenance isn't in the list, because its flag has a value only where there is maintenance.
  const std::pair<QString, const char*> labels[] = {{"covenant", "OtherIrish.covenant%1({10601|10602})"},
                                                    {"annuity", "OtherIrish.annuity%1({10605|10606})"},
                                                    {"exempt", "OtherIrish.exempt%1({10607|10608})"},
                                                    {"settlement", "OtherIrish.settlement%1({10609|10610})"},
                                                    {"other", "OtherIrish.other{self2(10611)|spouse2(10612)}"}};
  // The name of the flag is put together as in IncomeAndAnswer. If the two differ, the search for
  // it throws.
  for (const auto& [name, label] : labels) findings.Need(other.IsSet(name + "taxdeduct") && other.Lacks(name), label);
}

const RosAttributes kUntaxed{
    Euro("gov", SumUntaxedGovernmentStockIncome),
    Euro("bills", SumUntaxedExchequerBillIncome),
    Euro("dividends", SumUntaxedCreditUnionDividends),
    Euro("other", SumUntaxedOtherLoansInvestmentsIncome),
};

// Maintenance is written out, since its flag rests on ticks and not on an amount of tax as with
// the others.
const RosAttributes kOther =
    IncomeAndAnswer("covenant", SumCovenantIncome, CovenantTax) +
    RosAttributes{Euro("maint", CalcMaintenanceReceivedGross), Flag("mainttaxdeduct", WasMaintenanceTaxed)} +
    IncomeAndAnswer("annuity", SumLoanStockInterestAndAnnuities, SumRosAnnuityTaxDeducted) +
    IncomeAndAnswer("exempt", SumRosNonOwnPatentRoyalties, RoyaltyTax) +
    IncomeAndAnswer("settlement", SumSettlementIncome, SettlementTax) + IncomeAndAnswer("other", OtherIncome, OtherTax);

const RegisterRosSection kOtherIrish({
    .element = {"OtherIrish", {}, {{"Untaxed", kUntaxed}, {"Other", kOther}}},
    .checkPerson = CheckOtherIrish,
});

}  // namespace

}  // namespace ros
