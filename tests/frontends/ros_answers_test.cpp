/*
 * Checks that the answers window keeps one row for a client's year, and that the loader used for
 * the return reads back what was confirmed.
 */
#include "tests/support/window_fixture.h"

namespace {

struct RosAnswersWindow : WindowFixture {
  void OpenFor(int year) {
    if (window) Close();
    taxYear = QString::number(year);
    Select();
    Open("TFrmROSDATA");
  }
  int RowsOnFile() { return OpenWholeTable("ROSDATA", folder)->RecordCount(); }
};

TEST_F(RosAnswersWindow, KeepsOneRowAYearAsTheReturnReadsIt) {
  // In a read-only session opening the window must not add a row.
  session.DBReadOnly = true;
  OpenFor(2004);
  EXPECT_EQ(RowsOnFile(), 0);
  session.DBReadOnly = false;
  // 2004 is opened twice but counted once, hence two rows.
  for (const int year : {2004, 2005, 2004}) OpenFor(year);
  EXPECT_EQ(RowsOnFile(), 2);

  Click("sbtnViewEdit");
  Type("CLAWSE", "150");
  Tick("SLICESP");
  Click("bbtnOk");
  Click("sbtnViewEdit");
  // This edit is cancelled, so 150 must survive.
  Type("CLAWSE", "1");
  Click("bbtnCancel");
  QCoreApplication::processEvents();
  EXPECT_FALSE(window && window->isVisible());
  const TROSDATA answers = LoadRosDataRec(TheClientYear());
  EXPECT_EQ(answers.CLAWSE, 150);
  EXPECT_TRUE(answers.SLICESP);
  EXPECT_FALSE(LoadRosDataRec(TheClientYear().InYear("2005")).SLICESP);
}

}  // namespace
