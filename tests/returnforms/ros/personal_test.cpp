/*
 * Checks the personal part of the ROS document: the PPS number, marital status and its changes,
 * and the spouse's details. Build enters a client with a name and a number of their own, so even a
 * return without rows has a Personal element. The tests show which table answers a question in
 * which year, and what is left out when the document serves a computation only.
 */
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

using RosPersonal = RosFixture;

// The letter is the remainder by 23 of the digits weighted 8 down to 2, with W for zero. For
// 1234567 the sum is 112 and the remainder 20, which is T. Small letters and a second letter W are
// accepted.
TEST(PpsNumber, IsKnownByItsCheckLetter) {
  for (const char* number : {"1234567T", "1234567tW", "0000000W"}) EXPECT_TRUE(ros::IsValidPpsNumber(number)) << number;
  for (const char* text : {"0000000A", "123456T", "12A4567T", ""}) EXPECT_FALSE(ros::IsValidPpsNumber(text)) << text;
}

TEST_F(RosPersonal, AReturnWithoutSchedulesHasTheFixedSectionsOnly) {
  Build(2003, {});
  EXPECT_EQ(Within(""), "VEMO Personal CapitalGains");
  EXPECT_EQ(Within("CapitalGains"), "Reliefs");
  Build(2005, {});
  EXPECT_EQ(Within(""), "ORVO Personal");
  EXPECT_EQ(Within("Personal"), "Details Marital Indicators Agent");
  EXPECT_EQ(document.findings.trimmed(), "");
}

// Until 2003 the answers come from ROSDATA and the same columns in MAR_STAT are ignored; from 2004
// on it is the other way round. An emptied PREVASSES becomes 0 and is questioned.
TEST_F(RosPersonal, AChangeOfStatusIsAnAnswerUntil2003AndThenAPersonalDetail) {
  const Row change{{"MARTIALCHA", true}, {"PRESTATUS", "Married"}, {"WERE_ASSES", true}, {"PREVASSES", "Joint"}};
  const struct {
    int year;
    const char* table;
    Row row;
    const char *values, *codes;
  } cases[] = {
      {2003, "ROSDATA", With(change, {{"DNEWSTATUS", QDate(2003, 12, 31)}}), "true 2 1 true 31/12/2003", ""},
      {2003, "MAR_STAT", change, "false 0 0 false -", ""},
      {2004, "ROSDATA", change, "false - - false -", ""},
      {2004, "MAR_STAT", With(change, {{"DNEWSTATUS", QDate(2003, 12, 31)}, {"PREVASSES", ""}}), "true 2 0 true -",
       "10105 10160"},
      {2005, "MAR_STAT", {{"MARTIALCHA", true}}, "true 0 0 false -", "10105 10106"},
  };
  for (const auto& one : cases) {
    Build(one.year, {{one.table, one.row}});
    EXPECT_EQ(At("Personal/Marital", "stanceschange prevstatus previousassessment wereassessspouse newdate"),
              one.values);
    EXPECT_EQ(Codes(), one.codes);
  }
}

// MAINT_SP has no effect in 2004. In 2005 it turns status 6 into 4, and the dates are left out.
// The spouse's number equals the one Build gives the client, which causes the finding.
TEST_F(RosPersonal, DescribesTheSpouse) {
  const Row separated{{"STAT", "Separated"},
                      {"MAINT_SP", true},
                      {"SP_RSINO", "1234567T"},
                      {"SP_DOB", QDate(1960, 1, 2)},
                      {"SP_DOD", QDate(2000, 4, 6)}};
  const char* names = "status aremaintspouse dobspouse dateofdeath";
  Build(2004, {{"MAR_STAT", separated}});
  EXPECT_EQ(At("Personal/Marital", names), "6 false 02/01/1960 06/04/2000");
  Build(2005, {{"MAR_STAT", separated}});
  EXPECT_EQ(At("Personal/Marital", names), "4 true - -");
  EXPECT_EQ(document.findings.trimmed(), "Personal(10109): PPSN number for self and spouse cannot be the same.");
}

TEST_F(RosPersonal, AReturnThatIsOnlyComputedNamesNobody) {
  Build(2005, {{"MAR_STAT", With(kMarried, {{"SP_RSINO", "5530944K"}})}});
  // Build makes its document without this flag, so the document is built again once the flag is
  // set. The spouse's number has a correct check letter, so its absence comes from the flag. An
  // empty string from At means that Details stands without attributes.
  ReturnParam.RosCalculation = true;
  document = ros::BuildRosDocument(ros::FindRosYear(2005));
  EXPECT_EQ(At("Personal/Details"), "");
  EXPECT_EQ(At("Personal/Marital", "ppsnspouse"), "-");
  EXPECT_EQ(Codes(), "");
}

}  // namespace
