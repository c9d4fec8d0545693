/*
 * Fills the personal status, the end of a marriage, the ages and the blind person's allowance from
 * the client's status record. No table is read here; the rules of the release decide which
 * questions are asked and which dates matter. Dates go through PartsOf into three boxes each, and
 * an empty date stands for one that shouldn't be shown. FillStatus leaves early in several cases,
 * so it clears its text boxes before the first test.
 */
#include "common/family.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kMarriage[] = "P634DOM1 P634DOM2 P634DOM3";
constexpr char kDeath[] = "P634SPDOD1 P634SPDOD2 P634SPDOD3";
constexpr char kSeparation[] = "P634DOS1 P634DOS2 P634DOS3";
constexpr char kClientsBirth[] = "P847DOB1_S P847DOB2_S P847DOB3_S";
constexpr char kSpousesBirth[] = "P847DOB1SP P847DOB2SP P847DOB3SP";

void FillStatus(PageRun& run) {
  const TMarStatRec& couple = run.status;
  // The clearing comes first because each return below would otherwise leave a former spouse's
  // details on the page.
  run.Clear(Joined({"P634SPFNAM P634SPMAID", kMarriage, EightBoxes("P634SPRSI")}));
  if (couple.S_NSTAT && !run.rules.asksStatusOfNonResidents) return;
  const QString status = GetMaritalStatus(couple);
  // The box name is made from the status itself, so "Widowed" marks QRImageWidowed. "Single
  // Parent" has no box of its own and shares the one for single people. A new status would need a
  // box of the same name.
  run.Mark(status == "Single Parent" ? "QRImageSingle" : "QRImage" + status, true);
  if (status != "Married") return;
  run.Set("P634SPFNAM", couple.SP_NAME);
  run.SetEach(EightBoxes("P634SPRSI"), LettersOf(couple.SP_RSINO));
  // The spouse's name and number are shown for every married client who gets this far, but the
  // date of marriage and the maiden name only with this claim.
  if (!couple.CLAIM_NO1) return;
  run.SetEach(kMarriage, PartsOf(couple.DATE_MAR));
  run.Set("P634SPMAID", couple.MAIDEN);
}

void FillEndOfMarriage(PageRun& run) {
  // A death outside the rules' period gives an empty date, so the boxes are cleared.
  run.SetEach(kDeath, PartsOf(run.rules.spouseDied.Holds(run.status.SP_DOD) ? run.status.SP_DOD : QDate()));
  run.SetEach(kSeparation, PartsOf(run.status.DATE_SEP));
}

void FillAges(PageRun& run) {
  // The limit itself is excluded: someone born on that very day isn't shown.
  const auto ifAged = [&](QDate birth) { return PartsOf(birth < run.rules.agedBornBefore ? birth : QDate()); };
  // The check for a valid date is needed because an empty QDate sorts before every real one and
  // would pass for an early death.
  const bool diedLongAgo = run.status.SP_DOD.isValid() && run.status.SP_DOD < run.rules.spouseDied.first;
  // A spouse is always asked about unless the client is widowed. For a widowed client the rules
  // must ask for it, and the death mustn't lie before the period's first day.
  const bool isSpouseAsked =
      (run.rules.asksAgeOfLateSpouse && !diedLongAgo) || GetMaritalStatus(run.status) != "Widowed";
  run.SetEach(kClientsBirth, ifAged(run.status.CL_DOB));
  run.SetEach(kSpousesBirth, ifAged(isSpouseAsked ? run.status.SP_DOB : QDate()));
}

void FillBlindPersons(PageRun& run) {
  if (!run.rules.ticksBlindPersons) return;
  const bool client = run.status.PMED_CERT == "Y", spouse = run.status.SMED_CERT == "Y";
  // The first box means at least one of them, the second both: a certificate for the spouse alone
  // ticks only the first.
  run.MarkEach("QRImageBLIND_S QRImageBlind_sp", {client || spouse, client && spouse});
}

}  // namespace

Panel Status() {
  return {"Personal status",
          FillStatus,
          {Tick("Single", "QRImageSingle", 73, 113), Tick("Married", "QRImageMarried", 227, 113),
           Tick("Widowed", "QRImageWidowed", 388, 113), Tick("Separated", "QRImageSeparated", 577, 113),
           Date("Date of marriage, when the married allowance is first claimed", kMarriage, {500, 533, 565}, 138),
           Text("Spouse's first name", "P634SPFNAM", 290, 158, 305),
           Text("Surname before marriage", "P634SPMAID", 290, 176, 305),
           Letters("Spouse's RSI number", "P634SPRSI", {290, 310, 327, 346, 364, 384, 401, 419}, 197)}};
}

Panel EndOfMarriage() {
  return {{},
          FillEndOfMarriage,
          {Date("Spouse died on", kDeath, {505, 535, 570}, 208),
           Date("Date of separation", kSeparation, {505, 537, 570}, 226)}};
}

Panel Ages() {
  return {"Age allowance: 65 or over",
          FillAges,
          {Date("Date of birth: self", kClientsBirth, {165, 195, 220}, 317),
           Date("Spouse", kSpousesBirth, {507, 539, 566}, 317)}};
}

Panel BlindPersons() {
  return {"Blind person's allowance",
          FillBlindPersons,
          {Tick("Self or spouse is blind", "QRImageBLIND_S", 388, 355),
           Tick("Both are blind", "QRImageBlind_sp", 578, 355)}};
}

}  // namespace scanned
