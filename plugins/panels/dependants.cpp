/*
 * Fills the boxes for the home carer, dependent relatives, children and an employed carer, and
 * describes their places. Each function decides from the family's status, its rows and the rules
 * of the form whether a claim exists, then marks the ticks and raises the schedules that explain
 * it. The claims overlap in their schedules: the home carer may raise those for children and for
 * relatives, which the functions for these raise as well.
 */
#include "common/family.h"
#include "common/numbers.h"
#include "facts/children.h"
#include "plugins/panels/figures.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr int kLivesWithCouple = 0, kLivesNearby = 1, kLivesElsewhere = 2;  // DEPPERSON

void FillHomeCarer(PageRun& run) {
  const TMarStatRec& couple = run.status;
  // Stands for each of the early returns below; a claim that holds replaces it with the carer's
  // income.
  run.Mark("lbl36Amount", "None");
  if (couple.STAT != "Married" || couple.TYPE_ASS != "Joint") return;
  const bool hasIncapacitatedChild = HasIncapacitatedChild(couple, run.client.database);
  const bool hasChild = hasIncapacitatedChild || HasChildNotIncapacitated(couple, run.client.database);
  const bool hasRelative = HasDependentRelative(run.client);
  // A child is enough wherever DEPPERSON points. Without one there must be a relative, who mustn't
  // live elsewhere.
  if (!hasChild && (!hasRelative || couple.DEPPERSON == kLivesElsewhere)) return;
  const Couple income = TotalIncome(run);
  // The one with the lower income is taken as the carer: for 30000 and 4000, the 4000 is held
  // against the ceiling. An income equal to the ceiling already ends the claim.
  const double carersIncome = std::min(income.self, income.spouse);
  if (carersIncome >= LoadAllSchedRec(run.client.taxYear, run.client.database).HCARE_CEIL) return;

  // With equal incomes the spouse is named.
  run.Mark("Lbl36name", income.self < income.spouse ? "Self" : "Spouse");
  run.Mark("lbl36Amount", FormatFixed(carersIncome));
  run.Mark("lblType", "See attached Schedule 11");
  run.Raise(Schedule::GrossIncomeSummary);
  // Both ticks stay off for a child's claim when DEPPERSON says elsewhere.
  run.Mark("QRImage36LivesWithyou", couple.DEPPERSON == kLivesWithCouple);
  run.Mark("QRImage36Within2Kilometers", couple.DEPPERSON == kLivesNearby);

  // Both schedules are named only for an incapacitated child beside a relative. Another child
  // beside a relative leads to 11.13 alone.
  const bool hasBoth = hasIncapacitatedChild && hasRelative;
  const char* note = hasBoth ? "See schedules 11.13 and 11.14" : hasChild ? "See schedule 11.13" : "See schedule 11.14";
  run.MarkEach("lbl36DepPersonName QRLabel36Relationship QRLabel36Incapacity", {note, note, note});
  run.Raise(Schedule::ChildAllowances, hasChild);
  // Without a child the claim can only rest on a relative, as the check above has shown.
  run.Raise(Schedule::DependentRelatives, hasBoth || !hasChild);
}

void FillDependentRelatives(PageRun& run) {
  // Relatives without an allowance don't use up a line of the form.
  const Rows relatives = run.RowsOf("P_DREL_M", [](const Row& row) { return row.Number("ALLOWANCE") > 0; });
  // Two lines of five boxes, in the order of the values below.
  const Listing listing{
      {"P736NAME1 P736RELAT1 P736DOB1 P736INC1 P736CONT1", "P736NAME2 P736RELAT2 P736DOB2 P736INC2 P736CONT2"},
      "See attached Schedules 11.14, 11.43",
      Schedule::DependentRelatives};
  const bool fits = run.List(listing, relatives, [&](const Row& row) {
    const double own = row.Number("TP_CONT"), all = own + row.Number("OTH_CONT");
    return Values{Joined(row, "NAME SURNAME"), row.Get("REL_TO_CL"), row.Get("REL_DOB"), row.Number("TOTAL"),
                  all == 0 ? run.rules.shareWithoutContributions : own / all * 100};
  });
  if (run.Get("P736DOB1").IsEmpty()) run.Clear("P736INC1");  // the first line has no income without a date of birth
  run.Raise(Schedule::AllowancesSummary, !fits);
}

/// What the poorest child has above the ceiling is taken off it.
double ParentsAllowance(const PageRun& run, const TLiaParaRec& figures, bool isWidowed) {
  // An income below the ceiling takes nothing off; 900 against a ceiling of 700 takes off 200. The
  // result may fall below zero, so FillChildren asks whether it is above it.
  const double excess = std::max(0.0, GetLowestChildIncome(run.client) - figures.CHILD_CEIL);
  return (isWidowed ? figures.W_PARENT : figures.S_PARENT) - excess;
}

