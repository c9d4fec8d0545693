// What the couple pays by obligation, medical insurance, and the relief for sportspersons who retire.

#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

/// A deed that the couple made together counts for neither.
RosFigure Deeds(const QString& relation) {
  // The relation is captured by value, because the figure is called long after Deeds has returned.
  return [relation](Who who) {
    const QString filter = "RELAT = '" + relation + "' and SELF <> 'Joint'";
    return IfPositive(SumByOwnerFiltered("AMOUNT", P_COVEQuery, filter, who));
  };
}

// One text serves the couple, with self's payee before the spouse's.
QString Payees() {
  const auto payee = [](Who who) { return LookupFieldByOwner(who, P_OTH_OUQuery, "PAIDTO"); };
  return JoinFilled({payee(kSelf.who), payee(kSpouse.who)}, ", ");
}

// This sum is written as the payment and also decides whether Insurer gives a code, so the two
// rest on the same figure: net premiums of 300 and 200 give 500.
double Premiums() { return SumMedicalInsuranceNetPremiums(kSelf.who) + SumMedicalInsuranceNetPremiums(kSpouse.who); }
std::optional<int> Insurer() {
  // Without a positive sum there is no code, and the query for it isn't asked at all.
  if (Premiums() <= 0) return {};
  return InsurerOrBupa(GetRosInsurerCodeFromQuery(), RosFileLabel() + "_ChargesDeductions");
}

// The first claim comes from a typed answer and the payment from a calculated figure, so one can
// be set without the other. It is registered as the check of the couple, so its text names no
// person.
void CheckCharges(RosValues& charges, Findings& findings) {
  findings.If(charges.IsSet("maintfirstclaim") && !charges.IsSet("maintpay"),
              "Exempt(10903): Maintainance first claim set, but no value for either of amount of maintenance payment");
}

const std::vector<RosElement> kElements{
    {"MaintPayments",
     {
         Euro("maintpay", CalcMaintenancePaidGross),
         Flag("mainttaxdeducted", IsMaintenancePaidNetOfTax),
         Flag("maintfirstclaim", [] { return RosAnswers().FIRSTMAINT; }),
     }},
    {"DeedCovenant",
     {Euro("deedincap", Deeds("Incapacitated Person")), Euro("deedelderly", Deeds("Persons Aged 65 or Over"))}},
    {"Annuity",
     {Text("annuitypaytype", Payees), Euro("annuitypay", SumOtherOutgoingsGross), Flag("annuityfirstclaim")}},
    {"RentsPayable", {Euro("rentpay", SumPaymentsToNonResidentsGross)}},
    {"TaxRelief", {Code("insurer", Insurer), Euro("payment", Premiums)}},
    {"RetirementRelief",
     {
         Flag("isSportperson", HasSportspersonPermanentCessation),
         Text("retreliefdate", GetSportspersonCessationDate),
         Euro("retreliefamount", SumSportspersonReliefClaimed),
     }},
};

// kElements must stay above this object: the constants of one file are constructed from top to
// bottom, and the registration takes the list as it is at that moment.
const RegisterRosSection kCharges({.element = {"ChargesDeductions", {}, kElements}, .check = CheckCharges});

}  // namespace

}  // namespace ros
