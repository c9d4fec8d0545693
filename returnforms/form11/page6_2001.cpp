/*
 * Describes page 6 of the 2001 return, with foreign income, bank accounts, funds and life
 * policies, and registers it. Sums fill the amounts, while counts of funds and policies decide on
 * the references to the schedule.
 */
#include "returnforms/core/foreign_account_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/schedules.h"
#include "returnforms/panels/accounts_abroad.h"

// Foreign income without Irish tax, offshore funds and foreign life policies.

namespace {

// The notes for Schedules 11.8 and 11.8A both go with this one flag.
constexpr Schedule kForeignIncome = &TF11ScheduleFlags::ForeignIncome;
constexpr char kSeeAccounts[] = "See Schedule 11.8A";

// Remittances count as gross income, so the gross box, the net box and the test for the details
// must all use this function. Income of 1,000, remittances of 200 and foreign tax of 150 give
// 1,200 in SX1 and 1,050 in SX5.
double GrossIncome(Who who) { return SumForeignIncomeWhereNoIrishTaxInEuro(who) + SumRemittances(who); }

// SX8 is set by a function of the run, because its note needs the schedule flags as well. SX16 and
// SX17 carry "None" as their other text; SX15 does not.
const BoxPanels kBoxes{
    {.heading = "Foreign income from which no Irish tax was deducted",
     .boxes = {{"Gross income", "SX1", "SX2", Fmt::None2, GrossIncome},
               {"Foreign tax", "SX3", "SX4", Fmt::None2, SumForeignTaxWhereNoIrishTaxInEuro},
               {"Net income", "SX5", "SX6", Fmt::None2, Less(GrossIncome, SumForeignTaxWhereNoIrishTaxInEuro)},
               SeeSchedule("Details", "SX7", Plus(GrossIncome, SumForeignTaxWhereNoIrishTaxInEuro),
                           "See attached Sch. 11.8", kForeignIncome)}},
    {.heading = "Foreign bank accounts",
     .boxes = {{"Accounts opened in the year", "SX8", "", Stands::Left,
                [](PageRun& run) { run.Set("SX8", GetForeignAccountsScheduleNote2001(run.flags)); }}},
     .columns = ""},
    AmountsAs(Fmt::None2, EuOffshoreFunds()),
    {.heading = "Offshore funds outside the EU",
     .boxes = {SeeSchedule("Income and gains", "SX15", CountNonEuOffshoreFundsSX15, kSeeAccounts, kForeignIncome),
               SeeSchedule("Funds held", "SX16", CountNonEuOffshoreFunds, kSeeAccounts, kForeignIncome,
                           Always("None"))},
     .columns = ""},
    With(AmountsAs(Fmt::None2, ForeignLifePolicies()), {SeeSchedule("Policies held", "SX17", CountForeignLifePolicies,
                                                                    kSeeAccounts, kForeignIncome, Always("None"))}),
};

const RegisterPages kRegistered{Form11Page(6, "2001", "Foreign income, funds, policies", kBoxes)};

}  // namespace
