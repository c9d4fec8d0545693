// Which elements stand in the section on allowances.

#include "returnforms/ros/frame/section.h"

namespace ros {

namespace {

// The element is named without its section, which is put in front here. One that is renamed in
// Allowances must be renamed in the list below too, or its flag no longer finds it.
RosAttribute Says(const char* name, const QString& element) { return Flag(name, Has({"Allowances/" + element})); }

// MedicalInsurance has a different place up to 2002 and from 2004, and in 2003 neither row
// applies. From 2005 SharePurchase and SeaAllowance come on top of Share and Sea, so one element
// then sets two flags. From 2004 furtherexplain depends on whether ALLOW holds more than blanks,
// the same field that details takes its text from.
const RosAttributes kAnswers{
    Says("MedicalInsurance", "MedInsurance").From(2004),
    Says("paye", "PayeAllowance"),
    Says("MedicalInsurance", "MedInsurance").Until(2002),
    Says("Home", "HomeLoans"),
    Says("Retirement", "RetirementAnnuityRelief"),
    Says("MedicalExp", "MedicalExpenses"),
    Says("HealthInsurance", "HealthInsurance"),
    Says("BESFilm", "BESFilmRelief"),
    Says("Relative", "RelativeAllowance"),
    Says("Rent", "RentAllowance"),
    Says("Carers", "HomeAllowance"),
    Says("Blind", "BlindAllowance"),
    Says("Job", "JobAssistance"),
    Says("Service", "ServiceCharges"),
    Says("Sea", "SeaAllowance"),
    Says("Gift", "GiftsDonations"),
    Says("IncapPeronsAllow", "IncapacitatedPersonAllow"),
    Says("IncapChildAllow", "IncapacitatedChildAllow"),
    Says("Share", "SharePurchase"),
    Says("Tuition", "TuitionFees"),
    Says("Owner", "OccupierRelief"),
    Says("TradeUnionSub", "TradeUnion"),
    Says("Loan", "LoanInterest"),
    Says("OneParentAllow", "OneParent"),
    Says("SharePurchase", "SharePurchase").From(2005),
    Says("SeaAllowance", "SeaAllowance").From(2005),
    Flag("furtherexplain").OnlyIn(2003),
    Flag("furtherexplain", [] { return !ReturnParam.MarStat.ALLOW.trimmed().isEmpty(); }).From(2004),
    Text("details", FromStatus(&TMarStatRec::ALLOW)).From(2004),
};

const RegisterRosSection kIndex({.element = {"AllowancesInterim/AllowSections", kAnswers}, .isIndex = true});

}  // namespace

}  // namespace ros
