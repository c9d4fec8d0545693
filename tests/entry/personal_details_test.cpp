/*
 * Checks the blind allowance and the rent limit as plain functions, then the windows for personal
 * details, rent and maintenance, all three of which save into the client's row of MAR_STAT or set
 * a menu flag. Much of it is about a marital status that changes within the tax year: OK first
 * notes the change and fills in its date, and a further OK saves it with the status that went
 * before. Tests that need another row empty the table and add their own before the window opens.
 * Those that change taxYear do so before Open.
 */
#include "computation/allowances.h"

#include "common/session.h"
#include "entry/reliefs/rent_limit.h"
#include "tests/support/window_fixture.h"

TEST(PersonalDetails, BlindAllowanceAndRentLimit) {
  TAllSchedRec limits;
  limits.BLIND_ALL1 = 800, limits.BLIND_ALL2 = 1600, limits.BLIND_CRE1 = 500, limits.BLIND_CRE2 = 1000;
  limits.GUIDEDOGAL = 825, limits.O55_BOTH = 5080, limits.U55_BOTH = 2540, limits.U55_SINGLE = 1270;
  Row both{{"PMED_CERT", "Y"}, {"SMED_CERT", "Y"}, {"GUIDEDOG_S", "Y"}, {"GUIDDOG_SP", "Y"}};
  CalcBlindAllowance(both, limits);
  // Two blind persons take BLIND_ALL2 and each guide dog adds GUIDEDOGAL: 1600 + 2 * 825 = 3250.
  // The credit is BLIND_CRE2 alone.
  EXPECT_EQ(both.Number("BLIND_ALLO"), 3250);
  EXPECT_EQ(both.Number("BLIND_CRED"), 1000);
  // One spouse of 60 is enough for the higher limit of 5080, though the other is 40; the flag
  // brings it down to 2540.
  EXPECT_EQ(RentLimit("Married", 60, 40, true, limits), 2540);
  EXPECT_EQ(RentLimit("Married", 60, 40, false, limits), 5080);
  EXPECT_EQ(RentLimit("Divorced", 40, 0, false, limits), 1270);
}

namespace {
struct PersonalDetailsTest : WindowFixture {};
}  // namespace

TEST_F(PersonalDetailsTest, NewStatusWithinTheYearNeedsItsDetails) {
  Open("TfrmPersonalDetails");
  Click("sbtnViewEdit");
  EXPECT_FALSE(IsEnabled("SP_DOB"));
  // Each OK up to the one after DATE_MAR is refused for a different reason, which gives the three
  // messages below in this order.
  Click("bbtnOk");
  Type("CL_DOB", "01/02/1934");
  Choose("STAT", "Married");
  Choose("TYPE_ASS", "Joint");
  Click("bbtnOk");
  Type("SP_DOB", "03/04/1960");
  Type("DATE_MAR", "05/06/2004");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(),
            QStringList({"Date of Birth is a Mandatory Field", "Spouse Date of Birth is a Mandatory Field",
                         "Marital Status has changed during the tax year, you must also enter the details into the "
                         "Marital Status area."}));
  // The change has been noted but not saved: the file still has the old status, while the window
  // now shows the fields for the change, with DNEWSTATUS taken from DATE_MAR.
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Text("STAT"), "Single");
  EXPECT_TRUE(IsVisible("PRESTATUS"));
  EXPECT_EQ(Shown("DNEWSTATUS"), "05/06/2004");
  Choose("PRESTATUS", "Single");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  const Row row = RowsOf("MAR_STAT").at(0);
  EXPECT_EQ(row.Text("STAT"), "Married");
  // The client, born in 1934, turns 70 in 2004 and the spouse 44, yet the couple gets the credit
  // twice.
  EXPECT_EQ(row.Number("AGE_ALLOW"), 2 * session.CurrentAllSched.AGE_CREDIT);
  EXPECT_EQ(session.MaritalStatus, "Married");
  Close();
  EXPECT_EQ(MenuFlag("PER_DETAIL"), 2);
}

