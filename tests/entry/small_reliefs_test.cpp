/*
 * Checks three small relief windows: film investment, gifts to schools, and other allowances and
 * credits. Each is given an entry just past a limit and then one on it, so the limit itself must
 * be accepted. A refused OK leaves the window editing, and the test goes on by correcting the same
 * entry. Limits taken from the session are set before the window opens.
 */
#include "common/session.h"
#include "tests/support/window_fixture.h"

namespace {
struct ReliefsTest : WindowFixture {};
}  // namespace

TEST_F(ReliefsTest, FilmInvestment) {
  Open("TfrmBESFilmInvestment");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("TYPE"), "Designated Fund");
  EXPECT_FALSE(IsVisible("BAL_RELF"));
  // The category settles the type, so TYPE is set and closed, and BAL_RELF comes into view.
  Choose("CATEG", "Film Investment");
  EXPECT_EQ(Shown("TYPE"), "Other");
  EXPECT_FALSE(IsEnabled("TYPE"));
  EXPECT_FALSE(IsEnabled("SEEDCAP"));
  Type("AMOUNT", "200");
  // The minimum is for both amounts together: 200 + 49.99 is a cent short of 250, and 200 + 50
  // passes.
  Type("BAL_RELF", "49.99");
  Click("bbtnOk");
  Type("INVDATE", "01/05/2004");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"Investment Date must be Input", "Amount must be min of 250"}));
  Type("BAL_RELF", "50");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_EXPAND").at(0).Number("BAL_RELF"), 50);
}

TEST_F(ReliefsTest, GiftToSchoolHasAMinimumAndADate) {
  Open("TfrmGiftsToSchools");
  Click("sbtnSummaryAdd");
  Type("AMOUNT", "249.99");
  Click("bbtnOk");
  Type("AMOUNT", "250");
  Type("DATE_DON", "05/04/1998");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(),
            QStringList({"Minimum Payment Of   €250.00", "Donation Date Must Be On Or After 06/04/1998"}));
  Type("DATE_DON", "06/04/1998");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("SCHOOLS").size(), 1u);
}

TEST_F(ReliefsTest, OtherAllowancesHaveTheirLimits) {
  session.CurrentAllSched.NEWSHARES = 31750;
  session.CurrentAllSched.SEA_LIMIT = 6350;
  Open("TfrmOtherAllowanceCredit");
  Click("sbtnSummaryAdd");
  Choose("DESC", "Other");
  Choose("TYPE", "Tax Credit");
  Choose("DESC", "New Shares in a Company");
  EXPECT_EQ(Shown("TYPE"), "Allowance");
  // 20000 + 11751 is one above NEWSHARES.
  Type("AMOUNT", "20000");
  Type("PREVYRS", "11751");
  Click("bbtnOk");
  Choose("DESC", "Seafarer Allowance");
  EXPECT_FALSE(IsVisible("PREVYRS"));
  Type("AMOUNT", "6351");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(),
            QStringList({"This years purchase combined with those in previous years cannot add up to more than €31750",
                         "There is a limit of €6350 per annum."}));
  // The 11751 for earlier years was typed for the shares and is now hidden; it doesn't stop the
  // 6350.
  Type("AMOUNT", "6350");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("ALLOWANC").size(), 1u);
}
