/*
 * Checks the dates in the windows for annuities and covenants, and which mistakes only warn and
 * which prevent saving.
 */
#include "tests/support/window_fixture.h"

struct Case4Test : WindowFixture {};

TEST_F(Case4Test, DatesANewAnnuityAtTheEndOfTheYear) {
  taxYear = "00/01";
  Select();
  Open("TfrmAnnuities");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("DATE_ANN"), "31/12/2000");
}

TEST_F(Case4Test, WarnsOfACovenantInTheFuture) {
  // Counted from today, so the date stays in the future whenever the test runs.
  const QDate tomorrow = QDate::currentDate().addDays(1);
  Open("TfrmIncomeCov");
  Click("sbtnSummaryAdd");
  Type("GROSS", "1234,56");
  Type("DAT_COV", "31/02/2004");
  Press(Qt::Key_Tab);
  Type("DAT_COV", tomorrow.toString("dd/MM/yyyy"));
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList({"Invalid Date", "Date of Covenant cannot be greater than todays date."}));
  EXPECT_EQ(QApplication::focusWidget(), Control("DAT_COV"));
  Click("bbtnOk");
  // The wrong amount is reported on OK, not on leaving the field.
  EXPECT_EQ(messages.Take(), QStringList("'1234,56' is not a valid amount"));
  Type("GROSS", "1234.56");
  Click("bbtnOk");
  // The future date was only a warning and is stored as typed.
  EXPECT_EQ(RowsOf("P_INC_RE").at(0).Date("DAT_COV"), tomorrow);
}
