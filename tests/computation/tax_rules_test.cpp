/*
 * Builds small tax cases as lists of table rows and checks the tax, and sometimes the printed
 * sheet, that comes out of them. Each case runs one path: rows go into the database under a new
 * client number, the situation is gathered from there, and the tax is computed from that
 * situation. The sheet is made from a second gathering of the same client and year, so it must
 * come after the computation, and it also shows rows that a test added or removed in between. The
 * year and the client number are shared state of the fixture, so a test that needs another year
 * sets it before it computes.
 */
#include "computation/tax_sheet.h"
#include "computation/tax_situation.h"
#include "tests/support/client_fixture.h"

// Situations in which the law looks at the couple, the employment or the source, and not at the row. Amounts of 2004.

namespace {

using TableRow = std::pair<QString, Row>;

// Lays the columns of the second row over a copy of the first. Columns that both have take the
// later value, the others stay, so shared constants such as the couple can be varied without being
// changed. When calls are nested, the outermost one wins.
TableRow With(TableRow entry, const Row& more) {
  for (const Column& column : more.TheColumns()->All()) entry.second.Set(column.name, more.Get(column.name));
  return entry;
}
// Ownership of a row is the column SELF alone, so the same helper makes a wage, a trade or a loss
// the spouse's. Rows without it count as the client's own in these tests.
TableRow Spouses(const TableRow& entry) { return With(entry, {{"SELF", "Spouse"}}); }

const TableRow kCouple{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}}};

// The employer's name is what ties a wage to the contributions of its pension scheme, so Pay and
// Contribution share the default "Mill". A second employment needs a name of its own to get a
// limit of its own.
TableRow Pay(double gross, const char* employer = "Mill") {
  return {"P_SALPEN",
          {{"CATEG", "Employment - Subject to PAYE tax"},
           {"EMPLOY", employer},
           {"PRSI", "A1"},
           {"PENSION", "Y"},
           {"GROSS", gross}}};
}
TableRow Paid(const char* category, double gross) { return {"P_SALPEN", {{"CATEG", category}, {"GROSS", gross}}}; }
TableRow Trade(double profit) { return {"TRADE", {{"ADJ_PROFIT", profit}}}; }
TableRow Rent(double income) { return {"PROPERTY", {{"INCOME", income}}}; }
// The bank has kept back a fifth: a deposit of 5,000 gross comes with 1,000 of tax already
// deducted.
TableRow Deposit(double gross) { return {"P_ITI_IN", {{"GROSS", gross}, {"TAX_DEDUC", gross / 5}}}; }
TableRow CrossBorder(double pay) { return {"P_EMPLOY", {{"E_TYPE", "E"}, {"CBR", true}, {"TB_REL", pay}}}; }
TableRow Contribution(double premium, const char* employer = "Mill") {
  return {"SSUP_ANN", {{"EMPLOY", employer}, {"PREM_PAID", premium}}};
}

// Looks for the first item whose name begins with the text and gives 0 when there is none. An
// expected 0 therefore covers both an item that is absent and one without an amount, and a longer
// start is needed where two names begin alike.
double Item(const TaxItems& items, const QString& start) {
  const auto found = std::ranges::find_if(items, [&](const TaxItem& item) { return item.name.startsWith(start); });
  return found == items.end() ? 0 : found->Total();
}

struct TaxRulesTest : ClientFixture {
  /// The tax of a new client with these rows.
  TaxComputation Compute(const std::vector<TableRow>& rows) {
    // A fresh number for every computation keeps the rows of one case out of the next, which lets
    // a loop run many cases against one database. The year must be set before this point, as the
    // rows are stored under it.
    refNo = QString("C%1").arg(++clients);
    database.AddClient(refNo, taxYear, rows);
    return ComputeTax(GatherTaxSituation(TheClientYear()));
  }
  /// The last client's sheet, a line for each of its lines.
  QString Sheet() {
    // Gathers anew instead of keeping the result of Compute, so that edits made to the stored
    // client after the computation show up in the sheet.
    const TaxSituation situation = GatherTaxSituation(TheClientYear());
    QString text;
    // Caption and figures are joined with bars, so a test can ask for a figure in a certain
    // column: "15,000.00||" is a figure in the first column with the two after it empty.
    for (const FigureLine& line : MakeTaxSheet(TheClientYear(), situation, ComputeTax(situation), false).lines)
      text += line.caption + '|' + line.figures.join('|') + '\n';
    return text;
  }
  // Starts at 0 in every test, because the framework makes a new fixture object for each.
  int clients = 0;
};

}  // namespace

TEST_F(TaxRulesTest, OnesLossGoesAgainstTheOthersIncome) {
  const TableRow loss = With(Trade(0), {{"CY_LOSS307", 15000}, {"TOT_LOSS2", 15000}});
  // The loss comes off the partner's pay: 60,000 - 15,000 = 45,000.
  EXPECT_EQ(Compute({kCouple, Pay(60000), Spouses(loss)}).totalIncome.self, 45000);
  EXPECT_TRUE(Sheet().contains("against the other's income|15,000.00||"));
  // One's own income goes first: the rent takes 1,000 of the loss, and the remaining 14,000 lower
  // the spouse's 60,000 to 46,000.
  EXPECT_EQ(Compute({kCouple, Spouses(Pay(60000)), loss, Rent(1000)}).totalIncome.spouse, 46000);
  // A loss greater than all income stops at 0 and doesn't make the total negative.
  EXPECT_EQ(Compute({kCouple, Pay(9000), Spouses(loss)}).totalIncome.Total(), 0);
  EXPECT_EQ(Compute({With(kCouple, {{"TYPE_ASS", "Single"}}), Pay(60000), Spouses(loss)}).taxable, 60000);
  // 2% of the trader's own 30,000 is 600. The spouse's loss lowers the income for the tax, but not
  // this levy.
  EXPECT_EQ(Item(Compute({kCouple, Trade(30000), Spouses(loss)}).levies, "Health"), 600) << "levies are each one's own";
}

TEST_F(TaxRulesTest, ALossThatNoIncomeTookGoesOn) {
  const TableRow loss = With(Trade(0), {{"CY_LOSS307", 15000}, {"TOT_LOSS2", 15000}});
  const TableRow ceased = With(loss, {{"CESS", true}});
  // The unused loss is what remains after the income of everyone who is assessed together: two
  // losses of 15,000 against 6,000 and 1,000 leave 23,000. Assessed as single, only the client's
  // own 15,000 counts. The note names only what can go on to a later year, so a ceased trade alone
  // gives no note. Beside a continuing one, 20,000 are unused, of which the note names the half
  // that belongs to the trade that goes on.
  const struct {
    std::vector<TableRow> rows;
    double unused;
    const char* says;
  } cases[] = {
      {{loss}, 15000, "15,000.00"},
      {{loss, Pay(15000)}, 0, ""},
      {{kCouple, loss, Spouses(loss), Pay(6000), Spouses(Rent(1000))}, 23000, "23,000.00"},
      {{With(kCouple, {{"TYPE_ASS", "Single"}}), loss, Spouses(loss), Spouses(Pay(60000))}, 15000, "15,000.00"},
      {{loss, ceased, Pay(10000)}, 20000, "10,000.00"},
      {{ceased}, 15000, ""},
  };
  for (const auto& one : cases) {
    const TaxComputation tax = Compute(one.rows);
    EXPECT_EQ(tax.unusedLosses, one.unused);
    const QString note = tax.notes.filter("found no income").join("");
    // The amount is the fifth word of the note, so its wording is part of what is checked. Without
    // a matching note the text is empty. The conversion to a standard string makes the comparison
    // go by content and not by pointer.
    EXPECT_EQ(note.section(' ', 4, 4).toStdString(), one.says) << note.toStdString();
  }
}

