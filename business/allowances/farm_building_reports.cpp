// Reports on the register of farm buildings: additions, disposals, the year's claims and their summary.
#include "business/allowances/register_reports.h"

namespace {
constexpr std::array kRates = {0, 25, 30, 50, 100};  // of free depreciation

// Compares as text, so 50 matches but a text of 50.0 would not.
bool HasRate(const Row& asset, int rate) { return asset.Text("RESTRICT") == QString::number(rate); }

// Makes one list per entry of kRates, in that order. An asset whose RESTRICT matches none of them
// lands in no list. The test holds rate and passes by reference, so it is valid only during the
// call of List.
void ListByRate(BusinessReport& report, const RowTest& passes, const std::function<QString(int rate)>& heading) {
  for (const int rate : kRates)
    report.List([&](const Row& asset) { return HasRate(asset, rate) && passes(asset); }, heading(rate));
}

void PrintAdditions() {
  BusinessReport report("Farm Buildings Additions", kFarmBuildings.table,
                        {kAssetReference, kAssetDescription, {"W/T Rate %", "RATE", "#"}, Totalled("Cost", "COST")});
  ListByRate(report, IsNewAsset, [](int rate) { return "Free Depreciation : " + FormatFixed(rate); });
  report.ShowWithTotals();
}

// For a sale in part the columns take COSTP, AMT_TRANS and PROCEEDSP, the last two as
// ComputeFarmBuilding stored them, in place of the figures of the whole asset.
void PrintDisposals() {
  BusinessReport report(
      "Farm Buildings Disposals", kFarmBuildings.table,
      {kAssetReference, kAssetDescription, Totalled("Cost", WholeOrPart(kFarmBuildings, "COST", "COSTP")),
       Totalled("Tax\nW.D.V.", WholeOrPart(kFarmBuildings, FarmValueAtStart, "AMT_TRANS")),
       Totalled("Proceeds", WholeOrPart(kFarmBuildings, "PROCEEDS", "PROCEEDSP"))});
  ListByRate(report, IsDisposed, [](int rate) { return QString("Free Depreciation : %1").arg(rate); });
  report.ShowWithTotals();
}

// Asks for a rate in kRates too, since ListByRate would print nothing for another one; such an
// asset then falls to ClaimsWearAndTear, which takes what this test refuses, if it has a cost.
bool ClaimsFreeDepreciation(const Row& asset) {
  return kFarmBuildings.IsStillHeld(asset) && !ReadsZero(asset, "FD_TEMP") && ReadsZero(asset, "WT_TEMP") &&
         std::ranges::any_of(kRates, [&](int rate) { return HasRate(asset, rate); });
}

bool ClaimsWearAndTear(const Row& asset) {
  return kFarmBuildings.IsStillHeld(asset) && asset.Number("COST") > 0 && !ClaimsFreeDepreciation(asset);
}

void PrintCurrentYearClaims() {
  const ReportYear year = YearOfReport();
  BusinessReport report("Farm Buildings : Current Year Claims", kFarmBuildings.table,
                        {kAssetReference,
                         kAssetDescription,
                         {"Date Of\nExpenditure", "PUR_DATE"},
                         Totalled("Net\nCost", Less("COST", "COSTP")),
                         Totalled("Tax WDV\nat " + year.startText, FarmValueAtStart),
                         Totalled("C.Y.Claim", "C_Y_CLAIM"),
                         Totalled("TAX WDV\nat " + year.endText, "T_WDV")});
  // The heading is added only when some row will follow it; the lists by rate come next and stand
  // under it.
  if (std::ranges::any_of(report.TableRows(), ClaimsFreeDepreciation)) report.Section("Free Depreciation Claims");
  ListByRate(report, ClaimsFreeDepreciation,
             [](int rate) { return "Rate : " + FormatFixed(rate) + (rate == 50 ? " %" : "%"); });
  if (std::ranges::any_of(report.TableRows(), ClaimsWearAndTear)) report.Section("Wear & Tear Claims");
  report.List(ClaimsWearAndTear);
  report.ShowWithTotals();
}

void PrintSummaryOfNetClaims() {
  const std::vector<Row> assets = kFarmBuildings.StillHeld(Business::Selected());
  if (assets.empty()) return TFRMREPORTLAYOUT::TellNoData();
  // Adds the two stored claims rather than C_Y_CLAIM, so the total equals the two lines printed
  // above it.
  const double free = SumOf(assets, "FD_TEMP"), wearAndTear = SumOf(assets, "WT_TEMP");
  PrintNetClaims("Farm Buildings : Summary Of Net Claims",
                 {{"Total of Free Depreciation", free}, {"Total of Wear & Tear", wearAndTear}}, free + wearAndTear);
}

// Ties the name to its print function; the names are plain text, so the compiler does not notice a
// wrong one.
const ReportClass kAdditions("TfrmRepCap2014", PrintAdditions);
const ReportClass kDisposals("TfrmRepCap2015", PrintDisposals);
const ReportClass kClaims("TfrmRepCap2016", PrintCurrentYearClaims);
const ReportClass kSummary("TfrmRepCap2017", PrintSummaryOfNetClaims);
}  // namespace
