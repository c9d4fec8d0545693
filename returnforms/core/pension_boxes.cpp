/*
 * Finds the amounts, counts, ticks and names for the boxes on retirement annuities, PRSAs and
 * pension contributions. Most functions are one query over P_RETIRQuery, PRSAQuery or
 * SSUP_ANNQuery, narrowed to a person and a condition, and the PRSA figures often join two of
 * these tables. The last group instead takes what the tax computation left in COMP_PAR, so it is
 * as current as the last computation. Nothing is kept between calls: a result follows from the
 * rows, the return's year and ReturnParam at that moment.
 */
#include "returnforms/core/pension_boxes.h"

#include "facts/reliefs.h"

namespace {

// Contracts for dependants don't tick the single premium box. The tick for the relief balance has
// a condition of its own and doesn't share this exclusion.
const Condition kSinglePremium = AllOf(AllOf(IsAnnuityContract, Not(IsForDependants)), "SING_PREM = 'Y'");
const Condition kNotMigrant = Not(IsMigrantMember);

double SumAnnuities(const char* column, Who who) {
  return SumByOwnerFiltered(column, P_RETIRQuery, IsAnnuityContract, who);
}
double SumPrsaContracts(const char* column, Who who) {
  return SumByOwnerFiltered(column, P_RETIRQuery, IsPrsaContract, who);
}
// A filter that is passed replaces the default and isn't added to it. Callers that still want
// migrant members left out must therefore bring kNotMigrant themselves, as SumPrsaPremiumsPaid
// does, while the migrant sums rely on its absence.
double SumPensions(const Amount& amount, Who who, const Condition& filter = kNotMigrant) {
  return SumByOwnerFiltered(amount, SSUP_ANNQuery, filter, who);
}
/// The same amount in both tables. From 2005 on no window shows the rows of PRSA, and they don't count.
double SumPrsasAndPensions(const Amount& amount, Who who) {
  // With 300 in PRSA and 200 in SSUP_ANN the sum is 500 for 2004 and 200 for 2005. A column named
  // here has to exist in both tables.
  return (ReturnYear() < 2005 ? SumByOwner(amount, PRSAQuery, who) : 0) + SumPensions(amount, who);
}

// In these three helpers the filter is the whole condition. None of them adds IsAnnuityContract or
// kNotMigrant, so the caller must.
bool HasAnnuity(const Condition& filter, Who who) { return CountByOwnerFiltered(P_RETIRQuery, who, filter) > 0; }
bool HasPrsa(const Condition& filter, Who who) { return CountByOwnerFiltered(PRSAQuery, who, filter) > 0; }
bool HasPension(const Condition& filter, Who who) { return CountByOwnerFiltered(SSUP_ANNQuery, who, filter) > 0; }

/// From a row with a column for each of a couple.
double OfPerson(const Row& row, const char* ofSelf, const char* ofSpouse, Who who) {
  // Each test shuts out the other person, and "BOTH" passes the two of them. With 100 for the
  // client and 40 for the spouse, "SELF" gives 100, "SPOUSE" 40 and "BOTH" 140.
  return (who == "SPOUSE" ? 0 : row.Number(ofSelf)) + (who == "SELF" ? 0 : row.Number(ofSpouse));
}
double GetComputed(const char* ofSelf, const char* ofSpouse, Who who) {
  // Reads the row on which COMP_PARQuery stands and searches for none. Without the query the
  // figure is 0.
  return COMP_PARQuery ? OfPerson(COMP_PARQuery->Current(), ofSelf, ofSpouse, who) : 0;
}

}  // namespace