void FillChildren(PageRun& run) {
  const TLiaParaRec figures = run.Figures();
  const Rows children = run.RowsOf("P_CHILDR");
  const auto hasAllowance = [](const Row& child) {
    return IsIncapacitatedChild(child) && child.Number("ALLOWANCE") > 0;
  };
  const QString status = GetMaritalStatus(run.status);
  const bool isWidowed = status == "Widowed";
  // Widowed isn't among these, so the ticks for one parent and for a widowed parent exclude each
  // other. Whether a divorced parent counts depends on the form.
  const bool isAlone =
      status == "Single Parent" || status == "Separated" || (status == "Divorced" && run.rules.isDivorcedParentAlone);
  // The check for children comes first, so that the lowest income is asked for only when there is
  // a child.
  const bool isAllowanceLeft = !children.empty() && ParentsAllowance(run, figures, isWidowed) > 0;

  const bool oneParent = isAlone && isAllowanceLeft;
  // An incapacitated child without an allowance doesn't count here.
  const bool incapacitated = std::ranges::any_of(children, hasAllowance);
  const bool exemption = run.status.EXEMPTION && !children.empty();
  run.Mark("QRImageOneParentFamily", oneParent);
  run.Mark("QRImageWidowedParentAllowance", isWidowed && isAllowanceLeft);
  run.Mark("QRImageIncapacitatedChildAllowance", incapacitated);
  run.Mark("QRImageIncreased_DependentChildren", exemption);
  // A lone parent needs the schedule for a child who isn't incapacitated. A widowed parent's tick
  // alone doesn't lead to it.
  run.Refer("P735NAME", "See attached Schedule 11.13", Schedule::ChildAllowances,
            incapacitated || exemption || (oneParent && !std::ranges::all_of(children, IsIncapacitatedChild)));
}

/// Each is claimed in the column of the incapacitated person; for a relative, in the client's.
void FillHousekeeper(PageRun& run) {
  const bool hasRelatives = run.Sum("P_DREL_D", "ALLOWANCE").Both() > 0;
  // Some forms accept each row as it stands. The others need an allowance for a relative, or the
  // incapacity of one of the couple.
  const bool hasGrounds = run.rules.takesHousekeeperByRow || hasRelatives || run.status.S_INC || run.status.SP_INC;
  Couple allowance;
  for (const Row& row : run.RowsOf("HOUSE_K")) {
    const bool isForSpouse = row.Text("SELF") == "Spouse", isForRelative = row.Text("SELF") == "Relative";
    // A row for a relative is claimed even without these grounds. Its allowance goes to self, as
    // does that of every row not marked "Spouse".
    if (hasGrounds || isForRelative) (isForSpouse ? allowance.spouse : allowance.self) += row.Number("ALLOWANCE");
    // Where the form has a tick for a relative, that one is enough.
    const bool isRelativeAlone =
        isForRelative && !run.rules.takesHousekeeperByRow && !hasRelatives && !run.status.S_INC;
    // On a form with a tick for relatives, a relative's row without relatives' allowance or
    // incapacity of the client can have grounds only through SP_INC. The tick for self would then
    // be untrue, so it is left out.
    if (hasGrounds && !isRelativeAlone)
      run.Mark(isForSpouse ? "QRImagePermanentIncapacitySpouse" : "QRImagePermanentIncapacitySelf", true);
    run.Mark("QRImageRelative", true);
  }
  // Written once after the loop, so several rows of one person add up in one box.
  run.Set("CARER_S CARER_SP", allowance);
}

}  // namespace

Panel HomeCarer() {
  return {"Home carer's allowance",
          FillHomeCarer,
          {Text("Home carer", "Lbl36name", 290, 72, 100), Text("Type of the carer's income", "lblType", 290, 88, 305),
           Text("Amount of that income", "lbl36Amount", 290, 104, 100),
           Text("Person cared for", "lbl36DepPersonName", 290, 120, 305),
           Text("Relationship", "QRLabel36Relationship", 290, 136, 305),
           Text("Nature of any incapacity", "QRLabel36Incapacity", 290, 152, 305),
           Tick("The person lives with you", "QRImage36LivesWithyou", 288, 168),
           Tick("or within 2 kilometres", "QRImage36Within2Kilometers", 585, 168)}};
}

// Names ending in 1 stand on the line at 445 and those in 2 at 467, matching the two lines of the
// Listing.
Panel DependentRelatives() {
  return {"Dependent relatives",
          FillDependentRelatives,
          {Text("Name", "P736NAME1 P736NAME2", 32, {445, 467}, 215).Above(),
           Text("Relationship", "P736RELAT1 P736RELAT2", 257, {445, 467}, 90).Above(),
           Text("Date of birth", "P736DOB1 P736DOB2", 357, {445, 467}, 89).Above(),
           Text("Annual income", "P736INC1 P736INC2", 456, {445, 467}, 104).Above(),
           Text("Your share of the upkeep, %", "P736CONT1 P736CONT2", 570, {445, 467}, 120).Above()}};
}

Panel Children() {
  return {"Allowances for children",
          FillChildren,
          {Tick("One-parent family", "QRImageOneParentFamily", 136, 545),
           Tick("Widowed parent", "QRImageWidowedParentAllowance", 295, 545),
           Tick("Incapacitated child", "QRImageIncapacitatedChildAllowance", 495, 545),
           Tick("Increased exemption for children", "QRImageIncreased_DependentChildren", 700, 545),
           Text("Particulars of the children", "P735NAME", 30, 622, 480).Above()}};
}

// The three ticks are independent boxes, and FillHousekeeper can set more than one when rows name
// different persons.
Panel Housekeeper() {
  return {"Employing a carer for an incapacitated person",
          FillHousekeeper,
          {Tick("The incapacitated person is: self", "QRImagePermanentIncapacitySelf", 489, 730),
           Tick("Spouse", "QRImagePermanentIncapacitySpouse", 596, 730), Tick("Relative", "QRImageRelative", 675, 730),
           Amounts("Allowance claimed", "CARER_S CARER_SP", {462, 575}, 769)}};
}

}  // namespace scanned
