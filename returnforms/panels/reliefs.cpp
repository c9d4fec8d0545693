#include "returnforms/panels/reliefs.h"

#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/trade_boxes.h"

namespace {

QString Occupation(Who who) {
  return CountNonPrsaRetirementAnnuities(who) < 2 ? GetRetirementAnnuityOccupation(who) : "Retirement Annuities";
}

QString BirthOfAnnuityHolder(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  if (who == "SELF") return DateToText(status.CL_DOB);
  return QStringList{"Separated", "Widowed", "Divorced", "Single"}.contains(status.STAT) ? ""
                                                                                         : DateToText(status.SP_DOB);
}

double CollegeFees(Who who) { return SumCollegeFeesCapped(ReturnParam.TheClientYear(), ReturnParam.AllSched, who); }

/// The year's first charge decides.
bool PaysByTags() { return LookupFieldByOwner("BOTH", SERVICEQuery, "TAGSYS") == "True"; }
double TagSystemCharges() { return PaysByTags() ? SERVICEQuery->Rows().RowAt(0).Number("ALLOWANCE") : 0; }

}  // namespace

BoxPanel OtherPayments() {
  return {.heading = "Maintenance, payments to non-residents and medical insurance",
          .boxes = {{"Maintenance paid", "MAINT_B", "MAINT_B_SP", Fmt::Blank3, CalcMaintenancePaidGross},
                    {"Payments to non-residents", "S1", "SP1", Fmt::Blank3, SumPaymentsToNonResidentsGross},
                    {"Medical insurance premiums", "S37", "S38", Fmt::Blank3, SumMedicalInsuranceNetPremiums}}};
}

BoxPanel RetirementAnnuities() {
  const auto paid = SumRetirementAnnuityPremiumsPaid, paidLater = SumRetirementAnnuityReliefNextYear,
             unused = SumRetirementAnnuityReliefBalance;
  return {.heading = "Retirement annuities",
          .boxes = {{"Occupation", "S5", "S5SP", Stands::Left, Occupation, 2002},
                    {"Premiums paid in the year", "S6", "S7", Fmt::Blank3, paid},
                    {"Paid after the year and claimed in it", "S8", "S9", Fmt::Blank3, paidLater},
                    {"Unused relief of earlier years", "S10", "S11", Fmt::Blank3, unused},
                    {"Single premium", "S12", "", Fmt::Tick, TickSinglePremiumRetirementAnnuity, 0, 2001},
                    {"Single premium", "S12", "S12S", Fmt::Tick, TickSinglePremiumRetirementAnnuity, 2002},
                    {"Relief is claimed for a single premium", "S13", "", Fmt::Tick,
                     TickSinglePremiumRetirementAnnuityS13, 0, 2003},
                    {"Unused relief comes from a single premium", "S14", "", Fmt::Tick, TickSinglePremiumReliefBalance,
                     0, 2003},
                    {"Relief claimed", "S15", "S16", Fmt::Blank1, SumRetirementAnnuityReliefClaimed, 0, 2002},
                    OnlyIn(2003, {"Relief claimed", "S15", "S16", Fmt::Blank1,
                                  Least(Plus(paid, paidLater, unused), GetRetirementAnnuityReliefMaximum)}),
                    {"Relief claimed", "S15", "S16", Fmt::Blank1,
                     Least(SumRaised(paid, paidLater, unused), GetRetirementAnnuityReliefMaximum), 2004},
                    OnlyIf(HasRetirementAnnuityHolderBornBefore1972,
                           {"Date of birth, where one was born before 6 April 1972", "S17", "S18", Stands::Centre,
                            BirthOfAnnuityHolder, 0, 2003})}};
}