int CountNonPrsaRetirementAnnuities(Who who) { return CountByOwnerFiltered(P_RETIRQuery, who, IsAnnuityContract); }
int CountPrsaRetirementAnnuities(Who who) { return CountByOwnerFiltered(P_RETIRQuery, who, IsPrsaContract); }
double SumRetirementAnnuityPremiumsPaid(Who who) { return SumAnnuities("PREM_PAID", who); }
double SumRetirementAnnuityReliefNextYear(Who who) { return SumAnnuities("REL_NEXT", who); }
double SumRetirementAnnuityReliefBalance(Who who) { return SumAnnuities("BAL_RELF", who); }
double SumRetirementAnnuityToRelieve(Who who) {
  return SumRetirementAnnuityPremiumsPaid(who) + SumRetirementAnnuityReliefNextYear(who) +
         SumRetirementAnnuityReliefBalance(who);
}
double SumRetirementAnnuityNetPay(Who who) { return SumAnnuities("RAC_NET", who); }
double SumRetirementAnnuityClaimed(Who who) { return SumAnnuities("RAC_CLA", who); }
QString GetRetirementAnnuityOccupation(Who who) {
  return LookupFieldByFilterAndOwner(P_RETIRQuery, "OCCUPATION", IsAnnuityContract, who);
}
bool TickSinglePremiumRetirementAnnuity(Who who) { return HasAnnuity(kSinglePremium, who); }
bool TickSinglePremiumReliefBalance(Who who) {
  return HasAnnuity(AllOf(IsAnnuityContract, "SING_PREM = 'Y' and BAL_RELF > 0"), who);
}
// The contracts are counted for the couple together, and then either date of birth is enough. The
// older one needn't be the one who holds the contract.
bool HasRetirementAnnuityHolderBornBefore1972() {
  // Qt sorts an invalid date before valid ones, so without the check a missing date of birth would
  // count as old. Somebody born on 6 April 1972 itself is not older.
  const auto isOlder = [](QDate born) { return born.isValid() && born < QDate(1972, 4, 6); };
  const TMarStatRec& status = ReturnParam.MarStat;
  return CountNonPrsaRetirementAnnuities("BOTH") > 0 && (isOlder(status.CL_DOB) || isOlder(status.SP_DOB));
}

// Of the pension rows this takes the premiums that the employer deducts, and
// SumPensionPremiumsNotDeductedByEmployer takes the others. Together they split the premiums of
// non-migrant members without counting a row twice.
double SumPrsaPremiumsPaid(Who who) {
  return SumPrsaContracts("PREM_PAID", who) + SumPensions("PREM_PAID", who, AllOf(IsDeductedByEmployer, kNotMigrant));
}
double SumPrsaPaidByPerson(Who who) {
  return SumPrsaPremiumsPaid(who) + SumPrsaPaidDirectly(who) + SumPrsaDeductedFromSalary(who);
}
double SumPrsaTotalClaimed(Who who) {
  // The amount is worked out row by row for the return's year and then added up, with the same
  // function for rows of either table.
  return SumPrsasAndPensions([](const Row& row) { return PrsaToRelieve(row, ReturnYear()); }, who);
}
double SumPrsaNextYearPaymentsClaimed(Who who) { return SumPrsasAndPensions("AMTRELIEF", who); }
double SumPrsaEmployerContributionsTotal(Who who) { return SumPrsasAndPensions("AMTCONTRIB", who); }
double SumPrsaPaidDirectly(Who who) { return SumPrsasAndPensions("AMTDIRECT", who); }
double SumPrsaPriorYearUnrelieved(Who who) { return SumPrsasAndPensions("PRIOR", who); }
double SumPrsaDeductedFromSalary(Who who) { return SumPrsasAndPensions("AMTDEDUC", who); }
bool HasPrsaEmployerContributionS66(Who who) { return HasPrsa("EMPLOYPRSA = TRUE", who); }
QString GetPrsaStartDate(Who who) { return LookupFieldByOwner(who, PRSAQuery, "PRSADATE"); }
QString GetPrsaContributionProvider(Who who) {
  const QString provider = LookupFieldByOwner(who, PRSAQuery, "PRSAPROV");
  // The pension contributions are asked only when PRSA yields no name.
  return provider.isEmpty() ? LookupFieldByFilterAndOwner(SSUP_ANNQuery, "PROVIDER", kNotMigrant, who) : provider;
}
bool TickPrsa1(Who who) { return HasPrsa("PRSA1 = TRUE", who); }
bool TickPrsa1NetPay(Who who) { return HasPrsa("PRSA1NET = TRUE", who); }
bool TickPrsa2AvcNetPay(Who who) { return HasPrsa("PRSA2 = TRUE", who); }

