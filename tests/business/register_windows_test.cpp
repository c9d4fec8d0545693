/*
 * Enters, corrects and disposes of assets through the register windows and checks the claims that
 * are worked out and stored. Start opens a register, discards its opening message and presses the
 * button that begins an entry; the fields are then filled and bbtnOk saves the row or refuses it.
 * Each test has a trade on file from the constructor. Messages are taken after each step, so a
 * later comparison sees only what that step said.
 */
#include "tests/business/figures.h"

namespace {

struct RegisterWindows : BusinessWindowFixture {
  RegisterWindows() { Trade(); }
  // Any opening message must be taken here, or it would turn up in the first comparison a test
  // makes.
  void Start(const QString& className, const QString& button) {
    Open(className);
    messages.Take();  // what the register is for
    Click(button);
  }
  // Reads the review grid as displayed text, one string per row with bars between the cells, so
  // empty cells remain visible in a comparison.
  QStringList Lines() {
    const QAbstractItemModel* model = window->Find<QTableView>("DBGrid1")->model();
    QStringList lines;
    for (int line = 0; line < model->rowCount(); ++line) {
      QStringList cells;
      for (int i = 0; i < model->columnCount(); ++i) cells << model->index(line, i).data().toString();
      lines << cells.join('|');
    }
    return lines;
  }
};

}  // namespace

TEST_F(RegisterWindows, OnlyATickSetsTheRateAnew) {
  AddOwn("ASSET_DB", "FILE_REF=A PLANT_MACH=Y POST1_4_92=Y RATE=25 DEP_TYP=1 COST=1000.50 TAX_WDV=900");
  Start("TfrmWearTear", "sbtnSummaryEdit");
  // Saving without a change must keep the 25% on file. The claim is 25% of the cost of 1000.50,
  // which is 250.125 and rounds to 250.13.
  Click("bbtnOk");
  ExpectFigures(Own("ASSET_DB").at(0), "RATE=25 C_Y_CLAIM=250.13");
  Click("sbtnViewEdit");
  Tick("POST2001");
  Choose("CPDISPOSAL", "Complete");
  Type("PROCEEDS", "950");
  // The answer has to be ready before OK, which asks the question. Proceeds of 950 exceed the 900
  // left by 50; accepting the roll over turns that charge into 0.
  messages.Answer(true);
  Click("bbtnOk");
  ExpectFigures(Own("ASSET_DB").at(0), "RATE=20 DISPOSED=Y BAL_CHG=0 ROLL_OVER=Y");
  EXPECT_TRUE(messages.Take().at(0).startsWith("A Balancing Charge of €50 exists"));
}

/// Of what is bought in the accounts. Other accounts leave the rate as it is.
TEST_F(RegisterWindows, NewPlantOf2001And2002HasAFifth) {
  // The first and the last day of the range get 20%, and the day on either side of it keeps 25%.
  for (const auto& [begin, rate] :
       {std::pair("2000-12-31", "25.00"), {"2001-01-01", "20.00"}, {"2002-12-03", "20.00"}, {"2002-12-04", "25.00"}}) {
    RunSQL(folder, QString("UPDATE TRADE SET YR_BEGIN = '%1'").arg(begin));
    Start("TfrmWearTear", "sbtnSummaryAdd");
    // Chosen by hand first, so that a change to 20.00 can only come from the tick that follows.
    Choose("RATE", "25.00");
    Tick("NEW_SH");
    EXPECT_EQ(Shown("RATE"), rate) << begin;
    Click("bbtnCancel");
    Close();
  }
}

TEST_F(RegisterWindows, PlantThatHasNothingToClaimOnIsSavedAndSpokenOf) {
  Start("TfrmWearTear", "sbtnSummaryAdd");
  Tick("PLANT_MACH");
  TypeAll("FILE_REF=PRESS COST=10000");
  // Both incomplete entries are saved with a message. Once POST1_4_92 is ticked, the claim of 1500
  // is taken from 3000 and leaves 1500.
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().filter("Enter its Tax WDV Forward").size(), 1);
  Click("sbtnViewEdit");
  Type("TAX_WDV", "3000");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().filter("claims no Wear and Tear").size(), 1);
  ExpectFigures(Own("ASSET_DB").at(0), "C_Y_CLAIM=0 TAXWDV_FWD=3000");
  Click("sbtnViewEdit");
  Tick("POST1_4_92");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  ExpectFigures(Own("ASSET_DB").at(0), "C_Y_CLAIM=1500 TAXWDV_FWD=1500");
}

