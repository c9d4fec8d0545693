/*
 * Tests the windows for income from other countries and for exempt income. Currency puts a country
 * and its rate into P_REST, from which the windows take their choice of countries. Several cases
 * check how one choice changes the labels, fields or options on offer.
 */
#include "common/session.h"
#include "tests/support/window_fixture.h"

namespace {
struct OtherCountryTest : WindowFixture {
  void Currency(const char* country, double rate) {
    Add("P_REST", {{"COUNTRY", country}, {"CURRENCY", "Dollar"}, {"EXCHANGE", rate}});
  }
};
}  // namespace

TEST_F(OtherCountryTest, NeedsACountryOfTheClientsList) {
  Open("TFRMOTHCOUNTINT");
  Click("sbtnSummaryAdd");
  EXPECT_EQ(messages.Take(), QStringList("No Currencies on file for MURPHY01 in 2004"));
  Currency("CANADA", 1.5);
  Click("sbtnSummaryAdd");
  Type("GROSS_INC", "5");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Country cannot be blank"));
  Close();

  Open("TFRMOTHCOUNTINT");
  Click("sbtnSummaryAdd");
  Choose("COUNTRY", "CANADA");
  EXPECT_EQ(Shown("Exchange Rate"), "1.5000");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_OC_OTH").at(0).Text("COUNTRY"), "CANADA");
}

// The row on file has no country, so mere viewing reports it and unlocks the field.
TEST_F(OtherCountryTest, OldRowsAreMendedWhenLookedAt) {
  Add("P_OC_TRA", {{"SELF", "Self"}, {"DESC", "Reports"}});
  Open("TfrmOTHCOUNTTRADE");
  Click("sbtnSummaryView");
  EXPECT_EQ(messages.Take(), QStringList("Country cannot be blank"));
  EXPECT_TRUE(IsEnabled("COUNTRY"));
}

TEST_F(OtherCountryTest, InterestIsNamedAfterItsHolding) {
  Currency("CANADA", 1.5);
  Open("TFRMOTHCOUNTINTER");
  Click("sbtnSummaryAdd");
  const auto labels = [&] {
    QStringList texts;
    for (const char* column : {"STERLING", "DAT_ACC_OP"}) {
      for (const QLabel* label : window->findChildren<QLabel*>()) {
        // A label is found through the field it belongs to, so the check does not depend on the
        // wording. The texts come in the order of the columns above.
        if (label->buddy() == Control(column)) texts << label->text();
      }
    }
    return texts;
  };
  EXPECT_EQ(labels(), QStringList({"Gross Amount:", "Date Account Opened:"}));
  Choose("TYPE", "Foreign Life Policy");
  EXPECT_EQ(labels(), QStringList({"Rel Payment @ 20%:", "Material Interest Acquired:"}));
  EXPECT_TRUE(IsVisible("GAIN43"));
  Type("DAT_ACC_OP", "01/06/1992");
  Press(Qt::Key_Tab);
  EXPECT_TRUE(IsVisible("INIT_AMT"));
  Press(Qt::Key_Return);
  EXPECT_TRUE(Control("TERMS")->hasFocus());  // a policy has no date of closing
  Choose("TYPE", "Offshore Fund");
  EXPECT_EQ(labels().value(0), "Relevant Payment:");
  Tick("FROM_EU");
  EXPECT_EQ(labels().value(0), "Gross Amount:");
}

// Amounts are divided by the rate: the two rows for Self give 700 / 2 each. PERU has a rate of 0,
// so its 50 is added undivided: 350 + 350 + 50 = 750. The spouse has one row, 350.
TEST_F(OtherCountryTest, EmploymentsEarnThePayeAllowance) {
  session.CurrentLiaPara.PAYE_ALL = 1000;
  Currency("CANADA", 2);
  Currency("PERU", 0);
  for (const char* who : {"Self", "Self", "Spouse"})
    Add("P_OC_EMP", {{"SELF", who}, {"COUNTRY", "CANADA"}, {"EMPLOYER", "Mill"}, {"PALL", "Y"}, {"GROSS_INC", 700}});
  Open("TFRMOTHCOUNTEMPL");
  Click("sbtnSummaryAdd");
  Choose("COUNTRY", "PERU");
  Click("bbtnOk");
  Type("EMPLOYER", "Mine");
  Tick("PALL");
  Type("GROSS_INC", "50");
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList({"Employer cannot be blank",
                                          "There is no exchange rate on file for PERU: its amounts count as they "
                                          "stand."}));
  EXPECT_EQ(session.CurrentMarStat.OCALL_S, 750);
  EXPECT_EQ(session.CurrentMarStat.OCALL_SP, 350);
}

// The field for tax is hidden until P_INJ is ticked.
TEST_F(OtherCountryTest, OnlyInjuryPaymentsHaveTax) {
  Open("TfrmUKExemptIncome");
  Click("sbtnSummaryAdd");
  EXPECT_FALSE(IsVisible("TAX"));
  Tick("P_INJ");
  EXPECT_TRUE(IsVisible("TAX"));
}

// In 2004 the source can be chosen. In 2003 the list lacks it, and Choose throws. The window is
// closed before the year changes and opened again, so that its list is built for 2003.
TEST_F(OtherCountryTest, ArtistsAreExemptHereSince2004) {
  Open("TfrmExemptIncome");
  Click("sbtnSummaryAdd");
  Choose("SOURCE", "Artists Exemption");
  Close();
  taxYear = "2003";
  Select();
  Open("TfrmExemptIncome");
  Click("sbtnSummaryAdd");
  EXPECT_ANY_THROW(Choose("SOURCE", "Artists Exemption"));
}