// In this and the next two sums the tables hold the same kind of amount under different columns:
// PREM_PAID beside AMTDIRECT, BAL_RELF beside PRIOR, REL_NEXT beside AMTRELIEF. That is why they
// can't go through SumPrsasAndPensions, which takes one column for both tables.
double SumPrsaContributions(Who who) { return SumPrsaContracts("PREM_PAID", who) + SumPensions("AMTDIRECT", who); }
double SumPrsaUnusedReliefBalance(Who who) { return SumPrsaContracts("BAL_RELF", who) + SumPensions("PRIOR", who); }
double SumPrsaReliefNextYear(Who who) { return SumPrsaContracts("REL_NEXT", who) + SumPensions("AMTRELIEF", who); }
QString GetPrsaOrPensionProvider(Who who) {
  const QString provider = LookupFieldByFilterAndOwner(P_RETIRQuery, "NAME", IsPrsaContract, who);
  if (!provider.isEmpty()) return provider;
  // The condition on PROVIDER keeps a row without a name from being the one that is found.
  return LookupFieldByFilterAndOwner(SSUP_ANNQuery, "PROVIDER", AllOf(kNotMigrant, "PROVIDER <> ''"), who);
}
double SumPrsaNetPayDeductions(Who who) { return SumPensions("AMTDEDUC", who); }

double SumPensionOccupationalContributions(Who who) { return SumPensions("OCCUP", who); }
double SumPensionEmployerPrsaContributions(Who who) { return SumPensions("AMTCONTRIB", who); }
double SumPensionPremiumsNotDeductedByEmployer(Who who) {
  return SumPensions("PREM_PAID", who, AllOf(Not(IsDeductedByEmployer), kNotMigrant));
}
double SumMigrantPensionPremiums(Who who) { return SumPensions("PREM_PAID", who, IsMigrantMember); }
double SumMigrantPensionPaidNextYear(Who who) { return SumPensions("AMTREL2", who, IsMigrantMember); }
// The certificate is compared as a whole text, so a row with "PRSA 1 (Net Pay)" doesn't tick this
// box but the next one. Rows of migrant members count in these three ticks.
bool TickPrsa1Certificate(Who who) { return HasPension("PRSACERT = 'PRSA 1'", who); }
bool TickPrsa1NetPayCertificate(Who who) { return HasPension("PRSACERT = 'PRSA 1 (Net Pay)'", who); }
bool TickPrsa2AvcNetPayCertificate(Who who) { return HasPension("PRSACERT = 'PRSA 2 AVC (Net Pay)'", who); }
double SumPrsaClaimed(Who who) { return SumPensions("PRSA_CLA", who); }
double SumAvcNetPay(Who who) { return SumPensions("AVC_NET", who); }
double SumAvcClaimed(Who who) { return SumPensions("AVC_CLA", who); }
double SumAvcClaimedPreviousYear(Who who) { return SumPensions("AVC_PREV", who); }

double GetRetirementAnnuityReliefMaximum(Who who) { return GetComputed("RET_P_S", "RET_P_SP", who); }
double GetNetRelevantEarnings(Who who) { return GetComputed("RETIRE_S", "RETIRE_SP", who); }
double SumRetirementAnnuityReliefClaimed(Who who) {
  const auto claimed = [&](const Row& row) {
    return OfPerson(row, "RET_CL_S", "RET_CL_SP", who) + OfPerson(row, "RET_CL_SD", "RET_CL_SPD", who);
  };
  // The person has already been picked by column inside the lambda, since one row holds the
  // figures of both. Hence the rows are asked for as "BOTH".
  return SumClientYear(ReturnParam.TheClientYear(), "COMP_PAR", claimed, "BOTH");
}
double GetRetirementAnnuityReliefAllowed(Who who) {
  const Condition sharesIt = AnyOf(IsPrsaContract, IsForDependants);
  // Looks for anything else with a claim on the maximum. This sum covers PRSAs and contracts for
  // dependants in P_RETIR, and SumPrsaTotalClaimed those in the other tables. One with nothing to
  // relieve doesn't count as sharing.
  const double others = SumByOwnerFiltered(AnnuityToRelieve, P_RETIRQuery, sharesIt, who);
  const bool isShared = others > 0 || SumPrsaTotalClaimed(who) > 0;
  const double relieved = SumRetirementAnnuityReliefClaimed(who);
  // With 3,000 relieved and a maximum of 5,000 the answer is 5,000 when the annuities stand alone.
  // With a PRSA of 500 to relieve beside them it is 3,000.
  return isShared ? relieved : std::max(relieved, GetRetirementAnnuityReliefMaximum(who));
}
