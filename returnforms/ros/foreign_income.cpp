// Income from other countries than the United Kingdom up to 2004, by whether Irish tax was deducted.

#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/ros/foreign_holdings.h"

namespace ros {

namespace {

std::optional<const char*> Description() {
  // The couple's sum decides, so the description doesn't stand where neither has remittances.
  return If(SumRemittances(kSelf.who) + SumRemittances(kSpouse.who) > 0, "Remittances");
}

// The values aren't constant because one missing tax is filled in below. Income subject to Irish
// tax without a foreign tax gives a finding, whereas income not subject to it gets a tax of 0 and
// no finding.
void CheckPersonsIncome(RosValues& foreign, Findings& findings) {
  const double taxed = foreign.Amount("subotherforeignamt");
  findings.Need(foreign.IsSet("subotherforeignamt") && foreign.Lacks("subotherforeigntax"),
                "Foreign.subotherforeigntax%1({10803|10804})");
  findings.If(Exceeds(foreign.Amount("subotherforeigntax"), taxed),
              "Foreign({10805|10806}): Foreign Tax on Other Foreign Income subject to Irish Tax, %1, cannot exceed the "
              "Gross amount of Other Foreign Income subject to Irish Tax");
  // Each tax is compared with the income by itself: on an income of 1000, foreign tax of 600 and
  // Irish tax of 600 both pass.
  findings.If(Exceeds(foreign.Amount("deductedirishtax"), taxed),
              "Foreign({10807|10808}): Amount of Irish Tax deducted on encashment of foreign income, %1, cannot exceed "
              "the amount of Foreign Income subject to Irish Tax");

  // This has to happen during the check, since WriteSection writes the element only afterwards and
  // the 0 must be in it by then.
  if (foreign.IsSet("notsubotherforeignamt") && foreign.Lacks("notsubotherforeigntax")) {
    foreign.Put("notsubotherforeigntax", 0);
  }
  findings.If(Exceeds(foreign.Amount("notsubotherforeigntax"), foreign.Amount("notsubotherforeignamt")),
              "Foreign({10815|10816}): Foreign Tax on Other Foreign Income not subject to Irish Tax, %1, cannot exceed "
              "the Gross amount of Other Foreign Income not subject to Irish Tax");
}

// Holdings are declared in earlier years too, but what they lack is told only from 2004.
void CheckHoldingsFrom2004(RosValues& foreign, Findings& findings) {
  if (ReturnYear() >= 2004) CheckForeignHoldings(foreign, findings);
}

// Income and remittances are written in whole euro, the taxes with their cents.
const std::vector<RosElement> kElements{
    {"NotSubjectTax",
     {
         Euro("notsubotherforeignamt", SumRosForeignIncomeNotSubjectTax),
         Cents("notsubotherforeigntax", SumRosForeignTaxNotSubjectTax),
     }},
    {"SubjectTax",
     {
         Euro("subotherforeignamt", SumRosForeignIncomeSubjectTax),
         Cents("subotherforeigntax", SumRosForeignTaxSubjectTax),
         Cents("deductedirishtax", SumRosIrishTaxOnForeignIncome),
     }},
    {"Remittances", {Text("remittancesdesc", Description), Euro("remittancesamt", SumRemittances)}},
    ForeignHoldingsElement(),
};

// The check of the couple runs after those of both persons, so the findings on holdings follow the
// ones on income.
const RegisterRosSection kForeign({
    .element = {"Foreign", {}, kElements},
    .checkPerson = CheckPersonsIncome,
    .check = CheckHoldingsFrom2004,
});

}  // namespace

}  // namespace ros
