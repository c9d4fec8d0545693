/*
 * Checks how the rows of a client's year become totals of income for the client and the spouse,
 * and what is stored of them. The tests write rows into a test database, load the menu record and
 * gather the totals with it; sections the menu does not mark add nothing. After the schedules come
 * sterling and other currencies, then rents abroad and leased farm land. The fixture's refNo and
 * taxYear choose the client, so tests with several clients change them before they gather.
 */
#include "computation/income_totals.h"

#include "common/exchange_rates.h"
#include "common/tax_years.h"
#include "computation/uk_totals.h"
#include "tests/support/client_fixture.h"

struct IncomeTotalsTest : ClientFixture {
  TMenuRec Menu() const { return LoadMenuRec(TheClientYear()); }
};

// Joint rows are split in two: 300 in P_UNTAX gives each spouse 150. The spouse's Case IV is 100
// of interest plus 800 of maintenance grossed up at 20%, 800 / 0.8 = 1,000. The gift of 9 and the
// patent royalty of 5 are in no total, so the client has 30,000 + 150 + 70 + 600 = 30,820 and the
// spouse 150 + 1,100 + 24,000 = 25,250.
TEST_F(IncomeTotalsTest, AddUpByScheduleAndHalveJointRows) {
  database.AddClient(refNo, taxYear,
                     {{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"MANSPREC", 800}}},
                      {"TRADE",
                       {{"SELF", "Self"},
                        {"ADJ_PROFIT", 30000},
                        {"C_Y_CLAIM", 1000},
                        {"TOT_CAP", -500},
                        {"CYCLAIM309", 40000},
                        {"TOT_LOSS2", 200}}},
                      {"P_UNTAX", {{"SELF", "Joint"}, {"INCOME", 300}}},
                      {"P_ITI_IN", {{"SELF", "Spouse"}, {"GROSS", 100}, {"TAX_DEDUC", 20}}},
                      {"P_ITI_IN", {{"SELF", "Self"}, {"GROSS", 50}, {"SPEC_SAV", true}}},
                      {"P_INC_SE", {{"SELF", "Spouse"}, {"GROSS", 70}}},
                      {"P_SALPEN", {{"SELF", "Spouse"}, {"CATEG", "Public Sector Employment"}, {"GROSS", 20000}}},
                      {"P_SALPEN", {{"SELF", "Spouse"}, {"CATEG", "Gift"}, {"GROSS", 9}}},
                      {"P_CAR", {{"SELF", "Spouse"}, {"BIK", 4000}}},
                      {"P_MAN_CO", {{"SELF", "Self"}, {"TYPE", "Shares in Lieu of Dividends"}, {"GROSS", 600}}},
                      {"P_MAN_CO", {{"SELF", "Self"}, {"TYPE", "Patent Royalty"}, {"ELIGIBLE", "Y"}, {"GROSS", 5}}}});
  TMenuRec menu = Menu();
  menu.MAINTREC = 2;
  const auto income = GatherIncome(menu, folder);
  EXPECT_EQ(income.self.caseI_II, 30000);
  EXPECT_EQ(income.self.caseIII, 150);
  EXPECT_EQ(income.self.caseIV, 70) << "settlements on children are the client's; special savings are in no total";
  EXPECT_EQ(income.spouse.caseIV, 1100) << "interest, and maintenance before tax";
  EXPECT_EQ(income.spouse.scheduleE, 24000);
  EXPECT_EQ(income.self.scheduleF, 600);
  EXPECT_EQ(CalcTotalIncomeSelf(TheClientYear(), menu), 30820);
  EXPECT_EQ(CalcTotalIncomeSpouse(TheClientYear(), menu), 25250);
  EXPECT_EQ(CalcTotalIncome(TheClientYear(), menu), 56070);
  EXPECT_EQ(CalcTotalIncome(TheClientYear(), TMenuRec()), 0) << "no section is marked";

  const TTradeTotalsRec trade = GatherTradeTotals(menu, folder);
  EXPECT_EQ(trade.self.balancingCharge, 500);
  // The claim of 40,000 is cut to the 30,000 - 1,000 = 29,000 of profit left after allowances;
  // TOT_LOSS2 adds 200.
  EXPECT_EQ(trade.self.lossesUsed, 29200) << "the profit less allowances, and what is set against other income";
}

