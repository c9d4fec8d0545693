// Pay, pensions and benefits in kind: the summary, the details behind it, and share options, as one job.
#include "computation/income_totals.h"
#include "reports/client/car_benefit.h"
#include "reports/frame/schedule_report.h"
#include "reports/frame/summary.h"

namespace {
using Figures = ScheduleEFigures;

// Shared by the lists of employments, other benefits and share options, so that the person has the
// same heading in them.
const ReportColumn kWhose = {"Self/\nSpouse", "SELF"};

// Share options have no line in this summary; their amounts stand on their own pages at the end.
void PrintSummary(PrintFlow& report, const TScheduleETotalsRec& totals) {
  // The names are bound by position, so the record must hold the client's figures first, then the
  // spouse's, and no further member.
  const auto& [self, spouse] = totals;
  report.Title("Schedule E Income Summary");
  Summary summary(report);
  summary.AddAlways("Total Gross Salary/Pensions", self.income, spouse.income);
  // Printed without being added, so that the sums below remain gross.
  summary.Print("Less Total Tax Deducted", self.tax, spouse.tax);
  report.Group("Plus Benefits");
  summary.AddAlways("Cars & Other Vehicles", self.cars, spouse.cars);
  summary.AddAlways("Accommodation(s)", self.accommodation, spouse.accommodation);
  summary.AddAlways("Preferential Loan(s)", self.loans, spouse.loans);
  summary.AddAlways("Other", self.otherBenefits, spouse.otherBenefits);

  // Both lists hold self, spouse and the two together, in that order, so that they can be
  // subtracted place by place.
  const std::vector<double> gross = summary.Sums(), tax = {self.tax, spouse.tax, self.tax + spouse.tax};
  report.Total(AmountTexts(WithSymbol("Report Totals Gross "), gross));
  report.Total(AmountTexts(WithSymbol("Report Totals Tax Deducted "), tax));
  // What goes to the other currency is the net amount: a gross of 50000 with tax of 9000 passes
  // 41000.
  PrintOtherCurrency(report, {gross[0] - tax[0], gross[1] - tax[1], gross[2] - tax[2]});
}

void PrintEmployments(PrintFlow& report) {
  const std::vector<Row> employments = ReportRows("P_SALPEN");
  if (employments.empty()) return;
  PrintList(report, "Employment Including Directorships", employments,
            {{"Employer", "EMPLOY"},
             kWhose,
             {"Description of\nEmployment", "DESC"},
             {"Social Welfare\nClass", "PRSI"},
             {"Total Earnings\nExcl. BIK", "GROSS", "#,##0.00"}});
  // First the tax, then the gross earnings, each followed by its equivalent in the other currency.
  // The gross takes the words Report Totals because it is the sum of the column shown above.
  for (const auto& [caption, column] :
       {std::pair(QString("Total Tax Deducted"), "TAX"), {WithSymbol("Report Totals "), "GROSS"}}) {
    const double total = SumOf(employments, column);
    // The caption takes 4 of the 5 columns, so that both totals fall under the earnings.
    report.Total(AmountTexts({caption, 4}, {total}, "#,##0.00"));
    PrintOtherCurrency(report, {total}, 4, OtherCurrency::OfTheYear, "#,##0.00");
  }
}

void PrintCars(PrintFlow& report) {
  const std::vector<Row> cars = ReportRows("P_CAR");
  // The title is printed here, once for all vehicles, because the facts of each are printed
  // without one.
  if (!cars.empty()) report.Title("Benefit In Kind - Motor Vehicle");
  for (const Row& car : cars) {
    // The type is compared in capitals, so that Car and CAR count alike. Other vehicles get their
    // own facts without the expenses borne, and so do cars when those expenses do not count.
    if (car.Text("CAR_TYPE").toUpper() == "CAR" && CountsExpensesBorne())
      report.Facts(
          Joined({CarFacts(car, false), ExpensesBorneFacts(car, "Expenses Borne Directly or Indirectly By Employer")}));
    else
      report.Facts(CarFacts(car, true));
  }
}

void PrintDetails(PrintFlow& report, const TScheduleETotalsRec& totals) {
  PrintEmployments(report);
  // Directorships come from the same table as the employments, so a director's row appears in both
  // lists.
  PrintList(report, "Directorships", ReportRows("P_SALPEN", [](const Row& row) { return row.Text("DIRECTOR") == "Y"; }),
            {{"Company", "EMPLOY"}, {"Percentage\nShareholding", "SHARE", "#"}});
  const double allAccommodation = totals.self.accommodation + totals.spouse.accommodation;
  PrintList(report, "Benefit In Kind Accommodation", ReportRows("P_ACCOM"),
            {{"Employer & Property", [](const Row& row) { return row.Text("EMPLOY") + "\n" + row.Text("ACC_NAME"); }},
             {"Recipient", "SELF"},
             {"Non-Rental\nExpenses", "N_RENT_EMP", "0.00"},
             {"Reimbursements\nBy Employee", "EMP_PAY", "0.00"},
             {"Months\nApplicable", "ACC_MNTHS", "#"},
             {"Rent Paid\nBy Employer", "RENT_PAID", "0.00"},
             {"BIK\nAmount", [=](const Row&) { return allAccommodation; }, "0"}});
  PrintCars(report);
  PrintList(report, "Benefit In Kind  -  Other", ReportRows("P_OTHER"),
            {{"Description", "DESC"}, kWhose, {"Value", "VALUE", "0.00"}});
}

// Prints a list for each of the two tables and keeps its totals, so that these can stand together
// after the lists.
void PrintShareOptions(PrintFlow& report) {
  const std::pair<QString, const char*> kinds[] = {{"BIK Share Options", "P_SHARES"},
                                                   {"BIK Deferred Share Options", "D_SHARES"}};
  std::vector<PrintTexts> totals;
  double all = 0;
  for (const auto& [title, table] : kinds) {
    PrintList(report, title, ReportRows(table),
              {{"Employer", "EMPLOY"},
               kWhose,
               {"Date of Issue", "DATE_ISS"},
               {"No. of Shares", "NO_SHARES", "#"},
               {"Cost", "COST_SHRS", "0.00"},
               {"Market Value", "M_V_SHRS", "0.00"},
               {"BIK Amount", "BIK_SHRS", "0.00"}});
    // What is held jointly counts in full for each of the two.
    const double self = SumClientYear(ReportClient(), table, "BIK_SHRS", "SELF");
    // SELF and SPOUSE are asked for separately, and a joint holding is in both answers. One of 300
    // gives 300 to each and adds 600 to the sum tested below.
    const double spouse = SumClientYear(ReportClient(), table, "BIK_SHRS", "SPOUSE");
    totals.push_back(AmountTexts(title + " Total", {self, spouse}));
    all += self + spouse;
  }
  // Without a positive sum the section of totals is left out; the lists are already printed by
  // then.
  if (all <= 0) return;
  report.Title("Totals");
  report.Columns({{""}, {"Self", Place::Decimal}, {"Spouse", Place::Decimal}});
  for (const PrintTexts& line : totals) report.Row(line);
}

void PrintScheduleESummary() {
  // The totals for both persons are gathered once, before any page is opened, and serve the test
  // for data, the summary and the details.
  const TScheduleETotalsRec totals = GatherScheduleETotals(LoadMenuRec(ReportClient()), session.DBConnectStr);
  // Tax is not among these figures, so tax by itself does not call for a report. Share options
  // are, although the summary has no line for them.
  const auto hasAmounts = [](const Figures& of) {
    return std::ranges::any_of(
        std::array{of.income, of.cars, of.accommodation, of.loans, of.shareOptions, of.otherBenefits}, IsAmount);
  };
  // The returns refer to this schedule for unpaid directorships too.
  if (!hasAmounts(totals.self) && !hasAmounts(totals.spouse) && ReportRows("P_SALPEN").empty())
    return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);

  TFRMREPORTLAYOUT report("Schedule E Summary", IncomeHead("Schedule 11.10"));
  PrintSummary(report, totals);
  // The details stand under another schedule number than the summary, so they begin new pages with
  // their own heading.
  report.StartPages(IncomeHead("Schedule 11.11"));
  PrintDetails(report, totals);
  // Share options are printed when the first year is 2001 or later, again on pages of their own.
  if (YearOfReport().yr1 > 2000) {
    report.StartPages(IncomeHead("Schedule 11.11"));
    PrintShareOptions(report);
  }
  report.Show("Auto");
}

const ReportClass kClass("TFrmRepScheduleESummary", PrintScheduleESummary);
}  // namespace