TEST_F(PersonalDetailsTest, AChangeGoesWithTheDateOfItsStatus) {
  Open("TfrmPersonalDetails");
  Click("sbtnViewEdit");
  Type("CL_DOB", "01/02/1944");
  Choose("STAT", "Widowed");
  Type("SP_DOD", "10/05/2004");
  Click("bbtnOk");
  // This OK only notes the change; the one in the first call of change() saves it.
  EXPECT_EQ(messages.Take().size(), 1) << "it is noted";
  // Saves, reads the row back and goes into editing again, so that the next step can type at once.
  // The date and the previous status are added even where no change is ticked, so plain "none"
  // also proves that both are empty.
  const auto change = [this] {
    Click("bbtnOk");
    EXPECT_EQ(messages.Take(), QStringList());
    const Row row = RowsOf("MAR_STAT").at(0);
    Click("sbtnViewEdit");
    return (row.Logical("MARTIALCHA") ? "since " : "none") + row.Date("DNEWSTATUS").toString("dd/MM/yyyy") +
           row.Text("PRESTATUS");
  };
  // Nobody chose a previous status: for a widowed client Married is filled in.
  EXPECT_EQ(change(), "since 10/05/2004Married");
  Type("SP_DOD", "12/06/2004");
  // The date of the change was taken from SP_DOD and so moves with it. Saving once more without
  // typing must alter nothing.
  EXPECT_EQ(change(), "since 12/06/2004Married");
  EXPECT_EQ(change(), "since 12/06/2004Married");
  Type("SP_DOD", "12/06/2001");
  // A death in 2001 is no change within 2004, so the tick, the date and the previous status all
  // go.
  EXPECT_EQ(change(), "none");

  Choose("STAT", "Divorced");
  Type("DATE_SEP", "10/05/2001");
  Tick("MARTIALCHA");
  Type("DNEWSTATUS", "01/03/2004");
  Choose("PRESTATUS", "Separated");
  EXPECT_EQ(change(), "since 01/03/2004Separated");
  // DNEWSTATUS was typed by hand and differs from DATE_SEP, so a new DATE_SEP must leave it alone.
  Type("DATE_SEP", "10/05/2002");
  EXPECT_EQ(change(), "since 01/03/2004Separated") << "a date of its own";
}

TEST_F(PersonalDetailsTest, AnotherStatusIsAnotherChange) {
  database->Empty("MAR_STAT");
  Add("MAR_STAT", {{"STAT", "Widowed"},
                   {"CL_DOB", QDate(1944, 2, 1)},
                   {"SP_DOB", QDate(1944, 2, 1)},
                   {"SP_DOD", QDate(2004, 5, 10)},
                   {"SP_RSINO", "1234567X"},
                   {"MARTIALCHA", true},
                   {"DNEWSTATUS", QDate(2004, 5, 10)},
                   {"PRESTATUS", "Married"}});
  Select();
  Open("TfrmPersonalDetails");
  Click("sbtnViewEdit");
  Choose("STAT", "Married");
  Type("DATE_MAR", "01/12/2004");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().size(), 1);
  // The two texts are joined, so the bare date shows that PRESTATUS is blank. The Married kept
  // from the earlier change would be wrong for the new one, and the user has to choose.
  EXPECT_EQ(Shown("DNEWSTATUS") + Shown("PRESTATUS"), "01/12/2004") << "to be chosen";
  Choose("PRESTATUS", "Widowed");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Text("PRESTATUS"), "Widowed");
}

