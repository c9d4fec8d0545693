/*
 * Computes the tax of a person or couple for a year, with successive steps filling in one
 * TaxComputation. ComputeTax runs ComputeWithLimit once, or twice where there is deposit interest,
 * and keeps the run with less net tax. Within a run the income tax is computed twice: first to
 * find the average rate at which foreign tax is credited, then with the uncredited part as a
 * deduction. Levies, tax paid, surcharge and balance follow in that order, since they build on the
 * earlier figures. The steps only read the situation, so one run can't affect another.
 */
#include "computation/tax_computation.h"

#include "common/employment.h"
#include "common/numbers.h"
#include "common/tax_years.h"

namespace {

constexpr double kCovenantShare = 0.05;    // of total income
constexpr double kDependantsShare = 0.05;  // of relevant earnings, up to 2000

double Cents(double amount) { return RoundHalfUp(amount, 2); }

void AddItem(TaxItems& items, const QString& name, double self, double spouse = 0) {
  // An item that is zero for both persons gets no line. Negative amounts are kept.
  if (self || spouse) items.push_back({name, Cents(self), Cents(spouse)});
}

/// The reliefs whose limits depend on the income or on the person.
void AddLimitedReliefs(const TaxSituation& situation, TaxComputation& tax) {
  const TaxPerson &self = situation.self, &spouse = situation.spouse;
  const TLiaParaRec& figures = situation.figures;
  const double income = tax.totalIncome.Total();

  const double covenants = self.covenants + spouse.covenants;
  // Both persons' covenants shrink by the same factor: with an income of 30,000 the limit is
  // 1,500, so covenants of 2,000 are relieved at 0.75. Without covenants the division is skipped.
  const double share = covenants ? std::min(1.0, income * kCovenantShare / covenants) : 0;
  tax.covenants = {"Covenants", Cents(self.covenants * share), Cents(spouse.covenants * share)};

  tax.pensionSelf = RelievePensions(self, figures);
  tax.pensionSpouse = RelievePensions(spouse, figures);

  tax.healthInsuranceLimit = Cents(income * figures.PHI_PCT);
  const double premiums = self.healthInsurance + spouse.healthInsurance;
  // The limit is shared by the couple, and premiums above it are cut in proportion, as with the
  // covenants.
  const double allowed = premiums ? std::min(1.0, tax.healthInsuranceLimit / premiums) : 0;

  tax.enterpriseScheme = {"Business expansion scheme", std::min(self.enterpriseScheme, figures.BES_MAX),
                          std::min(spouse.enterpriseScheme, figures.BES_MAX)};
  tax.film = {"Film investment", FilmRelief(self.film, figures), FilmRelief(spouse.film, figures)};

  // The covenants and pension reliefs also stay in fields of their own, because the exemption and
  // the levies read them again later.
  for (const TaxItem& item :
       {tax.covenants,
        TaxItem{"Retirement annuities and PRSAs", tax.pensionSelf.Granted(), tax.pensionSpouse.Granted()},
        TaxItem{"Permanent health insurance", self.healthInsurance * allowed, spouse.healthInsurance * allowed},
        tax.enterpriseScheme, tax.film})
    AddItem(tax.reliefs, item.name, item.self, item.spouse);
}

struct Assessment {
  double band = 0;
  double homeCarerCredit = 0;
};

/// Tax by bands less all credits; credits are never paid out.
double TaxAfterCredits(const TaxSituation& situation, double taxable, const Assessment& assessment) {
  const double tax = TaxAtStandardRate(taxable, assessment.band, situation.figures) +
                     TaxAtHigherRate(taxable, assessment.band, situation.figures);
  // The carer's credit is subtracted separately because it belongs to the assessment being tried
  // and isn't among the situation's credits.
  return std::max(0.0, tax - SumOf(situation.credits).Total() - assessment.homeCarerCredit);
}

/// The standard rate band, or for a couple with a carer the credit instead of the lower income's part of it, whichever
/// leaves less tax.
Assessment BestAssessment(const TaxSituation& situation, const TaxComputation& tax) {
  const TaxPerson &self = situation.self, &spouse = situation.spouse;
  const double own = tax.totalIncome.self + self.crossBorderPay, other = tax.totalIncome.spouse + spouse.crossBorderPay;
  const double standardOnly = self.standardRateOnly + spouse.standardRateOnly;
  // Income that bears only the standard rate widens the band by its own amount, so it doesn't push
  // other income into the higher rate. For the same reason it comes off the incomes compared
  // below, or it would count twice.
  const auto band = [&](double lowerIncome) {
    return StandardRateBand(situation.household, lowerIncome, situation.figures) + standardOnly;
  };
  // Premiums come off the earnings themselves.
  const Assessment usual{band(std::min(own - self.standardRateOnly - tax.pensionSelf.Granted(),
                                       other - spouse.standardRateOnly - tax.pensionSpouse.Granted()))};
  if (!situation.household.couple || !situation.caresAtHome) return usual;
  const double carer = std::min(own - self.carersPay, other - spouse.carersPay);
  // The credit of the year before replaces this year's when it is higher.
  const double credit = std::max(HomeCarerCredit(carer, situation.figures), situation.earlierCarerCredit);
  // A lower income of 0 leaves out the part of the band that this income would bring; the credit
  // stands in its place.
  const Assessment carers{band(0), credit};
  // On a tie the usual band stays, and no carer's credit is shown.
  return TaxAfterCredits(situation, tax.taxable, carers) < TaxAfterCredits(situation, tax.taxable, usual) ? carers
                                                                                                          : usual;
}

void TaxTheIncome(const TaxSituation& situation, TaxComputation& tax) {
  const Assessment assessment = BestAssessment(situation, tax);
  // The printed band can't exceed the taxable income: with a band of 28,000, an income of 20,000
  // gives one line of 20,000, and 35,000 gives lines of 28,000 and 7,000.
  const double band = std::min(assessment.band, tax.taxable);
  tax.bands = {{band, situation.figures.STAND_RATE, TaxAtStandardRate(tax.taxable, band, situation.figures)}};
  if (tax.taxable > band)
    tax.bands.push_back(
        {tax.taxable - band, situation.figures.HIGH_RATE, TaxAtHigherRate(tax.taxable, band, situation.figures)});
  tax.credits = situation.credits;
  tax.homeCarerCredit = Cents(assessment.homeCarerCredit);
  // This line is for the sheet. TaxAfterCredits reads the situation's credits and the assessment,
  // so the carer's credit isn't taken off twice.
  AddItem(tax.credits, "Home carer", tax.homeCarerCredit);
  tax.incomeTax = Cents(TaxAfterCredits(situation, tax.taxable, assessment));
}

/// The income that the exemption looks at.
double IncomeAfterCharges(const TaxSituation& situation, const TaxComputation& tax) {
  const double premiums = tax.pensionSelf.Granted() + tax.pensionSpouse.Granted();
  const double income = tax.totalIncome.Total() + situation.CrossBorderPay();
  // Premiums and covenants lower this income only as far as they were relieved, so
  // AddLimitedReliefs has to run before.
  return std::max(0.0, Cents(income - premiums - tax.covenants.Total() - situation.charges));
}

/// Low incomes are exempt, and those a little above pay a share of the excess.
void ApplyExemption(const TaxSituation& situation, TaxComputation& tax) {
  if (!situation.exemption) return;
  const TaxedDeposits& apart = situation.deposits;
  tax.exemptionLimit = ExemptionLimit(situation.household, situation.figures);
  const double income = tax.exemptionIncome = IncomeAfterCharges(situation, tax);
  tax.exempt = income <= tax.exemptionLimit;
  // The test leaves deposit interest out: with a limit of 15,000, an income of 15,500 that
  // includes 800 of interest counts as 14,700 and goes on even without marginal relief.
  if (Cents(income - apart.interest) > tax.exemptionLimit && !situation.marginalRelief) return;
  const std::optional<double> most = MarginalReliefTax(income, tax.exemptionLimit, situation.figures, apart);
  // Without a result, or with one that doesn't lower the tax, the income tax stays as it is and
  // depositsApart stays empty. AddTaxPaid relies on that.
  if (!most || *most >= tax.incomeTax) return;
  // The relief is the difference: a tax of 3,000 brought down to 2,200 shows 800. It must be taken
  // before incomeTax is overwritten.
  tax.marginalRelief = Cents(tax.incomeTax - *most);
  tax.incomeTax = *most;
  tax.depositsApart = apart;
}

/// Of a couple taxed together, what is left of one's losses and allowances goes against the other's income.
void FindTotalIncome(const TaxSituation& situation, TaxComputation& tax) {
  const TaxItem gross = SumOf(situation.income), deducted = SumOf(tax.deductions);
  const double self = gross.self - deducted.self, spouse = gross.spouse - deducted.spouse;
  // Moves only from a negative amount to a positive one, and no more than the positive one can
  // absorb. If both are negative, nothing moves.
  const auto moved = [](double from, double to) { return std::max(0.0, std::min(-from, to)); };
  // With 30,000 for the client and -5,000 for the spouse this is 5,000, which leaves 25,000 and 0.
  // At most one of the two terms is above 0, so the sign tells the direction.
  if (situation.household.couple) tax.movedToClient = Cents(moved(spouse, self) - moved(self, spouse));
  tax.totalIncome = {"Total income", std::max(0.0, Cents(self - tax.movedToClient)),
                     std::max(0.0, Cents(spouse + tax.movedToClient))};
}

/// Losses of trades come last: what all deductions exceed the income by is theirs, and goes on to the next year.
void FindUnusedLosses(const TaxSituation& situation, TaxComputation& tax) {
  // Kept at 0 or above, because std::clamp below needs an upper bound that isn't under its lower
  // one.
  const double claimed = std::max(situation.LossesSetOff(), 0.0);
  const double excess = SumOf(tax.deductions).Total() - SumOf(situation.income).Total();
  tax.unusedLosses = Cents(std::clamp(excess, 0.0, claimed));
  const double ofCeased = situation.self.lossesOfCeased + situation.spouse.lossesOfCeased;
  // Unused losses are split in proportion: if 3,000 of 10,000 claimed is unused and 2,000 of the
  // claim is from ceased trades, 2,400 goes on.
  const double goesOn = claimed > 0 ? Cents(tax.unusedLosses * (1 - ofCeased / claimed)) : 0;
  if (goesOn > 0)
    tax.notes << QString("Losses of trades of %1 found no income: the carry forward takes them on to the next year.")
                     .arg(SheetAmount(goesOn));
}

/// From the gross income to the income tax, with a further deduction.
TaxComputation ComputeIncomeTax(const TaxSituation& situation, const TaxItem& notCredited = {}) {
  // The steps depend on their order: deductions give total income, total income sets the limits of
  // the reliefs, and the reliefs give the taxable income.
  TaxComputation tax;
  tax.deductions = situation.deductions;
  // In the first pass `notCredited` is empty, and AddItem adds nothing.
  AddItem(tax.deductions, notCredited.name, notCredited.self, notCredited.spouse);
  FindTotalIncome(situation, tax);
  tax.reliefs = situation.reliefs;
  AddLimitedReliefs(situation, tax);
  const double relieved = SumOf(tax.reliefs).Total() + SumOf(situation.allowances).Total();
  tax.taxable = Cents(std::max(0.0, tax.totalIncome.Total() + situation.CrossBorderPay() - relieved));
  TaxTheIncome(situation, tax);
  ApplyExemption(situation, tax);
  // Comes after the exemption, so that the relief is worked out from the tax that is left by then.
  tax.crossBorderRelief = CrossBorderRelief(tax.incomeTax, situation.CrossBorderPay(), tax.totalIncome.Total());
  tax.incomeTax = Cents(tax.incomeTax - tax.crossBorderRelief);
  return tax;
}

/// Tax paid abroad, source by source.
struct ForeignTax {
  TaxItem credited{"Foreign tax, as far as credited"};
  TaxItem notCredited{"Foreign tax that is not credited"};
};

/// At the average rate that the income bears before anything comes off it.
ForeignTax SplitForeignTax(const TaxSituation& situation, const TaxComputation& before) {
  const double income = before.totalIncome.Total();
  // A tax of 8,000 on 40,000 gives 0.2. The higher rate is the ceiling, and without income nothing
  // is credited.
  const double rate = income > 0 ? std::min(before.incomeTax / income, situation.figures.HIGH_RATE) : 0;
  ForeignTax foreign;
  // The member pointer selects the client's or the spouse's column, so that one lambda serves both
  // persons.
  const auto split = [&](const TaxPerson& person, double TaxItem::*whose) {
    for (const TaxedAbroad& source : person.taxedAbroad) {
      const double credit = ForeignTaxCredit(source.tax, source.income, rate);
      foreign.credited.*whose += credit;
      // What is deducted is bounded by the income of the source: tax of 1,200 on an income of
      // 1,000 with a credit of 200 leaves 800, not 1,000.
      foreign.notCredited.*whose += Cents(std::min(source.tax, source.income) - credit);
    }
  };
  split(situation.self, &TaxItem::self);
  split(situation.spouse, &TaxItem::spouse);
  return foreign;
}

/// Each person pays them on their own income, whatever the other has lost.
void AddLevies(const TaxSituation& situation, const TaxItem& notCredited, TaxComputation& tax) {
  const TaxItem gross = SumOf(situation.income), deducted = SumOf(tax.deductions);
  TaxItem prsi, health;
  const auto charge = [&](const TaxPerson& person, double TaxItem::*whose) {
    const double uncharged = std::max(0.0, person.selfEmployedIncome - notCredited.*whose);
    // Older losses are among the deductions and are added back here: 50,000 less 12,000, of which
    // 5,000 is older losses, gives 43,000.
    const double whole = gross.*whose - deducted.*whose + person.olderLosses;
    if (person.owesClassS)
      prsi.*whose = ClassSPrsi({uncharged, person.directorsPay, whole}, person.age, situation.figures);
    if (person.owesHealth)
      health.*whose = HealthContribution(uncharged - person.maintenancePaid, whole - person.socialWelfare, person.age,
                                         situation.figures);
    // Needs this person's two charges worked out first. The flag accumulates, so the spouse's turn
    // can't clear what the client's has set.
    tax.leviesOlderLosses |= person.olderLosses > 0 && prsi.*whose + health.*whose > 0;
  };
  charge(situation.self, &TaxItem::self);
  charge(situation.spouse, &TaxItem::spouse);
  AddItem(tax.levies, "PRSI, class S", prsi.self, prsi.spouse);
  AddItem(tax.levies, situation.figures.LEVY_RATE ? "Health contribution and levy" : "Health contribution", health.self,
          health.spouse);
  for (const TaxItem& item : situation.otherTax) AddItem(tax.levies, item.name, item.self, item.spouse);
  // Only from what is relieved: the rest stays the payer's own income, and has borne its tax there.
  const double rate = situation.figures.STAND_RATE;
  AddItem(tax.levies, "Tax deducted from covenants", tax.covenants.self * rate, tax.covenants.spouse * rate);
}

void AddTaxPaid(const TaxSituation& situation, const TaxItem& foreign, TaxComputation& tax) {
  tax.taxPaid = situation.taxPaid;
  // Foreign tax is never paid out, nor credited against what deposits bear apart.
  const double most = std::max(0.0, tax.incomeTax - tax.depositsApart.tax);
  // The client's foreign tax is credited first and the spouse's gets the rest: with room for
  // 4,200, amounts of 3,000 and 2,000 are credited as 3,000 and 1,200.
  const double foreignSelf = std::min(foreign.self, most);
  const double foreignSpouse = std::min(foreign.spouse, most - foreignSelf);
  AddItem(tax.taxPaid, foreign.name, foreignSelf, foreignSpouse);
  // The tax on deposits is paid back only to the old and the incapacitated; for others it can't go beyond their tax.
  double left = std::max(0.0, tax.incomeTax - foreignSelf - foreignSpouse);
  // A refundable tax is credited whole and leaves `left` alone; any other uses it up for the
  // person who comes next.
  const auto deposit = [&](const TaxPerson& person) {
    if (person.depositTaxRefundable) return person.depositTax;
    const double credited = std::min(left, person.depositTax);
    left -= credited;
    return credited;
  };
  // Stored first because C++ doesn't fix the order in which arguments are evaluated, and both
  // calls change `left`. With 500 left, taxes of 400 and 300 are credited as 400 and 100.
  const double depositSelf = deposit(situation.self);
  AddItem(tax.taxPaid, "Deposit interest retention tax", depositSelf, deposit(situation.spouse));
}

/// All of a year's tax; the exemption looks at the income without `deposits`.
TaxComputation ComputeWithLimit(const TaxSituation& situation) {
  const ForeignTax foreign = SplitForeignTax(situation, ComputeIncomeTax(situation));
  TaxComputation tax = ComputeIncomeTax(situation, foreign.notCredited);
  AddLevies(situation, foreign.notCredited, tax);
  AddTaxPaid(situation, foreign.credited, tax);
  tax.netTax = Cents(tax.incomeTax + SumOf(tax.levies).Total() - SumOf(tax.taxPaid).Total());
  // Preliminary tax isn't in the amount the surcharge is based on; it comes off only in the
  // balance.
  tax.surcharge = LateReturnSurcharge(tax.netTax + situation.surchargedPaye, situation.returnDates, situation.figures);
  tax.balance = Cents(tax.netTax + tax.surcharge - situation.preliminaryTax);
  // This assignment must come before FindUnusedLosses, which appends a note that it would
  // otherwise overwrite.
  tax.notes = situation.notes;
  FindUnusedLosses(situation, tax);
  return tax;
}

}  // namespace