TEST_F(RegisterWindows, ANewerAssetIsSpokenOfWhenItLacksTheValueItClaimsOn) {
  // With the claim at 1000 on a cost of 8000, the purchase of 2003 needs a TAX_WDV to claim on,
  // but the one of 2004 does not. The one of 2005 claims nothing and causes no message.
  const struct {
    QString typed;
    int claim, times;
  } kCases[] = {{"DATEAQ=03032003", 0, 1},
                {"DATEAQ=03032003 TAX_WDV=7000", 1000, 0},
                {"DATEAQ=03032004", 1000, 0},
                {"DATEAQ=03032005", 0, 0}};
  for (const auto& [typed, claim, times] : kCases) {
    Start("TfrmWearTear2003", "sbtnSummaryAdd");
    TypeAll("FILE_REF=SAW COST=8000 " + typed);
    Click("bbtnOk");
    EXPECT_EQ(messages.Take().filter("Enter its Tax WDV").size(), times) << qPrintable(typed);
    // Rows pile up from case to case, so the one just saved is the last.
    EXPECT_EQ(Own("ASSET_DB").back().Number("C_Y_CLAIM"), claim) << qPrintable(typed);
    Click("sbtnViewEdit");
    Click("bbtnOk");
    EXPECT_EQ(messages.Take(), QStringList()) << "what is on file may be written off";
    Close();
  }
}

TEST_F(RegisterWindows, FreeDepreciationIsSavedWithItsClaimAndAsksOnceAboutRollOver) {
  AddOwn("FREE_DB", "FILE_REF=f1");
  Start("TfrmFreeDeprec", "sbtnSummaryAdd");
  // The reference on file is in small letters; the check for duplicates ignores case.
  Type("FILE_REF", "F1");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList{"Asset Reference already exists"});
  TypeAll("FILE_REF=F2 COST=20000 PUR_DATE=01051990 AMT_CLAIM=3000 TRANSFER=5000 SLCOST_FD=4000 SLCOST_WT=6000");
  Tick("PLANT_MACH");
  Choose("CPDISPOSAL", "Partial");
  TypeAll("COSTP=4000 TRANSFERP=1000 PROCEEDSP=1800");
  Click("bbtnOk");
  EXPECT_EQ(Shown("Proposed"), "1500.00");
  // None of these may reach the table, so F1 is still the only row after the loop. The exact
  // comparison also shows that bbtnOk did not ask about the roll over beforehand.
  for (const QString typed : {"2k", "1234,56", "4000.002000"}) {
    Type("Wanted", typed);
    Click("bbtnPanelOk");
    EXPECT_EQ(messages.Take(), QStringList('\'' + typed + "' is not a valid amount"));
  }
  EXPECT_EQ(Own("FREE_DB").size(), 1u);

  Type("Wanted", "2,000");
  messages.Answer(true);
  Click("bbtnPanelOk");
  EXPECT_EQ(messages.Take().filter("Do you wish").size(), 1);
  // T_WDV is 3000 + 5000, less the 1000 transferred with the part sold and the 2000 claimed.
  // Proceeds of 1800 against that 1000 would give a charge, but the roll over brings it to 0.
  ExpectFigures(Own("FREE_DB").at(1), "COSTORIG=20000 FD_TEMP=2000 T_WDV=5000 BAL_CHG=0 ROLL_OVER=Y");
  EXPECT_TRUE(session.MenusEnabled);
}

