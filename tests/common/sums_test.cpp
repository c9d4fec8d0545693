/*
 * Checks the functions that add up, count, look up and join values of a client's rows by the
 * person they belong to. All tests share three rows of INCOMES, one each for Self, Joint and
 * Relative, and the rates of P_REST. The functions differ in how they treat joint rows and
 * relatives and in where they leave the query, and callers depend on these differences.
 */
#include "common/sums.h"

#include "common/exchange_rates.h"
#include "tests/support/client_fixture.h"

namespace {

struct SumsTest : ClientFixture {
  // Hides the fixture's function of this name.
  OrvoQueryPtr Open(const QString& table) { return TheClientYear().Open(table); }
  SumsTest() {
    // The table is made by hand with just these columns. Add then finds it and doesn't ask the
    // schema for its columns.
    database->Create(
        "INCOMES",
        {{"REF_NO", 'C', 8}, {"YEAR", 'C', 5}, {"SELF", 'C', 8}, {"COUNTRY", 'C', 20}, {"AMOUNT", 'N', 12, 2}});
    Add("INCOMES", {{"SELF", "Self"}, {"COUNTRY", "France"}, {"AMOUNT", 100}});
    Add("INCOMES", {{"SELF", "Joint"}, {"COUNTRY", "Peru"}, {"AMOUNT", 50}});
    Add("INCOMES", {{"SELF", "Relative"}, {"COUNTRY", "Spain"}, {"AMOUNT", 8}});
    // Another client's row, which must not get into any result. With a reference given, Add sets
    // nothing, so the year is needed here.
    Add("INCOMES", {{"REF_NO", "OTHER"}, {"YEAR", taxYear}, {"SELF", "Self"}, {"AMOUNT", 999}});
    Add("P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 4}});
    Add("P_REST", {{"COUNTRY", "Spain"}, {"EXCHANGE", 0}});
  }
};

}  // namespace

TEST_F(SumsTest, CountJointRowsByTheKindOfFunction) {
  const OrvoQueryPtr query = Open("INCOMES");
  // For SELF the sum is 100 and half of the joint 50, so 125, but over the client's year the joint
  // row counts in full, 150. At the exchange rates it is 100 / 4 + 25 = 50, as Peru has no rate
  // and stays unconverted. Spain's rate of 0 does the same: BOTH gives 25 + 50 + 8 = 83. Joined
  // texts leave out joint rows, so the spouse has none.
  const struct {
    const char* who;
    double sum, filteredSum, yearSum, converted;
    int count, filteredCount, yearCount;
    const char* joined;
  } cases[] = {
      {"SELF", 125, 25, 150, 50, 2, 1, 2, "France"}, {"spouse", 25, 25, 50, 25, 1, 1, 1, ""},
      {"BOTH", 158, 58, 158, 83, 3, 2, 3, ""},       {"RELATIVE", 8, 0, 8, 0, 0, 0, 3, ""},
      {"JOINT", 0, 0, 158, 0, 0, 1, 3, ""},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.who);
    EXPECT_EQ(SumByOwner("AMOUNT", query, c.who), c.sum);
    EXPECT_EQ(SumByOwnerFiltered("AMOUNT", query, "AMOUNT < 100", c.who), c.filteredSum);
    EXPECT_EQ(SumClientYear(TheClientYear(), "INCOMES", "AMOUNT", c.who), c.yearSum);
    EXPECT_EQ(SumByOwnerAtExchangeRate("AMOUNT", query, Open("P_REST"), c.who, ""), c.converted);
    EXPECT_EQ(CountByOwner(query, c.who), c.count);
    EXPECT_EQ(CountByOwnerFiltered(query, c.who, "AMOUNT < 100"), c.filteredCount);
    EXPECT_EQ(CountClientYearRows(TheClientYear(), "INCOMES", "", c.who), c.yearCount);
    EXPECT_EQ(JoinFieldByOwner("COUNTRY", query, c.who, ", "), c.joined);
  }
}

TEST(Who, IsOneOfTheKnownTexts) {
  EXPECT_EQ(Who("Spouse"), Who(QString("SPOUSE")));
  EXPECT_EQ(Who("both").Text(), "BOTH");
  // Texts that are too long, too short, empty or have one wrong character are all refused.
  for (const QString text : {"SELFF", "SEL", "", "S\x05LF"})
    EXPECT_THROW(Who{text}, std::invalid_argument) << text.toStdString();
}

