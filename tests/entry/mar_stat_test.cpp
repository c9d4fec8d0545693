/*
 * Checks that ChangeMarStat updates both MAR_STAT and the session, and that a read-only database
 * keeps its old 1520.
 */
#include "entry/mar_stat.h"

#include "tests/support/window_fixture.h"

TEST_F(WindowFixture, TotalsGoIntoMarStatAndTheSession) {
  ChangeMarStat([](Row& row) { row.Set("TPALL", 1520); });
  EXPECT_EQ(session.CurrentMarStat.TPALL, 1520);
  session.DBReadOnly = true;
  ChangeMarStat([](Row& row) { row.Set("TPALL", 0); });
  ASSERT_EQ(RowsOf("MAR_STAT").size(), 1u);
  EXPECT_EQ(RowsOf("MAR_STAT")[0].Number("TPALL"), 1520);
}
