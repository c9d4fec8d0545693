// The four registers together: values brought forward, additions, disposals, the claim, and values carried forward.
#include "business/allowances/register_reports.h"

namespace {
/// What the assets of one column of the report come to.
struct Measures {
  double broughtForward = 0, additions = 0, disposals = 0;
  double initialAllowances = 0, freeDepreciation = 0, wearAndTear = 0;
  double privateUse = 0;  // wears the asset out, but isn't allowed
  double balancingAllowances = 0, balancingCharges = 0;

  double Held() const { return broughtForward + additions; }
  double BeforeClaims() const { return Held() - disposals; }
  double NetClaim() const { return initialAllowances + freeDepreciation + wearAndTear; }
  // The amounts are rounded to cents before subtracting, so that the result agrees with those
  // printed above it: 1,000.00 less a claim of 125.00 and private use of 41.67 leaves 833.33.
  // Private use lowers the value though it is outside NetClaim.
  double CarriedForward() const {
    return std::max(0.0, RoundHalfUp(BeforeClaims(), 2) - RoundHalfUp(NetClaim(), 2) - RoundHalfUp(privateUse, 2));
  }

  // A new asset counts with its COST, and the value handed in is ignored.
  void AddValue(const Row& asset, double valueBroughtForward) {
    if (IsNewAsset(asset))
      additions += asset.Number("COST");
    else
      broughtForward += valueBroughtForward;
  }
  void AddBalance(const Row& asset) {
    balancingAllowances += asset.Number("BAL_ALL");
    balancingCharges += asset.Number("BAL_CHG");
  }
  void AddPrivateUse(const Row& asset) {
    const double claim = asset.Number("C_Y_CLAIM"), percent = asset.Number("PRIV_USE");
    // The stored claim is net of private use, so the disallowed part is the gross less the claim.
    // At 100 percent nothing is left of the claim to work the gross out from, so it is passed
    // over.
    if (percent < 100) privateUse += GrossOfPrivateUse(percent, claim) - claim;
  }
};

void AddWearAndTearAsset(Measures& sums, const Row& asset) {
  sums.AddValue(asset, asset.Number("TAX_WDV"));
  if (IsDisposed(asset)) {
    // Sold whole, an older asset takes out the same TAX_WDV that was brought forward, so the two
    // cancel.
    sums.disposals += asset.Number(kWearAndTear.IsPartlyDisposed(asset) ? "TAX_WDVP" : "TAX_WDV");
    sums.AddBalance(asset);
  }
  // An asset sold whole stops here: its balance is counted, but no claim.
  if (!kWearAndTear.IsStillHeld(asset)) return;
  sums.wearAndTear += asset.Number("C_Y_CLAIM");
  if (IsPlant(asset)) sums.AddPrivateUse(asset);
}

void AddFreeDepreciationAsset(Measures& sums, const Row& asset) {
  // The two amounts that the entry form of free depreciation labels as available make up the value
  // of the asset together.
  const double value = asset.Number("AMT_CLAIM") + asset.Number("TRANSFER");
  sums.AddValue(asset, value);
  if (IsDisposed(asset)) {
    sums.disposals +=
        kFreeDepreciation.IsPartlyDisposed(asset) ? asset.Number("AMT_CLAIMP") + asset.Number("TRANSFERP") : value;
    sums.AddBalance(asset);
  }
  if (!kFreeDepreciation.IsStillHeld(asset)) return;
  // C_Y_CLAIM covers both kinds here, so a claim of 500 with an FD_TEMP of 300 adds 200 as wear
  // and tear.
  if (!ReadsZero(asset, "WT_TEMP")) sums.wearAndTear += asset.Number("C_Y_CLAIM") - asset.Number("FD_TEMP");
  if (IsPlant(asset) && asset.Logical("PRIV_FLAG")) sums.AddPrivateUse(asset);
  // The conditional yields a reference to one of the two sums, so FD_TEMP is added to just that
  // one.
  if (!ReadsZero(asset, "C_Y_CLAIM"))
    (TakesInitialAllowance(asset) ? sums.initialAllowances : sums.freeDepreciation) += asset.Number("FD_TEMP");
}

// Uses FarmValueAtStart so that a year one still contained in FD_WDV is not counted in the value.
// No balancing amounts are added for this register.
void AddFarmBuilding(Measures& sums, const Row& asset) {
  const double value = FarmValueAtStart(asset);
  sums.AddValue(asset, value);
  if (IsDisposed(asset))
    sums.disposals +=
        kFarmBuildings.IsPartlyDisposed(asset) ? asset.Number("AMT_CLAIMP") + asset.Number("TRANSFERP") : value;
  if (!kFarmBuildings.IsStillHeld(asset)) return;
  // These go into the trade; C_Y_CLAIM differs from them in the short year and after a sale in part.
  sums.wearAndTear += asset.Number("WT_TEMP");
  sums.freeDepreciation += asset.Number("FD_TEMP");
}

void AddVehicle(Measures& sums, const Row& vehicle, const AccountingYear& year) {
  // One sold in part has no allowable cost.
  const bool isNew = IsNewVehicle(vehicle, year);
  // A new vehicle sold in part is still an addition, but with its WDV.
  const double value = vehicle.Number(isNew && !kMotorVehicles.IsPartlyDisposed(vehicle) ? "COSTALOW" : "WDV");
  (isNew ? sums.additions : sums.broughtForward) += value;
  // Stands before the test of what is held, so balancing amounts of vehicles that are gone count
  // too.
  sums.AddBalance(vehicle);
  if (kMotorVehicles.IsStillHeld(vehicle)) {
    sums.disposals += OfPartSold(vehicle, "WDVP");
    sums.wearAndTear += vehicle.Number("C_Y_CLAIM");
    sums.AddPrivateUse(vehicle);
  } else if (year.Holds(vehicle.Date("DAT_GONE"))) {
    // A vehicle gone within the year takes out the same value that was added above.
    sums.disposals += value;
  }
}

// The values are indexes into AllMeasures and give the order of the printed columns. PrintValues
// runs from Plant to Other, so a further kind needs the array, the loop and the column headings
// changed together.
enum Kind { Plant, Motor, Farm, Other };
using AllMeasures = std::array<Measures, 4>;
using Measure = std::function<double(const Measures&)>;

AllMeasures MeasuresOf(const Business& business) {
  const AccountingYear year = business.Year();
  AllMeasures of;
  for (const Row& asset : kWearAndTear.Assets(business)) AddWearAndTearAsset(of[IsPlant(asset) ? Plant : Other], asset);
  for (const Row& asset : kFreeDepreciation.Assets(business))
    AddFreeDepreciationAsset(of[IsPlant(asset) ? Plant : Other], asset);
  for (const Row& vehicle : kMotorVehicles.Assets(business)) AddVehicle(of[Motor], vehicle, year);
  for (const Row& asset : kFarmBuildings.Assets(business)) AddFarmBuilding(of[Farm], asset);
  return of;
}

void PrintValues(PrintFlow& report, const AllMeasures& of) {
  // Builds one row with a text per kind; kinds in notFor are left blank instead of printed as 0.
  // Measure accepts a field as well as a method, since std::function can call both through a
  // pointer to member.
  const auto line = [&](const QString& caption, const Measure& measure, std::set<int> notFor = {}) {
    PrintTexts texts = {caption};
    for (int kind = Plant; kind <= Other; ++kind)
      texts.push_back(notFor.contains(kind) ? QString() : FormatFixed(measure(of[kind])));
    return texts;
  };
  report.Columns({{""},
                  {"Plant &\nMachinery", Place::Decimal},
                  {"Motor\nVehicles", Place::Decimal},
                  {"Farm\nBuildings", Place::Decimal},
                  {"Other", Place::Decimal}});
  report.Row(line("W.D.V.s Forward at " + YearOfReport().startText, &Measures::broughtForward));
  report.Row(line("Additions", &Measures::additions));
  report.Total(line("", &Measures::Held));
  report.Row(line("Disposals", &Measures::disposals));
  report.Total(line("", &Measures::BeforeClaims));
  report.Group("Current Year Claims");
  report.Row(line("Initial Allowances", &Measures::initialAllowances, {Motor, Farm}));
  report.Row(line("Free Depreciation", &Measures::freeDepreciation, {Motor}));
  report.Row(line("Wear & Tear", &Measures::wearAndTear));
  report.Total(line("Net Capital Allowances Claim", &Measures::NetClaim));
  report.Gap();
  // Printed below the net claim as it is not part of it; CarriedForward on the next line takes it
  // off.
  report.Row(line("Disallowed Re. Private Use", &Measures::privateUse));
  report.Total(line("W.D.V.s Forward at " + YearOfReport().endText, &Measures::CarriedForward));
}

void PrintSummary(PrintFlow& report, const AllMeasures& of) {
  const ReportYear year = YearOfReport();
  const auto line = [&](const QString& caption, const Measure& measure) {
    double sum = 0;
    for (const Measures& one : of) sum += measure(one);
    // The division takes place only with a second currency, for which a column is added below
    // under the same condition.
    return HasOtherCurrency() ? AmountTexts(caption, {sum, sum / year.otherRate}) : AmountTexts(caption, {sum});
  };
  std::vector<PrintColumn> columns = {{""}, {WithSymbol("Report Totals "), Place::Decimal}};
  if (HasOtherCurrency()) columns.push_back({year.currency.EquivalentCaption.trimmed(), Place::Decimal});
  report.Title("Summary Of Capital Allowances Claim");
  report.Columns(columns);
  report.Row(line("Initial Allowance", &Measures::initialAllowances));
  report.Row(line("Free Depreciation", &Measures::freeDepreciation));
  report.Row(line("Wear & Tear", &Measures::wearAndTear));
  report.Row(line("Balancing Allowances", &Measures::balancingAllowances));
  report.Row(line("Balancing Charges", &Measures::balancingCharges));
  // Net claims of 1,000 with balancing allowances of 200 and charges of 50 come to 1,150.
  report.Total(line(WithSymbol("Total "), [](const Measures& one) {
    return one.NetClaim() + one.balancingAllowances - one.balancingCharges;
  }));
  report.Note(line("Disallowed Re. Private Use", &Measures::privateUse));
}

void PrintFinalReport() {
  const Business business = Business::Selected();
  const auto isEmpty = [&](const AssetRegister& assets) { return assets.Assets(business).empty(); };
  // One filled register is enough for a report; the message comes only when all four are empty.
  if (std::ranges::all_of(std::array{kWearAndTear, kFreeDepreciation, kMotorVehicles, kFarmBuildings}, isEmpty))
    return TFRMREPORTLAYOUT::TellNoData(kNoDataForClient);
  const AllMeasures measures = MeasuresOf(business);
  TFRMREPORTLAYOUT report("Capital Allowances Final Report", BusinessHead());
  report.Title("Capital Allowances Final Report");
  PrintValues(report, measures);
  PrintSummary(report, measures);
  report.Show();
}

const ReportClass kClass("TfrmRepCap2018", PrintFinalReport);
}  // namespace
