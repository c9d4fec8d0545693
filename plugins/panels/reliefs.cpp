/*
 * Fills the reliefs for health costs, insurance, investments, fees, gifts and other allowances.
 * Each fill step sums rows of the client's tables or takes figures from the status record, writes
 * a figure for each person, and in most panels also names or raises the schedule that carries the
 * details. The note on the page and the raised schedule rest on the same test, so that the page
 * doesn't refer to a schedule which wasn't asked for. The panel functions below tie each fill step
 * to its boxes.
 */
#include "facts/reliefs.h"
#include "common/numbers.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// Zero or a negative total shows "None"; a positive one is formatted with 0 decimals.
void FillMedicalExpenses(PageRun& run) {
  const double expenses = run.status.UNREM_TOT;
  run.Mark("QRLabelUnReMed", expenses > 0 ? FormatFixed(expenses, 0) : "None");
}

void FillMedicalInsurance(PageRun& run) {
  // The insurers' names and the premiums come from the same rows, so the list and the sums can't
  // disagree about which policies count.
  const Rows policies = run.RowsOf("PMEDICAL");
  run.List({{"P737_MESS"}, "See attached Schedule 11.43", Schedule::AllowancesSummary}, policies,
           [](const Row& row) { return Values{row.Get("COMP_NAME")}; });
  run.Set("P737_SELF P737SPOUSE", SumByPerson(policies, MedicalPremiums));
}

void FillPermanentHealthInsurance(PageRun& run) {
  const Rows policies = run.RowsOf("PPER_INS");
  run.List({{"P738NAME"}, "See attached Schedule 11.15", Schedule::PHI}, policies,
           [](const Row& row) { return Values{row.Get("COMPANY")}; });
  // A single policy is enough to raise the schedule, since this call doesn't depend on how List
  // showed the names.
  run.Raise(Schedule::PHI, !policies.empty());
  run.Set("P738_SELF P738SPOUSE", SumByPerson(policies, "PREM_PAID"));
}

void FillBesAndFilm(PageRun& run) {
  // Relief brought forward counts as an investment too: with no AMOUNT this year and a BAL_RELF of
  // 500, the test still holds.
  const bool hasInvested = (run.Sum("P_EXPAND", "AMOUNT") + run.Sum("P_EXPAND", "BAL_RELF")).Both() > 0;
  // Without an investment the computed claims are left out even if COMP_PAR has rows, and the sums
  // below then run over no rows.
  const Rows claims = hasInvested ? run.RowsOf("COMP_PAR") : Rows();
  run.Refer("P740DESC", "See Schedule 11.45", Schedule::BESFilm, hasInvested);
  // Blank until the tax is computed: "None" would give the relief up.
  if (hasInvested && claims.empty()) return run.SetEach("P740_SELF P740SPOUSE", {{}, {}});
  // The box has room for one figure, so the BES and film reliefs of each person are added
  // together: 300 and 200 show as 500.
  run.Set("P740_SELF", SumOf(claims, "BESREL_S") + SumOf(claims, "FILREL_S"));
  run.Set("P740SPOUSE", SumOf(claims, "BESREL_SP") + SumOf(claims, "FILREL_SP"));
}

void FillFeesAndGifts(PageRun& run) {
  // The three kinds of payment differ only in their boxes, note and schedule. A payment by either
  // person raises the schedule; the note depends on the release's rules as well.
  const auto fill = [&](const char* boxes, Couple paid, const char* noteBox, const char* number, Schedule schedule) {
    run.Set(boxes, paid);
    run.Raise(schedule, !paid.IsZero());
    // The note box is written for zero as well, with an empty text, so that an earlier reference
    // doesn't stay behind once the payments are gone.
    if (run.rules.keepsNotesOnGifts) run.Set(noteBox, paid.IsZero() ? "" : QString("See Attached Schedule ") + number);
  };
  // College fees of both people stand in the client's column: 300 for the client and 200 for the
  // spouse become 500 and 0. Gifts, below, keep their own columns.
  const Couple fees{run.Sum("COLLEG", "FEE_AMOUNT").Both(), 0};
  fill("P743FEE_S P743FEE_SP", fees, "P743FDESC", "11.a", Schedule::PrivateColleges);
  fill("P743GIFT_S P743GIFTSP", run.Sum("GIFTS", "AMOUNT"), "P743GDESC", "11.G9", Schedule::ThirdLevelGifts);
  fill("SCH_S SCH_SP", run.Sum("SCHOOLS", "AMOUNT"), "SCH_DESC", "11.GS", Schedule::SchoolsGifts);
}