TEST_F(IncomeTotalsTest, ConvertWhatComesFromAbroad) {
  database.AddClient(refNo, taxYear,
                     {{"STERLING", {{"EXCHANGE", 0.8}}},
                      {"P_GB_NI", {{"SELF", "Self"}, {"STERLING", 800}, {"TAX", 200}}},
                      {"P_GB_NI", {{"SELF", "Self"}, {"STERLING", 80}, {"ITAX", 50}}},
                      {"P_DISTRI", {{"SELF", "Spouse"}, {"GROSS", 400}, {"TAX_CREDIT", 40}}},
                      {"P_REST", {{"COUNTRY", "Malta"}, {"EXCHANGE", 2}}},
                      {"P_OC_IN", {{"SELF", "Self"}, {"COUNTRY", "Malta"}, {"STERLING", 100}}},
                      {"P_OC_EMP", {{"SELF", "Self"}, {"COUNTRY", "Malta"}, {"GROSS_INC", 600}, {"ITAX", 1}}},
                      {"P_OC_TRA", {{"SELF", "Self"}, {"COUNTRY", "Chile"}, {"TAXABLE", 70}}}});
  const auto uk = GatherUKIncomeTotals(Menu(), folder);
  EXPECT_EQ(uk.self.Untaxed(), 1000);
  EXPECT_EQ(uk.self.taxedInterest, 100);
  EXPECT_EQ(uk.self.irishTax, 50);
  EXPECT_EQ(uk.spouse.distributions, 450);
  const auto foreign = GatherForeignIncomeTotals(Menu(), folder);
  EXPECT_EQ(foreign.self.untaxedOther, 50);
  EXPECT_EQ(foreign.self.untaxedEarned, 70) << "no rate for the country";
  EXPECT_EQ(foreign.self.Taxed(), 300);

  StoreUKTotals(TheClientYear());
  // The second call must replace the first row of totals, not add another.
  StoreUKTotals(TheClientYear());
  const OrvoQueryPtr stored = TheClientYear().Open("ABR_TOT");
  EXPECT_EQ(stored->RecordCount(), 1);
  EXPECT_EQ(stored->FieldByName("UKI_GRS_S").Number(), 1000);
  EXPECT_EQ(stored->FieldByName("UKI_TAX_S").Number(), 250);
  EXPECT_EQ(stored->FieldByName("UKIIGRS_S").Number(), 100);
  EXPECT_EQ(stored->FieldByName("UKIITAX_S").Number(), 50);
  EXPECT_EQ(stored->FieldByName("UKD_GRS_SP").Number(), 500);
}

TEST_F(IncomeTotalsTest, EveryClientHasASterlingRate) {
  // Nothing may be written while the database is read-only. The switch is static, so it would
  // outlive this test if it were not set back.
  Database::SetReadOnly(true);
  EnsureSterlingRow(TheClientYear());
  Database::SetReadOnly(false);
  EXPECT_EQ(OpenWholeTable("STERLING", folder)->RecordCount(), 0);
  EnsureSterlingRow(TheClientYear());
  EnsureSterlingRow(TheClientYear());
  const OrvoQueryPtr rows = TheClientYear().Open("STERLING");
  EXPECT_EQ(OpenWholeTable("STERLING", folder)->RecordCount(), 1);
  EXPECT_EQ(rows->FieldByName("EXCHANGE").Number(), 1);
  EXPECT_EQ(rows->FieldByName("EFF_RATE").Number(), 0.15);
}

TEST_F(IncomeTotalsTest, LossesOnRentsAbroadGoAgainstOtherRentsAbroadFrom2005) {
  // INCOME and TAXABLE do not fall below 0, so a loss shows only in GROSSRENTR and INTEREST: rent
  // of 5,000 with interest of 9,000 has a profit of 0 and a loss of 4,000.
  const auto flat = [](double rent, double interest, Row more) {
    const double profit = std::max(0.0, rent - interest);
    for (const auto& [column, amount] :
         {std::pair("GROSSRENTR", rent), {"INTEREST", interest}, {"INCOME", profit}, {"TAXABLE", profit}})
      more.Set(column, amount);
    return more;
  };
  const auto spanish = [&](double rent, double interest, const char* owner = "Self", double irishTax = 0) {
    return std::pair<QString, Row>("P_OC_RI", flat(rent, interest, {{"SELF", owner}, {"ITAX", irishTax}}));
  };
  const auto british = [&](double rent, double interest) {
    return std::pair<QString, Row>("P_RENTIN", flat(rent, interest, {{"SELF", "Self"}}));
  };
  // A loss abroad goes first against the same person's other rents in P_OC_RI, then against those
  // in P_RENTIN. With profits in both, the 4,000 takes 8,000 down to 4,000 and leaves the 9,000
  // whole. A P_OC_RI row without any rent brings no loss, and other foreign income, the 700, is
  // not reduced.
  const struct {
    const char* name;
    std::vector<std::pair<QString, Row>> rents;
    double uk, others, taxedHere = 0;
  } cases[] = {
      {"both in Spain", {spanish(12000, 2000), spanish(5000, 9000)}, 0, 6000},
      {"loss in Britain", {spanish(12000, 2000), british(0, 4000)}, 0, 6000},
      {"loss in Spain", {british(9000, 0), spanish(1000, 5000)}, 5000, 0},
      {"profits in both", {british(9000, 0), spanish(8000, 0), spanish(1000, 5000)}, 9000, 4000},
      {"no rent in Spain", {spanish(8000, 0), spanish(0, 5000)}, 0, 8000},
      {"no other rents", {spanish(1000, 5000), {"P_OC_OTH", {{"SELF", "Self"}, {"GROSS_INC", 700}}}}, 0, 700},
      {"taxed here", {spanish(8000, 0, "Self", 9), spanish(1000, 5000)}, 0, 0, 4000},
      {"the spouse's loss", {spanish(8000, 0), spanish(1000, 5000, "Spouse")}, 0, 8000},
  };
  taxYear = "2005";
  for (const auto& one : cases) {
    refNo = QString("C%1").arg(&one - cases);
    database.AddClient(refNo, taxYear, one.rents);
    const IncomeRecords records = GatherIncomeRecords(Menu(), folder);
    EXPECT_EQ(records.uk.self.Untaxed(), one.uk) << one.name;
    EXPECT_EQ(records.foreign.self.Untaxed(), one.others) << one.name;
    EXPECT_EQ(records.foreign.self.Taxed(), one.taxedHere) << one.name;
  }
  taxYear = "2004";
  // The last client of the loop gets a second year with the rows of the first case. In 2004 the
  // loss of 4,000 goes unused, so 10,000 stays.
  database.AddClient(refNo, taxYear, cases[0].rents);
  EXPECT_EQ(GatherIncomeRecords(Menu(), folder).foreign.self.Untaxed(), 10000);
}

