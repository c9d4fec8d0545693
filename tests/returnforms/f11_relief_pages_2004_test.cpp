/*
 * Checks the 2004 pages for employment, foreign income and reliefs, and some boxes that change in
 * 2005. Reopen closes the return, switches the year and opens it with the rows it is given. Using
 * the same rows for 2005 doesn't double the figures, but within one year the earlier rows remain,
 * so a test that reopens 2004 with other income empties the tables itself. The expected values
 * also fix the rounding, which differs from box to box.
 */
#include "tests/returnforms/box_fixture.h"

namespace {

struct ReliefPages2004 : BoxFixture {
  /// Another year and other rows of the same client.
  void Reopen(const QString& year, const Rows& rows) {
    // The return is closed while taxYear still has the old year; the new year must be in place
    // before Open.
    CloseReturnData();
    taxYear = year;
    Open(rows);
  }
};

}  // namespace

TEST_F(ReliefPages2004, EmployersAreListedFrom2005On) {
  const auto employed = [](const char* employer, double gross) -> std::pair<QString, Row> {
    return {"P_SALPEN",
            Of("Self", {{"CATEG", "Employment - Subject to PAYE tax"}, {"EMPLOY", employer}, {"GROSS", gross}})};
  };
  const Rows rows{employed("Mill", 1000.6),
                  employed("Shop", 500.6),
                  {"PEXPENSE", Of("Self", {{"EXP_PAID", 100.2}})},
                  {"P_CAPALL", Of("Self", {{"ALL_CLAMED", 50}})},
                  {"SSUP_ANN", Of("Self", {{"PREM_PAID", 0.4}})}};
  Open(rows);
  // The pay is added with its cents and then cut: 1000.6 + 500.6 = 1501.2 gives 1501.
  EXPECT_EQ(PageValues(10, "P3_13_DESC P3_13_DESCSP FR13"), "Multiple,,1501");
  // Each deduction is raised before the sum: 101 + 50 + 1 = 152, although the exact total is
  // 150.6.
  EXPECT_EQ(PageValues(10, "P419EXP_S P419CAP_S P419SUP_S FR27 FR28"), "101,50,1,152, ");
  Reopen("2005", rows);
  // The first comma belongs to the list of employers itself; the last one separates the spouse's
  // empty box.
  EXPECT_EQ(PageValues(10, "P3_13_DESC P3_13_DESCSP"), "Mill, Shop,");
}

TEST_F(ReliefPages2004, PensionsFromTheUnitedKingdomAreInEuro) {
  const Rows rows{{"STERLING", {{"EXCHANGE", 0.8}}},
                  {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}},
                  {"P_EMPLOY", Of("Self", {{"E_TYPE", "P"}, {"GROSS_INC", 400}})},
                  {"P_EMPLOY", Of("Self", {{"E_TYPE", "E"}, {"GROSS_INC", 10000}, {"TB_REL", 2000}})},
                  {"P_OC_EMP", Of("Self", {{"E_TYPE", "P"}, {"COUNTRY", "France"}, {"GROSS_INC", 300}})}};
  Open(rows);
  // Sterling is divided by the rate: 400 / 0.8 = 500.
  EXPECT_EQ(PageValues(12, "F24 F25 F14"), "500, ,");
  // TB_REL is converted and taken off the pay: 10000 / 0.8 = 12500, less 2000 / 0.8 = 2500, leaves
  // 10000 in F30. The French pension of 300 has rate 1 and a box of its own.
  EXPECT_EQ(PageValues(13, "F30 F32 F42"), "10000,2500,300");
  Reopen("2005", rows);
  // In 2005 both pensions share one box: 500 + 300 = 800.
  EXPECT_EQ(PageValues(12, "PEN_S PEN_SP"), "800, ");
}

