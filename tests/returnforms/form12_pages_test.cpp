/*
 * Checks the text printed in the boxes of Form 12, Form 12D and MED 1. Each test gives a client
 * some database rows and reads fields back by page number. The tests after the first hand tables
 * of pages and cases to one helper, which opens a fresh return for each pairing, joins the values
 * with strokes and requires that no message was shown. Page notices read after such a table belong
 * to the return that the last case left open. Many expected values are derived, so the numbers in
 * the rows are chosen to show how a year's form halves, adds and rounds.
 */
#include "common/settings.h"
#include "platform/forms/messages.h"
#include "tests/returnforms/box_fixture.h"

// What Form 12, Form 12D and MED 1 do in their own way. The panels that they share are tested with Form 11.

namespace {

using enum ReturnForm;

// Every page is run against every case, so a case listed under two pages must print the same on
// both.
struct Form12Pages : BoxFixture {
  struct Page {
    ReturnForm form;
    int year;
    int number;
  };
  // An empty box still keeps its place between the strokes, so three empty fields are expected as
  // "||".
  struct Case {
    Rows rows;
    const char* fields;
    const char* values;  // with strokes between them
  };

  MessageRecorder messages;
  // Counts on through all Expect calls of one test, so that a later case does not find rows under
  // an earlier one's reference.
  int clients = 0;

