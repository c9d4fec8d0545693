/*
 * Assembles the eight pages of the 1998/99 form from the shared panels. Each page function takes
 * panels in their common layout and adapts them to this year's print: it shifts a whole panel,
 * sets single boxes to exact places, and drops or adds items. What differs in content rather than
 * position is stated in the rules, which the fill functions read through the run. Form1998 ties
 * pages and rules together.
 */
#include "plugins/forms.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

// The dates follow a tax year from 6 April 1998 to 5 April 1999. Someone born on 5 April 1934
// turns 65 on its last day, and someone born on 5 April 1944 turns 55, so the limits stand one day
// later. The range for a late spouse is the tax year before. Several rules have a counterpart in
// the pages below, such as the annuities that Page3 strikes out, and must change with it.
const YearRules kRules{.listsLoanStocks = true,
                       .annuities = YearRules::Annuities::NotAsked,
                       .asksTaxCredits = true,
                       .showsUkTaxApart = true,
                       .ticksPremiumsTogether = true,
                       .annuitantsBornBefore = {1944, 4, 6},
                       .spouseDied = {{1997, 4, 6}, {1998, 4, 5}},
                       .agedBornBefore = {1934, 4, 6},
                       .asksAgeOfLateSpouse = true,
                       .ticksBlindPersons = false,
                       .takesHousekeeperByRow = true,
                       .shareWithoutContributions = 100};

// Names its fields because it has no schedules: the list stays empty, which agrees with the
// exports of page 1 passing no flags.
FormPage Page1() {
  return {.items = {Reference(353, 25)},
          .panels = {Taxpayer(), Declaration().At({{"EXPREDOUBT", 590, 574}, {"DISPOSAL", 523, 607}}),
                     Agent().Moved(0, 6)}};
}

// Moved comes before At, so the places in At are final. The address starts at 31, 147 in the
// shared panel and would land on 25, 147 after the shift; At then puts it on 25, 144. In the other
// order the shift would be added to the exact places as well.
FormPage Page2() {
  return {{Schedule::Trade},
          {Reference(392, 32)},
          {Trades().Moved(-6, 0).At(
               {{"TRADE_ADDR", 25, 144}, {"S_381_YES", {243, 366}, 323}, {"S_392_YES", {243, 366}, 419}}),
           SecondTrade().Moved(-6, 0), WithholdingTax().Moved(-6, 5)}};
}

// The page with the most changes against the shared layout: besides moved boxes it has a new
// heading for the loan stocks, and the distributions lose one item and gain the tax credits.
FormPage Page3() {
  // A copy, since the shared list is a constant that other years use as well.
  std::vector<Schedule> schedules = kSchedulesOfPage3;
  // Agrees with Annuities::NotAsked in the rules and with the six flags of printform11_3. All
  // three have to change together if the question returns.
  std::erase(schedules, Schedule::Annuities);
  return {
      schedules,
      {Reference(397, 31)},
      {Fees().Moved(6, 0),
       Rents().At({{"LOCN_PROP", 204, 194}, {"D7_F7_S", {576, 664}, 303}, {"T7_S7_S", {576, 664}, 323}}),
       UntaxedInterest().At({{"P3_6_1", 40, {428, 447, 466}},
                             {"P3_6_1S", {580, 668}, 428},
                             {"P3_6_2S", {580, 668}, 447},
                             {"P3_6_3S", {580, 668}, 466}}),
       DepositInterest().At({{"P3_7_1", {88, 40}, {572, 587, 604}},
                             {"P3_7_1S", {351, 448}, 572},
                             {"P3_7_2S", {351, 448}, 587},
                             {"P3_7_3S", {351, 448}, 604},
                             {"P3_7_TOTS", {580, 668}, 624},
                             {"P3_8_S", {580, 668}, 642}}),
       LoanStocks()
           .Headed("9. Loan stocks and other taxed income")
           .Moved(0, 9)
           .At({{"P3_9_1", {65, 56}, {675, 693, 712}}, {"P3_9_3S", {348, 445}, 712}, {"P3_9_TOTS", {580, 668}, 731}}),
       PatentRoyalties().Moved(0, 11).At({{"P3_10SCHED", 308, 754}, {"P3_10TOT_S", {580, 668}, 832}}),
       Settlements().Moved(0, 11).At({{"P3_11_GR_S", {580, 668}, 940}}),
       Distributions()
           .Without("P3_12PAT_S")
           .At({{"P3_12_SCHE", 284, 998}, {"P3_12_GR_S", {580, 668}, 998}})
           .With({Amounts("Tax credits", "P3_12_TX_S P3_12_TXSP", {580, 668}, 1016)})}};
}

