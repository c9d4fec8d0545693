/*
 * Checks how pensions, home loans, health expenses and other personal allowances are written into
 * the ROS document. A test hands table rows to Build, which makes a new client and builds the
 * document of that year, and then reads back elements with At and Within, findings with Codes and
 * messages from notices. The rows often stay the same while the year changes, so a differing
 * expectation shows a rule of the year. LimitHomeLoanInterest is called directly, because it needs
 * no client.
 */
#include "returnforms/ros/allowances.h"

#include "tests/returnforms/ros/ros_fixture.h"

namespace {

using RosAllowances = RosFixture;

// kDetails ends in a slash so that a child's name can be appended. At(kDetails) still finds the
// element itself, since Find skips empty steps.
const QString kRelief = "Allowances/RetirementAnnuityRelief", kDetails = kRelief + "/RetirementReliefDtls/";

// The document needs a maximum and net earnings, and both are derived backwards. The relief of
// 6000 for annuities and the 2000 paid into PRSAs make a maximum of 8000. The client turns 35 in
// 2003, which gives 20 percent, and 8000 / 0.20 is 40000 of earnings. Of the 2000, AMTRELIEF puts
// 500 under 2002 and leaves 1500 under 2001.
TEST_F(RosAllowances, PensionsUntil2003WorkBackFromTheReliefGranted) {
  Build(2003, {{"MAR_STAT", {{"CL_DOB", QDate(1968, 3, 5)}}},
               {"PRSA", {{"TOTAMT", 2000}, {"AMTRELIEF", 500}, {"PRSA1NET", true}}},
               {"COMP_PAR", {{"RETIRE_S", 6000}}}});
  EXPECT_EQ(At(kRelief, "retmtprsanet retmtclaimreliefself retmtclaimreliefspouse retmtamtself retmtamtspouse"),
            "true true false 6000 -");
  EXPECT_EQ(At(kDetails + "MaximumRelief"), "percentmaxrelief=20 specified=false maxrelief=8000");
  EXPECT_EQ(At(kDetails + "NetRelevantEarnings"), "netearnings=40000");
  EXPECT_EQ(At(kDetails + "AmountPaid", "totalrelief prsaamountpaid2001 prsaamountpaid2002"), "6000 1500 500");
  EXPECT_EQ(Within(kRelief), "RetirementReliefDtls");
}

// RET_P_S caps both kinds together at 15000. With no annuities, the 4000 of AMTRELIEF goes in
// first and 11000 of the other 16000 fills the rest. With 12000 granted for annuities only 3000 is
// left, so AMTRELIEF is cut to 3000 and the 2001 amount to 0.
TEST_F(RosAllowances, APrsaUntil2003TakesWhatTheAnnuitiesLeave) {
  // The first entry spells out std::pair because the compiler takes the element type of the list
  // from it; the braces after it have no type of their own.
  for (const auto& [annuities, amounts] : {std::pair(0, "11000 4000 15000"), {12000, "0 3000 3000"}}) {
    Build(2002, {{"PRSA", {{"TOTAMT", 20000}, {"AMTRELIEF", 4000}}},
                 {"COMP_PAR", {{"RET_P_S", 15000}, {"RETIRE_S", annuities}}}});
    EXPECT_EQ(At(kDetails + "AmountPaid", "prsaamountpaid2001 prsaamountpaid2002 prsatotalrelief"), amounts);
    EXPECT_EQ(At(kDetails + "MaximumRelief", "maxrelief"), "15000");
  }
}

// From 2004 PRSAs are served before annuities, the reverse of the earlier years. Of the maximum of
// 3000 the PRSA takes its 1000 and the annuity gets 2000 of the 4000 paid. At 44 the rate is 25
// percent, so the earnings are 3000 / 0.25 = 12000.
TEST_F(RosAllowances, LaterPensionsShareTheMaximumPrsasFirst) {
  Build(2004, {{"MAR_STAT", {{"CL_DOB", QDate(1960, 3, 5)}}},
               {"PRSA", {{"TOTAMT", 1000}}},
               {"P_RETIR", {{"PREM_PAID", 4000}}},
               {"COMP_PAR", {{"RET_P_S", 3000}, {"RET_CL_S", 3000}}}});
  EXPECT_EQ(At(kDetails + "AmountPaid"),
            "amountpaidcurrentyr=4000 totalrelief=2000 prsaamountpaidcurrentyr=1000 prsatotalrelief=1000");
  EXPECT_EQ(At(kDetails + "NetRelevantEarnings"), "netearnings=12000");
  // SPECPROFF gives 30 percent even though no date of birth is entered.
  Build(2004, {{"P_RETIR", {{"PREM_PAID", 4000}, {"SPECPROFF", true}}}, {"COMP_PAR", {{"RET_P_S", 3000}}}});
  EXPECT_EQ(At(kDetails + "MaximumRelief"), "percentmaxrelief=30 specified=true maxrelief=3000");

  // In 2005 a P_RETIR row with the PRSA tick counts as a PRSA. Its 5000 uses up the whole 3000, so
  // the annuity of 2000 is reported as paid but has no claimed amount in the relief element. The
  // earnings are 3000 / 0.30 = 10000.
  Build(2005, {{"P_RETIR", Of("Spouse", {{"PRSA", true}, {"PREM_PAID", 5000}})},
               {"P_RETIR", Of("Spouse", {{"PREM_PAID", 2000}, {"SPECPROFF", true}})},
               {"COMP_PAR", {{"RET_P_SP", 3000}}}});
  EXPECT_EQ(At(kRelief), "retmtprsaamtspouse=3000");
  EXPECT_EQ(At(kDetails), "spouse=true");
  EXPECT_EQ(At(kDetails + "MaximumRelief"), "percentmaxrelief=30 specified=true maxrelief=3000");
  EXPECT_EQ(At(kDetails + "NetRelevantEarnings"), "netearnings=10000 netrelearningsdue=10000");
  EXPECT_EQ(At(kDetails + "RACPaid"), "amtracpaidcurrentyr=2000 onceoffpayment=false");
  EXPECT_EQ(At(kDetails + "PRSAPaid"), "amtprsapaid=5000 totalprsaclaimed=5000 totalprsaallowable=3000");
}

// The maximum has pay with a pension scheme in it, which counts for PRSAs alone.
TEST_F(RosAllowances, AnAnnuityBesideAPrsaIsClaimedAsItIsRelieved) {
  // The room left under the maximum is 17000 - 600 = 16400, which would admit the whole premium of
  // 5000. RET_CL_S has to hold the annuity down to 2000. The PRSA is entered in another table from
  // 2005 on, hence the choice of name.
  for (const int year : {2004, 2005}) {
    Build(year, {{year < 2005 ? "PRSA" : "SSUP_ANN", {{"AMTDIRECT", 600}, {"TOTAMT", 600}}},
                 {"P_RETIR", {{"PREM_PAID", 5000}}},
                 {"COMP_PAR", {{"RET_P_S", 17000}, {"RET_CL_S", 2000}}}});
    EXPECT_EQ(At(kRelief, "retmtamtself retmtprsaamtself"), "2000 600") << year;
  }
}

// A RET_CL_S of 0 beside a premium must not be read as a cap of nothing: the 4000 is claimed in
// full because it fits within 12500. The client is over 40 in both years, so the earnings are
// 12500 / 0.25 = 50000.
TEST_F(RosAllowances, AnAnnuityThatIsEnteredAfterTheComputationIsClaimed) {
  for (const int year : {2004, 2005}) {
    Build(year, {{"MAR_STAT", {{"CL_DOB", QDate(1963, 3, 5)}}},
                 {"P_RETIR", {{"PREM_PAID", 4000}}},
                 {"COMP_PAR", {{"RET_P_S", 12500}, {"PRSA_S", 12500}, {"RET_CL_S", 0}}}});
    EXPECT_EQ(At(kRelief, "retmtamtself"), "4000") << year;
    EXPECT_EQ(At(kDetails + "NetRelevantEarnings", "netearnings"), "50000") << year;
  }
}

// Without a COMP_PAR row there is no maximum to work from. One notice is expected in each year,
// but the relief element is dropped in 2004 alone.
TEST_F(RosAllowances, PensionsAskOnceForTheComputation) {
  const std::pair<QString, Row> annuity{"P_RETIR", {{"PREM_PAID", 1000}}};
  for (const auto& [year, stands] : {std::pair(2003, true), {2004, false}, {2005, true}}) {
    Build(year, {annuity});
    EXPECT_EQ(notices.filter("Please run the computation").size(), 1) << year;
    EXPECT_EQ(At(kRelief) != "none", stands) << year;
  }
  Build(2003, {{"PRSA", {{"TOTAMT", 2000}}}, {"COMP_PAR", {{"RET_P_S", 9000}}}});
  EXPECT_EQ(notices, QStringList()) << "with PRSAs alone nothing is granted for annuities";
}

// The excess over 2540 comes off the amounts from left to right, none going below zero. In the
// second case 3000 is 460 too much: the first amount gives its 300 and the second the other 160.
// The last two cases fit amounts that are rounded singly before they are added: 2540.5 counts as
// 2541 and loses 1, while 0.25 and 2540.25 count as 0 and 2540 and lose nothing.
TEST(HomeLoanLimit, TakesTheExcessOffInOrder) {
  using Interest = ros::HomeLoanInterest;
  const std::pair<Interest, Interest> cases[] = {{{1000, 1000, 0, 1000}, {540, 1000, 0, 1000}},
                                                 {{300, 1700, 0, 1000}, {0, 1540, 0, 1000}},
                                                 {{0, 100, 200, 3000}, {0, 0, 0, 2540}},
                                                 {{0, 2540.5, 0, 0}, {0, 2539.5, 0, 0}},
                                                 {{0.25, 2540.25, 0, 0}, {0.25, 2540.25, 0, 0}}};
  for (const auto& [paid, allowed] : cases) EXPECT_EQ(ros::LimitHomeLoanInterest(paid, 2540), allowed);
}

// Interest with TRS_GRANT set is entered net, so 2400.39 / 0.8 gives 3000 gross. That part keeps
// its place under the limit and the other loan takes what remains: 6350 - 3000 = 3350 in 2002,
// although the granted amounts aren't written that year. In 2005 the loan of 1999 no longer counts
// as a first one, so the lower limit of 5080 leaves 2080.
TEST_F(RosAllowances, HomeLoanInterestIsLimitedByStatusAndFirstLoan) {
  const Row plain{
      {"TYPE", "O"}, {"INT_PAID", 6000.40}, {"TRS_GRANT", "N"}, {"FIRST", "Y"}, {"TAKEN", QDate(1999, 4, 5)}};
  const Rows rows{{"MAR_STAT", kMarried},
                  {"P_BRIDGE", plain},
                  {"P_BRIDGE", {{"TYPE", "O"}, {"INT_PAID", 2400.39}, {"TRS_GRANT", "Y"}}}};
  for (const auto& [year, values, limit] : {std::tuple(2002, "true 3350 - -", " 6350 "),
                                            {2004, "true 5000 2400 3000", " 8000 "},
                                            {2005, "false 2080 2400 3000", " 5080 "}}) {
    Build(year, rows);
    EXPECT_EQ(
        At("Allowances/HomeLoans", "firsthomeloan homeloanintself homeloanintgrantedself homeloangrossintgrantedself"),
        values);
    EXPECT_EQ(Codes(), "11052");
    // The limits carry a space on both sides so that they match as whole numbers in the text of
    // the finding.
    EXPECT_TRUE(document.findings.contains(limit)) << year;
  }
  // The ticked loan may stand behind others.
  Row recent = plain, unticked = plain;
  recent.Set("TAKEN", QDate(2005, 4, 5));
  unticked.Set("FIRST", "N");
  // The second loan is ticked too, but dates from 1999 and no longer counts in 2005. The search
  // has to go on to the third, whose date is the one declared.
  Build(2005, {{"P_BRIDGE", unticked}, {"P_BRIDGE", plain}, {"P_BRIDGE", recent}});
  EXPECT_EQ(At("Allowances/HomeLoans", "firsthomeloan loandate"), "true 05/04/2005");

  // For a single person the limit of 2540 is gross. The 4000 paid is 5000 gross, so it is cut to
  // 2540 and written net again as 2540 * 0.8 = 2032.
  Build(2003, {{"P_BRIDGE", {{"TYPE", "O"}, {"INT_PAID", 4000}, {"TRS_GRANT", "Y"}}}});
  EXPECT_EQ(At("Allowances/HomeLoans", "homeloanintgrantedself homeloangrossintgrantedself"), "2032 2540");
}

TEST_F(RosAllowances, HealthExpensesStandWithinEachOther) {
  Build(2003, {{"HEALTHEX", {{"NAME3", "Nora"}, {"NAME4", "Tom"}, {"DENTAL", 100}, {"ANNUALDE", 125}}}});
  EXPECT_EQ(Within("Allowances/MedicalExpenses/MedicalExpensesDtls"), "MedExpenses");
  EXPECT_EQ(At("Allowances/MedicalExpenses/MedicalExpensesDtls/MedExpenses"),
            "dependentname2=Nora, Tom dentalexpenses=100");
  EXPECT_EQ(At("AllowancesInterim/AllowSections", "MedicalExp Home MedicalInsurance furtherexplain"),
            "true false - false");
}

// Each case pairs rows with the findings they must cause, and an empty string means that none may
// appear. The 936 and 250 that pass in 2004 are higher than the figures questioned in 2003, so a
// case can't be moved to another year unchanged. Codes does not sort, which is why 11001 may
// follow 11031.
TEST_F(RosAllowances, QuestionsClaims) {
  const struct {
    int year;
    Rows rows;
    const char* codes;
  } cases[] = {
      {2003, {{"MAR_STAT", {{"PREVIOUS", 48}, {"RENT_AD1", "5 Quay St"}, {"LLTAXNO", "1"}}}}, "11005 11006 11038"},
      {2003, {{"MAR_STAT", {{"RENT_AD1", "5 Quay St"}}}, {"TRADEU", {{"ENDEDCURR", 9}}}}, ""},
      {2003, {{"HEALTHEX", {{"PRESCRIBED", 840.01}, {"ANNUALDE", 200}, {"RELIEFAMT", 9}}}}, "11041 11042"},
      {2004, {{"HEALTHEX", {{"PRESCRIBED", 936}, {"ANNUALDE", 250}, {"RELIEFAMT", 9}}}}, ""},
      {2004,
       {{"PMEDICAL", {{"COMP_NAME", "Harbour"}, {"EMP_PREM", 8}}}, {"HOUSE_K", {{"AMOUNT", 5}}}},
       "11030 11031 11001"},
      {2005,
       {{"ALLOWANC", {{"DESC", "Seafarer Allowance"}, {"SEA_SAL", 9000}}},
        {"P_EMPLOY", {{"E_TYPE", "E"}, {"GROSS_INC", 900}, {"TB_REL", 100}}}},
       "11022 11023 11909"},
  };
  for (const auto& one : cases) {
    Build(one.year, one.rows);
    EXPECT_EQ(Codes(), one.codes);
  }
}

TEST_F(RosAllowances, TheHomeCarersClaimFollowsIncomesThenTheComputation) {
  const Rows child{{"MAR_STAT", kMarried}, {"P_CHILDR", {{"KID_AGE", 9}}}};
  const Rows aunt{{"MAR_STAT", kMarried}, {"P_DREL_M", {}}, {"COMP_PAR", {{"HC_CREDIT", 770}}}};
  const Rows creditAlone{{"MAR_STAT", kMarried}, {"COMP_PAR", {{"HC_CREDIT", 770}}}};
  // The tuples hold references to the rows, so those must be named variables that outlive the
  // loop; a temporary would be gone before Build reads it.
  const std::tuple<int, const Rows&, const char*> cases[] = {
      {2003, child, "true false true"}, {2003, creditAlone, "- - -"}, {2004, aunt, "true true false"},
      {2005, aunt, "true true false"},  {2005, child, "- - -"},       {2005, creditAlone, "true false true"}};
  for (const auto& [year, rows, values] : cases) {
    Build(year, rows);
    EXPECT_EQ(At("Allowances/HomeAllowance", "claim over65 dependentchild"), values) << year;
  }
}

// The child is there in every case, so the year of death alone decides: a death in the year of the
// return gives no claim, one in the year before does.
TEST_F(RosAllowances, AWidowedParentsCreditBeginsTheYearAfterTheDeath) {
  for (const int year : {2002, 2005}) {
    for (const auto& [died, claim] : {std::pair(year, "-"), {year - 1, "true"}}) {
      Build(year,
            {{"MAR_STAT", {{"STAT", "Widowed"}, {"SP_DOD", QDate(died, 5, 10)}}}, {"P_CHILDR", {{"KID_AGE", 9}}}});
      EXPECT_EQ(At("Allowances/OneParent", "claim"), claim) << year;
    }
  }
}

TEST_F(RosAllowances, SaysIn2005WhatHasNoPlace) {
  Build(2005, {{"P_SIGNIF", {{"EXPEND", 500}}}});
  EXPECT_EQ(notices, QStringList("Note: ROS does not handle Significant Buildings."));
  EXPECT_EQ(At("Allowances"), "none");
}

}  // namespace