// Chooses one status on the way to another and compares what is saved. Fields that the passing
// status blanks in the window must come back if the final status has a use for them, and must be
// gone from the file if it has none.
TEST_F(PersonalDetailsTest, AStatusThatIsPassedOverTakesNothingAway) {
  const QDate date(1950, 5, 1);
  const Row couple{{"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"SP_DOB", date},     {"BLIND", true},
                   {"SMED_CERT", "Y"},  {"GUIDDOG_SP", "Y"},   {"BLIND_CRED", 1000}, {"CL_DOB", date}};
  const Row widow{{"STAT", "Widowed"}, {"TYPE_ASS", "Single"}, {"SP_DOD", date}, {"CL_DOB", date}};
  const struct {
    Row onFile;
    // The texts in kept are the five columns read below, joined by spaces. An empty column leaves
    // its space: "Single   0 " has two empty certificates, a credit of 0 and no date of death.
    const char *passedOver, *chosen, *kept;
  } cases[] = {{couple, "Single", "Married", "Joint Y Y 1000 "},
               {couple, "Widowed", "Single", "Single N N 0 "},
               {widow, "Married", "Widowed", "Single   0 01/05/1950"},
               {widow, "Single", "Married", "Single   0 "}};
  for (const auto& one : cases) {
    database->Empty("MAR_STAT");
    Add("MAR_STAT", one.onFile);
    Select();
    // Equals the credit on file for the couple, so a credit worked out anew from BLIND_CRE1
    // matches the stored 1000.
    session.CurrentAllSched.BLIND_CRE1 = 1000;
    Open("TfrmPersonalDetails");
    Click("sbtnViewEdit");
    Choose("STAT", one.passedOver);
    // Holds for the window while the passing status is chosen; nothing has been saved yet.
    EXPECT_EQ(Shown("TYPE_ASS"), "Single");
    EXPECT_EQ(Shown("BLIND_CRED").toDouble(), 0);
    Choose("STAT", one.chosen);
    // The widow has no SP_DOB on file, and Married can't be saved without one. The row is read
    // before OK, so this still sees what was added above.
    if (RowsOf("MAR_STAT").at(0).IsEmpty("SP_DOB")) Type("SP_DOB", "01/05/1950");
    Click("bbtnOk");
    const Row row = RowsOf("MAR_STAT").at(0);
    QStringList kept;
    for (const char* column : {"TYPE_ASS", "SMED_CERT", "GUIDDOG_SP", "BLIND_CRED", "SP_DOD"}) kept << row.Text(column);
    EXPECT_EQ(kept.join(' '), one.kept) << one.passedOver << ", " << one.chosen;
    Close();
  }
}

TEST_F(PersonalDetailsTest, NothingInTheYearBeganAfterIt) {
  const QString born = "Date Of birth cannot be in the future";
  const struct {
    const char *status, *column, *date;
    // Empty where the date is accepted. The dates lie on both sides of the end of 2004: a birth on
    // 31/12/2004 passes, one on 01/01/2005 doesn't.
    QString refusal;
  } cases[] = {
      {"Single", "CL_DOB", "01/01/2005", born},
      {"Single", "CL_DOB", "31/12/2004", ""},
      {"Married", "SP_DOB", "01/01/2005", "Spouse " + born},
      {"Married", "DATE_MAR", "01/01/2005", "Marital Status began on 01/01/2005, after the end of the tax year"},
      {"Divorced", "DATE_SEP", "10/03/2005", "Marital Status began on 10/03/2005, after the end of the tax year"},
      {"Widowed", "SP_DOD", "10/03/2005", "Marital Status began on 10/03/2005, after the end of the tax year"},
      {"Widowed", "SP_DOD", "31/12/2003", ""},
  };
  for (const auto& one : cases) {
    database->Empty("MAR_STAT");
    Add("MAR_STAT", {{"CL_DOB", QDate(1950, 5, 1)}, {"SP_DOB", QDate(1950, 5, 1)}});
    Open("TfrmPersonalDetails");
    Click("sbtnViewEdit");
    Choose("STAT", one.status);
    Type(one.column, one.date);
    Click("bbtnOk");
    EXPECT_EQ(messages.Take().join('|'), one.refusal);
    // The date must be on file exactly when there was no refusal, so a message that didn't stop
    // the saving would fail here.
    EXPECT_EQ(RowsOf("MAR_STAT").at(0).Text(one.column) == one.date, one.refusal.isEmpty()) << one.date;
    // After a refusal the window is still editing, so the entry is given up before it is closed.
    Click("bbtnCancel");
    Close();
  }
}

TEST_F(PersonalDetailsTest, ALateSpousesNumberCanBeCorrected) {
  // Without a number on file the field is closed for a widowed client. With one it is open, and
  // emptying it must not close it, or the new number couldn't be typed.
  for (const char* onFile : {"", "1234567X"}) {
    database->Empty("MAR_STAT");
    Add("MAR_STAT", {{"STAT", "Widowed"}, {"SP_DOD", QDate(2001, 5, 10)}, {"SP_RSINO", onFile}});
    Open("TfrmPersonalDetails");
    Click("sbtnViewEdit");
    EXPECT_EQ(IsEnabled("SP_RSINO"), *onFile != 0);
    if (*onFile) {
      Type("SP_RSINO", "");
      EXPECT_TRUE(IsEnabled("SP_RSINO")) << "while it is typed anew";
    }
    Close();
  }
}

TEST_F(PersonalDetailsTest, ExcludingThePayeCreditTakesAllOfItsParts) {
  taxYear = "2003";
  Add("MAR_STAT", {{"CL_DOB", QDate(1960, 2, 1)},
                   {"STAT", "Married"},
                   {"TYPE_ASS", "Joint"},
                   {"SP_DOB", QDate(1961, 2, 1)},
                   {"TPALL", 3000},
                   {"UKALL_S", 1500},
                   {"OCALL_S", 700},
                   {"SPALL", 2000},
                   {"UKALL_SP", 400},
                   {"OCALL_SP", 300}});
  Select();
  Open("TfrmPersonalDetails");
  Click("sbtnViewEdit");
  // Saves and reads the six amounts from the file. The window is then no longer editing, so
  // sbtnViewEdit has to come before the next tick.
  const auto credits = [this] {
    Click("bbtnOk");
    QStringList amounts;
    for (const char* column : {"TPALL", "UKALL_S", "OCALL_S", "SPALL", "UKALL_SP", "OCALL_SP"})
      amounts << NumberToText(RowsOf("MAR_STAT").at(0).Number(column));
    return amounts.join(' ');
  };
  Tick("NOT_PAYES");
  // NOT_PAYES clears the three amounts of the client and leaves the three of the spouse.
  EXPECT_EQ(credits(), "0 0 0 2000 400 300");
  EXPECT_EQ(messages.Take(), QStringList());
  Click("sbtnViewEdit");
  Tick("NOT_PAYES");
  // Ticking again doesn't bring back 3000, 1500 and 700, as they are no longer on file; the
  // message sends the user to the screens that work them out.
  EXPECT_TRUE(messages.Take().value(0).endsWith("Edit these screens to re-calculate the PAYE credit."));
  Tick("NOT_PAYESP");
  EXPECT_EQ(credits(), "0 0 0 0 0 0");
}

TEST_F(PersonalDetailsTest, ALineGoesWithItsTicks) {
  // The label is counted by its text: one in 2004, none in 2005, where the line must not stay
  // behind without its ticks.
  for (const auto& [year, lines] : {std::pair("2004", 1), {"2005", 0}}) {
    taxYear = year;
    Select();
    Open("TfrmPersonalDetails");
    EXPECT_EQ(
        std::ranges::count(window->findChildren<QLabel*>(), "In receipt of Unemployment Assistance:", &QLabel::text),
        lines);
    Close();
  }
}

TEST_F(PersonalDetailsTest, RentIsLimitedAndDeletedAlone) {
  session.CurrentAllSched.U55_SINGLE = 1270;
  Open("TfrmRentPaid");
  Click("sbtnViewEdit");
  Type("PREVIOUS", "6000");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Premises Address is a Mandatory Field"));
  Type("RENT_AD1", "1 Quay Street");
  Click("bbtnOk");
  // Of the 6000 paid, U55_SINGLE allows 1270.
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Number("RENT_ALLOW"), 1270);
  messages.Answer(true);
  Click("sbtnViewDelete");
  // Rent shares the row of MAR_STAT with the personal details, so deleting it may empty only its
  // own columns; STAT must survive.
  EXPECT_TRUE(RowsOf("MAR_STAT").at(0).IsEmpty("RENT_AD1"));
  EXPECT_EQ(RowsOf("MAR_STAT").at(0).Text("STAT"), "Single");
}

TEST_F(PersonalDetailsTest, MaintenanceOfEitherSetsTheFlag) {
  Open("TfrmMaintenancePay");
  Click("sbtnViewEdit");
  Type("MANSPPAID", "500");
  Click("bbtnOk");
  Close();
  // The spouse's amount alone sets the flag. Saving it as 0 takes the flag back to 0.
  EXPECT_EQ(MenuFlag("MAINTPAY"), 2);
  Open("TfrmMaintenancePay");
  Click("sbtnViewEdit");
  Type("MANSPPAID", "0");
  Click("bbtnOk");
  Close();
  EXPECT_EQ(MenuFlag("MAINTPAY"), 0);
}
