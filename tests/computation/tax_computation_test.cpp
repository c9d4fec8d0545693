/*
 * Runs the whole tax computation against a test database: gather the situation of a client's year,
 * compute the tax, store the result and write the sheet. Most tests add a client with a few rows
 * and compare single figures; others check what storing does to that year and the following ones,
 * and when a kept result counts as old. The last test goes through the clients and years of the
 * demonstration data. The fixture's refNo and taxYear say whose tax is meant, and tests call
 * Select after changing them, before RunComputation, which takes no client.
 */
#include "computation/tax_computation.h"

#include "common/orvo_query.h"
#include "computation/income_totals.h"
#include "computation/run_computation.h"
#include "computation/tax_sheet.h"
#include "computation/tax_situation.h"
#include "platform/files/launch.h"
#include "platform/files/paths.h"
#include "tests/support/client_fixture.h"

namespace {

const Row kPay = {{"SELF", "Self"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"PRSI", "A1"}, {"PENSION", "Y"}};

Row Pay(double gross, double tax, const char* self = "Self") {
  Row row = kPay;
  row.Set("SELF", self);
  row.Set("GROSS", gross);
  row.Set("TAX", tax);
  return row;
}

/// Which is self-assessed.
Row DirectorsPay(double gross, double tax) {
  Row row = Pay(gross, tax);
  row.Set("DIRECTOR", "Y");
  return row;
}

}  // namespace

struct TaxComputationTest : SessionFixture {
  // Initialised before the constructor's body runs, so it holds the folder from before the change
  // and the destructor can put it back.
  QString programFolder = Paths::ProgramFolder();
  TaxComputationTest() { Paths::SetProgramFolder(folder); }
  ~TaxComputationTest() override { Paths::SetProgramFolder(programFolder); }

  TaxComputation Compute() { return ComputeTax(GatherTaxSituation(TheClientYear())); }
  // One situation serves both the computing and the storing, so the two cannot work from different
  // rows.
  void Store() {
    const TaxSituation situation = GatherTaxSituation(TheClientYear());
    StoreTaxResults(TheClientYear(), situation, ComputeTax(situation));
  }
  /// The client's row of the year in a table of results.
  OrvoQueryPtr Stored(const char* table) { return TheClientYear().Open(table); }
};

TEST_F(TaxComputationTest, EmployeeWhoPaysRent) {
  // Without reliefs, 35,000 bears 28,000 at 20% and 7,000 at 42%, less credits of 1,520 and 1,040,
  // which makes 5,980, just what was deducted. The rent takes off 1,270 at 20% = 254 and the
  // TRADEU row 40, so 294 comes back.
  database.AddClient(refNo, taxYear,
                     {{"MAR_STAT", {{"CL_DOB", QDate(1969, 5, 2)}, {"TPALL", 5200}, {"RENT_ALLOW", 1270}}},
                      {"P_SALPEN", Pay(35000, 5980)},
                      {"TRADEU", {{"SELF", "Self"}, {"ENDEDCURR", 250}}}});
  const TaxComputation tax = Compute();
  EXPECT_EQ(tax.incomeTax, 5686);
  EXPECT_EQ(tax.netTax, -294);
}

TEST_F(TaxComputationTest, PensionerALittleAboveTheExemption) {
  database.AddClient(
      refNo, taxYear,
      {{"MAR_STAT", {{"CL_DOB", QDate(1936, 5, 2)}, {"TPALL", 5200}}},
       {"P_SALPEN", {{"SELF", "Self"}, {"CATEG", "Social Welfare Pension"}, {"GROSS", 8699.6}}},
       {"P_SALPEN",
        {{"SELF", "Self"}, {"CATEG", "Other Pension (Subject to PAYE Tax)"}, {"GROSS", 8200.4}, {"TAX", 615}}}});
  // The pensions come to 16,900. The tax of 615 is cut by 55 to 560, and since 615 was deducted,
  // 55 is repayable.
  const TaxComputation tax = Compute();
  EXPECT_EQ(tax.marginalRelief, 55);
  EXPECT_EQ(tax.incomeTax, 560);
  EXPECT_EQ(tax.netTax, -55);
}

