/*
 * Checks the figures, ticks and texts that the allowance and credit boxes give for the client and
 * the spouse. One table of rows is stored and opened as a return, and a second pairs box functions
 * with the answers due for SELF and SPOUSE; a single answer there holds for both. Later tests open
 * small returns of their own for rules that turn on marital status, dates or income. Some then
 * change ReturnParam directly, which takes effect at the next call, whereas another Open loads its
 * records from the database again.
 */
#include "returnforms/core/allowance_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

// Whether a Joint row is split depends on the box that reads it. The SCHOOLS row of 8 adds 4 to
// the gifts of each person, giving 34 (10 + 20 + 4) and 4. The ALARM row of 200 stays whole in
// 212, which is 200 + 5 from BLIND_ALLO + 7 from RENT_ALLOW.
const BoxFixture::Rows kRows{
    {"MAR_STAT",
     {{"STAT", "Married"},
      {"TYPE_ASS", "Joint"},
      {"CL_DOB", QDate(1939, 6, 15)},
      {"SP_DOB", QDate(1940, 1, 2)},
      {"SP_INC", true},
      {"EXEMPTION", true},
      {"BLIND_ALLO", 5},
      {"RENT_ALLOW", 7}}},
    {"P_CHILDR", {{"INCKID", "Y"}, {"ALLOWANCE", 500}}},
    {"HOUSE_K", Of("Self", {{"ALLOWANCE", 100}})},
    {"HOUSE_K", Of("Relative", {{"ALLOWANCE", 30}})},
    {"P_DREL_M", Of("Self", {{"ALLOWANCE", 60}})},
    {"P_DREL_M", Of("Spouse", {{"ALLOWANCE", 70}, {"CLAIMFOR", "Over65"}})},
    {"P_DREL_D", Of("Self", {{"ALLOWANCE", 80}})},
    {"COMP_PAR", {{"HC_CREDIT", 770}}},
    {"ALARM", Of("Joint", {{"COST", 200}})},
    {"COLLEG", Of("Self", {{"TOWHOM", "Child"},
                           {"NAME", "Mary"},
                           {"COLLEGE", "UCC"},
                           {"COURSE", "Law"},
                           {"TYPE", "Degree"},
                           {"YRS", 4},
                           {"FEE_AMOUNT", 3000}})},
    {"GIFTS", Of("Self", {{"G_TYPE", "S"}, {"AMOUNT", 10}})},
    {"GIFTS", Of("Self", {{"G_TYPE", "D"}, {"SPORTSB", true}, {"AMOUNT", 20}})},
    {"SCHOOLS", Of("Joint", {{"AMOUNT", 8}})},
    {"SERVICE", Of("Self", {{"AMOUNT", 150}})},
    {"SERVICE", Of("Self", {{"AMOUNT", 40}, {"TAGSYS", true}})},
    {"P_SIGNIF", Of("Spouse", {{"EXPEND", 900}})},
    {"P_EXPAND", Of("Self", {{"CATEG", "BES"}, {"AMOUNT", 30000}})},
    {"P_EXPAND", Of("Self", {{"CATEG", "BES"}, {"AMOUNT", 5000}, {"SEEDCAP", true}})},
    {"P_EXPAND", Of("Self", {{"CATEG", "FILM"}, {"AMOUNT", 40000}, {"BAL_RELF", 40000}})},
    {"P_EXPAND", Of("Spouse", {{"CATEG", "FILM"}, {"AMOUNT", 5000}, {"BAL_RELF", 10000}})},
    {"SPORTS", Of("Self", {{"AMOUNT", 500}, {"CLAIM", true}, {"PROFESSION", "Jockey"}})},
    {"SPORTS", Of("Spouse", {{"AMOUNT", 600}, {"PERMAN", true}, {"CESSATION", QDate(2004, 7, 1)}})},
    {"ALLOWANC", Of("Self", {{"DESC", "New Shares in a Company"},
                             {"TYPE", "Allow"},
                             {"AMOUNT", 1000},
                             {"PREVYRS", 300},
                             {"DATESHARES", QDate(2004, 3, 4)}})},
    {"ALLOWANC",
     Of("Spouse", {{"DESC", "Seafarer Allowance"}, {"AMOUNT", 6350}, {"OTHER", "Mariner"}, {"SEA_DAYS", 170}})},
    {"ALLOWANC", Of("Spouse", {{"DESC", "Other"}, {"TYPE", "Credit"}, {"AMOUNT", 50}})},
    {"FE_DED", Of("Self", {{"FED", 40000}})},
    {"TRADEU", Of("Self", {{"ENDED2001", 30}, {"ENDEDCURR", 130}})},
};