// Each income is compared with 60,000 of pay in it, which shows whether a loss stayed within its
// own source. With rents of 2,000 and allowances of 1,500, a loss of 2,000 finds only 500 to take,
// and the pay stays whole. Only the part marked as set against other income, such as the 700 in
// EXOTH, gets through to the pay and leaves 59,300.
TEST_F(TaxRulesTest, LossesGoOnlyAgainstWhatAllowancesLeaveOfTheirOwnIncome) {
  const auto claims = [](const Row& summary) { return TableRow{"C5CAPALL", summary}; };
  // Two trades with different names, for the question whether a claim may cross from one to the
  // other. An older loss of the taxi takes its 5,000 and stops, which leaves 80,000 with the pay.
  // Once both rows carry one name, in whatever case it is typed, they are one trade, and 10,000
  // come off 25,000.
  const TableRow taxi = With(Trade(5000), {{"COMP_NAM", "Taxi"}}), shop = With(Trade(20000), {{"COMP_NAM", "Shop"}});
  // A negative deal lowers the interest marked LOAN_ST, 5,000 - 3,000 = 2,000, but no ordinary
  // deposit and nothing of the other spouse. Two such deals lose 6,000 and still take no more than
  // the 5,000.
  const TableRow deal{"P_PRO_IN", {{"GROSS", -3000}}}, stock = With(Deposit(5000), {{"LOAN_ST", true}});
  // Claims are also capped by the losses there are: 9,000 claimed with 1,000 available lowers
  // 20,000 to 19,000. The same cap holds for several claims on a loss of the year together, where
  // 800 and 500 against 1,000 take 1,000. A loss of the year under CY_LOSS309 may go to another
  // trade, while the older 3,000 beside it may not, hence 70,000.
  const std::tuple<const char*, std::vector<TableRow>, double> cases[] = {
      {"within the rents", {Rent(2000), claims({{"LOSS", 500}})}, 61500},
      {"of the year", {Rent(-5000), claims({{"LOSS", 5000}})}, 60000},
      {"after allowances", {Rent(2000), claims({{"EXUSE", 1500}, {"CAPALL", 1500}, {"LOSS", 2000}})}, 60000},
      {"allowances against pay stay", {Rent(2000), claims({{"EXOTH", 700}, {"CAPALL", 700}, {"LOSS", 2000}})}, 59300},
      {"allowances that are gone", {Rent(2000), claims({{"EXCAP", 0}, {"EXUSE", 2000}, {"CAPALL", 2000}})}, 62000},
      {"that were transferred",
       {Rent(2000), claims({{"LFWD", 900}, {"TOTL", 0}, {"TTSP", 400}, {"LOSS", 2000}})},
       61500},
      {"not the other's rents", {kCouple, Rent(2000), claims({{"LOSSSP", 500}})}, 62000},
      {"a trade's", {With(Trade(10000), {{"C_Y_CLAIM", 6000}, {"CYCLAIM309", 10000}, {"TOT_LOSS2", 300}})}, 59700},
      {"another trade's", {With(taxi, {{"CYCLAIM309", 10000}}), shop}, 80000},
      {"in two periods of one trade", {With(taxi, {{"CYCLAIM309", 10000}}), With(shop, {{"COMP_NAM", "Taxi"}})}, 75000},
      {"typed in capitals once", {With(taxi, {{"CYCLAIM309", 10000}}), With(shop, {{"COMP_NAM", "TAXI"}})}, 75000},
      {"another trade's of the year", {With(taxi, {{"CY_LOSS309", 10000}, {"CYCLAIM309", 10000}}), shop}, 75000},
      {"the same beside older ones",
       {With(taxi, {{"ADJ_PROFIT", 0}, {"LOSSES_309", 3000}, {"CY_LOSS309", 10000}, {"CYCLAIM309", 10000}}), shop},
       70000},
      {"no more than there are", {With(Trade(20000), {{"LOSSES_309", 1000}, {"CYCLAIM309", 9000}})}, 79000},
      {"of the year, with other claims",
       {With(Trade(20000), {{"CY_LOSS307", 1000}, {"TOT_LOSS2", 800}, {"CYCLAIM307", 500}})},
       79000},
      {"under Case IV", {deal, stock}, 62000},
      {"under Case IV above the interest", {deal, deal, stock}, 60000},
      {"under Case IV, beside deposits", {deal, Deposit(5000)}, 65000},
      {"under Case IV, of the other", {kCouple, Spouses(deal), stock}, 65000},
  };
  // The case is taken by value, since the pay is appended to its rows and the table is constant.
  for (auto [what, rows, income] : cases) {
    rows.push_back(Pay(60000));
    EXPECT_EQ(Compute(rows).totalIncome.Total(), income) << what;
  }
}

TEST_F(TaxRulesTest, TheTaxKeptBackFromMaintenanceIsCredited) {
  taxYear = "00/01";
  // The same maintenance is entered once as received in full and once after tax: 7,800 is 10,000
  // less 22%. Both must give an income of 40,000, and the 2,200 kept back are then credited to the
  // one who received the net amount.
  const TaxComputation gross = Compute({Trade(30000), {"MAR_STAT", {{"MAN_REC", 10000}, {"REC_MAINT", "Y"}}}});
  const TaxComputation net =
      Compute({Trade(30000), {"MAR_STAT", {{"MAN_REC", 7800}, {"REC_MAINT", "N"}, {"MAINT1", "Y"}}}});
  EXPECT_EQ(net.totalIncome.Total(), 40000);
  EXPECT_NEAR(gross.netTax - net.netTax, 2200, 0.005);
}

TEST_F(TaxRulesTest, MaintenancePaidIsNetUnlessItIsTickedAsGross) {
  // Net payments are grossed up at 20%: 8,000 / 0.8 = 10,000, and the 2,000 kept back appear among
  // the levies, since the payer owes them. An empty tick is treated like "N". The first pair is
  // written out because the type of the whole list is taken from it.
  for (const auto& [tick, gross] : {std::pair("Y", 8000), {"N", 10000}, {"", 10000}}) {
    // Called only to create the client; its result is from before the tick is changed, so the tax
    // is computed again below.
    Compute({Pay(60000), {"MAR_STAT", {{"MAN_PAID", 8000}}}});
    const OrvoQueryPtr status = TheClientYear().OpenLive("MAR_STAT");  // a new row never has an empty tick
    status->Edit();
    status->Set("MAINT1", tick);
    status->Post();
    const TaxComputation tax = ComputeTax(GatherTaxSituation(TheClientYear()));
    EXPECT_EQ(Item(tax.reliefs, "Maintenance"), gross) << tick;
    EXPECT_EQ(Item(tax.levies, "Tax deducted"), gross - 8000) << tick;
  }
}

TEST_F(TaxRulesTest, ABalancingChargeCountsOnce) {
  // The same charge stands in three columns, as a charge and as negative allowances. The profit
  // rises to 30,500 and not by 500 for each of them.
  EXPECT_EQ(Compute({With(Trade(30000), {{"BAL_CHG", 500}, {"TOT_CAP", -500}, {"C_Y_CLAIM", -500}})}).taxable, 30500);
}

TEST_F(TaxRulesTest, PensionContributionsAreLimitedByEmployment) {
  const auto relief = [&](const std::vector<TableRow>& rows) { return Item(Compute(rows).deductions, "Pension"); };
  // Both contributions to one scheme share one limit: 15% of 40,000 is 6,000, although 10,000 were
  // paid.
  EXPECT_EQ(relief({Pay(40000), Contribution(5000), Contribution(5000)}), 6000) << "15% under 30";
  // The limit of one job can't be used by another. "Mill" could take 6,000 but gets 1,000, and
  // "Shop" stops at 15% of 10,000, so the relief is 1,000 + 1,500. The next line expects the same
  // between spouses.
  EXPECT_EQ(relief({Pay(40000), Pay(10000, "Shop"), Contribution(1000), Contribution(5000, "Shop")}), 2500);
  EXPECT_EQ(relief({kCouple, Pay(40000), Spouses(Pay(10000)), Contribution(1000), Spouses(Contribution(5000))}), 2500);
  // 15% of 254,000 is 38,100; the pay above that ceiling adds nothing.
  EXPECT_EQ(relief({Pay(400000), Contribution(60000)}), 38100) << "earnings count up to 254,000";
  // The migrant's 3,000 in AMTREL2 are added to the 2,000 of premium and fall under the same
  // limit: 5,000 fit into 6,000, but at a pay of 20,000 only 3,000 are allowed.
  const TableRow migrant = With(Contribution(2000), {{"MIGRANT", true}, {"AMTREL2", 3000}});
  EXPECT_EQ(relief({Pay(40000), migrant}), 5000);
  EXPECT_EQ(relief({Pay(20000), migrant}), 3000);

  // The row holds both a scheme premium and a PRSA. Of the limit of 6,000 the scheme uses 5,000
  // first, so the PRSA gets 1,000 of its 4,000.
  const TableRow prsa = With(Contribution(5000), {{"TOTAMT", 4000}});
  EXPECT_EQ(Compute({Pay(40000), prsa}).pensionSelf.prsa, 1000) << "a PRSA takes what the scheme has left";
  // Pay and trade share one ceiling of earnings: 38,100 less the 30,000 granted to the scheme
  // leaves 8,100 for the annuity, however large the trade is.
  const TaxComputation both =
      Compute({Pay(200000), Contribution(30000), Trade(200000), {"P_RETIR", {{"PREM_PAID", 30000}}}});
  EXPECT_EQ(both.pensionSelf.annuity, 8100);
}

