/*
 * Lays out the boxes for retirement annuities, PRSAs and pension contributions. A box names its
 * fields for the client and the spouse, a style, the function that gives the figure for one
 * person, and at the end the first and last year in which it applies. The helpers at the top give
 * figures that need a choice or a sum of their own. The panels hold these functions and not
 * amounts, so the person and the year's data come in when a box asks for its figure. Rules that
 * change with the year stand as several boxes on the same fields, in years that don't overlap.
 */
#include "returnforms/panels/pensions.h"

#include "common/numbers.h"
#include "returnforms/core/pension_boxes.h"

namespace {

// One box can't name several occupations, so from two annuities on it shows the general words:
// with one the stored occupation appears, with two or more "Retirement Annuities". PRSAs are not
// counted.
QString Occupation(Who who) {
  return CountNonPrsaRetirementAnnuities(who) < 2 ? GetRetirementAnnuityOccupation(who) : "Retirement Annuities";
}

// Without a present spouse the second date stays blank, whatever SP_DOB still holds. The status is
// compared as a whole word with its capitals, so a new spelling of a status in the data must be
// added to this list.
QString BirthOfAnnuityHolder(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  if (who == "SELF") return DateToText(status.CL_DOB);
  return QStringList{"Separated", "Widowed", "Divorced", "Single"}.contains(status.STAT) ? ""
                                                                                         : DateToText(status.SP_DOB);
}

// A single row in COMP_PAR is enough to count as computed; what the row says is not looked at.
bool IsComputed() { return ReturnParam.TheClientYear().Open("COMP_PAR")->RecordCount() > 0; }

/// Blank until the tax is computed: "None" would give the relief up.
Box ReliefClaimed(const BoxFigure& relief) {
  // The callers differ only in the figure, so S15 and S16 keep one caption, style and condition
  // under all three rules of RetirementAnnuities.
  return OnlyIf(IsComputed, {"Relief claimed", "S15", "S16", Fmt::BlankCut, relief});
}

// Cut before TotalPrsa adds it, so that the total agrees with the employer's own box, which takes
// this same function. With 100.80 from the employer, 100 goes into both.
double EmployersPrsa(Who who) { return CutToWhole(SumPensionEmployerPrsaContributions(who)); }
double TotalPrsa(Who who) {
  // These are the three amounts of the boxes PRIOR, F12 and S78. An amount added to that panel
  // must be added here too, or the total no longer matches its parts.
  constexpr auto kOwn = SumRaised(SumPrsaUnusedReliefBalance, SumPrsaContributions, SumPrsaReliefNextYear);
  return EmployersPrsa(who) + kOwn(who);
}

}  // namespace

BoxPanel RetirementAnnuities() {
  // One auto for three names compiles only while all three sums have the same type; a sum with
  // another signature needs a declaration of its own.
  const auto paid = SumRetirementAnnuityPremiumsPaid, paidLater = SumRetirementAnnuityReliefNextYear,
             unused = SumRetirementAnnuityReliefBalance;
  return {
      .heading = "Retirement annuities",
      .boxes = {
          {"Occupation", "S5", "S5SP", Stands::Left, Occupation, 2002},
          {"Premiums paid in the year", "S6", "S7", Fmt::BlankRaised, paid},
          {"Paid after the year and claimed in it", "S8", "S9", Fmt::BlankRaised, paidLater},
          {"Unused relief of earlier years", "S10", "S11", Fmt::BlankRaised, unused},
          {"Single premium", "S12", "", Fmt::Tick, TickSinglePremiumRetirementAnnuity, 0, 2001},
          {"Single premium", "S12", "S12S", Fmt::Tick, TickSinglePremiumRetirementAnnuity, 2002},
          {"Relief is claimed for a single premium", "S13", "", Fmt::Tick, TickSinglePremiumRetirementAnnuityS13, 0,
           2003},
          {"Unused relief comes from a single premium", "S14", "", Fmt::Tick, TickSinglePremiumReliefBalance, 0, 2003},
          Until(2002, ReliefClaimed(SumRetirementAnnuityReliefClaimed)),
          OnlyIn(2003, ReliefClaimed(Least(SumRetirementAnnuityToRelieve, GetRetirementAnnuityReliefAllowed))),
          From(2004, ReliefClaimed(CalcAnnuityReliefInWholeEuro)),
          OnlyIf(HasRetirementAnnuityHolderBornBefore1972,
                 {"Date of birth, where one was born before 6 April 1972", "S17", "S18", Stands::Centre,
                  BirthOfAnnuityHolder, 0, 2003})}};
}