// Several reliefs stop at 31750. The BES rows add up to 35000 and give 31750, though the two
// partial boxes show 30000 and 5000 uncut. Film relief is cut first and then taken at 80%: the
// client's 40000 becomes 31750 and then 25400, while the spouse's 5000 + 10000 gives 12000. The
// balance box shows the cut amount without the 80%. The ticks for dependent relatives follow the
// owners of the HOUSE_K rows, so Spouse stays unticked although P_DREL_M has a row for the spouse.
const std::vector<BoxCase> kBoxes{
    BOX(IsIncapacitatedOrAged65Self, true),
    BOX(IsIncapacitatedOrAged65Spouse, true),
    BOX(GetDateOfBirthIfAged65, "15/06/1939", ""),
    BOX(GetHealthLevyExemptionReasonSelf, ""),
    BOX(GetHealthLevyExemptionReasonSpouse, ""),
    BOX(TickExemptionLimitChildIncrease, true),
    BOX(TickIncapacitatedChild, true),
    BOX(TickWidowedParentCredit, false),
    BOX(TickOneParentFamilyCredit, false),
    BOX(SumHouseKeeperAllowances, 100, 0),
    BOX(SumAllHouseKeeperAllowances, 130),
    BOX(TickDependentRelativeSelf, true),
    BOX(TickDependentRelativeSpouse, false),
    BOX(TickDependentRelativeRelative, true),
    BOX(CountDependentRelatives, 2),
    BOX(SumDependentRelativeAllowances, 130),
    BOX(GetDependentRelativeClaimFor, "Over65"),
    BOX(SumRelativeDependedOnAllowances, 80),
    BOX(GetHomeCarerCredit, 770),
    BOX(SumHomeAlarmBlindAndRentAllowances, 212),
    BOX(SumCollegeFeesPaid, 3000, 0),
    BOX(GetCollegeCourse, "Law", ""),
    BOX(GetCollegeName, "UCC", ""),
    BOX(GetCollegeCourseType, "Degree", ""),
    BOX(GetCollegeCourseYears, "4", ""),
    BOX(SumGiftsToApprovedBodies, 34, 4),
    BOX(SumGiftsToSportsBodies, 10, 0),
    BOX(SumServiceChargesExcludingTagSystem, 150, 0),
    BOX(SumSignificantBuildingExpenditure, 0, 900),
    BOX(CalcBesRelief, 31750, 0),
    BOX(CalcBesReliefNotSeedCapital, 30000, 0),
    BOX(CalcBesReliefSeedCapital, 5000, 0),
    BOX(CalcFilmInvestmentRelief, 25400, 12000),
    BOX(CalcFilmReliefOfYear, 25400, 4000),
    BOX(CalcFilmReliefBalance, 31750, 10000),
    BOX(SumSportspersonReliefClaimed, 500, 0),
    BOX(HasSportspersonReliefClaim, true, false),
    BOX(HasSportspersonPermanentCessation, false, true),
    BOX(GetSportspersonProfession, "Jockey", ""),
    BOX(GetSportspersonCessationDate, "", "01/07/2004"),
    BOX(GetSeafarerAllowanceDescription, "", "Mariner"),
    BOX(GetSeafarerAllowanceDays, "", "170"),
    BOX(SumOtherAllowances, 1000, 0),
    BOX(SumOtherAllowancePriorYearsClaimed, 300, 0),
    BOX(GetOtherAllowanceSharePurchaseDate, "04/03/2004", ""),
    BOX(SumOtherCredits, 0, 50),
    BOX(CalcForeignEarningsDeductionForPerson, 31750, 0),
    BOX(SumTradeUnionSubscriptions, 160, 0),
};

