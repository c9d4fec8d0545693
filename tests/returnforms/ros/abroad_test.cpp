/*
 * Checks how foreign pay and holdings arrive in the ROS document from 2002 to 2005. Each test
 * builds a return from rows for a year, then reads attributes of the document by path and looks at
 * the notices or the codes of the findings. Most repeat the same rows for several years, since the
 * sections, the sums and the demands change from year to year. Amounts are chosen to come out
 * round after division by the exchange rate.
 */
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

struct RosAbroad : RosFixture {
  const std::pair<QString, Row> dollar{"P_REST", {{"COUNTRY", "USA"}, {"EXCHANGE", 1.25}}};

  static std::pair<QString, Row> Holding(const char* type, QDate opened,
                                         std::initializer_list<std::pair<const char*, Value>> more = {}) {
    // The usual values suit most tests, and more replaces single ones, such as an empty NAME or
    // another COUNTRY. At 1.25 the 125 becomes 100.
    const Row usual{{"TYPE", type},      {"DAT_ACC_OP", opened}, {"COUNTRY", "USA"}, {"NAME", "Alpha"},
                    {"TERMS", "Yearly"}, {"INIT_AMT", 125},      {"STERLING", 250}};
    return {"P_OC_IN", With(usual, more)};
  }
  // The section changes its name in 2005. Comparing as text works because the years all have four
  // digits.
  QString Holdings() const { return QString(taxYear < "2005" ? "Foreign" : "UkForeign") + "/ForeignAccountDetails/"; }
};

TEST_F(RosAbroad, PayAcrossTheBorderIsInEuro) {
  const Rows rows{{"STERLING", {{"EXCHANGE", 0.62}}},
                  {"P_EMPLOY", {{"E_TYPE", "E"}, {"GROSS_INC", 6200}, {"TB_REL", 620}, {"TAX_DEDUC", 62}}},
                  {"P_EMPLOY", {{"E_TYPE", "P"}, {"GROSS_INC", 62}, {"TAX_DEDUC", 93}}},
                  dollar,
                  {"P_OC_EMP", {{"E_TYPE", "E"}, {"COUNTRY", "USA"}, {"GROSS_INC", 125}}}};
  // At 0.62 the pay of 6200 is 10000 and the relief of 620 is 1000. In 2003 the relief is taken
  // off the gross, giving 9000; in 2004 the gross stays whole. In 2005 the American 125 joins it
  // as 100, which makes 10100. The pension of 100 carries tax of 150, hence the finding.
  Build(2003, rows);
  EXPECT_EQ(At("Uk/UKEmployment", "employgrossself transborderself transborderspouse"), "9000 1000 -");
  EXPECT_EQ(document.findings.trimmed(),
            "UK Tax deducted on UK Pensions, self, cannot be greater than Gross amount of UK pensions(10702)");
  Build(2004, rows);
  EXPECT_EQ(At("Uk/UKEmployment"), "employgrossself=10000 employuktaxself=100.00 transborderself=1000");
  EXPECT_EQ(At("Foreign/NotSubjectTax"), "notsubotherforeignamtself=100 notsubotherforeigntaxself=0.00");
  Build(2005, rows);
  EXPECT_EQ(At("UkForeign/ForeignEmployment"),
            "employgrossself=10100 employforeigntaxself=100.00 transborderself=1000");
  EXPECT_EQ(Codes(), "10702");

  // As the window stores a claim: without gross pay.
  Build(2002, {{"P_EMPLOY", {{"E_TYPE", "E"}, {"CBR", true}, {"TB_REL", 20000}}},
               {"P_EMPLOY", {{"E_TYPE", "E"}, {"GROSS_INC", 3000}}}});
  // The claim of 20000 stands in a row without gross pay, so it must not be taken off the 3000 of
  // the other row.
  EXPECT_EQ(At("Uk/UKEmployment", "employgrossself transborderself"), "3000 20000");
}

TEST_F(RosAbroad, IncomeWithIrishTaxNeedsItsForeignTaxIn2004) {
  const Rows rows{dollar, {"P_OC_OTH", {{"COUNTRY", "USA"}, {"GROSS_INC", 625}, {"ITAX", 500.01}}}};
  // The 625 dollars are 500 in euro, one cent less than the ITAX of 500.01.
  Build(2003, rows);
  EXPECT_EQ(Codes(), "10807");
  Build(2004, rows);
  EXPECT_EQ(Codes(), "10803 10807");
}