TEST_F(ReliefPages2004, CountriesAreNamedWhenTheIncomeComesFromOne) {
  const std::pair<QString, Row> remitted{"REMIT", Of("Self", {{"INCOME", 9}})},
      french{"P_OC_OTH", Of("Self", {{"COUNTRY", "France"}, {"GROSS_INC", 100}})},
      british{"P_OTHERI", Of("Self", {{"GROSS_INC", 100}})},
      frenchTaxed{"P_OC_OTH", Of("Self", {{"COUNTRY", "France"}, {"GROSS_INC", 100}, {"FTAX", 9}})},
      britishTaxed{"P_OTHERI", Of("Self", {{"GROSS_INC", 100}, {"TAX_DEDUC", 9}})};
  // Foreign tax on a row moves its description and country from the first pair of boxes to the
  // second. Two sources make "Various"; a remittance on its own has no country and makes
  // "Unknown".
  const std::vector<std::pair<Rows, const char*>> cases{
      {{}, ",,,"},
      {{remitted}, "Remittances Other,Unknown,,"},
      {{remitted, french}, "Foreign income,Various,,"},
      {{french}, "Foreign income,France,,"},
      {{british}, "Foreign income,UK,,"},
      {{french, british}, "Foreign income,Various,,"},
      {{frenchTaxed}, ",,Foreign income,France"},
      {{britishTaxed}, ",,Foreign income,UK"},
      {{frenchTaxed, britishTaxed}, ",,Foreign income,Various"},
  };
  for (const auto& [income, expected] : cases) {
    // The cases share the year 2004, so income left from the case before would turn a single
    // country into "Various". P_REST is emptied as well, because its row is added again below.
    for (const char* table : {"REMIT", "P_OC_OTH", "P_OTHERI", "P_REST"}) database->Empty(table);
    Rows rows = income;
    rows.push_back({"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}});
    Reopen("2004", rows);
    EXPECT_EQ(PageValues(13, "F38 CNTRY_S TE7 CNTRYB_S"), expected);
    // The rows belong to Self, so the spouse's boxes must stay empty in each case.
    EXPECT_EQ(PageValues(13, "F39 CNTRY_SP TE8 CNTRYB_SP"), ",,,");
  }
}

TEST_F(ReliefPages2004, OnlyBankAccountsOfTheYearAreShown) {
  const auto opened = [](const char* day) -> std::pair<QString, Row> {
    return {"P_OC_IN",
            Of("Spouse", {{"TYPE", "Foreign Bank Account"}, {"NAME", "Bank"}, {"DAT_ACC_OP", day}, {"INIT_AMT", 70}})};
  };
  Open({opened("31/12/2003")});
  // An account opened on the last day of 2003 is one day too old; the one of 1 January 2004 below
  // is shown.
  EXPECT_EQ(PageValues(15, "TH1_S TH1_SP TH5 TE13_S"), ",,, ");
  Reopen("2004", {opened("01/01/2004")});
  EXPECT_EQ(PageValues(15, "TH1_S TH3 TH4 TH5"), " ,01/01/2004, ,70");
}

TEST_F(ReliefPages2004, ReliefForAnnuitiesIsWhatTheComputationGave) {
  Open({{"P_RETIR", Of("Self", {{"PREM_PAID", 1000.4}, {"OCCUPATION", "Baker"}})},
        {"P_RETIR", Of("Spouse", {{"PREM_PAID", 100.4}, {"OCCUPATION", "Smith"}})},
        {"P_RETIR", Of("Spouse", {{"PREM_PAID", 100.4}})},
        {"COMP_PAR", {{"RET_CL_S", 900}, {"RET_CL_SP", 200.8}}}});
  // S6 is the premium raised from 1000.4 to 1001, while S15 takes the 900 stored in COMP_PAR.
  EXPECT_EQ(PageValues(16, "S5 S6 S15"), "Baker,1001,900");
  // The two premiums are added before they are raised: 200.8 gives 201, where raising each first
  // would give 202. With two policies the occupation gives way to a general name.
  EXPECT_EQ(PageValues(16, "S5SP S7 S16"), "Retirement Annuities,201,201");
}

TEST_F(ReliefPages2004, RentStandsInTheBoxOfTheOlderOfACouple) {
  const Rows rows{{"P_SIGNIF", Of("Self", {{"EXPEND", 500}})},
                  {"GIFTS", Of("Self", {{"AMOUNT", 300}, {"SPORTSB", true}})}};
  Add("MAR_STAT", {{"STAT", "Married"},
                   {"RENT_AD1", "1 Quay"},
                   {"RENT_AD3", "Cork"},
                   {"PREVIOUS", 900.1},
                   {"SP_DOB", "31/12/1949"}});
  Open(rows);
  // The spouse turns 55 on the last day of 2004, and the rent of 900.1 stands in S13, raised to
  // 901, with S11 empty. The missing RENT_AD2 leaves no gap in the address.
  EXPECT_EQ(PageValues(18, "S5 S11 S13"), "1 Quay, Cork,,901");
  EXPECT_EQ(PageValues(18, "N11 N51 N11SP N53 N6"), "Significant Buildings,500, ,300, ");
  Reopen("2005", rows);
  // From 2005 the expense on buildings has a box of its own and no longer appears among the named
  // credits.
  EXPECT_EQ(PageValues(18, "N11 N51 SIG_S"), " , ,500");
}
