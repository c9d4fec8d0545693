/*
 * Lays out the boxes for payments that bring relief, from maintenance and insurance to gifts,
 * college fees and service charges. The panels tie form fields to functions that give the figure
 * for one person, and the two sums at the end are such figures themselves. Where a rule or a form
 * changed, two boxes share a field in years that don't overlap, so a change of one range has to be
 * matched in the other. The service charges under a tag system come from the shared SERVICEQuery,
 * which must hold the year's rows when the boxes are filled.
 */
#include "returnforms/panels/reliefs.h"

#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/trade_boxes.h"

namespace {

/// The year's first charge decides.
bool PaysByTags() { return LookupFieldByOwner("BOTH", SERVICEQuery, "TAGSYS") == "True"; }
// The first row is read only after PaysByTags has said yes. Under any other scheme the result is
// 0, and that row's ALLOWANCE does not appear as a tag charge.
double TagSystemCharges() { return PaysByTags() ? SERVICEQuery->Rows().RowAt(0).Number("ALLOWANCE") : 0; }

// Takes a pointer to one member of the details and returns a function that fetches the person's
// details and picks that member. The four boxes on the payee thus share one lookup and differ only
// in the member they name.
BoxFigure OfCharges(QString TOtherCharges::*detail) {
  return [detail](Who who) { return GetOtherChargesDetails(who).*detail; };
}

}  // namespace

// S1 and S37 get the same sums here as in Charges and MedicalInsurance, but in the style
// BlankRaised instead of None2. A form that took this panel together with those would fill these
// fields twice.
BoxPanel OtherPayments() {
  return {.heading = "Maintenance, payments to non-residents and medical insurance",
          .boxes = {{"Maintenance paid", "MAINT_B", "MAINT_B_SP", Fmt::BlankRaised, CalcMaintenancePaidGross},
                    {"Payments to non-residents", "S1", "SP1", Fmt::BlankRaised, SumPaymentsToNonResidentsGross},
                    {"Medical insurance premiums", "S37", "S38", Fmt::BlankRaised, SumMedicalInsuranceNetPremiums}}};
}

// Up to 2002 S2 holds all charges in one total. From 2003 on it leaves out those paid under
// deduction of tax, which have S2_TAXD and SP2_TAXD to themselves.
BoxPanel Charges() {
  return {
      .heading = "Charges",
      .boxes = {{"Payments to non-residents", "S1", "SP1", Fmt::None2, SumPaymentsToNonResidentsGross},
                {"Maintenance, covenants and other charges", "S2", "SP2", Fmt::None2, CalcTotalChargesPaid, 0, 2002},
                {"All maintenance and covenants; other charges paid gross", "S2", "SP2", Fmt::None2,
                 CalcChargesPaidNotTaxDeducted, 2003},
                {"Other charges paid under deduction of tax", "S2_TAXD", "SP2_TAXD", Fmt::None2,
                 SumChargesPaidTaxDeducted, 2003},
                {"Tax was deducted", "S3", "S3SP", Fmt::Tick, TickChargesPaidNetOfTax},
                {"Kind of charge", "TH7", "TH11", Stands::Left, OfCharges(&TOtherCharges::Kind)},
                {"Paid to", "TH8", "TH12", Stands::Left, OfCharges(&TOtherCharges::Payee)},
                {"Address of the payee", "TH9", "TH13", Stands::Left, OfCharges(&TOtherCharges::Address)},
                {"Relationship of the payee", "TH10", "TH14", Stands::Left, OfCharges(&TOtherCharges::Relation)}}};
}

BoxPanel MedicalInsurance() {
  // The sum of the premiums is also the condition for the insurer: a sum of 0 counts as no, so no
  // insurer is named where nothing was paid.
  return {.heading = "Medical insurance",
          .boxes = {{"Net premiums", "S37", "S38", Fmt::None2, SumMedicalInsuranceNetPremiums},
                    OnlyIf(SumMedicalInsuranceNetPremiums,
                           {"Insurer", "S40", "S40SP", Stands::Left, GetMedicalInsurerName})}};
}

BoxPanel PermanentHealthInsurance(const QString& insurerOfClient, const QString& insurerOfSpouse) {
  // One rule writes both fields itself, since the lookup needs the flags of the page run, which a
  // figure for one person doesn't get. The names are captured by value because the rule outlives
  // this call: references to the default arguments would point to strings that are gone.
  const BoxRule nameInsurers = [=](PageRun& run) {
    run.Set(insurerOfClient, GetPermanentHealthInsurer(run.flags, "SELF"));
    run.Set(insurerOfSpouse, GetPermanentHealthInsurer(run.flags, "SPOUSE"));
  };
  return {.heading = "Permanent health insurance",
          .boxes = {{"Insurer", insurerOfClient, insurerOfSpouse, Stands::Left, nameInsurers},
                    {"Premiums", "N1", "N2", Fmt::None2, SumPermanentHealthInsurancePremiums}}};
}

