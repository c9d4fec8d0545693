/*
 * Drives the benefit windows as a user would, by opening a form, clicking, typing and choosing,
 * and then checks the shown fields, the messages and the stored rows. Most tests first add an
 * employment, because a benefit form refuses a new record without one. Rates are set in the
 * session before the form that uses them is opened. The loan calculations are also tested directly
 * on a Row, with no window.
 */
#include "entry/income/accommodation.h"
#include "entry/income/preferential_loans.h"
#include "tests/support/window_fixture.h"

namespace {
struct BenefitsTest : WindowFixture {
  // Owner and employer together identify an employment here, since both spouses can work for the
  // same employer. Pensionable is "N" unless a test asks otherwise.
  void AddEmployment(const QString& owner, const QString& employer, const QString& pension = "N") {
    Add("P_SALPEN", {{"SELF", owner}, {"EMPLOY", employer}, {"PENSION", pension}});
  }
};
}  // namespace

TEST_F(BenefitsTest, BelongToAnEmploymentOfTheirOwner) {
  Open("TfrmBIKOther");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(messages.Take(), QStringList({"There are no Employments on file for this Client"}));
  EXPECT_TRUE(RowsOf("P_OTHER").empty());
  Close();

  AddEmployment("Spouse", "Shop", "Y");
  // Employments come from two tables, and this one names the employer in EMPLOYER instead of
  // EMPLOY. Both have to be offered.
  Add("P_EMPLOY", {{"SELF", "Spouse"}, {"EMPLOYER", "Lee & Sons"}, {"PENSION", "N"}});
  Open("TfrmBIKOther");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(Shown("SELF"), "Spouse");
  EXPECT_EQ(Shown("EMPLOY"), "Shop");
  Choose("EMPLOY", "Lee & Sons");
  // Self has no employment yet, so the change is refused and both fields keep what they had.
  Choose("SELF", "Self");
  EXPECT_EQ(messages.Take(), QStringList({"There are no Employments on file for this Client"}));
  EXPECT_EQ(Shown("SELF"), "Spouse");
  EXPECT_EQ(Shown("EMPLOY"), "Lee & Sons");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OTHER").at(0).Text("PENSION"), "N");
  Close();

  AddEmployment("Self", "Bank", "Y");
  Open("TfrmBIKOther");
  Click("sbtnSummaryEdit");
  Choose("SELF", "Self");
  // Changing the owner also replaces the employer with one of the new owner's. Shop belongs to the
  // spouse, so it is no longer in the list and choosing it throws.
  EXPECT_EQ(Shown("EMPLOY"), "Bank");
  EXPECT_THROW(Choose("EMPLOY", "Shop"), std::runtime_error);
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OTHER").at(0).Text("PENSION"), "Y");
}

TEST_F(BenefitsTest, TakeThePensionOfTheirOwnersEmployment) {
  // The same employer name with different pension marks shows whether the lookup also goes by
  // owner. By name alone it could find the "Y" of Self.
  AddEmployment("Self", "Mill", "Y");
  AddEmployment("Spouse", "Mill", "N");
  for (const auto& [name, table] : {std::pair("TfrmBIKOther", "P_OTHER"), {"TfrmBIKShare", "P_SHARES"}}) {
    Open(name);
    Click("sbtnSummaryAdd");
    Choose("SELF", "Spouse");
    Click("bbtnOk");
    EXPECT_EQ(RowsOf(table).at(0).Text("PENSION"), "N") << name;
    Close();
  }
  Open("TfrmPensionContributions");
  Click("sbtnSummaryAdd");
  Choose("EMPLOY", "Mill");
  Choose("SELF", "Spouse");
  EXPECT_EQ(Shown("SELF") + Shown("EMPLOY"), "SelfMill") << "refused: the spouse's isn't pensionable";
}