TEST_F(TaxRulesTest, CrossBorderPayCountsForExemptionAndBand) {
  const TaxComputation single = Compute({CrossBorder(40000), Rent(4000)});
  EXPECT_FALSE(single.exempt);
  // The tax is worked out on all 44,000, with 28,000 at 20%, the rest at 42% and the credit of
  // 1,520 taken off. Only the share of the rent, 4,000 of 44,000 or one eleventh, is then charged.
  // Without the foreign pay the rent alone would be judged as a small income.
  EXPECT_NEAR(single.incomeTax, (5600 + 16000 * 0.42 - 1520) / 11, 0.01);
  // The spouse's cross-border pay widens the couple's standard band like other income: 37,000 +
  // 15,000.
  EXPECT_EQ(Compute({kCouple, Pay(50000), Spouses(CrossBorder(15000))}).bands[0].income, 52000);
}

TEST_F(TaxRulesTest, LendersRelieveInterestOnlyFrom2002) {
  const TableRow mortgage{"P_BRIDGE", {{"TYPE", "O"}, {"TRS_GRANT", "Y"}, {"FIRST", "Y"}, {"INT_PAID", 1000}}};
  // A fifth of 1,000 is credited in 2001. From 2002 the lender gives the relief, and a credit here
  // would give it twice.
  for (const auto& [year, credit] : {std::pair("2001", 200), {"2002", 0}}) {
    taxYear = year;
    EXPECT_EQ(Item(Compute({Pay(30000), mortgage}).credits, "Interest on home loans"), credit) << year;
  }
}

TEST_F(TaxRulesTest, HomeLoanInterestLowersTheIncomeThatIsExempt) {
  taxYear = "99/00";
  const TableRow child{"P_CHILDR", {{"KID_AGE", 5}}}, farm = Trade(13000);
  const TableRow family = With(kCouple, {{"EXEMPTION", true}});
  const TableRow mortgage{"P_BRIDGE", {{"TYPE", "O"}, {"INT_PAID", 3000}}};
  const TaxComputation tax = Compute({family, child, child, child, farm, mortgage});
  // Of the interest 80% less 200 counts, which is 2,200 and brings the income to 10,800. The tax
  // is then 40% of what exceeds the family's limit of 9,750, which makes 420.
  EXPECT_EQ(tax.exemptionIncome, 13000 - (0.8 * 3000 - 200));
  EXPECT_EQ(tax.incomeTax, 0.4 * (10800 - 9750));
}

// Up to 2004 it is relieved from the benefits in kind, where it is entered too.
TEST_F(TaxRulesTest, AnEmployersHomeLoanIsRelievedOnce) {
  const TableRow loan{"P_BRIDGE", {{"TYPE", "O"}, {"PRELOAN", "Y"}, {"INT_PAID", 1000}}};
  // The pair of years marks the switch: nothing is credited in 2004, and a fifth of 1,000 in 2005.
  for (const auto& [year, credit] : {std::pair("2004", 0), {"2005", 200}}) {
    taxYear = year;
    EXPECT_EQ(Item(Compute({Pay(30000), loan}).credits, "Interest on home loans"), credit) << year;
  }
}

// Every case gets 60,000 of pay, so that the credit or relief has income and tax to work on. The
// amounts follow the rate of the year: rent of 1,000 gives 240 in 99/00, interest of 900 gives 198
// in 00/01, and insurance of 1,400 gives 280 in 2001.
TEST_F(TaxRulesTest, ReliefsAndCreditsAsTheirWindowsMeanThem) {
  const auto status = [](const Row& row) { return TableRow{"MAR_STAT", row}; };
  // Mortgages that aren't the first share a limit, and a bridging loan stands beside it. In 00/01
  // loans of 4,000 and 2,000 count as 2,500, which at 22% is 550. With 1,000, 2,000 and a bridging
  // loan of 500 it is 2,500 + 500, or 660.
  const auto mortgage = [](const char* isFirst, double interest) {
    return TableRow{"P_BRIDGE", {{"TYPE", "O"}, {"FIRST", isFirst}, {"INT_PAID", interest}}};
  };
  const TableRow joint = With(mortgage("N", 900), {{"JOINT", "Y"}}),
                 bridging = With(mortgage("N", 500), {{"TYPE", "B"}});
  const TableRow home{
      "PROPERTY", {{"TYPE_A", "Residential"}, {"TYPE", "Town Renewal"}, {"INVESTOR", "Owner"}, {"INCENTIV", 10000}}};
  // The relief is due once for each person and not for each job: 3,810 for two assisted jobs of
  // one person, twice that for two parents, with the 1,270 for their one child added a single
  // time.
  const TableRow assisted = With(Pay(20000), {{"RJA", "Y"}, {"RJA_YEAR", 1}}), child{"P_CHILDR", {{"KID_AGE", 5}}};
  const TableRow relative{"P_DREL_M", {}}, farAway = With(kCouple, {{"DEPPERSON", 2}});
  // From 2005 the choice in the relative's own row decides, and a row without it gives nothing. In
  // 2004 the same row gives no credit when the personal details name no relative living near.
  const auto claimedFor = [&](const char* whom) { return With(relative, {{"CLAIMFOR", whom}}); };
  // The client is young and the spouse older. Which of them pays the rent, marked by SPPAY,
  // decides whether the credit is due.
  const TableRow tenants =
      With(kCouple, {{"CL_DOB", QDate(1960, 1, 1)}, {"SP_DOB", QDate(1940, 1, 1)}, {"RENT_ALLOW", 1000}});
  // The limit changed with the years. In 2003 two amounts of 20,000 of one person are cut to
  // 31,750, and the spouse's 20,000 come on top, which makes 51,750. In 99/00 each employment has
  // its own limit, so both count in full.
  const TableRow abroad{"FE_DED", {{"FED", 20000}}};
  // In 2001 both premiums count, 20% of 1,400. From 2002 only the employer's 900 are left for a
  // credit here, as the insurer has already relieved the other.
  const TableRow insured{"PMEDICAL", {{"PREM_PAID", 500}, {"EMP_PREM", 900}}};
  // Pointers to members let each case say in which list of the result its item is to be found, so
  // one loop serves deductions, reliefs and credits.
  const auto deduction = &TaxComputation::deductions, relief = &TaxComputation::reliefs,
             credit = &TaxComputation::credits;
  const struct {
    const char *name, *year;
    std::vector<TableRow> rows;
    TaxItems TaxComputation::*items;
    const char* item;
    double amount;
  } cases[] = {
      {"one's own home",
       "2004",
       {home, {"TRADE", {{"RESURBO", 500}, {"RESURBI", 70}}}},
       relief,
       "Owner-occupier",
       10500},
      {"before the return asks for it", "2003", {home}, relief, "Owner-occupier", 0},
      {"two assisted jobs", "2004", {assisted, assisted}, relief, "Revenue job", 3810},
      {"two assisted parents",
       "2004",
       {kCouple, child, assisted, Spouses(assisted)},
       relief,
       "Revenue job",
       7620 + 1270},
      {"a single person's joint account", "00/01", {joint, Spouses(joint)}, credit, "Interest", 198},
      {"a second mortgage", "00/01", {mortgage("Y", 4000), mortgage("N", 2000)}, credit, "Interest", 550},
      {"and a bridging loan", "00/01", {mortgage("Y", 1000), mortgage("N", 2000), bridging}, credit, "Interest", 660},
      {"a young tenant", "99/00", {tenants}, credit, "Rent", 240},
      {"an old one has an allowance", "99/00", {With(tenants, {{"SPPAY", true}})}, credit, "Rent", 0},
      {"a relative nearby", "2005", {farAway, claimedFor("DepRel")}, credit, "Home carer", 770},
      {"none of the above", "2005", {kCouple, claimedFor("None")}, credit, "Home carer", 0},
      {"not said", "2005", {farAway, relative}, credit, "Home carer", 0},
      {"the personal details decide", "2004", {farAway, claimedFor("DepRel")}, credit, "Home carer", 0},
      {"last year's", "2002", {With(kCouple, {{"HCARE", 3810}}), child}, credit, "Home carer", 770},
      {"foreign earnings", "2003", {abroad}, deduction, "Foreign earnings", 20000},
      {"of two employments", "2003", {abroad, abroad, Spouses(abroad), kCouple}, deduction, "Foreign earnings", 51750},
      {"each with its limit", "99/00", {abroad, abroad}, deduction, "Foreign earnings", 40000},
      {"no longer", "2004", {abroad}, deduction, "Foreign earnings", 0},
      {"medical insurance", "2001", {insured}, credit, "Medical insurance", 280},
      {"relieved by the insurer", "2002", {insured}, credit, "Medical insurance", 180},
      {"65 on the last day", "2005", {status({{"CL_DOB", QDate(1940, 12, 31)}})}, credit, "Age", 205},
      {"a day too young", "2005", {status({{"CL_DOB", QDate(1941, 1, 1)}})}, credit, "Age", 0},
  };
  for (const auto& c : cases) {
    taxYear = c.year;
    std::vector<TableRow> rows = c.rows;
    rows.push_back(Pay(60000));
    EXPECT_EQ(Item(Compute(rows).*c.items, c.item), c.amount) << c.name;
  }
}