TEST_F(RegisterWindows, ATypedClaimOfFreeDepreciationStaysUntilItIsTakenAway) {
  AddOwn("FREE_DB", "FILE_REF=F1 COST=20000 PUR_DATE=01/05/1990 RATE=10 AMT_CLAIM=3000 TRANSFER=5000 SLCOST_FD=4000");
  Start("TfrmFreeDeprec", "sbtnSummaryEdit");
  // Each step goes on from what the one before saved: a claim is typed, kept, emptied, and then
  // left empty. Without a typed claim it is 10% of SLCOST_FD=4000, which is 400.
  for (const auto& [shown, typed, claim] :
       {std::tuple("", "1234.50", 1234.5), {"1234.50", "1234.50", 1234.5}, {"1234.50", "", 400.0}, {"", "", 400.0}}) {
    // On the first pass the row is already being edited, since Start pressed sbtnSummaryEdit.
    if (session.MenusEnabled) Click("sbtnViewEdit");
    Click("bbtnOk");
    EXPECT_EQ(Shown("Wanted"), shown);
    if (Shown("Wanted") != typed) Type("Wanted", typed);
    Click("bbtnPanelOk");
    EXPECT_EQ(Own("FREE_DB").at(0).Number("C_Y_CLAIM"), claim);
  }
  Click("sbtnViewEdit");
  TypeAll("AMT_CLAIM=0 SLCOST_FD=0");
  for (const QString shown : {"", "500.00"}) {  // wear and tear, of which none is proposed any more
    Click("bbtnOk");
    EXPECT_EQ(Shown("Wanted"), shown);
    if (shown.isEmpty()) Type("Wanted", "500");
    Click("bbtnPanelOk");
    ExpectFigures(Own("FREE_DB").at(0), "C_Y_CLAIM=500 WT_TEMP=500");
    Click("sbtnViewEdit");
  }
}

TEST_F(RegisterWindows, CarsSoldInPartAreNamedOneByOne) {
  AddOwn("MOTOR_DB", "REG_NO=FLEET TAXI=T DAT_ACQ=10/03/2003 COST=60000 COSTORIG=60000 WDV=30000");
  Start("TfrmCapMotor", "sbtnSummaryEdit");
  EXPECT_EQ(Shown("VehicleType"), "Taxi");
  Choose("VehicleType", "Restricted Vehicle");
  Choose("CPDISPOSAL", "Complete");
  Control("CPDISPOSAL")->setFocus();
  // The arrow key moves from Complete to the next choice, the partial disposal, which opens the
  // panel for the single cars and puts the focus in it.
  Press(Qt::Key_Right);
  ASSERT_TRUE(IsVisible("COSTP1"));
  EXPECT_TRUE(Control("COSTP1")->hasFocus());
  TypeAll("COSTP1=30000 DACQP1=10032003 WDVP1=15000 A_PROCDSP1=25000");
  Press(Qt::Key_Tab);
  // Only 18333.33 of the proceeds of 25000 counts for this restricted vehicle, which is 3333.33
  // more than WDVP1.
  EXPECT_EQ(Shown("BAL_CHGP1"), "3333.33");
  Click("bbtnPanelOk");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  ExpectFigures(Own("MOTOR_DB").at(0), "TAXI=False DISPOSED=Y BAL_CHG=3333.33 WDV_FD=12000");
}

/// Its limit and its rate go by the day.
TEST_F(RegisterWindows, ANewVehicleNeedsItsDate) {
  AddOwn("MOTOR_DB", "REG_NO=OLD COST=9000 WDV=5000");
  Start("TfrmCapMotor", "sbtnSummaryEdit");
  // The old vehicle has no date either and is saved without complaint; the date is required only
  // of a new one.
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  Click("sbtnViewAdd");
  TypeAll("REG_NO=NEW COST=20000 WDV=20000");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList{"Date Acquired Cannot be Blank"});
  EXPECT_TRUE(Control("DAT_ACQ")->hasFocus());
  EXPECT_EQ(Own("MOTOR_DB").size(), 1u);
}