BoxPanel HomeLoan() {
  const BoxFigure count = ChangingIn(2003, CountHomeLoans, CountHomeLoansWithoutTrs), hasOne = IsOne(count);
  const BoxFigure lender = ChangingIn(2003, GetHomeLoanLenderName, GetHomeLoanLenderNameWithoutTrs);
  return {.heading = "Home loan",
          .boxes = {OnlyIf(count, {"Lender", "S19", "S19SP", Stands::Left, Either(hasOne, lender, Always("Various"))}),
                    OnlyIf(hasOne, {"Account number", "S20", "S20SP", Stands::Centre,
                                    ChangingIn(2003, GetHomeLoanAccountNumber, GetHomeLoanAccountNumberWithoutTrs)}),
                    OnlyIf(hasOne, {"Date of the loan", "S21", "S21SP", Stands::Centre,
                                    ChangingIn(2003, GetHomeLoanDate, GetHomeLoanDateWithoutTrs)}),
                    OnlyIf(hasOne, {"First-time buyer", "S22/S23", "S22SP/S23SP", Fmt::YesNoIf,
                                    ChangingIn(2003, IsFirstTimeBuyer, IsFirstTimeBuyerWithoutTrs)}),
                    OnlyIf(hasOne, {"Preferential loan", "S41/S42", "S41SP/S42SP", Fmt::YesNoIf,
                                    ChangingIn(2003, HasPreferentialLoan, HasPreferentialLoanWithoutTrs), 0, 2003}),
                    {"Interest paid", "S24", "S25", Fmt::Blank3, SumHomeLoanInterest, 0, 2002},
                    {"Interest paid without relief at source", "S24", "S25", Fmt::Blank3, SumHomeLoanInterestWithoutTrs,
                     2003},
                    OnlyIn(2003, {"Interest paid with relief at source", "S24_TRS", "S25_TRS", Fmt::Blank3,
                                  SumHomeLoanInterestWithTrs})}};
}

BoxPanel ArtistsAndMedicalInsurance() {
  return {.heading = "Artists’ exemption and medical insurance",
          .boxes = {{"Exempt income of an artist", "S35", "S36", Fmt::None2, SumArtistsExemptIncome},
                    {"Net premiums of medical insurance", "S37", "S38", Fmt::None2, SumMedicalInsuranceNetPremiums},
                    {"These premiums together", "S39", "", Fmt::None2, SumMedicalInsuranceNetPremiums}}};
}

BoxPanel InvestmentsAndGifts() {
  return {.heading = "Investments, fees, gifts and service charges",
          .boxes = {{"Business expansion scheme", "N31", "N32", Fmt::Blank3, CalcBesRelief},
                    {"Film investment", "N33", "N34", Fmt::Blank3, CalcFilmInvestmentRelief},
                    {"College fees", "N4", "N5", Fmt::Blank3, SumCollegeFeesPaid, 0, 2002},
                    {"College fees", "N4", "N5", Fmt::Blank3, CollegeFees, 2003},
                    {"Gifts to approved bodies", "N6", "N7", Fmt::Blank3, SumGiftsToApprovedBodies, 0, 2001},
                    {"Gifts to approved bodies", "N6", "N7", Fmt::Blank3,
                     Less(SumGiftsToApprovedBodies, SumGiftsToSportsBodies), 2002},
                    {"Gifts to sports bodies", "N53", "N54", Fmt::Blank3, SumGiftsToSportsBodies, 2002},
                    {"Service charges of the household", "N35", "N36", Fmt::Blank3,
                     OfCoupleWithClient(SumServiceChargesExcludingTagSystem), 0, 2003},
                    {"Service charges", "N35", "", Fmt::Blank3, SumServiceChargesExcludingTagSystem, 2004},
                    {"Service charges under a tag system", "N56", "N57", Fmt::Blank3,
                     OfCoupleWithClient(TagSystemCharges), 2002, 2003},
                    OnlyIf(PaysByTags,
                           {"Service charges under a tag system", "N56", "", Fmt::Blank3, TagSystemCharges, 2004})}};
}

BoxPanel Sportspersons() {
  return {.heading = "Relief for sportspersons who retire",
          .boxes = {{"Permanently retired", "N58", "N60", Fmt::TickIf, HasSportspersonPermanentCessation},
                    Until(2003, Blanks("N59 N61")),
                    {"Date of retirement", "N62", "N63", Stands::Centre, GetSportspersonCessationDate},
                    {"Relief is claimed", "N64/N65", "N66/N67", Fmt::YesNoIf, HasSportspersonReliefClaim, 0, 2003},
                    {"Relief is claimed", "N64", "N66", Fmt::TickIf, HasSportspersonReliefClaim, 2004},
                    {"Amount claimed", "N68", "N69", Fmt::Blank3, SumSportspersonReliefClaimed}}};
}

double SumEmployedCarerAllowances(Who who) {
  return SumHouseKeeperAllowances(who) + (who == "SELF" ? SumHouseKeeperAllowances("RELATIVE") : 0);
}

double CalcDependentRelativeCredit() { return SumDependentRelativeAllowances() * ReturnParam.LiaPara.STAND_RATE; }
