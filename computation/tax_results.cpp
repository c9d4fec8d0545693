#include "computation/tax_results.h"

#include "common/orvo_query.h"
#include "common/tax_years.h"
#include "computation/uk_totals.h"
#include "platform/tables/database.h"

namespace {

/// The client's row of the year, being changed.
OrvoQueryPtr EditClientYear(const char* table, const QString& refNo, const QString& taxYear, const QString& database) {
  OrvoQueryPtr row = OpenClientYearQuery(table, refNo, true, database, taxYear);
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

}  // namespace

EarlierTax LoadEarlierTax(const QString& refNo, const QString& taxYear, const QString& database) {
  TTaxYearTable years;
  Init_TaxYears(database, taxYear, years);
  const auto taxOf = [&](int entry) -> std::optional<double> {
    const TTaxYearRec& year = years[entry];
    const OrvoQueryPtr row = OpenClientYearQuery("TAX1", refNo, false, database, year.TAX_YEAR);
    if (year.TAX_YEAR.isEmpty() || row->FieldByName("FIN_TAX").IsEmpty()) return {};  // never computed
    return AmountInYear(row->FieldByName("FIN_TAX").Number(), year.YR1, years.Selected().YR1);
  };
  return {taxOf(TTaxYearTable::kSelected - 1), taxOf(TTaxYearTable::kSelected - 2)};
}

void StoreTaxResults(const QString& refNo, const QString& taxYear, const QString& database,
                     const TaxSituation& situation, const TaxComputation& tax) {
  const EarlierTax earlier = LoadEarlierTax(refNo, taxYear, database);
  const TLiaParaRec& figures = situation.figures;
  DatabaseAt(database)->Together([&] {
    const OrvoQueryPtr result = EditClientYear("TAX1", refNo, taxYear, database);
    if (result->FieldByName("USE100").IsEmpty()) result->Set("USE100", "M");
    result->Set("FIN_TAX", tax.netTax);
    result->Set("SURCHARGE", tax.surcharge);
    result->Set("DISPLAC90", std::max(0.0, tax.netTax * figures.PT_CURR));
    result->Set("NDISPLACED", std::max(0.0, earlier.lastYear.value_or(0) * figures.PT_PREV));
    result->Set("DISPL105E", std::max(0.0, earlier.yearBefore.value_or(0) * figures.PT_PREPREV));
    result->Post();

    const OrvoQueryPtr reliefs = EditClientYear("COMP_PAR", refNo, taxYear, database);
    StoreReliefs(*reliefs, situation, tax);
    reliefs->Post();
    StoreUKTotals(refNo, taxYear, database);
  });
}