// Takes the common list of schedules as it stands. Benefits() keeps its shared places entirely; in
// the other panels only the boxes named in At differ.
FormPage Page4() {
  return {kSchedulesOfPage4,
          {Reference(397, 31)},
          {Employments().At({{"P3_13_DESC", 224, 112},
                             {"P3_14_TAXS", {575, 667}, 177},
                             {"P3_15DESC", 224, 193},
                             {"P3_15_S", {575, 667}, 193},
                             {"P3_16DESC", 224, 212},
                             {"P3_16_S", {575, 667}, 212},
                             {"P3_17_S", {575, 667}, 231}}),
           LumpSums().At({{"P3_18_PAYS", {301, 453}, 297}, {"P3_18_TAXS", {575, 667}, 331}}),
           EmploymentExpenses().At(
               {{"P419EXP_S", {354, 448}, 375}, {"P419CAP_S", {354, 448}, 393}, {"P419SUP_S", {354, 448}, 409}}),
           Benefits(), Cars().At({{"QRImagePRIVATE_FUEL_S", {378, 499}, 738}}),
           PreferentialLoans().Moved(-3, 3).At({{"P420AOL_S", {333, 449}, 844}, {"P420OB_S", {333, 449}, 922}}),
           OtherIncome().At({{"DESC_OTHIN", 29, 990}, {"OTHERIN_S", {575, 667}, 990}})}};
}

// The two UK panels get extra amounts for tax and gross income. With stands after Moved, so the
// added items keep the places written here: the net pension is drawn at 224, level with its
// description, and not at 218.
FormPage Page5() {
  return {kSchedulesOfPage5,
          {Reference(375, 28)},
          {UkDistributions()
               .At({{"P421_DESC", 26, 130}, {"P421AMT_S", {349, 447}, 130}})
               .With({Amounts("Tax credit", "P421UKT_S P421UKT_SP", {349, 447}, 148, 62),
                      Amounts("Gross amount", "P421TOT_S P421TOT_SP", {574, 662}, 164, 65)}),
           UkPensions()
               .Headed("22. UK pensions")
               .Moved(0, -6)
               .At({{"P422DESC", 26, 224}})
               .With({Amounts("Net of UK tax", "P422AMT_S P422AMT_SP", {352, 447}, 224, 62),
                      Amounts("Gross amount", "P422TOT_S P422TOT_SP", {574, 662}, 261, 65)}),
           OtherUkIncome().At({{"P423DESC", 26, 321}, {"P423AMT_S", {352, 447}, 321}, {"P423TOT_S", {574, 662}, 354}}),
           ForeignIncomeWithIrishTax().Moved(0, -3).At(
               {{"P524DESC", 26, 416}, {"P524ITAX_S", {352, 447}, 452}, {"P524TOT_S", {574, 662}, 468}}),
           OtherForeignIncome().Moved(0, -3).At({{"P525DESC", 26, 545}}), AccountsAbroad().Moved(-1, 0),
           OffshoreFunds().Moved(-1, 2),
           RentsToNonResidents().Moved(-2, 8).At({{"P528ADDRES", 88, 1035}, {"P528_GRA_S", {575, 663}, 1052}})}};
}