TEST_F(TaxComputationTest, CouplesTakeWhatIsBestForThem) {
  const auto couple = [](double other) {
    return std::vector<std::pair<QString, Row>>{{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}}},
                                                {"P_SALPEN", Pay(50000, 0)},
                                                {"P_SALPEN", Pay(other, 0, "Spouse")},
                                                {"P_CHILDR", {{"SELF", "Joint"}, {"KID_AGE", 5}}}};
  };
  // The incomes add up to 53,000 and 56,000. With 6,000 the band widens from 37,000 to 43,000,
  // which saves 22% of 6,000 = 1,320, more than the credit, so the credit is given up.
  const struct {
    double other, carersCredit, incomeTax;
  } cases[] = {
      // A wider band for 3,000 saves 660, the credit 770.
      {3000, 770, 37000 * 0.2 + 16000 * 0.42 - 3040 - 770},
      {6000, 0, 43000 * 0.2 + 13000 * 0.42 - 3040},
  };
  for (const auto& c : cases) {
    refNo = QString("C%1").arg(c.other);
    database.AddClient(refNo, taxYear, couple(c.other));
    const TaxComputation tax = Compute();
    EXPECT_EQ(tax.homeCarerCredit, c.carersCredit) << c.other;
    EXPECT_NEAR(tax.incomeTax, c.incomeTax, 0.001) << c.other;
  }
}

TEST_F(TaxComputationTest, DepositTaxIsPaidBackOnlyToTheOld) {
  // A negative net tax is a repayment: the client born in 1930 gets back the 200 deducted from
  // 1,000 of interest, the other nothing.
  for (const int born : {1970, 1930}) {
    refNo = QString("C%1").arg(born);
    database.AddClient(refNo, taxYear,
                       {{"MAR_STAT", {{"CL_DOB", QDate(born, 1, 1)}}},
                        {"P_ITI_IN", {{"SELF", "Self"}, {"GROSS", 1000}, {"TAX_DEDUC", 200}}}});
    EXPECT_EQ(Compute().netTax, born == 1930 ? -200 : 0);
  }
}

