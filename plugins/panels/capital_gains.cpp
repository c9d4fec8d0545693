/*
 * Fills the boxes for disposals, acquisitions and self-assessment, and describes their places.
 * Disposals and acquisitions come from the same table, DISPOSAL, and IsDisposalOfYear divides
 * them: an asset both bought and sold in the year is listed only as a disposal. Gains pass through
 * claims first and the exemption second, so the exemption is limited by what the claims have left.
 * Self-assessment reads a single row of TAX1.
 */
#include "common/cgt_functions.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kSchedule[] = "See Attached Schedule 11.22";

bool IsDisposalOfYear(const PageRun& run, const Row& asset) {
  return IsDisposal(asset) && run.TaxYear().Holds(asset.Date("DAT_DIS"));
}

double LossesClaimed(const Row& asset) { return asset.Number("CY_CLAIM") + asset.Number("BFCLAIM"); }

/// Claims make no loss, and leave one as it was.
double GainLessClaims(double gain, double claimed) { return std::min(gain, std::max(gain - claimed, 0.0)); }

void FillDisposals(PageRun& run) {
  const Rows disposals = run.RowsOf("DISPOSAL", [&](const Row& asset) { return IsDisposalOfYear(run, asset); });
  const Couple sold = SumByPerson(disposals, "AMOUNT"), claimed = run.Sum("DISPOSAL", LossesClaimed);
  const Couple gains{GainLessClaims(sold.self, claimed.self), GainLessClaims(sold.spouse, claimed.spouse)};
  const OrvoQueryPtr assets = run.client.Open("DISPOSAL");
  const auto exemptOf = [&](const char* who, double gain) {
    // No more is exempt than was gained, and nothing of a loss: with an exemption of 1000, a gain
    // of 300 has 300 exempt.
    return std::clamp(gain, 0.0, CgtExemptionOf(assets, who, kCgtExemptionInPounds));
  };
  Couple exempt{exemptOf("SELF", gains.self), exemptOf("SPOUSE", gains.spouse)};
  // Only the exemption is dropped; the spouse's gains are still written.
  if (run.status.STAT != "Married") exempt.spouse = 0;
  run.Refer("P851DESC", kSchedule, Schedule::CGT, !disposals.empty());
  run.Set("P851AMT_S P851AMT_SP", gains);
  run.Set("P851EXE_S P851EXE_SP", exempt);
}

void FillAcquisitions(PageRun& run) {
  const Rows acquisitions = run.RowsOf("DISPOSAL", [&](const Row& asset) {
    return !IsDisposalOfYear(run, asset) && run.TaxYear().Holds(asset.Date("DAT_ACQ"));
  });
  run.List({{"P852DESC"}, kSchedule, Schedule::CGT, {run.rules.noAcquisition}}, acquisitions, [&](const Row& asset) {
    // A long description gives way: the column must not cut the price.
    const QString price = "   £" + NumberToText(asset.Number("CA_VALUE"));
    // The width counts characters: in a box of 40, a price of 9 leaves 31 for the description.
    return Values{asset.Text("DESC").left(run.WidthOf("P852DESC") - price.size()) + price};
  });
}

void FillSelfAssessment(PageRun& run) {
  const double tax = run.client.FirstRow("TAX1").Number("FIN_TAX");
  // The sign chooses the box, and a repayment is written without its minus: -250 gives 250 as
  // repayable. Zero leaves both empty.
  const Values amounts{tax > 0 ? Value(tax) : Value(), tax < 0 ? Value(-tax) : Value()};
  run.SetEach("P8VSAPAYAB P8VSAREPAY", amounts);
  // The page shows these QRDBText boxes, so the amounts appear there only if SUBCOMP is set.
  if (run.Get("SUBCOMP").Logical()) run.MarkEach("QRDBTextP8VSAPAYAB QRDBTextP8VSAREPAY", amounts);
}

}  // namespace

Panel Disposals() {
  return {"Capital gains: disposals in the year ended 5 April {2}",
          FillDisposals,
          {Text("Description of the assets", "P851DESC", 51, 610, 610).Above(),
           Amounts("Chargeable gains", "P851AMT_S P851AMT_SP", {470, 597}, 696, 55).Right(),
           Amounts("Annual exemption", "P851EXE_S P851EXE_SP", {470, 597}, 714, 55).Right()}};
}

Panel Acquisitions() {
  return {"Chargeable assets acquired in the year",
          FillAcquisitions,
          {Text("Description and price", "P852DESC", 56, 833, 620).Above()}};
}

Panel SelfAssessment() {
  return {"Self-assessment, when a computation is submitted",
          FillSelfAssessment,
          {Text("Tax payable", "QRDBTextP8VSAPAYAB", 480, 962, 63).Right(),
           Text("Tax repayable", "QRDBTextP8VSAREPAY", 480, 984, 63).Right()}};
}

}  // namespace scanned
