// Income from Great Britain and Northern Ireland in sterling: trade, employments, rents and the rest.
#include "reports/frame/foreign_rates.h"

namespace {
// The caption is completed by SterlingTotals, which puts the person in front: "Self Sterling
// Totals STG £". These small functions exist because a schedule's total function is given the
// sheet and nothing else.
void UsualTotals(ScheduleSheet& sheet) { SterlingTotals(sheet, "Sterling Totals STG £"); }
void ShortTotals(ScheduleSheet& sheet) { SterlingTotals(sheet, "Totals STG£"); }

// Trade words the converted line itself, from CurrencyName, where the other schedules here leave
// that caption to the default. It is built when the report prints, because the currency depends on
// the year of the report.
void TradeTotals(ScheduleSheet& sheet) {
  const TCurrencyStruct currency = YearOfReport().currency;
  SterlingTotals(sheet, "Sterling Totals STG £", currency.CurrencyName + " Equivalent " + currency.CurrencySymbol);
}

// Shared by the four schedules below, so a change of heading or source shows in each of them.
const ReportColumn kRecipient = {"Recipient", "SELF"};

// Trade shows the exchange rate as it is stored, the others with four decimals: 0.8 against
// 0.8000. Trans Border Relief has no split and so is printed without being totalled. Rents lead
// with AD1 and go through PrintProperty, where the others use PrintWithAddress.
const ScheduleReports kReports({
    {.className = "TfrmRepUKMisc",
     .table = "P_OTHERI",
     .schedule = "Schedule 11.7I",
     .title = "UK Miscellaneous Income",
     .columns = {{"Source", "SOURCE"},
                 kRecipient,
                 {"Gross Income", "GROSS_INC", "0.00", Split::Sum},
                 {"UK Tax Deducted", "TAX_DEDUC", "0.00", Split::Sum}},
     .facts = SterlingFacts,
     .row = PrintWithAddress,
     .total = UsualTotals},

    {.className = "TfrmRepUKTrade",
     .table = "P_TRADE",
     .schedule = "Schedule 11.7G",
     .title = "UK Trade Income",
     .columns = {{"Trade", "DESC"},
                 kRecipient,
                 {"Gross Amount", "TAXABLE", "0.00", Split::Sum},
                 {"Tax Withheld", "TAX_DEDUC", "0.00", Split::Sum}},
     .facts = StoredSterlingFacts,
     .row = PrintWithAddress,
     .total = TradeTotals},

    {.className = "TfrmRepUKEmploy",
     .table = "P_EMPLOY",
     .schedule = "Schedule 11.7H",
     .title = "UK Employment/Pension Income",
     .columns = {{"Source", "EMPLOYER"},
                 kRecipient,
                 {"Trans Border Relief", "TB_REL", "0.00"},
                 {"Gross\nIncome", "GROSS_INC", "0.00", Split::Sum},
                 {"UK Tax\nDeducted", "TAX_DEDUC", "0.00", Split::Sum}},
     .heading = "Income For Year Ended ",
     .facts = SterlingFacts,
     .row = PrintWithAddress,
     .total = ShortTotals},

    {.className = "TfrmRepUKRental",
     .table = "P_RENTIN",
     .schedule = "Schedule 11.7E/F",
     .title = "UK Rental Income",
     .columns = {{"Property Address", "AD1"},
                 kRecipient,
                 {"Gross\nAmount", "TAXABLE", "0.00", Split::Sum},
                 {"Tax\nWithheld", "TAX_DEDUC", "0.00", Split::Sum}},
     .facts = SterlingFacts,
     .row = PrintProperty,
     .total = ShortTotals},
});
}  // namespace