QString SheetAmount(double amount) { return QLocale(QLocale::English).toString(Cents(amount), 'f', 2); }
// Four significant digits without trailing zeros: 0.42 gives "42%" and 0.205 gives "20.5%".
QString SheetPercent(double rate) { return QString::number(rate * 100, 'g', 4) + "%"; }

TaxItem SumOf(const TaxItems& items, const QString& name) {
  TaxItem sum{name};
  for (const TaxItem& item : items) {
    sum.self += item.self;
    sum.spouse += item.spouse;
  }
  // Rounds once, after adding, which also removes the tiny remainders of binary fractions. An
  // empty list gives zeros under the given name.
  return {name, Cents(sum.self), Cents(sum.spouse)};
}

PensionRelief RelievePensions(const TaxPerson& person, const TLiaParaRec& figures) {
  const PensionPremiums& premiums = person.premiums;
  const double share = RetirementShare(person.age, premiums.specifiedOccupation, figures);
  const double relevant = std::min(person.relevantEarnings, figures.RAC_MAX);
  // Premiums into employers' schemes use up this limit first. With earnings of 60,000 under the
  // ceiling, a share of 0.2 and 1,000 of scheme premiums, 11,000 remains.
  const double ofAllEarnings = std::max(0.0, std::min(person.earnings, figures.RAC_MAX) * share - premiums.schemes);
  // Relevant earnings of 40,000 in the same case give 8,000. This limit can't exceed the one for
  // all earnings.
  const double ofRelevant = std::min(relevant * share, ofAllEarnings);
  PensionRelief relief;
  relief.maximum = Cents(premiums.prsa > 0 ? ofAllEarnings : ofRelevant);
  relief.maximumDependants = Cents(relevant * kDependantsShare);
  double left = Cents(ofRelevant);
  // The calls share `left`, so their order decides which premiums go short when the limit is too
  // low for all.
  const auto grant = [&left](double premium) {
    const double granted = Cents(std::clamp(premium, 0.0, left));
    left = std::max(0.0, left - granted);
    return granted;
  };
  // Before 2001 dependants' contracts also had a limit of their own. In later years only the
  // common limit holds them.
  const bool hasOwnLimit = GetCalendarYearOfTaxYear(figures.YEAR) < 2001;
  relief.dependants =
      grant(hasOwnLimit ? std::min(premiums.dependants, relief.maximumDependants) : premiums.dependants);
  relief.annuity = grant(premiums.annuity);
  relief.prsaContracts = grant(premiums.prsaContracts);
  // PRSA premiums are granted last, from the wider limit: if the others took all of 8,000 and the
  // maximum is 11,000, 3,000 is left. Granted() doesn't include any PRSA yet.
  left = std::max(0.0, relief.maximum - relief.Granted());
  relief.prsa = grant(premiums.prsa);
  return relief;
}

double UnrelievedPensions(const TaxPerson& person, const TLiaParaRec& figures) {
  // Scheme premiums aren't in ToRelieve(), so an excess of those doesn't show up here.
  return std::max(0.0, Cents(person.premiums.ToRelieve() - RelievePensions(person, figures).Granted()));
}

TaxComputation ComputeTax(const TaxSituation& situation) {
  if (!situation.deposits.interest) return ComputeWithLimit(situation);
  // Deposit interest counts for the exemption or is taxed apart. What is left to pay decides, not the income tax:
  // foreign tax isn't credited against what deposits bear apart.
  TaxSituation together = situation;
  together.deposits = {};
  const TaxComputation tax = ComputeWithLimit(together), apart = ComputeWithLimit(situation);
  // On equal net tax the run that counts the interest with the other income is kept.
  return apart.netTax < tax.netTax ? apart : tax;
}
