/*
 * Turns the records of a year into its lists of income, deductions and tax paid, and into the
 * figures per person that levies and limits of reliefs need. Tables of named functions feed both
 * the lists and the sums, so a line added to one changes both. GatherIncomeAndDeductions reads the
 * records once and hands them down. Its order matters: FillPerson works out the pension relief
 * that ListDeductions enters, and the tests for self-assessment come last because they look at the
 * persons and at the other taxes.
 */
#include "common/employment.h"
#include "computation/gathered_year.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/limits.h"
#include "facts/property.h"
#include "facts/reliefs.h"

namespace {

/// Only what the payroll charges to PRSI and health contribution.
bool IsThroughPayroll(const Row& row) { return !IsOutsidePaye(row); }
// Shares the PAYE category with IsDirectorsPay; class S alone separates them, so no row is both.
bool IsInsuredEmployment(const Row& row) { return IsPayeEmployment(row.Text("CATEG")) && !PaysClassS(row); }

bool IsDirectorsPay(const Row& row) { return IsPayeEmployment(row.Text("CATEG")) && PaysClassS(row); }
bool IsPensionablePay(const Row& row) { return IsEmploymentPay(row) && IsPensionable(row); }
// Covers pensions with and without PAYE and other social welfare, because any of them makes its
// owner a pensioner in IsSelfEmployedContributor.
bool IsAnyPension(const Row& row) {
  return IsPensionWithoutPaye(row) || IsPayePension(row.Text("CATEG")) || IsOtherSocialWelfare(row);
}

/// An amount that each person has in the gathered records.
struct Line {
  const char* name;
  // Called with SELF or SPOUSE. A lambda here can't capture, so whatever a line needs must be in
  // the records.
  double (*amount)(const IncomeRecords&, Who who);
};

// SumIncome adds these lines up, so an amount may stand in one of them only. That is why interest
// is kept out of the other Case IV income, and taxed foreign income out of Case III.
const Line kIncome[] = {
    {"Case I and II: trades and professions", [](auto& r, auto who) { return r.trade.Of(who).adjustedProfit; }},
    {"Case III: Irish interest and dividends", [](auto& r, auto who) { return r.untaxedIrish.Of(who); }},
    {"Case III: United Kingdom", [](auto& r, auto who) { return r.uk.Of(who).Untaxed(); }},
    {"Case III: other countries", [](auto& r, auto who) { return r.foreign.Of(who).Untaxed(); }},
    {"Case III: remittances", [](auto& r, auto who) { return r.remittances.Of(who); }},
    {"Case IV: taxed interest",
     [](auto& r, auto who) { return r.caseIV.Of(who).depositInterest + r.caseIV.Of(who).loanStocks; }},
    {"Case IV: foreign income taxed here",
     [](auto& r, auto who) { return r.uk.Of(who).taxedInterest + r.foreign.Of(who).Taxed(); }},
    {"Case IV: maintenance received", [](auto& r, auto who) { return r.maintenance.Of(who).gross; }},
    {"Case IV: other income", [](auto& r, auto who) { return r.caseIV.Of(who).AllButInterest(); }},
    {"Case V: rents", [](auto& r, auto who) { return r.rents.Of(who).income; }},
    {"Schedule E: employments and pensions",
     [](auto& r, auto who) { return r.scheduleE.Of(who).income + r.scheduleE.Of(who).lumpSums; }},
    {"Schedule E: benefits in kind", [](auto& r, auto who) { return r.scheduleE.Of(who).Benefits(); }},
    {"Schedule F: dividends", [](auto& r, auto who) { return r.scheduleF.Of(who).distributions; }},
};

// Apart from being listed, these are summed by SumTradeDeductions and lower both the profit and
// the self-employed income of a person.
const Line kTradeDeductions[] = {
    {"Apportionment of the profits of trades", [](auto& r, auto who) { return r.trade.Of(who).apportionedAway; }},
    {"Capital allowances of trades, less balancing charges",
     [](auto& r, auto who) { return r.trade.Of(who).capitalAllowances; }},
    {"Losses of trades", [](auto& r, auto who) { return r.trade.Of(who).lossesUsed; }},
    {"Significant buildings", [](auto& r, auto who) { return r.trade.Of(who).significantBuildings; }},
};

const Line kTaxPaid[] = {
    {"Tax credits and withholding tax on dividends", [](auto& r, auto who) { return r.scheduleF.Of(who).tax; }},
    {"Withholding tax on professional fees", [](auto& r, auto who) { return r.trade.Of(who).withholdingTax; }},
    {"Tax deducted from Case IV income", [](auto& r, auto who) { return r.caseIV.Of(who).otherTax; }},
    {"Tax deducted from maintenance received", [](auto& r, auto who) { return r.maintenance.Of(who).tax; }},
    {"Irish tax deducted from foreign income",
     [](auto& r, auto who) { return r.uk.Of(who).irishTax + r.foreign.Of(who).irishTax; }},
};

// The length is taken from the table itself, so a new line needs no count to be changed.
template <size_t count>
void AddLines(const GatheredYear& year, const IncomeRecords& records, const Line (&lines)[count], TaxItems& items) {
  for (const Line& line : lines)
    year.Add(items, line.name, line.amount(records, "SELF"), line.amount(records, "SPOUSE"));
}

double SumTradeDeductions(const IncomeRecords& records, Who who) {
  double sum = 0;
  for (const Line& line : kTradeDeductions) sum += line.amount(records, who);
  return sum;
}

/// What the year's summary of rented property claims.
struct RentalDeductions {
  OfCouple<double> allowances, losses, lossesClaimed;
};
// Needs the rents first, because a loss is allowed by the income it is set against. The loss as
// claimed is kept beside it, so that FillPerson can tell how much was cut.
RentalDeductions GatherRentalDeductions(const GatheredYear& year, const TRentalTotalsRec& rents) {
  if (year.menu.CASE5 <= 0) return {};
  const Row summary = year.client.FirstRow("C5CAPALL");
  const auto loss = [&](Who who) { return RentalLossAllowed(summary, who, rents.Of(who).income); };
  return {.allowances = {RentalAllowancesUsed(summary, "SELF"), RentalAllowancesUsed(summary, "SPOUSE")},
          .losses = {loss("SELF"), loss("SPOUSE")},
          .lossesClaimed = {RentalLossUsed(summary, "SELF"), RentalLossUsed(summary, "SPOUSE")}};
}

/// Contributions to employers' schemes: those of one employment up to a share of its pay, and all of a person's within
/// the limit on earnings, which holds for them from 2002.
void RelieveContributions(const GatheredYear& year, Who who, TaxPerson& person) {
  // What an employer keeps back for a pension is no part of the pay on file.
  const auto claimed = [](const Row& row) {
    // The two parts are independent: where the employer deducts a premium of 500 and a migrant
    // member has 200 in AMTREL2, 200 is claimed.
    return (IsDeductedByEmployer(row) ? 0 : row.Number("PREM_PAID")) +
           (IsMigrantMember(row) ? row.Number("AMTREL2") : 0);
  };
  const OrvoQueryPtr contributions = year.Open("SSUP_ANN"), employments = year.Open("P_SALPEN");
  // A set, as an employer with several rows of contributions would otherwise have its pay and its
  // relief counted once for each. It holds the employers of both spouses; the sums below pick out
  // the person.
  std::set<QString> employers;
  for (; contributions && !contributions->Eof(); contributions->Next())
    employers.insert(contributions->Current().Text("EMPLOY"));

  // Depends on the age, which must be in the person before this runs.
  const int percent = PensionReliefPercent(year.Figures(), person.age);
  double relief = 0;
  for (const QString& employer : employers) {
    const auto isOfEmployer = [&](const Row& row) { return row.Text("EMPLOY") == employer; };
    const double pay = SumByOwnerFiltered("GROSS", employments, isOfEmployer, who);
    // The cap is applied per employment: 3,000 paid on a salary of 10,000 at 15% gives 1,500, and
    // room left at another employer can't be used for the rest. Contributions without any pay from
    // that employer get nothing.
    relief += std::min(SumByOwnerFiltered(claimed, contributions, isOfEmployer, who), CalcPercentage(pay, percent));
  }
  // A second cap on the sum: reliefs of 12,000 and 10,000 come down to 20,000 if the limit on
  // earnings is 100,000 and the share 20%.
  if (year.Yr1() >= 2002) relief = std::min(relief, CalcPercentage(year.Figures().RAC_MAX, percent));
  person.premiums.schemes = relief;
  // Both caps end up here: 3,000 claimed and 1,500 relieved leave 1,500 above the limit.
  person.premiums.schemesAboveLimit = RoundToCents(SumByOwner(claimed, contributions, who) - relief);
}

// Reads the relief that RelieveContributions has stored, so it has to follow FillPerson for both
// people.
void ListDeductions(GatheredYear& year, const IncomeRecords& records, const RentalDeductions& rental) {
  TaxItems& deductions = year.situation.deductions;
  AddLines(year, records, kTradeDeductions, deductions);
  year.Add(deductions, "Capital allowances of rented property", rental.allowances);
  year.Add(deductions, "Rental losses", rental.losses);
  // Expenses and capital allowances of an employment are separate tables but one deduction.
  const OfCouple<double> expenses = year.Sum("PEXPENSE", "EXP_PAID"), assets = year.Sum("P_CAPALL", "ALL_CLAMED");
  year.Add(deductions, "Expenses in employment", expenses.self + assets.self, expenses.spouse + assets.spouse);
  year.Add(deductions, "Pension contributions", year.situation.self.premiums.schemes,
           year.situation.spouse.premiums.schemes);
  // Nothing may be added below this for later years, as the function ends here for them.
  if (year.Yr1() > kLastYearOfForeignEarnings) return;
  // Up to 1999-2000 the limit is that of an employment, and its row keeps to it; then all of a person's share one.
  const auto limited = [&](double sum) {
    // The limit is applied to self and spouse separately, so one can't use what the other leaves.
    return year.Yr1() < 2000 ? sum : std::min(sum, ForeignEarningsLimit(year.Yr1()));
  };
  const OfCouple<double> earnings = year.Sum("FE_DED", "FED");
  year.Add(deductions, "Foreign earnings", limited(earnings.self), limited(earnings.spouse));
}

void ListTaxPaid(GatheredYear& year, const IncomeRecords& records) {
  const TMarStatRec& marStat = year.marStat;
  TaxItems& paid = year.situation.taxPaid;
  // What was collected through the pay for an earlier year is no tax of this one.
  const OfCouple<double> paye{records.scheduleE.self.tax - marStat.REPAIDSE - marStat.UNDERPAYSE,
                              records.scheduleE.spouse.tax - marStat.REPAIDSP - marStat.UNDERPAYSP};
  year.Add(paid, "Income tax deducted under PAYE", paye);
  // One proprietary directorship is enough to mark the PAYE total, not just the tax on that
  // directorship's pay.
  if (year.Total("P_SALPEN", IsProprietaryDirectorship) > 0) year.situation.surchargedPaye = year.Total(paye);
  AddLines(year, records, kTaxPaid, paid);
  year.Add(paid, "Tax paid on share options", year.Sum("P_SHARES", "REL_TAX"));
}

/// Gains from life policies and funds abroad bear rates of their own, so many points above the standard rate.
void ListTaxOnPolicies(GatheredYear& year, const IncomeRecords& records) {
  // Before these years no separate entry is made, and SavingsAtStandardRate leaves the relevant
  // payments out by the same year.
  if (year.Yr1() < kFirstYearOfPolicyRates) return;
  // Takes the field as a pointer to member, so that both kinds of policy share the calculation and
  // the text. With a standard rate of 0.20 they bear 0.23 and 0.43.
  const auto add = [&](double ForeignFigures::*figure, double above) {
    const OfCouple<double> gains{records.foreign.self.*figure, records.foreign.spouse.*figure};
    const double rate = year.Figures().STAND_RATE + above;
    // An entry in this list has a further effect: IsSurelySelfAssessed tests whether it is empty.
    year.Add(
        year.situation.otherTax,
        QString("Foreign life policies and funds: %1 at %2").arg(SheetAmount(year.Total(gains)), SheetPercent(rate)),
        gains.self * rate, gains.spouse * rate);
  };
  add(&ForeignFigures::policyGains, 0.03);
  add(&ForeignFigures::personalPolicyGains, 0.23);
}

double SumIncome(const IncomeRecords& records, Who who) {
  double sum = 0;
  for (const Line& line : kIncome) sum += line.amount(records, who);
  return sum;
}

// Earned income from other countries includes employments, so these are taken off to leave the
// trades. The result can be negative.
double SumTradesAbroad(const IncomeRecords& records, Who who) {
  const ForeignFigures& foreign = records.foreign.Of(who);
  return RoundToCents(records.uk.Of(who).trade + foreign.untaxedEarned + foreign.taxedEarned - foreign.employment);
}

/// Savings and rents bear no class S when their owner is an employee or a pensioner; work on one's own account does.
bool IsSelfEmployedContributor(const IncomeRecords& records, Who who, RowsRef employments) {
  // Tested in order, and the first answer stands: own trade or director's pay makes a contributor
  // even of someone who also has an insured job.
  const auto pay = [&](const Condition& counts) { return SumByOwnerFiltered("GROSS", employments, counts, who); };
  const UKFigures& uk = records.uk.Of(who);
  const ForeignFigures& foreign = records.foreign.Of(who);
  if (records.trade.Of(who).adjustedProfit > 0 || SumTradesAbroad(records, who) > 0 || pay(IsDirectorsPay) > 0)
    return true;
  if (pay(IsInsuredEmployment) > 0) return false;
  // Reached only without insured employment. Pay outside PAYE makes a contributor, and so does
  // having no pension at all, which leaves people who live on savings or rents.
  return pay(IsPayWithoutPaye) > 0 || pay(IsAnyPension) + uk.pensions + foreign.pensions == 0;
}

double SavingsAtStandardRate(const IncomeRecords& records, Who who, int yr1) {
  const CaseIVFigures& taxed = records.caseIV.Of(who);
  // EU interest is part of the deposit interest, and up to 2004 it is taken out again here.
  return taxed.depositInterest - (yr1 < 2005 ? taxed.euInterest : 0) +
         (yr1 < kFirstYearOfPolicyRates ? 0 : records.foreign.Of(who).relevantPayments);
}

/// From trades and employments; a pension is not earned.
double SumEarningsAbroad(const IncomeRecords& records, Who who) {
  const UKFigures& uk = records.uk.Of(who);
  const ForeignFigures& foreign = records.foreign.Of(who);
  // A loss from trades abroad is stopped at 0, so that it doesn't lower the pay: a loss of 2,000
  // beside a salary of 10,000 leaves 10,000.
  return std::max(0.0, SumTradesAbroad(records, who)) + uk.employment + uk.crossBorderPay + foreign.employment -
         foreign.pensions;
}

/// What the levies and the limits of reliefs look at.
void FillPerson(const GatheredYear& year, TaxPerson& person, Who who, const IncomeRecords& records,
                const RentalDeductions& rental) {
  const OrvoQueryPtr employments = year.Open("P_SALPEN");
  const auto pay = [&](const Condition& counts) { return SumByOwnerFiltered("GROSS", employments, counts, who); };
  const TradeFigures& trade = records.trade.Of(who);
  const ScheduleEFigures& office = records.scheduleE.Of(who);
  const double deductions = SumTradeDeductions(records, who);
  // Deductions can exceed the profit; the rest must not reduce pay or other earnings further down.
  const double profit = std::max(0.0, trade.adjustedProfit - deductions);
  // What is charged elsewhere than on self-employed income. Pay outside PAYE isn't in it and so
  // remains in that income.
  const double charged = pay(IsThroughPayroll) + office.lumpSums + office.Benefits();
  // Older losses are left in and kept apart in the next field. Income of 50,000, of which 20,000
  // is charged, with deductions of 8,000 including 3,000 of older losses and rental allowances of
  // 1,000, gives 24,000. Whoever needs the net figure takes off olderLosses, as
  // IsSurelySelfAssessed does.
  person.selfEmployedIncome =
      std::max(0.0, SumIncome(records, who) - charged - (deductions - trade.olderLosses) - rental.allowances.Of(who));
  // Rental losses of the year itself are in the rents.
  person.olderLosses = trade.olderLosses + rental.losses.Of(who);
  // Can only withdraw the liability: the flag must have been set before, and someone exempt
  // already stays so.
  person.owesClassS = person.owesClassS && IsSelfEmployedContributor(records, who, employments);
  person.directorsPay = pay(IsDirectorsPay);
  person.socialWelfare = pay(IsSocialWelfarePayment);
  person.carersPay = pay(IsCarersIncome);
  person.earnings = profit + pay(IsEmploymentPay) + office.Benefits() + SumEarningsAbroad(records, who);
  // Takes pensionable pay and benefits back out of the earnings, at home and abroad, so anything
  // removed here must have been counted in the line above.
  person.relevantEarnings = person.earnings - pay(IsPensionablePay) - office.pensionableBenefits -
                            records.uk.Of(who).pensionable - records.foreign.Of(who).pensionable;
  RelieveContributions(year, who, person);
  person.depositTax = records.caseIV.Of(who).depositTax;
  // Gains on development land count only as far as a profit is left after deductions: 10,000 of
  // them with a profit of 6,000 gives 6,000.
  person.standardRateOnly = SavingsAtStandardRate(records, who, year.Yr1()) + std::min(trade.developmentLand, profit);
  person.tradeLossesCut = trade.lossesCut;
  person.lossesSetOff = trade.lossesSetOff;
  person.lossesOfCeased = trade.lossesOfCeased;
  // The part of the claim that the rents didn't allow: 5,000 claimed and 3,000 allowed leaves
  // 2,000.
  person.rentalLossesCut = rental.lossesClaimed.Of(who) - rental.losses.Of(who);
  person.crossBorderPay = records.uk.Of(who).crossBorderPay;
  person.taxedAbroad = records.uk.Of(who).taxedAbroad;
  // Joins the list from the United Kingdom assigned just above, so the order of the two statements
  // can't be changed.
  std::ranges::copy(records.foreign.Of(who).taxedAbroad, std::back_inserter(person.taxedAbroad));
}

/// By its rows: a section stays marked after the last one is deleted.
bool Has(const GatheredYear& year, Who who, const char* table, const Condition& counts = {}) {
  // Without a condition any row of that person counts, whatever its amounts.
  return CountByOwnerFiltered(year.Open(table), who, counts) > 0;
}

/// Without pay or a pension of one's own that could bear the trade's tax.
bool HasTradeAlone(const GatheredYear& year, Who who) {
  // Social welfare is left out of the pay, so someone with a trade and only such payments still
  // counts as having the trade alone.
  return Has(year, who, "TRADE") && !Has(year, who, "P_SALPEN", AllOf(IsThroughPayroll, Not(IsSocialWelfarePayment)));
}

/// By more income than the Revenue taxes through the pay, or by what it never does. Share options and exempt income are
/// carried forward without their amounts.
bool IsSurelySelfAssessed(const GatheredYear& year) {
  const TaxSituation& s = year.situation;
  const auto has = [&](const char* table, const Condition& counts) {
    return Has(year, year.Assessed(), table, counts);
  };
  const auto net = [](const TaxPerson& person) { return person.selfEmployedIncome - person.olderLosses; };
  // Older losses come off before the limit is tested, and an amount exactly at the limit is still
  // within it. Rounding keeps a remainder below a cent from tipping the result.
  return RoundToCents(net(s.self) + net(s.spouse)) > IncomeTaxedThroughPayLimit(year.Yr1()) ||
         HasTradeAlone(year, "SELF") || (year.withSpouse && HasTradeAlone(year, "SPOUSE")) || s.CrossBorderPay() > 0 ||
         !s.otherTax.empty() || HasRentAboveRelief(year) || has("P_SHARES", "BIK_SHRS > 0") ||
         has("EXEMPT", "PROFIT <> 0 OR LOSS <> 0") || has("P_SALPEN", IsDirectorship) ||
         has("P_SALPEN", IsFarmRetirementPension);
}

/// A trade or a letting counts without a profit too.
bool IsSelfAssessed(const GatheredYear& year) {
  // Builds on the stricter test, whose result must be stored already. Here any self-employed
  // income above 0 is enough, without the limit and before older losses.
  const TaxSituation& s = year.situation;
  return s.isSurelySelfAssessed || RoundToCents(s.self.selfEmployedIncome + s.spouse.selfEmployedIncome) > 0 ||
         Has(year, year.Assessed(), "TRADE") || Has(year, year.Assessed(), "PROPERTY", IsLetting);
}

}  // namespace