TEST_F(RosAbroad, OlderFundsAreListedAsEachYearAsks) {
  const QDate before(1998, 5, 1);
  const Rows rows{dollar, Holding("Foreign Bank Account", before), Holding("Foreign Life Policy", before),
                  Holding("Offshore Fund", before), Holding("Offshore Fund", before, {{"FROM_EU", true}})};
  for (const auto& [year, listed] :
       {std::pair(2003, ""), {2004, "OffshoreFunds OtherOffshoreFunds"}, {2005, "OffshoreFunds"}}) {
    Build(year, rows);
    EXPECT_EQ(Within(Holdings()), listed);
  }
}

TEST_F(RosAbroad, AccountsInTheUnitedKingdomAreListedInTheYearOfTheirOpening) {
  const auto account = [](const char* ofStock, QDate opened) {
    return std::pair<QString, Row>(
        "P_GB_NI",
        Of("Spouse", {{"CO_STOCK", ofStock}, {"NAME", "Halifax"}, {"DAT_ACC_OP", opened}, {"INIT_AMT", 900}}));
  };
  for (const int year : {2003, 2005}) {
    const QDate opened(year, 3, 1);
    // Only the last of the three is listed: the first was opened a year too early and the second
    // has CO_STOCK set.
    Build(year, {account("N", opened.addYears(-1)), account("Y", opened), account("N", opened)});
    EXPECT_EQ(At(Holdings() + "ForeignAccounts", "spouse bankname dateacct amountdeposited"),
              "true Halifax " + opened.toString("dd/MM/yyyy").toStdString() + " 900");
    EXPECT_EQ(At(Holdings() + "ForeignAccounts#2"), "none");
    EXPECT_EQ(At(Holdings(), "foreignaccself foreignaccspouse"), "false true");
  }
}

TEST_F(RosAbroad, HasRoomForTenOfAKind) {
  Rows rows(10, Holding("Foreign Bank Account", {2003, 1, 1}, {{"SELF", "Joint"}}));
  Build(2003, rows);
  EXPECT_EQ(notices, QStringList());
  // The eleventh account is over the limit: it brings one notice and is left out, while the tenth
  // is still listed.
  rows.push_back(Holding("Foreign Bank Account", {2003, 1, 1}));
  Build(2003, rows);
  EXPECT_EQ(notices.filter("more than 10 Foreign Bank accounts").size(), 1);
  EXPECT_EQ(At(Holdings() + "ForeignAccounts#10"),
            "spouse=false bankname=Alpha dateacct=01/01/2003 amountdeposited=125");
  EXPECT_EQ(At(Holdings() + "ForeignAccounts#11"), "none");
  EXPECT_EQ(At(Holdings(), "foreignaccself foreignaccspouse"), "false false");
}

TEST_F(RosAbroad, APolicyOutsideTheEuIsAllAtTheHigherRateUntil2004) {
  const auto policy = [&](int year) -> Rows {
    return {dollar, Holding("Foreign Life Policy", {year, 6, 1}, {{"FTAX", 50}, {"NONREL43", 25}, {"GAIN43", 500}})};
  };
  // In 2003 the 50 and 25 are joined at the higher rate, 75 divided by 1.25, which is 60. In 2005
  // they stand apart as 40 and 20, and the gain of 500 is 400 in both years.
  Build(2003, policy(2003));
  EXPECT_EQ(At(Holdings() + "LifePolicies", "premiumspay nonrelevanttaxable nonrelevanttaxable43 gaintaxable43"),
            "100 - 60 400");
  Build(2005, policy(2005));
  EXPECT_EQ(
      At(Holdings() + "LifePolicies", "nonrelevanttaxable gaintaxable nonrelevanttaxablegainrt gaintaxablegainrt"),
      "40 0 20 400");
}

TEST_F(RosAbroad, WhatHoldingsLackIsToldFrom2004ByNumberThenKind) {
  for (const auto& [year, codes] : {std::pair(2003, ""), {2005, "10850 10851 10863 10864 10841"}}) {
    const QDate opened(year, 6, 1);
    Build(year,
          {dollar, Holding("Foreign Bank Account", opened), Holding("Foreign Bank Account", opened, {{"NAME", ""}}),
           Holding("Foreign Life Policy", opened, {{"COUNTRY", "Brazil"}}),
           Holding("Offshore Fund", opened, {{"FROM_EU", true}, {"NAME", ""}})});
    // No rate is given for Brazil, so the policy is listed without amounts and one notice tells of
    // it.
    EXPECT_EQ(At(Holdings() + "LifePolicies"), "spouse=false namecommencer=Alpha policyterms=Yearly");
    EXPECT_EQ(notices, QStringList("ROS Error: Exchange rate not found"));
    EXPECT_EQ(Codes(), codes);
  }
}

}  // namespace
