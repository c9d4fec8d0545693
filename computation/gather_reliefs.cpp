/*
 * Gathers what lowers a client's tax for the year: charges and reliefs as named items, credits,
 * the tax owed on payments to others, and each person's premiums and investments. Charges are
 * listed among the reliefs and also added to a running total; reliefs that aren't charges are only
 * listed. The spouse's amounts are dropped where the spouse is assessed alone, so the listing code
 * can pass both. Premiums go straight into the person and add no item here. They keep two scheme
 * figures that the person already holds, so whatever sets those must run first.
 */
#include "computation/allowances.h"
#include "computation/gathered_year.h"
#include "computation/incentives.h"
#include "facts/children.h"
#include "facts/maintenance.h"
#include "facts/reliefs.h"

namespace {

/// What also comes off the income that the exemption looks at.
void AddCharge(GatheredYear& year, const QString& name, const OfCouple<double>& amounts) {
  year.Add(year.situation.reliefs, name, amounts);
  // The listed item is rounded to two decimals, but this total takes the unrounded amounts.
  year.situation.charges += year.Total(amounts);
}

/// Charges on income; who pays one after deducting tax owes that tax.
void ListCharges(GatheredYear& year) {
  TaxSituation& s = year.situation;
  const double rate = year.Figures().STAND_RATE;
  const auto covenants = [&](const char* relief) {
    return year.Sum("P_COVE", AmountIf("AMOUNT", [=](const Row& row) { return row.Text("RELIEF") == relief; }));
  };
  const OfCouple<double> full = covenants("FULL"), limited = covenants("FIVE");
  // While MAINTPAY isn't marked, an empty payment is used, both for the gross amount and for the
  // tax on it.
  const auto maintenance = [&](Who who) {
    return year.menu.MAINTPAY > 0 ? MaintenancePaidBy(who, year.marStat) : MaintenancePayment();
  };
  s.self.maintenancePaid = maintenance("SELF").Gross(rate);
  s.spouse.maintenancePaid = year.withSpouse ? maintenance("SPOUSE").Gross(rate) : 0;
  AddCharge(year, "Maintenance paid", {s.self.maintenancePaid, s.spouse.maintenancePaid});
  AddCharge(year, "Covenants to the incapacitated", full);
  // Covenants under FIVE are neither listed as a relief nor added to the charges here; they are
  // only noted for the person.
  s.self.covenants = limited.self;
  s.spouse.covenants = year.withSpouse ? limited.spouse : 0;
  AddCharge(year, "Other charges", year.Sum("P_OTH_OU", "GROSS"));

  // A part of the GROSS charged above: only what was paid after tax leads to tax owed.
  const OfCouple<double> outgoings = year.Sum("P_OTH_OU", AmountIf("GROSS", IsPaidAfterTax));
  const OfCouple<double> toNonResidents = year.Sum("P_PAY_RE", "TAX_DEDUC");
  const auto deducted = [&](Who who) {
    // The rate is a fraction. At 0.2, with full covenants of 1000, outgoings of 500, no
    // maintenance and 30 in TAX_DEDUC, the tax owed is 0.2 * 1500 + 30 = 330. TAX_DEDUC is tax
    // already, so the rate isn't applied to it.
    return rate * (full.Of(who) + outgoings.Of(who)) + maintenance(who).Tax(rate) + toNonResidents.Of(who);
  };
  year.Add(s.otherTax, "Tax deducted from payments to others", deducted("SELF"), deducted("SPOUSE"));
}

// Of these reliefs only the loan interest and, on a condition, the gifts count as charges too.
void ListOtherReliefs(GatheredYear& year) {
  TaxItems& reliefs = year.situation.reliefs;
  const TAllSchedRec& limits = year.allSched;
  AddCharge(year, "Interest on loans to companies", year.Sum("P_BRIDGE", "RELIEF"));
  if (year.menu.H_KEEPER > 0)
    year.Add(reliefs, "Carer of an incapacitated person", SumHousekeeperAllowance(year.marStat, year.client.database));
  const int children = CountChildren(year.client);
  const OrvoQueryPtr employments = year.Open("P_SALPEN");
  year.Add(reliefs, "Revenue job assist", CalcJobAssist(employments, limits, children, "SELF"),
           CalcJobAssist(employments, limits, children, "SPOUSE"));
  if (year.Yr1() >= 2004) {
    const OrvoQueryPtr properties = year.Open("PROPERTY"), trades = year.Open("TRADE");
    year.Add(reliefs, "Owner-occupier's relief", SumReliefOnOwnHome(properties, trades, "SELF"),
             SumReliefOnOwnHome(properties, trades, "SPOUSE"));
  }
  const OrvoQueryPtr others = year.Open("ALLOWANC");
  // Self and spouse are each given the full ceiling; it isn't divided between them.
  const auto upTo = [&](double (*sum)(RowsRef, Who, double), double ceiling) {
    return OfCouple<double>{sum(others, "SELF", ceiling), sum(others, "SPOUSE", ceiling)};
  };
  year.Add(reliefs, "Seafarer's allowance", upTo(SumSeafarerAllowance, limits.SEA_LIMIT));
  year.Add(reliefs, "New shares in a company", upTo(SumNewSharesRelief, limits.NEWSHARES));
  year.Add(reliefs, "Other allowances", SharesOf(AmountIf("AMOUNT", IsOtherAllowance), others));
  // One amount for the household, held in the client's column. It takes in the spouse's rows only
  // when both are assessed.
  year.Add(year.situation.credits, "Other credits",
           SumByOwner(AmountIf("AMOUNT", IsOtherCredit), others, year.Assessed()));
  year.Add(reliefs, "Sportsperson's relief",
           year.Sum("SPORTS", AmountIf("AMOUNT", [](const Row& row) { return row.Logical("CLAIM"); })));
  const OfCouple<double> gifts = year.Sum("GIFTS", "AMOUNT");
  // Gifts are listed in any case; the condition below only decides whether they also count as
  // charges.
  year.Add(reliefs, "Gifts to approved bodies", gifts);
  // From 2001 the body itself claims the relief on gifts of those who aren't self-assessed.
  if (year.Yr1() < 2001 || year.situation.isSelfAssessed) year.situation.charges += year.Total(gifts);
  year.Add(reliefs, "Medical expenses", GetUnreimbursedMedicalTotal(year.marStat));
}

/// Premiums and investments, whose relief depends on the person's income.
void FillPremiums(const GatheredYear& year, Who who, TaxPerson& person) {
  const OrvoQueryPtr contracts = year.Open("P_RETIR");
  const auto premiums = [&](const Condition& filter) {
    return SumByOwnerFiltered(AnnuityToRelieve, contracts, filter, who);
  };
  // From 2005 PRSAs stand among the pension contributions.
  const OrvoQueryPtr prsa = year.Yr1() < 2005 ? year.Open("PRSA") : nullptr;
  const auto toRelieve = [&](const Row& row) { return PrsaToRelieve(row, year.Yr1()); };
  // The struct is replaced as a whole, so the two scheme figures are copied from its old value;
  // without that they would fall back to their defaults. The filters on IsForDependants are
  // opposites, so an annuity contract counts in one of the first two figures, not in both.
  person.premiums = {
      .annuity = premiums(AllOf(IsAnnuityContract, Not(IsForDependants))),
      .dependants = premiums(AllOf(IsAnnuityContract, IsForDependants)),
      .prsaContracts = premiums(IsPrsaContract),
      .prsa = SumByOwner(toRelieve, prsa, who) +
              SumByOwnerFiltered(toRelieve, year.Open("SSUP_ANN"), Not(IsMigrantMember), who),
      .schemes = person.premiums.schemes,
      .schemesAboveLimit = person.premiums.schemesAboveLimit,
      .anyContract = CountByOwner(contracts, who) > 0,
      .specifiedOccupation = CountByOwnerFiltered(contracts, who, "SPECPROFF = TRUE") > 0 ||
                             CountByOwnerFiltered(prsa, who, "SPECIFIED = TRUE") > 0,
  };
  person.healthInsurance = SumByOwner("PREM_PAID", year.Open("PPER_INS"), who);
  const OrvoQueryPtr investments = year.Open("P_EXPAND");
  // The filters here and below are opposites, so an investment counts either here or as film.
  person.enterpriseScheme = SumByOwnerFiltered(InvestedAndUnused, investments, Not(IsFilmInvestment), who);
  person.film = SumByOwnerFiltered(InvestedAndUnused, investments, IsFilmInvestment, who);
}

}  // namespace

void GatherReliefs(GatheredYear& year) {
  ListCharges(year);
  ListOtherReliefs(year);
  FillPremiums(year, "SELF", year.situation.self);
  if (year.withSpouse) FillPremiums(year, "SPOUSE", year.situation.spouse);
}
