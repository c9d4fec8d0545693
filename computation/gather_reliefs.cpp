#include "common/family.h"
#include "computation/allowances.h"
#include "computation/gathered_year.h"

namespace {

/// For somebody who had been out of work: an amount of the first three years, with more for each child.
double JobAssist(const Row& row, const TAllSchedRec& allSched, int children) {
  const double amounts[] = {0, allSched.RJA_YR1, allSched.RJA_YR2, allSched.RJA_YR3};
  const double perChild[] = {0, allSched.RJA_YR1QC, allSched.RJA_YR2QC, allSched.RJA_YR3QC};
  const int year = row.Text("RJA") == "Y" ? std::clamp(row.Integer("RJA_YEAR"), 0, 3) : 0;
  return amounts[year] + children * perChild[year];
}

}  // namespace

void GatherReliefs(GatheredYear& year) {
  TaxSituation& s = year.situation;
  const TMarStatRec& marStat = year.marStat;
  TaxItems& reliefs = s.reliefs;
  const double afterTax = 1 - year.Figures().STAND_RATE;
  const auto gross = [&](double paid, const QString& paidGross) { return paidGross == "Y" ? paid : paid / afterTax; };
  if (year.menu.MAINTPAY > 0)
    year.Add(reliefs, "Maintenance paid", gross(marStat.MAN_PAID, marStat.MAINT1),
             gross(marStat.MANSPPAID, marStat.SPMAINT1));
  const OfCouple<double> full =
      year.Sum("P_COVE", ColumnIf("AMOUNT", [](const Row& row) { return row.Text("RELIEF") == "FULL"; }));
  const OfCouple<double> limited =
      year.Sum("P_COVE", ColumnIf("AMOUNT", [](const Row& row) { return row.Text("RELIEF") == "FIVE"; }));
  year.Add(reliefs, "Covenants to the incapacitated", full);
  s.self.covenants = limited.self;
  s.spouse.covenants = year.withSpouse ? limited.spouse : 0;
  year.Add(reliefs, "Other charges", year.Sum("P_OTH_OU", "GROSS"));
  year.Add(reliefs, "Interest on loans to companies", year.Sum("P_BRIDGE", "RELIEF"));
  if (year.menu.H_KEEPER > 0)
    year.Add(reliefs, "Carer of an incapacitated person", SumHousekeeperAllowance(marStat, year.database));
  const int children = CountChildren(year.refNo, year.taxYear, year.database);
  year.Add(reliefs, "Revenue job assist",
           year.Sum("P_SALPEN", [&](const Row& row) { return JobAssist(row, year.allSched, children); }));
  const OrvoQueryPtr others = year.Open("ALLOWANC");
  const auto allowance = [&](double (*sum)(RowsRef, const QString&, double), double ceiling) {
    return OfCouple<double>{sum(others, "SELF", ceiling), sum(others, "SPOUSE", ceiling)};
  };
  year.Add(reliefs, "Seafarer's allowance", allowance(SumSeafarerAllowance, year.allSched.SEA_LIMIT));
  year.Add(reliefs, "New shares in a company", allowance(SumNewSharesRelief, year.allSched.NEWSHARES));
  const auto isOther = [](const char* type) {
    return ColumnIf("AMOUNT",
                    [type](const Row& row) { return row.Text("DESC") == "Other" && row.Text("TYPE") == type; });
  };
  year.Add(reliefs, "Other allowances", SharesOf(isOther("Allow"), others));
  year.Add(s.credits, "Other credits", SumOf({{"", SumByOwner(isOther("Credit"), others, "BOTH")}}).self);
  year.Add(reliefs, "Sportsperson's relief",
           year.Sum("SPORTS", ColumnIf("AMOUNT", [](const Row& row) { return row.Logical("CLAIM"); })));
  year.Add(reliefs, "Gifts to approved bodies", year.Sum("GIFTS", "AMOUNT"));
  year.Add(reliefs, "Medical expenses", GetUnreimbursedMedicalTotal(marStat));

  const auto premium = [](const Row& row) {
    return row.Number("PREM_PAID") + row.Number("BAL_RELF") + row.Number("REL_NEXT");
  };
  const OrvoQueryPtr contracts = year.Open("P_RETIR");
  const auto premiums = [&](TaxPerson& person, const char* who) {
    const auto sum = [&](const char* filter) { return SumByOwnerFiltered(premium, contracts, filter, who); };
    person.premiums.annuity = sum("PRSA <> TRUE and DEPEND <> TRUE");
    person.premiums.dependants = sum("PRSA <> TRUE and DEPEND = TRUE");
    person.premiums.prsaContracts = sum("PRSA = TRUE");
    person.premiums.anyContract = CountByOwner(contracts, who) > 0;
    // From 2005 PRSAs stand among the pension contributions.
    const OrvoQueryPtr prsa = year.Yr1() < 2005 ? year.Open("PRSA") : nullptr;
    person.premiums.prsa =
        SumByOwner("TOTAMT", prsa, who) + SumByOwnerFiltered("TOTAMT", year.Open("SSUP_ANN"), "MIGRANT <> TRUE", who);
    person.premiums.specifiedOccupation = CountByOwnerFiltered(contracts, who, "SPECPROFF = TRUE") > 0 ||
                                          CountByOwnerFiltered(prsa, who, "SPECIFIED = TRUE") > 0;
    person.healthInsurance = SumByOwner("PREM_PAID", year.Open("PPER_INS"), who);
    const auto invested = [](const Row& row) { return row.Number("AMOUNT") + row.Number("BAL_RELF"); };
    person.enterpriseScheme = SumByOwnerFiltered(invested, year.Open("P_EXPAND"), "CATEG <> 'FILM'", who);
    person.film = SumByOwnerFiltered(invested, year.Open("P_EXPAND"), "CATEG = 'FILM'", who);
  };
  premiums(s.self, "SELF");
  if (year.withSpouse) premiums(s.spouse, "SPOUSE");

  // Who pays a charge after deducting tax owes that tax.
  const double rate = year.Figures().STAND_RATE;
  const OfCouple<double> outgoings =
      year.Sum("P_OTH_OU", ColumnIf("GROSS", [](const Row& row) { return row.Text("TAX_DEDUC") == "Y"; }));
  const OfCouple<double> toNonResidents = year.Sum("P_PAY_RE", "TAX_DEDUC");
  const auto netMaintenance = [&](double paid, const QString& paidGross) {
    return year.menu.MAINTPAY > 0 && paidGross != "Y" ? paid / afterTax : 0;
  };
  year.Add(
      s.taxOnCharges, "Tax deducted from payments to others",
      rate * (full.self + limited.self + outgoings.self + netMaintenance(marStat.MAN_PAID, marStat.MAINT1)) +
          toNonResidents.self,
      rate * (full.spouse + limited.spouse + outgoings.spouse + netMaintenance(marStat.MANSPPAID, marStat.SPMAINT1)) +
          toNonResidents.spouse);
}
