/*
 * Calls the box functions for foreign policies, funds and bank accounts directly, without filling
 * a page. One set of rows is opened, and a table of cases gives the expected answer of each
 * function. Where a case has two answers, the first is the client's and the second the spouse's.
 * Opening more rows adds to those already there, and the later checks build on that. The last test
 * does the same with the schedule notes of 2001 and the flags they raise.
 */
#include "returnforms/core/foreign_account_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

std::pair<QString, Row> Account(const char* owner, const char* type, const char* name, QDate opened, Row more = {}) {
  // The common columns are set after the extra ones, so a column given in both takes the value of
  // the argument. The row is a copy, and the caller's stays as it was.
  for (const auto& [column, value] : std::initializer_list<std::pair<const char*, Value>>{
           {"SELF", owner}, {"TYPE", type}, {"NAME", name}, {"DAT_ACC_OP", opened}, {"COUNTRY", "Norway"}})
    more.Set(column, value);
  return {"P_OC_IN", more};
}

// The two dates stand on either side of the line between a new account and an old one.
const QDate kFirstDay(2004, 1, 1);
const QDate kYearBefore(2003, 12, 31);
constexpr char kLife[] = "Foreign Life Policy";
constexpr char kFund[] = "Offshore Fund";
constexpr char kBank[] = "Foreign Bank Account";

// The rate of 2 halves whatever is converted to euro, so a figure tells whether it was converted.
// The old policy is there to be counted but not listed as new. The fund outside the EU has an
// income of 999 that would stand out if it got into the sums for EU funds.
const BoxFixture::Rows kRows{
    {"P_REST", {{"COUNTRY", "Norway"}, {"EXCHANGE", 2}}},
    Account("Self", kLife, "Old Life", kYearBefore, {{"INT_NAME", "Broker"}, {"STERLING", 100}, {"FTAX", 20}}),
    Account("Self", kLife, "Life", kFirstDay,
            {{"AD1", "1 Quay"},
             {"AD3", "Oslo"},
             {"INT_NAME", "Agent"},
             {"INT_ADD1", "2 Lane"},
             {"TERMS", "Yearly"},
             {"INIT_AMT", 900},
             {"ITAX", 100},
             {"NONREL43", 30},
             {"GAIN43", 40}}),
    Account("Spouse", kFund, "Fund", kFirstDay,
            {{"AD1", "3 Road"}, {"INT_NAME", "Dealer"}, {"INIT_AMT", 500}, {"STERLING", 999}}),
    Account("Spouse", kFund, "EU Fund", kFirstDay,
            {{"FROM_EU", true},
             {"AD1", "4 Street"},
             {"INT_NAME", "Trader"},
             {"INIT_AMT", 60},
             {"STERLING", 10},
             {"FTAX", 4},
             {"ITAX", 2}}),
    Account("Joint", kBank, "Bank", kFirstDay,
            {{"AD1", "5 Hill"}, {"AD2", "Bergen"}, {"INT_NAME", "Friend"}, {"INIT_AMT", 80}}),
};