/// All of them stand in the client's column.
void FillOtherAllowances(PageRun& run) {
  const double alarms = run.Sum("ALARM", "COST").Both();
  // These four allowances share one schedule, so they are summed apart from the alarms, which have
  // their own. The two sums decide the note and the schedules.
  const double others = run.status.BLIND_ALLO + run.status.RENT_ALLOW + run.Sum("P_DREL_D", "ALLOWANCE").Both() +
                        run.Sum("SERVICE", "ALLOWANCE").Both();
  run.Set("P741_SELF P741SPOUSE", Couple{alarms + others, 0});
  // The order matters: the case with both must be tested first, or one of the two schedules would
  // go unnamed. Alarms of 120 and no others fall through to "See Attached Schedule 11.C".
  run.Set("P741DESC", alarms != 0 && others != 0 ? "See Attached Schedules 11.43 and 11.C"
                      : others != 0              ? "See Attached Schedule 11.43"
                      : alarms != 0              ? "See Attached Schedule 11.C"
                                                 : "");
  run.Raise(Schedule::HomeAlarms, alarms != 0);
  run.Raise(Schedule::AllowancesSummary, others != 0);
  // The amounts all stand on the first line, so those of the second are emptied.
  run.Clear("P742_SELF P742SPOUSE");
}

}  // namespace

Panel MedicalExpenses() {
  return {"Health expenses",
          FillMedicalExpenses,
          {Text("Medical expenses that were not reimbursed", "QRLabelUnReMed", 462, 808, 60).Right()}};
}

Panel MedicalInsurance() {
  return {"Medical insurance",
          FillMedicalInsurance,
          {Text("Insurer", "P737_MESS", 153, 849, 260), Amounts("Premiums", "P737_SELF P737SPOUSE", {462, 575}, 867)}};
}

Panel PermanentHealthInsurance() {
  return {"Permanent health insurance",
          FillPermanentHealthInsurance,
          {Text("Insurer", "P738NAME", 156, 905, 257), Amounts("Premiums", "P738_SELF P738SPOUSE", {462, 575}, 922)}};
}

Panel BesAndFilm() {
  return {"Investment in corporate trades (BES) and in films",
          FillBesAndFilm,
          {Note("P740DESC", 268, 958, 110), Amounts("Relief claimed", "P740_SELF P740SPOUSE", {462, 575}, 960)}};
}

Panel FeesAndGifts() {
  return {"Fees and gifts",
          FillFeesAndGifts,
          {Amounts("Fees paid to private colleges", "P743FEE_S P743FEE_SP", {462, 575}, 1029),
           Amounts("Gifts to third-level institutions", "P743GIFT_S P743GIFTSP", {462, 575}, 1045),
           Amounts("Gifts to designated schools", "SCH_S SCH_SP", {462, 575}, 1059)}};
}

Panel OtherAllowances() {
  return {"Other allowances and reliefs",
          FillOtherAllowances,
          {Text("Description", "P741DESC P742DESC", 46, {149, 167}, 260).Above(),
           Amounts("Amount", "P741_SELF P741SPOUSE", {486, 616}, 149, 55),
           Amounts("Amount", "P742_SELF P742SPOUSE", {486, 616}, 167, 55)}};
}

}  // namespace scanned