TEST_F(BenefitsTest, CountForTheAllowanceOfTheirEmployment) {
  // This is above every total expected below, so the sums show the benefits in full: 3000 of
  // earnings and 1000 of benefit make 4000.
  session.CurrentLiaPara.PAYE_ALL = 5000;
  for (const char* owner : {"Self", "Spouse"})
    Add("P_SALPEN", {{"SELF", owner},
                     {"CATEG", "Employment - Subject to PAYE tax"},
                     {"EMPLOY", "Mill"},
                     {"PRSI", "S1"},
                     {"GROSS", 3000},
                     {"PAYE_ALL", 3000}});
  // Reads the row afresh at each call, as saving, editing and deleting each change it. The first
  // number is for Self, the second for the spouse.
  const auto allowances = [this] {
    const Row status = RowsOf("MAR_STAT").at(0);
    return std::pair(status.Number("TPALL"), status.Number("SPALL"));
  };
  for (const auto& [name, amount] : {std::pair("TfrmBIKOther", "VALUE"), {"TfrmBIKShare", "M_V_SHRS"}}) {
    Open(name);
    Click("sbtnSummaryAdd");
    Type(amount, "1000");
    Click("bbtnOk");
    EXPECT_EQ(allowances(), std::pair(4000.0, 3000.0)) << name;
    Click("sbtnViewEdit");
    Choose("SELF", "Spouse");
    Click("bbtnOk");
    EXPECT_EQ(allowances(), std::pair(3000.0, 4000.0)) << name;
    // The answer has to be waiting before the click that asks for confirmation. Deleting brings
    // both allowances back to 3000, which the next form in the loop starts from.
    messages.Answer(true);
    Click("sbtnViewDelete");
    EXPECT_EQ(allowances(), std::pair(3000.0, 3000.0)) << name;
    Close();
  }
}

TEST_F(BenefitsTest, ArePensionableAsTheirEmploymentIs) {
  Add("P_SALPEN", {{"SELF", "Self"},
                   {"CATEG", "Employment - Subject to PAYE tax"},
                   {"EMPLOY", "Mill"},
                   {"PRSI", "A1"},
                   {"PENSION", "N"}});
  // Loans keep the employer in LEND_NAM, so a change that looks for EMPLOY alone would pass them
  // by.
  const std::pair<const char*, const char*> kTables[] = {{"P_CAR", "EMPLOY"},
                                                         {"P_OTHER", "EMPLOY"},
                                                         {"P_PRE_LO", "LEND_NAM"},
                                                         {"P_ACCOM", "EMPLOY"},
                                                         {"P_SHARES", "EMPLOY"}};
  for (const auto& [table, employer] : kTables) {
    // The Shop row is the control: it must stay "N" when Mill becomes pensionable. Mill is added
    // first and is therefore row 0 below.
    for (const char* name : {"Mill", "Shop"}) Add(table, {{"SELF", "Self"}, {employer, name}, {"PENSION", "N"}});
  }
  Open("TfrmScheduleE");
  Click("sbtnSummaryEdit");
  Tick("PENSION");
  Click("bbtnOk");
  for (const auto& [table, employer] : kTables) {
    const std::vector<Row> rows = RowsOf(table);
    EXPECT_EQ(rows.at(0).Text("PENSION") + rows.at(1).Text("PENSION"), "YN") << table;
  }
}

TEST_F(BenefitsTest, PrivateMilesLeftBlankAreNone) {
  taxYear = "2003";
  Select();
  Add("P_SALPEN", {{"SELF", "Self"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"EMPLOY", "Mill"}});
  for (const char* name : {"TfrmBIKMotorVehicle", "TfrmRemittances"}) {
    Open(name);
    Click("sbtnSummaryAdd");
    EXPECT_EQ(Shown("A_M_PRIVAT"), "5000");
    Type("A_M_PRIVAT", "");
    // Leaving the field is what turns the blank into 0, so the key press is needed before the
    // check.
    Press(Qt::Key_Tab);
    EXPECT_EQ(Shown("A_M_PRIVAT"), "0") << name;
    Close();
  }
  // Messages are taken after both forms have run, so this counts the notice over the whole loop.
  EXPECT_EQ(messages.Take().filter("Private mileage entered for 2003: 0.").size(), 1) << "said once";
}

TEST_F(BenefitsTest, AskForWhatCountsInTheirYear) {
  for (const auto& [year, isLater] : {std::pair("98/99", false), {"2003", false}, {"2004", true}}) {
    taxYear = year;
    Select();
    AddEmployment("Self", "Bank");
    // The two fields change places with the year: PRI is asked up to 2003, MV from 2004.
    for (const auto& [name, field, isAsked] :
         {std::tuple("TfrmBIKMotorVehicle", "PRI", !isLater), {"TfrmBIKOther", "MV", isLater}}) {
      Open(name);
      Click("sbtnSummaryAdd");
      EXPECT_EQ(IsVisible(field), isAsked) << year << ' ' << field;
      Close();
    }
  }
}

