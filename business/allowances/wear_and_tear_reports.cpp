// Reports on the wear and tear register: additions, disposals, the assets held, and the year's claims.
#include "business/allowances/register_reports.h"

namespace {
// Goes by NEW_SH, which the user ticks in the older window and ComputeWearAndTear2003 sets from
// the date in the other.
void PrintAdditions() {
  BusinessReport report(
      "Assets Qualifying for Wear & Tear - Fixed Asset Additions", kWearAndTear.table,
      {kAssetReference, kAssetDescription, Totalled("Adjusted Cost", "COST"), Totalled("Original Cost", "COSTORIG")});
  report.List(IsNewAsset);
  report.ShowWithTotals();
}

// WholeOrPart chooses between its two columns row by row, so a part disposal shows the cost, value
// and proceeds of the part sold. The balancing amounts are stored net of private use already.
void PrintDisposals() {
  BusinessReport report(
      "Assets Qualifying for Wear & Tear -Fixed Asset Disposals", kWearAndTear.table,
      {kAssetReference, kAssetDescription, Totalled("Cost", WholeOrPart(kWearAndTear, "COST", "COSTP")),
       Totalled("Tax\nW.D.V.", WholeOrPart(kWearAndTear, "TAX_WDV", "TAX_WDVP")),
       Totalled("Proceeds", WholeOrPart(kWearAndTear, "PROCEEDS", "PROCEEDSP")),
       Totalled("Balancing\nAllowance", "BAL_ALL"), Totalled("Balancing\nCharge", "BAL_CHG")});
  report.Section("Assets Claiming Roll Over.");
  // The two tests are opposites, so each disposed asset is in exactly one section and counts once
  // in the totals.
  report.List([](const Row& asset) { return IsDisposed(asset) && ClaimsRollOver(asset); });
  report.Section("Assets Not Claiming Roll Over.");
  report.List([](const Row& asset) { return IsDisposed(asset) && !ClaimsRollOver(asset); });
  report.ShowWithTotals();
}

void PrintRegister() {
  PrintFixedAssetRegister(kWearAndTear, "Assets Qualifying for Wear & Tear - Fixed Asset Register I");
}

// Looks at the rate and not at the election: an asset can have this rate without POOL, which is
// why the "P" column tests both.
bool HasPoolRate(const Row& asset) { return asset.Number("RATE") == kPoolRate; }

// The closure keeps the pointer and not the text, so the column name must outlive the report, as a
// literal does.
Shown InCentsAtPoolRate(const char* column) {
  return [=](const Row& asset) { return Mask(HasPoolRate(asset) ? "00.00" : "#").Text(asset.Get(column)); };
}

// Prints one list for each rate, of assets still held, with amounts less the part disposed of.
void PrintSummaryOfClaims() {
  const ReportYear year = YearOfReport();
  BusinessReport report("Assets Qualfying for Wear & Tear - Summary Of Claims", kWearAndTear.table,
                        {kAssetReference,
                         kAssetDescription,
                         {"", [](const Row& asset) { return HasPoolRate(asset) && asset.Logical("POOL") ? "P" : ""; }},
                         Totalled("Original\nCost", Less("COSTORIG", "COSTP")),
                         Totalled("Net\nCost", Less("COST", "COSTP")),
                         Totalled("Tax WDV\n" + year.startText, Less("TAX_WDV", "TAX_WDVP")),
                         Totalled("C.Y.Claim", InCentsAtPoolRate("C_Y_CLAIM")),
                         Totalled("Tax WDV\n" + year.endText, InCentsAtPoolRate("TAXWDV_FWD"))});
  // Rates are compared exactly, which works for values stored just as they were picked from a
  // list.
  const auto list = [&](double rate, const Mask& mask) {
    report.List([&](const Row& asset) { return asset.Number("RATE") == rate && kWearAndTear.IsStillHeld(asset); },
                "RATE : " + mask.Text(rate) + "%");
  };
  const std::vector<double> usual = {10, 12.5, 15, 25};
  for (const double rate : usual) list(rate, "0.00");
  const double own = PracticeRates(Business::Selected().TheDatabase())[0].Number();
  // A practice rate that has a list already would print and total its assets twice. With 15
  // nothing is added, with 30 there is one more list.
  if (own != 0 && own != kPoolRate && std::ranges::count(usual, own) == 0) list(own, "#");
  list(kPoolRate, "0.00");
  PrintShortPeriodNotice(report);
  // The ending is written out here, not left to ShowWithTotals, because the note has to come
  // between the totals and Show. The report therefore also appears without rows.
  report.Sheet().Totals("Report Totals ");
  report.Text("* NOTE: P=Pooling Election");
  report.Show();
}

const ReportClass kAdditions("TfrmRepCap2001", PrintAdditions);
const ReportClass kDisposals("TfrmRepCap2002", PrintDisposals);
const ReportClass kRegister("Tfrmrepcap2003", PrintRegister);
const ReportClass kSummary("TfrmRepCap2004", PrintSummaryOfClaims);
}  // namespace