TEST_F(SumsTest, TakeFunctionsAndFilterTextsAlike) {
  const OrvoQueryPtr query = Open("INCOMES");
  const auto isSmall = [](const Row& row) { return row.Number("AMOUNT") < 100; };
  const auto sum = [&](const Condition& filter) { return SumByOwnerFiltered("AMOUNT", query, filter, "BOTH"); };
  EXPECT_EQ(sum(isSmall), 58);
  // Peru with 50 and Spain with 8 are small, and without Peru 8 is left.
  EXPECT_EQ(sum(AllOf(isSmall, "COUNTRY <> 'Peru'")), 8);
  // France has the 100 that isn't small, and Peru adds 50.
  EXPECT_EQ(sum(AnyOf(Not(isSmall), "COUNTRY = 'Peru'")), 150);
  EXPECT_EQ(sum({}), 158) << "no condition stays behind";
}

TEST_F(SumsTest, LeaveTheCursorWhereCallersRelyOnIt) {
  const OrvoQueryPtr query = Open("INCOMES");
  SumByOwner("AMOUNT", query, "SELF");
  // A sum leaves the query at its end, but a count goes back to the first row.
  EXPECT_TRUE(query->Eof());
  CountByOwner(query, "SELF");
  EXPECT_FALSE(query->Eof());
  EXPECT_EQ(query->FieldByName("COUNTRY").Text(), "France");
  query->Next();
  // The query stood on the second row. After a filtered sum it is on the first, and the filter is
  // gone, as all 3 rows count again.
  SumByOwnerFiltered("AMOUNT", query, "COUNTRY = 'Spain'", "BOTH");
  EXPECT_EQ(query->FieldByName("COUNTRY").Text(), "France");
  EXPECT_EQ(query->RecordCount(), 3);

  const OrvoQueryPtr rates = Open("P_REST");
  EXPECT_EQ(DataSetExchangeRate("Peru", rates), 0);
  // A missing country and a rate of 0 both return 0. Only the end of the query tells them apart.
  EXPECT_TRUE(rates->Eof());
  EXPECT_EQ(DataSetExchangeRate("France", rates), 4);
  EXPECT_EQ(rates->FieldByName("COUNTRY").Text(), "France");
}

TEST_F(SumsTest, LookUpTheFirstRowOfThePerson) {
  const OrvoQueryPtr query = Open("INCOMES");
  // The spouse has no row alone, so the joint one is found.
  EXPECT_EQ(LookupFieldByOwner("SPOUSE", query, "COUNTRY"), "Peru");
  // France matches the filter but is the client's own, so it is passed over.
  EXPECT_EQ(LookupFieldByFilterAndOwner(query, "COUNTRY", "COUNTRY = 'France' or COUNTRY = 'Peru'", "SPOUSE"), "Peru");
  EXPECT_EQ(LookupFieldByFilterAndOwner(query, "COUNTRY", "AMOUNT < 10", "BOTH"), "Spain");
  EXPECT_EQ(LookupFieldByFilter(query, "COUNTRY", "AMOUNT > 1000"), "");
  EXPECT_EQ(SelectClientYearTextByOwner(TheClientYear(), "INCOMES", "COUNTRY", "AMOUNT < 100", "SELF"), "Peru");
  EXPECT_EQ(SelectClientYearText(TheClientYear(), "INCOMES", "COUNTRY", "AMOUNT < 10"), "Spain") << "whoever's it is";
  EXPECT_EQ(SelectFloatValue("INCOMES", "AMOUNT", {{"COUNTRY", "Peru"}}, folder), 50);
  EXPECT_EQ(SelectFloatValue("INCOMES", "AMOUNT", {{"COUNTRY", "Chad"}}, folder), 0);
}

TEST_F(SumsTest, TakeNoQueryForNoRows) {
  const OrvoQueryPtr none;
  EXPECT_EQ(SumByOwner("AMOUNT", none, "BOTH"), 0);
  EXPECT_EQ(SumByOwnerFiltered("AMOUNT", nullptr, "AMOUNT > 1", "BOTH"), 0);
  // Without a query for the rates the result is 0, not the unconverted sum as for a country that
  // has no rate.
  EXPECT_EQ(SumByOwnerAtExchangeRate("AMOUNT", Open("INCOMES"), none, "BOTH", ""), 0);
  EXPECT_EQ(CountByOwnerFiltered(none, "JOINT", ""), 0);
  EXPECT_EQ(LookupFieldByOwner("SELF", none, "COUNTRY"), "");
  EXPECT_EQ(JoinFieldByFilterAndOwner("COUNTRY", none, "", ",", "SELF"), "");
  EXPECT_EQ(DataSetExchangeRate("France", none), 0);
}