struct AllowanceBoxes : BoxFixture {};

TEST_F(AllowanceBoxes, TellWhatEachPersonClaims) {
  Open(kRows);
  Expect(kBoxes);
  // This has to come last, since it opens the returns of the demonstration database in turn and
  // then closes the data, leaving kRows no longer open. It compares no figures and only requires
  // that nothing throws, for BOTH as well as for each person.
  ExpectAnswersForDemonstration(kBoxes);
}

// No window asks for a dependent relative beside the carer.
TEST_F(AllowanceBoxes, SayWhomAnEmployedCarerLooksAfter) {
  // The first pair spells out its type, from which the braced ones after it take theirs. An
  // unticked box holds a space, not an empty text.
  for (const auto& [whom, ticks] : {std::pair("Self", "X, , "), {"Spouse", " ,X, "}, {"Relative", " , ,X"}}) {
    // A new client for each owner keeps the HOUSE_K row of the previous pass out of the page,
    // where it would add a second tick.
    OpenAnother("2003", {{"HOUSE_K", Of(whom, {{"ALLOWANCE", 9000}})}});
    EXPECT_EQ(PageValues(15, "E24 E25 E26"), ticks) << whom;
  }
}

TEST_F(AllowanceBoxes, NameTheStudentOfCollegeFees) {
  Open({{"COLLEG", {{"TOWHOM", "Child"}, {"NAME", "Mary"}}}, {"COLLEG", {{"TOWHOM", "Spouse"}, {"NAME", "Ann"}}}});
  EXPECT_EQ(CountCollegeFeesWhere("TOWHOM = 'Self' or TOWHOM = 'Child'"), 1);
  EXPECT_EQ(GetCollegeStudent("TOWHOM = 'Self' or TOWHOM = 'Child'"), "Mary");
  // The spouse is named by the relationship, so the stored name Ann does not appear, whereas a
  // child is shown by its own name.
  EXPECT_EQ(GetCollegeStudent("TOWHOM = 'Spouse'"), "Spouse");
}

TEST_F(AllowanceBoxes, PointToTheScheduleOfAllowances) {
  Open({});
  // The function both returns the note and raises the flag, so a return without allowances must
  // leave the flag down as well as the text empty.
  EXPECT_EQ(GetSchedule1143Note(flags), "");
  EXPECT_FALSE(flags.Allowances);
  Open({{"ALARM", {{"SELF", "Self"}, {"COST", 1}}}});
  EXPECT_EQ(GetSchedule1143Note(flags), "See Attached Schedule 11.43");
  EXPECT_TRUE(flags.Allowances);
}

TEST_F(AllowanceBoxes, ALateSpouseHasAnAgeOnlyInTheYearOfDeath) {
  Open({{"MAR_STAT", {{"STAT", "Widowed"}, {"SP_DOB", QDate(1924, 12, 1)}, {"SP_DOD", QDate(2004, 1, 1)}}}});
  EXPECT_EQ(GetDateOfBirthIfAged65("SPOUSE"), "01/12/1924");
  // A death on the first day of 2004 still leaves the spouse an age for that year, and one a day
  // earlier does not. The date of birth stays the same, so the date of death alone decides.
  ReturnParam.MarStat.SP_DOD = QDate(2003, 12, 31);
  EXPECT_EQ(GetDateOfBirthIfAged65("SPOUSE"), "");
  EXPECT_FALSE(IsIncapacitatedOrAged65Spouse());
}

