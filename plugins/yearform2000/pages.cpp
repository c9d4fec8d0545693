/*
 * Lays out the eight pages of the 2000/01 return and sets the rules by which that year differs.
 * Each page function takes panels from the shared factories and adapts them by chained calls that
 * move, head, align, extend or thin them out. Form2000() gathers the pages and kRules into one
 * object on its first call. The order of schedules matters beyond this code, since the print
 * exports list their flags to match.
 */
#include "plugins/forms.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// The dates hang on the last day of the tax year, 5 April 2001: somebody born on 5 April 1936
// turns 65 that day, and somebody born on 5 April 1971 turns 30. The range for the spouse's death
// spans six tax years, from 6 April 1995 to 5 April 2001. Another year's form needs its own dates.
const YearRules kRules{.spareFigures = "",
                       .attachesEveryTrade = true,
                       .annuities = YearRules::Annuities::NotedAboveZero,
                       .refersToWelfareSchedule = true,
                       .attachesEveryLumpSum = true,
                       .asksShareOptions = true,
                       .foreignAccountSchedules = "11.8A",
                       .hasCovenantsAmongCharges = true,
                       .annuitantsBornBefore = {1971, 4, 6},
                       .asksStatusOfNonResidents = false,
                       .spouseDied = {{1995, 4, 6}, {2001, 4, 5}},
                       .agedBornBefore = {1936, 4, 6},
                       .isDivorcedParentAlone = true,
                       .keepsNotesOnGifts = false,
                       .noAcquisition = "None"};

// Takes the list by value, so the shared constant that is passed in stays as it is. From {A, B}
// and X it makes {X, A, B}.
std::vector<Schedule> Before(std::vector<Schedule> schedules, Schedule first) {
  schedules.insert(schedules.begin(), first);
  return schedules;
}

FormPage Page1() {
  return {.items = {Reference(353, 25)}, .panels = {Taxpayer(), Declaration(), Agent()}, .whenPrinted = {5, 7}};
}

// Development land stands between the two trades but adds no schedule, so the print export still
// has a single flag.
FormPage Page2() {
  return {{Schedule::Trade}, {Reference(396, 30)}, {Trades(), DevelopmentLand(), SecondTrade(), WithholdingTax()}};
}

FormPage Page3() {
  // Left edges of the two amount columns. With the widths {61, 58} they run from 564 to 625 and
  // from 655 to 713.
  const Measures couple{564, 655};
  // An entry of At() gives a field's left edge, top and width, and a braced list holds one value
  // for each repetition. P3_7_1 has two left edges, three rows and two widths, and both of its
  // columns end at 298 (88 + 210 and 56 + 242). Fields are found by name, so the names must be
  // those that the panel factories use.
  FormPage page{kSchedulesOfPage3,
                {Reference(29, 1039)},
                {Fees().At({{"D8_F8_S", {562, 650}, 73, {63, 65}}}),
                 Rents().At({{"LOCN_PROP", 130, 132, 367},
                             {"ACERAGE", 284, 151, 221},
                             {"PROP_TYPE", 284, 168, 221},
                             {"D7_F7_S", {567, 656}, 178, 55},
                             {"T7_S7_S", {567, 655}, 260, 50}}),
                 RentalAllowances(),
                 UntaxedInterest()
                     .Sized(9, "P3_6_1")
                     .At({{"P3_6_1", 48, {403, 422, 440}},
                          {"P3_6_1S", couple, 398, {61, 58}},
                          {"P3_6_2S", couple, 418, {61, 58}},
                          {"P3_6_3S", couple, 435, {61, 58}}}),
                 DepositInterest()
                     .Sized(9, "P3_7_1")
                     .At({{"P3_7_1", {88, 56}, {545, 561, 577}, {210, 242}},
                          {"P3_7_1S", {348, 440}, 549, {53, 57}},
                          {"P3_7_2S", {348, 440}, 564, {53, 57}},
                          {"P3_7_3S", {348, 440}, 579, {53, 57}},
                          {"P3_7_TOTS", couple, 598, 55},
                          {"P3_8_S", couple, 611, 55}}),
                 LoanStocks()
                     .Sized(9, "P3_9_1")
                     .At({{"P3_9_1", {88, 56}, {648, 664, 681}, {210, 242}},
                          {"P3_9_1S", {348, 437}, 654, 53},
                          {"P3_9_2S", {348, 437}, 669, 53},
                          {"P3_9_3S", {348, 437}, 683, 53},
                          {"P3_9_TOTS", {564, 649}, 694, 55}}),
                 PatentRoyalties().At({{"P3_10SCHED", 332, 719},
                                       {"P3_10_IN_S", {348, 437}, 765, {53, 60}},
                                       {"P3_10TAX_S", {348, 437}, 780, {53, 60}},
                                       {"P3_10TOT_S", couple, 794, 55}}),
                 Settlements().At({{"P3_11_TYPE", 228, 870},
                                   {"P3_11_WHOM", 228, 889},
                                   {"P3_11_GR_S", couple, 903, 55},
                                   {"P3_11_TAX", 349, 923, 55}}),
                 Distributions().At(
                     {{"P3_12_GR_S", couple, 960, 55}, {"P3_12PAT_S", couple, 978, 55}, {"P3_12_SCHE", 28, 1019}})}};
  // Runs after the list is complete, so it also reaches RentalAllowances, which has no entries of
  // its own above. The result must be assigned back, because the element has been moved from.
  for (Panel& panel : page.panels) panel = std::move(panel).RightAligned();
  return page;
}