BoxPanel ArtistsAndMedicalInsurance() {
  // S39 has no field for the spouse and takes the same function as S37 and S38, so a change to
  // that sum shows in all three.
  return {.heading = "Artists’ exemption and medical insurance",
          .boxes = {{"Exempt income of an artist", "S35", "S36", Fmt::None2, SumArtistsExemptIncome},
                    {"Net premiums of medical insurance", "S37", "S38", Fmt::None2, SumMedicalInsuranceNetPremiums},
                    {"These premiums together", "S39", "", Fmt::None2, SumMedicalInsuranceNetPremiums}}};
}

// From 2002 on gifts to sports bodies have their own box and are taken off the others, or they
// would count twice: of 1,000 given, 300 of it to sports, N6 shows 700 and N53 shows 300. Charges
// under a tag system start in 2002. Their box is there for everyone until 2003, and from 2004 on
// only for those who pay by tags.
BoxPanel InvestmentsAndGifts() {
  return {.heading = "Investments, fees, gifts and service charges",
          .boxes = {{"Business expansion scheme", "N31", "N32", Fmt::BlankRaised, CalcBesRelief},
                    {"Film investment", "N33", "N34", Fmt::BlankRaised, CalcFilmInvestmentRelief},
                    {"College fees", "N4", "N5", Fmt::BlankRaised, SumCollegeFeesPaid, 0, 2002},
                    {"College fees", "N4", "N5", Fmt::BlankRaised, SumCollegeFeesAllowed, 2003},
                    {"Gifts to approved bodies", "N6", "N7", Fmt::BlankRaised, SumGiftsToApprovedBodies, 0, 2001},
                    {"Gifts to approved bodies", "N6", "N7", Fmt::BlankRaised,
                     Less(SumGiftsToApprovedBodies, SumGiftsToSportsBodies), 2002},
                    {"Gifts to sports bodies", "N53", "N54", Fmt::BlankRaised, SumGiftsToSportsBodies, 2002},
                    {"Service charges of the household", "N35", "N36", Fmt::BlankRaised,
                     OfCoupleWithClient(SumServiceChargesExcludingTagSystem), 0, 2003},
                    {"Service charges", "N35", "", Fmt::BlankRaised, SumServiceChargesExcludingTagSystem, 2004},
                    {"Service charges under a tag system", "N56", "N57", Fmt::BlankRaised,
                     OfCoupleWithClient(TagSystemCharges), 2002, 2003},
                    OnlyIf(PaysByTags, {"Service charges under a tag system", "N56", "", Fmt::BlankRaised,
                                        TagSystemCharges, 2004})}};
}

// Up to 2003 the claim is a question with a field for yes and one for no; from 2004 on only the
// first field of each pair remains, as a tick. N59 and N61 are kept blank as long as the older
// form has them.
BoxPanel Sportspersons() {
  return {.heading = "Relief for sportspersons who retire",
          .boxes = {{"Permanently retired", "N58", "N60", Fmt::TickIf, HasSportspersonPermanentCessation},
                    Until(2003, Blanks("N59 N61")),
                    {"Date of retirement", "N62", "N63", Stands::Centre, GetSportspersonCessationDate},
                    {"Relief is claimed", "N64/N65", "N66/N67", Fmt::YesNoIf, HasSportspersonReliefClaim, 0, 2003},
                    {"Relief is claimed", "N64", "N66", Fmt::TickIf, HasSportspersonReliefClaim, 2004},
                    {"Amount claimed", "N68", "N69", Fmt::BlankRaised, SumSportspersonReliefClaimed}}};
}

double SumEmployedCarerAllowances(Who who) {
  // Adding the relative's allowances for the client alone counts them once for the couple. With
  // 1,000 for the client, 500 for a relative and nothing for the spouse, the client gets 1,500 and
  // the spouse 0.
  return SumHouseKeeperAllowances(who) + (who == "SELF" ? SumHouseKeeperAllowances("RELATIVE") : 0);
}

double SumCollegeFeesAllowed(Who who) {
  // The ROS return calls SumCollegeFeesCapped with the same year and limits, so a change to the
  // arguments here has to be made there too if both returns are to agree. ReturnParam must be
  // filled before.
  return SumCollegeFeesCapped(ReturnParam.TheClientYear(), ReturnParam.AllSched, who);
}