TEST_F(AllowanceBoxes, TellWhyNoHealthLevyIsDue) {
  Open({{"MAR_STAT",
         {{"SECLAIMLEV", true}, {"CL_DOB", QDate(1920, 1, 1)}, {"SP_DOB", QDate(1920, 1, 1)}, {"SP_MEDHOLD", true}}}});
  // SECLAIMLEV without a reason in LEVY_S gives Unknown, even though the client was born in 1920
  // and would pass for over 70.
  EXPECT_EQ(GetHealthLevyExemptionReasonSelf(), "Unknown");
  // Age outranks the medical card: the spouse has both grounds here, and the card is named only
  // once the date of birth is cleared below.
  EXPECT_EQ(GetHealthLevyExemptionReasonSpouse(), "Over 70");
  // The spaces around the reason are there to show that the answer is trimmed.
  ReturnParam.MarStat.LEVY_S = " Low income ";
  ReturnParam.MarStat.SP_DOB = {};
  EXPECT_EQ(GetHealthLevyExemptionReasonSelf(), "Low income");
  EXPECT_EQ(GetHealthLevyExemptionReasonSpouse(), "Medical Card Holder");
}

TEST_F(AllowanceBoxes, TickTheCreditOfALoneParentByStatus) {
  Open({{"MAR_STAT", {{"STAT", "Widowed"}}}, {"P_CHILDR", {{"KID_AGE", 10}}}});
  EXPECT_TRUE(TickWidowedParentCredit());
  EXPECT_FALSE(TickOneParentFamilyCredit());
  // The child stays as it was, so the status alone moves the tick from one credit to the other.
  ReturnParam.MarStat.STAT = "Separated";
  EXPECT_FALSE(TickWidowedParentCredit());
  EXPECT_TRUE(TickOneParentFamilyCredit());
}

TEST_F(AllowanceBoxes, TestWhetherOneOfACoupleIsAHomeCarer) {
  const QString fields = "E12 E34 E35 E36";
  const auto earns = [](const char* owner, const char* kind, double gross) {
    return std::pair<QString, Row>(
        "P_SALPEN", {{"SELF", owner}, {"CATEG", "Social Welfare Pension"}, {"SUBCATEG", kind}, {"GROSS", gross}});
  };
  Open({{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}}},
        {"P_CHILDR", {{"KID_AGE", 10}}},
        earns("Self", "", 30000),
        earns("Spouse", "", 5000),
        earns("Spouse", "Carers Income", 3000)});
  // Set after Open, which loads AllSched from the database. The spouse's 5000 lies below this
  // ceiling; with the Carers Income of 3000 it would be 8000 and fail, so that income must be left
  // out.
  ReturnParam.AllSched.HCARE_CEIL = 5080;
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "5000.00,X,,");
  ReturnParam.MarStat.STAT = "Single";
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "None,,,");
  ReturnParam.MarStat.STAT = "Married";
  ReturnParam.MarStat.TYPE_ASS = "Single";
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "None,,,") << "the credit needs a joint assessment";
  ReturnParam.MarStat.TYPE_ASS = "Joint";
  // Income equal to the ceiling already loses the credit; it has to be lower.
  ReturnParam.AllSched.HCARE_CEIL = 5000;
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "None,,,");

  // Without the child, the claim rests on the dependent relative added next, and the tick moves
  // from E34 to E36. The P_SALPEN rows remain, so the income is still 5000.00.
  database->Empty("P_CHILDR");
  Open({{"P_DREL_M", {{"SELF", "Self"}}}});
  ReturnParam.AllSched.HCARE_CEIL = 5080;
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "5000.00,,,X");
  ReturnParam.MarStat.DEPPERSON = 2;
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "None,,,");

  // With a home carer credit in COMP_PAR, the status Widowed does not bar the claim as Single did
  // above.
  Open({{"COMP_PAR", {{"HC_CREDIT", 770}}}});
  ReturnParam.MarStat.STAT = "Widowed";
  EXPECT_EQ(Fill(CalcHomeCarerTestE12, fields), "5000.00,,,X") << "in the year, and assessed for both";
}

}  // namespace