// The limit is tested against the exact amount and not against the raised premiums, so raising to
// whole euro can't by itself bring in the limit. With 1,200 to relieve and a limit of 1,000 the
// result is 1,000; with 900 to relieve it is the raised premiums.
double CalcAnnuityReliefInWholeEuro(Who who) {
  constexpr auto kPremiums = SumRaised(SumRetirementAnnuityPremiumsPaid, SumRetirementAnnuityReliefNextYear,
                                       SumRetirementAnnuityReliefBalance);
  const double limit = GetRetirementAnnuityReliefAllowed(who);
  // Rounding the difference drops the tiny remainders of binary fractions: 0.1 + 0.2 - 0.3 comes
  // out just above 0 and would otherwise choose the limit.
  return RoundToCents(SumRetirementAnnuityToRelieve(who) - limit) > 0 ? limit : kPremiums(who);
}

// The sum paid by the person serves twice: as the condition of the tick in S50 and as the amount
// in S54. Names joined by a slash are the two fields of one yes-or-no question.
BoxPanel Prsas() {
  return {.heading = "Personal Retirement Savings Accounts",
          .boxes = {{"Contributes to a PRSA", "S50", "S52", Fmt::TickIf, SumPrsaPaidByPerson},
                    Blanks("S51 S53"),
                    {"Premiums paid", "S54", "S55", Fmt::None2, SumPrsaPaidByPerson},
                    {"Provider", "S56", "S57", Stands::Left, GetPrsaContributionProvider},
                    {"Certificate PRSA 1", "S58", "S59", Fmt::Tick, TickPrsa1},
                    {"Certificate PRSA 1 (Net Pay)", "S60", "S61", Fmt::Tick, TickPrsa1NetPay},
                    {"Certificate PRSA 2 AVC (Net Pay)", "S62", "S63", Fmt::Tick, TickPrsa2AvcNetPay},
                    {"Date on which it began", "S64", "S65", Stands::Centre, GetPrsaStartDate},
                    {"Paid directly to the provider", "F12", "F13", Fmt::None2, SumPrsaPaidDirectly},
                    {"The PRSA is the employer's", "S66/S67", "S68/S69", Fmt::YesNoIf, HasPrsaEmployerContributionS66},
                    {"Deducted from the salary", "S70", "S71", Fmt::None2, SumPrsaDeductedFromSalary},
                    {"The employer contributes", "S72/S73", "S74/S75", Fmt::YesNoIf, HasPrsaEmployerContributionS72},
                    {"Contributed by the employer", "S76", "S77", Fmt::None2, SumPrsaEmployerContributionsTotal},
                    {"Paid after the year and claimed in it", "S78", "S79", Fmt::None2, SumPrsaNextYearPaymentsClaimed},
                    {"Total claimed", "S80", "S81", Fmt::None2, SumPrsaTotalClaimed}}};
}

BoxPanel PrsasOf2003() {
  // Boxes are left out by their first field: S66 and S72 stand for their yes-or-no pairs, and S51
  // for the blanks S51 and S53. A first field renamed in Prsas must be renamed here. The unprinted
  // box repeats the amount of F12 and F13.
  return With(Without("S50 S51 S66 S72", Prsas()),
              {Unprinted({"", "PRSA_D", "PRSA_DS", Fmt::None2, SumPrsaPaidDirectly})});
}

// Several fields have another meaning here than in Prsas: S54 takes contributions to an
// occupational scheme instead of PRSA premiums, and S70 deductions under net pay. Both panels on
// one form would fill the same fields twice.
BoxPanel PensionContributions() {
  return {
      .heading = "Pension contributions and PRSAs",
      .boxes = {{"Contributions to an occupational scheme", "S54", "S55", Fmt::BlankRaised,
                 SumPensionOccupationalContributions},
                {"PRSA provider", "S56", "S57", Stands::Left, GetPrsaOrPensionProvider},
                {"Deducted under a net pay arrangement", "S70", "S71", Fmt::BlankRaised, SumPrsaNetPayDeductions},
                {"Contributed by the employer", "BIK_PRSA", "BIK_PRSA_SP", Fmt::BlankCut, EmployersPrsa},
                {"Contributions paid in the year", "F12", "F13", Fmt::BlankRaised, SumPrsaContributions},
                {"Unused relief of earlier years", "PRIOR", "PRIOR_SP", Fmt::BlankRaised, SumPrsaUnusedReliefBalance},
                {"Paid after the year and claimed in it", "S78", "S79", Fmt::BlankRaised, SumPrsaReliefNextYear},
                {"Total", "S80", "S81", Fmt::BlankCut, TotalPrsa}}};
}
