/*
 * Checks the 2001 pages, where a box often holds a note that sends the reader to a schedule, and
 * filling the page also raises the flag of that schedule. PageValues gives the texts of the boxes
 * and Schedules gives the flags. OpenAnother starts each case with its own rows: the rows of the
 * case before don't count any longer. Amounts have two decimals here, and an absent amount reads
 * "None".
 */
#include "tests/returnforms/box_fixture.h"

namespace {

struct Pages2001 : BoxFixture {
  // The year has to be set before a test calls Open, so it is set on construction.
  Pages2001() { taxYear = "2001"; }

  /// The schedules that a page asks for.
  static TF11ScheduleFlags Schedules(int page) {
    // The page is filled into a table of its own that is then dropped, with fresh flags for each
    // call, so a flag raised by an earlier page can't show up here. The page must exist for 2001,
    // since the result of FindPage is dereferenced without a check.
    TMailMergeArray table;
    TF11ScheduleFlags schedules;
    PageRun run{table, schedules};
    FillPage(*FindPage(ReturnForm::Form11, page, "2001"), run);
    return schedules;
  }
};

TEST_F(Pages2001, OneTradeShowsItsDetailsAndSeveralNeedTheSchedule) {
  Open({});
  ReturnParam.ElectionTick = true;
  // With no trade at all ELECT20 stays blank although the tick is set.
  EXPECT_EQ(PageValues(2, "HOWMANYT TRADETYPE TAXREF NETPROFIT ELECT20 ADDTOLOSS ADDTOLOSSNO"), "0,,None,None, , , ");

  const Row shop = Of("Joint", {{"TYPE", "Shop"}, {"TRADE", true}, {"ADJ_PROFIT", 900}, {"TOT_LOSS2", 5}});
  OpenAnother("2001", {{"TRADE", shop}});
  // A single joint trade shows its own details, and the spouse's box has half of the profit: 900 /
  // 2 = 450.
  EXPECT_EQ(PageValues(2, "WHOM TRADETYPE TAXREF NETPROFIT ASSPROFITSP"), "Joint,Shop,,900.00,450.00");
  EXPECT_EQ(PageValues(2, "ADDTOLOSS ADDTOLOSSNO AGAINSTINC AGAINSTINCNO"), " ,X,X, ");
  EXPECT_FALSE(Schedules(2).Trade);

  OpenAnother("2001", {{"TRADE", shop}, {"TRADE", shop}});
  // From two trades on the details give way to the note, but the profit is still the sum: 900 +
  // 900 = 1800.
  EXPECT_EQ(PageValues(2, "WHOM TRADETYPE NETPROFIT"), ",Please see attached Schedule 11.1,1800.00");
  EXPECT_TRUE(Schedules(2).Trade);
}

TEST_F(Pages2001, NotesBringTheirSchedules) {
  using Flags = TF11ScheduleFlags;
  // One row for each of the couple. In several cases below it is the second row that calls for the
  // schedule; a social welfare pension or an offshore fund does so with a single row.
  const auto twice = [](const char* table, const Row& row) {
    return Rows{{table, Of("Self", row)}, {table, Of("Spouse", row)}};
  };
  // Used for two cases, since the same loans raise two flags on page 7: InterestPaid and
  // BenefitsInKind.
  const Rows investments = twice("P_BRIDGE", {{"TYPE", "I"}, {"CO_TYPE", "PR"}});
  const struct {
    Rows rows;
    int page;
    const char* fields;
    const char* values;
    // A pointer to a member lets each case name the flag it expects, to be read from whatever
    // flags Schedules returns.
    bool Flags::*schedule;
  } cases[] = {
      {twice("P_SALPEN", {{"CATEG", "Employment - Subject to PAYE tax"}}), 4, "P3_13_DESC",
       "See Attached Schedule 11.10", &Flags::Employments},
      {{{"P_SALPEN", Of("Spouse", {{"CATEG", "Social Welfare Pension"}, {"PAY_AMOUNT", 9}})}},
       4,
       "FR31 FR32",
       ",See Schedule 11.10",
       &Flags::Employments},
      {twice("P_INC_RE", {}), 4, "P3_11_TYPE", "See attached Schedule 11.6a,11.42a,11.9a", &Flags::Settlements},
      {{{"P_PRE_LO", Of("Joint", {{"LO_TYPE", "Other"}})}, {"P_PRE_LO", Of("Spouse", {})}},
       5,
       "P420TOL_S P420TOL_SP",
       "Other,",
       &Flags::BenefitsInKind},
      {{{"P_OC_IN", Of("Self", {{"TYPE", "Offshore Fund"}})}},
       6,
       "SX15 SX16 SX17",
       "See Schedule 11.8A,See Schedule 11.8A,None",
       &Flags::ForeignIncome},
      {twice("P_OTH_OU", {{"GROSS", 5}}), 7, "S4", "See attached Schedule 11.20,11.21", &Flags::OtherCharges},
      {twice("P_RETIR", {}), 7, "S5", "See Attached Schedule 11.16", &Flags::RetirementAnnuities},
      {investments, 7, "S26 S28", "See attached Schedules 11.11 and 11.18,", &Flags::InterestPaid},
      {investments, 7, "S29", "", &Flags::BenefitsInKind},
      {twice("P_SALPEN", {{"DIRECTOR", "Y"}}), 9, "N13 N14", "See Att..,See Att..", &Flags::Employments},
  };
  for (const auto& [rows, page, fields, values, schedule] : cases) {
    OpenAnother("2001", {});
    // The empty return comes first to show that the rows, and not the page itself, raise the flag.
    EXPECT_FALSE(Schedules(page).*schedule) << fields;
    OpenAnother("2001", rows);
    EXPECT_EQ(PageValues(page, fields), values);
    EXPECT_TRUE(Schedules(page).*schedule) << fields;
  }
}

TEST_F(Pages2001, APreferentialLoanTakesThePlaceOfTheHomeLoan) {
  const std::pair<QString, Row> home{
      "P_BRIDGE", Of("Self", {{"TYPE", "H"}, {"LEND_NAM", "Bank"}, {"FIRST", "Y"}, {"INT_PAID", 700}})},
      preferential{"P_PRE_LO", Of("Self", {{"LO_TYPE", "Principal"}, {"LEND_NAM", "Firm"}, {"MOR_RELF", 200}})};
  // The first entry spells out std::pair because the type of the list is deduced from it; the
  // braced entries after it couldn't supply one. With both loans the lender is that of the
  // preferential loan, "Firm", but the interest is the 700 of the home loan, and the 200 is not
  // added.
  for (const auto& [rows, values] : {std::pair(Rows{}, ",,,,X,None,None"),
                                     {{home}, "Bank,X,,,X,700.00,None"},
                                     {{preferential}, "Firm, ,X,X,,200.00,None"},
                                     {{home, preferential}, "Firm, ,X,X,,700.00,None"}}) {
    OpenAnother("2001", rows);
    EXPECT_EQ(PageValues(7, "S19 S22 S23 S41 S42 S24 S25"), values);
  }
}

TEST_F(Pages2001, TheExemptionIsThatOfTheShortYear) {
  const auto sold = [](int rate, double gain) {
    return Of("Self",
              {{"TYPE", "Disposal"}, {"ACLASS", 3}, {"DAT_DIS", "01/06/2001"}, {"RATE", rate}, {"AMOUNT", gain}});
  };
  Open({});
  EXPECT_EQ(PageValues(10, "T3 T34 T38 T44"), "0,None,None,None");
  OpenAnother("2001", {{"DISPOSAL", sold(20, 500)}, {"DISPOSAL", sold(40, 2000)}});
  // The exemption of 939.61 is used on the gain at 20% first: 500 is wiped out, and the remaining
  // 439.61 reduces the 2000 at 40% to 1560.39. The tax is 1560.39 x 0.4 = 624.16.
  EXPECT_EQ(PageValues(10, "T28 T34 T38 T40 T42 T44 T35"), "2500.00,939.61,0.00,1560.39,0.00,624.16,None");
  EXPECT_EQ(PageValues(10, "T36 T37"), "1560.39,None");
  // This has to stay behind the two calls above, since its blank T1 depends on where they left the
  // table.
  EXPECT_EQ(PageValues(10, "T3 T4 T1"), "2,0, ") << "the sums before have left the disposals behind their last row";
  Row farm = sold(20, 500);
  farm.Set("RETRWF", true);
  OpenAnother("2001", {{"DISPOSAL", farm}, {"DISPOSAL", sold(40, 2000)}});
  // One disposal with RETRWF is enough to drop the exemption for both, so the gains of 500 and
  // 2000 are taxed whole.
  EXPECT_EQ(PageValues(10, "T34 T36 T38 T40"), "None,2500.00,500.00,2000.00") << "nor beside retirement relief";
}

}  // namespace
