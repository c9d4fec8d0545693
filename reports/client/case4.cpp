// Case IV and other Irish income: one report for each schedule.
#include "reports/frame/schedule_report.h"

namespace {
// Shared by the reports that print self and spouse side by side. Those that show a single amount
// per row spell out their own columns with Split::Sum.
const ReportColumn kGross = {"Gross", "GROSS", "0.00", Split::SelfSpouse};
const ReportColumn kTax = {"Tax Deducted", "TAX", "0.00", Split::SelfSpouse};

// Each part is trimmed before joining, so padding in the fields does not widen the gap between
// first name and surname.
QString ChildsName(const Row& row) { return row.Text("NAME").trimmed() + " " + row.Text("SURNAME").trimmed(); }

// Replaces the usual totals where the columns do not separate the persons. The patent royalties
// use Split::Sum and name the recipient in a column, so the division between self and spouse
// appears only in these totals.
void TotalByPerson(ScheduleSheet& sheet) {
  const QString other = YearOfReport().currency.EquivalentCaption;
  sheet.Total(WithSymbol("Report Self Totals "), ScheduleSheet::Self);
  sheet.Total(WithSymbol("Report Spouse Totals  "), ScheduleSheet::Spouse);
  // Without a second currency the report ends with the two totals; otherwise each is repeated at
  // the other rate.
  if (!HasOtherCurrency()) return;
  sheet.Note("Self " + other, ScheduleSheet::Self, YearOfReport().otherRate);
  sheet.Note("Spouse " + other, ScheduleSheet::Spouse, YearOfReport().otherRate);
}

// Each entry is a whole report, found by its className. What varies most in effect is the split:
// SelfSpouse gives each person a column, SelfSpouseTotal is used for development land, and Sum
// prints one amount. Only the patent royalties set their own total function. Other Profits/Income
// and Other Earnings merely set the caption of the totals.
const ScheduleReports kReports({
    {.className = "TFRMREPORTADMINISTRATIONOFESTATES",
     .table = "P_INC_AD",
     .schedule = "Schedule 11.6A",
     .title = "Administration of Estates",
     .columns = {{"Estate Name", "ESTATE_NAM"}, {"Source Of Income", "SOURCE"}, kGross, kTax}},

    {.className = "TFRMREPORTINCOMEFROMCOVENANTS",
     .table = "P_INC_RE",
     .schedule = "Schedule 11.6A",
     .title = "Income From Covenants",
     .columns = {{"Covenantor", "COVE"}, {"Date", "DAT_COV"}, {"Term", "LENGTH", "0"}, kGross, kTax}},

    {.className = "TFRMREPOROTHERPROFITSINCOME",
     .table = "P_PRO_IN",
     .schedule = "Schedule 11.9C",
     .title = "Other Profits/Income",
     .columns = {{"Source Of Income", "SOURCE"}, kGross, kTax},
     .totals = "Report Totals  "},

    {.className = "TFRMREPORTOTHEREARNINGS",
     .table = "EARNING",
     .schedule = "Schedule 11.9B",
     .title = "Other Earnings",
     .columns = {{"Source", "SOURCE"}, {"Description", "NATURE"}, kGross, kTax},
     .totals = "Report Totals  "},

    {.className = "TFRMREPORTDEALINGDEVELOPMENTLAND",
     .table = "P_DEVLND",
     .schedule = "Schedule 11.9A",
     .title = "Profit On Dealing Developing Land",
     .columns = {{"Nature Of Activity", "NATURE"}, {"", "PROFIT", "0.00", Split::SelfSpouseTotal}}},

    {.className = "TFRMREPORTSETTLEMENTSONCHILDREN",
     .table = "P_INC_SE",
     .schedule = "Schedule 11.6a",
     .title = "Settlements On Children",
     .columns = {{"Childs Name", ChildsName},
                 {"Source of Income", "SOURCE"},
                 {"Gross", "GROSS", "0.00", Split::Sum},
                 {"Tax\nDeducted", "TAX", "0.00", Split::Sum}}},

    {.className = "TFRMREPORTNONEXEMPTPATENTROYALTIES",
     .table = "P_INDUC",
     .schedule = "Schedule 11.47",
     .title = "Non Exempt Patent Royalties",
     .columns = {{"Source", "SOURCE"},
                 {"Recipient", "SELF"},
                 {"Gross", "AMOUNT", "0.00", Split::Sum},
                 {"Tax Deducted", "TAX", "0.00", Split::Sum}},
     .total = TotalByPerson},
});
}  // namespace