TEST_F(BenefitsTest, OthersAreOfOneKindAndCanHaveAMarketValue) {
  AddEmployment("Self", "Bank");
  session.CurrentBikPara.BIK_OTH = 0.05;
  Open("TfrmBIKOther");
  Click("sbtnSummaryAdd");
  Type("MV", "1000");
  Tick("SHARES");
  // The value is worked out from the market value: 5% of 1000.
  EXPECT_EQ(Shown("VALUE"), "50.00");
  EXPECT_FALSE(IsVisible("COMP_NAME"));
  Tick("MED_INS");
  // The kinds exclude each other, so ticking one clears the other, and COMP_NAME appears with
  // MED_INS.
  EXPECT_EQ(Shown("SHARES"), "N");
  EXPECT_TRUE(IsVisible("COMP_NAME"));
}

TEST_F(BenefitsTest, Accommodation) {
  session.CurrentBikPara.RT_ACC = 0.08;
  AddEmployment("Self", "Bank");
  Open("TfrmBIKAccommodation");
  Click("sbtnSummaryAdd");
  EXPECT_FALSE(IsEnabled("M_V_PROP"));
  Type("RENT_PAID", "9000");
  Type("N_RENT_EMP", "500");
  Type("EMP_PAY", "1000");
  // For rented property the benefit is 9000 plus 500, less the 1000 the employee pays.
  EXPECT_EQ(Shown("ACC_BIK"), "8500.00");
  Tick("OWNED");
  Type("M_V_PROP", "200000");
  Type("EMP_PAY", "0");
  Type("EMPLOY", "Bnk");
  Type("ACC_MNTHS", "13");
  // An unknown employer is reported on entry and the old one put back, while the 13 months are not
  // reported until OK is clicked.
  EXPECT_EQ(messages.Take(), QStringList({"You have selected a invalid employer for this client"}));
  EXPECT_EQ(Shown("EMPLOY"), "Bank");
  Type("EMPLOY", "");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(),
            QStringList({"Employmer is a Mandatory Field", "Valid Number Of Months is in the range 0 to 12"}));
  Choose("EMPLOY", "Bank");
  Type("ACC_MNTHS", "6");
  Click("bbtnOk");
  const Row row = RowsOf("P_ACCOM").at(0);
  // Six of twelve months halve the 200000. At 8% that gives 8000, and the 500 still counts, making
  // 8500. The rent of 9000 is dropped once the property is owned.
  EXPECT_EQ(row.Number("ACC_M_V_P"), 100000);
  EXPECT_EQ(row.Number("ACC_BIK"), 8500);
  EXPECT_EQ(row.Number("RENT_PAID"), 0);
}

TEST_F(BenefitsTest, PayingTheTaxMovesDeferredShares) {
  AddEmployment("Self", "Bank", "Y");
  Open("TfrmBIKDeferedShare");
  Click("sbtnSummaryAdd");
  Type("M_V_SHRS", "5600");
  Type("COST_SHRS", "5000");
  EXPECT_EQ(Shown("BIK_SHRS"), "600.00");
  Tick("S128A");
  Type("S_VALUE1", "12");
  Type("S_DATE", "01/02/2004");
  // Ticking S128A a second time clears S_VALUE1 but leaves S_DATE, as the stored row shows.
  Tick("S128A");
  Tick("DISPOSAL");
  Type("CHG_AMT", "30");
  Click("bbtnOk");
  const Row deferred = RowsOf("D_SHARES").at(0);
  EXPECT_EQ(deferred.Text("COMPANY"), "Bank");
  EXPECT_EQ(deferred.Number("S_VALUE1"), 0);
  EXPECT_EQ(deferred.Text("S_DATE"), "01/02/2004");
  EXPECT_EQ(deferred.Number("CHG_AMT"), 30);

  Click("sbtnViewEdit");
  Type("COST_SHRS", "5100");
  // PayTax is clicked without OK, so it has to take the unsaved cost with it: 5600 less 5100 is
  // the 500 found in P_SHARES. The row leaves D_SHARES, so the shares are not held twice.
  Click("PayTax");
  EXPECT_EQ(messages.Take(), QStringList());
  EXPECT_TRUE(session.MenusEnabled);
  EXPECT_TRUE(RowsOf("D_SHARES").empty());
  EXPECT_EQ(RowsOf("P_SHARES").size(), 1u);
  EXPECT_EQ(RowsOf("P_SHARES").at(0).Number("BIK_SHRS"), 500);
  EXPECT_EQ(MenuFlag("BIK_SH_OPT"), 2);
}