// A year that lacks one figure still gives a result, with a note that names the figure. A year
// with no figures to compute with throws as soon as the situation is gathered.
TEST_F(TaxComputationTest, SaysWhichFiguresAreMissing) {
  taxYear = "96/97";
  database.AddClient(refNo, taxYear, {{"TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 20000}}}});
  const QStringList notes = Compute().notes;
  ASSERT_EQ(notes.size(), 1);
  EXPECT_TRUE(notes[0].contains("PRS_MIN"));
  EXPECT_THROW(GatherTaxSituation(TheClientYear().InYear("2011")), std::runtime_error);
}

TEST_F(TaxComputationTest, KnowsWhenTheTaxWouldComeOutDifferently) {
  // Reads taxYear anew at each call, so it follows the change to 2011 below.
  const auto isOld = [this] { return IsKeptTaxOld(TheClientYear()); };
  database.AddClient(refNo, taxYear, {{"P_SALPEN", Pay(60000, 0)}});
  EXPECT_FALSE(isOld()) << "there is none";
  Store();
  EXPECT_FALSE(isOld());
  // A single cent of tax deducted is enough to make the kept result old.
  Add("P_SALPEN", Pay(0, 0.01));
  EXPECT_TRUE(isOld());
  Store();
  EXPECT_FALSE(isOld());

  taxYear = "2011";
  Add("TAX1", {{"FIN_TAX", 100}});
  EXPECT_FALSE(isOld()) << "there are no tax figures to compute it with";
}

TEST_F(TaxComputationTest, KeepsTheResultAndWritesItOut) {
  taxYear = "2003";
  database.AddClient(refNo, taxYear, {{"P_SALPEN", DirectorsPay(60000, 0)}, {"TAX1", {{"FIN_TAX", 9}}}});
  Select();
  LaunchRecorder launches;
  RunComputation(false);

  taxYear = "2004";
  database.AddClient(refNo, taxYear,
                     {{"TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 40000}}},
                      {"P_RETIR", {{"SELF", "Self"}, {"PREM_PAID", 4000}}},
                      {"TAX1", {{"USE100", "Y"}, {"PTAX_PAID", 3000}, {"DATE_PRE", QDate(2004, 10, 1)}}},
                      {"COMP_PAR", {{"ROS_P8", 77}}},
                      {"STAT", {{"CODE", "0001"}, {"DAT_RET", QDate(2006, 2, 1)}}}});
  Select();
  RunComputation(true);
  EXPECT_TRUE(Stored("TAX1")->FieldByName("FIN_TAX").IsEmpty()) << "a preliminary run keeps nothing";
  // Both the database and the session carry the flag, so the two are set and set back together.
  Database::SetReadOnly(true);
  session.DBReadOnly = true;
  RunComputation(false);
  Database::SetReadOnly(false);
  session.DBReadOnly = false;
  EXPECT_TRUE(Stored("TAX1")->FieldByName("FIN_TAX").IsEmpty());
  RunComputation(false);
  RunComputation(false);

  const TaxComputation tax = Compute();
  const OrvoQueryPtr result = Stored("TAX1"), reliefs = Stored("COMP_PAR");
  EXPECT_EQ(result->RecordCount(), 1);
  EXPECT_EQ(result->FieldByName("FIN_TAX").Number(), tax.netTax);
  EXPECT_EQ(result->FieldByName("SURCHARGE").Number(), RoundHalfUp(tax.netTax / 10, 2));
  EXPECT_EQ(result->FieldByName("DISPLAC90").Number(), RoundHalfUp(tax.netTax * 0.9, 2));
  // This is the tax of 2003 on 60,000: 28,000 at 20% is 5,600, the other 32,000 bear 42%, and a
  // credit of 1,520 comes off. The 9 first put into that year's FIN_TAX plays no part.
  EXPECT_EQ(result->FieldByName("NDISPLACED").Number(), 5600 + 32000 * 0.42 - 1520);
  EXPECT_TRUE(result->FieldByName("DISPL105E").IsEmpty()) << "2002 was never computed";
  EXPECT_EQ(result->FieldByName("USE100").Text(), "Y");
  EXPECT_EQ(reliefs->RecordCount(), 1);
  // The limit is 6,000; the 4,000 paid is claimed and 2,000 of room is left. Taxable income is
  // then 40,000 - 4,000.
  EXPECT_EQ(reliefs->FieldByName("RET_P_S").Number(), 6000);
  EXPECT_EQ(reliefs->FieldByName("RET_CL_S").Number(), 4000);
  EXPECT_EQ(reliefs->FieldByName("RET_AD_S").Number(), 2000);
  EXPECT_EQ(reliefs->FieldByName("TAXINC").Number(), 36000);
  EXPECT_EQ(reliefs->FieldByName("ROS_P8").Number(), 77);

  // The five runs are the one for 2003, the preliminary one, the read-only one and the last two. A
  // read-only database stops the storing but not the launch.
  EXPECT_EQ(launches.Started().size(), 5);
  const QString sheet = QString::fromLatin1(WordDocument::Open("c:\\compute.rtf").Rtf());
  EXPECT_TRUE(sheet.contains("Income tax computation 2004"));
  EXPECT_TRUE(sheet.contains("Less preliminary tax paid"));
  EXPECT_TRUE(QFile::exists(Paths::Resolve("c:\\precomp.rtf")));
}

TEST_F(TaxComputationTest, LaterYearsTakeTheirBasesFromIt) {
  // 20,000 at 20%, less 1,520 and the 480 deducted, leaves 2,000. The next year takes it whole and
  // the year after that 105% of it, 2,100. The 7 in the next year does not depend on this tax and
  // stays, and a year without a TAX1 row is not given one.
  database.AddClient(refNo, taxYear, {{"P_SALPEN", DirectorsPay(20000, 480)}});
  Add("TAX1", {{"YEAR", "2005"}, {"DISPL105E", 7}});
  Store();
  EXPECT_EQ(TheClientYear().InYear("2005").FirstRow("TAX1").Number("NDISPLACED"), 2000);
  EXPECT_EQ(TheClientYear().InYear("2005").FirstRow("TAX1").Number("DISPL105E"), 7);
  EXPECT_TRUE(TheClientYear().InYear("2006").Rows("TAX1").empty());
  Add("TAX1", {{"YEAR", "2006"}});
  Store();
  EXPECT_EQ(TheClientYear().InYear("2006").FirstRow("TAX1").Number("DISPL105E"), 2100);
  database->Empty("P_SALPEN");
  Store();
  EXPECT_TRUE(TheClientYear().InYear("2006").FirstRow("TAX1").IsEmpty("DISPL105E"))
      << "no option after a year without tax";
}

TEST_F(TaxComputationTest, PreliminaryTaxCountsNoneOfAnEmployeesYear) {
  // The Revenue may have taxed a little interest through the pay: only the safe choice counts its tax.
  for (const auto& [interest, share90, previous] : {std::tuple(0, "0", "0"), {100, "1819.8", "2022"}}) {
    refNo = QString("PAY%1").arg(interest);
    database.AddClient(refNo, "2004", {{"P_SALPEN", Pay(20000, 480)}, {"P_UNTAX", {{"INCOME", interest}}}});
    database.AddClient(refNo, "2005", {{"TRADE", {{"SELF", "Self"}, {"ADJ_PROFIT", 40000}}}, {"TAX1", {}}});
    database.AddClient(refNo, "2006", {{"TAX1", {}}});
    const auto stored = [&](const char* year, const char* column) {
      return TheClientYear().InYear(year).FirstRow("TAX1").Text(column);
    };
    // Whichever of the three years was computed last, the stored columns must come out the same.
    // The 1,819.80 is 90% of 2,022.
    for (const char* computed : {"2004", "2005", "2006"}) {
      taxYear = computed;
      Store();
      EXPECT_EQ(stored("2004", "DISPLAC90"), share90) << computed;
      EXPECT_EQ(stored("2005", "NDISPLACED"), previous) << computed;
      EXPECT_EQ(stored("2006", "DISPL105E"), "") << computed;
    }
  }
}

TEST_F(TaxComputationTest, LeavesTheSterlingRateAloneWithoutUKIncome) {
  database.AddClient(refNo, taxYear, {{"P_GB_NI", {{"STERLING", 100}}}});
  database->Empty("P_GB_NI");  // its section stays marked
  Store();
  EXPECT_EQ(Stored("STERLING")->RecordCount() + Stored("ABR_TOT")->RecordCount(), 0);
  Add("P_GB_NI", {{"SELF", "Self"}, {"STERLING", 100}});
  Store();
  EXPECT_EQ(Stored("STERLING")->RecordCount(), 1);
  EXPECT_EQ(Stored("ABR_TOT")->FieldByName("UKI_GRS_S").Number(), 100);
  // The row of totals exists by now, so it has to be brought down to 0 instead of being left at
  // 100.
  database->Empty("P_GB_NI");
  Store();
  EXPECT_EQ(Stored("ABR_TOT")->FieldByName("UKI_GRS_S").Number(), 0);
}

TEST(DemonstrationTaxTest, EveryClientOfEveryYear) {
  const TestDatabase database(TestDatabase::Demonstration);
  const QString folder = database.Folder();
  const OrvoQueryPtr years = OpenSQLQuery("select REF_NO, YEAR from MENU order by REF_NO, YEAR", folder);
  // Guards against an empty list, with which the loop would pass without checking anything.
  EXPECT_GT(years->RecordCount(), 36);
  for (; !years->Eof(); years->Next()) {
    const QString refNo = years->FieldByName("REF_NO").Text(), taxYear = years->FieldByName("YEAR").Text();
    const ClientYear client{refNo, taxYear, folder};
    SCOPED_TRACE((refNo + " " + taxYear).toStdString());
    const TaxSituation situation = GatherTaxSituation(client);
    const TaxComputation tax = ComputeTax(situation);
    const TMenuRec menu = LoadMenuRec(client);
    // Two separate ways to the total income must agree, apart from a cent or two of rounding.
    EXPECT_NEAR(SumOf(situation.income).Total(), CalcTotalIncome(client, menu), 0.02);
    EXPECT_EQ(tax.notes.filter(QRegularExpression("not on file|exchange rate")), QStringList());
    StoreTaxResults(client, situation, tax);
    const OrvoQueryPtr stored = client.Open("TAX1");
    EXPECT_EQ(stored->FieldByName("FIN_TAX").Number(), tax.netTax);
    const FigureSheet sheet = MakeTaxSheet(client, situation, tax, false);
    // The sheet writes amounts with thousands separators and without the sign of a refund, so
    // commas are removed and the balance is compared by its absolute value.
    const bool written = std::ranges::any_of(sheet.lines, [&](const FigureLine& line) {
      return line.kind == FigureLine::Result &&
             QString(line.figures[0]).remove(',').toDouble() == std::abs(tax.balance);
    });
    EXPECT_TRUE(written);
  }
}