TEST_F(TaxRulesTest, AssessedAloneNothingOfTheSpousesCounts) {
  // Compares the couple with and without the row, so the personal credits cancel out and only what
  // the row adds remains.
  const auto credits = [&](const char* assessment, const TableRow& entry) {
    const TableRow couple = With(kCouple, {{"TYPE_ASS", assessment}});
    return SumOf(Compute({couple, entry}).credits).Total() - SumOf(Compute({couple}).credits).Total();
  };
  // Expenses give a fifth of their amount, while an allowance of the type "Credit" is already a
  // credit and counts in full with 300. Each must vanish when the couple is assessed as single,
  // because the rows are the spouse's.
  const std::pair<TableRow, double> cases[] = {
      {{"COLLEG", {{"FEE_AMOUNT", 3000}}}, 600},
      {{"P_PRE_LO", {{"MOR_RELF", 2000}}}, 400},
      {{"P_BRIDGE", {{"TYPE", "B"}, {"INT_PAID", 500}}}, 100},
      {{"PMEDICAL", {{"EMP_PREM", 1000}}}, 200},
      {{"TRADEU", {{"ENDEDCURR", 200}}}, 40},
      {{"SCHOOLS", {{"AMOUNT", 400}}}, 80},
      {{"ALLOWANC", {{"DESC", "Other"}, {"TYPE", "Credit"}, {"AMOUNT", 300}}}, 300},
  };
  for (const auto& [entry, credit] : cases) {
    EXPECT_EQ(credits("Joint", Spouses(entry)), credit) << qPrintable(entry.first);
    EXPECT_EQ(credits("Single", Spouses(entry)), 0) << qPrintable(entry.first);
  }
  // A policy held jointly is shared: half of the 200 is left to the one who is assessed alone. The
  // credit of 1,600 for two blind persons below is halved in the same way.
  EXPECT_EQ(credits("Single", {"PMEDICAL", {{"SELF", "Joint"}, {"EMP_PREM", 1000}}}), 100);
  const TableRow blind{"MAR_STAT", {{"PMED_CERT", "Y"}, {"SMED_CERT", "Y"}, {"BLIND_CRED", 1600}}};
  EXPECT_EQ(credits("Joint", blind), 1600);
  EXPECT_EQ(credits("Single", blind), 800);
}

TEST_F(TaxRulesTest, EarningsWithoutAPensionSchemeCarryAnAnnuity) {
  // Offers the same income once an annuity and once a PRSA, each of 10,000 and above the limit, so
  // 15% of 60,000 = 9,000 shows that the income counts as earnings and 0 that it doesn't. The two
  // computations may run in either order, as each has its own client.
  const auto reliefs = [&](const TableRow& income) {
    const TableRow annuity{"P_RETIR", {{"PREM_PAID", 10000}}}, prsa{"PRSA", {{"TOTAMT", 10000}}};
    return std::pair(Compute({income, annuity}).pensionSelf.Granted(), Compute({income, prsa}).pensionSelf.Granted());
  };
  // Earnings outside a scheme carry both kinds of contract, those inside one only the PRSA, and a
  // pension neither.
  const std::pair both(9000.0, 9000.0), onlyPrsa(0.0, 9000.0), neither(0.0, 0.0);
  for (const char* table : {"P_TRADE", "P_OC_TRA"}) EXPECT_EQ(reliefs({table, {{"TAXABLE", 60000}}}), both) << table;
  for (const char* table : {"P_EMPLOY", "P_OC_EMP"})
    EXPECT_EQ(reliefs({table, {{"E_TYPE", "P"}, {"GROSS_INC", 60000}}}), neither) << table;
  for (const TableRow& earned : {TableRow{"P_EMPLOY", {{"GROSS_INC", 60000}}}, CrossBorder(60000),
                                 TableRow{"P_OC_EMP", {{"GROSS_INC", 60000}}}, TableRow{"P_CAR", {{"BIK", 60000}}}}) {
    EXPECT_EQ(reliefs(earned), both) << qPrintable(earned.first);
    EXPECT_EQ(reliefs(With(earned, {{"PENSION", "Y"}})), onlyPrsa) << qPrintable(earned.first);
  }
}

TEST_F(TaxRulesTest, RoyaltiesOfOwnPatentsAreExempt) {
  const auto royalty = [](const char* isOwn, double amount) {
    return TableRow{"P_INDUC", {{"OWN_PAT", isOwn}, {"AMOUNT", amount}}};
  };
  // Only the 700 from a patent that isn't one's own are left. The separate calculation of the
  // total income below must leave out the exempt 9,000 as well, or the two would disagree about
  // the same client.
  EXPECT_EQ(Compute({royalty("Y", 9000), royalty("N", 700)}).totalIncome.self, 700);
  EXPECT_EQ(CalcTotalIncome(TheClientYear(), LoadMenuRec(TheClientYear())), 700);
}

TEST_F(TaxRulesTest, DepositTaxIsRepaidWhenEitherIsOldOrIncapacitated) {
  // The deposit is the only income and 200 were kept back from it, so -200 means that all of it is
  // repaid and 0 that nothing is. Age or incapacity of the spouse suffices, but only under joint
  // assessment.
  const auto netTax = [&](const Row& status) { return Compute({With(kCouple, status), Deposit(1000)}).netTax; };
  EXPECT_EQ(netTax({{"SP_DOB", QDate(1970, 1, 1)}}), 0);
  EXPECT_EQ(netTax({{"SP_DOB", QDate(1930, 1, 1)}}), -200);
  EXPECT_EQ(netTax({{"SP_INC", true}}), -200);
  EXPECT_EQ(netTax({{"SP_INC", true}, {"TYPE_ASS", "Single"}}), 0);
}

TEST_F(TaxRulesTest, DepositInterestRaisesTheExemptionLimit) {
  taxYear = "2005";  // the limit is 33,000
  const TableRow old = With(kCouple, {{"CL_DOB", QDate(1930, 5, 1)}, {"SP_DOB", QDate(1930, 5, 1)}});
  const TableRow strict = With(old, {{"EXCL_MARG", true}});
  const auto pension = [](double gross) { return Paid("Other Pension (Subject to PAYE Tax)", gross); };
  const TableRow ofSpouse = Spouses(Deposit(4000)), joint = With(Deposit(4000), {{"SELF", "Joint"}});
  const TableRow eu = With(Deposit(4000), {{"EU_IRL", "E"}}), special = With(Deposit(4000), {{"SPEC_SAV", true}});
  // With the pension of 30,000 and the interest, 36,000 would bear 1,200, less 800 and 300 of
  // foreign tax, which still leaves 100 to pay. Taxed apart, the 32,000 are below the limit and
  // nothing is due.
  const TableRow dividend{"P_OC_OTH", {{"GROSS_INC", 2000}, {"FTAX", 300}}};
  // Here 35,100 bear 840, and after 100 of foreign tax and the bank's 800 there are 60 to repay,
  // so the whole income is taken together. The comparison must therefore use the tax after foreign
  // credits.
  const TableRow dividends{"P_OC_OTH", {{"GROSS_INC", 15100}, {"FTAX", 100}}};
  const char *apart = "limit 33,000.00, deposit interest taxed apart", *whole = "not far above the exemption limit";
  // Two ways are compared: all income under the marginal relief, with the bank's tax credited, or
  // the deposit left out with its tax final. For a pension of 32,000 and interest of 4,000 the
  // first would cost 1,200 - 800 = 400 and the second nothing, so the interest is taxed apart. For
  // 30,000 the first repays 400 and wins. The relief reaches up to twice the limit, 66,000, which
  // a pension of that size keeps only without its interest.
  const struct {
    const char* what;
    std::vector<TableRow> rows;
    double left;  // to be paid beside the bank's tax
    const char* says;
  } cases[] = {
      {"a pension above the limit", {old, pension(36000), ofSpouse}, 1200, apart},
      {"the interest alone is above it", {old, pension(32000), joint}, 0, apart},
      {"which is no marginal relief", {strict, pension(32000), ofSpouse}, 0, apart},
      {"a part is repaid", {old, pension(30000), ofSpouse}, 400 - 800, whole},
      {"all is repaid", {old, pension(28000), ofSpouse}, -800, "Exempt: income is not above 33,000.00"},
      {"interest from the EU", {old, pension(34000), eu}, 2000 - 800, whole},
      {"special savings", {old, pension(34000), special}, 400, whole},
      {"foreign tax isn't credited against the bank's", {old, pension(30000), ofSpouse, dividend}, 0, apart},
      {"what that leaves to pay decides", {old, pension(16000), ofSpouse, dividends}, 840 - 100 - 800, whole},
      {"up to twice the limit", {old, pension(66000), ofSpouse}, 0.4 * 33000, apart},
  };
  for (const auto& c : cases) {
    EXPECT_NEAR(Compute(c.rows).netTax, c.left, 0.005) << c.what;
    EXPECT_TRUE(Sheet().contains(c.says)) << c.what << Sheet().toStdString();
  }
}