TEST_F(IncomeTotalsTest, LeasesOfFarmLandShareOneExemption) {
  const auto lease = [](double income, const char* term) {
    return std::pair<QString, Row>(
        "PROPERTY",
        {{"SELF", "Self"}, {"INCOME", income}, {"FL_EXEM", "Y"}, {"FL_LEASE", QDate(2004, 6, 1)}, {"FL_LDESC", term}});
  };
  // The limit of 10,000 is for both leases together: 21,000 leaves 11,000. For SMALL the shorter
  // lease frees 7,500 of its 9,000 and the other its whole 1,000, so 1,500 is taxed. For LOSS it
  // is 15,000 - 10,000 - 2,000 = 3,000.
  database.AddClient("TWO", taxYear, {lease(12000, "Over 7"), lease(9000, "Over 7")});
  database.AddClient("SMALL", taxYear, {lease(9000, "5 - 7"), lease(1000, "Over 7")});
  database.AddClient("LOSS", taxYear, {lease(15000, "Over 7"), lease(-2000, "Over 7")});
  for (const auto& [client, taxable] : {std::pair("TWO", 11000), {"SMALL", 1500}, {"LOSS", 3000}}) {
    refNo = client;
    EXPECT_EQ(GatherRentalTotals(Menu(), folder).self.income, taxable) << client;
  }
}

TEST_F(IncomeTotalsTest, ExemptLeasedFarmLand) {
  // The exempt part depends on the tax year, the day of the lease and its length. In 98/99 a long
  // lease frees 4,000 if made on 22 January 1996 and 6,000 if made a day later.
  const struct {
    const char* year;
    QDate lease;
    const char* term;
    double taxable;  // of 20000
  } cases[] = {
      {"2004", QDate(2002, 6, 1), "5 - 7", 14921.05}, {"2004", QDate(1989, 1, 1), "5 - 7", 17460.52},
      {"2004", QDate(2004, 1, 1), "Over 7", 10000},   {"98/99", QDate(1987, 6, 15), "5 - 7", 17200},
      {"98/99", QDate(1996, 1, 22), "Over 7", 16000}, {"98/99", QDate(1996, 1, 23), "Over 7", 14000},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.lease.toString(Qt::ISODate).toStdString());
    taxYear = c.year;
    refNo = QString("C%1%2").arg(c.lease.toString("yyMMdd"), QString(c.term).left(1));
    database.AddClient(
        refNo, taxYear,
        {{"PROPERTY",
          {{"SELF", "Self"}, {"INCOME", 20000}, {"FL_EXEM", "Y"}, {"FL_LEASE", c.lease}, {"FL_LDESC", c.term}}},
         {"PROPERTY", {{"SELF", "Joint"}, {"INCOME", 600}}},
         {"PROPERTY", {{"SELF", "Self"}, {"INCOME", 900}, {"TYPE", "Rent A Room Relief"}}}});
    const TRentalTotalsRec rents = GatherRentalTotals(Menu(), folder);
    // The 300 is half of the joint rent of 600; the 900 from the room is left out.
    EXPECT_NEAR(rents.self.income, c.taxable + 300, 0.001);
    EXPECT_EQ(rents.spouse.income, 300);
  }
}