// The members are named so that onPlainPaper can be set while whenPrinted, which page 1 uses, is
// left alone. The added note has a column for each spouse: the first starts at 350 and is 98 wide,
// so it ends at 448, short of the second at 453.
FormPage Page4() {
  return {.schedules = kSchedulesOfPage4,
          .items = {Reference(397, 31)},
          .panels = {Employments().With({Note("QRLlbPanel12Self QRLlbPanel12Spouse", {350, 453}, 136, 98)}), LumpSums(),
                     EmploymentExpenses(), Benefits(), Cars(), PreferentialLoans(), OtherIncome(), ShareOptions()},
          .onPlainPaper = {0, 12}};
}

// Names in one string are separated by spaces. RightAligned() with names touches just those
// fields, whereas page 3 calls it without names for whole panels.
FormPage Page5() {
  return {kSchedulesOfPage5,
          {Reference(375, 38)},
          {UkDistributions().Without("P421AMT_S"), UkPensions().RightAligned("P422AMT_S P422UKT_S"),
           OtherUkIncome().RightAligned("P423AMT_S P423UKT_S"),
           ForeignIncomeWithIrishTax().RightAligned("P524AMT_S P524FTAX_S P524ITAX_S"),
           OtherForeignIncome().RightAligned("P525AMT_S P525FTAX_S"), AccountsAbroad(), OffshoreFunds(),
           RentsToNonResidents()}};
}

// Additions come before Moved() in each chain, so they are given in the panel's original
// coordinates and travel with it. The divorced tick is placed at 113 and lands at 953 after the
// move by 840.
FormPage Page6() {
  // The five panels from Charges() to Artists() must share this shift to keep their distances. The
  // relationship text, placed at 301, ends up at 161.
  constexpr int kUp = -140;  // into the room that covenants had
  return {kSchedulesOfPage6,
          {Reference(375, 33)},
          {Charges()
               .Headed("30. Maintenance, deeds of covenant and other charges")
               .With({Text("Relationship", "P530_RELAT", 259, 301, 248)})
               .Moved(0, kUp),
           RetirementAnnuities().Moved(0, kUp), HomeLoans().Moved(0, kUp), InvestmentLoans().Moved(0, kUp),
           Artists().Moved(0, kUp), Status().With({Tick("Divorced", "QRImageDivorced", 700, 113)}).Moved(0, 840)}};
}

// The status panel is on page 6 in this year, and HomeCarer() opens this page instead. The summary
// must stay first among the schedules to match the first flag of the print export.
FormPage Page7() {
  return {Before(kSchedulesOfPage7, Schedule::GrossIncomeSummary),
          {Reference(344, 36)},
          {HomeCarer(), EndOfMarriage().Headed("Widowed or separated").Moved(0, 24), Ages(), BlindPersons(),
           DependentRelatives(), Children(), Housekeeper(), MedicalExpenses(), MedicalInsurance(),
           PermanentHealthInsurance(), BesAndFilm(), FeesAndGifts()}};
}

// Gifts and inheritances must stay the first schedule, as the print export of page 8 lists that
// flag first.
FormPage Page8() {
  return {Before(kSchedulesOfPage8, Schedule::GiftsInheritances),
          {Reference(320, 32)},
          {PayeAllowance(), OtherAllowances(), Directorships(), Farming(), PrsiExemption(), Residence(), MedicalCard(),
           Disposals(), Acquisitions(), SelfAssessment()}};
}

}  // namespace

// kRules is copied in when the form is first asked for, so the first call must come after this
// file's constants have been initialised, not from the initialiser of a global elsewhere.
const FormYear& Form2000() {
  static const FormYear form{.title = "Form 11 2000/01",
                             .code = "00/01",
                             .boxes = {"F11199", "F11299"},
                             .picture = "P#0001.BMP",
                             .rules = kRules,
                             .pages = {Page1(), Page2(), Page3(), Page4(), Page5(), Page6(), Page7(), Page8()}};
  return form;
}

}  // namespace scanned
