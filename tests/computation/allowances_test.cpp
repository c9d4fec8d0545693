/*
 * Checks the personal allowances and credits by marital status, those for age and PAYE, and the
 * reliefs that have an upper limit. Each calculation gets the figures of its tax year, loaded from
 * the folder, together with a marital status record filled by hand or rows that the test adds. The
 * expected amounts show which limit or status decides.
 */
#include "computation/allowances.h"

#include "tests/support/client_fixture.h"

using AllowancesTest = ClientFixture;

TEST_F(AllowancesTest, PersonalAmountsByStatus) {
  // In 2004 a couple gets twice 7,600. A widowed person gets that too for the year of the death,
  // and later 7,600 with as much again for a child, or 9,100 without one. In 98/99 the year ends
  // on 5 April 1999, so a death on that day still falls in it, while one on 5 April 1998 is a day
  // too early. The amounts are allowances in 98/99 and credits in the later cases.
  const struct {
    const char *year, *status;
    QDate spouseDied;
    bool child;
    double allowance, credit, parentAllowance, parentCredit;
  } cases[] = {
      {"2004", "Married", {}, true, 0, 15200, 0, 0},
      {"2004", "Single Parent", {}, true, 0, 7600, 0, 7600},
      {"2004", "Divorced", {}, false, 0, 7600, 0, 0},
      {"2004", "Widowed", QDate(2004, 3, 1), true, 0, 15200, 0, 0},
      {"2004", "Widowed", QDate(2001, 3, 1), true, 0, 7600, 0, 7600},
      {"2004", "Widowed", QDate(2001, 3, 1), false, 0, 9100, 0, 0},
      {"98/99", "Widowed", QDate(1999, 4, 5), false, 6300, 0, 0, 0},
      {"98/99", "Widowed", QDate(1998, 4, 5), true, 3650, 0, 2650 - 280, 0},  // the child has 1,000
      {"00/01", "Single Parent", {}, true, 0, 4700, 0, 4700},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(QString("%1 %2 %3").arg(c.year, c.status).arg(c.child).toStdString());
    TMarStatRec marStat;
    // Each case has a reference of its own, from its place in the array, so that a child added for
    // one isn't found for the next.
    marStat.REF_NO = QString("C%1").arg(&c - cases);
    marStat.YEAR = c.year;
    marStat.STAT = c.status;
    marStat.TYPE_ASS = "Joint";
    marStat.SP_DOD = c.spouseDied;
    if (c.child) Add("P_CHILDR", {{"REF_NO", marStat.REF_NO}, {"YEAR", c.year}, {"KID_AGE", 8}, {"KID_INC", 1000}});
    const TLiaParaRec liaPara = LoadLiaParaRec(c.year, folder);
    EXPECT_EQ(CalcPersonalAllowance(marStat, liaPara, folder), c.allowance);
    EXPECT_EQ(CalcPersonalCredit(marStat, liaPara, folder), c.credit);
    EXPECT_EQ(CalcSingleParentAllowance(marStat, liaPara, folder), c.parentAllowance);
    EXPECT_EQ(CalcSingleParentCredit(marStat, liaPara, folder), c.parentCredit);
    // For a non-resident both credits are nought, whatever the status.
    marStat.NONRES_S = true;
    EXPECT_EQ(CalcPersonalCredit(marStat, liaPara, folder) + CalcSingleParentCredit(marStat, liaPara, folder), 0);
  }
}

TEST_F(AllowancesTest, AgeAndPaye) {
  const TAllSchedRec allSched = LoadAllSchedRec(taxYear, folder);
  TMarStatRec marStat;
  marStat.STAT = "Married";
  marStat.TYPE_ASS = "Joint";
  marStat.CL_DOB = QDate(1950, 1, 1);
  // The spouse turns 65 on 30 December 2004, just within the year, while the client is 54. The
  // credit therefore hangs on the spouse and goes when the client is assessed as single.
  marStat.SP_DOB = QDate(1939, 12, 30);
  EXPECT_EQ(CalcAgeCredit(marStat, allSched), 2050);
  marStat.TYPE_ASS = "Single";
  EXPECT_EQ(CalcAgeCredit(marStat, allSched), 0);

  marStat.TPALL = 3000;
  marStat.UKALL_S = 2500;
  marStat.SPALL = 100;
  const TLiaParaRec liaPara = LoadLiaParaRec(taxYear, folder);
  // 3,000 and 2,500 make 5,500, which is cut to 5,200. The spouse's 100 is below the limit and
  // stays.
  EXPECT_EQ(CalcSelfPayeAllowance(marStat, liaPara), 5200);
  EXPECT_EQ(CalcSpousePayeAllowance(marStat, liaPara), 100);
}

TEST_F(AllowancesTest, ReliefsUpToTheirLimits) {
  const TAllSchedRec allSched = LoadAllSchedRec(taxYear, folder);
  Add("COLLEG", {{"SELF", "Self"}, {"FEE_AMOUNT", 5000}});
  Add("COLLEG", {{"SELF", "Spouse"}, {"FEE_AMOUNT", 1000}});
  Add("COLLEG", {{"SELF", "Joint"}, {"FEE_AMOUNT", 700}});
  // The client's 5,000 is cut to 3,175. BOTH adds the spouse's 1,000, and the joint 700 adds
  // nothing to it.
  EXPECT_EQ(SumCollegeFeesCapped(TheClientYear(), allSched, "SELF"), 3175);
  EXPECT_EQ(SumCollegeFeesCapped(TheClientYear(), allSched, "BOTH"), 4175);

  Add("TRADEU", {{"SELF", "Self"}, {"ENDEDCURR", 250}, {"ENDED2001", 100}});
  Add("TRADEU", {{"SELF", "Spouse"}, {"ENDEDCURR", 90}});
  Add("TRADEU", {{"SELF", "Spouse"}, {"ENDEDCURR", 50}, {"RELIEF", true}});
  // The 250 is cut to 200 and the 100 for 2001 to 96.20. The spouse's 90 counts in full, and the
  // row marked RELIEF is left out.
  EXPECT_NEAR(CalcTradeUnionRelief(TheClientYear(), "BOTH", allSched.TRADE_U), 200 + 96.2 + 90, 0.001);

  Add("ALLOWANC", {{"SELF", "Self"}, {"DESC", "Seafarer Allowance"}, {"AMOUNT", 9000}});
  const OrvoQueryPtr allowances = TheClientYear().Open("ALLOWANC");
  EXPECT_EQ(SumSeafarerAllowance(allowances, "SELF", allSched.SEA_LIMIT), 6350);
  // The description decides which relief a row belongs to, so the seafarer's row gives nothing
  // here.
  EXPECT_EQ(SumNewSharesRelief(allowances, "SELF", allSched.NEWSHARES), 0);
}