FormPage Page6() {
  // Two pairs of columns, for taxpayer and spouse, that recur down this page. The premiums stand
  // further left than the amounts that count as the result of a section.
  const Measures couple{575, 671}, premiums{350, 466};
  // A pair of places for one name covers a yes/no question, and the two boxes may differ in
  // height, as with 726 and 727 for the home loan. The home loan has one amount for both persons,
  // set at 678 between the account number at 655 and the date at 696, whereas the investment loan
  // has one for each.
  return {kSchedulesOfPage6,
          {Reference(375, 33)},
          {Covenants().At(
               {{"P529DOD", 124, 66}, {"P529ADDR", 101, 106}, {"P529_GRA_S", couple, 133}, {"P529_RELAT", 264, 157}}),
           Charges().At({{"P530_TOP", 125, 214},
                         {"P530_NAME", 101, 250, 406},
                         {"P530_ADDR", 101, 268},
                         {"P530_GRA_S", couple, 285},
                         {"QRImageP503Tax_Deducted", 145, 319}}),
           RetirementAnnuities().At({{"P631OCCUP", 298, 362},
                                     {"P631NAME", 24, 399},
                                     {"P6311998_S", premiums, 451},
                                     {"QRImageP631_1", 424, 449},
                                     {"P6311999_S", premiums, 467},
                                     {"QRImageP631_2", 424, 467},
                                     {"P631PREV_S", premiums, 515},
                                     {"QRImageP631_3", 424, 515},
                                     {"P631AMT_S", couple, 532},
                                     {"P631DOB_S1", {109, 141, 177}, 568},
                                     {"P631DOBSP1", {337, 370, 402}, 568}}),
           HomeLoans()
               .At({{"P632LENDNA", 204, 641, 323},
                    {"P632ACCNO", 331, 655, 196},
                    {"P632_DAT1", {432, 464, 497}, 696},
                    {"QRImagePrefLoanYes", {377, 488}, {726, 727}},
                    {"QRImageFirstLoanYes", {377, 488}, {744, 745}},
                    {"P632INTP_S", couple, 760}})
               .With({Text("Amount of the loan", "P632AMTLOA", 465, 678, 62)}),
           InvestmentLoans()
               .At({{"P632BLADDR", 200, 850},
                    {"P632BDATE1", {432, 464, 494}, 901},
                    {"QRImagePrefLoanYes2", {372, 485}, {929, 927}},
                    {"P632BINT_S", couple, 959}})
               .With({Amounts("Amount of the loan", "P632BAMT_S P632BAMTSP", couple, 943)}),
           Artists().At({{"P633_DESC", 377, 1024}, {"P633AMT_S", couple, 1041}})}};
}

FormPage Page7() {
  // Not the columns of Page6, though the name is the same: the amounts stand further left on this
  // page.
  const Measures couple{469, 582};
  // The housekeeper panel loses the tick for a relative, which this page does not show. Fees and
  // gifts use 471 and 585 instead of the common columns, on three lines that are 16 apart, so a
  // change to the columns above does not reach them.
  return {
      kSchedulesOfPage7,
      {Reference(344, 21)},
      {Status().Moved(0, -8).At(
           {{"P634DOM1", {500, 533, 565}, 132}, {"P634SPRSI1", {290, 310, 327, 346, 364, 384, 401, 419}, 191}}),
       EndOfMarriage().Moved(0, -6), Ages().Moved(0, -5), BlindPersons().Moved(3, -13),
       DependentRelatives().Moved(0, -13), Children().Moved(0, -4).At({{"P735NAME", 30, 612}}),
       Housekeeper().Without("QRImageRelative").Moved(0, -3).At({{"CARER_S", couple, 751}}),
       MedicalExpenses().Moved(7, -16), MedicalInsurance().At({{"P737_MESS", 155, 829}, {"P737_SELF", couple, 847}}),
       PermanentHealthInsurance().At({{"P738NAME", 158, 887}, {"P738_SELF", couple, 903}}),
       BesAndFilm().At({{"P740DESC", 270, 941}, {"P740_SELF", couple, 941}}),
       FeesAndGifts().At(
           {{"P743FEE_S", {471, 585}, 1012}, {"P743GIFT_S", {471, 585}, 1028}, {"SCH_S", {471, 585}, 1044}})}};
}

// Every panel keeps its shared layout. A change to one of these panels therefore shows on this
// page directly, with no override to hold a box in place.
FormPage Page8() {
  return {kSchedulesOfPage8,
          {Reference(320, 32)},
          {PayeAllowance(), OtherAllowances(), Directorships(), Farming(), UnemploymentAssistance(), Residence(),
           MedicalCard(), Disposals(), Acquisitions(), SelfAssessment()}};
}

}  // namespace

// The form is built on the first call and kept. It reads kRules and the shared schedule lists at
// that moment, so it must not be called while constants are still being initialised at start-up.
// The pages must stay in order, as the exports ask for them by number from 1.
const FormYear& Form1998() {
  static const FormYear form{.title = "Form 11 1998/99",
                             .code = "98/99",
                             .boxes = {"FORM11_1", "FORM11_2"},
                             .picture = "P#9899.BMP",
                             .rules = kRules,
                             .pages = {Page1(), Page2(), Page3(), Page4(), Page5(), Page6(), Page7(), Page8()}};
  return form;
}

}  // namespace scanned