TEST_F(TaxRulesTest, PremiumsChargesAndGiftsLowerTheIncomeOfTheExemption) {
  const TableRow old{"MAR_STAT", {{"CL_DOB", QDate(1930, 5, 1)}}}, couple = With(kCouple, old.second);
  const TableRow annuity{"P_RETIR", {{"PREM_PAID", 6000}}}, gift{"GIFTS", {{"AMOUNT", 1000}}};
  const auto covenant = [](const char* relief) { return TableRow{"P_COVE", {{"RELIEF", relief}, {"AMOUNT", 1000}}}; };
  const TableRow pension = Paid("Other Pension (Subject to PAYE Tax)", 17500);
  // The tax is 40% of what exceeds the limit once the payments are off. A trade of 43,000 less
  // 6,000 of premiums is 4,000 above 33,000 and bears 1,600. A covenant limited to 5% of 17,500
  // takes off 875, leaves 16,625 and costs 50. Investments don't come off.
  const struct {
    const char *what, *year;
    std::vector<TableRow> rows;
    double incomeTax;
    const char* says;
  } cases[] = {
      {"premiums", "2005", {couple, Trade(43000), annuity}, 1600, "come off the income, which leaves 37,000.00."},
      {"gifts", "2005", {couple, Trade(34000), gift}, 0, "which leaves 33,000.00."},
      {"but the body claims it", "2005", {old, pension, gift}, 400, "limit of 16,500.00"},
      {"as it didn't before 2001", "00/01", {old, Paid("Other Pension (Subject to PAYE Tax)", 8500), gift}, 0, "7,500"},
      {"maintenance", "2005", {With(old, {{"MAN_PAID", 1000}, {"MAINT1", "Y"}}), pension}, 0, "leaves 16,500.00"},
      {"a covenant", "2005", {old, pension, covenant("FULL")}, 0, "leaves 16,500.00"},
      {"5% of income", "2005", {old, pension, covenant("FIVE")}, 50, "leaves 16,625.00"},
      {"another charge", "2005", {old, pension, {"P_OTH_OU", {{"GROSS", 1000}}}}, 0, "leaves 16,500.00"},
      {"interest", "2005", {old, pension, {"P_BRIDGE", {{"RELIEF", 1000}}}}, 0, "leaves 16,500.00"},
      {"no investment", "2005", {old, pension, {"P_EXPAND", {{"AMOUNT", 1000}}}}, 400, "limit of 16,500.00"},
  };
  for (const auto& c : cases) {
    taxYear = c.year;
    EXPECT_NEAR(Compute(c.rows).incomeTax, c.incomeTax, 0.005) << c.what;
    const QString sheet = Sheet();
    EXPECT_TRUE(sheet.contains(c.says)) << c.what << sheet.toStdString();
    // The expected tax serves as a flag: 40% of the 1,000 by which the pension exceeds its limit
    // is 400, which is what the cases bear where nothing comes off. A new case with 400 for
    // another reason would need a flag of its own.
    EXPECT_EQ(sheet.contains("For this limit"), c.incomeTax != 400) << c.what;
  }
}

TEST_F(TaxRulesTest, ClassSAndHealthContribution) {
  const auto director = [](double pay) { return With(Pay(pay), {{"PRSI", "S1"}}); };
  const TableRow pension = Paid("Other Pension (Subject to PAYE Tax)", 15000);
  const TableRow benefit = With(Paid("Social Welfare Pension", 8000), {{"SUBCATEG", "Disability Benefit"}});
  // Losses of earlier years lower the income but not the levies, so 40,000 still bear 1,200 and
  // 800. Only 9,000 of this year's loss bring the base down to 31,000, which gives 930 and 620.
  const TableRow oldLoss = With(Trade(40000), {{"LOSSES_309", 15000}, {"CYCLAIM309", 15000}});
  const TableRow oldRentalLoss{"C5CAPALL", {{"LFWD", 10000}, {"TOTL", 0}, {"LOSS", 10000}}};
  // Class S is 3% and the health contribution 2%, with a least PRSI of 253. Small profits of 2,000
  // beside a wage therefore cost 253. A director's pay has already borne class S, so 3% of 5,000,
  // or 150, is set against that minimum. Maintenance lowers the health contribution by its gross
  // amount, 2% of 19,000 - 10,000, but leaves PRSI at 3% of 19,000.
  const struct {
    const char* who;
    std::vector<TableRow> rows;
    double prsi, health;
  } cases[] = {
      {"landlord", {Rent(10000)}, 300, 0},
      {"pensioner with rents", {pension, Rent(10000)}, 0, 200},
      {"pensioner with a trade", {pension, Trade(10000)}, 300, 200},
      {"employee with a small trade", {Pay(30000), Trade(2000)}, 253, 40},
      {"director with small rents", {director(50000), Rent(2000)}, 60, 40},
      {"director with little pay", {director(5000), Rent(1000)}, 253 - 150, 0},
      {"benefit alone", {benefit}, 0, 0},
      {"benefit and a trade", {benefit, Trade(15000)}, 450, 0},
      {"trade with a loss of last year", {oldLoss}, 1200, 800},
      {"trade with one of this year", {oldLoss, With(Trade(0), {{"CY_LOSS307", 9000}, {"TOT_LOSS2", 9000}})}, 930, 620},
      {"trade with both beside each other",
       {With(Trade(40000), {{"LOSSES_309", 1000}, {"CY_LOSS309", 9000}, {"CYCLAIM309", 10000}})},
       930,
       620},
      {"landlord with a loss of last year", {Rent(30000), oldRentalLoss}, 900, 600},
      {"trade with maintenance paid net",
       {Trade(19000), {"MAR_STAT", {{"MAN_PAID", 8000}, {"MAINT1", "N"}}}},
       570,
       180},
  };
  for (const auto& c : cases) {
    const TaxItems levies = Compute(c.rows).levies;
    EXPECT_EQ(Item(levies, "PRSI"), c.prsi) << c.who;
    EXPECT_EQ(Item(levies, "Health"), c.health) << c.who;
  }
}

TEST_F(TaxRulesTest, TheSheetSaysWhyLeviesAreChargedOnMoreThanTheTotalIncome) {
  const TableRow loss = With(Trade(40000), {{"LOSSES_309", 15000}, {"CYCLAIM309", 15000}});
  const TableRow exempt = With(kCouple, {{"SECLAIMEXE", true}, {"SECLAIMLEV", true}});
  // The explanation is wanted only where an older loss makes the levies exceed what the total
  // income suggests. It is left out without such a loss, and for the couple whose row has
  // SECLAIMEXE and SECLAIMLEV set.
  const std::pair<std::vector<TableRow>, bool> cases[] = {
      {{loss}, true}, {{Trade(40000)}, false}, {{exempt, loss, Spouses(Trade(40000))}, false}};
  for (const auto& [rows, isSaid] : cases) {
    Compute(rows);
    EXPECT_EQ(Sheet().contains("Losses of earlier years lower neither PRSI nor"), isSaid);
  }
}

TEST_F(TaxRulesTest, ForeignTaxIsLimitedSourceBySource) {
  // 15,200 bear 1,520, a tenth. Of the 550 paid on the first source 50 are credited, a tenth of the 500 then taxed.
  const TaxComputation tax = Compute({Pay(4200),
                                      {"P_OC_OTH", {{"GROSS_INC", 1000}, {"FTAX", 550}}},
                                      {"P_OC_OTH", {{"GROSS_INC", 9000}}},
                                      {"P_OTHERI", {{"GROSS_INC", 1000}, {"TAX_DEDUC", 30}}}});
  // The 9,000 that bore no foreign tax don't lend their room to the first source, whose credit
  // stops at 50. The 30 of the last source are below its own tenth and count in full.
  EXPECT_EQ(Item(tax.taxPaid, "Foreign tax"), 50 + 30);
  // What can't be credited is deducted instead: 550 - 50 = 500, which brings the income to 14,700.
  EXPECT_EQ(Item(tax.deductions, "Foreign tax"), 500);
  EXPECT_EQ(tax.incomeTax, 14700 / 5 - 1520);
}