  /// Each case is a client of its own.
  void Expect(const std::vector<Page>& pages, const std::vector<Case>& cases) {
    for (const Page& page : pages) {
      for (const Case& one : cases) {
        // The old return is closed before refNo and taxYear move on, and both are set before Open,
        // which is handed nothing but the rows.
        CloseReturnData();
        refNo = QString("C%1").arg(++clients);
        taxYear = QString::number(page.year);
        Open(one.rows);
        QStringList values;
        // PageValues puts commas between fields, so they are asked for singly; a value with commas
        // of its own, such as a list of asset classes, stays whole.
        for (const QString& field : QString(one.fields).split(' '))
          values << PageValues(page.number, field, page.form).trimmed();
        EXPECT_EQ(values.join('|'), one.values) << page.year << ", page " << page.number << ": " << one.fields;
        EXPECT_EQ(messages.Take(), QStringList());
      }
    }
  }
  static Rows Status(const Row& row) { return {{"MAR_STAT", row}}; }
};

TEST_F(Form12Pages, FirstPagesNameEmployerAndTaxOffice) {
  Add("GENINFO", {{"SURNAME", "Murphy"}, {"TAXNO", "1234567T"}, {"TI_CODE", "C1"}});
  Add("TAXINSP", {{"TI_CODE", "C1"}, {"TI_NAME", "Cork 1"}, {"TI_ADDR3", "Cork"}});
  Open({{"P_SALPEN", Of("Self", {{"EMPLOY", "Shop"}})},
        {"P_SALPEN", Of("Spouse", {{"EMPREG", "7654321S"}})},
        {"TRADE", Of("Spouse", {{"AD1", "3 Pier"}, {"AD3", "Cobh"}})}});
  // The bar code is the tax number, the year and their check character K, between asterisks.
  EXPECT_EQ(PageValues(1, "BCODE EMPREG TAXNAME TAXADD3", Form12), "*1234567T2004K*,7654321S,Cork 1,Cork");
  // The switch acts on the return already open. It replaces the whole address, so TAXADD3 turns
  // empty instead of keeping Cork. TH4 joins AD1 and AD3 with a single space where AD2 is missing.
  ReturnParam.UseCollectorGeneral = 1;
  EXPECT_EQ(PageValues(1, "TH4 TAXNAME TAXADD2 TAXADD3", Form12D), "3 Pier Cobh,Collector General,Limerick,");
  ReturnParam.TaxYear = "2005";
  EXPECT_EQ(PageValues(7, "TAXNO1 TAXNO7 TAXNO8", Form12), "1,7,T");
}

TEST_F(Form12Pages, Med1DividesNamesAndLeavesOutWhatIsClaimedApart) {
  const Rows claim{{"HEALTHEX",
                    {{"NAME1", "Mary Ann Byrne"},
                     {"NAME2", "Sean"},
                     {"RELATION2", "Son"},
                     {"DENTAL", 80},
                     {"NURSINGHME", 300},
                     {"PHYSIO", 620.5},
                     {"TOTALEXP", 1000.5}}}};
  // The first word is the first name and all the rest the surname, so the single word Sean leaves
  // SNAME2 empty.
  Expect({{Med1, 2005, 1}},
         {{claim, "FNAME1 SNAME1 FNAME2 SNAME2 RELAT2 MED2 YEAREND", "Mary|Ann Byrne|Sean||Son|X|31/12/2005"},
          {{}, "FNAME1 MED2 P60", "||"}});
  // Dental and nursing home costs are taken off the total: 1000.50 less 80 and 300 leaves 620.50.
  // Amounts that are missing say None, but DENTNOTE stays empty without a dental cost.
  Expect({{Med1, 2002, 2}, {Med1, 2005, 2}},
         {{claim, "APPL TOTALEXP SUBTOTAL DENTNOTE HOS", "620.50|1000.50|620.50|per MED 2|None"},
          {{}, "TOTALEXP RELIEFAMT DENTNOTE", "None|None|"}});
}

TEST_F(Form12Pages, NumbersStandInABoxForEachCharacter) {
  const char* sortCode = "SORT_CODE1 SORT_CODE2 SORT_CODE3 SORT_CODE4 SORT_CODE5 SORT_CODE6";
  // Hyphens and a leading space do not count as digits. A sort code of seven digits leaves all six
  // boxes empty instead of losing one, whereas an account number of nine digits still fills its
  // boxes.
  Expect({{Form12, 2005, 2}}, {{Status({{"SORT_CODE", "90-12-34"}}), sortCode, "9|0|1|2|3|4"},
                               {Status({{"SORT_CODE", " 901234"}}), sortCode, "9|0|1|2|3|4"},
                               {Status({{"SORT_CODE", "9012345"}}), sortCode, "|||||"},
                               {Status({{"ACCOUNT", "123456789"}}), "ACCOUNT_NO1 ACCOUNT_NO8", "1|8"}});
}

TEST_F(Form12Pages, StatusOf2005AsksForWhatIsNew) {
  // The two separation dates lie on either side of the start of the year, and only the one within
  // 2005 is printed. A spouse's number without its letter fills box 7 and leaves box 8 empty. In
  // the last case the spouse's name is typed but stays off the page.
  Expect({{Form12, 2005, 3}},
         {{Status({{"STAT", "Divorced"}, {"DATE_SEP", QDate(2004, 12, 31)}}), "E5 E10", "X|"},
          {Status({{"STAT", "Separated"}, {"DATE_SEP", QDate(2005, 1, 1)}}), "E4 E10", "X|01/01/2005"},
          {Status({{"STAT", "Married"}, {"TYPE_ASS", "Single"}, {"SP_NAME", "Ann"}, {"SP_RSINO", "7654321"}}),
           "E1 E6 SPTAXNO7 SPTAXNO8", "X|Ann|1|"},
          {Status({{"STAT", "Married"}, {"NONRES_S", true}, {"SP_NAME", "Ann"}, {"CL_DOB", QDate(1950, 2, 1)}}),
           "E2 E6 E13", "||01/02/1950"}});
}

TEST_F(Form12Pages, DirectorshipsFillTheirLinesAndThenSayMultiple) {
  Rows jobs;
  const auto add = [&](const char* owner, const char* name, const char* isDirector, const char* share) {
    jobs.push_back({"P_SALPEN", Of(owner, {{"EMPLOY", name}, {"DIRECTOR", isDirector}, {"SHARE", share}})});
  };
  // Lines are filled in the order of these calls. An N or a joint owner takes no line.
  add("Self", "A", "Y", "25");
  add("Self", "Not one", "N", "25");
  add("Joint", "Of both", "Y", "5");
  for (const char* name : {"B", "C", "D", "E", "F", "G"}) add("Self", name, "Y", "9");
  add("Spouse", "H", "Y", "");
  // The client has seven directorships, A to G. A to E fill five lines, and the sixth says
  // Multiple for F and G, in name and share alike. H has no share, so its box is empty and shows
  // no lone percent sign.
  Expect({{Form12D, 2003, 3}, {Form12D, 2004, 3}},
         {{jobs, "DIR_S1 DIRP_S1 DIR_S2 DIR_S5 DIR_S6 DIRP_S6 DIR_SP1 DIRP_SP1 DIR_SP2",
           "A|25%|B|E|Multiple|Multiple|H||"}});
  // Here A with its 25% is left out, so B comes first and the third line already stands for D to
  // G.
  Expect({{Form12, 2005, 3}}, {{jobs, "DIR_S1 DIRP_S1 DIR_S2 DIR_S3 DIR_SP1", "B|9%|C|Multiple|H"}});
}

TEST_F(Form12Pages, ParticularsAreThoseOfAnOnlyEmployment) {
  const auto job = [](const char* owner, const char* category, const char* employer) {
    return std::pair<QString, Row>(
        "P_SALPEN",
        Of(owner,
           {{"CATEG", category}, {"EMPLOY", employer}, {"EMPREG", "7654321S"}, {"GROSS", 1000.6}, {"TAX", 200.1}}));
  };
  const Rows jobs{job("Self", "Public Sector Employment", "Council"),
                  job("Spouse", "Employment - Subject to PAYE tax", "Shop"),
                  job("Spouse", "Public Sector Employment", "School")};
  // The spouse's two employments lose their name and number to Multiple, but their pay is still
  // added: twice 1000.60 is 2001.20.
  Expect({{Form12, 2004, 3}, {Form12D, 2003, 4}},
         {{jobs, "P3_13_DESC F51 FR13 P3_13_DESCSP F51SP FR14", "Council|7654321S|1000.60|Multiple||2001.20"}});
  // In whole euro, pay is rounded down and tax up: 1000.6 gives 1000 and 200.1 gives 201. Adding
  // comes before rounding, since 2001.2 gives 2001 where two rounded amounts would give 2000.
  Expect({{Form12, 2005, 3}}, {{jobs, "EMP_S_REG8 FR13 FR13_T EMP_SP_REG8 FR14", "S|1000|201||2001"}});
}

TEST_F(Form12Pages, TradesAfterTheFirstShareAColumn) {
  int key = 0;
  const auto trades = [&](const std::vector<Row>& rows) {
    Rows all{{"ACCINFO", {{"SALES", 77}}}};  // of no trade
    // Each trade is copied because ACCID is set on it. The constants below stay without a key,
    // which the last case relies on.
    for (Row trade : rows) {
      trade.Set("ACCID", ++key);
      all.push_back({"TRADE", trade});
      all.push_back({"ACCINFO", {{"ACCID", key}, {"SALES", 900}, {"GMS", 100}}});
    }
    return all;
  };
  // Comes down to half of 1100 less 100, which is 500, and to half of the sales of 900 and GMS of
  // 100.
  const Row halfYear = Of("Joint", {{"ADJ_PROFIT", 1100},
                                    {"BAL_CHG", 100},
                                    {"APPORTION", true},
                                    {"APP_PRO", true},
                                    {"APP_ACC", true},
                                    {"APP_AMT", 0.5}});
  const Row whole = Of("Self", {{"ADJ_PROFIT", 1000}}), second = Of("Self", {{"ADJ_PROFIT", 500.25}}),
            third = Of("Spouse", {{"ADJ_PROFIT", 0.25}, {"TOT_LOSS2", 1}});
  // For a single second trade the boxes are ticked; for several they hold counts. 500.25 and 0.25
  // make 500.5, printed as 500. In the last case trade and accounts both lack ACCID, and two
  // missing keys must not match, so GROSSINC is empty.
  Expect({{Form12, 2005, 4}},
         {{trades({whole, halfYear}), "T1 T2 T2S GROSSINC GROSSINC2 TRADINGPROF2", "X||X|1000|500|500"},
          {trades({whole, second, third}), "TRADE_DESC2 T2 T2S GROSSINC2 TRADINGPROF2 TICK TICK2",
           "2 Trades|1|1|2000|500||X"},
          {trades({whole, second, halfYear}), "TRADINGPROF2", "1000"},
          {{{"TRADE", whole}, {"ACCINFO", {{"SALES", 77}}}}, "GROSSINC TRADE_DESC2", "|"}});
}

TEST_F(Form12Pages, ListingAsksForForm11WhenItIsFull) {
  const std::pair<QString, Row> trade{"TRADE", Of("Self", {{"ADJ_PROFIT", 5000}})},
      loss{"TRADE", Of("Spouse", {{"ADJ_PROFIT", -5000}})}, patent{"P_INDUC", Of("Spouse", {{"AMOUNT", 200}})},
      gift{"GIFTS", Of("Joint", {{"AMOUNT", 300}})};
  Expect({{Form12, 2002, 8}}, {{{trade, patent, gift}, "PN1 S1 SP1 PN2 PN3 S3", "2-4|5000.00|None|16|56|150.00"}});
  // The same three entries overflow the list of 2003, and the second line gives way to the request
  // for a Form 11.
  Expect({{Form12, 2003, 8}}, {{{trade, patent, gift}, "PN1 PN2 DR2 S2 SP2", "2-4||Too many Panels, Use a Form 11||"}});
  // Reads the return that the case above left open, so it has to follow that call directly.
  EXPECT_TRUE(PageNotices(8, Form12).contains("Make a Form 11 instead"));
  // The client's 5000 and the spouse's -5000 cancel out, so trading takes no line, the patent
  // income moves up to the first and nothing overflows.
  Expect({{Form12, 2003, 8}}, {{{trade, loss, patent}, "PN1 SP1 DR2", "15|200.00|"}});
  EXPECT_EQ(PageNotices(8, Form12), "");
  // Form 12D gives the patent income no line here, so the same rows fit.
  Expect({{Form12D, 2003, 12}}, {{{trade, patent, gift}, "PN1 PN2", "2-4|55"}});
}

TEST_F(Form12Pages, Gains) {
  const auto sale = [](int month, int assetClass, double gain) {
    return std::pair<QString, Row>("DISPOSAL", Of("Self", {{"TYPE", "Disposal"},
                                                           {"ACLASS", assetClass},
                                                           {"RATE", 20},
                                                           {"AMOUNT", gain},
                                                           {"DAT_DIS", QDate(2003, month, 1)}}));
  };
  const Rows overTheYear{sale(6, 1, 1000), sale(11, 3, 3000)};
  // The yearly exemption of 1270 is used on the earlier gain first. It covers June's 1000, and the
  // 270 left over cuts November's 3000 to 2730, which at 20% is 546.
  Expect({{Form12, 2003, 8}, {Form12D, 2003, 12}}, {{overTheYear, "T38_A T38_B T42_B", "0.00|2730.00|546.00"}});
  // Both cases have three classes, so their number alone does not decide between the names and
  // Multiple.
  Expect(
      {{Form12, 2003, 8}},
      {{{sale(2, 1, 1), sale(2, 3, 1), sale(2, 4, 1)}, "DESC_OTHIN", "Agricultural, Development land, Shares (Quoted)"},
       {{sale(2, 1, 1), sale(2, 2, 1), sale(2, 4, 1)}, "DESC_OTHIN", "Multiple"}});
  // The summary's tick counts where the user types the gains themselves.
  const auto summary = [](bool isTyped, bool claimsRefund) {
    return std::pair<QString, Row>("CGT_SUM", {{"OVERRIDE", isTyped}, {"SELF_20A", 5000}, {"REFUND", claimsRefund}});
  };
  auto gain = sale(2, 1, 9000), loss = sale(11, 1, 0);
  // The helper dates its sales in 2003, so both are moved into the year of the pages tested, the
  // loss after the gain.
  gain.second.Set("DAT_DIS", QDate(2005, 2, 1));
  loss.second.Set("DAT_DIS", QDate(2005, 11, 1));
  loss.second.Set("CY_LOSS", 4000);
  loss.second.Set("CY_CLAIM", 4000);
  // Without OVERRIDE the later loss ticks the box and REFUND alone does not. With OVERRIDE it is
  // the other way round.
  Expect({{Form12, 2005, 15}, {Form11, 2005, 21}}, {{{gain, loss, summary(false, false)}, "T80", "X"},
                                                    {{gain, summary(false, true)}, "T80", ""},
                                                    {{gain, summary(true, true)}, "T80", "X"},
                                                    {{gain, loss, summary(true, false)}, "T80", ""}});
  Settings::kFillSelfAssessment.Write("FALSE");
  Expect({{Form12D, 2003, 12}, {Form12D, 2004, 11}}, {{overTheYear, "W T28 T3", "0||"}});
  // The setting is no part of the fixture and is put back by hand. A failed EXPECT does not end
  // the test, so this line is still reached.
  Settings::kFillSelfAssessment.Write("TRUE");
}

TEST_F(Form12Pages, AnAmountOf2005StandsInOneBox) {
  const auto loan = [](const char* type, double interest) {
    return std::pair<QString, Row>("P_BRIDGE",
                                   Of("Self", {{"TYPE", type}, {"TRS_GRANT", "N"}, {"INT_PAID", interest}}));
  };
  const auto allowance = [](const char* what, double amount) {
    return std::pair<QString, Row>("ALLOWANC", Of("Self", {{"DESC", what}, {"AMOUNT", amount}}));
  };
  Expect({{Form12, 2005, 7}}, {{{{"P_OTHERI", Of("Self", {{"SOURCE", "Fees"}, {"GROSS_INC", 100}, {"TAX_DEDUC", 20}})}},
                                "UKINC_F1205_S UKTAX_F1205_S OTHSO_F1205_S OTHFI_F1205_S OTHFT_F1205_S",
                                "100|20|||"}});
  // Each person's Y or N picks the box: 2000 with Y goes to MAINT, 500 with N to M_TAX_SP. The 70
  // of P_OTH_OU is added to neither. In the divorce case the spouse's date has no amount beside it
  // and is not printed.
  Expect({{Form12, 2005, 8}},
         {{{{"MAR_STAT", {{"MAN_PAID", 2000}, {"MAINT1", "Y"}, {"MANSPPAID", 500}, {"SPMAINT1", "N"}}},
            {"P_OTH_OU", Of("Self", {{"GROSS", 70}, {"TAX_DEDUC", "Y"}})}},
           "MAINT M_TAX MAINT_SP M_TAX_SP",
           "2000|||500"},
          {{{"MAR_STAT",
             {{"STAT", "Divorced"}, {"MAN_PAID", 2000}, {"MANP_DATE", "01/02/2005"}, {"MANPS_DATE", "01/03/2005"}}}},
           "MTAX_D M_DATE_SP",
           "01/02/2005|"}});
  Expect({{Form12, 2005, 10}}, {{{loan("O", 100), loan("B", 20), loan("I", 3)}, "INT BRINT BUY2", "100|20|X"}});
  Expect({{Form12, 2005, 14}},
         {{{allowance("Seafarer Allowance", 6350), allowance("New Shares in a Company", 500)}, "SHARECOST", "500"}});
}

TEST_F(Form12Pages, ReliefsOf2005) {
  const auto covenants = [](const char* relation) {
    return Rows{{"P_COVE", Of("Self", {{"RELAT", "Incapacitated Person"}, {"RELATION", "Aunt"}, {"AMOUNT", 10}})},
                {"P_COVE", Of("Self", {{"RELAT", "Incapacitated Minor"}, {"RELATION", relation}, {"AMOUNT", 10}})}};
  };
  const std::pair<QString, Row> fees{"COLLEG",
                                     Of("Self", {{"TOWHOM", "Child"}, {"NAME", "Aoife"}, {"FEE_AMOUNT", 1000}})};
  const std::pair<QString, Row> ukJob{"P_EMPLOY", Of("Self", {{"E_TYPE", "E"}, {"TB_REL", 800}})};
  // The second row decides MINOR: a parent's covenant leaves it empty and an uncle's ticks it. The
  // aunt's row must not count, or both cases would be ticked.
  Expect({{Form12, 2005, 8}}, {{covenants("Parent"), "MINOR P_AD", "|X"}, {covenants("Uncle"), "MINOR", "X"}});
  Expect({{Form12, 2005, 12}}, {{{fees, fees}, "CNAME FEE FEES", "Multiple|2000|"}});
  Expect({{Form12, 2005, 13}}, {{{fees}, "STUDENTNAME_S RELATION_S", "Aoife|Child"}});
  // The relief is in sterling and is divided by the rate: 800 / 0.8 is 1000. Without a STERLING
  // row the rate is 1 and 800 stands.
  Expect({{Form12, 2005, 14}},
         {{{ukJob, {"STERLING", {{"EXCHANGE", 0.8}}}}, "COUNTRY SY1 SY2 F32 SYS2", "UK||X|1000|"},
          {{ukJob, {"MAR_STAT", {{"SPLITYRS", true}, {"RENT_AD1", "1 Main St"}, {"RENT_AD3", "Cork"}}}},
           "SY1 SY2 F32 ADDRESS",
           "X||800|1 Main St Cork"}});
}

TEST_F(Form12Pages, TheHomeCarerOf2005CaresForChildAndRelative) {
  const auto relative = [](const char* claimFor) {
    return std::pair<QString, Row>("P_DREL_M", Of("Self", {{"CLAIMFOR", claimFor}}));
  };
  const std::pair<QString, Row> credit{"COMP_PAR", {{"HC_CREDIT", 770}}}, child{"P_CHILDR", {{"INCKID", "N"}}},
      incapacitatedChild{"P_CHILDR", {{"INCKID", "Y"}}};
  const char* const ticks = "HC1 HC2 HC3 HC4";
  // A relative of no stated kind ticks HC4 only where nothing else is ticked, so beside a child it
  // adds nothing. An incapacitated child ticks HC2 instead of HC1. The last case has no HC_CREDIT
  // and so no ticks.
  Expect({{Form12, 2005, 10}}, {{{credit, relative("PermIncap")}, ticks, "|X||"},
                                {{credit, relative("Over65"), child}, ticks, "X||X|"},
                                {{credit, relative("DepRel")}, ticks, "|||X"},
                                {{credit, incapacitatedChild}, ticks, "|X||"},
                                {{credit, relative("")}, ticks, "|||X"},
                                {{credit, relative("None"), relative("")}, ticks, "|||X"},
                                {{credit, relative(""), child}, ticks, "X|||"},
                                {{relative("DepRel"), child}, ticks, "|||"}});
}

TEST_F(Form12Pages, AnnuityReliefWaitsForTheComputation) {
  const std::pair<QString, Row> annuity{"P_RETIR", Of("Self", {{"PREM_PAID", 5000.10}, {"BAL_RELF", 499.50}})};
  const auto computed = [&](double relieved) { return Rows{annuity, {"COMP_PAR", {{"RET_CL_S", relieved}}}}; };
  // Without a COMP_PAR row nothing has been computed and the box is empty; a computed relief of
  // zero says None instead.
  Expect({{Form12, 2002, 6}, {Form12, 2005, 10}, {Form12D, 2003, 9}, {Form12D, 2004, 8}}, {{{annuity}, "S15", ""}});
  Expect({{ReturnForm::Form11, 2001, 7}, {ReturnForm::Form11, 2002, 14}, {ReturnForm::Form11, 2003, 14}},
         {{{annuity}, "S15", ""}, {computed(0), "S15", "None"}});
  // The claim is 5000.10 and 499.50. Each part is rounded up before adding, 5001 and 500, which
  // gives 5501 and not 5500. Where less was relieved than claimed, as with 5200, the lesser amount
  // is printed.
  Expect({{Form12, 2005, 10}}, {{computed(5499.60), "S15 S2", "5501|X"}, {computed(5200), "S15", "5200"}});
  Expect({{Form12D, 2003, 9}}, {{computed(5499.60), "S15", "5499.60"}});

  const Rows typedLater{annuity, {"COMP_PAR", {{"RET_P_S", 20000}, {"RET_CL_S", 0}}}};
  // RET_CL_S is 0, yet with RET_P_S at 20000 these forms print the claim, while Form 11 of 2001
  // and 2002 keeps to None.
  Expect({{ReturnForm::Form11, 2003, 14}, {Form12D, 2003, 9}}, {{typedLater, "S15", "5499.60"}});
  Expect({{ReturnForm::Form11, 2004, 16}, {Form12, 2005, 10}}, {{typedLater, "S15", "5501"}});
  Expect({{ReturnForm::Form11, 2001, 7}, {ReturnForm::Form11, 2002, 14}}, {{typedLater, "S15", "None"}});
}

TEST_F(Form12Pages, ChildrenAndTheBlind) {
  const std::pair<QString, Row> child{"P_CHILDR", {{"NAME", "Aoife"}, {"KID_DOB", QDate(1999, 5, 4)}, {"INCKID", "Y"}}};
  // Two children are not named even when their rows are alike, and a child without INCKID leaves
  // the box empty.
  Expect({{Form12, 2002, 7}, {Form12, 2005, 11}}, {{{child}, "E23 E40", "Aoife|04/05/1999"},
                                                   {{child, child}, "E23 E40", "Available on Request|"},
                                                   {{{"P_CHILDR", {{"NAME", "Finn"}}}}, "E23", ""}});
  const auto blind = [](bool isClaimed) {
    return Status({{"BLIND", isClaimed}, {"PMED_CERT", "Y"}, {"GUIDEDOG_S", "Y"}});
  };
  // Form 12D ticks its boxes even though BLIND is false; Form 12 below prints nothing without it.
  Expect({{Form12D, 2003, 10}}, {{blind(false), "E15 E16 DOG", "X||X"}});
  Expect({{Form12, 2004, 7}}, {{blind(true), "E15 E16 E30 E31", "X||X|"}, {blind(false), "E15 E30", "|"}});
  Expect({{Form12, 2005, 11}}, {{blind(true), "BLIND_S DOG_S BLIND_SP", "X|1|"}, {blind(false), "BLIND_S DOG_S", "|"}});
}

}  // namespace