TEST_F(RegisterWindows, WhatWasProposedForPollutionControlGoesWithTheCategory) {
  // The reference is taken in another business and still counts as in use.
  Add("FARM_DB", Figures("COMP_NAM=Bar FILE_REF=TAKEN"));
  Start("TfrmRepCap1013", "sbtnSummaryAdd");
  Choose("CATEG", "Pollution Control");
  Choose("RATE", "15");
  TypeAll("FILE_REF=TAKEN O_COST=45000 GRANT=5000");
  // The grant leaves a cost of 40000, split into two halves of 20000, and 15% of one half is 3000.
  // After the change to Fences the whole 40000 is claimed on at 15%, giving 6000.
  EXPECT_EQ(Shown("FD_WDV") + ' ' + Shown("FD_TEMP") + ' ' + Shown("TAX_WDV"), "20000.00 3000.00 20000.00");
  Choose("CATEG", "Fences");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList{"This File Reference Is Already In Use!"});
  Type("FILE_REF", "FENCE");
  Click("bbtnOk");
  ExpectFigures(Own("FARM_DB").at(0), "COST=40000 FD_WDV=0 FD_TEMP=0 WT_TEMP=6000 T_WDV=34000");
}

TEST_F(RegisterWindows, ACorrectedFarmBuildingClaimsOnItsNewCostButKeepsWhatWasTyped) {
  // A value that was only proposed follows the correction, and a typed one stays. In the first
  // case 15% of 52000 is 7800 and leaves 44200. In the third the typed 30000 stays and the same
  // 7800 leaves 22200. In the fourth the typed 42000 stays although it equals the old cost.
  const struct {
    const char *category, *typed, *corrected, *left;
  } kCases[] = {
      {"Fences", "O_COST=42000", "O_COST=52000", "TAX_WDV=52000 WT_TEMP=7800 T_WDV=44200"},
      {"Fences", "O_COST=42000", "GRANT=2000", "TAX_WDV=40000 WT_TEMP=6000 T_WDV=34000"},
      {"Fences", "O_COST=42000 TAX_WDV=30000", "O_COST=52000", "TAX_WDV=30000 T_WDV=22200"},
      {"Fences", "O_COST=42000 PUR_DATE=01062003 TAX_WDV=42000", "O_COST=52000", "TAX_WDV=42000 T_WDV=34200"},
      {"Fences", "O_COST=42000", "PUR_DATE=01062003", "TAX_WDV=42000 T_WDV=35700"},
      {"Pollution Control", "O_COST=40000", "O_COST=50000", "FD_WDV=25000 FD_TEMP=3750 T_WDV=46250"},
      {"Pollution Control", "O_COST=40000 FD_TEMP=1000", "O_COST=50000", "FD_WDV=25000 FD_TEMP=1000 T_WDV=49000"},
      {"Pollution Control", "O_COST=40000", "CATEG=Fences", "FD_WDV=0 FD_TEMP=0 TAX_WDV=40000 T_WDV=34000"},
  };
  for (const auto& [category, typed, corrected, left] : kCases) {
    SCOPED_TRACE(QString("%1, %2, then %3").arg(category, typed, corrected).toStdString());
    // Every case uses the reference WORKS, which would otherwise be refused as already in use.
    database->Empty("FARM_DB");
    Start("TfrmRepCap1013", "sbtnSummaryAdd");
    Choose("CATEG", category);
    if (IsEnabled("RATE")) Choose("RATE", "15");
    TypeAll(QString("FILE_REF=WORKS ") + typed);
    Click("bbtnOk");
    Click("sbtnViewEdit");
    // The category is picked from a list, while the other corrections are typed into fields.
    if (const QString text = corrected; text.startsWith("CATEG="))
      Choose("CATEG", text.section('=', 1));
    else
      TypeAll(text);
    Click("bbtnOk");
    EXPECT_EQ(messages.Take(), QStringList());
    ExpectFigures(Own("FARM_DB").at(0), left);
    Close();
  }
}