TEST_F(TaxRulesTest, ForeignTaxOnARentThatALossTookIsNotCredited) {
  taxYear = "2005";
  const auto tax = [&](double profit, double loss) {
    return Compute({Pay(60000),
                    {"P_OC_RI", {{"GROSSRENTR", profit}, {"INCOME", profit}, {"TAXABLE", profit}, {"FTAX", 2000}}},
                    {"P_RENTIN", {{"INTEREST", loss}}}});
  };
  EXPECT_EQ(Item(tax(10000, 0).taxPaid, "Foreign tax"), 2000);
  EXPECT_EQ(Item(tax(10000, 10000).taxPaid, "Foreign tax"), 0);
  // Once the loss has taken the whole rent, the row must change nothing compared with pay alone.
  // Crediting the foreign tax would otherwise lower the tax on the pay.
  EXPECT_EQ(tax(10000, 10000).netTax, Compute({Pay(60000)}).netTax);
}

TEST_F(TaxRulesTest, WhatARowAddsToTheTaxOnPayOf60000) {
  const auto abroad = [](const char* type, bool inEu, const Row& amounts) {
    return With({"P_OC_IN", {{"TYPE", type}, {"FROM_EU", inEu}, {"COUNTRY", "Malta"}}}, amounts);
  };
  const auto policy = [&](const Row& amounts) { return abroad("Foreign Life Policy", true, amounts); };
  // The smaller of the tax paid and the effective credit is set off in 2003: with 3,000 paid and a
  // credit of 1,500 it is 1,500, with 1,000 paid it is 1,000. Without an effective credit, and in
  // 2004, the tax paid counts in full.
  const auto dividend = [](double tax, double effective) {
    return TableRow{"P_OC_DIS", {{"GROSS", 10000}, {"FTAX", tax}, {"EFFTAXCRED", effective}}};
  };
  // The payer keeps back a fifth and owes it, while the relief is at 42%: for 2,000 that is 400 -
  // 840. Relief and tax both stop at 5% of the income, so 5,000 count as 3,000, or 600 - 1,260.
  const auto covenant = [](double amount) { return TableRow{"P_COVE", {{"RELIEF", "FIVE"}, {"AMOUNT", amount}}}; };
  const TableRow euInterest{"P_ITI_IN", {{"EU_IRL", "E"}, {"GROSS", 10000}}};
  // Maltese amounts are twice those in euro. Income bears the health contribution of 2% as well.
  const struct {
    const char *what, *year;
    TableRow row;
    double more;
  } cases[] = {
      {"relevant payment", "2001", policy({{"STERLING", 20000}}), 2000 + 200},
      {"the same before its rate", "00/01", policy({{"STERLING", 20000}}), 4400 + 200},
      {"gain of a policy", "2004", policy({{"ITAX", 1000}}), 115},
      {"other payment beside a relevant one", "2004", policy({{"STERLING", 2000}, {"FTAX", 1000}}), 220 + 115},
      {"personal portfolio", "2005", policy({{"NONREL43", 1200}, {"GAIN43", 800}}), 430},
      {"gains before their rates", "00/01", policy({{"FTAX", 1000}, {"ITAX", 1000}, {"GAIN43", 1000}}), 0},
      {"fund in the EU, once a policy", "2004", abroad("Offshore Fund", true, {{"ITAX", 1000}, {"GAIN43", 800}}), 115},
      {"fund outside the EU", "2004", abroad("Offshore Fund", false, {{"STERLING", 2000}, {"ITAX", 200}}), 440 - 200},
      {"exempt income of an artist", "2003", With(Trade(0), {{"ARTEX", 11600}}), 0},
      {"EU interest", "2004", euInterest, 4200 + 200},
      {"EU interest at the standard rate", "2005", euInterest, 2000 + 200},
      {"underpayment collected with the pay", "2004", {"MAR_STAT", {{"UNDERPAYSE", 500}}}, 500},
      {"UK tax on interest", "2004", {"P_GB_NI", {{"STERLING", 5000}, {"TAX", 1000}}}, 2100 + 100},
      {"tax above the effective credit", "2003", dividend(3000, 1500), 4400 - 1500},
      {"tax below it", "2003", dividend(1000, 1500), 4400 - 1000},
      {"no effective credit", "2003", dividend(2000, 0), 4400 - 2000},
      {"one that was carried on", "2004", dividend(2000, 1500), 4400 - 2000},
      {"loss under Case IV", "2004", {"P_PRO_IN", {{"GROSS", -10000}}}, 0},
      {"covenant, of which tax was kept back", "2004", covenant(2000), 400 - 840},
      {"the same above 5% of the income", "2004", covenant(5000), 600 - 1260},
  };
  const TableRow rate{"P_REST", {{"COUNTRY", "Malta"}, {"EXCHANGE", 2}}};
  for (const auto& c : cases) {
    taxYear = c.year;
    // The difference from a client with the pay alone isolates what the row adds. The exchange
    // rate stands in the first only, as it has no effect without foreign income.
    EXPECT_NEAR(Compute({Pay(60000), rate, c.row}).netTax - Compute({Pay(60000)}).netTax, c.more, 0.005) << c.what;
  }
  taxYear = "2004";
  const TableRow land = With(Trade(10000), {{"DLAND", true}, {"DLANDINC", 10000}});
  // Both incomes come to 10,000 in euro, and 37,000 + 10,000 is the band. Adding them as
  // special-rate income and again as the spouse's income would give 57,000.
  for (const TableRow& income : {policy({{"STERLING", 20000}}), land})
    EXPECT_EQ(Compute({kCouple, Pay(60000), rate, Spouses(income)}).bands[0].income, 47000)
        << "a spouse's income at the standard rate widens the band once: " << qPrintable(income.first);
  Compute({rate, policy({{"STERLING", 2000}, {"ITAX", 1000}})});
  EXPECT_TRUE(Sheet().contains("Case III: other countries|1,000.00")) << "a gain is no tax deducted here";
}

TEST_F(TaxRulesTest, OnlyTheApportionedProfitIsTaxed) {
  const TableRow half = With(Trade(80000), {{"APPORTION", true}, {"APP_PRO", true}, {"APP_AMT", 0.5}});
  EXPECT_EQ(Compute({half}).taxable, 80000) << "not before 2005";
  taxYear = "2005";
  // The profit of 40,000 fills a band of 29,400 at 20%, which is 5,880, and bears 42% on 10,600,
  // which is 4,452. The credit of 1,580 comes off, and PRSI of 3% and health contribution of 2%
  // are added.
  EXPECT_EQ(Compute({half}).netTax, 5880 + 4452 - 1580 + 1200 + 800);
  EXPECT_EQ(Compute({With(half, {{"APP_PRO", false}, {"APP_ACC", true}})}).taxable, 80000);
  // A balancing charge is apportioned with the profit: half of 90,000.
  EXPECT_EQ(Compute({With(half, {{"BAL_CHG", 10000}})}).taxable, 45000);
  // Allowances come off after the apportionment: 40,000 less 50,000 leaves nothing, and the pay of
  // 9,000 stays untouched. Taken off before it, they would leave half of 30,000 to be taxed. The
  // next line holds older losses to the same order.
  EXPECT_EQ(Compute({Pay(9000), With(half, {{"C_Y_CLAIM", 50000}, {"TOT_CAP", 50000}})}).taxable, 9000);
  EXPECT_EQ(Compute({Pay(9000), With(half, {{"CYCLAIM309", 50000}})}).taxable, 9000);
}