// Both life policies count for income, 100 / 2 = 50, but the initial amount is that of the new
// one, 900, and is not converted. The other initial amounts are: 500 gives 250, 60 gives 30 and
// the joint account's 80 gives 40, not split between the couple. The tax of the EU fund is halved
// as well, 4 to 2 and 2 to 1. A bank account has a carriage return between name and address where
// policies and funds have a space.
const std::vector<BoxCase> kBoxes{
    BOX(CountForeignLifePolicies, 2),
    BOX(CountNewForeignLifePolicies, 1, 0),
    BOX(SumNewForeignLifePolicyInitialAmount, 900, 0),
    BOX(GetNewForeignLifePolicyIntermediary, "Agent 2 Lane", ""),
    BOX(GetNewForeignLifePolicyNameAndAddress, "Life 1 Quay Oslo", ""),
    BOX(GetForeignLifePolicyTerms, "Yearly", ""),
    BOX(GetForeignLifePolicyIntermediaryName, "Agent", ""),
    BOX(SumForeignLifePolicyIncomeInEuro, 50, 0),
    BOX(SumForeignLifePolicyForeignTaxInEuro, 10, 0),
    BOX(SumForeignLifePolicyIrishTaxInEuro, 50, 0),
    BOX(SumForeignLifePolicyNonRelevantIncomeInEuro, 15, 0),
    BOX(SumForeignLifePolicyGainsInEuro, 20, 0),
    BOX(CountNonEuOffshoreFunds, 1),
    BOX(CountNonEuOffshoreFundsSX15, 1),
    BOX(GetNewNonEuOffshoreFundIntermediary, "", "Dealer"),
    BOX(GetNewNonEuOffshoreFundNameAndAddress, "", "Fund 3 Road"),
    BOX(SumNewNonEuOffshoreFundInitialAmountInEuro, 0, 250),
    BOX(GetNewNonEuOffshoreFundDate, "", "01/01/2004"),
    BOX(CountNewEuOffshoreFunds, 1),
    BOX(GetNewEuOffshoreFundIntermediary, "", "Trader"),
    BOX(GetNewEuOffshoreFundNameAndAddress, "", "EU Fund 4 Street"),
    BOX(SumNewEuOffshoreFundInitialAmountInEuro, 0, 30),
    BOX(GetNewEuOffshoreFundDate, "", "01/01/2004"),
    BOX(SumEuOffshoreFundIncomeInEuro, 0, 5),
    BOX(SumEuOffshoreFundForeignTaxInEuro, 0, 2),
    BOX(SumEuOffshoreFundIrishTaxInEuro, 0, 1),
    BOX(CountNewForeignBankAccounts, 1),
    BOX(SumNewForeignBankAccountInitialAmount, 40),
    BOX(GetNewForeignBankAccountDate, "01/01/2004"),
    BOX(GetNewForeignBankAccountNameAndAddress, "Bank\r5 Hill Bergen"),
    BOX(GetNewForeignBankAccountNameAndAddressBoth, "Bank\r5 Hill Bergen"),
    BOX(GetNewForeignBankAccountIntermediary, "Friend"),
    BOX(GetNewForeignBankAccountIntermediaryBoth, "Friend"),
};

struct ForeignAccountBoxes : BoxFixture {};

TEST_F(ForeignAccountBoxes, TellWhatEachPersonOpened) {
  Open(kRows);
  // Must run before the next Open, which adds a fund and a policy and so changes the answers.
  Expect(kBoxes);
  // An old fund outside the EU counts too.
  Open({Account("Self", kFund, "Old Fund", kYearBefore), Account("Self", kLife, "Other Life", kFirstDay)});
  // A second entry turns a name into "Multiple". The terms change as well although the added
  // policy has no TERMS, so it is the number of policies that decides.
  Expect({BOX(GetNewNonEuOffshoreFundNameAndAddress, "Multiple"),
          BOX(GetNewForeignLifePolicyNameAndAddress, "Multiple", ""), BOX(GetForeignLifePolicyTerms, "Multiple", "")});
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(ForeignAccountBoxes, NameTheSchedulesOf2001) {
  // Overrides the fixture's year before anything is opened.
  taxYear = "2001";
  const QDate opened(2001, 12, 31);
  // Each call adds its rows to those of the calls before, and the flags aren't reset in between,
  // so the order of the calls is part of the test.
  const auto expect = [&](const Rows& added, const char* note, bool uk, bool foreign) {
    Open(added);
    EXPECT_EQ(GetForeignAccountsScheduleNote2001(flags), note);
    EXPECT_EQ(flags.UkIncome, uk) << note;
    EXPECT_EQ(flags.ForeignIncome, foreign) << note;
  };
  // Accounts opened on 4 April 2001 are too early: no note and no flag.
  expect({Account("Self", kFund, "Fund", QDate(2001, 4, 4)), Account("Self", kBank, "Bank", QDate(2001, 4, 4))}, "None",
         false, false);
  // The next day is early enough to count. P_GB_NI rows raise just the flag for the United
  // Kingdom.
  expect({{"P_GB_NI", {{"SELF", "Spouse"}, {"DAT_ACC_OP", QDate(2001, 4, 5)}}}}, "See attached Schedules 11.7A, 11.7B",
         true, false);
  // A foreign bank account adds 11.8A to the note, while the schedules of the earlier row stay in
  // it.
  expect({Account("Self", kBank, "Bank", opened)}, "See attached Schedules 11.7A, 11.7B, 11.8A", true, true);
  // With a fund the note names 11.8A alone. UkIncome is still true here, because the earlier calls
  // have raised it.
  expect({Account("Self", kFund, "Fund", opened)}, "See attached Schedules 11.8A", true, true);
}

}  // namespace