// Compares the total with one limit, not room by room; rent equal to the limit is still relieved.
bool HasRentAboveRelief(const GatheredYear& year) {
  return RoundToCents(year.Total("PROPERTY", RentOfRoom)) > RentARoomLimit(year.Yr1());
}

// The household, the ages and the class S flags of the persons have to be set before this is
// called.
void GatherIncomeAndDeductions(GatheredYear& year) {
  const IncomeRecords records = GatherIncomeRecords(year.menu, year.client.database);
  const RentalDeductions rental = GatherRentalDeductions(year, records.rents);
  AddLines(year, records, kIncome, year.situation.income);
  // The spouse's figures are filled only in a joint year. Otherwise the spouse's income is just
  // totalled as left out, and the person keeps the values it had.
  FillPerson(year, year.situation.self, "SELF", records, rental);
  if (year.withSpouse)
    FillPerson(year, year.situation.spouse, "SPOUSE", records, rental);
  else
    year.situation.leftOut = SumIncome(records, "SPOUSE");
  ListDeductions(year, records, rental);
  ListTaxPaid(year, records);
  // Gross interest first, then the tax deducted from it, both from the same taxed deposits.
  year.situation.deposits = {year.Total("P_ITI_IN", AmountIf("GROSS", IsTaxedDeposit)),
                             year.Total("P_ITI_IN", AmountIf("TAX_DEDUC", IsTaxedDeposit))};
  ListTaxOnPolicies(year, records);
  // These two stay in this order and after ListTaxOnPolicies, since the first reads the other
  // taxes and the second reads the first.
  year.situation.isSurelySelfAssessed = IsSurelySelfAssessed(year);
  year.situation.isSelfAssessed = IsSelfAssessed(year);
  // Already an amount of tax, so it goes straight to the credits without a rate.
  year.Add(year.situation.credits, "Top slicing relief",
           records.scheduleE.self.topSlicingRelief + (year.withSpouse ? records.scheduleE.spouse.topSlicingRelief : 0));
}