TEST_F(TaxRulesTest, Surcharge) {
  // An empty date stands for a critical date that isn't known. The critical date also tells an
  // online return, with its limit in November, from one on paper, due at the end of October.
  const auto sent = [](QDate critical, QDate date) {
    return TableRow{"STAT", {{"CODE", "0001"}, {"DAT2BRET", critical}, {"DAT_RET", date}}};
  };
  // The share decides from above 15%: 16 makes the director liable to the surcharge and 15
  // doesn't. The tax already taken from the pay isn't set off, so the surcharge is 10% of the full
  // 17,152.
  const auto director = [](const char* share) {
    return With(Pay(60000), {{"DIRECTOR", "Y"}, {"SHARE", share}, {"TAX", 17152}});
  };
  const auto begun = [](QDate date) { return With(Trade(60000), {{"COMM_DATE", date}}); };
  const auto online = [](QDate date) { return TableRow{"TAXADMIN", {{"DATE_ROS", date}}}; };
  const TableRow trade = Trade(60000), late{"TAXADMIN", {{"DATE_REV", QDate(2007, 3, 1)}}};
  // The trade bears 20,520 in 2004 and 20,152 in 2005.
  const struct {
    const char *what, *year;
    std::vector<TableRow> rows;
    double surcharge;
  } cases[] = {
      {"before the critical date", "2004", {trade, sent({2005, 11, 17}, {2005, 11, 10})}, 0},
      {"without one", "2004", {trade, sent({}, {2005, 11, 10})}, 1026},
      {"one that is too late", "2004", {trade, sent({2006, 1, 31}, {2005, 11, 18})}, 1026},
      {"one that is too early", "2004", {trade, sent({2005, 1, 31}, {2005, 10, 31})}, 0},
      {"online in time", "2005", {trade, online({2006, 11, 16})}, 0},
      {"online, two months after October", "2005", {trade, online({2007, 1, 10})}, 2015.2},
      {"a new business", "2005", {begun({2005, 5, 1}), late}, 0},
      {"which is late with the next return, too", "2005", {begun({2005, 5, 1}), online({2007, 11, 16})}, 1007.6},
      {"online by its date", "2005", {begun({2005, 12, 31}), online({2007, 11, 15})}, 0},
      {"by the next year's date, though the critical one is this year's",
       "2004",
       {begun({2004, 1, 1}), sent({2005, 11, 17}, {2006, 11, 16})},
       0},
      {"on paper", "2004", {begun({2004, 1, 1}), sent({2005, 10, 31}, {2006, 11, 16})}, 1026},
      {"an old business", "2005", {begun({2004, 12, 31}), late}, 2015.2},
      {"beside one abroad", "2005", {begun({2005, 5, 1}), {"P_TRADE", {{"TAXABLE", 0}}}, late}, 2015.2},
      {"beside the spouse's, which has no date",
       "2005",
       {kCouple, begun({2005, 5, 1}), Spouses(Trade(0)), late},
       1659.2},
      {"proprietary director", "2005", {director("16"), late}, 1715.2},
      {"another director", "2005", {director("15"), late}, 0},
      {"the spouse is one",
       "2005",
       {kCouple, With(Pay(10000), {{"TAX", 2000}}), Spouses(director("50")), late},
       1559.2},
      {"but is assessed alone", "2005", {director("0"), Spouses(director("50")), late}, 0},
  };
  for (const auto& c : cases) {
    taxYear = c.year;
    EXPECT_EQ(Compute(c.rows).surcharge, c.surcharge) << c.what;
  }
}

TEST_F(TaxRulesTest, PayAndPensionsAloneOweNeitherSurchargeNorPreliminaryTax) {
  taxYear = "2005";
  const TableRow late{"TAXADMIN", {{"DATE_REV", QDate(2007, 3, 1)}}};
  const TableRow apart = With(kCouple, {{"TYPE_ASS", "Single"}});
  const TableRow savings = With(Deposit(5000), {{"SPEC_SAV", true}});
  const TableRow gain{"P_OC_IN", {{"TYPE", "Foreign Life Policy"}, {"FROM_EU", true}, {"ITAX", 1000}}};
  // Within its limit the relief keeps a lodger's rent from making an employee self-assessed. Above
  // the limit, or when the relief is given up by NOTROOM, it counts as rent, even with an income
  // of 0.
  const TableRow room = With(Rent(5200), {{"TYPE", "Rent A Room Relief"}});
  const auto options = [](double gain) { return TableRow{"P_SHARES", {{"BIK_SHRS", gain}}}; };
  const auto woodlands = [](double loss) { return TableRow{"EXEMPT", {{"SOURCE", "Woodlands"}, {"LOSS", loss}}}; };
  // Whether someone is self-assessed is read off the surcharge: the return is late by the same
  // date in every case and no tax is entered as deducted, so a surcharge above 0 appears as soon
  // as the rule applies. The advice on preliminary tax must follow the same decision. Cents in the
  // first case give sums that binary numbers can't hold exactly, and such a remainder mustn't
  // count as other income.
  const struct {
    const char* who;
    std::vector<TableRow> rows;
    bool isSelfAssessed;
  } cases[] = {
      {"employee", {Pay(30000.1), Pay(9000.2, "Shop"), {"P_CAR", {{"BIK", 4000.3}}}}, false},
      {"pensioner with special savings", {Paid("Other Pension (Subject to PAYE Tax)", 40000), savings}, false},
      {"farmer who retired early", {Paid("Early Farm Retirement Pension", 40000)}, true},
      {"employee with little interest", {Pay(60000), Deposit(24)}, true},
      {"with a trade that made nothing", {Pay(60000), Trade(0)}, true},
      {"with a policy abroad", {Pay(60000), gain}, true},
      {"whose spouse has rents", {kCouple, Pay(60000), Spouses(Rent(0))}, true},
      {"but is assessed alone", {apart, Pay(60000), Spouses(Rent(9000))}, false},
      {"with a lodger", {Pay(60000), room}, false},
      {"with a lodger above the limit", {Pay(60000), With(room, {{"INCOME", 7700}})}, true},
      {"who gives up the relief for a room", {Pay(60000), With(room, {{"NOTROOM", true}, {"INCOME", 0}})}, true},
      {"with relief on the own home", {Pay(60000), {"PROPERTY", {{"INVESTOR", "Owner"}}}}, false},
      {"with share options of the year before", {Pay(60000), options(0)}, false},
      {"with share options", {Pay(60000), options(500)}, true},
      {"with exempt income of the year before", {Pay(60000), woodlands(0)}, false},
      {"with an exempt loss", {Pay(60000), woodlands(500)}, true},
  };
  // Copies the case, because the late return is appended to its rows.
  for (auto [who, rows, isSelfAssessed] : cases) {
    rows.push_back(late);
    EXPECT_EQ(Compute(rows).surcharge > 0, isSelfAssessed) << who;
    EXPECT_EQ(Sheet().contains("Preliminary tax for 2006"), isSelfAssessed) << who;
  }
  Compute({Pay(60000), Rent(0), late});
  // Takes the rows away after the client was stored, which leaves the section marked. Sheet
  // gathers again and must go by the rows that are there.
  database->Empty("PROPERTY");
  EXPECT_FALSE(Sheet().contains("Preliminary tax for 2006")) << "the section is marked, but empty";
}

TEST_F(TaxRulesTest, TheAdviceOnPreliminaryTaxNamesItsConversion) {
  // The tax of the year before is added after the computation, as only the advice in the sheet
  // needs it. The year of that tax and the present one together decide which conversions apply.
  const auto sheet = [&](const char* year, const char* lastYear, double lastTax) {
    taxYear = year;
    Compute({Trade(60000)});
    Add("TAX1", {{"YEAR", lastYear}, {"FIN_TAX", lastTax}});
    return Sheet();
  };
  // 7,875.64 pounds are 10,000 euro at the fixed rate of 0.787564. For the short year 2001 that
  // makes 10,000 x 0.74 x 1.05 = 7,770, while the test for 2001 itself gets 10,500 without the
  // factor, since it pays for a full year.
  const QString beforeShortYear = sheet("00/01", "99/00", 7875.64);
  EXPECT_TRUE(beforeShortYear.contains("100% of the tax of 2000/2001, times 0.74 for the short year, in euro|"));
  EXPECT_TRUE(beforeShortYear.contains(
      "105% of the tax of 1999/2000, times 0.74 for the short year, in euro, by direct debit|7,770.00"));
  const QString shortYear = sheet("2001", "00/01", 7875.64);
  EXPECT_TRUE(shortYear.contains("100% of the tax of 2001, divided by 0.74 for a full year|"));
  EXPECT_TRUE(shortYear.contains("105% of the tax of 2000/2001, in euro, by direct debit|10,500.00"));
  EXPECT_TRUE(sheet("2004", "2003", 1000).contains("105% of the tax of 2003, by direct debit|1,050.00"));
  // Without a tax in the year before, 105% of it would be nothing to pay, so the way isn't
  // offered.
  EXPECT_FALSE(sheet("2004", "2003", 0).contains("105%"));
}