TEST_F(RegisterWindows, YearOneOfPollutionControlFitsIntoItsCost) {
  AddOwn("FARM_DB", "FILE_REF=TANK CATEG=4 PUR_DATE=01/05/2000 RATE=15 COST=40000 TAX_WDV=20000 IN_USE=Y DISPOSED=N");
  Start("TfrmRepCap1013", "sbtnSummaryEdit");
  // TAX_WDV already takes up 20000 of the cost of 40000, so one cent above the other 20000 is
  // refused and exactly 20000 fits.
  Type("FREE_YR1", "20000.01");
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take().filter("greater than the Cost of the Asset!").size(), 1);
  EXPECT_TRUE(Control("FREE_YR1")->hasFocus());
  Type("FREE_YR1", "20000");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  ExpectFigures(Own("FARM_DB").at(0), "FREE_YR1=20000 C_Y_CLAIM=3000 T_WDV=17000");
}

TEST_F(RegisterWindows, ReviewsKnowWhatEachRegisterCallsAPartialDisposal) {
  // The code for a disposal in part is 1 in FARM_DB but 2 in ASSET_DB and MOTOR_DB, where 1 means
  // the whole. A review that mixed them up would show the wrong columns.
  AddOwn("FARM_DB", "FILE_REF=PART DISPOSED=Y CPDISPOSAL=1 COST=900 COSTP=300 AMT_TRANS=200 PROCEEDSP=50 WT_TEMP=90");
  AddOwn("FARM_DB", "FILE_REF=GONE DISPOSED=Y CPDISPOSAL=0 COST=500 TAX_WDV=400 PROCEEDS=10 FD_TEMP=7");
  AddOwn("ASSET_DB", "DESCRIPT=Part DISPOSED=Y CPDISPOSAL=2 COST=900 COSTP=300 C_Y_CLAIM=90 BAL_CHG=25");
  AddOwn("ASSET_DB", "DESCRIPT=Gone DISPOSED=Y CPDISPOSAL=1 COST=500 BAL_ALL=5");
  AddOwn("ASSET_DB", "DESCRIPT=Kept COST=100");
  Add("ASSET_DB", Figures("COMP_NAM=Bar C_Y_CLAIM=999"));
  AddOwn("MOTOR_DB", "REG_NO=Taxi TAXI=T COST=900 DISPOSED=Y CPDISPOSAL=2 COSTP=300 C_Y_CLAIM=120");
  AddOwn("MOTOR_DB", "REG_NO=Cars COST=800 DISPOSED=Y CPDISPOSAL=2 COSTP3=100 COSTP4=10");
  Open("TfrmFarmBuildingsDisposalsReview");
  EXPECT_EQ(Lines(), QStringList({"PART||300.00|200.00|50.00", "GONE||500.00|400.00|10.00"}));
  Close();
  Open("TfrmWEARANDTEARCLAIMSREVIEW");
  EXPECT_EQ(Lines(), QStringList({"Part||600.00||90.00", "Kept||||"}));
  Close();
  Open("TfrmMotorVehiclesClaimsReview");
  EXPECT_EQ(Lines(), QStringList({"Taxi|600.00||||120.00", "Cars|690.00||||"}));
  // The 70 is the claim of 90 plus the allowance of 5 less the charge of 25, without the 999 of
  // the other business. The farm total leaves out the 7 of the building that is gone.
  for (const auto& [className, net] :
       {std::pair("TfrmWEARTEARSUMMARYNETCLAIMS", "70.00"), {"TfrmFarmBuildingsSummaryofNetClaims", "90.00"}}) {
    Close();
    EXPECT_EQ(Open(className)->Find<QLineEdit>("EditShCap")->text(), net);
  }
}

TEST_F(RegisterWindows, TheRatesOfThePracticeAreOffered) {
  Open("TfrmRepCap3001");
  TypeAll("edtXRate=17,5 edtYRate=");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take().size(), 1);
  // Typed into whatever has the focus. The second OK succeeds only if the refusal led to the
  // faulty field and the new text replaces the old.
  QTest::keyClicks(window->focusWidget(), "16");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList());
  QTest::keyClicks(Open("TfrmRepCap3001")->focusWidget(), "17.5");
  Click("bbtnOk");
  Start("TfrmWearTear", "sbtnSummaryAdd");
  const auto* rates = static_cast<QComboBox*>(Control("RATE"));
  EXPECT_EQ(rates->itemText(rates->count() - 1), "17.5");
}
