// Plant, machinery, fixtures and fittings on one page: the wear and tear and the free depreciation register by rate.
#include "business/allowances/register_reports.h"

namespace {
/// A kind of allowance through the year.
struct Pool {
  // The three figures have one type so that PrintValues can be told by member pointer which of
  // them to print.
  double opening = 0, claim = 0, closing = 0;
};

struct Figures {
  Pool freeDepreciation, initialAllowance;
  // Reading a rate with operator[] adds an empty pool if no asset has it, so a missing rate counts
  // as 0. That is why the printing functions take Figures without const.
  std::map<double, Pool> wearAndTear;  // by rate
  double balancingAllowances = 0, balancingCharges = 0;
};

// Opening values leave out the part sold.
void AddWearAndTearAsset(Figures& figures, const Row& asset) {
  Pool& pool = figures.wearAndTear[asset.Number("RATE")];
  pool.opening += Less("TAX_WDV", "TAX_WDVP")(asset);
  pool.claim += asset.Number("C_Y_CLAIM");
  pool.closing += asset.Number("TAXWDV_FWD");
}

// One asset feeds two pools: its free depreciation or initial allowance, and the wear and tear at
// its rate. Wear beyond the asset's value moves from the second to the first. With a value of 100
// and wear of 130, the rate's claim grows by 100 and the other by FD_TEMP plus 30. A negative
// value counts as 0 in this split, so then all the wear moves.
void AddFreeDepreciationAsset(Figures& figures, const Row& asset) {
  const double value = Less("TRANSFER", "TRANSFERP")(asset), wear = WearAndTearOfFreeAsset(asset);
  const double beyondValue = std::max(wear - std::max(value, 0.0), 0.0);  // counts as free depreciation
  const ValuesLeft left = ValuesAfterClaim(asset);

  Pool& free = TakesInitialAllowance(asset) ? figures.initialAllowance : figures.freeDepreciation;
  free.opening += Less("AMT_CLAIM", "AMT_CLAIMP")(asset);
  free.claim += asset.Number("FD_TEMP") + beyondValue;
  free.closing += left.free;

  Pool& pool = figures.wearAndTear[asset.Number("RATE")];
  pool.opening += value;
  pool.claim += wear - beyondValue;
  pool.closing += left.wear;
}

// The pools take only assets still held, while the balancing amounts come from all rows of both
// registers, since an asset disposed of completely can still carry one.
Figures Totals(const Business& business) {
  Figures figures;
  for (const Row& asset : kWearAndTear.StillHeld(business)) AddWearAndTearAsset(figures, asset);
  for (const Row& asset : kFreeDepreciation.StillHeld(business)) AddFreeDepreciationAsset(figures, asset);
  // Looser than IsDisposed, which wants a "Y": here a blank DISPOSED counts too.
  const auto mayBeDisposed = [](const Row& asset) { return asset.Text("DISPOSED") != "N"; };
  for (const AssetRegister& assets : {kWearAndTear, kFreeDepreciation}) {
    figures.balancingAllowances += SumOf(assets.Assets(business), "BAL_ALL", mayBeDisposed);
    figures.balancingCharges += SumOf(assets.Assets(business), "BAL_CHG", mayBeDisposed);
  }
  return figures;
}

void PrintAmount(PrintFlow& report, const QString& caption, double amount) {
  report.Row(AmountTexts(caption, {amount}));
}

void PrintRate(PrintFlow& report, double rate, double amount, const Mask& mask = "0.00") {
  report.Row(AmountTexts("At " + NumberToText(rate) + " % Rate", {amount}, mask));
}

/// The values at the three usual rates, and their total with what is left for free depreciation.
void PrintValues(PrintFlow& report, Figures& figures, double Pool::*value, double total) {
  // The total comes in holding what is left for free depreciation and initial allowance. With 50
  // passed in and pools of 100, 200 and 0, the last line shows 350.
  for (const double rate : {12.5, 15.0, 20.0}) {
    PrintRate(report, rate, figures.wearAndTear[rate].*value, rate == 12.5 ? "#" : "0.00");
    total += figures.wearAndTear[rate].*value;
  }
  report.Total(AmountTexts("", {total}));
}

void PrintClaims(PrintFlow& report, Figures& figures, const std::array<Value, 2>& practiceRates) {
  const double own = practiceRates[0].Number();
  double net = figures.freeDepreciation.claim + figures.initialAllowance.claim + figures.balancingAllowances -
               figures.balancingCharges;
  // The set drops duplicates, so a practice rate of 15 doesn't add the 15 % pool twice.
  for (const double rate : std::set<double>{10, 12.5, 15, 20, own, practiceRates[1].Number()})
    net += figures.wearAndTear[rate].claim;

  report.Section("Current Year Claims");
  PrintAmount(report, "Free Depreciation : ", figures.freeDepreciation.claim);
  PrintAmount(report, "Intial Allowance : ", figures.initialAllowance.claim);
  report.Group("Wear & Tear :");
  for (const double rate : {12.5, 15.0}) PrintRate(report, rate, figures.wearAndTear[rate].claim);
  // The practice's first rate gets a line of its own only if the loop above hasn't printed it
  // already.
  if (own != 12.5 && own != 15) PrintRate(report, own, figures.wearAndTear[own].claim, "#");
  report.Gap();
  PrintAmount(report, "Balancing Allowances :", figures.balancingAllowances);
  PrintAmount(report, "Balancing Charges :", figures.balancingCharges);
  report.Total(AmountTexts("Net Capital Allowances Claim : ", {net}));
}

// Prints opening values, claims and closing values, all from one set of figures gathered at the
// start, so the three sections describe the same rows.
void PrintPlantSummary() {
  const Business business = Business::Selected();
  Figures figures = Totals(business);
  const Pool &free = figures.freeDepreciation, &initial = figures.initialAllowance;
  TFRMREPORTLAYOUT report("Capital Allowance Summary", BusinessHead());
  report.Title("Fixed Assets - Plant & Machinery, Fixtures & Fittings, Summary Report. ");
  report.Columns({{""}, {"", Place::Decimal}});

  report.Section("W.D.V.s Forward at " + YearOfReport().startText);
  PrintAmount(report, "Free Depreciation : ", free.opening);
  PrintAmount(report, "Initial Allowance :", initial.opening);
  report.Group("Wear and Tear :");
  PrintValues(report, figures, &Pool::opening, free.opening + initial.opening);

  PrintClaims(report, figures, PracticeRates(business.TheDatabase()));

  report.Section("W.D.V.'s Forward at " + YearOfReport().endText);
  PrintAmount(report, "Free Depreciation : ", free.closing);
  PrintAmount(report, "Intial Allowance : ", initial.closing);
  report.Group("Wear & Tear :");
  PrintValues(report, figures, &Pool::closing, free.closing + initial.closing);

  // Both places marked %1 take the same number: a period of 7 months gives "7 months" and "7/12".
  if (const std::optional<int> months = MonthsOfShortPeriod())
    report.Text(QString("Please note that as the accounting period has a span of %1 months, the\n"
                        "Wear and Tear claims have been time apportioned by the fraction %1/12.")
                    .arg(*months));
  report.Preview();
}

// Ties the class name to the function that prints the report.
const ReportClass kClass("TFRMRepCapGeneral", PrintPlantSummary);
}  // namespace
