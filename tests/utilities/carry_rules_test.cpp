/*
 * Checks what becomes of single rows and columns when a year is carried, from accounting dates to
 * losses, premiums and written-down values. For rules about one row, Expect gives each case a
 * client, carries them all through a list of years and compares the row of the last. Rules that
 * join several rows or tables fill the database themselves and read columns with Values, whose
 * text follows the order of the rows. Years are chosen around those in which a rule changes, such
 * as 2001, 2004 and 2005.
 */
#include "common/session.h"
#include "computation/tax_situation.h"
#include "entry/income/rental_summary.h"
#include "tests/utilities/carry_fixture.h"

namespace {

struct CarryRules : CarryFixture {
  struct Case {
    const char* table;
    Row was;
    std::optional<Row> is;  // the columns that matter; nothing when the row stays behind
  };

  /// Each case is a client of its own, carried through these years one after another.
  void Expect(const std::vector<Case>& cases, const QStringList& years = {"2005", "2006"}) {
    // The number is the case's place in the vector, found from its address: the first is C0. It
    // must therefore be given the element itself, never a copy. Checks after Expect use these
    // names too.
    const auto client = [&](const Case& one) { return QString("C%1").arg(&one - cases.data()); };
    for (const Case& one : cases) database.AddClient(client(one), years.first(), {{one.table, one.was}});
    // Each carry starts from what the one before wrote, so three years mean two carries, and
    // errors add up to the last year.
    for (int year = 1; year < years.size(); ++year) Carry(kAllClients, {years[year - 1], years[year]});
    for (const Case& one : cases) {
      SCOPED_TRACE((client(one) + ' ' + one.table).toStdString());
      const std::vector<Row> rows = RowsOf(one.table, client(one), years.last());
      // This ends Expect at the first wrong count, which also protects rows[0] below; the cases
      // after it aren't looked at then.
      ASSERT_EQ(rows.size(), one.is ? 1u : 0u);
      if (!one.is) continue;
      for (const Column& column : one.is->TheColumns()->All()) {
        EXPECT_EQ(rows[0].Text(column.name), one.is->Text(column.name)) << column.name.toStdString();
      }
    }
  }
};

// Expects a blank column, where cases of cleared amounts expect 0.
const Value kEmpty;

// Yearly dates move by one year, and 29 February 2004 becomes 28 February 2005. Dates that belong
// to one event stay: those of D_SHARES, of an SSIA account, and of a distribution whose DIV is
// "N". Amounts of the old year are cleared, but what is left over becomes an opening figure: a
// LOSS_CFD of 600 comes back as LOSS_BFD. In P_CAPALL the claims so far are 750 + 150 = 900 of a
// cost of 1000, so only 100 is left to claim instead of 150.
TEST_F(CarryRules, DatesMoveOnAndTheOldYearsFiguresGo) {
  Expect({
      {"TRADE",
       {{"YR_BEGIN", QDate(2004, 2, 29)}, {"ADJ_PROFIT", 9000}, {"LOSSES_307", 40}, {"INDHOTLO", 5}, {"DLANDINC", 7}},
       Row{{"YR_BEGIN", QDate(2005, 2, 28)},
           {"YEAR_END", kEmpty},
           {"ADJ_PROFIT", 0},
           {"LOSSES_307", 0},
           {"INDHOTLO", 0},
           {"DLANDINC", 0}}},
      {"TRADE", {{"CESS", true}}, {}},
      {"MAR_STAT",
       {{"MANP_DATE", QDate(2005, 5, 1)}, {"MANPS_DATE", QDate(2005, 6, 1)}},
       Row{{"MANP_DATE", QDate(2006, 5, 1)}, {"MANPS_DATE", QDate(2006, 6, 1)}}},
      {"P_OTH_OU", {{"DATE", QDate(2005, 12, 31)}}, Row{{"DATE", QDate(2006, 12, 31)}}},
      {"P_SHARES", {{"DATE_ISS", QDate(2005, 3, 1)}}, Row{{"DATE_ISS", QDate(2006, 3, 1)}}},
      {"D_SHARES", {{"DATE_ISS", QDate(2002, 3, 1)}}, Row{{"DATE_ISS", QDate(2002, 3, 1)}}},
      {"SSUP_ANN", {{"DATEPREM", QDate(2005, 10, 1)}}, Row{{"DATEPREM", QDate(2006, 10, 1)}}},
      {"DISPOSAL", {{"TYPE", "Disposal"}, {"AMOUNT", 900}, {"LOSS_CFD", 0}}, {}},
      {"DISPOSAL",
       {{"TYPE", "Acquired"}, {"LOSS_BFD", 1000}, {"CY_CLAIM", 400}, {"LOSS_CFD", 600}},
       Row{{"LOSS_BFD", 600}, {"CY_CLAIM", 0}}},
      {"P_DISTRI",
       {{"DIV", "Y"}, {"DIV2", QDate(2005, 6, 1)}, {"NETT2", 80}},
       Row{{"DIV2", QDate(2006, 6, 1)}, {"NETT2", 0}}},
      {"P_OC_DIS", {{"DIV", "N"}, {"DIV2", QDate(2005, 6, 1)}}, Row{{"DIV2", QDate(2005, 6, 1)}}},
      {"STAT", {{"SUB_DATE", false}, {"TAX_RET", true}}, Row{{"SUB_DATE", true}, {"TAX_RET", false}}},
      {"P_SALPEN", {{"RJA", "Y"}, {"RJA_YEAR", 3}}, Row{{"RJA", "N"}, {"RJA_YEAR", kEmpty}}},
      {"P_SALPEN",
       {{"OTH_PAY", "Y"}, {"PAY_TYPE", "Cessation"}, {"PAY_AMT", 9000}},
       Row{{"OTH_PAY", "N"}, {"PAY_TYPE", kEmpty}, {"PAY_AMT", 0}}},
      {"P_ITI_IN", {{"DAT_REC", QDate(2005, 3, 4)}}, Row{{"DAT_REC", QDate(2006, 3, 4)}}},
      {"P_ITI_IN", {{"SSIA_ACC", true}, {"DAT_REC", QDate(2002, 3, 4)}}, Row{{"DAT_REC", QDate(2002, 3, 4)}}},
      {"PROPERTY", {{"TYPE", "Rent A Room Relief"}, {"NOTROOM", true}}, Row{{"NOTROOM", false}}},
      {"P_CAPALL",
       {{"COST", 1000}, {"ALRED_CL", 750}, {"ALL_CLAMED", 150}},
       Row{{"ALRED_CL", 900}, {"ALL_CLAMED", 100}}},
      {"AP_MOTOR", {{"LEAS_RES12", 648}, {"FORM21", 631}}, Row{{"LEAS_RES12", 0}, {"FORM21", 0}}},
      {"AP_PROFI", {{"ADJ_PROF", 9000}}, Row{{"ADJ_PROF", kEmpty}}},  // so that it isn't transferred as computed
      {"STERLING", {{"EXCHANGE", 0.5}}, {}},
  });
  // C0 has a trade and no property, so its marks in the menu read 1 and 0.
  EXPECT_EQ(Values("MENU", "CASE1_2", "C0") + Values("MENU", "CASE5", "C0"), "10");
}

// Those that end from January to 5 April 2002 are the accounts of the short year and of the next.
TEST_F(CarryRules, AccountsFollowOneAnotherAndEndInTheirYear) {
  const auto accounts = [](QDate begin, QDate end) { return Row{{"YR_BEGIN", begin}, {"YEAR_END", end}}; };
  // Five carries usually move a date by five years, as from 30 April 2000 to 30 April 2005.
  // Accounts to 31 March or 28 February 2001 move only four times, because one carry leaves them
  // as they are. The half year to 31 December 2000 is followed by full years that begin on 1
  // January.
  Expect({{"TRADE", accounts({2000, 4, 1}, {2001, 3, 31}), accounts({2004, 4, 1}, {2005, 3, 31})},
          {"TRADE", accounts({2000, 3, 1}, {2001, 2, 28}), accounts({2004, 3, 1}, {2005, 2, 28})},
          {"TRADE", accounts({1999, 5, 1}, {2000, 4, 30}), accounts({2004, 5, 1}, {2005, 4, 30})},
          {"TRADE", accounts({2000, 7, 1}, {2000, 12, 31}), accounts({2005, 1, 1}, {2005, 12, 31})},
          {"TU_DATA", {{"PER_ENDED", QDate(2001, 3, 31)}}, Row{{"PER_ENDED", QDate(2005, 3, 31)}}}},
         {"00/01", "2001", "2002", "2003", "2004", "2005"});
  EXPECT_EQ(Values("TRADE", "YEAR_END", "C0", "2001") + ' ' + Values("TRADE", "YEAR_END", "C0", "2002"),
            "31/03/2002 31/03/2002");
  // The new accounts begin on the day after the old ones end, not a year after the old beginning,
  // which would be 1 July 2001.
  EXPECT_EQ(Values("TRADE", "YR_BEGIN", "C3", "2001"), "01/01/2001");
  // One line for each of the two trades whose accounts end in March and February.
  EXPECT_EQ(log.lines.filter("keeps its accounts").size(), 2);
}

// The days on which a form is due, a premium is paid or an investment is made may come after the tax year.
TEST_F(CarryRules, PaymentsStayInTheirYearAfterTheShortOne) {
  const auto dated = [](const char* column, QDate date) { return Row{{column, date}}; };
  // The border lies between 5 and 6 April: DIV4 of 5 April 2001 moves four times in five carries
  // and ends in 2005, and so does MANPS_DATE of 6 April 2000, but by five moves. Premiums and
  // investments of 31 January 2001 move every time, to 2006. A form due on 31 January 2002 ends up
  // at 31 October 2006, while any other day, such as 15 February, keeps its day and month.
  Expect({{"MAR_STAT", dated("MANP_DATE", {2001, 3, 31}), dated("MANP_DATE", {2005, 3, 31})},
          {"MAR_STAT", dated("MANPS_DATE", {2000, 4, 6}), dated("MANPS_DATE", {2005, 4, 6})},
          {"P_MAN_CO", {{"DIV", "Y"}, {"DIV4", QDate(2001, 4, 5)}}, dated("DIV4", {2005, 4, 5})},
          {"STAT", dated("DAT2BRET", {2002, 1, 31}), dated("DAT2BRET", {2006, 10, 31})},
          {"STAT", dated("DAT2BRET", {2002, 2, 15}), dated("DAT2BRET", {2006, 2, 15})},
          {"SSUP_ANN", dated("DATEPREM", {2001, 1, 31}), dated("DATEPREM", {2006, 1, 31})},
          {"P_RETIR", dated("PREM_DAT", {2001, 1, 31}), dated("PREM_DAT", {2006, 1, 31})},
          {"P_EXPAND", dated("INVDATE", {2001, 1, 31}), dated("INVDATE", {2006, 1, 31})}},
         {"00/01", "2001", "2002", "2003", "2004", "2005"});
}

// A row that awaits accounts is dropped only if its trade has ceased and no other of that name
// goes on. Shop goes; Farm stays because one of its two trades continues; Inn stays because no
// trade of that name is known at all.
TEST_F(CarryRules, NoAccountsAreAwaitedOfATradeThatCeased) {
  const auto trade = [](const char* name, bool ceased) {
    return std::pair<QString, Row>{"TRADE", {{"COMP_NAM", name}, {"CESS", ceased}}};
  };
  std::vector<std::pair<QString, Row>> rows{trade("Shop", true), trade("Farm", true), trade("Farm", false)};
  for (const char* name : {"Shop", "Farm", "Inn"}) rows.push_back({"TU_DATA", {{"COMPANY", name}}});
  database.AddClient("ANN", "2005", rows);
  Carry("ANN");
  EXPECT_EQ(Values("TU_DATA", "COMPANY", "ANN"), "Farm, Inn");
}

TEST_F(CarryRules, AgeGivesTheMedicalCardFrom2001) {
  Expect({{"MAR_STAT", {{"CL_DOB", QDate(1925, 1, 1)}}, Row{{"S_MEDHOLD", true}}}},
         {"98/99", "99/00", "00/01", "2001"});
  // The client is 75 from 1 January 2000 and still has no mark in 00/01, so the age alone isn't
  // enough before 2001.
  for (const char* year : {"99/00", "00/01"}) EXPECT_NE(Values("MAR_STAT", "S_MEDHOLD", "C0", year), "True") << year;
}

// Figures that depend on the year are taken from the new one, but only where the old entry
// followed the rules. An expense of 534 for a hospital consultant becomes 695; 400 for the same,
// or 534 for a train, was the user's own and stays. A service charge with TAGSYS is allowed up to
// 400, so 323.45 counts in full and 500 is cut. A country without a rate leaves its row behind.
TEST_F(CarryRules, TheNewYearsOwnFiguresCount) {
  // The dates sit on both sides of a limit. Who was born on 1 January 1936 is 70 on the first day
  // of 2006 and gets the mark, a day later doesn't. For AGE_ALLOW it is enough to turn 65 on the
  // last day of the year. A bridging loan of 5 April 2000 is no longer a first one, that of 6
  // April still is. A divorced client loses the marks of the spouse.
  Expect({
      {"P_DREL_M", {{"ALLOWANCE", 150}, {"TP_CONT", 10}, {"OTH_CONT", 10}}, Row{{"ALLOWANCE", 200}}},
      {"P_DREL_M", {{"ALLOWANCE", 0}}, Row{{"ALLOWANCE", 0}}},
      {"P_BRIDGE", {{"TAKEN", QDate(2000, 4, 5)}, {"FIRST", "Y"}}, Row{{"FIRST", "N"}}},
      {"P_BRIDGE", {{"TAKEN", QDate(2000, 4, 6)}, {"FIRST", "Y"}}, Row{{"FIRST", "Y"}}},
      {"P_BRIDGE", {{"TAKEN", QDate(2004, 1, 1)}, {"FIRST", "N"}}, Row{{"FIRST", "N"}}},
      {"P_CHILDR", {{"KID_AGE", 17}, {"INCKID", "Y"}, {"MAINT_COST", 4300}}, Row{{"KID_AGE", 18}, {"ALLOWANCE", 7500}}},
      {"MAR_STAT",
       {{"CL_DOB", QDate(1936, 1, 1)}, {"SP_DOB", QDate(1936, 1, 2)}, {"PMED_CERT", "Y"}},
       Row{{"S_MEDHOLD", true}, {"SP_MEDHOLD", false}, {"BLIND_CRED", 1500}}},
      {"MAR_STAT", {{"CL_DOB", QDate(1941, 12, 31)}}, Row{{"AGE_ALLOW", 1250}}},
      {"MAR_STAT", {{"STAT", "Married"}, {"SP_DOB", QDate(1935, 1, 1)}}, Row{{"SP_MEDHOLD", true}}},
      {"MAR_STAT",
       {{"STAT", "Divorced"}, {"SP_DOB", QDate(1935, 1, 1)}, {"SP_MEDHOLD", true}, {"SP_INC", true}},
       Row{{"SP_MEDHOLD", false}, {"SP_INC", false}}},
      {"AP_MOTOR", {{"DATE_FIRST", QDate(2002, 3, 11)}}, Row{{"DATE_FIRST", QDate(2006, 1, 1)}}},
      {"PEXPENSE", {{"DESCRIPT", "Consultants (hospital)"}, {"EXP_PAID", 534}}, Row{{"EXP_PAID", 695}}},
      {"PEXPENSE", {{"DESCRIPT", "Consultants (hospital)"}, {"EXP_PAID", 400}}, Row{{"EXP_PAID", 400}}},
      {"PEXPENSE", {{"DESCRIPT", "Train to Cork"}, {"EXP_PAID", 534}}, Row{{"EXP_PAID", 534}}},
      {"SERVICE", {{"TAGSYS", true}, {"AMOUNT", 323.45}, {"ALLOWANCE", 195}}, Row{{"ALLOWANCE", 323.45}}},
      {"SERVICE", {{"TAGSYS", true}, {"AMOUNT", 500}, {"ALLOWANCE", 195}}, Row{{"ALLOWANCE", 400}}},
      {"SERVICE", {{"TAGSYS", false}, {"AMOUNT", 500}, {"ALLOWANCE", 500}}, Row{{"ALLOWANCE", 500}}},
      {"P_REST", {{"COUNTRY", "UNITED STATES"}, {"EXCHANGE", 0.5}}, Row{{"EXCHANGE", 1.2556}}},
      {"P_REST", {{"COUNTRY", "ATLANTIS"}, {"EXCHANGE", 0.5}}, {}},
  });
}

TEST_F(CarryRules, ALoansBenefitFollowsTheRate) {
  // Both years get known rates, so that the result doesn't hang on the figures supplied. The
  // benefit of 350 is 10,000 at 0.035; at the 0.045 of 2003 it becomes 450.
  RunSQL(folder, "UPDATE BIK_PARA SET RT_PPR = 0.035, RT_OTH = 0.11 WHERE YEAR = '2002'");
  RunSQL(folder, "UPDATE BIK_PARA SET RT_PPR = 0.045, RT_OTH = 0.1 WHERE YEAR = '2003'");
  Expect(
      {
          {"P_PRE_LO", {{"VALUE", 10000}, {"BIK_AMT", 350}}, Row{{"BIK_AMT", 450}, {"N_MNTHS", 12}}},
          {"P_PRE_LO", {{"LO_TYPE", "Term Loan"}, {"VALUE", 10000}, {"BIK_AMT", 60}}, Row{{"BIK_AMT", 0}}},
      },
      {"2002", "2003"});
}

// From 2004 the amounts of these benefits start at 0, while what describes them stays, such as a
// car's value of 20,000 or the name "Gym". The limit for a first loan lies at 6 April 1998 here,
// two years before that of a carry into 2006. "Other" in TYPE_A is blanked for the urban renewal
// and Custom House Docks types, but not for Section 23, and "Industrial" stays.
TEST_F(CarryRules, BenefitsAndPropertiesMeetTheRulesOf2004) {
  Expect(
      {
          {"P_CAR", {{"BIK", 5569}, {"MART_VALUE", 20000}}, Row{{"BIK", 0}, {"MART_VALUE", 20000}}},
          {"P_ACCOM", {{"ACC_BIK", 4000}}, Row{{"ACC_BIK", 0}}},
          {"P_PRE_LO", {{"VALUE", 10000}, {"BIK_AMT", 350}}, Row{{"VALUE", 10000}, {"BIK_AMT", 0}}},
          {"P_PRE_LO", {{"TAKEN", QDate(1998, 4, 5)}, {"FIRST", "Y"}}, Row{{"FIRST", "N"}}},
          {"P_PRE_LO", {{"TAKEN", QDate(1998, 4, 6)}, {"FIRST", "Y"}}, Row{{"FIRST", "Y"}}},
          {"P_OTHER", {{"DESC", "Gym"}, {"VALUE", 600}}, Row{{"DESC", "Gym"}, {"VALUE", 0}}},
          {"PROPERTY", {{"TYPE_A", "Other"}, {"TYPE", "Urban Renewal Outside Dublin"}}, Row{{"TYPE_A", kEmpty}}},
          {"PROPERTY", {{"TYPE_A", "Other"}, {"TYPE", "Custom House Docks"}}, Row{{"TYPE_A", kEmpty}}},
          {"PROPERTY", {{"TYPE_A", "Industrial"}, {"TYPE", "Urban Renewal in Dublin"}}, Row{{"TYPE_A", "Industrial"}}},
          {"PROPERTY", {{"TYPE_A", "Other"}, {"TYPE", "Section 23 Property"}}, Row{{"TYPE_A", "Other"}}},
      },
      {"2003", "2004"});
}

TEST_F(CarryRules, SectionsThatEndWith2004StayBehind) {
  // The middle year shows that the rows still reach 2004; only the second carry leaves them
  // behind.
  Expect({{"P_CAR", {{"BIK", 9000}}, {}},
          {"P_ACCOM", {{"ACC_BIK", 4000}}, {}},
          {"P_PRE_LO", {{"BIK_AMT", 700}}, {}},
          {"P_DREL_D", {{"ALLOWANCE", 300}}, {}},
          {"PRSA", {{"TOTAMT", 1000}}, {}}},
         {"2003", "2004", "2005"});
  // The mark in the menu goes with the rows: 1 in 2004 and 0 in 2005.
  EXPECT_EQ(Values("MENU", "BIK_CAR", "C0", "2004") + Values("MENU", "BIK_CAR", "C0", "2005"), "10");
  EXPECT_EQ(Values("MENU", "DEP_TAX", "C3", "2004") + Values("MENU", "DEP_TAX", "C3", "2005"), "10");
  EXPECT_EQ(log.lines.filter("is not carried").size(), 5);
  EXPECT_EQ(log.lines.last(2),
            QStringList({"C3: Dependant Taxpayer is not carried: from 2005 enter the relative under Dependant Relative",
                         "C4: PRSA is not carried: from 2005 enter it under Pension Contributions or, without a "
                         "pensionable employment, under Retirement Annuities"}));
}

// Losses are pooled for each person before they are carried, so a loss that another asset used up
// doesn't return. For Self that is 5000 + 1000 - 5000 - 400 = 600, for the spouse 700.
TEST_F(CarryRules, ALossThatWasUsedDoesNotComeBack) {
  const auto asset = [](const char* owner, const char* type, int left) {
    return std::pair<QString, Row>{"DISPOSAL", {{"SELF", owner}, {"TYPE", type}, {"ACRE", 5}, {"LOSS_CFD", left}}};
  };
  database.AddClient("ANN", "2004",
                     {asset("Self", "Disposal", 5000),
                      asset("Self", "Disposal", 1000),
                      asset("Self", "Disposal", -5000),
                      asset("Self", "Acquired", -400),
                      asset("Spouse", "Disposal", 700),
                      {"PROPERTY", {{"LOSS_CFWD", 4000}}},
                      {"PROPERTY", {{"SELF", "Spouse"}, {"LOSS_CFWD", 50}}},
                      {"C5CAPALL", {{"LCF", 1000}, {"LCFSP", 80}}}});
  Carry("ANN", {"2004", "2005"});
  // The pooled loss stands on one row a person. The acquired asset keeps a row of its own with a
  // loss of 0 and its 5 in ACRE, which the rows that exist only for a loss don't have.
  EXPECT_EQ(Values("DISPOSAL", "LOSS_BFD", "ANN", "2005"), "600, 0, 700");
  EXPECT_EQ(Values("DISPOSAL", "ACRE", "ANN", "2005"), "0, 5, 0");
  EXPECT_EQ(Values("CGT_SUM", "PRIOR_S", "ANN", "2005") + ' ' + Values("CGT_SUM", "CF_SP", "ANN", "2005"), "600 700");
  // The totals in C5CAPALL cap what the properties say: 4000 comes down to the LCF of 1000, while
  // 50 lies within the LCFSP of 80.
  EXPECT_EQ(Values("PROPERTY", "LOSSES_FWD", "ANN", "2005"), "1000, 50");
}

TEST_F(CarryRules, ALossThatNoIncomeTookGoesOn) {
  const auto loss = [](const char* owner, double amount, double left = 0) {
    return std::pair<QString, Row>{"TRADE", {{"SELF", owner}, {"TOT_LOSS2", amount}, {"LOSS_C_FWD", left}}};
  };
  const std::pair<QString, Row> interest{"P_UNTAX", {{"INCOME", 6000}}};
  const auto couple = [](const char* assessment) {
    return std::pair<QString, Row>{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", assessment}}};
  };
  // Jointly assessed, the couple's losses of 12,000 meet an income of 6,000, so half of each is
  // left: 4,000 and 2,000 pounds. ANN's own 100 from before is converted apart and added: 5,078.95
  // + 126.97 = 5,205.92 euro.
  database.AddClient("ANN", "00/01", {couple("Joint"), interest, loss("Self", 8000, 100), loss("Spouse", 4000)});
  database.AddClient("BEN", "00/01", {couple("Single"), interest, loss("Self", 8000), loss("Spouse", 4000)});
  Carry(kAllClients, {"00/01", "2001"});
  // Half of the losses, in euro.
  EXPECT_EQ(Values("TRADE", "LOSSES_309", "ANN", "2001"), "5205.92, 2539.48");
  EXPECT_EQ(Values("TRADE", "LOSS_C_FWD", "ANN", "2001"), "5205.92, 2539.48");
  // Assessed as single, BEN sets the 6,000 against his own 8,000 alone. The 2,000 left are
  // 2,539.48 euro, and nothing is carried for the spouse.
  EXPECT_EQ(Values("TRADE", "LOSSES_309", "BEN", "2001"), "2539.48, 0");
}

// Somebody of 45 is relieved up to a quarter of 20,000.
TEST_F(CarryRules, PremiumsAboveTheLimitAreRelievedLater) {
  const std::pair<QString, Row> couple{
      "MAR_STAT",
      {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"CL_DOB", QDate(1960, 5, 2)}, {"SP_DOB", QDate(1960, 5, 2)}}};
  const auto trade = [](const char* owner) {
    return std::pair<QString, Row>("TRADE", {{"SELF", owner}, {"ADJ_PROFIT", 20000}});
  };
  const auto contract = [](const char* owner, double premium) {
    return std::pair<QString, Row>("P_RETIR", {{"SELF", owner}, {"DEPEND", false}, {"PREM_PAID", premium}});
  };
  const Row paid{{"SELF", "Self"}, {"AMTDIRECT", 5700}, {"TOTAMT", 5700}};
  const auto add = [&](const char* refNo, const char* year, const std::vector<std::pair<QString, Row>>& rows) {
    std::vector<std::pair<QString, Row>> all{couple, trade("Self"), trade("Spouse")};
    all.insert(all.end(), rows.begin(), rows.end());
    database.AddClient(refNo, year, all);
  };
  // Each person has a limit of 5,000 for all contracts together. Self paid 7,000, and the 2,000
  // above it go to the first contract with 0 on the second; the spouse is 100 above. A premium of
  // exactly 5,000 leaves nothing.
  add("TWO", "2005", {contract("Self", 4000), contract("Self", 3000), contract("Spouse", 5100)});
  add("WITHIN", "2005", {contract("Self", 5000)});
  Carry(kAllClients);
  EXPECT_EQ(Values("P_RETIR", "BAL_RELF", "TWO"), "2000, 0, 100");
  EXPECT_EQ(Values("P_RETIR", "BAL_RELF", "WITHIN"), "0");
  // The short year changes a limit, but not what was paid.
  for (const auto& [from, to, left] : {std::tuple("00/01", "2001", "1269.74"), {"2001", "2002", "1000"}}) {
    // These clients have no income, so no part of the premium is relieved and all of it goes on.
    // Into 2001 the 1,000 pounds become 1,269.74 euro. The year carried into serves as the
    // client's name, which keeps the runs apart.
    database.AddClient(to, from, {contract("Self", 1000)});
    Carry(QString(to), {from, to});
    EXPECT_EQ(Values("P_RETIR", "BAL_RELF", to, to), left);
  }

  // Up to 2004 the excess of 5,700 - 5,000 = 700 stays in PRSA; from 2005 it goes to SSUP_ANN. The
  // computation must find it in either place.
  for (const auto& [from, to, table] : {std::tuple("2003", "2004", "PRSA"), {"2004", "2005", "SSUP_ANN"}}) {
    Row prsa = paid;
    prsa.Set("PRSAPROV", "A provider whose name is longer than its box");
    add(to, from, {{"PRSA", prsa}});
    Carry(QString(to), {from, to});
    EXPECT_EQ(Values(table, "PRIOR", to, to), "700") << to;
    EXPECT_EQ(GatherTaxSituation({to, to, folder}).self.premiums.prsa, 700) << "claimed in " << to;
  }
  // The name is cut after 30 characters to fit its new column.
  EXPECT_EQ(Values("SSUP_ANN", "PROVIDER", "2005", "2005"), "A provider whose name is longe");
  // The row for migrants comes first but isn't the one that was paid into, so the 700 must pass it
  // by and land on the second.
  const std::pair<QString, Row> migrants{"SSUP_ANN", {{"SELF", "Self"}, {"MIGRANT", true}}};
  add("ABROAD", "2005", {migrants, {"SSUP_ANN", paid}});
  Carry(QString("ABROAD"));
  EXPECT_EQ(Values("SSUP_ANN", "PRIOR", "ABROAD"), "0, 700");
}

// Two carries follow each other without a window opened between them, so nothing is recalculated
// and the second has only what the first wrote. A leftover must survive that without being lost or
// reduced twice: the asset's 2500 - 500 = 2000 is still 2000 a year later. Losses below 0, such as
// -9000, are carried as 0. The car takes its WDV_FD of 7920 as it stands, not 11880 - 2970.
TEST_F(CarryRules, WhatNobodyOpensLasts) {
  Expect(
      {
          {"TRADE", {{"CAP_CFWD", 300}, {"LOSS_C_FWD", 10000}}, Row{{"CAP_FWD", 300}, {"LOSSES_309", 10000}}},
          {"TRADE",
           {{"LOSSES_309", 1000}, {"TO2LOSS309", 1000}, {"CYCLAIM309", 10000}, {"LOSS_C_FWD", -9000}},
           Row{{"LOSSES_309", 0}}},
          {"TRADE",
           {{"LOSSES_309", 5000}, {"CY_LOSS307", 1000}, {"CYCLAIM307", 3000}, {"LOSS_C_FWD", 0}},
           Row{{"LOSSES_309", 5000}}},
          {"DISPOSAL", {{"TYPE", "Disposal"}, {"CY_LOSS", 150}, {"LOSS_CFD", 150}}, Row{{"LOSS_BFD", 150}}},
          {"C5CAPALL",
           {{"CAPALL", 21500}, {"CF", 500}, {"LCF", -9000}, {"LCFSP", 60}},
           Row{{"CAPALL", 0}, {"PY", 500}, {"LFWD", 0}, {"LFWDSP", 60}}},
          {"PROPERTY", {{"EXCAP_CF", 400}, {"LOSS_CFWD", 90}}, Row{{"EXCAP_PY", 400}, {"LOSSES_FWD", 90}}},
          {"ASSET_DB", {{"TAX_WDV", 2500}, {"C_Y_CLAIM", 500}, {"TAXWDV_FWD", 2000}}, Row{{"TAX_WDV", 2000}}},
          {"FARM_DB", {{"FD_WDV", 5000}, {"FD_TEMP", 1000}, {"C_Y_CLAIM", 1000}}, Row{{"FD_WDV", 4000}}},
          {"MOTOR_DB", {{"WDV", 11880}, {"WDV_FD", 7920}, {"C_Y_CLAIM", 2970}}, Row{{"WDV", 7920}}},
      },
      {"2004", "2005", "2006"});
}

// With CPDISPOSAL at 0 the whole asset was disposed of and its row goes. Otherwise only a part
// did, and the rest goes on without it: a cost of 9000 - 1000 = 8000 and a value of 4500 - 500 =
// 4000, no longer marked as disposed.
TEST_F(CarryRules, RegistersBeginWithWhatTheyClosedWith) {
  // In FREE_DB the claim is split between AMT_CLAIM and TRANSFER. In the first case 4000 of the
  // 4500 claimed come off the 10,000 and the other 500 off the transfer of 2000. In the second the
  // transfer gives its whole 200, and the remaining 1300 leave 8700. A new asset without a date
  // counts as bought after 2001 if it is plant; bought on 31 December 2000, it gets the earlier
  // mark.
  Expect({
      {"ASSET_DB", {{"DISPOSED", "Y"}, {"CPDISPOSAL", 0}}, {}},
      {"ASSET_DB",
       {{"NEW_SH", "Y"}, {"TAX_WDV", 800}, {"BAL_CHG", 9}},
       Row{{"NEW_SH", "N"}, {"TAX_WDV", 800}, {"BAL_CHG", 0}, {"POST2001", kEmpty}}},
      {"ASSET_DB", {{"NEW_SH", "Y"}, {"PLANT_MACH", "Y"}}, Row{{"POST2001", "Y"}, {"POST1_4_92", kEmpty}}},
      {"ASSET_DB",
       {{"NEW_SH", "Y"}, {"PLANT_MACH", "Y"}, {"DATEAQ", QDate(2000, 12, 31)}},
       Row{{"POST2001", kEmpty}, {"POST1_4_92", "Y"}}},
      {"ASSET_DB",
       {{"DISPOSED", "Y"}, {"CPDISPOSAL", 2}, {"COST", 9000}, {"COSTP", 1000}, {"TAX_WDV", 4500}, {"TAX_WDVP", 500}},
       Row{{"DISPOSED", "N"}, {"COST", 8000}, {"COSTP", kEmpty}, {"TAX_WDV", 4000}}},
      {"FREE_DB",
       {{"AMT_CLAIM", 10000}, {"TRANSFER", 2000}, {"FD_TEMP", 4000}, {"C_Y_CLAIM", 4500}},
       Row{{"AMT_CLAIM", 6000}, {"TRANSFER", 1500}, {"FD_TEMP", 0}}},
      {"FREE_DB",
       {{"AMT_CLAIM", 10000}, {"TRANSFER", 200}, {"WT_TEMP", 1500}, {"C_Y_CLAIM", 1500}},
       Row{{"AMT_CLAIM", 8700}, {"TRANSFER", 0}}},
      {"FARM_DB", {{"DISPOSED", "Y"}, {"CPDISPOSAL", 0}}, {}},
      {"FARM_DB",
       {{"DISPOSED", "Y"},
        {"CPDISPOSAL", 1},
        {"O_COST", 9000},
        {"COSTP", 1000},
        {"TAX_WDV", 3000},
        {"TRANSFERP", 400},
        {"WT_TEMP", 600},
        {"C_Y_CLAIM", 600}},
       Row{{"DISPOSED", "N"}, {"O_COST", 8000}, {"TAX_WDV", 2000}, {"TRANSFER", 0}}},
      {"MOTOR_DB",
       {{"DISPOSED", "Y"},
        {"CPDISPOSAL", 2},
        {"SOLD", "D"},
        {"COST", 50000},
        {"COSTP2", 20000},
        {"BAL_CHGP2", 70},
        {"WDV_FD", 9000}},
       Row{{"DISPOSED", "N"}, {"SOLD", kEmpty}, {"COST", 30000}, {"BAL_CHGP2", kEmpty}, {"WDV", 9000}}},
  });
}

// The years move down by one: PL_2 becomes PL_3, and the profit of the year just ended becomes
// PL_2. For Hill that is the 13 in AP_PROFI, found by the farm's name; Dale has no row there, so
// its PL_1_PART of 23 is used.
TEST_F(CarryRules, AveragingTakesLastYearsWholeFarmProfit) {
  database.AddClient("ANN", "2005",
                     {{"AP_FARM", {{"COMP_NAM", "Hill"}, {"PL_2", 12}, {"PL_1_PART", 0}}},
                      {"AP_FARM", {{"COMP_NAM", "Dale"}, {"PL_2", 22}, {"PL_1_PART", 23}}},
                      {"AP_PROFI", {{"COMP_NAM", "Hill"}, {"ADJ_FARM", 13}}}});
  Carry("ANN");
  EXPECT_EQ(Values("AP_FARM", "PL_3", "ANN"), "12, 22");
  EXPECT_EQ(Values("AP_FARM", "PL_2", "ANN"), "13, 23");
}

TEST_F(CarryRules, RentalAllowancesThatWereNotUsedCountOnce) {
  // The person's totals in C5CAPALL are the limit, and a joint property counts half for each. Of
  // the client's 500, the joint one takes 100 and leaves 400 of the 21,500; of the spouse's 150 it
  // leaves 50.
  database.AddClient("ANN", "2005",
                     {{"PROPERTY", {{"SELF", "Joint"}, {"EXCAP_CF", 200}}},
                      {"PROPERTY", {{"EXCAP_CF", 21500}}},
                      {"PROPERTY", {{"SELF", "Spouse"}, {"EXCAP_CF", 50}}},
                      {"C5CAPALL", {{"CF", 500}, {"CFSP", 150}}}});
  Carry("ANN");
  EXPECT_EQ(Values("PROPERTY", "EXCAP_PY", "ANN"), "200, 400, 50");

  // The session is shared by the whole program, so it is put back when the test ends, even after a
  // failure.
  const QScopedValueRollback before(session);
  session.DBConnectStr = folder;
  session.SelectClientYear("ANN", "2006");
  RefreshCaseVCapAllSummary();
  // Half of the joint 200 and the client's 400 make 500 again. Without income to use it, the same
  // sum is carried on.
  for (const char* column : {"PY", "PY_2", "CF"}) EXPECT_EQ(Values("C5CAPALL", column, "ANN"), "500") << column;
}

TEST_F(CarryRules, PoundsBecomeEuroOnceInTheShortYear) {
  // BEN has data in 2001 already and is left out of the run, so his amounts must not be converted
  // or shortened.
  database.AddClient("BEN", "2001", {{"P_COVE", {{"AMOUNT", 787.56}}}, {"P_SALPEN", {{"NWEEKS", 52}}}});
  // A column that doesn't exist is reported in the log, and the run goes on with the others.
  database->Append("CFEURO", {{"FNAME", "NOSUCH"}, {"TBLNAME", "P_COVE"}});
  const TAllSchedRec limits = LoadAllSchedRec("2001", folder);
  // At 0.787564 pounds to the euro, 787.56 becomes 999.99. What depends on time is also cut for
  // the short year: 52 weeks become 39, and a car's 7,875.64 pounds are 10,000 euro, of which
  // 7,400 count. Credits are compared with the limits loaded for 2001, so they follow the tables.
  Expect(
      {
          {"P_COVE", {{"AMOUNT", 787.56}}, Row{{"AMOUNT", 999.99}}},
          {"P_CAR", {{"BIK", 7875.64}}, Row{{"BIK", 7400}, {"N_MNTHS", 270}}},
          {"P_SALPEN", {{"NWEEKS", 52}}, Row{{"NWEEKS", 39}}},
          {"P_CHILDR", {{"INCKID", "Y"}}, Row{{"ALLOWANCE", limits.INC_ALL + limits.INC_CREDIT}}},
          {"C5CAPALL", {{"CF", 787.56}}, Row{{"PY", 999.99}, {"PYSP", kEmpty}}},
          {"P_DREL_M", {{"TOTAL", 5000}, {"ALLOWANCE", 220}}, Row{{"ALLOWANCE", limits.DPD_CREDIT}}},
          {"P_DREL_D", {{"TP_INCOME", 5000}, {"ALLOWANCE", 220}}, Row{{"ALLOWANCE", limits.DPD_CREDIT}}},
      },
      {"00/01", "2001"});
  EXPECT_EQ(Values("P_COVE", "AMOUNT", "BEN", "2001") + ' ' + Values("P_SALPEN", "NWEEKS", "BEN", "2001"), "787.56 52");
  EXPECT_TRUE(log.lines.contains("problem with NOSUCH in P_COVE"));
  Carry("C1", {"2001", "2002"});
  // The cut holds for the short year only: in 2002 the full 10,000 is back.
  EXPECT_EQ(Values("P_CAR", "BIK", "C1", "2002"), "10000");
}

// Unlike an ordinary carry, this one keeps pay and other amounts as an estimate, though the 20
// weeks become a full 52. Missing tax is worked out at a quarter of the net sum: 800 gives 200 and
// 80 gives 20, which makes a gross of 1,100. Dates move by one year from the old entry, whatever
// the new year is called.
TEST_F(CarryRules, APreliminaryYearKeepsTheAmounts) {
  Expect(
      {
          {"P_SALPEN", {{"GROSS", 30000}, {"NWEEKS", 20}}, Row{{"GROSS", 30000}, {"NWEEKS", 52}}},
          {"P_SALPEN", {{"OTH_PAY", "Y"}, {"PAY_AMT", 9000}}, Row{{"OTH_PAY", "Y"}, {"PAY_AMT", 9000}}},
          {"P_MAN_CO", {{"NETAMOUNT1", 800}, {"NETAMOUNT2", 80}}, Row{{"TAX1", 200}, {"GROSS", 1100}}},
          {"P_MAN_CO", {{"NETAMOUNT", 800}}, Row{{"NETAMOUNT", 800}, {"TAX_CREDIT", 200}}},
          {"DISPOSAL", {{"TYPE", "Disposal"}, {"LOSS_CFD", 150}}, Row{{"LOSS_BFD", 150}}},
          {"TRADE", {{"YEAR_END", QDate(2005, 12, 31)}}, Row{{"YEAR_END", QDate(2006, 12, 31)}}},
      },
      {"2005", "2002p"});
  // One "True" from both tables together: the run is recorded in only one of them, so it can't
  // pass for an ordinary carry.
  EXPECT_EQ(Values("P_CARRY", "STATUS", "C0", "2002p") + Values("CARRY", "STATUS", "C0", "2002p"), "True");
}

}  // namespace
