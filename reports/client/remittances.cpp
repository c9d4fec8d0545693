// Foreign income brought into the State, each remittance with the car and other benefits of its employment.
#include "reports/client/car_benefit.h"
#include "reports/frame/schedule_report.h"

namespace {
const ReportColumn kWhose = {"Self/\nSpouse", "SELF"}, kEmployer = {"Employer", "EMPLOY"};

// Prints the sections for one remittance: the vehicle, the other benefits and the income itself,
// all from the same row.
void PrintRemittance(PrintFlow& report, const Row& row) {
  report.Title("Remittances Benefit In Kind - Motor Vehicle");
  // The expenses are put among the facts only if CountsExpensesBorne says so; otherwise an empty
  // set takes their place.
  const ReportFacts borne = ExpensesBorneFacts(row, "Expenses Borne Directly or Indirectly By Employer:");
  report.Facts(Joined({CarFacts(row, true), CountsExpensesBorne() ? borne : ReportFacts()}));

  PrintList(report, "Remittances Benefit In Kind  -  Other", {row},
            {kWhose, kEmployer, {"Description", "DESC_OTH"}, {"Value", "BIK_OTH", "0.00"}});
  // BIK_OTH1 to BIK_OTH5 are further items below the main one, and those without a positive value
  // are left out. The two empty texts fill the columns of person and employer, so that description
  // and value stand under their headings.
  for (const QString number : {"1", "2", "3", "4", "5"}) {
    const double value = row.Number("BIK_OTH" + number);
    if (value > 0) report.Child({"", "", row.Text("DESC_OTH" + number), FormatFixed(value)});
  }

  PrintList(report, "Remittances", {row},
            {kWhose, kEmployer, {"Description", "DESC_REM"}, {"Income", "INCOME", "0.00"}});
}

void PrintRemittances() {
  TFRMREPORTLAYOUT report("Remittances", {.schedule = "Schedule 11R"});
  for (const Row& row : ReportRows("REMIT")) report.Together([&] { PrintRemittance(report, row); });
  report.Preview();
}

const ReportClass kClass("TfrmRemittancesReport", PrintRemittances);
}  // namespace
