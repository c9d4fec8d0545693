// What the sheet says beside its figures: where the right amount can't be had from what is on file, the figures stay
// as they are entered and one sentence tells the reader.
#include "common/cgt_functions.h"
#include "common/exchange_rates.h"
#include "common/family.h"
#include "common/tax_years.h"
#include "computation/allowances.h"
#include "computation/capital_losses.h"
#include "computation/gathered_year.h"
#include "facts/abroad.h"
#include "facts/children.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/maintenance.h"
#include "facts/property.h"
#include "facts/reliefs.h"
#include "facts/trades.h"

namespace {

using Year = const GatheredYear&;

// Strictly above 0, so a total of nothing, or one that negative rows pull below 0, raises no note.
// Entries of kNotes that show the amount ask year.Total for the same table and amount again, so
// change the two together.
bool Has(Year year, const char* table, const Amount& amount) { return year.Total(table, amount) > 0; }

// Reads the status on file and not GetMaritalStatus; the notes on separation and
// MaintenanceUnderSpouse rest on these two spellings, which must match exactly.
bool LivesApart(Year year) { return year.marStat.STAT == "Separated" || year.marStat.STAT == "Divorced"; }

// Where the income is entered depends on the year: 2003 looks at the column ARTEX of the trades,
// 2004 at the PROFIT of those rows of EXEMPT that IsArtistsExemption accepts.
bool HasArtistsExemption(Year year) {
  return year.Yr1() < 2004 ? Has(year, "TRADE", "ARTEX") : Has(year, "EXEMPT", AmountIf("PROFIT", IsArtistsExemption));
}

/// What a change of the situation adds to the tax.
double TaxAddedBy(Year year, const std::function<void(TaxSituation&)>& change) {
  // The change falls on a copy, so that trying out a "what if" leaves the situation that goes on
  // to the sheet as it is.
  TaxSituation changed = year.situation;
  change(changed);
  // Callers look at the sign: with a net tax of 5,000.00 now and 4,700.00 after the change the
  // result is -300.00, so the change saves tax. Rounding to cents keeps a stray fraction of a
  // floating-point difference from passing for a real one.
  return RoundToCents(ComputeTax(changed).netTax - ComputeTax(year.situation).netTax);
}

/// Class S on what somebody has beside pay that frees it of PRSI.
bool OwesClassSBesidePay(Year year) {
  // Kept apart for each spouse, since pay of the one says nothing about the class S of the other.
  const OfCouple<double> pay = year.Sum("P_SALPEN", AmountIf("GROSS", IsPayWithoutFurtherPrsi));
  const auto owes = [&](double pay, TaxPerson TaxSituation::*person) {
    // Takes class S away from this person alone and sees whether the tax falls. Somebody who
    // doesn't owe it gives an unchanged copy, hence a difference of 0 and no note. Testing the pay
    // first spares two computations of the tax for whoever has none of this kind.
    return pay > 0 && TaxAddedBy(year, [&](TaxSituation& s) { (s.*person).owesClassS = false; }) < 0;
  };
  return owes(pay.self, &TaxSituation::self) || owes(pay.spouse, &TaxSituation::spouse);
}

// Joint leases are left to the note that asks for a row for each spouse, so a lease that is both
// joint and undated gets that sentence alone.
bool IsUndatedFarmLease(const Row& row) {
  return IsExemptFarmLease(row) && !IsJointFarmLease(row) && row.IsEmpty("FL_LEASE");
}

// Looks at no year itself. Two notes share it, on either side of kFirstYearOfPolicyRates: before
// it the gains are named with their amount as left out, from it on a sentence without an amount
// says how they are taxed.
double GainsOfPolicies(Year year) {
  const TForeignIncomeTotalsRec foreign = GatherForeignIncomeTotals(year.menu, year.client.database);
  const auto gains = [](const ForeignFigures& of) { return of.policyGains + of.personalPolicyGains; };
  return year.Total({gains(foreign.self), gains(foreign.spouse)});
}

// Goes through the table of every kind of foreign income and names each country once. Rows of
// France, of no country and of France again, none with a rate, give "(no country), France". The
// empty text means that nothing lacks a rate, and the note depends on that.
QString CountriesWithoutRate(Year year) {
  const OrvoQueryPtr rates = year.client.Open("P_REST");
  QStringList countries;
  for (const foreign_income::Kind& kind : foreign_income::kAll) {
    QStringList columns{kind.gross};
    // Of policies and funds the gains count too.
    if (kind == foreign_income::kInterest) columns += QStringList{"FTAX", "ITAX", "NONREL43", "GAIN43"};
    // Open may give no rows object at all, so the pointer is tested before each look at Eof.
    for (const OrvoQueryPtr rows = year.Open(kind.table); rows && !rows->Eof(); rows->Next()) {
      const Row& row = rows->Current();
      const QString country = row.Text("COUNTRY");
      // A spouse's row counts only where the couple is computed together; otherwise the sheet
      // would complain about a rate that its figures don't use.
      const bool isAssessed = year.withSpouse || row.Text("SELF") != "Spouse";
      // Any amount other than 0 counts, a negative one too, and one column is enough. A row that
      // was opened but never filled in names no country.
      const bool hasAmounts = std::ranges::any_of(columns, [&](const QString& one) { return row.Number(one) != 0; });
      // The rate is looked up only for rows that matter. A rate of 0 or below is treated like one
      // that is missing.
      if (isAssessed && hasAmounts && DataSetExchangeRate(country, rates) <= 0)
        countries << (country.isEmpty() ? "(no country)" : country);
    }
  }
  countries.removeDuplicates();
  // Sorted so that the sentence doesn't depend on the order in which the tables and their rows are
  // read.
  countries.sort();
  return countries.join(", ");
}

/// Keeping a result puts a rate of 1 on file where there was none, so that is no rate either.
bool LacksSterlingRate(Year year) {
  const TUKIncomeTotalsRec uk = GatherUKIncomeTotals(year.menu, year.client.database);
  // Compared with 0 and not asked to be above it, so a negative sum needs a rate as well.
  const auto hasIncome = [](const UKFigures& of) { return of.Untaxed() + of.taxedInterest + of.crossBorderPay != 0; };
  // The spouse's income matters only in a joint computation, and the rate is looked up only once
  // there is income to convert. A true rate of exactly 1 can't be told from a missing one here.
  return (hasIncome(uk.self) || (year.withSpouse && hasIncome(uk.spouse))) && GetSterlingExchangeRate(year.client) == 1;
}

// The member pointer says which cut is meant, tradeLossesCut or rentalLossesCut, so both notes add
// up self and spouse alike. Rounding keeps less than half a cent from raising a note about 0.00.
double LossesCut(Year year, double TaxPerson::*cut) {
  return RoundToCents(year.situation.self.*cut + year.situation.spouse.*cut);
}

/// What the summary of rents leaves unclaimed.
double UnclaimedOfRents(Year year, double (*unclaimed)(const Row& summary, Who who, double rents)) {
  // Without rents in the menu, C5CAPALL isn't read at all, so amounts left standing there raise no
  // note.
  if (year.menu.CASE5 <= 0) return 0;
  const Row summary = year.client.FirstRow("C5CAPALL");
  const TRentalTotalsRec rents = GatherRentalTotals(year.menu, year.client.database);
  // Each person is measured against their own rents, and only the results are added: what one
  // spouse leaves unclaimed isn't held against the rents of the other.
  const auto of = [&](Who who) { return unclaimed(summary, who, rents.Of(who).income); };
  return year.Total({of("SELF"), of("SPOUSE")});
}
// This and the next function differ only in the rule they hand over. Their notes call them twice,
// once for the condition and once for the amount, so such a rule must give the same answer each
// time.
double UnclaimedRentalAllowances(Year year) { return UnclaimedOfRents(year, RentalAllowancesUnclaimed); }
double UnclaimedRentalLosses(Year year) { return UnclaimedOfRents(year, RentalLossUnclaimed); }

/// From the chargeable assets, unless the user types the year's summary of gains instead.
double LossesOfAssets(Year year, double (*losses)(RowsRef disposals, Who who)) {
  // With a typed summary the single assets don't make up the year's gains, so 0 keeps both notes
  // that rest on them away.
  if (HasTypedCgtSummary(year.client)) return 0;
  const OrvoQueryPtr disposals = year.Open("DISPOSAL");
  return year.Total({losses(disposals, "SELF"), losses(disposals, "SPOUSE")});
}
double UnclaimedCapitalLosses(Year year) { return LossesOfAssets(year, CapitalLossesUnclaimed); }
double CapitalLossesCountedTwice(Year year) { return LossesOfAssets(year, CapitalLossesEnteredTwice); }
double UnclaimedLossesForSpouse(Year year) {
  // Needs a spouse in the same computation, since the loss is to be set against that spouse's
  // gains. The result is a single amount and not one for each person, and its note starts only
  // above 1.
  if (!year.withSpouse || HasTypedCgtSummary(year.client)) return 0;
  return CapitalLossesForSpouse(year.Open("DISPOSAL"), year.Yr1());
}
// The excess is worked out for each person and then added, so the sentence shows one figure for
// the couple.
double LostCapitalLosses(Year year) {
  const OrvoQueryPtr disposals = year.Open("DISPOSAL");
  return year.Total({CapitalLossesAboveGains(disposals, "SELF"), CapitalLossesAboveGains(disposals, "SPOUSE")});
}

// Measures each person with the figures of the selected year. The note only informs, because what
// isn't relieved here goes on by itself, unlike the amounts that AmountsToEnterAgain names.
double PensionsAboveLimit(Year year) {
  const auto of = [&](const TaxPerson& person) { return UnrelievedPensions(person, year.Figures()); };
  return year.Total({of(year.situation.self), of(year.situation.spouse)});
}

/// Amounts above the limits of the year, which the carry forward doesn't take along: "18,250.00 of film investments".
QString AmountsToEnterAgain(Year year) {
  const TaxPerson &self = year.situation.self, &spouse = year.situation.spouse;
  const auto above = [&](double TaxPerson::*invested, double limit) {
    // The limit holds for each person, and one who stays below it counts as 0, not as room for the
    // other. With a limit of 30,000, investments of 48,250 and 10,000 give 18,250 + 0 = 18,250.
    const auto of = [&](const TaxPerson& person) { return std::max(person.*invested - limit, 0.0); };
    return limit > 0 ? of(self) + of(spouse) : 0;  // a year may lack its figures
  };
  // The first two are measured here against the figures of the year; the contributions to schemes
  // arrive as the part above their limit and are only added.
  const std::pair<double, const char*> amounts[] = {
      {above(&TaxPerson::film, year.Figures().FILM_MAX), "film investments"},
      {above(&TaxPerson::enterpriseScheme, year.Figures().BES_MAX), "investments under the business expansion scheme"},
      {self.premiums.schemesAboveLimit + spouse.premiums.schemesAboveLimit, "contributions to employers' schemes"},
  };
  QStringList named;
  // Less than 1 is passed over, so that remains of rounding don't ask the user to enter a few
  // cents again.
  for (const auto& [amount, what] : amounts)
    if (amount >= 1) named << SheetAmount(amount) + " of " + what;
  // Empty when nothing is above a limit; the note takes that as its condition and prints the same
  // text as its detail.
  return named.join(", ");
}

/// What is claimed in the summary of rents above what there is.
double RentalExcess(Year year, const QString& claim, double (*used)(const Row& summary, Who who)) {
  // The claim is the name of the client's own column, and the spouse's has the same name with "SP"
  // behind it: "CAPALL" reads CAPALL and CAPALLSP. A new claim must follow that pattern.
  if (year.menu.CASE5 <= 0) return 0;
  const Row summary = year.client.FirstRow("C5CAPALL");
  // What is claimed less what the computation can use: a claim of 5,000 of which 3,200 is used
  // leaves 1,800. Rounding keeps a claim that is used in full at 0 and so without a note.
  return RoundToCents(year.Total(
      {summary.Number(claim) - used(summary, "SELF"), summary.Number(claim + "SP") - used(summary, "SPOUSE")}));
}
double RentalAllowancesCut(Year year) { return RentalExcess(year, "CAPALL", RentalAllowancesUsed); }
double RentalLossesInExcess(Year year) { return RentalExcess(year, "LOSS", RentalLossUsed); }

double MaintenanceUnderSpouse(Year year) {
  // A couple living together and a menu without maintenance give 0 before MaintenancePaidBy is
  // asked.
  return LivesApart(year) && year.menu.MAINTPAY > 0 ? MaintenancePaidBy("SPOUSE", year.marStat).amount : 0;
}

/// Rental allowances that are claimed against other income than there is. Losses of trades come after them, and what is
/// left of these goes on by itself.
double RentalAllowancesWithoutIncome(Year year) {
  if (year.menu.CASE5 <= 0) return 0;
  const Row summary = year.client.FirstRow("C5CAPALL");
  // Only the claims against other income, the client's and the spouse's; those against the rents
  // themselves have notes of their own.
  const double claimed = year.Total({summary.Number("EXOTH"), summary.Number("EXOTHSP")});
  const TaxComputation tax = ComputeTax(year.situation);
  // Below 0 as long as the income covers the deductions. The result then is below 0 too, so
  // callers must test for more than 0 and not for other than 0.
  const double excess = SumOf(tax.deductions).Total() - SumOf(year.situation.income).Total();
  // Unused losses come off first, and no more can be named than was claimed. With 4,000 claimed,
  // deductions of 20,000, income of 15,000 and unused losses of 2,000, the excess is 5,000 and the
  // result the lesser of 4,000 and 3,000: 3,000.
  return RoundToCents(std::min(claimed, excess - tax.unusedLosses));
}

/// From 2002 on a person must give a body so much in a year, but for gifts under section 483.
double GiftsBelowMinimum(Year year) {
  constexpr double kLeast = 250;
  if (year.Yr1() < 2002) return 0;
  // Keyed by person, type and body, because the minimum holds for the whole year and not for a
  // single gift. Gifts of 150 and 120 to one body make 270 and pass; a lone 150 to another is
  // returned.
  std::map<QStringList, double> given;
  for (const OrvoQueryPtr gifts = year.Open("GIFTS"); gifts && !gifts->Eof(); gifts->Next()) {
    const Row& gift = gifts->Current();
    const bool isAssessed = year.withSpouse || gift.Text("SELF") != "Spouse";
    // Type and name are lowered in case for the key, so that the same body written in two ways
    // isn't split into two sums that both seem too small.
    if (isAssessed && gift.Text("G_TYPE") != "G")
      given[{gift.Text("SELF"), gift.Text("TYPE").toLower(), gift.Text("COLLEGE").toLower()}] += gift.Number("AMOUNT");
  }
  double sum = 0;
  // The sum of a body counts whole or not at all, and exactly 250 is enough.
  for (const auto& [body, amount] : given) sum += amount < kLeast ? amount : 0;
  return sum;
}

double UndatedPreliminaryTax(Year year) {
  // Once the situation has preliminary tax there is nothing to report. Otherwise the amount on
  // file in PTAX_PAID is what the sheet has left undeducted.
  return year.situation.preliminaryTax ? 0 : year.client.FirstRow("TAX1").Number("PTAX_PAID");
}

// True as well where no children are on file at all. So a lone parent without children on file
// gets the note about grown-up children, and LacksStatusOfParent stays silent for a single client
// without any.
bool HasOnlyGrownUpChildren(Year year) { return std::ranges::all_of(year.client.Rows("P_CHILDR"), IsGrownUp); }

/// All children raise the exemption limit: a student's college may just not be entered.
bool PaysLessForGrownUpChildren(Year year) {
  if (!year.situation.household.exemptionChildren) return false;
  const int grownUp = std::ranges::count_if(year.client.Rows("P_CHILDR"), IsGrownUp);
  // Computes the tax once more without the grown-up children: with three children, two of them
  // grown up, it compares against one. More tax without them means that they lower it now. Where
  // the exemption limit plays no part the difference is 0 and the user isn't bothered.
  return grownUp && TaxAddedBy(year, [&](TaxSituation& s) { s.household.exemptionChildren -= grownUp; }) > 0;
}

bool LacksChildsMaintenance(Year year) {
  const OrvoQueryPtr children = year.Open("P_CHILDR");
  // One such child is enough. The rule gets allSched, from which the note also takes the age it
  // names, so the test and the sentence rest on the same figures.
  return CountFiltered([&](const Row& child) { return LacksCostOfMaintenance(child, year.allSched); }, children) > 0;
}

/// Of a child who was saved or carried forward while the limit went on.
bool HasLowerChildsCredit(Year year) {
  const OrvoQueryPtr children = year.Open("P_CHILDR");
  const auto isLower = [&](const Row& child) {
    // Compares the credit kept with the child to one worked out afresh. Only a lower one counts; a
    // higher one raises no note.
    return child.Number("ALLOWANCE") < CalcIncapacitatedChildAllowance(child, year.allSched);
  };
  return year.Yr1() >= 2001 && CountFiltered(isLower, children) > 0;
}

/// By the status on file: a spouse who is assessed alone counts as single too.
bool LacksStatusOfParent(Year year) {
  if (year.marStat.STAT != "Single" || HasOnlyGrownUpChildren(year)) return false;
  // Tries the other status on a copy: IsLoneParent is asked as if "Single Parent" had been chosen,
  // so the advice is given only where following it would make a difference.
  TMarStatRec parent = year.marStat;
  parent.STAT = "Single Parent";
  return IsLoneParent(parent, year.Figures(), year.client.database);
}

// Plain function pointers, so the lambdas in kNotes can't capture anything and must find all they
// need in the year. A sentence with %1 needs a detail, and one without detail is printed as it
// stands.
struct Note {
  bool (*applies)(Year);
  const char* sentence;
  QString (*detail)(Year) = nullptr;  // stands for %1
};

// The order here is the order on the sheet. The entries don't exclude one another: each that
// applies adds its sentence, so two that could fit the same case must keep apart by their own
// conditions, as those before and after 2001 do.
const Note kNotes[] = {
    // The household
    {[](Year y) { return y.situation.leftOut != 0; },
     "The spouse's income of %1 is left out: the client is assessed as a single person.",
     [](Year y) { return SheetAmount(y.situation.leftOut); }},
    {[](Year y) {
       // Tied to the date of the marriage, so the note comes in that one tax year and is gone in
       // the next.
       return GetMaritalStatus(y.marStat) == "Married" && IsInYear(y.taxYears.Selected(), y.marStat.DATE_MAR);
     },
     "In the year of marriage both are taxed as single persons. This computation shows the tax of a couple assessed "
     "jointly: where that is less, a refund can be claimed of the part that falls on the months of marriage."},
    {[](Year y) { return LivesApart(y) && IsInYear(y.taxYears.Selected(), y.marStat.DATE_SEP); },
     "In the year of separation the spouse who was assessed for both is due the couple's personal credit and band, and "
     "owes tax on the other's income up to that day. This computation is that of one person."},
    {[](Year y) { return y.Yr1() < 2002 && !y.withSpouse && CalcYearsWidowed(y.marStat, y.client.database) == 0; },
     "In the year of bereavement the couple's band may be due to the spouse who was assessed for both; this "
     "computation is that of one person."},
    {[](Year y) { return LivesApart(y) && y.marStat.MAINT_SP; },
     "Nothing is given for wholly maintaining the spouse: enter what is due as an adjustment to the personal tax "
     "credits."},
    {[](Year y) {
       // Two separate reasons for one sentence: a lone parent none of whose children is young
       // enough, or grown-up children who lower the tax through the exemption limit. Joined here,
       // so that a client with both reads it once.
       return (y.situation.household.loneParent && HasOnlyGrownUpChildren(y)) || PaysLessForGrownUpChildren(y);
     },
     "Only children under 18, in full-time education or incapacitated raise the exemption limit, or bring a lone "
     "parent credit and band: enter the \"Educational Establishment\", or delete the children who have grown up."},
    {LacksChildsMaintenance,
     "From the age of %1 on an incapacitated child's credit is limited to the \"Cost of Maintenance\": nothing is "
     "given until that is entered.",
     [](Year y) { return QString::number(y.allSched.INC_AGE_L); }},
    {HasLowerChildsCredit,
     "The credit for an incapacitated child is higher than the one on file: open the child, press Edit and then OK."},
    {LacksStatusOfParent,
     "A single client gets no credit for bringing up a child alone: where it is due, choose the status \"Single "
     "Parent\"."},
    {[](Year y) { return y.Yr1() >= 1999 && y.marStat.NONRES_S && !y.marStat.TCR_ADJ && !y.marStat.NO_CRED; },
     "The personal credit of a non-resident is left out. Citizens of Ireland and the European Union are due a share of "
     "it, or all: enter that as an adjustment."},

    // Income
    {[](Year y) { return y.Yr1() >= 2001 && HasRentAboveRelief(y); },
     "The rent of rooms in the home is left out, but it is above the limit of %1 for rent-a-room relief, so that all "
     "of it is taxable.",
     [](Year y) { return SheetAmount(RentARoomLimit(y.Yr1())); }},
    {[](Year y) { return y.Yr1() < 2001 && HasRentAboveRelief(y); },
     "The rent of rooms in the home is left out, but rent-a-room relief begins only with 2001."},
    {[](Year y) { return Has(y, "PROPERTY", AmountIf("INCOME", IsJointFarmLease)); },
     "A leased farm that is entered as Joint is taxed without its exemption: enter a row for each spouse."},
    {[](Year y) { return Has(y, "PROPERTY", AmountIf("INCOME", IsUndatedFarmLease)); },
     "A leased farm without its \"Date of Lease\" is exempt only up to the lowest limit: enter the date."},
    {HasArtistsExemption, "Exempt artists' income bears PRSI and levies, which are not in this computation."},
    {[](Year y) {
       // The limit is strict: at 69 the note appears, at 70 it doesn't.
       return y.situation.household.age < 70 && Has(y, "EXEMPT", AmountIf("PROFIT", IsOfWoodlandsOrStallions));
     },
     "Exempt income from woodlands and stallions bears PRSI and levies, which are not in this computation."},
    {OwesClassSBesidePay,
     "With pay in PRSI class B, C or D there is no PRSI on other income: tick \"Claim PRSI Exemption\" in \"Personal "
     "Details\", and choose \"Ex. from Dept. of S.W.\" there."},
    {[](Year y) { return y.Yr1() >= 2005 && Has(y, "P_GB_NI", AmountIf("STERLING", IsDepositInUk)); },
     "Interest on deposits in the United Kingdom bears only the standard rate from 2005 on: move the gross amount, in "
     "euro and without tax, to \"EU/Irish Taxed Interest\" with the source \"EU\". Leave the row of an account opened "
     "in the year: the return names it."},
    {[](Year y) { return y.Yr1() >= 2005 && Has(y, "P_OC_IN", AmountIf("STERLING", IsDepositInEu)); },
     "Interest on deposits in other member states bears only the standard rate from 2005 on: move the gross amount and "
     "its tax, in euro, to \"EU/Irish Taxed Interest\" with the source \"EU\". Leave the row of an account opened in "
     "the year: the return names it."},
    {[](Year y) { return y.Yr1() >= kFirstYearOfPolicyRates && GainsOfPolicies(y) > 0; },
     "Gains and non-relevant payments from foreign life policies and funds are taxed outside the total income, and "
     "without PRSI and levies."},
    {[](Year y) { return y.Yr1() < kFirstYearOfPolicyRates && GainsOfPolicies(y) > 0; },
     "Gains and non-relevant payments of %1 from foreign life policies and funds are left out: their rates begin only "
     "with 2001.",
     [](Year y) { return SheetAmount(GainsOfPolicies(y)); }},
    {[](Year y) { return !CountriesWithoutRate(y).isEmpty(); },
     "Amounts from these countries are taken unconverted, for want of an exchange rate in Currency Table: %1.",
     CountriesWithoutRate},
    {LacksSterlingRate,
     "Amounts from the United Kingdom are taken unconverted, for want of an exchange rate: every window under UK "
     "Income asks for it."},

    // Reliefs
    {[](Year y) { return y.Yr1() >= 2005 && Has(y, "TRADE", AllowancesApportionedAway); },
     "Capital allowances of %1 are left out: more is claimed than there is of the apportioned profit.",
     [](Year y) { return SheetAmount(y.Total("TRADE", AllowancesApportionedAway)); }},
    {[](Year y) { return LossesCut(y, &TaxPerson::tradeLossesCut) > 0; },
     "Losses of trades of %1 are left out: more is claimed against the profit than there is of it. Claim what was "
     "brought forward only up to the profit of the same trade, so that the rest goes on to the next year.",
     [](Year y) { return SheetAmount(LossesCut(y, &TaxPerson::tradeLossesCut)); }},
    {[](Year y) { return Has(y, "TRADE", LossesClaimedInExcess); },
     "Losses of trades of %1 are left out: more is claimed than there are on file.",
     [](Year y) { return SheetAmount(y.Total("TRADE", LossesClaimedInExcess)); }},
    {[](Year y) { return RentalAllowancesCut(y) > 0; },
     "Capital allowances of rented property of %1 are left out: more is claimed than there are on file.",
     [](Year y) { return SheetAmount(RentalAllowancesCut(y)); }},
    {[](Year y) { return RentalAllowancesWithoutIncome(y) > 0; },
     "Capital allowances of rented property of %1 find no income: take them out of the \"Amount Used Against Other "
     "Income\" of whoever has too little income, in \"Case V Capital Allowances\", so that they are carried forward.",
     [](Year y) { return SheetAmount(RentalAllowancesWithoutIncome(y)); }},
    {[](Year y) { return RentalLossesInExcess(y) > 0; },
     "Rental losses of %1 are left out: more is claimed than there are on file.",
     [](Year y) { return SheetAmount(RentalLossesInExcess(y)); }},
    {[](Year y) { return LossesCut(y, &TaxPerson::rentalLossesCut) > 0; },
     "Rental losses of %1 are left out: they go only against the rents that capital allowances leave. Lower \"Current "
     "Year Claim\" in \"Case V Capital Allowances\", so that they are carried forward.",
     [](Year y) { return SheetAmount(LossesCut(y, &TaxPerson::rentalLossesCut)); }},
    {[](Year y) { return Has(y, "TRADE", AllowancesUnclaimed); },
     "Capital allowances of trades of %1 are not claimed, although there is profit for them: add them to \"Used "
     "Against Profit\".",
     [](Year y) { return SheetAmount(y.Total("TRADE", AllowancesUnclaimed)); }},
    {[](Year y) { return UnclaimedRentalAllowances(y) > 0; },
     "Capital allowances of rented property of %1 are not claimed, although there are rents for them: add them to "
     "\"Amount Used Against Case V Income\" in \"Case V Capital Allowances\".",
     [](Year y) { return SheetAmount(UnclaimedRentalAllowances(y)); }},
    {[](Year y) { return Has(y, "TRADE", LossBroughtForwardUnclaimed); },
     "Losses of trades of %1 were brought forward and are not claimed, although there is profit for them: add them to "
     "\"Case I and II C/Y Claim\" under S382.",
     [](Year y) { return SheetAmount(y.Total("TRADE", LossBroughtForwardUnclaimed)); }},
    {[](Year y) { return UnclaimedRentalLosses(y) > 0; },
     "Rental losses of %1 are not claimed, although there are rents for them: add them to \"Current Year Claim\" in "
     "\"Case V Capital Allowances\".",
     [](Year y) { return SheetAmount(UnclaimedRentalLosses(y)); }},
    {[](Year y) { return UnclaimedCapitalLosses(y) > 0; },
     "Capital losses of %1 are not claimed, although there are gains for them: add them to the claim under Losses "
     "in \"Chargeable Assets\".",
     [](Year y) { return SheetAmount(UnclaimedCapitalLosses(y)); }},
    {[](Year y) { return UnclaimedLossesForSpouse(y) > 1; },  // less is rounding
     "Capital losses of %1 are not claimed, although the spouse has gains for them: under Losses in \"Chargeable "
     "Assets\" enter \"Losses to Spouse\" with the loss, and \"Losses from Spouse\" and \"Current Year Claim\" with "
     "the gain.",
     [](Year y) { return SheetAmount(UnclaimedLossesForSpouse(y)); }},
    {[](Year y) { return CapitalLossesCountedTwice(y) > 0; },
     "Capital losses of %1 count twice, as a gain below 0 and under Losses: take them out of \"Gain For Year\" in "
     "\"Chargeable Assets\".",
     [](Year y) { return SheetAmount(CapitalLossesCountedTwice(y)); }},
    {[](Year y) { return LostCapitalLosses(y) > 0; },
     "Capital losses of %1 are above the gains of the year and end with it: enter a loss under Losses in \"Chargeable "
     "Assets\", not as a gain below 0, and claim it only up to the gains.",
     [](Year y) { return SheetAmount(LostCapitalLosses(y)); }},
    {[](Year y) { return PensionsAboveLimit(y) > 0; },
     "Pension premiums of %1 are above the limit of the year: they go on into the next one.",
     [](Year y) { return SheetAmount(PensionsAboveLimit(y)); }},
    {[](Year y) { return !AmountsToEnterAgain(y).isEmpty(); },
     "Above the limits of the year, and to be entered again in the next one, which may relieve them: %1.",
     AmountsToEnterAgain},
    {[](Year y) { return y.Yr1() > kLastYearOfForeignEarnings && Has(y, "FE_DED", "FED"); },
     "The foreign earnings deduction of %1 is left out: that relief ended with 2003.",
     [](Year y) { return SheetAmount(y.Total("FE_DED", "FED")); }},
    {[](Year y) {
       // Both years belong to the range, and only contracts that IsPrsaContract accepts and that
       // still have an annuity to relieve count.
       return y.Yr1() >= 2002 && y.Yr1() <= 2004 && Has(y, "P_RETIR", AmountIf(AnnuityToRelieve, IsPrsaContract));
     },
     "A PRSA stands among the retirement annuities, where this year's return doesn't take it for one: move it to the "
     "PRSA window."},
    {[](Year y) { return MaintenanceUnderSpouse(y) > 0; },
     "Maintenance of %1 is left out: under \"Spouse\" stands what the spouse paid. Enter what the client paid under "
     "\"Self\".",
     [](Year y) { return SheetAmount(MaintenanceUnderSpouse(y)); }},
    {[](Year y) { return Has(y, "P_COVE", AmountIf("AMOUNT", IsUnrelievedCovenant)); },
     "Covenants of %1 are left out: with the relationship and beneficiary entered they get no relief. Relief is due "
     "for those who are incapacitated or 65 or over, except one's own minor child: choose the relationship \"Other\", "
     "and \"Incapacitated Person\" for a minor too.",
     [](Year y) { return SheetAmount(y.Total("P_COVE", AmountIf("AMOUNT", IsUnrelievedCovenant))); }},
    {[](Year y) { return y.Yr1() >= 2002 && Has(y, "P_COVE", AmountIf("AMOUNT", IsRelievedCovenantToUniversity)); },
     "A covenant to a university is relieved as in earlier years, although that relief ended with 2001."},
    {[](Year y) { return GiftsBelowMinimum(y) > 0; },
     "Gifts of %1 are relieved here, though no relief is due: a body must have at least 250.00 from a person in the "
     "year. Delete them.",
     [](Year y) { return SheetAmount(GiftsBelowMinimum(y)); }},
    {[](Year y) { return y.Yr1() >= 2001 && y.situation.isSelfAssessed && Has(y, "SCHOOLS", "AMOUNT"); },
     "A gift to a school gets only the standard rate here, although since 2001 it comes off the income of the "
     "self-assessed: enter it under \"Gifts to Approved Bodies\" instead."},
    {[](Year y) { return y.Yr1() >= kFirstYearOfRelievedInsurance && Has(y, "PMEDICAL", "PREM_PAID"); },
     "Premiums of %1 for medical insurance are left out: the insurer has relieved them.",
     [](Year y) { return SheetAmount(y.Total("PMEDICAL", "PREM_PAID")); }},

    // Tax paid and payable
    {[](Year y) {
       // Includes the age of 65 itself, as the sentence says.
       return y.situation.household.age >= 65 && Has(y, "P_ITI_IN", AmountIf("TAX_DEDUC", IsSpecialSavings));
     },
     "The tax on special savings accounts is left out; at 65 or over it may be repayable."},
    {[](Year y) { return Has(y, "PMEDICAL", "NET_PREM"); },
     "The tax on medical insurance premiums that were paid for employees is payable besides."},
    {[](Year y) { return Has(y, "D_SHARES", "TAX_DUE"); }, "Deferred tax of %1 on share options is payable besides.",
     [](Year y) { return SheetAmount(y.Total("D_SHARES", "TAX_DUE")); }},
    {[](Year y) { return Has(y, "TRADE", "ADDTAX_01"); },
     "Additional tax of %1 from the review of the preceding year is payable besides.",
     [](Year y) { return SheetAmount(y.Total("TRADE", "ADDTAX_01")); }},
    {[](Year y) { return UndatedPreliminaryTax(y) > 0; },
     "Preliminary tax of %1 is not deducted: it has no date of payment.",
     [](Year y) { return SheetAmount(UndatedPreliminaryTax(y)); }},
};

/// Figures that the year lacks, where they would have counted.
void NoteMissingFigures(TaxSituation& situation) {
  const TaxPerson &self = situation.self, &spouse = situation.spouse;
  // One person who owes class S is enough to need its figures.
  const bool classS = self.owesClassS || spouse.owesClassS;
  // Each figure carries its own condition, so a gap in the year's figures is mentioned only where
  // this client's tax would have used it. A single person hears nothing of the couples' band, and
  // somebody without film investments nothing of their share.
  const struct {
    const char *column, *says;
    bool needed;
  } figures[] = {
      {"STAND_RATE", "standard rate of tax", true},
      {"HIGH_RATE", "higher rate of tax", true},
      {"BAND_SING", "standard rate band", !situation.household.couple},
      {"BAND_MAR1", "standard rate band of couples", situation.household.couple},
      {"EXL_SING", "exemption limits", true},
      {"MARG_RATE", "rate of marginal relief", true},
      {"FILM_PCT", "share of film investments that is relieved", self.film + spouse.film > 0},
      {"BES_MAX", "limit of the business expansion scheme", self.enterpriseScheme + spouse.enterpriseScheme > 0},
      {"PRS_RATE", "rate of class S PRSI", classS},
      {"PRS_MIN", "least contribution of class S PRSI", classS},
      {"HLTH_RATE", "rate of the health contribution", true},
  };
  // The column name serves twice, to look the figure up among the missing ones and to tell the
  // reader which entry to fill, so it must be spelt as missingFigures has it.
  for (const auto& figure : figures)
    if (figure.needed && situation.missingFigures.contains(figure.column))
      situation.notes << QString("The %1 of this year is not on file (%2); the computation is without it.")
                             .arg(figure.says, figure.column);
}

}  // namespace

// Needs the situation complete, since many conditions read it or compute the tax from it. The
// notes are added to those already there and nothing is cleared, so a second call on the same year
// would repeat them.
void GatherNotes(GatheredYear& year) {
  // Comes first, so that missing figures, which can put the whole computation in doubt, stand
  // before the remarks on single entries.
  NoteMissingFigures(year.situation);
  for (const Note& note : kNotes)
    if (note.applies(year))
      year.situation.notes << (note.detail ? QString(note.sentence).arg(note.detail(year)) : QString(note.sentence));
}
