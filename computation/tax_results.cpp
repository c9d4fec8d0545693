#include "computation/tax_results.h"

#include "common/numbers.h"
#include "common/orvo_query.h"
#include "common/tax_years.h"
#include "computation/final_tax.h"
#include "computation/tax_situation.h"
#include "computation/uk_totals.h"
#include "platform/tables/database.h"

namespace {

/// The client's row of the year, being changed.
OrvoQueryPtr EditClientYear(const ClientYear& client, const char* table) {
  OrvoQueryPtr row = client.OpenLive(table);
  row->Edit();
  return row;
}

void StoreReliefs(TOrvoQuery& row, const TaxSituation& situation, const TaxComputation& tax) {
  const auto store = [&](const QString& suffix, const TaxPerson& person, const PensionRelief& relief) {
    row.Set("RET_P" + suffix, relief.maximum);
    row.Set("RET_P" + suffix + "D", relief.maximumDependants);
    row.Set("RET_CL" + suffix, relief.annuity + relief.prsaContracts);
    row.Set("RET_CL" + suffix + "D", relief.dependants);
    row.Set("RET_AD" + suffix, relief.maximum - relief.Granted());
    row.Set("RETIRE" + suffix, relief.annuity + relief.dependants);
    row.Set("PRSA" + suffix, person.premiums.anyContract ? 0 : relief.maximum);
  };
  store("_S", situation.self, tax.pensionSelf);
  store("_SP", situation.spouse, tax.pensionSpouse);
  const auto pair = [&](const QString& name, const TaxItem& item) {
    row.Set(name + "_S", item.self);
    row.Set(name + "_SP", item.spouse);
  };
  pair("BESREL", tax.enterpriseScheme);
  pair("FILREL", tax.film);
  pair("STATINC", tax.totalIncome);
  pair("COV_UT", tax.covenants);
  row.Set("BES_AMT", tax.enterpriseScheme.Total());
  row.Set("FIL_AMT", tax.film.Total());
  row.Set("PHI_MAX", tax.healthInsuranceLimit);
  row.Set("HC_CREDIT", tax.homeCarerCredit);
  row.Set("TAXINC", tax.taxable);
}

/// The year as it stands on file now; nothing where it can't be computed.
std::optional<TaxSituation> SituationOnFile(const ClientYear& client) {
  try {
    return GatherTaxSituation(client);
  } catch (const std::exception&) {
    return {};
  }
}

/// What the preliminary tax of the same or a later year counts of a year's tax: none of it for somebody who wasn't
/// self-assessed (section 958(5) TCA 1997). Where that isn't sure, it errs on the side that costs no interest: all
/// counts, but none two years later, when the other choices ask for more. Where no income is on file nothing says so.
double TaxAsBase(double netTax, const TaxSituation& year, int yearsLater) {
  const bool isSelfAssessed = yearsLater == 2 ? year.isSurelySelfAssessed : year.isSelfAssessed;
  return isSelfAssessed || year.income.empty() ? netTax : 0;
}

/// What must be paid in advance by a share of some year's tax; empty when that year was never computed.
Value PreliminaryBase(std::optional<double> tax, double share) { return tax ? std::max(0.0, *tax * share) : Value(); }

/// The two following years, as far as they have a row, take their base from this one.
void StoreBasesOfLaterYears(const ClientYear& client, const TaxSituation& situation, double netTax) {
  TTaxYearTable years;
  Init_TaxYears(client.database, client.taxYear, years);
  const auto store = [&](int yearsLater, const char* column, std::optional<double> tax, double share) {
    const TTaxYearRec& later = years[TTaxYearTable::kSelected + yearsLater];
    const OrvoQueryPtr row = client.InYear(later.TAX_YEAR).OpenLive("TAX1");
    if (later.TAX_YEAR.isEmpty() || !row->RecordCount()) return;
    row->Edit();
    if (tax) tax = AmountInYear(*tax, client.Yr1(), later.YR1);
    row->Set(column, PreliminaryBase(tax, share));
    row->Post();
  };
  store(1, "NDISPLACED", TaxAsBase(netTax, situation, 1), situation.figures.PT_PREV);
  store(2, "DISPL105E", DirectDebitBase(TaxAsBase(netTax, situation, 2)), situation.figures.PT_PREPREV);
}

}  // namespace