TEST(PreferentialLoans, BenefitAndMortgageRelief) {
  // At 5%, interest on 100000 would be 5000. Paying 3000 leaves a benefit of 2000, and relief
  // covers both, 5000. Paying 6000 leaves no benefit, never a negative one. A term loan has the
  // benefit but no relief.
  const struct {
    const char* type;
    double rate, paid, benefit, relief;
  } cases[] = {
      {"Principal", 0.05, 3000, 2000, 5000},
      {"Principal", 0.05, 6000, 0, 6000},
      {"Term Loan", 0.12, 3000, 9000, 0},
  };
  for (const auto& one : cases) {
    Row loan{{"LO_TYPE", one.type}, {"VALUE", 100000}, {"N_MNTHS", 12}, {"INT_PAID", one.paid}};
    SetLoanBenefit(loan, one.rate);
    EXPECT_EQ(loan.Number("BIK_AMT"), one.benefit);
    EXPECT_EQ(loan.Number("MOR_RELF"), one.relief);
  }
}

TEST(PreferentialLoans, AFirstTimeBuyerStaysOneForFiveYearsAndLaterForSeven) {
  // Each pair is a tax year and the earliest year of a loan that still qualifies, with the edge at
  // 6 April. The start stays at 1998 from 2002 to 2004 while the span grows from five years to
  // seven, then moves on to 1999.
  for (const auto& [yr1, first] : {std::pair(1995, 1991), {2002, 1998}, {2003, 1998}, {2004, 1998}, {2005, 1999}}) {
    EXPECT_TRUE(CanBeFirstTimeBuyer({{"TAKEN", QDate(first, 4, 6)}}, yr1)) << yr1;
    EXPECT_FALSE(CanBeFirstTimeBuyer({{"TAKEN", QDate(first, 4, 5)}}, yr1)) << yr1;
  }
  // The date is recent enough, so it is the loan type that rules this one out.
  EXPECT_FALSE(CanBeFirstTimeBuyer({{"LO_TYPE", "Term Loan"}, {"TAKEN", QDate(2005, 1, 1)}}, 2005));
}

TEST_F(BenefitsTest, LoansTellEveryFault) {
  AddEmployment("Self", "Bank");
  session.CurrentBikPara.RT_PPR = 0.035;
  Open("TfrmBIKPrefLoan");
  Click("sbtnSummaryAdd");
  EXPECT_FALSE(IsEnabled("FIRST"));
  // FIRST depends on the date the loan was taken, so it stays disabled until a qualifying one is
  // entered.
  Type("TAKEN", "06/04/1998");
  EXPECT_TRUE(IsEnabled("FIRST"));
  // Just over the limit of 3.5% set above; exactly 3.5 is accepted further down. One click on OK
  // has to report both faults, not stop at the first.
  Type("RATES_INT", "3.51");
  Type("N_MNTHS", "13");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"There is no BIK attached to rates over 3.50 %",
                                          "Valid Number Of Months is in the range 0 to 12"}));
  Type("RATES_INT", "3.5");
  Type("N_MNTHS", "12");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_PRE_LO").size(), 1u);
}

TEST_F(BenefitsTest, ExpensesTakeTheFlatRateOfTheirCategory) {
  AddEmployment("Self", "Bank", "Y");
  // The two halves show the rounding, which goes to the even number: 100.5 becomes 100 and 101.5
  // becomes 102. Plain rounding up would give 101 for the first.
  Add("SCHDEEXP", {{"CATEGORY", "Wigs"}, {"AMT", 100.5}});
  Add("SCHDEEXP", {{"CATEGORY", "Gowns"}, {"AMT", 101.5}});
  Add("SCHDEEXP", {{"YEAR", "2003"}, {"CATEGORY", "Hats"}, {"AMT", 9}});
  Open("TfrmExpensesInEmployment");
  Click("sbtnSummaryAdd");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"Employer is a Mandatory Field"}));
  Choose("EMPLOY", "Bank");
  Choose("DESCRIPT", "Wigs");
  EXPECT_EQ(Shown("EXP_PAID"), "100.00");
  Choose("DESCRIPT", "Gowns");
  EXPECT_EQ(Shown("EXP_PAID"), "102.00");
  // Hats is on file for 2003 alone, so it is not offered here.
  EXPECT_THROW(Choose("DESCRIPT", "Hats"), std::runtime_error);
  // A description outside the list can still be typed, and then the amount entered by hand is the
  // one stored.
  Type("DESCRIPT", "Train to Cork");
  Type("EXP_PAID", "35");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("PEXPENSE").at(0).Number("EXP_PAID"), 35);
}
