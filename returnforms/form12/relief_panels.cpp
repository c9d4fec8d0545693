/*
 * Builds panels of reliefs and credits, often by cutting down, renaming or extending panels that
 * other forms share. A panel is a description: its boxes join field names to functions that work
 * out the figures. ReliefsOf2004 gathers several of these panels into one page in cents, while the
 * page tables place others one by one. The year shapes much of this, through AsIn, Until, From and
 * the first year given in a box.
 */
#include "returnforms/form12/relief_panels.h"

#include "facts/children.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/form12/income_panels.h"
#include "returnforms/panels/family.h"
#include "returnforms/panels/health_expenses.h"
#include "returnforms/panels/incentives.h"
#include "returnforms/panels/pensions.h"
#include "returnforms/panels/reliefs.h"

namespace {

BoxFigure OfBoth(const BoxFigure& figure) { return Plus(For("SELF", figure), For("SPOUSE", figure)); }

bool HasOnlyChild() { return CountChildren(ReturnParam.TheClientYear()) == 1; }

// Gives 0 from 2004 on, when subscriptions have boxes S1 and S2 of their own. The kind and the
// amount in OtherCredits both ask this function, so the words and the sum agree.
double TradeUnionSharingBox(Who who) { return ReturnYear() < 2004 ? SumTradeUnionSubscriptions(who) : 0; }

QString KindsOfOtherCredits(Who who) {
  QString kinds;
  if (SumSignificantBuildingExpenditure(who) > 0) kinds += "Significant Buildings,";
  if (TradeUnionSharingBox(who) > 0) kinds += "Trade Union Subs...";
  return kinds;
}

}  // namespace

BoxPanel AnnuitiesOfEmployees() { return Without("S13 S14", AsIn(2002, RetirementAnnuities())); }

BoxPanel PayeCredit() {
  return {.heading = "PAYE credit", .boxes = {{"The credit is claimed", "N8", "N9", Fmt::Tick, TickPayeAllowance}}};
}

BoxPanel BlindPersons() {
  // KeepsGuideDog adds 1 for each spouse whose answer is Y: a sum of 1 ticks E30, a sum of 2 ticks
  // E31 instead, and 0 ticks neither.
  const BoxPanel withDogs = With(
      AsIn(2001, Blindness()), {{"One person keeps a guide dog", "E30", "", Fmt::TickIf, IsOne(OfBoth(KeepsGuideDog))},
                                {"Both spouses keep one", "E31", "", Fmt::TickIf, AreSeveral(OfBoth(KeepsGuideDog))}});
  // Up to 2003 the boxes stand whether or not the credit is claimed; from 2004 the BLIND status
  // decides.
  return With(Until(2003, AsIn(2001, Blindness())), From(2004, OnlyIf(Status(&TMarStatRec::BLIND), withDogs)).boxes);
}

bool IsCertifiedBlind(Who who) {
  return (who == "SELF" ? ReturnParam.MarStat.PMED_CERT : ReturnParam.MarStat.SMED_CERT) == "Y";
}
bool KeepsGuideDog(Who who) {
  return (who == "SELF" ? ReturnParam.MarStat.GUIDEDOG_S : ReturnParam.MarStat.GUIDDOG_SP) == "Y";
}

BoxPanel ChildCreditsAndChild() {
  // Exactly one child gives the NAME; any other count gives the fixed text, and then the date of
  // birth is left out. Both boxes also need a claim for the child credit.
  const Box name{"Name of the child", "E23", "", Stands::Left,
                 Either(HasOnlyChild, TextOf(P_CHILDRQuery, "NAME"), Always("Available on Request"))};
  const Box birth{"Date of birth", "E40", "", Stands::Centre, TextOf(P_CHILDRQuery, "KID_DOB")};
  return With(ChildCredits(),
              {OnlyIf(ClaimsChildCredit, name), OnlyIf(ClaimsChildCredit, OnlyIf(HasOnlyChild, birth))});
}

BoxPanel HealthInsurances() {
  BoxPanel panel = PermanentHealthInsurance();
  panel.heading += ", and medical insurance";
  return With(panel, {{"Medical insurance premiums paid by the employer", "E37", "E38", Fmt::None2,
                       SumMedicalInsuranceEmployerPremiums}});
}

Box HealthExpensesRelief() {
  return OnlyIf(HasHealthExpenses, {"Health expenses, as claimed on form MED 1", "RELIEFAMT", "", Fmt::BlankRaised,
                                    HealthAmount("RELIEFAMT")});
}

BoxPanel FeesAndServiceCharges() {
  const BoxPanel panel = Only("N4 N35 N56", InvestmentsAndGifts(), "College fees and service charges");
  // N4 keeps the shape of the return's own year, while N35 and N56 are put back as they were in
  // 2003.
  return Replacing(panel, AsIn(2003, Without("N4", panel)).boxes);
}

// For buildings of 1,000 and subscriptions of 130, a return of 2003 shows 1,130 in N51 with both
// kinds named; one of 2004 shows 1,000 there and 130 in S1.
BoxPanel OtherCredits() {
  return {.heading = "Other credits and reliefs",
          .boxes = {{"Kind of credit", "N11", "N11SP", Stands::Left, KindsOfOtherCredits},
                    {"Amount", "N51", "N52", Fmt::None2, Plus(SumSignificantBuildingExpenditure, TradeUnionSharingBox)},
                    {"Trade union subscriptions", "S1", "S2", Fmt::None2, SumTradeUnionSubscriptions, 2004},
                    {"Owner-occupier's relief for a home under a renewal scheme", "DES_S", "DES_SP", Fmt::None2,
                     SumOwnerOccupierRelief, 2004},
                    HealthExpensesRelief()}};
}

BoxPanel BesAndFilms() { return Only("N31 N33", InvestmentsAndGifts(), "Investments"); }

BoxPanels ReliefsOf2004(const QString& fieldsOfSportspersons) {
  return InCents(BoxPanels{EmployedCarer(), HealthInsurances(), BesAndFilms(), FeesAndServiceCharges(),
                           Only(fieldsOfSportspersons, Sportspersons()), OtherCredits()});
}