EarlierTax LoadEarlierTax(const ClientYear& client) {
  TTaxYearTable years;
  Init_TaxYears(client.database, client.taxYear, years);
  const auto taxOf = [&](int yearsBefore) -> std::optional<double> {
    const TTaxYearRec& year = years[TTaxYearTable::kSelected - yearsBefore];
    const ClientYear earlier = client.InYear(year.TAX_YEAR);
    if (year.TAX_YEAR.isEmpty() || !IsTaxComputed(earlier)) return {};
    const double netTax = earlier.FirstRow("TAX1").Number("FIN_TAX");
    const std::optional<TaxSituation> situation = SituationOnFile(earlier);
    return AmountInYear(situation ? TaxAsBase(netTax, *situation, yearsBefore) : netTax, year.YR1,
                        years.Selected().YR1);
  };
  return {taxOf(1), taxOf(2)};
}

std::vector<std::pair<const char*, Value>> BasesOfEarlierYears(const ClientYear& client, const TLiaParaRec& figures) {
  const EarlierTax earlier = LoadEarlierTax(client);
  return {{"NDISPLACED", PreliminaryBase(earlier.lastYear, figures.PT_PREV)},
          {"DISPL105E", PreliminaryBase(DirectDebitBase(earlier.yearBefore), figures.PT_PREPREV)}};
}

std::optional<double> DirectDebitBase(std::optional<double> tax) { return tax > 0 ? tax : std::nullopt; }

bool IsTaxComputed(const ClientYear& client) { return !client.Open("TAX1")->FieldByName("FIN_TAX").IsEmpty(); }

bool IsKeptTaxOld(const ClientYear& client) {
  if (!IsTaxComputed(client)) return false;
  const std::optional<TaxSituation> situation = SituationOnFile(client);
  return situation && RoundToCents(ComputeTax(*situation).netTax - client.FirstRow("TAX1").Number("FIN_TAX")) != 0;
}

void StoreTaxResults(const ClientYear& client, const TaxSituation& situation, const TaxComputation& tax) {
  const TLiaParaRec& figures = situation.figures;
  const auto earlierBases = BasesOfEarlierYears(client, figures);
  DatabaseAt(client.database)->Together([&] {
    const OrvoQueryPtr result = EditClientYear(client, "TAX1");
    if (result->FieldByName("USE100").IsEmpty()) result->Set("USE100", "M");
    const Row admin = client.FirstRow("TAXADMIN");
    const bool isDueWorkedOut = IsTaxDueWorkedOut(result->Current(), admin);
    result->Set("FIN_TAX", tax.netTax);
    result->Set("SURCHARGE", tax.surcharge);
    if (isDueWorkedOut) result->Set("TAX_DUE", *WorkOutTaxDue(result->Current(), admin));
    result->Set("DISPLAC90", PreliminaryBase(TaxAsBase(tax.netTax, situation, 0), figures.PT_CURR));
    for (const auto& [column, base] : earlierBases) result->Set(column, base);
    result->Post();
    StoreBasesOfLaterYears(client, situation, tax.netTax);

    const OrvoQueryPtr reliefs = EditClientYear(client, "COMP_PAR");
    StoreReliefs(*reliefs, situation, tax);
    reliefs->Post();
    // Its rate of 1 would stand in the way of the one that the practice proposes for the first UK income.
    if (HasUKIncome(client) || client.Open("ABR_TOT")->RecordCount()) StoreUKTotals(client);
  });
}
