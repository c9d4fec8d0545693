/*
 * Checks that the values a session holds follow the tables they come from. Rows are changed by Add
 * or SQL, without telling the session, and its members are then read straight away.
 */
#include "common/orvo_query.h"
#include "tests/support/client_fixture.h"

namespace {

using SessionCopies = SessionFixture;

TEST_F(SessionCopies, TheBusinessFollowsItsTrade) {
  Select();
  Add("TRADE", {{"COMP_NAM", "Farm"}});
  EXPECT_EQ(session.CurrentBusinessName, "Farm") << "the first one is selected when it is entered";
  Add("TRADE", {{"COMP_NAM", "Shop"}});
  EXPECT_EQ(session.CurrentBusinessName, "Farm");

  session.SelectBusiness("Shop");
  // The selected trade gets a new name, so the session has to follow the row and not look for
  // Shop.
  RunSQL(folder, "UPDATE TRADE SET COMP_NAM = 'Bar', YEAR_END = ? WHERE COMP_NAM = 'Shop'", {QDate(2004, 6, 30)});
  EXPECT_EQ(session.CurrentBusinessName, "Bar");
  EXPECT_EQ(session.BusinessYearEnd, QDate(2004, 6, 30));

  // With the selected trade gone the first one left takes its place. Farm has no year end, so that
  // of Bar must go too.
  RunSQL(folder, "DELETE FROM TRADE WHERE COMP_NAM = 'Bar'");
  EXPECT_EQ(session.CurrentBusinessName, "Farm");
  EXPECT_EQ(session.BusinessYearEnd, QDate());
  RunSQL(folder, "DELETE FROM TRADE");
  EXPECT_EQ(session.CurrentBusinessName, "");
}

TEST_F(SessionCopies, FollowWhatIsSavedAndNotWhatIsUndone) {
  Select();
  const auto marry = [&] { RunSQL(folder, "UPDATE MAR_STAT SET STAT = 'Married', TYPE_ASS = 'Joint'"); };
  // The exception undoes the update, so the session must still have Single.
  EXPECT_ANY_THROW(database->Together([&] {
    marry();
    throw std::runtime_error("undone");
  }));
  EXPECT_EQ(session.CurrentMarStat.STAT, "Single");
  // Three tables change in one go, and each change must have reached the session once it is saved.
  database->Together([&] {
    marry();
    RunSQL(folder, "UPDATE LIA_PARA SET PAYE_ALL = 77");
    Add("PRACTICE", {{"PRACTICE", "Egan & Co"}});
  });
  EXPECT_EQ(session.CurrentMarStat.STAT, "Married");
  EXPECT_EQ(session.CurrentLiaPara.PAYE_ALL, 77);
  EXPECT_EQ(session.PracticeName, "Egan & Co");
}

}  // namespace
