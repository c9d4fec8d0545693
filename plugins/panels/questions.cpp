/*
 * Answers the questions about allowances, directorships, farming, exemption from PRSI, residence
 * and medical cards, for the client and the spouse. Each panel function returns a title, a fill
 * step and the fields with their places on the page; the fill step reads the client's facts
 * through the PageRun and writes to boxes by name. Fill step and fields meet only in those names,
 * so a box must be spelt alike in both. Most answers come straight from the status record, while
 * directorships and farming are worked out from the rows of a table.
 */
#include "facts/employments.h"
#include "facts/trades.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// Box names are parted by spaces, with the client's first and the spouse's second. The values
// given to MarkEach follow the same order.
constexpr char kPaye[] = "QRImagePayeAllowanceSelf QRImagePayeAllowanceSpouse";
constexpr char kFarming[] = "QRImageP850_S QRImageP850_SP";
constexpr char kAssistance[] = "QRImageP851_S QRImageP851_SP";
constexpr char kNotDomiciled[] = "QRImage852A_S QRImage852A_SP";
constexpr char kNotResident[] = "QRImage852B_S QRImage852B_SP";
constexpr char kMedicalCard[] = "QRImageMedicalCardSelf QRImageMedicalCardSpouse";

// One non-zero amount of the three is enough for a tick: 0, 800 and 0 have the maximum 800, so the
// box is ticked; three zeros leave it unticked.
void FillPayeAllowance(PageRun& run) {
  const TMarStatRec& status = run.status;
  run.MarkEach(kPaye, {std::max({status.TPALL, status.UKALL_S, status.OCALL_S}) != 0,
                       std::max({status.SPALL, status.UKALL_SP, status.OCALL_SP}) != 0});
}

void FillDirectorships(PageRun& run) {
  const Listing listing{{"P846NAME1 P846PC1 P846PC1_SP", "P846NAME2 P846PC2 P846PC2_SP"},
                        "See attached Schedule 11.10",
                        Schedule::Employments,
                        {"", "None", "None"}};
  // Each directorship becomes a line of company, client's share and spouse's share. The share
  // replaces "None" at index 1 for the client's row and at index 2 otherwise, so the other column
  // keeps "None". A row without a share keeps it in both.
  run.List(listing, run.RowsOf("P_SALPEN", IsDirectorship), [](const Row& row) {
    Values line{row.Get("EMPLOY"), "None", "None"};
    if (!row.IsEmpty("SHARE")) line[IsClients(row, Owner::AnyCase) ? 1 : 2] = row.Get("SHARE");
    return line;
  });
}

void FillFarming(PageRun& run) {
  // Every farming trade adds 1 and every other trade 0 to its owner's sum, so a sum above zero
  // means at least one farm.
  const Couple count = run.Sum(
      "TRADE", [](const Row& trade) { return double(IsFarming(trade)); }, Owner::AnyCase);
  run.MarkEach(kFarming, {count.self > 0, count.spouse > 0});
}

QString ExemptionDate(const char* who, const char* end) {
  // Both placeholders are replaced wherever they occur: "Self" and "From" give lbl52SelfFromDay,
  // lbl52SelfFromMonth and lbl52SelfFromYear, in the order of the date's parts.
  return QString("lbl52%1%2Day lbl52%1%2Month lbl52%1%2Year").arg(who, end);
}

void FillPrsiExemption(PageRun& run) {
  const auto fill = [&](const char* who, const QString& payment, QDate from, QDate to, bool isClaimed) {
    run.Mark(QString("QRImage52%1ClaimExemp").arg(who), isClaimed);
    // A payment type of at most one character after trimming counts as none. The claim box is
    // already marked by then, but the type and both dates are left alone.
    if (payment.trimmed().size() <= 1) return;
    run.Mark(QString("lbl52%1Type").arg(who), payment);
    run.MarkEach(ExemptionDate(who, "From"), PartsOf(from));
    // The end date's boxes have a small "to" beside the capital "From". ExemptionLine builds the
    // same names, so the spelling must change in both places.
    run.MarkEach(ExemptionDate(who, "to"), PartsOf(to));
  };
  const TMarStatRec& status = run.status;
  fill("Self", status.SEEXEMTYPE, status.SEEXEMFROM, status.SEEXEMTO, status.SECLAIMEXE);
  fill("Spouse", status.SPEXEMTYPE, status.SPEXEMFROM, status.SPEXEMTO, status.SPCLAIMEXE);
}

Items ExemptionLine(const char* who, int y) {
  return {Text(QString("%1: payment").arg(who), QString("lbl52%1Type").arg(who), 112, y, 150),
          Date("from", ExemptionDate(who, "From"), {300, 325, 350}, y),
          Date("to", ExemptionDate(who, "to"), {410, 435, 460}, y),
          Tick("Exemption claimed", QString("QRImage52%1ClaimExemp").arg(who), 648, y)};
}

void FillResidence(PageRun& run) {
  run.MarkEach(kNotDomiciled, {run.status.S_INSTATE, run.status.SP_INSTATE});
  run.MarkEach(kNotResident, {run.status.S_NSTAT, run.status.SP_NSTAT});
}

}  // namespace

Panel PayeAllowance() {
  return {"PAYE allowance", FillPayeAllowance, {Ticks("Tick to claim the allowance", kPaye, {521, 648}, 61)}};
}

Panel Directorships() {
  return {"Directorships",
          FillDirectorships,
          {Text("Company", "P846NAME1 P846NAME2", 53, {237, 253}, 340).Above(),
           Texts("First: % held", "P846PC1 P846PC1_SP", {484, 614}, 226, 40),
           Texts("Second: % held", "P846PC2 P846PC2_SP", {484, 614}, 245, 40)}};
}

Panel Farming() { return {"Farming", FillFarming, {Ticks("Tick if engaged in farming", kFarming, {521, 648}, 298)}}; }

Panel UnemploymentAssistance() {
  return {"Unemployment assistance",
          [](PageRun& run) {
            run.MarkEach(kAssistance, {run.status.UAS, run.status.UASP});
          },
          {Ticks("Tick if it was received in the year", kAssistance, {521, 648}, 345)}};
}

Panel PrsiExemption() {
  // The spouse's line has the same fields as the client's and differs only in its box names and
  // its height on the page.
  return Panel{"Exemption from PRSI", FillPrsiExemption, ExemptionLine("Self", 338)}.With(ExemptionLine("Spouse", 356));
}

Panel Residence() {
  return {"Domicile and residence",
          FillResidence,
          {Ticks("Not domiciled in the State", kNotDomiciled, {521, 648}, 398),
           Ticks("Irish citizen who is not ordinarily resident in the State", kNotResident, {521, 648}, 420)}};
}

Panel MedicalCard() {
  return {"Medical card",
          [](PageRun& run) {
            run.MarkEach(kMedicalCard, {run.status.S_MEDHOLD, run.status.SP_MEDHOLD});
          },
          {Ticks("Tick if one is held", kMedicalCard, {521, 648}, 476)}};
}

}  // namespace scanned
