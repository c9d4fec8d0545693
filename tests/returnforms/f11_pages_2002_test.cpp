/*
 * Checks the pages of 2002 and, where a rule changed, opens the same rows for a neighbouring year
 * and compares. The page number of a subject can move between years, so the page goes with the
 * year in each check. OpenAnother replaces both the year and the rows. Settings in ReturnParam are
 * made after it and before PageValues, which fills the page with them.
 */
#include "tests/returnforms/box_fixture.h"

namespace {

struct Pages2002 : BoxFixture {
  Pages2002() { taxYear = "2002"; }
};

TEST_F(Pages2002, TheSpouseIsNamedByTheRulesOfTheYear) {
  const Row married{{"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"SP_NAME", "Ann"}, {"DATE_MAR", "06/04/2001"}};
  // Works on a copy of the married row, so each case differs from it in a single column.
  const auto with = [&](const char* column, const Value& value) {
    Row row = married;
    row.Set(column, value);
    return row;
  };
  // The two years part in each case: the date of marriage, which lies in 2001, is shown for that
  // year alone; a spouse assessed as single is named in 2002 only; NONRES_S hides the spouse in
  // 2002 only; and S_NSTAT hides the couple in 2001 only.
  for (const auto& [status, in2001, in2002] : {std::tuple(married, ",X,Ann,06/04/2001", ",X,Ann,None"),
                                               {with("TYPE_ASS", "Single"), "X,,,", "X,,Ann,None"},
                                               {with("NONRES_S", true), ",X,Ann,06/04/2001", ",,None,None"},
                                               {with("S_NSTAT", true), ",,,", ",X,Ann,None"}}) {
    OpenAnother("2001", {{"MAR_STAT", status}});
    EXPECT_EQ(PageValues(8, "E1 E2 E6 E7"), in2001);
    OpenAnother("2002", {{"MAR_STAT", status}});
    EXPECT_EQ(PageValues(2, "E1 E2 E6 E7"), in2002);
  }
  // Reads the return that the loop opened last, the one of 2002 with S_NSTAT.
  EXPECT_EQ(PageValues(2, "TWO1 TWO2 N27 N39 N13"), ",X,X,,None");
}

TEST_F(Pages2002, EachTradeHasAPageAndLaterOnesShareOne) {
  const auto trade = [](const char* owner, double profit, bool land = false) -> std::pair<QString, Row> {
    return {
        "TRADE",
        Of(owner, {{"TYPE", "Shop"}, {"AD1", "Quay"}, {"ADJ_PROFIT", profit}, {"ADDINC_01", 1.5}, {"DLAND", land}})};
  };
  Open({trade("Self", 10)});
  EXPECT_EQ(PageValues(3, "TH1 TH2 TH3 TH4 TH8 TH16 TH17 TH24 TH26"), "X,,Shop,Quay,10.00, ,X, ,1.5");
  // The page of the second trade is filled even if there is none, with "None" in its text and
  // amount boxes.
  EXPECT_EQ(PageValues(4, "TH1 TH3 TH4 TH8 TH9 TH16 TH17 TH24"), ",None,None,,None,,,None");

  Rows trades{trade("Joint", 10, true), trade("Self", 20, true), trade("Spouse", 2.5)};
  OpenAnother("2002", trades);
  // The third trade still has page 7 to itself and shows its own name and address. Its profit of
  // 2.5 stands as 2.50 in TH8 but is cut down to 2.00 in TH9.
  EXPECT_EQ(PageValues(7, "TH2 TH3 TH4 TH8 TH9 TH26"), "X,Shop,Quay,2.50,2.00,2.00");
  // Added at the end so that the first two trades keep their pages and the last three have to
  // share page 7.
  trades.insert(trades.end(), {trade("Self", 100, true), trade("Self", 200, true)});
  OpenAnother("2002", trades);
  // TH9 adds the three profits, 2 + 100 + 200 = 302, while TH8 stays at 2.50 because the other two
  // trades have DLAND.
  EXPECT_EQ(PageValues(7, "TH2 TH3 TH4 TH8 TH9"), ",3 Trades,None,2.50,302.00");
  // The numbers are places among the later trades: the two of Self with DLAND are second and
  // third, the Spouse's is first.
  EXPECT_EQ(PageValues(8, "TH106 TH107"), "2 3,1");
}

TEST_F(Pages2002, AccountsThatComeInAnotherWayAreLeftOutFrom2003On) {
  const Rows rows{
      {"TRADE", {{"ACCID", 1}, {"TRADE", true}}},
      {"TRADE", {{"TRADE", true}}},
      {"TRADE", {{"ACCID", 3}, {"TRADE", true}}},
      {"ACCINFO",
       {{"ACCID", 1}, {"TYPE", "0"}, {"TAX_RETURN", "2002"}, {"SALES", 9}, {"BADDEBTS", -250}, {"NETPROFIT", -200.5}}},
      {"ACCINFO", {{"ACCID", 9}, {"NETASSETS", 500}, {"DEPREC", true}}},
      {"ACCINFO", {{"ACCID", 3}, {"NETASSETS", -800}, {"STOCKS", true}, {"DETAILS", "Revalued"}}}};
  Open(rows);
  // In 2002 the first trade's accounts are shown although they have TYPE "0". The -250 is split
  // into 250.00 and a minus in F78.
  EXPECT_EQ(PageValues(5, "F5 F16 F78 F23 F30 F79"), "9.00,250.00,-,None,None,");
  // No trade has ACCID 9, yet its net assets count with those of the third trade: 500 - 800 =
  // -300, shown as 300 in S40 and a minus in S67.
  EXPECT_EQ(PageValues(6, "S1 S3 S20 S29 S40 S67 S52 S53 S57"), "0,-200.5,None,,300,-, ,X,Revalued");
  OpenAnother("2003", rows);
  // For 2003 the same TYPE "0" blanks the figures and leaves the year of the return, 2002, in
  // ACC_1. The sum of the later accounts stays 300.
  EXPECT_EQ(PageValues(5, "ACC_1 F5 F78 F30"), "2002, , ,None");
  EXPECT_EQ(PageValues(6, "F23 S3 S10 S40"), " , , ,300");
}

TEST_F(Pages2002, ExcessAllowancesAreRestrictedOrNot) {
  Open({{"PROPERTY", Of("Self", {{"RESTRICT", true}, {"DAT_ACQ", "01/01/2000"}, {"EXCAP_OTH", 40}})},
        {"PROPERTY", Of("Self", {{"DAT_ACQ", "01/01/2000"}, {"EXCAP_OTH", 7}})}});
  // RESTRICT decides the box: the 40 goes to TH110 and the 7 to TH108.
  EXPECT_EQ(PageValues(8, "TH108 TH110 AgainstOtherIncomeS NotAgainstOtherIncomeSp"), "7.00,40.00,X,X");
  OpenAnother("2003", {{"C5CAPALL", {{"EXOTH", 31749.99}, {"EXOTHSP", 31750}}}});
  // In 2003 the amount decides. A cent below 31750 the allowance still stands in TH108, but at
  // 31750 itself the spouse's goes to TH111 instead of TH109.
  EXPECT_EQ(PageValues(8, "TH108 TH110 TH109 TH111"), "31749.99,None,None,31750.00");
}

TEST_F(Pages2002, AgreementsAreCountedAndAccountsShownAsAmounts) {
  Open({{"ANNUIT", Of("Self", {})},
        {"ANNUIT", Of("Self", {})},
        {"P_ITI_IN", Of("Self", {{"LOAN_ST", true}})},
        {"P_ITI_IN", Of("Self", {})}});
  // Two ANNUIT rows and one of the two P_ITI_IN rows make the plain count of 3. TH49 prints its
  // count of 1 like an amount, as 1.00.
  EXPECT_EQ(PageValues(9, "NoAgreeS NoAgreeSp TH49 TH50 N37 N41"), "3,0,1.00,None,,X");
}

TEST_F(Pages2002, EmployersAndPlacesOfWorkAreEachPersonsOwn) {
  Add("FEDEDAYS", {{"RECID", 4}, {"LOCATION", "Oslo"}});
  // A row without RECID must not be matched with the spouse's FE_DED row, which has none either.
  // LOCATSP therefore stays empty.
  Add("FEDEDAYS", {{"LOCATION", "Without a key"}});
  Open({{"P_SALPEN", Of("Self", {{"CATEG", "Employment (Non - PAYE)"}, {"EMPLOY", "A"}})},
        {"P_SALPEN", Of("Spouse", {{"CATEG", "Pension (Non - PAYE)"}, {"EMPLOY", "B"}})},
        {"FE_DED", Of("Self", {{"EMPLOYER", "Mill"}, {"RECID", 4}, {"NOQUALDAYS", 95}})},
        {"FE_DED", Of("Spouse", {{"EMPLOYER", "Shop"}})}});
  EXPECT_EQ(PageValues(10, "P_16DESC P_16DESCSP"), "A,B");
  EXPECT_EQ(PageValues(10, "EMPLOYS LOCATS QUALDAYS EMPLOYSP LOCATSP QUALDAYSP"), "Mill,Oslo,95,Shop,,0");
}

TEST_F(Pages2002, OnlyANewPolicyNamesItsIntermediary) {
  const auto policy = [](const char* day, const char* intermediary) {
    return Of("Spouse", {{"TYPE", "Foreign Life Policy"}, {"DAT_ACC_OP", day}, {"INT_NAME", intermediary}});
  };
  Open({{"P_OC_IN", policy("01/01/1999", "Old")}, {"P_OC_IN", policy("01/03/2002", "New")}});
  // The policy opened in 1999 belongs to the same spouse but is passed over, so the intermediary
  // is "New" and not "Old".
  EXPECT_EQ(PageValues(12, "TE9 TE12 TE7"), "SPOUSE,New,None");
  EXPECT_EQ(PageValues(13, "TH1 TH4"), ",None");
}

TEST_F(Pages2002, ChildrenAreListedWhenACreditIsClaimedForThem) {
  const std::pair<QString, Row> child{"P_CHILDR", {{"NAME", "Tom"}, {"SCH_NAME", "School"}}},
      incapacitated{
          "P_CHILDR",
          {{"NAME", "Ann"}, {"INCKID", "Y"}, {"ALLOWANCE", 500}, {"KID_DOB", "01/02/1990"}, {"INFIRMITY", "Deaf"}}};
  // Tom alone fills nothing, as he has no INCKID. Next to Ann, who has one, he is listed too. Four
  // children give way to a note in the first box, and the other boxes stay empty.
  for (const auto& [rows, values] : {std::pair(Rows{child}, ",,,,,,"),
                                     {{incapacitated, child}, "Ann,01/02/1990,Deaf,Tom, ,School,"},
                                     {{incapacitated, child, child, child}, "Available on Request,,,,,,"}}) {
    OpenAnother("2002", rows);
    EXPECT_EQ(PageValues(15, "E23 E40 E41 E42 E43 E44 E45"), values);
  }
}

TEST_F(Pages2002, CollegeFeesAreCappedFrom2003On) {
  const Rows rows{{"COLLEG", Of("Self", {{"FEE_AMOUNT", 5000}})},
                  {"COLLEG", Of("Joint", {{"FEE_AMOUNT", 1000}})},
                  {"MAR_STAT", {{"PREVIOUS", 2400}}},
                  {"P_SIGNIF", Of("Joint", {{"EXPEND", 200}})}};
  Open(rows);
  // The joint fee is split: 5000 + 500 for Self and 500 for the spouse.
  EXPECT_EQ(PageValues(16, "N4 N5"), "5500.00,500.00");
  // N51 puts PREVIOUS and half of the joint expense together, 2400 + 100 = 2500, under a general
  // name. The spouse has a single credit, which keeps its own name.
  EXPECT_EQ(PageValues(16, "N11 N51 N11SP N52 N36"), "Other Credits,2500.00,Significant Buildings,100.00,None");
  OpenAnother("2003", rows);
  ReturnParam.AllSched.COLLEG_MAX = 4000;
  // The 5500 is capped at 4000, and nothing is left in the spouse's box.
  EXPECT_EQ(PageValues(16, "N4 N5"), "4000.00,None");
}

TEST_F(Pages2002, TheBalanceIsBlankUnlessTheTaxWasComputedAndIsAskedFor) {
  const struct {
    const char* year;
    Value tax;
    bool isAsked;
    const char* values;
    // Left out in most cases, which makes it an invalid date: the payment then has no day.
    QDate paidOn{};
  } cases[] = {
      {"2002", 1000, true, "1000.00,None,1200.00,0.00,None,200.00"},
      {"2002", -300, true, "None,300.00,None,None,1200.00,1500.00"},
      {"2002", 1000, false, " , , , , , "},
      {"2003", {}, true, " , , , , , "},
      {"2004", 1500, true, "1500, ,1200,300, , "},
      {"2004", 1500, true, "1500, ,1200,300, , ", QDate(2004, 10, 30)},
      {"2004", {}, true, " , , , , , "},
      {"2005", 1500, true, "1500, , ,1500, , "},
      {"2005", 1500, true, "1500, ,1200,300, , ", QDate(2005, 10, 31)},
  };
  for (const auto& [year, tax, isAsked, values, paidOn] : cases) {
    OpenAnother(year, {{"TAX1", {{"FIN_TAX", tax}, {"PTAX_PAID", 1200}, {"DATE_PRE", paidOn}}}});
    ReturnParam.FillSelfAssessment = isAsked;
    // The self-assessment stands on page 18 up to 2003 and on page 19 after that.
    const int page = ReturnYear() < 2004 ? 18 : 19;
    EXPECT_EQ(PageValues(page, "T1 T2 T71 T72 T71B T73"), values) << year;
    // The notice is expected when a payment is shown without its date. The undated case of 2005
    // shows no 1200 and so expects no notice.
    const bool isUndated = !paidOn.isValid() && QString(values).contains("1200");
    EXPECT_EQ(PageNotices(page).contains("no date of payment"), isUndated) << year;
  }
}

}  // namespace
