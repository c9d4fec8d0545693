// Reports on the free depreciation register: disposals, the assets held, and the year's claims.
#include "business/allowances/register_reports.h"

namespace {
/// The sum of columns, left empty when it is 0.
Shown BlankIfZero(std::vector<const char*> columns) {
  // Captured by value, as the list of columns is gone by the time the report calls this. Sums that
  // cancel out, such as 100 and -100, are blank too.
  return [=](const Row& asset) {
    double sum = 0;
    for (const char* column : columns) sum += asset.Number(column);
    return sum == 0 ? Value() : Value(sum);
  };
}

void PrintDisposals() {
  const AssetRegister& assets = kFreeDepreciation;
  BusinessReport report("Assets Qualifying for Free Depreciation Fixed Asset Disposals", assets.table,
                        {kAssetReference, kAssetDescription,
                         Totalled("Cost", WholeOrPart(assets, BlankIfZero({"COST"}),
                                                      [](const Row& asset) { return asset.Number("COSTP"); })),
                         Totalled("Tax\nW.D.V.", WholeOrPart(assets, BlankIfZero({"AMT_CLAIM", "TRANSFER"}),
                                                             BlankIfZero({"AMT_CLAIMP", "TRANSFERP"}))),
                         Totalled("Proceed", WholeOrPart(assets, "PROCEEDS", "PROCEEDSP")),
                         Totalled("Balance\nAllowed.", "BAL_ALL"), Totalled("Balance\nCharge", "BAL_CHG")});
  for (const bool rollOver : {true, false}) {
    report.Section(rollOver ? "Disposals Claiming Roll Over." : "Disposals Not Claiming Roll Over.");
    for (const int rate : {0, 25, 30, 50, 100}) {
      // Roll over and rate are both compared for equality, so a disposal falls in one group at
      // most and is counted once in the totals.
      const auto isListed = [&](const Row& asset) {
        return IsDisposed(asset) && asset.Number("RESTRICT") == rate && !TakesInitialAllowance(asset) &&
               ClaimsRollOver(asset) == rollOver;
      };
      report.List(isListed, QString("Free Depreciation : %1%").arg(rate));
    }
  }
  report.ShowWithTotals();
}

void PrintRegister() {
  PrintFixedAssetRegister(kFreeDepreciation, "Assets Qualifying For Free Depreciation Fixed Asset Register 2");
}

// A kind of claim, unlike the struct of the same name behind ComputeFreeDepreciation; the unnamed
// namespaces keep the two apart as long as they are compiled separately. No section has None, so
// such assets are not printed.
enum class Claim { None, FreeDepreciation, InitialAllowance, WearAndTear };

Claim ClaimOn(const Row& asset) {
  if (ReadsZero(asset, "C_Y_CLAIM") || !kFreeDepreciation.IsStillHeld(asset)) return Claim::None;
  // Tested before free depreciation, so a claim of both kinds is listed once, with its whole
  // amount: 250 free and 50 wear and tear show as 300 under wear and tear.
  if (!ReadsZero(asset, "WT_TEMP")) return Claim::WearAndTear;
  if (ReadsZero(asset, "FD_TEMP")) return Claim::None;
  return TakesInitialAllowance(asset) ? Claim::InitialAllowance : Claim::FreeDepreciation;
}

// The stored closing values are the free depreciation and the total, not this share, so it is
// worked out again from the stored claim.
double WearAndTearValueAtEnd(const Row& asset) { return ValuesAfterClaim(asset).wear; }

Value ValueIn1996(const Row& asset) {
  return YearOfReport().yr1 < 1997 ? Value() : Value(asset.Number("SLCOST_FD") + asset.Number("SLCOST_WT"));
}

/// The claims of one kind, in groups by the rate in a column.
struct ClaimSection {
  Claim claim;
  const char* heading;
  const char* rateColumn;
  std::vector<double> rates;
  // Used as the index into PracticeRates: 0 for the sections grouped by RESTRICT, 1 for the one
  // grouped by RATE.
  int practiceRate;  // which of the two has a group too
};

const ClaimSection kSections[] = {
    {Claim::FreeDepreciation, "Free Depreciation Claims", "RESTRICT", {0, 25, 50, 75, 100}, 0},
    {Claim::InitialAllowance, "Initial Allowance Claims", "RESTRICT", {0, 25, 50, 75, 100}, 0},
    {Claim::WearAndTear, "Wear & Tear Claims", "RATE", {0, 10, 12.5, 15, 25}, 1}};

void PrintSection(BusinessReport& report, const ClaimSection& section) {
  int rows = 0;
  const auto list = [&](double rate, const Mask& mask) {
    const auto isListed = [&](const Row& asset) {
      // Exact comparison of doubles works for the fixed rates, as each, 12.5 included, has an
      // exact binary form.
      return ClaimOn(asset) == section.claim && asset.Number(section.rateColumn) == rate;
    };
    rows += report.List(isListed, "Rate : " + mask.Text(rate) + "%");
  };
  report.Section(section.heading);
  for (const double rate : section.rates) list(rate, "0.00");
  const double own = PracticeRates(Business::Selected().TheDatabase())[section.practiceRate].Number();
  // A practice rate already in the list must not get a second group, or its assets would be listed
  // and totalled twice: 15 adds nothing to wear and tear, 20 adds a group.
  if (std::ranges::count(section.rates, own) == 0) list(own, "#");
  // Counts over all groups of the section, so a section with no claims gets no line of totals.
  if (rows > 0) report.Sheet().Subtotal("Totals");
}

void PrintSummaryOfClaims() {
  const ReportYear year = YearOfReport();
  ReportHead head = BusinessHead();
  head.landscape = true;
  BusinessReport report(
      "Assets Qualifying For Free Depreciation Summary Of Claims", kFreeDepreciation.table,
      {{"File\nReference", "FILE_REF"},
       kAssetDescription,
       {"WDV\n06/04/1996", ValueIn1996, "#"},
       Totalled("Initial All\nFree Depreciation\nWDV " + year.startText, Less("AMT_CLAIM", "AMT_CLAIMP")),
       Totalled("Wear & Tear\nWDV\n" + year.startText, Less("TRANSFER", "TRANSFERP")),
       Totalled("Current\nYear\nClaim", "C_Y_CLAIM"),
       Totalled("Initial All /\nFree Depreciation\nWDV " + year.endText, "FD_WDV"),
       Totalled("Wear & Tear\nWDV\n" + year.endText, WearAndTearValueAtEnd)},
      head);
  for (const ClaimSection& section : kSections) PrintSection(report, section);
  PrintShortPeriodNotice(report);
  report.ShowWithTotals(kNoDataForClient);
}

const ReportClass kDisposals("TfrmRepCap2006", PrintDisposals);
const ReportClass kSummary("TfrmRepCap2007", PrintSummaryOfClaims);
const ReportClass kRegister("TfrmRepCap2008", PrintRegister);
}  // namespace