TEST_F(TaxRulesTest, ADirectDebitDoesNotGoByATaxThatMayHaveBeenTakenFromThePay) {
  const TableRow olderLoss{"C5CAPALL", {{"LFWD", 5000}, {"TOTL", 0}, {"LOSS", 5000}}};
  // Other income beside a wage can be small enough to be taxed through the pay. 3,174 is still
  // within that and a cent more isn't. The limit follows the year: 2,400 is above it in the short
  // year, as 74% of 3,174 is about 2,349, but below it in pounds, where it is about 2,500. Older
  // losses come off first, so rents of 8,000 count as 3,000. A director gets the offer whatever
  // the amount.
  const struct {
    const char *who, *year, *next;
    std::vector<TableRow> rows;
    bool isOffered;
  } cases[] = {
      {"employee", "2004", "2005", {Pay(60000)}, false},
      {"with interest", "2004", "2005", {Pay(60000), Deposit(3174)}, false},
      {"more of it", "2004", "2005", {Pay(60000), Deposit(3174.01)}, true},
      {"each of a couple", "2004", "2005", {kCouple, Pay(60000), Deposit(2000), Spouses(Deposit(2000))}, true},
      {"in the short year", "2001", "2002", {Pay(60000), Deposit(2400)}, true},
      {"in pounds", "99/00", "00/01", {Pay(60000), Deposit(2400)}, false},
      {"rents less an older loss", "2004", "2005", {Pay(60000), Rent(8000), olderLoss}, false},
      {"a trade beside the job", "2004", "2005", {Pay(60000), Trade(2000)}, false},
      {"whose spouse has the job", "2004", "2005", {kCouple, Trade(2000), Spouses(Pay(60000))}, true},
      {"director", "2004", "2005", {With(Pay(60000), {{"DIRECTOR", "Y"}}), Deposit(24)}, true},
  };
  for (const auto& c : cases) {
    taxYear = c.year;
    Compute(c.rows);
    Add("TAX1", {{"FIN_TAX", 42}});
    // The same client gets a second year, and the assignment inside the call moves the fixture to
    // it, so that the sheet is the one of the next year and looks back at the year just computed.
    database.AddClient(refNo, taxYear = c.next, {Trade(60000)});
    EXPECT_EQ(Sheet().contains("by direct debit"), c.isOffered) << c.who;
  }
}

TEST_F(TaxRulesTest, PreliminaryTaxGoesByTheTaxWithoutInvestments) {
  const auto invested = [](const char* kind, double amount) {
    return TableRow{"P_EXPAND", {{"CATEG", kind}, {"AMOUNT", amount}}};
  };
  // Relief for an investment is left out of the tax that the next payment goes by, so it is added
  // back at 42%. A film counts with 80%: 31,750 x 0.8 x 0.42 = 10,668. The couple's investments
  // are added together: 8,000 and 1,000 at 42% make 3,780.
  const struct {
    std::vector<TableRow> rows;
    const char* add;  // null: nothing
  } cases[] = {
      {{Trade(120000), invested("FILM", 31750)}, "add 10,668.00 to the tax of 2004."},
      {{kCouple, Trade(90000), Spouses(invested("FILM", 10000)), invested("BES", 1000)}, "add 3,780.00 to"},
      {{Trade(120000)}, nullptr},
      {{Pay(90000), Rent(10000), invested("BES", 10001)}, nullptr},
  };
  for (const auto& c : cases) {
    Compute(c.rows);
    const QString sheet = Sheet();
    EXPECT_TRUE(sheet.contains("Preliminary tax for 2005"));
    EXPECT_EQ(sheet.contains("business expansion scheme doesn't count here"), c.add != nullptr);
    // A null text turns into an empty one, which any sheet contains, so for those cases the line
    // before decides.
    EXPECT_TRUE(sheet.contains(c.add)) << sheet.toStdString();
  }
}

TEST_F(TaxRulesTest, ClassSHasALeastContributionAndNoCeiling) {
  // 3% of the whole 3,000,000, with no ceiling. In 2001 the 150 on a profit of 5,000 are raised to
  // that year's minimum of 187.92.
  EXPECT_EQ(Item(Compute({Trade(3000000)}).levies, "PRSI"), 90000);
  taxYear = "2001";
  EXPECT_EQ(Item(Compute({Trade(5000)}).levies, "PRSI"), 187.92);
}

TEST_F(TaxRulesTest, YearOfBereavement) {
  // The spouse dies in June of the year under test, which needs a year written as one number;
  // "00/01" would give no valid date. The rows passed as status overwrite the defaults, and the
  // spouse keeps 5,000 of pay to show whether it is counted.
  const auto widowed = [&](const Row& status, const std::vector<TableRow>& more = {}) {
    std::vector<TableRow> rows{
        With({"MAR_STAT", {{"STAT", "Widowed"}, {"SP_DOD", QDate(taxYear.toInt(), 6, 1)}}}, status), Pay(50000),
        Spouses(Pay(5000))};
    rows.insert(rows.end(), more.begin(), more.end());
    return Compute(rows);
  };
  // Assessed together until the death, the couple's band is 37,000 widened by the spouse's 5,000.
  // Otherwise the survivor has the single band of 28,000 and is taxed on 50,000, yet keeps the
  // couple's personal credit of 3,040.
  EXPECT_EQ(widowed({{"WERE_ASSES", true}}).bands[0].income, 42000);
  const TaxComputation alone = widowed({{"WERE_ASSES", false}});
  EXPECT_EQ(alone.bands[0].income, 28000);
  EXPECT_EQ(alone.taxable, 50000);
  EXPECT_EQ(Item(alone.credits, "Personal"), 3040);
  const Row oldSpouse{{"CL_DOB", QDate(1950, 5, 1)}, {"SP_DOB", QDate(1935, 5, 1)}};
  const TableRow old = With({"MAR_STAT", oldSpouse}, {{"WERE_ASSES", true}});
  EXPECT_EQ(Item(widowed(old.second).credits, "Age"), 410) << "a couple's";
  EXPECT_EQ(Item(widowed(oldSpouse).credits, "Age"), 0);
  taxYear = "2003";
  // For 2003 the mark in the personal details has no effect and the one in ROSDATA decides, even
  // against it: with that the spouse's 5,000 are taxed as well.
  EXPECT_EQ(widowed({{"WERE_ASSES", true}}).taxable, 50000);
  EXPECT_EQ(widowed({{"WERE_ASSES", false}}, {{"ROSDATA", {{"WERE_ASSES", true}}}}).taxable, 55000);
}

TEST_F(TaxRulesTest, WhatTheLowerEarnerPaysIntoAPensionDoesntWidenTheBand) {
  const TableRow annuity{"P_RETIR", {{"PREM_PAID", 900}}}, child{"P_CHILDR", {{"KID_AGE", 5}}};
  const auto band = [&](const TableRow& paid) {
    return Compute({kCouple, Trade(70000), Spouses(Trade(16000)), paid}).bands[0].income;
  };
  // The band is widened by the lower income after its pension premium, 16,000 - 900. A premium of
  // the higher earner leaves the widening at 16,000.
  EXPECT_EQ(band(Spouses(annuity)), 37000 + 15100);
  EXPECT_EQ(band(annuity), 37000 + 16000);
  // The credit of 770 shrinks by half of what the carer earns above 5,080: 6,080 costs 500 and
  // leaves 270. If the 900 of premium came off first, 720 would be left.
  EXPECT_EQ(Compute({kCouple, Pay(25000), child, Spouses(Trade(6080)), Spouses(annuity)}).homeCarerCredit, 270)
      << "that goes by the income before it";
}

TEST_F(TaxRulesTest, TheHomeCarersLimitLooksAtTheWholeIncome) {
  const auto credit = [&](const TableRow& income) {
    return Compute({kCouple, Pay(25000), {"P_CHILDR", {{"KID_AGE", 5}}}, Spouses(income)}).homeCarerCredit;
  };
  // Interest counts towards the carer's limit like earnings do, with the same result as 6,080 from
  // a trade. The carer's own welfare payment doesn't count, so 7,000 of it leaves the credit
  // whole.
  EXPECT_EQ(credit(Deposit(6080)), 270);
  EXPECT_EQ(credit(With(Paid("Social Welfare Pension", 7000), {{"SUBCATEG", "Carers Income"}})), 770);
}

TEST_F(TaxRulesTest, TheSheetExplainsMarriageAndUnusedCredits) {
  // Married on the last day of the year before, the couple is treated as any other and gets no
  // note.
  EXPECT_TRUE(Compute({With(kCouple, {{"DATE_MAR", QDate(2003, 12, 31)}})}).notes.isEmpty());
  Compute({With(kCouple, {{"DATE_MAR", QDate(2004, 6, 1)}}), Pay(12000)});
  const QString sheet = Sheet();
  EXPECT_TRUE(sheet.contains("In the year of marriage both are taxed as single"));
  // 12,000 at 20% are 2,400, and the credits of 3,040 exceed that by 640.
  EXPECT_TRUE(sheet.contains("The credits exceed the tax by 640.00"));
  // Each figure follows a bar in this text, so a bar with a minus sign after it would be a
  // negative figure. Unused credits must end at 0 and not as a repayment.
  EXPECT_FALSE(sheet.contains("|-"));
}
